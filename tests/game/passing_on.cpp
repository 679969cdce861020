/*
 * Lets four characters drop, pick up, sell, buy and pay into a guild against a MySQL database, and
 * adds up what the tables hold to see that nothing is doubled or lost. The fixture stores the
 * characters, then loads each of them into the world with a client of its own. Tests act through
 * the clients' copies with Ask or call the server's methods directly, and play frames in between
 * so that requests move on. Stored finishes the database work under way before it counts, and a
 * trigger makes the updates of chosen characters fail on demand.
 */
#include "items/drops/Loot.h"
#include "persistence/repositories/Guilds.h"
#include "persistence/repositories/Market.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "social/market/GameMarketController.h"
#include "social/market/PlayerMarket.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include <gmock/gmock.h>
#include <latch>

using namespace testing;

namespace {
const std::vector<std::string> Names{"Ann", "Bob", "Cyd", "Dan"};
// What each of the four starts with: together 4 * 30000 = 120000 coins and 4 * 6 = 24 things.
constexpr int Coins = 30000, Things = 6;

// What passes from one to another exists once, whenever the server dies and whatever the database refuses.
struct PassingOn : Test, CharacterWorld {
    struct Person {
        Client* client;
        Player* player;
    };

    static void SetUpTestSuite() { ScriptableItem::InitCache(); }
    PassingOn() {
        MySqlDataContext::Initialize(database.settings);
        world.Create("Guilds", [&](Object& object) { object.Add<GuildSystem>(); });
        world.Create("Market", [&](Object& object) { object.Add<GameMarketController>(); });
        connection.Run("create table refused (Name varchar(50))");
        // Only updates are refused, so the characters can still be inserted below. As the error is
        // raised before the update, a listed character's row stays as it was until AllowAll
        // empties the table.
        connection.Run(
            "create trigger refuse before update on characters for each row if exists (select 1 from refused where "
            "Name = new.Name) then signal sqlstate '45000' set message_text = 'no'; end if");
        std::vector<DbCharacterItem> things;
        for (const std::string& name : Names) {
            DbAccount account;
            DbCharacter row;
            things.clear();
            // Takes the first six kinds that do not stack and may be both dropped and listed;
            // otherwise a drop or an offer could be turned down for reasons that have nothing to
            // do with storing. Items are created anew for each character, since Stored tells
            // things apart by their ids.
            for (const ScriptableItem* each : ScriptableItem::All())
                if (const GameItem thing = GameItem::CreateNew(*each);
                    things.size() < Things && !each->IsStackable() && thing.CanBeDropped() &&
                    PlayerMarket::MayBeListed(thing)) {
                    things.push_back(DbCharacterItem::CreateNew(thing));
                }
            row.Name = name;
            // people grows at the end of each round, so Ann gets account 1 and Dan account 4.
            row.AccountId = account.Id = static_cast<int32_t>(people.size()) + 1;
            row.Level = 30;
            row.Hp = 50;
            row.Coins = Coins;
            row.Map = MapType::Loren;
            row.InventoryData.Write(things);
            // The insert gives the row its id, which has to be known before the character is
            // loaded from it.
            row.Id = context.Wait(DbCharacterRepository::CreateWithReturn(row));
            Client& client = Join();
            people[name] = {&client, &Load(row, &Last(), account)};
        }
        Settle();
    }
    // Runs before any member is destroyed, so the work that is still under way finds its database
    // and world.
    ~PassingOn() override { context.Finish(); }

