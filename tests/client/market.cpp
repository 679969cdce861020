/*
 * Buys, sells and takes back goods at the market through the client's window, with a real database
 * behind the server. The fixture stores a character, loads it one unit below the clerk and lets
 * each window frame drive both the worlds and the database's answers. Offer puts other people's
 * goods on sale before or during a test. The tests then tap through the buying, selling and
 * on-sale panels and compare the rows shown with the server's coins and inventory.
 */
#include "persistence/repositories/Market.h"
#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/market/MarketUIController.h"
#include "foundation/StableHash.h"
#include "social/market/GameMarketController.h"
#include "social/market/PlayerMarket.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

namespace {
// The stored amount is 0 here; those who add or offer the item state the amount themselves. Every
// perk gets the value 60, so that the list of values is as long as the list of perks.
GameItem Make(const char* name, RarityType rarity = {}, std::initializer_list<PerkType> perks = {}, uint8_t level = 0) {
    return GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode(name)), level, 0, {}, rarity,
        std::vector(perks), std::vector<uint8_t>(perks.size(), 60));
}

// A stored character before the market's clerk, with what others have on sale.
struct AtTheMarketer : testing::Test, CharacterWorld {
    AtTheMarketer() {
        const World::Use use(world);
        // Has to come before the first repository call, which is the one that creates the
        // character's row below.
        MySqlDataContext::Initialize(database.settings);
        world.Of<Maps>().Open(world);
        client.world.Of<Maps>().Open(client.world);
        world.Create("Market", [&](Object& object) { book = &object.Add<GameMarketController>(); });
        DbCharacter row;
        row.Name = "Maerwyn";
        row.AccountId = 1;
        row.Level = 60;
        row.Hp = 900;
        row.Coins = 128450;
        row.Map = MapType::Loren;
        for (const MapContent& map : *Maps::Content())
            for (const NeutralNpcPlacement& each : map.characters)
                if (each.component == "Marketer") {
                    // One unit below the clerk, so that TouchBeside({0, 1}) reaches the clerk. If
                    // the maps hold several, the last one found counts.
                    row.X = each.centre.x;
                    row.Y = each.centre.y - 1;
                }
        // Waits for the database, because Load needs the row with its id.
        row.Id = MySqlDataContext::Instance().Wait(DbCharacterRepository::CreateWithReturn(row));
        DbAccount account;
        account.Id = 1;
        character = &Load(row, &Last(), account);
        // Drawing is what moves everything on: each frame of the window advances the worlds by one
        // and hands over finished database results under the server's world. Without it,
        // player.Until would wait for purchases that never complete.
        window.onFrame = [this](float) {
            Frames(1);
            const World::Use here(world);
            MySqlDataContext::Instance().Deliver();
        };
    }
    void Offer(const GameItem& item, int price, int amount = 1) {
        const World::Use use(world);
        GameMarketInfo info{0, "Gerlinde", price, amount};
        // Stored first and added to the book second, so that the offer carries the id of its row.
        info.dbId = MySqlDataContext::Instance().Wait(
            DbMarketItemRepository::CreateWithReturn(DbMarketItem::CreateNew(item, info)));
        book->Add(item, info);
    }

    // Members are destroyed in reverse order, so the database outlives the window and the taps,
    // and the window outlives the taps that refer to it.
    TestDatabase database;
    Client& client = Join();
    GameMarketController* book = nullptr;
    Player* character = nullptr;
    Window window{client.world, {1600, 720}};
    Taps player{window};
};
}

