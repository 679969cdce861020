/*
 * Rolls one row of the drop table for one dead monster. In the plain path RollItem decides by
 * chance whether the row gives anything, GetItem draws one of the items that fit, and SetupItem
 * adjusts the new item; subclasses replace single steps, and jewels and shards replace the whole
 * roll. The rolls are const and keep nothing between calls: they read the item list that
 * GameDropManager filled before and add to the counters in DropStatistics.
 */
#include "items/drops/DropModels.h"
#include "engine/base/Random.h"
#include "foundation/GameConstants.h"
#include "foundation/Rounding.h"
#include "items/GameItemFactory.h"
#include "model/PerksProvider.h"

using enum RarityType;

namespace {
// Draws one of the items that fit, all equally likely; null if none fits.
template <class Fits> const CacheDropItem* Draw(const std::vector<CacheDropItem>& items, Fits&& fits) {
    // The first pass counts the items that fit, the second walks to the drawn one. With three that
    // fit, a left of 1 skips the first and returns the second.
    int left = Random::Range(0, static_cast<int>(std::ranges::count_if(items, fits)));
    for (const CacheDropItem& each : items)
        if (fits(each) && left-- == 0) return &each;
    return nullptr;
}

// The third argument is an amount for stackable items and a durability for others, so a stackable
// item starts as a single piece.
GameItem One(const CacheDropItem& of) {
    return GameItem::CreateNew(*of.item, 0, of.item->IsStackable() ? 1 : of.durability);
}
}

GameItem GameDropModel::RollItem(int monsterLevel, int coins, float dropMultiplier) const {
    // The chance is in percent and Value a fraction: 13 with a multiplier of 2 gives 0.26.
    return Random::Value() <= dropChance / 100 * dropMultiplier
               ? GetItem(monsterLevel, coins, dropMultiplier)
               : GameItem::Empty();
}

GameItem GameDropModel::GetItem(int monsterLevel, int, float) const {
    const CacheDropItem* drawn = Draw(items, [&](const CacheDropItem& each) { return each.DropsAt(monsterLevel); });
    if (!drawn) return GameItem::Empty();
    GameItem item = One(*drawn);
    SetupItem(item);
    return item;
}

GameItem GameCoinsDropModel::GetItem(int, int coins, float) const { return GameItemFactory::CreateCoins(coins); }
void GameConsumableDropModel::SetupItem(GameItem& item) const { item.amountOrDurability = Random::Range(2, 4); }
void GameAmmunitionDropModel::SetupItem(GameItem& item) const { item.quality = CraftableItem::RollQuality(1); }

GameItem GameClassSigilDropModel::GetItem(int monsterLevel, int, float) const {
    // Every sigil can be drawn; the monster's level only bounds the result. Level 50 passes 20 and
    // 50, level 10 passes 1 and 10.
    const CacheDropItem* sigil = Draw(items, [](const CacheDropItem&) { return true; });
    return sigil
               ? sigil->item->As<ClassSigilItem>()->CreateRandomSigilitem(std::max(monsterLevel - 30, 1), monsterLevel)
               : GameItem::Empty();
}

// If no item of the target rarity fits the monster, the next lower rarity is tried.
std::pair<const CacheDropItem*, RarityType> GameEquipmentDropModel::Choose(int monsterLevel, RarityType target) const {
    // The shift moves both ends of the level range. An item for levels 40 to 60 can be Unique from
    // 52 to 72 and Epic from 65 to 85.
    const auto draw = [&](int above, bool ancient = false) {
        return Draw(items, [&](const CacheDropItem& each) {
            return each.DropsAt(monsterLevel, above) && (!ancient || !each.ancientPerks.empty());
        });
    };
    const CacheDropItem* found = nullptr;
    if (target == Ancient && (found = draw(25, true))) return {found, Ancient};
    if (target >= Epic && (found = draw(25))) return {found, Epic};
    if (target >= Unique && (found = draw(12))) return {found, Unique};
    // Normal and Magic stay as rolled, and a higher target that found nothing ends as Rare. The
    // item can be null here; GetItem then gives nothing.
    return {draw(0), std::min(target, Rare)};
}

