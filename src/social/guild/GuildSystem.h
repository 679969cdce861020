#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "social/guild/GameGuild.h"
#include <functional>
#include <set>
#include <unordered_map>

class DbConnection;
class Player;
class PlayerGuild;
struct DbCastleStatus;
struct StoredGuild;

// All guilds of the server. What stands in memory counts: each change happens here at once, is shown to the members who
// are online, and is written soon afterwards. Guilds are always written whole, and all that have changed together. So
// whenever the server dies, the database holds all guilds as they were at one moment, and nobody is in two of them.
class GuildSystem : public SingletonBehaviour<GuildSystem> {
public:
    void AwakeSingleton() override;
    void Tick(float seconds) override;

    GameGuild* Find(int32_t id);
    GameGuild* GuildOf(std::string_view member);

    // ---- Members. PlayerGuild checks whether the caller has the right to do this.
    Routine CreateGuild(Player& creator, std::string name, GameGuildIcon icon);  // costs 10,000 coins
    // Call this also when the member's level or map has changed.
    void SetGuildOnline(const Player& member, bool online);
    bool AddToGuild(std::string_view requester, std::string_view guildName, const Player& member);
    void LeaveGuild(GameGuild& guild, const std::string& member);
    void SetLeader(GameGuild& guild, std::string_view leader, std::string_view member);
    // `by`: 1 or -1. Only one member can hold a rank above Member; he and the promoted or demoted one swap ranks.
    void ChangeRank(GameGuild& guild, std::string_view member, int by);
    void TerminateGuild(GameGuild& guild);
    void SetNotice(GameGuild& guild, const std::string& text);
    void ForgetCharacter(const std::string& name);  // the character was deleted

    // ---- Levels, treasury and blessings (GuildProgress.cpp)
    void AddExperience(GameGuild& guild, int64_t value);
    Routine Deposit(Player& member, int32_t amount);
    void ActivateBlessing(GameGuild& guild, BlessingType type, int level);

    // ---- Contracts (GuildContracts.cpp)
    void CheckContractPoints(GameGuild& guild);
    void RefreshAvaiableContracts(GameGuild& guild);  // draws new offers, at most once an hour
    void AddContract(GameGuild& guild, std::size_t index);
    void RemoveContract(GameGuild& guild, std::size_t index);
    void UpdateContracts(GameGuild& guild, int monsterLevel);  // a member has killed a monster

    // ---- The castle (GuildCastle.cpp). Upgrades and portals belong to the castle: a new owner gets them.
    static bool CanClaimCastle(GameGuildRank rank) { return rank >= GameGuildRank::WarMaster; }
    void SetCastleOwner(GameGuild& guild);
    void ShowCastleOwner();  // shows the owner's name to all clients
    GameGuildStages GetObjectStage(CastleObjectType type, CastlePart part) const;
    // Raises one upgrade by a stage and pays for it from the guild's treasury. False: it may not, or cannot pay.
    bool TryUpdate(GameGuild& guild, CastleObjectType type, CastlePart part, uint8_t GameGuildStages::*which);
    void UnlockDimensionPortal(GameGuild& guild, const std::string& officer);

    // The last siege of the castle, or the one that runs. It is stored, so that a restart goes on with it.
    struct CastleSiege {
        int32_t fallen = 0;  // the objects that fell, one bit each, as CastleController counts them
        int64_t start = 0;   // in UtcTicks; below 0: it is over, since then
    };
    const CastleSiege& Siege() const { return _siege; }
    void SetSiege(const CastleSiege& siege);

    std::optional<int32_t> CastleOwnerId;

private:
    void TakeUpCastle();  // reads the castle from the database
    DbCastleStatus StoredCastle() const;
    void CastleChanged(GameGuild& owner) {  // also marks it to be written at once
        _castleUnsaved = true;
        _membersUnsaved.insert(owner.id);
        ShowFigures(owner);
    }
    void ShowFigures(GameGuild& guild) {  // the members see it with the next tick
        _unshown.insert(guild.id);
        _unsaved.insert(guild.id);
    }
    void ShowMembers(GameGuild& guild);  // at once, because rights depend on ranks
    void ToOnline(const GameGuild& guild, const std::function<void(PlayerGuild&)>& show) const;
    void KeepLed(GameGuild& guild);
    std::vector<StoredGuild> TakeUnsaved(std::set<int32_t> guilds);  // these guilds, and all whose members have changed
    StoredGuild AsItIs(int32_t id, bool withMembers, bool withCastle);
    Routine Save(std::set<int32_t> guilds);

    std::map<int32_t, GameGuild> _serverGuilds;
    std::unordered_map<std::string, int32_t> _guildOf;  // guild ids by the names of the members
    std::set<int32_t> _unshown, _unsaved, _membersUnsaved;
    std::set<int32_t> _refused;  // by the database: the next autosave writes them again, with their members
    std::map<std::pair<CastlePart, CastleObjectType>, GameGuildStages> _stages;
    uint8_t _unlockedDimensionPortals = 0;
    std::pair<std::string, double> _lastUnlock{"", -1};  // of a portal: by whom and when, in World::Now
    CastleSiege _siege;
    bool _saves = false, _castleUnsaved = false;
};
