/*
 * Checks screens and their helpers in two ways. Without a window, controllers are called directly
 * and time is moved by hand with screens.Update, so a limit can be tried just before and just
 * after it. With a window, taps and keys go in through Taps, and the outcome is awaited with
 * Until. Between the two, tables of cases try key codes and markup, and the mixer's output is
 * summed up as loudness.
 */
#include "client/Keys.h"
#include "client/Taps.h"
#include "client/Window.h"
#include "client/controls/Words.h"
#include "client/screens/ConfirmDialog.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/NoticeLine.h"
#include "client/screens/UIOptionKeyboardShortcutController.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/sound/Mixer.h"
#include "engine/base/Content.h"
#include "engine/net/NetworkClient.h"
#include "view/AudioController.h"
#include "view/Gestures.h"
#include "view/Hints.h"
#include "view/Options.h"
#include "view/StartupManager.h"
#include "view/UIController.h"
#include "view/WalkInput.h"
#include <QKeyEvent>
#include <gtest/gtest.h>
#include <numeric>

// The order of the members matters: the world comes first, use enters it, and only then are the
// screens made. They are destroyed in reverse, so the screens go while the world is still there
// and in use.
struct Controllers : testing::Test {
    World world{World::Role::Client, 1};
    World::Use use{world};
    Screens screens{world};
};

TEST_F(Controllers, ANoticeReplacesTheLastAndGoesByItself) {
    auto& line = screens.Get<NoticeLine>();
    GameMessageUIController::ShowMessage("first");
    screens.Update(4);
    GameMessageUIController::ShowRedMessage("second <b>one</b>");
    // The second notice has a time of its own: it is open 4.9 seconds after it came and gone at
    // 5.1. Had the first one's time run on, the line would have closed after one more second.
    screens.Update(4.9f);
    EXPECT_TRUE(line.IsOpen());
    EXPECT_EQ(line.text, "second <b>one</b>");
    screens.Update(0.2f);
    EXPECT_FALSE(line.IsOpen());
    GameMessageUIController::ShowMessage("Disconnect in 9 seconds", "To stay in the world, walk", 1.2f);
    screens.Update(1);
    // Both parts are joined by a line break. The notice was given 1.2 seconds, so it still stands
    // after one and has run out after two.
    EXPECT_EQ(line.text, "Disconnect in 9 seconds<br>To stay in the world, walk");
    screens.Update(1);

    screens.Get<UICommandPanel>().Show();
    GameMessageUIController::ShowMessage("The Castle Fight has begun!!!", CustomColor::Gold, 15);
    // The 15 given above is the time in seconds: open at 14.9, closed at 15.1.
    screens.Update(14.9f);
    EXPECT_TRUE(line.IsOpen()) << "also over an open window";
    EXPECT_EQ(line.color.name(), "#ffd700");
    screens.Update(0.2f);
    EXPECT_FALSE(line.IsOpen());
}

TEST_F(Controllers, HintsWaitForOneAnotherAndStayWhileNoticesComeAndGo) {
    const auto& line = screens.Get<NoticeLine>();
    HintOnce("One", "first");
    // The same key again must not queue the hint twice, or "first" would come back where "second"
    // is expected below.
    HintOnce("One", "first");
    HintOnce("Two", "second");
    screens.Update(1);
    GameMessageUIController::ShowMessage("noise", 2);
    screens.Update(1);
    EXPECT_EQ(line.hint, "first");
    EXPECT_EQ(line.text, "noise");
    // That makes 1 + 1 + 4 = 6 seconds. The first hint has had its turn, and the notice of two
    // seconds, which came after the first of them, is long gone.
    screens.Update(4);
    EXPECT_EQ(line.hint, "second");
    EXPECT_EQ(line.text, "");
    screens.Update(6);
    EXPECT_FALSE(line.IsOpen());
}

TEST_F(Controllers, TheCurtainNeitherFlashesNorStays) {
    auto& curtain = screens.Get<LoadingOverlay>();
    UIController::LoadingScreen(true);
    UIController::LoadingScreen(false);
    // Though switched off at once, the curtain stays for a shortest time: still there at 1.2
    // seconds, gone at 1.3.
    screens.Update(1.2f);
    EXPECT_TRUE(curtain.IsOpen());
    screens.Update(0.1f);
    EXPECT_FALSE(curtain.IsOpen());
    UIController::LoadingScreen(true);  // refused: no answer comes
    // Without a call to switch it off it goes by itself: still there at 4.9 seconds, gone at 5.1.
    screens.Update(4.9f);
    EXPECT_TRUE(curtain.IsOpen());
    screens.Update(0.2f);
    EXPECT_FALSE(curtain.IsOpen());
}

