// Log-ins a second, from the first message to the list of characters, with 1,000 players who come at once; real database, link in
// memory. Target: 800. Also how soon an empty server is ready and what it takes.
#include "game/lobby/LobbyWorld.h"
#include "lobby/CryptographyService.h"
#include <chrono>
#include <cstdio>
#include <spdlog/spdlog.h>

int main() {
    using Clock = std::chrono::steady_clock;
    const auto since = [](Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); };
    spdlog::set_level(spdlog::level::warn);
    constexpr int Players = 1000;

    const auto start = Clock::now();
    LobbyWorld lobby;
    lobby.Ready();
    const double ready = since(start);

    const std::string salt = CryptographyService::CreateSalt(20), hash = CryptographyService::GenerateHash("secret", salt);
    for (int i = 0; i < Players; ++i) {
        DbAccount account;
        account.Login = "bot_" + std::to_string(i);
        account.Email = account.Login + "@example.org";
        account.Password = hash;
        account.Salt = salt;
        DbAccountRepository::CreateAsync(account);
        lobby.Come();
    }
    MySqlDataContext::Instance().Finish();

    const auto begin = Clock::now();
    int i = 0, listed = 0;
    for (auto& player : lobby.players) player.Send(LogInRequestMessage{"bot_" + std::to_string(i++), "secret", VAELMOOR_VERSION, {}});
    double longest = 0;
    while (listed < Players && since(begin) < 60) {
        const auto frame = Clock::now();
        lobby.server.Frame();
        longest = std::max(longest, since(frame));
        listed = 0;
        for (auto& player : lobby.players) {
            player.client.Network().Frame(TickLength);
            if (player.login && player.login->isSuccess) player.Send(ConfirmLoginMessage{*player.login->loginToken}), player.login.reset();
            listed += player.characters.has_value();
        }
        lobby.link.Advance(TickLength);
    }
    const double rate = listed / since(begin);
    std::printf("ready after %.2f s; longest frame of the server %.1f ms\n", ready, longest * 1000);
    std::printf("logins: %.0f a second to the character list, target 800\n", rate);
    return rate < 800;
}
