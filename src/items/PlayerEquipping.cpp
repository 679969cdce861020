#include "player/Player.h"
#include "player/PlayerEquipment.h"

using enum EquipmentSlotType;

namespace {
// Puts the item on if it is of that kind and the character may wear it. What was in the slot goes to the inventory, and
// so does all other equipment that the character can no longer wear. False: nothing changed.
bool Wear(Player& player, std::string_view itemId, auto kind, std::optional<EquipmentSlotType> named = {}) {
    if (player.IsDead()) return false;
    const int index = player.FindInventoryIndex(
        itemId, [&](const GameItem& item) { return std::invoke(kind, item) && item.CanBeEquiped(player); });
    if (index < 0) return false;
    const GameItem item = player.InventoryItems()[static_cast<std::size_t>(index)];
    const EquipmentSlotType slot = named ? *named : item.GetEquipmentSlot();
    const GameItem old = player.Equipment().Slot(slot);
    player._inventory.RemoveAt(index);
    player.Equipment().ServerEquip(slot, item);
    const bool discarded = old.IsTool() && old.Tier() == Number(TierType::Rookie);
    if (!old.IsEmpty() && !discarded) player._inventory.Add(old);
    player.Equipment().ServerValidateEquipment();
    return true;
}

bool FillsBothHands(const GameItem& weapon) { return weapon.IsTwoHanded() && !weapon.IsAxe(); }

void WearInOffhand(Player& player, std::string_view itemId, auto kind) {
    if (Wear(player, itemId, kind, Offhand) && FillsBothHands(player.Equipment().Weapon()))
        player.Equipment().ServerTakeOff(Weapon, true);
}
}

void Player::CmdEquipWeapon(FromOwner, const std::string& itemId) {
    if (!Wear(*this, itemId, &GameItem::IsWeaponItem, Weapon)) return;
    const GameItem& weapon = _equipment->Weapon();
    const GameItem& offhand = _equipment->Offhand();
    const bool fits =
        offhand.IsAmmunition() ? offhand.AmmunitionType() == weapon.RequiredAmunition() : !FillsBothHands(weapon);
    if (!fits) _equipment->ServerTakeOff(Offhand, true);
}

void Player::CmdEquipAmmunition(FromOwner, const std::string& itemId) {
    const GameItem& weapon = _equipment->Weapon();
    const auto fits = [type = weapon.RequiredAmunition()](const GameItem& item) {
        return item.IsAmmunition() && item.AmmunitionType() == type;
    };
    if (weapon.IsBowOrCrossbow()) Wear(*this, itemId, fits, Offhand);
}

void Player::CmdEquipShield(FromOwner, const std::string& itemId) { WearInOffhand(*this, itemId, &GameItem::IsShield); }
void Player::CmdEquipOffhand(FromOwner, const std::string& itemId) {
    WearInOffhand(*this, itemId, &GameItem::IsOffhandItem);
}
void Player::CmdEquipArmor(FromOwner, const std::string& itemId) {
    if (GetInventoryItem(itemId).IsShield()) WearInOffhand(*this, itemId, &GameItem::IsShield);
    else Wear(*this, itemId, &GameItem::IsArmorItem);
}
void Player::CmdEquipTool(FromOwner, const std::string& itemId) { Wear(*this, itemId, &GameItem::IsTool); }
void Player::CmdEquipLeftRing(FromOwner, const std::string& itemId) {
    Wear(*this, itemId, &GameItem::IsRing, LeftRing);
}
void Player::CmdEquipRightRing(FromOwner, const std::string& itemId) {
    Wear(*this, itemId, &GameItem::IsRing, RightRing);
}
void Player::CmdEquipNecklace(FromOwner, const std::string& itemId) {
    Wear(*this, itemId, &GameItem::IsNecklace, Necklacke);
}
void Player::CmdEquipSigil(FromOwner, const std::string& itemId) {
    Wear(*this, itemId, &GameItem::IsClassSigilItem, ClassSigil);
}
void Player::CmdEquipPet(FromOwner, const std::string& itemId) { Wear(*this, itemId, &GameItem::IsPet, Pet); }
void Player::CmdEquipWings(FromOwner, const std::string& itemId) { Wear(*this, itemId, &GameItem::IsWings, Wings); }
