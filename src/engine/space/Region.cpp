/*
 * Builds circles, boxes, lines and swept shapes in one common form and tests whether two of them
 * touch. Whatever builds or moves a region ends in Measure(), so that the bounds fit its points.
 * Touches() settles the cheap cases itself and leaves the others to Box2D.
 */
#include "engine/space/Region.h"
#include <algorithm>
#include <box2d/b2_distance.h>
#include <numbers>

void Region::Measure() {
    _low = _high = _points[0];
    for (int i = 1; i < _count; ++i) {
        _low = {std::min(_low.x, _points[i].x), std::min(_low.y, _points[i].y)};
        _high = {std::max(_high.x, _points[i].x), std::max(_high.y, _points[i].y)};
    }
    // The points are relative to the centre but the bounds are not, so every move has to measure
    // again. A box at 10, 5 with half 2, 1 reaches from 8, 4 to 12, 6.
    _low += _centre - Vector2{_radius, _radius};
    _high += _centre + Vector2{_radius, _radius};
}

Region Region::Circle(Vector2 centre, float radius) {
    Region made;
    made._centre = centre;
    made._radius = radius;
    made.Measure();
    return made;
}

Region Region::Box(Vector2 centre, Vector2 half, float degrees) {
    const float turn = degrees * (std::numbers::pi_v<float> / 180);
    const float sine = degrees == 0 ? 0 : std::sin(turn), cosine = degrees == 0 ? 1 : std::cos(turn);
    const Vector2 x = Vector2{cosine, sine} * half.x, y = Vector2{-sine, cosine} * half.y;
    Region made;
    made._centre = centre;
    made._count = 4;
    made._points = {x + y, y - x, Vector2{} - x - y, x - y};
    made.Measure();
    return made;
}

Region Region::Line(Vector2 from, Vector2 to) { return Point(from).Swept(to - from); }

Region Region::Swept(Vector2 by) const {
    Region made = *this;
    // The points double: the one of a circle becomes two, the four of a box become the eight that
    // _points can hold.
    const int count = std::min(_count, 4);
    for (int i = 0; i < count; ++i) made._points[count + i] = _points[i] + by;
    made._count = 2 * count;
    made.Measure();
    return made;
}

Region Region::Moved(Vector2 by) const {
    Region made = *this;
    made.MoveTo(_centre + by);
    return made;
}

void Region::MoveTo(Vector2 centre) {
    _centre = centre;
    Measure();
}

bool Region::Touches(const Region& other) const {
    const Vector2 away = other._centre - _centre;
    // Squares save a root, and contact at the edge counts: radii 1 and 2 with centres 3 apart give
    // 9 <= 9.
    if (_count == 1 && other._count == 1)
        return away.SquareLength() <= (_radius + other._radius) * (_radius + other._radius);
    if (_low.x > other._high.x || _low.y > other._high.y || _high.x < other._low.x || _high.y < other._low.y)
        return false;

    static_assert(sizeof(Vector2) == sizeof(b2Vec2));
    const auto vertices = [](const Region& region) { return reinterpret_cast<const b2Vec2*>(region._points.data()); };
    b2DistanceInput input;
    input.proxyA.Set(vertices(*this), _count, _radius);
    input.proxyB.Set(vertices(other), other._count, other._radius);
    input.transformA.SetIdentity();
    // Only the way between the centres is passed, so the numbers stay small even far from 0.
    input.transformB.Set({away.x, away.y}, 0);
    input.useRadii = true;
    b2SimplexCache cache;
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    return output.distance <= 1e-5f;
}
