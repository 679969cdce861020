#pragma once
#include "view/WorldView.h"

// Moves WorldView::camera after the player's own figure: it glides, and jumps when the figure is suddenly far away.
class CameraController {
public:
    static constexpr double ViewHigh = 12;  // units of the world from the top to the bottom of the screen
    static constexpr double Above = 0.54;   // the share of them that lies above the camera's place

    void Update(WorldView& view, float seconds);  // in each frame, after the game has moved the figure

    // Where a place of the world is seen: to the right of the screen's middle, and below its top. 1 is the screen's
    // height. WorldItem::PixelsOf gives the same in pixels.
    static Vector2 OnScreen(const WorldView& view, Vector2 place);

    float _smoothTime = 0.15f;  // seconds in which most of the gap is closed; 0: the camera is locked to the figure

private:
    std::weak_ptr<Being> _target;
    Vector2 velocity;
};
