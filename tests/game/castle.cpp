/*
 * Plays whole castle sieges with a server, four clients and a real database, from the first notice
 * to the peace afterwards. A test builds a world on the fixture's database, sends commands from a
 * client's copy of a player or moves and strikes on the server, and lets time pass before it looks
 * at the result. Building a second world on the same database stands for a restart, so whatever it
 * knows of the first has been stored. The hour of the day comes from a replaceable clock, while
 * claims and waits run on the time of the world. What is checked is who may fight, claim, build,
 * travel and store, and that guilds and castle agree on the owner.
 */
#include "engine/space/Space.h"
#include "foundation/StableHash.h"
#include "persistence/repositories/Guilds.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "support/Characters.h"
#include "support/QuietCastle.h"
#include "support/TestDatabase.h"
#include "view/ChatUIController.h"
#include "view/GameMessageUIController.h"
#include "view/WorldView.h"
#include "world/castle/CastleAreas.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/castle/CastleObjectEntityProvider.h"
#include "world/castle/PlayerCastleStorage.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

using namespace testing;
using enum CastleObjectType;
using enum CastlePart;

namespace {
// Ann leads the Wolves, Bob is one of them; Cid leads the Ravens; Dan has no guild.
const std::vector<std::string> Names{"Ann", "Bob", "Cid", "Dan"};
constexpr int64_t Treasury = 50'000'000;

// One run of the server with all four people logged in. It may be destroyed and built again on the
// same database within a test, and the people then come back from their stored rows.
struct CastleWorld : CharacterWorld {
    struct Person {
        Client& client;
        Connection* link;
        // Null before Enter and after Leave. Entering again makes a new object, so a reference
        // taken before must not be used afterwards.
        Player* player;
    };

    // The order counts: the database is opened before anything that loads from it, and the maps
    // and the guilds are there before the castle opens. The people log in last, into a world that
    // is complete.
    explicit CastleWorld(const DatabaseSettings& database) {
        const World::Use use(world);
        MySqlDataContext::Initialize(database);
        world.Of<Maps>().Open(world);
        world.Create("Guilds", [&](Object& object) { guilds = &object.Add<GuildSystem>(); });
        OpenQuietCastle(world);
        castle = CastleController::Instance();
        for (const std::string& name : Names) {
            Client& client = Join();
            {
                // Each client has a world of its own, which must be the current one while its maps
                // are opened. The braces give the server's world back before the player is loaded.
                const World::Use there(client.world);
                client.world.Of<Maps>().Open(client.world);
            }
            people.try_emplace(name, client, &Last(), nullptr);
            // Keeps a reference into the map of notices, which stays good because adding names to
            // a std::map does not move the entries it has.
            client.world.Of<GameMessageUIController>().OnNotice.Listen(
                &_ears, [&heard = heard[name]](const auto& notice) { heard.push_back(notice.text); });
            Enter(name);
        }
        Frames(5);
    }
    void Enter(const std::string& name) {
        const World::Use use(world);
        DbAccount account;
        // The place in the list of names plus one, the same rule by which the fixture stores the
        // characters: Ann is 1 and Dan is 4.
        account.Id = static_cast<int32_t>(std::ranges::find(Names, name) - Names.begin()) + 1;
        Person& person = people.at(name);
        person.player = &Load(
            *context().Wait(DbCharacterRepository::GetCharacterSelectByName(name, account.Id)), person.link, account);
    }
    void Leave(const std::string& name) {
        const World::Use use(world);
        Player*& player = people.at(name).player;
        // Waits for the save to finish before the player is destroyed, so that a later Enter finds
        // the newest state. The exchange leaves null behind instead of a dangling pointer.
        context().Wait(player->ServerSavePlayerState(false));
        std::exchange(player, nullptr)->Owner().Destroy();
    }
    // The player closes the game and comes back later, with the same client.
    void GoAway(const std::string& name) {
        Leave(name);
        people.at(name).client.Network().Stop();
        Frames(2);
    }
    void ComeBack(const std::string& name) {
        Person& person = people.at(name);
        person.client.Network().Connect(link.Client());
        Frames(2);
        // The old connection ended with GoAway. The two frames let the server take up the new one,
        // which is then the last in its list, and the player has to be loaded on that.
        person.link = &Last();
        Enter(name);
        Wait(0.5f);
    }
    Player& operator[](const std::string& name) { return *people.at(name).player; }
    MySqlDataContext& context() { return MySqlDataContext::Instance(); }
    // Turns seconds into whole ticks and drops the rest, so 0.2 seconds are 4 ticks.
    void Wait(float seconds) { Play(static_cast<int>(seconds / TickLength)); }
    // Does what a button would do: the action runs on the client's own copy of the component, with
    // the client's world current. The 0.2 seconds afterwards let the command reach the server and
    // its results come back. The person must be logged in.
    template <class T> void Ask(const std::string& name, const std::function<void(T&)>& what) {
        Person& person = people.at(name);
        {
            const World::Use there(person.client.world);
            what(*person.client.Network().Find(person.player->ObjectId())->template Get<T>());
        }
        Wait(0.2f);
    }
    void Go(const std::string& name, Vector2 to) {
        const World::Use use(world);
        (*this)[name].ServerInnerWarp(to);
    }
    // The first living object of this kind and part, or null when it is broken or was never put
    // up. A reference to it must not be used once the object has been broken.
    CastleObjectEntity* Find(CastleObjectType kind, CastlePart part) {
        for (const auto& [id, object] : server.Spawned())
            if (auto* found = object->Get<CastleObjectEntity>();
                found && !object->Owner().IsDestroyed() && found->Kind() == kind && found->Part() == part) {
                return found;
            }
        return nullptr;
    }
    int Count(CastleObjectType kind) {
        return static_cast<int>(std::ranges::count_if(server.Spawned(), [=](const auto& each) {
            auto* found = each.second->template Get<CastleObjectEntity>();
            return found && !each.second->Owner().IsDestroyed() && found->Kind() == kind;
        }));
    }
    void Break(CastleObjectType kind, CastlePart part) {
        const World::Use use(world);
        // Deals exactly the health that is left, in Ann's name and wherever she stands, without
        // asking whether she could attack it. The assertion leaves this helper but not the test
        // that called it.
        CastleObjectEntity* object = Find(kind, part);
        ASSERT_TRUE(object) << NameOf(kind) << " of " << NameOf(part);
        object->ServerDoDamage(&(*this)["Ann"], FloatingValueType::Normal, object->Hp());
        Wait(0.1f);
    }
    void OpenTheThrone() {
        // The shortest way in: one gate and the middle room. In each of them the guardian goes
        // first, as it would in a real fight, because a door cannot be attacked while its guardian
        // stands.
        for (const CastlePart part : {LeftGate, MiddleRoom}) {
            Break(Gargoyle, part);
            Break(Door, part);
        }
    }
    void Begin() {
        const World::Use use(world);
        castle->StartCastleFight();
    }
    const CastlePlacement& Place() { return world.Of<Maps>().Find(MapType::Castle)->castles[0]; }
    std::string Owner() {
        // An empty name stands both for a castle without an owner and for an owner whose guild
        // cannot be found.
        const GameGuild* owner = guilds->CastleOwnerId ? guilds->Find(*guilds->CastleOwnerId) : nullptr;
        return owner ? owner->name : "";
    }

