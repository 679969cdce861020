/*
 * Checks who gets a key: the walking hero, an action, or the window, dialog, chat or field that
 * has the player's attention. The tests open and close screens and ask each time whether a key
 * still reaches WalkInput or, by way of Acts, the action for talking. Acts reads its answer from
 * the last message of the client. Several tests hold one key down across such a change, so the
 * order of presses and releases is part of what they check.
 */
#include "client/PlayedWorld.h"
#include "client/screens/UIOptionKeyboardShortcutController.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/chat/ForegroundChatUIController.h"
#include "client/screens/hud/ForegroundPcUIButtonsController.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "client/screens/items/InventoryUIController.h"
#include "model/GameItem.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"
#include "view/GamePlayerPrefs.h"
#include "view/StartupManager.h"
#include "view/UIController.h"
#include "view/WalkInput.h"
#include <QQmlComponent>

namespace {
// Far from everybody who serves: the key for that says so.
struct AtTheKeyboard : PlayedWorld {
    AtTheKeyboard() : PlayedWorld({60, 130}) { client.world.Of<StartupManager>().isMobile = false; }
    void SetUp() override {
        // Keys mean something only once the hud is there. A fatal failure in SetUp keeps gtest
        // from running the test itself.
        ASSERT_TRUE(player.Until([&] { return player.Item("inventory"); }));
    }
    // Whether a key for an action gets through.
    bool Acts(Qt::Key key = Qt::Key_V, Qt::KeyboardModifiers with = {}) {
        // Emptied before the key is sent, so an answer from an earlier call cannot count. It is
        // read directly afterwards without a wait, so the action has to run within the key event.
        auto& said = client.world.Of<GameMessageUIController>().last.text;
        said.clear();
        // The letter is sent along as it would be typed, "v" for Key_V, so a field with the focus
        // would receive it as text.
        QTest::sendKeyEvent(QTest::Click, &window, key, QString(QChar(key)).toLower(), with);
        return said == "Nobody to talk to is in reach";
    }
    InventoryUIController& bag = window.screens.Get<InventoryUIController>();
};
}

TEST_F(AtTheKeyboard, OneWalksWithAnyKeyThatIsHeldUnlessOneTypes) {
    const auto& walk = client.world.Of<WalkInput>();
    player.Key(Qt::Key_I);
    ASSERT_TRUE(bag.IsOpen());
    player.Key(Qt::Key_W, true);
    EXPECT_TRUE(walk.up) << "past an open window";
    // Up is pressed and let go while W stays down; its release must not stop the walk.
    player.Key(Qt::Key_Up);
    EXPECT_TRUE(walk.up) << "one of two keys is still held";
    player.Key(Qt::Key_Escape);
    auto& chat = window.screens.Get<ForegroundChatUIController>();
    player.Key(Qt::Key_Return);
    ASSERT_TRUE(player.Until([&] { return !walk.up; })) << "the letters are for the chat";
    player.Key(Qt::Key_Escape);
    // W has been held the whole time. Closing the chat brings the walk back without a new press.
    ASSERT_TRUE(player.Until([&] { return !chat.inputIsActive && walk.up; }));
    player.Key(Qt::Key_W, false);
    EXPECT_FALSE(walk.up);
}

// Puts one thing after another in front of the game: the bag, a question, a pad for numbers and
// the loading screen. After the first three the probe must work again.
TEST_F(AtTheKeyboard, KeysStayWhereThePlayerLooks) {
    EXPECT_TRUE(Acts());
    player.Key(Qt::Key_I);
    EXPECT_FALSE(Acts()) << "a person's window would open over this one";
    player.Key(Qt::Key_Escape);

    const World::Use use(client.world);
    ConfirmUIController::Show(
        "PvP", "?", [] {}, {}, true);
    EXPECT_FALSE(Acts());
    player.Key(Qt::Key_I);
    EXPECT_FALSE(bag.IsOpen());
    // Return would open the chat; while a question is open it must not.
    player.Key(Qt::Key_Return);
    EXPECT_FALSE(window.screens.Get<ForegroundChatUIController>().inputIsActive);
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(Acts());

    // Builds a pad by itself from the QML of the game. The parent is given at creation, since an
    // item outside the window's scene could not take the focus.
    QQmlComponent part(qmlEngine(player.Item("inventory")));
    part.setData("NumberPad {}", QUrl("qrc:/Game/"));
    const std::unique_ptr<QObject> pad(
        part.createWithInitialProperties({{"parent", QVariant::fromValue(&window.picture)}}));
    ASSERT_TRUE(pad) << part.errorString().toStdString();
    qobject_cast<QQuickItem*>(pad.get())->forceActiveFocus();
    EXPECT_FALSE(Acts()) << "a price is typed";
    // A hidden item cannot keep the active focus, so actions get their keys back though the pad
    // still exists.
    qobject_cast<QQuickItem*>(pad.get())->setVisible(false);
    EXPECT_TRUE(Acts());

    UIController::LoadingScreen(true);
    EXPECT_FALSE(Acts()) << "or one who has just left would be led back";
}