TEST_F(Controllers, AnAnswerMayAskTheNextQuestion) {
    auto& dialog = screens.Get<ConfirmDialog>();
    int no = 0;
    ConfirmUIController::Show(
        "One", "?", [] { ConfirmUIController::Show("Two", "?", {}); }, [&] { ++no; });
    // The answer to "One" opens "Two" in the same dialog while "One" is still being dealt with.
    // Closing after the callback has run would take the new question away.
    dialog.ConfirmAction();
    EXPECT_TRUE(dialog.IsOpen());
    EXPECT_EQ(dialog.title, "Two");
    dialog.CloseAction();
    EXPECT_FALSE(dialog.IsOpen());
    // Closing "Two" must not call what "One" had for a no, so the old callback may not outlive its
    // question.
    EXPECT_EQ(no, 0);
    ConfirmUIController::Show("Delete", "?", {});
    NetworkClient::Of(world).OnState(ClientState::Stopped);
    EXPECT_FALSE(dialog.IsOpen()) << "the link is lost, and with it whom it concerns";
}

TEST_F(Controllers, TheLobbyIsHeardAgainAfterALinkLostOnTheWayIn) {
    bool isPaused = false;
    world.Of<AudioController>().OnPause.Listen(&screens.Get<NoticeLine>(), [&](bool pause) { isPaused = pause; });
    AudioController::PauseMusic(true);  // "Enter the world"
    // Entering the lobby has to lift the pause, whatever became of the way into the world.
    screens.Get<LobbyController>().Start();
    EXPECT_FALSE(isPaused);
}

// Every open screen hears of keys by Press(): a button with that name would be pressed by each of them, with the
// key's code as its row.
TEST_F(Controllers, NoKeyPressesAButton) {
    // indexOfMethod gives -1 when there is no method of this signature, so each value below zero
    // means that the screen has none.
    for (const QObject* screen : screens.All())
        EXPECT_LT(screen->metaObject()->indexOfMethod("Press(int)"), 0) << screen->metaObject()->className();
}

TEST(Keys, AreTheSameWithShift) {
    // Each case has the key alone, the key that Qt reports for it with Shift, and the one code
    // that both must give. So Key_1 and Key_Exclam are both '1'. A 0 stands for a key without a
    // code.
    const std::tuple<Qt::Key, Qt::Key, int> cases[] = {
        {Qt::Key_1, Qt::Key_Exclam, '1'},
        {Qt::Key_W, Qt::Key_W, 'w'},
        {Qt::Key_Tab, Qt::Key_Backtab, 9},
        {Qt::Key_QuoteLeft, Qt::Key_AsciiTilde, '~'},
        {Qt::Key_Equal, Qt::Key_Plus, '+'},
        {Qt::Key_Slash, Qt::Key_Question, '/'},
        {Qt::Key_Space, Qt::Key_Space, 0},
        {Qt::Key_F1, Qt::Key_F1, 0},
    };
    for (const auto& [alone, shifted, code] : cases) {
        EXPECT_EQ(KeyCode(QKeyEvent(QEvent::KeyPress, alone, Qt::NoModifier)), code) << alone;
        EXPECT_EQ(KeyCode(QKeyEvent(QEvent::KeyPress, shifted, Qt::ShiftModifier)), code) << shifted;
    }
}

TEST(Keys, OfOtherScriptsCountByTheirPlace) {
    // Each case has the key that the layout gives, the native scan code of its place, and the code
    // expected. The Cyrillic letter 0x0426 has no code of its own, so place 25 makes it 'w'. The
    // German Z at place 29 stays 'z', as the place is asked only when the letter says nothing. The
    // last two have neither and give 0.
    const std::tuple<int, quint32, int> cases[] = {
        {0x0426, 25, 'w'},  // Cyrillic
        {0x0444, 38, 'a'},
        {0x03a9, 55, 'v'},  // Greek
        {0x00d6, 47, ';'},
        {Qt::Key_Z, 29, 'z'},  // German: a letter that has a code keeps it
        {0x0416, 9, 0},
        {Qt::Key_Up, 111, 0},
    };
    for (const auto& [key, place, code] : cases)
        EXPECT_EQ(KeyCode(QKeyEvent(QEvent::KeyPress, key, Qt::NoModifier, place, 0, 0)), code) << key;
}

