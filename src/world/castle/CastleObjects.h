#pragma once
#include "entities/GameEntity.h"
#include "model/SocialTypes.h"
#include <cmath>

class CastleObjectHealth : public Health {
public:
    int Max() const override { return _max; }
    float RecoveryRate() const override { return std::max(std::floor(_recoveryRate * static_cast<float>(_max)), 1.0f); }
    void ServerSetMax(int max) { _max = max; }
    void ServerSetRecoveryRate(float share) { _recoveryRate = share; }

private:
    int _max = 0;
    float _recoveryRate = 0;  // as a share of the maximum
};

// A guardian, door or statue that besiegers fight. It never moves, and its strength comes from the upgrades that the
// castle's owners have bought.
class CastleObjectEntity : public GameEntity {
public:
    void ObserverRpcShowFloatingMessageWithPosition(ToAll, FloatingValueType type, int damage);
    CALLS(CastleObjectEntity, GameEntity, ObserverRpcShowFloatingMessageWithPosition)

    explicit CastleObjectEntity(CastleObjectType kind) : _kind(kind) {}
    static CastleObjectEntity& Spawn(World& world, CastleObjectType kind, CastlePart part, Vector2 place);
    void Setup(CastlePart part);  // restores full health and applies the current upgrades
    virtual void SetCanBeAttacked() {}

    CastleObjectType Kind() const { return _kind; }
    CastlePart Part() const { return _castlePart; }
    Event<CastlePart> OnDeathEvent;

    void OnStartClient() override;
    void OnStopClient() override;
    void UpdateClient(float seconds) override;
    bool CanBeAttacked() const override { return !IsDead(); }
    float CriticalDamageRate() const override { return 0; }
    void UpdateServerLong() override { _health->ServerRecover(); }
    void ServerOnDeath(GameEntity* attacker) override;
    void ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) override;
    bool CanAttackEntity(GameEntity* target) override;
    void ServerReduceHp(int value) override { _health->Subtract(value); }
    int GetBaseDefense() const override { return _defense; }
    void ServerTaunt(Player*, float) override {}
    uint32_t GetTargetsLayerMask() const override;
    float GetBaseAttackRate() const override { return 0; }
    float GetBaseDefenseRate() const override { return 0; }

private:
    const CastleObjectType _kind;
    CastlePart _castlePart{};
    int _defense = 0;
};

class CastleGargoyle : public CastleObjectEntity {
public:
    CastleGargoyle() : CastleObjectEntity(CastleObjectType::Gargoyle) {}
};

// Blocks its gate for everybody, in peace as well. As long as its guardian lives the door counts as dead, so that
// nobody can target it.
class CastleDoor : public CastleObjectEntity {
public:
    CastleDoor() : CastleObjectEntity(CastleObjectType::Door) {}
    void SetCanBeAttacked() override { _canBeAttacked = true; }
    bool CanBeAttacked() const override { return _canBeAttacked; }
    bool IsDead() const override { return !_canBeAttacked || GameEntity::IsDead(); }
    void OnStartNetwork() override;
    void OnStartServer() override;
    void OnStopServer() override { Shut(false); }
    void OnStopClient() override;

    SyncValue<bool> _canBeAttacked{this};

private:
    void Shut(bool shut);
};

// A statue that shoots at besiegers near it.
class CastleTower : public CastleObjectEntity {
public:
    void ObserverRpcSpawnAttackAnimation(ToAll, int targetObjectId);
    CALLS(CastleTower, CastleObjectEntity, ObserverRpcSpawnAttackAnimation)

    CastleTower() : CastleObjectEntity(CastleObjectType::Tower) {}
    void SetCanBeAttacked() override { _canBeAttacked = true; }
    bool CanBeAttacked() const override { return _canBeAttacked && !IsDead(); }
    void OnObserversChanged() override;
    void UpdateServerShort() override;

    SyncValue<bool> _canBeAttacked{this};

private:
    double _nextAttackTime = 0;  // in NetworkTime
    float _attackSpeed = 2;      // seconds between two shots
};
