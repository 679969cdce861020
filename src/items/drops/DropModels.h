#pragma once
#include "items/drops/DropStatistics.h"
#include "model/GameItem.h"

// An item that a row of the drop table can give, and which monsters drop it.
struct CacheDropItem {
    const ScriptableItem* item;
    int32_t durability = 0;                              // as GameItem::CreateNew takes it
    int16_t minDropLevel = 0, maxDropLevel = INT16_MAX;  // of the monster, both included
    std::vector<PerkType> ancientPerks = {};             // the sets that a piece of equipment can belong to

    bool DropsAt(int monsterLevel, int above = 0) const {
        return minDropLevel + above <= monsterLevel && monsterLevel <= maxDropLevel + above;
    }
};

// A row of the drop table: a chance in percent, and the items of which one drops. This class draws from all items that
// fit the monster's level; the classes below override parts of that. An empty item means that nothing drops.
class GameDropModel {
public:
    explicit GameDropModel(float chance) : dropChance(chance) {}
    virtual ~GameDropModel() = default;
    virtual GameItem RollItem(int monsterLevel, int coins, float dropMultiplier) const;

    const float dropChance;
    std::vector<CacheDropItem> items;

protected:
    virtual GameItem GetItem(int monsterLevel, int coins, float dropMultiplier) const;
    virtual void SetupItem(GameItem&) const {}
};

class GameCoinsDropModel : public GameDropModel {  // all of the monster's coins
    using GameDropModel::GameDropModel;
    GameItem GetItem(int monsterLevel, int coins, float dropMultiplier) const override;
};

class GameConsumableDropModel : public GameDropModel {
    using GameDropModel::GameDropModel;
    void SetupItem(GameItem& item) const override;
};

class GameAmmunitionDropModel : public GameDropModel {
    using GameDropModel::GameDropModel;
    void SetupItem(GameItem& item) const override;
};

class GameClassSigilDropModel : public GameDropModel {
    using GameDropModel::GameDropModel;
    GameItem GetItem(int monsterLevel, int coins, float dropMultiplier) const override;
};

// High rarities need stronger monsters than the item itself: 12 levels more for Unique, 25 for Epic and Ancient.
class GameEquipmentDropModel : public GameDropModel {
    using GameDropModel::GameDropModel;
    GameItem GetItem(int monsterLevel, int coins, float dropMultiplier) const override;
    std::pair<const CacheDropItem*, RarityType> Choose(int monsterLevel, RarityType target) const;
};

// A chance that grows with the monster's level, from a first level on.
class GrowingDropModel : public GameDropModel {
public:
    GameItem RollItem(int monsterLevel, int coins, float dropMultiplier) const override;

protected:
    GrowingDropModel(int firstLevel, float lowest, float perLevel, float highest, DropStatistics::Kind counted)
        : GameDropModel(0),
          _firstLevel(firstLevel),
          _lowest(lowest),
          _perLevel(perLevel),
          _highest(highest),
          _counted(counted) {}

private:
    int _firstLevel;
    float _lowest, _perLevel, _highest;  // percent
    DropStatistics::Kind _counted;
};
struct FeatherDropModel : GrowingDropModel {
    FeatherDropModel();
};
struct PetDropModel : GrowingDropModel {
    PetDropModel();
};

class GameJewelDropModel : public GameDropModel {
public:
    enum class DropType { Magic, Rare, Unique, Epic, Life };
    GameJewelDropModel() : GameDropModel(0) {}
    GameItem RollItem(int monsterLevel, int coins, float dropMultiplier) const override;

protected:
    virtual float Chance(float chance, float multiplier) const { return std::min(multiplier * chance, 25.0f); }
    virtual bool IsOf(const CacheDropItem& jewel, DropType type) const;
    virtual const DropStatistics::FiveKinds& Counted() const { return DropStatistics::Jewels; }
};

class GameJewelShardDropModel : public GameJewelDropModel {
    float Chance(float chance, float multiplier) const override { return std::min(chance * 1.5f * multiplier, 50.0f); }
    bool IsOf(const CacheDropItem& shard, DropType type) const override;
    const DropStatistics::FiveKinds& Counted() const override { return DropStatistics::Shards; }
};
