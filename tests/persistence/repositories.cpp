/*
 * Exercises the repositories against a test database, from accounts and characters to guilds, the
 * castle, market offers and server rows. The fixture points the shared data context at that
 * database, and its helpers turn asynchronous calls into blocking ones, so that a test reads as a
 * plain sequence of steps. Most values are written through one call and read back through another,
 * so what is compared has been through the database. Order matters within a test: later
 * expectations count on the rows that earlier lines left behind.
 */
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include "support/TestDatabase.h"
#include <gmock/gmock.h>

namespace {
using namespace testing;

struct Repositories : Test {
    // The members stand at the end of the struct but are built before this body runs, so the
    // settings are ready. The framework makes a new fixture for each test, so the context is
    // initialized anew each time.
    Repositories() { MySqlDataContext::Initialize(database.settings); }
    // Goes through the shared context, so it works only once the constructor above has run. The
    // operation is taken by value and moved on, which lets a call's result be passed in directly.
    template <class T> static T Wait(Later<T> later) { return MySqlDataContext::Instance().Wait(std::move(later)); }
    static DbAccount Account(std::string login, std::string email = "") {
        DbAccount account;
        account.Login = login;
        account.Email = email.empty() ? login + "@example.org" : email;
        account.Password = "hash";
        account.Salt = "salt";
        return account;
    }
    // Inserts the row at once and returns it with the id the database gave, so that a test can
    // change it and hand it to Update or Save.
    static DbCharacter Character(
        std::string name, int32_t account, int32_t level = 1, ClassType kind = ClassType::Knight) {
        DbCharacter row;
        row.Name = name;
        row.AccountId = account;
        row.Level = level;
        row.ClassType = kind;
        row.Id = Wait(DbCharacterRepository::CreateWithReturn(row));
        return row;
    }
    static GameItem Item(std::string id) {
        ICharacterItem stored;
        stored.ItemId = id;
        stored.ItemHash = 5;
        stored.Perks.emplace();  // none and an empty list are read alike
        return GameItem::CreateNew(stored);
    }
    // Gives the new guild's id, or 0 when the founding is refused. The lambda captures by value,
    // so it holds its own copies of the guild and the name and doesn't depend on the caller's.
    static int32_t Found(const DbGuild& guild, const std::string& founder) {
        return Wait(MySqlDataContext::Instance().Write(
            {},
            [=](DbConnection& connection) { return DbGuildRepository::CreateWithMaster(connection, guild, founder); },
            0));
    }
    // The lambda can only return true, so a false result is the last argument, which Write hands
    // back when the work fails.
    static bool Write(const std::vector<StoredGuild>& guilds) {
        return Wait(MySqlDataContext::Instance().Write(
            {},
            [=](DbConnection& connection) {
                DbGuildRepository::Write(connection, guilds);
                return true;
            },
            false));
    }
    // The order of these three counts: the use refers to the world, so it is built after it and
    // destroyed before it.
    TestDatabase database;
    World world{World::Role::Server, 1};
    World::Use use{world};
};

TEST_F(Repositories, SignUpLogInAndRecovery) {
    using Accounts = DbAccountRepository;
    EXPECT_TRUE(Wait(Accounts::CreateAsync(Account("Bob"))));
    EXPECT_FALSE(Wait(Accounts::CreateAsync(Account("bOB", "other@example.org"))));
    EXPECT_FALSE(Wait(Accounts::CreateAsync(Account("Other", "BOB@example.org"))));
    EXPECT_TRUE(Wait(Accounts::AnyWithLogin("BOB")));
    EXPECT_TRUE(Wait(Accounts::AnyWithEmail("bob@example.org")));
    // Were this text pasted into the statement, its quote would close the literal and "or 1=1"
    // would match Bob's row. As a bound value it is merely an address that nobody has.
    EXPECT_FALSE(Wait(Accounts::AnyWithEmail("' or 1=1 -- ")));
    const auto bob = Wait(Accounts::GetAccountByLoginAsync("bob"));
    ASSERT_TRUE(bob);
    EXPECT_EQ(bob->Login, "Bob");
    EXPECT_EQ(bob->PremiumGems, 0);
    // A new account has no value here rather than 0, so spending has to treat null as nothing
    // spent yet.
    EXPECT_EQ(bob->UsedPremiumGems, std::nullopt);
    EXPECT_THAT(bob->PremiumSkins(), IsEmpty());
    EXPECT_EQ(Wait(Accounts::GetAccountByLoginAsync("nobody")), std::nullopt);

    // Somebody's address as one's own login takes no account over.
    EXPECT_TRUE(Wait(Accounts::CreateAsync(Account("first@example.org", "thief@example.org"))));
    EXPECT_TRUE(Wait(Accounts::CreateAsync(Account("Second", "first@example.org"))));
    // Two rows match this text, one by its login and one by its address. The address has to win.
    EXPECT_EQ(Wait(Accounts::GetRecoveryPasswordDataByLoginOrEmailAsync("first@example.org"))->Login, "Second");

    EXPECT_EQ(Wait(Accounts::GetResetPasswordDataByLoginOrEmailAsync("Bob"))->RecoveryPasswordCode, std::nullopt);
    // The second, identical call changes nothing in the row and must still succeed, while an
    // unknown id fails. The answer therefore tells whether the account exists, not whether a value
    // changed.
    EXPECT_TRUE(Wait(Accounts::TryUpdateRecoveryPasswordCodeAsync(bob->Id, 1234)));
    EXPECT_TRUE(Wait(Accounts::TryUpdateRecoveryPasswordCodeAsync(bob->Id, 1234)));
    EXPECT_FALSE(Wait(Accounts::TryUpdateRecoveryPasswordCodeAsync(999, 1234)));
    EXPECT_EQ(Wait(Accounts::GetResetPasswordDataByLoginOrEmailAsync("Bob"))->RecoveryPasswordCode, 1234);
    // A new password also clears the recovery code, so a code serves for one change only.
    EXPECT_TRUE(Wait(Accounts::TryUpdatePasswordAsync(bob->Id, "new", "newer")));
    EXPECT_EQ(Wait(Accounts::GetResetPasswordDataByLoginOrEmailAsync("Bob"))->RecoveryPasswordCode, std::nullopt);
    EXPECT_EQ(Wait(Accounts::GetAccountByLoginAsync("Bob"))->Password, "new");
}

TEST_F(Repositories, GemsAreSpentOnceAndBansEnd) {
    DbAccount rich = Account("Rich");
    rich.PremiumGems = 100;
    const int32_t id = Wait(DbAccountRepository::CreateWithReturn(rich));
    // Reads the row afresh at each call, so the expectations below see what is stored at that
    // moment.
    const auto now = [] { return *Wait(DbAccountRepository::GetAccountByLoginAsync("Rich")); };
    const auto spend =
        [id](int price, std::optional<int64_t> vip = {}, std::optional<std::vector<CharacterSkinType>> skins = {}) {
            const auto write = [=](DbConnection& connection) {
                DbAccountRepository::UpdateUsedPremiumGems(connection, id, price, vip, skins);
                return true;
            };
            return Wait(MySqlDataContext::Instance().Write(id, write, false));
        };
    // Of 100 gems 60 are spent. Another 60 would make 120 and is refused without a trace, then 40
    // brings the sum to exactly 100, which is still allowed.
    EXPECT_TRUE(spend(60, 638000000000000000));
    EXPECT_FALSE(spend(60));
    // No date is passed here, and the one from the first purchase must survive: an empty optional
    // leaves its column alone.
    EXPECT_TRUE(spend(40, {}, std::vector{CharacterSkinType::FemaleVampire, CharacterSkinType::FireBeast}));
    EXPECT_EQ(now().UsedPremiumGems, 100);
    EXPECT_EQ(now().VipDateEnd, 638000000000000000);
    EXPECT_EQ(now().PremiumSkinsData.text, "[10,12]");

    DbBan ban;
    ban.AccountId = id;
    ban.Reason = "rude";
    // This ban ran out ten seconds ago, so it isn't found. The second row keeps the same past date
    // but is permanent, and then the date no longer counts.
    ban.EndDate = UtcTicks::Now() - 10 * UtcTicks::PerSecond;
    Wait(DbRepository<DbBan>::Create(ban));
    EXPECT_FALSE(Wait(DbBanAccountRepository::GetByAccountIdAsync(id)));
    ban.Permanent = true;
    Wait(DbRepository<DbBan>::Create(ban));
    EXPECT_EQ(Wait(DbBanAccountRepository::GetByAccountIdAsync(id))->Reason, "rude");
}

TEST_F(Repositories, ACharacterIsSavedWithItsStorages) {
    using Characters = DbCharacterRepository;
    // The emoji takes four bytes in UTF-8, which a three-byte character set can't hold. Item "d"
    // belongs to the account rather than to her, and is read back below by the account's id.
    CharacterSave anna{Character("Anna 😀", 1), {Item("a"), Item("b")},
        {{static_cast<EquipmentSlotType>(3), Item("c")}}, {{Item("d")}}, {}};
    // The helper has already inserted her, so a second creation is refused.
    EXPECT_FALSE(Wait(Characters::CreateAsync(anna.Row)));
    EXPECT_FALSE(Wait(Characters::AnyOnlineByAccountId(1)));
    // Nothing is waited for here, yet the next read must see the flag: work has to take effect in
    // the order in which it was handed over.
    Characters::UpdateSetOnline(anna.Row);
    EXPECT_TRUE(Wait(Characters::AnyOnlineByAccountId(1)));
    // MySQL rounds a FLOAT to about six digits when it prints it, here to 130.123, so the exact
    // comparison below notices any loss on the way.
    anna.Row.X = 130.123456f;
    anna.Row.SkillsData = std::string(R"([{"Future":1}])");
    Characters::Save(anna);
    const auto read = Wait(Characters::GetCharacterSelectByName("ANNA 😀", 1));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Row.X, 130.123456f);
    EXPECT_TRUE(read->Row.Online);
    EXPECT_EQ(read->Row.SkillsData.text, R"([{"Future":1}])");
    EXPECT_EQ(read->Inventory, anna.Inventory);
    EXPECT_EQ(read->Equipment, anna.Equipment);
    EXPECT_EQ(read->Storage, anna.Storage);
    EXPECT_EQ(Wait(DbAccountStorageRepository::GetByAccountId(1)).Items().at(0).ItemId, "d");
    EXPECT_THAT(Wait(DbAccountCastleStorageRepository::GetByAccountId(1)).Items(), IsEmpty());
    // The name alone isn't enough: the character must belong to the account that asks.
    EXPECT_FALSE(Wait(Characters::GetCharacterSelectByName("Anna 😀", 2)));

