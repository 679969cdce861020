#include "view/Track.h"

#include <algorithm>

void Track::Jump(Vector2 at) {
    samples_.fill({known_ ? samples_[0].tick : -1e9, at});
    drawn_ = at, speed_ = {}, known_ = true;
}

void Track::Hear(double tick, Vector2 at) {
    if (!known_) Jump(at), samples_.fill({tick, at});
    const double gap = tick - samples_[0].tick;
    if (gap <= 0) return;                               // overtaken by a later one
    if (Distance(at, samples_[0].at) > 4) return Jump(at), samples_.fill({tick, at});       // a warp, not a walk
    const bool stood = samples_[0].at == samples_[1].at;
    std::copy_backward(samples_.begin(), samples_.end() - 1, samples_.end());
    if (gap <= 4 && !(at == samples_[1].at)) every_ = static_cast<int>(gap);
    if (stood) samples_[1].tick = std::max(samples_[1].tick, tick - every_);
    samples_[0] = {tick, at};
}

Vector2 Track::On(double tick) const {
    for (std::size_t i = 0; i < 3; ++i) {
        if (tick < samples_[i + 1].tick) continue;
        const double length = samples_[i].tick - samples_[i + 1].tick;
        if (length <= 0) return samples_[i].at;
        const auto part = static_cast<float>(std::min(1.0, (tick - samples_[i + 1].tick) / length));
        return samples_[i + 1].at + (samples_[i].at - samples_[i + 1].at) * part;
    }
    return samples_[3].at;
}

Vector2 Track::Step(double now, float seconds) {
    const double ticks = seconds * 20;
    Vector2 slip = (drawn_ - On(now - ticks - lag_)) * std::exp(-seconds / 0.1f);       // new places may have bent the past
    if (slip.SquareLength() > 16) slip = {};
    lag_ += std::clamp(every_ - lag_, -0.1 * ticks, 0.1 * ticks);                       // a change of rate is hidden in a tenth of the speed
    const Vector2 to = On(now - lag_) + slip;
    speed_ = seconds > 0 ? (to - drawn_) / seconds : Vector2{};
    return drawn_ = to;
}
