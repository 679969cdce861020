/*
 * Plays out how monsters behave on a running server: when they wake, whom they choose, how they
 * chase around walls, when they give up or walk home, how they die and come back. The fixture
 * opens one walled map, Enter brings in an opponent with a connection of its own, and Make adds a
 * monster with known numbers. The tests then change the opponent's flags or place directly, let
 * frames pass, twenty to a second, and read position, state, target and health back from the
 * server's objects. The level table of MonsterKinds is checked last, without a world.
 */
#include "engine/space/Space.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "fight/CombatModule.h"
#include "support/DrawnCells.h"
#include "support/SmallWorld.h"
#include "view/Figure.h"
#include "world/maps/Maps.h"
#include "world/spawning/MonsterSpawnPointsManager.h"
#include <gmock/gmock.h>

using namespace testing;
using namespace GameConstants;
// It has to stand outside the unnamed namespace: declared inside, the name would mean another
// function local to this file, and the link would fail.
void RegisterMonsterTemplates();

namespace {
// Somebody to fight: it stands where the test puts it.
struct Hero : GameEntity {
    // The answers read the fields below at the moment of asking, so a test can close or hide the
    // hero in the middle of a chase and the monster meets the change the next time it looks.
    bool CanBeAttacked() const override { return open; }
    bool IsInvisible() const override { return hidden; }
    float CriticalDamageRate() const override { return 0; }
    float BonusThreat() const override { return threat; }
    bool CanAttackEntity(GameEntity*) override { return true; }
    void ServerReduceHp(int value) override { _health->Subtract(value); }
    int GetBaseDefense() const override { return 0; }
    void ServerTaunt(Player*, float) override {}
    uint32_t GetTargetsLayerMask() const override { return 0; }
    float GetBaseAttackRate() const override { return 10; }
    float GetBaseDefenseRate() const override { return 0; }
    bool open = true, hidden = false;
    // A share added to the threat of its damage: with 0.5, a blow of 9 counts as 9 x 1.5 = 13.5,
    // kept as 13.
    float threat = 0;
};

// A field of 40 by 40 with a wall from (20, 10) to (20, 30), and a cell without a door around (35, 35).
struct Monsters : Test {
    // Templates are found by name, so they must be registered before the first Create: Enter asks
    // for "TestHero" and Make for the "Monster/" ones.
    static void SetUpTestSuite() {
        RegisterMonsterTemplates();
        Templates::Register("TestHero", [](Object& object) {
            object.Add<Hero>();
            // Enter casts the health to this very type to set its maximum; another kind of health
            // here would make that cast undefined.
            object.Add<MonsterHealth>();
            object.Add<EntityLevel>();
            object.Add<Buffs>();
            object.Add<Figure>();
        });
    }
    Monsters() : use(small.world) {
        MapContent map;
        map.map = MapType::Loren;
        auto walls = std::make_shared<BlockedCells>(0, 0, 40, 40);
        for (int y = 10; y <= 30; ++y) walls->Set(20, y);
        // Of the nine cells from (34, 34) to (36, 36) the middle one alone stays open, because the
        // last argument is false just at (35, 35).
        for (int x = 34; x <= 36; ++x)
            for (int y = 34; y <= 36; ++y) walls->Set(x, y, x != 35 || y != 35);
        map.blocked = walls;
        small.world.Of<Maps>().Open(small.world, std::make_shared<std::vector<MapContent>>(std::vector{map}));
    }
    // Joins a new connection and gives it the hero, so Last() must still be the one that Join has
    // added. The frames at the end count for the whole world: monsters made before this call live
    // through them too. The large default health lets a hero outlast long fights.
    Hero& Enter(Vector2 place, int health = 100000) {
        small.Join();
        Object& made = Templates::Create(small.world, "TestHero", place);
        static_cast<MonsterHealth*>(made.Get<Health>())->ServerSetMax(health);
        made.Get<Health>()->SetCurrent(health);
        small.server.Spawn(made, &small.Last());
        small.Frames(2);
        return *made.Get<Hero>();
    }
    // Makes a level 5 monster with 100 health, so damage reads as percent: a blow of 10 leaves
    // HpPercent at 0.9. The scene and the numbers are set before Spawn. No frame runs here, so a
    // test can still give orders before the monster's first step.
    Monster& Make(Vector2 place, bool aggressive = false, const char* kind = "SulkingMushroom") {
        Object& made = Templates::Create(small.world, std::string("Monster/") + kind);
        made.scene = "Loren";
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(place, {5, 100, 10, 20, 1000, 0, 0, 1}, aggressive);
        small.server.Spawn(made);
        return monster;
    }
    // Until it holds; false after so many seconds.
    template <class Condition> bool Within(float seconds, Condition holds) {
        // Asks before each frame and once more after the last, so a condition that already holds
        // costs no time. Within(3, ...) runs at most about 60 frames, and a condition with side
        // effects runs them once per frame.
        for (int i = 0; i < seconds / TickLength; ++i) {
            if (holds()) return true;
            small.Frames(1);
        }
        return holds();
    }
    SmallWorld small;
    // Must stay below small: members are built in the order of declaration and destroyed in
    // reverse, so the world exists before use takes it and outlives it.
    World::Use use;
};
}

