/*
 * Plays parties from both ends: commands go out from a player's copy in his own client, and the
 * outcome is read from the server's players or from what the clients have received. Join runs a
 * whole invitation, and Frames must pass after a command before its effect can be seen. On top of
 * that the tests check who may join, lead or stay, how experience, bags, coins and trials are
 * divided, and which messages and damage numbers reach whom.
 */
#include "entities/Monster.h"
#include "entities/Summon.h"
#include "growth/PlayerExperience.h"
#include "items/GameItemFactory.h"
#include "items/drops/GameLootManager.h"
#include "social/party/PartyService.h"
#include "social/party/PlayerParty.h"
#include "support/Characters.h"
#include "view/ChatUIController.h"
#include "view/Figure.h"
#include "view/PartyInvitationController.h"
#include "view/WorldView.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct Parties : Test, CharacterWorld {
    // player is the server's object and client the connection it belongs to. Own and Calls look
    // the copy up anew at each call, so they hold no stale pointer.
    struct Member {
        Player& player;
        Client& client;
        Player& Own() const { return *client.Copy<Player>(player); }
        PlayerParty& Calls() const { return PlayerParty::Of(Own()); }
    };
    Parties() : use(world) { ScriptableItem::InitCache(); }
    Member Come(const std::string& name, Vector2 place = {5, 5}, ClassType type = ClassType::Knight, int level = 30) {
        auto [player, client] = Enter(name, place, type, level);
        // Entered by hand under the name, for invitations are accepted by the inviter's name.
        world.Of<ServerOnlinePlayers>()[name] = &player;
        return {player, client};
    }
    // As two players do it.
    void Join(const Member& inviter, const Member& invited) {
        // Stays empty when no invitation arrives. Then nothing is accepted and the parties stay as
        // they were, so tests also use Join for invitations that must be refused.
        std::string asked;
        Tracked ear;
        invited.client.world.Of<PartyInvitationController>().OnInvitation.Listen(
            &ear, [&](const std::string& sender) { asked = sender; });
        inviter.Calls().CmdPartyInvite(invited.player.ObjectId());
        Frames(3);
        if (!asked.empty()) invited.Calls().CmdAcceptPartyInvitation(asked);
        Frames(3);
    }
    // Lists members in the party's own order, the leader first, with a space after each name. No
    // party gives an empty string.
    static std::string Names(const Player& of) {
        std::string names;
        for (const GamePartyMember& member : PlayerParty::Of(of).Members()) names += member.nickname + " ";
        return names;
    }
    Monster& Make(Vector2 place, int level = 30) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(place, {level, 1000, 1, 1, 1, 0, 0, 1}, false);
        server.Spawn(made);
        return monster;
    }
    // The monster has exactly 1000 health, so this one blow kills it and the killer is its sole
    // attacker.
    void Kill(Vector2 place, Player& killer, int level = 30) {
        Make(place, level).ServerDoDamage(&killer, FloatingValueType::Normal, 1000);
    }
    World::Use use;
};
}

