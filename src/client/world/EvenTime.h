#pragma once
#include <algorithm>
#include <cmath>
#include <utility>

// When a frame will be seen. Frames are called for unevenly but shown evenly: steps follow the display, not the call.
class EvenTime {
public:
    double Step(double seconds) {  // from the frame before to this one
        const double step = seconds - std::exchange(_last, seconds), before = _shown;
        if (step < 1.5 * _period) _period += 0.05 * (step - _period);
        _shown += _period * std::max(1.0, std::round(step / _period));  // a missed frame counts twice
        _shown += std::abs(seconds - _shown) > 0.1 ? seconds - _shown : 0.03 * (seconds - _shown);
        return std::max(0.0, _shown - before);
    }

private:
    double _last = 0, _shown = 0, _period = 1.0 / 60;
};
