/*
 * Plays trades between simulated clients on a market backed by a real MySQL database, then checks
 * coins, inventories, offers and stored rows. People enter through a character row in the database
 * and ask through their client's copy of PlayerMarket, and the server gets time to answer before
 * anything is compared. Several tests build one string from the tables before and after a request,
 * so that a lost or doubled coin or item shows at once.
 */
#include "persistence/repositories/Market.h"
#include "foundation/UtcTicks.h"
#include "items/PlayerStorage.h"
#include "player/PlayerLoading.h"
#include "social/market/GameMarketController.h"
#include "social/market/PlayerMarket.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// Looks through all items for an exact asset name. An unknown name throws, so a misspelling fails
// the test at its cause.
const ScriptableItem& Asset(std::string_view name) {
    for (const ScriptableItem* item : ScriptableItem::All())
        if (item->AssetName() == name) return *item;
    throw std::invalid_argument(std::string(name));
}
// Perks and their rolls are two lists matched by position, so each perk gets a roll of 50 here;
// two perks give {50, 50}.
GameItem Sword(uint8_t level = 0, RarityType rarity = {}, std::initializer_list<PerkType> perks = {}) {
    return GameItem::CreateNew(
        Asset("1.ShortSword"), level, 0, {}, rarity, std::vector(perks), std::vector<uint8_t>(perks.size(), 50));
}
GameItem Ore(int amount) { return GameItem::CreateNew(Asset("1.CopperOre"), 0, amount); }

// Some people, each with a client, and a market whose table is a real one.
struct Market : Test, CharacterWorld {
    // The player and Trade() are the server's side; what the client sees must be fetched with
    // client->Copy. Once the player object is destroyed, the pointer must not be used until Back
    // sets it again.
    struct Person {
        Client* client;
        Connection* link;
        Player* player;
        PlayerMarket& Trade() const { return *player->Get<PlayerMarket>(); }
    };
    static constexpr int64_t Start = 100000;

