/*
 * Plays a castle siege with 24 computer-driven heroes, from its announcement to the new owner. The
 * fixture enlists them in the database as two guilds, gives the castle to the first and puts its
 * members at the throne room. Play then ticks the world until a condition holds or the given
 * minutes of the game are over, and notes the least health of the besiegers. Each client's notices
 * are counted by their text, so that the test can tell who heard what.
 */
#include "crowd/Recruits.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "support/HeroWorld.h"
#include "support/QuietCastle.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include <gmock/gmock.h>
#include <ranges>

using namespace testing;

namespace {
constexpr int Defenders = 8, All = 24, Level = 200;
// Has to match the guild that Unite makes of the recruits from Defenders on, so the 8 changes with
// it.
const std::string Besiegers = "Guild_8";

struct Siege : Test, HeroWorld {
    Siege() {
        ScriptableItem::InitCache();
        Recruits{.count = All, .level = Level, .fight = true}.Enlist(database.settings);
        DbConnection connection(database.settings);
        connection.Transaction([&] {
            Recruits::Unite(connection, 0, Defenders);
            Recruits::Unite(connection, Defenders, All);
        });
        MySqlDataContext::Initialize(database.settings);
        // Added after the guilds are written, because GuildOf must find the defenders' guild right
        // below.
        world.Create("Guilds", [](Object& object) { object.Add<GuildSystem>(); });
        OpenQuietCastle(world);
        auto& guilds = *GuildSystem::Instance();
        guilds.SetCastleOwner(*guilds.GuildOf(Recruits::NameOf(0)));
        const Vector2 court = world.Of<Maps>().Find(MapType::Castle)->castles[0].throneRoomSpawn;
        for (int i = 0; i < All; ++i) {
            // The recruits' accounts are expected to be numbered from 1 in the order of enlisting.
            DbCharacter row = MySqlDataContext::Instance()
                                  .Wait(DbCharacterRepository::GetCharacterSelectByName(Recruits::NameOf(i), i + 1))
                                  ->Row;
            if (i < Defenders) {
                row.Map = MapType::Castle;
                row.X = court.x;
                row.Y = court.y;
            }
            // The comparison serves as an index: besiegers join company 0 and defenders company 1.
            Client& client = Send(row, Habit::Besiege, companies[i < Defenders]).client;
            client.world.Of<GameMessageUIController>().OnNotice.Listen(
                &_ears, [this](const auto& notice) { ++heard[notice.text]; });
        }
    }
    bool Stands(CastlePart door) {
        return std::ranges::any_of(server.Spawned(), [=](const auto& each) {
            auto* found = each.second->template Get<CastleDoor>();
            return found && found->Part() == door;
        });
    }
    // False: it took more than so many minutes of the game.
    template <class Done> bool Play(double minutes, Done&& done) {
        for (const double end = world.Now() + 60 * minutes; world.Now() < end;) {
            if (done()) return true;
            Tick();
            // The heroes stand in the order in which they were sent, so without the first eight
            // only besiegers remain.
            for (const Hero& each : heroes | std::views::drop(Defenders))
                hurt = std::min(hurt, each.player->HpPercent());
        }
        return done();
    }

    TestDatabase database;
    World::Use use{world};
    Company companies[2];
    std::map<std::string, int> heard;
    float hurt = 1;  // the least health that a besieger had

private:
    Tracked _ears;
};
}

TEST_F(Siege, ACrowdPlaysAWholeOneFromItsCallToTheNewOwner) {
    auto& castle = *CastleController::Instance();
    constexpr int64_t Sunday = 7 * 105'000 + 6,
                      CallIt = (Sunday * 86400 + 21 * 3600 + 57 * 60 + 30) * UtcTicks::PerSecond;
    const double begin = world.Now();
    // The castle's clock follows the world's, starting at 21:57:30, so the minutes that Play
    // counts also pass for the castle.
    castle.UtcNow = [&] { return CallIt + static_cast<int64_t>((world.Now() - begin) * UtcTicks::PerSecond); };
    ASSERT_TRUE(Play(4, [&] { return castle.IsStarted(); }));
    EXPECT_TRUE(Play(10, [&] { return !Stands(CastlePart::LeftGate) || !Stands(CastlePart::RightGate); }));
    EXPECT_LT(hurt, 1) << "the statues do not shoot";
    EXPECT_TRUE(Play(10, [&] { return !Stands(CastlePart::MiddleRoom); }));
    EXPECT_TRUE(Play(30, [&] { return !castle.IsStarted(); })) << "nobody wins";
    EXPECT_GT(deeds.deaths, 0u) << "nobody defends";
    for (const Hero& each : heroes)
        EXPECT_EQ(each.player->Guild()._isCastleOwner, each.player->Guild()._guildName.Get() == Besiegers)
            << each.player->Nickname();
    // The map is sorted by text and not by time, hence the victory comes first. The 24 means that
    // each text came once per client on average.
    EXPECT_THAT(heard,
        ElementsAre(Pair("Guild [" + Besiegers + "] has won the Castle Fight and they are now Castle owners!!!", All),
            Pair("The Castle Fight has begun!!!", All), Pair("The Castle Fight will be started in 1 minute", All)));
}
