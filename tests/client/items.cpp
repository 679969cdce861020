/*
 * Plays the handling of items from two sides: what a description says about an item, and what a
 * player sees and causes by opening the bag, the loot panel or a place for quick use. Tests with a
 * window change the server's character inside a World::Use of `world` and then wait with
 * player.Until for the client's screens to follow. Taps, clicks and keys go the other way, and
 * there the wait is for the character to change. Descriptions does without a window and turns the
 * result of Describe into one line of text, in which the tests look for marks and words.
 */
#include "client/PlayedWorld.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/items/LootPanel.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "items/drops/GameLootManager.h"
#include "items/drops/Loot.h"
#include "view/GameMessageUIController.h"
#include "view/PlayerPrefs.h"
#include "view/StartupManager.h"
#include <gmock/gmock.h>

namespace {

// Bags hands this spot to PlayedWorld, and loot and warps further down are placed by offsets from
// it, so moving it moves them together.
constexpr Vector2 Meadow{60, 130};

// Finds the definition by the stable hash of its asset name and builds one item from it. Equipment
// gets three gear scores of 50 and other items get none, so a test can copy an item, raise one
// score and compare the copy with its middling twin.
GameItem Make(const char* name, int amount = 0, RarityType rarity = {}, std::initializer_list<PerkType> perks = {},
    std::initializer_list<uint8_t> rolls = {}) {
    const std::vector<uint8_t> scores{50, 50, 50};
    const ScriptableItem& definition = ScriptableItem::GetItem(GetScriptedStableHashCode(name));
    return GameItem::CreateNew(definition, 0, amount, {}, rarity, std::vector(perks), std::vector(rolls),
        definition.Is<EquipmentItem>() ? scores : std::vector<uint8_t>());
}

// With a few belongings.
struct Bags : PlayedWorld {
    // The order of the three things is part of the tests: sword at place 0, helmet at 1, potions
    // at 2. Later code sets, removes and reads places by these numbers.
    Bags() : PlayedWorld(Meadow, ClassType::Knight, 12) {
        const World::Use use(world);
        character->ServerAddCoins(1234567);
        for (const GameItem& item : {Make("1.ShortSword", 0, RarityType::Magic, {PerkType::Strength}, {70}),
                 Make("1.KettleHelmet"), Make("1.HealthPotion", 25)}) {
            // The amount is given beside the item, so the 25 potions go in as one stack of 25 and
            // not as a single piece.
            character->ServerAddItemToInventory(item, item.amountOrDurability);
        }
    }
};

struct BagsAtADesk : Bags {
    // The flag belongs to the client's world, which exists only once the base has been built,
    // hence the body of the constructor.
    BagsAtADesk() { client.world.Of<StartupManager>().isMobile = false; }
};

// gtest builds a new fixture for each test, so what one test puts on or marks on the character is
// gone in the next.
struct Descriptions : testing::Test, CharacterWorld {
    // Everything that is said, in one line: "Defense=4(...)|Range...; paragraphs".
    std::string Read(const GameItem& item, ItemInformationType type = ItemInformationType::Inventory) {
        const World::Use use(world);
        // An inspected item is described without a character. There is then nobody to compare it
        // with or to measure its requirements against.
        const ItemDescription text = Describe(item, type == ItemInformationType::Inspect ? nullptr : &character, type);
        std::string all = text.kind;
        // An unmet fact gets `!` behind its value, and a range follows after `|`. Text
        // "Durability", value "[0/20]" and unmet set become "Durability=[0/20]!". Several tests
        // search for a bare `!`, so the mark must not be used for anything else here.
        for (const auto& fact : text.facts)
            all += fmt::format("; {}={}{}{}{}", fact.text, fact.value, fact.compare, fact.unmet ? "!" : "",
                fact.range.empty() ? "" : "|" + fact.range);
        for (const std::string& words : text.words) all += "; " + words;
        return all;
    }
    // The item goes from the test straight to the slot; nothing is put into the inventory first.
    void Wear(EquipmentSlotType slot, const GameItem& item) {
        const World::Use use(world);
        character.Equipment().ServerEquip(slot, item);
    }
    Player& character = Spawn("Maerwyn", {130, 120});
};

}  // namespace

