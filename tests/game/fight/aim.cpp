/*
 * Casts skills at standing targets and compares who was struck with a table of who should be. The
 * fixture sets up one caster and one target for each row of the table and each of 12 directions,
 * spread out so that all can cast side by side. Cast gives every pair its class, skill, statuses
 * and places, issues the commands together, runs the frames and returns a text for each wrong
 * outcome. The pairs live on from one cast to the next, so Cast first puts back what the last one
 * changed.
 */
#include "entities/Monster.h"
#include "skills/Skills.h"
#include "support/Armed.h"
#include <gmock/gmock.h>

using enum PvpStatus;

namespace {

// Who strikes whom, and whether the skill may hurt: when it is aimed at somebody, and when it works around its caster.
struct Meeting {
    const char* name;
    PvpStatus caster, target;
    // Cast looks at aimed if the skill needs a target from this caster, and at around otherwise. A
    // murderer's victim is to be struck by the first kind only.
    bool aimed, around;
    int casterLevel = 60, targetLevel = 60;
    bool monster = false, wings = false;
};
constexpr Meeting Meetings[] = {
    {.name = "a monster", .caster = Off, .target = Off, .aimed = true, .around = true, .monster = true},
    {.name = "a player in a duel", .caster = On, .target = On, .aimed = true, .around = true},
    {.name = "a player with wings", .caster = On, .target = On, .aimed = true, .around = true, .wings = true},
    {.name = "a murderer", .caster = Off, .target = Pk, .aimed = true, .around = true},
    {.name = "a murderer's victim", .caster = Pk, .target = Off, .aimed = true, .around = false},
    {.name = "a peaceful player", .caster = On, .target = Off, .aimed = false, .around = false},
    {"a beginner, by a murderer", Pk, Off, false, false, 60, 15},
    {"a murderer, by a beginner", Off, Pk, false, false, 15, 60},
    {"a murderer, by a beginner who agreed to fights", On, Pk, true, true, 15, 60},
};

struct Pair {
    const Meeting& meeting;
    float degrees;  // where the target stands, seen by the caster
    Player& caster;
    GameEntity& target;
    // Set by a listener on players only; a monster's hit is read from its health. Cleared before
    // each cast.
    bool struck = false;
};

struct Aim : testing::Test, CharacterWorld {
    Aim() : use(world) {
        Random::Seed(1);
        for (const Meeting& meeting : Meetings)
            for (int hour = 0; hour < 12; ++hour) {
                // Pairs stand 40 apart along x to keep them out of each other's casts: the first
                // at 0, the second at 40, the last of 108 at 4280.
                const Vector2 place{40.0f * static_cast<float>(pairs.size()), 0};
                Player& caster = Strong(meeting.casterLevel, place);
                caster._stats.Set(StatType::Agility, 10'000'000);  // its blows never miss
                Player* player = meeting.monster ? nullptr : &Strong(meeting.targetLevel, place);
                if (player && meeting.wings)
                    player->Equipment().ServerEquip(EquipmentSlotType::Wings,
                        GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("MothWings"))));
                GameEntity& target = player ? static_cast<GameEntity&>(*player) : Mushroom(place);
                Pair& pair = pairs.emplace_back(meeting, 30.0f * static_cast<float>(hour), caster, target);
                if (player) player->OnDamageReceivedAction.Listen(&ears, [&pair](GameEntity*) { pair.struck = true; });
            }
    }
    // No blow kills it.
    Player& Strong(int level, Vector2 place) {
        Player& player = Spawn("Somebody", place, nullptr, ClassType::Knight, level);
        player._stats.Set(StatType::Vitality, 10'000'000);
        player.IncreaseMurderPoints();  // a murderer stays one
        return player;
    }
    Monster& Mushroom(Vector2 place) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        made.Get<Monster>()->ServerSetup(place, {1, 1'000'000'000, 0, 0, 0, 0, 0, 1}, false);
        server.Spawn(made);
        return *made.Get<Monster>();
    }

    // All pairs at once. Gives those for whom it went wrong.
    std::vector<std::string> Cast(const ScriptableSkill& skill, const char* staff, float distance) {
        for (Pair& pair : pairs) {
            Player& caster = pair.caster;
            // The class comes first, as the caster takes on that of the skill; the staff goes on
            // after Arm, so that it is the weapon in hand.
            caster._classType = skill.ClassType;
            caster.SetupClassData();
            Arm(caster, skill);
            if (staff) caster.Equipment().ServerEquip(EquipmentSlotType::Weapon, Weapon(staff));
            caster._pvpStatus = pair.meeting.caster;
            // Both sides start anew, or a debuff, a running action or lost health from the last
            // cast would bear on this one.
            for (GameEntity* each : {&pair.target, static_cast<GameEntity*>(&caster)}) {
                each->DropActions();
                each->GetBuffs()->ServerClearDebuffs();
                each->GetHealth()->ServerReset();
            }
            if (auto* player = dynamic_cast<Player*>(&pair.target)) player->_pvpStatus = pair.meeting.target;
            const float angle = pair.degrees * static_cast<float>(M_PI) / 180;
            pair.target.Owner().SetPosition({0, 100});  // as by a warp, or it could be struck where it just stood
            // 0 degrees lies along x and 90 along y: at distance 0.9 and 90 degrees the target has
            // its caster's x and a y greater by 0.9.
            pair.target.Owner().SetPosition(caster.Position() + Vector2{std::cos(angle), std::sin(angle)} * distance);
            pair.struck = false;
        }
        Frames(2);
        for (Pair& pair : pairs)
            pair.caster.Get<PlayerSkills>()->CmdUseSkillOnTarget(FromOwner{}, uint8_t{0}, pair.target.ObjectId());
        Frames(40);
        std::vector<std::string> wrong;
        for (const Pair& pair : pairs) {
            // Health was reset before the cast, so a monster below its maximum was struck by this
            // one.
            const bool struck = pair.struck || (pair.meeting.monster && pair.target.Hp() < pair.target.MaxHp());
            const bool should = skill.NeedsTarget(pair.caster) ? pair.meeting.aimed : pair.meeting.around;
            if (struck != should)
                wrong.push_back(fmt::format("{} {} {}, {} away at {} degrees", skill.Name,
                    struck ? "strikes" : "misses", pair.meeting.name, distance, pair.degrees));
        }
        return wrong;
    }
    static GameItem Weapon(const char* name) {
        return GameItemFactory::CreateStartingWeapon(
            ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(name)));
    }

    World::Use use;
    Tracked ears;
    // A list, because each listener keeps a reference to its pair, and a growing vector would move
    // the pairs.
    std::list<Pair> pairs;
};

}  // namespace