GameItem GameEquipmentDropModel::GetItem(int monsterLevel, int, float dropMultiplier) const {
    const auto [sort, rarity] = Choose(monsterLevel, CraftableItem::RollRarity(dropMultiplier));
    if (!sort) return GameItem::Empty();
    const auto& definition = *sort->item->As<EquipmentItem>();
    DropStatistics::Count(DropStatistics::Dropped, rarity);
    GameItem item = One(*sort);
    item.quality = CraftableItem::RollQuality(dropMultiplier);
    item.rarity = rarity;
    if (rarity == Ancient) {
        // There is a perk to draw, because Choose returns Ancient only with a non-empty
        // ancientPerks.
        item.perks = {*Random::Element(sort->ancientPerks)};
        item.perksValues = {static_cast<uint8_t>(Random::Range(5, 11))};
    } else if (rarity != Normal || item.IsJewelery()) {
        // Jewellery gets perks even when it is Normal; other Normal pieces have none rolled.
        auto rolled = PerksProvider::RollPerks(definition, rarity);
        item.perks = rolled.perks;
        item.perksValues = rolled.perksValues;
    }
    if (item.IsGameScore()) {  // the weakest monsters that drop an item drop its poorest pieces
        const auto levels = static_cast<float>(sort->maxDropLevel - sort->minDropLevel);
        // With the 20 levels that AddToTable gives equipment, a monster at the lowest level yields
        // 100 / 20 * 2 + 1 = 11, one ten levels higher 61. From 18 levels up it is 101, which is
        // why each score is capped at 100 below.
        const float most =
            std::min(100 / levels * static_cast<float>(monsterLevel - sort->minDropLevel + 2), 100.0f) + 1;
        item.gearScore.clear();
        for (int i = 0; i < definition.GameScoresCount(); ++i)
            item.gearScore.push_back(std::min<uint8_t>(RoundToByte(Random::Range(0.0f, most)), 100));
    }
    return item;
}

GameItem GrowingDropModel::RollItem(int monsterLevel, int coins, float dropMultiplier) const {
    if (monsterLevel < _firstLevel) return GameItem::Empty();
    // The cap comes before the multiplier, so the product can exceed _highest. Feathers have 0.01
    // percent at level 70, 0.03 at 95 and 0.05 from 120 on.
    const float chance = std::min(_highest, _lowest + _perLevel * static_cast<float>(monsterLevel - _firstLevel));
    GameItem item = Random::Value() * 100 <= chance * dropMultiplier
                        ? GetItem(monsterLevel, coins, dropMultiplier)
                        : GameItem::Empty();
    if (!item.IsEmpty()) DropStatistics::Count(_counted);
    return item;
}
FeatherDropModel::FeatherDropModel()
    : GrowingDropModel(70, 0.01f, (0.05f - 0.01f) / 50, 0.05f, &DbGameStatisticData::Feathers) {}
// One step is already added at level 21, so the chance is 0.01 + 0.00075 * (level - 20) percent:
// 0.1 at level 140.
PetDropModel::PetDropModel()
    : GrowingDropModel(21, 0.01f + (0.1f - 0.01f) / 120, (0.1f - 0.01f) / 120, 100, &DbGameStatisticData::Pets) {}

// The rarest kind is tried first, and each try raises the chance of the next.
GameItem GameJewelDropModel::RollItem(int monsterLevel, int, float dropMultiplier) const {
    using enum DropType;
    struct Kind {
        DropType type;
        float chance;
        int firstLevel;
    };
    const auto chance = [](RarityType rarity) {
        return std::ranges::find(GameConstants::RarityChances, rarity, &std::pair<RarityType, float>::first)->second;
    };
    static const std::array kinds{Kind{Life, 0.009f, 72}, Kind{DropType::Epic, chance(RarityType::Epic), 30},
        Kind{DropType::Unique, chance(RarityType::Unique), 25}, Kind{DropType::Rare, chance(RarityType::Rare), 12},
        Kind{DropType::Magic, chance(RarityType::Magic), 12}};
    for (const Kind& kind : kinds) {
        if (monsterLevel < kind.firstLevel) continue;
        // The bonus adds up over the kinds. At level 72 with a multiplier of 1, Life is tried with
        // 1, Epic with 1.42 and Unique with 1.89. A kind skipped for its first level adds nothing.
        dropMultiplier += static_cast<float>(monsterLevel - kind.firstLevel) / 100;
        if (Random::Value() * 100 >= Chance(kind.chance, dropMultiplier)) continue;
        // The jewel's own level range is not asked; firstLevel alone decides. If the row has none
        // of this kind, the next kind is tried.
        const CacheDropItem* drawn = Draw(items, [&](const CacheDropItem& each) { return IsOf(each, kind.type); });
        if (!drawn) continue;
        DropStatistics::Count(Counted().at(static_cast<std::size_t>(kind.type)));
        return One(*drawn);
    }
    return GameItem::Empty();
}

// The quality jewel counts as an Epic one too.
bool GameJewelDropModel::IsOf(const CacheDropItem& jewel, DropType type) const {
    if (jewel.item->Is<QualityJewelItem>()) return type == DropType::Life || type == DropType::Epic;
    const auto* rarity = jewel.item->As<RarityJewelItem>();
    // RarityType has Normal before Magic, so the numbers differ by one. Life has no rarity of its
    // own and is ruled out first.
    return rarity && type != DropType::Life && Number(rarity->RarityType()) == static_cast<int>(type) + 1;
}

bool GameJewelShardDropModel::IsOf(const CacheDropItem& shard, DropType type) const {
    using enum ShardMaterialType;
    // Indexed by DropType, so the order must follow Magic, Rare, Unique, Epic, Life.
    constexpr std::array ofType{Bless, Chaos, Soul, Creation, Life};
    return shard.item->As<ShardMaterialItem>()->ShardMaterialType() == ofType[static_cast<std::size_t>(type)];
}
