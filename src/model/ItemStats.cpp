/*
 * Derives the numbers of an item from its stored level, quality, rarity, perks, gear score and
 * durability. The combat stats start from the definition's value at the gear score, add their
 * bonuses and are scaled last by the wear factor. A method asked about a kind of item it does not
 * cover mostly answers 0, so callers need not check the kind first. The requirement methods feed
 * CanBeEquiped, and TryUse goes through CanBeUsed and CanBeUsableItemBeEquipped. Perks are read
 * from two parallel lists, perks and perksValues, where one index belongs to the same perk.
 */
#include "foundation/GameConstants.h"
#include "foundation/Rounding.h"
#include "model/AncientSets.h"
#include "model/GameItem.h"
#include "model/PerksProvider.h"

// Stats are worked out anew whenever they are asked for: base of the definition, then quality, rarity, set and level.
namespace {
using enum RarityType;

// The constant is the factor that remains when the durability check fails, not the share that is
// lost.
float Power(const GameItem& item) { return item.CheckDurability() ? 1 : GameConstants::LossPowerWithZeroDurability; }
// The sum is rounded only here, after the wear factor, so fractions in the bonuses still count
// until the end.
int32_t Worn(const GameItem& item, float stat) { return RoundFloorToInt(stat * Power(item)); }

// The first perk of an Ancient item tells its set, so the order of perks matters. Without perks
// there is no set, and front() must not be called on the empty list.
int SetBonus(const GameItem& item, EquipmentType type) {
    return item.rarity == Ancient && !item.perks.empty() ? BaseAncientSet::GetBonus(item.perks.front(), type) : 0;
}

// Picks a flat bonus by rarity: `above` for Epic and Ancient, `unique` for Unique, and nothing
// below that.
int ByRarity(const GameItem& item, int unique, int above) {
    return item.rarity >= Epic ? above : item.rarity == Unique ? unique : 0;
}

// The perk's real value is a percentage taken off: 25 turns a requirement of 140 into 105. A roll
// of 0 is what GetPerk gives for a missing perk, so the requirement then stays as it is.
float Reduced(const GameItem& item, float requirement) {
    const uint8_t roll = item.GetPerk(PerkType::ReduceRequirements);
    return roll ? (1 - PerksProvider::GetRealValue(item, PerkType::ReduceRequirements, roll) / 100) * requirement
                : requirement;
}

// Adds 5 for each quality step and perLevel for each level, and from Unique on the rarity share,
// then lets the reducing perk cut the whole sum. With base 100, quality 2, level 10 and 3 per
// level a Normal item asks for 100 + 10 + 30 = 140.
int32_t Requirement(const GameItem& item, int32_t base, float rarityModifier, int rarity, float perLevel) {
    if (base == 0) return 0;  // an item that does not need this attribute never does, at any upgrade level
    const float legendary = item.rarity >= Unique ? rarityModifier * static_cast<float>(rarity) : 0;
    const float sum =
        legendary + static_cast<float>(base) + static_cast<float>(Number(item.quality) * 5) + perLevel * item.level;
    return RoundFloorToInt(Reduced(item, sum));
}

// The tier is the index into the table; a tier beyond its end counts as 0.
int Base(const GameItem& item, std::span<const uint8_t> byTier) {
    const auto tier = static_cast<std::size_t>(item.Tier());
    return tier < byTier.size() ? byTier[tier] : 0;
}
}

// Each level up to 9 adds 3, and from then on each step adds one more than the step before: level
// 9 gives 27, 10 gives 31, 11 gives 36 and 12 gives 42. The halving is exact because one of two
// neighbouring numbers is even.
int32_t GameItem::CalculateBonusPerLevel() const {
    return level < 8 ? 3 * level : 5 * level + (level - 10) * (level - 11) / 2 - 19;
}

int32_t GameItem::GetWeaponDamage(bool isMinDamage) const {
    const auto* weapon = WeaponItem();
    if (!weapon) return 0;
    const int32_t least = weapon->GetMinDamage(gearScore);
    // The maximum starts at least one above the minimum, even where the definition gives equal
    // values. Both ends then get the same bonuses.
    const int32_t base = isMinDamage ? least : std::max(weapon->GetMaxDamage(gearScore), least + 1);
    return Worn(*this, static_cast<float>(base + Number(quality) * 4 + ByRarity(*this, 15, 30) +
                                          SetBonus(*this, EquipmentType::Weapon) + CalculateBonusPerLevel()));
}

int32_t GameItem::AttackSpeed() const {
    const auto* weapon = WeaponItem();
    return weapon ? Worn(*this, static_cast<float>(weapon->GetAttackSpeed(gearScore))) : 0;
}

