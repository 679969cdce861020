#include "engine/net/PredictedMove.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/NetworkTime.h"
#include <algorithm>

PredictedMove::PredictedMove() { Network().mover = this; }

void PredictedMove::OnStartNetwork() { WantTicks(GetWorld().IsServer() || IsOwner()); }

void PredictedMove::Tick(float seconds) {
    if (GetWorld().IsServer()) TickServer(seconds);
    else TickOwner(seconds);
}

void PredictedMove::TickOwner(float seconds) {
    const MoveData input = BuildMoveData();
    Simulate(input, seconds);
    ++tick_;
    done_[tick_ % History] = {tick_, input, Position()};
}

// Each datagram repeats the last wishes: a lost one costs nothing.
void PredictedMove::WriteInputs(Writer& to) const {
    const uint32_t count = std::min<uint32_t>(tick_, Repeated);
    to.Raw(tick_);
    to.Raw(static_cast<uint8_t>(count));
    for (uint32_t tick = tick_ - count + 1; tick <= tick_ && count; ++tick) Encode(to, done_[tick % History].input);
}

void PredictedMove::ReadInputs(Reader& from) {
    const auto newest = from.Raw<uint32_t>();
    const auto count = from.Raw<uint8_t>();
    for (uint32_t i = 0; i < count && from.Good(); ++i) {
        const uint32_t tick = newest - count + 1 + i;
        const uint32_t before = waiting_.empty() ? tick_ : waiting_.back().tick;
        MoveData input = Decode<MoveData>(from);
        if (!from.Good() || tick - before - 1 >= Farthest) continue;        // also what is known already
        if (!input.Direction().Finite()) input = {};
        waiting_.push_back({tick, input, {}});
    }
    while (waiting_.size() > MostWaiting) waiting_.pop_front();
}

// One wish a tick. What came late because the link stuttered may catch up, but never makes more steps than there were ticks.
void PredictedMove::TickServer(float seconds) {
    if (waiting_.empty()) {
        spare_ = std::min(spare_ + 1, 5.0f);
        if (++silent_ > 10 || !OwnerConnection()) Simulate({}, seconds);
        return;
    }
    silent_ = 0;
    for (bool more = true; more && !waiting_.empty();) {
        const Done next = waiting_.front();
        waiting_.pop_front();
        tick_ = next.tick;
        Simulate(next.input, seconds);
        answer_ = true;
        more = waiting_.size() > 1 && spare_ >= 1;
        if (more) --spare_;
    }
}

void PredictedMove::WriteAnswer(uint32_t tick, std::vector<uint8_t>& state) {
    if (!std::exchange(answer_, false)) return;
    Writer to(state);
    if (state.empty()) to.Raw(static_cast<uint16_t>(tick)), to.Raw(uint8_t{0});
    to.Raw(tick_);
    to.Raw(Position());
}

int PredictedMove::ReadAnswer(Reader& from) {
    const auto tick = from.Raw<uint32_t>();
    const auto place = from.Raw<Vector2>();
    Done& then = done_[tick % History];
    const int ago = static_cast<int>(std::min<uint32_t>(tick_ - tick, History));
    if (!from.Good() || then.tick != tick || then.place == place) return ago;
    then.place = place;
    Owner().SetPosition(place);
    for (uint32_t later = tick + 1; later <= tick_; ++later) {
        Simulate(done_[later % History].input, TickLength);
        done_[later % History].place = Position();
    }
    return ago;
}