    // The order counts: the context gets the settings of the test database first, because the
    // controller made by Open takes its offers from the tables.
    Market() {
        MySqlDataContext::Initialize(database.settings);
        Open();
    }
    // Runs before the members are destroyed, so the context is finished while the test database
    // still exists.
    ~Market() override { context.Finish(); }
    // Called again within a test, this acts as a restart: the old controller is destroyed and a
    // frame passes before the next is made, which can then know the offers only from the tables.
    void Open() {
        if (book) {
            book->Owner().Destroy();
            Frames(1);
        }
        world.Create("Market", [&](Object& object) { book = &object.Add<GameMarketController>(); });
    }
    // Stores a new character and enters with what the database gives back, so that a first entry
    // and a return take the same path through Back.
    Person Enter(const std::string& name) {
        Client& client = Join();
        DbAccount account;
        account.Id = ++accounts;
        DbCharacter row;
        row.Name = name;
        row.AccountId = account.Id;
        row.Level = 30;
        row.Hp = 50;
        row.Coins = Start;
        row.Map = MapType::Loren;
        context.Wait(DbCharacterRepository::CreateWithReturn(row));
        Person person{&client, &Last(), nullptr};
        Back(person, name, account);
        return person;
    }
    // Reads the character afresh, so coins and items are those last saved. Name and account must
    // match the stored row; only the player pointer is replaced, the link is used as it is.
    void Back(Person& person, const std::string& name, const DbAccount& account) {
        person.player = &Load(
            *context.Wait(DbCharacterRepository::GetCharacterSelectByName(name, account.Id)), person.link, account);
        Settle();
    }
    // What a client asks for, through its link.
    void Ask(const Person& person, const std::function<void(PlayerMarket&)>& what) {
        // Makes the client's world the current one until this returns, so that the calls are made
        // as the client and reach the server as requests.
        const World::Use there(person.client->world);
        what(*person.client->Copy<PlayerMarket>(person.Trade()));
    }
    // Gives the seller the goods, then lists them two frames later, when her client has had time
    // to learn of them. The quantity comes from amount, not from the item: Ore(10) with amount 3
    // gives and lists three. Returns the id of the last offer in her list, or 0 if she has nothing
    // on sale.
    int Sell(const Person& seller, const GameItem& item, int price, int amount = 1) {
        seller.player->ServerAddItemToInventory(item, amount);
        Frames(2);
        Ask(seller, [&](PlayerMarket& market) { market.ClientPutInventoryItemInMarket(item, price, amount); });
        Settle();
        return seller.Trade()._onSaleItems.empty() ? 0 : seller.Trade()._onSaleItems.All().back().marketInfo.dbId;
    }
    // Searches as the buyer's client and returns the prices in the order in which that client
    // holds them. The wait inside lets calls follow each other directly.
    std::vector<int> Prices(
        const Person& buyer, const EquipmentMarketFilter& filter, MarketCategory category = MarketCategory::Sword) {
        Ask(buyer, [&](PlayerMarket& market) { market.ClientLoadEquipment(category, filter); });
        Frames(12);  // a player gets two searches a second
        std::vector<int> prices;
        for (const GameMarketOffer& each : buyer.client->Copy<PlayerMarket>(buyer.Trade())->_items)
            prices.push_back(each.marketInfo.price);
        return prices;
    }
    // Everything that the tables hold: coins of all, also those owed, and each thing with where it is.
    std::string Stored() {
        // The context is finished before the tables are read through a separate connection. It
        // stays in use afterwards, so this may be called in the middle of a test.
        context.Finish();
        DbConnection connection(database.settings);
        int64_t coins = 0;
        std::string things;
        // Characters and offers are read in order of Id, so that equal tables give equal strings.
        // The owed coins need no order, as they are only summed.
        for (const auto& each : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>("order by Id"))) {
            coins += each.Coins;
            for (const DbCharacterItem& item : each.Inventory())
                things += fmt::format("{} has {} {}; ", each.Name, item.Name, item.Durability);
        }
        for (const auto& each : Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>("order by Id")))
            things += fmt::format("{} sells {} {}; ", each.Owner, each.Amount, each.Name);
        for (const auto& each : Db::Select<DbMarketSellCoin>(connection, Db::From<DbMarketSellCoin>()))
            coins += each.Amount;
        return fmt::format("{}{} coins", things, coins);
    }

    TestDatabase database;
    World::Use use{world};
    MySqlDataContext& context = MySqlDataContext::Instance();
    GameMarketController* book = nullptr;
    int accounts = 0;
};
}

// Bob pays 1000, Ann gets 970 and the tax of 30 leaves the game, so the sum over the tables falls
// from 200000 to 199970.
TEST_F(Market, AThingChangesHandsForItsPriceLessTheTax) {
    const Person ann = Enter("Ann"), bob = Enter("Bob");
    const GameItem sword = Sword();
    const int id = Sell(ann, sword, 1000);
    ASSERT_GT(id, 0);
    EXPECT_EQ(Stored(), "Ann sells 1 " + sword.FullName() + "; 200000 coins");
    EXPECT_THAT(Prices(ann, {}), IsEmpty()) << "her own";
    EXPECT_THAT(Prices(bob, {}), ElementsAre(1000));
    Ask(bob, [&](PlayerMarket& market) { market.ClientBuy(market._items[0]); });
    Settle();
    EXPECT_EQ(bob.player->Coins(), Start - 1000);
    EXPECT_EQ(ann.player->Coins(), Start + 970);
    EXPECT_THAT(ann.Trade()._onSaleItems, IsEmpty());
    EXPECT_EQ(Stored(), fmt::format("Bob has {} {}; 199970 coins", sword.FullName(), sword.amountOrDurability));

    // The pairs follow three percent rounded down, but at least one coin of tax and at least one
    // coin for the seller. So 66 loses 1 (1.98 cut), 67 loses 2 (2.01 cut), 2 still loses 1, and 1
    // loses nothing.
    for (const auto& [price, proceeds] : std::map<int, int>{{1, 1}, {2, 1}, {33, 32}, {34, 33}, {66, 65}, {67, 65},
             {99, 97}, {100, 97}, {1000, 970}, {12345, 11975}}) {
        EXPECT_EQ(PlayerMarket::Proceeds(price), proceeds) << price;
    }
}

