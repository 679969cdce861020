#pragma once
#include "engine/net/Synced.h"
#include "model/SkillRecords.h"
#include "persistence/repositories/CharacterRecords.h"
#include "player/PlayerFeature.h"

class Player;
class Summon;
struct ScriptableSkill;

// The skills that a character has learned, the five on its skill bar, and the creature that it has summoned.
class PlayerSkills : public NetworkBehaviour, public PlayerFeature {
public:
    void CmdAssignSkill(FromOwner, SkillType skillType, uint8_t slot);
    void CmdUseSkill(FromOwner, uint8_t slot);
    void CmdUseSkillOnTarget(FromOwner, uint8_t slot, int target);
    void CmdLearnSkill(FromOwner, SkillType skillType);
    void CmdUpgradeSkill(FromOwner, SkillType skillType);
    void CmdDowngradeSkill(FromOwner, SkillType skillType);
    void TargetRpcSetSummon(ToOwner, int objectId);
    void TargetRpcDespawnSummon(ToOwner);
    CALLS(PlayerSkills, NetworkBehaviour, CmdAssignSkill, CmdUseSkill, CmdUseSkillOnTarget, CmdLearnSkill,
        CmdUpgradeSkill, CmdDowngradeSkill, TargetRpcSetSummon, TargetRpcDespawnSummon)

    void Awake() override;
    void ServerLoad(const DbCharacter& row, const DbAccount&) override;
    void ServerSave(CharacterSave& save) const override;
    void ServerWarped(Vector2 place) override;
    void ServerStrikes(GameEntity& target) override;

    bool CanUseSkills() const;  // not while stunned or between two places
    const GameSkill* Learned(SkillType type) const { return _skills.Find(type); }
    void ServerRecover(SkillType type, double share);  // what is left of its cooldown is cut to that share

    Summon* RangerSummon() const;
    void ServerSetSummon(Summon& summon);
    void ServerDespawnSummon();

    // The owner presses a button of the skill bar (PlayerSkillsClient.cpp): finds whom it is meant
    // for and asks the server.
    void ClientUseSkill(uint8_t slot);
    // What every client sees it cast: the last skill, if it is not longer ago.
    void ClientCast(SkillType skill);
    SkillType ClientSkill(double seconds = 1e9) const;

    SyncDictionary<uint8_t, EquipedGameSkill> _equipedSkills{this, SeenBy::Owner};
    SyncDictionary<SkillType, GameSkill> _skills{this, SeenBy::Owner};

private:
    void Use(uint8_t slot, GameEntity* target);
    void SetCooldownToAllEquipedSkills(uint8_t index, float seconds);
    void SetLevel(SkillType type, int level);
    void ServerEndEffect(SkillType type);  // it has left the skill bar
    GameEntity* ClientFindFriend(const ScriptableSkill& skill, int level) const;

    Player* _player = nullptr;
    Ref<GameEntity> _rangerSummon;
    SkillType _clientSkill{};
    double _clientCast = 0;  // when, in the world's own time
    // No longer in the game: nobody sees them, and they are stored as they came.
    std::vector<DbCharacterSkill> _unknownSkills;
};
