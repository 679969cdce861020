#include "entities/Monster.h"
#include "engine/net/Connection.h"
#include "engine/net/NetworkTime.h"
#include "engine/objects/Collider.h"
#include "engine/space/Space.h"
#include "entities/MonsterKinds.h"
#include "foundation/Layers.h"
#include "foundation/Rounding.h"
#include "player/Player.h"

using namespace GameConstants;

namespace {
constexpr float TauntedRange = 1.42f;  // units
bool IsHidden(const GameEntity& target) {
    return target.IsInvisible() || target.State() == EntityStates::Player::Teleporting;
}
constexpr float LongestRest = 1.02f;  // just over a second, so that what happens once a second is due at each update

constexpr float RoomToTarget = 1.1f, RoomToMate = 0.8f;  // units; must be less than the shortest attack range
// Seconds between two steps aside: as long as clients need to draw one.
constexpr double RoomPause = 0.2;

// The way that the monster must go to be `room` units away from `other`. Monsters on the same spot get different
// directions, from their object ids.
Vector2 Apart(const Monster& monster, Vector2 other, float room) {
    const Vector2 way = monster.Position() - other;
    const float far = way.Length(), turn = static_cast<float>(monster.ObjectId());
    if (far >= room) return {};
    return (far > 0.01f ? way / far : Vector2{std::cos(turn), std::sin(turn)}) * (room - far);
}
}

const std::string& Monster::Name() const { return _kind._name; }
bool Monster::IsDummy() const { return _kind._isDummy; }
bool Monster::IsAnimal() const { return _kind._isAnimal; }
float Monster::MovementSpeed() const { return _kind._movementSpeed; }
float Monster::AttackRange() const { return _kind._attackRange; }
uint32_t Monster::GetTargetsLayerMask() const { return Space::Mask(Layers::Player, Layers::Summon); }

void Monster::Awake() {
    GameEntity::Awake();
    _targetPoint = {0, 0.5f};
    IsWorthUpdate = false;
}

void Monster::ServerSetup(Vector2 spawn, const MonsterStatsModel& stats, bool isAggressive) {
    _spawnPosition = {static_cast<float>(RoundToInt(spawn.x)), static_cast<float>(RoundToInt(spawn.y))};
    if (GetWorld().Of<Space>().Blocked(_spawnPosition)) _spawnPosition = spawn;  // the whole unit lies in a wall
    Owner().SetPosition(_spawnPosition);
    ServerSetMaxHealth(stats.Hp);
    _level->ServerSetLevel(stats.Level);
    _defenseRate = stats.DefenceRate;
    _minimalDamage = stats.MinAttack;
    _maximumDamage = stats.MaxAttack;
    _attackRate = stats.AttackRate;
    _defense = stats.Defence;
    _attackSpeed = stats.AttackSpeed;
    _isAggressive = isAggressive;
}
void Monster::ServerSetupBoss(Vector2 spawn, const ScriptableMonsterStats& stats, float multiplier, bool isAggressive) {
    _difficultyMultipier = multiplier;
    _isBoss = true;
    ServerSetup(spawn, stats.Model(), isAggressive);
}
void Monster::ServerSetupElite(Vector2 spawn, const ScriptableMonsterStats& stats, float multiplier) {
    _difficultyMultipier = multiplier;
    _isElite = true;
    ServerSetup(spawn, stats.Model(), true);
}
void Monster::ServerSetMaxHealth(int max) {
    static_cast<MonsterHealth*>(_health)->ServerSetMax(max);
    _health->SetCurrent(max);
}
void Monster::ServerAddMonstersPack(const std::vector<Monster*>& pack) {
    _monstersPack.clear();
    for (Monster* each : pack)
        if (each != this) _monstersPack.push_back(each);
}

// ---- When the server updates it.

void Monster::OnStartNetwork() {
    if (GetWorld().IsClient()) GameEntity::OnStartNetwork();
}

void Monster::OnObserversChanged() {
    const bool seen = !Network().Observers().empty();
    if (seen == IsWorthUpdate) return;
    IsWorthUpdate = seen;
    _updated = GetWorld().Now();
    if (!seen) {
        ++_rest;
        WantUpdates(false);
        _buffs->ServerClearDebuffs();
        // A player who comes into sight of many monsters must not start all of them in the same frame.
    } else if (State() == EntityStates::Idle) {
        _nextRandomMoveTime = std::max(_nextRandomMoveTime, NetworkTime::Time() + Random::Range(0.0f, 13.0f));
        Rest(Random::Value());
    } else {
        WantUpdates();
    }
}