// Reads the same few items again and again while the worn ones change. A description is made from
// what is worn at that moment, so the order of the Wear calls decides what each check means.
TEST_F(Descriptions, CompareWithWhatIsWornWhereOneChooses) {
    using testing::HasSubstr, testing::Not;
    Wear(EquipmentSlotType::Weapon, Make("1.SmallAxe"));
    const GameItem sword = Make("1.ShortSword", 0, RarityType::Rare);
    // Matching from the start also fixes the order: kind, damage with its range, then attack
    // speed. Less than the worn axe is red with a downward arrow, more is green with an upward
    // one.
    EXPECT_THAT(Read(sword), testing::StartsWith("Rare One-Handed Weapon; Damage=10-14(<color=red>↓4.5</color>)|Range: "
                                                 "[1-5] to [19-23]; Attack speed=32(<color=green>↑10</color>)"));
    // Read as a worn item, the sword is compared with nothing but still tells its Dps, which an
    // inspected one does not.
    EXPECT_THAT(
        Read(sword, ItemInformationType::Equipment), testing::AllOf(Not(HasSubstr("color")), HasSubstr("Dps:=")));
    EXPECT_THAT(Read(sword, ItemInformationType::Inspect),
        testing::AllOf(Not(HasSubstr("color")), Not(HasSubstr("Dps")), Not(HasSubstr("Required"))));
    // In crafting the value itself is a span, from 7 % to 15 %, and no separate range is given
    // beside it.
    EXPECT_THAT(Read(Make("1.WoodenStaff"), ItemInformationType::Crafting),
        testing::AllOf(HasSubstr("Wizardry power=[7%] ~ [15%]"), Not(HasSubstr("Range"))));

    // These are copies, so a changed score or durability in one leaves the others alone. The
    // comparisons below need that: `shield` keeps its 50 while `other` is raised.
    GameItem shield = Make("1.BarrelLid"), other = shield, broken = sword;
    broken.amountOrDurability = 0;
    EXPECT_THAT(Read(broken), HasSubstr("Durability=[0/20]!"));
    other.gearScore[2] = 55;  // 13 % and 13.3 %: nobody sees a difference
    Wear(EquipmentSlotType::Offhand, shield);
    // A comparison would be printed between the value and the `|`. Finding `|` directly after 13%
    // therefore proves that there is none.
    EXPECT_THAT(Read(other), HasSubstr("Block rate=13%|"));
    EXPECT_THAT(Read(other), HasSubstr("Threat=150%"));
    other.gearScore[2] = 100;
    // A score of 100 gives 16 % against the worn 13 %, hence the 3. The axe can stay in the other
    // hand, so nothing is named as taken off.
    EXPECT_THAT(
        Read(other), testing::AllOf(HasSubstr("Block rate=16%(<color=green>↑3</color>)"), Not(HasSubstr("Takes off"))));
    Wear(EquipmentSlotType::Weapon, Make("1.Spear"));
    // The spear cannot be kept together with a shield. The same text now warns which worn thing
    // would have to go, with the mark of an unmet fact.
    EXPECT_THAT(Read(other), HasSubstr("Takes off=Spear!"));
}

// Nobody wears anything in this test, so the bonus of a set is grey and the count of worn pieces
// is 0.
TEST_F(Descriptions, SayWhatIsMissingAndWhatASetGives) {
    using testing::HasSubstr;
    const std::string set = "Increase max HP +10% and Defense Rate +10% for full Heavy set";
    EXPECT_THAT(Read(Make("1.KettleHelmet")), HasSubstr("<color=grey>" + set + "</color>"));
    EXPECT_THAT(Read(Make("5.Noon")), HasSubstr("Required strength=")) << "and it is far beyond a beginner";
    EXPECT_THAT(Read(Make("5.Noon")), HasSubstr("!"));
    // The obstacle is given a second time in `hindrance`, apart from the facts, and there the
    // sentence has to begin with it.
    EXPECT_THAT(Describe(Make("5.Noon"), &character, ItemInformationType::Inventory).hindrance,
        testing::StartsWith("Required "));
    // The pattern leaves the steps of the set open: "From 2, 3 and 4 pieces on" would fit, as the
    // first bracket takes digits, commas and spaces. What it pins down is that none is worn.
    EXPECT_THAT(Read(Make("2.SleighSabre", 0, RarityType::Ancient, {PerkType::Warrior})),
        testing::ContainsRegex("From [0-9, ]+ and [0-9] pieces on. You wear 0"));
    // Noon has unmet marks when read in the bag, but the text for crafting must not contain a
    // single one.
    EXPECT_EQ(Read(Make("5.Noon"), ItemInformationType::Crafting).find('!'), std::string::npos);
    EXPECT_THAT(Read(Make("1.WoodenArrows")), HasSubstr("Needs=a bow!")) << "the character has none";
    // The semicolon belongs to the next part of the line. Right behind the words it shows that the
    // `!` is absent, which the check after the change of zone then expects.
    EXPECT_THAT(Read(Make("1.DimensionMap")), HasSubstr("only outside safe zones;"));
    character._inSafeZone = true;
    EXPECT_THAT(Read(Make("1.DimensionMap")), HasSubstr("only outside safe zones!")) << "it has no button there";
    // Compares two truths for each sigil: the text has no unmet mark exactly when the sigil is the
    // Knight's. It holds because the spawned character is a Knight.
    for (const ClassSigilItem* sigil : ScriptableItem::ClassSigils())
        EXPECT_EQ(
            Read(GameItem::CreateNew(*sigil)).find("!") == std::string::npos, sigil->ClassType() == ClassType::Knight)
            << sigil->AssetName();
}

