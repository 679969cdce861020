#include "model/items/WeaponItem.h"
#include "foundation/Rounding.h"

namespace {
struct Table {
    float damage;        // how much the damage grows with each of a tier's 20 levels
    int32_t start;       // lowest damage of tier I
    int32_t slow, fast;  // attack speed at score 0 and 100
    int32_t reach[5];    // from lowest to highest damage, by tier
};
// In the order of WeaponType.
constexpr Table Tables[]{
    {1.0f, 1, 25, 40, {4, 6, 7, 8, 10}},
    {1.3f, 3, 15, 30, {5, 12, 17, 22, 28}},
    {1.25f, 2, 20, 35, {5, 10, 15, 20, 25}},
    {1.05f, 2, 15, 35, {4, 6, 8, 10, 12}},
    {1.04f, 3, 25, 40, {3, 7, 11, 14, 17}},
    {0.5f, 3, 25, 40, {1, 2, 2, 3, 4}},
    {1.06f, 3, 15, 30, {5, 8, 12, 15, 19}},
};

// Content is refused when a weapon has no type, or a tier outside of I to V.
const Table& TableOf(const WeaponItem& weapon) { return Tables[static_cast<std::size_t>(weapon.WeaponType())]; }
}

bool WeaponItem::IsTwoHanded() const {
    return IsBow() || _weaponType == ::WeaponType::Axe || _weaponType == ::WeaponType::Spear;
}

int32_t WeaponItem::Damage(std::optional<uint8_t> score) const {
    const int tier = Tier();
    const auto& [damage, start, slow, fast, reach] = TableOf(*this);
    float low = tier == 1 ? static_cast<float>(start) : damage * static_cast<float>(20 * tier - 20);
    if (!score) return RoundFloorToInt(low);
    float high = damage * static_cast<float>(20 * tier) - 1;
    if (tier > 1 && IsBow()) {
        low += 2;
        high += 2;
    }
    return RoundFloorToInt(low + (high - low) * *score / 100);
}

int32_t WeaponItem::GetMinDamage(GearScore scores) const { return Damage(ScoreAt(scores, 0)); }
int32_t WeaponItem::GetMaxDamage(GearScore scores) const {
    return TableOf(*this).reach[Tier() - 1] + Damage(ScoreAt(scores, 1));
}

int32_t WeaponItem::GetAttackSpeed(GearScore scores) const {
    return RoundFloorToInt(
        Scored(static_cast<float>(TableOf(*this).slow), static_cast<float>(TableOf(*this).fast), scores, 2));
}

int32_t WeaponItem::GetWizardryPower(GearScore scores) const {
    const auto power = [](int tier) { return static_cast<float>(8 * tier - 1); };
    return _isStaff ? RoundFloorToInt(Scored(power(Tier()), power(Tier() + 1), scores, 0)) : 0;
}