    GuildSystem* guilds = nullptr;
    CastleController* castle = nullptr;
    std::map<std::string, Person> people;
    std::map<std::string, std::vector<std::string>> heard;

private:
    Tracked _ears;
};

struct Castle : Test {
    static void SetUpTestSuite() { ScriptableItem::InitCache(); }
    // Fills the database through a server world that lasts only for this constructor. All writes
    // are waited for and finished before it goes, since the worlds of the tests read the rows as
    // soon as they start.
    Castle() {
        World world(World::Role::Server, 1);
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        auto& context = MySqlDataContext::Instance();
        for (const std::string& name : Names) {
            DbCharacter row;
            row.Name = name;
            // The loop goes over references into the list itself, so the difference of the
            // addresses is the index. A copy of the name here would break this.
            row.AccountId = static_cast<int32_t>(&name - Names.data()) + 1;
            row.Level = 100;
            row.Hp = 500;
            row.Coins = 1'000'000;
            row.Map = MapType::Loren;
            row.X = 130;
            row.Y = 115;
            context.Wait(DbCharacterRepository::CreateWithReturn(row));
        }
        context.Wait(context.Write({}, [](DbConnection& connection) {
            for (const auto& [name, members] :
                std::map<std::string, std::vector<std::string>>{{"Ravens", {"Cid"}}, {"Wolves", {"Ann", "Bob"}}}) {
                StoredGuild guild;
                guild.Row.Name = name;
                guild.Row.Level = 1;
                guild.Row.Coins = Treasury;
                guild.Row.IconData.Write(DbGuildIcon());
                // The guild needs its number before its members can be written, and that number
                // comes from the insert. The first name of each list becomes the master.
                guild.Row.Id = DbGuildRepository::CreateWithMaster(connection, guild.Row, members[0]);
                guild.Members.emplace();
                for (const std::string& each : members)
                    guild.Members->push_back(
                        {.name = each, .rank = each == members[0] ? GameGuildRank::Master : GameGuildRank::Member});
                DbGuildRepository::Write(connection, {guild});
            }
            return true;
        }));
        context.Finish();
    }
    // Belongs to the fixture and not to a world, so it outlives each CastleWorld of a test and
    // carries guilds, sieges and storages over to the next one.
    TestDatabase database;
};
}

