/*
 * Tests the craftsman's windows for upgrading, enchanting, selling, salvaging, repairing and
 * combining. Things are put straight into the server's inventory, equipment or storage, then Enter
 * waits until the client knows of the inventory and opens the menu. From there all goes by taps,
 * and the results are read from the window's panel and the server's character. Coins are compared
 * to the exact sum, so a test has to account for everything that costs or earns.
 */
#include "client/InTown.h"
#include "client/screens/crafting/RepairItemPanel.h"
#include "client/screens/crafting/SalvageItemPanel.h"
#include "client/screens/crafting/SellItemPanel.h"
#include "client/screens/crafting/UIUpgradeMiscPanel.h"
#include "client/screens/crafting/UpgradeItemPanel.h"
#include "items/PlayerStorage.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"
#include <gmock/gmock.h>

// What a craftsman does to things that are there already, by taps.

namespace {
// Finds a thing by its asset name and throws on an unknown one, so a misspelt name fails at once.
// Perks and rolls belong together by position: Strength and Vitality with 40 and 10 give Strength
// the 40.
GameItem Make(std::string_view asset, RarityType rarity = {}, std::initializer_list<PerkType> perks = {},
    std::initializer_list<uint8_t> rolls = {}) {
    for (const ScriptableItem* item : ScriptableItem::All())
        if (item->AssetName() == asset)
            return GameItem::CreateNew(*item, 0, 0, {}, rarity, std::vector(perks), std::vector(rolls));
    throw std::invalid_argument(std::string(asset));
}

struct AtTheCraftsman : InTown {
    explicit AtTheCraftsman(const char* craft = "Weaponsmithing") : InTown(craft, 60) {
        const World::Use use(world);
        // Strong and agile enough that wearing a thing is no obstacle, unless a test lowers this
        // again.
        character->_stats.Set(StatType::Strength, 500);
        character->_stats.Set(StatType::Agility, 500);
        character->ServerAddCoins(1'000'000);
    }
    void Give(const GameItem& item, int amount = 1) {
        const World::Use use(world);
        character->ServerAddItemToInventory(item, amount);
    }
    void Wear(const GameItem& item) {
        const World::Use use(world);
        character->Equipment().ServerEquip(item.GetEquipmentSlot(), item);
    }
    // His menu, and one of its windows.
    void Enter(const char* service) {
        const std::size_t things = character->InventoryItems().size();
        ASSERT_TRUE(player.Until([&] {
            const Player* copy = client.Copy<Player>(*character);
            return copy && copy->InventoryItems().size() == things && copy->Coins() > 0;
        }));
        AskThePersonBehind();
        if (service) player.Tap(service);
    }
    // Inside this template Window is the screen asked for, not the client's window of that name.
    template <class Window> Window& Screen() { return window.screens.Get<Window>(); }
};
struct AtTheMender : AtTheCraftsman {
    AtTheMender() : AtTheCraftsman("Misc") {}
};
}

