/*
 * Draws the camera towards the player's figure with a spring whose velocity is carried from one
 * Update to the next; OnScreen turns places into shares of the screen's height.
 */
#include "view/CameraController.h"

constexpr float FarthestGlide = 8;  // units

void CameraController::Update(WorldView& view, float seconds) {
    if (!view.own) return;
    const Vector2 goal = view.own->place, gap = view.camera - goal;
    const auto arrive = [&] {
        view.camera = goal;
        velocity = {};
    };
    if (_target.lock() != view.own) {
        _target = view.own;
        return arrive();
    }
    if (gap.Length() > FarthestGlide || _smoothTime <= 0) return arrive();

    // A critically damped spring; `fading` is close to exp(-x).
    const float omega = 2 / _smoothTime, x = omega * seconds;
    const float fading = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    // From rest, with 0.15 s and a frame of 1/60 s, x is 0.22, `fading` 0.80, and 98 % of the gap
    // is left.
    const Vector2 pull = (velocity + gap * omega) * seconds, left = (gap + pull) * fading;
    if (gap.x * left.x + gap.y * left.y < 0) return arrive();  // it would pass the figure
    velocity = (velocity - pull * omega) * fading;
    view.camera = goal + left;
}

Vector2 CameraController::OnScreen(const WorldView& view, Vector2 place) {
    const Vector2 way = (place - view.camera) / static_cast<float>(ViewHigh);
    // World y grows upwards, screen y downwards: 6 units above the camera give 0.54 - 0.5 = 0.04.
    return {way.x, static_cast<float>(Above) - way.y};
}
