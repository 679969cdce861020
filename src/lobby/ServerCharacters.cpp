#include "foundation/GameConstants.h"
#include "foundation/Texts.h"
#include "lobby/Leaving.h"
#include "lobby/LoginToken.h"
#include "lobby/ServerController.h"
#include "lobby/StartingCharacter.h"
#include "lobby/ValidationHelper.h"
#include "social/guild/GuildSystem.h"
#include "social/market/GameMarketController.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <algorithm>

// Choosing, making and deleting characters. An account has one connection at most, and LobbyRequests runs one request
// of a connection at a time: no other request of the account comes between a check and the change that rests on it. But
// after each co_await the connection may be gone, and its lobby entry too.

void ServerController::RegisterBroadcasts() {
    LobbyRequests& requests = *Get<LobbyRequests>();
    requests.Handle(*this, &ServerController::LogoutMessageHandler, true);
    requests.Handle(*this, &ServerController::CharacterCreateBroadcastHandler, true);
    requests.Handle(*this, &ServerController::LoadCharactersMessageHandler, true);
    requests.Handle(*this, &ServerController::CharacterSelectMessageHandler, true);
    requests.Handle(*this, &ServerController::DeleteCharacteMessageHandler, true);
}

namespace {
LobbyModel* EntryOf(const Ref<Connection>& connection) {
    return connection && connection->IsActive() ? Lobby::Current().Find(connection->ClientId()) : nullptr;
}

template <class Message> void Reply(const Ref<Connection>& to, const Message& message) {
    if (to) NetworkServer::Of(World::Current()).Send(*to, message);
}

// When a selection ends without a character, also by an error, the player may select again.
struct Reopen {
    Lobby& lobby;
    uint32_t client;
    ~Reopen() {
        if (LobbyModel* entry = lobby.Find(client); entry && entry->State == LobbyState::None)
            entry->SetCharacterSelectState(true);
    }
};

// Everybody may wear the skins up to Male5. The others must have been bought by the account.
bool MayWear(const DbAccount& account, CharacterSkinType skin) {
    return skin <= CharacterSkinType::Male5 || std::ranges::count(account.PremiumSkins(), skin);
}
}

Later<bool> ServerController::LoadCharacters(Ref<Connection> to) {
    Later<bool> sent;
    GetWorld().GetRoutines().Start(SendCharacters(to, sent), nullptr);
    return sent;
}

Routine ServerController::SendCharacters(Ref<Connection> to, Later<bool> sent) {
    try {
        if (const LobbyModel* entry = EntryOf(to)) {
            LoadCharactersResponseMessage list{entry->Account.Login, {}};
            const auto characters =
                co_await DbCharacterRepository::GetLoadCharactersByAccountIdAsync(entry->Account.Id);
            for (const auto& each : characters)
                list.characterPackets.push_back({each.name, each.level, each.skin, each.classType});
            Reply(to, list);
        }
        sent.Give(true);
    } catch (...) { sent.Fail(std::current_exception()); }  // who waits for it would wait for ever
}

Routine ServerController::LoadCharactersMessageHandler(Ref<Connection> from, LoadCharactersResponseMessage) {
    co_await LoadCharacters(from);
}

Routine ServerController::CharacterCreateBroadcastHandler(Ref<Connection> from, CharacterCreateMessage message) {
    const auto refuse = [&](std::string why) { Reply(from, CharacterCreateResponseMessage{false, std::move(why)}); };
    message.name = Trimmed(message.name);
    const LobbyModel* entry = EntryOf(from);
    if (!entry) co_return refuse("Cannot find connection in lobby");
    if (const auto result = ValidationHelper::ValidateNickname(message.name); !result.isValid)
        co_return refuse(result.message);
    const int accountId = entry->Account.Id;
    const bool allowed = message.classType <= ClassType::Paladin && MayWear(entry->Account, message.skin);

    const std::string taken = "Character with " + message.name + " name already exists!";
    if (co_await DbCharacterRepository::AnyByNameAsync(message.name)) co_return refuse(taken);
    // Our own client never asks for these, so they get no answer.
    if (!allowed || co_await DbCharacterRepository::CountByAccountIdAsync(accountId) >= GameConstants::MaxCharacters)
        co_return;
    if (!_newCharacters.Has(std::to_string(accountId), GetWorld().Now()))
        co_return refuse("You have made too many characters today. Try again later.");
    if (!co_await DbRepository<DbCharacter>::CreateAsync(StartingCharacter(message, accountId)))
        co_return refuse(taken);
    _newCharacters.Take(std::to_string(accountId), GetWorld().Now());
    co_await LoadCharacters(from);
}

