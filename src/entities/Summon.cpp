/*
 * Moves a summoned creature on the server and sets the look of its figure on clients. UpdateServer
 * makes one decision per call and returns the next state; ServerSetState then drops the target or
 * starts a rest where that state calls for it. Targets come in through ServerTryAttackTarget,
 * either from the search in UpdateServerShort or because the owner was hit, and Fight chases and
 * strikes them. The owner is stored as an object id and looked up at each use, so the result can
 * be null.
 */
#include "entities/Summon.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/Stroll.h"
#include "entities/TextPopup.h"
#include "fight/CombatModule.h"
#include "foundation/GameUtils.h"
#include "foundation/Layers.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"

using namespace GameConstants;

namespace {
constexpr std::string_view Idle = EntityStates::Idle, Chase = EntityStates::Summon::ChaseTarget,
                           Combat = EntityStates::Combat, Return = EntityStates::Summon::ReturnToOwner,
                           Stroll = EntityStates::Summon::RandomMoving;
// Leash is how far away the owner may be before the summon turns back, Sight how far away a target
// may be and still be chased.
constexpr float Leash = 5, Sight = 10, BlowSeconds = 0.4f, BetweenBlows = 1.6f, Speed = 4;
}

void RegisterSummonTemplates() {
    for (const std::string name : {"Spider", "Wolf"})
        Templates::Register(Summon::Template(name), [name](Object& object) {
            object.tag = Tag::Summmon;
            object.Add<Summon>();
            object.Add<MonsterHealth>();
            object.Add<EntityLevel>();
            object.Add<Buffs>();
            object.Add<TextPopup>();
            object.Add<Figure>("monsters/" + name);
            object.Add<Collider>(Region::Circle({}, 0.4f), Layers::Summon);
        });
}

// Server and client each have their own registry of objects, so the id is looked up in the one
// that belongs to this world.
Player* Summon::Owning() const {
    const World& world = GetWorld();
    const NetworkObject* found = world.IsServer() ? NetworkServer::Of(GetWorld()).Find(_ownerObjectId)
                                                  : NetworkClient::Of(GetWorld()).Find(_ownerObjectId);
    return found ? found->Get<Player>() : nullptr;
}
Player* Summon::Responsible() { return Owning(); }
// A summon does not fight while its owner is dead. It does not attack other players while they could not attack its
// owner.
bool Summon::CanAttackEntity(GameEntity* target) {
    Player* owner = Owning();
    return owner && !owner->IsDead() && owner->CanAttackEntity(target) &&
           (owner->CanBeAttacked() || !target->Responsible());
}
uint32_t Summon::GetTargetsLayerMask() const { return Owning() ? Owning()->GetTargetsLayerMask() : 0; }

void Summon::Setup(Player& owner) {
    // The id must be set first: UpdateStats reaches the owner through it and does not check for
    // null.
    _ownerObjectId = owner.ObjectId();
    _ownerName = owner.Nickname();
    UpdateStats();
    RestBeforeStroll();
    owner.OnDamageReceivedAction.Listen(this, [this](GameEntity* attacker) { ServerTryAttackTarget(attacker); });
}

void Summon::ServerTryAttackTarget(GameEntity* target) {
    if (target && target != this && !Target() && CanAttackEntity(target)) {
        _target = target;
        ServerSetState(Chase);
    }
}

void Summon::UpdateStats() {
    _stats = GetRangerSummonStats(*Owning());
    // The cast holds because the template gives each summon a MonsterHealth.
    static_cast<MonsterHealth*>(_health)->ServerSetMax(_stats.MaxHp);
    _health->ServerReset();
}

// ---- Behaviour: each function returns the state that the summon changes to.

void Summon::UpdateServerShort() {
    // A returning summon looks for nobody, or it could be drawn away again before it reaches its
    // owner.
    if (Target() || State() == Return) return;
    for (const Space::Hit& hit :
        GetWorld().Of<Space>().Overlap(Region::Circle(Position(), NormalWeaponRange), GetTargetsLayerMask())) {
        auto* near = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        if (near && IsLineClear(near->Position())) ServerTryAttackTarget(near);
    }
}

std::string_view Summon::UpdateServer() {
    Player* owner = Owning();
    if (!owner) {
        NetworkServer::Of(GetWorld()).Despawn(Owner());
        Owner().Destroy();
        return Idle;
    }
    const bool returns = State() == Return;
    const float far = Distance(Position(), owner->Position());
    // Returning begins beyond 5 units but ends only within 1, so the summon does not waver at the
    // edge of the leash: at 5.2 it turns back, at 3 it still walks, at 0.9 it goes on to Idle.
    // This stands before the fight, so a fight too far from the owner is broken off.
    if (far > Leash || (returns && far >= 1)) return Walk(owner->Position(), Speed + 1, Return);
    if (Target() && !returns) return Fight(*owner);
    if (State() == Stroll && SquareDistance(Position(), _moveTarget) >= 1e-10f) return Walk(_moveTarget, Speed, Stroll);
    // A finished stroll or return, and a chase whose target is gone, end here in Idle. A new
    // stroll begins only from Idle, when the rest is over.
    if (State() != Idle || _nextRandomMoveTime > NetworkTime::Time()) return Idle;
    const auto to = PlaceToStroll(Position(), [this](Vector2 place) { return IsLineClear(place); });
    if (!to) return Idle;
    _moveTarget = *to;
    return Stroll;
}