    // All of a step or nothing, also when the other table is damaged: she does not wait for its repair.
    anna.Inventory.clear();
    // The extra step runs together with the save and fails, once on a table that doesn't exist and
    // once on an error raised by hand. Either way the save has to be undone with it, so the
    // emptied inventory is never stored and both items are still there afterwards.
    for (const char* other : {"insert into nothing values (1)", "signal sqlstate 'HY000' set mysql_errno = 1030"})
        EXPECT_FALSE(Wait(Characters::Save(anna, [=](DbConnection& connection) { connection.Run(other); })));
    EXPECT_EQ(Wait(Characters::GetCharacterSelectByName("Anna 😀", 1))->Inventory.size(), 2u);
}

TEST_F(Repositories, ListsOfCharacters) {
    using Characters = DbCharacterRepository;
    Character("Low", 1, 5);
    Character("High", 1, 50);
    Character("Equal", 2, 50, ClassType::Wizard);
    // With level 99 and 9 kills the admin would lead both lists below, which shows that admins are
    // left out of them.
    DbCharacter admin = Character("Admin", 3, 99);
    admin.PermissionType = PermissionType::Admin;
    admin.KillsCount = 9;
    Wait(Characters::Update(admin));
    DbCharacter killer = Character("O'Killer", 4, 2);
    killer.KillsCount = 3;
    Wait(Characters::Update(killer));

    const auto cards = Wait(Characters::GetLoadCharactersByAccountIdAsync(1));
    ASSERT_EQ(cards.size(), 2u);
    EXPECT_EQ(cards[1].name, "High");
    EXPECT_EQ(Wait(Characters::CountByAccountIdAsync(1)), 2);
    EXPECT_EQ(Wait(Characters::CountByAccountIdAsync(77)), 0);
    EXPECT_TRUE(Wait(Characters::AnyByNameAsync("lOW")));
    // Sorted by falling level within one class. "Equal" has level 50 too but is a wizard, so it is
    // absent.
    EXPECT_THAT(Wait(Characters::GetTopPlayersByLevel(ClassType::Knight)),
        ElementsAre(TopPlayerModel{"High", 50, ClassType::Knight}, TopPlayerModel{"Low", 5, ClassType::Knight},
            TopPlayerModel{"O'Killer", 2, ClassType::Knight}));
    // The number in the model is the count of kills here, 3, and not the level, 2.
    EXPECT_THAT(
        Wait(Characters::GetKillerPlayersByLevel()), ElementsAre(TopPlayerModel{"O'Killer", 3, ClassType::Knight}));
    // Places count across all classes. "High" and "Equal" share level 50, and the one created
    // first comes first. An admin and an unknown name both get 0, and case is ignored.
    for (const auto& [name, place] : std::map<std::string, int>{
             {"High", 1}, {"Equal", 2}, {"low", 3}, {"O'Killer", 4}, {"Admin", 0}, {"nobody", 0}}) {
        EXPECT_EQ(Wait(Characters::GetTopPlayersPosition(name)), place) << name;
    }
}

