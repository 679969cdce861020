/*
 * Reads and changes accounts, their bans and their two kinds of storage. Each query is handed to
 * MySqlDataContext as a function that gets the connection, and the caller receives a Later. Small
 * helpers build the common forms: a test for existence, a change by id, and a storage lookup.
 * UpdateUsedPremiumGems is the exception: it takes a connection and runs inside a write that
 * another repository has begun.
 */
#include "persistence/repositories/Accounts.h"

namespace {
using Context = MySqlDataContext;

// The statement must use @value, which is bound and not pasted into the text.
Later<bool> Any(std::string sql, std::string value) {
    return Context::Instance().Read(
        Context::Nothing, [sql = std::move(sql), value = std::move(value)](DbConnection& connection) {
            return !connection.Run(sql, {{"value", value}}).rows.empty();
        });
}

// Adds @id to the given values, so each statement must pick its row with it. The result is false
// when no row was changed, for example because the id is unknown.
Later<bool> Change(int32_t id, std::string sql, std::vector<std::pair<std::string, DbValue>> values) {
    return Context::Instance().Write(id, [=](DbConnection& connection) {
        DbParameters parameters(values.begin(), values.end());
        parameters.emplace_back("id", int64_t{id});
        return connection.Run(sql, parameters).changed != 0;
    });
}

// An account without a row gets an empty storage that carries its id. Nothing is inserted by
// reading.
template <class Storage> Later<Storage> StorageOf(int32_t accountId) {
    return Context::Instance().Read(accountId, [accountId](DbConnection& connection) {
        Storage storage;
        storage.AccountId = accountId;
        return Db::SelectOne<Storage>(
            connection, Db::From<Storage>("where AccountId = @accountId"), {{"accountId", int64_t{accountId}}})
            .value_or(storage);
    });
}
}

Later<bool> DbAccountRepository::AnyWithLogin(std::string login) {
    return Any("select id from accounts where Login=@value LIMIT 1", std::move(login));
}
Later<bool> DbAccountRepository::AnyWithEmail(std::string email) {
    return Any("select id from accounts where Email=@value LIMIT 1", std::move(email));
}

Later<std::optional<DbAccount>> DbAccountRepository::GetAccountByLoginAsync(std::string login) {
    return Context::Instance().Read(
        Context::Nothing, [login = std::move(login), &context = Context::Instance()](DbConnection& connection) {
            // Used twice, because the account's id is known only after the first lookup. If there
            // were writes to wait for, the first row may be out of date and is read again.
            const auto find = [&] {
                static const std::string sql = Db::From<DbAccount>("where Login=@login");
                auto account = Db::SelectOne<DbAccount>(connection, sql, {{"login", login}});
                // Callers get a number for PremiumGems even where the column is null.
                // UsedPremiumGems may still be empty.
                if (account && !account->PremiumGems) account->PremiumGems = 0;
                return account;
            };
            auto account = find();
            // A character of the account that has just left may have spent gems in a write that is still under way.
            return account && context.WaitForWrites(account->Id) ? find() : account;
        });
}

// The comparison in "order by" gives 1 or 0, so a match by e-mail comes first. If the text is the
// login of account 5 and the e-mail of account 9, account 9 is returned.
Later<std::optional<DbAccount>> DbAccountRepository::GetRecoveryPasswordDataByLoginOrEmailAsync(std::string metadata) {
    return Context::Instance().Read(Context::Everything, [metadata = std::move(metadata)](DbConnection& connection) {
        return Db::SelectOne<DbAccount>(connection,
            "select Id, Login, Email, RecoveryPasswordCode from accounts where Login=@metadata or Email=@metadata "
            "order by Email=@metadata desc, Id LIMIT 1",
            {{"metadata", metadata}});
    });
}
Later<std::optional<DbAccount>> DbAccountRepository::GetResetPasswordDataByLoginOrEmailAsync(std::string metadata) {
    return GetRecoveryPasswordDataByLoginOrEmailAsync(std::move(metadata));
}

