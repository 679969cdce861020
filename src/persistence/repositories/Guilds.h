#pragma once
#include "persistence/repositories/CharacterRecords.h"
#include "persistence/repositories/Repository.h"

struct DbGuildIcon {
    uint8_t Icon = 0, R = 0, G = 0, B = 0;
    DbGuildIcon() = default;
    explicit DbGuildIcon(const GameGuildIcon& live) : Icon(live.icon), R(live.r), G(live.g), B(live.b) {}
};
BOOST_DESCRIBE_STRUCT(DbGuildIcon, (), (Icon, R, G, B))

struct DbGuildBlessing {
    ::BlessingType BlessingType{};
    uint8_t Level = 0;
    int64_t BlessingEndTicks = 0;
    DbGuildBlessing() = default;
    explicit DbGuildBlessing(const GameGuildBlessing& live)
        : BlessingType(live.type), Level(live.level), BlessingEndTicks(live.ticksEnd) {}
};
BOOST_DESCRIBE_STRUCT(DbGuildBlessing, (), (BlessingType, Level, BlessingEndTicks))

// Its coins are only added to, never set: what a member pays is written with that member's save.
struct DbGuild : DbEntity {
    static constexpr std::string_view Table = "guilds";
    static constexpr std::array Unique{"Name"};
    static constexpr std::array NoUpdate{"Name", "Coins"};
    std::string Name, Notice;
    uint8_t Level = 0;
    int64_t Experience = 0, Coins = 0;
    std::optional<DbTime> LastContractPointsUpdate;
    int64_t LastContractsRefresh = 0;
    uint8_t ContractPoints = 0;
    DbJson IconData, BlessingsData, AvaiableContractsData;

    DbGuildIcon Icon() const { return IconData.Read<DbGuildIcon>(); }
    std::vector<DbGuildBlessing> Blessings() const { return BlessingsData.Read<std::vector<DbGuildBlessing>>(); }
    std::vector<DbCharacterContract> AvaiableContracts() const {
        return AvaiableContractsData.Read<std::vector<DbCharacterContract>>();
    }
};
BOOST_DESCRIBE_STRUCT(DbGuild, (DbEntity),
    (Name, Notice, Level, Experience, Coins, LastContractPointsUpdate, LastContractsRefresh, ContractPoints, IconData,
        BlessingsData, AvaiableContractsData))

struct DbGuildContract : DbEntity {  // an accepted one; only its progress changes
    static constexpr std::string_view Table = "guild_contracts";
    static constexpr std::array Indexes{"GuildId"};
    static constexpr std::array NoUpdate{"GuildId", "QuestType", "Tier", "Count", "Metadata"};
    int32_t GuildId = 0;
    ContractQuestType QuestType{};
    TierType Tier{};
    std::optional<int32_t> Progress;
    int32_t Count = 0, Metadata = 0;
};
BOOST_DESCRIBE_STRUCT(DbGuildContract, (DbEntity), (GuildId, QuestType, Tier, Progress, Count, Metadata))

struct DbGuildMember : DbEntity {  // only the rank changes
    static constexpr std::string_view Table = "guild_members";
    static constexpr std::array Unique{"CharacterName"};
    static constexpr std::array Indexes{"GuildId"};
    static constexpr std::array NoUpdate{"GuildId", "CharacterName"};
    int32_t GuildId = 0;
    std::string CharacterName;
    GameGuildRank GuildRank{};
};
BOOST_DESCRIBE_STRUCT(DbGuildMember, (DbEntity), (GuildId, CharacterName, GuildRank))

struct DbCastleObjectStage {
    uint8_t Hp = 0, Defense = 0, Recovery = 0;
};
BOOST_DESCRIBE_STRUCT(DbCastleObjectStage, (), (Hp, Defense, Recovery))

struct DbCastleStatus : DbEntity {  // one for each siege won; the newest counts
    static constexpr std::string_view Table = "castle_statuses";
    static constexpr std::array Indexes{"DateCreate"};
    std::optional<int32_t> GuildId;
    uint8_t UnlockedDimensionPortals = 0;
    std::string StagesData;
    std::optional<int32_t> Siege;  // what fell in the last siege, one bit for each object; none: there was no siege
    int64_t SiegeStart = 0;        // of the last siege, in UtcTicks; below 0: it is over, since then; 0: there was none
    using Parts = std::map<std::string, std::map<std::string, DbCastleObjectStage>>;  // by the names of part and object
    Parts Stages() const { return DbJson(StagesData).Read<Parts>(); }
};
BOOST_DESCRIBE_STRUCT(DbCastleStatus, (DbEntity), (GuildId, UnlockedDimensionPortals, StagesData, Siege, SiegeStart))

// A copy of everything that is stored of a guild.
struct StoredGuild {
    DbGuild Row;
    // Coins gained since the guild was last written, below 0 when it has spent more; without the payments of members.
    int64_t CoinsAdded = 0;
    std::vector<GameGuildContract> Contracts;
    // None: unchanged since the last write. An empty list: the guild is dissolved.
    std::optional<std::vector<GameGuildMember>> Members;
    std::optional<DbCastleStatus> Castle;  // only for the castle's owner; none: unchanged
};

struct DbGuildRepository : DbRepository<DbGuild> {
    static Later<std::vector<StoredGuild>> GetAll();
    static Later<bool> GuildExistsWithName(std::string name);
    // These run within a transaction of the caller. Guilds between which members have moved must be written in the same
    // one.
    static void Write(DbConnection& connection, const std::vector<StoredGuild>& guilds);
    // Throws when the guild is dissolved.
    static void AddCoins(DbConnection& connection, int32_t id, int64_t coins);
    // Throws when the name is taken.
    static int32_t CreateWithMaster(DbConnection& connection, const DbGuild& guild, const std::string& founder);
};
struct DbCastleStatusRepository : DbRepository<DbCastleStatus> {
    static Later<std::optional<DbCastleStatus>> GetLastStatus();
    static Later<bool> UpdateSiege(int32_t fallen, int64_t start);
};
