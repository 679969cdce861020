/*
 * Plays taps and the attack button on a client's world and checks whom the character aims at, when
 * it strikes and what the player is told. The fixture holds a server world with Anna in it and,
 * beside it, the world of her client. Tests mostly change positions and states on the server, run
 * some frames so that the client's copies catch up, then act through Tap or Press and read the
 * outcome. A blow shows on the server's Anna, whose _nextAttackTime moves on.
 */
#include "engine/space/Space.h"
#include "entities/Monster.h"
#include "fight/Reach.h"
#include "foundation/GameUtils.h"
#include "items/drops/GameLootManager.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

// The owner's hand without a window: a tap names who is under the finger.
struct Targeting : testing::Test, CharacterWorld {
    // use is initialised before this body, so Enter runs with the server's world in use. Anna's
    // place {5, 5} is where most distances below are counted from.
    Targeting() : use(world) {
        auto [player, link] = Enter("Anna", {5, 5});
        anna = &player;
        client = &link;
    }
    // Set up first, spawned after. The frames at the end carry the monster to the client, because
    // Tap dereferences the copy it finds by id.
    Monster& Make(Vector2 place) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(place, {1, 100000, 1, 1, 0, 0, 0, 1}, false);
        server.Spawn(made);
        monster.ServerAddDebuff(DebuffType::Slow, 100, 1000);  // it does not stroll
        Frames(3);
        return monster;
    }
    // Whom the character aims at afterwards; none: nobody.
    int Tap(std::initializer_list<const NetworkBehaviour*> under) {
        ::Tap tap;
        for (const auto* each : under)
            tap.under.push_back(client->Network().Find(each->ObjectId())->Get<Figure>()->Held());
        // The client's world is in use within this scope; the fixture keeps the server's in use
        // around it.
        const World::Use mine(client->world);
        client->world.Of<WorldView>().onTap(tap);
        const GameEntity* target = client->Copy<Player>(*anna)->Target();
        return target ? target->ObjectId() : 0;
    }
    std::string Waits() const { return WhyAttackWaits(*client->Copy<Player>(*anna)); }
    int Press() {  // the attack button
        const World::Use mine(client->world);
        Player* own = client->Copy<Player>(*anna);
        own->ClientAttack();
        return own->Target() ? own->Target()->ObjectId() : 0;
    }
    // Cooldown divided by tick length gives frames; the cast drops a fraction, which the ten extra
    // frames more than cover.
    void Rest() { Frames(static_cast<int>(anna->CalculateAttackCooldown() / TickLength) + 10); }  // until the next blow
    bool Attacks() const { return client->Copy<Player>(*anna)->IsAttackingTarget(); }
    World::Use use;
    Player* anna = nullptr;
    Client* client = nullptr;
};

TEST_F(Targeting, ATapSelectsASecondAttacksAndAnotherTargetEndsIt) {
    Monster &one = Make({5, 6}), &other = Make({6, 5}), &far = Make({5, 12});
    EXPECT_EQ(Tap({&one}), one.ObjectId());
    EXPECT_FALSE(Attacks());
    // The first tap selected this monster, so a second one on it attacks. Anna's own figure does
    // not take the tap while somebody else is under the finger; alone, as near the end, it does.
    EXPECT_EQ(Tap({anna, &one}), one.ObjectId()) << "behind the own figure";
    EXPECT_TRUE(Attacks());
    Frames(5);
    EXPECT_GT(anna->_nextAttackTime, NetworkTime::Time()) << "it has struck";
    EXPECT_EQ(Tap({&other}), other.ObjectId());
    EXPECT_FALSE(Attacks());
    // This one is already selected, so the tap asks for an attack, but the cooldown of the earlier
    // blow still runs.
    Tap({&other});
    EXPECT_FALSE(Attacks());
    EXPECT_EQ(client->world.Of<GameMessageUIController>().last.text, "Your attack is not ready yet");
    Rest();
    Tap({&other});
    EXPECT_TRUE(Attacks());
    EXPECT_EQ(Tap({&far}), far.ObjectId());
    EXPECT_FALSE(Attacks());
    Tap({&far});
    Frames(5);
    EXPECT_TRUE(Attacks() && far.HpPercent() == 1) << "not before it is in reach";
    EXPECT_EQ(Waits(), TooFar) << "whoever else stands near";
    const ResourceSpot& tree = ResourceSpot::Spawn(world, *ResourceSpotKind::Find("TreeI"), {}, {5, 4});
    Frames(3);
    EXPECT_EQ(Tap({&tree}), 0);
    EXPECT_EQ(Tap({&tree, &one}), one.ObjectId()) << "a tree hides more than a monster does";
    EXPECT_EQ(Tap({anna}), anna->ObjectId());
    EXPECT_EQ(Tap({}), 0);
}

