#pragma once
#include "engine/net/NetworkBehaviour.h"
#include "model/MasterySkillType.h"
#include <optional>

// What a character has learned of the passive masteries. They are not in the game yet: it has learned none.
class PlayerMasterySkill : public NetworkBehaviour {
public:
    std::optional<float> TryGetBonus(MasterySkillType) const { return {}; }             // at the character's level of it
    float Bonus(MasterySkillType type) const { return TryGetBonus(type).value_or(0); }
    float Fraction(MasterySkillType type) const { return Bonus(type) / 100; }
    // Percent of a base, up to the mastery's own limit.
    std::optional<float> TryGetBonusWithMaximumLimit(MasterySkillType, float) const { return {}; }
    float Limited(MasterySkillType type, float base) const { return TryGetBonusWithMaximumLimit(type, base).value_or(0); }
};
