#pragma once
#include "model/MapType.h"
#include "model/TopPlayerModel.h"
#include "persistence/repositories/Accounts.h"
#include "persistence/repositories/CharacterRecords.h"

struct DbCharacter : DbEntity {
    static constexpr std::string_view Table = "characters";
    static constexpr std::array Unique{"Name"};
    static constexpr std::array Indexes{
        "AccountId", "PermissionType,Level,Id", "ClassType,PermissionType,Level", "KillsCount"};
    std::string Name;
    std::optional<int32_t> GuildId;  // 0 or none outside a guild
    int32_t AccountId = 0;
    std::optional<DbTime> LoginTime, LogoutTime, Lastsaved;
    CharacterSkinType Skin{}, EquippedSkin{};  // chosen at the start, and worn
    ::PermissionType PermissionType{};
    float X = 0, Y = 0;
    MapType Map{};
    int32_t Level = 0, Rebirths = 0;
    int64_t Experience = 0;
    int32_t Hp = 0, Mana = 0;
    int64_t Coins = 0;
    bool Online = false;
    int64_t Trials = 0, TempTrials = 0;
    int32_t InstanceId = 0;                     // 0: in none
    std::optional<float> InstanceX, InstanceY;  // where it entered the instance; the database keeps whole numbers
    int32_t KillsCount = 0;
    ::ClassType ClassType{};
    ::PvpStatus PvpStatus{};
    int32_t PkPoints = 0;
    DbJson AddedPointsData, ContractsData, InventoryData, EquipmentData, ProfessionsData, SkillsData, EquipedSkillsData,
        MasterySkillsData;

    std::map<StatType, int32_t> AddedPoints() const;
    DbCharacterContracts Contracts() const;
    std::vector<DbCharacterItem> Inventory() const;
    std::vector<DbCharacterItem> Equipment() const;
    std::vector<DbCharacterProfession> Professions() const;
    std::vector<DbCharacterSkill> Skills() const;
    std::vector<DbCharacterSkill> EquipedSkills() const;
    std::vector<DbCharacterMasterySkills> MasterySkills() const;
};
BOOST_DESCRIBE_STRUCT(DbCharacter, (DbEntity),
    (Name, GuildId, AccountId, LoginTime, LogoutTime, Lastsaved, Skin, EquippedSkin, PermissionType, X, Y, Map, Level,
        Rebirths, Experience, Hp, Mana, Coins, Online, Trials, TempTrials, InstanceId, InstanceX, InstanceY, KillsCount,
        ClassType, PvpStatus, PkPoints, AddedPointsData, ContractsData, InventoryData, EquipmentData, ProfessionsData,
        SkillsData, EquipedSkillsData, MasterySkillsData))

// A copy of everything that is stored of a character. Its items become JSON only on the database's threads, which
// spares the main loop that work. The row holds everything else; columns that no feature changes are written back as
// they were read.
struct CharacterSave {
    DbCharacter Row;
    std::vector<GameItem> Inventory;
    std::vector<std::pair<EquipmentSlotType, GameItem>> Equipment;
    // Those of its account. None: not opened, and so not written.
    std::optional<std::vector<GameItem>> Storage, CastleStorage;

    static CharacterSave Of(DbCharacter row);  // moves the items out of the row
};

struct CharacterCard {  // in the list of an account's characters
    std::string name;
    int32_t level = 0;
    CharacterSkinType skin{};  // the one it wears
    ClassType classType{};
};

struct DbCharacterRepository : DbRepository<DbCharacter> {
    // A character with its storages, in one transaction with what `also` writes: what passes to the market or a guild
    // is never stored on one side alone. False: it was refused, and the log says why.
    static Later<bool> Save(CharacterSave character, std::function<void(DbConnection&)> also = {});

    static Later<bool> AnyOnlineByAccountId(int32_t accountId);
    static Later<bool> AnyByNameAsync(std::string name);
    static Later<int32_t> CountByAccountIdAsync(int32_t accountId);
    static Later<std::vector<CharacterCard>> GetLoadCharactersByAccountIdAsync(int32_t accountId);
    // The character with its account's storage. None if it is another account's, or cannot be read; the log says why.
    static Later<std::optional<CharacterSave>> GetCharacterSelectByName(std::string name, int32_t accountId);
    static Later<bool> UpdateSetOnline(DbCharacter& row);  // sets it in `row` too, which later saves write back
    struct Deletion {
        std::string Name;        // as it is stored, which `name` may spell otherwise; empty: there is no such character
        bool IsDeleted = false;  // false: it is in the world or leads a guild
        bool LeadsGuild = false;
    };
    // Deletes a character of this account, with its membership in a guild, its offers and the coins that it is owed.
    static Later<Deletion> Delete(std::string name, int32_t accountId);

    static Later<std::vector<TopPlayerModel>> GetTopPlayersByLevel(ClassType classType);
    static Later<std::vector<TopPlayerModel>> GetKillerPlayersByLevel();
    static Later<int32_t> GetTopPlayersPosition(std::string nickname);  // 1 is the first; 0: it has none
};
