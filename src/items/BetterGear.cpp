/*
 * Finds carried items that would serve a character better than what it wears. BetterGear runs
 * every inventory item through BeatsWorn and keeps the best one for each slot. BeatsWorn first
 * rules out what can't be used, then treats rings, ammunition and empty slots by rules of their
 * own, and compares the rest: armour in IsBetterArmour, other items by Worth. A weapon must also
 * pass IsAsUseful, so that more damage doesn't cost the character its skills or its shots.
 */
#include "items/BetterGear.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/ScriptableSkill.h"

namespace {
ArmorType OwnKind(ClassType type) {
    return type == ClassType::Ranger   ? ArmorType::Leather
           : type == ClassType::Wizard ? ArmorType::Cloth
                                       : ArmorType::Heavy;
}

int Worth(const Player& player, const GameItem& item) {
    // The sum ranks like the average: 10 to 14 gives 24 and beats 11 to 12 with 23.
    if (item.IsWeaponItem()) return item.MinimumDamage() + item.MaximumDamage();
    if (item.IsClassSigilItem()) {
        int worth = 0;
        for (const auto& [stat, perk] : {std::pair{StatType::Strength, PerkType::SigilStrengthBonus},
                 {StatType::Agility, PerkType::SigilAgilityBonus}, {StatType::Vitality, PerkType::SigilVitalityBonus},
                 {StatType::Intelligence, PerkType::SigilIntelligenceBonus}}) {
            // Points in Vitality or the main attribute count three times. For a Wizard, 5 Vitality
            // and 2 Agility make 5 * 3 + 2 = 17.
            const bool isNeeded = stat == StatType::Vitality || stat == MainStat(player.ClassTypeValue());
            worth += item.GetPerk(perk) * (isNeeded ? 3 : 1);
        }
        return worth;
    }
    // Other items get 0, so two of them never beat each other by worth.
    return item.IsArmorItem() ? item.Defense() + item.MagicDefense() : 0;
}

// A set of armour of the class's own kind helps the class. So such a piece wins if it defends as well, and another kind
// must be half as good again.
bool IsBetterArmour(const Player& player, const GameItem& item, const GameItem& worn) {
    const PlayerEquipment& gear = player.Equipment();
    const ArmorType kind = item.ArmorItem()->ArmorType(), old = worn.ArmorItem()->ArmorType();
    // Sets are looked at before numbers: a piece that breaks a full set loses however well it
    // defends.
    if (kind != old && gear.IsSet(old)) return false;                           // it would end what the set gives
    if (kind != old && gear.IsSet(kind, item.GetEquipmentSlot())) return true;  // it makes a set full
    const int more = Worth(player, item) - Worth(player, worn);
    const bool suits = SuitsClass(player, item), suited = SuitsClass(player, worn);
    // Suppose the worn piece is worth 20. If only the new one suits the class, 20 is enough. If
    // only the worn one does, 30 fails, as 2 * 10 is not above 20, and 31 wins. If both or neither
    // do, 21 is needed.
    return suits == suited ? more > 0 : suits ? more >= 0 : 2 * more > Worth(player, worn);
}

bool Carries(const Player& player, AmmunitionType type) {
    // A weapon that needs no ammunition passes at once.
    return type == AmmunitionType::None || std::ranges::any_of(player.InventoryItems(), [type](const GameItem& each) {
        return each.IsAmmunition() && each.AmmunitionType() == type;
    });
}

// A weapon of another kind may be better too, unless a skill of the class or what the other hand holds needs the old
// one.
bool IsAsUseful(const Player& player, const GameItem& weapon, const GameItem& worn, bool hasShots) {
    if (weapon.WeaponType() == worn.WeaponType()) return true;
    const GameItem& other = player.Equipment().Slot(EquipmentSlotType::Offhand);
    const bool needsMagic = player.ClassTypeValue() == ClassType::Wizard;  // who fights by hand may drop a found staff
    // A change between magic and other weapons is allowed only towards what the class needs: a
    // Wizard is not offered a sword for a staff, but others are offered one.
    if ((weapon.IsMagicWeapon() != worn.IsMagicWeapon() && weapon.IsMagicWeapon() != needsMagic) ||
        (weapon.RequiredAmunition() != worn.RequiredAmunition() && !hasShots &&
            !Carries(player, weapon.RequiredAmunition())) ||
        (weapon.IsTwoHanded() && !other.IsEmpty() && !other.IsAmmunition())) {
        return false;
    }
    // Each skill of the class that works with the worn kind must work with the new one. If a skill
    // lists swords and axes, an axe may replace a sword but a bow may not. Skills that don't list
    // the worn kind have no say.
    return std::ranges::all_of(ScriptableSkill::All(), [&](const ScriptableSkill* skill) {
        const auto kinds = skill->RequiredWeaponTypes;
        return skill->ClassType != player.ClassTypeValue() || std::ranges::count(kinds, worn.WeaponType()) == 0 ||
               std::ranges::count(kinds, weapon.WeaponType()) > 0;
    });
}
}  // namespace

