/*
 * Creates the castle's doors, guardians and statues and gives them their behaviour on server and
 * client. Spawn builds an object from its template and has Setup apply the guild's upgrades before
 * the network server gets it. From then on the server handles damage, shots and death, which it
 * passes on through OnDeathEvent, while clients derive looks, titles and health bars from the
 * synced state. Doors also share the map's blocked cells through CastleWalls, where closings are
 * counted, so a closing has to be matched by an opening.
 */
#include "world/castle/CastleObjects.h"
#include "engine/net/Connection.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/TextPopup.h"
#include "foundation/Layers.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameAnimationController.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/castle/CastleObjectEntityProvider.h"
#include "world/castle/CastleWalls.h"

namespace Provider = CastleObjectEntityProvider;

namespace {
// The limit itself is out of range: a player at a distance of exactly 6 is not shot at.
constexpr float TowerRange = 6;
constexpr int TowerTargets = 3;  // how many players one shot hits at most
// A door's object stands just south of the row of cells that the door blocks. Inside that row no line of sight would
// reach it.
constexpr Vector2 Doorstep{0, -0.1f}, ToItsGate{0, 0.6f};

// Registering and spawning both take the name from here, so the two cannot drift apart.
std::string TemplateOf(CastleObjectType kind) { return fmt::format("Castle{}", NameOf(kind)); }

template <class Kind> void Register(CastleObjectType kind) {
    Templates::Register(TemplateOf(kind), [](Object& object) {
        object.tag = GameConstants::Tag::Monster;
        object.Add<Kind>();
        // Setup casts the entity's health to this type without a check, so another kind of Health
        // must not take its place.
        object.Add<CastleObjectHealth>();
        object.Add<EntityLevel>();
        object.Add<Buffs>();
        object.Add<TextPopup>();
        object.Add<Figure>();
        object.Add<Collider>(Region::Circle({}, 0.8f), Layers::EnemyNpc);
    });
}
}

void RegisterCastleObjectTemplates() {
    Register<CastleDoor>(CastleObjectType::Door);
    Register<CastleGargoyle>(CastleObjectType::Gargoyle);
    Register<CastleTower>(CastleObjectType::Tower);
}

CastleObjectEntity& CastleObjectEntity::Spawn(World& world, CastleObjectType kind, CastlePart part, Vector2 place) {
    Object& made =
        Templates::Create(world, TemplateOf(kind), kind == CastleObjectType::Door ? place + Doorstep : place);
    made.scene = NameOf(MapType::Castle);
    auto& object = *made.Get<CastleObjectEntity>();
    object.Setup(part);
    NetworkServer::Of(world).Spawn(made);
    return object;
}

// Stages index the provider's tables and must stay within 0 to 4. A door with health stage 1 and
// recovery stage 2 gets 1,125,000 health and recovers 0.01 of that, 11,250, at a time. Without a
// guild system the default stages apply.
void CastleObjectEntity::Setup(CastlePart part) {
    _castlePart = part;
    _state = StateName{GameConstants::EntityStates::Idle};
    const auto* guilds = GuildSystem::Instance();
    const GameGuildStages stage = guilds ? guilds->GetObjectStage(_kind, part) : GameGuildStages();
    auto& health = static_cast<CastleObjectHealth&>(*_health);
    health.ServerSetMax(Provider::GetMaxHp(_kind, stage.hp));
    health.ServerSetRecoveryRate(Provider::GetRecovery(_kind, stage.recovery));
    // Comes after the new maximum, because it fills the health up to that.
    health.ServerReset();
    _defense = Provider::GetDefense(_kind, stage.defense);
}

// The event names the part but not the kind, so a listener has to know which kind it subscribed
// to. It is raised after Destroy and still reads this object, which must therefore outlive that
// call.
void CastleObjectEntity::ServerOnDeath(GameEntity*) {
    Owner().Destroy();
    OnDeathEvent(_castlePart);
}
void CastleObjectEntity::ServerOnDamage(GameEntity*, FloatingValueType type, int damage) {
    ObserverRpcShowFloatingMessageWithPosition(type, damage);
}

// A summon is judged by the player responsible for it, so the owners' summons are spared too. A
// target without such a player may be attacked.
bool CastleObjectEntity::CanAttackEntity(GameEntity* target) {
    const Player* player = target ? target->Responsible() : nullptr;
    return !player || !player->Guild()._isCastleOwner;
}
uint32_t CastleObjectEntity::GetTargetsLayerMask() const { return Space::Mask(Layers::Player, Layers::Summon); }

// ---- Doors

void CastleDoor::Shut(bool shut) {
    // A door placed at (10.5, 20) stands at (10.5, 19.9). Adding the offset gives (10.5, 20.5), so
    // cell (10, 20) is the middle and cells 9 to 11 of row 20 are blocked. Opening computes the
    // same cell again, which works because the door never moves.
    const Vector2 middle = Position() + ToItsGate;
    GetWorld().Of<CastleWalls>().Shut(
        static_cast<int>(std::floor(middle.x)), static_cast<int>(std::floor(middle.y)), shut);
}