void Monster::Rest(float seconds) {
    WantUpdates(false);
    const double untilMove = IsDummy() ? seconds : _nextRandomMoveTime - NetworkTime::Time();
    After(std::clamp(static_cast<float>(untilMove), 0.0f, seconds), [this, rest = ++_rest] {
        if (rest == _rest) Update(0);
    });
}

void Monster::Update(float seconds) {
    if (GetWorld().IsClient()) return GameEntity::Update(seconds);
    const double now = GetWorld().Now();
    GameEntity::Update(static_cast<float>(now - std::exchange(_updated, now)));
    if (!IsSpawned()) return;
    _movement.ServerHandleMove(GetWorld().FrameTime());
    if (State() == EntityStates::Idle && !HasStrayed()) Rest(LongestRest);
}

// ---- Behaviour: each function returns the state that the monster changes to.

std::string_view Monster::UpdateServer() {
    if (IsDummy()) return EntityStates::Idle;
    if (_isCasting) return EntityStates::Casting;  // ServerSetState ignores it while _isCasting
    const std::string_view state = State();
    if (state == EntityStates::Idle || state == EntityStates::Stunned) return IdleStep();
    if (state == EntityStates::Moving) return MovingStep();
    if (state == EntityStates::Combat) return CombatStep();
    Log::Warning("[Monster] invalid state: {}", state);
    return EntityStates::Idle;
}

bool Monster::HasStrayed() const { return Distance(Position(), _spawnPosition) > NpcMaxRangeFromSpawnpoint; }

std::string_view Monster::IdleStep() {
    if (Hp() == 0) return EntityStates::Dead;
    if (IsStunned()) return EntityStates::Stunned;
    if (State() == EntityStates::Stunned) return EntityStates::Idle;  // until the next blow
    if (HasStrayed()) {
        _movement.ServerGoHome();
        return EntityStates::Moving;
    }
    if (_nextRandomMoveTime > NetworkTime::Time()) return EntityStates::Idle;
    _movement.ServerStartMoveRandomly();
    return EntityStates::Moving;
}

std::string_view Monster::MovingStep() {
    if (Hp() == 0) return EntityStates::Dead;
    if (IsStunned()) return EntityStates::Stunned;
    if (!_movement.IsMoving()) return EntityStates::Idle;
    if (GameEntity* target = Target()) {
        if (target->IsDead() || IsHidden(*target)) {
            _target = nullptr;
            return EntityStates::Idle;
        }
        if (Reaches(*target, ContainsActiveDebuff(DebuffType::Taunt) ? TauntedRange : AttackRange()))
            return EntityStates::Combat;
        if (Distance(Position(), target->EntityPosition()) > NpcChaseMaxRange) return EntityStates::Idle;
        if (TryRangeAttack(*target)) return EntityStates::Combat;
    }
    _movement.ServerOnMovingUpdate();
    return State();
}

std::string_view Monster::CombatStep() {
    if (!CanInteract()) return State();
    GameEntity* target = Target();
    if (!target || target->IsDead() || !target->CanBeAttacked() || IsHidden(*target)) {
        _target = nullptr;
        return EntityStates::Idle;
    }
    if (Hp() == 0) return EntityStates::Dead;
    if (!Reaches(*target, AttackRange())) {
        ServerStartChaseTarget(target);
        return EntityStates::Moving;
    }
    MakeRoom(*target);
    if (!_isCasting && _nextAttackTime <= NetworkTime::Time()) {
        ServerAttack();
        CheckThread();
    }
    return EntityStates::Combat;
}

// Walls stop the attacks of monsters as they stop those of players.
bool Monster::Reaches(const GameEntity& target, float range) const {
    const Vector2 place = target.EntityPosition();
    return Distance(Position(), place) <= range && IsLineClear(place);
}