TEST_F(AtTheMarketer, AThingIsFoundBoughtListedAndTakenBack) {
    // Levels 0 to 11 at steeply rising prices: 900 for the first, 4100 at level 2, 533300 at level
    // 11.
    for (int i = 0; i < 12; ++i)
        Offer(Make("1.ShortSword", RarityType::Magic, {PerkType::Strength}, static_cast<uint8_t>(i)),
            900 + 400 * i * i * i);
    Offer(Make("2.SleighSabre", RarityType::Rare, {PerkType::Strength, PerkType::AttackSpeed}, 4), 42000);
    Offer(Make("2.SleighSabre", RarityType::Unique,
              {PerkType::Strength, PerkType::AttackSpeed, PerkType::CriticalChance}, 7),
        480000);
    for (const char* each : {"1.CopperBar", "2.WolfHide"}) Offer(Make(each), 12, 250);
    {
        const World::Use use(world);
        character->ServerAddItemToInventory(Make("1.CopperOre"), 40);
        GameItem damaged = Make("1.Mace");
        // Worn down to 3, so the selling panel has to leave it out and say why.
        damaged.amountOrDurability = 3;
        character->ServerAddItemToInventory(damaged, 1);
    }
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1; }));
    player.TouchBeside({0, 1});  // whoever stands behind
    auto& market = window.screens.Get<MarketUIController>();
    ASSERT_TRUE(player.Until([&] { return market.IsOpen() && player.Item("Sword"); }));
    player.Picture("market");

    player.Tap("Sword");
    // Twelve short swords and two sabres.
    ASSERT_TRUE(player.Until([&] { return market.BuyPanel()->rows.rowCount() == 14; }));
    player.Tap("perk 1");
    player.Tap("choice Attack Speed");
    // Only the two sabres have Attack Speed; the short swords have Strength alone.
    ASSERT_TRUE(player.Until([&] { return market.BuyPanel()->rows.rowCount() == 2; }));
    player.Picture("market-search");
    // The full name is made by the item, so it is taken from the server's book. Just one sword is
    // Rare, the sabre for 42000.
    const std::string sabre =
        book->FilterEquipment(MarketCategory::Sword, {.rarity = RarityType::Rare}, "").at(0)->item.FullName();
    player.Tap(QString::fromStdString(sabre));
    player.Picture("market-offer");
    player.Tap("buy");
    // 128450 - 42000 leaves 86450 coins, and of the two sabres found the Unique one remains.
    ASSERT_TRUE(
        player.Until([&] { return character->Coins() == 128450 - 42000 && market.BuyPanel()->rows.rowCount() == 1; }));
    EXPECT_TRUE(player.Until(
        [&] { return client.world.Of<GameMessageUIController>().last.text == "You just bought " + sabre; }));

    player.Tap("back");
    player.Tap("Materials");
    player.Tap("Copper Bar");
    // Each tap buys one bar out of the 250. The count is awaited before the next tap, so that two
    // purchases don't overlap.
    for (int i = 1; i <= 2; ++i) {
        player.Tap("buy");
        ASSERT_TRUE(player.Until(
            [&] { return character->CountInventoryItems(GetScriptedStableHashCode("1.CopperBar")) == i; }));
    }
    player.Picture("market-goods");

    player.Tap("Sell");
    EXPECT_TRUE(player.Until([&] { return player.Item("damaged"); })) << "why the worn mace is missing";
    player.Picture("market-sell");
    player.Tap("Copper Ore");
    // The tapped keys make the price 42. After Tab, the typed 3 goes into the amount.
    player.Tap("key 4");
    player.Tap("key 2");
    player.Tap("more");
    player.Key(Qt::Key_Tab);
    player.Type("3");  // the digits keep the focus
    player.Picture("market-price");
    player.Tap("yes");
    player.Tap("On sale");
    ASSERT_TRUE(player.Until([&] { return market.OnSalePanel()->rows.rowCount() == 1; }));
    player.Picture("market-on-sale");
    // Goods on sale leave the inventory: 40 - 3 = 37.
    EXPECT_EQ(character->CountInventoryItems(GetScriptedStableHashCode("1.CopperOre")), 37);
    // Someone else asks 50 while the character's own ore costs 42. The cheapest offer is then
    // one's own, and buying is barred.
    Offer(Make("1.CopperOre"), 50, 10);
    player.Tap("Buy");
    player.Tap("Raw materials");
    player.Tap("Copper Ore");
    EXPECT_TRUE(player.Until([&] { return player.Item("hindrance") && !player.Item("buy")->isEnabled(); }))
        << "one's own is cheaper";
    player.Picture("market-hindrance");
    player.Tap("On sale");
    player.Tap("take Copper Ore");
    // Taking the offer back returns the three ores: 37 + 3 = 40.
    EXPECT_TRUE(player.Until([&] {
        return market.OnSalePanel()->rows.rowCount() == 0 &&
               character->CountInventoryItems(GetScriptedStableHashCode("1.CopperOre")) == 40;
    }));
}

