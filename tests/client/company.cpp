/*
 * Lets one player at the window hunt and chat with four others, each of whom has a client of his
 * own in the same process. The fixture puts them around the player and makes them accept every
 * invitation, so a test only has to invite. What the window's player does goes through taps and
 * keys; what the others do is called on their clients' copies or on the server. The tests then
 * compare the server's state with what the panels show.
 */
#include "client/PlayedWorld.h"
#include "client/screens/chat/ChatPanel.h"
#include "client/screens/chat/ForegroundChatUIController.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/party/PartyMembersPanel.h"
#include "entities/Monster.h"
#include "growth/PlayerExperience.h"
#include "items/GameItemFactory.h"
#include "items/drops/GameLootManager.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PartyService.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"
#include "view/PartyInvitationController.h"
#include "view/WalkInput.h"
#include <QQmlContext>
#include <QQmlEngine>
#include <QQmlExpression>

namespace {

constexpr Vector2 Meadow{60, 130};

// One player at the window, and others around who know what they want.
struct Companions : PlayedWorld {
    Companions() : PlayedWorld(Meadow, ClassType::Knight, 30) {
        GetOnline(*character);
        // The order here is the index into others: Ada 0, Ben 1, Cleo 2, Dago 3. Join comes before
        // Spawn because Last() is asked for at the spawn.
        for (auto [name, off, type] :
            {std::tuple{"Ada", Vector2{1.5f, 0}, ClassType::Wizard}, {"Ben", {-1.5f, 0.5f}, ClassType::Ranger},
                {"Cleo", {3, 2}, ClassType::Knight}, {"Dago", {4, 2}, ClassType::Paladin}}) {
            SmallWorld::Client& link = CharacterWorld::Join();
            Player& other = Spawn(name, Meadow + off, &Last(), type, 30);
            GetOnline(other);
            // Each companion answers through his own client, as a real player would. The lambda
            // may keep link and other by reference, since both name objects that outlive this turn
            // of the loop.
            link.world.Of<PartyInvitationController>().OnInvitation.Listen(
                &_ears, [&link, &other](const std::string& sender) {
                    link.Copy<PlayerParty>(PlayerParty::Of(other))->CmdAcceptPartyInvitation(sender);
                });
            others.push_back({&other, &link});
        }
    }
    ~Companions() override { others.clear(); }
    void GetOnline(Player& player) { world.Of<ServerOnlinePlayers>()[player.Nickname()] = &player; }
    // Setup, spawn and the deadly blow happen in one call without a frame between, so Gains can
    // read the experience right afterwards. The blow of 1000 matches the 1000 given at setup.
    void Kill(Player& killer) {
        const World::Use use(world);
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", Meadow + Vector2{0, 1});
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(made.Position(), {30, 1000, 1, 1, 1, 0, 0, 1}, false);
        server.Spawn(made);
        monster.ServerDoDamage(&killer, FloatingValueType::Normal, 1000);
    }
    // Returns what one kill brings to each: index 0 is the window's player, index i + 1 is
    // others[i]. Every entry starts as the negative of the old experience and gets the new one
    // added: -5000 + 5293 = 293.
    std::vector<int64_t> Gains(Player& killer) {
        std::vector<int64_t> gained{-character->Experience().Experience()};
        for (const Other& each : others) gained.push_back(-each.player->Experience().Experience());
        Kill(killer);
        gained[0] += character->Experience().Experience();
        for (std::size_t i = 0; i < others.size(); ++i) gained[i + 1] += others[i].player->Experience().Experience();
        return gained;
    }
    // ASSERT_TRUE leaves only this function and not the test that called it. The place is read
    // from the figure at the moment of the touch, so it may still be moving until then.
    void TouchFigure(const Player& who) {
        const auto* seen = client.Copy<Player>(who);
        ASSERT_TRUE(seen && player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1; }));
        player.TouchFigure([&] { return seen->Get<Figure>()->Look().place; });
    }
    struct Other {
        Player* player;
        SmallWorld::Client* client;
    };
    std::vector<Other> others;
    Tracked _ears;
};

}  // namespace