TEST_F(Monsters, SleepWhileNobodySeesThemAndStrollWhileSomebodyDoes) {
    Monster& monster = Make({10, 10});
    small.Frames(400);
    EXPECT_EQ(monster.Position(), Vector2(10, 10)) << "nobody there: it never moved";
    Hero& hero = Enter({12, 10});
    EXPECT_TRUE(Within(15, [&] { return monster.Position() != Vector2(10, 10); }));
    EXPECT_TRUE(Within(3, [&] { return monster.State() == EntityStates::Idle; })) << "a stroll ends after two seconds";
    // Both numbers given to the slow are far above the half second that ten frames last. If it is
    // gone afterwards, falling asleep has cleared it; it has not run out.
    monster.ServerAddDebuff(DebuffType::Slow, 10, 100);
    hero.Owner().SetPosition({39, 39});
    small.Frames(10);
    EXPECT_FALSE(monster.IsWorthUpdate);
    EXPECT_TRUE(monster.GetBuffs()->Debuffs.empty());
}

TEST_F(Monsters, TheAggressiveOnesNoticeWhoComesNear) {
    Monster& monster = Make({10, 10}, true);
    Hero& hero = Enter({13.5f, 10});
    hero.hidden = true;
    small.Frames(60);
    EXPECT_EQ(monster.Target(), nullptr) << "invisible";
    hero.hidden = false;
    // Placed from where the monster is now, since it may have strolled while the hero was hidden.
    hero.Owner().SetPosition(monster.Position() + Vector2{3, 0});
    ASSERT_TRUE(Within(2, [&] { return monster.Target() == &hero; }));
    ASSERT_TRUE(Within(3, [&] { return hero.HpPercent() < 1; })) << "it comes and strikes";
    EXPECT_EQ(monster.State(), EntityStates::Combat);
    hero.hidden = true;
    EXPECT_TRUE(Within(3, [&] { return !monster.Target() && monster.State() == EntityStates::Idle; }));
}

TEST_F(Monsters, ChaseAroundWallsAndStrikeNobodyThroughThem) {
    Monster& monster = Make({18, 28});
    Hero& hero = Enter({22, 28});
    monster.ServerStartChaseTarget(&hero);
    // The shorter way leads around the wall's end at y = 30. Until the monster reaches x = 21 or y
    // = 31 it is still on its own side, where any harm to the hero would have gone through the
    // wall. The loop needs no count of its own for a monster that gives up: that one turns idle
    // and fails the assertion.
    while (monster.Position().x < 21 && monster.Position().y < 31) {
        ASSERT_EQ(hero.HpPercent(), 1);
        ASSERT_NE(monster.State(), EntityStates::Idle);
        small.Frames(1);
    }
    EXPECT_TRUE(Within(10, [&] { return hero.HpPercent() < 1; }));

    Monster& far = Make({16, 20});
    far.ServerStartChaseTarget(&hero);
    // From (16, 20) this is 8.5 units away with the wall in between; the chase had been ordered
    // before, so it is the running chase that must be dropped.
    hero.Owner().SetPosition({24.5f, 20});
    small.Frames(2);
    EXPECT_EQ(far.Target(), nullptr) << "hidden and farther than 8 units";
}

