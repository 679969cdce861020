/*
 * Plays whole stories against the lobby, from signing up to the shutdown of the server, with a
 * server and database of its own for each test. Steps are sent as messages, and the outcome is
 * checked in the client's answers, in the server's world and in the tables. Twenty frames make one
 * second of game time, which is where products such as 20 * 61 come from. One rule runs through
 * it: an account has at most one character in the world, and becomes free again only when that
 * character has left. Failures of the database are produced inside it, by triggers, renamed
 * columns or writes that block.
 */
#include "LobbyWorld.h"
#include "foundation/GameConstants.h"
#include "foundation/Version.h"
#include "items/drops/DropStatistics.h"
#include "persistence/repositories/Guilds.h"
#include "persistence/repositories/Market.h"
#include "social/guild/GuildSystem.h"
#include "social/market/GameMarketController.h"
#include "support/MailServer.h"
#include "world/Rates.h"
#include <future>
#include <gmock/gmock.h>
#include <mimalloc.h>

#pragma weak mi_heap_get_default  // programs with a sanitizer have another allocator
#pragma weak mi_heap_visit_blocks

using namespace testing;

namespace {
struct Lobbies : LobbyWorld, Test {
    // A log-in is refused while the server is loading, so each test starts after that.
    void SetUp() override { Ready(); }
    // An empty text stands for success, so that tests can compare a single string.
    std::string LogInText(Player& player, const std::string& login, const std::string& password = "secret") {
        LogIn(player, login, password);
        return player.login->isSuccess ? "" : player.login->message.value_or("no text");
    }
    // Gives an empty list while no answer has come, so it can be used in a condition that is tried
    // again and again.
    std::vector<std::string> Names(Player& player) {
        std::vector<std::string> names;
        if (player.characters)
            for (const CharacterPacket& each : player.characters->characterPackets) names.push_back(each.name);
        return names;
    }
    // Loading, creating and deleting are all answered with the list, so one method serves for each
    // of them.
    template <class Message> void AskForList(Player& player, const Message& message) {
        player.characters.reset();
        player.Send(message);
        Until([&] { return player.characters.has_value(); });
    }
    // A lost link is not enough: the lobby keeps its entry until the character has been dealt
    // with.
    bool IsOut(uint32_t client) { return !Lobby::Current().Find(client); }
};
constexpr const char* LoggedIn =
    "Already logged in! (If you got disconnected, the server sometimes needs up to 3 mins to kick the player)";
}

TEST_F(Lobbies, RefusesNewAccountsWithTheirTexts) {
    SignUp("Taken");
    Player& player = Come();
    // The first case is wrong in every part and gets only the text about the login. The order is
    // login, password, repetition, email, and then what is already taken. Names are compared
    // without regard to case, so tAKEN meets Taken. The address with a line break could otherwise
    // add a header to a mail.
    const std::tuple<AccountCreateMessage, std::string> cases[] = {
        {{"abc", "1", "2", "wrong"}, "Login not allowed"},
        {{"abcd", "12345", "12345", "wrong"}, "Password is too short"},
        {{"abcd", "123456", "123457", "wrong"}, "Passwords do not match"},
        {{"abcd", "123456", "123456", "a@example"}, "Invalid email"},
        {{"abcd", "123456", "123456", "a@example.org\r\nBcc: b@example.org"}, "Invalid email"},
        {{"tAKEN", "123456", "123456", "new@example.org"}, "Account with name tAKEN already exists!"},
        {{"abcd", "123456", "123456", "Taken@example.org"}, "Account with email Taken@example.org already exists!"},
    };
    for (const auto& [message, text] : cases) {
        // Cleared for each case, or the wait would end at once with the answer to the one before.
        player.account.reset();
        player.Send(message);
        ASSERT_TRUE(Until([&] { return player.account.has_value(); })) << text;
        EXPECT_FALSE(player.account->isSuccess);
        EXPECT_EQ(player.account->message, text);
    }
}

TEST_F(Lobbies, RefusesLogInsWithTheirTexts) {
    SignUp("Ann_1");
    SignUp("Bob_1");
    SignUp("Carl");
    Player& player = Come();
    EXPECT_EQ(LogInText(player, "Nobody"), "Invalid account");
    EXPECT_EQ(LogInText(player, "Ann_1", "wrong"), "Invalid account");
    player.login.reset();
    // Sent by hand, because LogIn uses the current version.
    player.Send(LogInRequestMessage{"Ann_1", "secret", "0.0.0", {}});
    Until([&] { return player.login.has_value(); });
    EXPECT_EQ(player.login->message, "Outdated version");
    host->IsLoading = true;
    EXPECT_EQ(LogInText(player, "Ann_1"), "Server is loading, please wait.");
    host->IsLoading = false;

    // One statement writes two bans, both with an end in the past. Permanent takes the result of
    // the comparison Login = 'Bob_1', so it is 1 for Bob and 0 for Carl; his ban is over while
    // Bob's still holds.
    Sql("insert into bans (AccountId, Reason, EndDate, Permanent, DateCreate) select Id, 'spam', '2000-01-01', Login = "
        "'Bob_1', now() from accounts where Login <> 'Ann_1'");
    // The password is judged before the ban, so that only the owner of the account learns of it.
    EXPECT_EQ(LogInText(player, "Bob_1", "wrong"), "Invalid account");
    EXPECT_EQ(LogInText(player, "Bob_1"), "You are banned permanently! Reason: spam");
    EXPECT_EQ(LogInText(player, "Carl"), "");  // that ban is over

    EXPECT_EQ(LogInText(player, "Ann_1"), "");  // in place of Carl, on the same link
    // Another spelling of the same login meets the same account, which is in use on the other
    // link.
    EXPECT_EQ(LogInText(Come(), "ann_1"), LoggedIn);
    // Carl's account became free when his link changed over to Ann_1.
    EXPECT_EQ(LogInText(Come(), "Carl"), "");
}

