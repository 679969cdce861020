/*
 * Checks who may attack whom, by agreement, PvP zone, murder and level. A table of cases is tried
 * in both directions, on the players and on their summoned spiders; a second test covers when the
 * murder command takes effect. States are written straight into the server's players, without the
 * town and waiting times that a real change would need.
 */
#include "entities/Summon.h"
#include "social/party/PlayerParty.h"
#include "support/Armed.h"
#include <gtest/gtest.h>

using enum PvpStatus;

namespace {

struct Side {
    PvpStatus pvp;
    bool inZone = false;  // a PvP zone
    int level = 60;
};

struct Opponents : testing::Test, CharacterWorld {
    Opponents() : use(world) {}
    // With a spider, which can be struck when its owner can.
    Player& Ranger(const std::string& name, Vector2 place) {
        Player& player = Enter(name, place, ClassType::Ranger, 60).first;
        Arm(player, *ScriptableSkill::Find(SkillType::SummonSpider));
        // Uses the first skill slot, calling the server's side of the command directly instead of
        // going through a client.
        player.Get<PlayerSkills>()->CmdUseSkill(FromOwner{}, uint8_t{0});
        return player;
    }
    // Sets the three things the decision rests on. What a case leaves out takes the default of
    // Side, so nothing remains from the case before.
    static void Become(Player& player, const Side& side) {
        player._pvpStatus = side.pvp;
        player._inPvpZone = side.inZone;
        player.GetEntityLevel()->ServerSetLevel(side.level);
    }
    World::Use use;
};

}  // namespace

TEST_F(Opponents, AreBothOrNeither) {
    Player &one = Ranger("One", {5, 5}), &other = Ranger("Other", {6, 5});
    struct Case {
        const char* name;
        Side one, other;
        bool fight;
    };
    // Both agreed, or both in a zone, is enough; a zone on one side and agreement on the other do
    // not add up. A murderer may be fought without agreement, except by a beginner, here of level
    // 15, whose protection ends when he stands in a zone.
    for (const Case& each : {
             Case{"they agreed", {On}, {On}, true},
             Case{"one agreed", {On}, {Off}, false},
             Case{"in a zone", {Off, true}, {Off, true}, true},
             Case{"in a zone, one agreed", {On, true}, {Off, true}, true},
             Case{"out of a zone, at one who agreed", {Off, true}, {On}, false},
             Case{"out of a zone, at one who did not", {On, true}, {Off}, false},
             Case{"over its edge, both agreed", {On, true}, {On}, true},
             Case{"a murderer and his victim", {Pk}, {Off}, true},
             Case{"a murderer and one who agreed", {Pk}, {On}, true},
             Case{"a murderer and a beginner", {Pk}, {Off, false, 15}, false},
             Case{"a murderer and a beginner in a zone", {Pk}, {Off, true, 15}, true},
         }) {
        Become(one, each.one);
        Become(other, each.other);
        // The answer must be the same both ways, or one could strike without being struck back.
        for (const auto& [striker, victim] : {std::pair(&one, &other), {&other, &one}}) {
            EXPECT_EQ(striker->CanAttackEntity(victim), each.fight) << each.name << ", " << striker->Nickname();
            EXPECT_EQ(striker->CanAttackEntity(victim->Get<PlayerSkills>()->RangerSummon()), each.fight)
                << each.name << ", the spider, by " << striker->Nickname();
        }
    }
}

TEST_F(Opponents, AreNoVictimsOfMurder) {
    Player &hunter = Ranger("Hunter", {5, 5}), &murderer = Ranger("Murderer", {6, 5});
    Become(hunter, {On});
    Become(murderer, {Pk});
    hunter.CmdPlayerKillAction(FromOwner{}, murderer.ObjectId());
    EXPECT_TRUE(hunter.IsPvpStatusOn()) << "he could simply have attacked";
    // Only the victim's state changes, so it alone explains why the same command now works.
    Become(murderer, {Off});
    hunter.CmdPlayerKillAction(FromOwner{}, murderer.ObjectId());
    EXPECT_TRUE(hunter.IsPk());
}
