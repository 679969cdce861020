/*
 * Plays fights against boss monsters on a server with real clients and checks them from both
 * sides: what the client is shown and what the server does to health, helpers and loot. The first
 * fixture makes a monster, casts an attack by its index or deals damage directly, then steps
 * frames until an effect appears or time runs out. The second one builds on it with bosses of
 * known health, so that the shares of the damage can be told exactly and compared with bags,
 * experience and trials. A world must be current while objects are made, which the fixture sees to
 * for the length of a test.
 */
#include "engine/space/Space.h"
#include "entities/MonsterKinds.h"
#include "entities/MonsterMissiles.h"
#include "entities/MonsterWithBehaviour.h"
#include "growth/PlayerExperience.h"
#include "items/drops/Loot.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include "view/Figure.h"
#include "world/events/RedDragonMonster.h"
#include <gtest/gtest.h>

struct Bosses : testing::Test, CharacterWorld {
    Bosses() : use(world) {}
    // The three frames after the spawn give the client time to get its copy of the monster, which
    // the tests look up right after this call.
    Monster& Make(const std::string& kind) {
        Object& made = Templates::Create(world, "Monster/" + kind);
        Monster& boss = *made.Get<Monster>();
        boss.ServerSetup({10, 10}, {5, 1000, 10, 20, 100000, 0, 0, 1}, false);
        server.Spawn(made);
        Frames(3);
        return boss;
    }
    // Asks before the first frame, so a condition that already holds costs no time, and once more
    // at the end, so a change in the last frame still counts.
    template <class Condition> bool Within(float seconds, Condition holds) {
        for (float passed = 0; passed < seconds && !holds(); passed += TickLength) Frames(1);
        return holds();
    }
    // Built after the base classes, so the world exists by then, and destroyed before them, so the
    // world is current for as long as the members of the fixture live.
    World::Use use;
};

// How far a place is from what is marked, and from the storms that wander there: less than half a body is a hit.
static float Clear(
    Vector2 place, const std::vector<GroundMarker>& markers, const std::vector<std::pair<Vector2, Vector2>>& storms) {
    // Distance to a stretch, not to an endless line: the share along it is held between 0 and 1.
    // From (0, 0) with way (4, 0), the place (6, 0) gives 24 / 16 = 1.5, held to 1, so the
    // distance is 2. The 0.01 keeps a way of no length from dividing by zero.
    const auto fromLine = [place](Vector2 from, Vector2 way) {
        const Vector2 to = place - from;
        const float along =
            std::clamp((to.x * way.x + to.y * way.y) / std::max(way.x * way.x + way.y * way.y, 0.01f), 0.0f, 1.0f);
        return Distance(place, from + way * along);
    };
    float least = 100;
    // A marker with a width is a strip from its place to its target, any other one is a circle.
    // The result is negative inside of it, and 100 is left when nothing is marked.
    for (const GroundMarker& each : markers)
        least = std::min(least, each.width > 0 ? fromLine(each.place, each.target - each.place) - each.width / 2
                                               : Distance(place, each.place) - each.radius);
    // A storm is taken as a strip 30 units long and 0.6 to each side, along the direction it has
    // from the boss.
    for (const auto& [from, way] : storms) least = std::min(least, fromLine(from, way * 30) - 0.6f);
    return least;
}

static bool IsMeteors(const MonsterBehaviour& attack) {
    return attack.asset == "Noonfall" || attack.asset == "DragonMeteors";
}

