/*
 * Plays dungeon, cave and dragon events from both ends: state is set and read in the server's
 * world, while taps, pictures and what the player sees belong to the client's window. One fixture
 * spends a map item by hand and goes through the portals it leads to; the other moves the
 * character on the server and asks whether the client shows a thing of some type nearby. Changes
 * need frames to cross from one world to the other, so an action is followed by a wait with Until
 * before its result is used.
 */
#include "client/PlayedWorld.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/hud/DarkDimensionBlock.h"
#include "client/screens/items/InventoryUIController.h"
#include "entities/Monster.h"
#include "support/TestDatabase.h"
#include "view/ChatUIController.h"
#include "world/events/RedDragonInvasionController.h"
#include "world/events/RedDragonMonster.h"
#include "world/gathering/ResourceSpotMapManager.h"
#include "world/instances/CaveInstance.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/instances/PlayerInstances.h"
#include "world/instances/Portals.h"

struct GoingDown : PlayedWorld {
    GoingDown() : PlayedWorld({60, 130}, ClassType::Knight, 20) {
        const World::Use use(world);
        world.Create("Events", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
        // Two maps, so that spending one leaves a count to check: 2 - 1 = 1. The member map is
        // declared further down but is initialised before this body runs.
        character->ServerAddItemToInventory(map, 2);
    }
    const GameItem map = GameItem::CreateNew(ScriptableItem::GetMap(TierType::I), 0, 1);
};

TEST_F(GoingDown, AMapOpensAPortalBehindWhichElitesWait) {
    auto& bag = window.screens.Get<InventoryUIController>();
    auto& block = window.screens.Get<DarkDimensionBlock>();
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 1; }));
    player.Tap(QString::fromStdString(std::string(map.Name())));
    player.Tap("Use");
    ASSERT_TRUE(player.Until([&] { return player.Item("level 1"); }));
    player.Picture("dimension-levels");
    player.Tap("level 1");
    // Set inside the condition below, so the wait ends with the pointer in hand. The level button
    // must be gone too, or the touch could meet the window instead.
    DimentsionPortal* portal = nullptr;
    ASSERT_TRUE(player.Until([&] {
        return (portal = client.world.Find<DimentsionPortal>()) && window.item.Ready() && !player.Item("level 1");
    }));
    EXPECT_EQ(character->CountInventoryItems(map.hashId), 1);
    player.Picture("dimension-portal");
    player.TouchFigure([&] { return portal->Position() + Vector2{0, 0.3f}; });
    ASSERT_TRUE(player.Until([&] { return character->InstanceDungeonId() != 0; }));
    ASSERT_TRUE(player.Until([&] {
        // The timer is compared by its minutes alone, since seconds pass while the player waits:
        // 19:59 and 19:02 both count.
        return block.depth == "Level: 1" && block.kills == "0/35" && block.timer.startsWith("19:") &&
               window.item.Ready();
    }));
    ASSERT_TRUE(player.Until([&] { return window.item.Stage().InView() > 1; }));
    player.Picture("dark-dimension", 60);
    // Stands below a portal and taps it.
    const auto pass = [&](const Gate& gate, const char* picture) {
        character->Owner().SetPosition(gate.Position() + Vector2{0, -1.5f});
        const auto& own = client.world.Of<WorldView>().own;
        ASSERT_TRUE(player.Until([&] { return Distance(own->place, character->Position()) < 0.1f; }));
        const Vector2 place = gate.Position() + Vector2{0, 0.3f};
        // Waits until the gate is among the beings under that pixel and no loading screen is open;
        // a tap sent earlier could meet something else.
        ASSERT_TRUE(player.Until([&] {
            return window.item.Ready() && !window.screens.Get<LoadingOverlay>().IsOpen() &&
                   std::ranges::count(
                       window.item.Stage().Under(window.item.PixelsOf(place)), gate.ObjectId(), &Being::id);
        }));
        player.Picture(picture, 30);
        player.TouchFigure([&] { return place; });
    };
    // A copy taken before pass moves him to the gate. The shortcut has to bring him back to
    // exactly this place.
    const Vector2 arrival = character->Position();
    pass(*world.Find<DarkDimensionInstancePortal>(), "dimension-shortcut");
    ASSERT_TRUE(player.Until([&] { return character->Position() == arrival; }));
    pass(*world.Find<DarkDimensionInstanceExit>(), "dimension-exit");
    EXPECT_TRUE(player.Until([&] { return block.depth.isEmpty() && !character->InstanceDungeonId(); }));
}