TEST_F(Market, OfTwoWhoBuyTheLastOneAtOnceOneGetsIt) {
    const Person ann = Enter("Ann"), bob = Enter("Bob"), cyd = Enter("Cyd");
    const int id = Sell(ann, Sword(), 1000);
    for (const Person& each : {bob, cyd}) EXPECT_THAT(Prices(each, {}), ElementsAre(1000));
    // Both requests go out before the server gets time to answer, so they compete for the same id.
    // The search sent along shows what each sees afterwards.
    for (const Person& each : {bob, cyd})
        Ask(each, [&](PlayerMarket& market) {
            market.CmdBuy(MarketCategory::Sword, id);
            market.ClientLoadEquipment(MarketCategory::Sword, {});
        });
    Settle();
    EXPECT_EQ(bob.player->InventoryItems().size() + cyd.player->InventoryItems().size(), 1u);
    // Either may win, so only the pair of balances is fixed, not whose is whose.
    EXPECT_THAT((std::vector{bob.player->Coins(), cyd.player->Coins()}), UnorderedElementsAre(Start - 1000, Start));
    for (const Person& each : {bob, cyd})
        EXPECT_THAT(each.client->Copy<PlayerMarket>(each.Trade())->_items, IsEmpty()) << "it is seen that it is gone";
    EXPECT_EQ(ann.player->Coins(), Start + 970);
}

// Ann offers three pieces at 100 and Cyd five at 104. Ann is not const, because Back has to give
// her a new player object.
TEST_F(Market, GoodsAreSoldByThePieceAndWhoIsAwayIsPaidLater) {
    Person ann = Enter("Ann");
    const Person bob = Enter("Bob"), cyd = Enter("Cyd");
    Sell(ann, Ore(10), 100, 3);
    Sell(cyd, Ore(10), 104, 5);
    EXPECT_EQ(ann.player->InventoryItems().size(), 0u) << "three were given, three are listed";
    // She is saved before she is destroyed, so that her row is up to date while she is away.
    ann.player->ServerSavePlayerState(false);
    ann.player->Owner().Destroy();
    Settle();
    // The first call finds an empty list and only loads it, so its price of 0 plays no part. Later
    // calls buy one piece at the given price and return the row as the client then sees it.
    const auto buy = [&](int price) {
        Ask(bob, [&](PlayerMarket& market) {
            if (market._items.empty()) market.ClientLoadResouces(MarketCategory::RawMaterial);
            else market.ClientBuyResource(market._items[0].item, price);
        });
        Settle();
        std::string seen;
        for (const GameMarketOffer& each : bob.client->Copy<PlayerMarket>(bob.Trade())->_items)
            seen += fmt::format("{} for {}", each.marketInfo.amount, each.marketInfo.price);
        return seen;
    };
    EXPECT_EQ(buy(0), "8 for 100") << "one row, with all that others offer";
    // A piece may cost up to three percent more than the price sent along. For 97 that limit is
    // 99.91, below the 100 asked.
    EXPECT_EQ(buy(97), "8 for 100") << "not the price that he was shown";
    EXPECT_EQ(buy(100), "7 for 100");
    EXPECT_EQ(buy(100), "6 for 100");
    // This takes Ann's last piece, so the row now shows Cyd's amount and price.
    EXPECT_EQ(buy(100), "5 for 104");
    EXPECT_EQ(buy(100), "5 for 104") << "it is dearer by more than 3 %";
    EXPECT_EQ(bob.player->Coins(), Start - 300);
    EXPECT_EQ(bob.player->InventoryItems()[0].amountOrDurability, 3);
    // Bob has paid 300, of which Ann is owed 291. The tax is taken per piece, 3 coins each time,
    // so 9 are gone from 300000.
    EXPECT_EQ(Stored(), "Bob has Copper Ore 3; Cyd sells 5 Copper Ore; 299991 coins");

    DbAccount account;
    // Account numbers count up from 1 in the order of entering, and Ann was first.
    account.Id = 1;
    Back(ann, "Ann", account);
    // Owed coins are not there at once on entering, so four seconds' worth of ticks are played.
    Play(static_cast<int>(4 / TickLength));
    Settle();
    EXPECT_EQ(ann.player->Coins(), Start + 3 * 97);
    // The sum stays the same: the 291 coins have only moved from the owed rows to her character.
    EXPECT_EQ(Stored(), "Bob has Copper Ore 3; Cyd sells 5 Copper Ore; 299991 coins");
    // The rows must be gone as well, or the next log-in would pay her again.
    EXPECT_THAT(context.Wait(DbMarketSellCoinRepository::GetByNameAsync("Ann")), IsEmpty());
}

