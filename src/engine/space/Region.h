#pragma once
#include "engine/base/Vector2.h"
#include <array>

// A part of the plane: a circle, a box or a line, at rest or swept along a way. Shapes have one, and
// questions ask with one.
class Region {
public:
    static Region Point(Vector2 at) { return Circle(at, 0); }
    static Region Circle(Vector2 centre, float radius);
    // Half its width and height; turned to the left.
    static Region Box(Vector2 centre, Vector2 half, float degrees = 0);
    static Region Line(Vector2 from, Vector2 to);

    Region Swept(Vector2 by) const;  // all that it covers on a straight way
    Region Moved(Vector2 by) const;
    void MoveTo(Vector2 centre);

    bool Touches(const Region& other) const;
    Vector2 Centre() const { return _centre; }  // of a swept one: where it starts
    Vector2 Low() const { return _low; }
    Vector2 High() const { return _high; }
    bool Finite() const { return _low.Finite() && _high.Finite(); }

private:
    void Measure();

    Vector2 _centre, _low, _high;  // first, with the radius: of a circle nothing else is read
    float _radius = 0;
    int _count = 1;
    // The hull of these points, widened by the radius. They are relative to the centre: far out floats are coarse.
    std::array<Vector2, 8> _points;
};