// Follows one sword from the bag onto the character and back, with an axe worn beforehand to
// compare with and to be replaced.
TEST_F(Bags, AnItemIsComparedPutOnAndTakenOff) {
    auto& bag = window.screens.Get<InventoryUIController>();
    {
        const World::Use use(world);
        // The axe never was in the bag, so three rows are shown at first. Putting on the sword
        // takes one out and brings the axe in, still three; taking the sword off makes the four
        // expected near the end.
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon, Make("1.SmallAxe"));
    }
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 3 && player.Item("slot 0"); }));
    EXPECT_EQ(bag._zens, 1234567);
    player.Tap("Magic Short Sword");
    ASSERT_TRUE(player.Until([&] { return bag.Info()->shown; }));
    EXPECT_TRUE(bag.Equipment()->info.shown) << "the worn one stands beside it";
    // Describe writes `color` tags, while the row on the screen has to carry `font` in their
    // place.
    EXPECT_TRUE(bag.Info()->facts.front().toMap()["compare"].toString().contains("font"));
    player.Picture("inventory");
    player.Tap("Equip");
    ASSERT_TRUE(player.Until([&] { return character->Equipment().Weapon().IsSword(); }));
    // Putting the sword on closes both cards, its own and the one of the worn axe.
    EXPECT_FALSE(bag.Info()->shown || bag.Equipment()->info.shown);
    player.Tap("slot 0");
    player.Tap("Unequip");
    EXPECT_TRUE(
        player.Until([&] { return character->Equipment().Weapon().IsEmpty() && bag.AllRows()->rowCount() == 4; }));
    // Of the four rows one is left under this tab: a stack is a single row, whatever its amount.
    bag.ShowTab(static_cast<int>(InventoryTab::Potions));
    EXPECT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 1; }));
    // With `true` the key goes down and is not let go, so the bag has to close on the press.
    player.Key(Qt::Key_Escape, true);
    EXPECT_FALSE(bag.IsOpen());
}

TEST_F(Bags, TheyKeepTheirOrderAndTheirTab) {
    auto& bag = window.screens.Get<InventoryUIController>();
    {
        const World::Use use(world);
        character->ServerAddItemToInventory(Make("1.CurtainRing", 0, RarityType::Magic, {PerkType::Strength}, {70}), 1);
    }
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 4; }));
    // The ring was added last and stands last, and the potions keep the third row: the list
    // follows the order of the inventory.
    EXPECT_EQ(bag.AllRows()->At(2).text, "Raspberry Cordial");
    player.Tap(bag.AllRows()->At(3).text);
    // A ring can go on either side, so its card offers two buttons.
    ASSERT_TRUE(player.Until([&] { return player.Item("Left") && player.Item("Right"); }));
    player.Picture("ring");
    bag.ShowTab(static_cast<int>(InventoryTab::Potions));
    player.Key(Qt::Key_Escape);
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return bag.IsOpen(); }));
    // One row means that the tab of potions is still chosen. With the tab from the first opening
    // there would be four.
    EXPECT_EQ(bag.AllRows()->rowCount(), 1);
}