TEST_F(Market, ASecondTapBuysTheNextPieceIfItCostsLittleMore) {
    const Person ann = Enter("Ann"), bob = Enter("Bob"), cyd = Enter("Cyd");
    Sell(ann, Ore(10), 100, 1);
    Sell(cyd, Ore(10), 103, 2);
    Ask(bob, [&](PlayerMarket& market) { market.ClientLoadResouces(MarketCategory::RawMaterial); });
    Settle();
    const auto tap = [&](int times, int price) {
        Ask(bob, [&](PlayerMarket& market) {
            for (int i = 0; i < times; ++i) market.ClientBuyResource(Ore(1), price);
        });
        Settle();
    };
    // Both taps go out before an answer, so the second still names 100. By then the cheapest piece
    // is Cyd's at 103, just within the three percent.
    tap(2, 100);
    EXPECT_EQ(bob.player->CountInventoryItems(Ore(1).hashId), 2);
    EXPECT_EQ(bob.player->Coins(), Start - 200);
    // From 99 the limit is 101.97, so 103 is refused and Bob is told why.
    tap(1, 99);
    EXPECT_EQ(bob.player->CountInventoryItems(Ore(1).hashId), 2);
    EXPECT_EQ(bob.client->world.Of<GameMessageUIController>().last.text, "It costs more now");

    Sell(ann, Sword(), 1000);
    Frames(12);
    // A purchase also renews the list of goods. Here it is sent together with a search for swords,
    // whose result must be the one that stays.
    Ask(bob, [](PlayerMarket& market) {
        market.ClientBuyResource(Ore(1), 103);
        market.ClientLoadEquipment(MarketCategory::Sword, {});
    });
    Settle();
    Frames(12);
    ASSERT_THAT(bob.Trade()._items, SizeIs(1));
    EXPECT_EQ(bob.Trade()._items[0].item.hashId, Sword().hashId) << "a purchase does not undo a newer search";
}