TEST_F(Lobbies, MakesListsAndDeletesCharacters) {
    Player& ann = Enter("Ann_1");
    EXPECT_EQ(ann.characters->login, "Ann_1");
    const auto row = Row("Ann_1");
    ASSERT_TRUE(row);
    EXPECT_EQ(std::tuple(row->Level, row->Hp, row->Mana, row->Map, row->X, row->Y, row->EquippedSkin),
        std::tuple(1, 80, 30, MapType::Loren, 130, 115, CharacterSkinType::Male2));
    const auto worn = row->Equipment(), carried = row->Inventory();
    ASSERT_THAT(worn, SizeIs(2));
    EXPECT_EQ(worn[0].EquipementSlot, EquipmentSlotType::Offhand);
    EXPECT_EQ(worn[1].EquipementSlot, EquipmentSlotType::Weapon);
    ASSERT_THAT(carried, SizeIs(1));
    EXPECT_EQ(carried[0].Durability, 5);

    // Clears the last answer first, so the text belongs to the message just sent.
    const auto refused = [&](const CharacterCreateMessage& message) {
        ann.created.reset();
        ann.Send(message);
        Until([&] { return ann.created.has_value(); });
        return ann.created->message;
    };
    EXPECT_EQ(refused({"A b", ClassType::Knight, {}}), "Nickname is not allowed");
    // Blanks at the ends are cut off before the name is compared without regard to case, and the
    // text shows the name without them.
    EXPECT_EQ(refused({" aNN_1 ", ClassType::Knight, {}}), "Character with aNN_1 name already exists!");

    // No answer for what no screen asks: a look that was not bought, an unknown class, a sixth character.
    ann.Send(CharacterCreateMessage{"Vampire", ClassType::Knight, CharacterSkinType::FemaleVampire});
    ann.Send(CharacterCreateMessage{"Nothing", ClassType::None, {}});
    // Five requests on top of Ann_1, so the one for Ann_6 would be the sixth character.
    for (int i = 2; i <= 6; ++i) ann.Send(CharacterCreateMessage{"Ann_" + std::to_string(i), ClassType::Wizard, {}});
    Until([&] { return Names(ann).size() == 5; });
    // Without these frames a sixth character that comes late would go unnoticed.
    Frames(20);
    // The client asks for its list with the same message type that brings the answer.
    AskForList(ann, LoadCharactersResponseMessage{});
    EXPECT_THAT(Names(ann), ElementsAre("Ann_1", "Ann_2", "Ann_3", "Ann_4", "Ann_5"));

    Player& bob = Enter("Bob_1");
    // Bob receives his list, but the name is not on his account, so Ann_1 is still there in the
    // check below.
    AskForList(bob, DeleteCharacteMessage{"Ann_1"});
    AskForList(ann, DeleteCharacteMessage{"Ann_3"});
    EXPECT_THAT(Names(ann), ElementsAre("Ann_1", "Ann_2", "Ann_4", "Ann_5"));
}

TEST_F(Lobbies, ADeletedCharacterIsForgottenByMarketAndGuild) {
    // The items have to be loaded before one of them is put on the market below.
    ScriptableItem::InitCache();
    Player& ann = Enter("Ann_1");
    AskForList(ann, CharacterCreateMessage{"Ann_2", ClassType::Knight, {}});
    auto& context = MySqlDataContext::Instance();
    context.Wait(context.Write({}, [](DbConnection& connection) {
        DbGuild wolves;
        wolves.Name = "Wolves";
        wolves.Level = 1;
        DbGuildMember member;
        // The new guild's Id is returned and links the second member to it.
        member.GuildId = DbGuildRepository::CreateWithMaster(connection, wolves, "Ann_1");
        member.CharacterName = "Ann_2";
        Db::Insert(connection, member);
        const GameItem thing = GameItem::CreateNew(*ScriptableItem::All().front());
        return Db::Insert(connection, DbMarketItem::CreateNew(thing, {0, "Ann_2", 10, 1}));
    }));
    // Made only now, so that both start out with the rows written above.
    world.Create("Guilds", [](Object& object) { object.Add<GuildSystem>(); });
    world.Create("Market", [](Object& object) { object.Add<GameMarketController>(); });
    // Shows that both know Ann_2; otherwise their forgetting her below would prove nothing.
    ASSERT_TRUE(GuildSystem::Instance()->GuildOf("Ann_2") && GameMarketController::Instance()->Count() == 1);

    // Another case and a blank at the end still find the character, as with a new name.
    AskForList(ann, DeleteCharacteMessage{"ann_2 "});
    EXPECT_THAT(Names(ann), ElementsAre("Ann_1"));
    EXPECT_FALSE(GuildSystem::Instance()->GuildOf("Ann_2"));
    EXPECT_EQ(GameMarketController::Instance()->Count(), 0u);

    // The list comes back even though the deletion is refused.
    AskForList(ann, DeleteCharacteMessage{"ann_1"});
    EXPECT_THAT(Names(ann), ElementsAre("Ann_1"));
    // The reason for the refusal arrives in the type of answer that belongs to creating a
    // character.
    ASSERT_TRUE(Until([&] { return ann.created.has_value(); }));
    EXPECT_EQ(ann.created->message, "Ann_1 leads a guild. Make somebody else its master, or dissolve it, first.");
}