// Each of them but the meteors: what is shown, for how long, and that it hits who stays and misses who goes just out of
// it.
TEST_F(Bosses, AnnounceEachAttackAndHitOnlyWhoStays) {
    constexpr Vector2 Near{12, 10}, Far{60, 60};
    auto [anna, client] = Enter("Anna", Near, ClassType::Knight, 200);
    // References into the live view of the client: clearing them empties what the client shows,
    // and later frames fill them again.
    auto& markers = client.world.Of<WorldView>().markers;
    auto& effects = client.world.Of<WorldView>().effects;
    int attacks = 0;
    for (const MonsterKind& kind : MonsterKinds::All())
        for (std::size_t i = 0; i < kind._behaviours.size(); ++i)
            for (const bool stays : {true, false}) {
                const MonsterBehaviour& attack = *kind._behaviours[i];
                if (IsMeteors(attack)) continue;
                SCOPED_TRACE(kind._name + ": " + attack.behaviourMame + (stays ? ", who stays" : ", who steps aside"));
                Monster& boss = Make(kind.asset);
                const Being& seen = client.Copy<Monster>(boss)->Get<Figure>()->Look();
                markers.clear();
                effects.clear();
                // Full health before each cast, so that any loss seen afterwards comes from this
                // attack.
                anna.GetHealth()->ServerReset();
                boss.ServerCast(static_cast<uint8_t>(i));
                Frames(3);
                // An attack with projectiles but without a range marks no ground. Its projectiles
                // themselves are the warning, so it is dodged later than the others.
                const bool storm = attack.maxProjectiles > 0 && attack.range == 0;  // it is slow enough to be seen
                EXPECT_EQ(markers.empty(), storm);
                for (const GroundMarker& each : markers) EXPECT_FLOAT_EQ(each.seconds, attack.castingTime);
                EXPECT_EQ(seen.casting, attack.behaviourMame);
                // A copy, because the live list may change while the attack is cast and the step
                // aside needs the ground as it was announced.
                const auto warned = markers;
                const auto step = [&](const std::vector<std::pair<Vector2, Vector2>>& storms) {
                    Vector2 best = anna.Position();
                    float least = 100;  // the nearest place that is just clear
                    // Tries a grid of a tenth of a unit and keeps the nearest place more than 0.35
                    // clear of everything. If there is none, she stays where she is and the
                    // distance of 100 fails the check below.
                    for (float x = 0; x < 24; x += 0.1f)
                        for (float y = 0; y < 24; y += 0.1f)
                            if (const Vector2 place{x, y};
                                Clear(place, warned, storms) > 0.35f && Distance(place, Near) < least) {
                                best = place;
                                least = Distance(place, Near);
                            }
                    EXPECT_LT(least, 5) << "near enough to get there in time";
                    anna.Owner().SetPosition(best);
                };
                if (!stays && !storm) step({});
                // At 20 frames a second, less the three already played and three more to spare: a
                // cast of 2 seconds gives 34 frames here, 37 of 40 in all, so the blow must not
                // have fallen yet.
                Frames(static_cast<int>(attack.castingTime * 20) - 6);
                EXPECT_EQ(seen.casting, attack.behaviourMame) << "as long as it is cast";
                EXPECT_EQ(anna.Hp(), anna.MaxHp());
                if (stays) {
                    EXPECT_TRUE(Within(6, [&] { return anna.Hp() < anna.MaxHp(); }));
                    EXPECT_EQ(effects.empty(), storm);
                } else if (storm) {
                    // Wait until the client can see a storm, since before that there is nothing to
                    // step away from. The directions are then read from the server's own objects.
                    ASSERT_TRUE(Within(1, [&] { return client.world.Find<NetworkTornadoProjectile>(); }));
                    std::vector<std::pair<Vector2, Vector2>> storms;
                    for (const auto& each : world.Objects())
                        if (each && !each->IsDestroyed() && each->Get<NetworkTornadoProjectile>())
                            storms.push_back({each->Position(), (each->Position() - boss.Position()).Normalized()});
                    step(storms);
                }
                if (!stays) EXPECT_FALSE(Within(attack.lenghtInSeconds + 6, [&] { return anna.Hp() < anna.MaxHp(); }));
                ++attacks;
                // The boss goes, and she waits far away for 20 seconds, so that nothing left on
                // the ground can hit her in the next round.
                boss.Owner().Destroy();
                anna.Owner().SetPosition(Far);
                Frames(400);  // what it left is over
                anna.Owner().SetPosition(Near);
                Frames(3);
            }
    // Keeps the loops from passing with nothing tried. Staying and stepping aside count
    // separately, so this asks for more than 25 different attacks.
    EXPECT_GT(attacks, 50);
}

