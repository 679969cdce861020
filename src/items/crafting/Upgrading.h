#pragma once
#include "engine/base/Enums.h"
#include "model/GameItem.h"

DESCRIBED_ENUM(UpgradeItemType, int32_t, Quality, Rarity, Level)

// One try to upgrade an item: its price, which is lost also when it fails, and its chance. Both the window and the
// server read it here.
struct ItemUpgrade {
    static ItemUpgrade Of(UpgradeItemType way, const GameItem& item, const ItemUser& player);
    bool allowed = false;
    int64_t price = 0;                // coins
    std::vector<GameItem> materials;  // each stands for a material and its amount
    float chance = 0;
    bool falls = false;  // a failure costs a level
};

// One more roll of a perk's value.
struct PerkReroll {
    static PerkReroll Of(const GameItem& item, PerkType perk);
    static bool IsRollable(PerkType perk);  // sigils, jewelery and sets have perks that are not rolled
    bool allowed = false;                   // the perk has not reached its best value yet
    int64_t price = 0;
    RarityType jewel{};  // it also takes one jewel of this rarity
};

// Several potions or maps of one tier become one of the next tier.
struct TierExchange {
    static TierExchange Of(const ScriptableItem* wanted);
    const ScriptableItem* lower = nullptr;  // what is given; null: nothing can be exchanged for the wanted item
    int64_t price = 0;
};
