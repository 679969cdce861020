/*
 * Plays gathering, crafting and refining through the client's window while the server's world runs
 * beside it. The fixtures place a character whose professions are at level 27; a test gives it
 * what it needs on the server, waits in Ready for the client to catch up, and then taps. Outcomes
 * are read from the server's character, the client's copy of it or the open panel, mostly inside
 * player.Until, because a tap takes effect some frames later. Direct changes on the server are
 * made under a World::Use of its world. The recipe lists are checked without any window.
 */
#include "client/InTown.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/ProfessionsUIPage.h"
#include "client/screens/crafting/CraftingJewelPanel.h"
#include "client/screens/crafting/CraftingPanelController.h"
#include "client/screens/crafting/UICraftingWingsPanel.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "foundation/StableHash.h"
#include "items/crafting/Crafting.h"
#include "items/crafting/WingsCrafterNpc.h"
#include "view/GameMessageUIController.h"
#include "view/Gestures.h"
#include "view/WalkInput.h"
#include "world/gathering/ResourceSpot.h"

// Gathering and making, by taps.
namespace {
int Hash(const char* asset) { return GetScriptedStableHashCode(asset); }

struct Maker : PlayedWorld {
    explicit Maker(Vector2 place) : PlayedWorld(place) {
        const World::Use use(world);
        std::vector<GameProfession> known;
        // Level and experience are stored side by side, so both are given: level 27 goes with 900
        // points more than ExperienceToLevel(26) returns.
        for (const ProfessionType craft : AllOf<ProfessionType>())
            known.push_back({craft, 27, GameProfession{craft}.ExperienceToLevel(26) + 900});
        character->ServerLoadProfessions(known);
    }
    void Give(const char* asset, int amount) {
        const World::Use use(world);
        // The amount is passed twice, once for the item that is created and once for the call that
        // adds it.
        character->ServerAddItemToInventory(
            GameItem::CreateNew(ScriptableItem::GetItem(Hash(asset)), 0, amount), amount);
    }
    // Call this after the last Give and before the first tap. It compares the number of inventory
    // entries on both sides, not what is in them, so two empty inventories match as well.
    bool Ready() {
        return player.Until([&] {
            const Player* copy = client.Copy<Player>(*character);
            return copy && copy->InventoryItems().size() == character->InventoryItems().size() && window.item.Ready() &&
                   window.item.Stage().InView() > 1;
        });
    }
    void TouchAbove(float units) { player.TouchBeside({0, units}); }
};
struct InTheMeadow : Maker {
    InTheMeadow() : Maker({60, 130}) {}
};
struct AtTheSmith : Maker {
    // One unit below the person's centre, so that TouchAbove(1) lands exactly on the person.
    AtTheSmith() : Maker(InTown::Person("Weaponsmithing").centre - Vector2{0, 1}) {}
};
struct AtTheSmelter : Maker {
    AtTheSmelter() : Maker(InTown::Person("Smelting").centre - Vector2{0, 1}) {}
};
}

TEST_F(InTheMeadow, ATapOnOreTakesItUp) {
    // The connection gets delay, jitter and loss, so everything below has to wait for a state and
    // can't count frames.
    PlayFromAfar({.roundTrip = 0.12, .jitter = 0.02, .loss = 0.01});
    {
        const World::Use use(world);
        // The character stands at {60, 130}, so this spot is the one that TouchAbove(1) hits. None
        // of the others shares its place.
        ResourceSpot::Spawn(world, *ResourceSpotKind::Find("OreI"), "Loren", {60, 131});
        for (const auto& [kind, place] : {std::pair{"TreeI", Vector2{57, 131}}, {"HideI", {62, 129}},
                 {"FishI", {57, 128}}, {"TreeII", {64, 131}}, {"OreV", {62, 132}}}) {
            ResourceSpot::Spawn(world, *ResourceSpotKind::Find(kind), "Loren", place);
        }
    }
    ASSERT_TRUE(Ready());
    TouchAbove(1);
    // Gathering has to begin on the server first; only then are the flying chips looked for in the
    // client's world.
    ASSERT_TRUE(player.Until([&] { return character->_nextGatherTime > 0; }));
    ASSERT_TRUE(player.Until([&] {
        return std::ranges::count(client.world.Of<Gestures>().all, Gestures::Chips, &Gestures::Gesture::kind) > 0;
    }));
    player.Picture("gathering", 1);
    // No second tap is made here: the first one has to keep the gathering going until ore arrives
    // in the client's copy.
    EXPECT_TRUE(player.Until([&] {
        return client.Copy<Player>(*character)->CountInventoryItems(Hash("1.CopperOre")) > 0;
    })) << "it goes on by itself";
    // Walking off ends the gathering, and the summary is expected after that.
    client.world.Of<WalkInput>().joystick = {1, 0};
    // A reference, so each look in Until sees the current text. Only its beginning and end are
    // compared, since the amount between them depends on how long the gathering lasted.
    const auto& said = client.world.Of<GameMessageUIController>().last.text;
    EXPECT_TRUE(player.Until([&] { return said.starts_with("You gathered ") && said.ends_with(" Copper Ore"); }))
        << said;
}