TEST_F(Companions, HuntInTwoPartiesFromInvitationToFarewell) {
    auto& members = window.screens.Get<PartyMembersPanel>();
    auto& target = window.screens.Get<TargetBar>();
    Player &ada = *others[0].player, &ben = *others[1].player, &cleo = *others[2].player, &dago = *others[3].player;
    ASSERT_TRUE(player.Until([&] { return player.Item("attack") && client.Copy<Player>(dago); }));
    {
        const World::Use use(world);
        // A second party next to the player's own, to show that neither gains from the other's
        // kills.
        PartyService::Instance().FormParty(cleo, dago);
    }
    for (Player* each : {&ada, &ben}) {
        TouchFigure(*each);
        ASSERT_TRUE(player.Until([&] { return target.name == QString::fromStdString(each->Nickname()); }))
            << target.name.toStdString();
        player.Tap("target information");
        if (each == &ada) player.Picture("target");
        player.Tap("invite to party");
        ASSERT_TRUE(player.Until([&] { return PlayerParty::Of(*each).InParty(); }));
        EXPECT_EQ(target.name.toStdString(), each->Nickname()) << "who is invited stays the target";
    }
    ASSERT_TRUE(player.Until([&] { return members.members.rowCount() == 3 && members.bonus == "XP bonus: 160%"; }))
        << members.bonus.toStdString();
    EXPECT_TRUE(members.golden);
    player.Picture("party");

    // The numbers fit a monster worth 550. Three share it at 160%: 880 / 3 = 293, rounded down.
    // Cleo and Dago share it at 120%: 660 / 2 = 330.
    EXPECT_EQ(Gains(ben), (std::vector<int64_t>{293, 293, 293, 0, 0}));
    EXPECT_EQ(Gains(cleo), (std::vector<int64_t>{0, 0, 0, 330, 330}));
    player.Tap("member Ada");
    EXPECT_TRUE(player.Until([&] { return target.name == "Ada"; }));

    // Ben stays in the party but is too far off to count: the bonus falls to that of two, and he
    // gains nothing from the next kill.
    ben.Owner().SetPosition(Meadow + Vector2{0, 21});  // through a passage
    ASSERT_TRUE(player.Until([&] { return members.bonus == "XP bonus: 120%"; }));
    EXPECT_EQ(Gains(ada), (std::vector<int64_t>{330, 330, 0, 0, 0}));

    player.Tap("menu");
    player.Tap("Party");
    player.Picture("party-options");
    player.Tap("Free");
    // Asked of Ada's party and not of the player's, which shows that the choice holds for the
    // other members too.
    ASSERT_TRUE(player.Until([&] { return PlayerParty::Of(ada).PartyShareLoot() == PartyShareLootOption::Free; }));
    player.Tap("kick Ben");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return !PlayerParty::Of(ben).InParty() && members.members.rowCount() == 2; }));

    player.Tap("party");
    player.Tap("leave party");
    EXPECT_TRUE(player.Until([&] { return !members.IsOpen() && !PlayerParty::Of(ada).InParty(); }))
        << "nobody is left alone in one";

    // Now the player is the one invited. Nobody answers for him as the fixture does for the
    // others, so the window has to ask. He joins Cleo and Dago, which makes three rows with his
    // own.
    others[2].client->Copy<PlayerParty>(PlayerParty::Of(cleo))->CmdPartyInvite(character->ObjectId());
    ASSERT_TRUE(player.Until([&] { return player.Item("accept invitation"); }));
    player.Picture("party-invitation");
    player.Tap("accept invitation");
    EXPECT_TRUE(player.Until([&] { return members.members.rowCount() == 3; }));
    EXPECT_EQ(members.members.At(0).text, "Cleo");
}