// Press and lift are sent apart so that the inventory can change in between. The pressed row must
// survive the update of the list, or the lift would have nothing left to open.
TEST_F(Bags, ATapCountsThoughTheListChangesAroundTheFinger) {
    auto& bag = window.screens.Get<InventoryUIController>();
    player.Tap("inventory");
    player.Press(0, "Kettle Helmet");
    {
        const World::Use use(world);  // above it and below it
        character->_inventory.Set(0, Make("1.Mace"));
        character->_inventory.RemoveAt(2);
    }
    // Waiting for the Mace makes sure that the list has changed before the finger goes up.
    ASSERT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 2 && player.Item("Mace"); }));
    player.Lift(0);
    EXPECT_TRUE(bag.Info()->shown && bag.Info()->name == "Kettle Helmet");
    const World::Use use(world);
    // The helmet is still at place 1, as the earlier removal took the place behind it.
    character->_inventory.RemoveAt(1);
    EXPECT_TRUE(player.Until([&] { return !bag.Info()->shown; })) << "its card goes with it";
}

// Shrinks a scrolled list from twelve rows to two. If the old scroll position were kept, the view
// could stand beyond the end and show nothing.
TEST_F(Bags, WhatIsLeftIsSeenAfterMostOfAScrolledListHasGone) {
    const auto& rows = *window.screens.Get<InventoryUIController>().AllRows();
    {
        // Three things are there already, so nine maces are added. Each must take a place of its
        // own, otherwise the loop would not end.
        const World::Use use(world);
        while (character->_inventory.size() < 12) character->ServerAddItemToInventory(Make("1.Mace"), 1);
    }
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return rows.rowCount() == 12; }));
    // Puts row 1 at the top of the view; mode 0 is the list's Beginning.
    QMetaObject::invokeMethod(player.Item("bag list"), "positionViewAtIndex", Q_ARG(int, 1), Q_ARG(int, 0));
    {
        const World::Use use(world);
        // Goes from the end to the front because a removal moves up whatever lies behind it.
        // Counting down, place 2 still holds the potions when the loop gets there.
        for (int i = 11; i >= 0; --i)
            if (i != 2) character->_inventory.RemoveAt(i);
        character->ServerAddItemToInventory(Make("1.SmallAxe"), 1);
    }
    EXPECT_TRUE(player.Until([&] { return rows.rowCount() == 2 && player.Item("Small Axe"); }));
}

// Neither of these clicks needs the button on the card: in the bag they put on, on a worn slot
// they take off, and in the loot they take.
TEST_F(BagsAtADesk, DoubleAndRightClicksDoWhatTheGoldenButtonDoes) {
    const auto wears = [&](EquipmentSlotType slot) { return !character->Equipment().GetItem(slot).IsEmpty(); };
    player.Click("inventory");
    player.Click("Kettle Helmet", Qt::RightButton);
    EXPECT_TRUE(player.Until([&] { return wears(EquipmentSlotType::Helmet); }));
    player.Click("Magic Short Sword", Qt::LeftButton, 2);
    EXPECT_TRUE(player.Until([&] { return wears(EquipmentSlotType::Weapon); }));
    player.Click("slot 0", Qt::RightButton);
    EXPECT_TRUE(player.Until([&] { return !wears(EquipmentSlotType::Weapon); }));
    player.Key(Qt::Key_Escape);

    const auto carried = [&] { return character->InventoryItems().size(); };
    // Counted after the sword has come off again, so the two pieces of loot are what raises it.
    const auto before = carried();
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {Make("1.Mace"), Make("1.SmallAxe")}, Meadow + Vector2{0, 1});
    }
    player.Click("pick up");
    player.Click("Mace", Qt::LeftButton, 2);
    EXPECT_TRUE(player.Until([&] { return carried() == before + 1; })) << "the first click opens its card";
    player.Click("Small Axe", Qt::RightButton);
    EXPECT_TRUE(player.Until([&] { return carried() == before + 2; }));
}

