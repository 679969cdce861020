/*
 * Lets simulated clients found, join and run guilds against a test database and checks that the
 * stored rows, the server's live guilds and the clients' copies tell the same. Enlist must write
 * the character rows first, since building a GuildWorld loads one of them for each person. From
 * then on requests go through Ask, which calls the commands on a client's own copy, and Play or
 * Settle lets the world run before a result is read. Two tests take random steps, one of them in a
 * forked server that gets killed; the other two follow fixed scripts.
 */
#include "persistence/repositories/Guilds.h"
#include "foundation/UtcTicks.h"
#include "growth/PlayerExperience.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include "view/GuildInvitation.h"
#include <csignal>
#include <gmock/gmock.h>
#include <sys/wait.h>

using namespace testing;
using enum GameGuildRank;

namespace {
constexpr int People = 12, Coins = 60000;
std::string NameOf(int number) { return fmt::format("Member{}", number); }

// Some people, each with a client, who may found guilds.
struct GuildWorld : CharacterWorld {
    // client and link are set once for a person; player is null while that person is out of the
    // game, so it must be checked before use.
    struct Person {
        Client* client;
        Connection* link;
        Player* player;
    };

    // The database context must be initialized before the loop, because Enter waits on it. count
    // must not exceed the number of enlisted rows, as Enter dereferences what it finds.
    explicit GuildWorld(const DatabaseSettings& database, int count = People) {
        const World::Use use(world);
        MySqlDataContext::Initialize(database);
        world.Create("Guilds", [&](Object& object) { guilds = &object.Add<GuildSystem>(); });
        for (int i = 0; i < count; ++i) {
            Client& client = Join();
            people.push_back({&client, &Last(), nullptr});
            Enter(i);
        }
        Play(3);
    }
    static void Enlist(int count = People) {
        for (int i = 0; i < count; ++i) {
            DbCharacter row;
            row.Name = NameOf(i);
            row.AccountId = i + 1;
            row.Level = 30;
            row.Hp = 50;
            row.Coins = Coins;
            row.Map = MapType::Loren;
            MySqlDataContext::Instance().Wait(DbCharacterRepository::CreateWithReturn(row));
        }
    }
    // Loads a person from the stored row, also after Leave, so whatever Leave did not save would
    // be missing here. Member3 belongs to account 4, the same number that Enlist wrote.
    void Enter(int number) {
        const World::Use use(world);
        DbAccount account;
        account.Id = number + 1;
        people[static_cast<std::size_t>(number)].player =
            &Load(*context().Wait(DbCharacterRepository::GetCharacterSelectByName(NameOf(number), account.Id)),
                people[static_cast<std::size_t>(number)].link, account);
    }
    void Leave(int number) {
        const World::Use use(world);
        Player*& player = people[static_cast<std::size_t>(number)].player;
        // With requests still open nothing happens: the person stays in the game, and callers must
        // not take the departure for granted.
        if (player->HasRequests()) return;
        player->ServerSavePlayerState(false);
        server.RemoveOwnership(player->Owner());  // what its client still asks for comes too late
        std::exchange(player, nullptr)->Owner().Destroy();
        Play(1);
    }
    MySqlDataContext& context() { return MySqlDataContext::Instance(); }
    // What a client asks for, through its link.
    void Ask(int number, const std::function<void(PlayerGuild&)>& what) {
        // The request is made in the client's world on the client's copy, not on the server's
        // object, so it takes the way of a real command. Someone who is out, or whose client has
        // no copy, asks for nothing, and no error tells the caller.
        Person& person = people[static_cast<std::size_t>(number)];
        const World::Use there(person.client->world);
        PlayerGuild* copy = person.player ? person.client->Copy<PlayerGuild>(person.player->Guild()) : nullptr;
        if (copy) what(*copy);
    }
    void Found(int number, const std::string& name) {
        Ask(number, [&](PlayerGuild& guild) { guild.CmdCreateGuild(name, uint8_t{3}, Color{1, 0.5f, 0, 1}); });
        Settle();
    }
    // number is the one who is invited and into the one who invites. Both must be in the game, as
    // their players are dereferenced here, and the ticks in between let the invitation arrive
    // before it is accepted.
    void Bring(int number, int into) {
        Ask(into, [&](PlayerGuild& guild) {
            guild.CmdSendGuildInvitation(people[static_cast<std::size_t>(number)].player->ObjectId());
        });
        Play(3);
        Ask(number, [&](PlayerGuild& guild) {
            guild.CmdAcceptGuildInvitation(people[static_cast<std::size_t>(into)].player->Guild()._guildName.Get());
        });
        Play(3);
    }
    GameGuild& GuildOf(int number) { return *guilds->GuildOf(NameOf(number)); }

