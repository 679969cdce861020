#pragma once
#include "model/CharacterTypes.h"
#include "model/MasterySkillType.h"
#include <optional>
#include <string>
#include <vector>

// A mastery: a passive bonus that a player buys with mastery points. MasterySkills.cpp holds the list of all. Code that
// applies a mastery asks for its value: player.MasterySkills().Bonus(MasterySkillType::AxeMastery).
struct BaseMasterySkill {
    MasterySkillType Type{};
    std::string_view Name, Description;  // {0} in the description stands for the value
    int Rank = 1;                        // row in the tree: it needs 10 points spent in the tree for each rank below it
    // Values at level 1 and at MaxLevel. With a MinValue of 0, each level adds as much as the first.
    float MinValue = 0, MaxValue = 0;
    int MaxLevel = 20;
    bool IntValue = false;                                      // the value is rounded down
    std::optional<MasterySkillType> RequiredMasterySkill = {};  // half of its levels must have been bought first
    // For values in percent: the most points that the bonus can add, at MaxLevel. 0 means no limit.
    int MaxValueLimit = 0;

    static const BaseMasterySkill* TryGetSkill(MasterySkillType type);  // null if there is no such mastery
    int RequirePoints() const { return MaxLevel == 1 ? 10 : MaxLevel == 2 ? 7 : 20 / MaxLevel; }  // for one level
    float GetValue(int level) const;
    int GetMaxLimitValue(int level) const;
    std::string GetDescription(int level) const;
    // Points that must have been spent in its tree before it can be bought.
    int RequiredTreePoints() const { return 10 * (Rank - 1); }
    int GetPreviousMasterySkillSpentPoints() const;  // points that RequiredMasterySkill needs to have
};

namespace MasterySkillTreeData {
struct Tree {
    MasteryType type;
    std::vector<MasterySkillType> masteries;
};
const std::vector<Tree>& GetMasterySkillTypeMap(ClassType type);  // the three trees of a class
}
