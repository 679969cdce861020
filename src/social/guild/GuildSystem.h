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

// All guilds. The memory is the truth: each change happens here at once, is shown to the members who are in the world,
// and is written soon afterwards, always a whole guild together with all others that have changed. So whenever the
// server dies, the tables hold the guilds as they were at one moment, and nobody is in two of them.
class GuildSystem : public SingletonBehaviour<GuildSystem> {
public:
    void AwakeSingleton() override;
    void Tick(float seconds) override;

    GameGuild* Find(int32_t id);
    GameGuild* GuildOf(std::string_view member);

    // ---- Members. Who may ask for a change is tested by PlayerGuild.
    Routine CreateGuild(Player& creator, std::string name, GameGuildIcon icon);  // for 10,000 coins
    // Also when its level or map has changed.
    void SetGuildOnline(const Player& member, bool online);
    bool AddToGuild(std::string_view requester, std::string_view guildName, const Player& member);
    void LeaveGuild(GameGuild& guild, const std::string& member);
    void SetLeader(GameGuild& guild, std::string_view leader, std::string_view member);
    void ChangeRank(GameGuild& guild, std::string_view member, int by);  // a higher rank changes hands
    void TerminateGuild(GameGuild& guild);
    void SetNotice(GameGuild& guild, const std::string& text);
    void ForgetCharacter(const std::string& name);  // it was deleted

    // ---- Levels, treasury and blessings (GuildProgress.cpp)
    void AddExperience(GameGuild& guild, int64_t value);
    Routine Deposit(Player& member, int32_t amount);
    void ActivateBlessing(GameGuild& guild, BlessingType type, int level);

    // ---- Contracts (GuildContracts.cpp)
    void CheckContractPoints(GameGuild& guild);
    void RefreshAvaiableContracts(GameGuild& guild);  // at most once an hour
    void AddContract(GameGuild& guild, std::size_t index);
    void RemoveContract(GameGuild& guild, std::size_t index);
    void UpdateContracts(GameGuild& guild, int monsterLevel);  // a member has killed it

    // ---- The castle (GuildCastle.cpp). Its upgrades and portals stay with it when the owner changes.
    static bool CanClaimCastle(GameGuildRank rank) { return rank >= GameGuildRank::WarMaster; }
    void SetCastleOwner(GameGuild& guild);
    void ShowCastleOwner();  // to everybody
    GameGuildStages GetObjectStage(CastleObjectType type, CastlePart part) const;
    // One stage up, from its treasury.
    bool TryUpdate(GameGuild& guild, CastleObjectType type, CastlePart part, uint8_t GameGuildStages::*which);
    void UnlockDimensionPortal(GameGuild& guild);

    // What has fallen in the siege that runs, as the castle counts it; none: there is none. A restart goes on with it.
    std::optional<int32_t> Siege() const { return _siege; }
    void SetSiege(std::optional<int32_t> fallen);

    std::optional<int32_t> CastleOwnerId;

private:
    void TakeUpCastle();  // as it is stored
    DbCastleStatus StoredCastle() const;
    void CastleChanged(GameGuild& owner) {  // written at once
        _castleUnsaved = true;
        _membersUnsaved.insert(owner.id);
        ShowFigures(owner);
    }
    void ShowFigures(GameGuild& guild) {  // once in a tick
        _unshown.insert(guild.id);
        _unsaved.insert(guild.id);
    }
    void ShowMembers(GameGuild& guild);  // at once: rights follow from them
    void ToOnline(const GameGuild& guild, const std::function<void(PlayerGuild&)>& show) const;
    void KeepLed(GameGuild& guild);
    std::vector<StoredGuild> TakeUnsaved(std::set<int32_t> guilds);  // these, and all whose members have changed
    Routine Save(std::set<int32_t> guilds);

    std::map<int32_t, GameGuild> _serverGuilds;
    std::unordered_map<std::string, int32_t> _guildOf;  // by the member's name
    std::set<int32_t> _unshown, _unsaved, _membersUnsaved;
    std::map<std::pair<CastlePart, CastleObjectType>, GameGuildStages> _stages;
    uint8_t _unlockedDimensionPortals = 0;
    std::optional<int32_t> _siege;
    bool _saves = false, _castleUnsaved = false;
};