TEST_F(Lobbies, AGuildThatTheDatabaseRefusedIsWrittenAgain) {
    Sql("insert into guilds (Name, Level, Experience, Coins, LastContractsRefresh, ContractPoints, DateCreate) values "
        "('Wolves', 1, 0, 0, 0, 0, now())");
    // The Id of the guild was generated by the database, so both members take it from the table by
    // a select.
    Sql("insert into guild_members (GuildId, CharacterName, GuildRank, DateCreate) select Id, 'Ann_1', 4, now() from "
        "guilds union select Id, 'Ann_2', 0, now() from guilds");
    world.Create("Guilds", [](Object& object) { object.Add<GuildSystem>(); });
    GuildSystem& guilds = *GuildSystem::Instance();
    // From here on each update of a guild fails, until the trigger is dropped.
    Sql("create trigger refuse before update on guilds for each row signal sqlstate '45000' set message_text = 'no'");
    guilds.SetCastleOwner(*guilds.GuildOf("Ann_1"));
    guilds.LeaveGuild(*guilds.GuildOf("Ann_2"), "Ann_2");
    // Frames take up results and start the next writes, and Finish waits for those under way. Done
    // twice, this also gives a repeated attempt the time to be refused.
    Frames(3);
    MySqlDataContext::Instance().Finish();
    Frames(3);
    MySqlDataContext::Instance().Finish();
    Sql("drop trigger refuse");
    const auto members = [&] {
        return MySqlDataContext::Instance().Wait(DbGuildRepository::GetAll())[0].Members->size();
    };
    // In the table Ann_2 is still a member, although she has left the guild in memory.
    ASSERT_EQ(members(), 2u);
    // The next save has to bring what was refused, both the departure and the owner of the castle.
    host->OnSave();
    MySqlDataContext::Instance().Finish();
    EXPECT_EQ(members(), 1u);
    const auto castle = MySqlDataContext::Instance().Wait(DbCastleStatusRepository::GetLastStatus());
    EXPECT_TRUE(castle && castle->GuildId == guilds.CastleOwnerId);
}

TEST_F(Lobbies, NoOrderOfMessagesGivesAnAccountTwoCharacters) {
    Player& ann = Enter("Ann_1");
    AskForList(ann, CharacterCreateMessage{"Ann_2", ClassType::Knight, {}});

    // A refused selection can be tried again; two in one datagram give one character.
    ann.Send(CharacterSelectMessage{"Nobody"});
    Until([&] { return ann.selected.has_value(); });
    EXPECT_EQ(ann.selected->message, "Unknown error");
    ann.selected.reset();
    // Copied here, because a later answer would replace the one it stands in.
    const std::string token = *ann.login->loginToken;
    ann.Send(CharacterSelectMessage{"Ann_1"});
    ann.Send(CharacterSelectMessage{"Ann_2"});
    // An old token, another selection and a new log-in follow on the same link without waiting;
    // none of them may bring a second character.
    ann.Send(ConfirmLoginMessage{token});
    ann.Send(CharacterSelectMessage{"Ann_2"});
    ann.Send(LogInRequestMessage{"Ann_1", "secret", GameVersion, {}});
    Until([&] { return ann.client.Network().Character() != nullptr; });
    // Gives the later messages time to do harm before the check.
    Frames(20);
    EXPECT_TRUE(Character("Ann_1"));
    EXPECT_FALSE(Character("Ann_2"));
    EXPECT_EQ(Lobby::Current().Characters(), 1u);
    EXPECT_TRUE(Row("Ann_1")->Online);
    AskForList(ann, DeleteCharacteMessage{"Ann_1"});  // it is in the world
    EXPECT_THAT(Names(ann), ElementsAre("Ann_1", "Ann_2"));

    // Two log-ins at the same moment.
    SignUp("Bob_1");
    Player &one = Come(), &two = Come();
    // No frame runs between the two, so both are under way before either is answered.
    for (Player* each : {&one, &two}) each->Send(LogInRequestMessage{"Bob_1", "secret", GameVersion, {}});
    Until([&] { return one.login && two.login; });
    // Exactly one gets in; which of them is left open.
    EXPECT_NE(one.login->isSuccess, two.login->isSuccess);
}