    // Anybody asks for anything, allowed or not.
    void Step(bool mayDissolve) {
        // The upper end is excluded, as the draws serve as indices: what runs from 0 to 39.
        // Promoting gets 5 of these numbers, while kicking, leaving and dissolving get one each,
        // so guilds can grow.
        const int one = Random::Range(0, People), other = Random::Range(0, People), what = Random::Range(0, 40);
        const std::string name = NameOf(other), guildName = fmt::format("Guild{}", Random::Range(0, 5));
        if (!people[static_cast<std::size_t>(one)].player) return Enter(one);
        if (what == 0) return Leave(one);
        Ask(one, [&](PlayerGuild& guild) {
            // The cases build on each other. An invitation to someone who is out, with what from 4
            // to 11, falls through to accepting whatever invitation the client holds, and 31
            // becomes a deposit when mayDissolve is false. Deposits run from -100 to 1999, so some
            // are invalid.
            if (what < 4) guild.CmdCreateGuild(guildName, static_cast<uint8_t>(what), Color{});
            else if (what < 12 && people[static_cast<std::size_t>(other)].player)
                guild.CmdSendGuildInvitation(people[static_cast<std::size_t>(other)].player->ObjectId());
            else if (what < 19) guild.CmdAcceptGuildInvitation(guild.GetWorld().Of<GuildInvitation>().guildName);
            else if (what == 19) guild.CmdAcceptGuildInvitation(guildName);
            else if (what < 25) guild.CmdPromote(name);
            else if (what < 27) guild.CmdDemote(name);
            else if (what < 29) guild.CmdSetLeader(name);
            else if (what == 29) guild.CmdKick(name);
            else if (what == 30) guild.CmdLeave();
            else if (what == 31 && mayDissolve) guild.CmdTerminate();
            else if (what == 32) guild.CmdSetNotice(name);
            else guild.CmdDepositCoins(Random::Range(-100, 2000));
        });
        // Two times out of three no tick follows, so requests of several people can meet in the
        // same tick.
        if (Random::Range(0, 3) == 0) Play(1);
    }

    GuildSystem* guilds = nullptr;
    std::vector<Person> people;
};

// What is wrong in the tables; "" for nothing.
std::string Wrong(const std::vector<StoredGuild>& guilds) {
    std::set<std::string> seen;
    for (const StoredGuild& guild : guilds) {
        std::map<GameGuildRank, int> ranks;
        for (const GameGuildMember& each : *guild.Members) {
            ++ranks[each.rank];
            if (!seen.insert(each.name).second) return each.name + " is in two guilds";
        }
        // Reading ranks[Master] adds a 0 where nobody has the rank, so a guild without a Master,
        // even an empty one, is reported too.
        if (ranks[Master] != 1)
            return fmt::format("{} has {} masters of {} members", guild.Row.Name, ranks[Master], guild.Members->size());
        if (ranks[Vice] > 1 || ranks[WarMaster] > 1 || ranks[Recruiter] > 1)
            return guild.Row.Name + ": two of one rank";
        if (static_cast<int>(guild.Members->size()) > GuildHelper::MaxMembers(guild.Row.Level))
            return guild.Row.Name + " is too full";
    }
    return "";
}
// coalesce is there because the sum over no rows is null. 10000 for each guild stands for the
// price of founding it. If one of 12 people founds a guild and deposits 500, characters hold
// 709500 and the guild 500, and with the 10000 that makes 720000 again. A guild whose row is
// deleted drops out of the sum, so this suits steps that dissolve nothing.
int64_t AllCoins(DbConnection& connection) {
    const auto sum = [&](const char* sql) { return Db::FromValue<int64_t>(connection.Run(sql).rows[0][0]); };
    return sum("select cast(coalesce(sum(Coins), 0) as signed) from characters") +
           sum("select cast(coalesce(sum(Coins), 0) + 10000 * count(*) as signed) from guilds");
}

struct Guilds : Test {
    static void SetUpTestSuite() { ScriptableItem::InitCache(); }
    void Enlist(int count = People) {
        World world(World::Role::Server, 1);
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        GuildWorld::Enlist(count);
        MySqlDataContext::Instance().Finish();
    }
    TestDatabase database;
};
}

