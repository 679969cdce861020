#pragma once
#include "engine/net/Synced.h"
#include "growth/BaseMasterySkill.h"
#include "player/PlayerFeature.h"

class Player;

// A character's masteries: the points spent on each, the free points, and the bonuses that they give.
class PlayerMasterySkill : public NetworkBehaviour, public PlayerFeature {
public:
    void CmdResetMasteries(FromOwner);
    void CmdLevelUpSkill(FromOwner, MasterySkillType masterySkillType, MasteryType masteryType, uint8_t usedPoints);
    CALLS(PlayerMasterySkill, NetworkBehaviour, CmdResetMasteries, CmdLevelUpSkill)

    void Awake() override;
    void ServerLoad(const DbCharacter& row, const DbAccount&) override;
    void ServerSave(CharacterSave& save) const override;
    void ServerPlayerLevelUp();  // adds a mastery point, but none after a rebirth
    void ServerResetMasteries();

    int GetMasterySkillPoints(MasterySkillType type) const;
    int GetMasteryPoints(MasteryType tree) const;  // the sum of points spent in one tree
    int GetSkillLevel(MasterySkillType type) const;
    int GetClassTalentResetCost() const;
    // Whether `usedPoints` more can be spent on a mastery of the tree `of`. Called by the server and by the client's
    // screens.
    bool CanLevelUp(MasterySkillType type, MasteryType of, int usedPoints) const;
    // Whether enough points were spent on the mastery that this one requires.
    bool HasRequired(const BaseMasterySkill& mastery) const;

    std::optional<float> TryGetBonus(MasterySkillType type) const;  // null if it was not bought
    float Bonus(MasterySkillType type) const { return TryGetBonus(type).value_or(0); }
    float Fraction(MasterySkillType type) const { return Bonus(type) / 100; }
    float Limited(MasterySkillType type, float base) const;  // that percentage of `base`, up to the limit

    void ActualSkills_OnChange(const SyncChange<MasterySkillType, uint8_t>& change);
    SyncDictionary<MasterySkillType, uint8_t, &PlayerMasterySkill::ActualSkills_OnChange> _masterySkills{
        this, SeenBy::Owner};
    SyncValue<int32_t> _points{this, SeenBy::Owner};

private:
    int GetAvaiablePoints() const;
    Player* _player = nullptr;
};