// While a monster fights, it steps aside so that it stands neither on its target nor inside another monster. A monster
// that has found room ignores others who come close later: they have to step aside.
void Monster::MakeRoom(const GameEntity& target) {
    // The object id spreads the monsters over several frames.
    const double now = NetworkTime::Time() + ObjectId() * 0.037;
    const double step = std::floor(now / RoomPause);
    if (step == std::floor((now - static_cast<double>(GetWorld().FrameTime())) / RoomPause)) return;
    // Every second time it also makes room for other monsters, which move less than a target.
    const bool looksAround = std::fmod(step, 2) == 0;
    const Space& space = GetWorld().Of<Space>();
    const Vector2 here = Position();
    Vector2 way = Apart(*this, target.EntityPosition(), RoomToTarget);
    if (looksAround && here != _hasRoomAt) {
        const std::vector<Space::Hit> around =
            space.Overlap(Region::Circle(here, RoomToMate), Space::Mask(Layers::EnemyNpc));
        for (std::size_t i = 1; i < around.size(); ++i)  // skips this monster itself, which is the nearest
            way += Apart(*this, space.Get(around[i].id).region.Centre(), RoomToMate);
        _hasRoomAt = here;
    }
    const float far = way.Length(), goes = std::min(far, MovementSpeed() * static_cast<float>(RoomPause));
    if (goes < 0.02f) return;
    const Vector2 to = space.Walk(here, way * (goes / far), 0.3f);
    if (Distance(to, StartChasePosition()) > NpcReturnRange) return;  // else it could be pushed across the map
    if (!space.Any(Region::Point(to), Space::Mask(Layers::SafeZone)) && space.LineClear(to, target.EntityPosition()))
        Owner().SetPosition(to);
}

bool Monster::CheckIfCanMove() const { return !_isCasting && State() == EntityStates::Moving && !IsStunned(); }

bool Monster::ServerSetState(std::string_view state) {
    if (_isCasting || !GameEntity::ServerSetState(state)) return false;
    if (_movement.IsReturning()) ServerMonsterReturn();
    if (state == EntityStates::Moving) {
        if (IsWorthUpdate) WantUpdates();
        return true;
    }
    _movement.ServerReset();
    // Its way may have cut a corner, and inside the wall nobody could strike it.
    if (const Space& space = GetWorld().Of<Space>(); space.Blocked(Position()))
        Owner().SetPosition(space.NearestFree(Position()));
    if (state == EntityStates::Idle) {
        _target = nullptr;
        _startChasePosition.reset();
        _nextRandomMoveTime = NetworkTime::Time() + Random::Range(6, 14);
    } else if (state == EntityStates::Combat) {
        ServerSetState(CombatStep());
    }
    return true;
}

// Debuffs last half as long on bosses. A stun cancels the delayed end of a special attack, so the attack is ended here.
void Monster::ServerAddDebuff(DebuffType type, int value, float duration) {
    GameEntity::ServerAddDebuff(type, value, _isBoss ? duration / 2 : duration);
    if (type != DebuffType::Dazzle || !IsStunned()) return;
    ServerBehaviourEndsAction();
    if (IsWorthUpdate) WantUpdates();
}

void Monster::ServerStartChaseTarget(GameEntity* target) {
    if (IsDead() || !target) return;
    if (!_startChasePosition) _startChasePosition = Position();
    _target = target;
    _movement.ServerStartChase();
    ServerSetLookDirection(target);
    ServerSetState(EntityStates::Moving);
    for (const Ref<Monster>& mate : _monstersPack)
        if (mate && !mate->Target()) mate->ServerStartChaseTarget(target);
}

void Monster::ServerMonsterReturn() {
    _buffs->ServerClearDebuffs();
    _threats.Clear();
    _target = nullptr;
}

bool Monster::CanAttackEntity(GameEntity* target) {
    return target && target != this && !target->IsDead() && !dynamic_cast<Monster*>(target) &&
           target->CanBeAttacked() && IsLineClear(target->EntityPosition());
}

// ---- Aggressive monsters look for players.

void Monster::UpdateServerShort() {
    if (_isAggressive && !IsDummy() && !IsAnimal() && !Target() && !_movement.IsReturning() && _kind._agroRange > 0)
        ServerCheckAroundTargets();
}

void Monster::ServerCheckAroundTargets() {
    for (const Connection* viewer : Network().Observers()) {
        const NetworkObject* character = viewer->FirstObject();
        if (!character || SquareDistance(character->Position(), Position()) >= _kind._agroRange * _kind._agroRange)
            continue;
        auto* player = character->Get<GameEntity>();
        if (player && !player->IsInvisible() && CanAttackEntity(player)) return ServerStartChaseTarget(player);
    }
}
