/*
 * Sets a Walker down in the areas of a small made-up map and checks what entering and leaving them
 * causes. On a server the areas call the walker's MapVisitor methods, which write into heard. On a
 * client they change the screen instead, and only for the local character. The same fixture serves
 * both; ClientAreas just gives the world the other role.
 */
#include "foundation/Layers.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/maps/MapAreas.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct Walker : Component, MapVisitor {
    int CurrentLevel() const override { return level; }
    bool IsLocalPlayer() const override { return local; }
    std::string WhyNotLeave(MapType) const override { return ""; }
    void ServerMapTransition(MapType from, MapType to) override {
        heard.push_back(fmt::format("{} to {}", NameOf(from), NameOf(to)));
    }
    void ServerMapWarp(MapType map, Vector2 to) override {
        heard.push_back(fmt::format("{} {},{}", NameOf(map), to.x, to.y));
    }
    void ServerEnterSafeZone() override { heard.push_back("safe"); }
    void ServerExitSafeZone() override { heard.push_back("unsafe"); }
    int level = 20;
    bool local = true;
    std::vector<std::string> heard;
};

// One map with a passage for level 20 at (10, 10), a warp for level 5 at (20, 10) and a safe zone around (30, 10).
struct Areas : Test {
    explicit Areas(World::Role role = World::Role::Server) : world(role, 1), use(world) {
        MapContent map;
        map.map = MapType::Loren;
        map.blocked = std::make_shared<BlockedCells>(0, 0, 50, 50);
        WarpPlacement& warp = map.warps.emplace_back();
        warp.centre = {10, 10};
        warp.size = {4, 2};
        warp.minLevelRequired = 20;
        warp.from = MapType::Loren;
        warp.to = MapType::Frigidia;
        PvpWarpPlacement& jump = map.pvpWarps.emplace_back();
        jump.centre = {20, 10};
        jump.size = {2, 2};
        jump.minLevelRequired = 5;
        jump.position = {7, 8};
        jump.to = MapType::Tarkan;
        SafeZonePlacement& zone = map.safeZones.emplace_back();
        zone.centre = {30, 10};
        zone.size = {8, 8};
        zone.circle = true;
        zone.mapType = MapType::Loren;
        // The map goes in as a copy, so it has to be complete here; later changes to it would not
        // reach the world.
        world.Of<Maps>().Open(world, std::make_shared<std::vector<MapContent>>(std::vector{map}));
        body = &world.Create("body", [](Object& made) {
            made.Add<Collider>(Region::Circle({}, 0.3f), Layers::Player);
            made.Add<Walker>();
        });
        walker = body->Get<Walker>();
    }
    std::vector<std::string> Go(Vector2 to) {
        body->SetPosition(to);
        // One pass finds what the body entered or left by its jump; emptying heard then keeps the
        // events of one move out of the next.
        contacts.Step();
        return std::exchange(walker->heard, {});
    }
    World world;
    World::Use use;
    // Built on world, so it has to be declared after it.
    Contacts contacts{world};
    Object* body;
    Walker* walker;
};
struct ClientAreas : Areas {
    ClientAreas() : Areas(World::Role::Client) {}
};
}

TEST_F(Areas, TheServerMovesWhoeverHasTheLevel) {
    // The passage reaches from 8 to 12, so 11.9 and 11 both lie in it, and the second move enters
    // nothing.
    EXPECT_THAT(Go({11.9f, 10}), ElementsAre("Loren to Frigidia"));
    EXPECT_THAT(Go({11, 10}), IsEmpty()) << "once for each time one steps in";
    EXPECT_THAT(Go({20, 10}), ElementsAre("Tarkan 7,8"));
    walker->level = 19;
    EXPECT_THAT(Go({10, 10}), IsEmpty());
    EXPECT_THAT(Go({33, 10}), ElementsAre("safe"));
    // The spot is 4.9 from the middle, beyond the radius of 4 plus the walker's 0.3, though a
    // square of the same size would hold it.
    EXPECT_THAT(Go({33.9f, 13}), ElementsAre("unsafe")) << "a circle has no corners";
}

TEST_F(ClientAreas, OnlyTheOwnCharacterSeesSomething) {
    auto& screen = world.Of<UIController>();
    EXPECT_THAT(Go({10, 10}), IsEmpty());
    EXPECT_TRUE(screen.loading);
    // Reset by hand, so that the check below shows whether the refused warp starts loading.
    screen.loading = false;
    walker->level = 1;
    Go({20, 10});
    EXPECT_EQ(world.Of<GameMessageUIController>().last.text, "Required level 5");
    EXPECT_FALSE(screen.loading);
    Go({30, 10});
    EXPECT_TRUE(screen.banner.isSafeZone);
    Go({40, 10});
    EXPECT_FALSE(screen.banner.isSafeZone);
    EXPECT_EQ(screen.banner.map, MapType::Loren);
    Go({30, 10});
    UIController::ShowMapNameText(MapType::Tarkan);
    // Far outside the map of 50 by 50: leaving the zone this way must not put the name of Loren
    // back.
    Go({400, 900});
    EXPECT_EQ(screen.banner.map, MapType::Tarkan) << "carried away, one does not read where one was";
    walker->local = false;
    Go({30, 10});
    EXPECT_FALSE(screen.banner.isSafeZone);
}
