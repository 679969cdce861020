/*
 * Turns a perk into the words that players read. One table holds up to three texts for a perk, and
 * TextsOf looks up the row for the functions at the end. GetDisplayName puts a value into the
 * row's line, GetDropdownDisplayName gives a name without a value, and GetJeweleryPrefixName gives
 * the word before a jewel's name. A perk without a row gets an empty row instead of an error, so
 * the three need no check of their own.
 */
#include "foundation/Texts.h"
#include "model/PerksProvider.h"
#include <algorithm>

namespace {
using P = PerkType;

// One row of the table. The views point at string literals, which live as long as the program, so
// a view taken from a row may be handed out freely.
struct PerkText {
    PerkType perk;
    std::string_view line;  // {0} is the value
    // Both may be left out of a row: an empty dropdown makes GetDropdownDisplayName fall back on
    // the enum's own name, and an empty jewel means that the perk gives no prefix. The rows with a
    // jewel word are the ones that IsJeweleryPerk accepts.
    std::string_view dropdown = {}, jewel = {};
};

// Rows are found by their perk, so their order is free, but of two rows for one perk only the
// first would be seen. Lines may repeat: DamageDecrease and DamageDecreaseLegendary read the same,
// so a text does not lead back to one perk. Plus and percent signs are part of the line, not of
// the value.
constexpr PerkText Texts[]{
    {P::GatheringYield, "Double gathering chance {0}%", "Double gathering chance"},
    {P::GatheringSpeed, "Gathering speed +{0}%", "Gathering speed"},
    {P::GatheringExperience, "Bonus gathering experience +{0}%", "Bonus gathering experience"},
    {P::GatheringLuck, "Increase gathering chance +{0}%", "Increase gathering chance"},
    {P::CraftingRarity, "Increase crafting rarity chance +{0}%", "Increase crafting rarity chance"},
    {P::GatheringLessDurabilityLoss, "Lower durability loss by {0}%", "Lower durability loss"},
    {P::InventoryWeight, "Increase inventory weight by {0}", "Increase inventory weight"},
    {P::LessOverweightWeight, "Decrease overweight slow by {0}%", "Decrease overweight slow"},
    {P::SigilAgilityBonus, "Agility +{0}", "Agility"},
    {P::SigilStrengthBonus, "Strength +{0}", "Strength"},
    {P::SigilVitalityBonus, "Vitality +{0}", "Vitality"},
    {P::SigilIntelligenceBonus, "Intelligence +{0}", "Intelligence"},
    {P::Strength, "Strength +{0}", "Strength"},
    {P::Agility, "Agility +{0}", "Agility"},
    {P::Vitality, "Vitality +{0}", "Vitality"},
    {P::Intelligence, "Intelligence +{0}", "Intelligence"},
    {P::AllAttributes, "All attributes +{0}", "All Attributes"},
    {P::HpFlat, "Hp +{0}", "Hp"},
    {P::ManaFlat, "Mana +{0}", "Mana"},
    {P::MinDamage, "Min. DMG increase +{0}", "Min. DMG increase"},
    {P::MaxDamage, "Max. DMG increase +{0}", "Max. DMG increase"},
    {P::AttackDamage, "DMG increase (Min, Max) +{0}", "DMG increase (Min, Max)"},
    {P::CriticalDamage, "Increase Critical DMG +{0}", "Critical DMG increase"},
    {P::SkillDamage, "Skill attack increase +{0}", "Skill attack increase"},
    {P::IgnoreSd, "PP bypass rate increase (PVP) +{0}%", "PP bypass rate increase"},
    {P::MagicDamage, "Magic DMG increase +{0}", "Magic DMG increase"},
    {P::PhysicalDefense, "Physical Defense increase +{0}", "Physical Defense"},
    {P::DamageDecrease, "Decrease Damage +{0}%", "Damage Decrease"},
    {P::HpRecovery, "Hp regen increase +{0}%", "Hp regen increase"},
    {P::ManaRecovery, "Mana regen increase +{0}%", "Mana regen increase"},
    {P::CriticalChance, "Increase Critical DMG Chance +{0}%", "Critical Chance"},
    {P::MagicDefense, "Magic Defense increase +{0}", "Magic Defense"},
    {P::ReduceRequirements, "Reduce item requirements by {0}%", "Reduce Requirements"},
    {P::HpPercent, "Max. HP increase +{0}%", "Max. HP increase"},
    {P::ManaPercent, "Max. Mana increase +{0}%", "Max. Mana increase"},
    {P::DefenseRate, "Defense success rate increase +{0}%", "Defense success rate"},
    {P::DamageDecreaseLegendary, "Decrease Damage +{0}%", "Decrease Damage"},
    {P::ReflectDamage, "Reflect Damage +{0}%", "Reflect Damage"},
    {P::IncreaseZenDrop, "Coins dropped from monsters +{0}%", "Coins dropped from monsters"},
    {P::ExcellentDamageChance, "Excellent DMG Chance +{0}%", "Excellent DMG Chance"},
    {P::DamagePerLevel, "DMG +{0} per 20 levels", "DMG per 20 levels"},
    {P::PhysicArmorPerLevel, "Physical DEF +{0} per 20 levels", "Physical DEF per 20 levels"},
    {P::DamagePercent, "Normal/Magic DMG +{0}%", "Normal/Magic DMG %"},
    {P::AttackSpeed, "Attack Speed +{0}", "Attack Speed"},
    {P::HpPerKill, "Restore {0}% of HP per monster killed", "HP per monster killed"},
    {P::ManaPerKill, "Restore {0}% of Mana per monster killed", "Mana per monster killed"},
    {P::IgnoreDefense, "Ignore enemy Defense {0}%", "Ignore Defense"},
    {P::MagicArmorPerLevel, "Magic DEF +{0} per 20 levels", "Magic DEF per 20 levels"},
    {P::IgniteResitance, "Burn resistance +{0}", "Ignite resistance", "Ruby"},
    {P::SlowResistance, "Slow resistance +{0}", "Slow resistance", "Crystal"},
    {P::PoisonResistance, "Poison resistance +{0}", "Poison resistance", "Jade"},
    {P::BleedResistance, "Bleeding resistance +{0}", "Bleeding resistance", "Pearl"},
    {P::JeweleryDamage, "Normal/Magic DMG +{0}", "Normal/Magic", "Brutal"},
    {P::JeweleryDefense, "Defense +{0}", "Defense", "Strong"},
    {P::JeweleryAttackSpeed, "Base Attack Speed +{0}%", "Attack speed", "Speed"},
    {P::JeweleryHpRecovery, "Auto Hp Recovery +{0}%", "Hp recovery", "Harmony"},
    {P::JeweleryManaRecovery, "Auto Mana Recovery +{0}%", "Mana recovery", "Balance"},
    {P::StunResistance, "Stun resistance +{0}", "Stun resistance", "Rock"},
    {P::JeweleryMaxHp, "Max Hp +{0}%", "Max Hp", "Lion"},
    {P::JeweleryMaxMana, "Max Mana +{0}%", "Max Mana", "Raven"},
    {P::JeweleryCriticalChance, "Increase Critical DMG chance +{0}%", "Critical Chance", "Knight"},
    {P::JeweleryDoubleDamageChance, "Double DMG chance +{0}%", "Double DMG Chance", "Ruthless"},
    {P::JeweleryExcellentDamageChance, "Excellent DMG chance +{0}%", "Excellent DMG Chance", "Deadly"},
    {P::DefensePercentWhenShieldIsEquipped, "Defense when using shield +{0}%"},
    {P::DoubleDamageChance, "Excellent DMG Chance +{0}%"},
    {P::MagicDamagePercent, "Magic DMG +{0}%"},
    {P::BonusPerk, "BONUS PERK"},
};

// Walks the table from the start and never fails: a perk without a row, such as AttackRate or one
// of the ancient sets, yields the empty row.
const PerkText& TextsOf(PerkType perk) {
    // Static because a reference to it is returned and must outlive the call.
    static constexpr PerkText Nothing{P::None, ""};
    const auto found = std::ranges::find(Texts, perk, &PerkText::perk);
    return found == std::end(Texts) ? Nothing : *found;
}
}

std::string PerksProvider::GetDisplayName(PerkType perk, float value, std::string_view color) {
    // True for an empty colour and also for one made of spaces only, as the search finds no other
    // character in either; a tag with no colour name in it is thus never written.
    const bool blank = color.find_first_not_of(' ') == color.npos;
    // The tag wraps the value alone. In a line such as Max Hp +{0}% the plus and the percent sign
    // stay outside it and keep the colour of the surrounding text.
    return Fill(TextsOf(perk).line, blank ? Plain(value) : fmt::format("<color={}>{}</color>", color, Plain(value)));
}

std::string PerksProvider::GetDropdownDisplayName(PerkType perk) {
    const auto name = TextsOf(perk).dropdown;
    // Rows without a dropdown text, such as MagicDamagePercent, and perks without a row both end
    // up with the enum name, so a filter entry is not blank for a known perk.
    return name.empty() ? TextOf(perk) : std::string(name);
}

// The view stays valid after the call, since it refers to a literal in the table and not to a
// temporary string.
std::string_view PerksProvider::GetJeweleryPrefixName(PerkType perk) { return TextsOf(perk).jewel; }