// One potion of 25 is dropped, lies beside other loot and is collected again, so the count goes
// from 25 to 24 and back.
TEST_F(Bags, PartOfAStackIsDroppedFoundAndTaken) {
    auto& loot = window.screens.Get<LootPanel>();
    const int potion = GetScriptedStableHashCode("1.HealthPotion");
    player.Tap("inventory");
    player.Tap("Raspberry Cordial");
    player.Tap("Drop");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    EXPECT_EQ(character->CountInventoryItems(potion), 25) << "it asks first";
    player.Picture("drop");
    player.Tap("typed amount");
    player.Key(Qt::Key_Backspace);
    EXPECT_FALSE(player.Item("yes")->isEnabled()) << "no number is not one piece";
    player.Type("1");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return character->CountInventoryItems(potion) == 24; }));
    player.Key(Qt::Key_Escape, true);
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character,
            {GameItemFactory::CreateCoins(150), Make("1.KettleHelmet"), Make("1.Mace", 0, RarityType::Rare)},
            Meadow + Vector2{0, 1});
        GameLootManager::CreateLoot(character, {GameItemFactory::CreateCoins(50)}, Meadow + Vector2{1, 0});
    }
    // Three heaps lie near: the dropped potion, the one with 150 coins and two pieces of gear, and
    // the one with 50 coins. The panel is opened after the client knows them all.
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->ClientLootNear(3).size() == 3; }));
    player.Tap("pick up");
    ASSERT_TRUE(player.Until([&] { return loot.IsOpen() && loot.rows.rowCount() == 4; }));
    // The coins of two heaps are joined, 150 + 50, in one row. With mace, helmet and potion that
    // makes the four rows.
    EXPECT_EQ(loot.rows.At(0).text, "200 coins");
    // The helmet was created before the mace but comes after it, so rows are not in the order of
    // creation.
    EXPECT_EQ(loot.rows.At(1).text, "Rare Mace");
    EXPECT_TRUE(loot.rows.At(0).id < 0 && loot.rows.At(1).id >= 0 && loot.rows.At(1).id < 10)
        << "only coins are gold, whatever number the world's objects have come to";
    player.Picture("loot");
    const int64_t coins = character->Coins();
    player.Tap("take 200 coins");
    // One tap takes the coins from both heaps, and one row goes with them.
    ASSERT_TRUE(player.Until([&] { return character->Coins() == coins + 200 && loot.rows.rowCount() == 3; }));
    player.Tap("Rare Mace");
    ASSERT_TRUE(player.Until([&] { return player.Item("close card"); }));
    player.Picture("item");
    player.Tap("close card");
    player.Tap("pick up all");
    ASSERT_TRUE(player.Until([&] { return !loot.IsOpen(); })) << "nothing is left";
    // The 24 that were kept and the one picked up count as 25 again.
    EXPECT_EQ(character->CountInventoryItems(potion), 25);
}

// The loot is put 1 north or south of the start in the same direction for both warps, which lead
// away from it: 2.7 + 1 makes 3.7, where the row is greyed, and 6 + 1 makes 7, where the panel
// closes.
TEST_F(Bags, WhoWalksAwayLeavesTheLoot) {
    auto& loot = window.screens.Get<LootPanel>();
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {Make("1.KettleHelmet")}, Meadow + Vector2{0, 1});
    }
    player.Tap("pick up");
    ASSERT_TRUE(player.Until([&] { return loot.IsOpen(); }));
    EXPECT_TRUE(loot.rows.At(0).enabled);
    const World::Use use(world);
    character->ServerInnerWarp(Meadow - Vector2{0, 2.7f});
    EXPECT_TRUE(player.Until([&] { return !loot.rows.At(0).enabled; })) << "it can be seen, but not taken";
    character->ServerInnerWarp(Meadow - Vector2{0, 6});
    EXPECT_TRUE(player.Until([&] { return !loot.IsOpen(); }));
}

// The key and the button for an attack both have to close the panel. Nothing was taken after the
// first, so the same loot can be opened again for the second.
TEST_F(Bags, WhoFightsOnLeavesTheLoot) {
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {Make("1.KettleHelmet")}, Meadow + Vector2{0, 1});
    }
    player.Tap("pick up");
    const auto& loot = window.screens.Get<LootPanel>();
    ASSERT_TRUE(player.Until([&] { return loot.IsOpen(); }));
    player.Key(Qt::Key_F);
    EXPECT_TRUE(player.Until([&] { return !loot.IsOpen(); }));

    player.Tap("pick up");
    ASSERT_TRUE(player.Until([&] { return loot.IsOpen(); }));
    player.Tap("attack");
    // A reference to the live message, so the later checks see what was said last and clear()
    // empties that very text.
    auto& said = client.world.Of<GameMessageUIController>().last.text;
    ASSERT_TRUE(player.Until([&] { return !loot.IsOpen() && said == "No enemy in reach"; }));
    // Without this the words of the first tap would already satisfy the check of the second.
    said.clear();
    player.TapAgain();
    EXPECT_TRUE(player.Until([&] { return said == "No enemy in reach"; })) << "a second quick tap counts too";
}

