#include "player/PlayerLoading.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Templates.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerExperience.h"
#include "growth/StatsPoints.h"
#include "items/ItemList.h"
#include "items/PlayerStorage.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerFeature.h"
#include "player/ProtectiveBubble.h"
#include "world/maps/MapHelper.h"

using namespace GameConstants;

WorldCharacter* ServerCreatePlayer(CharacterSave character, const DbAccount& account) {
    Player* player = nullptr;
    const bool loaded = Guarded("loading " + character.Row.Name, [&] {
        player = Templates::Create(World::Current(), "Player", {character.Row.X, character.Row.Y}).Get<Player>();
        player->ServerLoadData(std::move(character), account);
    });
    if (!loaded && player) player->Owner().Destroy();
    return loaded ? player : nullptr;
}

// Columns that hold a value of the character unchanged: this list both loads and saves them. Columns that need a
// calculation stand in ServerLoadData and ServerPrepareCharacterToSave, those of a feature in its ServerLoad and
// ServerSave.
void Player::EachColumn(auto& row, auto& player, auto&& copy) {
    copy(row.ClassType, player._classType);
    copy(row.PermissionType, player._permission);
    copy(row.EquippedSkin, player._skin);
    copy(row.Rebirths, player._rebirths);
    copy(row.Level, player._level->Level);
    copy(row.Experience, player._experience->Current);
    copy(row.Coins, player._coins);
    copy(row.Trials, player._trials);
    copy(row.TempTrials, player._tempTrials);
    copy(row.PvpStatus, player._pvpStatus);
    copy(row.PkPoints, player._pkPoints);
    copy(row.KillsCount, player._killsCount);
    copy(row.Map, player._map);
}

void Player::ServerLoadData(CharacterSave stored, const DbAccount& account) {
    _dbCharacter = std::make_unique<DbCharacter>(std::move(stored.Row));
    const DbCharacter& character = *_dbCharacter;
    _nickname = character.Name;
    EachColumn(character, *this, [](const auto& column, auto& value) { value = column; });
    _availablePremiumGems = account.PremiumGems.value_or(0) - account.UsedPremiumGems.value_or(0);
    _vipEndDate = account.VipDateEnd.value_or(0);
    for (const CharacterSkinType skin : account.PremiumSkins()) _premiumSkins.Add(skin);
    _premiumShopAvaiable = account.PremiumGems.value_or(0) > 0 || IsVipActive() || !_premiumSkins.empty();

    for (const StatType type : AllOf<StatType>()) _stats.Set(type, 0);
    for (const auto& [type, points] : character.AddedPoints()) _stats.Set(type, points);
    SetupClassData();
    _statsPoints = StatsPoints::All(*this) - StatsPoints::Given(*this);

    ServerLoadInventory(std::move(stored.Inventory));
    _equipment->ServerLoad(stored.Equipment);
    if (stored.Storage) _storage->ServerLoad(std::move(*stored.Storage));
    std::vector<GameProfession> professions;
    for (const auto& [type, level, experience] : character.Professions())
        professions.push_back({type, level, experience});
    ServerLoadProfessions(professions);
    Features(&PlayerFeature::ServerLoad, character, account);

    EquipmentChanged();
    _health->SetCurrent(character.Hp);
    _mana->SetCurrent(character.Mana);
    _pp->ServerReset();
    _lookDirection = DirectionType::Bottom;

    if (character.Hp < 1) {  // it was saved dead
        ServerRespawn();
        Owner().SetPosition(MapHelper::SpawnPoint);
    } else {
        // The middle of a cell.
        if (character.InstanceId && character.InstanceX && character.InstanceY)
            Owner().SetPosition({*character.InstanceX + 0.5f, *character.InstanceY + 0.5f});
        _protectiveBubbleTime = NetworkTime::Time() + (PvpStatus() == ::PvpStatus::On ? BubbleSeconds : 6);
    }
    _equipment->ServerValidateEquipment();
    Ref<Player>& online = GetWorld().Of<ServerOnlinePlayers>()[Nickname()];
    if (!online) online = this;  // a character that left before it was spawned may still be listed under this name
}