TEST_F(Companions, TalkWithOneThumb) {
    auto& over = window.screens.Get<ForegroundChatUIController>();
    auto& chat = window.screens.Get<ChatPanel>();
    Player& ada = *others[0].player;
    ASSERT_TRUE(player.Until([&] { return player.Item("say") && client.Copy<Player>(ada); }));
    player.Tap("say");
    // Keys go to whatever has the focus, so typing before the input has it would lose letters.
    ASSERT_TRUE(player.Until(
        [&] { return over.inputIsActive && player.Item("say input") && player.Item("say input")->hasActiveFocus(); }));
    player.Type("hello there");
    player.Picture("chat-typing");
    player.Key(Qt::Key_Return);
    ASSERT_TRUE(player.Until([&] { return over.lines.rowCount() == 1; }));
    EXPECT_FALSE(over.inputIsActive);

    // Speaks from a companion's own client, so the words take the whole way over the server to the
    // window. The World::Use is therefore that client's world.
    const auto say = [&](std::size_t who, const std::string& words) {
        const World::Use use(others[who].client->world);
        others[who].client->Copy<PlayerChat>(*others[who].player->Get<PlayerChat>())->OnSubmit(words, ChatType::Local);
    };
    say(1, "/@ Selling a bow of the heath");
    // Markup and odd characters must stay one plain line. The literal is split before "drawkcab"
    // because a hex escape takes every hex digit that follows, and the d would become part of it.
    say(2,
        "/@ </b><font size=\"7\" color=\"red\">BIG</font><img src=\"x\"> \xE2\x80\xAE"
        "drawkcab \xE2\x80\xA8 a\xCC\x81\xCC\x81\xCC\x81\xCC\x81\xCC\x81\xCC\x81\xCC\x81\xCC\x81");
    say(3, std::string(90, 'W'));
    say(0, "/w Maerwyn Shall we hunt together?");
    say(0, "The wolves are back at the mill");
    // The player's own greeting and five from the others: neither the markup nor the 90 letters
    // without a space make a second row.
    ASSERT_TRUE(player.Until([&] { return over.lines.rowCount() == 6; }));
    player.Picture("chat-over-the-world");

    player.Tap("chat");
    ASSERT_TRUE(player.Until([&] { return chat.IsOpen() && chat.rows.rowCount() == 6; }));
    EXPECT_FALSE(window.screens.IsDimmed());
    player.Press(0, "joystick");
    player.Move(0, {100, 0});
    EXPECT_TRUE(player.Until([&] { return client.world.Of<WalkInput>().joystick.x > 0.9f; }))
        << "one walks while reading";
    // Tap uses finger 0 as well, so the joystick has to be let go first.
    player.Lift(0);
    player.Picture("chat");
    player.Tap("Private");
    ASSERT_TRUE(player.Until([&] { return chat.rows.rowCount() == 1; }));
    // A row's item is named after its value and id. Tapping Ada's whisper starts an answer to her.
    player.Tap(chat.rows.At(0).value + " " + QString::number(chat.rows.At(0).id));
    ASSERT_TRUE(player.Until([&] { return chat.text == "/w Ada "; }));
    QQuickItem* input = player.Item("chat input");
    // Sets the keyboard's height in the QML context of the input, where the name Theme can be
    // resolved.
    const auto keyboard = [&](int high) {
        QQmlExpression(qmlContext(input), input, QString("Theme.keyboard = %1").arg(high)).evaluate();
    };
    keyboard(372);  // as high as a phone's
    // Of 720 the keyboard takes 372, which leaves 348: the input's lower edge must not be below
    // that share of the window. Multiplying first matters, as 348 / 720 alone would be 0 in
    // integers.
    ASSERT_TRUE(player.Until([&] {
        return input->mapToScene({0, input->height()}).y() <= window.height() * 348 / 720;
    }));
    player.Picture("chat-keyboard");
    keyboard(0);
    // The words follow the "/w Ada " already in the input, so they go to her alone. After sending,
    // the prefix is back for the next answer.
    player.Type("yes, at once");
    player.Tap("send");
    ASSERT_TRUE(player.Until([&] { return chat.rows.rowCount() == 2; }));
    EXPECT_EQ(chat.text, "/w Ada ");
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(player.Until([&] { return !chat.IsOpen(); }));
}
