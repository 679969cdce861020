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
    ++_tick;
    if (IsCarried()) _carried = _tick;
    Simulate(input, seconds);
    _done[_tick % History] = {{_tick, input}, Position()};
}

// Each datagram repeats the last inputs, so a lost one does no harm.
void PredictedMove::WriteInputs(Writer& to) const {
    const uint32_t count = std::min<uint32_t>(_tick, Repeated);
    to.Raw(_tick);
    to.Raw(static_cast<uint8_t>(count));
    for (uint32_t tick = _tick - count + 1; tick <= _tick && count; ++tick) Encode(to, _done[tick % History].input);
}

void PredictedMove::ReadInputs(Reader& from) {
    const auto newest = from.Raw<uint32_t>();
    const auto count = from.Raw<uint8_t>();
    for (uint32_t i = 0; i < count && from.Good(); ++i) {
        const uint32_t tick = newest - count + 1 + i;
        const uint32_t before = _waiting.empty() ? _tick : _waiting.back().tick;
        MoveData input = Decode<MoveData>(from);
        // the subtraction also wraps around for inputs that are known already
        if (!from.Good() || tick - before - 1 >= Farthest) continue;
        if (!input.Direction().Finite()) input = {};
        if (_waiting.size() == MostWaiting) _waiting.erase(_waiting.begin());
        _waiting.push_back({tick, input});
    }
}

// Runs one input a tick. Inputs that came late because the link stuttered may catch up, but a player never makes more
// steps than there were ticks.
void PredictedMove::TickServer(float seconds) {
    if (IsCarried()) {
        if (!_waiting.empty()) {
            _tick = _waiting.back().tick;
            _waiting.clear();
            _answer = true;
        }
        return Simulate({}, seconds);
    }
    if (_spare < 0) {
        ++_spare;
        return DropDelay();
    }
    if (_waiting.empty()) {
        _spare = std::min(_spare + 1, 5.0f);
        if (++_silent > 10 || !OwnerConnection()) Simulate({}, seconds);
        return;
    }
    for (bool more = true; more && !_waiting.empty();) {
        RunFirst(seconds);
        more = _waiting.size() > 1 && _spare >= 1;
        if (more) --_spare;
    }
    DropDelay();
}

void PredictedMove::RunFirst(float seconds) {
    const Wish next = _waiting.front();
    _waiting.erase(_waiting.begin());
    _tick = next.tick;
    _silent = 0;
    Simulate(next.input, seconds);
    _answer = true;
}

// At most two inputs run before their ticks, and as many ticks are left out afterwards: nobody gets ahead by asking.
void PredictedMove::CatchUp() {
    for (int most = 2; most > 0 && !_waiting.empty() && _spare > -2 && !IsCarried(); --most) {
        --_spare;
        RunFirst(TickLength);
    }
}

// When the server has stood still, or the owner's clock runs a little faster than ours, inputs pile up, and from then
// on each is run late. Inputs that have waited for a whole second are dropped; the owner is set back by so many steps,
// once. One input may always wait: it evens out the link.
void PredictedMove::DropDelay() {
    _least = std::min(_least, static_cast<uint8_t>(_waiting.size()));
    if (++_judged < 20) return;
    if (_least > 1) _waiting.erase(_waiting.begin(), _waiting.begin() + (_least - 1));
    _judged = 0;
    _least = MostWaiting;
}

void PredictedMove::WriteAnswer(uint32_t tick, std::vector<uint8_t>& state) {
    if (!std::exchange(_answer, false)) return;
    Writer to(state);
    if (state.empty()) {
        to.Raw(static_cast<uint16_t>(tick));
        to.Raw(uint8_t{0});
    }
    to.Raw(_tick);
    to.Raw(Position());
}

int PredictedMove::ReadAnswer(Reader& from) {
    const auto tick = from.Raw<uint32_t>();
    const auto place = from.Raw<Vector2>();
    Done& then = _done[tick % History];
    const int ago = static_cast<int>(std::min<uint32_t>(_tick - tick, History));
    if (!from.Good() || then.tick != tick || then.place == place) return ago;
    if (IsCarried() || static_cast<int32_t>(tick - _carried) <= 0) return ago;
    then.place = place;
    Owner().SetPosition(place);
    for (uint32_t later = tick + 1; later <= _tick; ++later) {
        Simulate(_done[later % History].input, TickLength);
        _done[later % History].place = Position();
    }
    return ago;
}
