#pragma once
#include "engine/base/Vector2.h"
#include <array>

// A part of the plane: a circle, a box or a line, or all that one of them covers on a straight way. Shapes in a Space
// have one, and so do searches.
class Region {
public:
    static Region Point(Vector2 at) { return Circle(at, 0); }
    static Region Circle(Vector2 centre, float radius);
    // `half`: half the width and half the height. It is turned anticlockwise.
    static Region Box(Vector2 centre, Vector2 half, float degrees = 0);
    static Region Line(Vector2 from, Vector2 to);

    Region Swept(Vector2 by) const;  // all that it covers on this straight way
    Region Moved(Vector2 by) const;
    void MoveTo(Vector2 centre);

    bool Touches(const Region& other) const;
    Vector2 Centre() const { return _centre; }  // for a swept region: the centre where it starts
    Vector2 Low() const { return _low; }
    Vector2 High() const { return _high; }
    bool Finite() const { return _low.Finite() && _high.Finite(); }

private:
    void Measure();

    Vector2 _centre, _low, _high;  // the first members are all that is read of a circle
    float _radius = 0;
    int _count = 1;
    // The region is the hull of these points, widened by the radius. They are relative to the centre, because floats
    // are less exact far from 0.
    std::array<Vector2, 8> _points;
};
