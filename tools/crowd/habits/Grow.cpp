#include "crowd/habits/Mind.h"
#include "growth/PlayerMasterySkill.h"

// Gives the points that it has got: to the stat that its class lives by or to its toughness, and to a
// mastery that is open.
void Mind::Grow(Player& player) {
    if (player._statsPoints > 0) {
        const ClassType type = player.ClassTypeValue();
        const StatType main = type == ClassType::Wizard   ? StatType::Intelligence
                              : type == ClassType::Ranger ? StatType::Agility
                                                          : StatType::Strength;
        player.CmdAddStatsPoint(Random::Range(0, 3) ? main : StatType::Vitality, Random::Range(1, 6));
    }
    PlayerMasterySkill& own = player.MasterySkills();
    if (own._points < 1) return;
    const auto& tree = *Random::Element(MasterySkillTreeData::GetMasterySkillTypeMap(player.ClassTypeValue()));
    const MasterySkillType mastery = *Random::Element(tree.masteries);
    const int price = BaseMasterySkill::TryGetSkill(mastery)->RequirePoints();
    if (own.CanLevelUp(mastery, tree.type, price)) own.CmdLevelUpSkill(mastery, tree.type, static_cast<uint8_t>(price));
}
