#pragma once
#include "client/screens/Screen.h"

// A person's window where deeds cost something. A fast answer does not end a double tap: its second
// tap would pay once more.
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
    float _pause = 0;  // seconds
};
