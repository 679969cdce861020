/*
 * Runs what creatures have in common: their timers, damage, effects and the values derived from
 * them. On the server, Update advances the timers, and the effect tick lets Buffs do its checks;
 * damage over time comes back from there through ServerDoDamage, the same path that leads to
 * ServerOnDeath. New debuffs pass a resistance roll here before Buffs stores them, and Reduced and
 * TryGetActiveBuff read them back for rates and defence. Awake has to run first, because the other
 * methods use the parts it looks up.
 */
#include "entities/GameEntity.h"
#include "engine/base/Fetch.h"
#include "engine/net/NetworkObject.h"
#include "engine/space/Space.h"
#include "entities/TextPopup.h"
#include "foundation/Rounding.h"
#include "view/Figure.h"

using namespace GameConstants;

void GameEntity::Awake() {
    _level = Get<EntityLevel>();
    _buffs = Get<Buffs>();
    _health = Get<Health>();
    _textPopup = Get<TextPopup>();
    _figure = Get<Figure>();
}

void GameEntity::OnStartNetwork() {
    WantUpdates();
    _figure->Look().id = ObjectId();
}

void GameEntity::OnStartServer() {
    // Set directly, without ServerOnDeath: this creature does not die now, it starts out dead.
    if (_health->Current() == 0) _state = StateName{EntityStates::Dead};
}

bool GameEntity::IsDead() const { return !IsSpawned() || HpPercent() <= 0 || State() == EntityStates::Dead; }
Vector2 GameEntity::EntityPosition() const { return IsSpawned() ? Position() : Vector2{}; }

void GameEntity::FetchParts() const {
    Fetch(&_health->_current, 2);
    Fetch(&_buffs->Debuffs, 2);
}

void GameEntity::Update(float seconds) {
    if (GetWorld().IsClient()) return UpdateClient(seconds);
    if (IsWorthUpdate && !IsDead()) UpdateOnServer(seconds);
}

// `seconds` can be more than one frame: resting monsters are updated about once a second.
void GameEntity::UpdateOnServer(float seconds) {
    // The counter goes back to 0 and the excess is dropped, so one long update fires once: 2.5
    // seconds with a period of 1 give one tick, not two.
    const auto fires = [&](float& since, float period) {
        since += seconds;
        return since > period && (since = 0, true);
    };
    if (fires(_lastGameShortTick, 1)) UpdateServerShort();
    if (fires(_lastGameLongTick, GameTickInSeconds)) UpdateServerLong();
    // Damage over time comes last, because it can kill the creature and so clear the buffs that
    // the other two checks work on.
    if (fires(_lastDebuffTick, 1) && !IsDead()) {
        _buffs->ServerCheckBuffs();
        _buffs->ServerCheckDebuffs();
        _buffs->ServerChecDots();
    }
    // After a deadly tick UpdateServer may still name a state, but ServerSetState refuses it once
    // the state is Dead.
    if (IsSpawned()) ServerSetState(UpdateServer());
}

bool GameEntity::ServerSetState(std::string_view state) {
    if (!IsServerStarted() || State() == state || State() == EntityStates::Dead) return false;
    _state = StateName{state};
    return true;
}

// A character that left the world in this frame has been saved already. If it died now, it would drop items that are
// also in the saved character, which would double them.
void GameEntity::ServerDoDamage(GameEntity* attacker, FloatingValueType valueType, int damage) {
    if (!ServerOnly("ServerDoDamage") || Hp() == 0 || Owner().IsDestroyed()) return;
    // Even a hit of 0 restarts the wait in CanRecover.
    _lastDamageReceived = GetWorld().Now();
    ServerReduceHp(std::max(damage, 0));  // a negative value, from an overflow, would heal
    ServerOnDamage(attacker, valueType, damage);
    if (Hp() < 1) ServerOnDeath(attacker);
}

// 0 means not hit yet. Without that case, a creature in a new world would have to wait until the
// clock has passed 10.
bool GameEntity::CanRecover() const { return _lastDamageReceived == 0 || GetWorld().Now() - _lastDamageReceived > 10; }

void GameEntity::ServerAddBuff(BuffType type, int value, double durationInSeconds) {
    if (ServerOnly("ServerAddBuff") && !IsDead()) _buffs->ServerAddBuff(type, value, durationInSeconds);
}

void GameEntity::ServerAddDebuff(DebuffType type, int value, float duration) {
    if (IsDead()) return;
    const float resistance = type == DebuffType::Dazzle ? StunResistance()
                             : type == DebuffType::Slow ? IceResistance()
                                                        : 0;
    // Resistance is in percent: 25 turns away every draw below 0.25. Types other than these two
    // have 0 here.
    if (Random::Value() < resistance / 100) return;
    _buffs->ServerAddDebuff(type, value, duration);
    if (type == DebuffType::Dazzle) DropActions();
}

