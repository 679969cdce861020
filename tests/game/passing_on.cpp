#include "items/drops/GameLootManager.h"
#include "player/PlayerLoading.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// What passes from one character to another is stored on both sides at once, whenever the server dies.
struct PassingOn : Test, CharacterWorld {
    static void SetUpTestSuite() { ScriptableItem::InitCache(); }
    PassingOn() { MySqlDataContext::Initialize(database.settings); }
    ~PassingOn() override { context.Finish(); }

    Player& Load(const std::string& name, Connection& owner) {
        DbAccount account;
        account.Id = ++accounts;
        DbCharacter row;
        row.Name = name, row.AccountId = account.Id, row.Level = 1, row.Hp = 50, row.Map = MapType::Loren;
        row.Id = context.Wait(DbCharacterRepository::CreateWithReturn(row));
        return CharacterWorld::Load(row, &owner, account);
    }
    DbCharacter Stored(const std::string& name) {
        context.Finish();
        return *context.Wait(context.Read(context.Everything, [name](DbConnection& connection) {
            return Db::SelectOne<DbCharacter>(connection, Db::From<DbCharacter>("where Name = @name"), {{"name", name}});
        }));
    }
    std::string Items(const std::string& name) {
        std::string names;
        for (const DbCharacterItem& each : Stored(name).Inventory()) names += each.Name + ";";
        return names;
    }
    void PickUp(Client& client, const Player& who) {
        for (const auto& [id, object] : server.Spawned())
            if (const Loot* bag = object->Get<Loot>()) {
                const World::Use there(client.world);
                client.Copy<Loot>(*bag)->CmdPickUpAll(who.ObjectId());
            }
        Frames(3);
    }

    TestDatabase database;
    World::Use use{world};
    MySqlDataContext& context = MySqlDataContext::Instance();
    int accounts = 0;
};
}

TEST_F(PassingOn, WhatAnotherDroppedIsStoredWithBoth) {
    Client& annsClient = Join();
    Player& ann = Load("Ann", Last());
    Client& bobsClient = Join();
    Player& bob = Load("Bob", Last());
    const GameItem sword = GameItem::CreateNew(*ScriptableItem::All().front());
    const std::string name = sword.FullName() + ";";
    ann.ServerAddItemToInventory(sword, 1);
    ann.ServerSavePlayerState(true);
    EXPECT_EQ(Items("Ann"), name);

    GameLootManager::CreateLoot(nullptr, {ann.InventoryItems()[0]}, {}, &ann);
    ann.ServerTryRemoveInventoryItem(std::string(ann.InventoryItems()[0].id), 1);
    Frames(3);
    EXPECT_EQ(Items("Ann"), name);                      // it lies on the ground
    PickUp(bobsClient, bob);
    EXPECT_EQ(Items("Ann") + "|" + Items("Bob"), name + "|") << "a moment later, however often it goes to and fro";
    Frames(4 * 20);
    EXPECT_EQ(Items("Ann") + "|" + Items("Bob"), "|" + name);

    // Bob goes while Ann reaches for what he left: nobody is marked online who is gone.
    GameLootManager::CreateLoot(nullptr, {bob.InventoryItems()[0]}, {}, &bob);
    bob.ServerTryRemoveInventoryItem(std::string(bob.InventoryItems()[0].id), 1);
    Frames(3);
    bob.ServerSavePlayerState(false);
    PickUp(annsClient, ann);
    Frames(4 * 20);
    EXPECT_EQ(Items("Ann") + "|" + Items("Bob"), name + "|");
    EXPECT_TRUE(Stored("Ann").Online && !Stored("Bob").Online);
}

TEST_F(PassingOn, WhatLiesInTheBagOfSomebodyWhoLeftIsStoredSoon) {
    Join();
    Player& ann = Load("Ann", Last());
    Client& bobsClient = Join();
    Player& bob = Load("Bob", Last());
    GameLootManager::CreateLoot(nullptr, {GameItem::CreateNew(*ScriptableItem::All().front())}, {}, &ann);
    ann.ServerSavePlayerState(false);
    ann.Owner().Destroy();
    Frames(3);
    PickUp(bobsClient, bob);
    Frames(4 * 20);
    EXPECT_NE(Items("Bob"), "");
}

// The database would still have with her what another has by then.
TEST_F(PassingOn, WhoeverCannotBeStoredGivesNothingAway) {
    Client& client = Join();
    Player& ann = Load("Ann", Last());
    for (const ScriptableItem* each : ScriptableItem::All())
        if (ann.InventoryItems().empty() && GameItem::CreateNew(*each).CanBeDropped()) ann.ServerAddItemToInventory(GameItem::CreateNew(*each), 1);
    Frames(3);
    DbConnection connection(database.settings);
    const auto drops = [&] {
        ann.ServerSavePlayerState(true);
        context.Finish();
        {
            const World::Use there(client.world);
            client.Copy<Player>(ann)->CmdPlayerDrop(std::string(ann.InventoryItems()[0].id), 1);
        }
        Frames(3);
        return ann.InventoryItems().empty();
    };
    connection.Run("create trigger refuse before update on characters for each row signal sqlstate '45000' set message_text = 'no'");
    EXPECT_FALSE(drops());
    connection.Run("drop trigger refuse");
    EXPECT_TRUE(drops());
}

TEST_F(PassingOn, WhoeverIsStoredFirstTakesTheOthersAlong) {
    std::vector<Player*> all;
    for (const char* name : {"Ann", "Bob", "Cyd"}) Join(), all.push_back(&Load(name, Last())), all.back()->ServerAddCoins(7);
    ServerSaveTogether(*all[0], *all[1]), ServerSaveTogether(*all[2], *all[1]);
    all[1]->ServerSavePlayerState(false);
    EXPECT_TRUE(Stored("Ann").Coins == 7 && Stored("Bob").Coins == 7 && Stored("Cyd").Coins == 7);
    EXPECT_TRUE(Stored("Ann").Online && !Stored("Bob").Online && Stored("Cyd").Online);
    all[0]->ServerAddCoins(1), all[2]->ServerAddCoins(1);
    all[0]->ServerSavePlayerState(true);
    Frames(4 * 20);
    EXPECT_TRUE(Stored("Ann").Coins == 8 && Stored("Cyd").Coins == 7) << "they have nothing more to do with each other";
}

TEST_F(PassingOn, TrialsOfTheFallenAreStoredWithBoth) {
    Join();
    Player& ann = Load("Ann", Last());
    Join();
    Player& bob = Load("Bob", Last());
    ann.ServerAddTempTrials(600);
    ann.ServerSavePlayerState(true);
    EXPECT_EQ(Stored("Ann").TempTrials, 600);
    ann.ServerDropItemsOnDeath(&bob);
    Frames(4 * 20);
    EXPECT_TRUE(Stored("Ann").TempTrials == 0 && Stored("Bob").TempTrials == 600);
}
