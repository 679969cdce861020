#pragma once
#include "client/screens/Screen.h"

// Why nobody goes to Ashland. The words are in the layout.
class AshlandProtectrorPanel : public ServiceScreen {
    Q_OBJECT
public:
    explicit AshlandProtectrorPanel(Screens& all) : ServiceScreen(all, "AshlandProtectorNpc") {}
};