TEST_F(Monsters, FollowSomebodyHiddenWithoutAPause) {
    Monster& monster = Make({18, 25});
    Hero& hero = Enter({22, 25});
    monster.ServerStartChaseTarget(&hero);
    // Lets the monster get under way first, so that its start does not count as a pause.
    small.Frames(5);
    float walked = 0;
    for (int i = 0; i < 40; ++i) {
        const Vector2 before = monster.Position();
        hero.Owner().SetPosition({22, 25 - 0.02f * float(i)});  // a new way at each waypoint
        small.Frames(1);
        // Adds up the steps frame by frame, so each stop to find a new way would be missing from
        // the sum. Forty frames are two seconds, hence the speed times two below. The wall's end
        // is more than 5 units off, so the monster is still on its way around it the whole time.
        walked += Distance(before, monster.Position());
    }
    EXPECT_NEAR(walked, monster.MovementSpeed() * 2, 0.2f);
}

TEST_F(Monsters, GoBackWhenTheyHaveChasedTooFar) {
    Monster& monster = Make({2, 5});
    Hero& hero = Enter({4, 5});
    monster.ServerDoDamage(&hero, FloatingValueType::Normal, 10);
    ASSERT_EQ(monster.Target(), &hero);
    ASSERT_TRUE(Within(30, [&] {
        // Keeps the hero 3 units ahead at each frame, so the monster follows it to the right
        // without catching up. At y = 5 they pass below the wall, which begins at y = 10.
        hero.Owner().SetPosition(monster.Position() + Vector2{3, 0});
        return monster.Movement().IsReturning();
    }));
    EXPECT_GT(monster.Position().x, 17);
    EXPECT_FALSE(monster.CanBeAttacked());
    EXPECT_TRUE(monster.Threats().Empty());
    const float from = monster.Position().x;
    small.Frames(20);
    // Twenty frames are one second: at 1.8 units a second, doubled, it should come 3.6 units
    // nearer to its ground.
    EXPECT_NEAR(from - monster.Position().x, 1.8f * 2, 0.9f) << "at double speed";
    EXPECT_TRUE(Within(10, [&] { return monster.State() == EntityStates::Idle; }));
    EXPECT_LT(Distance(monster.Position(), {2, 5}), 0.1f);
    EXPECT_TRUE(monster.CanBeAttacked());
    EXPECT_FLOAT_EQ(monster.HpPercent(), 0.9f) << "its wounds stay";
}

TEST_F(Monsters, FightWhoThreatensThemMost) {
    Monster& monster = Make({10, 10});
    Hero &first = Enter({11, 10}), &second = Enter({10, 11});
    monster.ServerDoDamage(&first, FloatingValueType::Normal, 10);
    EXPECT_EQ(monster.Target(), &first);
    second.threat = 0.5f;
    monster.ServerDoDamage(&second, FloatingValueType::Normal, 9);
    // 9 damage with half as much again is 13.5, cut to 13. That beats the 10 of the first hero
    // although the blow itself was smaller.
    EXPECT_EQ(monster.Threats().Get(&second), 13);
    EXPECT_EQ(monster.Target(), &first) << "until its next blow";
    EXPECT_TRUE(Within(3, [&] { return monster.Target() == &second; }));
    second.Owner().SetPosition({10, 23});
    EXPECT_TRUE(Within(1, [&] { return monster.State() == EntityStates::Idle; })) << "it gives up who ran";
    // The first hero now has 10 + 1 = 11 threat against 13, and is still chosen: distance rules
    // somebody out before threat is compared.
    monster.ServerDoDamage(&first, FloatingValueType::Normal, 1);
    EXPECT_EQ(monster.Target(), &first) << "the other one is too far";
}