TEST_F(InTheMeadow, ThePageOfProfessionsTellsWhatTheyYield) {
    ASSERT_TRUE(Ready());
    {
        const World::Use there(client.world);
        window.screens.Get<MenuWindowUIController>().Open(window.screens.Get<ProfessionsUIPage>());
    }
    // Fetched once and kept: the taps below change the contents of this same object.
    auto& info = *window.screens.Get<ProfessionsUIPage>().Info();
    EXPECT_EQ(info.level, "LEVEL 27");
    player.Picture("professions");
    player.Tap("Smelting");
    EXPECT_TRUE(player.Until([&] { return info.name == "Smelting"; }));
    EXPECT_EQ(info.Materials()->At(0).text, "Copper Bar");
    player.Tap("Jewelry");
    // No rows are expected for this profession, so an empty list is the right result and not a
    // sign that loading is still going on.
    EXPECT_TRUE(player.Until([&] { return info.Materials()->rowCount() == 0; }));
}

TEST_F(AtTheSmith, ASwordIsTwoTapsAway) {
    Give("2.SilverBar", 48);
    Give("2.FurLeather", 30);
    ASSERT_TRUE(Ready());
    TouchAbove(1);
    ASSERT_TRUE(player.Until([&] { return player.Item("Swords"); }));
    player.Picture("craftsman");
    player.Tap("Swords");
    player.Tap("Sleigh Sabre");
    ASSERT_TRUE(player.Until([&] { return player.Item("craft")->isEnabled(); }));
    player.Picture("crafting");
    player.Tap("Silver Bar");
    const auto& card = *window.screens.Get<ItemInformationWindowUIController>().Info();
    EXPECT_TRUE(player.Until([&] { return card.words.contains("Smelting makes it of"); })) << "where it comes from";
    player.Picture("material");
    {
        const World::Use there(client.world);
        window.screens.Back();
    }
    auto& bench = window.screens.Get<CraftingPanelController>();
    // Counts inventory entries on the server, so it tells whether a sword was really made,
    // whatever the panel shows.
    const auto made = [&] {
        return std::ranges::count(character->InventoryItems(), Hash("2.SleighSabre"), &GameItem::hashId);
    };
    // An attempt may end without a sword, so up to nine are made and the loop stops at the first
    // success. Each waits for an outcome other than 0 and for a bench that is no longer busy. If
    // all nine fail, the check after the loop reports it.
    for (int i = 0; i < 9 && !made(); ++i) {
        player.Tap("craft");
        ASSERT_TRUE(player.Until([&] { return bench.Side()->outcome != 0 && !bench.IsBusy(); }));
    }
    EXPECT_EQ(made(), 1);
    EXPECT_EQ(bench.Side()->outcome, 1);
    player.Picture("crafted", 4);
    player.Tap("rarity chances");
    ASSERT_TRUE(player.Until([&] { return bench.Side()->Rarities()->shown; }));
    EXPECT_EQ(bench.Side()->Rarities()->actual.size(), 5);
    player.Picture("rarities");
    bench.Side()->Rarities()->CloseAction();
    player.Tap("Warden's Oath");
    EXPECT_TRUE(player.Until([&] {
        // All professions are at 27 and this recipe asks for 40: it can be selected and looked at,
        // but craft stays disabled.
        return bench.Side()->requirement == "Weaponsmithing profession level 40" && !player.Item("craft")->isEnabled();
    }));
    EXPECT_TRUE(player.Item("rarity chances"));
    player.Picture("crafting-too-early");
}