// Plays at least 25 rounds of 120 random steps and goes on, up to 100 rounds, while no guild has
// had more than 4 members. Otherwise a run of tiny guilds could pass and prove little.
TEST_F(Guilds, WhateverPeopleAskForAllSidesAgree) {
    Enlist();
    GuildWorld game(database.settings);
    std::size_t most = 0;
    for (int round = 0; round < 25 || (most <= 4 && round < 100); ++round) {
        {
            const World::Use use(game.world);
            Random::Seed(static_cast<uint64_t>(round));
        }
        for (int i = 0; i < 120; ++i) game.Step(true);
        // The sides agree only once nothing is on its way, so the comparison has to wait for this.
        game.Settle();
        const World::Use use(game.world);
        const std::vector<StoredGuild> stored = game.context().Wait(DbGuildRepository::GetAll());
        ASSERT_EQ(Wrong(stored), "") << "round " << round;
        // Counts the members of the live guilds and then takes away one for each person whom
        // GuildOf finds in a guild. Guilds of 5 and 3 give 8, and eight people bring it back to 0.
        // Taking away too many wraps the unsigned value round, which is not 0 either.
        std::size_t members = 0;
        for (const StoredGuild& each : stored) {
            GameGuild* live = game.guilds->Find(each.Row.Id);
            ASSERT_TRUE(live && live->members.size() == each.Members->size() && live->coins == each.Row.Coins)
                << "round " << round << ", " << each.Row.Name << ": " << each.Members->size() << " members and "
                << each.Row.Coins << " coins are stored"
                << (live ? fmt::format(", {} and {} are there", live->members.size(), live->coins) : "");
            for (const GameGuildMember& member : *each.Members) {  // the live ones change places with their ranks
                const GameGuildMember* his = live->GetMember(member.name);
                EXPECT_TRUE(his && his->rank == member.rank) << member.name;
            }
            members += live->members.size();
            most = std::max(most, live->members.size());
        }
        for (int i = 0; i < People; ++i) {
            const auto& person = game.people[static_cast<std::size_t>(i)];
            const GameGuild* guild = game.guilds->GuildOf(NameOf(i));
            members -= guild != nullptr;
            if (!person.player) continue;
            const PlayerGuild* seen = person.client->Copy<PlayerGuild>(person.player->Guild());
            ASSERT_TRUE(seen);
            EXPECT_EQ(seen->_guildName.Get(), guild ? guild->name : "") << NameOf(i);
            EXPECT_EQ(seen->_coins.Get(), guild ? guild->coins : 0);
            EXPECT_EQ(seen->_members.All(), guild ? guild->members : std::vector<GameGuildMember>());
            if (guild)
                EXPECT_EQ(seen->_rank.Get(),
                    guild
                        ->members[static_cast<std::size_t>(
                            std::ranges::find(guild->members, NameOf(i), &GameGuildMember::name) -
                            guild->members.begin())]
                        .rank);
        }
        EXPECT_EQ(members, 0u) << "somebody is in a guild that nobody knows";
    }
    EXPECT_GT(most, 4u) << "or nothing has happened";
}

// Forks a server onto the same database eight times and kills it in the middle of its work. The
// tables carry over from life to life, so later servers begin with the guilds that an earlier one
// left.
TEST_F(Guilds, WheneverTheServerDiesNobodysCoinsOrRanksAreLost) {
    Enlist();
    std::size_t founded = 0;
    for (int life = 0; life < 8; ++life) {
        const pid_t child = fork();
        if (child == 0) {
            // The child makes its world and database context after the fork, because threads of
            // the parent other than the calling one do not exist in it.
            Guarded("life", [&] {
                GuildWorld game(database.settings);
                {
                    const World::Use use(game.world);
                    Random::Seed(static_cast<uint64_t>(life));
                }
                for (;;) game.Step(false);
            });
            // Should the child get this far, _exit ends it without running the parent's exit
            // handlers or going on with the tests.
            _exit(1);
        }
        // From 0.7 seconds in life 0 to 1.33 in life 7, so that the kill strikes at different
        // points.
        usleep(static_cast<useconds_t>(700'000 + 90'000 * life));
        EXPECT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "it has ended by itself";
        // SIGKILL cannot be caught, so no destructor saves anything. The waitpid after it makes
        // sure that the process is gone before the tables are read.
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        // This connection leaves itself out of the count, so 0 means that the killed process's
        // sessions have ended in the database too and can no longer change the tables.
        DbConnection connection(database.settings);
        // What the server had sent already is still carried out.
        while (Db::FromValue<int>(connection
                                      .Run("select count(*) from information_schema.processlist where db = database() "
                                           "and id <> connection_id()")
                                      .rows[0][0]) > 0) {
            usleep(1000);
        }
        World world(World::Role::Server, 1);
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        const std::vector<StoredGuild> stored = MySqlDataContext::Instance().Wait(DbGuildRepository::GetAll());
        EXPECT_EQ(Wrong(stored), "") << "life " << life;
        EXPECT_EQ(AllCoins(connection), People * Coins) << "life " << life;
        founded = stored.size();
    }
    EXPECT_GT(founded, 0u);
}

