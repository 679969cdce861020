#pragma once
#include "engine/net/NearPlace.h"
#include "engine/net/Synced.h"
#include "entities/Buffs.h"
#include "entities/Energy.h"
#include "entities/StateName.h"
#include "foundation/Direction.h"
#include "foundation/GameConstants.h"
#include "growth/EntityLevel.h"
#include "model/EffectTypes.h"
#include "model/SkillType.h"
#include <map>

class Player;
class TextPopup;
class Figure;

// Base of everything that can be targeted, hurt and killed: players, monsters, summons, objects of the castle.
class GameEntity : public NetworkBehaviour {
public:
    void ObserversRpcPlayMeteoriteAnimation(ToAll, int targetObjectId);
    void ObserversRpcPlayProjectileAnimation(ToAll, ProjectileType type, int targetObjectId);
    void ObserversRpcPlayPierceProjectileWithTarget(ToAll, ProjectileType type, int targetObjectId, float range);
    void ObserversRpcPlayProjectileAnimationWithStaticPosition(ToAll, ProjectileType type, NearPlace position);
    void ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos(
        ToAll, ProjectileType type, NearPlace start, NearPlace target);
    CALLS(GameEntity, NetworkBehaviour, ObserversRpcPlayMeteoriteAnimation, ObserversRpcPlayProjectileAnimation,
        ObserversRpcPlayPierceProjectileWithTarget, ObserversRpcPlayProjectileAnimationWithStaticPosition,
        ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos)

    void Awake() override;
    void Update(float seconds) override;
    void FetchParts() const override;
    void OnStartNetwork() override;
    void OnStartServer() override;

    // The player who answers for what this creature does: a player for itself, the owner for a summon. A monster has
    // none.
    virtual Player* Responsible() { return nullptr; }
    virtual bool CanBeAttacked() const = 0;
    virtual int CriticalDamageBonus() const { return 0; }
    virtual bool IsDead() const;
    virtual Vector2 EntityPosition() const;  // (0, 0) while the creature is not spawned
    virtual float BlockChance() const { return 0; }
    virtual float ParryChance() const { return 0; }
    virtual float RevageChance() const { return 0; }
    virtual float IgniteResistance() const { return 0; }  // resistances in percent
    virtual float IceResistance() const { return 0; }
    virtual float PoisonResistance() const { return 0; }
    virtual float BleedingResistance() const { return 0; }
    virtual float StunResistance() const { return 0; }
    virtual float DoubleDamageChance() const { return 0; }
    virtual bool IsInvisible() const { return false; }
    virtual DirectionType LookDirection() const { return _lookDirection; }
    virtual float CriticalDamageRate() const = 0;
    virtual float BonusThreat() const { return 0; }
    virtual void UpdateServerLong() {}
    virtual void UpdateServerShort() {}
    virtual std::string_view UpdateServer() { return GameConstants::EntityStates::Idle; }  // returns the next state
    virtual void ServerInstantHealWithDelay([[maybe_unused]] int value, [[maybe_unused]] float delay) {}
    virtual bool ServerSetState(std::string_view state);
    virtual void ServerAddDebuff(DebuffType type, int value, float duration);
    virtual void ClientTargetOn();
    virtual void ClientLookDirectionChanged([[maybe_unused]] DirectionType old, [[maybe_unused]] DirectionType now) {}
    virtual void ServerDrinkPotion([[maybe_unused]] const GameBuff& potion) {}  // once a second while it works
    virtual void ServerOnDeath([[maybe_unused]] GameEntity* attacker) {}
    virtual void ServerOnDamage(
        [[maybe_unused]] GameEntity* attacker, [[maybe_unused]] FloatingValueType type, [[maybe_unused]] int damage) {}
    virtual bool CanAttackEntity(GameEntity* target) = 0;
    virtual void ServerReduceHp(int value) = 0;
    virtual int GetBaseDefense() const = 0;
    virtual int GetBaseMagicDefense() const { return GetBaseDefense(); }
    virtual void UpdateClient(float seconds);  // refreshes the health bar, facing and effects
    virtual void ServerTaunt(Player* caster, float duration) = 0;
    virtual uint32_t GetTargetsLayerMask() const = 0;
    virtual float GetBaseAttackRate() const = 0;
    virtual float GetBaseDefenseRate() const = 0;

