#pragma once
#include "entities/GameEntity.h"
#include "entities/MonsterMovement.h"
#include "entities/MonsterThreats.h"
#include "model/MonsterStatsModel.h"

struct MonsterBehaviour;
struct MonsterKind;
struct ScriptableMonsterStats;

// An enemy that the server controls: an ordinary monster, an animal, an elite, a boss, or a practice dummy. The server
// does not update it while no client sees it, and only about once a second while it is idle.
class Monster : public GameEntity {
public:
    void ObserverRpcShowFloatingMessageWithPosition(ToAll, FloatingValueType type, int damage);
    void RpcAttack(ToAll, int targetObjectId);
    void RpcRangeAttack(ToAll, int targetObjectId);
    void RpcDebuffRangeAttack(ToAll, DebuffType type, int targetObjectId);
    // Clients draw the warnings and pictures of special attacks. `behaviour` is an index into MonsterKind::_behaviours.
    void OrcShowLineMarkers(ToAll, Vector2 from, const std::vector<Vector2>& to, uint8_t behaviour);
    void OrcShowCircleMarker(ToAll, Vector2 place, uint8_t behaviour);
    void ObserverRpcShowCircleMarkers(ToAll, const std::vector<Vector2>& places, uint8_t behaviour);
    void ObserverRpcShowStaticCicleAnimation(ToAll, const std::vector<Vector2>& places, uint8_t behaviour);
    void ObserverRpcShowCicleAnimation(ToAll, const std::vector<Vector2>& places, uint8_t behaviour);
    void OrcPlayBehaviourAnimation(ToAll, Vector2 place, uint8_t behaviour);
    void OrcBehaviourPlayCustomAudio(ToAll, uint8_t behaviour);
    CALLS(Monster, GameEntity, ObserverRpcShowFloatingMessageWithPosition, RpcAttack, RpcRangeAttack,
        RpcDebuffRangeAttack, OrcShowLineMarkers, OrcShowCircleMarker, ObserverRpcShowCircleMarkers,
        ObserverRpcShowStaticCicleAnimation, ObserverRpcShowCicleAnimation, OrcPlayBehaviourAnimation,
        OrcBehaviourPlayCustomAudio)

    explicit Monster(const MonsterKind& kind) : _kind(kind) {}

    // ---- Setup. The code that creates a monster calls these before it spawns the object.
    void ServerSetup(Vector2 spawn, const MonsterStatsModel& stats, bool isAggressive);
    void ServerSetupBoss(
        Vector2 spawn, const ScriptableMonsterStats& stats, float multiplier, bool isAggressive = false);
    void ServerSetupElite(Vector2 spawn, const ScriptableMonsterStats& stats, float multiplier);
    void ServerSetMaxHealth(int max);
    void ServerAddMonstersPack(const std::vector<Monster*>& pack);  // when one of the pack chases somebody, all do

    const MonsterKind& Kind() const { return _kind; }
    const std::string& Name() const;
    bool IsBoss() const { return _isBoss; }
    bool IsElite() const { return _isElite; }
    bool IsDummy() const;  // a practice target: it never attacks and never dies
    bool IsAnimal() const;
    bool IsTooStrongFor(const Player& player) const;  // who fights it alone will fall, as far as levels tell
    float DifficultyMultipier() const { return _difficultyMultipier; }
    int MinimalDamage() const { return _minimalDamage; }
    int MaximumDamage() const { return _maximumDamage; }
    float MovementSpeed() const;  // units a second
    float AttackRange() const;
    Vector2 SpawnPosition() const { return _spawnPosition; }
    Vector2 StartChasePosition() const { return _startChasePosition.value_or(_spawnPosition); }
    Player* Killer() const { return _damages.GetPlayerForLoot(); }
    const MonsterDamages& Damages() const { return _damages; }
    const MonsterThreats& Threats() const { return _threats; }
    const MonsterMovement& Movement() const { return _movement; }

    // ---- Behaviour (Monster.cpp, MonsterAttacks.cpp).
    virtual bool CheckIfCanMove() const;
    bool CanInteract() const { return !IsStunned(); }
    void ServerSetTarget(GameEntity* target) { ServerStartChaseTarget(target); }
    void ServerStartChaseTarget(GameEntity* target);
    void OnServerTargetDead() { ServerSetState(GameConstants::EntityStates::Idle); }
    void ServerCast(uint8_t index);  // begins the special attack with this index
    void ServerBehaviourEndsAction();
    const MonsterBehaviour* BehaviourInUse() const;  // null for a monster without special attacks
    // Creatures around a place that this monster may attack, at most `most` of them. With 0 it looks at the nearest
    // creature only.
    std::vector<GameEntity*> GetTargets(Vector2 place, float radius, int most, const GameEntity* except = nullptr);
    void ServerAddThreat(GameEntity* attacker, int value) { _threats.Add(attacker, value); }
    void ServerFoundNoWay() { _threats.FoundNoWayTo(Target()); }
    void ServerMonsterReturn();  // forgets its target and who hurt it
    void CheckThread();          // attacks the creature that is the greatest threat

