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

// Decides what dead monsters drop and what boxes hold. All items that it returns are new ones.
class GameDropManager {
public:
    static const GameDropManager& Instance();

    // What one dead monster drops: give it to GameLootManager::CreateLoot, unless it is empty. `coins`: what the
    // monster is worth; `dropMultiplier`: how difficult it is; `isPvpZone`: whether other players can attack its
    // killer.
    std::vector<GameItem> RollItems(const Monster& monster, int coins, float dropMultiplier, bool isPvpZone,
        std::span<const CustomDrop> additionalDropTable = {}) const;
    // Rolls only the common drop table, without the monster's own drops.
    std::vector<GameItem> RollItems(int monsterLevel, int coins, float dropMultiplier, bool isBoss) const;

    // The empty item if nothing is defined for this tier; the log says so.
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