TEST_F(Guilds, RanksHaveTheirRights) {
    Enlist(5);
    GuildWorld game(database.settings, 5);
    game.Found(0, "no");
    game.Found(0, "Bad name");
    EXPECT_FALSE(game.guilds->GuildOf(NameOf(0)));
    game.Found(0, "Wolves");
    game.Found(1, "wolves");
    EXPECT_TRUE(game.people[0].player->Coins() == Coins - 10000 && game.people[1].player->Coins() == Coins)
        << "only who founds one pays";
    EXPECT_EQ(game.GuildOf(0).icon, (GameGuildIcon{3, 100, 50, 0}));
    for (int i = 1; i < 5; ++i) game.Bring(i, 0);
    ASSERT_EQ(game.GuildOf(0).members.size(), 5u);
    // One digit for each person in the order of their numbers, 4 for the Master down to 0, and a
    // dash for somebody without a guild.
    const auto ranks = [&] {
        std::string all;
        for (int i = 0; i < 5; ++i)
            all += game.guilds->GuildOf(NameOf(i))
                       ? std::to_string(static_cast<int>(game.GuildOf(i).GetMember(NameOf(i))->rank))
                       : "-";
        return all;
    };
    const auto ask = [&](int who, auto call, int whom) {
        game.Ask(who, [&](PlayerGuild& guild) { call(guild, NameOf(whom)); });
        game.Play(2);
    };
    const auto promote = [](PlayerGuild& guild, const std::string& name) { guild.CmdPromote(name); };
    const auto demote = [](PlayerGuild& guild, const std::string& name) { guild.CmdDemote(name); };
    const auto kick = [](PlayerGuild& guild, const std::string& name) { guild.CmdKick(name); };
    const auto lead = [](PlayerGuild& guild, const std::string& name) { guild.CmdSetLeader(name); };
    for (int i = 0; i < 5; ++i) ask(0, promote, 1);  // no higher than the second
    // Member1 with 3 raises Member2 no further than 2, one below himself, however often he asks.
    // The last three calls before the check are refused, because the caller's rank does not
    // suffice.
    for (int i = 0; i < 5; ++i) ask(1, promote, 2);
    ask(1, promote, 3);
    ask(3, promote, 4);
    ask(4, kick, 3);
    ask(3, kick, 2);
    EXPECT_EQ(ranks(), "43210");
    ask(0, promote, 2);
    EXPECT_EQ(ranks(), "42310") << "a higher rank changes hands";
    ask(2, demote, 3);
    EXPECT_EQ(ranks(), "42300") << "and nobody rises instead";
    // Member1 has only rank 2 and is refused; Member2 with 3 changes places with the Master, which
    // turns "42300" into "32400".
    ask(0, lead, 1);
    ask(0, lead, 2);
    EXPECT_EQ(ranks(), "32400");
    ask(1, kick, 3);
    ask(1, kick, 0);
    EXPECT_EQ(ranks(), "324-0");
    game.Ask(2, [](PlayerGuild& guild) {
        guild.CmdLeave();
        guild.CmdTerminate();
    });
    game.Play(2);
    EXPECT_EQ(ranks(), "324-0") << "a Master stays";
    EXPECT_FALSE(game.people[0].player->CanAttackEntity(game.people[1].player));
    EXPECT_TRUE(game.people[0].player->IsFriend(*game.people[1].player) &&
                !game.people[0].player->IsFriend(*game.people[3].player));
}