TEST_F(Monsters, StandAroundWhomTheyFightAndNotInOneAnother) {
    Hero& hero = Enter({8, 8});
    std::vector<Monster*> pack;
    // The four start on the very same spot, so they have to spread by themselves while they walk.
    for (int i = 0; i < 4; ++i) {
        pack.push_back(&Make({12, 8}));
        pack.back()->ServerStartChaseTarget(&hero);
    }
    // Asks for more than 0.9 units between monster and hero and more than 0.5 between two
    // monsters. A monster is skipped when compared with itself, or its distance of 0 would fail
    // the test.
    const auto apart = [&] {
        return std::ranges::all_of(pack, [&](const Monster* one) {
            return Distance(one->Position(), hero.Position()) > 0.9f &&
                   std::ranges::all_of(pack, [&](const Monster* other) {
                       return one == other || Distance(one->Position(), other->Position()) > 0.5f;
                   });
        });
    };
    EXPECT_TRUE(Within(8, apart));
    hero.Owner().SetPosition(pack[0]->Position());
    EXPECT_TRUE(Within(3, apart)) << "also when it walks into one";
}

TEST_F(Monsters, StunnedOnesStandStill) {
    Monster& monster = Make({10, 10});
    Hero& hero = Enter({16, 10});
    small.Frames(30);
    monster.ServerStartChaseTarget(&hero);
    small.Frames(2);
    // The last number is how long it lasts: after 31 frames, about a second and a half, it still
    // holds the monster, and it ends within the two seconds after that.
    monster.ServerAddDebuff(DebuffType::Dazzle, 0, 2);
    small.Frames(1);
    EXPECT_EQ(monster.State(), EntityStates::Stunned);
    const Vector2 place = monster.Position();
    small.Frames(30);
    EXPECT_EQ(monster.Position(), place);
    // It comes out of the stun idle and does not take up the chase it was on; a new blow has to
    // give it a target again.
    EXPECT_TRUE(Within(2, [&] { return monster.State() == EntityStates::Idle; }));
    monster.ServerDoDamage(&hero, FloatingValueType::Normal, 1);
    EXPECT_EQ(monster.Target(), &hero) << "the next blow wakes it";
}

// In a group, whoever runs, hides or falls must not undo what the others have done.
TEST_F(Monsters, StandWhereTheyGiveUpAndKeepTheirWounds) {
    // Four ways for a chase to end, each done to a fresh hero once the monster is well on its way.
    // What follows must be the same for them all: stop on the spot, keep the wounds and keep the
    // threat.
    const std::pair<const char*, std::function<void(Hero&)>> ends[] = {
        {"it is safe", [](Hero& hero) { hero.open = false; }},
        {"it is invisible", [](Hero& hero) { hero.hidden = true; }},
        {"it has run",
            [](Hero& hero) {
                hero.Owner().SetPosition({18, 39});
            }},
        {"it has fallen", [](Hero& hero) { hero.GetHealth()->SetCurrent(0); }},
    };
    Hero& other = Enter({9, 9});
    for (const auto& [why, end] : ends) {
        SCOPED_TRACE(why);
        Monster& monster = Make({5, 5});
        Hero& hero = Enter({13, 5});
        monster.ServerDoDamage(&hero, FloatingValueType::Normal, 60);
        ASSERT_TRUE(Within(5, [&] { return monster.Position().x > 8; }));
        end(hero);
        ASSERT_TRUE(Within(1, [&] { return monster.State() == EntityStates::Idle; }));
        const Vector2 place = monster.Position();
        EXPECT_GT(place.x, 8);
        small.Frames(60);
        EXPECT_EQ(monster.Position(), place);
        // 60 of 100 health are gone, and three idle seconds have healed nothing.
        EXPECT_FLOAT_EQ(monster.HpPercent(), 0.4f);
        EXPECT_EQ(monster.Threats().Get(&hero), 60);
        monster.ServerDoDamage(&other, FloatingValueType::Normal, 1);
        EXPECT_TRUE(monster.CanBeAttacked() && monster.Target()) << "the fight goes on";
        // The next round makes a new monster at the same place; this one would otherwise stand in
        // its way and join in.
        monster.Owner().Destroy();
    }
}

