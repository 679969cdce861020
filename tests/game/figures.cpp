/*
 * Checks the figure that a client draws of a character. Each test changes equipment, map or
 * walking, lets frames pass so that the news arrives, and then reads layers, lift and auras
 * through Seen, which takes the figure from the client's own copy and not from the server's
 * object.
 */
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "support/Characters.h"
#include "view/Figure.h"
#include <gtest/gtest.h>

namespace {
struct Figures : testing::Test, CharacterWorld {
    void Wear(EquipmentSlotType slot, const char* asset) {
        const World::Use use(world);
        anna.Equipment().ServerEquip(slot, GameItemFactory::CreateStartingWeapon(ScriptableItem::GetItem<EquipmentItem>(
                                               GetScriptedStableHashCode(asset))));
        anna.EquipmentChanged();
        Frames(3);
    }
    const Being& Seen(const Player& who) { return client.Copy<Player>(who)->Get<Figure>()->Look(); }
    // Members are initialised in order of declaration: the client has to join before anna is
    // spawned with Last() as her link.
    Client& client = Join();
    Player& anna = Spawn("Anna", {100, 100}, &Last());
};
}

TEST_F(Figures, WhatOneCarriesLiesBeforeOrBehindTheBody) {
    const auto before = [&](const std::string& look) {
        // A look that no layer has gives the index one past the end, and at() then throws instead
        // of reading there.
        const Layer& layer = Seen(anna).layers.at(static_cast<std::size_t>(
            std::ranges::find(Seen(anna).layers, look, &Layer::look) - Seen(anna).layers.begin()));
        std::string ways;
        // looking counts along with the words: 0 down, 1 up, 2 left, 3 right.
        for (int looking = 0; const char* way : {"down ", "up ", "left ", "right "})
            if (layer.IsBefore(looking++)) ways += way;
        return ways;
    };
    Wear(EquipmentSlotType::Weapon, "1.ShortSword");
    Wear(EquipmentSlotType::Offhand, "1.BarrelLid");
    Wear(EquipmentSlotType::Wings, "MothWings");
    EXPECT_EQ(before("held/1.ShortSword"), "down right ");
    EXPECT_EQ(before("held/1.BarrelLid"), "down left ");
    EXPECT_EQ(before("wings/MothWings"), "up ");
    Wear(EquipmentSlotType::Weapon, "1.ShortBow");
    EXPECT_EQ(before("held/1.ShortBow"), "down left ");
}

TEST_F(Figures, WingsBobWhileOneStandsAndNotWhileOneWalks) {
    const auto lifts = [&] {
        Frames(5);
        std::vector<float> all;
        for (int i = 0; i < 30; ++i, Frames(1)) all.push_back(Seen(anna).lift);
        return std::pair{std::ranges::min(all), std::ranges::max(all)};
    };
    EXPECT_EQ(lifts(), std::pair(0.f, 0.f));
    Wear(EquipmentSlotType::Wings, "MothWings");
    EXPECT_EQ(lifts(), std::pair(0.25f, 0.3f));
    client.world.Of<WalkInput>().right = true;
    const auto [low, high] = lifts();
    // Thirty readings in a row are equal: the lift rests on the walk, though not at zero.
    EXPECT_EQ(low, high);
    EXPECT_GE(low, 0.25f);
}

TEST_F(Figures, EverybodyBreathesFromABubbleInAtlantisAlone) {
    const Player& ben = Spawn("Ben", {101, 100});
    for (const MapType map : {MapType::Loren, MapType::Atlantis, MapType::Tarkan}) {
        {
            const World::Use use(world);
            // Only Anna changes her map, yet Ben's figure is checked too: on her screen the auras
            // go by where she is.
            anna._map = map;
        }
        Frames(3);
        for (const Player* each : {&std::as_const(anna), &ben})
            EXPECT_EQ(std::ranges::count(Seen(*each).auras, "air:HeadBubble"), map == MapType::Atlantis) << NameOf(map);
    }
}
