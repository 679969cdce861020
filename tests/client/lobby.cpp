/*
 * Leads a player from the list of servers through account and character into the town, and back
 * again when the link is lost. The Lobby fixture does this with a real server process, a database
 * and a full window. The smaller tests use Screens without a window and meet a StatusPage or a
 * bare link in place of a server. Nothing arrives at the client by itself: the window's onFrame or
 * the function Until has to hand time to NetworkClient, so waiting is also what makes the client
 * move.
 */
#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/ConfirmDialog.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/lobby/CharacterCreatePanelController.h"
#include "client/screens/lobby/CharacterSelectPanelController.h"
#include "client/screens/lobby/DisconnectPanelController.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/lobby/LoginPanelController.h"
#include "client/screens/lobby/SelectServerController.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/link/Link.h"
#include "foundation/Version.h"
#include "lobby/ServerSettings.h"
#include "player/Player.h"
#include "support/Folder.h"
#include "support/FreePort.h"
#include "support/TestDatabase.h"
#include "view/UIController.h"
#include "world/GameTemplates.h"
#include "world/maps/Maps.h"
#include <QDeadlineTimer>
#include <QProcess>
#include <QQmlContext>
#include <QQmlExpression>
#include <gtest/gtest.h>
#include <httplib.h>

namespace {

// The game as it is started, and a server in a process of its own.
struct Lobby : testing::Test {
    // The settings must lie in the folder before the process starts there. Nothing here waits for
    // the server to be ready; the test does so by watching its row in the list. Templates and maps
    // come before the window that shows them.
    Lobby() {
        Setting settings;
        settings.Database = database.settings;
        settings.Game = {.Address = "127.0.0.1", .Port = port, .StatusPort = status, .DataFolder = "data"};
        folder.Write("settings.json", Json::Write(settings));
        server.setWorkingDirectory(QString::fromStdString(folder.path.string()));
        server.setStandardErrorFile(QString::fromStdString(folder.path / "errors"));
        server.setStandardOutputFile(QProcess::nullDevice());
        StartServer();
        RegisterGameTemplates();
        world.Of<Maps>().Open(world);
        // The same two ports as in the written settings, so the list leads to this process and to
        // no other.
        world.Of<GameServers>().all = {{"HERE", "127.0.0.1", port, status}};
        window.emplace(world, QSize(1280, 720));
        window->onFrame = [this](float seconds) { NetworkClient::Of(world).Frame(seconds); };
        player.emplace(*window);
        window->screens.Get<LobbyController>().Start();
    }
    // The errors are printed while the folder still exists. The process is waited for, so it is
    // gone before its folder and database are destroyed.
    ~Lobby() override {
        if (HasFailure()) std::cerr << folder.Read("errors");
        server.kill();
        server.waitForFinished();
    }
    void StartServer() { server.start(BINARY_DIR "/bin/vaelmoor", {"--headless"}); }
    // Does not empty the field. Where one is filled a second time, the test clears its text first.
    void Fill(const QString& field, const QString& words) {
        player->Tap(field + " input");
        player->Type(words);
    }
    // A missing item gives the same empty text as an empty one, so an empty answer does not prove
    // that the item is on view.
    QString Shown(const QString& name) const {
        const QQuickItem* item = player->Item(name);
        return item ? item->property("text").toString() : QString();
    }
    // Waits for the screen to open and does not merely ask, unlike the screen's own IsOpen.
    bool IsOpen(const Screen& screen) {
        return player->Until([&] { return screen.IsOpen(); });
    }
    void Enter() {
        player->Tap("enter");
        Arrive();
    }
    // Returns nothing because gtest's ASSERT macros need a void function. A failure leaves this
    // function but not the test that called it.
    void Arrive() {
        ASSERT_TRUE(
            player->Until([&] { return ClientLocalPlayer::Get() && !window->screens.Get<LoadingOverlay>().IsOpen(); }));
    }

