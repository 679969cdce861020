/*
 * Holds the special attacks of monsters and links their names in the content to functions.
 * SetClass stores the function in `use`, IsActivated decides whether an attack may replace a plain
 * one, and `use` then runs it. Most attacks choose their places first, show them to clients as a
 * warning, and give Cast a blow that runs after castingTime. What a blow needs from the start of
 * the cast is copied into its lambda, because the monster and its targets can move in between.
 */
#include "entities/MonsterBehaviour.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/Monster.h"
#include "entities/MonsterMissiles.h"
#include "fight/Missile.h"
#include "foundation/GameUtils.h"
#include <map>

namespace {

using Points = std::vector<Vector2>;

// The square root spreads the places evenly over the area. Without it, half of them would fall
// within half the radius, which is only a quarter of the circle; with it, a draw of 0.25 gives
// half the radius.
Vector2 AnyPlaceAround(Vector2 centre, float radius) {
    return GameUtils::PositionInCircumference(centre, radius * std::sqrt(Random::Value()), Random::Range(0.0f, 360.0f));
}

// Runs the blow when the warning is over, unless the monster was stunned or killed in the meantime.
void Cast(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index, std::function<void()> blow) {
    // The monster and the behaviour are held by reference until the delay is over, so both must
    // live that long. The casting state ends only after the blow has run.
    monster.ActionWithDelay(
        [&monster, &behaviour, index, blow = std::move(blow)] {
            Guarded(behaviour.asset, blow);
            monster.ServerBehaviourEndsAction();
            if (!behaviour.custopClip.empty()) monster.OrcBehaviourPlayCustomAudio(index);
        },
        behaviour.castingTime);
}

void Hit(Monster& monster, const MonsterBehaviour& behaviour, GameEntity& met, std::optional<DebuffType> debuff) {
    CombatModule::MonsterAttacker(monster, met, behaviour._damageType, behaviour.damageModifier, debuff, false);
}

void Circle(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    monster.OrcShowCircleMarker(monster.Position(), index);
    Cast(monster, behaviour, index, [&monster, &behaviour, index] {
        monster.OrcPlayBehaviourAnimation(monster.Position(), index);
        // Targets are sought when the blow falls, around the place where the monster then stands,
        // so whoever has left the circle goes free. Damage type and debuff are fixed here and
        // don't come from the behaviour.
        for (GameEntity* each : monster.GetTargets(monster.Position(), behaviour.Radius(), 10))
            CombatModule::MonsterAttacker(
                monster, *each, DamageType::Physical, behaviour.damageModifier, DebuffType::Bleeding, true);
    });
}

// Shows lines on the ground as a warning and then sends a missile along each of them.
void Shoot(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index, Vector2 from, const Points& to) {
    // The blow gets copies of the same points, so the missiles follow the lines that players were
    // shown, even if the targets have moved since.
    monster.OrcShowLineMarkers(from, to, index);
    Cast(monster, behaviour, index, [&monster, &behaviour, from, to] {
        // The object ids of creatures that were hit: several missiles hurt one only once.
        const auto hits = std::make_shared<std::set<int>>();
        for (const Vector2 end : to) {
            const Vector2 height = monster.TargetPoint() - monster.Position();  // at which clients draw the missile
            monster.ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos(
                behaviour._projectile, from + height, end + height);
            Missile::Launch(from,
                {
                    .caster = &monster,
                    .target = end,
                    .hit =
                        [&monster, &behaviour, hits](GameEntity& met) {
                            if (hits->insert(met.ObjectId()).second) Hit(monster, behaviour, met, behaviour.Debuff());
                        },
                    .radius = behaviour.missileWidth / 2,
                });
        }
    });
}

void TripleShot(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    const Vector2 from = monster.Position();
    // Without a target the middle shot goes at angle 0. With a target at 90 degrees the three
    // shots go at 90, 105 and 75.
    const float angle = monster.Target() ? GameUtils::AngleTo(from, monster.Target()->Position()) : 0;
    Points to;
    for (const float aside : {0.0f, 15.0f, -15.0f})
        to.push_back(GameUtils::PositionInCircumference(from, behaviour.range, angle + aside));
    Shoot(monster, behaviour, index, from, to);
}

void Burst(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index,
    std::initializer_list<Vector2> directions, float far) {
    Points to;
    // Directions are normalized so that slanting missiles fly no farther than straight ones: {1,
    // 1} with a distance of 12 ends about 8.5 units along each axis.
    for (const Vector2 direction : directions) to.push_back(monster.Position() + direction.Normalized() * far);
    Shoot(monster, behaviour, index, monster.Position(), to);
}
void Fireballs(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    Burst(monster, behaviour, index, {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}, 12);
}
void Spikes(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    // The slanting directions lie about 31 degrees from the nearest axis, so the twelve spikes are
    // spread almost evenly.
    Burst(monster, behaviour, index,
        {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {-1, 0.6f}, {-0.6f, 1}, {-1, -0.6f}, {-0.6f, -1}, {1, 0.6f}, {0.6f, 1},
            {1, -0.6f}, {0.6f, -1}},
        8);
}

void AtEachTarget(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    Points to;
    const Vector2 from = monster.Position();
    // Each line is `range` long and runs through its target: at a range of 8, a target 3 units
    // away has 5 more units of danger behind it. If nobody is near, the cast still takes its time
    // but sends nothing.
    for (const GameEntity* each : monster.GetTargets(from, monster.AttackRange(), behaviour.maxProjectiles))
        to.push_back(from + (each->Position() - from).Normalized() * behaviour.range);
    Shoot(monster, behaviour, index, from, to);
}

void Tornadoes(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    // This attack shows no warning markers. The centre is kept from the start of the cast, but the
    // targets are chosen when it ends.
    Cast(monster, behaviour, index, [&monster, &behaviour, centre = monster.Position()] {
        const auto targets = monster.GetTargets(monster.Position(), monster.AttackRange(), behaviour.maxProjectiles);
        if (!targets.empty()) monster.ServerSetLookDirection(targets[0]);
        // With maxProjectiles 3 and one target, one storm goes towards the target and two go in
        // random directions. With onlyTargets there is just the one.
        const std::size_t count =
            behaviour.onlyTargets ? targets.size() : static_cast<std::size_t>(behaviour.maxProjectiles);
        for (std::size_t i = 0; i < count; ++i) {
            const Vector2 way =
                ((i < targets.size() ? targets[i]->EntityPosition() : AnyPlaceAround(centre, 1)) - centre).Normalized();
            Object& made = Templates::Create(monster.GetWorld(), NetworkTornadoProjectile::Template, centre + way);
            // The scene and the missile are set before Spawn, so the object is complete when it
            // enters the network. Unlike in Shoot, the storms share no set of hits, so several of
            // them can hurt the same creature.
            made.scene = monster.Owner().scene;
            made.Add<Missile>(Missile::Flight{
                .caster = &monster,
                .target = centre + way * (monster.AttackRange() + 10),
                .hit = [&monster, &behaviour](GameEntity& met) { Hit(monster, behaviour, met, DebuffType::Slow); },
                .speed = behaviour.projectileSpeed,
                .radius = 0.6f,
            });
            NetworkServer::Of(monster.GetWorld()).Spawn(made);
        }
    });
}

void Zones(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    const auto targets = monster.GetTargets(monster.Position(), monster.AttackRange(), behaviour.number);
    if (!targets.empty()) monster.ServerSetLookDirection(targets[0]);
    Points places;
    // Places are fixed now, and the warning and the lasting circles both use them. A target can
    // therefore walk out of its circle.
    for (const GameEntity* each : targets) places.push_back(each->EntityPosition());
    // Fills up with random places: with number 4 and one target, three are added.
    while (!behaviour.onlyOnTargets && places.size() < static_cast<std::size_t>(behaviour.number))
        places.push_back(AnyPlaceAround(monster.Position(), monster.AttackRange()));
    monster.ObserverRpcShowCircleMarkers(places, index);
    Cast(monster, behaviour, index, [&monster, &behaviour, index, places] {
        monster.ObserverRpcShowStaticCicleAnimation(places, index);
        for (const Vector2 place : places)
            monster.GetWorld().Create("Circle", [&](Object& made) {
                made.SetPosition(place);
                made.Add<MonsterCircle>(monster, behaviour);
            });
    });
}

// The meteors hit those on whom they were called, wherever these have gone. Clients show them falling for as long as
// the cast takes.
void Meteors(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) {
    GameEntity* main = monster.Target();
    // Held as Ref and tested again when the meteors land, because a target can die or disappear
    // during the cast.
    std::vector<Ref<GameEntity>> targets;
    if (main) {
        monster.ServerSetLookDirection(main);
        targets.push_back(main);
    }
    // The main target is already in the list and is left out of this search, or it would be hit
    // twice.
    for (GameEntity* each : monster.GetTargets(monster.Position(), monster.AttackRange(), Random::Range(2, 6), main))
        targets.push_back(each);
    for (const Ref<GameEntity>& each : targets) each->ObserversRpcPlayMeteoriteAnimation(each->ObjectId());
    Cast(monster, behaviour, index, [&monster, &behaviour, targets] {
        for (const Ref<GameEntity>& each : targets)
            if (each && !each->IsDead())
                CombatModule::MonsterAttacker(
                    monster, *each, DamageType::Magic, behaviour.damageModifier, behaviour.Debuff(), false);
    });
}

}  // namespace

