/*
 * Starts the server program as a child process and plays two clients against it over the loopback
 * address, from the first account to the shutdown. The clients see the server only through its
 * answers, while a separate database connection changes rows between requests and reads back what
 * was stored. The steps build on each other: accounts, bans, characters and levels left by one are
 * what the next expects, so they cannot be reordered freely. A client moves only while its own
 * Until or Frame runs, which the test also uses to let one fall silent.
 */
#include "engine/net/NetworkClient.h"
#include "engine/net/link/Link.h"
#include "foundation/Version.h"
#include "lobby/messages/AllMessages.h"
#include "persistence/Row.h"
#include "player/Player.h"
#include "support/FreePort.h"
#include "support/MailServer.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include "world/GameTemplates.h"
#include "world/maps/Maps.h"
#include <csignal>
#include <gmock/gmock.h>

using namespace testing;

namespace {
// The program itself, as an operator starts it: with its settings file, its database and the real link.
class Process {
public:
    // fork returns twice: the test gets the child's id and goes on, the child gets 0 and turns
    // itself into the program, started in the given folder so that it finds its settings there.
    explicit Process(const std::filesystem::path& folder) : _pid(fork()) {
        if (_pid) return;
        const std::string program = BINARY_DIR "/bin/vaelmoor";
        if (chdir(folder.c_str()) == 0) execl(program.c_str(), "vaelmoor", "--headless", nullptr);
        // Reached only if chdir or execl failed. _exit skips the exit handlers and buffers copied
        // from the test process, and 9 shows up as the result of End.
        _exit(9);
    }
    ~Process() {
        // After End the id is 0, and kill with 0 would signal the whole process group, the test
        // included.
        if (_pid) {
            kill(_pid, SIGKILL);
            waitpid(_pid, nullptr, 0);
        }
    }
    // Waits without a time limit for the program to end, after sending the signal if one is given.
    // Returns -1 if a signal ended it instead of a normal exit. May be called once, since the id
    // is given up here.
    int End(int signal = 0) {  // its exit code
        int status = 0;
        if (signal) kill(_pid, signal);
        waitpid(std::exchange(_pid, 0), &status, 0);
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

private:
    pid_t _pid;
};

// A client without a window.
class Visitor {
public:
    explicit Visitor(uint16_t port) : _port(port) {
        const World::Use use(_world);
        _world.Of<Maps>().Open(_world);
        Hear<LoginResponseMessage>();
        Hear<AccountCreateResponseMessage>();
        Hear<LoadCharactersResponseMessage>();
        Hear<CharacterCreateResponseMessage>();
        Hear<CharacterSelectResponseMessage>();
        Hear<RecoveryPasswordMessageResponse>();
    }