TEST_F(Repositories, ADeletedCharacterLeavesNothingToItsName) {
    using Characters = DbCharacterRepository;
    Character("Gone", 1);
    Character("Master", 1);
    DbCharacter busy = Character("Busy", 1);
    Characters::UpdateSetOnline(busy);
    DbGuild guild;
    guild.Name = "Wolves";
    const int32_t guildId = Found(guild, "Master");
    EXPECT_GT(guildId, 0);
    // From here on "Gone" leaves traces in three other tables: a guild membership, coins owed and
    // a market offer. All of them refer to the character by name, so a later character of that
    // name would inherit them.
    DbGuildMember member;
    member.GuildId = guildId;
    member.CharacterName = "Gone";
    EXPECT_TRUE(Wait(DbRepository<DbGuildMember>::Create(member)));
    DbMarketSellCoin owed;
    owed.Owner = "Gone";
    owed.Amount = 5;
    DbMarketSellCoinRepository::Create(owed);
    DbMarketItemRepository::Create(DbMarketItem::CreateNew(Item("x"), {0, "Gone", 10, 1}));

    // Puts the answer into a tuple. An empty name means that the account has no such character; a
    // name without the deleted flag means it was found but kept.
    const auto remove = [&](const std::string& name, int32_t account) {
        const auto deletion = Wait(Characters::Delete(name, account));
        return std::tuple(deletion.Name, deletion.IsDeleted, deletion.LeadsGuild);
    };
    EXPECT_EQ(remove("Gone", 2), std::tuple("", false, false));
    // A guild's master is kept, and the last flag gives the reason. The character that is online
    // is kept as well, with neither flag set.
    EXPECT_EQ(remove("Master", 1), std::tuple("Master", false, true));
    EXPECT_EQ(remove("Busy", 1), std::tuple("Busy", false, false));
    EXPECT_EQ(remove("gone ", 1), std::tuple("Gone", true, false)) << "the database sees no difference";
    EXPECT_FALSE(Wait(Characters::AnyByNameAsync("Gone")));
    EXPECT_THAT(Wait(DbMarketSellCoinRepository::GetByNameAsync("Gone")), IsEmpty());
    EXPECT_THAT(Wait(DbMarketItemRepository::GetAll()), IsEmpty());
    // The guild had two members, and only its master is left.
    EXPECT_EQ(Wait(DbGuildRepository::GetAll()).at(0).Members->size(), 1u);
}

