/*
 * Plants banners that affect the creatures in a circle for a limited time. Plant sets up an object
 * and spawns it, OnStartServer starts its timers, trigger events lead through Admit and Leave, and
 * Work serves those inside every two seconds. What a banner does, and to whom, comes from the
 * functions in its Works. Each creature also records which banner it is in, so that two banners of
 * one skill do not both serve it.
 */
#include "skills/ServerBanner.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "foundation/Layers.h"
#include "skills/PlayerSkills.h"
#include "view/Figure.h"

static constexpr auto Template = "Banner";

// Must run before the first Plant, which creates its object from this template.
void RegisterBannerTemplate() {
    Templates::Register(Template, [](Object& object) {
        object.Add<ServerBanner>();
        object.Add<Figure>().Look().tapped = false;
    });
}

void ServerBanner::Plant(const Cast& cast, Works works) {
    World& world = cast.caster.GetWorld();
    Ref<ServerBanner>& last = cast.caster.Get<PlayerSkills>()->Banner(cast.skill.SkillType);
    if (last) last->Despawn();  // or those who stand by both would get nothing from the new one
    Object& made = Templates::Create(world, Template, cast.caster.Position());
    ServerBanner& banner = *made.Get<ServerBanner>();
    banner._skillType = cast.skill.SkillType;
    banner.skillOwner = &cast.caster;
    made.Add<Collider>(Region::Circle({}, works.radius), Layers::Area, true,
        Space::Mask(Layers::Player, Layers::EnemyNpc, Layers::Summon));
    // Must be filled before Spawn, because OnStartServer takes the duration from it.
    banner._works = std::move(works);
    NetworkServer::Of(world).Spawn(made);
    last = &banner;
}

std::function<bool(GameEntity&)> ServerBanner::Friends(const Cast& cast) {
    return [cast](GameEntity& each) {
        const Player* player = each.Responsible();
        // The comparison admits players themselves, but not creatures that they answer for.
        return player == &each && cast.caster.IsFriend(*player);
    };
}

void ServerBanner::Encourage(const Cast& cast, BuffType buff, int (*value)(const Player& owner), float seconds) {
    // Entering gives the buff for the banner's whole duration, leaving gives it for 3 seconds. The
    // value is asked anew each time, so it follows the caster's state at that moment.
    const auto give = [cast, buff, value](float lasts) {
        return [cast, buff, value, lasts](GameEntity& each) { each.ServerAddBuff(buff, value(cast.caster), lasts); };
    };
    Plant(cast, {
                    .seconds = seconds,
                    .admits = Friends(cast),
                    .enter = give(seconds),
                    .leave = give(3),
                });
}

void ServerBanner::Awake() { _id = Random::Guid(); }

// The first tick waits 0.1 seconds, so that creatures that stand there already have triggered OnTriggerEnter.
void ServerBanner::OnStartServer() {
    WantUpdates();
    After(0.1f, [this] { Work(); });
    // Works once more at the very end: a banner of 10 seconds does so after about 0.1, 2.1, 4.1,
    // 6.1, 8.1 and 10 seconds.
    After(_works.seconds, [this] {
        Work();
        Despawn();
    });
}

void ServerBanner::Update(float) {
    if (!skillOwner) Despawn();
}

void ServerBanner::Work() {
    // Those refused are tried again, since somebody may become a friend while standing here. The
    // list is emptied first, because Admit puts back whoever is refused again.
    for (const Ref<GameEntity>& each : std::exchange(_refused, {}))
        if (each) Admit(*each);
    std::vector<GameEntity*> inside;
    for (const Ref<GameEntity>& each : _entitiesInside)
        if (each) inside.push_back(each.Get());
    if (_works.tick && !inside.empty()) _works.tick(inside);
    After(2, [this] { Work(); });
}

// Creatures inside must leave the banner: that limits its effects, and allows another banner of the skill to affect
// them.
void ServerBanner::Despawn() {
    // A copy, because Leave erases from the list.
    for (const Ref<GameEntity>& each : std::vector(_entitiesInside))
        if (each) Leave(*each);
    NetworkServer::Of(GetWorld()).Despawn(Owner());
    Owner().Destroy();
}

void ServerBanner::Admit(GameEntity& entity) {
    // The functions of the banner may use the caster, so nobody is admitted once it is gone.
    if (!skillOwner || entity.ServerIsInOtherBanner(_skillType, _id)) return;
    if (!_works.admits(entity)) return _refused.push_back(&entity);
    entity.ServerEnterBanner(_skillType, _id);
    _entitiesInside.push_back(&entity);
    if (_works.enter) _works.enter(entity);
}

void ServerBanner::OnTriggerEnter(Collider& other) {
    if (auto* entity = other.Get<GameEntity>()) Admit(*entity);
}
void ServerBanner::OnTriggerExit(Collider& other) {
    auto* entity = other.Get<GameEntity>();
    if (!entity) return;
    // Otherwise the next Work could admit somebody who has already walked away.
    std::erase(_refused, Ref(entity));
    Leave(*entity);
}
void ServerBanner::Leave(GameEntity& entity) {
    // Whoever was never admitted stops here, so each admission is undone only once.
    if (!std::erase(_entitiesInside, Ref(&entity))) return;
    entity.ServerExitBanner(_skillType);
    if (_works.leave && skillOwner) _works.leave(entity);
}

void ServerBanner::OnStartClient() {
    Being& being = Get<Figure>()->Look();
    // The look is asked for by the name of the enum value, so renaming a SkillType changes it too.
    being.look = fmt::format("skills:{}", NameOf<SkillType>(_skillType));
    being.reach = Works{}.radius;  // all banners have the default radius
}
