#include "engine/net/NetworkClient.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"
#include "engine/net/Views.h"
#include <algorithm>

namespace {
// Seconds between two words of a client that rests. After a whole second without one the link itself would ask whether
// the other end is still there.
constexpr double RestingWord = 0.85;
constexpr uint32_t NearFor = 40;  // ticks in which nobody walks so far that the low bits of his place are not enough

// Later places are computed from this one. The limit keeps a false place from making them overflow.
Spot ReadSpot(Reader& from) {
    constexpr int32_t Most = 1 << 30;
    const auto spot = Decode<Spot>(from);
    if (spot.x < -Most || spot.x > Most || spot.y < -Most || spot.y > Most)
        from.Spoil("A place lies beyond every map.");
    return spot;
}
}

void NetworkClient::Connect(std::unique_ptr<ClientTransport> transport) {
    Stop();
    _transport = std::move(transport);
    _end.clear();
    SetState(ClientState::Starting);
}

void NetworkClient::Stop() {
    if (_transport) _transport->Flush();
    _transport.reset();
    SetState(ClientState::Stopped);
}

void NetworkClient::SetState(ClientState state) {
    if (std::exchange(_state, state) == state) return;
    _heardAt = _now;
    if (state == ClientState::Stopped) Clear();
    OnState(state);
}

void NetworkClient::Clear() {
    for (const auto& [id, object] : std::exchange(_spawned, {})) {
        OnDespawning(object);
        object->StopOnNetwork();
        object->Owner().Destroy();
    }
    _slots.clear();
    _calls.clear();
    _heard = _latest = 0;
    _roundTrip = 0;
    _ahead = _lately = -1e9;
}

void NetworkClient::Frame(float seconds) {
    const World::Use use(_world);
    _now += seconds;
    _sinceTick = std::min(_sinceTick + seconds, 10 * TickLength);
    Receive();
    FollowServer(seconds);
    _world.Of<NetworkTime>().time = _state == ClientState::Started && _latest ? std::max(0.0, _now + _ahead) : 0;
    std::vector<uint8_t> inputs;
    bool speaks = true;
    for (; _sinceTick >= TickLength; _sinceTick -= TickLength) {
        _world.Ticks(TickLength);
        inputs.clear();
        Writer to(inputs);
        to.Raw(_heard);
        if (!_character || !_character->mover) continue;
        _character->mover->WriteInputs(to);
        if (rests) to.Raw(uint8_t{1});  // see Connection::_rests
        speaks = !rests || !_character->mover->Stands() || _now >= _spokeAt + RestingWord;
    }
    _world.Step(seconds);
    Log::Deliver();
    if (_transport && _state == ClientState::Started) {
        if (!_calls.empty()) SendCalls();
        if (!inputs.empty() && speaks) {
            _transport->Send(Delivery::Unreliable, inputs);
            _spokeAt = _now;
        }
    }
    if (_transport) _transport->Flush();
    _world.Clean();
}

void NetworkClient::SendCalls() {
    std::vector<uint8_t> all, steps;
    Writer to(all), inputs(steps);
    if (_character && _character->mover) {
        _character->mover->WriteInputs(inputs);
        to.Raw(Record::Steps);
        to.Packed(steps.size());
        to.Raw(Bytes(steps));
    }
    to.Raw(Bytes(_calls));
    _transport->Send(Delivery::Reliable, all);
    _calls.clear();
}

// A handler may stop this client or connect it anew. The old link is kept until it has handed over what came, but
// nobody listens to it any more.
void NetworkClient::Receive() {
    const auto link = _transport;
    if (!link) return;
    bool closed = false;
    link->Receive([&](LinkEvent event, Bytes bytes) {
        if (link != _transport) return;
        if (event == LinkEvent::Opened) {
            SetState(ClientState::Started);
        } else if (event == LinkEvent::Closed) {
            closed = true;
            _end.assign(bytes.begin(), bytes.end());
        } else if (event == LinkEvent::Reliable) {
            ReadReliable(bytes);
        } else {
            ReadState(bytes);
        }
    });
    if (!closed) return;
    _transport.reset();
    SetState(ClientState::Stopped);
}

void NetworkClient::SendCall(NetworkBehaviour& component, int number, Bytes values) {
    Writer to(_calls);
    to.Raw(Record::News);
    to.Packed(static_cast<uint32_t>(component.ObjectId()));
    to.Raw(component.Index());
    to.Raw(static_cast<uint8_t>(number));
    to.Packed(values.size());
    to.Raw(values);
}

NetworkObject* NetworkClient::Find(int id) const {
    const auto found = _spawned.find(id);
    return found == _spawned.end() ? nullptr : found->second;
}

void NetworkClient::HearTick(uint32_t tick) {
    _latest = std::max(_latest, tick);
    _heardAt = _now;
    _lately = std::max(_lately, tick * static_cast<double>(TickLength) - _now);
    _ahead = std::max(_ahead, _lately);
}

// Keeps our estimate of the server's time. A datagram that came unusually fast sets it ahead, and that is corrected
// slowly. When the server has stood still for a while, all its ticks stay behind the estimate: a whole second of late
// ticks tells that from a single late datagram.
void NetworkClient::FollowServer(float seconds) {
    constexpr double Far = 0.2;
    _ahead -= 0.01 * seconds;
    if (_now < _judged + 1) return;
    if (_lately > -1e9 && _lately < _ahead - Far) _ahead = _lately;
    _lately = -1e9;
    _judged = _now;
}

