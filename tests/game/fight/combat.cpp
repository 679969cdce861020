/*
 * Tests fights on a simulated server: damage against armour, reach, mana shields, experience,
 * loot, recovery, debuffs, stuns, death and the length of a beginner's hunt. The fixture places
 * monsters with exact stats; tests then either call the combat code directly and read the result
 * at once, or let frames run until a command, a shot or a timer took effect. Chance is tamed by
 * repetition: outcomes are gathered over many blows, a loop stops at the first hit, or a tolerance
 * is allowed. Health, experience and cooldowns are put back where an earlier blow would spoil the
 * next measurement.
 */
#include "engine/space/Space.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "fight/CombatModule.h"
#include "foundation/StableHash.h"
#include "growth/PlayerExperience.h"
#include "items/GameItemFactory.h"
#include "items/drops/Loot.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include <gmock/gmock.h>

using namespace testing;
using FloatingValueType::Normal;

namespace {
struct Combat : Test, CharacterWorld {
    Combat() : use(world) {}
    // Callers write the stats in the order level, health, least and greatest attack, attack rate,
    // defence and defence rate. The last number has no place in the asset below, so it reaches
    // only a plain monster.
    Monster& Make(Vector2 place, MonsterStatsModel stats, float boss = 0, float elite = 0) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        Monster& monster = *made.Get<Monster>();
        ScriptableMonsterStats asset;
        asset._baseLevel = stats.Level;
        asset._hp = stats.Hp;
        asset._minAttack = stats.MinAttack;
        asset._maxAttack = stats.MaxAttack;
        asset._attackRate = stats.AttackRate;
        asset._defence = stats.Defence;
        asset._defenceRate = stats.DefenceRate;
        // With both factors given, the elite setup runs first and the boss setup after it. The
        // else belongs to the boss check, so an elite without a boss skips the plain setup, which
        // would otherwise follow its own.
        if (elite > 0) monster.ServerSetupElite(place, asset, elite);
        if (boss > 0) monster.ServerSetupBoss(place, asset, boss);
        else if (elite == 0) monster.ServerSetup(place, stats, false);
        // Spawned after the setup, so the monster enters the server with its final stats.
        server.Spawn(made);
        return monster;
    }
    // What its blows take from the character's health: all that many tries showed.
    std::set<int> Blows(Monster& monster, Player& player, DamageType type, float factor = 1) {
        std::set<int> seen;
        for (int i = 0; i < 200; ++i) {
            // Filling the health before each blow keeps wounds from adding up, so a difference
            // belongs to a single blow. A miss puts 0 into the set.
            player.GetHealth()->ServerReset();
            const int before = player.Hp();
            // With false as the last argument the damage is there when the call returns, so health
            // can be read without running frames.
            CombatModule::MonsterAttacker(monster, player, type, factor, {}, false);
            seen.insert(before - player.Hp());
        }
        return seen;
    }
    // Built from the world of a base class, so it is constructed after that world and destroyed
    // before it.
    World::Use use;
};
}

TEST_F(Combat, MonstersStrikeThroughHalfOfTheArmourFromLevel26On) {
    auto [anna, client] = Enter("Anna", {5, 5}, ClassType::Knight, 200);
    anna._stats.Set(StatType::Agility, 1000);
    const int armour = anna.GetDefense();
    // Above 20, half of the armour makes a difference of at least 11. With 21, hit is 61: full
    // armour leaves 40, half of it (10, rounded down) leaves 51.
    ASSERT_GT(armour, 20);
    const int hit = armour + 40;  // all blows are equal: no range, and nothing to add to a critical one
    // Below level 26 the whole armour counts: armour + 40 - armour is 40. Zero is accepted for
    // blows that do no harm.
    EXPECT_THAT(
        Blows(Make({5, 6}, {5, 10, hit, hit, 1000000, 0, 0, 1}), anna, DamageType::Physical), IsSubsetOf({0, 40}));
    EXPECT_THAT(Blows(Make({5, 6}, {26, 10, hit, hit, 1000000, 0, 0, 1}), anna, DamageType::Physical),
        Contains(hit - armour / 2));
    // The factor applies after the armour. With an armour of 100, hit is 140 and the result 2 x
    // (140 - 50) = 180, not 2 x 140 - 50 = 230.
    EXPECT_THAT(Blows(Make({5, 6}, {26, 10, hit, hit, 1000000, 0, 0, 1}), anna, DamageType::Physical, 2),
        Contains(2 * (hit - armour / 2)));
    // An attack of 1 cannot get through this armour, so what is seen is the lower bound: 100 / 10
    // = 10, and 8 x 10 = 80 for the elite boss below.
    EXPECT_THAT(Blows(Make({5, 6}, {100, 10, 1, 1, 1000000, 0, 0, 1}), anna, DamageType::Physical), Contains(10))
        << "a tenth of its level at least";
    EXPECT_THAT(Blows(Make({5, 6}, {100, 10, 1, 1, 1000000, 0, 0, 1}, 1, 1), anna, DamageType::Physical), Contains(80))
        << "eight times that of an elite boss";
}

