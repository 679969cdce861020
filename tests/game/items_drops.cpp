/*
 * Checks which items monsters and boxes yield, mostly by rolling thousands of times and comparing
 * averages, limits or counters. The Drops fixture loads the item cache and seeds the random
 * generator, then its Kill helper pools the items of many kills through the shared
 * GameDropManager. Box tests call the manager directly, and the day's counters are read back from
 * a World that is put in use before anything is rolled.
 */
#include "engine/base/Random.h"
#include "items/GameItemFactory.h"
#include "items/drops/GameDropManager.h"
#include <gmock/gmock.h>
#include <map>

using namespace testing;

namespace {
struct Drops : Test {
    // Runs anew for every test, so each starts from the same seed whatever ran before it. The
    // drops reference is initialised before this body, so the manager instance is fetched before
    // the item cache is filled; the cache only has to be ready by the first roll.
    Drops() {
        ScriptableItem::InitCache();
        Random::Seed(7);
    }
    const GameDropManager& drops = GameDropManager::Instance();
    // What so many monsters leave.
    std::vector<GameItem> Kill(int count, int level, float multiplier, bool boss = false) {
        std::vector<GameItem> all;
        for (int i = 0; i < count; ++i)
            for (GameItem& item : drops.RollItems(level, 70, multiplier, boss)) all.push_back(std::move(item));
        return all;
    }
};
}

TEST_F(Drops, FallByTheirChances) {
    constexpr int Kills = 40'000;
    std::map<std::string, int> kinds;
    for (const GameItem& item : Kill(Kills, 10, 2)) {
        // An item counts once, under the first test that matches, so the order matters: ammunition
        // has to be asked about before equipment to keep its own share.
        ++kinds[item.IsCoins()            ? "coins"
                : item.IsClassSigilItem() ? "sigils"
                : item.IsAmmunition()     ? "ammunition"
                : item.IsEquipmentItem()  ? "equipment"
                : item.IsConsumableItem() ? "consumables"
                : item.IsRawMaterial()    ? "raw"
                : item.IsMaterial()       ? "materials"
                                          : "rest"];
        EXPECT_TRUE(!item.IsCoins() || item.amountOrDurability == 70);
        EXPECT_TRUE(!item.IsConsumableItem() || item.amountOrDurability == 2 || item.amountOrDurability == 3);
    }
    // Average number of items per kill at multiplier 2, not exclusive odds: they add up to 1.4
    // because one kill can leave several items. The 0.01 tolerance allows coins, for example,
    // between 23,600 and 24,400 heaps in 40,000 kills.
    const std::pair<const char*, double> shares[]{
        {"coins", .6},
        {"equipment", .26},
        {"sigils", .16},
        {"consumables", .16},
        {"ammunition", .1},
        {"raw", .1},
        {"materials", .02},
    };
    for (const auto& [kind, share] : shares) EXPECT_NEAR(kinds[kind] / double{Kills}, share, 0.01) << kind;
    EXPECT_EQ(Kill(1, 10, 0).size(), 0);
}

// Nobody finds a blade that only stronger monsters carry, and the weakest of its monsters carry its poorest pieces.
TEST_F(Drops, SuitTheMonster) {
    for (const int level : {1, 20, 35, 90, 185})
        for (const GameItem& item : Kill(3000, level, 4)) {
            if (item.IsCoins() || item.IsClassSigilItem() || item.IsJewel() || item.IsPet() ||
                item.IsShardMaterialItem()) {
                continue;
            }
            // Better pieces come only from monsters well above their base level. At monster level
            // 90 the two checks below accept base levels 70 to 90 for ordinary equipment, 58 to 78
            // for Unique and 45 to 65 for Epic or higher.
            const int above = item.rarity == RarityType::Unique ? 12 : item.rarity >= RarityType::Epic ? 25 : 0;
            EXPECT_LE(item.Data()->MinDropLootLevel() + (item.IsEquipmentItem() ? above : 0), level) << item.FullName();
            // Ammunition and non-equipment have only the upper limit, so strong monsters may still
            // leave low-level ones.
            if (!item.IsEquipmentItem() || item.IsAmmunition()) continue;
            EXPECT_GE(item.Data()->MinDropLootLevel() + 20 + above, level) << item.FullName();
            EXPECT_EQ(item.amountOrDurability, item.MaxDurability());
            for (const uint8_t score : item.gearScore)
                EXPECT_LE(score, item.Data()->MinDropLootLevel() == level ? 11 : 100);
        }
}

