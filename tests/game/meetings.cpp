/*
 * Sets six players loose on one map with random actions and checks that the server's state stays
 * consistent, whatever comes together. Each step picks an actor, another person and an action,
 * lets some frames pass and compares everybody's zone flags with the colliders around them. At
 * each hundredth step things may calm down, after which the living must be able to walk, be free
 * of lingering effects and agree with the party service. Counters show at the end that the rarer
 * situations really arose.
 */
#include "engine/objects/Collider.h"
#include "engine/space/Space.h"
#include "foundation/Layers.h"
#include "growth/PlayerMasterySkill.h"
#include "social/party/PartyService.h"
#include "social/party/PlayerParty.h"
#include "support/Armed.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/instances/Portals.h"
#include "world/instances/PvpArea.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// Some of each class, who cast, fall, warp, join, part and leave in the middle of whatever the others do.
struct Meetings : Test, CharacterWorld {
    // Requests go through Own(), the client's copy, while player is the server's object. All
    // pointers are replaced when the person leaves and comes back; only the name stays.
    struct Person {
        std::string name;
        Client* client = nullptr;
        Connection* link = nullptr;
        Player* player = nullptr;
        Player& Own() const { return *client->Copy<Player>(*player); }
    };
    static constexpr Vector2 Meadow{60, 130};
    Meetings() {
        ScriptableItem::InitCache();
        world.Of<Maps>().Open(world);
        world.Create("Events", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
        const MapContent& loren = *world.Of<Maps>().Find(MapType::Loren);
        const Placement &town = loren.safeZones.at(0), &fight = loren.pvpZones.at(0);
        const Vector2 toEdgeOfTown{town.size.x / 2, 0}, toEdgeOfFight{fight.size.x / 2, 0}, step{0.2f, 0};
        // Four of the nine places are the meadow, so that people keep meeting there. The others
        // are centres and points close to a border: in a town 10 wide they would lie 4.8 and 5.2
        // from its centre.
        places = {Meadow, Meadow, Meadow, Meadow, town.centre, town.centre + toEdgeOfTown - step,
            town.centre + toEdgeOfTown + step, fight.centre, fight.centre + toEdgeOfFight - step};
    }
    // Makes a character from a name and a class, both at the start and on a return, so nothing is
    // carried over from before. The name must be set already.
    void Come(Person& person, ClassType type) {
        DbCharacter row;
        row.Name = person.name;
        row.Map = MapType::Loren;
        row.X = Meadow.x;
        row.Y = Meadow.y;
        row.Level = 120;
        row.Hp = 100000;
        row.ClassType = type;
        row.PvpStatus = PvpStatus::On;
        person.client = &Join();
        person.link = &Last();
        person.player = &Load(row, person.link);
        uint8_t slot = 0;
        std::vector<const ScriptableSkill*> own;
        for (const ScriptableSkill* each : ScriptableSkill::All())
            if (each->ClassType == type) own.push_back(each);
        // Shuffled before the slots are filled, so that a class with more skills than slots can
        // bring others each time.
        Random::Shuffle(own);
        for (const ScriptableSkill* each : own)
            if (slot < GameConstants::NumberOfActiveSkills) Arm(*person.player, *each, slot++);
        // Set directly on the server, without the steps of learning them.
        for (const auto& each : MasterySkillTreeData::GetMasterySkillTypeMap(type))
            for (const MasterySkillType mastery : each.masteries)
                person.player->MasterySkills()._masterySkills.Set(mastery, 20);
        Frames(3);
    }
    bool Touches(Vector2 place, float radius, auto fits, uint32_t layers) {
        return std::ranges::any_of(world.Of<Space>().Overlap(Region::Circle(place, radius), layers),
            [&](const auto& hit) { return fits(*static_cast<Collider*>(hit.owner)); });
    }
    // Two radii: who stands on an edge may be on either side of it.
    bool KnowsItsZone(const Player& player) {
        // Whoever is flagged as inside needs a zone within 1, and whoever is flagged as outside
        // must have none within 0.01. Half a unit outside a border both flags pass; two units
        // outside, only the second does.
        const auto agrees = [&](bool isIn, int layer, auto fits) {
            return isIn ? Touches(player.Position(), 1, fits, Space::Mask(layer))
                        : !Touches(player.Position(), 0.01f, fits, Space::Mask(layer));
        };
        // Anything on the safe zone layer counts, but on the area layer only colliders with a
        // PvpArea do.
        return agrees(player.InSafeSonze(), Layers::SafeZone, [](Collider&) { return true; }) &&
               agrees(player.InPvpZone(), Layers::Area, [](Collider& each) { return each.Get<PvpArea>() != nullptr; });
    }
    // Steers through the client's input. Four directions are tried because something may block the
    // way, and the stick is released before each measurement, so that nobody walks on after the
    // return.
    bool Walks(const Person& person) {
        const Vector2 before = person.player->Position();
        auto& wish = person.client->world.Of<WalkInput>();
        for (const Vector2 way : {Vector2{1, 0}, Vector2{-1, 0}, Vector2{0, 1}, Vector2{0, -1}}) {
            wish.joystick = way;
            Frames(8);
            wish.joystick = {};
            Frames(4);
            if (Distance(before, person.player->Position()) > 0.2f) return true;
        }
        return false;
    }

    World::Use use{world};
    std::vector<Vector2> places;
};
}

