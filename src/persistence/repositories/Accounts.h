#pragma once
#include "model/CharacterTypes.h"
#include "persistence/repositories/Repository.h"
#include "persistence/repositories/StoredItems.h"

struct DbAccount : DbEntity {
    static constexpr std::string_view Table = "accounts";
    static constexpr std::array Unique{"Login", "Email"};
    std::string Login;
    std::string Password;  // its hash
    std::string Email, Salt;
    std::optional<DbTime> Lastlogin;
    bool Banned = false, IsMod = false;
    std::string LoginToken;
    std::optional<int32_t> RecoveryPasswordCode;  // while one is pending
    std::optional<int64_t> PremiumGems, UsedPremiumGems;
    std::optional<int64_t> VipDateEnd;  // in ticks, UTC
    DbJson PremiumSkinsData;
    std::vector<CharacterSkinType> PremiumSkins() const;
};
BOOST_DESCRIBE_STRUCT(DbAccount, (DbEntity),
    (Login, Password, Email, Salt, Lastlogin, Banned, IsMod, LoginToken, RecoveryPasswordCode, PremiumGems,
        UsedPremiumGems, VipDateEnd, PremiumSkinsData))

// Entered by administrators; the server only reads them.
struct DbBan : DbEntity {
    static constexpr std::string_view Table = "bans";
    static constexpr std::array Indexes{"AccountId"};
    int32_t AccountId = 0;
    std::string AccountLogin, Reason;
    DbTime EndDate;
    std::string ExecutiveUser;
    bool Permanent = false;
};
BOOST_DESCRIBE_STRUCT(DbBan, (DbEntity), (AccountId, AccountLogin, Reason, EndDate, ExecutiveUser, Permanent))

struct DbAccountStorage : DbEntity {
    static constexpr std::string_view Table = "account_storages";
    static constexpr std::array Unique{"AccountId"};
    int32_t AccountId = 0;
    DbJson ItemsData;
    std::vector<DbCharacterItem> Items() const;
};
BOOST_DESCRIBE_STRUCT(DbAccountStorage, (DbEntity), (AccountId, ItemsData))

struct DbAccountCastleStorage : DbAccountStorage {
    static constexpr std::string_view Table = "account_castle_storage";
};
BOOST_DESCRIBE_STRUCT(DbAccountCastleStorage, (DbAccountStorage), ())

// Accounts change by single columns only: the whole row is written once, at sign-up, by CreateAsync, which says no when
// the login or the e-mail address is taken.
struct DbAccountRepository : DbRepository<DbAccount> {
    static Later<bool> AnyWithLogin(std::string login);
    static Later<bool> AnyWithEmail(std::string email);
    static Later<std::optional<DbAccount>> GetAccountByLoginAsync(std::string login);
    // For password recovery, by login or e-mail: an account's own address wins over another's login that spells the
    // same. Id, Login, Email and RecoveryPasswordCode are filled.
    static Later<std::optional<DbAccount>> GetRecoveryPasswordDataByLoginOrEmailAsync(std::string metadata);
    static Later<std::optional<DbAccount>> GetResetPasswordDataByLoginOrEmailAsync(std::string metadata);
    static Later<bool> TryUpdateRecoveryPasswordCodeAsync(int32_t id, std::optional<int32_t> code);
    // Deletes the recovery code as well.
    static Later<bool> TryUpdatePasswordAsync(int32_t id, std::string newPassword, std::string salt);

    // PremiumGems and UsedPremiumGems are filled.
    static Later<std::optional<DbAccount>> GetPremiumGemsAsync(int32_t id);
    // For use within a write: spends gems of the account, and stores what they bought. When there are too few it
    // throws, and the whole write fails.
    static void UpdateUsedPremiumGems(DbConnection& connection, int32_t id, int64_t price,
        std::optional<int64_t> vipEndDate = {}, const std::optional<std::vector<CharacterSkinType>>& premiumSkins = {});
};

struct DbBanAccountRepository {
    static Later<std::optional<DbBan>> GetByAccountIdAsync(int32_t accountId);  // a ban that is in force
};

// One row for each account. There is none until something is saved.
struct DbAccountStorageRepository {
    static Later<DbAccountStorage> GetByAccountId(int32_t accountId);
};
struct DbAccountCastleStorageRepository {
    static Later<DbAccountCastleStorage> GetByAccountId(int32_t accountId);
};
