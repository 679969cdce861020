#pragma once
#include "model/CharacterTypes.h"
#include "model/MasterySkillType.h"
#include <optional>
#include <string>
#include <vector>

// A passive mastery, bought with points in one of its class's trees. Its row stands in MasterySkills.cpp; whoever
// applies it asks the character for its value: player.MasterySkills().Bonus(MasterySkillType::AxeMastery).
struct BaseMasterySkill {
    MasterySkillType Type{};
    std::string_view Name, Description;  // with {0} for the value
    int Rank = 1;                        // opens when ten points for each rank below it were spent in the tree
    float MinValue = 0, MaxValue = 0;    // at the first level, unless that is 0, and at the last
    int MaxLevel = 20;
    bool IntValue = false;                                      // rounded down to a whole number
    std::optional<MasterySkillType> RequiredMasterySkill = {};  // of which half must have been bought
    // How much a share of a base may be, at the last level; 0: any amount.
    int MaxValueLimit = 0;

    static const BaseMasterySkill* TryGetSkill(MasterySkillType type);  // none for a number without a mastery
    int RequirePoints() const { return MaxLevel == 1 ? 10 : MaxLevel == 2 ? 7 : 20 / MaxLevel; }  // for each level
    float GetValue(int level) const;
    int GetMaxLimitValue(int level) const;
    std::string GetDescription(int level) const;
    int RequiredTreePoints() const { return 10 * (Rank - 1); }  // spent in its tree before
    int GetPreviousMasterySkillSpentPoints() const;             // what it asks of the required one
};

namespace MasterySkillTreeData {
struct Tree {
    MasteryType type;
    std::vector<MasterySkillType> masteries;
};
const std::vector<Tree>& GetMasterySkillTypeMap(ClassType type);  // the three of a class
}
