#pragma once
#include "engine/net/NetworkBehaviour.h"
#include <array>
#include <boost/container/static_vector.hpp>

// One tick's wish to move. Travels as two floats.
struct MoveData {
    float Horizontal = 0, Vertical = 0;
    Vector2 Direction() const { return {Horizontal, Vertical}; }
};
BOOST_DESCRIBE_STRUCT(MoveData, (), (Horizontal, Vertical))

// Moves its object by the owner's wishes. The owner's client simulates each tick at once and sends the wish; the
// server runs the same simulation and answers with the place; where they differ, the client goes there and
// repeats its later wishes.
class PredictedMove : public NetworkBehaviour {
public:
    PredictedMove();
    void OnStartNetwork() override;
    void Tick(float seconds) override;

    // The network layer's: wishes up, places down.
    void WriteInputs(Writer& to) const;
    void ReadInputs(Reader& from);
    void WriteAnswer(uint32_t tick, std::vector<uint8_t>& state);
    int ReadAnswer(Reader& from);  // says how many ticks ago the wish was made

protected:
    virtual MoveData BuildMoveData() = 0;                             // on the owner's client, once a tick
    virtual void Simulate(const MoveData& input, float seconds) = 0;  // the same steps on both sides; moves the object

private:
    static constexpr std::size_t History = 60, Repeated = 4, MostWaiting = 8;
    static constexpr uint32_t Farthest = 600;  // ticks without a wish; a link without an answer ends before
    struct Wish {
        uint32_t tick = 0;
        MoveData input;
    };
    struct Done : Wish {
        Vector2 place;
    };
    void TickOwner(float seconds);
    void TickServer(float seconds);
    void DropDelay();

    uint32_t _tick = 0;  // of the last wish made or run
    // The server's, side by side: it reads them for thousands, and each comes from far away in memory.
    float _spare = 0;  // ticks without a wish, which late wishes may use
    int _silent = 0;
    bool _answer = false;
    // Ticks since the queue was last looked at, and the fewest that waited meanwhile.
    uint8_t _judged = 0, _least = MostWaiting;
    boost::container::static_vector<Wish, MostWaiting> _waiting;  // by tick
    std::array<Done, History> _done;                              // the owner's
};