int32_t GameItem::WizardryPower() const {
    const auto* weapon = WeaponItem();
    const int32_t base = weapon ? weapon->GetWizardryPower(gearScore) : 0;
    // Leaves before the bonuses, or a weapon without wizardry power would gain some from its
    // quality and level.
    if (base == 0) return 0;
    return Worn(*this, static_cast<float>(base + SetBonus(*this, EquipmentType::Weapon) + ByRarity(*this, 7, 15) +
                                          Number(quality) * 4 + CalculateBonusPerLevel()));
}

// Shared by both kinds of defence, which differ only in `base`. The item must be an armor item,
// since the definition is used without a check; both callers make sure of that.
static int32_t ArmorStat(const GameItem& item, int32_t base) {
    const auto* armor = item.ArmorItem();
    const bool shield = item.IsShield();
    // The legendary bonus is counted in halves to stay whole until the last step: Unique gets half
    // of it, Epic and Ancient all. A bonus of 15 gives a Unique item 7.5, and the fraction is
    // added before rounding.
    const int32_t whole = armor->LegendaryBonusDefense(),
                  halves = item.rarity >= Epic     ? 2 * whole
                           : item.rarity == Unique ? whole
                                                   : 0;
    // Shields grow more slowly here, by 1 for each quality step and level, where other armor gets
    // 4 for a quality step and the level curve.
    const int32_t sum = base + SetBonus(item, armor->EquipmentType()) + Number(item.quality) * (shield ? 1 : 4) +
                        (shield ? item.level : item.CalculateBonusPerLevel());
    return Worn(item, static_cast<float>(sum) + static_cast<float>(halves) / 2);
}
int32_t GameItem::Defense() const { return IsArmorItem() ? ArmorStat(*this, ArmorItem()->GetDefense(gearScore)) : 0; }
int32_t GameItem::MagicDefense() const {
    return IsArmorItem() ? ArmorStat(*this, ArmorItem()->GetMagicalDefense(gearScore)) : 0;
}

int32_t GameItem::DefenseRate() const {
    const auto* shield = As<ShieldItem>();
    if (!shield) return 0;
    // Ancient shields get no legendary bonus.
    const float legendary = shield->LegendaryDefenseRate() * (rarity == Epic ? 1 : rarity == Unique ? 0.5f : 0);
    // Unlike in ArmorStat, a shield gets the full 4 for each quality step and the whole level
    // curve here.
    return Worn(*this, static_cast<float>(Number(quality) * 4 + shield->GetDefenseRate(gearScore)) + legendary +
                           static_cast<float>(CalculateBonusPerLevel()));
}

// The result is a fraction, not a percentage. Level 10 and quality 2 add 0.04 + 0.008, and each
// rarity step adds a quarter of the gap between the plain and the legendary block chance. It is
// not rounded, so Power is applied directly instead of through Worn.
float GameItem::BlockChance() const {
    const auto* shield = As<ShieldItem>();
    if (!shield) return 0;
    return (shield->GetBlockRate(gearScore) + 0.004f * level + 0.004f * static_cast<float>(Number(quality)) +
               0.25f * static_cast<float>(Number(rarity)) * (shield->LegendaryBlockChance() - shield->BlockChance())) *
           Power(*this);
}

int32_t GameItem::StrenghtRequirement() const {
    const auto* item = EquipmentItem();
    // An Ancient item asks for no more strength than an Epic one.
    const int steps = std::min(Number(rarity), Number(Epic));
    return !item ? 0
                 : Requirement(*this, item->GetStrenghtRequired(gearScore), item->StrenghtRarityModifier(), steps,
                       item->StrenghtPerLevel());
}
// Agility and intelligence take the rarity as it is, without the cap that strength has at Epic.
int32_t GameItem::AgilityRequirement() const {
    const auto* item = EquipmentItem();
    return !item ? 0
                 : Requirement(*this, item->GetAglityRequired(gearScore), item->AgilityRarityModifier(), Number(rarity),
                       item->AgilityPerLevel());
}
int32_t GameItem::IntelligenceRequirement() const {
    const auto* item = EquipmentItem();
    return !item ? 0
                 : Requirement(*this, item->GetIntelligenceRequired(gearScore), item->IntelligenceRarityModigier(),
                       Number(rarity), item->IntelligencePerLevel());
}

// The first matching kind decides, and a kind without a rule here needs level 0. An offhand item
// of tier 3 at level 5 and quality 2 needs 50 + 20 + 10 = 80.
int32_t GameItem::LevelRequired() const {
    static constexpr uint8_t Potions[]{0, 1, 20, 40, 60, 80, 100, 120, 140},
        Offhands[]{0, 1, 25, 50, 75, 100, 125, 150, 175};
    if (const auto* wings = As<WingItem>()) return wings->GetRequiredLevel(level);
    // Of the level requirements only that of jewelery is lowered by the ReduceRequirements perk.
    if (const auto* jewelery = JeweleryItem())
        return RoundFloorToInt(Reduced(*this, static_cast<float>(jewelery->GetRequiredLevel(rarity, level))));
    if (IsClassSigilItem()) return level;
    if (IsPotion()) return Base(*this, Potions);
    if (IsOffhandItem() || IsAmmunition()) return Base(*this, Offhands) + level * 4 + Number(quality) * 5;
    return 0;
}

