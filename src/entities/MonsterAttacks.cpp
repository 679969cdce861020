/*
 * Runs a monster's fight on the server. An attack first sets the time of the next one, then offers
 * its place to the special attacks of the monster's kind through ServerCheckBehaviours, and only
 * if none is willing does the plain blow or shot follow. Damage that comes in feeds two books:
 * _damages for rewards and _threats for the choice of target, which CheckThread turns into a
 * chase. ServerReduceHp has to run before ServerOnDamage, because it leaves in _taken the health
 * that the blow really took.
 */
#include "engine/net/NetworkTime.h"
#include "engine/objects/Collider.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "fight/CombatModule.h"
#include "foundation/Layers.h"
#include "foundation/Rounding.h"
#include "player/Player.h"

using namespace GameConstants;

namespace {
constexpr float FarthestShot = 6, ThreatRange = 10, CallForHelp = 7;

std::optional<DebuffType> OneOf(const std::vector<DebuffType>& debuffs) {
    const DebuffType* drawn = Random::Element(debuffs);
    return drawn ? std::optional(*drawn) : std::nullopt;
}
}

void Monster::ServerAttack() {
    GameEntity& target = *Target();
    ServerSetLookDirection(target.EntityPosition());
    // ServerCast replaces this with a later time, so it must be set before the special attacks are
    // asked. With an attack speed of 2 and a casting time of 1, the next attack is due after 3
    // seconds.
    _nextAttackTime = NetworkTime::Time() + _attackSpeed;
    if (ServerCheckBehaviours(false)) return;
    RpcAttack(target.ObjectId());
    CombatModule::MonsterAttacker(*this, target, _kind._onlyMagicDmg ? DamageType::Magic : DamageType::Physical, 1,
        OneOf(_kind._closeDebuffAttackType), false);
}

// While a monster walks towards its target, it tries every 0.75 seconds to shoot, with a chance of 35 percent.
bool Monster::TryRangeAttack(GameEntity& target) {
    // Calls that fail here don't move the timer below, so time spent casting or out of reach
    // doesn't count towards the 0.75 seconds.
    if (_isCasting || _nextAttackTime > NetworkTime::Time() || !Reaches(target, FarthestShot)) return false;
    if (_lastRangeAttackCheck < 0.75f) {
        _lastRangeAttackCheck += GetWorld().FrameTime();
        return false;
    }
    // The timer starts again before the draw, so a failed draw also costs a full wait.
    _lastRangeAttackCheck = 0;
    if (Random::Value() >= 0.35f) return false;
    ServerRangeAttack(target);
    CheckThread();
    ServerAddDebuff(DebuffType::MonsterRangeAttack, 0, 1);
    return true;
}

void Monster::ServerRangeAttack(GameEntity& target) {
    _nextAttackTime = NetworkTime::Time() + _attackSpeed;
    if (ServerCheckBehaviours(true)) return;
    // Drawn once, so that the debuff that clients see is the one that the blow carries.
    const auto debuff = OneOf(_kind._rangeDebuffAttackType);
    if (debuff) RpcDebuffRangeAttack(*debuff, target.ObjectId());
    else RpcRangeAttack(target.ObjectId());
    CombatModule::MonsterAttacker(
        *this, target, _kind._onlyPhysicDmg ? DamageType::Physical : DamageType::Magic, 1, debuff, true);
}

const MonsterBehaviour* Monster::Behaviour(uint8_t index) const {
    return index < _kind._behaviours.size() ? _kind._behaviours[index] : nullptr;
}
const MonsterBehaviour* Monster::BehaviourInUse() const { return Behaviour(indexBehaviour); }

// Collects all willing attacks before it draws one, so their order in the list gives no advantage.
// Two attacks that are both in reach with a chance of 0.1 each replace a plain blow in about 19 of
// 100 cases.
bool Monster::ServerCheckBehaviours(bool isRanged) {
    std::vector<uint8_t> willing;
    for (std::size_t i = 0; i < _kind._behaviours.size(); ++i)
        if (_kind._behaviours[i]->IsActivated(*this, isRanged)) willing.push_back(static_cast<uint8_t>(i));
    const uint8_t* index = Random::Element(willing);
    if (index) ServerCast(*index);
    return index;
}

