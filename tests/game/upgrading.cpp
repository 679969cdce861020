/*
 * Holds the upgrade commands to what ItemUpgrade, PerkReroll and the price provider announce:
 * chance, price, materials and the item that results. The tests make an item, pay in what the
 * offer names, place the item in the bag or the hand, ask on the server's player and look at the
 * item again. Coins and storage are counted afterwards, because a refused request must cost
 * nothing. The draws come from Random, which the fixture seeds, so that runs can be repeated.
 */
#include "items/crafting/Upgrading.h"
#include "items/PlayerStorage.h"
#include "model/ItemPriceProvider.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include "view/GameMessageUIController.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

namespace {
using enum EquipmentSlotType;
using enum UpgradeItemType;
// Goes first in each upgrade request: the tests call the server's player directly, with no client
// sending.
constexpr FromOwner Owner{};
constexpr int64_t Rich = 1'000'000'000'000;

// Takes the first definition with this asset name. An unknown name throws, so a misspelt one ends
// the test at once.
GameItem Make(std::string_view asset, int amount = 0) {
    for (const ScriptableItem* item : ScriptableItem::All())
        if (item->AssetName() == asset) return GameItem::CreateNew(*item, 0, amount);
    throw std::invalid_argument(std::string(asset));
}

// A strong knight between a smith and somebody who makes one of three.
struct Upgrading : testing::Test, CharacterWorld {
    Upgrading() {
        MapContent map;
        map.map = MapType::Loren;
        map.blocked = DrawnCells({"#"});
        // Ann spawns at the origin, one step from this place. Nearness counts: from {20, 0} Bob
        // gets no answer further down.
        NeutralNpcPlacement& smith = map.characters.emplace_back();
        smith.centre = {0, 1};
        smith.npcType = NeutralNpcType::MiscUpgrader;
        smith.professionType = ProfessionType::Weaponsmithing;
        world.Of<Maps>().Open(world, std::make_shared<std::vector<MapContent>>(std::vector{map}));
        // Plenty for what a weapon demands at higher levels; with too little it would leave the
        // hand, as WhatCanNoLongerBeWornComesOff shows.
        own._stats.Set(StatType::Strength, 5000);
        own._stats.Set(StatType::Agility, 5000);
        Random::Seed(1);
    }
    // The bag is emptied in both cases, so that Now, which reads its first item, cannot meet one
    // from an earlier try.
    void Hold(const GameItem& item, bool worn) {
        own._inventory.Clear();
        if (worn) own.Equipment().ServerEquip(Weapon, item);
        else own._inventory.Add(item);
    }
    GameItem Now(bool worn) const { return worn ? own.Equipment().Slot(Weapon) : own.InventoryItems().at(0); }
    // In a material the amountOrDurability is the number asked for, so a fresh item of its
    // definition is stored and the amount given apart.
    void Store(const GameItem& material, int amount) {
        own.Storage().ServerAddItem(GameItem::CreateNew(*material.Data()), amount);
    }
    // A worn item is named by its slot and a carried one by its id, so for a worn one the item
    // passed here has no effect.
    void Try(UpgradeItemType way, const GameItem& item, bool worn) {
        const std::string id(item.id);
        switch (way) {
        case Level:
            return worn ? own.ServerUpgradeEquipedItemLevel(Owner, Weapon) : own.ServerUpgradeItemLevel(Owner, id);
        case Quality:
            return worn ? own.ServerUpgradeEquipedItemQuality(Owner, Weapon)
                        : own.ServerUpgradeInventoryItemQuality(Owner, id);
        case Rarity:
            return worn ? own.CmdUpgadeEquipedItemRarity(Owner, Weapon) : own.CmdUpgradenventoryItemRarity(Owner, id);
        }
    }
    Player& own = Spawn("Ann", {}, nullptr, ClassType::Knight, 400);
    World::Use use{world};
};
}