TEST_F(Combat, WhoIsJustInReachForTheClientIsSoForTheServer) {
    auto [anna, client] = Enter("Anna", {0, 0}, ClassType::Knight);
    Monster& monster = Make({1, 0}, {1, 1000, 0, 0, 1, 0, 0, 1});
    // The server's own distance is slightly larger than the one the client judges by. Without some
    // leniency on the server, a target that the client rightly offers would be refused.
    monster.Owner().SetPosition({1.4204f, 0});  // clients see it at 1.42
    Frames(1);
    Player& own = *client.Copy<Player>(anna);
    ASSERT_TRUE(own.IsTargetInAttackRange(client.Copy<Monster>(monster)));
    own.CmdAttackTarget(monster.ObjectId());
    Frames(2);
    // A cooldown that lies ahead shows that the server accepted the attack. Unlike lost health,
    // this does not depend on whether the blow hit.
    EXPECT_GT(anna._nextAttackTime, NetworkTime::Time());
    EXPECT_FALSE(own.IsTargetInAttackRange(client.Copy<Monster>(Make({2, 0}, {1, 1000, 0, 0, 1, 0, 0, 1}))));
}

TEST_F(Combat, WhatIsOnItsWaySparesWhoReachesTheTown) {
    auto [anna, client] = Enter("Anna", {0, 0}, ClassType::Ranger, 60);
    Player& rival = Spawn("Rival", {5, 0}, nullptr, ClassType::Knight, 60);
    Monster& monster = Make({5, 1}, {60, 1000, 50, 50, 1000000, 0, 0, 1});
    anna.Equipment().ServerEquip(EquipmentSlotType::Weapon,
        GameItemFactory::CreateStartingWeapon(
            ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode("1.ShortBow"))));
    // Sends twenty attacks each way without running a frame, so they are still on their way when
    // the caller changes the zones. The true at the end marks the monster's attack as one whose
    // damage is awaited over frames.
    const auto shoot = [&] {
        for (int i = 0; i < 20; ++i) {
            CombatModule::NormalAttack(anna, rival, DamageType::Physical);
            CombatModule::MonsterAttacker(monster, anna, DamageType::Magic, 1, {}, true);
        }
    };
    shoot();
    // The zones change after the shots and before the first frame, so it is the state on arrival
    // that decides, not the one at the time of shooting.
    anna._inSafeZone = true;
    rival._inSafeZone = true;
    Frames(40);
    EXPECT_TRUE(anna.Hp() == anna.MaxHp() && rival.Hp() == rival.MaxHp());
    // The same shots outside of the safe zone do harm, which rules out that the first volley
    // merely missed.
    anna._inSafeZone = false;
    rival._inSafeZone = false;
    shoot();
    Frames(40);
    EXPECT_TRUE(anna.Hp() < anna.MaxHp() && rival.Hp() < rival.MaxHp());
}

