/*
 * Draws and sounds on the client what the server decides about a monster. Functions that take
 * ToAll are the receiving ends of calls from the server; they carry object ids and behaviour
 * indexes, which are looked up here, and do nothing if the lookup fails. UpdateClient refreshes
 * warnings and signs of suffering in the monster's figure, while markers and short animations go
 * to WorldView and GameAnimationController. When a dead monster is taken away, OnStopClient leaves
 * a Remains object in its place.
 */
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameAnimationController.h"
#include "view/Gestures.h"

using namespace GameConstants;

// The client's side of Monster: what players see and hear of it.

namespace {
constexpr float PictureSeconds = 0.8f;  // how long the picture of a special attack plays
constexpr Color Warning{1, 0.54f, 0.36f};

// The server removes a dead monster at once. This shows its picture for another moment: it falls, lies there and fades.
class Remains : public Component {
public:
    // Works on its own copy of the picture, because the monster and its figure are gone while this
    // one is still shown.
    explicit Remains(const Being& being) : _being(std::make_shared<Being>(being)) {
        _being->fallen = true;
        _being->tapped = _being->showHealth = false;
        _being->health = 1;
        _being->name.clear();
        _being->outline.reset();
    }
    void Awake() override {
        // WorldView holds the same pointer, by which OnDestroy finds the entry again. Without that
        // removal the picture would stay in the list for good.
        GetWorld().Of<WorldView>().beings.push_back(_being);
        WantUpdates();
    }
    void Update(float seconds) override {
        _left -= seconds;
        // Stays fully visible until half a second is left, thus for 1.1 of the 1.6 seconds, and
        // then fades: with 0.25 seconds left it is at 0.5.
        _being->visible = std::clamp(_left / 0.5f, 0.0f, 1.0f);
        if (_left <= 0) Owner().Destroy();
    }
    void OnDestroy() override { std::erase(GetWorld().Of<WorldView>().beings, _being); }

private:
    const std::shared_ptr<Being> _being;
    float _left = 1.6f;
};
}

void Monster::OnStartClient() {
    _figure->Look().name = fmt::format("{} {}", Name(), CurrentLevel());
    if (_kind.IsBoss()) _figure->Look().badge = "marks:Boss";
}

// A boss counts as BossLevels higher than its own level.
bool Monster::IsTooStrongFor(const Player& player) const {
    return CurrentLevel() + (_kind.IsBoss() ? BossLevels : 0) >= TooStrongLevel(player.CurrentLevel());
}

void Monster::OnStopClient() {
    // A monster with health left has only gone out of the client's sight or been removed, so it
    // gets no death sound and no remains.
    if (HpPercent() > 0) return;
    AudioController::PlayMonsterSound(_kind.asset, true, Position());
    GetWorld().Create("Remains", [&](Object& made) { made.Add<Remains>(_figure->Look()); });
}

void Monster::UpdateClient(float seconds) {
    GameEntity::UpdateClient(seconds);
    const Player* local = ClientLocalPlayer::Get();
    // There may be no local player yet; then nothing is marked as dangerous.
    const bool warns = local && IsTooStrongFor(*local);
    _figure->Look().color = warns ? Warning : Color{};
    _figure->Look().sign = warns ? "marks:Danger" : "";
    const Ailments suffers = _buffs->Shown;
    _figure->Look().showHealth =
        suffers.Has(DebuffType::Poison) || suffers.Has(DebuffType::Bleeding) || suffers.Has(DebuffType::Ignite);
    // The exchange stands first so that it runs at every update and the last health is always
    // current. After a fall from 80 to 60 and healing to 70, a fall to 65 counts as a new wound.
    // The draw keeps some wounds silent.
    if (HpPercent() < std::exchange(_heardHealth, HpPercent()) && Random::Range(0, 3) == 0)
        AudioController::PlayMonsterSound(_kind.asset, false, Position());
}

void Monster::StateOnChange(std::string_view, std::string_view now) {
    if (GetWorld().IsClient() && now == EntityStates::Dead) ClientTargetOff();
}

void Monster::ObserverRpcShowFloatingMessageWithPosition(ToAll, FloatingValueType type, int damage) {
    AudioController::PlayValueSound(type, Position(), false);
    ClientShowFloatingMessageWithPosition(std::to_string(damage), type, Position());
}

namespace {
// The physical sign is tested first, so it wins if a kind has both.
std::string ShotOf(const MonsterKind& kind) {
    return kind._onlyPhysicDmg  ? "projectiles:Arrow"
           : kind._onlyMagicDmg ? "projectiles:EnergyBall"
                                : "projectiles:Rock";
}
}

