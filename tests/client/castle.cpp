/*
 * Plays the castle from both sides in the real window: first the leader of the owning guild, at
 * the castle's people and on its walls, then a besieger who comes by the portal. The fixtures
 * prepare guild and castle directly on the server's objects, inside a World::Use. The tests then
 * touch the window and wait with Until, because what the server changes reaches the client's
 * copies and the panels some frames later. Blocks keep each World::Use short, so that it has ended
 * before the frames run.
 */
#include "client/InTown.h"
#include "client/screens/MapBanner.h"
#include "client/screens/castle/UICastleManagerPanel.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "client/screens/hud/SmallMap.h"
#include "client/screens/hud/UIDeadPanel.h"
#include "client/screens/items/StorageUIController.h"
#include "social/guild/PlayerGuild.h"
#include "support/QuietCastle.h"
#include "world/castle/CastleControllerEvent.h"

namespace {
// The tests calculate with these guild numbers: 3,845,200 coins are enough for a door stage at
// 1,000,000 but not for the next portal at 9,000,000. A derived fixture passes another person to
// stand at and keeps the rest.
struct AtTheSeneschal : InTown {
    explicit AtTheSeneschal(const char* person = "CastleManagerNpc") : InTown(person, 100) {
        const World::Use use(world);
        character->_map = MapType::Castle;
        character->_coins = 268'400;
        OpenQuietCastle(world);
        PlayerGuild& guild = character->Guild();
        guild._guildName = "Wolves";
        guild._rank = GameGuildRank::Master;
        guild._isCastleOwner = true;
        guild._coins = 3'845'200;
        guild._unlockedDimensionPortals = 2;
    }
};

struct AtTheCastlesStorage : AtTheSeneschal {
    AtTheCastlesStorage() : AtTheSeneschal("CastleStorage") {
        const World::Use use(world);
        // This one item is the 1 in the "1 / 200" that the storage test waits for.
        character->_castleStorage.Add(GameItem::CreateNew(*ScriptableItem::Wings().front()));
    }
};

struct AtThePortal : PlayedWorld {
    // The figure starts 1.5 below the waypoint, which is why the portal is later touched with
    // TouchBeside({0, 1.5f}).
    AtThePortal() : PlayedWorld(CastleController::waypointPosition + Vector2{0, -1.5f}, ClassType::Knight, 200) {
        const World::Use use(world);
        OpenQuietCastle(world);
        // The owner and the character's guild must differ, or he would be no besieger. Both names
        // come back in the throne's text, "[Wolves] Falls to Ravens".
        CastleControllerEvent::Instance()->_owner = "Wolves";
        character->Guild()._guildName = "Ravens";
        character->Guild()._rank = GameGuildRank::Master;
    }
    // Fells whatever matches both kind and part by dealing it exactly the Hp it has left. Without
    // a match nothing happens, and nothing is reported.
    void Break(CastleObjectType kind, CastlePart part) {
        const World::Use use(world);
        // Walks a copy, because an object that leaves the server's map as it falls would
        // invalidate the iterator of a loop over the map itself.
        for (const auto& [id, object] : std::unordered_map(server.Spawned()))
            if (auto* built = object->Get<CastleObjectEntity>();
                built && built->Kind() == kind && built->Part() == part) {
                built->ServerDoDamage(character, FloatingValueType::Normal, built->Hp());
            }
    }
    // Warps on the server, then runs frames until the client's copy is less than 1 away. That copy
    // is used unchecked, so a test has to wait for client.Copy before its first Go. The result of
    // Until is dropped: a figure that doesn't arrive shows up in the checks that follow.
    void Go(Vector2 to) {
        {
            const World::Use use(world);
            character->ServerInnerWarp(to);
        }
        player.Until([&] { return Distance(client.Copy<Player>(*character)->Position(), to) < 1; });
    }
};
}

