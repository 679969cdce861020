#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "view/Figure.h"

using namespace GameConstants;

// What clients show of monsters.

namespace {
// The server takes a dead monster away at once. Its picture falls, lies for a moment and fades.
class Remains : public Component {
public:
    explicit Remains(const Being& being) : _being(std::make_shared<Being>(being)) {
        _being->fallen = true;
        _being->tapped = _being->showHealth = false;
        _being->health = 1;
        _being->name.clear();
        _being->outline.reset();
    }
    void Awake() override {
        GetWorld().Of<WorldView>().beings.push_back(_being);
        WantUpdates();
    }
    void Update(float seconds) override {
        _left -= seconds;
        _being->visible = std::clamp(_left / 0.5f, 0.0f, 1.0f);
        if (_left <= 0) Owner().Destroy();
    }
    void OnDestroy() override { std::erase(GetWorld().Of<WorldView>().beings, _being); }

private:
    const std::shared_ptr<Being> _being;
    float _left = 1.6f;
};
}

void Monster::OnStartClient() { _figure->Look().name = Name(); }

void Monster::OnStopClient() {
    if (HpPercent() <= 0) GetWorld().Create("Remains", [&](Object& made) { made.Add<Remains>(_figure->Look()); });
}

void Monster::UpdateClient(float seconds) {
    GameEntity::UpdateClient(seconds);
    _figure->Look().showHealth = !_buffs->DotTypes.empty();
}

void Monster::StateOnChange(const std::string&, const std::string& now) {
    if (GetWorld().IsClient() && now == EntityStates::Dead) ClientTargetOff();
}

void Monster::ObserverRpcShowFloatingMessageWithPosition(ToAll, FloatingValueType type, int damage) {
    ClientShowFloatingMessageWithPosition(std::to_string(damage), type, Position());
}

void Monster::RpcAttack(ToAll, int targetObjectId) {
    if (ClientFind(targetObjectId)) _figure->Look().Strike();
}

void Monster::RpcRangeAttack(ToAll, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    _figure->Look().Strike();
    ClientFly(ProjectileType::Monster, TargetPoint(), target, {}, RangeProjectileSpeed);
}

void Monster::RpcDebuffRangeAttack(ToAll, DebuffType type, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    _figure->Look().Strike();
    ClientFly(type == DebuffType::Ignite ? ProjectileType::Fireball : type == DebuffType::Poison ? ProjectileType::PoisonArrow : ProjectileType::Monster,
              TargetPoint(), target, {}, RangeProjectileSpeed);
}

// Bosses have no special attacks yet: nobody sends these.
void Monster::OrcShowLineMarkers(ToAll, Vector2, const std::vector<Vector2>&, uint8_t) {}
void Monster::OrcShowCircleMarker(ToAll, Vector2, uint8_t) {}
void Monster::ObserverRpcShowCircleMarkers(ToAll, const std::vector<Vector2>&, uint8_t) {}
void Monster::ObserverRpcShowStaticCicleAnimation(ToAll, const std::vector<Vector2>&, uint8_t) {}
void Monster::ObserverRpcShowCicleAnimation(ToAll, const std::vector<Vector2>&, uint8_t) {}
void Monster::OrcPlayBehaviourAnimation(ToAll, Vector2, uint8_t) {}
void Monster::OrcBehaviourPlayCustomAudio(ToAll, uint8_t) {}