void CastleDoor::OnStartNetwork() {
    GameEntity::OnStartNetwork();
    Shut(true);
}

// Players who stand in the gate while the door closes are moved to the south of it.
void CastleDoor::OnStartServer() {
    GameEntity::OnStartServer();
    for (const Space::Hit& hit : GetWorld().Of<Space>().Overlap(
             Region::Box(Position() + ToItsGate, {1.5f, 0.5f}), Space::Mask(Layers::Player))) {
        // Everyone caught lands on the same spot, one unit south of the door. For a door at (10.5,
        // 19.9) that is (10.5, 18.9), clear of the blocked row 20.
        if (auto* player = static_cast<Collider*>(hit.owner)->Get<Player>())
            player->ServerInnerWarp(Position() + Vector2{0, -1});
    }
}

void CastleDoor::OnStopClient() {
    CastleObjectEntity::OnStopClient();
    Shut(false);
}

// ---- Towers

void CastleTower::OnObserversChanged() { IsWorthUpdate = !Network().Observers().empty(); }

// It shoots at the characters of the connected players who see it, never at their summons.
void CastleTower::UpdateServerShort() {
    // A statue stays idle until SetCanBeAttacked has woken it.
    if (!CanBeAttacked() || _nextAttackTime > NetworkTime::Time()) return;
    // The pause starts even if nobody is in range, so a player who steps up just afterwards has up
    // to two seconds before the next shot.
    _nextAttackTime = NetworkTime::Time() + _attackSpeed;
    int hits = 0;
    // Loops over a copy, so that a hit which changes the observers cannot invalidate the
    // iteration.
    for (const Connection* each : std::vector(Network().Observers())) {
        const NetworkObject* first = each->FirstObject();
        if (!first || Distance(first->Position(), Position()) >= TowerRange) continue;
        auto* target = first->Get<GameEntity>();
        if (!target || target->IsDead() || !target->CanBeAttacked() || !CanAttackEntity(target)) continue;
        ObserverRpcSpawnAttackAnimation(target->ObjectId());
        // The damage passed on is 2% of the target's own maximum, so strong and weak players lose
        // the same share: 5,010 health gives 100.
        target->ServerDoDamage(
            this, FloatingValueType::Monster, RoundFloorToInt(0.02f * static_cast<float>(target->MaxHp())));
        // Skipped players don't count. The first three that qualify in the observers' order are
        // hit, not the nearest three.
        if (++hits == TowerTargets) return;
    }
}

// ---- What clients show.

void CastleObjectEntity::OnStartClient() {
    Being& being = _figure->Look();
    being.look = fmt::format("scenery/Castle:castle{}",
        _kind == CastleObjectType::Door    ? "door"
        : _kind == CastleObjectType::Tower ? "tower"
                                           : "gargoyle");
    being.name = _kind == CastleObjectType::Door ? "Door" : _kind == CastleObjectType::Tower ? "Statue" : "Guardian";
    being.color = {1, 0.66f, 0.58f, 1};
}

// An object that disappears with health left, for example when it is removed without being beaten,
// makes no sound.
void CastleObjectEntity::OnStopClient() {
    if (HpPercent() <= 0) AudioController::PlaySoundAt("slam", Position());
}

void CastleObjectEntity::UpdateClient(float seconds) {
    GameEntity::UpdateClient(seconds);
    Being& being = _figure->Look();
    // Must follow the base update. A door counts as dead while its guardian lives, but should
    // still be drawn standing.
    being.fallen = false;
    if (_kind != CastleObjectType::Tower) being.title = CastleControllerEvent::OwnerTitle();
    // A door or statue that cannot be attacked yet shows no health bar and does not react to taps.
    being.showHealth = being.tapped = CanBeAttacked();
    if (_kind == CastleObjectType::Door)
        being.look = HpPercent() < 0.5f ? "scenery/Castle:castledoorbattered" : "scenery/Castle:castledoor";
}

void CastleObjectEntity::ObserverRpcShowFloatingMessageWithPosition(ToAll, FloatingValueType type, int damage) {
    ClientShowFloatingMessageWithPosition(std::to_string(damage), type, Position());
}

void CastleTower::ObserverRpcSpawnAttackAnimation(ToAll, int targetObjectId) {
    // This client may not know the target. Then the ball is left out, while the damage is the
    // server's business and happens anyway.
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    GameAnimationController::Run({
        .look = "projectiles:EnergyBall",
        .place = Position() + Vector2{0, 2.2f},
        .on = target->Get<Figure>()->Held(),
        .speed = 12,
        .impact = "effects:Hit_1",
        .own = target == ClientLocalPlayer::Get(),
    });
}