    // Plays on until then, or for 30 seconds; whoever has no link connects again.
    template <class Done> bool Until(Done done) {
        // The 30 seconds are 600 pauses of 50 ms; time spent in done and in Frame comes on top.
        // The condition is tested first, so one that already holds costs no frame. It may itself
        // call Ask, which runs an Until of its own.
        for (int i = 0; i < 600; ++i) {
            if (done()) return true;
            if (_client.State() == ClientState::Stopped) _client.Connect(ConnectLink({"127.0.0.1", _port, {}}));
            _client.Frame(TickLength);
            usleep(50000);
        }
        return false;
    }
    // Sends a question and plays on until an answer of the given type is heard. On a timeout the
    // test fails but goes on with a default Answer.
    template <class Answer, class Question> Answer Ask(const Question& question) {
        std::optional<Answer>& heard = std::get<std::optional<Answer>>(_heard);
        EXPECT_TRUE(Until([&] { return _client.State() == ClientState::Started; }));
        // Cleared after the wait for the link and right before sending, so that an earlier answer
        // of the same type is not taken for this one.
        heard.reset();
        _client.Send(question);
        EXPECT_TRUE(Until([&] { return heard.has_value(); }));
        return heard.value_or(Answer{});
    }
    // Its text, or "" for a success.
    template <class Answer, class Question> std::string Refusal(const Question& question) {
        const Answer answer = Ask<Answer>(question);
        // "no text" keeps a refusal without a message apart from a success.
        return answer.isSuccess ? "" : answer.message.value_or("no text");
    }
    // Logs in with two exchanges: the token from the first answer is sent back to confirm, and the
    // second answer is the character list. Gives either the refusal's text or the names, as in
    // "characters: Anna".
    std::string LogIn(const std::string& login, const std::string& password, const std::string& version = GameVersion) {
        const auto answer = Ask<LoginResponseMessage>(LogInRequestMessage{login, password, version, {}});
        if (!answer.isSuccess) return answer.message.value_or("no text");
        return Names(Ask<LoadCharactersResponseMessage>(ConfirmLoginMessage{*answer.loginToken}));
    }
    template <class Question> std::string List(const Question& question) {
        return Names(Ask<LoadCharactersResponseMessage>(question));
    }
    // Being selected is not yet being in the world, so this also waits for the client to have its
    // character. Null if it never comes; the player belongs to this visitor's world.
    Player* Enter(const std::string& name) {
        EXPECT_EQ(Refusal<CharacterSelectResponseMessage>(CharacterSelectMessage{name}), "");
        EXPECT_TRUE(Until([&] { return _client.Character(); }));
        return _client.Character() ? _client.Character()->Owner().Get<Player>() : nullptr;
    }
    NetworkClient& Client() { return _client; }

private:
    template <class Answer> void Hear() {
        // The handler keeps a pointer to this visitor, which therefore has to stay where it is.
        _client.RegisterHandler<Answer>(
            [this](const Answer& answer) { std::get<std::optional<Answer>>(_heard) = answer; });
    }
    static std::string Names(const LoadCharactersResponseMessage& list) {
        // The prefix makes an empty list, "characters:", differ from an empty text.
        std::string names = "characters:";
        for (const CharacterPacket& each : list.characterPackets) names += " " + each.name;
        return names;
    }
    World _world{World::Role::Client};
    // Taken from _world, so it must be declared after it.
    NetworkClient& _client = NetworkClient::Of(_world);
    uint16_t _port;
    // One slot for each answer type. std::get finds a slot by its type, so a type may stand here
    // only once, and a new answer needs an entry here and a Hear call.
    std::tuple<std::optional<LoginResponseMessage>, std::optional<AccountCreateResponseMessage>,
        std::optional<LoadCharactersResponseMessage>, std::optional<CharacterCreateResponseMessage>,
        std::optional<CharacterSelectResponseMessage>, std::optional<RecoveryPasswordMessageResponse>>
        _heard;
};
}

TEST(ServerProcess, APlayersWholeWay) {
    const Folder folder;
    const TestDatabase database;
    MailServer mail;
    Setting settings;
    settings.Database = database.settings;
    settings.Mail = mail.Config();
    settings.Game = {"127.0.0.1", FreePort(), FreePort(), "data", 0};
    folder.Write("settings.json", Json::Write(settings));
    // Declared after the database and the mail server, so it is destroyed, and the program killed,
    // before they go.
    Process server(folder.path);
    RegisterGameTemplates();
    Visitor ann(settings.Game.Port), bob(settings.Game.Port);
    constexpr const char* LoggedIn =
        "Already logged in! (If you got disconnected, the server sometimes needs up to 3 mins to kick the player)";

    // An account.
    using Made = AccountCreateResponseMessage;
    // The server can answer before it has finished loading. The log-in is repeated until the
    // answer is a different one; which one does not matter.
    ann.Until([&] { return ann.LogIn("Nobody", "secret") != "Server is loading, please wait."; });
    EXPECT_EQ(
        ann.Refusal<Made>(AccountCreateMessage{"Ann", "secret", "secret", "ann@example.org"}), "Login not allowed");
    EXPECT_EQ(
        ann.Refusal<Made>(AccountCreateMessage{"Ann_1", "short", "short", "ann@example.org"}), "Password is too short");
    EXPECT_EQ(ann.Refusal<Made>(AccountCreateMessage{"Ann_1", "secret", "secreT", "ann@example.org"}),
        "Passwords do not match");
    EXPECT_EQ(ann.Refusal<Made>(AccountCreateMessage{"Ann_1", "secret", "secret", "ann@example"}), "Invalid email");
    EXPECT_EQ(ann.Refusal<Made>(AccountCreateMessage{"Ann_1", "secret", "secret", "ann@example.org"}), "");
    EXPECT_EQ(bob.Refusal<Made>(AccountCreateMessage{"Ann_1", "secret", "secret", "bob@example.org"}),
        "Account with name Ann_1 already exists!");
    EXPECT_EQ(bob.Refusal<Made>(AccountCreateMessage{"Bob_1", "secret", "secret", "ann@example.org"}),
        "Account with email ann@example.org already exists!");
    EXPECT_EQ(bob.Refusal<Made>(AccountCreateMessage{"Bob_1", "secret", "secret", "bob@example.org"}), "");

    // The log-in.
    DbConnection operators(database.settings);
    EXPECT_EQ(ann.LogIn("Ann_1", "secret", "0.0.1"), "Outdated version");
    EXPECT_EQ(ann.LogIn("Ann_1", "secreT"), "Invalid account");
    // Account 1 is Ann_1, the first one made. The end date lies far ahead, so the ban is in force,
    // and the update below turns the same row into a permanent one.
    operators.Run(
        "insert into bans (AccountId, Reason, EndDate, Permanent, DateCreate) values "
        "(1, 'spam', '2999-12-31', 0, now())");
    EXPECT_THAT(ann.LogIn("Ann_1", "secret"), MatchesRegex("You are banned till .*2999.*! Reason: spam"));
    operators.Run("update bans set Permanent = 1");
    EXPECT_EQ(ann.LogIn("Ann_1", "secret"), "You are banned permanently! Reason: spam");
    operators.Run("delete from bans");
    EXPECT_EQ(ann.LogIn("Ann_1", "secret"), "characters:");
    EXPECT_EQ(bob.LogIn("Ann_1", "secret"), LoggedIn);

    // Characters.
    EXPECT_EQ(ann.Refusal<CharacterCreateResponseMessage>(CharacterCreateMessage{"A n n", ClassType::Knight, {}}),
        "Nickname is not allowed");
    // A successful creation is answered with the new list, a refused one with a
    // CharacterCreateResponseMessage, hence List here and Refusal around it.
    EXPECT_EQ(ann.List(CharacterCreateMessage{"Anna", ClassType::Knight, {}}), "characters: Anna");
    // Differs from Anna only in case, which is enough to count as taken.
    EXPECT_EQ(ann.Refusal<CharacterCreateResponseMessage>(CharacterCreateMessage{"anna", ClassType::Knight, {}}),
        "Character with anna name already exists!");
    EXPECT_EQ(ann.List(CharacterCreateMessage{"Annabel", ClassType::Ranger, {}}), "characters: Anna Annabel");
    EXPECT_EQ(ann.List(DeleteCharacteMessage{"Anna"}), "characters: Annabel");
    EXPECT_EQ(ann.Refusal<CharacterSelectResponseMessage>(CharacterSelectMessage{"Anna"}), "Unknown error");
    operators.Run("update characters set Online = 1");
    EXPECT_EQ(ann.Refusal<CharacterSelectResponseMessage>(CharacterSelectMessage{"Annabel"}),
        "Someone is already logged in with this Character!");
    // Clears the mark that blocked the selection. The level is changed in the database alone, so
    // reading 7 after entering shows that the character was loaded from there.
    operators.Run("update characters set Online = 0, Level = 7");
    Player* annabel = ann.Enter("Annabel");
    ASSERT_TRUE(annabel);
    EXPECT_EQ(annabel->CurrentLevel(), 7);
    EXPECT_EQ(ann.Refusal<CharacterSelectResponseMessage>(CharacterSelectMessage{"Annabel"}), "Unknown error");

    // In the world: her errors are kept, as many as one can read; the server is not hers to steer.
    const auto number = [&](const std::string& what) {
        return Db::FromValue<int>(operators.Run("select " + what).rows[0][0]);
    };
    // Of these 30 errors 20 are stored, each with its 800 characters cut to 500.
    for (int i = 0; i < 30; ++i)
        annabel->CmdClientError(fmt::format("error {}", i), std::string(800, 'x'), LogType::Error);
    // Ann has no permission for this call and the next: the rate is still 1 below, and the server
    // keeps running.
    annabel->CmdSetExperienceRate(5);
    annabel->CmdStartTurnOffServer(0, "");
    annabel->CmdLoadTopPlayers();
    // The answer to the last call is awaited before the database is read, which gives the calls
    // before it time to arrive.
    EXPECT_TRUE(ann.Until([&] { return !annabel->_topLevels.empty() && annabel->_topPlacement == 1; }));
    EXPECT_EQ(
        number("count(*) from client_logs where Nickname = 'Annabel' and Type = 'Error' and length(StackTrace) = 500"),
        20);
    EXPECT_EQ(number("XpRate from server_data"), 1);

    // Her machine falls silent. The password has been forgotten meanwhile, and comes back by mail.
    const auto change = [&](int code, const std::string& password) {
        return bob.Ask<RecoveryPasswordMessageResponse>(ChangePasswordMessage{code, "Ann_1", password}).isSuccess;
    };
    // From here on no frame runs for ann, yet her session still holds the account.
    EXPECT_EQ(bob.LogIn("Ann_1", "secret"), LoggedIn);
    bob.Client().Send(RecoveryPasswordMessage{"ann@example.org"});
    // Runs bob's frames while the mail is on its way; this request is sent without waiting for an
    // answer.
    bob.Until([&] { return !mail.Quiet(0); });
    const auto letter = mail.Next();
    EXPECT_THAT(letter.to, ElementsAre("ann@example.org"));
    // The code follows the first "<b>", which is 3 characters long; stoi stops at the first
    // character that is no digit.
    const int code = std::stoi(letter.text.substr(letter.text.find("<b>") + 3));
    // A wrong code does not use up the right one, which then works exactly once: the third try
    // fails.
    EXPECT_FALSE(change(code + 1, "newsecret"));
    EXPECT_TRUE(change(code, "newsecret"));
    EXPECT_FALSE(change(code, "another"));
    EXPECT_EQ(bob.LogIn("Ann_1", "secret"), "Invalid account");
    // Repeats the log-in until the server has let go of ann's session. The call that ends the wait
    // has also logged bob in.
    EXPECT_TRUE(bob.Until([&] { return bob.LogIn("Ann_1", "newsecret") != LoggedIn; }));
    // Set before she enters again; with it the two calls that had no effect earlier now work.
    operators.Run("update characters set PermissionType = 1");
    annabel = bob.Enter("Annabel");
    ASSERT_TRUE(annabel);
    EXPECT_EQ(annabel->CurrentLevel(), 7);
    {
        const World::Use use(annabel->GetWorld());
        // Covers whole minutes and seconds, each in plural and singular.
        for (const auto& [seconds, left] :
            {std::pair{120, "2 minutes"}, {60, "1 minute"}, {30, "30 seconds"}, {1, "1 second"}}) {
            annabel->TargetRpcShowTurnServerOff(ToOwner{}, seconds);
            EXPECT_EQ(annabel->GetWorld().Of<GameMessageUIController>().last.text,
                fmt::format("Server will be turned off in {}", left));
        }
    }
    annabel->CmdSetExperienceRate(3);
    annabel->CmdStartTurnOffServer(0, "");
    // Gives the client a frame to pass on the two calls, because End blocks the test and no
    // further frame would run.
    bob.Client().Frame(TickLength);
    // No signal is sent: the server has to end by itself, with code 0.
    EXPECT_EQ(server.End(), 0);
    // Annabel is the only character left, so a count of 1 shows that she was saved and marked
    // offline on the way down.
    EXPECT_EQ(number("count(*) from characters where Online = 0 and Level = 7 and LogoutTime is not null"), 1);
    EXPECT_EQ(number("XpRate from server_data"), 3);

    // What stops a start is told by the exit code, and by a line in the log.
    settings.Database.Port = FreePort();
    folder.Write("settings.json", Json::Write(settings));
    // 1 is the program's own code; 9 would mean that it was never started.
    EXPECT_EQ(Process(folder.path).End(), 1);
    EXPECT_THAT(folder.Read(fmt::format("data/error_log_{}.txt", GameVersion)),
        HasSubstr("The server cannot start: no connection to the database"));
}