// Its way may cut a corner, and inside the wall nobody could strike it.
TEST_F(Monsters, GiveUpBesideACornerNotInIt) {
    Monster& monster = Make({18, 28});
    Hero& hero = Enter({20.8f, 31.2f});
    const auto inWall = [&] { return small.world.Of<Space>().Blocked(monster.Position()); };
    monster.Owner().SetPosition({19.7f, 30.3f});
    monster.ServerStartChaseTarget(&hero);
    // Waits until the way really passes through the wall's corner. Giving up any earlier would
    // prove nothing about where it stops.
    ASSERT_TRUE(Within(1, inWall));
    hero.open = false;
    ASSERT_TRUE(Within(1, [&] { return monster.State() == EntityStates::Idle; }));
    EXPECT_FALSE(inWall());
}

// Else one could lead a boss, chase by chase, to the beginners.
TEST_F(Monsters, ReturnToTheirGroundWhenTheyHaveBeenLedAway) {
    Monster& monster = Make({2, 5});
    Hero& hero = Enter({4, 5});
    for (int frame = 1; monster.Position().x < 2 + NpcMaxRangeFromSpawnpoint; ++frame) {
        ASSERT_LT(frame, 600);
        // Takes up the fight again after each time it has given up. That costs one health per
        // chase, so out of 100 it has plenty left when the distance is reached.
        if (!monster.Target()) monster.ServerDoDamage(&hero, FloatingValueType::Normal, 1);
        hero.hidden = frame % 100 == 0;  // and it gives up
        hero.Owner().SetPosition(monster.Position() + Vector2{2, 0});
        small.Frames(1);
    }
    hero.hidden = true;
    // No further blow is needed: left without a target this far out, it sets off for home, and on
    // the way it cannot be attacked.
    EXPECT_TRUE(Within(2, [&] { return !monster.CanBeAttacked(); }));
    EXPECT_TRUE(Within(15, [&] { return monster.State() == EntityStates::Idle; }));
    EXPECT_LT(Distance(monster.Position(), {2, 5}), 0.1f);
    EXPECT_TRUE(monster.CanBeAttacked());
    EXPECT_LT(monster.HpPercent(), 1);

    hero.Owner().SetPosition({33, 33});
    // This is the closed cell, some 45 units from its ground. Three seconds are far too few to
    // walk that even at double speed, so it has to be put back at once.
    monster.Owner().SetPosition({35.5f, 35.5f});
    EXPECT_TRUE(Within(3, [&] { return monster.Position() == Vector2(2, 5); })) << "no way leads out";
    EXPECT_TRUE(monster.CanBeAttacked());
}

TEST_F(Monsters, KeepTheirTargetWhenTheyKillSomebodyElse) {
    Monster& monster = Make({10, 10});
    Hero &target = Enter({11, 10}), &beside = Enter({10, 11}, 1);
    monster.ServerDoDamage(&target, FloatingValueType::Normal, 10);
    // Strikes through the combat code directly, past the monster's own choice of a target. With
    // one point of health the hero beside it falls at once.
    CombatModule::MonsterAttacker(monster, beside, DamageType::Physical, 1, {}, false);
    ASSERT_TRUE(beside.IsDead());
    EXPECT_EQ(monster.Target(), &target);
}