TEST_F(Guilds, BlessingsAndContractsPay) {
    Enlist(2);
    GuildWorld game(database.settings, 2);
    game.Found(0, "Wolves");
    game.Bring(1, 0);
    GameGuild& guild = game.GuildOf(0);
    Player& player = *game.people[0].player;
    const auto bless = [&](int who, int type, int level) {
        game.Ask(who, [&](PlayerGuild& own) {
            own.CmdActivateBlessing(static_cast<BlessingType>(type), static_cast<uint8_t>(level));
        });
        game.Play(2);
    };
    const auto add = [&](int64_t experience) {
        const World::Use use(game.world);
        game.guilds->AddExperience(guild, experience);
    };
    // After founding he has 50000. The negative deposit is refused, the first 40000 leaves him
    // 10000, and the second is more than he has.
    game.Ask(0, [](PlayerGuild& own) {
        own.CmdDepositCoins(-5);
        own.CmdDepositCoins(40000);
        own.CmdDepositCoins(40000);
    });
    game.Settle();
    EXPECT_TRUE(guild.coins == 40000 && player.Coins() == 10000);
    bless(1, 0, 1);
    bless(0, 0, 0);
    bless(0, 1, 1);
    bless(0, 2, 1);
    bless(0, -1, 1);
    bless(0, 0, 2);
    EXPECT_EQ(guild.coins, 40000) << "a plain member, no such level, too early, no such kind";
    // The blessing costs 25000, from 40000 to 15000, and its 2 percent turn 1000 experience into
    // 1020 below.
    bless(0, 0, 1);
    bless(0, 0, 1);
    EXPECT_EQ(guild.coins, 15000) << "a second tap pays nothing";
    EXPECT_FLOAT_EQ(player.Guild().GetExperienceBonus(), 0.02f);
    player.Experience().Add(1000, true);
    const int64_t before = player.Experience().Experience();
    player.Experience().Add(1000, true);
    EXPECT_EQ(player.Experience().Experience() - before, 1020);
    guild.blessings[BlessingType::EXP].ticksEnd = UtcTicks::Now();

    add(1400);
    EXPECT_TRUE(guild.level == 1 && guild.experience == 1400) << "just enough is not enough";
    // A call raises the guild by one level at most and the rest is lost: two of them lead from
    // level 1 to 3 with experience 0.
    add(10'000'000);
    add(10'000'000);
    EXPECT_TRUE(guild.level == 3 && guild.experience == 0 && guild.contractPoints == 1);
    add(10'000'000);
    add(10'000'000);
    game.Play(2);
    EXPECT_FLOAT_EQ(player.Guild().GetExperienceBonus(), 0.01f);
    EXPECT_FLOAT_EQ(player.GetCoinsBonus(), 0.01f);
    game.Ask(1, [](PlayerGuild& own) { own.CmdCheckAvailableContracts(); });
    game.Play(2);
    EXPECT_TRUE(guild.avaiableContracts.empty());
    game.Ask(0, [](PlayerGuild& own) {
        own.CmdCheckAvailableContracts();
        own.CmdSelectGuildContract(uint8_t{2});
        own.CmdSelectGuildContract(uint8_t{3});
    });
    game.Play(3);
    ASSERT_TRUE(guild.avaiableContracts.size() == 6 && guild.contracts.size() == 1 && guild.contractPoints == 0);
    EXPECT_TRUE(game.people[1].client->Copy<PlayerGuild>(game.people[1].player->Guild())->_availableContracts.empty())
        << "offers are for who leads";
    guild.contractPoints = 1;
    game.Ask(0, [](PlayerGuild& own) { own.CmdSelectGuildContract(uint8_t{2}); });
    game.Play(3);
    EXPECT_TRUE(guild.contracts.size() == 2 && guild.contractPoints == 0) << "once more, for another point";

    // A device whose clock is ahead asks too early, and is told how long it still takes.
    std::vector<std::string> told;
    Tracked ears;
    game.people[0].client->world.Of<GameMessageUIController>().OnNotice.Listen(
        &ears, [&](const auto& notice) { told.push_back(notice.text); });
    game.Ask(0, [](PlayerGuild& own) { own.CmdRefreshContracts(); });
    guild.blessings[BlessingType::EXP].ticksEnd = UtcTicks::Now() + int64_t{12 * 3600} * UtcTicks::PerSecond;
    bless(0, 0, 1);
    EXPECT_THAT(told,
        ElementsAre(StartsWith("New contracts come in 00:59:"), StartsWith("That blessing still runs for 11:59:")));

    // The first contract lacks two kills. The Points contract adds up the levels 2, 7 and 6 to 15;
    // the last kill, of level 3, completes the first contract and is not counted again. Completion
    // pays 1000 experience and 2000 coins.
    guild.contracts = {
        {ContractQuestType::LevelRangeKill, TierType::I, 0, 1500, 3, 0, 1498},
        {ContractQuestType::Points, TierType::I, 0, 15000, 0, 0, 0},
    };
    const World::Use use(game.world);
    for (const int level : {2, 7, 6, 3}) game.guilds->UpdateContracts(guild, level);
    EXPECT_TRUE(guild.contracts.size() == 1 && guild.contracts[0].progress == 15)
        << "the one that is done keeps its last kill to itself";
    EXPECT_TRUE(guild.experience == 1000 && guild.coins == 15000 + 2000);
}
