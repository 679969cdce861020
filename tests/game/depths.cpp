/*
 * Sends players through dark dimensions, a cave and a dragon invasion on the real maps, and checks
 * that they arrive, are protected and come back to where they were. Calls mostly start at a
 * client's copy, and position, InstanceDungeonId and the PvP mark are read from the server's
 * player. GoIn is the usual beginning: it gives a map, uses it and sends the player through the
 * portal. Calls and spawns need a few frames to pass between server and client, so the order of
 * calls and Frames matters throughout.
 */
#include "engine/net/Templates.h"
#include "engine/space/Space.h"
#include "entities/Monster.h"
#include "foundation/UtcTicks.h"
#include "growth/PlayerExperience.h"
#include "persistence/repositories/Server.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/ChatUIController.h"
#include "view/DarkDimensionInfo.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/events/RedDragonInvasionController.h"
#include "world/events/RedDragonMonster.h"
#include "world/gathering/ResourceSpotMapManager.h"
#include "world/instances/CaveInstance.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/instances/PlayerInstances.h"
#include "world/instances/Portals.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

// The maps as they are, without their monsters.
struct Depths : testing::Test, CharacterWorld {
    static constexpr Vector2 Field{60, 130};
    Depths() : use(world) {
        world.Of<Maps>().Open(world);
        // Dimensions() finds the controller through Instance(), so one must be in the world before
        // a test begins.
        world.Create("Events", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
        Frames(1);
    }
    DarkDimensionInstanceController& Dimensions() { return *DarkDimensionInstanceController::Instance(); }
    static GameItem Map(int tier) {
        return GameItem::CreateNew(ScriptableItem::GetMap(static_cast<TierType>(tier)), 0, 1);
    }
    // Uses a map and goes in, by the client's calls.
    void GoIn(Player& player, SmallWorld::Client& client, int tier = 1, int level = 1) {
        // The new map has to end up as the last entry of the inventory, because the call below
        // takes its id from back().
        player.ServerAddItemToInventory(Map(tier), 1);
        Frames(2);
        client.Copy<Player>(player)->CmdUseDimensionMap(
            std::string(player.InventoryItems().back().id), static_cast<uint8_t>(level));
        Frames(3);
        GoThrough<DimentsionPortal>(client);
    }
    // Sends the call and runs no frames; the caller does that. The door must have reached the
    // client first, as Find looks in the client's world.
    template <class T> static void GoThrough(SmallWorld::Client& client) { client.world.Find<T>()->CmdEnter(); }
    void FallAll(const std::vector<Monster*>& monsters, Player& by) {
        for (Monster* each : monsters) each->ServerDoDamage(&by, FloatingValueType::Normal, each->Hp());
        Frames(3);
    }
    // Counts what still lives, so that a test can see whether something stays behind after an
    // instance has closed.
    std::size_t Objects() const {
        return static_cast<std::size_t>(
            std::ranges::count_if(world.Objects(), [](const auto& each) { return each && !each->IsDestroyed(); }));
    }
    // Twenty frames make a second: 30 minutes are 30 * 60 * 20 = 36000 frames.
    void Minutes(double minutes) { Frames(static_cast<int>(minutes * 60 * 20)); }
    World::Use use;
    Tracked ears;
};

TEST_F(Depths, FriendsFightThroughTwoLevelsAndComeOutWhereTheyWentIn) {
    auto [anna, annas] = Enter("Anna", Field, ClassType::Knight, 20);
    auto [bert, berts] = Enter("Bert", Field + Vector2{1, 0}, ClassType::Ranger, 20);
    const std::size_t before = Objects();
    GoIn(anna, annas);
    EXPECT_EQ(anna.InventoryItems().size(), 0u) << "the map is used up";
    GoThrough<DimentsionPortal>(berts);
    Frames(5);
    ASSERT_EQ(Dimensions().Instances().size(), 1u);
    // Usable until the last player leaves this level, which removes it; after that the test turns
    // to second.
    DarkDimensionInstance* first = Dimensions().Instances()[0].Get();
    for (Player* each : {&anna, &bert}) {
        EXPECT_LT(Distance(each->Position(), first->InstanceSpawnPoint()), 0.1f);
        EXPECT_TRUE(each->InPvpZone() && each->InstanceDungeonId() && each->MapType() == MapType::Loren);
    }
    EXPECT_EQ(annas.world.Of<DarkDimensionInfo>().now.level, 1);
    EXPECT_EQ(annas.world.Of<UIController>().banner.map, MapType::DarkDimension);

    Frames(7 * 20);
    ASSERT_EQ(first->Monsters().size(), 48u);
    // A copy, so the indexes hold while the monsters fall.
    auto elites = first->Monsters();
    EXPECT_EQ(elites[0]->CurrentLevel(), 3);
    for (Monster* each : elites) EXPECT_FALSE(world.Of<Space>().Blocked(each->Position() + Vector2{0.01f, 0.01f}));
    // 34 of 48 deaths are not enough; the 35th, further down, brings the boss.
    FallAll({elites.begin(), elites.begin() + 34}, anna);
    EXPECT_FALSE(first->Boss());
    // She waits before the mirror.
    anna.Owner().SetPosition(
        first->Here(world.Of<Maps>().Find(MapType::DarkDimension)->dimensions[0].bossRoomWarp.centre));
    Frames(3);
    FallAll({elites[34]}, anna);
    ASSERT_TRUE(first->Boss());
    EXPECT_EQ(annas.world.Of<GameMessageUIController>().last.text, "You can now enter the Demon's castle!!!");
    EXPECT_LT(Distance(anna.Position(), first->Boss()->Position()), 15) << "the mirror lets her in";
    // A quarter of its life crosses the first fifth (20 percent) but not the second (40), so one
    // call of three shadows is expected.
    first->Boss()->ServerDoDamage(&anna, FloatingValueType::Normal, first->Boss()->Hp() / 4);
    const auto shadow = [&](const auto& each) {
        const Monster* monster = each && !each->IsDestroyed() ? each->template Get<Monster>() : nullptr;
        return monster && !monster->IsElite() && !monster->IsBoss() &&
               monster->CurrentLevel() == first->Boss()->CurrentLevel();
    };
    EXPECT_EQ(std::ranges::count_if(world.Objects(), shadow), 3) << "it calls them at each fifth of its life";
    FallAll({first->Boss()}, anna);
    anna.Owner().SetPosition(
        first->Here(world.Of<Maps>().Find(MapType::DarkDimension)->dimensions[0].nextLevelPortalSpawnPoint));
    Frames(5);
    GoThrough<DarkDimensionInstanceNextLevelPortal>(annas);
    Frames(5);
    ASSERT_EQ(Dimensions().Instances().size(), 2u);
    DarkDimensionInstance* second = Dimensions().Instances()[1].Get();
    EXPECT_EQ(second->Level(), 2);
    EXPECT_LT(Distance(anna.Position(), second->InstanceSpawnPoint()), 0.1f);
    EXPECT_TRUE(anna.InPvpZone() && !anna.CanBeAttacked());

    // Bert has had enough, goes out, and back in by the portal that still stands: he follows Anna.
    berts.Copy<Player>(bert)->CmdExitDarkDimension();
    Frames(5);
    EXPECT_TRUE(bert.InstanceDungeonId()) << "the exit is five units away";
    bert.Owner().SetPosition(
        first->Here(world.Of<Maps>().Find(MapType::DarkDimension)->dimensions[0].exitPortalSpawnPoint));
    berts.Copy<Player>(bert)->CmdExitDarkDimension();
    Frames(5);
    // Back to the place where he himself had gone in, one unit from Anna's.
    EXPECT_EQ(bert.Position(), (Field + Vector2{1, 0}));
    EXPECT_FALSE(bert.InPvpZone() || bert.InstanceDungeonId());
    EXPECT_EQ(Dimensions().Instances().size(), 1u) << "the first level was left by all";
    GoThrough<DimentsionPortal>(berts);
    Frames(5);
    EXPECT_LT(Distance(bert.Position(), second->InstanceSpawnPoint()), 0.1f);

    // Just past the 20 minutes after which the dimension closes, even with players in it. Both
    // must then stand where they started, and the object count from the beginning shows that the
    // instances left nothing behind.
    Minutes(20.1);
    EXPECT_TRUE(Dimensions().Instances().empty());
    EXPECT_EQ(anna.Position(), Field);
    EXPECT_EQ(bert.Position(), (Field + Vector2{1, 0}));
    EXPECT_FALSE(anna.InPvpZone() || anna.InstanceDungeonId());
    EXPECT_EQ(Objects(), before);
}

TEST_F(Depths, WhoComesInIsStruckByNobodyBeforeHeSeesWhereHeIs) {
    auto [anna, annas] = Enter("Anna", Field, ClassType::Knight, 20);
    auto [bert, berts] = Enter("Bert", Field, ClassType::Ranger, 20);
    // Much life keeps Bert standing under Anna's blows; the reset below fills him up to the new
    // maximum, with which struck compares.
    bert._stats.Set(StatType::Vitality, 100'000);
    GoIn(anna, annas);
    Frames(5);
    // The last second of the town's protection must not stand in for the longer one of coming in,
    // or struck(14) would be true.
    bert._protectiveBubbleTime = NetworkTime::Time() + 1;  // he has left a town 14 seconds ago
    GoThrough<DimentsionPortal>(berts);
    const auto struck = [&, &anna = anna, &annas = annas, &bert = bert](int seconds) {
        // Anna is set onto Bert anew in each tick, so distance cannot be what saves him. The loop
        // ends with the first loss of life.
        for (int tick = 0; tick < seconds * 20 && bert.Hp() == bert.MaxHp(); ++tick) {
            anna.Owner().SetPosition(bert.Position());
            annas.Copy<Player>(anna)->CmdAttackTarget(bert.ObjectId());
            Frames(1);
        }
        return bert.Hp() < bert.MaxHp();
    };
    bert.GetHealth()->ServerReset();
    EXPECT_FALSE(struck(14));
    EXPECT_TRUE(struck(30));
    bert.Get<PlayerInstances>()->ServerExitInstance();
    EXPECT_FALSE(bert.CanBeAttacked()) << "nor when he comes out";
}

TEST_F(Depths, WhoIsLateFollowsTheOthersOverMoreThanOneLevel) {
    auto [anna, annas] = Enter("Anna", Field, ClassType::Knight, 20);
    auto [bert, berts] = Enter("Bert", Field, ClassType::Ranger, 20);
    GoIn(anna, annas);
    GoThrough<DimentsionPortal>(berts);
    const auto clear = [&, &anna = anna](std::initializer_list<Player*> who) {
        Frames(7 * 20);
        // The newest level stands last. Its monsters have to fall before Boss() is asked for,
        // because their deaths bring the boss; the seven seconds before let them appear.
        DarkDimensionInstance& level = *Dimensions().Instances().back();
        FallAll(level.Monsters(), anna);
        FallAll({level.Boss()}, anna);
        for (Player* each : who)
            each->ServerInnerWarp(
                level.Here(world.Of<Maps>().Find(MapType::DarkDimension)->dimensions[0].nextLevelPortalSpawnPoint));
        Frames(5);
    };
    clear({&anna, &bert});
    GoThrough<DarkDimensionInstanceNextLevelPortal>(annas);
    clear({&anna});
    GoThrough<DarkDimensionInstanceNextLevelPortal>(annas);
    Frames(5);
    // Levels 1 and 3 remain: Bert holds the first, while the second closed when Anna left it.
    ASSERT_EQ(Dimensions().Instances().size(), 2u) << "nobody is in the second one";
    // Anna went through to level 2 from here, but that level is gone; the door must lead Bert on
    // to level 3, and the first level closes behind him.
    GoThrough<DarkDimensionInstanceNextLevelPortal>(berts);
    Frames(5);
    EXPECT_EQ(bert.Position(), anna.Position());
    ASSERT_EQ(Dimensions().Instances().size(), 1u);
    EXPECT_EQ(Dimensions().Instances()[0]->Level(), 3);
}

TEST_F(Depths, AnInnerPortalMovesOnlyTheCallerAndOnlyFromNearBy) {
    auto [anna, annas] = Enter("Anna", Field, ClassType::Knight, 20);
    auto [bert, berts] = Enter("Bert", Field, ClassType::Ranger, 20);
    GoIn(anna, annas);
    GoThrough<DimentsionPortal>(berts);
    Frames(5);
    const Vector2 arrival = anna.Position();
    const auto& shortcut = *world.Find<DarkDimensionInstancePortal>();
    // The portal's reach lies between these distances: 2 units work, 3.5 do not.
    const Vector2 near = shortcut.Position() + Vector2{0, 2}, far = shortcut.Position() + Vector2{0, 3.5f};
    const auto use = [&, &anna = anna, &annas = annas, &bert = bert](const auto& portal, Vector2 from) {
        anna.Owner().SetPosition(from);
        bert.Owner().SetPosition(near);
        Frames(20);
        // Anna's client names Bert, who stands within reach. He must not move, whatever happens to
        // Anna.
        annas.template Copy<DarkDimensionInstancePortal>(portal)->ServerRpcUsePortal(bert.ObjectId());
        Frames(3);
        EXPECT_EQ(bert.Position(), near);
        return anna.Position();
    };
    EXPECT_EQ(use(shortcut, far), far);
    EXPECT_EQ(use(shortcut, near), arrival);
    EXPECT_TRUE(anna.InstanceDungeonId());
    // This portal stands at far, so near is 3.5 - 2 = 1.5 units from it. Unlike the shortcut, it
    // leads out into the open world.
    EXPECT_EQ(use(DarkDimensionInstancePortal::Spawn(world, far, {}, true), near), Field);
    EXPECT_FALSE(anna.InstanceDungeonId());
}

TEST_F(Depths, NothingIsTakenForADoorThatDoesNotOpen) {
    auto [anna, client] = Enter("Anna", Field, ClassType::Knight, 20);
    anna.ServerAddItemToInventory(Map(1), 3);
    const std::string map(anna.InventoryItems()[0].id);
    const auto left = [&, &anna = anna, &client = client](int level) {
        client.Copy<Player>(anna)->CmdUseDimensionMap(map, static_cast<uint8_t>(level));
        Frames(3);
        return anna.InventoryItems().empty() ? 0 : anna.InventoryItems()[0].amountOrDurability;
    };
    Frames(2);
    // Level 6 is accepted below, so 7 is the first beyond it; 0 lies under the lowest and 255 is
    // the end of uint8_t.
    for (const int level : {0, 7, 255}) EXPECT_EQ(left(level), 3);
    anna._inSafeZone = true;
    EXPECT_EQ(left(1), 3);
    anna._inSafeZone = false;
    EXPECT_EQ(left(6), 2);
    GoThrough<DimentsionPortal>(client);
    Frames(5);
    EXPECT_EQ(left(1), 2) << "not from inside";
    anna.Owner().SetPosition(world.Find<DarkDimensionInstanceExit>()->Position());
    client.Copy<Player>(anna)->CmdExitDarkDimension();
    Frames(5);
    // The world is full at 499.
    for (int i = 0; Dimensions().ServerOpenPortal({}, TierType::V, 1); ++i) ASSERT_LT(i, 499);
    // The ASSERT is the loop's body and runs after each opening, with i from 0 to 498 for 499 of
    // them; a 500th would reach i = 499 and fail. Anna's own instance is not among them, as it
    // closed when she left.
    EXPECT_EQ(Dimensions().Instances().size(), 499u);
    EXPECT_EQ(left(1), 2);
    EXPECT_EQ(client.world.Of<GameMessageUIController>().last.text, "No dimension can be opened now");
    // Nor does a next level open, and nobody waits for it.
    DarkDimensionInstanceNextLevelPortal::Spawn(*Dimensions().Instances()[0], anna.Position());
    Frames(3);
    auto& notices = client.world.Of<GameMessageUIController>();
    // The refused map has just left the same text; without this the check below would pass on the
    // old notice.
    notices.last = {};
    {
        const World::Use there(client.world);
        client.world.Find<DarkDimensionInstanceNextLevelPortal>()->Get<Figure>()->Look().serve();
    }
    Frames(3);
    EXPECT_TRUE(notices.last.text == "No dimension can be opened now" && !client.world.Of<UIController>().loading);
    for (const TierType tier : {TierType::Rookie, static_cast<TierType>(200)})
        EXPECT_FALSE(Dimensions().CanCreate(tier, 1));
    // Whoever is too strong stays outside, whatever its client thinks.
    anna.GetEntityLevel()->ServerSetLevel(61);
    // Sends CmdEnter without asking the client's side first, so the refusal has to come from the
    // server.
    GoThrough<DimentsionPortal>(client);
    client.Copy<Player>(anna)->CmdExitDarkDimension();
    Frames(5);
    EXPECT_EQ(anna.Position(), Field);
}

TEST_F(Depths, ABagOfMapsKeepsNobodyOut) {
    auto [anna, annas] = Enter("Anna", Field, ClassType::Knight, 20);
    auto [bert, berts] = Enter("Bert", Field + Vector2{1, 0}, ClassType::Ranger, 20);
    anna.ServerAddItemToInventory(Map(1), 30);
    Frames(2);
    const auto open = [&, map = std::string(anna.InventoryItems()[0].id), own = annas.Copy<Player>(anna)](int count) {
        for (int i = 0; i < count; ++i) own->CmdUseDimensionMap(map, 1);
        Frames(3);
        return Dimensions().Instances().size();
    };
    EXPECT_EQ(open(1), 1u);
    GoThrough<DimentsionPortal>(berts);
    Frames(3);
    // Bert's presence keeps the first one open whatever else is opened. Of the 29 that follow, 19
    // empty ones close again, which leaves 10 + 1 = 11.
    EXPECT_EQ(open(29), 11u) << "the last ten, and the one that Bert is in";
    EXPECT_TRUE(bert.InstanceDungeonId() == Dimensions().Instances()[0]->Id() && anna.InventoryItems().empty());
}

TEST_F(Depths, WhoeverLeavesOrDiesInsideIsSomewhereSensible) {
    DbCharacter row;
    row.Name = "Anna";
    row.Map = MapType::Loren;
    // 60.4 and 130.6 come back as 60.5 and 130.5, the middle of their cell, so the place expected
    // below differs a little from this one.
    row.X = 60.4f;
    row.Y = 130.6f;
    row.Level = 20;
    row.Hp = 100;
    row.Coins = 70;
    SmallWorld::Client& client = Join();
    Player& anna = Load(row, &Last());
    Frames(3);
    GoIn(anna, client);
    Frames(5);
    ASSERT_TRUE(anna.InstanceDungeonId());
    // Differs from the 70 she came with, so the saved row must hold the present purse and not that
    // of the entry.
    anna._coins = 100;
    const DbCharacter stored = anna.ServerPrepareCharacterToSave(false).Row;
    EXPECT_EQ(stored.Coins, 100);
    Player& later = Load(stored, nullptr);
    EXPECT_EQ(later.Position(), (Vector2{60.5f, 130.5f})) << "where she went in";
    EXPECT_TRUE(later.InstanceDungeonId() == 0 && later.MapType() == MapType::Loren && later.Coins() == 100);

    anna.ServerDoDamage(nullptr, FloatingValueType::Normal, anna.Hp());
    Frames(6 * 20);
    client.Copy<Player>(anna)->CmdRespawnMainTown();
    Frames(5);
    EXPECT_EQ(world.Of<Maps>().At(anna.Position())->map, MapType::Loren);
    EXPECT_FALSE(anna.InPvpZone() || anna.InstanceDungeonId() || anna.IsDead());
}

// Some hundred deaths, levels and rebirths among doors, with every call that leads in or out, in any order.
TEST_F(Depths, WhateverPeopleCallTheyComeBackToTheOpenWorld) {
    Random::Seed(7);
    std::vector<std::pair<Player*, SmallWorld::Client*>> all;
    for (const char* name : {"Anna", "Bert", "Carl"}) {
        SmallWorld::Client& client = Join();
        DbCharacter row;
        row.Name = name;
        row.Map = MapType::Loren;
        row.X = Field.x;
        row.Y = Field.y;
        row.Level = 20;
        row.Hp = 100;
        all.emplace_back(&Load(row, &Last()), &client);
    }
    // Below means on a map that has dimensions, or on no map at all.
    const auto isBelow = [&](Vector2 place) {
        const MapContent* map = world.Of<Maps>().At(place);
        return !map || !map->dimensions.empty();
    };
    const Vector2 hunt = world.Of<Maps>().Find(MapType::Frigidia)->monsters.at(0).grounds.at(0).centre;
    Frames(3);
    int wasBelow = 0;
    for (int step = 0; step < 4000; ++step) {
        const auto [player, client] = *Random::Element(all);
        Player& own = *client->Copy<Player>(*player);
        // The numbers from 9 up share the default case, so doors come up more often than any
        // single call.
        const int what = Random::Range(0, 12);
        SCOPED_TRACE(fmt::format("step {}: {} does {}", step, player->Nickname(), what));
        switch (what) {
        case 0: player->ServerAddItemToInventory(Map(5), 1); break;
        case 1:
            if (!own.InventoryItems().empty()) own.CmdUseDimensionMap(std::string(own.InventoryItems()[0].id), 1);
            break;
        case 2:
            // Sent twice without a frame between, so the second call must do no harm after the
            // first.
            own.CmdExitDarkDimension();
            own.CmdExitDarkDimension();
            break;
        case 3: own.CmdRespawnMainTown(); break;
        case 4:
            if (Random::Range(0, 4) == 0) player->ServerDoDamage(nullptr, FloatingValueType::Normal, player->Hp());
            break;
        case 5:
            // Provides the coins and a great deal of experience, so that case 6 has a chance to go
            // through.
            player->ServerAddCoins(GameConstants::RebirthCost);
            player->Experience().Add(int64_t{1} << 50, true);
            break;
        case 6: own.CmdRebirth(); break;
        case 7:
            if (!Dimensions().Instances().empty())
                FallAll((*Random::Element(Dimensions().Instances()))->Monsters(), *player);
            break;
        case 8:
            // Done rarely, as 20 minutes are 24000 frames; it lets instances run out with people
            // still inside.
            if (Random::Range(0, 40) == 0) Minutes(20);
            break;
        default:  // to a door that it sees, and through it
            // The doors come from the client's own objects. No frame runs between finding one and
            // the two calls, so the pointer holds.
            std::vector<Gate*> gates;
            for (const auto& [id, object] : client->Network().Spawned())
                if (Gate* gate = object->Get<Gate>()) gates.push_back(gate);
            if (!player->IsDead() && !player->InstanceDungeonId()) player->ServerMapWarp(MapType::Frigidia, hunt);
            if (gates.empty()) break;
            Gate& gate = **Random::Element(gates);
            if (!player->IsDead()) player->ServerInnerWarp(gate.Position());
            gate.CmdEnter();
            gate.CmdEnter();
        }
        Frames(3);
        for (const auto& [each, link] : all) {
            // The row tells where a player would wake after leaving the game now: at InstanceX and
            // InstanceY if InstanceId is set, else at X and Y. That place must lie in the open
            // world, unless the row holds no life.
            const DbCharacter row = each->ServerPrepareCharacterToSave(true).Row;
            const bool below = isBelow(each->Position());
            wasBelow += below;
            // For the living, place and mark agree: below exactly when InstanceDungeonId is set.
            // The dead are let off until they rise.
            ASSERT_TRUE(each->IsDead() || below == (each->InstanceDungeonId() != 0)) << each->Nickname();
            ASSERT_TRUE(row.Hp < 1 ||
                        !isBelow(row.InstanceId ? Vector2{*row.InstanceX, *row.InstanceY} : Vector2{row.X, row.Y}))
                << each->Nickname();
        }
    }
    // 4000 steps with three players are 12000 looks; more than 1000 of them below show that the
    // doors really were used.
    EXPECT_GT(wasBelow, 1000);
}

// The places of ore and wood in Loren.
static void GatherIn(World& world) {
    world.Create("Gathering", [&](Object& made) {
        made.scene = "Loren";
        // The list of monster points is empty, so this manager has no places for animals, and the
        // cave test can take the first Monster it finds for the guardian.
        made.Add<ResourceSpotMapManager>(
            world.Of<Maps>().Find(MapType::Loren)->gathering.at(0), std::vector<MonsterSpawnPoint*>{});
    });
}

TEST_F(Depths, HidesOfACaveLieThereUntilItCloses) {
    const Ref<ResourceSpot> hide(&ResourceSpot::Spawn(world, *ResourceSpotKind::Find("HideI"), "Cave", {60, 131}));
    Frames(30 * 60 * 20);
    EXPECT_TRUE(hide);
}

TEST_F(Depths, ACaveOpensIsEmptiedAndClosesAgain) {
    GatherIn(world);
    world.Create("Caves", [](Object& object) { object.Add<CavesController>(); });
    auto [anna, client] = Enter("Anna", Field, ClassType::Knight, 20);
    world.Of<ServerOnlinePlayers>()["Anna"] = &anna;
    std::string said;
    client.world.Of<ChatUIController>().OnMessage.Listen(&ears, [&](const ChatMessage& message) {
        if (!message.onlyChatPanel) said = message.message;
    });
    CaveInstance& cave = *CavesController::Instance()->Caves().at(0);
    // A closed cave waits 1800 seconds, of which the frames so far have taken a few. Setting 0
    // makes the opening due at once.
    EXPECT_GE(cave.NextSpawnTime, 1790);
    cave.NextSpawnTime = 0;
    Frames(12 * 20);
    ASSERT_TRUE(cave.IsOpen());
    EXPECT_EQ(said, "The Cave appeared in Loren");
    const Vector2 entrance = world.Find<CaveEntrance>()->Position();
    // One unit off the entrance, so that a return to this very place can be told from a return to
    // the entrance itself.
    anna.Owner().SetPosition(entrance + Vector2{0, -1});
    Frames(10);
    const bool dangerous = anna.InPvpZone();  // the cave may have opened in such a place
    GoThrough<CaveEntrance>(client);
    Frames(5);
    EXPECT_EQ(anna.Position(), cave.SpawnPoint());
    EXPECT_TRUE(anna.InPvpZone() && anna.InstanceDungeonId());

    const auto spots = [&] {
        std::vector<ResourceSpot*> all;
        for (const auto& each : world.Objects())
            if (each && !each->IsDestroyed() && each->scene == "Cave")
                if (auto* spot = each->Get<ResourceSpot>()) all.push_back(spot);
        return all;
    };
    EXPECT_EQ(spots().size(), 8u);
    Monster& guardian = *world.Find<Monster>();
    const Vector2 den = guardian.Position();
    FallAll({&guardian}, anna);
    Frames(40);
    EXPECT_TRUE(cave.IsOpen()) << "until what it left is used up";
    EXPECT_EQ(spots().size(), 9u);
    // The fallen guardian left a ninth spot, which is the one nearest to the den. Gathering it
    // closes the cave although the other eight have not been touched.
    const auto all = spots();
    (*std::ranges::min_element(all, {}, [&](ResourceSpot* each) {
        return Distance(each->Position(), den);
    }))->ServerGather();
    Frames(40);
    EXPECT_FALSE(cave.IsOpen() || world.Find<CaveEntrance>());
    EXPECT_TRUE(spots().empty());
    EXPECT_GE(cave.NextSpawnTime, 1800);

    // The cave is closed already, but she is still in it; standing on the exit takes her out
    // without a call.
    anna.Owner().SetPosition(world.Of<Maps>().Find(MapType::Cave)->caves.at(0).exit.centre);
    Frames(5);
    EXPECT_EQ(anna.Position(), (entrance + Vector2{0, -1})) << "the way out stays open";
    EXPECT_EQ(anna.InstanceDungeonId(), 0);
    EXPECT_EQ(anna.InPvpZone(), dangerous);
}

TEST_F(Depths, RedDragonsComeAfterACountdownAndOnceADay) {
    TestDatabase database;
    // The invasion leaves a row that is read back below, so the database is made ready before the
    // controller exists.
    MySqlDataContext::Initialize(database.settings);
    GatherIn(world);
    world.Create("Dragons", [](Object& object) { object.Add<RedDragonInvasionController>(); });
    auto& invasion = *RedDragonInvasionController::Instance();
    auto [anna, client] = Enter("Anna", Field, ClassType::Knight, 20);
    world.Of<ServerOnlinePlayers>()["Anna"] = &anna;
    std::vector<std::string> notices;
    client.world.Of<GameMessageUIController>().OnNotice.Listen(
        &ears, [&](const auto& notice) { notices.push_back(notice.text); });
    client.Copy<Player>(anna)->CmdStartRedDragonInvasionCounting();
    Frames(5);
    EXPECT_FALSE(invasion.IsCountingStarted()) << "she is no administrator";
    anna._permission = PermissionType::Admin;
    client.Copy<Player>(anna)->CmdStartRedDragonInvasionCounting();
    Minutes(30.1);
    // Eleven notices count down and the twelfth tells the start, so index 10 is the last minute.
    ASSERT_EQ(notices.size(), 12u);
    EXPECT_EQ(notices.front(), "Red Dragon Invasion will be started in 30 minutes");
    EXPECT_EQ(notices[10], "Red Dragon Invasion will be started in 1 minute");
    EXPECT_EQ(notices[11], "Red Dragon Invasion started!");
    RedDragonMonster* dragon = invasion.Dragon(TierType::I);
    ASSERT_TRUE(dragon);
    EXPECT_FALSE(invasion.Dragon(TierType::II)) << "this world has no place for it";
    const auto row = MySqlDataContext::Instance().Wait(DbRedDragonInvasionRepository::GetLastRow());
    ASSERT_TRUE(row);
    // Asked again while the first dragon lives, it must keep that one.
    invasion.SpawnDragons();
    EXPECT_EQ(invasion.Dragon(TierType::I), dragon) << "never two in one map";
    FallAll({dragon}, anna);
    EXPECT_FALSE(invasion.Dragon(TierType::I));

    constexpr int64_t Minute = 60 * UtcTicks::PerSecond, Hour = 60 * Minute, Day = 24 * Hour, Today = 738000 * Day;
    struct Case {
        int64_t last, now, next;
        bool atOnce;
    } cases[] = {
        {Today - Day, Today + 20 * Hour, Today + Day, true},  // the server was down
        {0, Today + 20 * Hour, Today + Day, false},
        {Today - Day, Today + 12 * Hour, 0, false},
        {Today, Today + 18 * Hour + 40 * Minute, Today + Day, false},
    };
    // Last held yesterday and started at 20:00, today's invasion was missed: it begins at once and
    // the next is tomorrow. With 0 for the last one, nothing is made up for. At noon the hour is
    // still to come, and at 18:40 after today's invasion tomorrow is next.
    for (const Case& each : cases) {
        const auto plan = RedDragonInvasionController::PlanAfterStart(each.last, each.now);
        EXPECT_EQ(plan.nextInvasion, each.next);
        EXPECT_EQ(plan.atOnce, each.atOnce);
    }
    // The planned day and the hour must both have come: 18:30 on that day passes, 18:29 does not,
    // nor does 18:30 when the plan says tomorrow.
    EXPECT_TRUE(RedDragonInvasionController::IsTime(Today, Today + 18 * Hour + 30 * Minute));
    EXPECT_FALSE(RedDragonInvasionController::IsTime(Today + Day, Today + 18 * Hour + 30 * Minute));
    EXPECT_FALSE(RedDragonInvasionController::IsTime(Today, Today + 18 * Hour + 29 * Minute));
}