TEST_F(Lobbies, EveryWayOutSavesTheCharacterAndFreesItsAccount) {
    Player& ann = Enter("Ann_1");
    // Last is the newest connection, so its number must be taken before anybody else comes.
    const uint32_t client = Last().ClientId();
    TestCharacter* character = &Select(ann, "Ann_1");
    EXPECT_EQ(ann.selected->characterName, "Ann_1");
    EXPECT_EQ(ann.selected->map, MapType::Loren);

    // The link is cut in the open: it stands there for 30 seconds, and nothing that happens to it holds it back.
    character->row.Level = 7;
    link.Cut(client);
    Until([&] { return !server.FindConnection(client); });
    // 500 frames are 25 seconds, five short of the time that the character has to stand there.
    Frames(500);
    ASSERT_TRUE(Character("Ann_1"));
    // Stop calls off a log-out that was asked for, but not the leaving after a lost link.
    Leaving::Current().Stop(client);
    EXPECT_TRUE(Until([&] { return IsOut(client); }));
    EXPECT_FALSE(Character("Ann_1"));
    EXPECT_EQ(Row("Ann_1")->Level, 7);
    EXPECT_FALSE(Row("Ann_1")->Online);

    // A log-out counts down before the player's eyes; moving stops it. In a safe zone it is at once.
    Player& again = Come();
    EXPECT_EQ(LogInText(again, "Ann_1"), "");
    character = &Select(again, "Ann_1");
    const uint32_t second = Last().ClientId();
    again.Send(LogoutMessage{});
    Frames(50);
    // 50 frames are 2.5 seconds, so the player has been told at 0, 1 and 2 seconds.
    EXPECT_THAT(character->timer, ElementsAre(30, 29, 28));
    Leaving::Current().Stop(second);
    // 35 seconds, longer than the whole countdown: had Stop not worked, the character would be
    // gone by now.
    Frames(700);
    // The same object as before, not a new one loaded in its place.
    ASSERT_EQ(Character("Ann_1"), character);
    character->inSafeZone = true;
    character->row.Level = 8;
    // Sent twice, since an impatient player does so; the second must not disturb the first.
    again.Send(LogoutMessage{});
    again.Send(LogoutMessage{});
    EXPECT_TRUE(Until([&] { return IsOut(second) && !again.IsConnected(); }));
    EXPECT_EQ(Row("Ann_1")->Level, 8);

    // One that cannot even be copied loses what it did, but not its account.
    Player& third = Come();
    LogIn(third, "Ann_1");
    Select(third, "Ann_1").brokenSave = true;
    const uint32_t last = Last().ClientId();
    // Leaves without a countdown, so the failing save is reached at once.
    Leaving::Current().Now(last);
    EXPECT_TRUE(Until([&] { return IsOut(last); }));
    EXPECT_EQ(LogInText(Come(), "Ann_1"), "");
}

TEST_F(Lobbies, ACharacterThatTheDatabaseRefusesHoldsUpOnlyItsOwnAccount) {
    // With this the characters can leave without a countdown, and only the database decides how
    // long it takes.
    inTown = true;
    Player& ann = Enter("Ann_1");
    const uint32_t anns = Last().ClientId();
    Select(ann, "Ann_1").row.Level = 7;
    Player& bob = Enter("Bob_1");
    const uint32_t bobs = Last().ClientId();
    Select(bob, "Bob_1").row.Level = 8;
    // Refuses updates of the row of Ann_1 alone, so that Bob's save passes while hers is tried
    // again.
    Sql("create trigger bad before update on characters for each row if new.Name = 'Ann_1' then signal sqlstate "
        "'HY000' set mysql_errno = 1030; end if");
    Leaving::Current().Now(anns);
    Leaving::Current().Now(bobs);
    EXPECT_TRUE(Until([&] { return IsOut(bobs); }));
    EXPECT_EQ(Row("Bob_1")->Level, 8);
    EXPECT_EQ(LogInText(Come(), "Bob_1"), "");

    // Her log-in waits for what she did, and knows what has changed meanwhile.
    Player& again = Come();
    const uint32_t next = Last().ClientId();
    again.Send(LogInRequestMessage{"Ann_1", "secret", GameVersion, {}});
    Frames(200);
    // After ten seconds her character is out of the world, but the old entry still holds the
    // account and the new log-in has no answer yet.
    EXPECT_FALSE(Character("Ann_1") || IsOut(anns) || again.login);
    Sql("update accounts set PremiumGems = 7 where Login = 'Ann_1'");
    Sql("drop trigger bad");
    // One call of Until may run out before the save is tried again, so there are up to five.
    for (int i = 0; i < 5 && !again.login; ++i) Until([&] { return again.login.has_value(); });
    ASSERT_TRUE(again.login && again.login->isSuccess);
    EXPECT_EQ(Row("Ann_1")->Level, 7);
    // The gems were changed while the log-in was waiting, so the account must have been read after
    // the wait, not before it.
    EXPECT_EQ(Lobby::Current().Find(next)->Account.PremiumGems, 7);
}

