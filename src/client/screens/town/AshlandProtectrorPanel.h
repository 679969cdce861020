#pragma once
#include "client/screens/Screen.h"

// Says why nobody can go to Ashland. The text is in the QML file.
class AshlandProtectrorPanel : public ServiceScreen {
    Q_OBJECT
public:
    explicit AshlandProtectrorPanel(Screens& all) : ServiceScreen(all, "AshlandProtectorNpc") {}
};