TEST(Words, OnlyTheGamesOwnTagsAreMarkup) {
    // What is not a known tag is escaped and shown as typed. A colour of eight digits loses its
    // last two, so #00ff0080 becomes #00ff00, and a tag left open is closed at the end. Inside
    // noparse even <b> is mere text, while right after it <b> works again.
    const std::pair<const char*, const char*> cases[] = {
        {"5 < 6 & 7", "5 &lt; 6 &amp; 7"},
        {"<color=#ff0000>red</color> <color=#00ff0080>green",
            "<font color=\"#ff0000\">red</font> <font color=\"#00ff00\">green</font>"},
        {"<mark=#80808030>a</mark>", "a"},
        {"<u>Mace</u>", "<u>Mace</u>"},
        {"<noparse><b><img src=x></noparse><b>b</b>", "&lt;b&gt;&lt;img src=x&gt;<b>b</b>"},
    };
    for (const auto& [given, shown] : cases) EXPECT_EQ(Markup(given), shown) << given;
    // Plain text lets no tag through, and it drops U+202E, which would turn the direction of the
    // letters that follow.
    EXPECT_EQ(Plain("a\u202Eb<i>"), "ab&lt;i&gt;");
}

TEST(Sounds, OneBlowIsHeardOnceAndMusicGivesWay) {
    Mixer mixer((ContentFolder() / "sounds").string());
    mixer.Volume(1, 1);
    // The samples of two channels lie in turn, so Rate / 5 floats are Rate / 10 moments.
    std::vector<float> part(Mixer::Rate / 5);  // a tenth of a second
    // Adds up the squares of all samples. Each call also moves the mixer on by that many tenths of
    // a second, so the order of the calls below is part of the test.
    const auto loudness = [&](int parts) {
        double sum = 0;
        for (int i = 0; i < parts; ++i) {
            mixer.Mix(part);
            sum = std::transform_reduce(
                part.begin(), part.end(), sum, std::plus(), [](float each) { return double(each) * each; });
        }
        return sum;
    };
    mixer.Sound("hit");
    const double once = loudness(10);
    EXPECT_GT(once, 1);
    EXPECT_EQ(loudness(1), 0) << "it has an end";
    mixer.Sound("hit");
    mixer.Sound("hit");
    // Twice the same samples on top of each other would double the amplitude and so make the sum
    // of squares four times as large. The limit of 1.5 leaves no room for a second one.
    EXPECT_LT(loudness(10), 1.5 * once) << "the same one twice at once is one";
    mixer.Music("town");
    // The result is not wanted: this only lets four seconds go by before the music is measured.
    loudness(40);
    EXPECT_GT(loudness(10), 1);
    mixer.Music("no such piece");
    // Three seconds for the old piece to go. After them the silence must be complete, as an
    // unknown name brings no new piece.
    loudness(30);
    EXPECT_EQ(loudness(10), 0);
}

struct Tapped : testing::Test {
    World world{World::Role::Client, 1};
    World::Use use{world};
    Window window{world, {1280, 576}};
    Taps player{window};
};

TEST_F(Tapped, AnOptionIsChosenAndTheWindowClosed) {
    auto& options = window.screens.Get<UIOptionPanel>();
    options.Show();
    // Graphics comes last so that its tab is the open one when its controls are tapped below.
    for (const char* tab : {"Sound", "Controls", "Chat", "Graphics"}) {
        player.Tap(tab);
        player.Picture(QString("options-") + QString(tab).toLower());
    }
    player.Tap("vsync");
    ASSERT_TRUE(player.Until([&] { return window.format().swapInterval() == 1; })) << "the window was made anew";
    player.Tap("frames");
    player.Picture("options-choice");
    player.Tap("choice 60");
    ASSERT_TRUE(player.Until([&] { return Options::Fps.Get() == 60; }));
    player.Touch({150, 300});  // beside it
    EXPECT_TRUE(player.Until([&] { return !options.IsOpen(); }));
}

