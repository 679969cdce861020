/*
 * Checks that the camera follows its figure smoothly, but lands on it at once when the figure is
 * new, too far off or about to be overshot. The first test sets the place by hand. The second lets
 * a character walk on a server and compares the pictures at several rates.
 */
#include "support/Characters.h"
#include "view/CameraController.h"
#include <gtest/gtest.h>

TEST(Camera, GlidesAfterItsFigureAndJumpsWhenThatIsFarOrNew) {
    constexpr float Frame = 1.f / 60;
    WorldView view;
    CameraController camera;
    view.own = view.Add({.place = {3, 0}});
    camera.Update(view, Frame);
    EXPECT_EQ(view.camera, (Vector2{3, 0})) << "the first picture";

    view.own->place.x = 11;
    for (int frame = 1; frame <= 60; ++frame) {
        const float before = view.camera.x;
        camera.Update(view, Frame);
        EXPECT_TRUE(view.camera.x >= before && view.camera.x <= 11) << frame;
        // The gap of a spring without overshoot, with a smooth time of 0.15 seconds. After 9
        // frames t is 2, and 8 * 3 * exp(-2) leaves about 3.25 units.
        const float t = 2 / 0.15f * Frame * static_cast<float>(frame);
        EXPECT_NEAR(11 - view.camera.x, 8 * (1 + t) * std::exp(-t), 0.02) << frame;
    }

    view.own->place.x = 19.1f;
    camera.Update(view, Frame);
    EXPECT_EQ(view.camera, view.own->place) << "more than 8 units";

    view.own->place.x = 25;
    for (int frame = 0; frame < 4; ++frame) camera.Update(view, Frame);
    // Four frames have given the camera speed, and the target is now just a tenth ahead.
    view.own->place.x = view.camera.x + 0.1f;
    camera.Update(view, Frame);
    EXPECT_EQ(view.camera, view.own->place) << "its speed does not carry it past the figure";

    view.own = view.Add({.place = view.camera + Vector2{2, 0}});
    camera.Update(view, Frame);
    EXPECT_EQ(view.camera, view.own->place) << "the next character";

    camera._smoothTime = 0;
    view.own->place.y = 1;
    camera.Update(view, Frame);
    EXPECT_EQ(view.camera, view.own->place);
}

// The character moves 20 times a second, and the display has a rate of its own.
TEST(Camera, AnEvenWalkTremblesNeitherGroundNorFigure) {
    for (const float rate : {30.f, 60.f, 144.f}) {
        CharacterWorld game;
        auto [player, client] = game.Enter("Anna", {100, 100});
        auto& view = client.world.Of<WorldView>();
        CameraController camera;
        client.world.Of<WalkInput>().right = true;
        std::vector<float> steps, gaps;
        float sinceTick = 0;
        for (float time = 0; time < 4; time += 1 / rate) {
            // Pictures and ticks have different lengths, so the time left over is carried on to
            // the next picture.
            for (sinceTick += 1 / rate; sinceTick >= TickLength; sinceTick -= TickLength) game.server.Frame();
            client.Network().Frame(1 / rate);
            const float before = view.camera.x;
            camera.Update(view, 1 / rate);
            // The start of the walk is left out, since the camera is still gaining speed then.
            if (time < 1.5f) continue;
            steps.push_back(view.camera.x - before);
            gaps.push_back(view.own->place.x - view.camera.x);
        }
        constexpr float Pixel = 1.f / 90;  // on a screen of 1080 lines
        EXPECT_GT(std::ranges::min(gaps), 0.3f) << rate;
        EXPECT_LT(std::ranges::max(steps) - std::ranges::min(steps), Pixel / 4) << rate;
        EXPECT_LT(std::ranges::max(gaps) - std::ranges::min(gaps), Pixel / 4) << rate;
    }
}