    // Members are destroyed from the last to the first: player before window, window before world,
    // and folder and database at the end. A new member that refers to another one belongs below
    // it.
    TestDatabase database;
    Folder folder;
    const uint16_t port = FreePort(), status = FreePort();
    QProcess server;
    World world{World::Role::Client};
    World::Use use{world};
    std::optional<Window> window;
    std::optional<Taps> player;
};

// A page that says how a server is, where there is none.
struct StatusPage {
    explicit StatusPage(ServerStatusResponse status) {
        // The status is captured by copy, as the parameter is long gone when a request comes in.
        page.Get("/status", [status](const httplib::Request&, httplib::Response& answer) {
            answer.set_content(Json::Write(status), "application/json");
        });
        // Binding happens here and listening in the thread, so the port is known as soon as the
        // constructor returns.
        port = static_cast<uint16_t>(page.bind_to_any_port("0.0.0.0"));
        thread = std::thread([this] { page.listen_after_bind(); });
    }
    // stop() has no effect on a server that does not run yet, and join() would then wait for ever.
    // So the destructor first waits until listening has begun.
    ~StatusPage() {
        while (!page.is_running()) std::this_thread::yield();
        page.stop();
        thread.join();
    }
    httplib::Server page;
    std::thread thread;
    uint16_t port = 0;
};

// Screens without a window.
bool Until(Screens& screens, const std::function<bool()>& done) {
    // Gives up after ten seconds of real time. Each turn moves the client by a hundredth of a
    // second and then sleeps as long. The condition is asked once more after the loop, so the
    // answer is right even when time ran out.
    for (const QDeadlineTimer end(10000); !done() && !end.hasExpired();
         std::this_thread::sleep_for(std::chrono::milliseconds(10))) {
        NetworkClient::Of(screens.GetWorld()).Frame(0.01f);
        screens.Update(0.01f);
    }
    return done();
}

}  // namespace

// Four rows with four outcomes: ready, still loading, another version, and nobody there. Only the
// first may be joined, and even that attempt has to end with an explanation.
TEST(Servers, SayWhatKeepsOneOut) {
    using enum ServerStatusType;
    const StatusPage ready({Started, 7, GameVersion}), loading({Loading, 0, GameVersion}), other({Started, 3, "0.0.1"});
    World world(World::Role::Client, 1);
    const World::Use use(world);
    // A port on which nobody listens. It serves as the game port of all four and also as the
    // status port of the one that is down.
    const uint16_t nobody = FreePort();
    world.Of<GameServers>().all = {
        {"ready", "127.0.0.1", nobody, ready.port},
        {"loading", "127.0.0.1", nobody, loading.port},
        {"other", "127.0.0.1", nobody, other.port},
        {"down", "127.0.0.1", nobody, nobody},
    };
    Screens screens(world);
    auto& lobby = screens.Get<LobbyController>();
    auto& list = screens.Get<SelectServerController>();
    lobby.Start();
    const auto until = [&](const auto& done) { return Until(screens, done); };
    // The third says Online although it cannot be joined: its version differs, and that closes the
    // row, not its state.
    ASSERT_TRUE(until([&] {
        return list.rows.At(0).enabled && list.rows.At(1).value == "Loading" && list.rows.At(2).value == "Online";
    }));
    EXPECT_EQ(list.rows.At(0).note, QString("Your own server, version %1, 7 playing").arg(GameVersion));
    EXPECT_TRUE(list.rows.At(1).note.contains(QString("version %1, 0 playing").arg(GameVersion)));
    EXPECT_TRUE(list.rows.At(2).note.contains("version 0.0.1, 3 playing"));
    EXPECT_EQ(list.rows.At(3).value, "Offline");
    for (int closed = 1; closed < 4; ++closed) {
        EXPECT_FALSE(list.rows.At(closed).enabled);
        // A click on a closed row must do nothing, which the check after the loop confirms for all
        // three.
        list.ClickAction(closed);
    }
    EXPECT_FALSE(lobby.connecting);
    list.ClickAction(0);
    EXPECT_TRUE(lobby.connecting);
    // The status page answers but the game port does not, so the attempt ends by itself and the
    // list is open again.
    ASSERT_TRUE(until([&] { return !lobby.connecting; }));
    EXPECT_EQ(world.Of<GameMessageUIController>().last.text,
        "Unable to connect to server [ready]: it is full, or this network lets no "
        "game through. Try again in a moment.");
    EXPECT_TRUE(list.IsOpen());
}

