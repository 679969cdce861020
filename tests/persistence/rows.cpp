/*
 * Checks that the row types and the database agree. One test takes each table of the schema
 * through insert, read, update and delete, visiting columns by template, so a new table or column
 * is covered without further code. The others need no database: they pin down the generated CREATE
 * TABLE statements, the refusal of values that don't fit, and the JSON texts kept in columns.
 */
#include "persistence/Schema.h"
#include "support/TestDatabase.h"
#include <gmock/gmock.h>

namespace {
using namespace testing;

// Holds what tends to get lost or misread on the way: letters of two, three and four bytes, quotes
// that could end an SQL literal, a comment mark, a backslash, a format mark, and "@Id", which
// looks like a parameter of the query.
constexpr const char* Anything = "Zażółć 名前 😀 '; drop table accounts; -- \\ \" %s @Id";

// Gives a field a value chosen by its type, unlike the default, so that a forgotten column shows.
// An optional is first given a value, which is then filled by its own type. Enums need their own
// branch, since numeric_limits knows nothing of them and would yield 0. Integers get their largest
// value, which a column that is too narrow couldn't hold.
template <class T> void Fill(T& value) {
    if constexpr (IsOptional<T>) Fill(value.emplace());
    else if constexpr (std::is_same_v<T, std::string>) value = Anything;
    else if constexpr (std::is_same_v<T, DbTime>) value = DbTime::Parse("2026-02-28 23:59:59");
    else if constexpr (std::is_same_v<T, DbJson>) value = std::string(R"({"a":["Ż😀'",null,1.5]})");
    else if constexpr (std::is_same_v<T, bool>) value = true;
    else if constexpr (std::is_enum_v<T>) value = static_cast<T>(2);
    else if constexpr (std::is_floating_point_v<T>) value = static_cast<T>(130.123456789);
    else value = std::numeric_limits<T>::max();
}

// Lists the values in column order, so two rows can be compared whole. With updatedOnly it takes
// just the columns that an update writes.
template <class Row> std::vector<DbValue> Values(const Row& row, bool updatedOnly = false) {
    std::vector<DbValue> values;
    Db::EachColumn<Row>([&](auto column) {
        if (!updatedOnly || Db::IsUpdated<Row>(column.name)) values.push_back(Db::ToValue(row.*column.pointer));
    });
    return values;
}

TEST(Rows, EveryTableKeepsEveryColumn) {
    TestDatabase database;
    DbConnection connection(database.settings);
    Schema::Prepare(connection);
    Schema::EachTable([&]<class Row> {
        SCOPED_TRACE(Row::Table);
        Row row;
        // Refers to the row rather than copying it, so it looks for whatever id the row has at the
        // time of the call.
        const auto read = [&] {
            return Db::SelectOne<Row>(connection, Db::From<Row>("where Id = @Id"), {{"Id", int64_t{row.Id}}});
        };
        Db::EachColumn<Row>([&](auto column) { Fill(row.*column.pointer); });
        // These fields are floats but their columns are int: 12.4 is stored as 12, which is what
        // the row is set to before the comparison, while -3 comes back unchanged. This must follow
        // the filling, which would overwrite it.
        if constexpr (requires { row.InstanceX; }) row.InstanceX = 12.4f, row.InstanceY = -3;
        // The filling has touched the id as well; the one returned by the insert replaces it.
        row.Id = Db::Insert(connection, row);
        ASSERT_GT(row.Id, 0);
        if constexpr (requires { row.InstanceX; }) row.InstanceX = 12;
        auto found = read();
        ASSERT_TRUE(found);
        EXPECT_EQ(Values(*found), Values(row));

        // Default values now overwrite the filled ones, which also shows that a column can go back
        // to null.
        Row empty;
        empty.Id = row.Id;
        EXPECT_TRUE(Db::Update(connection, empty));
        EXPECT_TRUE(Db::Update(connection, empty));  // the same again is no failure
        found = read();
        EXPECT_EQ(Values(*found, true), Values(empty, true));
        // An update leaves the creation time as the insert wrote it.
        EXPECT_EQ(found->DateCreate, row.DateCreate);
        if constexpr (requires { Row::NoUpdate; }) { EXPECT_NE(Values(*found), Values(empty)); }
        EXPECT_TRUE(Db::Delete<Row>(connection, row.Id));
        EXPECT_FALSE(read());
    });
}

TEST(Rows, TablesAreMadeInTheirExactWords) {
    EXPECT_EQ(Db::CreateTable<DbMigration>(),
        "CREATE TABLE db_migrations(Name text, Version text, Id int NOT NULL PRIMARY KEY AUTO_INCREMENT, "
        "DateCreate DATETIME NOT NULL) CHARACTER SET=utf8mb4 COLLATE utf8mb4_unicode_ci;");
    EXPECT_EQ(Db::CreateTable<DbAccountCastleStorage>(),
        "CREATE TABLE account_castle_storage(AccountId int NOT NULL, ItemsData JSON, Id int NOT NULL "
        "PRIMARY KEY AUTO_INCREMENT, DateCreate DATETIME NOT NULL) CHARACTER SET=utf8mb4 COLLATE utf8mb4_unicode_ci;");
    // Picks one column for each kind of mapping: a nullable int, a 64-bit integer, a float, an
    // enum kept as int and a nullable time. Optional fields lack NOT NULL.
    EXPECT_THAT(Db::CreateTable<DbCharacter>(),
        AllOf(HasSubstr("InstanceX int,"), HasSubstr("Trials bigint NOT NULL,"), HasSubstr("X FLOAT NOT NULL,"),
            HasSubstr("ClassType int NOT NULL,"), HasSubstr("LoginTime DATETIME,")));
}

TEST(Rows, WhatDoesNotFitIsRefusedByName) {
    // Returns the message of the refusal, or an empty text when the row fits.
    const auto refusal = [](const auto& row) -> std::string {
        try {
            Db::Check(row);
            return "";
        } catch (const DatabaseError& error) { return error.what(); }
    };
    DbGuild guild;
    // One byte more than the 65,535 that a MySQL text column holds.
    guild.Notice.assign(65536, 'x');
    EXPECT_THAT(refusal(guild), StartsWith("guilds.Notice is too long"));
    DbCharacter character;
    // MySQL has no NaN, so it must be stopped before the write.
    character.Y = std::numeric_limits<float>::quiet_NaN();
    EXPECT_THAT(refusal(character), StartsWith("characters.Y"));
    // A default row passes, so the refusal above is due to the one field that was changed.
    EXPECT_EQ(refusal(DbCharacter()), "");
}

// Old rows and other programs rely on these texts to the letter.
TEST(Rows, JsonFormsAreExact) {
    ICharacterItem stored;
    stored.ItemId = "id";
    stored.ItemHash = -5;
    stored.ItemLevel = 3;
    stored.Durability = 40;
    stored.DurabilityDown = 0.25f;
    stored.Quality = static_cast<QualityType>(2);
    stored.Rarity = static_cast<RarityType>(1);
    stored.Perks = std::vector<DbPerkModel>{{static_cast<PerkType>(7), 90}};
    stored.GearScore = std::vector<uint8_t>{1, 2, 3, 4};
    GameItem item = GameItem::CreateNew(stored);
    // The gear score is written as Base64: the bytes 1, 2, 3, 4 give "AQIDBA==". The spelling of
    // the keys is part of the stored form, so correcting one would make old rows unreadable.
    EXPECT_EQ(Json::Write(DbCharacterItem::CreateNew(item, static_cast<EquipmentSlotType>(4))),
        R"({"ItemId":"id","ItemHash":-5,"ItemLevel":3,"Name":"","Durability":40,"DurabilityDown":0.25,"PremiumDuration":0,"Quality":2,"Rarity":1,)"
        R"("EquipementSlot":4,"Perks":[{"type":7,"value":90}],"GearScore":"AQIDBA=="})");
    // Perks and their values are two lists that belong together, so both are cleared. No perks are
    // written as an empty list, but no gear score as null.
    item.perks.clear();
    item.perksValues.clear();
    item.gearScore.Reset();
    EXPECT_THAT(Json::Write(DbCharacterItem::CreateNew(item)),
        HasSubstr(R"("EquipementSlot":null,"Perks":[],"GearScore":null})"));

    EXPECT_EQ(Json::Write(std::vector<DbCharacterPoints>{{StatType::Agility, 12}}), R"([{"statType":2,"points":12}])");
    DbCharacterContracts contracts;
    // Lists that were never set are written as null, not left out.
    EXPECT_EQ(Json::Write(contracts),
        R"({"AvaiableContracts":null,"ActiveContracts":null,"LastNormalContractRefresh":0,"AvailableNormalContractPoints":0,)"
        R"("PointsTimeReserve":0,"PointsOfflineTimeReserve":0})");
    // Double braces are how fmt writes a single one; only the tier is filled in.
    EXPECT_EQ(Json::Write(DbCharacterContract(
                  GameAvailableGuildContract{ContractQuestType::LevelRangeKill, TierType::I, true, 50, 8})),
        fmt::format(
            R"({{"ContractRewardType":null,"QuestType":2,"Tier":{},"Selected":false,"Progress":null,"Count":50,"Metadata":8}})",
            Number(TierType::I)));
    EXPECT_EQ(Json::Write(DbCharacterProfession{ProfessionType::Cooking, 4, 5'000'000'000}),
        R"({"Type":100,"Level":4,"Experience":5000000000})");
    EXPECT_EQ(Json::Write(DbCharacterSkill{static_cast<SkillType>(3), 2, {}, {}, {}}),
        R"({"Type":3,"Level":2,"EquipedSlot":null,"CooldownEnd":null,"CooldownLenght":null})");
    // A uint8_t must come out as a number and not as a character, and 10.0 without its fraction.
    EXPECT_EQ(Json::Write(DbCharacterSkill{static_cast<SkillType>(3), 0, uint8_t{1}, 2.5, 10.0}),
        R"({"Type":3,"Level":0,"EquipedSlot":1,"CooldownEnd":2.5,"CooldownLenght":10})");
    EXPECT_EQ(Json::Write(DbCharacterMasterySkills{MasteryType::Bravery, {{static_cast<MasterySkillType>(9), 5}}}),
        R"({"Type":1,"Data":[{"Type":9,"Points":5}]})");
    EXPECT_EQ(Json::Write(DbGuildIcon({4, 1, 2, 3})), R"({"Icon":4,"R":1,"G":2,"B":3})");
    EXPECT_EQ(Json::Write(DbGuildBlessing({BlessingType::Coins, 2, 638000000000000000})),
        R"({"BlessingType":1,"Level":2,"BlessingEndTicks":638000000000000000})");
    EXPECT_THAT(Json::Write(DbGameStatisticData{}),
        AllOf(StartsWith(R"({"Feathers":0,"Pets":0,"JewelsMagic":0)"), EndsWith(R"("ContractEqEpic":0})")));

    // Absent columns, keys in another order, missing and unknown ones.
    EXPECT_THAT(DbCharacter().AddedPoints(), IsEmpty());
    EXPECT_EQ(DbCharacter().Contracts().ActiveContracts, std::nullopt);
    DbAccountStorage storage;
    storage.ItemsData = std::string(R"([{"New":1,"ItemHash":9,"ItemId":"a"}])");
    // Stops here if the list is empty, since the next lines index into it.
    ASSERT_EQ(storage.Items().size(), 1u);
    EXPECT_EQ(storage.Items()[0].ItemHash, 9);
    EXPECT_EQ(storage.Items()[0].PremiumDuration, 0);
    EXPECT_EQ(DbGuild().Icon().Icon, 0);
}
}