TEST_F(Lobbies, AListThatCouldNotBeReadCanBeAskedForAgain) {
    Player& ann = Enter("Ann_1");
    // With the column renamed, the query for the list fails.
    Sql("alter table characters rename column Level to Height");
    ann.Send(LoadCharactersResponseMessage{});
    Frames(20);
    // The column must not get its name back before the failing query has run. The frames send it
    // off, and this later query is waited for.
    MySqlDataContext::Instance().Wait(DbCharacterRepository::AnyByNameAsync("Ann_1"));
    Sql("alter table characters rename column Height to Level");
    AskForList(ann, LoadCharactersResponseMessage{});
    EXPECT_THAT(Names(ann), ElementsAre("Ann_1"));
}

TEST_F(Lobbies, NoLogInShortensTheTimeInTheWorldAfterALostConnection) {
    Player& ann = Enter("Ann_1");
    const uint32_t client = Last().ClientId();
    Select(ann, "Ann_1");
    link.Cut(client);
    Until([&] { return !server.FindConnection(client); });
    // Counted from the moment when the server has given up the connection, not from the cut.
    const double lost = world.Now();
    Player& again = Come();
    int refused = 0;
    // Tries again every five frames until the answer is a different one. The limit of 600 keeps a
    // server that refuses for ever from hanging the test.
    for (; refused < 600 && LogInText(again, "Ann_1") == LoggedIn; ++refused) Frames(5);
    // At least one refusal shows that the account really was held.
    EXPECT_GT(refused, 0);
    EXPECT_TRUE(again.login->isSuccess);
    // The attempts must not have cut the time short. A tenth of a second is allowed for the steps
    // in which time is counted.
    EXPECT_GE(world.Now() - lost, GameConstants::LogoutTimer - 0.1);
    EXPECT_FALSE(Character("Ann_1"));
}

TEST_F(Lobbies, LogInsThatWaitForTheDatabaseEndWithTheirLinks) {
    // The functions are declared weak, so their address is null when the program is linked with
    // another allocator.
    if (!&mi_heap_visit_blocks) GTEST_SKIP() << "this allocator does not list its blocks";
    // A password of this length makes a log-in that is kept in memory recognizable by the size of
    // its block.
    static constexpr std::size_t Long = 50'000;
    const auto longBlocks = [] {
        int count = 0;
        // Without captures the lambda turns into the plain function pointer that mimalloc takes,
        // so the count goes in through the last argument. The allocator also calls it for whole
        // areas, with a null block, and those are not counted.
        const auto visit = [](const mi_heap_t*, const mi_heap_area_t*, void* block, std::size_t size, void* sum) {
            *static_cast<int*>(sum) += block && size >= Long;
            return true;
        };
        mi_heap_visit_blocks(mi_heap_get_default(), true, visit, &count);
        return count;
    };
    auto& context = MySqlDataContext::Instance();
    // A promise destroyed without a value leaves an error in its future, which makes it ready.
    // That happens at the end of the test body, before the fixture waits for the database.
    std::promise<void> back;  // its end lets the database go on
    const std::shared_future<void> away = back.get_future();
    // Queues blocked writes until the context says that it takes no more. Each gives up after a
    // minute at the latest.
    while (!context.KeepsOut())
        context.Write(
            {}, [away](DbConnection&) { return away.wait_for(std::chrono::minutes(1)) == std::future_status::ready; });
    constexpr int Links = 40;
    const int before = longBlocks();
    for (int i = 0; i < Links; ++i)
        Join().Network().Send(LogInRequestMessage{"Ann_1", std::string(Long, 'x'), GameVersion, {}});
    Frames(3);
    // Each of the 40 log-ins is held with its password, so there is at least one long block for
    // every link.
    EXPECT_GE(longBlocks() - before, Links);
    for (Client& each : clients) each.Network().Stop();
    Frames(3);
    // The clients' own copies of the messages must go too, or they would be counted as the
    // server's.
    clients.clear();
    Frames(20);
    // Fewer than ten may remain of forty. The bound is not zero, since some buffers may outlive
    // their links.
    EXPECT_LT(longBlocks() - before, Links / 4);
}

TEST_F(Lobbies, WithoutAMailboxTheLogSaysSoOnce) {
    int said = 0;
    // Adds one for each line that begins this way, as true counts as 1.
    const auto log = Log::Subscribe([&](const LogMessage& line) { said += line.text.starts_with("A recovery code"); });
    // Three different links ask, so the line is said once for the server and not once for each
    // client.
    for (int i = 0; i < 3; ++i) Come().Send(RecoveryPasswordMessage{"Ann_1"});
    Frames(5);
    EXPECT_EQ(said, 1);
}