// Each skill that hurts, in 12 directions, from near by and from the end of its reach: it strikes whoever stands still
// and may be attacked, and nobody else.
TEST_F(Aim, EverySkillMeetsWhomItIsAimedAt) {
    const std::map<SkillType, float> radii{{SkillType::IceNova, 3}, {SkillType::Inferno, 4},
        {SkillType::Consecration, 3.5f}, {SkillType::ShockWave, 2}};  // of those that work around their caster
    for (const ScriptableSkill* skill : ScriptableSkill::All())
        for (const char* staff : {static_cast<const char*>(nullptr), "1.WoodenStaff"}) {
            if (skill->Target != SkillTarget::Enemy && !radii.contains(skill->SkillType)) continue;
            if (staff && skill->ClassType != ClassType::Paladin) continue;
            EXPECT_THAT(Cast(*skill, staff, 0.9f), testing::IsEmpty());
            // Asked only after the first Cast, which gave this caster the class and weapon that
            // the skill's aim and range are asked for.
            const Player& caster = pairs.front().caster;
            // end() leads to the skill's own range below. IceNova, when it needs no target, is
            // tried at 3 instead.
            const auto radius = skill->NeedsTarget(caster) ? radii.end() : radii.find(skill->SkillType);
            EXPECT_THAT(Cast(*skill, staff, radius == radii.end() ? skill->GetRange(caster) : radius->second),
                testing::IsEmpty());
            if (!skill->NeedsTarget(caster)) continue;
            EXPECT_THAT(Cast(*skill, staff, 0), testing::IsEmpty()) << "on the same spot";
            // Nothing is paid for a target that stands just beyond.
            Cast(*skill, staff, skill->GetRange(caster) + 0.05f);
            // The cooldown tells whether the cast was taken: 0.05 beyond the range it must still
            // be 0. Earlier casts used the same slot, so this relies on Cast arming everyone anew.
            for (const Pair& pair : pairs)
                EXPECT_TRUE(pair.caster.Get<PlayerSkills>()->_equipedSkills.Find(0)->cooldownEnd == 0)
                    << skill->Name << " at " << pair.meeting.name;
        }
}