Routine ServerController::DeleteCharacteMessageHandler(Ref<Connection> from, DeleteCharacteMessage message) {
    const LobbyModel* entry = EntryOf(from);
    if (!entry) co_return;
    // A character in the world is not deleted: it could still trade its things away.
    DbCharacterRepository::Deletion deletion;
    if (!entry->HasCharacter()) deletion = co_await DbCharacterRepository::Delete(message.name, entry->Account.Id);
    if (deletion.IsDeleted) {
        if (auto* guilds = GuildSystem::Instance()) guilds->ForgetCharacter(deletion.Name);
        if (auto* market = GameMarketController::Instance()) market->ForgetCharacter(deletion.Name);
    }
    co_await LoadCharacters(from);
    // Behind the list, which removes the notice that the client shows.
    if (deletion.LeadsGuild)
        Reply(from, CharacterCreateResponseMessage{false,
                        deletion.Name + " leads a guild. Make somebody else its master, or dissolve it, first."});
}

Routine ServerController::CharacterSelectMessageHandler(Ref<Connection> from, CharacterSelectMessage message) {
    const auto refuse = [&](std::string why) {
        Reply(from, CharacterSelectResponseMessage{false, MapType::None, {}, std::move(why), {}});
    };
    LobbyModel* entry = EntryOf(from);
    if (!entry || entry->State != LobbyState::CharacterSelect) co_return refuse("Unknown error");
    entry->SetCharacterSelectState(false);
    const Reopen reopen{Lobby::Current(), from->ClientId()};

    auto character = co_await DbCharacterRepository::GetCharacterSelectByName(message.name, entry->Account.Id);
    entry = EntryOf(from);
    if (!entry || IsLoading) co_return;  // the player has left meanwhile, or the server ends
    if (!character) co_return refuse("Unknown error");
    DbCharacter& stored = character->Row;
    if (stored.Online) co_return refuse("Someone is already logged in with this Character!");
    if (!GetWorld().Of<Maps>().Find(MapHelper::RealMap(stored.Map))) {
        stored.Map = StartingMap;
        stored.X = MapHelper::SpawnPoint.x;
        stored.Y = MapHelper::SpawnPoint.y;
        stored.InstanceId = 0;
    }
    stored.LoginTime = UtcTicks::Now();  // its saves write the whole row back
    DbCharacter row = stored;
    WorldCharacter* player = _createPlayer(std::move(*character), entry->Account);
    if (!player) co_return refuse("Unknown error");
    const std::string token = LoginTokenService::Serialize({from->Address(), row.Name, Random::Guid()});
    Reply(from, CharacterSelectResponseMessage{true, row.Map, row.Name, {}, token});
    entry->SetPlayer(*player);
    entry->State = LobbyState::InGame;
    DbCharacterRepository::UpdateSetOnline(row);
    Log::Info("{} of the account {} comes in from {}, connection {}", row.Name, entry->Account.Login, from->Address(),
        from->ClientId());
    NetworkServer::Of(GetWorld()).Spawn(player->Body(), from.Get());
}

Routine ServerController::LogoutMessageHandler(Ref<Connection> from, LogoutMessage) {
    const LobbyModel* entry = EntryOf(from);
    if (!entry) co_return;
    const uint32_t client = from->ClientId();
    if (entry->HasCharacter()) co_return Leaving::Current().Start(client);
    NetworkServer::Of(GetWorld()).Disconnect(*from);
    Lobby::Current().Remove(client);
}
