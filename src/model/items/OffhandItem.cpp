/*
 * Computes the two bonuses of an off-hand item and their display texts. Both go through Calculate,
 * which takes gear score 0 for the first and 1 for the second; an orb replaces the first with flat
 * damage from a table.
 */
#include "model/items/OffhandItem.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "model/GameItem.h"

float OffhandItem::Calculate(const Modifier& modifier, const GameItem& item, std::size_t score) const {
    const auto ofTier = [&](int tier) {
        // Tiers 0 and 1 both give the start value; a key's first bonus (5, 3) is 11 at tier 3.
        return modifier.start + modifier.perTier * static_cast<float>(std::max(0, tier - 1));
    };
    // A gear score of 100 gives the value of the next tier.
    const float value = Scored(ofTier(Tier()), ofTier(Tier() + 1), item.gearScore, score);
    // Percent become a fraction: a value of 11 at level 4 and quality number 2 gives (11 + 0.2 +
    // 0.2) / 100 = 0.114.
    return (value + modifier.perItemLevel * item.level +
               modifier.perQualityLevel * static_cast<float>(Number(item.quality))) /
           100;
}

float OffhandItem::CalculateFirstModifier(const GameItem& item) const { return Calculate(_first, item, 0); }
float OffhandItem::CalculateSecondModifier(const GameItem& item) const { return Calculate(_second, item, 1); }
std::string OffhandItem::GetDisplayFirstValue(const GameItem& item) const {
    return Plain(Round(CalculateFirstModifier(item) * 100, 2)) + "%";
}
std::string OffhandItem::GetDisplaySecondValue(const GameItem& item) const {
    return Plain(Round(CalculateSecondModifier(item) * 100, 2)) + "%";
}

float OrbItem::CalculateFirstModifier(const GameItem& item) const {
    // One value for each tier. The last one stands twice, because the last tier has no next one to grow towards.
    static constexpr float Damages[]{0, 1, 7.5f, 13.5f, 19.5f, 25.5f, 31.5f, 37.5f, 43.5f, 49.5f, 49.5f};
    // Capped at 9 so that tier + 1 stays within the 11 entries.
    const auto tier = static_cast<std::size_t>(std::min(Tier(), 9));
    const float damage = Scored(Damages[tier], Damages[tier + 1], item.gearScore, 0);
    return damage + item.level + static_cast<float>(Number(item.quality)) * 1.2f;
}

std::string OrbItem::GetDisplayFirstValue(const GameItem& item) const {
    return std::to_string(RoundFloorToInt(CalculateFirstModifier(item)));
}
