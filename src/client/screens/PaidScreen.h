#pragma once
#include "client/screens/Screen.h"

// A window in which actions cost something. After each action it ignores further taps for a moment: even if the server
// answers quickly, the second tap of a double tap must not pay again.
class PaidScreen : public ServiceScreen {
public:
    using ServiceScreen::ServiceScreen;
    void Update(float seconds) override {
        if (_pause > 0 && (_pause -= seconds) <= 0) Changed();
        ServiceScreen::Update(seconds);
    }

protected:
    void Asked() {
        _pause = 0.3f;
        ServiceScreen::Asked();
    }
    bool MayAsk() const { return !IsBusy() && _pause <= 0; }

private:
    float _pause = 0;  // seconds until the next action is accepted
};
