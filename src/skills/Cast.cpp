/*
 * Carries out what skills ask for: it finds creatures, damages them, launches missiles, dashes and
 * delays actions. Around and Ahead both choose through Targets, which applies Affects to each
 * candidate. Missile callbacks are wrapped in a check that runs on impact, because who may be
 * attacked can change during the flight. What runs later copies the Cast or holds the caster by
 * reference, which relies on such actions ending with the caster. Ahead, Reach and Dash read the
 * target unchecked, so it must exist when they are called.
 */
#include "skills/Cast.h"
#include "engine/net/NetworkServer.h"
#include "engine/objects/Collider.h"
#include "entities/Monster.h"
#include "fight/Missile.h"
#include "foundation/GameUtils.h"
#include "foundation/Layers.h"
#include "foundation/Rounding.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerSkills.h"

namespace {
constexpr float MostOfTrail = 5;  // units that anybody goes in the ticks that the server remembers

template <class Fits>
std::vector<GameEntity*> Targets(const Cast& cast, Vector2 centre, float radius, std::size_t most, Fits&& fits) {
    std::vector<GameEntity*> found;
    World& world = cast.caster.GetWorld();
    const Space& space = world.Of<Space>();
    // Around the caster it also meets who was there a moment ago, where the caster's client still shows him.
    const float more = centre == cast.caster.Position() ? MostOfTrail : 0;
    // Around the caster a radius of 3 is searched as 8. That only gathers candidates; isOutside
    // then drops those who neither touch the circle of 3 now nor were near it according to the
    // server's memory.
    auto hits = space.Overlap(
        Region::Circle(centre, radius + more), Space::Mask(Layers::EnemyNpc, Layers::Player, Layers::Summon));
    const auto isOutside = [&, area = Region::Circle(centre, radius)](const Space::Hit& hit) {
        // Something without a network object has no remembered places, so only its present region
        // counts.
        const NetworkObject* network = static_cast<Collider*>(hit.owner)->Owner().network;
        return !space.Get(hit.id).region.Touches(area) &&
               !(network && NetworkServer::Of(world).WasNear(*network, centre, radius));
    };
    if (more > 0) std::erase_if(hits, isOutside);
    // Shuffled before the limit applies, so that `most` takes a random choice rather than whoever
    // the space lists first.
    Random::Shuffle(hits);
    for (const Space::Hit& hit : hits) {
        // Only creatures that pass the checks count towards `most`; a friend in the list uses up
        // no place.
        if (found.size() >= most) break;
        auto* entity = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        if (entity && fits(*entity) && cast.Affects(*entity)) found.push_back(entity);
    }
    return found;
}
}

std::vector<GameEntity*> Cast::Around(Vector2 centre, float radius, std::size_t most, const GameEntity* except) const {
    return Targets(*this, centre, radius, most, [&](const GameEntity& each) { return &each != except; });
}

std::vector<GameEntity*> Cast::Ahead(float radius, float arc, std::size_t most, const GameEntity* except) const {
    const Vector2 from = caster.Position();
    // The aim is taken once, from caster to target; each creature's own direction is then compared
    // with it.
    const float aim = GameUtils::AngleTo(from, target->Position());
    return Targets(*this, from, radius, most, [&](const GameEntity& each) {
        return &each != except && GameUtils::CheckIfIsInAngle(GameUtils::AngleTo(from, each.Position()), aim, arc);
    });
}

bool Cast::Affects(GameEntity& each) const {
    // All four conditions must hold to spare someone. If the target is gone, no creature equals
    // it, so a murderer's area then spares everyone with somebody responsible. Whoever is not
    // spared must still be attackable.
    const bool spared = caster.IsPk() && !caster.InPvpZone() && each.Responsible() && &each != target.Get();
    return !spared && caster.CanAttackEntity(&each);
}

// fromHiding was settled when the Cast was made, so a delayed blow still counts as struck from
// hiding after the caster has been seen.
CombatAttackResponse Cast::StrikeWithoutFire(GameEntity& on, float factor, float bonusCriticalRate) const {
    return CombatModule::SkillAttack(
        caster, on, {static_cast<uint16_t>(level), skill.SkillType}, factor, bonusCriticalRate, fromHiding);
}
CombatAttackResponse Cast::Strike(GameEntity& on, float factor, float bonusCriticalRate) const {
    const auto hit = StrikeWithoutFire(on, factor, bonusCriticalRate);
    // A miss cannot ignite. The fire is based on the damage this hit did, so factor and criticals
    // carry over to it.
    if (hit.IsHitted && Random::Value() < skill.GetIgniteChance(level))
        on.ServerAddDamageDot(&caster, DebuffType::Ignite, hit.Damage, 0);
    return hit;
}

// Creatures other than monsters are ignored, and so are dead monsters. Fractions are dropped:
// damage of 7.9 gives 7 threat.
void Cast::Threaten(GameEntity& on, float damage) const {
    if (auto* monster = dynamic_cast<Monster*>(&on); monster && !monster->IsDead())
        monster->ServerAddThreat(&caster, RoundFloorToInt(damage));
}