TEST_F(Parties, FormByInvitationAndEndWithTheLastTwo) {
    const Member ann = Come("Ann"), bob = Come("Bob"), cid = Come("Cid"), dot = Come("Dot");
    bob.Calls().CmdAcceptPartyInvitation("Ann");
    Frames(3);
    EXPECT_FALSE(PlayerParty::Of(bob.player).InParty()) << "nobody asked him";
    Join(ann, bob);
    // Bob is a member but does not lead, so Cid is not invited and the next check still finds two
    // names.
    Join(bob, cid);
    EXPECT_EQ(Names(bob.Own()), "Ann Bob ") << "only the leader invites";
    Join(ann, cid);
    EXPECT_EQ(Names(cid.Own()), "Ann Bob Cid ");
    EXPECT_EQ(PlayerParty::Of(*bob.client.Copy<Player>(ann.player)).PartyId(), 0) << "each client knows its own alone";
    EXPECT_EQ(bob.client.Copy<Player>(cid.player)->Get<Figure>()->Look().color, CustomColor::BlueInfo);

    // Three orders from a member who does not lead, then one from the leader with a value the
    // options do not have. None of the four may change anything.
    bob.Calls().CmdKickFromparty(cid.player.ObjectId());
    bob.Calls().CmdChangePartyLeader(bob.player.ObjectId());
    bob.Calls().CmdChangeLootShareOption(PartyShareLootOption::Free);
    ann.Calls().CmdChangeLootShareOption(static_cast<PartyShareLootOption>(77));
    Frames(3);
    EXPECT_EQ(Names(ann.Own()), "Ann Bob Cid ");
    EXPECT_EQ(PlayerParty::Of(ann.player).PartyShareLoot(), PartyShareLootOption::Sequence);
    // The new leader moves to the front and the others keep their order. When he leaves, the next
    // in line stands first again.
    ann.Calls().CmdChangePartyLeader(cid.player.ObjectId());
    Frames(3);
    EXPECT_EQ(Names(bob.Own()), "Cid Ann Bob ");
    cid.Calls().CmdLeaveParty();
    Frames(3);
    EXPECT_EQ(Names(bob.Own()), "Ann Bob ");
    EXPECT_EQ(Names(cid.Own()), "");
    // Who is open to others goes without the party; it was one of two.
    bob.player._inSafeZone = true;
    bob.Own().CmdSetPvpOn();
    Frames(3);
    EXPECT_EQ(Names(ann.Own()) + Names(bob.Own()), "");
    EXPECT_FALSE(PartyService::Instance().TryGetParty(1));
    Join(ann, bob);
    EXPECT_FALSE(PlayerParty::Of(ann.player).InParty()) << "one open to others, one not";
    Join(ann, dot);
    dot.player.Features(&PlayerFeature::ServerLeaves);
    EXPECT_FALSE(PlayerParty::Of(ann.player).InParty()) << "who leaves the world leaves the party";
}

// Or outside of a zone some of them could be struck, and those who heal them could not.
TEST_F(Parties, AreOpenToFightsAsAWhole) {
    const Member ann = Come("Ann"), bob = Come("Bob"), cid = Come("Cid"), eve = Come("Eve");
    for (const Member* each : {&ann, &bob, &cid}) each->player._inPvpZone = true;
    cid.player._pvpStatus = PvpStatus::On;
    Join(ann, bob);
    // Cid is open to fights by his own status and Ann is not, so he is kept out although they
    // stand in the same zone.
    Join(ann, cid);
    EXPECT_EQ(Names(ann.Own()), "Ann Bob ") << "the zone does not count";
    bob.Own().CmdPlayerKillAction(eve.player.ObjectId());
    Frames(3);
    EXPECT_TRUE(bob.player.IsPk());
    EXPECT_FALSE(PlayerParty::Of(ann.player).InParty()) << "he has murdered out of the zone";
    // Now both are open, one by his murder and one by his status, and may form a party.
    Join(bob, cid);
    EXPECT_EQ(Names(cid.Own()), "Bob Cid ");
    cid.Own().CmdPlayerKillAction(eve.player.ObjectId());
    Frames(3);
    EXPECT_TRUE(cid.player.IsPk() && PlayerParty::Of(cid.player).InParty()) << "all of them can be struck";
}