    Player& operator[](const std::string& name) { return *people.at(name).player; }
    void Refuse(const std::string& name) { connection.Run("insert into refused values (@name)", {{"name", name}}); }
    void AllowAll() { connection.Run("delete from refused"); }
    // What a client asks for, through its link.
    template <class T> void Ask(const std::string& name, const std::function<void(T&)>& what) {
        const Person& person = people.at(name);
        // The client's world is in use only until the end of this call. The copy is taken for
        // granted, so the character must have reached that client before.
        const World::Use there(person.client->world);
        what(*person.client->Copy<T>(*person.player->Get<T>()));
    }
    std::vector<Loot*> Bags() {
        std::vector<Loot*> bags;
        for (const auto& [id, object] : server.Spawned())
            if (Loot* bag = object->Get<Loot>()) bags.push_back(bag);
        return bags;
    }
    void Drop(const std::string& name) {
        if (!(*this)[name].InventoryItems().empty())
            Ask<Player>(name, [&](Player& own) {
                // The id comes from the server's inventory, so it names something that the
                // character holds right now.
                own.CmdPlayerDrop(std::string(Random::Element((*this)[name].InventoryItems())->id), 1);
            });
    }
    void PickUp(const std::string& name) {
        for (Loot* bag : Bags()) {
            // Without owners anybody may take the bag, whoever it was meant for.
            bag->_lootOwners.Clear();
            const World::Use there(people.at(name).client->world);
            // A bag that has not reached this client yet is skipped; a later call can still get
            // it.
            if (Loot* copy = people.at(name).client->Copy<Loot>(*bag)) copy->CmdPickUpAll((*this)[name].ObjectId());
        }
    }

    // How long it takes if each answer of the database comes with the next frame.
    int FramesUntilFree(const std::string& name) {
        int frames = 0;
        // Counts frames and not time, so a slow machine does not change the result. Whoever is
        // never free gives 1000, far beyond the limits of 100 and 20 that the tests set.
        for (; (*this)[name].HasRequests() && frames < 1000; ++frames) {
            Play(1);
            context.Finish();
            FinishReads();
        }
        return frames;
    }
    // When all readers are here at once, every earlier read has been answered. Waiting for one later read would not
    // do: on a busy machine it overtakes, and frames pass that are not the game's fault.
    void FinishReads() {
        // There are as many reads as readers, and none returns before the last has arrived, so no
        // reader can take two of them. With fewer reads the latch would never open.
        std::latch allHere(MySqlDataContext::Readers);
        std::vector<Later<bool>> reads;
        for (int i = 0; i < MySqlDataContext::Readers; ++i)
            reads.push_back(context.Read(MySqlDataContext::Everything, [&](DbConnection&) {
                allHere.arrive_and_wait();
                return true;
            }));
        // The reads refer to the latch on this stack, so none may outlive the function.
        for (const Later<bool>& read : reads) context.Wait(read);
    }

    // What the tables hold: would it be all, if the server died now?
    struct Sum {
        // things counts each find, twice only the repetitions: an id found in three places adds 3
        // to the one and 2 to the other.
        std::size_t things = 0, twice = 0;
        int64_t coins = 0;
    };
    Sum Stored() {
        // What has been handed to the database counts as done; what a request has not yet handed
        // over is missing, just as after a crash.
        context.Finish();
        Sum sum;
        std::set<std::string> ids;
        const auto count = [&](const std::string& id) {
            ++sum.things;
            sum.twice += !ids.insert(id).second;
        };
        for (const auto& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>())) {
            sum.coins += row.Coins;
            for (const auto& each : row.Inventory()) count(each.ItemId);
        }
        // Coins can be with a character, in an unpaid sale or in a guild, and things in an
        // inventory or on the market. A bag on the ground is in no table, so the sum of things may
        // drop for a while.
        for (const auto& row : Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>())) count(row.ItemId);
        for (const auto& row : Db::Select<DbMarketSellCoin>(connection, Db::From<DbMarketSellCoin>()))
            sum.coins += row.Amount;
        for (const auto& row : Db::Select<DbGuild>(connection, Db::From<DbGuild>())) sum.coins += row.Coins;
        return sum;
    }

    // The order matters: connection needs the settings of database, and is gone again before it.
    TestDatabase database;
    World::Use use{world};
    MySqlDataContext& context = MySqlDataContext::Instance();
    DbConnection connection{database.settings};
    std::map<std::string, Person> people;
};
}

