#pragma once
#include "crowd/Feet.h"
#include "crowd/habits/Habits.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/link/Link.h"
#include <atomic>

struct CharacterPacket;

// What all bots of some processes have done so far; it can lie in shared memory.
struct Deeds {
    std::atomic<int> listed{0}, playing{0};  // now: have their list of characters, are in the world
    std::atomic<std::size_t> seen{0};        // how many objects the client of one of them knows
    // Of all bots. Each makes as many in a second as its plan says, unless its process is too slow.
    std::atomic<uint64_t> frames{0};
    // How often, one line for each.
    std::atomic<uint64_t> attacks{0};
    std::atomic<uint64_t> bettered{0};
    std::atomic<uint64_t> casts{0};
    std::atomic<uint64_t> crafted{0};
    std::atomic<uint64_t> deaths{0};
    std::atomic<uint64_t> deleted{0};  // characters
    std::atomic<uint64_t> dropped{0};  // pieces
    std::atomic<uint64_t> equipped{0};
    std::atomic<uint64_t> forged{0};  // calls that no screen makes
    std::atomic<uint64_t> gathered{0};
    std::atomic<uint64_t> heard{0}, said{0};  // lines to the whole world
    std::atomic<uint64_t> left{0};            // in the middle of what it had asked for
    std::atomic<uint64_t> looted{0};
    std::atomic<uint64_t> lost{0}, refused{0};  // links, log-ins
    std::atomic<uint64_t> paid{0};              // into a guild
    std::atomic<uint64_t> refined{0};           // bars, planks, leather and meals
    std::atomic<uint64_t> sold{0};              // to a smith, or broken up
    std::atomic<uint64_t> stored{0};            // or taken out
    std::atomic<uint64_t> moved{0};             // by forgery
    std::atomic<uint64_t> thrownOut{0};         // who misbehaves: the server ends a link that sends too much
    std::atomic<uint64_t> traded{0};            // what it asked the market for
    std::atomic<uint64_t> warps{0};
    std::atomic<uint64_t> worked{0};
};

struct BotPlan {
    std::string login{};  // of the account, and the character's name
    const Habit* habit = &Habit::Walk;
    bool signsUp = false;  // it has no account yet
    // Plays a second character, made anew each time, and deletes it when it comes back.
    bool startsAnew = false;
    // Asks for its characters, and goes.
    bool onlyLists = false;
    // What a measure puts between it and its link.
    std::unique_ptr<ClientTransport> (*way)(std::unique_ptr<ClientTransport> link) = nullptr;
    static constexpr const char* Password = "secret";
};

// A player without a window: the client's own world and calls, with somebody at the keys who never tires. Whatever ends
// its link, it comes back.
class Bot {
public:
    Bot(BotPlan plan, LinkAddress server, const MindSetting& setting);
    ~Bot();
    void Frame(float seconds);
    void Answer();  // between two frames: takes what came, so that the server need not send it again
    bool Lists() const { return _stage >= Stage::Listed; }
    bool Plays() const { return _stage == Stage::Playing; }

private:
    enum class Stage : uint8_t { Away, Opening, LoggingIn, Listed, Playing };
    void SetStage(Stage stage);
    void Greet();
    void LogIn();
    void Choose(const std::vector<CharacterPacket>& characters);
    void Try(float after, std::function<void()> again) {
        _wait = after;
        _again = std::move(again);
    }

    const BotPlan _plan;
    const LinkAddress _server;
    Deeds& _deeds;
    World _world;
    NetworkClient& _network;
    class Mailbox* _mail = nullptr;  // its link's, while it has one
    std::unique_ptr<Mind> _mind;
    Stage _stage = Stage::Away;
    bool _isNew = false;  // its second character has not played yet
    float _wait = 0;
    std::function<void()> _again;  // after a refusal
    Tracked _ears;
};
