/*
 * Keeps a character's view of its guild in synced values and derives its rights from them.
 * GuildSystem fills the values on the server through ServerUpdateSyncVars, ServerSetMembers and
 * ServerRemoveGuild; from there they reach the clients. The Can functions read these copies and
 * not the guild itself, so they give an answer on either side. Cmd methods carry the owner's
 * wishes to the server, and TargetRpc methods bring single events to the owner's client.
 */
#pragma once
#include "engine/net/Synced.h"
#include "foundation/CustomColor.h"
#include "model/GuildRecords.h"
#include "player/PlayerFeature.h"
#include "social/guild/GuildHelper.h"
#include <map>

// CmdCreateGuild takes a Color, and this description lets generic code go through its members. A
// member added to Color is unknown to such code until it is listed here.
BOOST_DESCRIBE_STRUCT(Color, (), (r, g, b, a))

class GuildSystem;
class Player;
struct GameGuild;

// What a character knows of its guild, and what it can ask for. The client's buttons and the server check the rights
// with the same functions, on the same values.
class PlayerGuild : public NetworkBehaviour, public PlayerFeature {
public:
    // The arguments of the Cmd methods come from a client, so names, indexes and amounts can be
    // anything the types allow.
    void CmdCheckContractPoints(FromOwner);
    void CmdCheckAvailableContracts(FromOwner);
    void CmdRefreshContracts(FromOwner);
    void CmdCreateGuild(FromOwner, const std::string& name, uint8_t icon, const Color& iconColor);
    void CmdSendGuildInvitation(FromOwner, int receiver);
    void CmdAcceptGuildInvitation(FromOwner, const std::string& guildName);
    void CmdTerminate(FromOwner);
    void CmdLeave(FromOwner);
    void CmdKick(FromOwner, const std::string& member);
    void CmdPromote(FromOwner, const std::string& member);
    void CmdDemote(FromOwner, const std::string& member);
    void CmdSetLeader(FromOwner, const std::string& member);
    void CmdDepositCoins(FromOwner, int amount);
    void CmdSetNotice(FromOwner, const std::string& text);
    void CmdSelectGuildContract(FromOwner, uint8_t index);
    void CmdRemoveContract(FromOwner, uint8_t index);
    void CmdActivateBlessing(FromOwner, BlessingType type, uint8_t level);
    void CmdGetObjectStages(FromOwner, CastleObjectType type, CastlePart part);
    void CmdUpgradeHp(FromOwner, CastleObjectType type, CastlePart part);
    void CmdUpgradeDefense(FromOwner, CastleObjectType type, CastlePart part);
    void CmdUpgradeRecovery(FromOwner, CastleObjectType type, CastlePart part);
    void CmdUnlockCastleDimensionPortal(FromOwner);
    void CmdSpawnDimensionMap(FromOwner, TierType type, uint8_t level);
    void TargetRpcGuildInvitation(ToOwner, const std::string& sender, const std::string& guildName);
    void TargetRpcDimensionPortalOpened(ToOwner);
    // Lists each Cmd and TargetRpc method declared above; a new one belongs here too.
    CALLS(PlayerGuild, NetworkBehaviour, CmdCheckContractPoints, CmdCheckAvailableContracts, CmdRefreshContracts,
        CmdCreateGuild, CmdSendGuildInvitation, CmdAcceptGuildInvitation, CmdTerminate, CmdLeave, CmdKick, CmdPromote,
        CmdDemote, CmdSetLeader, CmdDepositCoins, CmdSetNotice, CmdSelectGuildContract, CmdRemoveContract,
        CmdActivateBlessing, CmdGetObjectStages, CmdUpgradeHp, CmdUpgradeDefense, CmdUpgradeRecovery,
        CmdUnlockCastleDimensionPortal, CmdSpawnDimensionMap, TargetRpcGuildInvitation, TargetRpcDimensionPortalOpened)

    void Tag_OnChange();