// Most requests here call the server's side directly, without the Client methods in between, since
// the server has to refuse them by itself.
TEST_F(Market, WhatMayNotBeMovesNothing) {
    const Person ann = Enter("Ann"), bob = Enter("Bob");
    const int sword = Sell(ann, Sword(), 1000), ore = Sell(ann, Ore(10), 5, 10);
    // The axe is a second short sword and the logs are a stack of 1000 copper bars. The pet gets
    // an hour of premium time.
    const GameItem axe = GameItem::CreateNew(Asset("1.ShortSword")),
                   logs = GameItem::CreateNew(Asset("1.CopperBar"), 0, 1000);
    GameItem pet = GameItem::CreateNew(ScriptableItem::GetPet(PetType::Skeleton));
    pet.SetVipDuration(UtcTicks::Now() + 3600 * UtcTicks::PerSecond);
    for (const GameItem& each : {axe, logs, pet})
        bob.player->ServerAddItemToInventory(each, each.IsStackable() ? 1000 : 1);
    bob.player->ServerSavePlayerState(true);
    Settle();
    const std::string before = Stored();
    // Both players are saved before the comparison, so that a change made only in memory would
    // reach the tables and show.
    const auto refused = [&](const char* what, const Person& who, const std::function<void(PlayerMarket&)>& ask) {
        Ask(who, ask);
        Settle();
        for (const Person& each : {ann, bob}) each.player->ServerSavePlayerState(true);
        EXPECT_EQ(Stored(), before) << what;
    };
    const std::string axeId(axe.id), logsId(logs.id), petId(pet.id);
    refused("prices of nothing and less", bob, [&](PlayerMarket& market) {
        // INT32_MIN is included because its negation does not fit into an int.
        for (const int price : {0, -1, INT32_MIN}) {
            market.ServerRpcPutItemInMarket(axeId, price);
            market.ServerRpcPutStackableItemInMarket(logsId, price, 5);
        }
    });
    refused("amounts of nothing, less, and more than there are", bob, [&](PlayerMarket& market) {
        // The stack holds 1000, so 1001 is one too many. The price of 1 keeps even INT32_MAX
        // pieces within range, which leaves the amount as the only reason to refuse.
        for (const int amount : {0, -5, 1001, INT32_MAX}) market.ServerRpcPutStackableItemInMarket(logsId, 1, amount);
    });
    // The price is 1073741823. Two pieces would come to 2147483646 and still fit, but three make
    // 3221225469, more than a signed 32-bit number holds.
    refused("more coins than a number holds", bob,
        [&](PlayerMarket& market) { market.ServerRpcPutStackableItemInMarket(logsId, INT32_MAX / 2, 3); });
    refused("a premium thing, whose time is not stored with the offer", bob,
        [&](PlayerMarket& market) { market.ServerRpcPutItemInMarket(petId, 100); });
    Settle();  // his request must not wait for a save until the fight is over
    // A blow of zero damage puts him in a fight without costing health. The frames after the check
    // let the fight run out, so that later refusals have reasons of their own.
    bob.player->ServerOnDamage(nullptr, FloatingValueType::Normal, 0);
    refused("what he may be about to lose in a fight", bob,
        [&](PlayerMarket& market) { market.ServerRpcPutItemInMarket(axeId, 100); });
    Frames(16 * 20);
    // The axe lies in his inventory, not in his storage, and no item has the id "nothing".
    refused("what lies elsewhere", bob, [&](PlayerMarket& market) {
        market.ServerRpcPutStorageItemInMarket(axeId, 100);
        market.ServerRpcPutItemInMarket("nothing", 100);
    });
    refused("another's offer taken back", bob, [&](PlayerMarket& market) {
        market.ServerRpcTakeOnSaleItem(sword);
        market.ServerRpcTakeOnSaleItem(-1);
    });
    refused("her own offer bought", ann, [&](PlayerMarket& market) { market.CmdBuy(MarketCategory::Sword, sword); });
    // The offer holds ten pieces at 5 each. CmdBuy names no amount, so goods sold by the piece
    // must not be bought through it.
    refused("a stack for the price of one", bob,
        [&](PlayerMarket& market) { market.CmdBuy(MarketCategory::RawMaterial, ore); });
    refused("from another shelf", bob, [&](PlayerMarket& market) {
        market.CmdBuy(MarketCategory::Axe, sword);
        market.CmdBuy(static_cast<MarketCategory>(99), sword);
    });
    // The hash and the price of the first call fit Ann's ore, but Bob has not opened that shelf.
    refused("goods that were not shown", bob, [&](PlayerMarket& market) {
        market.CmdBuyResource(MarketCategory::RawMaterial, Ore(1).hashId, 5);
        market.CmdBuyResource(MarketCategory::RawMaterial, 0, -5);
    });
    // Leaves him 999 coins for a sword at 1000. The stored sum changes with this, so a new string
    // is needed to compare with.
    bob.player->ServerRemoveCoins(Start - 999);
    bob.player->ServerSavePlayerState(true);
    const std::string poor = Stored();
    Ask(bob, [&](PlayerMarket& market) { market.CmdBuy(MarketCategory::Sword, sword); });
    Settle();
    EXPECT_EQ(Stored(), poor) << "a coin too few";

    // A negative page counts as the first, where Ann's sword is, and pages past the end are empty.
    // INT32_MAX is tried because multiplying it by a page size overflows an int.
    for (const int page : {1, INT32_MAX, -7}) EXPECT_EQ(Prices(bob, {.page = page}).size(), page < 0 ? 1u : 0u);
    EXPECT_THAT(Prices(bob, {.perks = {static_cast<PerkType>(-3)}}), IsEmpty());
    Ask(bob, [&](PlayerMarket& market) {
        market.ClientLoadSigils({.page = INT32_MAX});
        market.ClientLoadResouces(static_cast<MarketCategory>(-1));
    });
    Settle();
    EXPECT_THAT(bob.Trade()._items, IsEmpty());
}

