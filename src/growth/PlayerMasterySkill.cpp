/*
 * Keeps the points that a character has spent on masteries, and derives levels and bonuses from
 * them. The map `_masterySkills` holds spent points, not levels, and `_points` holds the free
 * ones; together they should make up what GetAvaiablePoints returns, so code that changes one must
 * change the other. A purchase passes through CanLevelUp, a reset clears the map and gives
 * everything back, and loading works out the free points anew.
 */
#include "growth/PlayerMasterySkill.h"
#include "foundation/Rounding.h"
#include "growth/PlayerAttributeSystem.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerSkills.h"
#include "world/maps/NeutralNpc.h"

using MasterySkillTreeData::GetMasterySkillTypeMap;

void PlayerMasterySkill::Awake() { _player = Get<Player>(); }

// ---- Values of the masteries.

int PlayerMasterySkill::GetMasterySkillPoints(MasterySkillType type) const {
    // A mastery without an entry has no points.
    const uint8_t* points = _masterySkills.Find(type);
    return points ? *points : 0;
}
int PlayerMasterySkill::GetMasteryPoints(MasteryType tree) const {
    int sum = 0;
    for (const auto& each : GetMasterySkillTypeMap(_player->ClassTypeValue()))
        if (each.type == tree)
            for (const MasterySkillType type : each.masteries) sum += GetMasterySkillPoints(type);
    return sum;
}
int PlayerMasterySkill::GetSkillLevel(MasterySkillType type) const {
    const int points = GetMasterySkillPoints(type);
    // Whole levels only: 5 points at 2 for each level give level 2. The test for 0 comes first, so
    // the definition is looked up only for a mastery with points, and then it must exist.
    return points ? points / BaseMasterySkill::TryGetSkill(type)->RequirePoints() : 0;
}
std::optional<float> PlayerMasterySkill::TryGetBonus(MasterySkillType type) const {
    const int level = GetSkillLevel(type);
    return level ? std::optional(BaseMasterySkill::TryGetSkill(type)->GetValue(level)) : std::nullopt;
}
float PlayerMasterySkill::Limited(MasterySkillType type, float base) const {
    const int level = GetSkillLevel(type);
    // If the mastery gives 10 percent, a `base` of 500 yields 50, or 30 if the limit at this level
    // is 30.
    return level ? std::min(Fraction(type) * base,
                       static_cast<float>(BaseMasterySkill::TryGetSkill(type)->GetMaxLimitValue(level)))
                 : 0;
}

// ---- Buying masteries. Each level gives a point until the first rebirth. After it, a character has all points from
// the start.

int PlayerMasterySkill::GetAvaiablePoints() const {
    // This is the total, with spent points included. At level 10 before a rebirth it is 9.
    return _player->Rebirths() > 0 ? GameConstants::PlayerMaxLevel - 1 : _player->CurrentLevel() - 1;
}

void PlayerMasterySkill::ServerPlayerLevelUp() {
    if (_player->Rebirths() == 0) _points = _points + 1;
}

bool PlayerMasterySkill::CanLevelUp(MasterySkillType type, MasteryType of, int usedPoints) const {
    const BaseMasterySkill* mastery = BaseMasterySkill::TryGetSkill(type);
    const auto& trees = GetMasterySkillTypeMap(_player->ClassTypeValue());
    const auto tree = std::ranges::find(trees, of, &MasterySkillTreeData::Tree::type);
    // The client names both the mastery and the tree, so the tree must belong to the character's
    // class and contain the mastery.
    if (!mastery || _points < usedPoints || tree == trees.end() || !std::ranges::count(tree->masteries, type))
        return false;
    // The level after the purchase. At 3 points for each level, 1 point on a new mastery gives
    // level 0 and is refused, while 3 more on top of 3 give level 2.
    const int level = (GetMasterySkillPoints(type) + usedPoints) / mastery->RequirePoints();
    // Only points already spent in the tree count here, not the ones about to be spent.
    return level >= 1 && level <= mastery->MaxLevel && GetMasteryPoints(of) >= mastery->RequiredTreePoints() &&
           HasRequired(*mastery);
}
bool PlayerMasterySkill::HasRequired(const BaseMasterySkill& mastery) const {
    return !mastery.RequiredMasterySkill ||
           GetMasterySkillPoints(*mastery.RequiredMasterySkill) >= mastery.GetPreviousMasterySkillSpentPoints();
}