// Joins once so that the key is remembered, then lets a server with another key appear at the same
// address. Refusing leads nowhere, agreeing joins and replaces the remembered key.
TEST(Servers, OneWithAnotherKeyIsOnlyJoinedByWhoSaysSo) {
    const Folder folder;
    qputenv("XDG_DATA_HOME", folder.path.c_str());  // where the keys are remembered
    const StatusPage page({ServerStatusType::Started, 0, GameVersion});
    auto server = ListenLink({.key = folder.path / "first"});
    const uint16_t port = server->Port();
    World world(World::Role::Client, 1);
    const World::Use use(world);
    // Not the device's own address, whose key does not matter.
    world.Of<GameServers>().all = {{"MOOR", "127.0.0.2", port, page.port}};
    Screens screens(world);
    auto& lobby = screens.Get<LobbyController>();
    auto& list = screens.Get<SelectServerController>();
    auto& question = screens.Get<ConfirmDialog>();
    auto& log = screens.Get<LoginPanelController>();
    // The server's half needs no care: its threads answer by themselves, and it takes what comes when asked.
    const auto until = [&](const auto& done) {
        return Until(screens, [&] {
            // `server` is captured by reference, so after the exchange below it is the new one
            // that gets served.
            server->Receive([](LinkEvent, uint32_t, Bytes) {});
            return done();
        });
    };
    // Going back is finished when the list is open and no attempt is running; a click on the row
    // before that would come too early.
    const auto back = [&] { return screens.Back() && until([&] { return list.IsOpen() && !lobby.connecting; }); };
    lobby.Start();
    ASSERT_TRUE(until([&] { return list.rows.At(0).enabled; }));
    list.ClickAction(0);
    ASSERT_TRUE(until([&] { return log.IsOpen(); }));
    ASSERT_TRUE(back());

    // The first must let go of the port before the second can listen on it.
    server.reset();
    server = ListenLink({.port = port, .key = folder.path / "second"});
    // First no, then yes. After the refusal the same row has to raise the same question again, as
    // nothing was remembered.
    for (const bool yes : {false, true}) {
        list.ClickAction(0);
        ASSERT_TRUE(until([&] { return question.IsOpen(); }));
        EXPECT_TRUE(question.message.contains("MOOR"));
        yes ? question.ConfirmAction() : question.CloseAction();
        EXPECT_EQ(lobby.connecting, yes);
    }
    ASSERT_TRUE(until([&] { return log.IsOpen(); }));
    ASSERT_TRUE(back());
    list.ClickAction(0);
    EXPECT_TRUE(until([&] { return log.IsOpen(); })) << "the new key is remembered";
    qunsetenv("XDG_DATA_HOME");
}

TEST(Lobbies, WaitNoLongerThanFifteenSecondsForAServerThatLetsOneBackIn) {
    const auto server = ListenLink({});
    World world(World::Role::Client, 1);
    const World::Use use(world);
    Screens screens(world);
    auto& lobby = screens.Get<LobbyController>();
    auto& log = screens.Get<LoginPanelController>();
    auto& end = screens.Get<DisconnectPanelController>();
    const auto until = [&](const auto& done) {
        return Until(screens, [&] {
            server->Receive([](LinkEvent, uint32_t, Bytes) {});  // it hears all, and never answers
            return done();
        });
    };
    lobby.StartConnection("127.0.0.1", server->Port(), "MOOR");
    ASSERT_TRUE(until([&] { return log.IsOpen(); }));
    log.LoginInAction("Maerwyn", "heather1", false);
    // Cuts the link and shows the panel by hand, as after a loss in the game. Closing that panel
    // starts the wait for being let in again.
    NetworkClient::Of(world).Stop();
    UIController::ShowDisconnectPanel();
    end.CloseAction();
    ASSERT_TRUE(until([&] { return lobby.waiting; }));
    // Time is handed over in one step, so nobody really waits. 14 seconds and the short turns
    // before them stay under fifteen; one more second goes past it.
    screens.Update(14);
    EXPECT_TRUE(lobby.waiting);
    screens.Update(1);
    EXPECT_TRUE(log.IsOpen() && !lobby.waiting);
    EXPECT_EQ(world.Of<GameMessageUIController>().last.text, "Something went wrong");
    EXPECT_EQ(log.password, "heather1") << "for another try";
}