TEST_F(Combat, ManaTakesItsPartWhileThereIsSome) {
    auto [anna, client] = Enter("Anna", {5, 5}, ClassType::Knight, 200);
    // The shield would take 40 parts of a hundred: 80 of the 200 that pass the armour. There are
    // just 50 points of mana, so these are used up and the other 150 go to health.
    anna.ServerAddBuff(BuffType::ManaShield, 40, 1000);
    anna.Get<PlayerMana>()->SetCurrent(50);
    const int hit = anna.GetDefense() + 200;
    Monster& monster = Make({5, 6}, {1, 10, hit, hit, 1000000, 0, 0, 1});
    // Stops at the first blow that hurts, since a second one would find no mana left and spoil the
    // sum. The counter is lowered before it is tested, so there are at most 19 tries.
    for (int tries = 20; anna.Hp() == anna.MaxHp() && --tries;)
        CombatModule::MonsterAttacker(monster, anna, DamageType::Physical, 1, {}, false);
    EXPECT_EQ(anna.CurrentMana(), 0);
    EXPECT_EQ(anna.MaxHp() - anna.Hp(), 150);
}

TEST_F(Combat, AWeakAttackerMissesMostOfTheTimeButNotAlways) {
    auto [anna, client] = Enter("Anna", {5, 5}, ClassType::Knight, 300);
    // An attack rate of 0 against an agility of 30000 leaves just the least chance to hit, while
    // the attack of 5000 makes a hit show in the health.
    Monster& monster = Make({5, 6}, {1, 10, 5000, 5000, 0, 0, 0, 1});
    anna._stats.Set(StatType::Agility, 30000);
    int hits = 0;
    for (int i = 0; i < 4000; ++i) {
        anna.GetHealth()->ServerReset();
        CombatModule::MonsterAttacker(monster, anna, DamageType::Physical, 1, {}, false);
        hits += anna.Hp() < anna.MaxHp();
    }
    // 4000 / 20 = 200 hits are expected. The standard deviation is about 14, so the tolerance of
    // 50 is more than three of them.
    EXPECT_NEAR(hits, 200, 50) << "one blow in twenty";
}

TEST_F(Combat, ACharacterFightsByCallsAndLearnsFromIt) {
    auto [anna, client] = Enter("Anna", {5, 5}, ClassType::Knight, 1);
    Monster& near = Make({6, 5}, {1, 30, 0, 0, 0, 0, 0, 1});
    Monster& far = Make({9, 5}, {1, 30, 0, 0, 0, 0, 0, 1});
    world.Of<Space>().AddWalls(DrawnCells({"#", "#"}, 4, 4));
    // Only 1.2 away and so near enough for a knight's bare hands, which makes the wall between
    // them the one reason to refuse the attack. The far monster, 4 away, has no wall before it.
    Monster& hidden = Make({3.8f, 5}, {1, 30, 0, 0, 0, 0, 0, 1});
    Frames(2);
    Player& hers = *client.Copy<Player>(anna);
    hers.CmdAttackTarget(far.ObjectId());
    hers.CmdAttackTarget(hidden.ObjectId());
    Frames(5);
    EXPECT_EQ(far.Hp(), 30) << "out of reach";
    EXPECT_EQ(hidden.Hp(), 30) << "behind a wall";
    // The id is kept because the reference to the monster must not be used once the server has
    // removed it.
    const int id = near.ObjectId();
    int calls = 0;
    // One call goes out per frame, so the number of calls is also the time the fight took. The
    // limit ends the loop after 999 calls if the monster survives.
    while (server.Find(id) && ++calls < 1000) {
        hers.CmdAttackTarget(id);
        Frames(1);
    }
    EXPECT_FALSE(server.Find(id));
    EXPECT_GT(calls, int(anna.CalculateAttackCooldown() / TickLength))
        << "calling more often does not strike more often";
    // 26 / 3 is 8.67, of which the whole points count.
    EXPECT_EQ(anna.Experience().Experience(), 8) << "1 x 26 / 3";
}

