#include "lobby/Leaving.h"
#include "engine/net/NetworkServer.h"
#include "foundation/GameConstants.h"

void Leaving::Start(uint32_t client) {
    LobbyModel* entry = Lobby::Current().Find(client);
    WorldCharacter* player = entry ? entry->Player() : nullptr;
    if (!player || entry->isLeaving) return;
    if (player->InSafeSonze()) return Now(client);
    player->BeginLogout();
    entry->countdown.Stop();
    entry->countdown = _world.GetRoutines().Start(CountDown(client), nullptr);
}

void Leaving::Stop(uint32_t client) {
    LobbyModel* entry = Lobby::Current().Find(client);
    WorldCharacter* player = entry ? entry->Player() : nullptr;
    if (player && player->Body().network->OwnerLink()) entry->countdown.Stop();
}

Routine Leaving::CountDown(uint32_t client) {
    for (int left = GameConstants::LogoutTimer; left > 0; --left) {
        LobbyModel* entry = Lobby::Current().Find(client);
        if (!entry || !entry->Player()) co_return;
        if (entry->Player()->Body().network->OwnerLink()) entry->Player()->ShowLogoutTimer(left);
        co_await Seconds{1};
    }
    Now(client);
}

void Leaving::Now(uint32_t client) {
    LobbyModel* entry = Lobby::Current().Find(client);
    if (!entry || !entry->Player() || std::exchange(entry->isLeaving, true)) return;
    entry->countdown.Stop();
    // The player can do nothing more: otherwise new requests could keep the character in the world for ever.
    NetworkServer& server = NetworkServer::Of(_world);
    Object& body = entry->Player()->Body();
    if (Connection* link = body.network->OwnerLink()) {
        server.RemoveOwnership(body);
        server.Disconnect(*link);
    }
    _world.GetRoutines().Start(Go(client), nullptr);
}

// The character's pending requests finish first. Its object is destroyed as soon as the copy for the save is made:
// whatever happened to it after that could not be stored any more.
Routine Leaving::Go(uint32_t client) {
    WorldCharacter& player = *Lobby::Current().Find(client)->Player();
    while (player.HasRequests()) co_await NextFrame{};
    Later<bool> saved;
    if (!Guarded("saving " + player.Nickname(), [&] { saved = player.ServerSavePlayerState(false); }))
        saved.Give(false);

    _world.GetRoutines().Start(Finish(client, player.Nickname(), saved), nullptr);
    player.Body().Destroy();
}

Routine Leaving::Finish(uint32_t client, std::string name, Later<bool> saved) {
    // The save also marks the character as offline. If the database refused the save, only that mark is written:
    // without it the account could not log in until the next start of the server.
    if (co_await saved) {
        Log::Info("{} has left and is saved", name);
    } else {
        Log::Error("{} has left and could not be saved: what happened to it since its last save is lost", name);
        const int32_t account = Lobby::Current().Find(client)->Account.Id;
        const auto free = MySqlDataContext::Instance().Write(
            account,
            [account](DbConnection& connection) {
                return connection
                    .Run("update characters set Online = false where AccountId = @account",
                        {{"account", int64_t{account}}})
                    .changed;
            },
            uint64_t{0});
        co_await free;
    }
    Lobby::Current().Remove(client);
}
