/*
 * Checks how shapes in a Space meet, how they are found, and how walls stop lines and bodies.
 * Shapes are added, moved or swept, and the next Step tells the pairs that began or ceased to
 * touch; the fixture turns these into short texts such as "+Ada/zone". Queries answer directly,
 * nearest first. The walls are drawn as text, one character a cell, and walks are tried on them
 * both in small rooms and over a large random map.
 */
#include "engine/space/Space.h"
#include "engine/base/Random.h"
#include "support/DrawnCells.h"
#include <algorithm>
#include <gtest/gtest.h>

namespace {
constexpr uint8_t People = 2, Monsters = 3, Areas = 4;

struct Contacts : testing::Test {
    Space space;
    std::vector<std::string> told;
    const char* person = "Ada";
    const char* zone = "zone";

    Contacts() {
        space.onContact = [this](const Space::Contact& contact) {
            const char* one = static_cast<const char*>(contact.oneOwner);
            const char* other = static_cast<const char*>(contact.otherOwner);
            // The two names are put in alphabetical order, so the text does not depend on which
            // shape the contact names first.
            told.push_back(
                (contact.enters ? "+" : "-") + std::string(std::min(std::string_view(one), std::string_view(other))) +
                "/" + std::string(std::max(std::string_view(one), std::string_view(other))));
        };
    }
    Space::Id Person(const char* name, Vector2 at) {
        // The owner is handed back as it was given, and onContact casts it to text again. The
        // names are literals, so they outlive the space.
        return space.Add({.owner = (void*)name, .layer = People, .region = Region::Circle(at, 0.3f)});
    }
    // Such an area notices people alone: the rat that stands in the zone below adds nothing to
    // what is told.
    Space::Id Area(const char* name, Vector2 at, float radius) {
        return space.Add({
            .owner = (void*)name,
            .layer = Areas,
            .trigger = true,
            .notices = Space::Mask(People),
            .region = Region::Circle(at, radius),
        });
    }
    std::vector<std::string> Step() {
        space.Step();
        // Hands over what was told and leaves the list empty, so each result covers the time since
        // the last one.
        return std::exchange(told, {});
    }
};
using Told = std::vector<std::string>;
}

TEST_F(Contacts, EachPairEntersOnceAndLeavesOnceHoweverItComesAbout) {
    const auto ada = Person("Ada", {0, 0}), zone = Area("zone", {0, 0}, 3), other = Area("other", {20, 0}, 3);
    space.Add({.owner = (void*)"Rat", .layer = Monsters, .region = Region::Circle({0, 0}, 0.3f)});
    EXPECT_EQ(Step(), Told{"+Ada/zone"});
    EXPECT_EQ(Step(), Told{});
    space.Move(ada, {1, 0});
    EXPECT_EQ(Step(), Told{});
    space.Move(ada, {20, 0});
    EXPECT_EQ(Step(), (Told{"-Ada/zone", "+Ada/other"})) << "leaves come first";
    space.SetActive(other, false);
    EXPECT_EQ(Step(), Told{"-Ada/other"});
    space.SetActive(other, true);
    EXPECT_EQ(Step(), Told{"+Ada/other"});
    space.Move(zone, {21, 0});
    EXPECT_EQ(Step(), Told{"+Ada/zone"});
    // Remove tells the leaves itself instead of waiting for the next Step, hence the look at told
    // before one. The order of the two is left open, so they are sorted.
    space.Remove(ada);
    std::sort(told.begin(), told.end());
    EXPECT_EQ(told, (Told{"-Ada/other", "-Ada/zone"})) << "while the owner still stands";
    told.clear();
    EXPECT_EQ(Step(), Told{});
}

TEST_F(Contacts, WhatFliesPastIsMetOnTheWay) {
    Person("Ada", {5, 0});
    const auto arrow = Area("zone", {0, 0}, 0.1f);
    Step();
    // The radii 0.1 and 0.3 touch within 0.4. This leg passes Ada at a height of about 0.29, while
    // the next one begins more than 1 away from her. Both come before one Step, so the ways of all
    // sweeps since the last Step have to count, not just the latest.
    space.Sweep(arrow, {6, 0.35f});
    space.Sweep(arrow, {10, 0});
    EXPECT_EQ(Step(), Told{"+Ada/zone"});
    EXPECT_EQ(Step(), Told{"-Ada/zone"});
    space.Move(arrow, {0, 0});
    EXPECT_EQ(Step(), Told{}) << "a jump has no way";
}