TEST_F(AtTheSeneschal, WhoLeadsTheOwnersSeesWhatTheCastleCanBecome) {
    auto& castle = window.screens.Get<UICastleManagerPanel>();
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return castle.IsOpen() && castle.mayManage && player.Item("West Door"); }));
    player.Tap("West Door");
    ASSERT_TRUE(player.Until([&] { return castle.Upgrades()->rowCount() == 3; }));
    EXPECT_FALSE(castle.Upgrades()->At(0).enabled) << "what it costs is not known yet";
    {
        // What the panel calls West Door is the Door of the LeftGate here. Row 0 stays disabled
        // until the client hears that this is the object shown.
        const World::Use use(world);
        character->Guild()._shownObject = GameCastleObject{CastleObjectType::Door, CastlePart::LeftGate};
    }
    ASSERT_TRUE(player.Until([&] { return castle.Upgrades()->At(0).enabled; }));
    EXPECT_EQ(castle.Upgrades()->At(0).text, "HP: 500,000");
    EXPECT_EQ(castle.Upgrades()->At(0).value, "HP: 1,000,000 coins");
    {
        const World::Use use(world);
        // With these stages row 0 goes from 500,000 to 1,750,000 HP and is the only one of the
        // three still on offer; row 2 is at its max level.
        character->Guild()._objectStages = GameGuildStages{2, 3, 4};
    }
    ASSERT_TRUE(player.Until([&] { return castle.Upgrades()->At(0).text == "HP: 1,750,000"; }));
    EXPECT_TRUE(
        castle.Upgrades()->At(0).enabled && !castle.Upgrades()->At(1).enabled && !castle.Upgrades()->At(2).enabled);
    player.Tap("upgrade 0");
    ASSERT_TRUE(player.Until([&] { return !castle.Upgrades()->At(0).enabled; }))
        << "a second tap would pay the next stage as well";
    {
        const World::Use use(world);
        // The tap has locked row 0. A change of the guild's coins, here by just 100, is enough to
        // bring it back.
        character->Guild()._coins = 3'845'100;
    }
    ASSERT_TRUE(player.Until([&] { return castle.Upgrades()->At(0).enabled; }));
    EXPECT_EQ(castle.Upgrades()->At(2).text, "Recovery: 2%");
    EXPECT_EQ(castle.Upgrades()->At(2).value, "Recovery: Max level");
    player.Picture("castle");
    player.Tap("Portals");
    ASSERT_TRUE(player.Until([&] { return player.Item("unlock"); }));
    EXPECT_EQ(castle.unlockCost, "Cost: 9,000,000 coins");
    // The guild has 3,845,100 coins left at this point, less than the 9,000,000 asked.
    EXPECT_FALSE(castle.mayUnlock);
    player.Picture("castle-portals");
    player.Tap("Dark dimension");
    player.Tap("tier Tier III");
    ASSERT_TRUE(player.Until([&] { return castle.Levels()->rowCount() == 6; }));
    EXPECT_EQ(castle.Levels()->At(0).text, "1. [43-44 lvl]");
    EXPECT_TRUE(castle.enough);
    player.Picture("castle-dimension");
}

TEST_F(AtTheCastlesStorage, WhoStoresSomethingReadsWhoCanComeBackForIt) {
    const auto& storage = window.screens.Get<StorageUIController>();
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return storage._storageCapacity == "1 / 200" && player.Item("capacity"); }));
    EXPECT_EQ(storage.note, "Only the castle's owners can come back for it.");
    EXPECT_TRUE(player.Until([&] { return player.TextOverText("capacity").empty(); }))
        << player.TextOverText("capacity");
}

