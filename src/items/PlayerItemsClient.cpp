/*
 * Runs on the owner's client, where it shows and sounds what the server reports and turns the
 * player's choices into commands. Items are sent by id, and the inventory is not changed here. The
 * one thing written locally is the end of the pause between two uses, so that the next tap can be
 * judged without waiting for the server.
 */
#include "engine/net/NetworkTime.h"
#include "player/PetController.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"

// What the owner's screens ask for. The server checks everything again.

void Player::TargetRpcPetPickCoins(ToOwner, int64_t amount) {
    // The text floats at the pet, so without a spawned pet there is no place for it and nothing is
    // shown.
    const PetController& pet = *Get<PetController>();
    if (pet.IsSpawned())
        ClientShowFloatingMessageWithPosition(fmt::format("+{} coins", amount), FloatingValueType::Normal, pet.Place());
}

void Player::TargetRpcAddedItemToInventoryInfo(ToOwner, const std::string& result) {
    AudioController::PlaySound("pick-up");
    GameMessageUIController::ShowMessage("You received " + result);
}

void Player::TargetRpcNotStored(ToOwner) {
    GameMessageUIController::ShowRedMessage("The server could not save that. Nothing has changed: try again");
}

void Player::ClientEquip(const GameItem& item) {
    if (!ClientOnly("ClientEquip")) return;
    const std::string id(item.id);
    // The first kind that matches decides, so the order counts for an item that is of two kinds.
    // An item of none of them sends nothing. Rings go to the left hand here, and ClientEquipRing
    // is for choosing the hand.
    if (item.IsShield()) CmdEquipShield(id);
    else if (item.IsPet()) CmdEquipPet(id);
    else if (item.IsAmmunition()) CmdEquipAmmunition(id);
    else if (item.IsOffhandItem()) CmdEquipOffhand(id);
    else if (item.IsTool()) CmdEquipTool(id);
    else if (item.IsNecklace()) CmdEquipNecklace(id);
    else if (item.IsWings()) CmdEquipWings(id);
    else if (item.IsWeaponItem()) CmdEquipWeapon(id);
    else if (item.IsClassSigilItem()) CmdEquipSigil(id);
    else if (item.IsRing()) CmdEquipLeftRing(id);
    else if (item.IsArmorItem()) CmdEquipArmor(id);
}

void Player::ClientEquipRing(const GameItem& ring, EquipmentSlotType hand) {
    if (!ClientOnly("ClientEquipRing")) return;
    if (hand == EquipmentSlotType::RightRing) CmdEquipRightRing(std::string(ring.id));
    else CmdEquipLeftRing(std::string(ring.id));
}

namespace {
void HearUse(const GameItem& item) {
    AudioController::PlaySound(
        item.IsPotion()             ? "potion"
        : item.IsCookedFishItem()   ? "eating"
        : item.IsLegendaryBoxItem() ? "chest"
                                    : "pick-up");
}
}

void Player::ClientUse(std::string_view itemId) {
    const GameItem item = GetInventoryItem(itemId);
    // The server accepts a use up to a quarter of a second early, but the client waits for the
    // full pause.
    if (!ClientOnly("ClientUse") || item.IsEmpty() || !item.CanBeUsed(*this) ||
        _usableItemCooldownEnd > NetworkTime::Time()) {
        return;
    }
    HearUse(item);
    CmdUseItem(std::string(item.id));
    // Set at once, so that a second tap is stopped before the server has answered the first.
    _usableItemCooldownEnd = NetworkTime::Time() + GameConstants::UsableItemCooldownInSeconds;
}
void Player::ClientUse(int itemHash) { ClientUse(GetInventoryItem(itemHash).id); }

void Player::ClientDrop(const GameItem& item, int amount) {
    if (!ClientOnly("ClientDrop")) return;
    // The sound comes before the server's decision, which can still be a refusal.
    AudioController::PlaySound("drop");
    CmdPlayerDrop(std::string(item.id), amount);
}