TEST_F(Meetings, LeaveEverybodyFreeToGoOn) {
    // A fixed seed lets a failing step be repeated.
    Random::Seed(12);
    std::vector<Person> all;
    for (const char* name : {"Ann", "Bob", "Cyd", "Dan", "Eve", "Fay"})
        Come(all.emplace_back(Person{name}), static_cast<ClassType>(all.size() % 4));
    std::map<std::string, int> seen;
    for (int step = 0; step < 3000 && !HasFailure(); ++step) {
        // Both picks may be the same person, so skills, warps and invitations aimed at oneself are
        // tried too.
        Person& one = *Random::Element(all);
        Person& other = *Random::Element(all);
        Player &player = *one.player, &own = one.Own();
        const int what = Random::Range(0, 20);
        SCOPED_TRACE(fmt::format("step {}: {} does {} to {}", step, one.name, what, other.name));
        switch (what) {
        case 0:
        case 1:
        case 2:
        case 3:
        case 4:
        case 5:
            // Refilled so that casts are not refused for want of mana.
            player.Get<PlayerMana>()->ServerReset();
            own.Get<PlayerSkills>()->CmdUseSkillOnTarget(
                static_cast<uint8_t>(Random::Range(0, 5)), other.player->ObjectId());
            own.Get<PlayerSkills>()->CmdUseSkill(static_cast<uint8_t>(Random::Range(0, 5)));
            break;
        case 6: player.ServerMapWarp(MapType::Loren, *Random::Element(places) + Random::InsideCircle()); break;
        case 7:
            if (!player.IsDead() && !other.player->IsDead() && !other.player->InstanceDungeonId())
                player.ServerInnerWarp(other.player->Position() + Random::InsideCircle());
            break;
        case 8:
            // The damage comes from the other or from nobody, and is either 10 or as much as the
            // player's whole health, so that some die.
            player.ServerDoDamage(Random::Range(0, 2) ? other.player : nullptr, FloatingValueType::Normal,
                Random::Range(0, 3) ? 10 : player.Hp());
            break;
        // Asked without looking whether the player is dead, so the living try it too.
        case 9: own.CmdRespawnMainTown(); break;
        case 10: player.ServerAddDebuff(DebuffType::Dazzle, 0, 1); break;
        case 11:
            // The invitation gets two frames to arrive before it is accepted by the inviter's
            // name.
            own.Get<PlayerParty>()->CmdPartyInvite(other.player->ObjectId());
            Frames(2);
            other.Own().Get<PlayerParty>()->CmdAcceptPartyInvitation(one.name);
            break;
        case 12: own.Get<PlayerParty>()->CmdLeaveParty(); break;
        case 13: Random::Range(0, 2) ? own.CmdSetPvpOn() : own.CmdSetPvpOff(); break;
        case 14:
            own.CmdPlayerKillAction(other.player->ObjectId());
            own.CmdAttackTarget(other.player->ObjectId());
            break;
        case 15:
            // A portal opens only if the last roll is 0, which keeps these visits rare.
            if (player.IsDead() || player.InstanceDungeonId() || Random::Range(0, 4)) break;
            DarkDimensionInstanceController::Instance()->ServerOpenPortal(player.Position(), TierType::VIII, 1);
            Frames(3);
            // Takes whichever portal the client's world holds, which may be one opened earlier.
            if (auto* portal = one.client->world.Find<DimentsionPortal>()) portal->CmdEnter();
            break;
        case 16: own.CmdExitDarkDimension(); break;
        case 17: {  // gone, and back with another link
            if (Random::Range(0, 5)) break;
            // Read now, because player and own refer to nothing once the object is destroyed
            // below. The client is erased last, and Come then sets new pointers.
            const ClassType type = player.ClassTypeValue();
            player.BeginLogout();
            player.ServerSavePlayerState(false);
            server.RemoveOwnership(player.Owner());
            player.Owner().Destroy();
            server.Disconnect(*one.link);
            Frames(2);
            std::erase_if(clients, [&](const auto& each) { return &each == one.client; });
            Come(one, type);
            break;
        }
        default: Frames(Random::Range(1, 30));
        }
        Frames(3);
        for (const Person& each : all) {
            if (!KnowsItsZone(*each.player)) Frames(1);  // it was moved just now
            EXPECT_TRUE(KnowsItsZone(*each.player));
        }
        const Player& now = *one.player;  // another than before, if it has just come back
        // Each name is written at each step, also when it adds 0. A situation that never arose
        // therefore stays in the map and fails the last check instead of being absent from it.
        for (const auto& [what, is] :
            std::map<std::string, bool>{{"dead", now.IsDead()}, {"safe", now.InSafeSonze()},
                {"below", now.InstanceDungeonId() != 0}, {"stunned", now.IsStunned()},
                {"with friends", PlayerParty::Of(now).InParty()},
                {"unseen", now.State() == GameConstants::EntityStates::Player::Teleporting},
                {"with a spider", now.Get<PlayerSkills>()->RangerSummon() != nullptr}, {"hurt", now.HpPercent() < 1}}) {
            seen[what] += is;
        }
        // Only steps 0, 100, 200 and so on go further, thirty of them in a full run.
        if (step % 100) continue;
        Frames(12 * 20);  // what was under way is over
        for (const Person& each : all) {
            SCOPED_TRACE(each.name);
            const Player& now = *each.player;
            if (now.IsDead()) continue;
            EXPECT_THAT(now.State(), AnyOf("IDLE", "MOVING"));
            EXPECT_FALSE(now.IsStunned() || now.IsInRushState() || now.ContainsActiveDebuff(DebuffType::Taunt));
            const auto& party = PlayerParty::Of(now);
            // A member who has left the world must not remain in the list as an entry without a
            // player.
            for (const GamePartyMember& member : party.Members()) EXPECT_TRUE(member.player) << member.nickname;
            EXPECT_EQ(party.PartyId(), PartyService::Instance().CheckPlayerPartyId(now));
            EXPECT_TRUE(Walks(each) || now.IsDead());  // a summoned spider may find it
        }
    }
    // Each of the eight situations must hold after more than 20 of the 3000 steps. Changing the
    // seed, the odds or the number of steps can upset this.
    EXPECT_THAT(seen, Each(Pair(_, Gt(20)))) << "else this tries nothing";
}
