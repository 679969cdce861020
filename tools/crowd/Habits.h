#pragma once
#include "crowd/Feet.h"
#include "engine/objects/Ref.h"
#include <atomic>

struct Deeds;
class GameEntity;
class Monster;

// Pace: up and down where it came; Duel: likewise, and strikes whoever stands next; Forge: tries to move itself and others against
// the rules, and stands.
enum class Habit : uint8_t { Stand, Pace, Walk, Hunt, Duel, Misbehave, Forge };
BOOST_DESCRIBE_ENUM(Habit, Stand, Pace, Walk, Hunt, Duel, Misbehave, Forge)

struct Company { Ways::Place* goal = nullptr; };        // bots that walk together share one goal

// What a bot's player wants. It sees what the client knows and asks for what a player can ask for; a misbehaving one also calls
// what no screen would.
class Mind {
public:
    Mind(Habit habit, Ways& ways, Company& company, Deeds& deeds) : habit_(habit), ways_(ways), company_(company), deeds_(deeds), feet_(ways) {}
    void Step(Player& player, float seconds);

private:
    void Think(Player& player);
    void Walk(Player& player);
    void Hunt(Player& player);
    void Duel(Player& player);
    void Misbehave(Player& player);
    void Forge(Player& player);
    bool CareForItself(Player& player);                 // eats, puts on what it found; true: it has better to do than to fight
    bool TakeLoot(Player& player);
    void Fight(Player& player, GameEntity& target);

    const Habit habit_;
    Ways& ways_;
    Company& company_;
    Deeds& deeds_;
    Feet feet_;
    Ref<GameEntity> target_;
    Vector2 home_, last_;
    std::optional<Vector2> stood_;                      // of one that never walks: where it was, since its last death
    float untilThought_ = 0;
    bool dead_ = false;
};
