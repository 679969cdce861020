/*
 * Takes a guild from its founding through donations, ranks, blessings and contracts, and in a
 * second test lets the hero join by invitation. The fixture ties a test database, a server world
 * with a GuildSystem, a joined client and its window together, and advances them from the window's
 * frame callback. Actions come from taps or from commands called on the server, and the results
 * are mostly read from the client's copy of the guild, so they have made the whole way back.
 * World::Use marks which of the two worlds a block works on.
 */
#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/guild/UIGuildManagerPanel.h"
#include "client/screens/guild/UIGuildPanel.h"
#include "social/guild/GuildSystem.h"
#include "social/party/PlayerParty.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

namespace {
// A stored character before the guild master of the town, with a server that keeps guilds.
struct AtTheGuildMaster : testing::Test, CharacterWorld {
    AtTheGuildMaster() {
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        world.Of<Maps>().Open(world);
        client.world.Of<Maps>().Open(client.world);
        world.Create("Guilds", [&](Object& object) { guilds = &object.Add<GuildSystem>(); });
        // Looks through the maps for the guild master and puts the hero one unit below, where
        // AskThePersonBehind reaches for him at {0, 1}. This must precede Enlist, which stores the
        // character at place.
        for (const MapContent& map : *Maps::Content())
            for (const NeutralNpcPlacement& each : map.characters)
                if (each.component == "GuildMasterNpc") place = each.centre + Vector2{0, -1};
        character = &Enlist("Maerwyn", 87, 500000, &Last());
        // While the player waits, each window frame advances the world by one frame and then
        // delivers finished database work. Without Deliver, results that the guild code waits for
        // would not come back to it.
        window.onFrame = [this](float) {
            Frames(1);
            const World::Use here(world);
            MySqlDataContext::Instance().Deliver();
        };
    }
    // Stores a new character under its own account and then loads it. The row is written first
    // because Load needs the Id that the database gives. The count is raised before Y is worked
    // out, so the first character gets place.y itself and later ones 2 less. Without an owner the
    // character has no client.
    Player& Enlist(const std::string& name, int level, int64_t coins, Connection* owner = nullptr,
        ClassType type = ClassType::Paladin) {
        const World::Use use(world);
        DbAccount account;
        account.Id = ++accounts;
        DbCharacter row;
        row.Name = name;
        row.AccountId = account.Id;
        row.Level = level;
        row.Hp = 900;
        row.Coins = coins;
        row.Map = MapType::Loren;
        row.ClassType = type;
        row.X = place.x;
        row.Y = place.y - (accounts == 1 ? 0.0f : 2.0f);  // all others stand behind the hero
        row.Id = MySqlDataContext::Instance().Wait(DbCharacterRepository::CreateWithReturn(row));
        return Load(row, owner, account);
    }
    void AskThePersonBehind() {
        ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1; }));
        player.TouchBeside({0, 1});
    }
    void Close(Screen& screen) {
        const World::Use there(client.world);
        screen.CloseAction();
    }
    // The hero's guild as the client knows it, not as the server does. The copy is dereferenced
    // unchecked, so the client must already have one.
    const PlayerGuild& Seen() { return *client.Copy<PlayerGuild>(character->Guild()); }

    TestDatabase database;
    // The order of these members matters: the window is built on the client's world and the taps
    // on the window, and they are destroyed in reverse. Join can be called here because the
    // CharacterWorld base is complete by then.
    Client& client = Join();
    GuildSystem* guilds = nullptr;
    Vector2 place;
    int accounts = 0;
    Player* character = nullptr;
    Window window{client.world, {1600, 720}};
    Taps player{window};
};
}