TEST_F(AtTheCraftsman, AThingGetsBetterTapByTap) {
    const GameItem sword = Make("2.SleighSabre", RarityType::Rare, {PerkType::Strength, PerkType::Vitality}, {40, 10});
    Wear(sword);
    Give(Make("1.Mace"));
    // Fifty of each material, so that the upgrade never fails for want of them.
    for (const GameItem& material : sword.GetRequiredItemsForUpgradeLevel())
        Give(GameItem::CreateNew(*material.Data()), 50);
    for (const RarityType step : {RarityType::Magic, RarityType::Unique})
        Give(GameItem::CreateNew(ScriptableItem::GetJewel(step)), 20);
    Give(GameItem::CreateNew(ScriptableItem::QualityJewel()), 20);
    Enter("upgrade");
    auto& panel = Screen<UpgradeItemPanel>();
    // A reference to what the server holds, so each later look at worn sees the thing as it is by
    // then.
    const auto& worn = character->Equipment().Weapon();
    ASSERT_TRUE(player.Until([&] { return panel.IsOpen() && panel.Normal()->ready; }));
    EXPECT_EQ(panel.Normal()->_upgradeChanceTxt, "95% chance");
    player.Picture("upgrade");
    // Taken before the tap, since the upgrade may change the level the price is reckoned from.
    const int64_t price = worn.UpgradeLevelPrice();
    player.Tap("upgrade");
    ASSERT_TRUE(player.Until([&] { return panel.Normal()->outcome && panel.Normal()->ready; }));
    EXPECT_EQ(character->Coins(), 1'000'000 - price);
    // At 95% a failure is possible, so either end is accepted, as long as the window tells the one
    // that happened. An outcome of 0 means there is none yet.
    EXPECT_EQ(panel.Normal()->outcome, worn.level == 1 ? 1 : -1);
    player.Picture("upgrade-outcome");

    player.Tap("Quality");
    ASSERT_TRUE(player.Until([&] { return panel.Normal()->_upgradeChanceTxt == "50% upgrade chance"; }));
    // Each try succeeds half the time, so how many it takes is open. The jewels given above are
    // the supply for it.
    while (worn.quality == QualityType::Normal) {
        player.Tap("upgrade");
        ASSERT_TRUE(player.Until([&] { return panel.Normal()->outcome && panel.Normal()->ready; }));
    }
    player.Tap("Perks");
    ASSERT_TRUE(player.Until([&] { return panel.Perks()->Info()->ready; }));
    player.Picture("perks");
    // A copy, unlike worn: it keeps the old rolls to compare with after the tap.
    const auto rolls = worn.perksValues;
    player.Tap("roll");
    ASSERT_TRUE(player.Until([&] { return character->Coins() < 1'000'000 - price && worn.perksValues != rolls; }));
    player.Tap("Rarity");
    const QSize size = window.size();
    window.resize(1280, 720);  // the narrowest
    // The new size takes effect only after some frames, so the width is waited for before looking
    // for texts that overlap.
    ASSERT_TRUE(player.Until([&] {
        return panel.Normal()->gain.contains("perk") && panel.Normal()->ready && window.contentItem()->width() == 1280;
    }));
    EXPECT_TRUE(player.Until([&] { return player.TextOverText("upgrade").empty(); })) << player.TextOverText("upgrade");
    window.resize(size);
    player.Tap("upgrade");
    // Any outcome will do here, as the upgrade may fail.
    ASSERT_TRUE(player.Until([&] { return panel.Normal()->outcome; }));
    {
        const World::Use use(world);
        // The worn thing can't be changed through worn, so a copy is raised to level 12 and put on
        // in its place. The window must then follow, from 95% at the start to 50%.
        GameItem better = worn;
        better.level = 12;
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon, better);
    }
    player.Tap("Level");
    EXPECT_TRUE(player.Until([&] { return panel.Normal()->_upgradeChanceTxt == "50% chance"; }))
        << panel.Normal()->_upgradeChanceTxt.toStdString();
    player.Tap("back");
    ASSERT_TRUE(player.Until([&] { return !panel.IsOpen() && player.Item("repair"); }));
    player.Tap("repair");
    ASSERT_TRUE(player.Until([&] { return Screen<RepairItemPanel>().IsOpen(); }));
    // Escape goes back one step at a time: from the repair window to the menu, and from the menu
    // out.
    player.Key(Qt::Key_Escape);
    ASSERT_TRUE(player.Until([&] { return player.Item("repair") && window.screens.IsBlocked(); })) << "the menu again";
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(player.Until([&] { return !window.screens.IsBlocked(); }));
}

TEST_F(AtTheCraftsman, HeWarnsOfAnUpgradeThatCannotBeWorn) {
    Give(Make("5.Noon"));
    // Takes back the 500 from the fixture, so the sword is too heavy already before the upgrade.
    // The warning has to come all the same.
    character->_stats.Set(StatType::Strength, 0);
    ASSERT_FALSE(character->InventoryItems()[0].CanBeEquiped(*character)) << "not even before";
    Enter("upgrade");
    player.Tap("Level");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    EXPECT_EQ(client.world.Of<ConfirmUIController>().question.title, "WARNING");
    player.Picture("upgrade-warning");
}

