/*
 * Lowers the durability of what a character wears: through fights, use of tools, and death. Each
 * method copies the item out of its slot, changes the copy and writes it back, because only the
 * write makes the loss last. Masteries first shrink most losses through Reduced, and Wear decides
 * whether the owner is told. Lent things whose time is over are taken out of their slots here too.
 */
#include "foundation/Rounding.h"
#include "foundation/UtcTicks.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

using enum EquipmentSlotType;

// How worn items wear. An item that has lost a point goes back into its slot, so its owner sees it at once.

namespace {
// The mastery's fraction is what is saved: at 0.25 a loss of 8 becomes 6.
float Reduced(const Player& player, float value, MasterySkillType by) {
    return value * (1 - player.MasterySkills().Fraction(by));
}
}

// Losses may be smaller than a point, so the item is stored even when its whole points are
// unchanged; otherwise small losses would never add up. A pet with less than one point is removed,
// while other things stay in their slot. That test comes first, because such a pet has usually
// changed its points as well.
void PlayerEquipment::Wear(EquipmentSlotType slot, float value) {
    GameItem item = Slot(slot);
    const int32_t before = item.amountOrDurability;
    item.DurabilityDown(value);
    const bool usedUp = item.IsPet() && item.amountOrDurability < 1;
    if (usedUp) _slots.Set(slot, GameItem::Empty());
    else if (item.amountOrDurability != before) _slots.Set(slot, item);
    else _slots.SetUnsent(slot, item);  // it only came nearer to losing one
}

// Weapon and offhand each lose the full value; it is not shared between them.
void PlayerEquipment::ServerWeaponsDurabilityDown(float targetDefense) {
    if (!ServerOnly("ServerWeaponsDurabilityDown")) return;
    const float value = Reduced(*_player, targetDefense, MasterySkillType::DurabilityReductionOne);
    if (Weapon().IsWeaponItem()) Wear(EquipmentSlotType::Weapon, value);
    if (Offhand().IsOffhandItem()) Wear(EquipmentSlotType::Offhand, value);
}

// An empty quiver takes the next stack from the inventory, all of it.
void PlayerEquipment::ServerDecreaseAmmunitionDurability() {
    if (!ServerOnly("ServerDecreaseAmmunitionDurability") || !Offhand().IsAmmunition() ||
        _player->IsInfinityArrowActive()) {
        return;
    }
    // Arrows beside a weapon that needs other ammunition, or none, are not used up.
    if (Offhand().AmmunitionType() != GetWeaponRequiredAmmunition()) return;
    GameItem ammunition = Offhand();
    ammunition.DurabilityDown(1);
    // For ammunition the number counts pieces. With 1 left, this use brings it to 0, and what the
    // inventory gives takes its place in the same write.
    if (ammunition.amountOrDurability < 1) ammunition = _player->ServerTakeAmmunition(GetWeaponRequiredAmmunition());
    _slots.Set(EquipmentSlotType::Offhand, ammunition);
}

void PlayerEquipment::ServerDecreasePetDurability() {
    if (ServerOnly("ServerDecreasePetDurability") && Pet().IsDevilPet())
        Wear(EquipmentSlotType::Pet, Reduced(*_player, 0.5f, MasterySkillType::DurabilityReductionThree));
}

void PlayerEquipment::ServerDecreaseArmorDurability(float damage) {
    if (!ServerOnly("ServerDecreaseArmorDurability")) return;
    std::vector<EquipmentSlotType> armour;
    for (const auto& [slot, item] : _slots)
        if (item.IsArmorItem()) armour.push_back(slot);
    if (!armour.empty()) {
        damage = Reduced(*_player, damage, MasterySkillType::DurabilityReductionOne);
        // One worn piece, drawn at random, bears the whole loss. The list holds slots rather than
        // items, because Wear reads the item again.
        Wear(armour[static_cast<std::size_t>(Random::Range(0, static_cast<int>(armour.size())))], damage);
    }
    // The angel wears by the share of full health: damage of 50 at 200 health costs 0.25. The
    // lower bound of 1 keeps the division from failing.
    if (Pet().PetType() == PetType::GuardianAngel)
        Wear(EquipmentSlotType::Pet, damage / static_cast<float>(std::max(_player->MaxHp(), 1)));
}

void PlayerEquipment::ServerToolDurabilityDown(EquipmentSlotType slot, float value) {
    if (!ServerOnly("ServerToolDurabilityDown")) return;
    GameItem tool = GetItem(slot);
    tool.DurabilityDown(Reduced(*_player, value, MasterySkillType::DurabilityReductionThree));
    _slots.Set(slot, tool);
}

void PlayerEquipment::ServerOnDeath() {
    if (!ServerOnly("ServerOnDeath")) return;
    // A copy, because the loop writes to the slots it would otherwise be walking through.
    const auto worn = _slots.All();
    for (auto [slot, item] : worn) {
        if (item.IsEmpty() || item.IsAmmunition()) continue;
        const int before = item.amountOrDurability;
        item.DurabilitDownOnDeath();
        if (item.IsRing() || item.IsNecklace()) {  // they have few points: fractions add up over several deaths
            // Suppose a ring has 10 points, a death takes 1 and the mastery saves a quarter. The
            // first death adds 0.75, which is no whole point, so the ring returns to 10. The
            // second makes it 1.5: one point goes, leaving 9, and 0.5 is carried on.
            item.durabilityDown += Reduced(*_player, static_cast<float>(before - item.amountOrDurability),
                MasterySkillType::DurabilityReductionTwo);
            const int lost = RoundFloorToInt(item.durabilityDown);
            item.amountOrDurability = before - lost;
            item.durabilityDown -= static_cast<float>(lost);
        }
        _slots.Set(slot, item);
    }
}

// premiumDuration is the moment of expiry in ticks, not a length, and at that very tick the item
// is already over. Player asks the same question for the inventory.
bool PlayerEquipment::IsExpired(const GameItem& item) {
    return item.IsPremiumItem() && item.premiumDuration <= UtcTicks::Now();
}

void PlayerEquipment::ServerValidatePremiumItems() {
    const auto worn = _slots.All();
    for (const auto& [slot, item] : worn)
        if (IsExpired(item)) _slots.Set(slot, GameItem::Empty());
}
