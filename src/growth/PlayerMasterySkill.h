#pragma once
#include "engine/net/Synced.h"
#include "growth/BaseMasterySkill.h"
#include "player/PlayerFeature.h"

class Player;

// The points that a character has spent on its masteries, and those it has left.
class PlayerMasterySkill : public NetworkBehaviour, public PlayerFeature {
public:
    void CmdResetMasteries(FromOwner);
    void CmdLevelUpSkill(FromOwner, MasterySkillType masterySkillType, MasteryType masteryType, uint8_t usedPoints);
    CALLS(PlayerMasterySkill, NetworkBehaviour, CmdResetMasteries, CmdLevelUpSkill)

    void Awake() override;
    void ServerLoad(const DbCharacter& row, const DbAccount&) override;
    void ServerSave(CharacterSave& save) const override;
    void ServerPlayerLevelUp();  // a point, until the first rebirth
    void ServerResetMasteries();

    int GetMasterySkillPoints(MasterySkillType type) const;
    int GetMasteryPoints(MasteryType tree) const;  // spent in one tree
    int GetSkillLevel(MasterySkillType type) const;
    int GetClassTalentResetCost() const;
    // By so many points; the server asks the same.
    bool CanLevelUp(MasterySkillType type, MasteryType of, int usedPoints) const;
    // Enough of the mastery that it builds on.
    bool HasRequired(const BaseMasterySkill& mastery) const;

    std::optional<float> TryGetBonus(MasterySkillType type) const;  // at the character's level of it
    float Bonus(MasterySkillType type) const { return TryGetBonus(type).value_or(0); }
    float Fraction(MasterySkillType type) const { return Bonus(type) / 100; }
    float Limited(MasterySkillType type, float base) const;  // percent of a base, up to the mastery's own limit

    void ActualSkills_OnChange(const SyncChange<MasterySkillType, uint8_t>& change);
    SyncDictionary<MasterySkillType, uint8_t, &PlayerMasterySkill::ActualSkills_OnChange> _masterySkills{
        this, SeenBy::Owner};
    SyncValue<int32_t> _points{this, SeenBy::Owner};

private:
    int GetAvaiablePoints() const;
    Player* _player = nullptr;
};