TEST_F(AtTheCraftsman, AnAncientThingTakesPerksFromAnEpicOne) {
    const GameItem ancient = Make("2.SleighSabre", RarityType::Ancient, {PerkType::Warrior}, {7});
    const GameItem epic = Make("2.SleighSabre", RarityType::Epic,
        {PerkType::Strength, PerkType::Vitality, PerkType::HpFlat, PerkType::Agility}, {10, 20, 30, 40});
    Wear(ancient);
    Give(Make("1.Mace"));
    {
        const World::Use use(world);
        // The sacrifice lies in the storage, not in the inventory, so the choice must offer things
        // from there too.
        character->Storage().ServerAddItem(epic, 1);
    }
    Enter("upgrade");
    auto& enchant = *Screen<UpgradeItemPanel>().Enchant();
    player.Tap("Enchant");
    player.Tap("sacrifice");  // the empty place
    ASSERT_TRUE(player.Until([&] { return enchant.choosing; }));
    player.Picture("sacrifices");
    player.Tap("choose " + QString::fromStdString(epic.FullName()));
    ASSERT_TRUE(player.Until([&] { return enchant.ready; }));
    player.Picture("enchant");
    player.Tap("enchant");
    ASSERT_TRUE(player.Until([&] { return enchant.outcome != 0; }));
    EXPECT_EQ(character->Storage().Count(), 0);
    // Reckoned from the test's own two things, which stay as they were. The price depends on the
    // chance, which depends on both.
    EXPECT_EQ(character->Coins(), 1'000'000 - GameItem::GetEnchantPrice(ancient.GetEnchantChance(epic)));
    // A success adds two perks to the one it had, a failure leaves that one. The epic thing is
    // used up either way, which is why nothing is ready afterwards.
    EXPECT_EQ(character->Equipment().Weapon().perks.size(), enchant.outcome > 0 ? 3 : 1);
    EXPECT_TRUE(player.Until([&] { return !enchant.ready; })) << "what it was is gone";
}

TEST_F(AtTheCraftsman, ThingsAreSoldAndAreAskedAboutIfTheyCouldBeMissed) {
    const GameItem mace = Make("1.Mace"), sabre = Make("2.SleighSabre", RarityType::Unique);
    Give(mace);
    Give(sabre);
    Give(Make("1.CopperOre"), 5);
    for (const char* kept : {"MothWings", "Devil", "KnightSigil"}) Give(Make(kept));
    Enter("sell");
    auto& panel = Screen<SellItemPanel>();
    // Six different things were given but five rows are expected: one of them is not offered for
    // sale.
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 5; }));
    player.Tap("all");
    // Only the mace is ticked by "all". The sabre has to be ticked by itself, and goes in only
    // after the question is answered.
    ASSERT_TRUE(player.Until([&] { return panel.Chosen()->rowCount() == 1; })) << "not what could be missed";
    player.Tap("tick " + QString::fromStdString(sabre.FullName()));
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return panel.Chosen()->rowCount() == 2; }));
    player.Picture("sell");
    player.Tap("sell");
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 3 && !panel.IsBusy(); }));
    // Just the mace and the sabre are paid for, and the three rows that were not ticked remain.
    EXPECT_EQ(character->Coins(), 1'000'000 + mace.SellPrice() + sabre.SellPrice());
}

TEST_F(AtTheCraftsman, ThingsAreBrokenUp) {
    for (const char* name : {"1.Mace", "1.WoodenArrows", "1.WoodenArrows", "1.KettleHelmet"}) Give(Make(name));
    Enter("salvage");
    auto& panel = Screen<SalvageItemPanel>();
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 4; }));
    player.Tap("Arrows");
    // Both lots of arrows are ticked by one tap, though each has a row of its own.
    ASSERT_TRUE(player.Until([&] { return panel.count == 2; }));
    player.Tap("salvage selected");
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 2 && !panel.IsBusy(); }));
    player.Tap("Mace");
    ASSERT_TRUE(player.Until([&] { return panel.Details()->shown; }));
    player.Picture("salvage");
    player.Tap("salvage");
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 1 && !panel.Details()->shown; }));
    // A reference to the last message, so the wait below sees it change. What is saved is left to
    // chance, so either text is right.
    const std::string& told = client.world.Of<GameMessageUIController>().last.text;
    EXPECT_TRUE(player.Until([&] { return told.starts_with("You got ") || told == "Nothing could be saved"; })) << told;
}