TEST_F(Contacts, AReceiverMayMoveAndRemoveAndFail) {
    const auto ada = Person("Ada", {0, 0}), bob = Person("Bob", {0, 0});
    Area("zone", {0, 0}, 1);
    // A copy, because the receiver below takes its place and would otherwise call itself.
    const auto note = space.onContact;
    space.onContact = [&](const Space::Contact& contact) {
        note(contact);
        // This runs again when Ada leaves in the second Step, so Remove has to bear an id that is
        // already gone.
        space.Remove(bob);
        space.Move(ada, {50, 0});
        throw std::runtime_error("a receiver fails");
    };
    EXPECT_EQ(Step(), Told{"+Ada/zone"}) << "Bob went before his turn";
    EXPECT_EQ(Step(), Told{"-Ada/zone"});
    EXPECT_EQ(Step(), Told{});
    EXPECT_TRUE(space.Overlap(Region::Circle({0, 0}, 2), Space::Mask(People)).empty());
}

TEST(Space, FindsShapesNearestFirst) {
    Space space;
    const auto add = [&](Region region, uint8_t layer) { return space.Add({.layer = layer, .region = region}); };
    const auto far = add(Region::Circle({3, 0}, 1), People), late = add(Region::Circle({1, 0}, 0.3f), People);
    // The box has half sizes 2 and 0.1 and is turned from the x axis towards y. The point 1.3
    // right and 1.3 up from its centre is about 1.84 along it and inside; the one 1.3 right and
    // 1.3 down lies across it and outside.
    const auto twin = add(Region::Circle({-1, 0}, 0.3f), Monsters),
               turned = add(Region::Box({0, 3}, {2, 0.1f}, 45), Monsters);
    const auto ids = [&](Region region, uint32_t layers = Space::All) {
        std::vector<Space::Id> found;
        for (const auto& hit : space.Overlap(region, layers)) found.push_back(hit.id);
        return found;
    };
    using Ids = std::vector<Space::Id>;
    // The far circle's edge is at 3 - 1 = 2, just the radius asked for. The turned box is about
    // 2.02 away and stays out.
    EXPECT_EQ(ids(Region::Circle({0, 0}, 2)), (Ids{late, twin, far}))
        << "ties in the order of their making; a touch counts";
    EXPECT_EQ(ids(Region::Circle({0, 0}, 1.9f), Space::Mask(People)), Ids{late});
    EXPECT_EQ(ids(Region::Point({1.3f, 4.3f})), Ids{turned});
    EXPECT_EQ(ids(Region::Point({1.3f, 1.7f})), Ids{});
    EXPECT_EQ(ids(Region::Line({-5, 0.2f}, {5, 0.2f})), (Ids{twin, late, far})) << "as seen from where the line starts";
    // Swept, the box covers a strip of 0.5 to either side, and the circles at -1 and 1 begin at
    // 0.7. With 0.8 it meets both.
    EXPECT_EQ(ids(Region::Box({0, -3}, {0.5f, 0.5f}).Swept({0, 4})), Ids{});
    EXPECT_EQ(ids(Region::Box({0, -3}, {0.8f, 0.5f}).Swept({0, 4})), (Ids{late, twin}));
    EXPECT_EQ(ids(Region::Circle({NAN, 0}, 1)), Ids{});
    space.SetActive(late, false);
    EXPECT_EQ(ids(Region::Circle({0, 0}, 1)), Ids{twin});
}

TEST(Walls, LinesAreTheSameFromBothEnds) {
    Space space;
    // The first row is the top one and the numbers give the lower left corner, so the two marks in
    // the second row are the cells from x 0 to 2 and y 12 to 13.
    space.AddWalls(DrawnCells({"......", "..##..", "......", "#....."}, -2, 10));
    // Two lines from (-0.5, 12.2) show the corner at (0, 13). The one to (0.2, 13.9) is at a
    // height of about 13.4 when it reaches x = 0 and passes above; the one to (1.2, 13.1) is at
    // about 12.5 and runs into the wall.
    const struct {
        Vector2 from, to;
        bool clear;
    } cases[] = {
        {{-1.5f, 12.5f}, {3.5f, 12.5f}, false},
        {{-1.5f, 11.5f}, {3.5f, 11.5f}, true},
        {{0.5f, 10.5f}, {0.5f, 13.5f}, false},
        {{-0.5f, 10.5f}, {-0.5f, 13.5f}, true},
        {{-0.5f, 12.2f}, {0.2f, 13.9f}, true},
        {{-0.5f, 12.2f}, {1.2f, 13.1f}, false},
        {{-1.5f, 12.5f}, {0, 12.5f}, true},  // up to a wall
        {{-1.5f, 11.2f}, {0, 12}, true},
        {{1.5f, 11.2f}, {1, 12}, true},
        {{2.5f, 13.5f}, {0, 12}, false},  // the wall lies before it
        {{-50, 11.5f}, {50, 11.5f}, true},
        {{-50, 12.5f}, {1e20f, 12.5f}, false},
        {{-50, -50}, {50, -50}, true},
        {{NAN, 0}, {1, 1}, false},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(space.LineClear(each.from, each.to), each.clear) << each.from.x << "," << each.from.y;
        EXPECT_EQ(space.LineClear(each.to, each.from), each.clear);
    }
    EXPECT_TRUE(space.Any(Region::Box({0.5f, 12.5f}, {0.49f, 0.49f}), Space::Mask(Space::Walls)));
    EXPECT_FALSE(space.Any(Region::Box({0.5f, 11.5f}, {0.49f, 0.49f}), Space::Mask(Space::Walls)));
}