TEST_F(Castle, ASiegeIsCalledFoughtAndWonAndEverybodyHearsOfIt) {
    CastleWorld game(database.settings);
    World::Use use(game.world);
    // Days are counted so that a multiple of seven is a Monday, and three more make a Thursday.
    // The clock starts at 21:56:30, half a minute before the first notice.
    constexpr int64_t Thursday = 7 * 105'000 + 3,
                      CallIt = (Thursday * 86400 + 21 * 3600 + 56 * 60 + 30) * UtcTicks::PerSecond;
    const double begin = game.world.Now();
    // The clock moves on with the time of the world, so waiting for 30 seconds also brings the
    // siege 30 seconds nearer.
    game.castle->UtcNow = [&] {
        return CallIt + static_cast<int64_t>((game.world.Now() - begin) * UtcTicks::PerSecond);
    };
    const Vector2 before{438.5f, 64}, behind{438.5f, 69};
    // Looks straight through the left gate, from 64 to 69, so it tells whether the door really
    // blocks the way and not just whether the object exists.
    const auto open = [&] { return game.world.Of<Space>().LineClear(before, behind); };
    EXPECT_FALSE(open()) << "in peace the gates are shut";
    Player& cid = game["Cid"];
    game.Ask<Player>("Cid", [](Player& own) { own.CmdEnterCastleFight(); });
    EXPECT_EQ(cid.MapType(), MapType::Loren);
    // From 21:56:30 to 22:00 it is 210 seconds, and two more let the last notice arrive. The three
    // warnings fall at 21:57, 21:58 and 21:59.
    game.Wait(212);
    EXPECT_THAT(game.heard["Dan"],
        ElementsAre("The Castle Fight will be started in 3 minutes", "The Castle Fight will be started in 2 minutes",
            "The Castle Fight will be started in 1 minute", "The Castle Fight has begun!!!"));
    ASSERT_TRUE(game.castle->IsStarted());

    game.Ask<Player>("Cid", [](Player& own) { own.CmdEnterCastleFight(); });
    EXPECT_EQ(cid.MapType(), MapType::Loren) << "too far from the portal";
    game.Go("Cid", CastleController::waypointPosition + Vector2{0, 2});
    game.Ask<Player>("Cid", [](Player& own) { own.CmdEnterCastleFight(); });
    EXPECT_TRUE(cid.MapType() == MapType::Castle && cid.Position() == game.Place().gateSpawn);

    game.Go("Cid", before);
    game.Wait(1);
    CastleObjectEntity &door = *game.Find(Door, LeftGate), &guardian = *game.Find(Gargoyle, LeftGate);
    // The guardian shields its door. Once it has fallen, the door may be attacked and all four
    // towers rise, although just one gate has lost its guardian.
    EXPECT_TRUE(cid.CanAttackEntity(&guardian) && !cid.CanAttackEntity(&door));
    EXPECT_EQ(game.Count(Tower), 0);
    game.Break(Gargoyle, LeftGate);
    EXPECT_TRUE(cid.CanAttackEntity(&door) && game.Count(Tower) == 4);
    game.Go("Cid", game.Find(Tower, LeftGate)->Position() + Vector2{0, -2});
    game.Wait(16);  // who leaves the camp is protected for a while
    cid.GetHealth()->ServerReset();
    game.Wait(2.5f);
    EXPECT_LT(cid.Hp(), cid.MaxHp()) << "statues shoot";
    const int64_t coins = game["Dan"].Coins();
    game["Dan"].ServerDoDamage(game.Find(Tower, LeftGate), FloatingValueType::Normal, 10'000'000);
    // That he had more than 100 coins is part of the check, because somebody with nothing to lose
    // would keep his coins under any rule.
    EXPECT_TRUE(game["Dan"].IsDead() && coins > 100 && game["Dan"].Coins() == coins) << "only a monster takes coins";
    game.Go("Cid", game.Place().gateSpawn);
    EXPECT_FALSE(open());
    game.Break(Door, LeftGate);
    EXPECT_TRUE(open());
    // With the first gate broken, the defenders arrive in the throne room. The attackers start
    // from the middle room once its guardian is gone, too, and the other gate must neither change
    // that nor bring this guardian back.
    EXPECT_EQ(game.castle->DefendersSpawnPoint(), game.Place().throneRoomSpawn);
    game.Break(Gargoyle, MiddleRoom);
    EXPECT_EQ(game.castle->AttackersSpawnPoint(), game.Place().middleRoomSpawn);
    game.Break(Gargoyle, RightGate);
    game.Break(Door, RightGate);
    EXPECT_TRUE(!game.Find(Gargoyle, MiddleRoom) && game.castle->AttackersSpawnPoint() == game.Place().middleRoomSpawn)
        << "a second gate changes nothing";
    game.Break(Door, MiddleRoom);

    // Bob stays longer than a claim takes, so the siege would be over by now if a member without
    // rank could claim the throne.
    game.Go("Bob", game.Place().claimPoint.centre);
    game.Wait(130);
    EXPECT_TRUE(game.castle->IsStarted()) << "a plain member claims nothing";
    game.Go("Cid", game.Place().claimPoint.centre);
    // A claim takes about two minutes: after 115 seconds the siege must still run, and after 125
    // it is decided.
    game.Wait(115);
    EXPECT_TRUE(game.castle->IsStarted());
    game.Wait(10);
    EXPECT_EQ(game.Owner(), "Ravens");
    // The notice of the victory goes to everybody, also to those who have lost and to Dan, who has
    // no guild.
    for (const std::string& name : Names)
        EXPECT_EQ(game.heard[name].back(), "Guild [Ravens] has won the Castle Fight and they are now Castle owners!!!")
            << name;
    // Peace puts all four doors back, even the broken ones, and takes away towers and guardians.
    EXPECT_TRUE(!open() && !game.castle->IsStarted() && game.Count(Door) == 4 && game.Count(Tower) == 0 &&
                game.Count(Gargoyle) == 0);
    EXPECT_TRUE(cid.Guild()._isCastleOwner && !game["Ann"].Guild()._isCastleOwner);
    const Vector2 court = game.Place().throneRoomSpawn;
    // Winner and loser are put on the same spot, so that whoever is moved from it is moved because
    // of the guild and not because of the place.
    for (const char* who : {"Ann", "Cid"}) game.Go(who, court);
    game.Go("Bob", court - Vector2{0, 10});  // the corridor behind the throne, where nobody could strike him
    game.Wait(6);
    EXPECT_EQ(cid.Position(), court);
    for (const char* who : {"Ann", "Bob"})
        EXPECT_LT(game[who].Position().y, game.Place().claimPoint.centre.y) << "who has lost the castle leaves it";

    // The next one: whoever owns the castle breaks nothing of it, is not shot, and comes back into it.
    game.castle->UtcNow = MondayNoon;
    game.Begin();
    game.Go("Cid", before);
    game.Break(Gargoyle, LeftGate);
    game.Wait(1);
    EXPECT_FALSE(cid.CanAttackEntity(game.Find(Door, LeftGate)) || game.Find(Tower, LeftGate)->CanAttackEntity(&cid));
    game.Ask<Player>("Cid", [](Player& own) { own.CmdRespawnInCastle(); });
    EXPECT_LT(Distance(cid.Position(), before), 1) << "not for the living";
    // Damage without an attacker kills both in the same way. The six seconds let the time pass
    // that the dead have to wait before they may ask to come back.
    cid.ServerDoDamage(nullptr, {}, cid.Hp());
    game["Ann"].ServerDoDamage(nullptr, {}, game["Ann"].Hp());
    game.Wait(6);
    game.Ask<Player>("Cid", [](Player& own) { own.CmdRespawnInCastle(); });
    game.Ask<Player>("Ann", [](Player& own) { own.CmdRespawnInCastle(); });
    EXPECT_TRUE(
        !cid.IsDead() && cid.MapType() == MapType::Castle && cid.Position() == game.castle->DefendersSpawnPoint());
    EXPECT_TRUE(game["Ann"].IsDead()) << "not for besiegers";
}

namespace {
// One way in which a claimer can lose the claim. The name becomes part of the name of the test.
struct Failure {
    const char* how;
    std::function<void(CastleWorld&)> fails;
};
struct Claimer : Castle, WithParamInterface<Failure> {};
const Failure failures[]{
    {"Kicked", [](CastleWorld& game) { game.guilds->LeaveGuild(*game.guilds->GuildOf("Ann"), "Ann"); }},
    {"LoggedOut", [](CastleWorld& game) { game.Leave("Ann"); }},
    {"Dead", [](CastleWorld& game) { game["Ann"].ServerDoDamage(nullptr, {}, game["Ann"].Hp()); }},
    {"WalkedAway", [](CastleWorld& game) { game.Go("Ann", game.Place().throneRoomSpawn); }},
};
}
TEST_P(Claimer, LosesTheThroneToTheNextInLine) {
    CastleWorld game(database.settings);
    const World::Use use(game.world);
    game.Begin();
    game.OpenTheThrone();
    game.Go("Ann", game.Place().claimPoint.centre);
    game.Wait(1);
    // Cid comes while Ann is claiming, so he waits as the next in line and has stood there for a
    // minute when she drops out.
    game.Go("Cid", game.Place().claimPoint.centre);
    game.Wait(60);
    GetParam().fails(game);
    // With the minute he had waited before, this would make 160 seconds and a victory. Nothing may
    // have happened, because his two minutes count from the moment the throne became free. The 25
    // seconds after it bring him to 125.
    game.Wait(100);
    EXPECT_TRUE(game.castle->IsStarted()) << "his time begins anew";
    game.Wait(25);
    EXPECT_EQ(game.Owner(), "Ravens");
}
INSTANTIATE_TEST_SUITE_P(Who, Claimer, ValuesIn(failures), [](const auto& each) { return each.param.how; });