TEST_F(Repositories, GuildsAndTheCastle) {
    DbGuild wolves;
    wolves.Name = "Wolves";
    wolves.Level = 1;
    wolves.IconData.Write(DbGuildIcon({1, 2, 3, 4}));
    const int32_t id = Found(wolves, "Anna");
    EXPECT_EQ(Found(wolves, "Bert"), 0) << "the name is taken";
    wolves.Name = "Bears";
    // The refused founding must leave no guild behind: only two are read below. Bert's refusal
    // likewise left him free to found one on the next line.
    EXPECT_EQ(Found(wolves, "Anna"), 0) << "she has a guild";
    const int32_t bears = Found(wolves, "Bert");
    EXPECT_TRUE(Wait(DbGuildRepository::GuildExistsWithName("wolves")));

    // Anna goes from one guild to the other, with all that has changed in both.
    std::vector<StoredGuild> all = Wait(DbGuildRepository::GetAll());
    ASSERT_EQ(all.size(), 2u);
    // More than 32 bits can hold, so the column and the field must both be 64 bits wide.
    all[0].Row.Experience = 3'000'000'000;
    all[0].Row.Notice = "Howl!";
    // Changed on purpose to show that this write leaves the name alone: "Wolves" is read back
    // below.
    all[0].Row.Name = "Never written";
    all[0].Row.BlessingsData.Write(std::vector{DbGuildBlessing({BlessingType::Coins, 2, 7})});
    all[0].Contracts = {{ContractQuestType::Points, TierType::II, 0, 50, 8, 0, 12}};
    // Anna is copied in front of Bert before her old place is given to Cyd; the other way round
    // Cyd would be copied. Bert now stands at index 1, where his rank is changed further down.
    all[1].Members->insert(all[1].Members->begin(), all[0].Members->at(0));
    all[0].Members->at(0).name = "Cyd";
    // A connection of its own, to look at row ids that the repository's result doesn't show.
    DbConnection connection(database.settings);
    const auto rowOf = [&](const std::string& name) {
        return *Db::SelectOne<DbGuildMember>(
            connection, Db::From<DbGuildMember>("where CharacterName = @name"), {{"name", name}});
    };
    const DbGuildMember bert = rowOf("Bert"), anna = rowOf("Anna");
    all[1].Members->at(1).rank = GameGuildRank::Vice;
    EXPECT_TRUE(Write(all) && Write(all)) << "also again, after a broken link";
    EXPECT_TRUE(rowOf("Bert").Id == bert.Id && rowOf("Bert").GuildRank == GameGuildRank::Vice)
        << "his row tells when he joined, also when others have risen above him";
    // Moving to another guild gives her a new row, while Bert keeps his. So she is read after him,
    // although she was put in front.
    EXPECT_NE(rowOf("Anna").Id, anna.Id);
    all = Wait(DbGuildRepository::GetAll());
    EXPECT_EQ(all[0].Row.Name, "Wolves");
    EXPECT_EQ(all[0].Row.Experience, 3'000'000'000);
    EXPECT_EQ(all[0].Row.Blessings().at(0).Level, 2);
    ASSERT_EQ(all[0].Contracts.size(), 1u);
    EXPECT_THAT(all[0].Contracts[0], AllOf(Field(&GameGuildContract::progress, 12),
                                         Field(&GameGuildContract::count, 50), Field(&GameGuildContract::metadata, 8)));
    EXPECT_THAT(*all[0].Members, ElementsAre(Field(&GameGuildMember::name, "Cyd")));
    EXPECT_THAT(
        *all[1].Members, ElementsAre(Field(&GameGuildMember::name, "Bert"), Field(&GameGuildMember::name, "Anna")));
    // An empty list and an absent one differ: the first removes the guild, the second leaves its
    // members as they are. Only "Wolves" remains, still with Cyd.
    all[1].Members->clear();
    all[0].Members.reset();
    EXPECT_TRUE(Write(all));
    all = Wait(DbGuildRepository::GetAll());
    EXPECT_TRUE(all.size() == 1 && all[0].Members->size() == 1 && bears > id);

    EXPECT_FALSE(Wait(DbCastleStatusRepository::GetLastStatus()));
    DbCastleStatus won;
    won.GuildId = id;
    won.StagesData = R"({"LeftGate":{"Door":{"Hp":1,"Defense":2,"Recovery":3}}})";
    Wait(DbCastleStatusRepository::Create({}));
    Wait(DbCastleStatusRepository::Create(won));
    EXPECT_EQ(Wait(DbCastleStatusRepository::GetLastStatus())->Stages()["LeftGate"]["Door"].Defense, 2);
    // Each siege that is won has a row, also one that its owners win again. An upgrade has none.
    const auto rows = [&] { return Db::Select<DbCastleStatus>(connection, Db::From<DbCastleStatus>()).size(); };
    // Two rows exist already. With start 0 nothing is added. Then the siege is moved and the win
    // at -500 adds a third row. The last round writes that same win again, finds three rows, skips
    // the move and adds nothing.
    for (const auto& [start, expected] : {std::pair{0, 2u}, {-500, 3u}, {-500, 3u}}) {
        if (start && rows() == 2) Wait(DbCastleStatusRepository::UpdateSiege(0, 500));
        won.SiegeStart = start;
        all[0].Castle = won;
        EXPECT_TRUE(Write(all));
        EXPECT_EQ(rows(), expected);
    }
}

TEST_F(Repositories, MarketAndServer) {
    ICharacterItem stored;
    stored.ItemId = "sword";
    stored.ItemHash = 8;
    stored.ItemLevel = 4;
    // The duration isn't kept by an offer, which is why the sword is set to 0 before the
    // comparison below.
    stored.PremiumDuration = 5;
    stored.DurabilityDown = 0.5f;
    stored.Perks = std::vector<DbPerkModel>{{static_cast<PerkType>(7), 90}};
    GameItem sword = GameItem::CreateNew(stored);
    const int32_t id =
        Wait(DbMarketItemRepository::CreateWithReturn(DbMarketItem::CreateNew(sword, {0, "Anna", 10, 3})));
    EXPECT_TRUE(Wait(DbMarketItemRepository::UpdateAmount(id, 2)));
    const auto offers = Wait(DbMarketItemRepository::GetAll());
    ASSERT_EQ(offers.size(), 1u);
    EXPECT_EQ(offers[0].Amount, 2);
    // An item without a gear score is stored as the JSON text null.
    EXPECT_EQ(offers[0].GearScoreData.text, "null");
    sword.premiumDuration = 0;
    // Compares the JSON forms, so one expectation covers all the fields they contain.
    EXPECT_EQ(
        Json::Write(DbCharacterItem::CreateNew(offers[0].Item())), Json::Write(DbCharacterItem::CreateNew(sword)));

    EXPECT_FALSE(Wait(DbServerDataRepository::GetLast()));
    // The three updates below need a row to change, so an empty one is created first. Their values
    // are exact in binary, so plain equality holds.
    Wait(DbServerDataRepository::Create({}));
    DbServerDataRepository::UpdateXpRate(2.5f);
    DbServerDataRepository::UpdateDropRate(3);
    DbServerDataRepository::UpdateXpBoostTime(7200.25);
    const auto data = Wait(DbServerDataRepository::GetLast());
    EXPECT_EQ(data->XpRate, 2.5f);
    EXPECT_EQ(data->DropRate, 3);
    EXPECT_EQ(data->XpBoostTime, 7200.25);
    EXPECT_FALSE(Wait(DbGameStatisticRepository::GetLast()));
    Wait(DbGameStatisticRepository::Create({}));
    EXPECT_EQ(Wait(DbGameStatisticRepository::GetLast())->GetData().Pets, 0);
    DbRedDragonInvasion today;
    // A day without a time is read back as its midnight.
    today.Date = DbTime::Parse("2026-12-22");
    Wait(DbRedDragonInvasionRepository::Create(today));
    EXPECT_EQ(Wait(DbRedDragonInvasionRepository::GetLastRow())->Date.Text(), "2026-12-22 00:00:00");

    DbGameLog log;
    // Each round adds two letters of two bytes, which makes 120,000 bytes in UTF-8. That is more
    // than the 65,535 of a MySQL text column, and the log must still be accepted.
    for (int i = 0; i < 30000; ++i) log.Message += "żó";
    EXPECT_TRUE(Wait(DbGameLogRepository::Create(log)));
    EXPECT_TRUE(Wait(DbClientLogRepository::Create({{}, "Anna", "Error", "Oops", ""})));
}
}
