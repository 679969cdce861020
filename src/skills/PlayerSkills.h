#pragma once
#include "engine/net/Synced.h"
#include "model/SkillRecords.h"
#include "persistence/repositories/CharacterRecords.h"
#include "player/PlayerFeature.h"

class Player;
class ServerBanner;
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

    bool CanUseSkills() const;  // false while stunned or teleporting
    const GameSkill* Learned(SkillType type) const { return _skills.Find(type); }
    void ServerRecover(SkillType type, double share);  // multiplies what is left of the skill's cooldown by `share`

    Summon* RangerSummon() const;
    void ServerSetSummon(Summon& summon);
    void ServerDespawnSummon();
    Ref<ServerBanner>& Banner(SkillType type) { return _banners[type]; }  // the last one that it has planted

    // The owner pressed a button of the skill bar. Chooses a target and asks the server to cast
    // (PlayerSkillsClient.cpp).
    void ClientUseSkill(uint8_t slot);
    // On all clients: remembers which skill this character cast last. ClientSkill returns it if that was less than
    // `seconds` ago.
    void ClientCast(SkillType skill);
    SkillType ClientSkill(double seconds = 1e9) const;

    SyncDictionary<uint8_t, EquipedGameSkill> _equipedSkills{this, SeenBy::Owner};
    SyncDictionary<SkillType, GameSkill> _skills{this, SeenBy::Owner};

private:
    void Use(uint8_t slot, GameEntity* target);
    void SetCooldownToAllEquipedSkills(uint8_t index, float seconds);
    void SetLevel(SkillType type, int level);
    void ServerEndEffect(SkillType type);  // called when the skill has left the skill bar
    GameEntity* ClientFindFriend(const ScriptableSkill& skill, int level) const;

    Player* _player = nullptr;
    Ref<GameEntity> _rangerSummon;
    std::map<SkillType, Ref<ServerBanner>> _banners;
    SkillType _clientSkill{};
    double _clientCast = 0;  // the world's time of that cast
    // Skills from the database that the game no longer has. They are saved again unchanged.
    std::vector<DbCharacterSkill> _unknownSkills;
};
