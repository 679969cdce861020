/*
 * Keeps the state of the one castle: its owner, the siege, the stages of its objects and the
 * unlocked portals. TakeUpCastle reads it from the last stored row, and StoredCastle builds such a
 * row again for saving. The stages and the portals belong to the castle, so they pass to the next
 * owner; the guild that holds it carries a flag and a copy of the portal count. Upgrades and
 * portals are paid from the owner's treasury.
 */
#include "foundation/GameConstants.h"
#include "foundation/UtcTicks.h"
#include "persistence/repositories/Guilds.h"
#include "social/guild/GuildSystem.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/castle/CastleObjectEntityProvider.h"

void GuildSystem::TakeUpCastle() {
    const auto stored = MySqlDataContext::Instance().Wait(DbCastleStatusRepository::GetLastStatus());
    // Without a stored row the members keep their initial values: nobody owns the castle.
    if (!stored) return;
    CastleOwnerId = stored->GuildId;
    _siege = {stored->Siege.value_or(0), stored->SiegeStart};
    _unlockedDimensionPortals = stored->UnlockedDimensionPortals;
    const DbCastleStatus::Parts parts = stored->Stages();
    // Goes through the known parts and types, not through the stored names, so a stored name that
    // no longer exists is ignored.
    for (const CastlePart part : AllOf<CastlePart>())
        for (const CastleObjectType type : AllOf<CastleObjectType>()) {
            const auto objects = parts.find(std::string(::NameOf(part)));
            // If the part is missing, this iterator belongs to no map and must not be compared.
            // The condition below therefore tests the part first.
            const auto found = objects == parts.end() ? std::map<std::string, DbCastleObjectStage>::const_iterator()
                                                      : objects->second.find(std::string(::NameOf(type)));
            if (objects != parts.end() && found != objects->second.end())
                _stages[{part, type}] = {found->second.Hp, found->second.Defense, found->second.Recovery};
        }
}

DbCastleStatus GuildSystem::StoredCastle() const {
    DbCastleStatus row;
    row.GuildId = CastleOwnerId;
    row.UnlockedDimensionPortals = _unlockedDimensionPortals;
    row.Siege = _siege.fallen;
    row.SiegeStart = _siege.start;
    DbCastleStatus::Parts parts;
    for (const auto& [object, stage] : _stages)
        parts[std::string(::NameOf(object.first))][std::string(::NameOf(object.second))] = {
            stage.hp, stage.defense, stage.recovery};
    row.StagesData = Json::Write(parts);
    return row;
}

void GuildSystem::SetSiege(const CastleSiege& siege) {
    _siege = siege;
    // Written at once, unlike the stages, which wait for StoredCastle.
    DbCastleStatusRepository::UpdateSiege(siege.fallen, siege.start);
}

// The end of the siege is stored together with the new owner. So if the server dies, either the guild owns the castle,
// or the siege goes on.
void GuildSystem::SetCastleOwner(GameGuild& guild) {
    // A negative start means that the siege is over, and still tells when. SetSiege would write it
    // by itself; left in memory, it gets into the same row as the new owner.
    _siege.start = -UtcTicks::Now();
    // The old owner is cleared before the new one is set. If the same guild wins again, the other
    // order would take its castle away.
    if (GameGuild* before = CastleOwnerId ? Find(*CastleOwnerId) : nullptr) {
        before->isCastleOwner = false;
        before->unlockedDimensionPortals = 0;
        ShowMembers(*before);
    }
    CastleOwnerId = guild.id;
    guild.isCastleOwner = true;
    guild.unlockedDimensionPortals = _unlockedDimensionPortals;
    ShowMembers(guild);
    ShowCastleOwner();
    CastleChanged(guild);
}

void GuildSystem::ShowCastleOwner() {
    const GameGuild* owner = CastleOwnerId ? Find(*CastleOwnerId) : nullptr;
    if (auto* castle = CastleControllerEvent::Instance()) castle->_owner = owner ? owner->name : "";
}

GameGuildStages GuildSystem::GetObjectStage(CastleObjectType type, CastlePart part) const {
    const auto found = _stages.find({part, type});
    // An object that was never upgraded has no entry and counts with the default stages.
    return found == _stages.end() ? GameGuildStages() : found->second;
}

bool GuildSystem::TryUpdate(GameGuild& guild, CastleObjectType type, CastlePart part, uint8_t GameGuildStages::*which) {
    using namespace CastleObjectEntityProvider;
    if (!guild.isCastleOwner || type > CastleObjectType::Tower || part > CastlePart::ThroneRoom) return false;
    // A copy is raised and stored only after the payment, so a refused upgrade leaves no entry
    // behind. The cost depends on the stage before the upgrade.
    GameGuildStages stages = GetObjectStage(type, part);
    const int cost = UpgradeCost(stages.*which);
    if (stages.*which >= MaxStage || guild.coins < cost) return false;
    guild.coins -= cost;
    ++(stages.*which);
    _stages[{part, type}] = stages;
    CastleChanged(guild);
    return true;
}

// Each costs more than the last. For a moment after one officer's purchase the buttons of the others still show the old
// price: what they press then buys nothing.
void GuildSystem::UnlockDimensionPortal(GameGuild& guild, const std::string& officer) {
    const double now = GetWorld().Now();
    // The same officer may buy again at once; anybody else waits one second after the purchase. A
    // refused attempt does not start this second anew.
    if (officer != _lastUnlock.first && now < _lastUnlock.second + 1) return;
    // The cost grows with the square: with two portals unlocked, the next is the third and costs 9
    // times the base price.
    const int64_t next = _unlockedDimensionPortals + 1,
                  cost = next * next * GameConstants::UnlockCastleDimensionMapCost;
    if (!guild.isCastleOwner || next > GameConstants::MaxDimensionCastlePortals || guild.coins < cost) return;
    guild.coins -= cost;
    guild.unlockedDimensionPortals = ++_unlockedDimensionPortals;
    _lastUnlock = {officer, now};
    CastleChanged(guild);
}