TEST_F(AtTheGuildMaster, AGuildIsFoundedFilledAndServed) {
    Player& founder = Enlist("Otto", 40, 20000);
    {
        const World::Use use(world);
        founder.Guild().CmdCreateGuild(FromOwner{}, "Stonehall", 3, {});
    }
    ASSERT_TRUE(player.Until([&] { return guilds->GuildOf("Otto"); }));
    AskThePersonBehind();
    player.Tap("emblem 21");
    player.Press(0, "Red", {-0.2, 0});
    player.Lift(0);
    player.Tap("guild name input");
    // Otto's guild is called Stonehall, so the lower-case name must be refused too: names are
    // compared without regard to case.
    player.Type("stonehall");
    player.Tap("found guild");
    ASSERT_TRUE(player.Until([&] {
        return client.world.Of<GameMessageUIController>().last.text == "Guild with stonehall name already exists!";
    }));
    player.Tap("guild name input");  // it is all still there
    // The refused name has nine letters, one for each round. End puts the cursor behind the last
    // letter before Backspace removes it.
    for (int i = 0; i < 9; ++i) {
        player.Key(Qt::Key_End);
        player.Key(Qt::Key_Backspace);
    }
    player.Type("Frostmoor");
    player.Picture("guild-create");
    player.Tap("found guild");
    ASSERT_TRUE(
        player.Until([&] { return Seen().IsInGuild() && Seen()._members.size() == 1 && Seen()._icon->icon == 21; }));
    // One founding costs 10000 of the 500000 coins; the refused attempt must cost nothing.
    EXPECT_EQ(character->Coins(), 490000);
    Join();  // only who has a link can be invited
    {
        const World::Use use(world);
        GameGuild& guild = *guilds->GuildOf("Maerwyn");
        guild.level = 12;
        guild.notice =
            "Siege on Saturday at nine, we meet at the fountain.\n\n<b>Wolves</b> still "
            "count for the contract until Friday.";
        for (const auto& [name, level, type] : {std::tuple{"Gerlinde", 143, ClassType::Paladin},
                 {"Isambard", 131, ClassType::Knight}, {"Hedda", 118, ClassType::Wizard}}) {
            guilds->AddToGuild("Maerwyn", "Frostmoor", Enlist(name, level, 0, level == 118 ? &Last() : nullptr, type));
        }
        guilds->AddExperience(guild, 600000);
    }

    player.Tap("menu");
    player.Tap("Guild");
    player.Tap("donate");
    player.Tap("yes");  // one coin, to begin with
    EXPECT_TRUE(player.Until([&] { return Seen()._coins == 1; }));
    player.Tap("donate");
    ASSERT_TRUE(player.Until([&] { return player.Item("typed amount"); }));
    player.Item("typed amount")->forceActiveFocus();  // as it is at a desk
    player.Tap("typed amount");
    player.Type("300");  // neither 3001 nor 1300
    player.Tap("yes");
    EXPECT_TRUE(player.Until([&] { return Seen()._coins == 301; }));
    player.Picture("guild");
    player.Tap("edit notice");
    player.Type("Hear, hear! ");
    {
        // The guild changes on the server while the notice is being edited. The wait for the new
        // experience comes before the yes, so the update has reached the client when the text is
        // sent, and the typed words must have survived it.
        const World::Use use(world);
        guilds->AddExperience(*guilds->GuildOf("Maerwyn"), 1);
    }
    const int64_t experience = guilds->GuildOf("Maerwyn")->experience;
    ASSERT_TRUE(player.Until([&] { return Seen()._experience == experience; }));
    player.Tap("yes");
    EXPECT_TRUE(player.Until([&] { return Seen()._notice->starts_with("Hear, hear! Siege"); }))
        << "news while one types";
    player.Tap("Members");
    player.Tap("Hedda");
    player.Tap("promote");
    ASSERT_TRUE(player.Until([&] { return Seen().GetMember("Hedda")->rank == GameGuildRank::Recruiter; }));
    EXPECT_TRUE(player.Until([&] { return player.Item("demote"); })) << "she stays chosen";
    player.Picture("guild-members");
    player.Tap("invite to party");
    // Hedda has a connection but no window here, so the condition itself accepts for her on the
    // server. It is repeated until the invitation has got there and she is in the party.
    EXPECT_TRUE(player.Until([&] {
        const World::Use use(world);
        PlayerParty& hers = world.Of<ServerOnlinePlayers>().Find("Hedda")->Party();
        hers.CmdAcceptPartyInvitation(FromOwner{}, std::string("Maerwyn"));
        return hers.InParty();
    }));
    EXPECT_TRUE(player.Until([&] { return !player.Item("invite to party"); })) << "she is in it";
    player.Tap("kick");
    player.Tap("yes");
    EXPECT_TRUE(player.Until([&] { return Seen()._members.size() == 3 && !player.Item("kick"); }));
    player.Tap("Benefits");
    player.Picture("guild-benefits");
    Close(window.screens.Get<UIGuildPanel>());

    {
        const World::Use use(world);
        // The deposit brings the 301 coins to 400301, and the blessing activated below takes 70000
        // of them.
        character->Guild().CmdDepositCoins(FromOwner{}, 400000);
        guilds->GuildOf("Maerwyn")->contractPoints = 2;
        guilds->GuildOf("Maerwyn")->lastContractPointsUpdate = GuildHelper::Today();
    }
    ASSERT_TRUE(player.Until([&] { return Seen()._coins == 400301; }));
    AskThePersonBehind();
    player.Tap("Level 2");
    player.Tap("activate Experience");
    ASSERT_TRUE(player.Until([&] { return Seen()._blessings.Contains(BlessingType::EXP); }));
    EXPECT_EQ(Seen()._coins, 330301);
    player.Picture("guild-master");
    const auto setLevel = [&](uint8_t level) {
        const World::Use use(world);
        GameGuild& guild = *guilds->GuildOf("Maerwyn");
        guild.level = level;
        guild.experience = 0;
        // The 0 adds no experience. The call passes the guild, whose fields were set by hand,
        // through the guild system so that the client hears of its new level.
        guilds->AddExperience(guild, 0);
    };
    setLevel(4);
    player.Tap("Contracts");
    const auto& works = window.screens.Get<UIGuildManagerPanel>();
    EXPECT_TRUE(player.Until([&] { return !works.noOffers.isEmpty() && !works.mayRefresh; }));
    player.Picture("guild-no-offers");
    setLevel(12);
    ASSERT_TRUE(player.Until([&] { return works.noOffers.isEmpty(); }));
    player.Tap("Blessings");
    player.Tap("Contracts");
    player.Tap("take 1");
    ASSERT_TRUE(player.Until([&] { return Seen()._contracts.size() == 1 && !player.Item("take 1")->isEnabled(); }));
    player.Picture("guild-offers");
    player.Tap("take 2");
    ASSERT_TRUE(player.Until([&] { return Seen()._contracts.size() == 2; }));
    Close(window.screens.Get<UIGuildManagerPanel>());
    player.Tap("menu");
    player.Tap("Guild");
    player.Tap("Blessings");
    player.Picture("guild-blessings");
    player.Tap("Contracts");
    player.Picture("guild-contracts");
    {
        const World::Use there(client.world);
        auto* page = qobject_cast<UIGuildContracts*>(window.screens.Get<UIGuildPanel>().Contracts());
        page->ResignAction(1);
    }
    // A copy, because the list is about to change. Contract 1 is resigned, so the one at index 0
    // must stay as it was.
    const GameGuildContract kept = Seen()._contracts[0];
    player.Tap("no");
    EXPECT_EQ(Seen()._contracts.size(), 2u) << "weeks of everybody's work are not lost by one tap";
    player.Tap("resign 1");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return Seen()._contracts.size() == 1; }));
    EXPECT_EQ(Seen()._contracts[0], kept);
}

