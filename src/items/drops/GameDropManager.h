#pragma once
#include "items/drops/DropModels.h"
#include <array>
#include <memory>

class Monster;

// An item that one monster drops besides what all drop.
struct CustomDrop {
    float rate = 0;  // a fraction
    Definition<ScriptableItem> item;
    uint8_t level = 0;  // upgrades that it has already
};
BOOST_DESCRIBE_STRUCT(CustomDrop, (), (rate, item, level))

// What dead monsters leave and what boxes hold, from the definitions that are loot. Everything
// handed out is a new item.
class GameDropManager {
public:
    static const GameDropManager& Instance();

    // The drop of one dead monster: give it to GameLootManager::CreateLoot, unless it is empty. Coins: what the monster
    // is worth; dropMultiplier: its difficulty; isPvpZone: whether its killer is open to other players.
    std::vector<GameItem> RollItems(const Monster& monster, int coins, float dropMultiplier, bool isPvpZone,
        std::span<const CustomDrop> additionalDropTable = {}) const;
    // The table alone.
    std::vector<GameItem> RollItems(int monsterLevel, int coins, float dropMultiplier, bool isBoss) const;

    // The empty item: the tier has nothing to give, and the log says so.
    GameItem RollMysteryBoxItem(TierType itemTier) const;
    GameItem RollLegnedaryBoxItem(TierType tier) const;

private:
    struct BoxItem {  // equipment comes at several upgrade levels
        const EquipmentItem* item;
        uint8_t level;
    };
    struct BoxItems {
        std::vector<BoxItem> weapons, armours, others;
    };

    GameDropManager();
    void AddToTable(const ScriptableItem& item);
    void AddItemToMysteryBox(const ScriptableItem& item);
    static GameItem Open(const BoxItem& drawn, float rarityModifier, const DropStatistics::FiveKinds& counted);

    std::vector<std::unique_ptr<GameDropModel>> _dropTable;  // the most common first
    std::array<BoxItems, 10> _boxItems;                      // by tier
    std::vector<const ScriptableItem*> _boxJewels;
};
