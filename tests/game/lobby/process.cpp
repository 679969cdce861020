#include "engine/net/NetworkClient.h"
#include "engine/net/link/Link.h"
#include "lobby/ServerSettings.h"
#include "lobby/messages/LoginMessages.h"
#include "support/Folder.h"
#include "support/FreePort.h"
#include "support/TestDatabase.h"
#include <csignal>
#include <gmock/gmock.h>
#include <sys/wait.h>

using namespace testing;

// The program itself, as an operator starts it: with its settings file, its database and the real link.
TEST(ServerProcess, LetsAPlayerSignUpAndEndsInOrder) {
    const std::string program = BINARY_DIR "/bin/vaelmoor";
    if (!std::filesystem::exists(program)) GTEST_SKIP() << "the program is not built";
    const Folder folder;
    const TestDatabase database;
    Setting settings;
    settings.Database = database.settings;
    settings.Game = {"127.0.0.1", FreePort(), FreePort(), "data", 0};
    folder.Write("settings.json", Json::Write(settings));
    const pid_t server = fork();
    if (!server) {
        if (chdir(folder.path.c_str()) == 0) execl(program.c_str(), "vaelmoor", "--headless", nullptr);
        _exit(9);
    }

    World world(World::Role::Client);
    const World::Use use(world);
    NetworkClient& client = NetworkClient::Of(world);
    std::optional<AccountCreateResponseMessage> account;
    std::optional<LoginResponseMessage> login;
    client.RegisterHandler<AccountCreateResponseMessage>([&](const auto& message) { account = message; });
    client.RegisterHandler<LoginResponseMessage>([&](const auto& message) { login = message; });
    const auto until = [&](auto done) {
        for (int i = 0; i < 600 && !done(); ++i) {
            if (client.State() == ClientState::Stopped) client.Connect(ConnectLink({"127.0.0.1", settings.Game.Port, {}}));
            client.Frame(TickLength);
            usleep(50000);
        }
        return done();
    };
    EXPECT_TRUE(until([&] { return client.State() == ClientState::Started; }));
    client.Send(AccountCreateMessage{"Ann_1", "secret", "secret", "ann@example.org"});
    EXPECT_TRUE(until([&] { return account.has_value(); }));
    EXPECT_TRUE(account && account->isSuccess);
    bool asked = false;
    EXPECT_TRUE(until([&] {                             // as soon as the server has loaded
        if (login && login->message == "Server is loading, please wait.") login.reset(), asked = false;
        if (!std::exchange(asked, true)) client.Send(LogInRequestMessage{"Ann_1", "secret", VAELMOOR_VERSION, {}});
        return login.has_value();
    }));
    EXPECT_TRUE(login && login->isSuccess);

    kill(server, SIGTERM);
    int status = 0;
    waitpid(server, &status, 0);
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 0);
}