TEST_F(Combat, TheExperienceGoesByDamageAndLevel) {
    auto [anna, one] = Enter("Anna", {5, 5}, ClassType::Knight, 30);
    auto [bert, two] = Enter("Bert", {6, 5}, ClassType::Wizard, 50);
    auto [carl, three] = Enter("Carl", {5, 25}, ClassType::Ranger, 30);
    // The gain is read right after the work, so this serves for damage that is credited at once,
    // without frames.
    const auto gained = [](Player& player, auto&& work) {
        const int64_t before = player.Experience().Experience();
        work();
        return player.Experience().Experience() - before;
    };
    EXPECT_EQ(gained(bert,
                  [&] {
                      Make({5, 6}, {30, 1000, 1, 1, 1, 0, 0, 1}).ServerDoDamage(&bert, Normal, 1000);
                  }),
        440)
        << "550 x 40 / 50";

    Monster& shared = Make({5, 6}, {30, 1000, 1, 1, 1, 0, 0, 1});
    // 600 of 1000 points earn Anna 550 x 0.6 = 330. Bert's 300 earn 550 x 0.3 = 165, and 40 / 50
    // of that is 132. Carl's 100 still count in the whole: his part is lost, not shared out among
    // the others.
    shared.ServerDoDamage(&anna, Normal, 600);
    shared.ServerDoDamage(&carl, Normal, 100);
    EXPECT_EQ(shared.Killer(), &anna);
    // Read beforehand, because Bert is paid by the same blow that is measured for Anna and already
    // has 440 from the first monster.
    const int64_t before = bert.Experience().Experience();
    EXPECT_EQ(gained(anna, [&] { shared.ServerDoDamage(&bert, Normal, 300); }), 330);
    EXPECT_EQ(bert.Experience().Experience() - before, 132);
    EXPECT_EQ(carl.Experience().Experience(), 0) << "too far away";

    // Fractions are kept until the end: (4166.67 + 900) x 4 = 20266.67. Rounding the third down
    // first would give 20264.
    EXPECT_EQ(Make({5, 6}, {100, 1, 1, 1, 1, 0, 0, 1}, 3).GetBaseXP(), 20266)
        << "a boss: (100 x 125 / 3 + 25 x 36) x 4";
}

TEST_F(Combat, BossesReleaseBagsToAllWhoDidTheirPart) {
    auto [anna, one] = Enter("Anna", {5, 5}, ClassType::Knight, 30);
    auto [bert, two] = Enter("Bert", {6, 5}, ClassType::Wizard, 30);
    auto [carl, three] = Enter("Carl", {7, 5}, ClassType::Ranger, 30);
    std::set<int> owners;
    for (int i = 0; i < 20; ++i) {
        Monster& boss = Make({5, 6}, {30, 1000, 1, 1, 1, 0, 0, 1}, 3);
        // The part that earns a bag lies at 100 of 1000 points: Carl with 99 gets nothing and Bert
        // with 100 does. Anna's blow has to come last, since it finishes the boss.
        boss.ServerDoDamage(&carl, Normal, 99);
        boss.ServerDoDamage(&bert, Normal, 100);
        boss.ServerDoDamage(&anna, Normal, 900);
    }
    // The set unites the owners of the bags from twenty bosses, so one bag for each of the two is
    // enough, and a single one for Carl would fail the test.
    for (const auto& [id, object] : server.Spawned())
        if (const Loot* bag = object->Get<Loot>()) owners.insert(bag->_lootOwners.begin(), bag->_lootOwners.end());
    EXPECT_THAT(owners, UnorderedElementsAre(anna.ObjectId(), bert.ObjectId()));
}