// Missed blows look the same: the server decides about the damage apart from this call.
void Monster::RpcAttack(ToAll, int targetObjectId) {
    // A monster whose normal attack reaches farther than NormalWeaponRange is shown shooting
    // instead of striking.
    if (_kind._attackRange > NormalWeaponRange) return ClientShoot(targetObjectId, ShotOf(_kind));
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    _figure->Look().Strike();
    Gestures::Make(_figure->Held(), Gestures::Lunge, target->Position() - Position());
    GameAnimationController::Run({
        .look = "effects:Hit_1",
        .place = target->TargetPoint(),
        .seconds = 0.3f,
        .own = target == ClientLocalPlayer::Get(),
    });
}
void Monster::RpcRangeAttack(ToAll, int targetObjectId) { ClientShoot(targetObjectId, ShotOf(_kind)); }
void Monster::RpcDebuffRangeAttack(ToAll, DebuffType type, int targetObjectId) {
    // The picture's name is built from the debuff, so a new debuff in _rangeDebuffAttackType also
    // needs a picture of that name.
    ClientShoot(targetObjectId, fmt::format("projectiles:Monster{}", NameOf(type)));
}

// Both ends of the flight are read once, when the shot starts. The picture doesn't decide whether
// anybody is hurt.
void Monster::ClientShoot(int targetObjectId, std::string look) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    _figure->Look().Strike();
    Gestures::Make(_figure->Held(), Gestures::Lunge, target->Position() - Position());
    GameAnimationController::Run({
        .look = std::move(look),
        .place = TargetPoint(),
        .target = target->TargetPoint(),
        .impact = "effects:Hit_1",
        .own = target == ClientLocalPlayer::Get(),
    });
}

// Warnings and pictures of special attacks.

void Monster::OrcShowLineMarkers(ToAll, Vector2 from, const std::vector<Vector2>& to, uint8_t behaviour) {
    // The marker lasts as long as the cast and is as wide as the missiles, so it shows the ground
    // that they will cover.
    const MonsterBehaviour* attack = Behaviour(behaviour);
    if (!attack) return;
    AudioController::PlaySoundAt("warning", from, true);
    for (const Vector2 target : to)
        GetWorld().Of<WorldView>().markers.push_back(
            {.place = from, .seconds = attack->castingTime, .target = target, .width = attack->missileWidth});
}
void Monster::OrcShowCircleMarker(ToAll, Vector2 place, uint8_t behaviour) {
    // Passing ToAll{} calls the body below directly on this client.
    ObserverRpcShowCircleMarkers(ToAll{}, {place}, behaviour);
}
void Monster::ObserverRpcShowCircleMarkers(ToAll, const std::vector<Vector2>& places, uint8_t behaviour) {
    const MonsterBehaviour* attack = Behaviour(behaviour);
    if (!attack) return;
    // Sounds once at the monster, however many circles there are.
    AudioController::PlaySoundAt("warning", Position(), true);
    for (const Vector2 place : places)
        GetWorld().Of<WorldView>().markers.push_back(
            {.place = place, .seconds = attack->castingTime, .radius = attack->Radius()});
}

// A circle that stays on the ground repeats its picture until it ends. A rim shows how far it reaches.
void Monster::ObserverRpcShowStaticCicleAnimation(ToAll, const std::vector<Vector2>& places, uint8_t behaviour) {
    const MonsterBehaviour* attack = Behaviour(behaviour);
    if (!attack) return;
    for (const Vector2 place : places)
        GetWorld().Of<WorldView>().markers.push_back(
            {.place = place, .seconds = attack->lenghtInSeconds, .radius = attack->Radius()});
    // A length of 2 seconds starts the picture at 0, 0.8 and 1.6, so the last one plays on a
    // little after the rim has gone. `places` is copied, because the reference ends with this
    // call, while `attack` must outlive the last delay.
    for (float begin = 0; begin < attack->lenghtInSeconds; begin += PictureSeconds)
        After(begin, [this, places, attack] { ClientPlay(places, *attack, attack->Radius() / 2); });
}
void Monster::ClientPlay(const std::vector<Vector2>& places, const MonsterBehaviour& attack, float radius) {
    for (const Vector2 place : places)
        GameAnimationController::Run(
            {.look = "effects:" + attack.animation, .place = place, .radius = radius, .seconds = PictureSeconds});
}
void Monster::ObserverRpcShowCicleAnimation(ToAll, const std::vector<Vector2>& places, uint8_t behaviour) {
    const MonsterBehaviour* attack = Behaviour(behaviour);
    if (!attack) return;
    // Here each place has its own sound, and the picture is drawn at the full radius rather than
    // half of it.
    for (const Vector2 place : places) AudioController::PlaySoundAt("slam", place, true);
    ClientPlay(places, *attack, attack->Radius());
}
void Monster::OrcPlayBehaviourAnimation(ToAll, Vector2 place, uint8_t behaviour) {
    _figure->Look().Strike();
    ObserverRpcShowCicleAnimation(ToAll{}, {place}, behaviour);
}
void Monster::OrcBehaviourPlayCustomAudio(ToAll, uint8_t behaviour) {
    // Cast sends this call only for attacks that have a clip.
    if (const MonsterBehaviour* attack = Behaviour(behaviour))
        AudioController::PlaySoundAt(attack->custopClip, Position(), true);
}
