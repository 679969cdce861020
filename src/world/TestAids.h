#pragma once
#include "engine/objects/Component.h"
#include <filesystem>

// Lets developers try things out in a running world, from a file. All entries are optional, and each program takes
// those that are meant for it. "scene" names another map than Loren.
//
// For a server, vaelmoor --headless --aids FILE. These appear once, at the start:
//
//   {"SpawnCustomMonster": [{"_monster": "OldBramble", "_monsterStats": "ScriptableMonsters/Bosses/OldBramble",
//                            "dropMultipier": 2, "place": {"x": 60, "y": 130}}],
//    "SpawnDummy": [{"_dummy": "StrawSergeant", "_spawnPoints": [{"x": 132, "y": 115}]}],
//    "SpawnStartingFishpPoint": [{"_spot": "FishI", "place": {"x": 128, "y": 115}}],
//
// All others begin anew whenever the file is saved. One more for a server:
//
//    "TestResources": {"gather": true},
//
// For both. It logs how long the search takes, and a client marks the way on the ground:
//
//    "PathfindingTest": {"calculate": true, "place": {"x": 130, "y": 115}, "destination": {"x": 136, "y": 112}},
//
// For a client, vaelmoor --aids FILE, which draws them on the ground. The keys for walking move a SimpleMovement. The
// `_target` of an orbit is the name of an object: of a SimpleMovement, of somebody in town, or "Player".
//
//    "SimpleMovement": [{"name": "Puck", "speed": 5, "place": {"x": 127, "y": 113}}],
//    "TestRadius": [{"x": 3, "place": {"x": 130, "y": 115}}],
//    "TestAngle": {"keyTest": true, "orbits": [{"_target": "Puck", "radius": 1, "angularSpeed": 8, "angle": 0}]}}
class TestAids : public Component {
public:
    explicit TestAids(std::filesystem::path file) : _file(std::move(file)) {}
    void Start() override;

private:
    void Act(bool first);
    Routine Watch();
    const std::filesystem::path _file;
    Ref<Object> _made;  // the parent of all that the next saving of the file replaces
};