void PlayerMasterySkill::CmdLevelUpSkill(
    FromOwner, MasterySkillType masterySkillType, MasteryType masteryType, uint8_t usedPoints) {
    if (!CanLevelUp(masterySkillType, masteryType, usedPoints)) return;
    // CanLevelUp has made sure that `_points` covers `usedPoints`, so the subtraction below can't
    // go under 0.
    _masterySkills.Set(masterySkillType, static_cast<uint8_t>(GetMasterySkillPoints(masterySkillType) + usedPoints));
    _points = _points - usedPoints;
}

int PlayerMasterySkill::GetClassTalentResetCost() const {
    const auto level = static_cast<float>(_player->CurrentLevel());
    // At level 100 this is 100 * 100 * 5 = 50000.
    return RoundFloorToInt(level * level * 5);
}

void PlayerMasterySkill::CmdResetMasteries(FromOwner) {
    // Paying must come last: the conditions are checked from left to right, so nothing is charged
    // if there is nothing to reset or the manager may not be used.
    if (!_masterySkills.empty() && _player->MayUse(NeutralNpcType::ResetManager) &&
        _player->ServerPay(GetClassTalentResetCost())) {
        ServerResetMasteries();
    }
}
void Player::CmdResetMasteries(FromOwner from) { _masterySkills->CmdResetMasteries(from); }

void PlayerMasterySkill::ServerResetMasteries() {
    // Must come before the checks below, which have to see the character without its bonuses. With
    // nothing spent, the whole total is free again.
    _masterySkills.Clear();
    _points = GetAvaiablePoints();
    _player->ServerCheckEnergy();
    _player->Get<PlayerSkills>()->ServerDespawnSummon();
}

void PlayerMasterySkill::ActualSkills_OnChange(const SyncChange<MasterySkillType, uint8_t>& change) {
    _player->EquipmentChanged();
    // A purchase only adds points, but Clear takes bonuses away, and worn items may have depended
    // on them.
    if (change.asServer && change.operation == SyncOperation::Clear) _player->Equipment().ServerValidateEquipment();
}

// ---- Loading and saving.

void PlayerMasterySkill::ServerLoad(const DbCharacter& row, const DbAccount&) {
    // Stored masteries that are not in a tree of the character's class are skipped. They use up no
    // points, and the next save no longer contains them.
    const auto& trees = GetMasterySkillTypeMap(_player->ClassTypeValue());
    for (const DbCharacterMasterySkills& stored : row.MasterySkills())
        if (const auto tree = std::ranges::find(trees, stored.Type, &MasterySkillTreeData::Tree::type);
            tree != trees.end()) {
            for (const DbCharacterMasterySkillsData& each : stored.Data)
                if (std::ranges::count(tree->masteries, each.Type)) _masterySkills.Set(each.Type, each.Points);
        }
    // Free points are worked out, not read from the row: at level 10 without a rebirth, 4 spent
    // points leave 9 - 4 = 5. Level and rebirths must therefore be set before this runs.
    _points = GetAvaiablePoints();
    for (const auto& [type, points] : _masterySkills) _points = _points - points;
}

void PlayerMasterySkill::ServerSave(CharacterSave& save) const {
    std::vector<DbCharacterMasterySkills> trees;
    for (const auto& tree : GetMasterySkillTypeMap(_player->ClassTypeValue())) {
        // A tree gets its entry even if nothing was spent in it.
        trees.push_back({tree.type, {}});
        for (const MasterySkillType type : tree.masteries)
            if (_masterySkills.Contains(type)) trees.back().Data.push_back({type, *_masterySkills.Find(type)});
    }
    save.Row.MasterySkillsData = Json::Write(trees);
}