TEST_F(Lobbies, NoStateInWhichAPlayerGoesLocksTheAccount) {
    inTown = true;
    // Makes the account and its character, then leaves, so that the rounds below begin with a
    // log-in.
    Enter("Ann_1").Send(LogoutMessage{});
    for (const LobbyState state :
        {LobbyState::Login, LobbyState::CharacterSelect, LobbyState::None, LobbyState::InGame}) {
        for (const bool cut : {true, false}) {
            // The round before must have left the lobby, or its entry would have the account
            // refused.
            Until([&] { return Lobby::Current().Clients().empty(); });
            Player& ann = Come();
            const uint32_t client = Last().ClientId();
            ann.Send(LogInRequestMessage{"Ann_1", "secret", GameVersion, {}});
            ASSERT_TRUE(Until([&] {
                // Null until the server has taken the new connection in.
                const LobbyModel* entry = Lobby::Current().Find(client);
                // Loading can end within a frame.
                if (entry && (entry->State == state || entry->State == LobbyState::InGame)) return true;
                // Each answer is used for the next step and then cleared, so that a step is sent
                // once while the condition is tried every frame.
                if (ann.login) {
                    ann.Send(ConfirmLoginMessage{ann.login->loginToken.value_or("")});
                    ann.login.reset();
                }
                if (ann.characters) {  // State None until it is loaded
                    ann.Send(CharacterSelectMessage{"Ann_1"});
                    ann.characters.reset();
                }
                return false;
            })) << int(state);
            if (cut) {
                link.Cut(client);
            } else {
                ann.Send(LogoutMessage{});
                // Sent right behind the log-out: it must not bring the character back or keep the
                // account.
                ann.Send(CharacterSelectMessage{"Ann_1"});
            }
            // After a cut the client may still believe that it is connected, so its own state
            // counts only for the orderly way.
            EXPECT_TRUE(Until([&] { return IsOut(client) && !Character("Ann_1") && (cut || !ann.IsConnected()); }))
                << int(state) << cut;
            EXPECT_FALSE(Row("Ann_1")->Online) << int(state) << cut;
        }
    }
}

// Three accounts, six links at a time, and whatever a client can send in any order.
TEST_F(Lobbies, NoOrderAtAllBreaksTheLobby) {
    // Inside this test these names hide the fixture's methods LogIn and Select.
    enum { LogIn, Confirm, Select, Create, Delete, LogOut, Cut };
    // Weights in the order of the names above, 24 in all: confirming comes up 8 times in 24, a cut
    // once.
    std::discrete_distribution<int> often{5, 8, 6, 1, 1, 2, 1};
    const unsigned seed = std::random_device()();
    // Prints the seed with a failure, so the same throws can be repeated.
    SCOPED_TRACE(seed);
    std::mt19937 dice(seed);
    const std::string names[] = {"Ann_1", "Bob_1", "Carl"};
    for (const std::string& name : names) Enter(name).Send(LogoutMessage{});
    // The players can serve as keys because their list does not move them.
    std::map<Player*, uint32_t> links;
    for (int step = 0; step < 3000; ++step) {
        std::erase_if(links, [](const auto& each) { return !each.first->IsConnected(); });
        while (links.size() < 6) {
            Player* came = &Come();
            links[came] = Last().ClientId();
        }
        // The loop above has filled the map up to six, so a throw from 0 to 5 finds an entry.
        const auto& [player, client] = *std::next(links.begin(), dice() % 6);
        const std::string &name = names[dice() % 3], second = name + "b";
        // In one step of eight new characters stand in the open, where they stay for a while after
        // the link is lost.
        inTown = dice() % 8;
        int deed = often(dice);
        // Who has not been let in is cut off for these, and would never get far.
        if (deed >= Select && deed <= LogOut && !player->characters && dice() % 50) deed = LogIn;
        const bool welcome = player->login && player->login->isSuccess;
        // One who is already in asks again in one case of ten, which tries a log-in over a running
        // one.
        if (deed == LogIn && (!welcome || dice() % 10 == 0))
            player->Send(LogInRequestMessage{name, "secret", GameVersion, {}});
        if (deed == Confirm && welcome) player->Send(ConfirmLoginMessage{*player->login->loginToken});
        if (deed == Select) player->Send(CharacterSelectMessage{dice() % 2 ? name : second});
        if (deed == Create) player->Send(CharacterCreateMessage{second, ClassType::Wizard, {}});
        if (deed == Delete) player->Send(DeleteCharacteMessage{second});
        if (deed == LogOut) player->Send(LogoutMessage{});
        if (deed == Cut) {
            link.Cut(client);
            // Ends the client's side as well, so the next step sees it as gone and lets a new one
            // come.
            player->client.Network().Stop();
        }
        // Half of the steps run no frame, so several messages can reach the server together.
        if (dice() % 2) {  // the database wants its time
            Frames(1);
            usleep(1000);
        }
        // After each step, whatever was sent, an account may appear only once among the characters
        // in the world.
        std::set<int> playing;
        for (const auto& [id, object] : server.Spawned())
            if (auto* each = object->Get<TestCharacter>())
                ASSERT_TRUE(playing.insert(each->row.AccountId).second) << "two characters of one account";
    }
    for (const auto& [player, client] : links) player->client.Network().Stop();
    ASSERT_TRUE(Until([&] { return Lobby::Current().Clients().empty(); }));
    for (const std::string& name : names) {
        EXPECT_FALSE(Row(name)->Online);
        // An account that some order of messages had locked would be refused here.
        EXPECT_EQ(LogInText(Come(), name), "");
    }
}