TEST_F(Market, SearchesFindTheCheapestFirst) {
    const Person ann = Enter("Ann"), bob = Enter("Bob");
    int id = 0;
    // Puts offers straight into the controller, without inventories or payment, so that dozens of
    // them need no waiting.
    const auto offer = [&](const Person& who, const GameItem& item, int price) {
        book->Add(item, {++id, who.player->Nickname(), price, 1});
    };
    // Added from the dearest to the cheapest, so that the order of adding cannot pass for sorting.
    for (int i = 45; i > 0; --i) offer(ann, Sword(), i);
    for (int i = 1; i <= 3; ++i) offer(bob, Sword(), i);
    // A page has 30 rows. Bob's three offers are among the cheapest, so if they were dropped after
    // the page was cut, he would see only 27.
    EXPECT_EQ(Prices(bob, {}).size(), 30u) << "his own leave no gaps";
    // Pages count from 0, so this one holds the remaining 15 prices, 31 to 45.
    EXPECT_THAT(Prices(bob, {.page = 1}), AllOf(SizeIs(15), Contains(45), Not(Contains(30))));
    offer(ann, Sword(10, RarityType::Magic, {PerkType::Strength}), 900);
    offer(ann, Sword(10, RarityType::Rare, {PerkType::Strength, PerkType::AttackSpeed}), 800);
    EXPECT_THAT(Prices(bob, {.minLevel = 10, .maxLevel = 10}), ElementsAre(800, 900));
    EXPECT_THAT(Prices(bob, {.rarity = RarityType::Magic}), ElementsAre(900));
    // Each perk asked for must be present, while their order and the repeated one make no
    // difference. The sword at 900 lacks AttackSpeed.
    EXPECT_THAT(
        Prices(bob, {.perks = {PerkType::AttackSpeed, PerkType::Strength, PerkType::Strength}}), ElementsAre(800));
    offer(ann, GameItem::CreateNew(Asset("1.KettleHelmet")), 7);
    offer(ann, GameItem::CreateNew(Asset("1.DentedBreastplate")), 9);
    // A type of 0 narrows nothing, so helmet and breastplate both appear.
    EXPECT_THAT(Prices(bob, {.typeItem = uint8_t{0}}, MarketCategory::Heavy), ElementsAre(7, 9));
    EXPECT_THAT(
        Prices(bob, {.typeItem = static_cast<uint8_t>(EquipmentType::Helmet)}, MarketCategory::Heavy), ElementsAre(7));

    const auto sigil = [&](PerkType perk, uint8_t roll, int price) {
        offer(ann,
            GameItem::CreateNew(*ScriptableItem::ClassSigils()[0], 1, 0, {}, {}, std::vector{perk}, std::vector{roll}),
            price);
    };
    sigil(PerkType::SigilAgilityBonus, 99, 1);
    sigil(PerkType::SigilStrengthBonus, 5, 30);
    sigil(PerkType::SigilStrengthBonus, 9, 40);
    sigil(PerkType::SigilStrengthBonus, 5, 20);
    // Sorted by the roll of the chosen perk, highest first, and by price among equals: roll 9 at
    // 40, then the rolls of 5 at 20 and 30. The roll of 99 belongs to another perk, so that sigil
    // comes last although it is the cheapest.
    Ask(bob, [&](PlayerMarket& market) { market.ClientLoadSigils({.orderBy = PerkType::SigilStrengthBonus}); });
    Frames(12);
    std::vector<int> prices;
    for (const GameMarketOffer& each : bob.Trade()._items) prices.push_back(each.marketInfo.price);
    EXPECT_THAT(prices, ElementsAre(40, 20, 30, 1));

    int searches = 0;
    // The list is cleared when a search is carried out, so counting the clears counts the
    // searches.
    bob.Trade()._items.OnChange.Listen(
        &bob.Trade(), [&](const auto& change) { searches += change.operation == SyncOperation::Clear; });
    // Six requests in each of 20 frames make 120, of which three at most may run. The last of each
    // frame has a filter of its own, so the result tells which request was kept.
    for (int frame = 0; frame < 20; ++frame) {
        Ask(bob, [&](PlayerMarket& market) {
            for (int i = 0; i < 5; ++i) market.ClientLoadEquipment(MarketCategory::Sword, {.page = i});
            market.ClientLoadEquipment(MarketCategory::Sword, {.minLevel = 10});
        });
        Frames(1);
    }
    EXPECT_THAT(searches, AllOf(Ge(1), Le(3))) << "two a second";
    Frames(12);
    EXPECT_THAT(bob.Trade()._items, SizeIs(2)) << "the last one counts";
}