TEST_F(Combat, PoolsRecoverInSteps) {
    Monster& monster = Make({5, 5}, {1, 100, 1, 1, 1, 0, 0, 1});
    // The cast is unchecked and relies on a monster's health being a MonsterHealth.
    auto& health = static_cast<MonsterHealth&>(*monster.GetHealth());
    health.ServerSetRecoveryRate(5);
    health.SetCurrent(20);
    // A step gives the rate of 5 and up to 15 of what is owed, as a fifth of 100 is the limit. The
    // debt goes 60, 45, 30, 15, 0 and is paid when the last step ends.
    health.AddRecovery(60, false);
    for (const int expected : {40, 60, 80, 100}) {  // a fifth at most; what is owed shrinks by 15 each time
        health.ServerRecover();
        EXPECT_EQ(monster.Hp(), expected);
    }
    health.SetCurrent(50);
    // Nothing is owed any more, so the rate alone counts: 12 / 4 = 3.
    health.ServerSetRecoveryRate(12);
    monster.GetBuffs()->ServerAddDot(nullptr, DebuffType::Bleeding, 1, 6);
    health.ServerRecover();
    EXPECT_EQ(monster.Hp(), 53) << "a quarter while it bleeds";
    // Ends at 0, not at 10 as it would if the dead could recover, nor at 5 as if the -5 had been
    // kept.
    health.SetCurrent(-5);
    health.Add(10);
    EXPECT_EQ(monster.Hp(), 0) << "the dead do not recover";
}

TEST_F(Combat, DebuffsKeepTheFirstValueAndWoundsAddUp) {
    auto [anna, client] = Enter("Anna", {5, 5}, ClassType::Knight, 30);
    Monster& monster = Make({5, 6}, {1, 1000, 1, 1, 100, 50, 80, 1});
    monster.ServerAddDebuff(DebuffType::DefenseReduction, 30, 5);
    // The stronger value is ignored: 50 less 30 parts of a hundred is 35, while this one would
    // give 25.
    monster.ServerAddDebuff(DebuffType::DefenseReduction, 50, 100);
    EXPECT_EQ(monster.GetDefense(), 35);
    Frames(int(4 / TickLength));
    // Comes at second 4 and makes the debuff last until second 9. That is why it still holds at
    // second 8, past its first end at 5, and is gone at 10.
    monster.ServerAddDebuff(DebuffType::DefenseReduction, 20, 5);
    Frames(int(4 / TickLength));
    EXPECT_EQ(monster.GetDefense(), 35) << "begun anew by a weaker one, with its old value";
    Frames(int(2 / TickLength));
    EXPECT_EQ(monster.GetDefense(), 50);

    monster.ServerAddDamageDot(&anna, DebuffType::Poison, 40, 0);   // 5 a second at least
    // A twentieth of 300 is 15 a second. For the 40 above it would be 2, so the least of 5
    // applies, and the two add up to 20.
    monster.ServerAddDamageDot(&anna, DebuffType::Poison, 300, 0);  // 15
    Frames(int(3.5f / TickLength));
    // Three or four beats fit into 3.5 seconds, depending on when the first one falls.
    EXPECT_THAT(1000 - monster.Hp(), AnyOf(60, 80)) << "20 a second";
    EXPECT_TRUE(monster.GetBuffs()->HasDot(DebuffType::Poison));
    Frames(int(10 / TickLength));
    EXPECT_FALSE(monster.GetBuffs()->HasDot(DebuffType::Poison));
    EXPECT_EQ(monster.Damages().AllDamages(), 0) << "nobody is credited with it";
}

TEST_F(Combat, AStunDropsWhatWasToCome) {
    auto [anna, client] = Enter("Anna", {5, 5});
    int done = 0;
    anna.ActionWithDelay([&] { ++done; }, 0);
    EXPECT_EQ(done, 0) << "never in the same frame";
    Frames(1);
    EXPECT_EQ(done, 1);
    anna.ActionWithDelay([&] { ++done; }, 0.5f);
    // The stun comes while the second action is still waiting, and removes it instead of putting
    // it off.
    anna.ServerAddDebuff(DebuffType::Dazzle, 0, 1);
    Frames(20);
    EXPECT_EQ(done, 1);
}

TEST_F(Combat, WhoDiesLosesExperienceAndTheMonsterItsTarget) {
    auto [anna, client] = Enter("Anna", {5, 5}, ClassType::Knight, 5);
    // Starts 1000 above the threshold, so the loss is measured against a known amount.
    anna.Experience().Set(anna.Experience().ExperienceToLevel(true) + 1000);
    anna.ServerAddCoins(1000);
    Monster& monster = Make({5, 6}, {30, 1000, 100000, 100000, 1000000, 0, 0, 1});
    monster.ServerStartChaseTarget(&anna);
    Frames(30);
    EXPECT_EQ(anna.State(), "DEAD");
    // A twentieth of the coins is lost: 1000 - 50.
    EXPECT_EQ(anna.Coins(), 950);
    EXPECT_LT(anna.Experience().Experience(), anna.Experience().ExperienceToLevel(true) + 1000);
    EXPECT_EQ(monster.Target(), nullptr);
    EXPECT_EQ(monster.State(), "IDLE");
}

