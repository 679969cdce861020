/*
 * Lets three players type into the chat of their own clients and compares, as plain text, what
 * each client is shown. A line goes from the client's PlayerChat to the server and on to those it
 * is meant for, so a test speaks with Say, waits with After and then reads with Heard. Reading
 * empties the record, so each check covers only what came since the last one.
 */
#include "social/chat/PlayerChat.h"
#include "social/party/PartyService.h"
#include "support/Characters.h"
#include "view/AudioController.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct Talk : Test, CharacterWorld {
    struct Hearer : Tracked {
        // The listener captures this, so a Hearer must stay at its address for as long as it
        // listens.
        Hearer(Player& player, Client& client) : player(player), client(client) {
            client.world.Of<ChatUIController>().OnMessage.Listen(this, [this](const ChatMessage& line) {
                heard +=
                    fmt::format("{} {}{}: {}\n", NameOf(line.chatType), line.sender, line.identifier, line.message);
            });
        }
        // What the next line begins with.
        std::string Say(const std::string& text, ChatType tab = ChatType::Local) {
            const World::Use use(client.world);
            return client.Copy<PlayerChat>(*player.Get<PlayerChat>())->OnSubmit(text, tab);
        }
        std::string Heard() { return std::exchange(heard, ""); }
        Player& player;
        Client& client;
        std::string heard;
    };
    Talk() : use(world) {}
    Hearer& Come(const std::string& name, Vector2 place) {
        auto [player, client] = Enter(name, place);
        world.Of<ServerOnlinePlayers>()[name] = &player;
        return all.emplace_back(player, client);
    }
    void After() { Frames(4); }
    World::Use use;
    // A list keeps its elements in place as it grows, which the references below and the listeners
    // rely on. Members are initialised in order of declaration, so it must stand before the three
    // that call Come.
    std::list<Hearer> all;
    // Ann and Bob stand one step apart and Cid far off, so local talk reaches Bob but not him.
    Hearer &ann = Come("Ann", {5, 5}), &bob = Come("Bob", {6, 5}), &cid = Come("Cid", {90, 90});
};
}

TEST_F(Talk, ReachesWhomItShould) {
    EXPECT_EQ(ann.Say("good evening"), "");
    After();
    EXPECT_EQ(cid.Say("/@ selling eels"), "/@ ");
    After();
    EXPECT_EQ(ann.Heard(), "Local Ann: good evening\nGlobal Cid: selling eels\n");
    EXPECT_EQ(bob.Heard(), "Local Ann: good evening\nGlobal Cid: selling eels\n");
    EXPECT_EQ(cid.Heard(), "Global Cid: selling eels\n");

    EXPECT_EQ(ann.Say("/w Cid how much?"), "/w Cid ");
    // On the Private tab the first word names the receiver without any command, and nothing is
    // kept for the next line.
    EXPECT_EQ(ann.Say("Cid two?", ChatType::Private), "");
    ann.Say("/w Nobody hello");
    ann.Say("/w Ann myself");
    ann.Say("/dance");
    ann.Say("/p alone");
    ann.Say("  ");
    After();
    // The order is not that of typing: refusals that need no answer from the server come first,
    // then the whispers and the missing Nobody. The blank line leaves no trace.
    EXPECT_EQ(ann.Heard(),
        "System (System): You cannot whisper to yourself\nSystem (System): There is no "
        "such command. Use /w NAME, /p or /g\n"
        "System (System): You are not in a party!\nPrivate Cid(TO): how much?\nPrivate Cid(TO): two?\nSystem (System): "
        "Nobody is not online.\n");
    EXPECT_EQ(cid.Heard(), "Private Ann(FROM): how much?\nPrivate Ann(FROM): two?\n");
    EXPECT_EQ(bob.Heard(), "") << "it was not for him";

    // The frames after this let the clients learn of the party before Cid uses it.
    PartyService::Instance().FormParty(ann.player, cid.player);
    After();
    EXPECT_EQ(cid.Say("/p coming"), "/p ");
    EXPECT_EQ(cid.Say("soon", ChatType::Party), "");
    After();
    EXPECT_EQ(ann.Heard(), "Party Cid(Party): coming\nParty Cid(Party): soon\n");
    EXPECT_EQ(cid.Heard(), "Party Cid(Party): coming\nParty Cid(Party): soon\n");
    EXPECT_EQ(bob.Heard(), "");

    server.RemoveOwnership(bob.player.Owner());  // his link is lost, and he stands there for a while
    ann.Say("/w Bob are you there?");
    After();
    EXPECT_EQ(ann.Heard(), "System (System): Bob is not online.\n");
}

TEST_F(Talk, IsShortAndNeverAFlood) {
    std::string umlauts;
    // The letter takes two bytes in UTF-8, so this text fits only if the limit counts characters.
    for (int i = 0; i < PlayerChat::MaxLength; ++i) umlauts += "ö";
    ann.Say(umlauts);
    EXPECT_EQ(ann.Say(umlauts + "!"), umlauts + "!") << "it stays where it was typed";
    {
        const World::Use there(ann.client.world);
        auto& forged = *ann.client.Copy<PlayerChat>(*ann.player.Get<PlayerChat>());
        // Calling the commands directly skips OnSubmit, so the server itself must refuse text that
        // is too long, broken UTF-8 or blank.
        forged.CmdMsgLocal(umlauts + "!");
        forged.CmdMsgLocal(std::string(5000, '\x80'));
        forged.CmdMsgLocal(" \n ");
        forged.CmdMsgWhisper("Bob", umlauts + "?");
    }
    After();
    EXPECT_EQ(bob.Heard(), "Local Ann: " + umlauts + "\n");
    // Ten seconds of quiet keep the lines above from weighing on the flood.
    Frames(20 * 10);
    for (int i = 0; i < 100; ++i) {
        ann.Say("buy");
        ann.Say("/@ buy");
    }
    After();
    const std::string heard = bob.Heard();
    // Of 200 lines at most ten get through.
    EXPECT_LE(std::ranges::count(heard, '\n'), 10);
    EXPECT_THAT(ann.Heard(), HasSubstr("Not so fast"));
    // Four seconds later Ann can speak again, and nothing held back from the flood arrives late.
    Frames(20 * 4);
    ann.Say("sorry");
    After();
    EXPECT_EQ(bob.Heard(), "Local Ann: sorry\n");
}
