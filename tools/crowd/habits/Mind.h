#pragma once
#include "crowd/Bot.h"
#include "engine/net/NetworkClient.h"
#include "engine/objects/Ref.h"
#include "player/Player.h"

struct Company {  // bots that walk together share one goal
    Ways::Place* goal = nullptr;
};

struct MindSetting {  // what a bot shares with others
    Ways& ways;
    Company& company;
    Deeds& deeds;
};

class Loot;
class Monster;
class ResourceSpot;

// How the objects with such a component are tagged; empty: not at all. Bots look around all the time, and a tag is
// found much faster than a component.
template <class T> inline constexpr std::string_view TagOf{};
template <> inline constexpr std::string_view TagOf<Loot> = GameConstants::Tag::Loot;
template <> inline constexpr std::string_view TagOf<Monster> = GameConstants::Tag::Monster;
template <> inline constexpr std::string_view TagOf<Player> = GameConstants::Tag::Player;
template <> inline constexpr std::string_view TagOf<ResourceSpot> = GameConstants::Tag::ResourceSpot;

// What a bot's player wants. It sees what the client knows and asks for what a player can ask for, and the
// habits that misbehave also call what no screen would. A habit is a class with a `Think` in a file of its own,
// ended by HABIT(name).
class Mind {
public:
    explicit Mind(const MindSetting& setting)
        : _ways(setting.ways), _company(setting.company), _deeds(setting.deeds), _feet(setting.ways) {}
    virtual ~Mind() = default;
    void Step(Player& player, float seconds);

protected:
    virtual void Think(Player& player) = 0;  // four times a second, while the character lives
    void ThinkAgainIn(double seconds) { _untilThought = std::min(_untilThought, static_cast<float>(seconds)); }
    // One more of these once it shows in what the character has: refused wishes do not count. One at a time.
    void Hope(Player& player, std::atomic<uint64_t>& deed) {
        if (!_hoped) {
            _hoped = &deed;
            _had = Belongings(player);
            _patience = 8;
        }
    }
    virtual void Died() {}
    virtual void Rise(Player& player) { player.CmdRespawnMainTown(); }  // four times a second, until it lives again

    void TeamUp(Player& player);     // joins who asks, and now and then asks who stands near by
    void WalkAbout(Player& player);  // to where its company goes; whoever is there first chooses the next goal
    void HuntMonsters(Player& player);
    void CareForItself(Player& player);  // eats, learns, and puts on what it found
    bool TakeLoot(Player& player);
    bool Gather(Player& player);  // what grows near by; false: nothing that it knows how to take
    void Fight(Player& player, GameEntity& target);
    bool Cast(Player& player);   // the first skill of its bar that is ready; false: none is
    void Grow(Player& player);   // gives its stat and mastery points
    void Learn(Player& player);  // what it can pay for, and puts it on the bar

    // The nearest thing that fits, of those that the client sees.
    template <class T, class Fits> static T* Nearest(Player& player, float within, Fits&& fits) {
        T* best = nullptr;
        float least = within * within;
        for (const auto& [id, object] : NetworkClient::Of(player.GetWorld()).Spawned()) {
            const float distance = SquareDistance(object->Position(), player.Position());
            if (distance >= least || (!TagOf<T>.empty() && object->Owner().tag != TagOf<T>)) continue;
            if (T* found = object->template Get<T>(); found && fits(*found)) {
                best = found;
                least = distance;
            }
        }
        return best;
    }

    Ways& _ways;
    Company& _company;
    Deeds& _deeds;
    Feet _feet;
    Ref<GameEntity> _target;
    Vector2 _home;  // where it came into the world

private:
    static uint64_t Belongings(const Player& player);  // another number for whatever is more, less or better
    void LookForResult(const Player& player);

    std::atomic<uint64_t>* _hoped = nullptr;
    uint64_t _had = 0;
    int _patience = 0;
    Tracked _ears;
    std::string _askedBy;  // to join a party
    bool _listens = false;
    Vector2 _last;
    float _untilThought = 0;
    bool _dead = false;
};

#define HABIT(Name)          \
    const Habit Habit::Name{ \
        #Name, [](const MindSetting& setting) -> std::unique_ptr<Mind> { return std::make_unique<::Name>(setting); }};