    // ---- Experience and drops (MonsterDeath.cpp).
    virtual int64_t GetBaseXP() const;
    float ServerBalanceExperienceReward(float baseExperience, float attackerLevel) const;

    void Awake() override;
    void OnStartNetwork() override;
    void OnStartClient() override;
    void OnStopClient() override;
    void OnObserversChanged() override;
    void Update(float seconds) override;
    void UpdateClient(float seconds) override;
    void StateOnChange(std::string_view old, std::string_view now) override;

    bool CanBeAttacked() const override { return !IsDead() && !_movement.IsReturning(); }
    float CriticalDamageRate() const override { return 0.1f; }
    void UpdateServerShort() override;
    std::string_view UpdateServer() override;
    bool ServerSetState(std::string_view state) override;
    void ServerAddDebuff(DebuffType type, int value, float duration) override;
    void ServerOnDeath(GameEntity* attacker) override;
    void ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) override;
    bool CanAttackEntity(GameEntity* target) override;
    void ServerReduceHp(int value) override;
    int GetBaseDefense() const override { return _defense; }
    void ServerTaunt(Player* caster, float duration) override;
    uint32_t GetTargetsLayerMask() const override;
    float GetBaseAttackRate() const override { return static_cast<float>(_attackRate); }
    float GetBaseDefenseRate() const override { return static_cast<float>(_defenseRate); }

    SyncValue<uint8_t> indexBehaviour{this};  // of the special attack that it used last

protected:
    virtual void ServerCastingUntil([[maybe_unused]] double end) {}
    virtual void ServerAttack();
    virtual void ServerGenerateDropAsync(Player* owner, int64_t baseXp);

    float _attackSpeed = 2;  // seconds between two attacks

private:
    bool HasStrayed() const;  // farther from its spawn point than an idle monster may be
    std::string_view IdleStep();
    std::string_view MovingStep();
    std::string_view CombatStep();
    bool Reaches(const GameEntity& target, float range) const;
    void MakeRoom(const GameEntity& target);
    bool TryRangeAttack(GameEntity& target);
    void ServerRangeAttack(GameEntity& target);
    bool ServerCheckBehaviours(bool isRanged);  // true: it begins a special attack instead of a normal one
    void CallHelp();                            // of monsters near by
    void ServerCheckAroundTargets();
    void ClientShoot(int targetObjectId, std::string look);
    void ClientPlay(const std::vector<Vector2>& places, const MonsterBehaviour& attack, float radius);
    const MonsterBehaviour* Behaviour(uint8_t index) const;
    void Rest(float seconds);  // updates stop until it moves next, or for at most this long

    void ServerDistributeXpAsync(const std::vector<AttackersGroup>& groups, int64_t baseXp);
    void ServerGenerateBossDropAsync(const std::vector<AttackersGroup>& groups, int64_t baseXp);
    std::vector<Player*> ServerNear(const AttackersGroup& group) const;

    const MonsterKind& _kind;
    // What every update reads lies side by side, because 40,000 monsters do not fit into the processor's cache.
    MonsterMovement _movement{*this};
    double _updated = 0;                                  // the world's time at the last update
    double _nextAttackTime = 0, _nextRandomMoveTime = 0;  // readings of NetworkTime
    std::optional<Vector2> _startChasePosition;
    bool _isBoss = false, _isElite = false, _isAggressive = false, _isCasting = false;
    uint32_t _rest = 0;  // number of the current rest: timers of earlier rests are ignored
    Vector2 _spawnPosition, _hasRoomAt;

    MonsterDamages _damages;
    MonsterThreats _threats;
    std::vector<Ref<Monster>> _monstersPack;
    float _lastRangeAttackCheck = 0, _difficultyMultipier = 0;
    int _minimalDamage = 0, _maximumDamage = 0, _attackRate = 0, _defense = 0, _defenseRate = 0;
    int _taken = 0;          // health, by the blow that lands now
    float _heardHealth = 1;  // on clients: health at the last update, to play a sound when it falls
};
