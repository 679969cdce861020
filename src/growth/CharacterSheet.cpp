/*
 * Builds the list of titled texts that describe a character. Each value is asked of the player or
 * one of its components, formatted, and handed to one local function that appends it or drops it,
 * so the order of the calls is the order of the list. Nothing is kept between calls: a caller that
 * wants fresh values has to build the list again.
 */
#include "growth/CharacterSheet.h"
#include "fight/CombatModule.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "growth/PlayerAttributeSystem.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"

namespace {
std::string Number(float value) { return Plain(Round(value, 2)); }
std::string Percent(float value) { return Number(value) + "%"; }
std::string Share(float fraction) { return Percent(fraction * 100); }
// Rounds down, where Share keeps up to two decimals: 0.129 gives "12%" here and "12.9%" there.
std::string WholeShare(float fraction) { return fmt::format("{}%", RoundFloorToInt(fraction * 100)); }
}

std::vector<SheetValue> CharacterSheet(const Player& player) {
    using enum SheetValue::Group;
    std::vector<SheetValue> all;
    const auto add = [&](SheetValue::Group group, const char* title, auto&& value, bool shown = true) {
        if (shown) all.push_back({group, title, fmt::format("{}", value)});
    };
    const auto [least, most] = CombatModule::DamageRange(player);
    const ClassType type = player.ClassTypeValue();
    const float critical = player.CriticalDamageRate(), excellent = player.ExcellentDamageChance(),
                twice = player.DoubleDamageChance(), block = player.BlockChance(), absorbed = player.GetAbsorbDamage(),
                cooldown = player.CooldownReduction();
    add(Attack, "Damage", fmt::format("{}-{}", least, most));
    add(Attack, "Attack Speed", Number(player.AttackSpeed()));
    add(Attack, "Attack Rate", player.AttackRate());
    add(Attack, "PvP Attack Rate", player.PvpAttackRate());
    add(Attack, "Critical DMG Rate", Share(critical));
    add(Attack, "Critical Bonus DMG", player.CriticalDamageBonus(), player.CriticalDamageBonus() > 0);
    add(Attack, "Excellent DMG Rate", Share(excellent), excellent > 0);
    add(Attack, "Physical Skill DMG", fmt::format("{}%", player.GetSkillPower()),
        type == ClassType::Knight || type == ClassType::Ranger);
    // Staff power is a factor, so what it has above 1 is added in percentage points: a skill power
    // of 110 and a staff power of 1.2 give "130%".
    add(Attack, "Holy Skill DMG",
        Percent(static_cast<float>(player.GetSkillPower()) + (player.GetStaffPower(false) - 1) * 100),
        type == ClassType::Paladin);
    add(Attack, "Double Damage Chance", Share(twice), twice > 0);
    add(Attack, "Cooldown Reduction", Share(cooldown), cooldown > 0);

    add(Defence, "Physical Defense", player.GetDefense() + player.GetBuffProtectBonus());
    add(Defence, "Magic Defense", player.GetMagicDefense() + player.GetBuffProtectBonus());
    add(Defence, "Defense Rate", player.DefenseRate());
    // The rate depends on the level of the attacker. The list has none, so it shows the rate
    // against an attacker of the character's own level.
    add(Defence, "PvP Defense Rate", player.GetPvpDefenseRate(player.CurrentLevel()));
    add(Defence, "Block chance", WholeShare(block), block > 0);
    // The chance is halved before it is rounded down: 0.25 shows as "25%" above and "12%" here.
    add(Defence, "PvP block chance", WholeShare(block * 0.5f), block > 0);
    add(Defence, "Absorb Damage", WholeShare(absorbed), absorbed > 0);
    // Resistances are in percent already, unlike the fractions above, so they go through Percent
    // and not Share.
    const auto resistance = [&](const char* title, float percent) {
        add(Defence, title, Percent(percent), percent > 0);
    };
    resistance("Ignite resistance", player.IgniteResistance());
    resistance("Slow resistance", player.IceResistance());
    resistance("Poison resistance", player.PoisonResistance());
    resistance("Bleed resistance", player.BleedingResistance());
    resistance("Stun resistance", player.StunResistance());

    add(Life, "Max Hp", player.MaxHp());
    add(Life, "Max Mana", player.MaxMana());
    add(Life, "Max PP", player.MaxPP());
    add(Life, "Hp recovery", Number(player.Get<PlayerHealth>()->RecoveryRate()));
    add(Life, "Mana recovery", Number(player.Get<PlayerMana>()->RecoveryRate()));
    add(Life, "PP recovery", Number(player.Get<PlayerPreservation>()->RecoveryRate()));

    const float experience = player.Guild().GetExperienceBonus(), coins = player.GetCoinsBonus();
    // Scaled and rounded to a whole number for display: a speed of 3.5 reads as 40.
    add(Gains, "Movement speed", RoundToInt(player.GetMovementSpeed() * 1.1428572f * 10));
    add(Gains, "Bonus experience", Share(experience), experience > 0);
    add(Gains, "Bonus coins", Share(coins), coins > 0);
    return all;
}
