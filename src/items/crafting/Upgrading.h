#pragma once
#include "engine/base/Enums.h"
#include "model/GameItem.h"

DESCRIBED_ENUM(UpgradeItemType, int32_t, Quality, Rarity, Level)

// One try to better an item: what it takes either way, and how likely it works. The server goes by
// what the window shows.
struct ItemUpgrade {
    static ItemUpgrade Of(UpgradeItemType way, const GameItem& item, const ItemUser& player);
    bool allowed = false;
    int64_t price = 0;                // coins
    std::vector<GameItem> materials;  // each names one and how many of it
    float chance = 0;
    bool falls = false;  // a failure costs a level
};

// One more roll of a perk's value.
struct PerkReroll {
    static PerkReroll Of(const GameItem& item, PerkType perk);
    static bool IsRollable(PerkType perk);  // sigils, jewelery and sets have perks that are not rolled
    bool allowed = false;                   // it can get better
    int64_t price = 0;
    RarityType jewel{};  // one of that rarity
};

// Some potions or maps of a tier become one of the next.
struct TierExchange {
    static TierExchange Of(const ScriptableItem* wanted);
    const ScriptableItem* lower = nullptr;  // what they are; none: nothing becomes that
    int64_t price = 0;
};
