#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/Tiers.h"
#include "view/DarkDimensionInfo.h"
#include "world/instances/PvpArea.h"
#include "world/maps/Placements.h"
#include <deque>
#include <functional>

class DarkDimensionInstanceExit;
class DimentsionPortal;
class GameEntity;
class Monster;
class Player;
struct ScriptableMonsterStats;

// One running copy of the dark dimension's map, on the server: groups of elites, then the boss, then a portal to the
// next level. It closes after twenty minutes, or when everybody has left it for the next level, and removes everything
// that it has created.
class DarkDimensionInstance : public PvpArea {
public:
    static constexpr int InstanceDuration = DarkDimensionInfo::Duration,
                         RequiredKillsToOpenBossWarp = DarkDimensionInfo::KillsToOpen;
    using OnDespawn = std::function<void(Vector2 portal)>;  // told where the entrance stood
    struct Run {
        TierType tier{};
        uint8_t monstersLevel = 1;            // the level range that was chosen, counted from 1
        int level = 1;                        // the depth: rises by one behind each boss
        Ref<DimentsionPortal> entrance = {};  // the portal in the outer world
        OnDespawn onDespawn = {};
        std::string opener = {};  // name of the player whose dimension map opened it; empty: the castle's
    };

    DarkDimensionInstance(int id, const DarkDimensionPlacement& layout, Run run)
        : _id(id), _layout(layout), _run(std::move(run)) {}
    int Id() const { return _id; }
    TierType Tier() const { return _run.tier; }
    int Level() const { return _run.level; }
    int KillCounter() const { return _killCounter; }
    Vector2 InstanceSpawnPoint() const { return Here(_layout.instanceSpawnPoint); }
    Vector2 Here(Vector2 inLayout) const { return inLayout + Vector2{0, static_cast<float>(_id * _layout.offset)}; }
    bool IsAtExit(const Player& player) const;  // near enough to use one
    Monster* Boss() const;                      // null: it has not appeared yet, or is dead
    std::vector<Monster*> Monsters() const;     // the elites that are still alive

    DarkDimensionInstance* NextLevel();  // created by the first call; null: there is no room
    bool IsLeftEmptyBy(const std::string& opener) const { return _run.opener == opener && IsEmpty(); }
    void Close() { _timeSpawned = -InstanceDuration; }  // in the next frame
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
    const DarkDimensionPlacement& _layout;  // the maps live longer than this object
    Run _run;
    double _timeSpawned = 0;  // a reading of NetworkTime
    int _killCounter = 0;
    bool _tryClose = false;             // everybody is sent on to the next level; close when empty
    std::vector<Ref<Player>> _players;  // inside
    std::vector<Ref<Object>> _made;     // objects to remove when it closes
    std::vector<Ref<Monster>> _spawnedMonsters;
    Ref<Monster> _boss;
    Ref<DarkDimensionInstanceExit> _bossExit;
    Ref<DarkDimensionInstance> _nextInstance;
};

// The area before the mirror that takes players to the boss.
class DarkDimensionBossRoomWarp : public Component {
public:
    explicit DarkDimensionBossRoomWarp(Vector2 target) : _target(target) {}
    void OnTriggerEnter(Collider& other) override;

private:
    const Vector2 _target;
};

// All running copies. The number of a copy says how far north it lies; numbers of closed copies are used again.
class DarkDimensionInstanceController : public SingletonBehaviour<DarkDimensionInstanceController> {
public:
    void AwakeSingleton() override;
    void Update(float seconds) override;

    // Whether a portal to this level range of this tier could be opened now.
    bool CanCreate(TierType tier, int monstersLevel) const;
    // Places a portal in the world with a new dimension behind it. False: there is no such level range, or no room;
    // then nothing has changed. `onDespawn` is called when the portal is gone again. If one player has opened more than
    // ten dimensions that are empty, the oldest of them close: otherwise a bag full of maps could use up all the room.
    bool ServerOpenPortal(Vector2 place, TierType tier, int monstersLevel,
        DarkDimensionInstance::OnDespawn onDespawn = {}, const std::string& opener = {});

    DarkDimensionInstance* CreateInstance(DarkDimensionInstance::Run run);  // null: there is no room
    const ScriptableMonsterStats* GetMonsterStats(int level) const;         // or of a neighbouring level
    const std::vector<Ref<DarkDimensionInstance>>& Instances() const { return _instances; }

private:
    bool HasRoom() const;
    const DarkDimensionPlacement* _layout = nullptr;             // null: this world has no dark dimension
    std::map<int, const ScriptableMonsterStats*> _monsterStats;  // by level
    std::vector<Ref<DarkDimensionInstance>> _instances;
    std::deque<int> _freeInstances;
    int _nextId = 1;
};