// Reads size and projectileSize while it builds the table, so these fields must be filled in
// before the call. The names are compared exactly, so their spelling here has to match the
// content.
void MonsterBehaviour::SetClass(std::string_view name) {
    struct Kind {  // the function of the attack, and the size of its missiles
        void (*use)(Monster&, const MonsterBehaviour&, uint8_t);
        float missile = 1;
    };
    const std::map<std::string_view, Kind> kinds = {
        {"BaseSelfCircleBehaviour", {Circle}},
        {"ArrowTripleShotBehaviour", {TripleShot}},
        {"DemonFireballsBehaviour", {Fireballs, 2}},
        {"SpikesBehaviour", {Spikes, size}},
        {"ProjectilesBehaviour", {AtEachTarget, projectileSize}},
        {"ProjectileBehaviour", {Tornadoes}},
        {"StaticCircleBehaviour", {Zones}},
        {"RedDragonMeteorBehavioud", {Meteors}},
    };
    const auto kind = kinds.find(name);
    if (kind == kinds.end())
        throw std::runtime_error(fmt::format("{}: there is no special attack \"{}\"", asset, name));
    use = kind->second.use;
    // Missiles take half of this width as their radius. Fireballs get 0.6 * 2 = 1.2, so they hit
    // within 0.6 units of their path.
    missileWidth = 0.6f * kind->second.missile;
}

bool MonsterBehaviour::IsActivated(Monster& monster, bool isRanged) const {
    const GameEntity* target = monster.Target();
    const bool near =
        range <= 0 || (target && GameUtils::IsInRange(monster.Position(), target->EntityPosition(), range));
    if (!near && _type != (isRanged ? MonsterBehaviourType::Melee : MonsterBehaviourType::Range)) return false;
    // The draw comes before the search for targets below, so that only attacks that win it pay for
    // the search.
    if (Random::Value() >= _activationChance) return false;
    // A circle around the monster needs somebody within its radius, or it would strike at nothing.
    // The other attacks don't ask for this.
    return use != Circle || !monster.GetTargets(monster.Position(), Radius(), 1).empty();
}
