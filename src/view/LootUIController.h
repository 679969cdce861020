#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <vector>

class Loot;

// Opens the window with the content of the loot bags near the player.
struct LootUIController {
    static void Open(const std::vector<Loot*>& loots) { World::Current().Of<LootUIController>().OnOpen(loots); }
    static bool IsOpen() {
        const auto& isOpen = World::Current().Of<LootUIController>().isOpen;
        return isOpen && isOpen();
    }
    static void PickUpAll() { World::Current().Of<LootUIController>().OnPickUpAll(); }

    Event<std::vector<Loot*>> OnOpen;
    Event<> OnPickUpAll;
    std::function<bool()> isOpen;  // set by the window; empty without graphics
};
