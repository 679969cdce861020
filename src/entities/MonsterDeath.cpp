/*
 * Settles on the server what a monster's death brings and then removes it. ServerOnDeath groups
 * the recorded damage by party and works out the base experience once; experience and drops are
 * both derived from these. Experience follows each group's part of the damage, a common drop goes
 * to the killer, and a boss drops for each group that did enough. Guild experience and trials come
 * last and need a killer near by. The monster must exist until all this is done, because its
 * level, position and damage book are read throughout.
 */
#include "engine/net/NetworkServer.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "foundation/GameUtils.h"
#include "foundation/Rounding.h"
#include "growth/PlayerExperience.h"
#include "items/drops/GameDropManager.h"
#include "items/drops/GameLootManager.h"
#include "model/GameParty.h"
#include "player/Player.h"
#include "player/PlayerFeature.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "world/Rates.h"
#include "world/gathering/ResourceSpot.h"
#include <set>

using namespace GameConstants;

void Monster::ServerOnDeath(GameEntity* attacker) {
    if (!ServerOnly("ServerOnDeath")) return;
    GameEntity::ServerOnDeath(attacker);
    Guarded("what a monster is worth", [&] {
        const auto groups = _damages.GetGroupedAttackers();
        const int64_t baseXp = GetBaseXP();
        Player* player = Killer();
        Guarded("experience", [&] { ServerDistributeXpAsync(groups, baseXp); });
        Guarded("a drop",
            [&] { _isBoss ? ServerGenerateBossDropAsync(groups, baseXp) : ServerGenerateDropAsync(player, baseXp); });
        // Returns here leave only the lambda, so the removal of the monster below still runs.
        if (!player || !GameUtils::IsInShareXpRange(*player, *this)) return;
        player->Guild().ServerAddExperience(RoundToInt(CurrentLevel() * 0.5));
        player->ServerPostKillEntity(CurrentLevel());
        if (player->IsPvpStatusOff() || Random::Value() >= 0.5f) return;
        // The level is shared among all party members, near or not: level 40 with five members
        // gives 8 each. The outer limit keeps low levels from giving 0, the inner one prevents
        // division by zero.
        const int trials =
            std::max(CurrentLevel() / std::max(static_cast<int>(PlayerParty::Of(*player).Members().size()), 1), 1);
        for (Player* each : player->Companions(Position()))
            if (!each->IsPvpStatusOff()) each->ServerAddTempTrials(trials);
    });
    // Needs the living object, so it comes before Despawn and Destroy.
    if (IsAnimal()) ResourceSpot::SpawnLeftBy(*this);
    DeadCallbackActionInvoke();
    NetworkServer::Of(GetWorld()).Despawn(Owner());
    Owner().Destroy();
}

int64_t Monster::GetBaseXP() const {
    const int level = CurrentLevel();
    const auto wide = static_cast<float>(level);
    float base = static_cast<float>(level * (level + 25)) / 3;
    // From level 65 on the curve gets steeper: 65 * 90 / 3 = 1950, plus 65 * 0.25 * 1 = 16.25,
    // before difficulty and rates.
    if (level >= 65) base += wide * 0.25f * (wide - 64);
    return RoundFloorToLong(base * (1 + _difficultyMultipier) * GetWorld().Of<Rates>().Experience());
}

// Attackers who are more than 10 levels above the monster get less experience.
float Monster::ServerBalanceExperienceReward(float baseExperience, float attackerLevel) const {
    // A monster of level 20 is fair up to level 30. An attacker of level 40 gets 30 / 40 of the
    // experience, so 75 instead of 100, but never less than 1.
    const auto fair = static_cast<float>(CurrentLevel() + 10);
    return std::max(attackerLevel > fair ? fair / attackerLevel * baseExperience : baseExperience, 1.0f);
}

// Each party, or player without a party, gets experience according to its damage. Party members near by share it
// equally, also those who did no damage.
void Monster::ServerDistributeXpAsync(const std::vector<AttackersGroup>& groups, int64_t baseXp) {
    for (const AttackersGroup& group : groups) {
        const std::vector<Player*> near = ServerNear(group);
        // The part of a group with nobody near by is lost; the others don't get more for it.
        if (near.empty()) continue;
        const auto count = static_cast<float>(near.size());
        float levels = 0;
        std::set<ClassType> classes;
        for (const Player* player : near) {
            levels += static_cast<float>(player->CurrentLevel());
            classes.insert(player->ClassTypeValue());
        }
        // The bonus needs at least two players near by, and also depends on whether they have
        // three or more classes between them.
        const float bonus =
            near.size() > 1 ? GameParty::GetPartyBonus(static_cast<int>(near.size()), classes.size() >= 3) : 1;
        const float share = std::min(group.Damage / _damages.AllDamages(), 1.0f) * static_cast<float>(baseXp);
        // The average level of those near by decides about the reduction. If a group of two did
        // half the damage to a monster worth 1000, each gets 250 before reduction and bonus.
        const float each = std::max(ServerBalanceExperienceReward(share, levels / count) * bonus / count, 1.0f);
        for (Player* player : near) {
            player->Experience().Add(RoundFloorToLong(each), true);
            player->Features(&PlayerFeature::ServerKilled, *this);
        }
    }
}

std::vector<Player*> Monster::ServerNear(const AttackersGroup& group) const {
    Player* player = group.Attacker.Get();
    return player ? player->Companions(Position()) : std::vector<Player*>();
}

void Monster::ServerGenerateDropAsync(Player* owner, int64_t baseXp) {
    // A base experience of 1000 gives 450 coins, and a perk value of 50 raises this to 675.
    // Without an owner there is no perk, and the roll is made as if PvP were off.
    float coins = static_cast<float>(baseXp) * 0.45f;
    if (const auto more = owner ? owner->TryGetActivePerkValue(PerkType::IncreaseZenDrop) : std::nullopt)
        coins = std::floor(coins * (1 + *more / 100));
    const auto items = GameDropManager::Instance().RollItems(*this, RoundFloorToInt(coins), _difficultyMultipier,
        owner && owner->PvpStatus() != PvpStatus::Off, _kind._additionalDropTable);
    if (items.empty()) return;
    if (owner && _isBoss) GameLootManager::CreateLoot(owner->ObjectId(), items, Position());
    else GameLootManager::CreateLoot(owner, items, Position());
}

// Each player near by gets a bag of its own, if that player or its party did damage of at least a tenth of the boss's
// health, or the most of all who are still there.
void Monster::ServerGenerateBossDropAsync(const std::vector<AttackersGroup>& groups, int64_t baseXp) {
    float most = 0;
    for (const AttackersGroup& group : groups)
        if (!ServerNear(group).empty()) most = std::max(most, group.Damage);
    // The lower of the two limits counts. With 1000 health, groups that did 300 and 120 both reach
    // 100; if the best did only 80 and the next 50, only the best gets bags.
    for (const AttackersGroup& group : groups)
        if (group.Damage >= std::min(most, 0.1f * static_cast<float>(MaxHp())))
            for (Player* player : ServerNear(group)) ServerGenerateDropAsync(player, baseXp);
}
