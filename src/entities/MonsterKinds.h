#pragma once
#include "entities/MonsterBehaviour.h"
#include "items/drops/GameDropManager.h"
#include "model/MonsterStatsModel.h"
#include "model/SkillRecords.h"
#include <boost/describe.hpp>
#include <optional>
#include <string>
#include <vector>

// The base numbers of a creature. A copy may be made stronger for one place without changing the others.
struct ScriptableMonsterStats {
    std::string asset;  // "ScriptableMonsters/Normal/12"
    int32_t _baseLevel = 1, _hp = 1, _minAttack = 0, _maxAttack = 0, _attackRate = 0, _defence = 0, _defenceRate = 0;
    float _attackSpeed = 2;                            // seconds between two attacks
    std::optional<float> _hpModifier, _statsModifier;  // not for level, defence and speed

    void SetModifiers(float hpModifier, float statsModifier) {
        _hpModifier = hpModifier;
        _statsModifier = statsModifier;
    }
    int Level() const { return _baseLevel; }
    MonsterStatsModel Model() const;
};
BOOST_DESCRIBE_STRUCT(ScriptableMonsterStats, (),
    (asset, _baseLevel, _hp, _minAttack, _maxAttack, _attackRate, _defence, _defenceRate, _attackSpeed))

// What a kind of monster is like, whatever its level.
struct MonsterKind {
    std::string asset, _name;  // the picture has the asset's name
    float _movementSpeed = 3, _agroRange = 3, _attackRange = 1.42f;
    bool _isAnimal = false, _isDummy = false, _onlyMagicDmg = false, _onlyPhysicDmg = false;
    std::vector<DebuffType> _closeDebuffAttackType, _rangeDebuffAttackType;  // a hit may bring one of them
    std::string _resourceSpot;                                               // that an animal leaves
    std::vector<CustomDrop> _additionalDropTable;                            // besides what all monsters drop
    std::vector<const MonsterBehaviour*> _behaviours;                        // special attacks
    // Who helps a boss, how many at once, and of which level (0: its own).
    std::string _minionPrefab;
    int32_t _minionsCount = 0, _minionStats = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterKind, (),
    (asset, _name, _movementSpeed, _agroRange, _attackRange, _isAnimal, _isDummy, _onlyMagicDmg, _onlyPhysicDmg,
        _closeDebuffAttackType, _rangeDebuffAttackType, _resourceSpot, _minionPrefab, _minionsCount, _minionStats))

// content/monsters.json, read once.
namespace MonsterKinds {
const std::vector<MonsterKind>& All();
const ScriptableMonsterStats* FindStats(std::string_view asset);
// All of a folder, such as "ScriptableMonsters/Normal", in the order of the file.
std::vector<const ScriptableMonsterStats*> StatsIn(std::string_view folder);
// For a group of monsters: one record for each level of the range; a level without numbers of its own takes
// those of the one below.
std::vector<MonsterStatsModel> StatsForLevels(
    int minLevel, int maxLevel, const std::vector<const ScriptableMonsterStats*>& from);
}