// Each brings some things that can be sold.
TEST_F(Lobbies, AnAccountMakesTenCharactersADay) {
    Player& ann = Enter("Ann_1");
    // Ann_1 was the first, and these nine make ten. Each is deleted again, so it is not the limit
    // of five that ends the series, and deleting gives nothing back.
    for (int i = 1; i < 10; ++i) {
        const std::string name = "Ann_x" + std::to_string(i);
        AskForList(ann, CharacterCreateMessage{name, ClassType::Knight, CharacterSkinType::Male1});
        EXPECT_THAT(Names(ann), ElementsAre("Ann_1", name));
        AskForList(ann, DeleteCharacteMessage{name});
    }
    ann.created.reset();
    ann.Send(CharacterCreateMessage{"Ann_2", ClassType::Knight, CharacterSkinType::Male1});
    ASSERT_TRUE(Until([&] { return ann.created.has_value(); }));
    EXPECT_FALSE(ann.created->isSuccess);
}

// Where a crowd behind one address only holds places, it goes; somebody who types may take his time.
TEST_F(Lobbies, StrangersGoAfterAWhile) {
    Player& alone = Come();
    // 61 seconds without a word: a single stranger is still let be.
    Frames(20 * 61);
    EXPECT_EQ(alone.client.Network().State(), ClientState::Started);
    // With the first that makes 31 from one address, and after another minute most of the places
    // must be free.
    for (int i = 0; i < 30; ++i) Come();
    Frames(20 * 62);
    EXPECT_LE(server.Connections().size(), 21);
    // Ten more minutes are too long for a silent stranger even without a crowd.
    Frames(20 * 600);
    EXPECT_TRUE(server.Connections().empty());
}

TEST_F(Lobbies, ANewDayGetsStatisticsOfItsOwn) {
    auto& counted = host->GetWorld().Of<GameStatistic>();
    const int32_t yesterday = counted.dbId;
    counted.data.Feathers = 9;
    // Moves the start of the count back by 24 hours, so that it belongs to the day before.
    counted.dateCreate = UtcTicks::Now() - 24 * 60 * 60 * UtcTicks::PerSecond;
    // One second more than the interval between saves, for it is a save that begins the new day.
    Frames(20 * (GameConstants::SaveInterval + 1));
    ASSERT_TRUE(Until([&] { return counted.dbId > yesterday; }));
    EXPECT_EQ(counted.data.Feathers, 0);
    auto& context = MySqlDataContext::Instance();
    const auto row = context.Wait(context.Read(MySqlDataContext::Everything, [yesterday](DbConnection& connection) {
        return Db::SelectOne<DbGameStatistic>(
            connection, "select * from game_statistics where Id = @id", {{"id", int64_t{yesterday}}});
    }));
    // The old row keeps what was counted under it, while the new count has begun at zero.
    EXPECT_EQ(row->GetData().Feathers, 9);

    // Without an Id the count has no row. The next save has to make one and keep the 2 that are
    // already counted.
    counted.dbId = 0;
    counted.data.Feathers = 2;  // the database refused the new day's row
    Frames(20 * (GameConstants::SaveInterval + 1));
    EXPECT_TRUE(Until([&] { return counted.dbId > yesterday; }));
    EXPECT_EQ(counted.data.Feathers, 2);
}

TEST_F(Lobbies, TheTimedShutdownTellsAndSavesEverybody) {
    // The pointers stay valid only while the characters are in the world; after the shutdown only
    // the rows are read.
    TestCharacter* ann = &Select(Enter("Ann_1"), "Ann_1");
    TestCharacter* bob = &Select(Enter("Bob_1"), "Bob_1");
    ann->row.Level = 5;
    bob->row.Level = 6;
    auto& rates = host->GetWorld().Of<Rates>();
    rates.SetExperience(3);
    rates.SetDrop(2);
    host->GetWorld().Of<GameStatistic>().data.Feathers = 9;
    GlobalEventController::Instance()->ServerAddXpBonusLength(1000);
    // The running bonus doubles the rate: 3 becomes 6.
    EXPECT_EQ(rates.Experience(), 6);
    EXPECT_TRUE(host->TurnOffServer(1));
    EXPECT_FALSE(host->TurnOffServer(5)) << "the first one counts";
    // 58 of the 60 seconds have passed, so the last number told is 2.
    Frames(20 * 58);
    EXPECT_THAT(bob->turnOff, ElementsAre(60, 30, 15, 5, 4, 3, 2));
    EXPECT_TRUE(Until([&] { return host->HasEnded(); }));
    EXPECT_FALSE(host->HasFailed());
    EXPECT_EQ(Row("Ann_1")->Level, 5);
    EXPECT_EQ(Row("Bob_1")->Level, 6);
    EXPECT_FALSE(Row("Bob_1")->Online);
    // The second server uses the same context object, so the first one's work on it has to end
    // here.
    MySqlDataContext::Instance().Stop();

    // The next start takes up what was left.
    World next(World::Role::Server, 2);
    const World::Use use(next);
    ServerSettings::Initialize(folder.path / "settings.json");
    ServerController& again = MakeServerScene(next, [](World&) {}, {});
    NetworkServer& server = NetworkServer::Of(next);
    // Only this server gets frames, at most 100 while it loads.
    for (int i = 0; i < 100 && again.IsLoading; ++i) server.Frame();
    EXPECT_EQ(next.Of<Rates>().Experience(), 6);
    EXPECT_EQ(next.Of<Rates>().Drop(), 2);
    EXPECT_EQ(next.Of<GameStatistic>().data.Feathers, 9);
    // A thousand seconds of bonus less the minute of the shutdown leave 940; five are allowed for
    // the rest.
    EXPECT_NEAR(GlobalEventController::Instance()->XpBonusEnd(), 940, 5);
    MySqlDataContext::Instance().Finish();
    // The remaining time must be in the table again right after the start, not only in memory.
    EXPECT_NEAR(MySqlDataContext::Instance().Wait(DbServerDataRepository::GetLast())->XpBoostTime, 940, 5)
        << "a crash now would take it from all";
}