TEST_F(Tapped, AKeyIsBoundOnTheKeyboardOfTheScreenOrTheRealOne) {
    auto& keys = window.screens.Get<UIOptionKeyboardShortcutController>();
    auto& walk = world.Of<WalkInput>();
    keys.Show();
    player.Picture("keys");
    player.Tap("Move up");
    player.Picture("keys-keyboard");
    // 107 is the code of the small letter k, while the row shows the capital.
    player.Tap("key 107");
    ASSERT_TRUE(player.Until([&] { return keys.rows.At(0).value == "K"; }));
    player.Tap("Move down");
    // The key may come only when the screen waits for it, else it would not be taken as the new
    // binding.
    ASSERT_TRUE(player.Until([&] { return keys.waiting == "Move down"; }));
    player.Key(Qt::Key_J, true);
    player.Key(Qt::Key_J, false);
    ASSERT_TRUE(player.Until([&] { return keys.rows.At(1).value == "J"; }));
    // The screen is closed first, so that the keys below are meant for walking.
    player.Key(Qt::Key_Escape, true);
    ASSERT_TRUE(player.Until([&] { return !keys.IsOpen(); }));
    player.Key(Qt::Key_K, true);
    EXPECT_TRUE(walk.up);
    player.Key(Qt::Key_K, false);
    // The new key replaces the old one: W no longer walks now that K does.
    player.Key(Qt::Key_W, true);
    EXPECT_FALSE(walk.up);
    player.Key(Qt::Key_Left, true);
    EXPECT_TRUE(walk.left) << "the arrows always walk";
    QFocusEvent leaves(QEvent::FocusOut);
    // sendEvent delivers before it returns, so the next line can look at once. The left arrow was
    // never let go, hence only the lost focus can have stopped the walk.
    QCoreApplication::sendEvent(&window, &leaves);
    EXPECT_FALSE(walk.left) << "nobody hears the key come up in another window";
}

TEST_F(Tapped, ANarrowWindowCutsNothingOff) {
    window.screens.Get<UIOptionPanel>().Show();
    window.resize(700, 900);
    // An item that is not found counts as outside. Its whole rectangle is compared in scene
    // coordinates, so one that sticks out by a part fails as well.
    const auto isInside = [&](const char* name) {
        const QQuickItem* item = player.Item(name);
        return item && QRectF({}, window.size()).contains(item->mapRectToScene(item->boundingRect()));
    };
    EXPECT_TRUE(player.Until([&] { return isInside("Graphics") && isInside("Chat"); }));
}

TEST_F(Tapped, AWindowThatNobodySeesRemembersNoBlows) {
    const auto being = world.Of<WorldView>().Add({.look = "people/male_1"});
    const auto& gestures = world.Of<Gestures>().all;
    // The window must have been at work once before it is hidden, so that what is tried is a
    // window that stops showing.
    ASSERT_TRUE(player.Until([&] { return window.HasLayouts(); }));
    window.hide();
    Gestures::Make(being, Gestures::Jolt);
    // Shows that the blow was really noted, else the empty list below would prove nothing.
    ASSERT_FALSE(gestures.empty());
    EXPECT_TRUE(player.Until([&] { return gestures.empty(); }));
}

TEST(AtADesk, TheWindowHasTheSizeThatIsChosen) {
    World world(World::Role::Client, 1);
    const World::Use use(world);
    // Tapped makes its window before the body of a test runs, which would be too late for this
    // flag. Hence this test builds world, window and player by itself.
    world.Of<StartupManager>().isMobile = false;
    Window window(world, {1000, 500});
    Taps player(window);
    Options::FullScreen.Set(true);
    EXPECT_TRUE(window.windowStates().testFlag(Qt::WindowFullScreen));
    auto& options = window.screens.Get<UIOptionPanel>();
    options.Show();
    player.Tap("resolution");
    player.Picture("options-sizes");
    // The fourth line of the panel holds the sizes. Its first choice must lead to Size(0), so the
    // words and the sizes have to keep the same order.
    player.Tap("choice " + options.Lines()[3].toMap()["choices"].toStringList().front());
    EXPECT_TRUE(player.Until([&] { return window.size() == UIOptionPanel::Size(0); }));
    // Choosing a size also ends the full screen that was set above.
    EXPECT_EQ(window.windowStates(), Qt::WindowNoState);
    const auto shown = [&] { return player.Item("full screen")->property("checked").toBool(); };
    // The switch in the open panel has to follow the window, both here and when F11 changes it
    // from outside.
    EXPECT_TRUE(player.Until([&] { return !shown(); }));
    player.Key(Qt::Key_F11);
    EXPECT_TRUE(player.Until(shown));
}