TEST(Lobbies, ANewHeroKeepsHisLookWhateverHisClass) {
    World world(World::Role::Client, 1);
    const World::Use use(world);
    Screens screens(world);
    auto& create = screens.Get<CharacterCreatePanelController>();
    // An update with no time passed lets the screen settle its sprite. The part after the first
    // colon is the look, so "x:male_1" gives "male_1".
    const auto look = [&] {
        screens.Update(0);
        return create.sprite.section(':', 1).toStdString();
    };
    create.Open();
    create.SelectClassOnClick(static_cast<int>(ClassType::Paladin));
    EXPECT_EQ(look(), "male_1");
    create.NextSpriteAction();
    create.SexAction(false);
    // The number of the look is not carried over: the man was one further, the woman begins at 1.
    EXPECT_EQ(look(), "female_1");
    create.NextSpriteAction();
    // Choosing the sex that is already chosen, and then opening the panel anew, must both leave
    // the second look alone.
    create.SexAction(false);
    create.Open();
    EXPECT_EQ(look(), "female_2");
}

// One long way with a single account, where each part builds on the last: sign up, log in, create
// a hero, walk, lose the server, return, leave and delete the hero.
TEST_F(Lobby, ANewcomerGetsIntoTheTownAndBackWhateverTheServerDoes) {
    auto& screens = window->screens;
    auto& log = screens.Get<LoginPanelController>();
    auto& characters = screens.Get<CharacterSelectPanelController>();
    auto& end = screens.Get<DisconnectPanelController>();

    ASSERT_TRUE(player->Until([&] { return screens.Get<SelectServerController>().rows.At(0).enabled; }));
    player->Picture("lobby-servers");
    player->Tap("HERE");
    player->Tap("forgot");
    player->Picture("lobby-forgot");
    player->Tap("use code");
    player->Picture("lobby-forgot-code");
    // Two steps back, one with Escape and one with a phone's Back key: from the code to the
    // request for it, and from there to the log-in.
    player->Key(Qt::Key_Escape);
    player->Key(Qt::Key_Back);
    ASSERT_TRUE(log.IsOpen());
    player->Tap("sign up");
    Fill("login", "Maerwyn");
    const auto keyboard = [&](int high) {
        QQuickItem* login = player->Item("login input");
        // Sets the height in the QML theme, as there is no real keyboard in a test. The expression
        // runs in the context of the login field, where Theme is known.
        QQmlExpression(qmlContext(login), login, QString("Theme.keyboard = %1").arg(high)).evaluate();
    };
    keyboard(372);  // as high as a phone's
    for (const char* field : {"login", "email", "password", "repeated"})
        EXPECT_TRUE(player->Until([&] {
            const QQuickItem* input = player->Item(QString(field) + " input");
            const double top = input->mapToScene({}).y(), end = input->mapToScene({0, input->height()}).y();
            // A keyboard of 372 leaves 348 of 720, so the field's lower edge has to lie within
            // that share of the window's height.
            return top >= 0 && end <= window->height() * 348 / 720;
        })) << field
            << " is seen while one types";
    // An address without @ and two different passwords give two faults at once, while the name
    // must get none.
    Fill("email", "maerwyn.moor");
    Fill("password", "heather1");
    Fill("repeated", "heather2");
    player->Picture("lobby-keyboard");
    player->Tap("create account");
    keyboard(0);
    ASSERT_TRUE(player->Until(
        [&] { return !Shown("email fault").trimmed().isEmpty() && !Shown("repeated fault").trimmed().isEmpty(); }));
    EXPECT_EQ(Shown("login fault").trimmed(), "");
    player->Picture("lobby-sign-up");
    // Both fields are emptied first, since Fill types into them and would add to the old words.
    player->Item("repeated input")->setProperty("text", "");
    player->Item("email input")->setProperty("text", "");
    Fill("email", "maerwyn@moor.example");
    Fill("repeated", "heather1");
    player->Tap("create account");
    ASSERT_TRUE(IsOpen(log));
    player->Picture("lobby-log-in");
    player->Tap("log in");  // it was filled in

    ASSERT_TRUE(IsOpen(characters));
    player->Tap("new hero 0");
    player->Tap("Ranger");
    player->Tap("female");
    Fill("name", "Isolde");
    player->Picture("lobby-create");
    player->Tap("create");
    ASSERT_TRUE(player->Until([&] { return characters.selected == "Isolde"; }));
    EXPECT_EQ(characters.cards.At(0).note, "1 lvl Ranger");
    player->Picture("lobby-characters");
    player->Tap("enter");
    screens.Get<LobbyController>().LobbyLogoutAction();  // a finger that slips must not lead the character out again
    Arrive();
    player->Picture("town");
    const Vector2 start = ClientLocalPlayer::Get()->Position();
    player->Press(1, "joystick");
    // Pulls the stick to the right and holds it until the hero has moved by more than 1. The
    // finger is lifted afterwards, as the walk lasts while it is held.
    player->Move(1, {80, 0});
    ASSERT_TRUE(player->Until([&] { return Distance(start, ClientLocalPlayer::Get()->Position()) > 1; }));
    player->Lift(1);

    server.kill();  // and there it is again: it knows nothing of us
    server.waitForFinished();
    // The new process reads the same settings and database, so ports, account and hero are the
    // same, but no session is left.
    StartServer();
    ASSERT_TRUE(player->Until([&] { return end.ended; }));
    EXPECT_EQ(end.title, "The connection is lost");
    player->Picture("lost");
    ASSERT_TRUE(player->Until([&] {
        // get() blocks until the answer or the failure is there. An empty result means that the
        // server does not answer yet, and the wait goes on.
        const auto now = AskForStatus("127.0.0.1", status).get();
        return now && now->Status == ServerStatusType::Started;
    }));
    // Asked only now that the server is up again: before that, staying logged out would prove
    // nothing.
    EXPECT_TRUE(end.ended) << "nobody is logged in unasked";
    player->Tap("back to the characters");
    ASSERT_TRUE(IsOpen(characters));
    Enter();

    player->Key(Qt::Key_Escape);
    player->Picture("menu");
    player->Tap("Options");
    player->Tap("frames");
    ASSERT_TRUE(player->Until([&] { return player->Item("choice 60"); }));
    player->Key(Qt::Key_Escape);  // one at a time: the choice, the window
    EXPECT_FALSE(player->Item("choice 60"));
    EXPECT_TRUE(screens.IsBlocked());
    // The choice has gone with Escape and the window goes with Back, so both keys close one layer
    // at a time.
    player->Key(Qt::Key_Back);
    EXPECT_FALSE(screens.IsBlocked());
    player->Key(Qt::Key_Escape);
    player->Tap("Leave");
    // Leaving the game leads to the characters without a new log-in by hand, and it must not be
    // shown as a lost connection.
    ASSERT_TRUE(player->Until([&] { return characters.IsOpen(); })) << "logged in again by itself";
    EXPECT_FALSE(end.ended);
    player->Tap("delete");
    player->Picture("lobby-delete");
    ASSERT_TRUE(player->Until([&] { return player->Item("yes"); }));
    // Escape answers the question with no. It closes the question alone, and the hero is still
    // there to be deleted by the second try.
    player->Key(Qt::Key_Escape);
    EXPECT_FALSE(player->Item("yes"));
    EXPECT_TRUE(characters.IsOpen());
    player->Tap("delete");
    player->Tap("yes");
    // With the single hero deleted, nothing stays selected and the first card can no longer be
    // chosen.
    EXPECT_TRUE(player->Until([&] { return characters.selected.isEmpty() && !characters.cards.At(0).enabled; }));
}
