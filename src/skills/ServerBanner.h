#pragma once
#include "engine/net/Synced.h"
#include "skills/Cast.h"

// What a skill leaves on the ground: for a while it works on who stands there. Of several of one kind only
// one works on anybody.
class ServerBanner : public NetworkBehaviour {
public:
    using Each = std::function<void(GameEntity& inside)>;
    struct Works {
        float seconds = 10, radius = 3.5f;
        std::function<bool(GameEntity& entering)> admits;
        Each enter = {}, leave = {};
        // Every two seconds, the first at once, and one more at the end.
        std::function<void(const std::vector<GameEntity*>& inside)> tick = {};
    };
    // A skill's function calls this: ServerBanner::Plant(cast, {.seconds = 4, .admits = ..., .tick = ...});
    static void Plant(const Cast& cast, Works works);
    // One that gives its owner's friends a buff while they stand there, and for a moment after.
    static void Encourage(const Cast& cast, BuffType buff, int (*value)(const Player& owner), float seconds);

    void Awake() override;
    void OnStartServer() override;
    void OnStartClient() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    SyncValue<SkillType> _skillType{this};

private:
    void Work();
    void Leave(GameEntity& entity);
    void Despawn();
    Ref<Player> skillOwner;
    Works _works;
    std::vector<Ref<GameEntity>> _entitiesInside;
    std::string _id;
};