// The first minutes of each class: a new weapon, no clothes, one mushroom after another.
TEST_F(Combat, TheFirstHuntIsAsLongAndAsDearAsPlanned) {
    const std::tuple<ClassType, const char*, const char*> heroes[]{
        {ClassType::Knight, "1.ShortSword", nullptr},
        {ClassType::Ranger, "1.ShortBow", "1.WoodenArrows"},
        {ClassType::Wizard, "1.WoodenStaff", nullptr},
        {ClassType::Paladin, "1.Mace", nullptr},
    };
    for (const auto& [type, weapon, arrows] : heroes) {
        auto [hero, client] = Enter(std::string(NameOf(type)), {5, 5}, type);
        const auto equip = [&](EquipmentSlotType slot, const char* name) {
            hero.Equipment().ServerEquip(slot,
                GameItemFactory::CreateStartingWeapon(
                    ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(name))));
        };
        equip(EquipmentSlotType::Weapon, weapon);
        if (arrows) equip(EquipmentSlotType::Offhand, arrows);
        hero.EquipmentChanged();
        hero._pvpStatus = PvpStatus::Off;
        float ticks = 0, lost = 0;
        constexpr int Kills = 40;
        for (int kill = 0; kill < Kills; ++kill) {
            // Each fight starts with full health at level 1 and without experience. Otherwise the
            // hero would grow over forty kills and the averages would no longer describe a
            // beginner.
            hero.GetHealth()->ServerReset();
            hero.GetEntityLevel()->ServerSetLevel(1);
            hero.Experience().Set(0);
            hero._nextAttackTime = 0;  // it had time to look around
            const float reach = hero.Equipment().GetWeaponAttackRange();
            // Whole steps away and at most 5: a reach of 1.42 puts the monster 1 away, and a reach
            // of 5 or more puts it 5 away.
            Monster& monster = Make({5 + std::min(std::floor(reach), 5.0f), 5},
                MonsterKinds::FindStats("ScriptableMonsters/Normal/1")->Model());
            // Turns false when the monster is gone, which ends the loop below. The plain reference
            // could not tell.
            const ::Ref<Monster> prey(&monster);
            Frames(1);
            // Ticks add up over the forty fights, while the limit of 1199 holds for one. The frame
            // before the loop is counted neither as time nor as loss.
            for (int before = hero.Hp(), most = 1200; prey && !hero.IsDead() && --most; ++ticks) {
                // It strolled away.
                if (!hero.IsTargetInAttackRange(prey.Get()))
                    hero.Owner().SetPosition(prey->Position() - Vector2{reach * 0.9f, 0});
                hero.ServerAttackTarget(prey.Get());
                Frames(1);
                // Only falls are added. A tick in which health recovers would be negative and
                // counts as 0, so recovery does not hide earlier wounds.
                lost += static_cast<float>(std::max(before - hero.Hp(), 0));
                before = hero.Hp();
            }
            // A loop that ran out of ticks leaves the monster alive and fails here too, before the
            // averages are taken.
            ASSERT_FALSE(hero.IsDead() || prey) << weapon;
        }
        EXPECT_THAT(ticks * TickLength / Kills, AllOf(Ge(1.8f), Le(4))) << weapon << ": seconds a fight";
        // For a hero with 110 points of health this allows 2.2 to 8.8 points a fight.
        EXPECT_THAT(lost / Kills / static_cast<float>(hero.MaxHp()), AllOf(Ge(0.02f), Le(0.08f)))
            << weapon << ": share of its health";
        // The next hero starts at the same place, so this one must not stay there and draw the
        // monsters.
        server.Despawn(hero.Owner());
    }
}