TEST(Recipes, AreThoseOfTheirProfession) {
    ScriptableItem::InitCache();
    // Only craftable items have a profession to compare; others are passed over, and so are the
    // lists in Sigils mode. An empty list fails in any mode.
    for (const ProfessionType craft : AllOf<ProfessionType>())
        for (const RecipeList* list : RecipeList::Of(craft)) {
            EXPECT_FALSE(list->Recipes().empty()) << list->title;
            for (const ScriptableItem* item : list->Recipes())
                if (const auto* made = item->As<CraftableItem>(); made && list->mode != CraftingMode::Sigils)
                    EXPECT_EQ(made->RequiredProfessionType(), craft) << item->Name();
        }
    EXPECT_EQ(RecipeList::Of(ProfessionType::Jewelery).size(), 3u) << "jewelery, gems and jewels";
}

TEST_F(AtTheSmelter, ManyAreRefinedAtOnce) {
    Give("1.CopperOre", 31);
    ASSERT_TRUE(Ready());
    TouchAbove(1);
    ASSERT_TRUE(player.Until([&] { return player.Item("more") && player.Item("craft")->isEnabled(); }));
    auto& bench = window.screens.Get<CraftingPanelController>();
    // A bar takes two ores, so 31 ores are enough for 15 bars and one ore is left over.
    EXPECT_EQ(bench.Side()->maxValue, 15);
    // The amount starts at 1, and three taps make it 4.
    for (int i = 0; i < 3; ++i) player.Tap("more");
    EXPECT_EQ(bench.Side()->amount, 4);
    player.Picture("refining");
    player.Tap("craft");
    // Four bars use up eight ores: 31 - 8 = 23.
    ASSERT_TRUE(
        player.Until([&] { return character->CountInventoryItems(Hash("1.CopperOre")) == 23 && !bench.IsBusy(); }));
    EXPECT_EQ(bench.Side()->amount, 4) << "the next four are one tap";
    player.Tap("Silver Bar");
    EXPECT_TRUE(player.Until([&] { return bench.Side()->requirement == "You need 2 more Silver Ore"; }))
        << bench.Side()->requirement.toStdString();
    // With no silver ore at all, not even one bar is possible, and the amount drops from 4 to 0.
    EXPECT_EQ(bench.Side()->amount, 0);
    player.Picture("refining-nothing");
    const World::Use use(world);
    // The character stood one unit below the smelter and is now five away, which has to close the
    // bench without a tap.
    character->ServerInnerWarp(character->Position() - Vector2{0, 4});
    EXPECT_TRUE(player.Until([&] { return !bench.IsOpen(); }));
}

TEST_F(AtTheSmith, ShardsAndAFeather) {
    Give("RareShard", 14);
    Give("Feather", 1);
    {
        const World::Use use(world);
        character->ServerAddCoins(WingsPrice);
        // Two units to the left, which is where TouchBeside({-2, 0}) touches later.
        WingsCrafterNpc::Spawn(world, "Loren", character->Position() - Vector2{2, 0});
    }
    ASSERT_TRUE(Ready());
    auto& jewels = window.screens.Get<CraftingJewelPanel>();
    {
        const World::Use there(client.world);
        jewels.OpenAt(InTown::Person("Weaponsmithing"));
    }
    player.Tap("Honey Jewel");
    ASSERT_TRUE(player.Until([&] { return jewels.ready; }));
    player.Picture("jewels");
    player.Tap("craft");
    ASSERT_TRUE(player.Until([&] { return character->CountInventoryItems(Hash("RareJewel")) == 1; }));
    {
        const World::Use there(client.world);
        jewels.CloseAction();
    }
    player.TouchBeside({-2, 0});
    ASSERT_TRUE(player.Until([&] { return window.screens.Get<UICraftingWingsPanel>().ready; }));
    player.Picture("wings");
    player.Tap("craft");
    // The test doesn't settle which wings come out, so they are found by their kind and their name
    // is read from the server's item.
    ASSERT_TRUE(
        player.Until([&] { return std::ranges::count_if(character->InventoryItems(), &GameItem::IsWings) == 1; }));
    const std::string name = std::ranges::find_if(character->InventoryItems(), &GameItem::IsWings)->FullName();
    // Nobody tapped the wings, so the card has to open by itself. Waiting for it also gives the
    // message time to arrive, as the next line looks only once.
    EXPECT_TRUE(player.Until([&] { return player.Item("close card"); })) << "they are shown";
    EXPECT_EQ(client.world.Of<GameMessageUIController>().last.text, "You received " + name);
    player.Picture("wings-received");
}