// Two players change places while the meteor falls: Late stands where Anna was when it was called,
// and Anna is 8 units away. It has to follow Anna and leave Late unhurt.
TEST_F(Bosses, MeteorsHitWhomTheyWereCalledOnAndMarkNoGround) {
    auto [anna, client] = Enter("Anna", {12, 10}, ClassType::Knight, 200);
    Player& late = Spawn("Late", {40, 10}, nullptr, ClassType::Knight, 200);
    Monster& dragon = Make("RedDragon");
    const auto& attacks = dragon.Kind()._behaviours;
    const auto meteors = std::ranges::find_if(attacks, [](const auto& each) { return IsMeteors(*each); });
    ASSERT_NE(meteors, attacks.end());
    dragon.ServerCast(static_cast<uint8_t>(meteors - attacks.begin()));
    Frames(3);
    const auto& view = client.world.Of<WorldView>();
    const auto falling = std::ranges::find(view.effects, "projectiles:Meteorite", &Effect::look);
    ASSERT_NE(falling, view.effects.end()) << "time to heal oneself";
    // The way to her divided by the speed of the fall must come to the casting time, so that the
    // picture lands when the damage does.
    EXPECT_NEAR(Distance(falling->place, anna.Position()) / falling->speed, (*meteors)->castingTime, 0.25f);
    late.Owner().SetPosition(anna.Position());
    anna.Owner().SetPosition({12, 18});
    Frames(static_cast<int>((*meteors)->castingTime * 20) - 6);
    EXPECT_EQ(anna.Hp(), anna.MaxHp());
    // Eight frames, enough for the three that the wait above has left of the cast.
    EXPECT_TRUE(Within(0.4f, [&] { return anna.Hp() < anna.MaxHp(); }));
    EXPECT_EQ(late.Hp(), late.MaxHp());
    EXPECT_TRUE(view.markers.empty());
    EXPECT_EQ(std::ranges::count(view.effects, "projectiles:Meteorite", &Effect::look), 1);
}

TEST_F(Bosses, StandStillWhileTheyCastAndAStunEndsIt) {
    auto [anna, client] = Enter("Anna", {12, 10}, ClassType::Knight, 200);
    Monster& boss = Make("MillpondGoose");
    boss.ServerSetTarget(&anna);
    const Being& seen = client.Copy<Monster>(boss)->Get<Figure>()->Look();
    ASSERT_TRUE(Within(60, [&] { return !seen.casting.empty(); })) << "one attack in ten is a special one";
    // More than half a second must be left, because the ten frames below take just that long and
    // have to lie within the cast.
    EXPECT_GT(seen.castLeft, 0.5f);
    const Vector2 place = boss.Position();
    // Now 8 units from the boss's first place, to give it a reason to follow her, which it may not
    // do before the cast is over.
    anna.Owner().SetPosition({18, 10});
    Frames(10);
    EXPECT_EQ(boss.Position(), place);
    boss.ServerAddDebuff(DebuffType::Dazzle, 0, 0.5f);
    EXPECT_TRUE(Within(1, [&] { return seen.casting.empty(); }));
    EXPECT_TRUE(Within(3, [&] { return !(boss.Position() == place); })) << "it goes on afterwards";
}