TEST_F(AtTheCraftsman, NothingValuableIsBrokenUpWithoutAQuestion) {
    for (const char* name : {"1.Mace", "1.KettleHelmet"}) Give(Make(name));
    Give(Make("5.Nameless", RarityType::Epic));  // a relic, which no profession makes
    Give(Make("MothWings"));
    {
        const World::Use use(world);
        // Starts the professions from nothing, so that the level looked at in the end owes nothing
        // to the fixture.
        character->ServerLoadProfessions({});
    }
    Enter("salvage");
    auto& panel = Screen<SalvageItemPanel>();
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 4; }));
    player.Tap("All");
    player.Tap("salvage selected");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    // Two of the four are valuable, one named and one counted, but the question is about all that
    // is ticked.
    EXPECT_THAT(client.world.Of<ConfirmUIController>().question.message,
        testing::HasSubstr("Nameless</color> and 1 more are valuable. Are you sure you want to salvage all 4 things?"));
    player.Picture("salvage-question");
    player.Tap("no");
    ASSERT_TRUE(player.Until([&] { return !player.Item("yes"); }));
    EXPECT_EQ(character->InventoryItems().size(), 4u);
    // Saying no drops the question, not the choice, so the second try needs no new ticks.
    EXPECT_EQ(panel.count, 4) << "and they stay ticked";
    player.Tap("salvage selected");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 0; }));
    // The relic belongs to no profession, so breaking it up must not raise a level for None.
    EXPECT_EQ(character->ProfessionLevel(ProfessionType::None), 1);
}

TEST_F(AtTheCraftsman, WhatIsWornOutIsMended) {
    GameItem worn = Make("2.SleighSabre"), carried = Make("1.Mace");
    // Worn and carried are told apart in the window, and one is used up entirely while the other
    // has a little left.
    worn.amountOrDurability = 3;
    carried.amountOrDurability = 0;
    Wear(worn);
    Give(carried);
    Enter("repair");
    auto& panel = Screen<RepairItemPanel>();
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 2 && panel.selected; }));
    player.Picture("repair");
    player.Tap("repair");
    ASSERT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 1 && !panel.IsBusy(); }));
    // The local copies keep their old durability, so the price reckoned from them is still that of
    // the damage. The worn thing is the one chosen when the window opens, hence mended first.
    EXPECT_EQ(character->Coins(), 1'000'000 - worn.RepairItemPrice());
    player.Tap("repair carried button");
    EXPECT_TRUE(player.Until([&] { return panel.AllRows()->rowCount() == 0; }));
    EXPECT_EQ(character->Coins(), 1'000'000 - worn.RepairItemPrice() - carried.RepairItemPrice());
}

TEST_F(AtTheMender, ThreePotionsBecomeOne) {
    Give(Make("1.HealthPotion"), 7);
    Enter(nullptr);
    player.Picture("three-of-what");
    player.Tap("potions");
    auto& panel = Screen<UIUpgradeMiscPanel>();
    ASSERT_TRUE(player.Until([&] { return panel.ready; }));
    player.Picture("three-for-one");
    player.Tap("upgrade");
    // Three are used up each time: 7, then 4, then 1. The better potion is another thing and is
    // not counted in held.
    ASSERT_TRUE(player.Until([&] { return panel.held == 4 && panel.ready; }));
    player.Tap("upgrade");
    ASSERT_TRUE(player.Until([&] { return panel.held == 1 && !panel.IsBusy(); }));
    // One potion is left and three are needed, so there is nothing more to combine.
    EXPECT_FALSE(panel.ready);
}
