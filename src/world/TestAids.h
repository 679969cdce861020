#pragma once
#include "engine/objects/Component.h"
#include <filesystem>

// Lets developers put monsters, dummies or fishing spots into a running world, from a file: vaelmoor --headless --aids
// FILE. All entries are optional:
//
//   {"SpawnCustomMonster": [{"_monster": "OldBramble", "_monsterStats": "ScriptableMonsters/Bosses/OldBramble",
//   "dropMultipier": 2, "place": {"x": 60, "y": 130}}],
//    "SpawnDummy": [{"_dummy": "StrawSergeant", "_spawnPoints": [{"x": 132, "y": 115}]}],
//    "SpawnStartingFishpPoint": [{"_spot": "FishI", "place": {"x": 128, "y": 115}}],
//    "TestResources": {"gather": true},
//    "PathfindingTest": {"calculate": true, "place": {"x": 130, "y": 115}, "destination": {"x": 136, "y": 112}}}
//
// "scene" names another map than Loren. `gather` and `calculate` act at the start and whenever the file is saved again.
class TestAids : public Component {
public:
    explicit TestAids(std::filesystem::path file) : _file(std::move(file)) {}
    void Start() override;

private:
    void Act(bool first);
    Routine Watch();
    const std::filesystem::path _file;
};