void GameEntity::ServerAddDamageDot(GameEntity* attacker, DebuffType type, int baseDamage, float bonusDuration) {
    if (IsDead()) return;
    struct Dot {
        float resistance, share, least;
    };
    // The share of the base damage is raised to the least value: poison from 60 gives 3, so 5 is
    // used. Other types get zeros and do no damage, but Buffs still lists them in DotTypes.
    const Dot dot = type == DebuffType::Poison     ? Dot{PoisonResistance(), 0.05f, 5}
                    : type == DebuffType::Ignite   ? Dot{IgniteResistance(), 0.04f, 4}
                    : type == DebuffType::Bleeding ? Dot{BleedingResistance(), 0.03f, 3}
                                                   : Dot{};
    if (Random::Value() < dot.resistance / 100) return;
    const float duration = type == DebuffType::Dazzle ? Dots::ShockDuration : bonusDuration + Dots::DurationInSeconds;
    _buffs->ServerAddDot(
        attacker, type, RoundFloorToInt(std::max(dot.share * static_cast<float>(baseDamage), dot.least)), duration);
}

void GameEntity::ServerSetLookDirection(const GameEntity* target) {
    if (ServerOnly("ServerSetLookDirection") && target && target != this)
        ServerSetLookDirection(target->EntityPosition());
}
void GameEntity::ServerSetLookDirection(Vector2 position) {
    _lookDirection = DirectionHelper::GetLookDirection((position - EntityPosition()).Normalized());
}
void GameEntity::LookDirectionOnChange(DirectionType old, DirectionType now, bool asServer) {
    if (!asServer) ClientLookDirectionChanged(old, now);
}

bool GameEntity::ServerIsInOtherBanner(SkillType type, const std::string& bannerId) const {
    const auto found = _insideServerBanner.find(type);
    return found != _insideServerBanner.end() && found->second != bannerId;
}

void GameEntity::ActionWithDelay(std::function<void()> action, float delay) {
    // Whether the creature lives is asked when the delay ends, not when the action is ordered.
    After(delay, [this, action = std::move(action)] {
        if (!IsDead()) action();
    });
}

void GameEntity::DeadCallbackActionInvoke() {
    // Emptied before the call, so a callback that adds another one, or gets here again, does not
    // run the old ones twice.
    const Event<GameEntity*> once = std::move(DeadCallbackAction);
    DeadCallbackAction = {};
    once(this);
}

bool GameEntity::IsLineClear(Vector2 start, Vector2 target) const {
    return GetWorld().Of<Space>().LineClear(start, target);
}

// The debuff's value is a percentage: a base of 80 with a value of 25 gives 60.
int GameEntity::Reduced(float base, DebuffType by) const {
    const GameDebuff* debuff = TryGetActiveDebuff(by);
    return RoundFloorToInt(debuff ? base * (1 - static_cast<float>(debuff->value) / 100) : base);
}
int GameEntity::AttackRate() const { return Reduced(GetBaseAttackRate(), DebuffType::AttackRateReduction); }
int GameEntity::DefenseRate() const { return Reduced(GetBaseDefenseRate(), DebuffType::DefenseRateReduction); }
int GameEntity::GetDefense() const {
    return Reduced(static_cast<float>(GetBaseDefense()), DebuffType::DefenseReduction);
}
int GameEntity::GetMagicDefense() const {
    return Reduced(static_cast<float>(GetBaseMagicDefense()), DebuffType::DefenseReduction);
}

int GameEntity::GetBuffProtectBonus() const {
    int bonus = 0;
    for (const BuffType type : {BuffType::Protect, BuffType::HolyShield})
        if (const GameBuff* buff = TryGetActiveBuff(type)) bonus += buff->GetBonusValue();
    // A percentage of the base defence, so a DefenseReduction debuff does not shrink this bonus.
    if (const GameBuff* cry = TryGetActiveBuff(BuffType::TauntDefense))
        bonus += RoundFloorToInt(static_cast<float>(GetBaseDefense()) * static_cast<float>(cry->value) / 100);
    return bonus;
}

const GameBuff* GameEntity::TryGetActiveBuff(BuffType type) const {
    const GameBuff* buff = _buffs->TryGetValue(type);
    // Buffs removes ended buffs only at its next check, so one that has run out can still be found
    // there.
    return buff && buff->IsActive() ? buff : nullptr;
}