bool Summon::ServerSetState(std::string_view state) {
    if (!GameEntity::ServerSetState(state)) return false;
    // Return drops the target as well, so the summon does not take up the old fight again when it
    // arrives.
    if (state == Idle || state == Return) _target = nullptr;
    if (state == Idle) RestBeforeStroll();
    return true;
}

void Summon::RestBeforeStroll() { _nextRandomMoveTime = NetworkTime::Time() + Random::Range(8, 14); }

bool Summon::CanChase(const GameEntity& target) const {
    return !target.IsDead() && !target.IsInvisible() && target.State() != EntityStates::Player::Teleporting &&
           Distance(Position(), target.Position()) <= Sight;
}

// It strikes only what its owner may attack, but it also chases what its owner does not see at the moment.
std::string_view Summon::Fight(const Player& owner) {
    GameEntity& target = *Target();
    const bool reaches = GameUtils::IsInRange(*this, target, NormalWeaponRange), fought = State() == Combat;
    if (!CanChase(target) || ((reaches || fought) && !CanAttackEntity(&target))) return Idle;
    if (!reaches) {
        // What has stepped back is left to itself if the owner fights something else by now.
        if (GameEntity* next = owner.Target(); fought && next && CanChase(*next) && CanAttackEntity(next))
            _target = next;
        // Target() is read again because the lines above may have replaced it, while `target`
        // still refers to the old one.
        return Walk(Target()->Position(), Speed, Chase);
    }
    if (_nextAttackTime > NetworkTime::Time()) return Combat;
    // The wait counts from the start of a blow: 1.6 + 0.4 makes 2 seconds from one start to the
    // next.
    _nextAttackTime = NetworkTime::Time() + BetweenBlows + BlowSeconds;
    ServerSetLookDirection(&target);
    RpcAttack();
    ActionWithDelay(
        [this, struck = Ref<GameEntity>(&target)] {
            // The target may have reached a safe zone since the blow began.
            if (CanAttackEntity(struck.Get())) CombatModule::NormalAttack(*this, *struck, DamageType::Physical);
        },
        BlowSeconds);
    return Combat;
}

std::string_view Summon::Walk(Vector2 to, float speed, std::string_view state) {
    const Vector2 way = to - Position();
    const float step = speed * GetWorld().FrameTime();
    ServerSetLookDirection(to);
    // A step that would pass the goal ends exactly on it: at speed 4 and a frame of 0.05 seconds a
    // step is 0.2, so with 0.15 left the summon lands on `to`. UpdateServer relies on this to
    // notice the end of a stroll.
    Owner().SetPosition(way.Length() <= step ? to : Position() + way.Normalized() * step);
    return state;
}

void Summon::ServerOnDamage(GameEntity*, FloatingValueType type, int damage) {
    if (Player* owner = Owning()) owner->ServerShowValuePopup(type, damage, ObjectId());
}
void Summon::ServerOnDeath(GameEntity*) {
    ServerSetState(EntityStates::Dead);
    if (Player* owner = Owning()) owner->Get<PlayerSkills>()->ServerDespawnSummon();
}
void Summon::ServerTaunt(Player*, float duration) { ServerAddDebuff(DebuffType::Taunt, 0, duration); }
void Summon::ServerInstantHealWithDelay(int value, float delay) {
    ActionWithDelay(
        [this, value] {
            _health->AddRecovery(value, true);
            if (Player* owner = Owning()) owner->ServerShowValuePopup(FloatingValueType::Heal, value, ObjectId());
        },
        delay);
}

// ---- On clients.

void Summon::OnStartClient() { _figure->Look().name = _ownerName.Get() + "'s summon"; }
void Summon::UpdateClient(float seconds) {
    GameEntity::UpdateClient(seconds);
    Player* local = ClientLocalPlayer::Get();
    if (const Player* owner = Owning()) {  // it is seen only as far as its owner is, or it would betray him
        const Being& his = owner->Get<Figure>()->Look();
        // A fallen owner counts as invisible, whatever his figure says. The next line then
        // deselects the summon, so the player does not keep a target that he cannot see.
        _figure->Look().visible = his.fallen ? 0 : his.visible;
        if (_figure->Look().visible == 0 && local && local->Target() == this) local->ClientRemoveSelectedTarget();
    }
    // Without a local player the summon counts as a friend, so the colours below can use `local`
    // without a check.
    const bool isFriend =
        !local || local->ObjectId() == _ownerObjectId || PlayerParty::Of(*local).Contains(_ownerObjectId);
    _figure->Look().color =
        isFriend                 ? Color{}
        : local->IsPvpStatusOn() ? CustomColor::Orange
        : local->IsPk()          ? CustomColor::Red
                                 : Color{};
}
void Summon::RpcAttack(ToAll) { _figure->Look().Strike(); }