// Passing no code stores null, which ends a pending recovery.
Later<bool> DbAccountRepository::TryUpdateRecoveryPasswordCodeAsync(int32_t id, std::optional<int32_t> code) {
    return Change(id, "update accounts set RecoveryPasswordCode = @code where Id = @id", {{"code", Db::ToValue(code)}});
}
// One statement changes all three columns, so a new hash can never stand beside the old salt, and
// the code cannot be used a second time.
Later<bool> DbAccountRepository::TryUpdatePasswordAsync(int32_t id, std::string newPassword, std::string salt) {
    return Change(id,
        "update accounts set Password = @newPassword, Salt = @salt, RecoveryPasswordCode = null where Id = @id",
        {{"newPassword", std::move(newPassword)}, {"salt", std::move(salt)}});
}

Later<std::optional<DbAccount>> DbAccountRepository::GetPremiumGemsAsync(int32_t id) {
    return Context::Instance().Read(id, [id](DbConnection& connection) {
        return Db::SelectOne<DbAccount>(
            connection, "select PremiumGems, UsedPremiumGems from accounts where Id = @id", {{"id", int64_t{id}}});
    });
}
// The balance is tested in the same statement that spends the gems, so two purchases cannot both
// use the same ones. With 100 gems of which 70 are used, a price of 30 passes and makes the used
// count 100, while 31 matches no row. Null counts as 0.
void DbAccountRepository::UpdateUsedPremiumGems(DbConnection& connection, int32_t id, int64_t price,
    std::optional<int64_t> vipEndDate, const std::optional<std::vector<CharacterSkinType>>& premiumSkins) {
    // Columns for which no new value is given stay as they are.
    const auto done = connection.Run(
        "update accounts set UsedPremiumGems = coalesce(UsedPremiumGems, 0) + @price, VipDateEnd = "
        "coalesce(@vipEndDate, VipDateEnd), PremiumSkinsData = coalesce(@premiumSkins, PremiumSkinsData) "
        "where Id = @id and coalesce(PremiumGems, 0) - coalesce(UsedPremiumGems, 0) >= @price",
        {{"id", int64_t{id}}, {"price", price}, {"vipEndDate", Db::ToValue(vipEndDate)},
            {"premiumSkins", premiumSkins ? DbValue(Json::Write(*premiumSkins)) : DbValue()}});
    // An account that does not exist ends here too.
    if (!done.changed)
        throw DatabaseError(fmt::format("account {} has fewer than {} gems", id, price), DatabaseError::Kind::Refused);
}

// A permanent ban counts whatever its EndDate, and comes before the others. Among those, the one
// that ends last is taken. The time compared with is the program's UTC clock, not the database's.
// Only Reason, EndDate and Permanent are filled.
Later<std::optional<DbBan>> DbBanAccountRepository::GetByAccountIdAsync(int32_t accountId) {
    return Context::Instance().Read(Context::Nothing, [accountId](DbConnection& connection) {
        return Db::SelectOne<DbBan>(connection,
            "select Reason, EndDate, Permanent from bans where AccountId = @accountId "
            "and (Permanent or EndDate > @now) order by Permanent desc, EndDate desc LIMIT 1",
            {{"accountId", int64_t{accountId}}, {"now", DbTime(UtcTicks::Now()).Text()}});
    });
}

Later<DbAccountStorage> DbAccountStorageRepository::GetByAccountId(int32_t accountId) {
    return StorageOf<DbAccountStorage>(accountId);
}
Later<DbAccountCastleStorage> DbAccountCastleStorageRepository::GetByAccountId(int32_t accountId) {
    return StorageOf<DbAccountCastleStorage>(accountId);
}

// Returns a new list, so changes to it do not reach PremiumSkinsData.
std::vector<CharacterSkinType> DbAccount::PremiumSkins() const {
    return PremiumSkinsData.Read<std::vector<CharacterSkinType>>();
}
std::vector<DbCharacterItem> DbAccountStorage::Items() const { return ItemsData.Read<std::vector<DbCharacterItem>>(); }