TEST_F(Upgrading, ASureOneWorksEvenAtTheWorstDraw) {
    constexpr uint64_t Worst = 3138459;  // a seed that draws the 1 of Random::Value() first
    // A test like draw < chance fails for 1 < 1, so even a chance of 1 could miss. This seed
    // brings exactly that draw.
    Random::Seed(Worst);
    ASSERT_EQ(Random::Value(), 1);
    const auto& all = ScriptableItem::All();
    const auto sigil = std::ranges::find_if(all, [](const ScriptableItem* each) { return each->Is<ClassSigilItem>(); });
    ASSERT_NE(sigil, all.end());
    const GameItem item = GameItem::CreateNew(**sigil);
    const ItemUpgrade upgrade = ItemUpgrade::Of(Level, item, own);
    ASSERT_TRUE(upgrade.allowed && upgrade.chance == 1);
    own._coins = Rich;
    for (const GameItem& material : upgrade.materials) Store(material, material.amountOrDurability);
    Hold(item, false);
    // The assertion above used up the draw of 1; seeding again puts it in front of the upgrade.
    Random::Seed(Worst);
    Try(Level, item, false);
    EXPECT_EQ(Now(false).level, item.level + 1);
}

TEST_F(Upgrading, ThingsGetBetterAsOftenAndForAsMuchAsTheWindowSays) {
    // With 3000 tries the share of successes has a standard deviation of at most about 0.009, so
    // the 0.03 allowed below is more than three of them.
    constexpr int Tries = 3000;
    struct Case {
        UpgradeItemType way;
        int level;
        RarityType rarity;
    };
    for (const auto& [way, level, rarity] : {Case{Level, 0, RarityType::Normal}, {Level, 5, RarityType::Rare},
             {Level, 6, RarityType::Epic}, {Level, 12, RarityType::Ancient}, {Quality, 0, RarityType::Normal},
             {Rarity, 0, RarityType::Rare}, {Rarity, 3, RarityType::Magic}, {Rarity, 3, RarityType::Rare}}) {
        for (const bool worn : {false, true}) {
            SCOPED_TRACE(fmt::format("{} of +{}, rarity {}, worn {}", NameOf(way), level, NameOf(rarity), worn));
            GameItem item = Make("2.SleighSabre");
            item.level = static_cast<uint8_t>(level);
            item.rarity = rarity;
            const ItemUpgrade upgrade = ItemUpgrade::Of(way, item, own);
            ASSERT_TRUE(upgrade.allowed);
            // Level upgrades cost coins and quality ones do not. Rarity costs coins once the item
            // has levels and is at least Rare: +3 Magic is free, +3 Rare is not.
            EXPECT_EQ(upgrade.price > 0, way == Level || (way == Rarity && level > 0 && rarity >= RarityType::Rare));
            own._coins = Rich;
            // Exactly enough for all tries: storage ends up empty only if a failure uses materials
            // as a success does.
            for (const GameItem& material : upgrade.materials) Store(material, material.amountOrDurability * Tries);
            int better = 0, worse = 0;
            for (int i = 0; i < Tries; ++i) {
                Hold(item, worn);
                Try(way, item, worn);
                const GameItem now = Now(worn);
                better += now.level > item.level || now.quality > item.quality || now.rarity > item.rarity;
                worse += now.level < item.level;
            }
            EXPECT_NEAR(better / double{Tries}, upgrade.chance, 0.03);
            // From +6 on, a failure lowers the level, so each try ends either better or worse; at
            // +5 it does not.
            EXPECT_EQ(worse, way == Level && level >= 6 ? Tries - better : 0);
            EXPECT_EQ(own.Coins(), Rich - Tries * upgrade.price);
            EXPECT_TRUE(own.Storage().Slots().empty());
            // Coins remain but the materials are gone, so this request must be turned down without
            // taking the price.
            Hold(item, worn);
            Try(way, item, worn);
            EXPECT_EQ(Now(worn), item) << "nothing is left to pay with";
            EXPECT_EQ(own.Coins(), Rich - Tries * upgrade.price);
            own.Equipment().ServerEquip(Weapon, GameItem::Empty());
            Frames(1);
        }
    }
}

