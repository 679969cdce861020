/*
 * Dresses a player by the first weapon type that the skill names, then refills the mana and writes
 * the skill straight into the player's lists of known and equipped skills.
 */
#pragma once
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "support/Characters.h"

// Gives a character on the server what a skill asks for: the weapon, arrows or a shield, mana, and the skill itself
// on a place of its bar.
inline void Arm(Player& player, const ScriptableSkill& skill, uint8_t slot = 0, int level = 5) {
    const auto wear = [&](EquipmentSlotType where, const char* name) {
        player.Equipment().ServerEquip(where,
            GameItemFactory::CreateStartingWeapon(
                ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(name))));
    };
    // Only the first of several types counts; a skill that names none gets the sword of the
    // default case.
    const WeaponType weapon = skill.RequiredWeaponTypes.empty() ? WeaponType::None : skill.RequiredWeaponTypes.front();
    switch (weapon) {
    case WeaponType::Bow:
        wear(EquipmentSlotType::Weapon, "1.ShortBow");
        wear(EquipmentSlotType::Offhand, "1.WoodenArrows");
        break;
    case WeaponType::Staff: wear(EquipmentSlotType::Weapon, "1.WoodenStaff"); break;
    case WeaponType::Mace: wear(EquipmentSlotType::Weapon, "1.Mace"); break;
    default: wear(EquipmentSlotType::Weapon, "1.ShortSword"); break;
    }
    if (skill.RequiresShield) wear(EquipmentSlotType::Offhand, "1.BarrelLid");
    player.EquipmentChanged();
    player._stats.Set(StatType::Intelligence, 500);
    player.Get<PlayerMana>()->ServerReset();
    auto& own = *player.Get<PlayerSkills>();
    // Empty lists are loaded only while place 0 is missing from the bar, so once it is there,
    // arming another slot keeps the skills set before.
    if (!own._equipedSkills.Contains(0)) own.ServerLoad({}, {});
    // With level 5 and a MaxLevel of 3 the skill gets level 3.
    own._skills.Set(skill.SkillType, {static_cast<uint16_t>(std::min(level, skill.MaxLevel)), skill.SkillType});
    own._equipedSkills.Set(slot, {skill.SkillType});
}
