#pragma once
#include <algorithm>
#include <cmath>
#include <utility>

// Smooths the time between frames. Qt asks for frames at uneven times, but the display shows them evenly: movement that
// followed the times of the calls would stutter.
class EvenTime {
public:
    double Step(double seconds) {  // the time to count for this frame, which is called at `seconds`
        const double step = seconds - std::exchange(_last, seconds), before = _shown;
        if (step < 1.5 * _period) _period += 0.05 * (step - _period);
        _shown += _period * std::max(1.0, std::round(step / _period));  // after a missed frame, two periods
        _shown += std::abs(seconds - _shown) > 0.1 ? seconds - _shown : 0.03 * (seconds - _shown);
        return std::max(0.0, _shown - before);
    }

private:
    double _last = 0, _shown = 0, _period = 1.0 / 60;
};