CharacterSave Player::ServerPrepareCharacterToSave(bool online) const {
    CharacterSave save{*_dbCharacter, ServerPrepareInventoryForSave(), _equipment->ServerPrepareEquipmentForSave(),
        _storage->ServerGetAccountStorage(), {}};
    DbCharacter& row = save.Row;
    EachColumn(row, *this, [](auto& column, const auto& value) { column = value; });
    row.Hp = Hp();
    row.Mana = CurrentMana();
    row.X = Position().x;
    row.Y = Position().y;
    row.InstanceId = _instanceDungeonId;
    if (!row.InstanceId) row.InstanceX = row.InstanceY = std::nullopt;
    row.Online = online;
    // A character whose server dies has left with its last save: otherwise the absence before that would count again.
    row.Lastsaved = row.LogoutTime = DbTime(UtcTicks::Now());
    std::vector<DbCharacterPoints> points;
    for (const auto& [type, added] : _stats) points.push_back({type, added});
    row.AddedPointsData = Json::Write(points);
    std::vector<DbCharacterProfession> professions;
    for (const auto& [type, each] : _professions) professions.push_back({type, each.level, each.experience});
    row.ProfessionsData = Json::Write(professions);
    for (const PlayerFeature* each : _features) each->ServerSave(save);
    return save;
}

int Player::AccountId() const { return _dbCharacter->AccountId; }

// While a request waits for the database, the character may have paid and not yet got anything for it. So until then
// only the request itself may store the character.
Later<bool> Player::ServerSavePlayerState(bool online) {
    Later<bool> answer;
    if (!_dbCharacter) {  // it was never loaded, and has no row
        answer.Give(true);
        return answer;
    }
    if (online && HasRequests()) {
        ServerRequest(SaveInTurn(answer));
        return answer;
    }
    if (!online) {
        GetWorld().Of<ServerOnlinePlayers>().erase(Nickname());
        Features(&PlayerFeature::ServerLeaves);
    }
    return DbCharacterRepository::Save(ServerPrepareCharacterToSave(online));
}
Routine Player::SaveInTurn(Later<bool> answer) {
    answer.Give(co_await DbCharacterRepository::Save(ServerPrepareCharacterToSave(true)));
}

// A player can drop many things within one frame, and each save copies the whole character: one save follows for all of
// them.
void Player::ServerSaveSoon() {
    if (_dbCharacter && !std::exchange(_savesSoon, true)) ServerRequest(SaveSoon());
}
Routine Player::SaveSoon() {
    co_await NextFrame{};
    _savesSoon = false;
    co_await DbCharacterRepository::Save(ServerPrepareCharacterToSave(true));
}

// What it gives is gone before it is stored, and what it gets is stored before it has it: whenever the server dies,
// nothing exists twice.
Later<bool> Player::ServerExchange(const Exchange& exchange) {
    const auto& [pays, earns, gives, gets, fromStorage, also] = exchange;
    const int amount = gives.amountOrDurability;  // counts for stacks alone
    Later<bool> stored, done;
    const bool may =
        Coins() >= pays && (gives.IsEmpty() || (fromStorage ? _storage->ServerRemoveItem(gives.id, amount)
                                                            : ServerTryRemoveInventoryItem(gives.id, amount)));
    if (!may) {
        done.Give(false);
        return done;
    }
    ServerRemoveCoins(pays);
    if (_dbCharacter) {
        CharacterSave save = ServerPrepareCharacterToSave(true);
        save.Row.Coins += earns;
        if (!gets.IsEmpty()) ItemList::AddTo(save.Inventory, gets);
        stored = DbCharacterRepository::Save(std::move(save), also);
    } else stored.Give(true);  // it was never loaded, and has no row
    StartRoutine(EndExchange(exchange, stored, done));
    return done;
}
Routine Player::EndExchange(Exchange exchange, Later<bool> stored, Later<bool> done) {
    const bool isStored = co_await stored;
    if (!isStored) TargetRpcNotStored();
    if (const int64_t coins = isStored ? exchange.earns : exchange.pays) ServerAddCoins(coins);
    const GameItem& item = isStored ? exchange.gets : exchange.gives;
    const bool isBack = !isStored && exchange.fromStorage && _storage->ServerAddItem(item, item.amountOrDurability);
    if (!item.IsEmpty() && !isBack) ServerTakeBackToInventory(item, true);
    done.Give(isStored);
}