    // The offers, _contractPoints and _lastContractRefresh are only filled for members who may use the guild's manager.
    SyncList<GameAvailableGuildContract> _availableContracts{this, SeenBy::Owner};
    // progress and dbId are always 0 in these entries; use the percentage.
    SyncList<GameGuildContract> _contracts{this, SeenBy::Owner};
    SyncValue<uint8_t> _contractPoints{this, SeenBy::Owner};
    SyncValue<int64_t> _lastContractRefresh{this, SeenBy::Owner};  // in UtcTicks
    SyncDictionary<BlessingType, GameGuildBlessing> _blessings{this, SeenBy::Owner};
    // Includes the character itself, so a size of 1 means that nobody else is left.
    SyncList<GameGuildMember> _members{this, SeenBy::Owner};
    // A snapshot from the last ShowStages. It does not follow another officer's upgrades, which is
    // why Upgrade compares it with the present stages before it buys.
    SyncValue<GameGuildStages> _objectStages{this, SeenBy::Owner};
    SyncValue<std::string> _notice{this, SeenBy::Owner};
    // Who sent the last invitation. The server hands it to AddToGuild as the requester, and it is
    // empty again once the invitation has been answered with yes.
    SyncValue<std::string> _invitationFrom{this, SeenBy::Owner};
    SyncValue<bool> _isCastleOwner{this, SeenBy::Owner};
    SyncValue<int64_t> _experience{this, SeenBy::Owner};
    SyncValue<int64_t> _coins{this, SeenBy::Owner};
    // 0 after the character has lost its guild. Only the owner's client receives it, so bonuses
    // and MaxMembers cannot be worked out there for other characters.
    SyncValue<uint8_t> _level{this, SeenBy::Owner};
    SyncValue<uint8_t> _unlockedDimensionPortals{this, SeenBy::Owner};
    // This and the next two go to others as well, because they make up the tag over the figure,
    // and because InSameGuild and WhyNotInvite read the other player's guild name.
    SyncValue<GameGuildIcon, &PlayerGuild::Tag_OnChange> _icon{this};
    SyncValue<GameGuildRank, &PlayerGuild::Tag_OnChange> _rank{this};
    SyncValue<std::string, &PlayerGuild::Tag_OnChange> _guildName{this};
    SyncValue<std::optional<GameCastleObject>> _shownObject{this, SeenBy::Owner};  // the one with _objectStages

    void Awake() override;
    void OnStartServer() override;
    void OnStopServer() override;
    void ServerSave(CharacterSave& save) const override;
    void ServerKilled(const Monster& monster) override;

    // The name alone decides this; rank and level say nothing about it, as a character without a
    // guild has the rank Member.
    bool IsInGuild() const { return !_guildName->empty(); }
    bool InSameGuild(const Player& player) const;
    int MaxMembers() const { return GuildHelper::MaxMembers(_level); }
    std::string Master() const;
    const GameGuildMember* GetMember(std::string_view name) const;
    // The level's share and the blessing's are added, not multiplied. Without a guild the result
    // is 0.
    float GetExperienceBonus() const { return GetBonus(BlessingType::EXP, GuildHelper::GetExperienceBonus(_level)); }
    float GetCoinsBonus() const { return GetBonus(BlessingType::Coins, GuildHelper::GetCoinsBonus(_level)); }

    bool CanCreateGuild() const;
    // Vice and Master. ServerUpdateSyncVars also uses this to decide who receives the offers.
    bool CanUseManager() const { return IsInGuild() && _rank >= GameGuildRank::Vice; }
    bool CanInvite(const Player& invited) const { return WhyNotInvite(invited).empty(); }
    std::string_view WhyNotInvite(const Player& invited) const;  // empty: the player can be invited
    bool CanPromote(std::string_view member) const;
    bool CanDemote(std::string_view member) const;
    bool CanKick(std::string_view member) const;
    bool CanSetLeader(std::string_view member) const;
    // The Master has to hand over the lead first, or terminate the guild once he is alone in it.
    bool CanLeave() const { return IsInGuild() && _rank != GameGuildRank::Master; }
    // Asks for no rank, only that nobody else is in the guild.
    bool CanTerminate() const { return IsInGuild() && _members.size() == 1; }

    void ServerShowLevelAndMap();  // shows level and map to the other members; call it when one has changed

    // Called by GuildSystem.
    void ServerUpdateSyncVars(const GameGuild& guild);
    // Sets only _members; the character's own _rank comes from ServerUpdateSyncVars.
    void ServerSetMembers(const GameGuild& guild);
    void ServerRemoveGuild();
    void ServerAddExperience(int value);  // experience for the guild

private:
    float GetBonus(BlessingType type, float ofLevel) const;
    const GameGuildMember* Other(std::string_view member) const;  // null: not in the guild, or this character itself
    void Manage(auto&& change);                                   // runs `change` if this character may use the manager
    // The auto parameter makes this and Manage templates, and their bodies stand in
    // PlayerGuild.cpp, so they can only be used there.
    void Change(bool may, auto&& change);
    void ShowStages(const GuildSystem& guilds, const GameCastleObject& object);
    // `which` picks the stage to raise: hp, defense or recovery.
    void Upgrade(const GameCastleObject& object, uint8_t GameGuildStages::*which);
    Player* _player = nullptr;
    std::map<int, double> _invited;  // the earliest time for another invitation, by object id, in World::Now
};