    // All damage to health goes through this function. `attacker` is null for damage over time.
    void ServerDoDamage(GameEntity* attacker, FloatingValueType valueType, int damage);
    void ServerAddBuff(BuffType type, int value, double durationInSeconds);
    void ServerAddDamageDot(GameEntity* attacker, DebuffType type, int baseDamage, float bonusDuration);
    void ServerSetLookDirection(const GameEntity* target);
    void ServerSetLookDirection(Vector2 position);

    // Banners that paladins plant: of several banners of one skill, only the first affects this creature.
    bool ServerIsInOtherBanner(SkillType type, const std::string& bannerId) const;
    void ServerEnterBanner(SkillType type, const std::string& bannerId) {
        _insideServerBanner.try_emplace(type, bannerId);
    }
    void ServerExitBanner(SkillType type) { _insideServerBanner.erase(type); }

    // Runs the action after `delay` seconds, unless this creature is dead, gone or was stunned in the meantime.
    void ActionWithDelay(std::function<void()> action, float delay);
    void DeadCallbackActionInvoke();  // notifies all listeners and then removes them
    bool IsLineClear(Vector2 target) const { return IsLineClear(EntityPosition(), target); }
    bool IsLineClear(Vector2 start, Vector2 target) const;

    void ClientTargetOff();
    void ClientShowFloatingMessage(const std::string& message, FloatingValueType type);
    void ClientShowFloatingMessageWithPosition(const std::string& message, FloatingValueType type, Vector2 position);

    Buffs* GetBuffs() const { return _buffs; }
    Health* GetHealth() const { return _health; }
    EntityLevel* GetEntityLevel() const { return _level; }
    GameEntity* Target() const { return _target.Get(); }
    std::string_view State() const { return _state.Get(); }
    float HpPercent() const { return _health->HpPercent(); }
    int MaxHp() const { return _health->Max(); }
    int Hp() const { return _health->Current(); }
    int CurrentLevel() const { return _level->Current(); }
    bool IsTargetOn() const { return _isTargetOn; }
    Vector2 TargetPoint() const { return EntityPosition() + _targetPoint; }
    int AttackRate() const;
    int DefenseRate() const;
    int GetDefense() const;
    int GetMagicDefense() const;
    int GetBuffProtectBonus() const;
    bool CanRecover() const;
    bool IsStunned() const { return ContainsActiveDebuff(DebuffType::Dazzle); }
    const GameBuff* TryGetActiveBuff(BuffType type) const;
    bool ContainsActiveBuff(BuffType type) const { return TryGetActiveBuff(type); }
    const GameDebuff* TryGetActiveDebuff(DebuffType type) const { return _buffs->TryGetValue(type); }
    bool ContainsActiveDebuff(DebuffType type) const { return TryGetActiveDebuff(type); }

    void LookDirectionOnChange(DirectionType old, DirectionType now, bool asServer);
    virtual void StateOnChange([[maybe_unused]] std::string_view old, [[maybe_unused]] std::string_view now) {}

    SyncValue<StateName, &GameEntity::StateOnChange> _state{this};
    SyncValue<DirectionType, &GameEntity::LookDirectionOnChange> _lookDirection{this};
    Event<GameEntity*> DeadCallbackAction;
    bool IsWorthUpdate = true;  // the server updates the creature only while this is true

protected:
    GameEntity* ClientFind(int objectId) const;
    int Reduced(float base, DebuffType by) const;

    Health* _health = nullptr;
    EntityLevel* _level = nullptr;
    Buffs* _buffs = nullptr;
    TextPopup* _textPopup = nullptr;
    Ref<GameEntity> _target;
    Figure* _figure = nullptr;  // what clients draw
    Vector2 _targetPoint;       // where pictures of missiles and effects aim, relative to the position
    double _lastDamageReceived = 0;

private:
    void UpdateOnServer(float seconds);
    float _lastGameLongTick = 0, _lastGameShortTick = 0, _lastDebuffTick = 0;
    bool _isTargetOn = false;
    std::map<SkillType, std::string> _insideServerBanner;
};
