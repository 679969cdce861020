#pragma once
#include "client/screens/Screen.h"

// Covers the screen while the character changes places. It stays for at least 1.25 s, so that it doesn't flash, and for
// 5 s at most, because a refused request gets no answer.
class LoadingOverlay : public Screen {
    Q_OBJECT
public:
    explicit LoadingOverlay(Screens& all);
    void Update(float seconds) override;

private:
    float _shown = 0;
    bool _mayClose = false;
};