void NetworkClient::ReadReliable(Bytes bytes) {
    Reader from(bytes);
    _heard = from.Raw<uint32_t>();
    HearTick(_heard);
    while (from.Good() && from.Left()) {
        const auto record = from.Raw<Record>();
        if (record == Record::Message) {
            const auto key = from.Raw<uint16_t>();
            const Bytes body = from.Take(from.Packed());
            if (from.Good()) _handlers.Run(key, body);
            continue;
        }
        if (record == Record::Seen) {
            ReadSeen(from);
            continue;
        }
        const auto id = static_cast<int>(from.Packed());
        if (record == Record::Appear) Appear(id, from);
        else if (record == Record::Gone) Gone(id);
        else if (record == Record::News) {
            ReadNews(Find(id), from.Take(from.Packed()));
        } else if (record == Record::Rest) {
            const auto spot = ReadSpot(from);
            const auto seen =
                std::ranges::find_if(_slots, [&](const Seen& each) { return each.object && each.object->Id() == id; });
            if (!from.Good() || seen == _slots.end()) continue;
            if (seen->since < _heard) {
                Place(*seen, spot, _heard);
            } else if (const Spot later = UnpackPlace(PackPlace(seen->spot), spot);
                       !(later == seen->spot) && seen->since - _heard < NearFor) {
                // Places of later ticks have come before this one, and were completed from where it was before a jump.
                Place(*seen, later, seen->since + 1);
            }
        } else {
            return Complain("an unknown record");
        }
    }
}

void NetworkClient::ReadNews(NetworkObject* object, Bytes bytes) {
    Reader news(bytes);
    if (object && !object->ReadNews(news)) Complain("news of " + object->Owner().name + " that cannot be read");
}

// At most once a minute: a hostile server must not fill the player's disk.
void NetworkClient::Complain(std::string_view about) {
    if (_now < _complainAt) return;
    _complainAt = _now + 60;
    Log::Error("The server sends {}.", about);
}

void NetworkClient::ReadSeen(Reader& from) {
    ReadSlots(from, _read);
    for (const uint32_t slot : _read) {
        NetworkObject* object = slot < _slots.size() ? _slots[slot].object.Get() : nullptr;
        const uint64_t head = from.Packed();
        if (!from.Good()) return;
        if (!(head & 1)) ReadNews(object, from.Take(head >> 1));
        else if (object) ReadNews(object, object->PulseNews(head >> 1));
    }
}

void NetworkClient::Appear(int id, Reader& from) {
    const auto slot = from.Raw<uint16_t>();
    const bool owned = from.Raw<uint8_t>();
    const auto key = from.Raw<uint32_t>();
    const auto spot = ReadSpot(from);
    Reader values(from.Take(from.Packed()));
    if (!from.Good()) return;
    // A server fills its list from the front. One that does not would make every later search through it long.
    if (slot > _slots.size()) return Complain("an object out of turn");
    if (slot == _slots.size()) _slots.emplace_back();
    Object* object = Templates::Create(_world, key, PlaceOf(spot));
    if (!object || !object->network) return Complain("an object of an unknown template");
    NetworkObject& network = *object->network;
    network._id = id;
    network._ownedHere = owned;
    network.ReadState(values, owned);
    _slots[slot] = {&network, spot, _heard};
    _spawned[id] = &network;
    if (owned && !_character) _character = &network;
    network.StartOnNetwork();
    OnSpawned(&network);
}

void NetworkClient::Gone(int id) {
    const auto found = _spawned.find(id);
    if (found == _spawned.end()) return;
    NetworkObject& object = *found->second;
    OnDespawning(&object);
    object.StopOnNetwork();
    _spawned.erase(found);
    for (Seen& seen : _slots)
        if (seen.object.Get() == &object) seen = {};
    if (_character.Get() == &object) _character = nullptr;
    object.Owner().Destroy();
}

void NetworkClient::Place(Seen& seen, Spot spot, uint32_t tick) {
    // the object is not here yet, or the place is older than the known one
    if (!seen.object || tick <= seen.since) return;
    seen.spot = spot;
    seen.since = tick;
    NetworkObject& object = *seen.object;
    if (object._ownedHere && object.mover) return;  // the player's own input moves it
    object.Owner().SetPosition(PlaceOf(spot));
    object.OnPlace(tick, PlaceOf(spot));
}

void NetworkClient::ReadState(Bytes bytes) {
    Reader from(bytes);
    const auto low = from.Raw<uint16_t>();
    const uint32_t tick = _latest + static_cast<uint32_t>(static_cast<int16_t>(low - static_cast<uint16_t>(_latest)));
    ReadSlots(from, _read);
    if (!from.Good()) return;
    HearTick(tick);
    for (const uint32_t slot : _read) {
        uint32_t place = 0;
        const Bytes raw = from.Take(PlaceSize);
        if (!from.Good()) return;
        std::memcpy(&place, raw.data(), PlaceSize);
        if (slot < _slots.size()) Place(_slots[slot], UnpackPlace(place, _slots[slot].spot), tick);
    }
    if (!from.Left() || !_character || !_character->mover) return;
    const float took = static_cast<float>(_character->mover->ReadAnswer(from)) * TickLength + _sinceTick;
    _roundTrip += 0.1f * (took - _roundTrip);
}
