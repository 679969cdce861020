#include "view/Track.h"

#include <algorithm>

void Track::Jump(Vector2 at) {
    _samples.fill({_known ? _samples[0].tick : -1e9, at});
    _drawn = at;
    _speed = {};
    _known = true;
}

void Track::Hear(double tick, Vector2 at) {
    if (!_known) {
        Jump(at);
        _samples.fill({tick, at});
    }
    const double gap = tick - _samples[0].tick;
    if (gap <= 0) return;                    // a later place has come before it
    if (Distance(at, _samples[0].at) > 4) {  // a warp, not a walk
        Jump(at);
        return _samples.fill({tick, at});
    }
    const bool stood = _samples[0].at == _samples[1].at;
    std::copy_backward(_samples.begin(), _samples.end() - 1, _samples.end());
    if (gap <= 4 && !(at == _samples[1].at)) _every = static_cast<int>(gap);
    if (stood) _samples[1].tick = std::max(_samples[1].tick, tick - _every);
    _samples[0] = {tick, at};
}

Vector2 Track::On(double tick) const {
    for (std::size_t i = 0; i + 1 < _samples.size(); ++i) {
        if (tick < _samples[i + 1].tick) continue;
        const double length = _samples[i].tick - _samples[i + 1].tick;
        if (length <= 0) return _samples[i].at;
        const auto part = static_cast<float>(std::min(1.0, (tick - _samples[i + 1].tick) / length));
        return _samples[i + 1].at + (_samples[i].at - _samples[i + 1].at) * part;
    }
    return _samples.back().at;
}

Vector2 Track::Step(double now, float seconds) {
    const double ticks = seconds * 20;
    Vector2 slip = (_drawn - On(now - ticks - _lag)) *
                   std::exp(-seconds / 0.1f);  // new places may change where it should have been
    if (slip.SquareLength() > 16) slip = {};
    // Catching up makes the figure a tenth faster, which nobody sees. Falling behind must not take long: until it is
    // done, the figure stops and starts again and again.
    _lag += std::clamp(_every - _lag, -0.1 * ticks, 0.4 * ticks);
    const Vector2 to = On(now - _lag) + slip;
    _speed = seconds > 0 ? (to - _drawn) / seconds : Vector2{};
    return _drawn = to;
}
