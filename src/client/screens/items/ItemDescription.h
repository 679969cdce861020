#pragma once
#include "engine/base/Enums.h"
#include "model/GameItem.h"

class Player;

// Where an item is looked at: it decides what is compared, and what one may do with it.
DESCRIBED_ENUM(ItemInformationType, int32_t, Loot, Crafting, Inventory, Equipment, StorageInventory, StorageStorage,
    None, MarketInventory, MarketStorage, MarketOnSale, MarketBuy, Upgrade, UpgradeRarity, Salvage, Inspect)

// All that the game says about one item. Texts carry its own tags.
struct ItemDescription {
    struct Fact {
        std::string text, value;
        std::string compare = {}, range = {};  // with what is worn; from the worst roll to the best
        bool unmet = false;                    // a requirement that the character falls short of, or a broken item
    };
    std::string name, kind;          // "Rare Two-Handed Weapon"
    std::vector<std::string> marks;  // tier, quality, weight
    std::vector<Fact> facts;
    std::vector<std::string> words;  // paragraphs
};

// `player` may be none: then nothing is compared, and every requirement counts as met.
ItemDescription Describe(const GameItem& item, const Player* player, ItemInformationType type);
