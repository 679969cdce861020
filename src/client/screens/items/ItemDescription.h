#pragma once
#include "engine/base/Enums.h"
#include "model/GameItem.h"

class Player;

// The place where the player looks at the item. It decides what the item is compared with and what can be done with it.
DESCRIBED_ENUM(ItemInformationType, int32_t, Loot, Crafting, Inventory, Equipment, StorageInventory, StorageStorage,
    None, MarketInventory, MarketStorage, MarketOnSale, MarketBuy, Upgrade, UpgradeRarity, Salvage, Inspect)

// Everything that the game says about one item. The texts contain the game's own tags, see Markup().
struct ItemDescription {
    struct Fact {
        std::string text, value;
        std::string compare = {}, range = {};  // to the equipped item; worst and best possible roll
        bool unmet = false;                    // a requirement that the character does not meet, or a broken item
    };
    std::string name, kind;          // kind: such as "Rare Two-Handed Weapon"
    std::vector<std::string> marks;  // tier, quality, weight
    std::vector<Fact> facts;
    std::vector<std::string> words;  // paragraphs
    std::string hindrance;           // the first requirement that the character does not meet
};

// What a craft makes of a raw material. Of several things it is the one that needs the fewest.
struct RawUse {
    const ScriptableItem* made = nullptr;
    ProfessionType craft{};
    int amount = 0;  // how many pieces it takes
};
std::optional<RawUse> UseOf(const GameItem& raw);

// Its full name in the colour of its rarity.
std::string ColouredName(const GameItem& item);

// Without a player nothing is compared, and every requirement counts as met.
ItemDescription Describe(const GameItem& item, const Player* player, ItemInformationType type);