int32_t GameItem::AmmunitionInceaseAttackPower() const {
    return IsAmmunition() ? Number(quality) + Number(rarity) + AmmunitionItem()->InceaseAttackPower() : 0;
}
float GameItem::AmmunitionDamagePercent() const {
    return IsAmmunition()
               ? static_cast<float>(AmmunitionItem()->InceaseDamagePercent() + Number(quality) * 2 + Number(rarity) * 3)
               : 0;
}

float GameItem::GatheringSpeed() const {
    if (!IsTool()) return 0;
    return 0.5f + 0.5f * static_cast<float>(Tier()) + 0.03f * static_cast<float>(Number(quality)) +
           0.05f * static_cast<float>(Number(rarity)) + 0.02f * level;
}

// First and Second read the two modifiers of an offhand definition. What they mean depends on the
// kind, which the methods below name; an item of another kind gives 0.
template <class Kind> static float First(const GameItem& item) {
    const auto* held = item.As<Kind>();
    return held ? held->CalculateFirstModifier(item) : 0;
}
template <class Kind> static float Second(const GameItem& item) {
    const auto* held = item.As<Kind>();
    return held ? held->CalculateSecondModifier(item) : 0;
}
float GameItem::CooldownModifier() const { return First<CollarItem>(*this); }
float GameItem::AttackSpeedBonus() const { return Second<CollarItem>(*this); }
float GameItem::HealthModifier() const { return First<KeyItem>(*this); }
float GameItem::HealthRecoveryModifier() const { return Second<KeyItem>(*this); }
float GameItem::ManaModifier() const { return First<MagicBookItem>(*this); }
float GameItem::ManaRecoveryModifier() const { return Second<MagicBookItem>(*this); }
float GameItem::OffhandFatDamageBonus() const { return First<OrbItem>(*this); }
float GameItem::HealingModifier() const { return Second<OrbItem>(*this); }

// The definition holds a percentage for the wings' level; callers get a fraction.
float GameItem::GetWingdsIncreaseDamage() const {
    return IsWings() ? static_cast<float>(As<WingItem>()->GetIncreaseDamage(level)) / 100 : 0;
}
int32_t GameItem::GetWingsDefense() const { return IsWings() ? As<WingItem>()->GetDefense(level) : 0; }
int32_t GameItem::GetAbsorbDamage() const { return IsWings() ? As<WingItem>()->GetAbsorbDamage(level) : 0; }

// A missing perk gives an index equal to the size of perks and so 0, as does a perk whose value is
// absent from the shorter list.
uint8_t GameItem::GetPerk(PerkType type) const {
    const std::size_t index = std::ranges::find(perks, type) - perks.begin();
    return index < perks.size() && index < perksValues.size() ? perksValues[index] : 0;
}

// Tells a missing perk from one with roll 0, which GetPerk alone cannot do.
std::optional<float> GameItem::TryGetPerkValue(PerkType type) const {
    if (std::ranges::find(perks, type) == perks.end()) return std::nullopt;
    return PerksProvider::GetRealValue(*this, type, GetPerk(type));
}

// Level and attributes are checked for every kind; ammunition, class sigils and tools then have a
// rule of their own.
bool GameItem::CanBeEquiped(const ItemUser& player) const {
    if (!IsEquipmentItem() || player.CurrentLevel() < LevelRequired() || player.Strength() < StrenghtRequirement() ||
        player.Agility() < AgilityRequirement() || player.Intelligence() < IntelligenceRequirement()) {
        return false;
    }
    if (IsAmmunition()) return AmmunitionType() == player.GetWeaponRequiredAmmunition();
    if (IsClassSigilItem()) return ClassSigilItem()->ClassType() == player.ClassTypeValue();
    // A profession never learned counts as -1, so it fails even where the tool needs only level 0.
    if (IsTool())
        return player.ProfessionLevel(ProfessionType()).value_or(-1) >= ToolItem()->RequiredProfessionLevelToEquip();
    return true;
}

bool GameItem::CanBeUsableItemBeEquipped(const ItemUser& player) const {
    return IsUsableItm() && player.CurrentLevel() >= LevelRequired();
}
bool GameItem::CanBeUsed(const ItemUser& player) const {
    return CanBeUsableItemBeEquipped(player) && UsableItem()->CanUse(player);
}
// Repeats all checks itself, so false can mean that the use was refused or that it failed.
bool GameItem::TryUse(ItemUser& player) const { return CanBeUsed(player) && UsableItem()->TryUse(player); }