TEST_F(Targeting, TheButtonKeepsToTheSelectedOrTakesTheNearestInReach) {
    Monster& far = Make({5, 7});
    EXPECT_EQ(Press(), 0);
    EXPECT_EQ(client->world.Of<GameMessageUIController>().last.text, "No enemy in reach");
    // One is 1 away and the other about 1.414, both within 1.42, so a blow at the wrong one would
    // show in their health.
    Monster &near = Make({5, 6}), &next = Make({6, 6});
    Tap({&far});
    EXPECT_EQ(Press(), far.ObjectId());
    Frames(40);
    EXPECT_TRUE(Attacks() && near.HpPercent() == 1 && next.HpPercent() == 1) << "it waits, and strikes nobody else";

    Tap({});
    EXPECT_EQ(Press(), near.ObjectId());
    EXPECT_TRUE(Attacks());
    // Stands in reach and hunts Anna: a ready candidate, should the attack jump on after the kill.
    next.ServerStartChaseTarget(anna);
    near.ServerDoDamage(anna, FloatingValueType::Normal, near.Hp());
    Rest();
    EXPECT_TRUE(!Attacks() && next.HpPercent() == 1) << "the attack ends with its target";
}

// Monsters stop where they just reach, and clients hear of that place rounded.
TEST_F(Targeting, AWeaponReachesAsFarAsItsRangeAndNoFarther) {
    Monster& monster = Make({5, 7});
    // One distance just outside 1.42 and one just inside, each in 24 directions, so that rounding
    // can act on both coordinates.
    for (const float far : {1.46f, 1.4199f})
        for (int degrees = 0; degrees < 360; degrees += 15) {
            monster.Owner().SetPosition(GameUtils::PositionInCircumference({5, 5}, far, static_cast<float>(degrees)));
            // With the target cleared, the next tap merely selects and Press starts the attack.
            // Rest ends the cooldown, which could otherwise be the reason that no blow falls.
            Tap({});
            Rest();
            const double before = anna->_nextAttackTime;
            Tap({&monster});
            Press();
            Frames(3);
            EXPECT_EQ(anna->_nextAttackTime > before, far < 1.42f) << far << " away at " << degrees;
        }
}

TEST_F(Targeting, AnAttackThroughAWallWaitsAndSaysWhy) {
    Monster& behind = Make({5.5f, 6.8f});
    behind.Owner().SetPosition({5.5f, 7.1f});
    anna->Owner().SetPosition({5.5f, 5.9f});
    Frames(10);
    Tap({&behind});
    // The wall goes into the client's world alone. The two stand 1.2 apart on either side of it,
    // so it is not the distance that stops the blow.
    client->world.Of<Space>().AddWalls(DrawnCells({"###"}, 4, 6));
    Tap({});
    const auto& said = client->world.Of<GameMessageUIController>().last.text;
    Press();
    EXPECT_EQ(said, "Something is in the way: step aside");
    anna->ServerSetState(GameConstants::EntityStates::Player::Teleporting);
    Frames(3);
    Press();
    EXPECT_EQ(said, "Wait until you have arrived");
    anna->ServerSetState(GameConstants::EntityStates::Idle);
    Frames(3);
    Tap({&behind});
    Tap({&behind});
    EXPECT_TRUE(Attacks());
    EXPECT_EQ(Waits(), "Something is in the way: step aside");
    // Now they stand 0.7 apart with no wall between them, and no further tap or press follows.
    anna->Owner().SetPosition({7.5f, 6.8f});
    behind.Owner().SetPosition({7.5f, 7.5f});
    Frames(20);
    EXPECT_EQ(Waits(), "");
    EXPECT_GT(anna->_nextAttackTime, 0) << "it strikes by itself";
}