TEST_F(Bosses, CallForHelpFourTimes) {
    auto [anna, client] = Enter("Anna", {12, 10}, ClassType::Knight, 200);
    Monster& boss = Make("OldBramble");
    // Counts the boss as well, so one monster means that no helper has come yet.
    const auto monsters = [&] {
        return std::ranges::count_if(world.Objects(),
            [](const auto& each) { return each && !each->IsDestroyed() && each->template Get<Monster>(); });
    };
    boss.ServerDoDamage(&anna, FloatingValueType::Normal, 100);
    EXPECT_EQ(monsters(), 1);
    // The boss has 1000 points. The first 100 call nobody, and the next 850 leave 50, far below
    // several stages at once, yet each blow calls one group of three. After four groups, further
    // blows call no more: 4, 7, 10, 13, 13, 13.
    for (int stage = 1; stage <= 6; ++stage) {
        boss.ServerDoDamage(&anna, FloatingValueType::Normal, stage == 1 ? 850 : 1);
        EXPECT_EQ(monsters(), 1 + 3 * std::min(stage, 4)) << "one stage with each blow";
    }
    anna.Owner().SetPosition({10, 28});  // they can see her, but not follow so far
    ASSERT_TRUE(Within(60, [&] { return !boss.Target(); }));
    boss.ServerDoDamage(&anna, FloatingValueType::Normal, 1);
    EXPECT_EQ(monsters(), 1 + 3 * 4) << "no stage begins anew";
    // It has lost 100 + 850 + 5 + 1 points and has 44 left. Losing its target must not have healed
    // it, or its stages could be gone through again.
    EXPECT_LT(boss.Hp(), 50);

    Monster& next = Make("OldBramble");
    // 195 of 1000 leaves 80.5 percent, which is not enough. The 5 that follow make it exactly 80,
    // and the helpers are there at once, without a frame in between.
    next.ServerDoDamage(&anna, FloatingValueType::Normal, 195);
    EXPECT_EQ(monsters(), 2 + 3 * 4);
    next.ServerDoDamage(&anna, FloatingValueType::Normal, 5);
    EXPECT_EQ(monsters(), 2 + 3 * 5) << "at 80 percent, not when clients hear of it";

    anna.Owner().SetPosition({12, 10});
    for (int second = 0; second < 11 * 60; ++second) {
        // Healed every second, so that she lives through eleven minutes and the helpers have
        // somebody to fight.
        anna.GetHealth()->ServerReset();
        Frames(20);
    }
    EXPECT_GT(monsters(), 2) << "those that fight stay";
    anna.Owner().SetPosition({500, 500});
    // Nine minutes without an opponent leave helpers standing, and two more see all of them gone.
    // Just the two bosses remain.
    Frames(9 * 60 * 20);
    EXPECT_GT(monsters(), 2);
    Frames(2 * 60 * 20);
    EXPECT_EQ(monsters(), 2) << "nobody fights them";
}

TEST_F(Bosses, CallTheirHelpersToWhereTheyCanBeStruck) {
    // Puts the boss into a corridor one cell high, where a place picked freely around it would
    // often lie in a wall or behind one.
    world.Of<Space>().AddWalls(DrawnCells({"#####", ".....", "#####"}, 8, 9));
    Player& anna = Enter("Anna", {12, 10}, ClassType::Knight, 200).first;
    Monster& boss = Make("OldBramble");
    boss.ServerDoDamage(&anna, FloatingValueType::Normal, 200);
    int helpers = 0;
    for (const auto& [id, object] : server.Spawned())
        if (Monster* each = object->Get<Monster>(); each && each != &boss) {
            ++helpers;
            EXPECT_TRUE(boss.IsLineClear(each->Position()));
            EXPECT_TRUE(boss.IsLineClear(each->SpawnPosition()));
            EXPECT_FALSE(world.Of<Space>().Blocked(each->Position()));
        }
    EXPECT_EQ(helpers, 3);
}

