/*
 * Checks that places, pixels and taps still agree while the camera lags: the server warps the own
 * figure, the camera is held back, and the speech tip and a touch must both find the figure where
 * it is drawn.
 */
#include "client/PlayedWorld.h"
#include "view/CameraController.h"
#include "view/ChatUIController.h"

namespace {
constexpr Vector2 Meadow{60, 130};
struct Gliding : PlayedWorld {
    Gliding() : PlayedWorld(Meadow) {}
};
}

TEST_F(Gliding, SpeechAndTapsMeetTheFiguresWhileTheCameraIsBehind) {
    auto& view = client.world.Of<WorldView>();
    window.edges = {120, 0};
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && view.own && player.Item("menu"); }));
    client.world.Of<CameraController>()._smoothTime = 1e6;  // it stays behind
    {
        const World::Use use(world);
        character->ServerInnerWarp(Meadow + Vector2{4, -1});
    }
    ASSERT_TRUE(player.Until([&] { return view.own->place == Meadow + Vector2{4, -1}; }));
    // Twelve world units fill the height, and world y grows upwards while pixels grow downwards.
    // At a height of 720 a unit is 60 pixels, so the warp by {4, -1} puts the feet 240 right of
    // the middle and at 388.8 + 60 = 448.8 from the top.
    const double unit = window.height() / 12.0;
    const QPointF feet(window.width() / 2.0 + 4 * unit, window.height() * 0.54 + unit);
    EXPECT_LT((window.item.PixelsOf(view.own->place) - feet).manhattanLength(), 1);

    client.world.Of<ChatUIController>().OnSpeech(view.own, "Wait for me");
    EXPECT_TRUE(player.Until([&] {
        const QQuickItem* tip = player.Item("speech");
        return tip && (tip->mapToScene({}) - (feet - QPointF(0, 2.5 * unit))).manhattanLength() < 1;
    }));

    Tracked ears;
    std::optional<Tap> tap;
    view.onTap.Listen(&ears, [&](const Tap& heard) { tap = heard; });
    player.TouchBeside({});
    ASSERT_TRUE(tap);
    EXPECT_NEAR(tap->place.x, Meadow.x + 4, 0.05);
    EXPECT_EQ(tap->under, std::vector{view.own});
}
