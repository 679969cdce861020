/*
 * Plays on a simulated phone: the window is resized, touched and typed into as holding it upright,
 * a keyboard or a notch would do, and the tests look at where things end up in the scene. Nearly
 * everything is polled with player.Until, since walking and layout need some time to follow. Where
 * a test makes an item or sets an option by itself, it enters client.world in a block that ends
 * before the player's next touch.
 */
#include "client/PlayedWorld.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/chat/ForegroundChatUIController.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "model/GameItem.h"
#include "view/Options.h"

using namespace testing;

namespace {
struct Phone : PlayedWorld {
    Phone() : PlayedWorld({130.5f, 120.8f}) {}
};
}

TEST_F(Phone, HeldUprightShowsTheGameOnItsSide) {
    ASSERT_TRUE(player.Until([&] { return player.Item("joystick"); }));
    window.resize(720, 1600);
    // The two sides are swapped: a window of 720 by 1600 must hold an item of 1600 by 720.
    ASSERT_TRUE(player.Until([&] { return window.item.width() == 1600 && window.item.height() == 720; }));
    // Its right is the window's lower end, for thumbs and for taps on the world.
    const Vector2 start = character->Position();
    player.Press(1, "joystick");
    player.Move(1, {0, 80});
    ASSERT_TRUE(player.Until([&] { return character->Position().x > start.x + 1; }));
    player.Lift(1);
    player.Picture("phone-upright");
}

TEST_F(Phone, WhoseKeyboardMakesTheWindowLowerKeepsItsPicture) {
    ASSERT_TRUE(player.Until([&] { return player.Item("joystick"); }));
    window.screens.Get<ForegroundChatUIController>().OpenInput();
    QQuickItem* typed = nullptr;
    // Some other item may have the focus at first, so only one that accepts an input method counts
    // as the field. It stays in typed for the checks below.
    ASSERT_TRUE(player.Until([&] {
        typed = window.activeFocusItem();
        return typed && typed->flags().testFlag(QQuickItem::ItemAcceptsInputMethod);
    }));
    const QSize whole = window.size();
    window.resize(whole.width(), 400);
    // The point {0, height} is the lower edge of the field. It has to come up to 400 or less while
    // the item keeps its whole height, so the picture is moved and not squeezed.
    ASSERT_TRUE(player.Until([&] { return typed->mapToScene({0, typed->height()}).y() <= 400; }));
    EXPECT_EQ(window.item.height(), whole.height());
    player.Picture("phone-keyboard");
    window.resize(whole);
    // The way back counts too: with the old size the field must sink below 400 again.
    EXPECT_TRUE(player.Until([&] { return typed->mapToScene({0, typed->height()}).y() > 400; }));
}

// It comes only when a field gets the focus, so a hidden one must not keep it.
TEST_F(Phone, ShowsItsKeyboardForEachLineThatIsSaid) {
    // The second round is the real trial, as the field was hidden after the first and has to take
    // the focus anew.
    for (const char* line : {"one", "two"}) {
        player.Tap("say");
        const QQuickItem* input = nullptr;
        ASSERT_TRUE(player.Until([&] { return (input = player.Item("say input")) && input->hasActiveFocus(); }));
        player.Type(line);
        player.Tap("send");
        ASSERT_TRUE(player.Until([&] { return !input->isVisible(); }));
        EXPECT_FALSE(input->hasActiveFocus());
    }
}

TEST_F(Phone, KeepsItsKeyboardOpenWhenAButtonIsPressed) {
    {
        const World::Use use(client.world);
        window.screens.Get<DropItemConfirmController>().Show(
            GameItem::CreateNew(*ScriptableItem::GetPotion(TierType::I, PotionType::Health), 0, 9));
    }
    player.Tap("typed amount");
    const QQuickItem* input = player.Item("typed amount");
    ASSERT_TRUE(player.Until([&] { return input->hasActiveFocus(); }));
    // The finger stays down until the focus has been looked at, so a focus that is lost only
    // during the press is noticed too.
    player.Press(0, "more");
    EXPECT_TRUE(input->hasActiveFocus()) << "else the dialog moves down, and the button with it";
    player.Lift(0);
    EXPECT_EQ(input->property("text"), "2");
}

TEST_F(Phone, WalksAlsoWithAStickThatNobodySees) {
    {
        const World::Use use(client.world);
        Options::Joystick.Set(JoystickType::None);
    }
    // With no stick to be seen the item must still be found, as it is what takes the thumb.
    ASSERT_TRUE(player.Until([&] { return player.Item("joystick"); }));
    const Vector2 start = character->Position();
    player.Press(1, "joystick");
    player.Move(1, {80, 0});
    EXPECT_TRUE(player.Until([&] { return character->Position().x > start.x + 1; }));
    player.Picture("phone-hidden-stick");
    player.Lift(1);
}

TEST_F(Phone, WithANotchKeepsItsButtonsAwayFromTheSides) {
    ASSERT_TRUE(player.Until([&] { return player.Item("joystick"); }));
    // Looks the item up afresh at each call, so it gives the place of this moment.
    const auto left = [&] { return player.Item("joystick")->mapToScene({}).x(); };
    const double before = left();
    window.edges = {120, 60};
    // The first number of edges is the left one: 120 there moves the joystick by exactly 120.
    EXPECT_TRUE(player.Until([&] { return left() == before + 120; }));
    auto& options = window.screens.Get<UIOptionPanel>();
    {
        const World::Use use(client.world);
        options.Show();
    }
    player.Picture("phone-notch");
    player.Touch({10, 360});  // beside the window, also where no button may be
    EXPECT_TRUE(player.Until([&] { return !options.IsOpen(); }));
}