TEST_F(Bags, TheLootGoesWithALostLink) {
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {Make("1.KettleHelmet")}, Meadow + Vector2{0, 1});
    }
    player.Tap("pick up");
    // IsOpen is static and answers for the world in use, so the client's is chosen anew on each
    // call and let go afterwards.
    const auto open = [&] {
        const World::Use use(client.world);
        return LootUIController::IsOpen();
    };
    ASSERT_TRUE(player.Until(open));
    client.Network().Stop();
    EXPECT_TRUE(player.Until([&] { return !open(); })) << "else the next character could take nothing";
}

// The place starts empty, so the first tap opens a choice. After that the same button uses the
// potion.
TEST_F(Bags, APlaceForQuickUseIsFilledUsedAndRemembered) {
    auto& quick = window.screens.Get<UsableItemsUIManager>();
    const int potion = GetScriptedStableHashCode("1.HealthPotion");
    player.Tap("quick 1");
    ASSERT_TRUE(player.Until([&] { return player.Item("Raspberry Cordial x25"); }));
    player.Picture("usable");
    player.Tap("Raspberry Cordial x25");
    ASSERT_TRUE(player.Until([&] { return quick.buttons.At(1).item.corner == "25"; }));
    // The number of the place is part of the name, and what is stored is the hash of the kind of
    // item, not a particular stack.
    EXPECT_EQ(std::get<int>(client.world.Of<PlayerPrefs>().values["BindedUsableItemHash1"]), potion);
    player.Tap("quick 1");
    EXPECT_TRUE(player.Until([&] {
        return client.world.Of<GameMessageUIController>().last.text == "You don't need that now";
    })) << "of full health";
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(1);
    }
    // The client has to know of the wound before the tap, or the potion could be refused once more
    // as not needed.
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->Hp() < 10; }));
    player.Tap("quick 1");
    EXPECT_TRUE(player.Until([&] { return quick.wait > 0; }));
    // Waits for both ends: the server's count and the number in the corner of the client's button.
    EXPECT_TRUE(player.Until(
        [&] { return character->CountInventoryItems(potion) == 24 && quick.buttons.At(1).item.corner == "24"; }));
    player.Picture("quick");
    player.Tap("inventory");
    player.Tap("Raspberry Cordial");
    player.Picture("potion");
    player.Tap("Quick use");
    EXPECT_TRUE(player.Until([&] {
        return client.world.Of<GameMessageUIController>().last.text ==
               "Raspberry Cordial waits beside the sword: tap it there";
    }));
    EXPECT_FALSE(quick.buttons.At(0).enabled) << "it has its place already";

    const World::Use use(world);
    character->_inventory.Clear();
    ASSERT_TRUE(player.Until([&] { return !quick.buttons.At(1).enabled; }));
    character->ServerAddItemToInventory(Make("1.HealthPotion", 5), 5);
    // New potions have reached the client at this point, so the check that follows cannot pass
    // merely because it came too early.
    ASSERT_TRUE(player.Until([&] { return quick.hasSupplies; }));
    EXPECT_FALSE(quick.buttons.At(1).enabled) << "what ran out does not come back by itself";
    // From here to the end the client's world is the one in use, as SetupPlayer belongs to its
    // side.
    const World::Use there(client.world);
    // Does what a log-in does for this screen, and there the remembered potion gets its place
    // back.
    quick.SetupPlayer(*client.Copy<Player>(*character));
    EXPECT_TRUE(player.Until([&] { return quick.buttons.At(1).enabled; })) << "but with the next log-in";
}

// Three uses are ordered without a wait between them, one by the card's button and two by the
// row's id. None may be lost, so 25 potions become 22.
TEST_F(Bags, ThreePotionsAreDrunkOneAfterTheOther) {
    auto& bag = window.screens.Get<InventoryUIController>();
    const int potion = GetScriptedStableHashCode("1.HealthPotion");
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(1);
    }
    player.Tap("inventory");
    player.Tap("Raspberry Cordial");
    ASSERT_TRUE(player.Until([&] { return player.Item("Use"); }));
    {
        const World::Use use(client.world);
        bag.Info()->PressMain();
        for (int i = 0; i < 2; ++i) bag.UseAtOnce(bag.AllRows()->At(2).id);
    }
    EXPECT_TRUE(player.Until([&] {
        const World::Use use(world);
        // Set on each turn of the wait: a healed character would be told that the next potion is
        // not needed.
        character->GetHealth()->SetCurrent(1);  // always in need of the next one
        return character->CountInventoryItems(potion) == 22;
    }));
}