// Bosses of 1200 points of health: who gets bags, experience and trials.
struct Spoils : Bosses {
    Spoils() {
        stats._baseLevel = 30;
        stats._hp = 1200;
    }
    Monster& Boss() {
        Monster& boss = *Templates::Create(world, "Monster/OldBramble").Get<Monster>();
        boss.ServerSetupBoss({10, 10}, stats, 3);
        server.Spawn(boss.Owner());
        // The killer has to be read while the boss dies, since the tests look at it after the boss
        // may be gone.
        boss.DeadCallbackAction.Listen(&ears, [this, &boss](GameEntity*) { killer = boss.Killer(); });
        return boss;
    }
    static void Hit(Monster& boss, Player& by, int damage) {
        boss.ServerDoDamage(&by, FloatingValueType::Normal, damage);
    }
    // All owners of all bags that lie about, each once. The set is empty when there is no bag.
    std::set<int> Owners() {
        std::set<int> all;
        for (const auto& [id, object] : server.Spawned())
            if (const Loot* bag = object->Get<Loot>()) all.insert(bag->_lootOwners.begin(), bag->_lootOwners.end());
        return all;
    }
    ScriptableMonsterStats stats;
    Player &anna = Spawn("Anna", {12, 10}), &ben = Spawn("Ben", {12, 11});
    const Player* killer = nullptr;
    Tracked ears;
};

TEST_F(Spoils, AreThereHoweverManyHaveFought) {
    auto& dragon = *Templates::Create(world, "Monster/RedDragon").Get<RedDragonMonster>();
    dragon.ServerSetupRedDragon(stats, TierType::I, {10, 10});
    server.Spawn(dragon.Owner());
    const int id = dragon.ObjectId();
    // Twelve times 100 is the whole 1200, so the last hunter's blow kills. The id was taken
    // before, and the bags must carry it as their owner instead of the hunters.
    for (int i = 0; i < 12; ++i) Hit(dragon, Spawn("Hunter", {12, 10}), 100);
    EXPECT_FALSE(server.Find(id));
    EXPECT_EQ(Owners(), std::set{id});
}

TEST_F(Spoils, GoToWhoIsLeftWhenTheStrongestHasFallen) {
    // The order matters: the second round leaves Anna at (90, 90), so the round in which she falls
    // beside the boss has to come first.
    for (const bool isBack : {false, true}) {  // in the town, where one comes back
        for (int i = 0; i < 20; ++i) {
            Monster& boss = Boss();
            Hit(boss, anna, 1150);
            if (isBack) anna.Owner().SetPosition({90, 90});
            else anna.GetHealth()->SetCurrent(0);
            Hit(boss, ben, 50);
            anna.GetHealth()->ServerReset();
        }
        EXPECT_EQ(Owners(), std::set{ben.ObjectId()});
        Frames(1300);  // the bags are gone
        EXPECT_TRUE(Owners().empty());
    }
}

TEST_F(Spoils, GoToWhoDidTheWorkAndNotToTheLastBlow) {
    Monster& boss = Boss();
    Hit(boss, anna, 1190);
    // Ben strikes for 5000, but just 10 points are left to take. His share is 10 to Anna's 1190,
    // or 1 to 119, well beyond the 50 asked for below.
    Hit(boss, ben, 5000);
    EXPECT_EQ(killer, &anna);
    EXPECT_GT(anna.Experience().Experience(), 50 * ben.Experience().Experience());
}

TEST_F(Spoils, AreSharedWithWhoHasLeftTheGameAndComeBack) {
    Monster& boss = Boss();
    Hit(boss, anna, 1100);
    anna.Owner().Destroy();
    Frames(1);
    Player& back = Spawn("Anna", {12, 10});
    // She is a new object under her old name. The damage she did before must be credited to her
    // through the list of players online, at 1100 to 100.
    world.Of<ServerOnlinePlayers>()["Anna"] = &back;
    Hit(boss, ben, 100);
    EXPECT_EQ(killer, &back);
    EXPECT_GT(back.Experience().Experience(), 5 * ben.Experience().Experience());
}

TEST_F(Spoils, IncludeTrialsWhereverOneMayBeAttacked) {
    for (int i = 0; i < 20; ++i) Hit(Boss(), anna, 1200);
    EXPECT_EQ(anna.TempTrials(), 0);
    anna._inPvpZone = true;
    // At one chance in two, twenty kills without a single trial happen about once in a million
    // runs.
    for (int i = 0; i < 20; ++i) Hit(Boss(), anna, 1200);  // one in two gives some
    EXPECT_GT(anna.TempTrials(), 0);
}
