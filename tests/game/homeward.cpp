/*
 * Sends a newcomer of level 1 without coins through everything in town that answers a tap and
 * checks that he walks home from wherever that leads. Newcomer makes the decisions and notes what
 * he tapped and saw in the global journey, which the test clears first and reads while it ticks
 * the world.
 */
#include "support/HeroWorld.h"
#include "support/QuietCastle.h"
#include "view/ConfirmUIController.h"
#include "view/Services.h"
#include "world/instances/CaveInstance.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/instances/Portals.h"
#include "world/maps/MapHelper.h"
#include <gmock/gmock.h>
#include <set>

using namespace testing;

namespace {
struct Journey {
    std::set<std::string> tapped, seen;  // names of people and portals, maps
} journey;

// Taps everybody and everything in Loren that answers a tap, says yes to each question, and goes home on foot from
// wherever that leads.
struct Newcomer : Mind {
    using Mind::Mind;

    // Nothing happens until the feet rest, so a walk is finished before the next choice. In town
    // the nearest being not tapped yet comes first; elsewhere a near "Way out", then a cave's
    // exit, then a warp to Loren that his level allows. With none of these he stands still.
    void Think(Player& player) override {
        if (!_feet.Rests()) return;
        const MapContent& map = *player.GetWorld().Of<Maps>().At(player.Position());
        journey.seen.insert(std::string(NameOf(map.map)));
        const auto wanted = [&](const Being& each) {
            if (!each.serve || each.visible <= 0) return false;
            return map.map == MapType::Loren ? map.blocked->Holds(each.place) && !journey.tapped.contains(each.name)
                                             : each.name == "Way out" && Distance(each.place, player.Position()) < 20;
        };
        const Being* next = nullptr;
        for (const auto& each : player.GetWorld().Of<WorldView>().beings)
            if (wanted(*each) &&
                (!next || Distance(each->place, player.Position()) < Distance(next->place, player.Position())))
                next = each.get();
        if (next) return Distance(next->place, player.Position()) < 2.5f ? Tap(player, *next) : Walk(next->place);
        if (Ways::Place* exit = _ways.Serving(player.Position(), "CaveExit")) return _feet.GoTo(exit);
        for (const WarpPlacement& warp : map.warps)
            if (warp.to == MapType::Loren && warp.minLevelRequired <= player.CurrentLevel()) return Walk(warp.centre);
    }

    void Tap(Player& player, const Being& being) {
        // Noted before serve(), which may take him to another place. A "Way out" is noted too, as
        // Tap does not ask where he is.
        journey.tapped.insert(being.name);
        being.serve();
        auto& dialog = player.GetWorld().Of<ConfirmUIController>();
        if (dialog.question.confirm) dialog.Answer(true);
    }
    void Walk(Vector2 to) {
        _goal = _ways.At(to);
        if (_goal) _feet.GoTo(&*_goal);
        else _feet.GoTo(to);  // in a copy of the dark dimension: its way out is in sight
    }
    // A member and not a local, since Walk hands its address to the feet, which may still use it
    // after Walk has returned.
    std::optional<Ways::Place> _goal;
};
const Habit TapEverything{"Newcomer",
    [](const MindSetting& setting) -> std::unique_ptr<Mind> { return std::make_unique<Newcomer>(setting); }};

struct Homeward : Test, HeroWorld {};
}

TEST_F(Homeward, ANewcomerWithoutACoinComesHomeFromWhateverHeTapsInTown) {
    const World::Use use(world);
    ScriptableItem::InitCache();
    OpenQuietCastle(world);
    CastleController::Instance()->StartCastleFight();
    world.Create("Dimensions", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
    world.Create("Caves", [](Object& object) { object.Add<CavesController>(); });
    const Vector2 square = MapHelper::SpawnPoint;
    // The portal is about 5.7 from the square and the entrance 5.4, more than the 2.5 within which
    // Think taps, so he has to walk.
    ASSERT_TRUE(DarkDimensionInstanceController::Instance()->ServerOpenPortal(square + Vector2{4, -4}, TierType::I, 1));
    CaveEntrance::Spawn(*CavesController::Instance()->Caves().front(), square + Vector2{-2, -5});

    journey = {};
    DbCharacter row;
    row.Name = "Wilmot";
    row.Level = 1;
    row.Hp = 50;
    row.Map = MapType::Loren;
    row.X = square.x;
    row.Y = square.y;
    Company company;
    Hero& hero = Send(row, TapEverything, company);
    // Gives the client an empty handler for each window that a townsman could open; try_emplace
    // leaves one that is there already as it is.
    for (const auto& map : world.Of<Maps>().All())
        for (const NeutralNpcPlacement& each : map.characters)
            for (const std::string_view window : {std::string_view(each.component), NameOf(each.professionType)})
                hero.client.world.Of<Services>().try_emplace(std::string(window), [](const auto&) {});
    hero.player->ServerRemoveCoins(hero.player->Coins());
    const std::size_t all = world.Of<Maps>().Find(MapType::Loren)->characters.size() + 3;
    const auto isHome = [&] { return world.Of<Maps>().At(hero.player->Position())->map == MapType::Loren; };
    // Stops early only when both hold, enough tapped and at home, else after 1200 on the world's
    // clock.
    for (const double end = world.Now() + 1200; world.Now() < end && (journey.tapped.size() < all || !isHome());)
        Tick();

    EXPECT_TRUE(isHome()) << hero.player->Position().x << ", " << hero.player->Position().y;
    EXPECT_THAT(journey.tapped, AllOf(SizeIs(all), Contains("Castle Fight"), Contains("Gatekeeper Aldous")));
    // A set is sorted, so ElementsAre names the maps in alphabetical order and allows no fifth.
    EXPECT_THAT(journey.seen, ElementsAre("Castle", "Cave", "DarkDimension", "Loren"));
    EXPECT_EQ(deeds.deaths, 0u) << "that would be a way home, too";
}