TEST_F(AtTheSeneschal, FallenDefendersMayComeBackToTheirWalls) {
    auto& dead = window.screens.Get<UIDeadPanel>();
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && client.Copy<Player>(*character); }));
    // Declared outside the block because the last check needs the spawn point after the World::Use
    // has ended.
    CastleController* castle = nullptr;
    {
        const World::Use use(world);
        castle = CastleController::Instance();
        castle->StartCastleFight();
    }
    EXPECT_TRUE(player.Until([&] { return !window.screens.Get<ForegroundUIButtonsController>().pointed; }))
        << "nobody serves meanwhile";
    {
        const World::Use use(world);
        character->ServerInnerWarp({438.5f, 60});
    }
    // Not asserted, as the wait only serves the picture: the surroundings of the new place should
    // have been drawn.
    player.Until([&] { return window.item.Stage().InView() > 3; });
    player.Picture("siege", 40);
    {
        const World::Use use(world);
        // Nobody is named as attacker, and the damage equals the Hp left, so one blow is fatal.
        character->ServerDoDamage(nullptr, {}, character->Hp());
    }
    ASSERT_TRUE(player.Until([&] { return dead.dead && dead.castle == "Castle"; }));
    player.Picture("fallen-defender");
    player.Tap("respawn in castle");
    // Reads the server's character and not the client's copy, so it passes only when the server
    // itself has revived and moved him.
    EXPECT_TRUE(player.Until(
        [&] { return !character->IsDead() && Distance(character->Position(), castle->DefendersSpawnPoint()) < 1; }));
}

TEST_F(AtThePortal, WhoHasSomethingToLoseIsAskedBeforeHeGoesToTheSiege) {
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && client.Copy<Player>(*character); }));
    {
        const World::Use use(world);
        character->ServerAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetMap(TierType::I), 0, 1), 1);
        CastleController::Instance()->StartCastleFight();
    }
    // The map is what he has to lose. The client should have it before the portal is touched, so
    // that the question doesn't depend on how fast the item arrives.
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->InventoryItems().size() == 1; }));
    player.Until([&] { return window.item.Stage().InView() > 3; });
    player.TouchBeside({0, 1.5f});
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    player.Picture("siege-question");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return character->MapType() == MapType::Castle; }));
    const auto& banner = window.screens.Get<MapBanner>();
    EXPECT_TRUE(player.Until([&] { return banner.zone == "[Safe Zone]" && banner.map == "Land of Trials 3"; }))
        << banner.zone.toStdString();
    player.Picture("siege-camp", 60);
    const auto& map = window.screens.Get<SmallMap>();
    // An empty list would pass the next check without proving anything, so some mark has to be
    // there first.
    ASSERT_TRUE(player.Until([&] { return !map.marks.empty(); }));
    EXPECT_EQ(std::ranges::find(map.marks, ChartSign::Castle, &ChartMark::sign), map.marks.end())
        << "its people are hidden";
    Go({441, 61.5f});
    EXPECT_TRUE(player.Until([&] { return banner.zone == "[PVP Zone]"; }));
}

TEST_F(AtThePortal, ABesiegerSeesWhatBarsTheWayAndHowLongTheThroneTakes) {
    using enum CastleObjectType;
    using enum CastlePart;
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && client.Copy<Player>(*character); }));
    {
        const World::Use use(world);
        CastleController::Instance()->StartCastleFight();
    }
    Go({441, 61.5f});
    // Only the gargoyle falls before the picture, so the door of the same gate is still in it. The
    // loop below names this gargoyle again, which does no harm: Break skips what is no longer
    // there.
    Break(Gargoyle, LeftGate);
    player.Picture("siege-gate", 200);
    for (const CastlePart part : {LeftGate, MiddleRoom}) {
        Break(Gargoyle, part);
        Break(Door, part);
    }
    Go({480.5f, 137});
    // Looks the throne up anew at every call, so Until sees its latest text. While the client
    // doesn't have it among its beings, the result is empty and simply fails the comparison.
    const auto throne = [&] {
        const auto& beings = client.world.Of<WorldView>().beings;
        const auto found = std::ranges::find(beings, "Throne", [](const auto& each) { return each->name; });
        return found == beings.end() ? "" : (*found)->title + " " + (*found)->casting;
    };
    // The countdown starts from 2:00. Waiting for 1:59 proves that it runs, and Until looks after
    // every frame, so a text that stands for a second isn't missed.
    EXPECT_TRUE(player.Until([&] { return throne() == "[Wolves] Falls to Ravens in 1:59"; })) << throne();
    player.Picture("siege-throne", 60);
    // Moving 2.5 away stops the countdown, and the text names the full 2:00 again.
    Go({480.5f, 134.5f});
    EXPECT_TRUE(player.Until([&] { return throne() == "[Wolves] A War Master or higher must hold it for 2:00"; }))
        << throne();
}
