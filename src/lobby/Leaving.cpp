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
    entry->secondsLeft = GameConstants::LogoutTimer;
    entry->countdown = _world.GetRoutines().Start(CountDown(client), nullptr);
}

// The network gives a silent connection up after 10 seconds. A player who comes back sooner need not wait for that.
bool Leaving::TakeOver(uint32_t old, uint32_t client) {
    constexpr double Silence = 3;  // seconds; a client that runs speaks every 0.85 s, even if nobody looks at it
    NetworkServer& server = NetworkServer::Of(_world);
    Lobby& lobby = Lobby::Current();
    LobbyModel& entry = *lobby.Find(old);
    Connection* link = server.FindConnection(old);
    if (entry.isLeaving || (link && link->IsActive() && server.Silence(*link) < Silence)) return false;
    if (link) server.Disconnect(*link);
    if (!entry.Player()) {
        lobby.Remove(old);
        return true;
    }
    const bool counts = entry.countdown.Running() && !entry.Player()->Body().network->OwnerLink();
    server.RemoveOwnership(entry.Player()->Body());
    entry.State = LobbyState::Login;
    entry.countdown.Stop();
    lobby.Move(old, client);
    if (counts) entry.countdown = _world.GetRoutines().Start(CountDown(client), nullptr);
    else Start(client);
    return true;
}

void Leaving::Stop(uint32_t client) {
    LobbyModel* entry = Lobby::Current().Find(client);
    WorldCharacter* player = entry ? entry->Player() : nullptr;
    if (player && player->Body().network->OwnerLink()) entry->countdown.Stop();
}

Routine Leaving::CountDown(uint32_t client) {
    while (true) {
        LobbyModel* entry = Lobby::Current().Find(client);
        if (!entry || !entry->Player()) co_return;
        if (entry->secondsLeft <= 0) break;
        if (entry->Player()->Body().network->OwnerLink()) entry->Player()->ShowLogoutTimer(entry->secondsLeft);
        --entry->secondsLeft;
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
    // Its player may have logged in again and look at the list of his characters: he can choose it there.
    const Connection* link = NetworkServer::Of(_world).FindConnection(client);
    LobbyModel* entry = Lobby::Current().Find(client);
    if (!entry->Plays() && link && link->IsActive()) entry->ForgetPlayer();
    else Lobby::Current().Remove(client);
}
