#include "engine/space/Region.h"
#include <algorithm>
#include <box2d/b2_distance.h>
#include <numbers>

void Region::Measure() {
    low_ = high_ = points_[0];
    for (int i = 1; i < count_; ++i) {
        low_ = {std::min(low_.x, points_[i].x), std::min(low_.y, points_[i].y)};
        high_ = {std::max(high_.x, points_[i].x), std::max(high_.y, points_[i].y)};
    }
    low_ += centre_ - Vector2{radius_, radius_};
    high_ += centre_ + Vector2{radius_, radius_};
}

Region Region::Circle(Vector2 centre, float radius) {
    Region made;
    made.centre_ = centre;
    made.radius_ = radius;
    made.Measure();
    return made;
}

Region Region::Box(Vector2 centre, Vector2 half, float degrees) {
    const float turn = degrees * (std::numbers::pi_v<float> / 180);
    const float sine = degrees == 0 ? 0 : std::sin(turn), cosine = degrees == 0 ? 1 : std::cos(turn);
    const Vector2 x = Vector2{cosine, sine} * half.x, y = Vector2{-sine, cosine} * half.y;
    Region made;
    made.centre_ = centre;
    made.count_ = 4;
    made.points_ = {x + y, y - x, Vector2{} - x - y, x - y};
    made.Measure();
    return made;
}

Region Region::Line(Vector2 from, Vector2 to) { return Point(from).Swept(to - from); }

Region Region::Swept(Vector2 by) const {
    Region made = *this;
    const int count = std::min(count_, 4);
    for (int i = 0; i < count; ++i) made.points_[count + i] = points_[i] + by;
    made.count_ = 2 * count;
    made.Measure();
    return made;
}

Region Region::Moved(Vector2 by) const {
    Region made = *this;
    made.centre_ += by;
    made.Measure();
    return made;
}

bool Region::Touches(const Region& other) const {
    const Vector2 away = other.centre_ - centre_;
    if (count_ == 1 && other.count_ == 1) return away.SquareLength() <= (radius_ + other.radius_) * (radius_ + other.radius_);
    if (low_.x > other.high_.x || low_.y > other.high_.y || high_.x < other.low_.x || high_.y < other.low_.y) return false;

    static_assert(sizeof(Vector2) == sizeof(b2Vec2));
    const auto vertices = [](const Region& region) { return reinterpret_cast<const b2Vec2*>(region.points_.data()); };
    b2DistanceInput input;
    input.proxyA.Set(vertices(*this), count_, radius_);
    input.proxyB.Set(vertices(other), other.count_, other.radius_);
    input.transformA.SetIdentity();
    input.transformB.Set({away.x, away.y}, 0);
    input.useRadii = true;
    b2SimplexCache cache;
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    return output.distance <= 1e-5f;
}