TEST(Walls, ABodySlidesAndStops) {
    const auto cells = DrawnCells({"#####", "#...#", "#.#.#", "#...#", "#####"}, 0, 0);
    const auto near = [](Vector2 one, Vector2 other) { return Distance(one, other) < 1e-3f; };
    EXPECT_TRUE(near(cells->Walk({1.5f, 1.5f}, {0, -9}, 0.3f), {1.5f, 1.3f})) << "stops";
    EXPECT_TRUE(near(cells->Walk({1.5f, 1.5f}, {1, -1}, 0.3f), {2.5f, 1.3f})) << "slides";
    EXPECT_TRUE(near(cells->Walk({1.5f, 1.5f}, {-9, 0}, 0.3f), {1.3f, 1.5f})) << "a long step passes no wall";
    // A body of radius 0.5 fills the gap from y 3 to 4 completely, so on its way it has to be
    // moved from 3.4 to the middle.
    EXPECT_GT(cells->Walk({1.5f, 3.4f}, {2, 0}, 0.5f).x, 3.4f) << "fits a gap of one cell";
    EXPECT_FALSE(cells->Blocked(cells->Walk({2.5f, 2.5f}, {0, 0}, 0.3f))) << "whoever stands in a wall comes out of it";
    // The pillar spans y 2 to 3, and with a radius of 0.3 a body at any of these heights runs into
    // it. Twenty steps make 3.3, enough to be led around and still get past.
    for (const float y : {2.3f, 2.5f, 2.9f, 3.0f, 3.1f, 3.25f}) {
        Vector2 body{1.5f, y};
        for (int i = 0; i < 20; ++i) body = cells->Walk(body, {0.165f, 0}, 0.3f);
        EXPECT_GT(body.x, 3.4f) << "nobody hangs on a pillar, from " << y;
    }
}

// A thumb that holds one direction gets past trees, houses and shores, wherever it meets them.
TEST(Walls, ABodyGoesAroundWhatIsNotWide) {
    const std::vector<std::string> shapes[] = {
        {"......", "......", "..##..", "......", "......"},
        {"......", "......", ".####.", "......", "......"},
        {"......", "....#.", "..###.", "..#...", "......"},
    };
    for (const auto& shape : shapes) {
        const auto cells = DrawnCells(shape, 0, 0);
        for (float x = 1.05f; x < 5; x += 0.1f)
            for (const float lean : {-0.03f, 0.0f, 0.03f}) {
                Vector2 body{x, 0.5f};
                // Fifty steps of 0.165 make about 8 in a map 5 high, which leaves plenty for the
                // way around. Above y = 4 the body is past the highest row of any shape.
                for (int i = 0; i < 50; ++i) body = cells->Walk(body, {lean, 0.165f}, 0.3f);
                EXPECT_GT(body.y, 4) << "from " << x << " leaning " << lean;
            }
    }
}

// The edge of the map is one.
TEST(Walls, NoWalkEverEndsInAWall) {
    // A fixed seed, put in use for Random::Range, so that a failure comes again at the same step.
    Random chance(5);
    const Random::Use use(chance);
    BlockedCells cells(-40, 1200, 80, 80);
    for (int i = 0; i < 1800; ++i) cells.Set(-40 + Random::Range(0, 80), 1200 + Random::Range(0, 80));
    for (const float radius : {0.1f, 0.3f, 0.5f}) {
        // The middle may have become a wall itself, and the walk has to begin on a free cell.
        Vector2 body = cells.NearestFree({0, 1240});
        for (int i = 0; i < 200000; ++i) {
            const Vector2 before = body;
            // Most steps are at most about 0.4 along each axis, but every tenth may be 5, which is
            // several cells at once.
            const Vector2 step =
                Vector2{float(Random::Range(-100, 101)), float(Random::Range(-100, 101))} * (i % 10 ? 0.004f : 0.05f);
            body = cells.Walk(before, step, radius);
            ASSERT_FALSE(cells.Blocked(body)) << before.x << "," << before.y << " by " << step.x << "," << step.y;
            ASSERT_TRUE(cells.Holds(body));
            // Being led around a corner may add to the way, so the bound is looser than the step,
            // yet tight enough to catch a body that is thrown across the map.
            ASSERT_LE(Distance(before, body), step.Length() * 1.5f + 0.01f);
        }
    }
}
