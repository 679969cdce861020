#pragma once
#include "engine/net/NetworkObject.h"
#include "entities/GameEntity.h"

struct RangerSummonStats {
    int MinDmg, MaxDmg, AttackRate, MaxHp, Def, DefRate;
};
// Depends on the owner's skill level and masteries. Defined in skills/ranger/SummonSpider.cpp.
RangerSummonStats GetRangerSummonStats(const Player& owner);

// A creature that a ranger has summoned. It follows its owner and attacks whatever the owner attacks, and whatever
// attacks the owner.
class Summon : public GameEntity {
public:
    static std::string Template(std::string_view name) { return fmt::format("Summon/{}", name); }  // "Spider", "Wolf"

    void RpcAttack(ToAll);
    CALLS(Summon, GameEntity, RpcAttack)

    void Setup(Player& owner);  // must be called before the summon is spawned
    void UpdateStats();
    void ServerTryAttackTarget(GameEntity* target);  // ignored while the summon has a target
    int MinDamage() const { return _stats.MinDmg; }
    int MaxDamage() const { return _stats.MaxDmg; }

    Player* Responsible() override;
    bool CanBeAttacked() const override { return true; }
    float CriticalDamageRate() const override { return 0.1f; }
    bool CanAttackEntity(GameEntity* target) override;
    uint32_t GetTargetsLayerMask() const override;
    int GetBaseDefense() const override { return _stats.Def; }
    float GetBaseAttackRate() const override { return static_cast<float>(_stats.AttackRate); }
    float GetBaseDefenseRate() const override { return static_cast<float>(_stats.DefRate); }
    void ServerReduceHp(int value) override { _health->Subtract(value); }
    void ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) override;
    void ServerOnDeath(GameEntity* attacker) override;
    void ServerTaunt(Player* caster, float duration) override;
    void ServerInstantHealWithDelay(int value, float delay) override;
    void UpdateServerShort() override;
    std::string_view UpdateServer() override;
    bool ServerSetState(std::string_view state) override;
    void OnStartClient() override;
    void UpdateClient(float seconds) override;

    SyncValue<int32_t> _ownerObjectId{this, SeenBy::All, NoObjectId};
    SyncValue<std::string> _ownerName{this};

private:
    std::string_view Fight(const Player& owner);
    bool CanChase(const GameEntity& target) const;
    void RestBeforeStroll();
    std::string_view Walk(Vector2 to, float speed, std::string_view state);
    Player* Owning() const;
    RangerSummonStats _stats{};
    Vector2 _moveTarget;
    double _nextAttackTime = 0, _nextRandomMoveTime = 0;  // readings of NetworkTime
};