StatType MainStat(ClassType type) {
    return type == ClassType::Ranger   ? StatType::Agility
           : type == ClassType::Wizard ? StatType::Intelligence
                                       : StatType::Strength;
}

bool SuitsClass(const Player& player, const GameItem& item) {
    const ArmorType own = OwnKind(player.ClassTypeValue());
    // Shields are judged by the class alone: they suit those whose own kind is heavy armour.
    return item.IsShield() ? own == ArmorType::Heavy : item.IsArmorItem() && item.ArmorItem()->ArmorType() == own;
}

std::string_view Praise(const Player& player, const GameItem& item) {
    const PlayerEquipment& gear = player.Equipment();
    // Asks whether the set would be full with this piece in its slot. Shields are no part of that
    // question.
    if (item.IsArmorItem() && !item.IsShield() && !gear.IsSet() &&
        gear.IsSet(item.ArmorItem()->ArmorType(), item.GetEquipmentSlot()))
        return "makes your set full";
    return SuitsClass(player, item) ? "better, suits your class" : "better";
}

bool BeatsWorn(const Player& player, const GameItem& item, bool hasShots) {
    if (!item.IsEquipmentItem() || item.IsTool() || !item.CheckDurability() || !item.CanBeEquiped(player)) return false;
    const PlayerEquipment& gear = player.Equipment();
    const GameItem &worn = gear.Slot(item.GetEquipmentSlot()), &weapon = gear.Weapon();
    if (item.JeweleryItem() && item.perks.empty()) return false;  // it does nothing
    // A ring is proposed only for a free finger; it is not compared with worn rings.
    if (item.IsRing())
        return gear.Slot(EquipmentSlotType::LeftRing).IsEmpty() || gear.Slot(EquipmentSlotType::RightRing).IsEmpty();
    if (item.IsAmmunition()) return worn.IsEmpty() && weapon.RequiredAmunition() == item.AmmunitionType();
    // A shield or an orb would put away a weapon that needs both hands, or halve an axe's speed.
    if ((item.IsShield() || item.IsOffhandItem()) && weapon.IsTwoHanded()) return false;
    // From here on there is something to compare with. An empty slot takes any item that got this
    // far, even a weapon that IsAsUseful would refuse.
    if (worn.IsEmpty()) return true;
    if (item.IsArmorItem() && worn.IsArmorItem() && !item.IsShield() && !worn.IsShield())
        return IsBetterArmour(player, item, worn);
    return Worth(player, item) > Worth(player, worn) &&
           (!item.IsWeaponItem() || IsAsUseful(player, item, worn, hasShots));
}

std::vector<const GameItem*> BetterGear(const Player& player) {
    // Being ordered by slot, the map also fixes the order of the result.
    std::map<EquipmentSlotType, const GameItem*> best;
    for (const GameItem& item : player.InventoryItems()) {
        if (!BeatsWorn(player, item)) continue;
        const GameItem*& other = best[item.GetEquipmentSlot()];
        // On equal worth the earlier item in the inventory stays. The pointers lead to the
        // inventory's entries, so they must not be kept once it changes.
        if (!other || Worth(player, item) > Worth(player, *other)) other = &item;
    }
    std::vector<const GameItem*> all;
    for (const auto& [slot, item] : best) all.push_back(item);
    return all;
}
