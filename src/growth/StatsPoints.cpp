/*
 * Counts the attribute points a character has earned, lets the owner spend them, and takes them
 * back for a price. Spending moves points from `_statsPoints` to `_stats`; a reset empties
 * `_stats` and sets the free points to the earned total.
 */
#include "growth/StatsPoints.h"
#include "foundation/Rounding.h"
#include "growth/PlayerClassData.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

int StatsPoints::All(const Player& player) {
    // Only levels since the last rebirth count, as it sets the level back to 1; each rebirth adds
    // a fixed amount instead.
    return GameConstants::RebirthPoints * player.Rebirths() +
           player.ClassData().StatsPointsPerLevel() * (player.CurrentLevel() - 1);
}

int StatsPoints::Given(const Player& player) {
    int sum = 0;
    for (const auto& [type, points] : player._stats) sum += points;
    return sum;
}

int StatsPoints::GetStatsResetCost(const Player& player) {
    const auto level = static_cast<float>(player.CurrentLevel());
    // At level 100 this is 60000.
    return RoundFloorToInt(level * level * 6);
}

// With lower attributes the character may no longer be allowed to wear some items: those move to the inventory. Health
// and mana are lowered to their new maximum.
void StatsPoints::ServerReset(Player& player) {
    // The attributes must be lowered before the equipment and energy checks, which depend on them.
    for (const StatType type : AllOf<StatType>()) player._stats.Set(type, 0);
    player._statsPoints = All(player);
    player.Equipment().ServerValidateEquipment();
    player.ServerCheckEnergy();
}

void Player::CmdAddStatsPoint(FromOwner, StatType statType, int amount) {
    // The client sends both values, so the type must be one of the four attributes.
    if (statType < StatType::Strength || statType > StatType::Intelligence || amount < 1 || _statsPoints < 1) return;
    // Asking for 10 with 3 left spends 3.
    const int given = std::min<int>(amount, _statsPoints);
    const int32_t* before = _stats.Find(statType);
    _statsPoints = _statsPoints - given;
    _stats.Set(statType, (before ? *before : 0) + given);
}

void Player::CmdResetStatsPoints(FromOwner) {
    // Paying comes last, so that a refused reset costs nothing.
    if (StatsPoints::Given(*this) > 0 && MayUse(NeutralNpcType::ResetManager) &&
        ServerPay(StatsPoints::GetStatsResetCost(*this))) {
        StatsPoints::ServerReset(*this);
    }
}