TEST_F(Upgrading, OnlyARefusedRarityIsAnswered) {
    auto [bob, client] = Enter("Bob", {}, ClassType::Knight, 400);
    const GameItem carried = Make("1.Mace"), worn = Make("1.ShortSword");
    bob._inventory.Add(carried);
    bob.Equipment().ServerEquip(Weapon, worn);
    // The message is emptied as it is read; otherwise silence after the next request would look
    // like the old answer.
    const auto answer = [&, &client = client](auto ask) {
        ask();
        Frames(3);
        return std::exchange(client.world.Of<GameMessageUIController>().last.text, "");
    };
    Player& asks = bob;
    const auto inBag = [&] { asks.CmdUpgradenventoryItemRarity(Owner, std::string(carried.id)); };
    const auto inHand = [&] { asks.CmdUpgadeEquipedItemRarity(Owner, Weapon); };
    Frames(3);
    using testing::AllOf, testing::HasSubstr;
    EXPECT_THAT(answer(inBag), AllOf(HasSubstr("failed"), HasSubstr(std::string(carried.Name()))));
    EXPECT_THAT(answer(inHand), AllOf(HasSubstr("failed"), HasSubstr(std::string(worn.Name()))));
    EXPECT_EQ(answer([&] { asks.ServerUpgradeEquipedItemQuality(Owner, Weapon); }), "");
    bob.Owner().SetPosition({20, 0});
    EXPECT_EQ(answer(inBag) + answer(inHand), "") << "far from the smith";
}

TEST_F(Upgrading, MaterialsComeFromBothPlacesOrFromNone) {
    GameItem sword = Make("2.SleighSabre");
    sword.level = 4;
    const ItemUpgrade upgrade = ItemUpgrade::Of(Level, sword, own);
    own._coins = upgrade.price;
    Hold(sword, false);
    for (const GameItem& material : upgrade.materials) {
        own.ServerAddItemToInventory(GameItem::CreateNew(*material.Data()), 1);
        // One short in all: if 5 were needed, 1 would be in the bag and 3 in storage.
        Store(material, material.amountOrDurability - 2);
    }
    const auto before = std::pair(own.InventoryItems(), own.Storage().Slots());
    Try(Level, sword, false);
    EXPECT_EQ(std::pair(own.InventoryItems(), own.Storage().Slots()), before);
    // Now just one coin is missing. Storage has changed since the snapshot, which is why the next
    // check compares the bag alone.
    for (const GameItem& material : upgrade.materials) Store(material, 1);
    own._coins = upgrade.price - 1;
    Try(Level, sword, false);
    EXPECT_EQ(own.InventoryItems(), before.first);
    own._coins = upgrade.price;
    Try(Level, sword, false);
    EXPECT_TRUE(own.InventoryItems().size() == 1 && own.Storage().Slots().empty() && own.Coins() == 0);
}

TEST_F(Upgrading, WhatCanNoLongerBeWornComesOff) {
    const GameItem sword = Make("2.SleighSabre");
    own._stats.Set(StatType::Agility, 0);
    own._stats.Set(StatType::Strength, 0);
    // Raises both stats together until the sword can just be worn, so that the higher demands of a
    // later level are not met.
    for (int strength = 0; !sword.CanBeEquiped(own) && strength < 5000; ++strength) {
        own._stats.Set(StatType::Strength, strength);
        own._stats.Set(StatType::Agility, strength);
    }
    Hold(sword, true);
    own._coins = Rich;
    for (const GameItem& material : ItemUpgrade::Of(Level, sword, own).materials) Store(material, 1000);
    for (int i = 0; i < 100 && !own.Equipment().Weapon().IsEmpty(); ++i) Try(Level, sword, true);
    ASSERT_EQ(own.InventoryItems().size(), 1);
    EXPECT_EQ(own.InventoryItems()[0].id, sword.id);
}