TEST_F(Parties, ShareWhatAKillIsWorth) {
    const Member ann = Come("Ann"), bob = Come("Bob", {6, 5}, ClassType::Wizard),
                 cid = Come("Cid", {5, 7}, ClassType::Ranger), far = Come("Far", {5, 25});
    const Member alone = Come("Lone", {6, 6});
    Join(ann, bob);
    Join(ann, cid);
    Join(ann, far);
    ASSERT_EQ(PlayerParty::Of(ann.player).Members().size(), 4);
    // Notes what each has before the work as a negative number and adds what each has after it,
    // which leaves the gain. The fifth is outside the party and shows whether anything leaks out.
    const auto gains = [&](auto&& work) {
        std::vector<int64_t> gained;
        for (const Member* each : {&ann, &bob, &cid, &far, &alone})
            gained.push_back(-each->player.Experience().Experience());
        work();
        std::size_t i = 0;
        for (const Member* each : {&ann, &bob, &cid, &far, &alone})
            gained[i++] += each->player.Experience().Experience();
        return gained;
    };
    // Far is a member too, but 19 units away: he gets nothing and does not count in the division.
    // 550 x 1.6 / 3 = 293.3, cut to 293.
    EXPECT_THAT(gains([&] {
        Kill({5, 6}, ann.player);
    }),
        ElementsAre(293, 293, 293, 0, 0))
        << "550 x 1.6 / 3: three classes, whoever struck";
    cid.player.Owner().SetPosition({5, 40});  // a warp
    EXPECT_THAT(gains([&] { Kill({5, 6}, bob.player); }), ElementsAre(330, 330, 0, 0, 0)) << "550 x 1.2 / 2";
    EXPECT_THAT(gains([&] { Kill({5, 6}, alone.player); }), ElementsAre(0, 0, 0, 0, 550));
    server.RemoveOwnership(bob.player.Owner());  // his link is gone, and he stays for a while
    Frames(2);
    EXPECT_THAT(gains([&] { Kill({5, 6}, ann.player); }), ElementsAre(330, 330, 0, 0, 0));
    PlayerParty::Of(bob.player).ServerLeaveParty();
    // Bob has left, and the other two members are too far off, so Ann has the whole 550 with
    // neither bonus nor division.
    EXPECT_THAT(gains([&] { Kill({5, 6}, ann.player); }), ElementsAre(550, 0, 0, 0, 0));
}

TEST_F(Parties, AreToldOnceWhoHasLeftAndWhy) {
    const Member ann = Come("Ann"), bob = Come("Bob"), cid = Come("Cid");
    Join(ann, bob);
    Join(ann, cid);
    std::vector<std::string> read;
    Tracked ear;
    // Listens from here on, after both have joined, so the messages of their joining are not in
    // the list.
    ann.client.world.Of<ChatUIController>().OnMessage.Listen(
        &ear, [&](const ChatMessage& line) { read.push_back(line.message); });
    bob.player.ServerEnterSafeZone();
    bob.Own().CmdSetPvpOn();
    Frames(3);
    cid.Calls().CmdLeaveParty();
    Frames(3);
    EXPECT_THAT(read, ElementsAre("Bob has left the party: PvP is on", "Cid has left the party"));
}

TEST_F(Parties, TakeTurnsAtBagsAndShareCoins) {
    const Member ann = Come("Ann"), bob = Come("Bob"), cid = Come("Cid");
    Join(ann, bob);
    Join(ann, cid);
    // Drops a bag and names those who may take it. Each call uses up a turn, and the bags stay
    // where they were dropped.
    const auto owners = [&](Player& finder) {
        std::string names;
        for (const int id :
            GameLootManager::CreateLoot(&finder, {GameItemFactory::CreateCoins(1000)}, {5, 5})._lootOwners) {
            names += server.Find(id)->Get<Player>()->Nickname() + " ";
        }
        return names;
    };
    // The turn goes by the order of the members, whoever finds the bag: Cid finds the first two,
    // yet they fall to Ann and Bob.
    EXPECT_EQ(owners(cid.player) + owners(cid.player) + owners(ann.player) + owners(ann.player), "Ann Bob Cid Ann ");
    cid.player.Owner().SetPosition({50, 50});
    EXPECT_EQ(owners(ann.player) + owners(ann.player), "Bob Cid ") << "who is elsewhere has his turn too";
    cid.player.Owner().SetPosition({5, 5});
    ann.Calls().CmdChangeLootShareOption(PartyShareLootOption::Free);
    Frames(3);
    EXPECT_EQ(owners(bob.player), "Ann Bob Cid ");

    Loot& bag = GameLootManager::CreateLoot(&bob.player, {GameItemFactory::CreateCoins(1000)}, {5, 5});
    // The bag has to reach Bob's client before he can pick it up through his copy.
    Frames(3);
    bob.client.Copy<Loot>(bag)->CmdPickUpAll(bob.player.ObjectId());
    Frames(3);
    // 1000 / 3 is 333.3; the one coin left over goes to none of them.
    EXPECT_THAT((std::vector{ann.player.Coins(), bob.player.Coins(), cid.player.Coins()}), Each(333));

    // The trials of somebody who is killed are shared out too, to the last.
    const Member dot = Come("Dot");
    dot.player._pvpStatus = PvpStatus::On;
    dot.player._tempTrials = 100;
    dot.player.ServerDropItemsOnDeath(&bob.player);
    Frames(3);
    EXPECT_EQ(ann.player.TempTrials(), 33);
    // 100 / 3 leaves one over, and here the killer gets it: 33 + 33 + 34 = 100.
    EXPECT_EQ(bob.player.TempTrials(), 34);
    EXPECT_FALSE(ann.player.CanAttackEntity(&bob.player));
}