struct Events : PlayedWorld {
    Events() : PlayedWorld({60, 130}, ClassType::Knight, 200) {
        const World::Use use(world);
        for (const MapContent& map : world.Of<Maps>().All())
            for (const GatheringPlacement& place : map.gathering)
                world.Create("Gathering", [&](Object& made) {
                    made.scene = NameOf(map.map);
                    made.Add<ResourceSpotMapManager>(place, std::vector<MonsterSpawnPoint*>{});
                });
    }
    // Sets the character down there, and waits until its player sees something of that kind.
    template <class T> bool Sees(Vector2 place) {
        character->Owner().SetPosition(place);
        return player.Until([&] {
            const World::Use use(client.world);
            // The list can hold empty and destroyed entries, hence the first two checks. The
            // distance keeps a thing of the same kind elsewhere from counting.
            const auto near = [&](const auto& each) {
                return each && !each->IsDestroyed() && each->template Get<T>() && Distance(each->Position(), place) < 9;
            };
            return window.item.Ready() && window.item.Stage().InView() > 1 &&
                   std::ranges::any_of(client.world.Objects(), near);
        });
    }
};

TEST_F(Events, NineCavesHideAGuardianAndRiches) {
    // Landing places folded into one number, x * 1000 + y: (60, 130) becomes 60130. A second cave
    // with the same place makes insert report false.
    std::set<float> seen;
    std::size_t caves = 0;
    {
        const World::Use use(world);
        world.Create("Caves", [](Object& object) { object.Add<CavesController>(); });
        caves = CavesController::Instance()->Caves().size();
    }
    ASSERT_EQ(caves, 9u);
    for (std::size_t i = 0; i < caves; ++i) {
        const MapContent& map = *world.Of<Maps>().Find(MapType::Cave);
        SCOPED_TRACE(map.caves[i].name + std::to_string(i));
        // Overwritten by each entrance found, because those of earlier rounds may still be among
        // the objects; the last in the list remains.
        Vector2 entrance;
        {
            const World::Use use(world);
            CaveInstance& cave = *CavesController::Instance()->Caves()[i];
            // With its time set to 0 the cave is due, and CheckTime opens it now instead of after
            // a wait.
            cave.NextSpawnTime = 0;
            cave.CheckTime();
            ASSERT_TRUE(cave.IsOpen());
            // The last one.
            for (const auto& each : world.Objects())
                if (each && !each->IsDestroyed() && each->Get<CaveEntrance>()) entrance = each->Position();
        }
        ASSERT_TRUE(Sees<CaveEntrance>(entrance + Vector2{0, -1.5f}));
        if (i == 0) player.Picture("cave-entrance");
        client.world.Find<CaveEntrance>()->CmdEnter();
        ASSERT_TRUE(player.Until([&] { return character->InstanceDungeonId() != 0; }));
        EXPECT_TRUE(seen.insert(character->Position().x * 1000 + character->Position().y).second);
        ASSERT_TRUE(Sees<Monster>(map.caves[i].monsterSpawnPoint + Vector2{0, -1.5f}));
        player.Picture(QString("cave-%1").arg(i + 1));
        const World::Use use(world);
        // Leaves the cave before the next round; otherwise the id would still be nonzero and the
        // wait for it would end at once.
        character->Get<PlayerInstances>()->ServerExitInstance();
    }
}

TEST_F(Events, ARedDragonLandsInEachMap) {
    TestDatabase database;
    {
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        world.Create("Dragons", [](Object& object) { object.Add<RedDragonInvasionController>(); });
        RedDragonInvasionController::Instance()->SpawnDragons();
    }
    for (const TierType tier : {TierType::I, TierType::II, TierType::III, TierType::IV, TierType::V}) {
        const World::Use use(world);
        const RedDragonMonster* dragon = RedDragonInvasionController::Instance()->Dragon(tier);
        ASSERT_TRUE(dragon);
        // He stands about 2.2 from the dragon, within the 9 that Sees allows. EXPECT lets the
        // remaining tiers be tried when one is not seen.
        EXPECT_TRUE(Sees<RedDragonMonster>(dragon->Position() + Vector2{2, -1}));
        player.Picture(QString("dragon-%1").arg(Number(tier)));
    }
}