TEST_F(Upgrading, PerksAreRolledAgainForOneJewelOfTheirStep) {
    GameItem sword = Make("2.SleighSabre");
    sword.rarity = RarityType::Rare;
    sword.perks = {PerkType::Strength, PerkType::Vitality};
    // Strength at 100 has the best value and cannot be rolled again; Vitality at 10 can.
    sword.perksValues = {100, 10};
    const PerkReroll roll = PerkReroll::Of(sword, PerkType::Vitality);
    EXPECT_TRUE(roll.allowed && roll.jewel == RarityType::Rare && roll.price > 0);
    Hold(sword, false);
    own._coins = 3 * roll.price;
    const GameItem jewel = GameItem::CreateNew(ScriptableItem::GetJewel(RarityType::Rare));
    Store(jewel, 1);
    // Coins for three rolls and a jewel are at hand, so the refusals come from the perk or the
    // slot, not from the price.
    for (const PerkType perk : {PerkType::Strength, PerkType::HpFlat, static_cast<PerkType>(60000)})
        own.CmdInventoryRollPerkValue(Owner, std::string(sword.id), perk);
    own.CmdEquipmentRollPerkValue(Owner, Weapon, PerkType::Vitality);
    own.CmdEquipmentRollPerkValue(Owner, static_cast<EquipmentSlotType>(99), PerkType::Vitality);
    EXPECT_TRUE(Now(false) == sword && own.Coins() == 3 * roll.price && own.Storage().Count() == 1)
        << "the best, none of its own, none at all, not worn";
    // The second roll has coins but no jewel, so one price is taken: of three, two remain.
    for (int i = 0; i < 2; ++i) own.CmdInventoryRollPerkValue(Owner, std::string(sword.id), PerkType::Vitality);
    EXPECT_TRUE(Now(false) != sword && own.Coins() == 2 * roll.price && own.Storage().Count() == 0)
        << "once: there was one jewel";
}

TEST_F(Upgrading, ThreeBecomeOne) {
    const auto hash = [](const char* asset) { return Make(asset).hashId; };
    const auto ask = [&] {
        // All of these must be turned down: no item, a sword, the lowest tier, a tier whose
        // ingredients Ann lacks, another kind of potion. The one valid request comes last, so the
        // counts afterwards show its effect alone.
        for (const int wanted :
            {0, -1, hash("1.ShortSword"), hash("1.HealthPotion"), hash("3.HealthPotion"), hash("2.ManaPotion")}) {
            own.CmdUpgradeHealthPotionItem(Owner, wanted);
            own.CmdUpgradeMapItem(Owner, wanted);
        }
        own.CmdUpgradeManaPotionItem(Owner, hash("2.HealthPotion"));
        own.CmdUpgradeHealthPotionItem(Owner, hash("2.HealthPotion"));
    };
    const int64_t price = ItemPriceProvider::GetPotionUpgradePrice(TierType::II);
    own._coins = price;
    own.ServerAddItemToInventory(Make("1.HealthPotion"), 2);
    ask();
    EXPECT_TRUE(own.CountInventoryItems(hash("1.HealthPotion")) == 2 && own.Coins() == price);
    own.ServerAddItemToInventory(Make("1.HealthPotion"), 2);
    own._coins = price - 1;
    ask();
    EXPECT_TRUE(own.CountInventoryItems(hash("1.HealthPotion")) == 4 && own.Coins() == price - 1);
    own._coins = price;
    ask();
    EXPECT_TRUE(own.CountInventoryItems(hash("1.HealthPotion")) == 1 &&
                own.CountInventoryItems(hash("2.HealthPotion")) == 1 && own.Coins() == 0);
    own.ServerAddItemToInventory(Make("1.DimensionMap"), 3);
    // Her coins are at 0 by now, so three maps become one without a price.
    own.CmdUpgradeMapItem(Owner, hash("2.DimensionMap"));
    EXPECT_TRUE(
        own.CountInventoryItems(hash("1.DimensionMap")) == 0 && own.CountInventoryItems(hash("2.DimensionMap")) == 1);
}