// The index must be valid, because Behaviour returns null past the end of the list. The casting
// state lasts until ServerBehaviourEndsAction clears it.
void Monster::ServerCast(uint8_t index) {
    const MonsterBehaviour& behaviour = *Behaviour(index);
    _isCasting = true;
    indexBehaviour = index;
    _nextAttackTime = NetworkTime::Time() + _attackSpeed + behaviour.castingTime;
    ServerCastingUntil(NetworkTime::Time() + behaviour.castingTime);
    behaviour.use(*this, behaviour, index);
}

void Monster::ServerBehaviourEndsAction() {
    if (std::exchange(_isCasting, false)) ServerCastingUntil(0);
}

std::vector<GameEntity*> Monster::GetTargets(Vector2 place, float radius, int most, const GameEntity* except) {
    std::vector<GameEntity*> found;
    for (const Space::Hit& hit : GetWorld().Of<Space>().Overlap(Region::Circle(place, radius), GetTargetsLayerMask())) {
        auto* entity = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        if (entity && entity != except && CanAttackEntity(entity)) found.push_back(entity);
        if (static_cast<int>(found.size()) >= most) break;
    }
    return found;
}

void Monster::ServerReduceHp(int value) {
    const int before = Hp();
    if (!IsDead() && !IsDummy()) _health->Subtract(value);
    _taken = before - Hp();
}

void Monster::ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) {
    if (!ServerOnly("ServerOnDamage")) return;
    if (attacker && !IsDummy()) {
        _damages.Add(attacker, _taken);  // a last blow counts only for the health that was left
        const float bonus = attacker->BonusThreat();
        // Threat counts the whole blow, even beyond the health that was left: 25 damage with a
        // bonus of 0.5 gives 37.
        _threats.Add(attacker, bonus > 0 ? RoundFloorToInt((bonus + 1) * static_cast<float>(damage)) : damage);
        // A monster that got its target from CallHelp doesn't come in here while it keeps that
        // target, so one call doesn't spread from helper to helper.
        if (!Target()) {
            CheckThread();
            if (_isElite) CallHelp();
        }
    }
    if (auto* player = dynamic_cast<Player*>(attacker)) player->ServerShowValuePopup(type, damage, ObjectId());
    else ObserverRpcShowFloatingMessageWithPosition(type, damage);
}

void Monster::CallHelp() {
    GameEntity* target = Target();
    if (!target) return;
    for (const Space::Hit& hit :
        GetWorld().Of<Space>().Overlap(Region::Circle(Position(), CallForHelp), Space::Mask(Layers::EnemyNpc))) {
        auto* other = static_cast<Collider*>(hit.owner)->Get<Monster>();
        if (other && !other->Target()) other->ServerStartChaseTarget(target);
    }
}

void Monster::CheckThread() {
    if (IsDead() || _movement.IsReturning()) return;  // a blow that it has struck can still come back to it
    GameEntity* candidate = _threats.CheckTarget(*this, ThreatRange);
    // If no candidate is left but there is still a target, nothing changes here.
    if (candidate == Target()) {
        if (!candidate) ServerSetState(EntityStates::Idle);
    } else if (candidate) {
        ServerStartChaseTarget(candidate);
    }
}

// The caster gets the highest threat that anybody had, and all other threats are forgotten.
void Monster::ServerTaunt(Player* caster, float duration) {
    if (!ServerOnly("ServerTaunt") || !caster) return;
    // Must be read before the threats are cleared. If there are none, a caster of level 20 starts
    // with 500.
    const int threat = _threats.Empty() ? caster->CurrentLevel() * 25 : _threats.Max();
    _threats.Clear();
    _threats.Add(caster, threat);
    ServerAddDebuff(DebuffType::Taunt, 0, duration);
    ServerStartChaseTarget(caster);
}