TEST_F(Drops, RichMonstersGiveEverythingAndBossesMore) {
    // Jewels and their shards are never certain. A boss leaves two of each kind until 8 lie there, then one.
    const auto sure = [](const GameItem& item) { return !item.IsJewel() && !item.IsShardMaterialItem(); };
    const auto common = Kill(1, 100, 1e9f), boss = Kill(1, 100, 1e9f, true);
    // Ten kinds are certain at this multiplier. For the boss, four of them doubled make 8, and the
    // other six left singly bring it to 14.
    EXPECT_EQ(std::ranges::count_if(common, sure), 10);
    EXPECT_EQ(std::ranges::count_if(boss, sure), 14);
    // Even a huge multiplier must not bring jewels or pets at level 11.
    EXPECT_THAT(Kill(300, 11, 1e9f),
        Each(ResultOf([](const GameItem& item) { return item.IsJewel() || item.IsPet(); }, false)));
    std::set<std::string> ids;
    // Coins are exempt because their id is empty, so two heaps would look like duplicates.
    for (const GameItem& item : boss) EXPECT_TRUE(item.IsCoins() || ids.emplace(item.id).second);
}

TEST_F(Drops, BoxesHoldWhatTheyPromise) {
    std::map<std::string, int> mystery, legendary;
    constexpr int Boxes = 20'000;
    for (int i = 0; i < Boxes; ++i) {
        const GameItem found = drops.RollMysteryBoxItem(TierType::V), great = drops.RollLegnedaryBoxItem(TierType::III);
        ++mystery[found.IsCoins() ? "coins" : found.IsJewel() ? "jewel" : "equipment"];
        ++legendary[great.IsWeaponItem() ? "weapon" : great.IsArmorItem() ? "armour" : great.IsJewel() ? "jewel" : "?"];
        EXPECT_TRUE(!found.IsCoins() || found.amountOrDurability == 8000);
        EXPECT_TRUE(great.IsJewel() || great.GetTierType() == TierType::III);
        EXPECT_FALSE(drops.RollMysteryBoxItem(TierType::I).IsEmpty());
    }
    EXPECT_NEAR(mystery["coins"] / double{Boxes}, 0.6, 0.01);
    EXPECT_NEAR(mystery["jewel"] / double{Boxes}, 0.1, 0.01);
    EXPECT_NEAR(legendary["weapon"] / double{Boxes}, 0.4, 0.01);
    EXPECT_NEAR(legendary["armour"] / double{Boxes}, 0.4, 0.01);
    EXPECT_TRUE(
        drops.RollLegnedaryBoxItem(TierType::IX).IsEmpty() || drops.RollLegnedaryBoxItem(TierType::IX).IsJewel());
}

TEST_F(Drops, AreCountedForTheDay) {
    World world(World::Role::Server, 7);
    const World::Use use(world);
    // Bound before the kills but read after them, so it must stay a reference to see the counters
    // grow.
    const DbGameStatisticData& counted = world.Of<GameStatistic>().data;
    int magic = 0, ancient = 0, pets = 0, feathers = 0, jewels = 0, shards = 0;
    for (const GameItem& item : Kill(300, 100, 1e4f)) {
        const bool equipment = item.IsGameScore() || item.IsJewelery() || item.IsWings() || item.IsTool();
        magic += equipment && item.rarity == RarityType::Magic;
        ancient += equipment && item.rarity == RarityType::Ancient;
        pets += item.IsPet();
        feathers += item.Is<FeatherItem>();
        jewels += item.IsJewel();
        shards += item.IsShardMaterialItem();
    }
    // Without this, the comparisons below could pass as zero against zero.
    EXPECT_TRUE(ancient > 0 && pets > 0 && feathers > 0 && jewels > 0 && shards > 0);
    EXPECT_EQ(std::tuple(counted.DropEqMagic, counted.DropEqAncient, counted.Pets, counted.Feathers),
        std::tuple(magic, ancient, pets, feathers));
    EXPECT_EQ(counted.JewelsMagic + counted.JewelsRare + counted.JewelsUnique + counted.JewelsEpic + counted.JewelsLife,
        jewels);
    EXPECT_EQ(counted.ShardsMagic + counted.ShardsRare + counted.ShardsUnique + counted.ShardsEpic + counted.ShardsLife,
        shards);

    int legendary = 0, mystery = 0;
    const auto isMagic = [](const GameItem& item) {
        return item.IsEquipmentItem() && item.rarity == RarityType::Magic;
    };
    for (int i = 0; i < 300; ++i) {
        legendary += isMagic(drops.RollLegnedaryBoxItem(TierType::III));
        mystery += isMagic(drops.RollMysteryBoxItem(TierType::III));
    }
    EXPECT_TRUE(legendary > 0 && mystery > 0);
    EXPECT_EQ(std::pair(counted.LegendaryBoxEqMagic, counted.MysteryBoxEqMagic), std::pair(legendary, mystery));
}

TEST_F(Drops, CoinsAreAHeapAndNothingMore) {
    // Even a heap of zero coins is not an empty item, so neither a zero amount nor a missing id
    // may be taken as emptiness.
    const GameItem none = GameItemFactory::CreateCoins(0);
    EXPECT_TRUE(none.IsCoins() && !none.IsEmpty() && none.id.empty());
}