// Also of the last blow, after which the monster is gone.
TEST_F(Parties, EachTellsHisOwnNumbersFromThoseOfHisCompanions) {
    const Member ann = Come("Ann"), bob = Come("Bob"), eve = Come("Eve");
    Join(ann, bob);
    // Finds a number by its text alone, so each blow in this test deals a different amount. Size 0
    // stands for a number the client does not show.
    const auto seen = [](const Member& by, const std::string& number) {
        const auto& texts = by.client.world.Of<WorldView>().texts;
        const auto found = std::ranges::find(texts, number, &FloatingText::text);
        return found == texts.end() ? FloatingText{.size = 0} : *found;
    };
    Monster& monster = Make({6, 5});
    Frames(3);
    monster.ServerDoDamage(&ann.player, FloatingValueType::Normal, 1000);
    Frames(5);
    // Full size for one's own blow, smaller for a companion's, nothing for a stranger's.
    EXPECT_EQ(seen(ann, "1000").size, 12);
    EXPECT_THAT(seen(bob, "1000").size, AllOf(Gt(0), Lt(12)));
    EXPECT_EQ(seen(eve, "1000").size, 0);

    // A spider's are shown to everybody, for its owner's companions could not see it in a crowd.
    Object& made = Templates::Create(world, Summon::Template("Spider"), {5, 6});
    made.Get<Summon>()->Setup(ann.player);
    server.Spawn(made);
    Monster& prey = Make({6, 5});
    Frames(3);
    prey.ServerDoDamage(made.Get<Summon>(), FloatingValueType::Normal, 23);
    Frames(5);
    EXPECT_GT(seen(eve, "23").size, 0);

    ann.player.ServerDoDamage(&eve.player, FloatingValueType::Normal, 7);
    Frames(5);
    // The extra brackets keep the commas of the colour from splitting the macro's arguments.
    EXPECT_EQ(seen(ann, "7").color, (Color{1, 0, 0})) << "she suffers it";
    EXPECT_EQ(seen(eve, "7").color, CustomColor::Orange);
    EXPECT_THAT(seen(bob, "7").size, AllOf(Gt(0), Lt(12)));

    // Both blows fall before the next frame. Bob must still see the one that fells him, but not
    // the one Ann takes right after it.
    bob.player.ServerDoDamage(&eve.player, FloatingValueType::Normal, 9999);
    ann.player.ServerDoDamage(&eve.player, FloatingValueType::Normal, 8);
    Frames(5);
    EXPECT_GT(seen(bob, "9999").size, 0);
    EXPECT_GT(seen(ann, "8").size, 0);
    EXPECT_EQ(seen(bob, "8").size, 0) << "he has fallen";
}