TEST_F(Monsters, StrikeWhoIsNearWhileTheirWorstEnemyHidesBehindAWall) {
    Hero &hidden = Enter({25, 20}), &near = Enter({17.5f, 20});
    // From (18.5, 20) the first place is 8.5 units away. The second is just 2.7, but the wall from
    // y = 10 to y = 30 lies between.
    for (const auto& [place, why] :
        {std::pair{Vector2{27, 20}, "too far away"}, {Vector2{21.2f, 20}, "no way around"}}) {
        SCOPED_TRACE(why);
        hidden.Owner().SetPosition(place);
        near.GetHealth()->ServerReset();
        Monster& monster = Make({18.5f, 20});
        for (int second = 0; second < 10; ++second) {
            // A thousand a second against one keeps the unreachable hero far ahead in threat, so
            // the blows at the near one show that reach counts before threat.
            monster.ServerAddThreat(&hidden, 1000);
            monster.ServerDoDamage(&near, FloatingValueType::Normal, 1);
            small.Frames(20);
        }
        EXPECT_LT(near.Hp(), near.MaxHp() - 5 * 10) << "at least five blows";
        monster.Owner().Destroy();
    }
}

TEST_F(Monsters, AreNotPushedAcrossTheMap) {
    Monster& monster = Make({2, 5});
    Hero& hero = Enter({1, 5});
    monster.ServerDoDamage(&hero, FloatingValueType::Normal, 1);
    for (int i = 0; i < 600; ++i) {
        // Stands 0.3 units to its left at each frame, nearer than monsters like to be to whom they
        // fight, so it keeps stepping away to the right. Thirty seconds of this must not take it
        // beyond its range.
        hero.Owner().SetPosition(monster.Position() - Vector2{0.3f, 0});
        small.Frames(1);
        ASSERT_LE(Distance(monster.Position(), {2, 5}), NpcReturnRange);
    }
}

TEST_F(Monsters, DieOnceAndClientsSeeThemFall) {
    Monster& monster = Make({10, 10});
    Hero& hero = Enter({12, 10});
    int deaths = 0;
    monster.DeadCallbackAction.Listen(&hero, [&](GameEntity*) { ++deaths; });
    monster.ServerDoDamage(&hero, FloatingValueType::Normal, 40);
    small.Frames(2);
    World& client = small.clients.front().world;
    // A reference, so the later checks see what the client shows by then.
    auto& shown = client.Of<WorldView>().beings;
    const auto seen = std::ranges::find(shown, "Sulking Mushroom 5", [](const auto& each) { return each->name; });
    ASSERT_NE(seen, shown.end());
    EXPECT_EQ((*seen)->look, "monsters/SulkingMushroom");
    EXPECT_NEAR((*seen)->health, 0.6f, 0.01f);
    monster.ServerDoDamage(&hero, FloatingValueType::Normal, 70);
    // 40 and 70 already exceed its 100 health; this blow meets a dead monster and must not report
    // a second death.
    monster.ServerDoDamage(&hero, FloatingValueType::Normal, 70);
    EXPECT_EQ(deaths, 1);
    small.Frames(2);
    EXPECT_THAT(shown, Contains(Pointee(AllOf(Field(&Being::fallen, true), Field(&Being::tapped, false)))));
    small.Frames(50);
    EXPECT_THAT(shown, Not(Contains(Pointee(Field(&Being::fallen, true)))));
}