TEST_F(AtTheGuildMaster, AnInvitationIsAccepted) {
    {
        const World::Use use(world);
        Player& other = Enlist("Gerlinde", 143, 20000);
        other.Guild().CmdCreateGuild(FromOwner{}, "Frostmoor", 3, {});
    }
    ASSERT_TRUE(player.Until([&] { return guilds->GuildOf("Gerlinde") && window.item.Ready(); }));
    {
        const World::Use use(world);
        world.Of<ServerOnlinePlayers>()
            .Find("Gerlinde")
            ->Guild()
            .CmdSendGuildInvitation(FromOwner{}, character->ObjectId());
    }
    ASSERT_TRUE(player.Until([&] { return player.Item("accept invitation"); }));
    player.Picture("guild-invitation");
    player.Tap("accept invitation");
    EXPECT_TRUE(player.Until([&] { return Seen().IsInGuild() && Seen()._members.size() == 2; }));
    // Reads how the hero's client draws Gerlinde. Her emblem is the 3 she founded the guild with,
    // and her rank is the founder's.
    const Being& mate = client.Copy<Player>(*world.Of<ServerOnlinePlayers>().Find("Gerlinde"))->Get<Figure>()->Look();
    EXPECT_EQ(std::tie(mate.title, mate.emblem, mate.rank),
        std::make_tuple("[Frostmoor]", "icons/guildEmblems:3", "icons/guildRanks:4"));
    player.Picture("guild-mates", 90);
}
