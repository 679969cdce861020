#pragma once
#include "client/screens/Screen.h"

// The curtain while the place changes: it stays for at least 1.25 s, so that it doesn't flash, and for 5 s at most,
// since a request that the server refuses gets no answer.
class LoadingOverlay : public Screen {
    Q_OBJECT
public:
    explicit LoadingOverlay(Screens& all);
    void Update(float seconds) override;

private:
    float _shown = 0;
    bool _mayClose = false;
};