// Calls `hit` only for creatures that the caster may attack. Otherwise a missile would slow or poison friends on its
// way.
static Cast::Hit OnEnemies(Player& caster, Cast::Hit hit) {
    return [&caster, hit = std::move(hit)](GameEntity& met) {
        if (caster.CanAttackEntity(&met)) hit(met);
    };
}

void Cast::Shoot(GameAnimationProjectileType look, Hit hit, float radius) const {
    // A target that is already gone gets neither animation nor missile.
    if (!target) return;
    caster.OrcPlayProjectileAnimation(look, target->ObjectId());
    // A caster who is stunned meanwhile does no damage, but what else the missile does still happens.
    const auto arrives = [&from = caster, hit = std::move(hit)](GameEntity& met) {
        if (from.IsEnemy(&met)) hit(met);
    };
    // The missile is sent to where the target stands now; `only` keeps it from striking others on
    // its way.
    Missile::Launch(caster.Position(),
        {
            .caster = &caster,
            .target = target->Position(),
            .hit = arrives,
            .radius = radius,
            .only = target,
        });
}

void Cast::Pierce(
    Vector2 from, Vector2 to, Hit hit, float radius, float speed, std::function<void(Vector2)> end) const {
    Missile::Launch(from,
        {
            .caster = &caster,
            .target = to,
            .hit = OnEnemies(caster, std::move(hit)),
            .speed = speed,
            .radius = radius,
            .end = std::move(end),
        });
}

void Cast::Circle(float distance, Hit hit, float radius) const {
    // The cast is copied, since the missiles outlive this call. Affects is asked at each meeting,
    // so a murderer's circles spare bystanders too.
    const auto strikes = [cast = *this, hit = std::move(hit)](GameEntity& met) {
        if (cast.Affects(met)) hit(met);
    };
    // The two start half a turn apart, on opposite sides of the caster.
    for (const float angle : {0.0f, static_cast<float>(M_PI)})
        CirclingMissile::Launch(
            {.caster = &caster, .hit = strikes, .distance = distance, .radius = radius, .angle = angle});
}

GameAnimationProjectileType Cast::Loaded(GameAnimationProjectileType bow, GameAnimationProjectileType crossbow) const {
    return caster.Equipment().Weapon().WeaponType() == WeaponType::Crossbow ? crossbow : bow;
}

// The distance is always the full range, even if the target is nearer; only the direction comes
// from it.
Vector2 Cast::Reach(float aside) const {
    const Vector2 from = caster.Position();
    return GameUtils::PositionInCircumference(from, Range(), GameUtils::AngleTo(from, target->Position()) + aside);
}

void Cast::Dash(std::function<void(GameEntity& met)> strike) const {
    // The run ends one unit short of the target. From (0,0) to a target at (7,0), `ahead` is (1,0)
    // and `end` is (6,0), which at 12 units a second takes half a second.
    const Vector2 ahead = (target->Position() - caster.Position()).Normalized(), end = target->Position() - ahead;
    const float seconds = Distance(end, caster.Position()) / 12;
    // The buff's time is rounded up to whole ticks and half a tick is added, so it does not run
    // out just before the last step: with ticks of 0.1 s, 0.42 s becomes 0.55 s.
    caster.ServerSetForcePosition(end);
    // It runs in whole ticks, and is there with the last of them.
    caster.ServerAddBuff(BuffType::Rush, 0, (std::ceil(seconds / TickLength) + 0.5f) * TickLength);
    Then(seconds, [cast = *this, ahead, end, strike = std::move(strike)] {
        // A warp clears the forced position, so this no longer matches and the blow is dropped.
        // Otherwise it would land wherever the character was taken.
        if (!(cast.caster.RushTarget() == end)) return;  // it was warped away
        // One unit ahead of the arrival is the place where the target stood at the start, (7,0) in
        // the example, even if it has moved since.
        const Vector2 place = cast.caster.Position() + ahead;
        cast.caster.OrcRunRushHitAnimation(place);
        for (GameEntity* each : cast.Around(place, 1.5f)) strike(*each);
        cast.caster.ServerSetLookDirection(place);
    });
}

// PlayerSkills runs the action, because a stun drops all delayed actions of the Player component.
void Cast::Later(float seconds, std::function<void()> action) const {
    // Without a delay the action has already run when this returns.
    if (seconds > 0) caster.Get<PlayerSkills>()->After(seconds, std::move(action));
    else action();
}

// Both are needed: the mastery, and an offhand item worn at this moment. The result is 1 or 0,
// whatever the mastery's value.
float OffhandRadius(const Player& player) {
    return player.MasterySkills().TryGetBonus(MasterySkillType::OffhandMastery) &&
                   player.Equipment().Offhand().IsOffhandItem()
               ? 1
               : 0;
}
