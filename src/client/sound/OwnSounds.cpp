/*
 * Plays sounds for what happens to the player's own hero: chat messages, coins gained or spent,
 * and equipment put on or taken off. The constructor listens for the local player and for chat;
 * whenever a player appears, Follow attaches to that player's coins and equipment slots.
 */
#include "client/sound/OwnSounds.h"

#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/AudioController.h"
#include "view/ChatUIController.h"

namespace {
// The first match wins, and ArmorItem is read only once IsArmorItem has held. Anything unmatched
// gets the plain "equip".
const char* Wearing(const GameItem& item) {
    if (item.IsWings()) return "equip-wings";
    if (item.IsBowOrCrossbow()) return "equip-bow";
    if (item.IsNecklace() || item.IsRing() || item.IsPet() || item.IsClassSigilItem()) return "equip-jewel";
    if (!item.IsArmorItem()) return "equip";
    switch (item.ArmorItem()->ArmorType()) {
    case ArmorType::Cloth: return "equip-cloth";
    case ArmorType::Leather: return "equip-leather";
    default: return "equip-heavy";
    }
}
}

OwnSounds::OwnSounds(World& world) {
    world.Of<ClientLocalPlayer>().OnChange.Listen(this, [this](Player* player) {
        if (player) Follow(*player);
    });
    // Messages to everybody arrive all the time, so they make no sound.
    world.Of<ChatUIController>().OnMessage.Listen(this, [](const ChatMessage& line) {
        const Player* own = ClientLocalPlayer::Get();
        const bool isToAll = line.chatType == ChatType::Global || line.chatType == ChatType::System;
        // Lines under the player's own name and those marked "(TO)" stay silent too.
        if (own && !isToAll && line.sender != own->Nickname() && line.identifier != "(TO)")
            AudioController::PlaySound("message");
    });
}

void OwnSounds::Follow(Player& player) {
    // The player is captured by reference and must live as long as this listener can be called.
    player._coins.OnChange.Listen(this, [&player](int64_t old, int64_t now, bool) {
        // The coins that a dying hero loses make no sound.
        if (!player.IsDead()) AudioController::PlaySound(now > old ? "coins" : "purchase");
    });
    player.Equipment()._slots.OnChange.Listen(this, [](const SyncChange<EquipmentSlotType, GameItem>& change) {
        // The same item as before has only lost durability.
        if (change.operation == SyncOperation::Complete || change.old.id == change.now.id) return;
        // Swapping one item for another sounds like putting on the new one; only a slot left empty
        // gives "unequip".
        AudioController::PlaySound(change.now.IsEmpty() ? "unequip" : Wearing(change.now));
    });
}