TEST_F(PassingOn, WhatIsDroppedIsGoneFromItsOwnerBeforeAnotherCanHaveIt) {
    (*this)["Ann"].ServerAddTempTrials(600);
    Drop("Ann");
    Play(2);
    // The thing has left the inventory, but the bag waits until the owner is stored without it. If
    // the bag came first, a crash could leave the thing with both the old owner and the finder.
    EXPECT_TRUE((*this)["Ann"].InventoryItems().size() == Things - 1 && Bags().empty());
    while (Bags().empty()) Play(1);
    EXPECT_EQ(Stored().things, Names.size() * Things - 1) << "it lies on the ground, and nowhere else";
    // Gives the bag time to reach Bob's client, as PickUp passes over bags without a copy there.
    Play(2);
    PickUp("Bob");
    Settle();  // he may just be asking what the market owes him
    EXPECT_EQ(Stored().things, Names.size() * Things) << "whoever takes it is stored at once";

    const auto trials = [&](const char* name) {
        return Db::SelectOne<DbCharacter>(
            connection, Db::From<DbCharacter>("where Name = @name"), {{"name", std::string(name)}})
            ->TempTrials;
    };
    EXPECT_EQ(trials("Ann"), 600);
    (*this)["Ann"].ServerDropItemsOnDeath(&(*this)["Bob"]);
    EXPECT_TRUE((*this)["Ann"].InventoryItems().empty());
    EXPECT_TRUE((*this)["Bob"].HasRequests()) << "he would leave without the trials";
    Frames(3);
    // Looks at the table for about a second at most and plays no frames, so the server cannot take
    // in the answer meanwhile. Once Ann's trials are gone there, Bob's must already be stored.
    for (int i = 0; trials("Ann") && i < 1000; ++i) usleep(1000);
    EXPECT_EQ(trials("Bob"), 600) << "if the server dies before it has heard that Ann is stored";
    Settle();
    // Bob has the first thing, and Ann's other five lie on the ground: 24 - 5 = 19.
    EXPECT_EQ(Stored().things, Names.size() * Things - (Things - 1));
    EXPECT_TRUE(trials("Ann") == 0 && trials("Bob") == 600);
}

// Whoever killed somebody waits for the trials. The victim must not be able to keep him busy, nor a
// large bag the database.
TEST_F(PassingOn, NobodyIsHeldUpByAnothersRequests) {
    Ask<PlayerGuild>("Ann", [](PlayerGuild& guild) { guild.CmdCreateGuild("Wolves", 1, Color{}); });
    Settle();
    Ask<PlayerGuild>("Ann", [](PlayerGuild& guild) {
        // If Bob had to wait for these one by one, a frame each, he would need more than the 100
        // frames allowed below.
        for (int i = 0; i < 150; ++i) guild.CmdDepositCoins(1);
    });
    Play(2);
    (*this)["Ann"].ServerAddTempTrials(600);
    (*this)["Ann"].ServerDropItemsOnDeath(&(*this)["Bob"]);
    EXPECT_LT(FramesUntilFree("Bob"), 100);
    EXPECT_EQ((*this)["Bob"].TempTrials(), 600);

    Settle();
    // Made only after everything has settled, so that just the writes caused by picking up are
    // recorded.
    connection.Run("create table written (Name varchar(50))");
    connection.Run(
        "create trigger count_writes after update on characters for each row insert into written values (new.Name)");
    for (Loot* bag : Bags()) {
        const World::Use there(people["Bob"].client->world);
        for (uint8_t slot = 0; slot < Things; ++slot)
            people["Bob"].client->Copy<Loot>(*bag)->CmdPickup((*this)["Bob"].ObjectId(), slot);
    }
    Settle();
    EXPECT_EQ((*this)["Bob"].InventoryItems().size(), 2u * Things);
    EXPECT_EQ(connection.Run("select Name from written").rows.size(), 1u)
        << "one copy for all that he took in this frame";
}

