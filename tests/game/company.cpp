/*
 * Sets four players of different classes against each boss kind in turn and checks after each tick
 * how the boss behaves. Appears puts a boss on its ground; Tick then lets the friends act, runs
 * the world for one frame, books new damage and calls Judge. Judge sets limits on life that comes
 * back, on time in which the boss cannot be attacked, and on time in which it stands idle while
 * being struck. Choices come from Random, so one seed repeats a run.
 */
#include "crowd/Outfit.h"
#include "engine/space/Space.h"
#include "entities/MonsterKinds.h"
#include "entities/MonsterWithBehaviour.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "support/Characters.h"
#include "world/events/RedDragonMonster.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

using namespace GameConstants;

namespace {
constexpr float Minutes = 8;  // for which each boss is fought

// One of a group that fights a boss as people do: with all its skills, but not always where it should be.
struct Friend {
    ClassType type{};
    ::Ref<Player> player;  // null: it has left the game
    enum Plan { Fight, Run, Hide, Lie } plan = Fight;
    Vector2 goal;
    double until = 0;  // then it does something else, gets up, or comes back
    // The boss's total for this friend when Tick last looked; a higher total means a new blow.
    float damage = 0;  // to the boss
    // Two seconds later is still -98, before any game time, so a friend without a blow does not
    // count as striking.
    double lastBlow = -100;
};

struct Company : testing::Test, CharacterWorld {
    Company() : use(world) {
        world.Of<Maps>().Open(world);
        for (const ClassType type : {ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin})
            friends.emplace_back().type = type;
        Join();
        witness = &Spawn("Witness", {}, &Last());  // monsters rest while no client sees them
    }

    // ---- The boss.

    void Appears(const MonsterKind& kind, const ScriptableMonsterStats& stats, const MapContent& map, Vector2 place) {
        Object& made = Templates::Create(world, "Monster/" + kind.asset);
        made.scene = NameOf(map.map);
        boss = made.Get<MonsterWithBehaviour>();
        if (auto* dragon = made.Get<RedDragonMonster>()) dragon->ServerSetupRedDragon(stats, TierType::I, place);
        else boss->ServerSetupBoss(place, stats, 3);
        server.Spawn(made);
        // Starts the record anew: Judge would take the full life of a second boss for healing if
        // health still held the last value of the first. The member place is hidden by the
        // parameter and keeps its old value, which merely counts as a movement in the first Judge.
        health = boss->Hp();
        idle = away = 0;
        for (Friend& each : friends) each.damage = 0;
    }
    // Bosses of the depths and of invasions fight on the ground of another one.
    std::pair<const MapContent*, const MapBossPlacement*> GroundOf(const MonsterKind& kind) {
        // A ground made for this kind ends the search; failing that, the last ground looked at is
        // returned. The test dereferences both pointers, so at least one map must have a boss
        // ground.
        std::pair<const MapContent*, const MapBossPlacement*> any;
        for (const MapContent& map : world.Of<Maps>().All())
            for (const MapBossPlacement& ground : map.bosses) {
                any = {&map, &ground};
                if (ground.bossPrefab == kind.asset) return any;
            }
        return any;
    }
    // Somebody counts as striking for two seconds after a blow that did damage, and only while
    // alive, visible, open to attack, within the boss's range and in a clear line.
    bool Strikes(const Friend& one) const {
        return one.player && one.lastBlow + 2 > NetworkTime::Time() && !one.player->IsDead() &&
               !one.player->IsInvisible() && one.player->CanBeAttacked() &&
               Distance(one.player->Position(), boss->Position()) <= boss->AttackRange() &&
               boss->IsLineClear(one.player->Position());
    }
    void Judge() {
        ASSERT_LE(boss->Hp(), health) << "what the others did is undone";
        health = boss->Hp();

        const Vector2 before = std::exchange(place, boss->Position());
        // The way back is measured once, in the first tick in which the boss cannot be attacked,
        // while away is still 0. With 20 units to go at speed 4 the limit is 2 + 20 / 4 = 7
        // seconds, while the straight way at double speed takes 2.5.
        if (boss->CanBeAttacked()) away = 0;
        else if (away == 0) wayBack = Distance(place, boss->StartChasePosition());
        if (!boss->CanBeAttacked()) away += TickLength;
        // It returns at double speed, so this leaves time for a way around rocks.
        ASSERT_LE(away, 2 + wayBack / boss->MovementSpeed()) << "nobody can strike it";

        // Any of these is an answer to a blow: fighting, being stunned, having moved since the
        // last tick, or a cast under way. Idle grows only while somebody strikes and none of them
        // holds.
        const bool acts = boss->State() == EntityStates::Combat || boss->IsStunned() || place != before ||
                          boss->castingEnd > NetworkTime::Time();
        idle = acts || std::ranges::none_of(friends, [this](const Friend& each) { return Strikes(each); })
                   ? 0
                   : idle + TickLength;
        ASSERT_LE(idle, 3) << "it lets somebody strike it";
    }

    // ---- Those who fight it.

