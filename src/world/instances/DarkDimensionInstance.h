#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/Tiers.h"
#include "view/DarkDimensionInfo.h"
#include "world/instances/PvpArea.h"
#include "world/maps/Placements.h"
#include <deque>
#include <functional>

class DimentsionPortal;
class GameEntity;
class Monster;
class Player;
struct ScriptableMonsterStats;

// One copy of the dark dimension, on the server, for as long as it runs: groups of elites, behind them the boss, behind
// that the portal to the next level. It closes after twenty minutes, or when it has been left for the next level, and
// takes all that it made with it.
class DarkDimensionInstance : public PvpArea {
public:
    static constexpr int InstanceDuration = DarkDimensionInfo::Duration,
                         RequiredKillsToOpenBossWarp = DarkDimensionInfo::KillsToOpen;
    using OnDespawn = std::function<void(Vector2 portal)>;  // hears where the entrance stood
    struct Run {
        TierType tier{};
        uint8_t monstersLevel = 1;            // which of the map's levels, from 1
        int level = 1;                        // how deep: one more behind each boss
        Ref<DimentsionPortal> entrance = {};  // the way in, out in the world
        OnDespawn onDespawn = {};
        std::string opener = {};  // whose map it was
    };

    DarkDimensionInstance(int id, const DarkDimensionPlacement& layout, Run run)
        : _id(id), _layout(layout), _run(std::move(run)) {}
    int Id() const { return _id; }
    TierType Tier() const { return _run.tier; }
    int Level() const { return _run.level; }
    int KillCounter() const { return _killCounter; }
    Vector2 InstanceSpawnPoint() const { return Here(_layout.instanceSpawnPoint); }
    Vector2 Here(Vector2 inLayout) const { return inLayout + Vector2{0, static_cast<float>(_id * _layout.offset)}; }
    Monster* Boss() const;                   // none: it has not come yet, or is dead
    std::vector<Monster*> Monsters() const;  // that are left of the elites

    DarkDimensionInstance* NextLevel();  // makes it at the first question; none: there is no room
    bool IsLeftEmptyBy(const std::string& opener) const { return _run.opener == opener && IsEmpty(); }
    void Close() { _timeSpawned = -InstanceDuration; }  // with the next frame
    bool IsTimeEnds() const;
    void DespawnInstance();

    void Awake() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool IsEmpty() const { return std::ranges::none_of(_players, &Ref<Player>::Get); }
    Routine SpawnMonsters();
    void SpawnEliteMonster(Vector2 around);
    void SpawnBoss();
    void Monster_DeadCallbackAction();
    void Boss_DeadCallbackAction();
    template <class T> T* Keep(T& made) {
        _made.push_back(&made.Owner());
        return &made;
    }

    const int _id;
    const DarkDimensionPlacement& _layout;  // the maps outlive it
    Run _run;
    double _timeSpawned = 0;  // a reading of NetworkTime
    int _killCounter = 0;
    bool _tryClose = false;             // the chain goes on elsewhere
    std::vector<Ref<Player>> _players;  // inside
    std::vector<Ref<Object>> _made;     // what ends with it
    std::vector<Ref<Monster>> _spawnedMonsters;
    Ref<Monster> _boss;
    Ref<DarkDimensionInstance> _nextInstance;
};

// Standing before the mirror leads to the boss.
class DarkDimensionBossRoomWarp : public Component {
public:
    explicit DarkDimensionBossRoomWarp(Vector2 target) : _target(target) {}
    void OnTriggerEnter(Collider& other) override;

private:
    const Vector2 _target;
};

// All copies that run. Each has a number that says where it lies; a free one is given out again.
class DarkDimensionInstanceController : public SingletonBehaviour<DarkDimensionInstanceController> {
public:
    void AwakeSingleton() override;
    void Update(float seconds) override;

    // Whether a portal to that level of that tier could open now.
    bool CanCreate(TierType tier, int monstersLevel) const;
    // A portal in the world, with a dimension of its own behind it. False: there is no such level, or no room; then
    // nothing has changed. `onDespawn` hears when the portal is gone again. Of the dimensions that one person has
    // opened and nobody is in, only the last ten stay: else a bag of maps would keep everybody out.
    bool ServerOpenPortal(Vector2 place, TierType tier, int monstersLevel,
        DarkDimensionInstance::OnDespawn onDespawn = {}, const std::string& opener = {});

    DarkDimensionInstance* CreateInstance(DarkDimensionInstance::Run run);  // none: there is no room
    const ScriptableMonsterStats* GetMonsterStats(int level) const;         // or of a level beside it
    const std::vector<Ref<DarkDimensionInstance>>& Instances() const { return _instances; }

private:
    bool HasRoom() const;
    const DarkDimensionPlacement* _layout = nullptr;             // none: this world has no dark dimension
    std::map<int, const ScriptableMonsterStats*> _monsterStats;  // by level
    std::vector<Ref<DarkDimensionInstance>> _instances;
    std::deque<int> _freeInstances;
    int _nextId = 1;
};