TEST_F(Targeting, ARingShowsTheReachAndWordsEndWhenTheyAreKnown) {
    Monster& far = Make({5, 12});
    const auto& view = client->world.Of<WorldView>();
    const auto told = [&] { return std::ranges::count(view.texts, TooFar, &FloatingText::text); };
    // How often the words are expected in each round: the first three waits explain themselves,
    // later ones show just the ring.
    for (const int words : {1, 1, 1, 0, 0}) {
        Tap({&far});
        EXPECT_EQ(view.reachRing.left, 0) << "nothing waits";
        Tap({&far});
        Frames(3);
        EXPECT_EQ(told(), words);
        EXPECT_GT(view.reachRing.left, 0);
        EXPECT_EQ(view.reachRing.radius, 1.42f);
        Tap({});
        client->world.Of<WorldView>().texts.clear();  // as the screen does when their time is over
        client->world.Of<WorldView>().reachRing.left = 0;
        Frames(3);
        EXPECT_EQ(view.reachRing.left, 0);
    }
}

TEST_F(Targeting, BeginnersAndMurderersReadWhatReallyKeepsThemApart) {
    // Ben is 5 away, so an attack that the PvP rules permit ends in TooFar, while a forbidden one
    // names its rule.
    Player& ben = Enter("Ben", {5, 10}).first;
    const auto told = [&](PvpStatus hers, PvpStatus his) {
        anna->_pvpStatus = hers;
        ben._pvpStatus = his;
        Frames(3);
        Tap({&ben});
        const World::Use mine(client->world);
        client->Copy<Player>(*anna)->ClientAttack();
        return client->world.Of<GameMessageUIController>().last.text;
    };
    EXPECT_EQ(told(PvpStatus::Pk, PvpStatus::On), TooFar) << "with PvP on nobody is protected";
    EXPECT_EQ(told(PvpStatus::Pk, PvpStatus::Off), "Ben is protected up to level 15");
    EXPECT_EQ(told(PvpStatus::Off, PvpStatus::Pk), "Up to level 15 you need PvP on to fight murderers");
}

TEST_F(Targeting, ABagThatGivesNothingSaysSo) {
    const auto& told = client->world.Of<GameMessageUIController>().last.text;
    const GameItem potion = GameItem::CreateNew(*ScriptableItem::GetPotion(TierType::I, PotionType::Health));
    // Anna's own bag is 7 away; the other is 1 away but belongs to id 1234. Each is refused for a
    // single reason.
    Loot &far = GameLootManager::CreateLoot(anna, {potion}, {5, 12}),
         &others = GameLootManager::CreateLoot(1234, {potion}, {5, 6});
    Frames(3);
    Tap({&far});
    EXPECT_EQ(told, "Go closer to take it");
    Tap({&others});
    EXPECT_EQ(told, "Everybody's in 29 s");
    others.Owner().Destroy();
    Frames(3);
    const World::Use there(client->world);
    client->Copy<Player>(*anna)->PickUp();
    EXPECT_EQ(told, "Nothing in reach is yours to take");
}

TEST_F(Targeting, ATauntHoldsTheEyeAndTheHiddenAreLost) {
    auto [ben, hisClient] = Enter("Ben", {6, 6});
    Monster& monster = Make({5, 6});
    anna->ServerTaunt(&ben, 1);
    Frames(3);
    // A tap on nothing clears the target in the other tests; under the taunt Ben stays.
    EXPECT_EQ(Tap({}), ben.ObjectId());
    EXPECT_EQ(Tap({&monster}), monster.ObjectId()) << "another one can still be chosen";
    Frames(60);
    EXPECT_EQ(Tap({&ben}), ben.ObjectId());
    // With PvP on for both, Ben can be found as an enemy. At {6, 6} he is about 1.414 away, within
    // the 1.42 asked for.
    anna->_pvpStatus = PvpStatus::On;
    ben._pvpStatus = PvpStatus::On;
    Frames(3);
    const auto found = [&] {
        const World::Use mine(client->world);
        return client->Copy<Player>(*anna)->ClientFindTarget(1.42f);
    };
    // At a distance of 1 the monster would be nearer than Ben, so it has to go.
    monster.Owner().SetPosition({9, 9});
    Frames(3);
    EXPECT_EQ(found(), client->Copy<Player>(ben));
    ben.ServerAddBuff(BuffType::Invisibility, 0, 10);
    Frames(3);
    EXPECT_FALSE(client->Copy<Player>(*anna)->Target());
    EXPECT_FALSE(found()) << "the button would show where he is";
}
