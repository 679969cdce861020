#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "social/chat/PlayerChat.h"

using enum EquipmentSlotType;

namespace {
// Whether a weapon and what the other hand holds can be worn together.
bool GoTogether(const GameItem& weapon, const GameItem& offhand) {
    if (offhand.IsAmmunition()) return offhand.AmmunitionType() == weapon.RequiredAmunition();
    return offhand.IsEmpty() || !weapon.IsTwoHanded() || weapon.IsAxe();
}

// Puts the item on if it is of that kind and the character may wear it. What was in the slot goes to the inventory, and
// so does all other equipment that the character can no longer wear. If the item itself could not stay on, nothing
// changes, and the player is told.
void Wear(Player& player, std::string_view itemId, auto kind, std::optional<EquipmentSlotType> named = {}) {
    if (player.IsDead()) return;
    const int index = player.FindInventoryIndex(
        itemId, [&](const GameItem& item) { return std::invoke(kind, item) && item.CanBeEquiped(player); });
    if (index < 0) return;
    PlayerEquipment& worn = player.Equipment();
    const GameItem item = player.InventoryItems()[static_cast<std::size_t>(index)];
    const EquipmentSlotType slot = named ? *named : item.GetEquipmentSlot();
    std::optional<EquipmentSlotType> otherHand;  // that has to be emptied
    if (slot == Weapon && !GoTogether(item, worn.Offhand())) otherHand = Offhand;
    if (slot == Offhand && !GoTogether(worn.Weapon(), item)) otherHand = Weapon;
    if (!worn.ServerWouldStay(slot, item, otherHand))
        return player.Get<PlayerChat>()->TargetMsgRefusal("You could not wear it without what it replaces");
    const GameItem old = worn.Slot(slot);
    player._inventory.RemoveAt(index);
    worn.ServerEquip(slot, item);
    const bool discarded = old.IsTool() && old.Tier() == Number(TierType::Rookie);
    if (!old.IsEmpty() && !discarded) player._inventory.Add(old);
    if (otherHand) worn.ServerTakeOff(*otherHand, true);
    worn.ServerValidateEquipment();
}
}

void Player::CmdEquipWeapon(FromOwner, const std::string& itemId) {
    Wear(*this, itemId, &GameItem::IsWeaponItem, Weapon);
}

void Player::CmdEquipAmmunition(FromOwner, const std::string& itemId) {
    const GameItem& weapon = _equipment->Weapon();
    const auto fits = [type = weapon.RequiredAmunition()](const GameItem& item) {
        return item.IsAmmunition() && item.AmmunitionType() == type;
    };
    if (weapon.IsBowOrCrossbow()) Wear(*this, itemId, fits, Offhand);
}

void Player::CmdEquipShield(FromOwner, const std::string& itemId) { Wear(*this, itemId, &GameItem::IsShield, Offhand); }
void Player::CmdEquipOffhand(FromOwner, const std::string& itemId) {
    Wear(*this, itemId, &GameItem::IsOffhandItem, Offhand);
}
void Player::CmdEquipArmor(FromOwner, const std::string& itemId) { Wear(*this, itemId, &GameItem::IsArmorItem); }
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