TEST_F(PassingOn, ASellerIsPaidForManySalesAtOnce) {
    const auto ore = std::ranges::find_if(
        ScriptableItem::All(), [](const ScriptableItem* each) { return each->AssetName() == "1.CopperOre"; });
    const GameItem stack = GameItem::CreateNew(**ore, 0, 60);
    (*this)["Ann"].ServerAddItemToInventory(stack, 60);
    Ask<PlayerMarket>(
        "Ann", [&](PlayerMarket& market) { market.ServerRpcPutStackableItemInMarket(std::string(stack.id), 100, 60); });
    Settle();
    // Holds up Ann's requests, so that the payments pile up behind this one. The flag is passed as
    // a parameter and not captured, because the lambda itself is gone after the statement while
    // its coroutine runs on.
    bool isBusy = true;
    (*this)["Ann"].ServerRequest([](const bool& isBusy) -> Routine {
        while (isBusy) co_await NextFrame{};
    }(isBusy));
    for (const char* name : {"Bob", "Cyd", "Dan"}) {
        Ask<PlayerMarket>(
            name, [](PlayerMarket& market) { market.ServerRpcLoadResources(MarketCategory::RawMaterial); });
        Play(3);
        Ask<PlayerMarket>(name, [&](PlayerMarket& market) {
            // Three buyers with 20 purchases each take exactly the 60 pieces on offer.
            for (int i = 0; i < 20; ++i) market.CmdBuyResource(MarketCategory::RawMaterial, stack.hashId, 100);
        });
    }
    // The sales must be through while Ann is still held up; otherwise the count below would
    // include waiting for the buyers.
    for (const char* name : {"Bob", "Cyd", "Dan"}) FramesUntilFree(name);
    isBusy = false;
    EXPECT_LT(FramesUntilFree("Ann"), 20) << "she could neither trade nor leave";
    EXPECT_EQ((*this)["Ann"].Coins(), Coins + 60 * PlayerMarket::Proceeds(100));
}

TEST_F(PassingOn, WhoeverCannotBeStoredKeepsItAndIsTold) {
    std::vector<std::string> told;
    // Declared after told, so it is destroyed before the list that the callback writes to.
    Tracked ears;
    people["Ann"].client->world.Of<GameMessageUIController>().OnNotice.Listen(
        &ears, [&](const auto& notice) { told.push_back(notice.text); });
    Refuse("Ann");
    Drop("Ann");
    Settle();
    EXPECT_TRUE(Bags().empty());
    EXPECT_THAT(told, ElementsAre(HasSubstr("could not save")));
    (*this)["Ann"].ServerDropItemsOnDeath(&(*this)["Bob"]);
    Settle();
    // Neither the refused drop nor the refused death has cost her anything: all six things are
    // back.
    EXPECT_EQ((*this)["Ann"].InventoryItems().size(), Things + 0u);
    AllowAll();
    Drop("Ann");
    Settle();
    EXPECT_EQ(Bags().size(), 1u);
}

TEST_F(PassingOn, ARefusedPaymentIsNotInTheGuildThatIsStoredMeanwhile) {
    Ask<PlayerGuild>("Ann", [](PlayerGuild& guild) { guild.CmdCreateGuild("Wolves", 1, Color{}); });
    Settle();
    GuildSystem& guilds = *GuildSystem::Instance();
    guilds.AddToGuild("Ann", "Wolves", (*this)["Bob"]);
    Settle();
    // Measured after the guild exists, so that whatever its founding changes is not part of the
    // comparison.
    const Sum all = Stored();
    for (const bool refused : {true, false}) {
        refused ? Refuse("Bob") : AllowAll();
        Ask<PlayerGuild>("Bob", [](PlayerGuild& guild) { guild.CmdDepositCoins(500); });
        for (int frame = 0; frame < 6; ++frame) {
            // Each change of rank stores the guild while Bob's payment is under way. If the guild
            // already counted the 500 in memory, this write would put them into the table although
            // Bob's row still has them. Up and down alternate, so after six frames he has his old
            // rank.
            guilds.ChangeRank(*guilds.GuildOf("Bob"), "Bob", frame % 2 ? -1 : 1);
            Play(1);
            ASSERT_EQ(Stored().coins, all.coins) << "a server that dies now";
        }
        Settle();
        EXPECT_EQ(guilds.GuildOf("Bob")->coins, refused ? 0 : 500);
    }
}

