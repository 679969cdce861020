// The developers' aids that a client draws on the ground. TestAids makes them from its file.
#pragma once
#include "engine/objects/Component.h"
#include "foundation/CustomColor.h"

// Takes the lines of the last frame away, and has all aids take their step and draw themselves.
class DrawnAids : public Component {
public:
    struct Aid : Component {
        virtual void Step(float seconds) = 0;
    };
    void Awake() override { WantUpdates(); }
    void Update(float seconds) override;
    void OnDestroy() override;
    std::vector<Ref<Aid>> all;
};

// Follows the keys for walking, through all walls.
class SimpleMovement : public DrawnAids::Aid {
public:
    explicit SimpleMovement(float unitsASecond) : speed(unitsASecond) {}
    void Step(float seconds) override;

private:
    const float speed;
};

// A yellow circle.
class TestRadius : public DrawnAids::Aid {
public:
    explicit TestRadius(float radius) : x(radius) {}
    void Step(float seconds) override;

private:
    const float x;
};

// Logs the space key.
class TestAngle : public Component {
public:
    void Awake() override;
};

namespace Orbit {
// Spirals outward around its target, one unit a second, and turns more slowly the farther out it is.
class TestAngle : public DrawnAids::Aid {
public:
    struct Course {
        std::string _target;                            // an object's name; of several, the one nearest to the camera
        float radius = 1, angularSpeed = 8, angle = 0;  // angles in radians
    };
    explicit TestAngle(Course course) : _course(std::move(course)) {}
    void Step(float seconds) override;

    // In degrees from the x axis, -180 to 180: the direction in which `vec2` lies from `vec1`.
    static float AngleBetweenVector2(Vector2 vec1, Vector2 vec2);
    // The slope of the line through both; infinite if it is upright.
    static float CalculateAngle(Vector2 pos1, Vector2 pos2) { return (pos2.y - pos1.y) / (pos2.x - pos1.x); }
    // For this frame. Its first corner lies to the right of the centre.
    static void DebugDrawPolygon(Vector2 center, float radius, int numSides, Color color = {});

private:
    Course _course;
    Ref<Object> _target;
};
BOOST_DESCRIBE_STRUCT(TestAngle::Course, (), (_target, radius, angularSpeed, angle))
}