TEST_F(AtTheKeyboard, DigitsAreTheAmountWhateverWasPressedBefore) {
    {
        const World::Use use(client.world);
        window.screens.Get<DropItemConfirmController>().Show(
            GameItem::CreateNew(*ScriptableItem::GetPotion(TierType::I, PotionType::Health), 0, 99));
    }
    // Waits until the field has the focus and its whole text is selected, then types 5. Typed over
    // a selection it leaves "5"; had the old number stayed, it would be longer.
    const auto takesTheNextDigit = [&] {
        const QQuickItem* field = nullptr;
        const bool isReady = player.Until([&] {
            return (field = player.Item("typed amount")) && field->hasActiveFocus() &&
                   field->property("text") == field->property("selectedText");
        });
        QTest::keyClick(&window, '5');
        return isReady && field->property("text") == "5";
    };
    EXPECT_TRUE(takesTheNextDigit()) << "in the first dialog after a start";
    for (const char* pressed : {"more", "amount", "less"}) {
        player.Click(pressed);
        EXPECT_TRUE(takesTheNextDigit()) << pressed;
    }
    player.Click("amount");
    player.Key(Qt::Key_Right);
    // The field held "5" before. Ending at 51 shows that the arrow changes the amount and does not
    // merely move a cursor.
    EXPECT_TRUE(player.Until([&] { return player.Item("typed amount")->property("text") == "51"; }));
}

TEST_F(AtTheKeyboard, ArrowsMoveTheSliderThatHasTheFocusAndNotTheHero) {
    const auto& walk = client.world.Of<WalkInput>();
    auto& options = window.screens.Get<UIOptionPanel>();
    {
        const World::Use use(client.world);
        options.Show();
    }
    player.Click("Sound");
    player.Click("music");
    // Read after the click, because clicking on a slider can itself move it.
    const double before = player.Item("music")->property("value").toDouble();
    player.Key(Qt::Key_Left, true);
    EXPECT_FALSE(walk.left);
    EXPECT_LT(player.Item("music")->property("value").toDouble(), before);
    player.Key(Qt::Key_Left, false);
    player.Key(Qt::Key_Escape);
    // The same key as before, but with the options closed it belongs to the hero again.
    player.Key(Qt::Key_Left, true);
    EXPECT_TRUE(walk.left);
}

TEST_F(AtTheKeyboard, TheKeypadsEnterCanBeGivenToAnAction) {
    const World::Use use(client.world);
    auto& keys = window.screens.Get<UIOptionKeyboardShortcutController>();
    keys.Show();
    keys.Choose(static_cast<int>(ShortcutActionType::Interaction));
    // The result is of no interest here: the key is sent to be recorded for the chosen action.
    Acts(Qt::Key_Enter, Qt::KeypadModifier);
    keys.CloseAction();
    EXPECT_TRUE(Acts(Qt::Key_Enter, Qt::KeypadModifier));
    EXPECT_FALSE(window.screens.Get<ForegroundChatUIController>().inputIsActive);
    // Qt tells the keypad's Key_Enter from the main Key_Return. Giving away the first must leave
    // the second to the chat.
    EXPECT_FALSE(Acts(Qt::Key_Return));
    EXPECT_TRUE(window.screens.Get<ForegroundChatUIController>().inputIsActive);
}

// The link is cut while the editor waits for a key. It has to close and forget that it was
// waiting, which shows when it is opened again.
TEST_F(AtTheKeyboard, TheEditorOfKeysEndsWithALostLink) {
    const World::Use use(client.world);
    auto& keys = window.screens.Get<UIOptionKeyboardShortcutController>();
    keys.Show();
    keys.Choose(static_cast<int>(ShortcutActionType::Attack));
    ASSERT_TRUE(player.Until([&] { return !keys.waiting.isEmpty(); }));
    client.Network().Stop();
    ASSERT_TRUE(player.Until([&] { return !keys.IsOpen(); }));
    keys.Show();
    EXPECT_EQ(keys.waiting, "") << "the next key is not meant for it";
}
