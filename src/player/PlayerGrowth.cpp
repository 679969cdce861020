/*
 * Keeps a character's attribute points in two places, the given ones in _stats and the free ones
 * in _statsPoints. Adding points moves them from the free count to one attribute. A reset empties
 * the attributes and works the free count out anew from level and rebirths, so a rebirth has to
 * change both of these before it resets.
 */
#include "player/PlayerGrowth.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include "player/PlayerClassData.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerExperience.h"

using namespace GameConstants;

int PlayerGrowth::AllStatsPoints(const Player& player) {
    return RebirthPoints * player.Rebirths() + player.ClassData().StatsPointsPerLevel() * (player.CurrentLevel() - 1);
}

int PlayerGrowth::GivenStatsPoints(const Player& player) {
    int sum = 0;
    for (const auto& [type, points] : player._stats) sum += points;
    return sum;
}

// Grows with the square of the level: at level 100 it is 100 * 100 * 6 = 60000.
int PlayerGrowth::GetStatsResetCost(const Player& player) {
    const auto level = static_cast<float>(player.CurrentLevel());
    return RoundFloorToInt(level * level * 6);
}

void Player::CmdAddStatsPoint(FromOwner, StatType statType, int amount) {
    if (statType < StatType::Strength || statType > StatType::Intelligence || amount < 1 || _statsPoints < 1) return;
    // Asking for 10 with 3 free gives 3, so the free count does not fall below zero.
    const int given = std::min<int>(amount, _statsPoints);
    const int32_t* before = _stats.Find(statType);
    _statsPoints = _statsPoints - given;
    _stats.Set(statType, (before ? *before : 0) + given);
}

// Weaker than before: what it cannot wear any more goes into the inventory, and its pools shrink.
static void ServerResetStatsPoints(Player& player) {
    for (const StatType type : AllOf<StatType>()) player._stats.Set(type, 0);
    player._statsPoints = PlayerGrowth::AllStatsPoints(player);
    player.Equipment().ServerValidateEquipment();
    // Comes after the equipment, because the maxima of the pools depend on what is still worn.
    player.ServerCheckEnergy();
}

void Player::CmdResetStatsPoints(FromOwner) {
    // Payment comes last, so whoever has nothing to reset or may not use the manager pays nothing.
    if (PlayerGrowth::GivenStatsPoints(*this) > 0 && MayUse(NeutralNpcType::ResetManager) && ServerPay(PlayerGrowth::GetStatsResetCost(*this)))
        ServerResetStatsPoints(*this);
}

// The rebirth counts before the level falls: whoever was reborn gets no mastery point for a change of level.
void Player::CmdRebirth(FromOwner) {
    ServerStopDisconnect();
    if (IsDead() || CurrentLevel() < PlayerMaxLevel || !ServerPay(RebirthCost)) return;
    _rebirths = _rebirths + 1;
    _level->ServerSetLevel(1);
    _experience->Set(0);
    ServerResetStatsPoints(*this);
    _health->ServerReset(), _mana->ServerReset(), _pp->ServerReset();
    if (_map != ::MapType::Loren || _instanceDungeonId) ServerMapTransition(::MapType::None, ::MapType::Loren);
}
