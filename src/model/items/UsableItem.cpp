/*
 * Carries out the use of potions, cooked fish, dimension maps and legendary boxes. The CanUse
 * methods only ask about the player's state, while the TryUse methods act through the Server
 * functions of ItemUser and report success.
 */
#include "model/items/UsableItem.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "model/ItemUser.h"

std::string PotionItem::Description() const { return Fill(_description, _usageValue, _minValue, Duration); }

bool PotionItem::CanUse(const ItemUser& player) const {
    if (player.IsDead()) return false;
    switch (_type) {
    case PotionType::Health: return player.Hp() < player.MaxHp();
    case PotionType::Mana: return player.CurrentMana() < player.MaxMana();
    case PotionType::Preservation: return player.PP() < player.MaxPP();
    }
    return false;
}

bool PotionItem::TryUse(ItemUser& player) const {
    // Only death refuses the potion here; whether health, mana or PP is already full is asked in
    // CanUse.
    if (player.IsDead()) return false;
    player.ServerStopDisconnect();
    const int most = _type == PotionType::Health ? player.MaxHp()
                     : _type == PotionType::Mana ? player.MaxMana()
                                                 : player.MaxPP();
    // 25 percent of 410 is 102.5, floored to 102; without _procentRecovery the value is itself the
    // amount.
    const int share = _procentRecovery
                          ? RoundFloorToInt(static_cast<float>(_usageValue) / 100 * static_cast<float>(most))
                          : _usageValue;
    // _minValue is the lower bound: with 150, a share of 102 becomes 150.
    const int amount = std::max(share, _minValue);
    // Preservation is restored in one call, while health and mana come through a buff worth amount
    // / Duration.
    if (_type == PotionType::Preservation) player.ServerRestorePreservation(amount);
    else
        player.ServerAddBuff(
            _type == PotionType::Health ? BuffType::Potion : BuffType::Ether, amount / Duration, Duration);
    return true;
}

bool CookedFishItem::TryUse(ItemUser& player) const {
    if (player.IsDead()) return false;
    player.ServerUseCookedFish(*this);
    return true;
}

int32_t CookedFishItem::GetManaRecovery(int32_t recoveryValue) {
    // The product is rounded down: 50 gives 37.5, hence 37.
    return RoundFloorToInt(static_cast<float>(recoveryValue) * 0.75f);
}

float CookedFishItem::GetCookingChance(int professionLevel) const {
    // Below the required level the chance stays at _cookMinChance; 20 levels above it add 0.1.
    const int above = std::max(0, professionLevel - _cookingProfessionLevelRequired);
    return std::min(1.0f, _cookMinChance + static_cast<float>(above) * 0.005f);
}

bool DimensionMap::CanUse(const ItemUser& player) const {
    return !player.InSafeSonze() && !player.IsDead() && player.InstanceDungeonId() == 0;
}

bool DimensionMap::TryUse(ItemUser& player, uint8_t level) const {
    // The map must have a tier, because the optional is dereferenced directly.
    player.ServerSpawnDimensionPortal(*GetTierType(), level);
    return true;
}

std::span<const DimensionMap::MonsterLevels> DimensionMap::Levels() {
    static constexpr MonsterLevels Levels[]{{3, 4}, {6, 7}, {9, 10}, {12, 13}, {15, 16}, {18, 19}};
    return Levels;
}

std::string LegendaryBoxItem::Description() const { return Fill(_description, TextOf(_tierType)); }
bool LegendaryBoxItem::CanUse(const ItemUser& player) const { return player.IsPvpStatusOff(); }

bool LegendaryBoxItem::TryUse(ItemUser& player) const { return player.ServerOpenLegendaryBox(_tierType); }