TEST_F(AtTheMarketer, ManyPiecesAreBoughtWithOnePressAndAnyPriceIsAsked) {
    // Exactly one full page, so the next page is empty and shows the hint instead of rows.
    for (int i = 0; i < GameConstants::MarketItemsPerPage; ++i) Offer(Make("1.SmallAxe"), 100 + i);
    Offer(Make("1.CopperBar"), 12, 250);
    const GameItem sabre = Make("2.SleighSabre", RarityType::Unique);
    {
        const World::Use use(world);
        character->ServerAddItemToInventory(sabre, 1);
    }
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1; }));
    player.TouchBeside({0, 1});
    auto& market = window.screens.Get<MarketUIController>();
    ASSERT_TRUE(player.Until([&] { return market.IsOpen() && player.Item("Axe"); }));
    player.Tap("Axe");
    ASSERT_TRUE(player.Until([&] { return market.BuyPanel()->rows.rowCount() == GameConstants::MarketItemsPerPage; }));
    player.Tap("next page");
    EXPECT_TRUE(
        player.Until([&] { return market.BuyPanel()->empty == "No more offers. Search again for the first page"; }));
    // A new search begins at the first page again, which brings back the same full page.
    player.Tap("search");
    EXPECT_TRUE(player.Until([&] { return market.BuyPanel()->rows.rowCount() == GameConstants::MarketItemsPerPage; }));

    player.Tap("back");
    player.Tap("Materials");
    player.Tap("Copper Bar");
    const auto bars = [&] { return character->CountInventoryItems(GetScriptedStableHashCode("1.CopperBar")); };
    {
        const World::Use there(client.world);  // a held button works by a timer, outside of frames and events
        player.Press(0, "buy");
        // At least 4 and not exactly 4, since the held button may buy again before the count is
        // looked at.
        ASSERT_TRUE(player.Until([&] { return bars() >= 4; })) << "as long as it is held";
        player.Lift(0);
    }

    player.Tap("Sell");
    player.Tap(QString::fromStdString(sabre.FullName()));
    player.Tap("key 5");
    player.Tap("yes");
    // Looked up by the item's own id in the client's copy; a negative index means that it is gone.
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->FindInventoryIndex(sabre.id) < 0; }))
        << "far below what a smith pays";
    // The offer has to be finished before the market is closed.
    ASSERT_TRUE(player.Until([&] { return !market.SellPanel()->AmountAndPrice()->offered; }));
    const World::Use there(client.world);
    market.CloseAction();
    // The assignment returns the text itself, so this empties the last message and keeps a
    // reference to it. Any later message would show up in told.
    auto& told = client.world.Of<GameMessageUIController>().last.text = "";
    {
        const World::Use use(world);
        character->ServerAddItemToInventory(Make("1.CopperBar"), 1);
    }
    // The server's count already includes the new bar. Once the client's copy has the same number,
    // the bar has arrived there, and the text must still be empty.
    const int now = bars();
    EXPECT_TRUE(player.Until([&] {
        return client.Copy<Player>(*character)->CountInventoryItems(GetScriptedStableHashCode("1.CopperBar")) == now;
    }));
    EXPECT_EQ(told, "") << "this one was not bought";
}