// Three runs of the server on one database: the first ends one siege without a winner and leaves a
// second half fought, the next goes on with that until its time is up, and the last finds the
// castle at peace with its old owner.
TEST_F(Castle, WithoutAWinnerItKeepsItsOwner) {
    {
        CastleWorld game(database.settings);
        const World::Use use(game.world);
        game.guilds->SetCastleOwner(*game.guilds->GuildOf("Cid"));
        game.Ask<Player>("Ann", [](Player& own) { own.CmdStartCastleFight(); });
        EXPECT_FALSE(game.castle->IsStarted()) << "only a game master may";
        // The same command starts a siege and, given again below, ends it. Before this line it
        // must have done nothing.
        game["Ann"]._permission = PermissionType::Admin;
        game.Ask<Player>("Ann", [](Player& own) { own.CmdStartCastleFight(); });
        game.Wait(600);
        EXPECT_TRUE(game.castle->IsStarted()) << "nobody comes, and it stays open";
        game.OpenTheThrone();
        game.Go("Ann", game.Place().claimPoint.centre);
        game.Wait(100);
        game.Ask<Player>("Ann", [](Player& own) { own.CmdStartCastleFight(); });
        // Together with the 100 seconds before, Ann has stood there for 160, more than a claim
        // takes. Had the end of the siege left her claim running, the Wolves would own the castle
        // now.
        game.Wait(60);
        EXPECT_TRUE(!game.castle->IsStarted() && game.Owner() == "Ravens") << "its end closes the throne, too";
        // A second siege in the same world, left with one gate broken, so that the next run has
        // something particular to restore.
        game.Begin();
        game.Break(Gargoyle, RightGate);
        game.Break(Door, RightGate);
        game.Settle();
    }
    {
        CastleWorld again(database.settings);  // the server died in the middle, and the siege goes on
        const World::Use use(again.world);
        EXPECT_TRUE(again.castle->IsStarted() && again.Owner() == "Ravens" && again["Cid"].Guild()._isCastleOwner);
        // What was broken stays broken: the right door is missing and three are left. Towers are
        // not lasting objects of their own here but follow from the fallen guardian, so all four
        // must stand again.
        EXPECT_TRUE(!again.Find(Door, RightGate) && again.Find(Gargoyle, LeftGate) &&
                    again.Find(Gargoyle, MiddleRoom) && again.Count(Door) == 3 && again.Count(Tower) == 4);
        EXPECT_EQ(again.castle->DefendersSpawnPoint(), again.Place().throneRoomSpawn);
        const auto later = [&](int minutes) {
            // Sets the clock to a fixed time after the beginning. The 61 seconds of play make sure
            // that a check made once a minute falls into them. At 178 minutes the siege goes on,
            // at 180 it ends.
            again.castle->UtcNow = [=] { return MondayNoon() + minutes * 60 * UtcTicks::PerSecond; };
            again.Wait(61);
        };
        later(178);
        EXPECT_TRUE(again.castle->IsStarted());
        later(180);
        EXPECT_FALSE(again.castle->IsStarted()) << "a restart does not begin its three hours anew";
        again.Settle();
    }
    CastleWorld last(database.settings);
    const World::Use use(last.world);
    EXPECT_TRUE(!last.castle->IsStarted() && last.Owner() == "Ravens" && last.Count(Door) == 4);
    EXPECT_EQ(last.castle->DefendersSpawnPoint(), last.Place().throneRoomSpawn) << "the owners arrive where they did";
    EXPECT_EQ(CastleControllerEvent::Instance()->_owner.Get(), "Ravens");
    last.guilds->TerminateGuild(*last.guilds->GuildOf("Cid"));
    EXPECT_EQ(CastleControllerEvent::Instance()->_owner.Get(), "") << "a guild that is no more owns nothing";
}

// The second would pay the next price, which he has not seen.
TEST_F(Castle, OfTwoOfficersWhoUnlockAPortalAtOnceOnePays) {
    CastleWorld game(database.settings);
    const World::Use use(game.world);
    GameGuild& wolves = *game.guilds->GuildOf("Ann");
    game.guilds->SetCastleOwner(wolves);
    // Gives Bob a rank that may spend the guild's money, so that his request is not refused for
    // the reason that he is a plain member.
    game.guilds->ChangeRank(wolves, "Bob", 3);
    for (const int unlocked : {1, 2}) {
        // Bob's request follows Ann's after 0.2 seconds. Each round has two requests but must add
        // one portal, so the number goes from 1 to 2 and not to 4.
        for (const char* who : {"Ann", "Bob"})
            game.Ask<PlayerGuild>(who, [](PlayerGuild& own) { own.CmdUnlockCastleDimensionPortal(); });
        EXPECT_EQ(wolves.unlockedDimensionPortals, unlocked);
        game.Wait(2);
    }
}