TEST_F(Lobbies, AForgottenPasswordComesBackByMail) {
    MailServer mail;
    // Set after the server has started, so the mail settings are looked up when a letter is sent.
    ServerSettings::Instance()->Settings.Mail = mail.Config();
    Player& ann = SignUp("Ann_1");
    const auto change = [&](int code, const std::string& password, const std::string& who = "Ann_1@example.org") {
        ann.recovered.reset();
        ann.Send(ChangePasswordMessage{code, who, password});
        Until([&] { return ann.recovered.has_value(); });
        return ann.recovered->isSuccess;
    };
    // An account without a code must not accept 0 as if it were one.
    EXPECT_FALSE(change(0, "123456"));  // none was asked for
    // The unknown name brings no letter, and the second request for Ann_1 comes within the minute,
    // so a single letter is expected.
    ann.Send(RecoveryPasswordMessage{"Nobody"});
    ann.Send(RecoveryPasswordMessage{"Ann_1"});
    ann.Send(RecoveryPasswordMessage{"Ann_1"});
    Frames(3);
    Until([&] { return !mail.Quiet(0); });
    const auto letter = mail.Next();
    EXPECT_THAT(letter.to, ElementsAre("Ann_1@example.org"));
    EXPECT_THAT(letter.text, AllOf(HasSubstr("Subject: Password recovery code"), HasSubstr("<h1>Hello Ann_1,</h1>")));
    // The code follows the first <b>, which is three characters long, and stoi stops at the first
    // character that is no digit.
    const int code = std::stoi(letter.text.substr(letter.text.find("<b>") + 3));
    EXPECT_THAT(code, AllOf(Ge(10000), Le(99998)));
    EXPECT_TRUE(mail.Quiet(100));  // one a minute

    EXPECT_FALSE(change(code, "short"));
    // Picks a number that cannot be the right one. Neither this guess nor the short password
    // before it uses the code up.
    EXPECT_FALSE(change(code == 10000 ? 10001 : 10000, "newsecret"));
    EXPECT_TRUE(change(code, "newsecret "));  // a phone's keyboard adds that blank
    // The code has done its work and does not serve a second time.
    EXPECT_FALSE(change(code, "another"));
    // LogInText sends the old password when none is given.
    EXPECT_EQ(LogInText(ann, "Ann_1"), "Invalid account");
    EXPECT_EQ(LogInText(ann, " Ann_1", "newsecret"), "");

    SignUp("Bob_1");
    Sql("update accounts set RecoveryPasswordCode = 55555 where Login = 'Bob_1'");
    // Takes the mail settings out and leaves none, so the right code is tried on a server that
    // cannot send any; they are put back below.
    const auto settings = std::exchange(ServerSettings::Instance()->Settings.Mail, {});
    EXPECT_FALSE(change(55555, "123456", "Bob_1")) << "nobody can have got a code without mail";
    ServerSettings::Instance()->Settings.Mail = settings;

    // Guesses wear a code out for good, whatever the server's next run would count.
    for (int i = 0; i < 5; ++i) EXPECT_FALSE(change(i, "123456", "Bob_1"));
    EXPECT_FALSE(change(55555, "123456", "Bob_1"));
    auto& context = MySqlDataContext::Instance();
    EXPECT_FALSE(
        context.Wait(DbAccountRepository::GetResetPasswordDataByLoginOrEmailAsync("Bob_1"))->RecoveryPasswordCode);
}

// Guesses over many links at the same moment count one by one, and what was refused unread costs nothing.
TEST_F(Lobbies, AnAddressThatGuessesWaits) {
    SignUp("Ann_1");
    std::vector<Player*> guessers;
    for (int i = 0; i < 60; ++i) guessers.push_back(&Come());
    // No frame runs in between, so the guesses are under way together and none has seen the
    // others' result.
    for (Player* each : guessers) each->Send(LogInRequestMessage{"Ann_1", "wrong1", GameVersion, {}});
    ASSERT_TRUE(
        Until([&] { return std::ranges::all_of(guessers, [](Player* each) { return each->login.has_value(); }); }));
    // The password is right this time, but the address has guessed too often at this account, and
    // the text does not say so.
    EXPECT_EQ(LogInText(*guessers[0], "Ann_1"), "Invalid account");
    SignUp("Bob_1");
    EXPECT_EQ(LogInText(*guessers[1], "Bob_1"), "") << "a neighbour behind the same address";
    // After 16 seconds the same link gets in with the right password.
    Frames(20 * 16);
    EXPECT_EQ(LogInText(*guessers[0], "Ann_1"), "");
}
