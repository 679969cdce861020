#pragma once
#include "entities/MonsterBehaviour.h"
#include "items/drops/GameDropManager.h"
#include "model/MonsterStatsModel.h"
#include "model/SkillRecords.h"
#include <algorithm>
#include <boost/describe.hpp>
#include <optional>
#include <string>
#include <vector>

// The numbers of a monster at one level. Code that needs stronger monsters in one place copies this and sets modifiers.
struct ScriptableMonsterStats {
    std::string asset;  // "ScriptableMonsters/Normal/12"
    int32_t _baseLevel = 1, _hp = 1, _minAttack = 0, _maxAttack = 0, _attackRate = 0, _defence = 0, _defenceRate = 0;
    float _attackSpeed = 2;                            // seconds between two attacks
    std::optional<float> _hpModifier, _statsModifier;  // factors, not for level, defence and attack speed

    void SetModifiers(float hpModifier, float statsModifier) {
        _hpModifier = hpModifier;
        _statsModifier = statsModifier;
    }
    int Level() const { return _baseLevel; }
    MonsterStatsModel Model() const;
};
BOOST_DESCRIBE_STRUCT(ScriptableMonsterStats, (),
    (asset, _baseLevel, _hp, _minAttack, _maxAttack, _attackRate, _defence, _defenceRate, _attackSpeed))

// From this level on a monster is too strong for a player alone. Newcomers still hold the weapon of their first day.
constexpr int TooStrongLevel(int playersLevel) { return playersLevel + std::clamp(playersLevel - 1, 3, 5); }
inline constexpr int BossLevels = 10;  // so many levels being a boss is worth

// A kind of monster: everything about it that does not depend on its level.
struct MonsterKind {
    std::string asset, _name;  // the sprite has the same name as the asset
    float _movementSpeed = 3, _agroRange = 3, _attackRange = 1.42f;
    bool _isAnimal = false, _isDummy = false, _onlyMagicDmg = false, _onlyPhysicDmg = false;
    std::vector<DebuffType> _closeDebuffAttackType, _rangeDebuffAttackType;  // a hit can cause one of these
    std::string _resourceSpot;                                               // what can be gathered from a dead animal
    std::vector<CustomDrop> _additionalDropTable;                            // in addition to what all monsters drop
    std::vector<const MonsterBehaviour*> _behaviours;                        // special attacks
    // The monsters that a boss calls for help: their kind, how many at a time, and their level (0: that of the boss).
    std::string _minionPrefab;
    int32_t _minionsCount = 0, _minionStats = 0;
    bool IsBoss() const { return !_behaviours.empty(); }  // only bosses have special attacks
};
BOOST_DESCRIBE_STRUCT(MonsterKind, (),
    (asset, _name, _movementSpeed, _agroRange, _attackRange, _isAnimal, _isDummy, _onlyMagicDmg, _onlyPhysicDmg,
        _closeDebuffAttackType, _rangeDebuffAttackType, _resourceSpot, _minionPrefab, _minionsCount, _minionStats))

// What content/monsters.json holds. The file is read at the first call.
namespace MonsterKinds {
const std::vector<MonsterKind>& All();
const ScriptableMonsterStats* FindStats(std::string_view asset);
// All of a folder, such as "ScriptableMonsters/Normal", in the order of the file.
std::vector<const ScriptableMonsterStats*> StatsIn(std::string_view folder);
// One record for each level from minLevel to maxLevel. A level that `from` does not have gets the numbers of the next
// lower level.
std::vector<MonsterStatsModel> StatsForLevels(
    int minLevel, int maxLevel, const std::vector<const ScriptableMonsterStats*>& from);
}
