/*
 * Draws debugging shapes by filling the line list of AidsView anew in each update.
 * DrawnAids::Update empties the list first and then steps the aids in turn, and each appends its
 * lines through DebugDrawPolygon after any move of its own object.
 */
#include "world/DrawnAids.h"

#include "engine/objects/World.h"
#include "view/AidsView.h"
#include "view/WalkInput.h"
#include "view/WorldView.h"
#include <numbers>

namespace {
constexpr float Pi = std::numbers::pi_v<float>;
constexpr float MarkSize = 0.3f;  // the radius of the shape that stands for a moving aid

Vector2 Towards(float radians) { return {std::cos(radians), std::sin(radians)}; }

// Starts from no match and keeps whichever live object of that name is closer to the camera; null
// if there is none.
Object* FindNearCamera(World& world, const std::string& name) {
    const Vector2 camera = world.Of<WorldView>().camera;
    Object* nearest = nullptr;
    for (const auto& each : world.Objects())
        if (each && !each->IsDestroyed() && each->name == name &&
            (!nearest || Distance(each->Position(), camera) < Distance(nearest->Position(), camera))) {
            nearest = each.get();
        }
    return nearest;
}
}

void DrawnAids::Update(float seconds) {
    GetWorld().Of<AidsView>().lines.clear();
    for (const Ref<Aid>& aid : all)
        if (aid) aid->Step(seconds);
}

void DrawnAids::OnDestroy() { GetWorld().Of<AidsView>().lines.clear(); }

void SimpleMovement::Step(float seconds) {
    const Vector2 direction = GetWorld().Of<WalkInput>().Direction();
    // The factor is capped at 1, so a long frame cannot cause a big jump: at speed 5, half a
    // second gives 1 instead of 2.5.
    Owner().SetPosition(Position() + direction * std::min(1.f, speed * seconds));
    Orbit::TestAngle::DebugDrawPolygon(Position(), MarkSize, 4);
}

void TestRadius::Step(float) { Orbit::TestAngle::DebugDrawPolygon(Position(), x, 64, {1, 0.92156863f, 0.015686275f}); }

void TestAngle::Awake() {
    GetWorld().Of<AidsView>().OnSpaceKey.Listen(this, [] { Log::Info("space key was pressed"); });
}

void Orbit::TestAngle::Step(float seconds) {
    auto& [name, radius, angularSpeed, angle] = _course;
    if (!_target) _target = FindNearCamera(GetWorld(), name);
    if (!_target) return;
    Owner().SetPosition(_target->Position() + Towards(angle) * radius);
    // With angularSpeed 8 it turns by 7 radians a second at radius 1, and by 1 from radius 7
    // outward, so it never stops or turns back.
    angle -= seconds * std::max(angularSpeed - radius, 1.f);
    radius += seconds;
    Owner().rotation = AngleBetweenVector2(_target->Position(), Position());

    DebugDrawPolygon(Position(), MarkSize, 8);
    const Vector2 nose = Position() + Towards(Owner().rotation * Pi / 180) * (2 * MarkSize);
    GetWorld().Of<AidsView>().lines.push_back({Position(), nose, {}});
}

float Orbit::TestAngle::AngleBetweenVector2(Vector2 vec1, Vector2 vec2) {
    return std::atan2(vec2.y - vec1.y, vec2.x - vec1.x) * 180 / Pi;
}

void Orbit::TestAngle::DebugDrawPolygon(Vector2 center, float radius, int numSides, Color color) {
    const auto corner = [&](int i) {
        // The remainder makes the corner after the last one equal to corner 0, which closes the
        // shape exactly.
        return center + Towards(2 * Pi * static_cast<float>(i % numSides) / static_cast<float>(numSides)) * radius;
    };
    for (int i = 0; i < numSides; ++i)
        World::Current().Of<AidsView>().lines.push_back({corner(i), corner(i + 1), color});
}