    Vector2 PlaceAround(float least, float most, const std::function<bool(Vector2)>& fits = nullptr) {
        // Thirty random tries, then the boss's own position, for which neither Blocked nor fits is
        // asked. Somebody who wants to hide may thus be sent to the boss when no cover is found.
        for (int i = 0; i < 30; ++i) {
            const Vector2 to = boss->Position() + Random::InsideCircle().Normalized() * Random::Range(least, most);
            if (!world.Of<Space>().Blocked(to) && (!fits || fits(to))) return to;
        }
        return boss->Position();
    }
    // Leaves until in the past, so that Plays makes the newcomer decide in the next tick.
    void Comes(Friend& one) {
        DbCharacter row;
        row.ClassType = one.type;
        row.Level = boss->CurrentLevel() + 20;
        const Vector2 at = PlaceAround(5, 15);
        row.X = at.x;
        row.Y = at.y;
        Outfit(row);
        one.player = &Load(row, nullptr);
        one.damage = 0;
        for (const SkillType type : AllOf<SkillType>())
            if (const ScriptableSkill* skill = ScriptableSkill::Find(type); skill && skill->ClassType == one.type)
                one.player->Get<PlayerSkills>()->_skills.Set(type, {5, type});
    }
    void Decides(Friend& one) {
        // Set before the dice are read, so that it also says how long somebody who leaves stays
        // away. Of a hundred decisions about 4 are to leave, 56 to fight, 15 to run and 25 to
        // hide.
        one.until = NetworkTime::Time() + Random::Range(1.0f, 8.0f);
        const float dice = Random::Value();
        if (dice < 0.04f) {
            server.Despawn(one.player->Owner());
            return one.player->Owner().Destroy();
        }
        one.plan = dice < 0.6f ? Friend::Fight : dice < 0.75f ? Friend::Run : Friend::Hide;
        if (one.plan == Friend::Run) one.goal = PlaceAround(15, 30);
        if (one.plan == Friend::Hide)
            one.goal = PlaceAround(2, 10, [this](Vector2 to) { return !boss->IsLineClear(to); });
        if (Random::Value() < 0.7f) one.player->GetHealth()->ServerReset();  // a potion
    }
    void Acts(Friend& one) {
        Player& player = *one.player;
        const bool fights = one.plan == Friend::Fight;
        const Vector2 here = player.Position(), way = (fights ? boss->Position() : one.goal) - here;
        const float step = std::min(way.Length(), player.GetMovementSpeed() * TickLength);
        // Now and then it walks right into the boss.
        if (!player.IsStunned() && (!fights || !player.IsTargetInAttackRange(boss.Get()) || Random::Value() < 0.1f))
            player.Owner().SetPosition(world.Of<Space>().Walk(here, way.Normalized() * step, 0.3f));
        player.ServerAttackTarget(boss.Get());
        if (Random::Value() > 0.1f) return;
        PlayerSkills& skills = *player.Get<PlayerSkills>();
        const SkillType type = Random::Element(skills._skills.All())->first;
        skills._equipedSkills.Set(0, {type});
        player.Get<PlayerMana>()->ServerReset();
        const ::Ref<Player> other = Random::Element(friends)->player;
        // A skill not meant for enemies goes to a random friend, perhaps the caster itself, or to
        // the boss if that friend has left the game.
        const bool hurts = ScriptableSkill::Find(type)->Target == SkillTarget::Enemy;
        skills.CmdUseSkillOnTarget(FromOwner{}, uint8_t{0}, hurts || !other ? boss->ObjectId() : other->ObjectId());
    }
    void Plays(Friend& one) {
        const bool isDue = one.until < NetworkTime::Time();
        if (!one.player) {
            if (isDue) Comes(one);
        } else if (!one.player->IsDead()) {
            isDue ? Decides(one) : Acts(one);
        } else if (one.plan != Friend::Lie) {
            // Marks this death as counted. After getting up the plan is still Lie, but until has
            // passed, so the next tick goes to Decides.
            one.plan = Friend::Lie;
            one.until = NetworkTime::Time() + Random::Range(0.0f, 8.0f);
            ++fallen;
        } else if (isDue) {
            one.player->ServerRespawn();
            one.player->Owner().SetPosition(PlaceAround(5, 15));
        }
    }

    void Tick() {
        witness->Owner().SetPosition(boss->Position());
        witness->_inSafeZone = true;  // nobody strikes it
        for (Friend& each : friends)
            if (boss) Plays(each);
        Frames(1);
        for (Friend& each : friends)
            if (boss && each.player && boss->Damages().Of(*each.player) > each.damage) {
                each.damage = boss->Damages().Of(*each.player);
                each.lastBlow = NetworkTime::Time();
            }
        if (boss) Judge();
    }

    World::Use use;
    std::vector<Friend> friends;
    Player* witness = nullptr;
    ::Ref<MonsterWithBehaviour> boss;
    Vector2 place;
    int health = 0, fallen = 0;
    float idle = 0, away = 0, wayBack = 0;  // seconds, seconds, units
};
}

// They taunt and run, hide behind trees, fall and get up, vanish and come back. SEED=... plays a fight again.
TEST_F(Company, MayFightEachBossAsItLikes) {
    const char* given = std::getenv("SEED");
    const uint64_t seed = given ? std::stoull(given) : Random::FreshSeed();
    SCOPED_TRACE(fmt::format("SEED={}", seed));
    Random::Seed(seed);
    for (const MonsterKind& kind : MonsterKinds::All()) {
        if (!kind.IsBoss()) continue;
        SCOPED_TRACE(kind.asset);
        const auto [map, ground] = GroundOf(kind);
        ScriptableMonsterStats stats = *MonsterKinds::FindStats(ground->stats);
        stats.SetModifiers(5, 1);  // so that the fight lasts
        // At 20 ticks a second this makes 8 * 60 * 20 = 9600 ticks for a kind. A boss that falls
        // earlier is followed by another of its kind.
        for (int tick = 0; tick < Minutes * 60 / TickLength; ++tick) {
            if (!boss) Appears(kind, stats, *map, ground->centre);
            Tick();
            // An ASSERT inside Judge leaves just Judge, so the loop has to ask for the failure
            // itself.
            if (HasFatalFailure()) return;
        }
        if (boss) boss->Owner().Destroy();
        Frames(1);
    }
    EXPECT_GT(fallen, 0);
}
