#pragma once
#include <algorithm>
#include <cmath>
#include <utility>

// When a frame will be seen. Frames are called for unevenly but shown evenly: steps follow the display, not the call.
class EvenTime {
public:
    double Step(double seconds) {                       // from the frame before to this one
        const double step = seconds - std::exchange(last_, seconds), before = shown_;
        if (step < 1.5 * period_) period_ += 0.05 * (step - period_);
        shown_ += period_ * std::max(1.0, std::round(step / period_));              // a missed frame counts twice
        shown_ += std::abs(seconds - shown_) > 0.1 ? seconds - shown_ : 0.03 * (seconds - shown_);
        return std::max(0.0, shown_ - before);
    }

private:
    double last_ = 0, shown_ = 0, period_ = 1.0 / 60;
};
