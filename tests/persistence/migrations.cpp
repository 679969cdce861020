/*
 * Builds databases as they were at each step of their history and checks that Schema::Prepare
 * brings them up to the present row types with their rows intact. MakeOld makes today's tables,
 * takes away what is newer than OldColumns and then runs the first few migrations, so that Prepare
 * has to do the rest. The other tests begin with a finished schema, spoil one thing and look at
 * the reaction. An error that stops the start is a MigrationException whose text names the cause.
 */
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include "support/TestDatabase.h"
#include <gmock/gmock.h>

namespace {
using namespace testing;

// The columns that databases had before the first migration. What came since is added by one: nothing new belongs here.
const std::map<std::string_view, std::string_view> OldColumns{
    {"account_castle_storage", "AccountId ItemsData"},
    {"account_storages", "AccountId ItemsData"},
    {"accounts", "Login Password Email Salt Lastlogin Banned IsMod LoginToken RecoveryPasswordCode"},
    {"bans", "AccountId AccountLogin Reason EndDate ExecutiveUser Permanent"},
    {"castle_statuses", "GuildId UnlockedDimensionPortals StagesData"},
    {"characters",
        "Name GuildId AccountId LoginTime LogoutTime Lastsaved Skin PermissionType X Y Map Level Rebirths Experience "
        "Hp Mana Coins Online Trials TempTrials InstanceId InstanceX InstanceY KillsCount ClassType AddedPointsData "
        "ContractsData InventoryData EquipmentData ProfessionsData SkillsData EquipedSkillsData MasterySkillsData"},
    {"client_logs", "Nickname Type Message StackTrace"},
    {"game_logs", "Type Message StackTrace"},
    {"game_statistics", "Data"},
    {"guild_contracts", "GuildId QuestType Tier Progress Count Metadata"},
    {"guild_members", "GuildId CharacterName GuildRank"},
    {"guilds",
        "Name Notice Level Experience Coins LastContractPointsUpdate LastContractsRefresh ContractPoints IconData "
        "BlessingsData AvaiableContractsData"},
    {"market_items",
        "Owner Price Amount ItemId ItemHash ItemLevel Name Durability "
        "DurabilityDown Quality Rarity PerksData GearScoreData"},
    {"market_sell_coins", "ItemFullName Owner Amount"},
    {"red_dragon_invasions", "Date"},
    {"server_data", "XpRate DropRate XpBoostTime"},
};

struct Migrating : Test {
    // The tables as they were before the migration of that place in the order.
    void MakeOld(std::size_t place) {
        // Starting from the row types of today spares a second set of table definitions: only the
        // names of the old columns have to be written down.
        Schema::EachTable([&]<class Row> {
            connection.Run(Db::CreateTable<Row>());
            const auto old = OldColumns.find(Row::Table);
            if (old == OldColumns.end()) return;  // the table itself is newer
            // The spaces at both ends let the search below match whole names only. " Skin " is
            // found for characters, while EquippedSkin is not in the list and gets dropped. Id and
            // DateCreate belong to every table.
            const std::string columns = fmt::format(" Id DateCreate {} ", old->second);
            Db::EachTypedColumn<Row>([&](std::string_view column, std::string_view) {
                if (columns.find(fmt::format(" {} ", column)) == std::string::npos)
                    connection.Run(fmt::format("alter table {} drop {}", Row::Table, column));
            });
        });
        // These columns keep their names but once had smaller types, which dropping columns cannot
        // bring back. They give the widening migrations something to do.
        connection.Run("alter table characters modify Experience int not null, modify Coins int not null");
        connection.Run("alter table guilds modify Coins int not null");
        connection.Run("alter table account_storages modify ItemsData text");
        Migrations first = MigrationRunner::GetAll();
        // Keeps the migrations before the given place: 0 runs none, and 2 runs the first two. The
        // place must not be larger than their number.
        first.resize(place);
        MigrationRunner::Run(connection, std::move(first));
        // EquippedSkin exists once the first two migrations have run. From then on the row has to
        // bring its own value, the same 7 that Skin holds; before that the migration has to carry
        // it over.
        const std::string skin = place > 1 ? ", EquippedSkin" : "", value = place > 1 ? ", 7" : "";
        connection.Run(
            "insert into accounts (Login, Email, Banned, IsMod, DateCreate) values "
            "('old', 'old@example.org', 0, 0, now())");
        // Without strict mode MySQL fills columns that the insert leaves out, even those that must
        // not be null. The setting lasts as long as this connection.
        connection.Run("set session sql_mode = ''");
        // 2000000000 still fits into an int, whose limit is 2147483647, so the value is a valid
        // old one that has to survive the change of type.
        connection.Run("insert into characters (Name, AccountId, Skin, Experience, Coins, X, DateCreate" + skin +
                       ") values ('Old', 1, 7, 2000000000, 5, 130.5, now()" + value + ")");
        connection.Run("insert into account_storages (AccountId, ItemsData, DateCreate) values (1, '[]', now())");
    }
    // A record that says a migration has run, for names that this program does not know.
    static DbMigration Done(std::string name, std::string version) {
        DbMigration done;
        done.Name = name;
        done.Version = version;
        return done;
    }
    std::vector<std::string> Applied() {
        std::vector<std::string> names;
        // Ids are given in the order of insertion, so this is the order in which the migrations
        // were noted as done.
        for (const auto& each : Db::Select<DbMigration>(connection, Db::From<DbMigration>("order by Id")))
            names.push_back(each.Name);
        return names;
    }
    TestDatabase database;
    // Opened with the settings of the database declared above it, so the two must stay in this
    // order.
    DbConnection connection{database.settings};
    World world{World::Role::Server, 1};
    World::Use use{world};
};

TEST_F(Migrating, EveryOldDatabaseBecomesTheNewOneAndKeepsItsRows) {
    std::vector<std::string> all;
    for (const auto& each : MigrationRunner::GetAll()) all.push_back(each.Name);
    // Each place stands for a server that stopped updating just before that migration.
    for (std::size_t place = 0; place < all.size(); ++place) {
        SCOPED_TRACE(place);
        MakeOld(place);
        Schema::Prepare(connection);
        EXPECT_EQ(Applied(), all);
        // A second start finds nothing to do and must not note any migration twice.
        Schema::Prepare(connection);  // once
        EXPECT_EQ(Applied(), all);
        Schema::EachTable([&]<class Row> {
            Db::EachTypedColumn<Row>([&](std::string_view column, std::string_view type) {
                const std::string now = Schema::ColumnType(connection, Row::Table, column);
                // An empty type means that the column does not exist, so a field added to a row
                // type without a migration fails here by its name.
                EXPECT_FALSE(now.empty()) << Row::Table << "." << column;
                if (type.starts_with("bigint")) { EXPECT_EQ(now, "bigint") << Row::Table << "." << column; }
            });
        });
        auto old = Db::SelectOne<DbCharacter>(connection, Db::From<DbCharacter>());
        ASSERT_TRUE(old);
        EXPECT_EQ(old->Experience, 2000000000);
        EXPECT_EQ(old->EquippedSkin, CharacterSkinType::Male3);
        EXPECT_EQ(old->PvpStatus, PvpStatus::Off);
        // Far beyond what an int can hold, so storing it and reading it back shows that the column
        // has really become wider.
        old->Experience = 9'000'000'000'000;
        EXPECT_TRUE(Db::Update(connection, *old));
        EXPECT_EQ(Db::SelectOne<DbCharacter>(connection, Db::From<DbCharacter>())->Experience, 9'000'000'000'000);
        // The next round creates the tables anew, so these have to go first.
        Schema::EachTable([&]<class Row> { connection.Run(fmt::format("drop table {}", Row::Table)); });
    }
}

TEST_F(Migrating, AFailedOneStopsTheStartWithItsTextAndRunsAgain) {
    Schema::Prepare(connection);
    std::vector<std::string> ran;
    // The list is out of order on purpose. Later has the highest version, and First has to run
    // before Second although both have version 0.70.0 and Second is listed earlier.
    const auto steps = [&](bool fails) {
        const auto step = [&](std::string name, int version, bool fails = false) {
            // The name and the flag are copied, because the step is run after this function has
            // returned. The list of names stays shared, so it collects both runs.
            return IMigration{name, {0, version, 0}, [&ran, name, fails](DbConnection& connection) {
                                  ran.push_back(name);
                                  if (fails) connection.Run("alter table nowhere add Column1 int");
                              }};
        };
        return Migrations{step("Later", 100), step("Second", 70, fails), step("First", 70)};
    };
    try {
        MigrationRunner::Run(connection, steps(true));
        FAIL();
    } catch (const MigrationException& error) {
        EXPECT_THAT(
            error.what(), AllOf(StartsWith("Database migration failed."), HasSubstr("Second"), HasSubstr("nowhere")));
    }
    MigrationRunner::Run(connection, steps(false));
    // The first run does First, fails in Second and never gets to Later. The next one skips First,
    // which was noted as done, and goes on with Second.
    EXPECT_THAT(ran, ElementsAre("First", "Second", "Second", "Later"));
}

TEST_F(Migrating, AColumnThatNoMigrationAddsStopsTheStartByItsName) {
    Schema::Prepare(connection);
    // All migrations are noted as done by now, so none of them can bring this column back.
    connection.Run("alter table castle_statuses drop StagesData");
    try {
        Schema::Prepare(connection);
        FAIL();
    } catch (const MigrationException& error) {
        EXPECT_THAT(error.what(), AllOf(HasSubstr("castle_statuses"), HasSubstr("StagesData")));
    }
}

TEST_F(Migrating, TablesOfANewerServerAreRefusedInWordsAndLeftAsTheyAre) {
    Schema::Prepare(connection);
    // An unknown name alone is no reason to refuse: a migration of an older version may have been
    // removed from the program since.
    Db::Insert(connection, Done("DroppedLongAgo", "0.58.0"));
    Schema::Prepare(connection);
    // Versions have to be compared number by number. As text, "0.100.0" would come before "0.58.0"
    // and be let through.
    Db::Insert(connection, Done("SplitCharacters", "0.100.0"));
    connection.Run("drop table guild_members");  // renamed by it, say
    try {
        Schema::Prepare(connection);
        FAIL();
    } catch (const MigrationException& error) {
        EXPECT_THAT(error.what(), AllOf(HasSubstr("newer version"), HasSubstr("0.100.0 SplitCharacters")));
    }
    // Prepare would otherwise create a missing table, so its absence shows that the refusal came
    // before any change.
    EXPECT_FALSE(Schema::TableExists(connection, "guild_members"));
}

TEST_F(Migrating, OldDuplicatesDoNotStopTheStart) {
    Schema::Prepare(connection);
    // The unique index has to go first, or the twins could not be inserted.
    connection.Run("drop index ux_Login on accounts");
    connection.Run("set session sql_mode = ''");
    connection.Run(
        "insert into accounts (Login, Banned, IsMod, DateCreate) values ('twin', 0, 0, now()), ('TWIN', 0, 0, now())");
    std::string said;
    // Collects warnings only, as the start may log other things too.
    const auto ears = Log::Subscribe([&](const LogMessage& message) {
        if (message.type == LogType::Warning) said += message.text;
    });
    MySqlDataContext::Initialize(database.settings);
    Log::Deliver();
    // The warning gives the table, the column and the ids of the rows, 1 and 2, but not the login
    // itself.
    EXPECT_THAT(said, AllOf(HasSubstr("accounts"), HasSubstr("Login"), HasSubstr("1, 2"), Not(HasSubstr("twin"))));
    DbAccount third;
    third.Login = "Twin";
    third.Email = "third@example.org";
    // The twins rule out a unique index on Login, yet a third account with that login in another
    // spelling is still refused.
    EXPECT_FALSE(MySqlDataContext::Instance().Wait(DbAccountRepository::CreateAsync(third)));
}
}
