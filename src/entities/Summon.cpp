#include "entities/Summon.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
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
    _ownerObjectId = owner.ObjectId();
    _ownerName = owner.Nickname();
    UpdateStats();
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
    static_cast<MonsterHealth*>(_health)->ServerSetMax(_stats.MaxHp);
    _health->ServerReset();
}

// ---- Behaviour: each function returns the state that the summon changes to.

void Summon::UpdateServerShort() {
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
    if (far > Leash || (returns && far >= 1)) {
        _target = nullptr;
        return Walk(owner->Position(), Speed + 1, Return);
    }
    if (Target() && !returns) return Fight();
    const double now = NetworkTime::Time();
    if (State() == Stroll)
        return SquareDistance(Position(), _moveTarget) < 1e-10f ? Idle : Walk(_moveTarget, Speed, Stroll);
    if (_nextRandomMoveTime > now) return Idle;
    _nextRandomMoveTime = now + Random::Range(8, 13);
    _moveTarget = Position() + Random::InsideCircle();
    return IsLineClear(_moveTarget) ? Stroll : Idle;
}

std::string_view Summon::Fight() {
    GameEntity& target = *Target();
    const bool hidden = target.IsInvisible() || target.State() == EntityStates::Player::Teleporting;
    if (target.IsDead() || hidden || !CanAttackEntity(&target) || Distance(Position(), target.Position()) > Sight) {
        _target = nullptr;
        return Idle;
    }
    if (!GameUtils::IsInRange(*this, target, NormalWeaponRange)) return Walk(target.Position(), Speed, Chase);
    if (_nextAttackTime > NetworkTime::Time()) return Combat;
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
    const Player* owner = Owning();
    const bool betrays = owner && owner != local && owner->IsInvisible();  // others would see where he is
    _figure->Look().visible = betrays ? 0.0f : 1.0f;
    if (betrays && local && local->Target() == this) local->ClientRemoveSelectedTarget();
    const bool isFriend =
        !local || local->ObjectId() == _ownerObjectId || PlayerParty::Of(*local).Contains(_ownerObjectId);
    _figure->Look().color =
        isFriend                 ? Color{}
        : local->IsPvpStatusOn() ? CustomColor::Orange
        : local->IsPk()          ? CustomColor::Red
                                 : Color{};
}
void Summon::RpcAttack(ToAll) { _figure->Look().Strike(); }