// Gifts, deaths, payments and deals in any order, while now this one and now that one cannot be stored.
TEST_F(PassingOn, EveryCoinAndThingExistsOnceWhateverIsRefused) {
    Random::Seed(7);
    Ask<PlayerGuild>("Ann", [](PlayerGuild& guild) { guild.CmdCreateGuild("Wolves", 1, Color{}); });
    Settle();
    for (const char* name : {"Bob", "Cyd"}) GuildSystem::Instance()->AddToGuild("Ann", "Wolves", (*this)[name]);
    Settle();
    const Sum all = Stored();
    int refusals = 0, deals = 0;
    // How often an offer meets a buyer depends on how busy the machine is.
    const auto isEnough = [&] { return refusals > 10 && deals > 10; };
    // Plays at least 400 steps, and up to 4000 as long as there are not more than ten refusals and
    // ten deals.
    for (int step = 0; step < 400 || (!isEnough() && step < 4000); ++step) {
        const std::string& one = *Random::Element(Names);
        Player& player = (*this)[one];
        switch (Random::Range(0, 11)) {
        case 0:
            Refuse(one);
            ++refusals;
            break;
        case 1:
        // Has two cases against one for Refuse, so that refusals do not pile up until nobody can
        // be stored.
        case 2: AllowAll(); break;
        case 3: Drop(one); break;
        case 4: PickUp(one); break;
        case 5:
            // A second draw makes deaths rarer, since each of them empties an inventory. The
            // killer may be drawn as the victim himself.
            if (Random::Range(0, 3) == 0) player.ServerDropItemsOnDeath(&(*this)[*Random::Element(Names)]);
            break;
        case 6: Ask<PlayerGuild>(one, [](PlayerGuild& guild) { guild.CmdDepositCoins(Random::Range(1, 500)); }); break;
        case 7:
            if (!player.InventoryItems().empty())
                Ask<PlayerMarket>(one, [&](PlayerMarket& market) {
                    market.ServerRpcPutItemInMarket(std::string(Random::Element(player.InventoryItems())->id), 1);
                });
            break;
        case 8:
            for (const std::string& seller : Names)
                for (const auto* offer : GameMarketController::Instance()->GetOnSaleItems(seller))
                    Ask<PlayerMarket>(one, [&](PlayerMarket& market) {
                        seller == one ? market.ServerRpcTakeOnSaleItem(offer->marketInfo.dbId)
                                      : market.CmdBuy(offer->category, offer->marketInfo.dbId);
                        // Counts what was asked for, one's own offers taken back included, whether
                        // or not it succeeds.
                        ++deals;
                    });
            break;
        case 9:  // another write stores the guild, maybe in the middle of a payment
            if (GameGuild* guild = GuildSystem::Instance()->GuildOf("Bob"))
                GuildSystem::Instance()->ChangeRank(
                    *guild, "Bob", guild->GetMember("Bob")->rank == GameGuildRank::Member ? 1 : -1);
            break;
        default: player.ServerSavePlayerState(true);
        }
        Play(Random::Range(0, 4));
        // Stored waits for the database, so counting after each step would leave hardly any writes
        // to overlap.
        if (step % 5) continue;
        const Sum now = Stored();
        ASSERT_TRUE(now.twice == 0 && now.coins <= all.coins)
            << "a server that dies after step " << step << " leaves " << now.twice << " things twice and " << now.coins
            << " coins of " << all.coins;
    }
    AllowAll();
    // Many requests may wait still, and no bag lies there for more than a minute.
    do {
        // Requests that are answered late can still put down new bags, so Dan goes on collecting
        // until nobody waits and no bag is left.
        PickUp("Dan");
        Play(3);
        context.Finish();
    } while (AnyWaits() || !Bags().empty());
    Settle();
    // Brings the tables up to what the characters have in memory before the final count, which
    // must match exactly.
    for (const std::string& name : Names) (*this)[name].ServerSavePlayerState(true);
    const Sum now = Stored();
    EXPECT_TRUE(now.things == all.things && now.twice == 0 && now.coins == all.coins)
        << now.things << " things of " << all.things << ", " << now.coins << " coins of " << all.coins;
    EXPECT_TRUE(isEnough());
}