TEST_F(Market, OffersOutliveTheServerButNotTheirSeller) {
    const Person ann = Enter("Ann");
    // Bob does not trade, but his coins are half of the 200000 expected below.
    Enter("Bob");
    const GameItem sword = Sword(3, RarityType::Magic, {PerkType::Strength});
    const int id = Sell(ann, sword, 1000);
    Sell(ann, Ore(10), 5, 10);
    Open();
    ASSERT_EQ(book->Count(), 2u);
    // Comparing the whole item shows that level, rarity and perk survive the way through the
    // table.
    EXPECT_EQ(book->TryGetItem(id)->item, sword);
    Ask(ann, [&](PlayerMarket& market) { market.ServerRpcTakeOnSaleItem(id); });
    Settle();
    EXPECT_EQ(ann.player->InventoryItems().size(), 1u);
    EXPECT_EQ(Stored(), fmt::format("Ann has {} {}; Ann sells 10 Copper Ore; 200000 coins", sword.FullName(),
                            sword.amountOrDurability));
    // Her ore is still on offer at this point and has to go with her.
    book->ForgetCharacter("Ann");
    EXPECT_EQ(book->Count(), 0u);
}

// Buyers must not keep a seller in the world after the player has left.
TEST_F(Market, ASellerWithoutAConnectionIsPaidAtTheNextLogIn) {
    const Person ann = Enter("Ann"), bob = Enter("Bob");
    const int id = Sell(ann, Sword(), 1000);
    Play(80);  // she has asked for what was sold while she was away
    Settle();
    // Her player stays in the world but no longer belongs to a connection, as after a lost link.
    server.RemoveOwnership(ann.player->Owner());
    Ask(bob, [&](PlayerMarket& market) { market.CmdBuy(MarketCategory::Sword, id); });
    // Looks after each tick and not only at the end, because a request on her behalf could begin
    // and end in between.
    while (book->Count()) {
        Play(1);
        ASSERT_FALSE(ann.player->HasRequests());
    }
    Settle();
    // She is not credited in memory; the 970 coins wait in the table instead.
    EXPECT_EQ(ann.player->Coins(), Start);
    const auto owed = context.Wait(DbMarketSellCoinRepository::GetByNameAsync("Ann"));
    EXPECT_THAT(owed, ElementsAre(Field(&DbMarketSellCoin::Amount, 970)));
}

// All is as it was: the offer, the coins, the thing.
TEST_F(Market, WhatTheDatabaseRefusesIsUndone) {
    const Person ann = Enter("Ann"), bob = Enter("Bob");
    const int id = Sell(ann, Sword(), 1000);
    const GameItem another = Sword();
    bob.player->ServerAddItemToInventory(another, 1);
    bob.player->ServerSavePlayerState(true);
    Settle();
    const std::string before = Stored();
    DbConnection connection(database.settings);
    // While this trigger exists, each update of a character row fails, and with it the purchase
    // and the listing that depend on one.
    connection.Run(
        "create trigger refuse before update on characters for each row signal "
        "sqlstate '45000' set message_text = 'no'");
    Ask(bob, [&](PlayerMarket& market) {
        market.CmdBuy(MarketCategory::Sword, id);
        market.ServerRpcPutItemInMarket(std::string(another.id), 50);
    });
    Settle();
    connection.Run("drop trigger refuse");
    EXPECT_EQ(bob.player->Coins(), Start);
    EXPECT_EQ(bob.player->InventoryItems().size(), 1u);
    EXPECT_TRUE(book->TryGetItem(id));
    EXPECT_EQ(Stored(), before);
    // The same purchase is tried again, which shows that the failure has left neither the offer
    // nor the buyer blocked.
    bob.player->ServerSavePlayerState(true);
    Settle();
    Ask(bob, [&](PlayerMarket& market) { market.CmdBuy(MarketCategory::Sword, id); });
    Settle();
    EXPECT_EQ(bob.player->InventoryItems().size(), 2u) << "now it goes through";
}