// Of a day of sieges.
static void SetClock(CastleWorld& game, int hour, int minute) {
    // The braces make the product 64 bits wide, as 735003 days of 86400 seconds are about 63.5
    // billion and do not fit into an int.
    const int64_t time = ((7 * 105'000 + 3) * int64_t{86400} + hour * 3600 + minute * 60) * UtcTicks::PerSecond;
    // The hour and the starting time are kept by value, since the clock is asked long after this
    // function has returned. The game is kept by reference and must outlive the clock.
    game.castle->UtcNow = [&game, time, since = game.world.Now()] {
        return time + static_cast<int64_t>((game.world.Now() - since) * UtcTicks::PerSecond);
    };
}

static bool IsBesiegedAtEleven(CastleWorld& game) {
    // From 22:57 four minutes lead to 23:01, so a siege due at the full hour has begun and its
    // warnings could have been heard.
    SetClock(game, 22, 57);
    game.Wait(240);
    return game.castle->IsStarted();
}

TEST_F(Castle, ASiegeThatTheServerMissedComesAtTheNextFullHourAndOnce) {
    {
        CastleWorld game(database.settings);
        const World::Use use(game.world);
        EXPECT_TRUE(IsBesiegedAtEleven(game)) << "the server starts just before";
        // The clock jumps back behind the beginning and then forward again while the siege runs.
        // Neither jump may end it early.
        SetClock(game, 21, 30);
        game.Wait(61);
        SetClock(game, 23, 59);
        game.Wait(5);
        EXPECT_TRUE(game.castle->IsStarted());
        SetClock(game, 22, 40);  // a clock that was set back does not make it longer
        game.Wait(61);
        game.castle->StopCastleFight();
        game.Settle();
    }
    // The same evening after a restart. The day's siege has been held, so none may come, and Dan
    // must not even hear a warning.
    CastleWorld again(database.settings);
    const World::Use use(again.world);
    EXPECT_FALSE(IsBesiegedAtEleven(again));
    EXPECT_THAT(again.heard["Dan"], IsEmpty());
}

// Not even after a restart in the same night.
TEST_F(Castle, OneThatAGameMasterBeganAndThatLastsBeyondTenIsTheOnlyOneOfItsDay) {
    // Both rounds use the same database, so the second one starts from what the first has stored
    // and begins its siege by hand on the same date.
    for (const bool isWon : {false, true}) {
        SCOPED_TRACE(isWon);
        {
            CastleWorld game(database.settings);
            const World::Use use(game.world);
            SetClock(game, 20, 30);
            game.Begin();
            // Jumps over ten o'clock, the hour of the regular siege, while the other one is still
            // being fought. That has to use up the siege of this day.
            SetClock(game, 22, 10);
            game.Wait(61);
            ASSERT_TRUE(game.castle->IsStarted());
            // A null player ends the siege without a winner, otherwise Cid's guild gets the
            // castle. In both cases nothing may follow at eleven.
            game.castle->FinishCastleFight(isWon ? &game["Cid"] : nullptr);
            EXPECT_FALSE(IsBesiegedAtEleven(game));
            game.Settle();
        }
        CastleWorld again(database.settings);
        const World::Use use(again.world);
        EXPECT_FALSE(IsBesiegedAtEleven(again));
    }
}

// One siege that the besiegers lose, one to which nobody comes, and one that they win.
TEST_F(Castle, AfterEachSiegeOfAWeekItServesItsOwnersAgain) {
    CastleWorld game(database.settings);
    const World::Use use(game.world);
    game.world.Create("Dimensions", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
    game.guilds->SetCastleOwner(*game.guilds->GuildOf("Cid"));
    // Three, because each of the three times of peace opens one more portal while the earlier ones
    // are still open. The third is Ann's, so the portals that the Ravens have unlocked must serve
    // the Wolves by then.
    for (int i = 0; i < 3; ++i)
        game.Ask<PlayerGuild>("Cid", [](PlayerGuild& own) { own.CmdUnlockCastleDimensionPortal(); });
    int64_t time = 0;
    double since = 0;
    // Reads the two variables above by reference, so setting the clock changes them and leaves
    // this function in place. They must live as long as the controller asks for the time.
    game.castle->UtcNow = [&] { return time + static_cast<int64_t>((game.world.Now() - since) * UtcTicks::PerSecond); };
    const auto setClock = [&](int day, int hour, int minute) {  // day 0 is a Monday
        time = ((7 * 105'000 + day) * int64_t{86400} + hour * 3600 + minute * 60) * UtcTicks::PerSecond;
        since = game.world.Now();
    };
    const MapContent& castle = *game.world.Of<Maps>().Find(MapType::Castle);
    const auto servants = [&](const std::string& who) {  // the people of the castle, as this client shows them
        return std::ranges::count_if(game.people.at(who).client.world.Of<WorldView>().beings, [&](const auto& each) {
            // Counts the figures that have no id, are visible and stand within the bounds of the
            // castle, so a servant that is faded out does not count.
            return each->serve && !each->id && each->visible > 0 && castle.blocked->Holds(each->place);
        });
    };
    const Vector2 keeper =
        std::ranges::find(castle.characters, NeutralNpcType::CastleStorage, &NeutralNpcPlacement::npcType)->centre;
    const int ore = GetScriptedStableHashCode("1.CopperOre");
    std::string said;
    Tracked ears;
    game.people.at("Ann").client.world.Of<ChatUIController>().OnMessage.Listen(
        &ears, [&](const ChatMessage& line) { said = line.message; });
    int portals = 0;
    // Checks a castle at peace from outside and then by using it: the owner arrives, puts ten ores
    // into the storage and opens a portal. The second argument is what the storage must still hold
    // from before: 0 for Cid's first visit, 10 for his second, and 0 for Ann, whose storage is
    // another one.
    const auto serves = [&](const std::string& owner, int stored) {
        EXPECT_FALSE(game.castle->IsStarted());
        EXPECT_TRUE(game.Count(Door) == 4 && game.Count(Gargoyle) == 0 && game.Count(Tower) == 0);
        for (const std::string& name : Names) {
            EXPECT_EQ(servants(name), 6) << name;
            // Works for those of the losing guild and for Dan as well: the mark of an owner must
            // be there exactly for the people who share a guild with the given one.
            EXPECT_EQ(game[name].Guild()._isCastleOwner, game[name].Guild().InSameGuild(game[owner])) << name;
        }
        Player& own = game[owner];
        // Nothing may be left from an earlier visit, so the stack found below is surely the one
        // just given.
        own._inventory.Clear();
        own.ServerMapTransition(MapType::None, MapType::Castle);
        EXPECT_EQ(own.Position(), game.castle->DefendersSpawnPoint());
        game.Go(owner, keeper);
        game.Ask<Player>(owner, [](Player& mine) { mine.CmdLoadCastleStorage(); });
        game.Settle();
        EXPECT_EQ(own._castleStorage.empty() ? 0 : own._castleStorage[0].amountOrDurability, stored);
        own.ServerAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetItem(ore), 0, 10), 10);
        // Copied into a string of its own, since the command moves the item out of the inventory
        // that it was read from.
        const std::string id(own.GetInventoryItem(ore).id);
        game.Ask<Player>(owner, [&](Player& mine) { mine.CmdStorageAllItemToCastleSiege(id); });
        EXPECT_EQ(own._castleStorage[0].amountOrDurability, stored + 10);
        game.Ask<PlayerGuild>(owner, [](PlayerGuild& mine) { mine.CmdSpawnDimensionMap(TierType::I, 1); });
        EXPECT_EQ(CastleControllerEvent::Instance()->ActiveDimensionPortals(), ++portals);
    };

    // Monday to Wednesday, each from 21:58 to 22:01:20. No siege may begin on these days.
    for (const int day : {0, 1, 2}) {
        setClock(day, 21, 58);
        game.Wait(200);
        EXPECT_FALSE(game.castle->IsStarted()) << day;
    }
    setClock(3, 21, 58);
    // Bob is away when the siege begins and Dan leaves while it is fought. Both come back after
    // it, with the same clients, and must see the servants again like those who stayed.
    game.GoAway("Bob");
    game.Wait(200);
    ASSERT_TRUE(game.castle->IsStarted());
    EXPECT_EQ(servants("Dan"), 0);
    game.GoAway("Dan");
    game.Break(Gargoyle, LeftGate);
    game.Break(Door, LeftGate);
    // A siege that began at 22:00 on Thursday ends at 01:00 on Friday. At 00:59 it still runs, and
    // 130 seconds later, at 01:01, it is over.
    setClock(4, 0, 58);
    game.Wait(61);
    EXPECT_TRUE(game.castle->IsStarted());
    game.Wait(130);
    for (const char* name : {"Bob", "Dan"}) game.ComeBack(name);
    {
        SCOPED_TRACE("lost");
        serves("Cid", 0);
    }
    // Day 6 is a Sunday, the other day with a siege. Its end falls into the next week, on day 7.
    setClock(6, 21, 58);
    game.Wait(200);
    ASSERT_TRUE(game.castle->IsStarted());
    setClock(7, 1, 0);
    game.Wait(61);
    {
        SCOPED_TRACE("nobody came");
        EXPECT_EQ(said, "The Castle Fight has ended without a winner");
        serves("Cid", 10);
    }
    // Day 10 is the Thursday of the second week, since 10 less 7 is 3.
    setClock(10, 21, 58);
    game.Wait(200);
    ASSERT_TRUE(game.castle->IsStarted());
    game.OpenTheThrone();
    game.Go("Ann", game.Place().claimPoint.centre);
    game.Wait(125);
    SCOPED_TRACE("won");
    serves("Ann", 0);
}

TEST_F(Castle, OnlyItsOwnersOfficersBuildAndWhatTheyBuildStays) {
    const auto stage = [](CastleWorld& game) { return game.guilds->GetObjectStage(Door, LeftGate); };
    // Asks for one stage of health, one of defence and one portal. Whoever may not build must
    // change none of them, and the rightful officer raises all three.
    const auto build = [](CastleWorld& game, const std::string& who) {
        game.Ask<PlayerGuild>(who, [](PlayerGuild& own) {
            own.CmdUpgradeHp(Door, LeftGate);
            own.CmdUpgradeDefense(Door, LeftGate);
            own.CmdUnlockCastleDimensionPortal();
        });
    };
    // Somebody without the right sends every command there is for building and opening. The
    // stages, the person's own coins and the number of open portals must be the same afterwards.
    // The treasury is checked by the caller.
    const auto forge = [&](CastleWorld& game, const std::string& who) {
        const GameGuildStages before = stage(game);
        const int64_t coins = game[who].Coins();
        build(game, who);
        game.Ask<PlayerGuild>(who, [](PlayerGuild& own) {
            own.CmdUpgradeRecovery(Door, LeftGate);
            own.CmdSpawnDimensionMap(TierType::I, 1);
        });
        EXPECT_TRUE(stage(game) == before && game[who].Coins() == coins &&
                    CastleControllerEvent::Instance()->ActiveDimensionPortals() == 0)
            << who;
    };
    {
        CastleWorld game(database.settings);
        const World::Use use(game.world);
        game.guilds->SetCastleOwner(*game.guilds->GuildOf("Ann"));
        for (const char* who : {"Bob", "Cid", "Dan"}) build(game, who);
        EXPECT_EQ(stage(game), GameGuildStages());
        EXPECT_TRUE(game.guilds->GuildOf("Ann")->coins == Treasury && game.guilds->GuildOf("Cid")->coins == Treasury);
        // Values outside the enumerations, as a changed client could send them. They must be
        // refused before anything is paid.
        game.Ask<PlayerGuild>("Ann", [](PlayerGuild& own) {
            own.CmdUpgradeHp(static_cast<CastleObjectType>(9), LeftGate);
            own.CmdUpgradeHp(Door, static_cast<CastlePart>(9));
        });
        EXPECT_EQ(game.guilds->GuildOf("Ann")->coins, Treasury);
        build(game, "Ann");
        build(game, "Ann");
        // Five requests, but the fourth stage is the last one, so the fifth must be turned down
        // without being charged.
        for (int i = 0; i < 5; ++i)
            game.Ask<PlayerGuild>("Ann", [](PlayerGuild& own) { own.CmdUpgradeRecovery(Door, LeftGate); });
        EXPECT_EQ(stage(game), (GameGuildStages{2, 2, 4}));
        // Health and defence cost 3 million each for two stages, the four stages of recovery 10
        // million, and the two portals 5 million. That is 21 million, and 29 are left.
        EXPECT_EQ(game.guilds->GuildOf("Ann")->coins, Treasury - 2 * 3'000'000 - 10'000'000 - 5'000'000)
            << "a fifth stage costs nothing";
        // Both officers look at the west door. Ann is quicker, and Bob's button still shows the old price.
        game.guilds->ChangeRank(*game.guilds->GuildOf("Ann"), "Bob", 3);
        const auto look = [](PlayerGuild& own) { own.CmdGetObjectStages(Door, RightGate); };
        const auto raise = [](PlayerGuild& own) { own.CmdUpgradeHp(Door, RightGate); };
        const auto seen = [&](const std::string& who) {
            return game.people.at(who).client.Copy<PlayerGuild>(game[who].Guild())->_objectStages.Get();
        };
        // Both clients load the stages of the right door while it has none, so Bob's copy is out
        // of date as soon as Ann has paid.
        for (const char* who : {"Ann", "Bob"}) game.Ask<PlayerGuild>(who, look);
        game.Ask<PlayerGuild>("Ann", raise);
        const int64_t left = game.guilds->GuildOf("Ann")->coins;
        // Bob asks with the old stage on his screen. Nothing is charged, and his copy is brought
        // up to 1. When he asks again, he pays the 2 million of the second stage.
        game.Ask<PlayerGuild>("Bob", raise);
        EXPECT_TRUE(game.guilds->GuildOf("Ann")->coins == left && seen("Bob").hp == 1) << "he sees the new price first";
        game.Ask<PlayerGuild>("Bob", raise);
        EXPECT_TRUE(game.guilds->GuildOf("Ann")->coins == left - 2'000'000 && seen("Bob").hp == 2);
        game.Settle();
    }
    {
        CastleWorld game(database.settings);
        const World::Use use(game.world);
        // After the restart the stages are still there. The 24 million are the 21 from before and
        // the 1 and 2 million for the right door.
        EXPECT_EQ(stage(game), (GameGuildStages{2, 2, 4}));
        EXPECT_TRUE(game.guilds->GuildOf("Ann")->coins == Treasury - 24'000'000 &&
                    game["Bob"].Guild()._unlockedDimensionPortals == 2);
        // Portals belong to the castle and not to the guild that paid for them: the Ravens now
        // have two, and the Wolves none.
        game.guilds->SetCastleOwner(*game.guilds->GuildOf("Cid"));
        EXPECT_TRUE(
            game["Cid"].Guild()._unlockedDimensionPortals == 2 && game["Bob"].Guild()._unlockedDimensionPortals == 0);
        game.world.Create("Dimensions", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
        for (const char* who : {"Ann", "Bob", "Dan"}) forge(game, who);
        EXPECT_EQ(game.guilds->GuildOf("Ann")->coins, Treasury - 24'000'000)
            << "the treasury stays with the guild that has lost the castle";
        const int64_t coins = game["Cid"].Coins();
        // A number of 99 must open nothing. Of the three proper requests after it two succeed,
        // because two portals are unlocked, and just these two cost 1000 coins each and are
        // announced.
        game.Ask<PlayerGuild>("Cid", [](PlayerGuild& own) { own.CmdSpawnDimensionMap(TierType::I, 99); });
        for (int i = 0; i < 3; ++i)
            game.Ask<PlayerGuild>("Cid", [](PlayerGuild& own) { own.CmdSpawnDimensionMap(TierType::I, 1); });
        EXPECT_EQ(CastleControllerEvent::Instance()->ActiveDimensionPortals(), 2);
        EXPECT_EQ(game["Cid"].Coins(), coins - 2 * 1000) << "what did not open costs nothing";
        EXPECT_THAT(game.heard["Cid"], Contains(StartsWith("The portal opens")).Times(2)) << "nor is it announced";
        build(game, "Cid");
        game.Settle();
    }
    CastleWorld game(database.settings);
    const World::Use use(game.world);
    // The Ravens have built on top of what the Wolves left, so health and defence went from 2 to
    // 3, while recovery stays at 4.
    EXPECT_EQ(stage(game), (GameGuildStages{3, 3, 4}));
    game.Begin();
    // The left door has three stages of health and the right one two. Their different values show
    // that a siege puts up each door with its own stages.
    EXPECT_TRUE(game.Find(Door, LeftGate)->MaxHp() == 2'375'000 && game.Find(Door, LeftGate)->GetBaseDefense() == 412 &&
                game.Find(Door, RightGate)->MaxHp() == 1'750'000);
    // The guild still owns the castle at this moment, but Cid is no longer in it, so he has lost
    // his rights at once.
    game.guilds->LeaveGuild(*game.guilds->GuildOf("Cid"), "Cid");
    EXPECT_FALSE(game["Cid"].Guild()._isCastleOwner) << "who has left owns nothing";
    game.world.Create("Dimensions", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
    forge(game, "Cid");
}

TEST_F(Castle, ItsOwnersComeAndGoWithoutGoods) {
    CastleWorld game(database.settings);
    const World::Use use(game.world);
    const auto person = [&](MapType map, std::string_view component) {
        const auto& people = game.world.Of<Maps>().Find(map)->characters;
        return std::ranges::find(people, component, &NeutralNpcPlacement::component)->centre;
    };
    game.guilds->SetCastleOwner(*game.guilds->GuildOf("Ann"));
    // Tries both ways from Loren, the general transition and the castle's own warp, so a refusal
    // means that neither of them let the person through.
    const auto enter = [&](const std::string& who) {
        game.Go(who, person(MapType::Loren, "WarpNpc"));
        game.Ask<Player>(who, [](Player& own) {
            own.CmdUseTransition(MapType::None, MapType::Castle);
            own.CmdUseLorenToCastleWarp();
        });
        return game[who].MapType() == MapType::Castle;
    };
    EXPECT_FALSE(enter("Cid"));
    // Goods in the inventory keep even the owner out. Once it has been emptied, the same request
    // succeeds.
    game["Ann"].ServerAddItemToInventory(
        GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.KettleHelmet")), 0, 5), 1);
    EXPECT_FALSE(enter("Ann"));
    game["Ann"]._inventory.Clear();
    EXPECT_TRUE(enter("Ann"));
    EXPECT_EQ(game["Ann"].Position(), game.castle->DefendersSpawnPoint());

    // The doors in the walls: in for the owners, out for everybody.
    for (const CastleDoorWarpPlacement& door : game.Place().doorWarps)
        for (const std::string who : {"Ann", "Cid"}) {
            game.Go(who, door.centre);
            game.Wait(0.1f);
            // Arriving within 3 units of the destination counts as having been let through. For
            // Cid that must happen at the doors that lead out and at no other.
            EXPECT_EQ(Distance(game[who].Position(), door.destiny) < 3, who == "Ann" || door.isOut) << who;
        }
    game.Go("Ann", person(MapType::Castle, "CastleWarpController"));
    game.Ask<Player>("Ann", [](Player& own) { own.CmdUseCastleWarp(); });
    EXPECT_EQ(game["Ann"].MapType(), MapType::Loren);

    // The way home from the camp: with goods for everybody but the owners, unless they could not travel either.
    const auto walksHome = [&](const std::string& who, int64_t coins) {
        Player& player = game[who];
        // Level and coins are set together because the price of a journey decides here. At level
        // 50 an owner with 2000 coins could pay for it and is held back with her goods, while with
        // 1999 she may walk.
        player.GetEntityLevel()->ServerSetLevel(50);
        player._coins = coins;
        player._inventory.Clear();
        player.ServerAddItemToInventory(
            GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.KettleHelmet")), 0, 5), 1);
        player.ServerMapWarp(MapType::Castle, game.Place().gateSpawn);
        game.Wait(0.1f);
        game.Go(who, game.world.Of<Maps>().Find(MapType::Castle)->warps.at(0).centre);
        game.Wait(0.1f);
        return player.MapType() == MapType::Loren;
    };
    EXPECT_FALSE(walksHome("Ann", 2000));
    EXPECT_TRUE(walksHome("Ann", 1999));
    EXPECT_TRUE(walksHome("Cid", 2000));
    game["Ann"]._pvpStatus = PvpStatus::Pk;
    // She has 2000 coins again, as in the case that was refused, so it is being a murderer alone
    // that opens the way now.
    game["Ann"].IncreaseMurderPoints();
    EXPECT_TRUE(walksHome("Ann", 2000)) << "murderers cannot travel";
}

TEST_F(Castle, ItsStorageLosesAndDoublesNothing) {
    const auto keeper = [](CastleWorld& game) {
        for (const NeutralNpcPlacement& each : game.world.Of<Maps>().Find(MapType::Castle)->characters)
            if (each.npcType == NeutralNpcType::CastleStorage) return each.centre;
        return Vector2();
    };
    const int ore = GetScriptedStableHashCode("1.CopperOre");
    // Counts what the server has loaded for Bob. Before the storage has been opened this is 0,
    // even if the database holds something.
    const auto stored = [&](CastleWorld& game) {
        return game["Bob"]._castleStorage.empty() ? 0 : game["Bob"]._castleStorage[0].amountOrDurability;
    };
    {
        CastleWorld game(database.settings);
        const World::Use use(game.world);
        game.guilds->SetCastleOwner(*game.guilds->GuildOf("Ann"));  // nobody else may stay beside its keeper
        Player& bob = game["Bob"];
        bob.ServerAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetItem(ore), 0, 10), 10);
        game.Wait(0.2f);
        const std::string id(bob.GetInventoryItem(ore).id);
        // Sends a deposit and a withdrawal of the same stack in one go. A 0 stands for the half
        // that is not wanted, which must then do nothing.
        const auto move = [&](int in, int out) {
            game.Ask<Player>("Bob", [&](Player& own) {
                own.CmdStorageItemToCastleStorage(id, in);
                own.CmdWithdrawCastleStorageItem(id, out);
            });
        };
        game.Go("Bob", keeper(game));
        move(5, 0);
        EXPECT_TRUE(stored(game) == 0 && bob.CountInventoryItems(ore) == 10) << "not before it is open";
        game.Ask<Player>("Bob", [](Player& own) { own.CmdLoadCastleStorage(); });
        game.Settle();
        EXPECT_TRUE(game.people.at("Bob").client.Copy<PlayerCastleStorage>(bob.Guild())->IsLoaded())
            << "an empty one is opened, too";
        // None of these may have an effect: amounts of zero, negative ones, 11 of the 10 he has,
        // and 1 out of an empty storage.
        move(0, 0);
        move(-3, -3);
        move(11, 1);
        EXPECT_TRUE(stored(game) == 0 && bob.CountInventoryItems(ore) == 10 && bob.InventoryItems().size() == 1);
        // Seven go in, and 3 are left with him. Taking out 8 is refused as a whole instead of
        // giving him the 7, and taking out 2 leaves 5 on each side. What comes back must join the
        // old stack, so he still has a single item.
        move(7, 0);
        move(0, 8);
        move(0, 2);
        move(0, 0);
        EXPECT_TRUE(stored(game) == 5 && bob.CountInventoryItems(ore) == 5 && bob.InventoryItems().size() == 1);
        // Four units away from the keeper the storage is loaded but out of reach, so the amount
        // stays at 5.
        game.Go("Bob", keeper(game) + Vector2{0, -4});
        move(1, 0);
        EXPECT_EQ(stored(game), 5) << "only beside its keeper";
        // Saves him before the world ends, so that the next run can count the ores on both sides.
        game.Leave("Bob");
        game.Settle();
    }
    CastleWorld game(database.settings);
    const World::Use use(game.world);
    // He has his 5 ores again, and the other 5 are not shown before he opens the storage.
    EXPECT_TRUE(stored(game) == 0 && game["Bob"].CountInventoryItems(ore) == 5);
    game.guilds->SetCastleOwner(*game.guilds->GuildOf("Ann"));
    DbConnection connection(database.settings);
    // Wraps the stored items into another object, so that they cannot be read in this form but are
    // not lost. Loading must fail then, because an empty storage opened in its place could
    // overwrite them.
    connection.Run("update account_castle_storage set ItemsData = json_object('was', ItemsData)");
    game.Ask<Player>("Bob", [](Player& own) { own.CmdLoadCastleStorage(); });
    game.Settle();
    EXPECT_FALSE(game.people.at("Bob").client.Copy<PlayerCastleStorage>(game["Bob"].Guild())->IsLoaded())
        << "what cannot be read is not empty";
    connection.Run("update account_castle_storage set ItemsData = json_unquote(json_extract(ItemsData, '$.was'))");
    // The contents are back as they were. Two requests sent together must load them once, giving 5
    // ores and not 10.
    game.Ask<Player>("Bob", [](Player& own) {
        own.CmdLoadCastleStorage();
        own.CmdLoadCastleStorage();
    });
    game.Settle();
    EXPECT_EQ(stored(game), 5);
}
