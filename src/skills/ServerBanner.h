#pragma once
#include "engine/net/Synced.h"
#include "skills/Cast.h"

// A banner, or burning ground, that a skill leaves behind. For some seconds it affects creatures that stand there. Of
// several banners of the same skill only the first affects a creature. A paladin has one banner of each skill: a new
// one ends the last.
class ServerBanner : public NetworkBehaviour {
public:
    using Each = std::function<void(GameEntity& inside)>;
    struct Works {
        float seconds = 10, radius = 3.5f;
        std::function<bool(GameEntity& entering)> admits;
        Each enter = {}, leave = {};
        // Called at the start, then every two seconds, and once more at the end.
        std::function<void(const std::vector<GameEntity*>& inside)> tick = {};
    };
    // A skill's function calls this: ServerBanner::Plant(cast, {.seconds = 4, .admits = ..., .tick = ...});
    static void Plant(const Cast& cast, Works works);
    // For banners that help: admits the caster, its party and its guild. Strangers must stay outside, because a banner
    // keeps others of the same skill from whoever is inside.
    static std::function<bool(GameEntity& entering)> Friends(const Cast& cast);
    // Plants a banner that gives a buff to friends of the caster while they stand there, and for 3 seconds after.
    static void Encourage(const Cast& cast, BuffType buff, int (*value)(const Player& owner), float seconds);

    void Awake() override;
    void OnStartServer() override;
    void OnStartClient() override;
    void Update(float seconds) override;  // ends with its owner
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    SyncValue<SkillType> _skillType{this};

private:
    void Work();
    void Admit(GameEntity& entity);
    void Leave(GameEntity& entity);
    void Despawn();
    Ref<Player> skillOwner;
    Works _works;
    std::vector<Ref<GameEntity>> _entitiesInside;
    // They stand there too, and are asked again every two seconds: the owner may have been stunned when they came.
    std::vector<Ref<GameEntity>> _refused;
    std::string _id;
};
