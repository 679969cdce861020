#pragma once
#include "engine/net/NetworkBehaviour.h"
#include <array>
#include <boost/container/static_vector.hpp>

// The direction in which a player wants to walk in one tick. It travels as two floats.
struct MoveData {
    float Horizontal = 0, Vertical = 0;
    Vector2 Direction() const { return {Horizontal, Vertical}; }
};
BOOST_DESCRIBE_STRUCT(MoveData, (), (Horizontal, Vertical))

// Moves an object as its owner's input says. The owner's client simulates each tick at once and sends the input. The
// server runs the same simulation and answers with the resulting place. Where the two differ, the client goes to the
// server's place and repeats its later inputs from there.
class PredictedMove : public NetworkBehaviour {
public:
    PredictedMove();
    void OnStartNetwork() override;
    void Tick(float seconds) override;

    // For NetworkClient and NetworkServer: inputs go up to the server, places come down.
    void WriteInputs(Writer& to) const;
    void ReadInputs(Reader& from);
    void CatchUp();  // before the owner's calls: runs the inputs that he had made by then
    void WriteAnswer(uint32_t tick, std::vector<uint8_t>& state);
    int ReadAnswer(Reader& from);  // returns how many ticks ago the answered input was made
    // On the owner's client: whether the object has stood still for as long as a datagram tells.
    bool Stands() const { return _done[_tick % History].place == _done[(_tick - Repeated) % History].place; }

protected:
    virtual MoveData BuildMoveData() = 0;  // the player's present input; asked once a tick on the owner's client
    // moves the object; must do the same on both sides
    virtual void Simulate(const MoveData& input, float seconds) = 0;
    // Whether the object moves by itself for a while, whatever its owner wishes. Then the server moves it in each tick,
    // also when no inputs come. The owner's client, which hears of it later, does the same in its own time, and minds
    // the server's places again when both are done.
    virtual bool IsCarried() const { return false; }

private:
    static constexpr std::size_t History = 60, Repeated = 4, MostWaiting = 8;
    static constexpr uint32_t Farthest = 600;  // largest gap between two inputs, in ticks; a silent link ends before
    struct Wish {
        uint32_t tick = 0;
        MoveData input;
    };
    struct Done : Wish {
        Vector2 place;
    };
    void TickOwner(float seconds);
    void TickServer(float seconds);
    void RunFirst(float seconds);
    void DropDelay();

    uint32_t _tick = 0;     // of the last input that was made (client) or run (server)
    uint32_t _carried = 0;  // the last one that was made while the object moved by itself
    // The server reads the next members for thousands of players in each tick. They stand side by side because each
    // access to distant memory is slow.
    // _spare: ticks without an input, which inputs that come late may use; below 0: inputs that ran before their ticks.
    float _spare = 0;
    int _silent = 0;
    bool _answer = false;
    // See DropDelay. _judged: ticks since the queue was last shortened. _least: the fewest inputs that waited since
    // then.
    uint8_t _judged = 0, _least = MostWaiting;
    boost::container::static_vector<Wish, MostWaiting> _waiting;  // inputs that the server has not run yet, by tick
    std::array<Done, History> _done;                              // the owner's last inputs, and where they led
};