TEST_F(Monsters, ComeBackOneByOneOnTheirGround) {
    MapContent map;
    map.map = MapType::Loren;
    auto walls = std::make_shared<BlockedCells>(100, 0, 40, 40);
    // Lies inside the ground, 3 units from its centre, so a monster could be placed in it if walls
    // were not asked.
    walls->Set(121, 20);
    map.blocked = walls;
    MonsterGroupPlacement& group = map.monsters.emplace_back();
    group.monsterPrefabs = {"SulkingMushroom", "AngryPuddle"};
    group.minLevel = 5;
    group.maxLevel = 7;
    group.numberMonsters = 6;
    group.respawnTime = 4;
    Placement& ground = group.grounds.emplace_back();
    ground.centre = {118, 20};
    ground.size = {8, 8};
    // A copy of the group with a kind that does not exist. It must neither stop the others nor add
    // to their six.
    MonsterGroupPlacement& broken = map.monsters.emplace_back(group);
    broken.monsterPrefabs = {"NobodyKnowsIt"};
    MapBossPlacement& boss = map.bosses.emplace_back();
    boss.bossPrefab = "OldBramble";
    boss.stats = "ScriptableMonsters/Bosses/OldBramble";
    boss.centre = {105, 5};
    small.world.Of<Maps>().Open(small.world, std::make_shared<std::vector<MapContent>>(std::vector{map}));
    PopulateMaps(small.world);
    small.Frames(1);

    const auto alive = [&](bool bosses) {
        std::vector<Monster*> found;
        for (const auto& [id, object] : small.server.Spawned())
            if (auto* monster = object->Get<Monster>(); monster && monster->IsBoss() == bosses)
                found.push_back(monster);
        return found;
    };
    ASSERT_THAT(alive(false), SizeIs(6));
    for (const Monster* each : alive(false)) {
        // The ground is a diamond: the distances along both axes together stay within 8.
        EXPECT_LE(std::abs(each->Position().x - 118) + std::abs(each->Position().y - 20), 8);
        EXPECT_FALSE(walls->Blocked(each->Position()));
        EXPECT_THAT(each->CurrentLevel(), AllOf(Ge(5), Le(7)));
        EXPECT_EQ(each->Hp(),
            MonsterKinds::FindStats(fmt::format("ScriptableMonsters/Normal/{}", each->CurrentLevel()))->_hp);
    }
    for (Monster* each : alive(false)) each->ServerDoDamage(nullptr, FloatingValueType::Normal, 1000000);
    EXPECT_THAT(alive(false), IsEmpty());
    // Just short of the respawn time of 4 seconds.
    small.Frames(int(3.9f / TickLength));
    EXPECT_THAT(alive(false), IsEmpty());
    EXPECT_TRUE(Within(1.5f, [&] { return alive(false).size() == 1; }));
    // One is back already; 2.2 seconds bring two more, and the odd 0.2 keeps the check away from
    // the very moment of a return.
    small.Frames(int(2.2f / TickLength));
    EXPECT_THAT(alive(false), SizeIs(3)) << "one a second";
    EXPECT_TRUE(Within(5, [&] { return alive(false).size() == 6; }));

    ASSERT_THAT(alive(true), SizeIs(1));
    EXPECT_EQ(alive(true)[0]->MaxHp(), 17480);
    EXPECT_FLOAT_EQ(alive(true)[0]->DifficultyMultipier(), 3);
    alive(true)[0]->ServerDoDamage(nullptr, FloatingValueType::Normal, 1000000);
    // One long frame in place of thousands of short ones. After 3590 the boss is still away; with
    // the 1810 below the sum is 5400, and it is back.
    small.server.Frame(3590);
    small.Frames(2);
    EXPECT_THAT(alive(true), IsEmpty());
    small.server.Frame(1810);
    small.Frames(2);
    EXPECT_THAT(alive(true), SizeIs(1));
}

TEST(MonsterKinds, LevelsWithoutNumbersTakeThoseBelow) {
    ScriptableMonsterStats five, eight;
    five._baseLevel = 5;
    five._hp = 50;
    eight._baseLevel = 8;
    eight._hp = 81;
    eight._defence = 7;
    eight._maxAttack = 9;
    std::vector<std::pair<int, int>> found;
    // The stats come in the wrong order, and levels 3 and 4 have nothing below them to take, so
    // the list begins at 5.
    for (const auto& each : MonsterKinds::StatsForLevels(3, 9, {&eight, &five}))
        found.emplace_back(each.Level, each.Hp);
    EXPECT_THAT(found, ElementsAre(Pair(5, 50), Pair(6, 50), Pair(7, 50), Pair(8, 81), Pair(9, 81)));
    // Health is 81 x 1.5 = 121.5, cut to 121, and attack 9 x 2 = 18; defence is left as it was.
    eight.SetModifiers(1.5f, 2);
    const MonsterStatsModel strong = eight.Model();
    EXPECT_EQ(strong.Hp, 121);
    EXPECT_EQ(strong.MaxAttack, 18);
    EXPECT_EQ(strong.Defence, 7);
}
