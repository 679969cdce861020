/*
 * Drives the server frame by frame: it takes in what clients sent, steps the world, then sends
 * each client a reliable and an unreliable payload. Between sends, messages and calls to one
 * client wait in its connection's _before and _after, while objects with news wait in _news;
 * SendViews empties them all. Ending a link takes two steps: Disconnect only marks the connection,
 * and the transport's Closed event later removes it through Close. Removed connections stay in
 * memory until the frame ends.
 */
#include "engine/net/NetworkServer.h"
#include "engine/base/Fetch.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"
#include <algorithm>
#include <climits>

void NetworkServer::Start(std::unique_ptr<ServerTransport> transport) {
    _transport = std::move(transport);
    _starting = true;
}

void NetworkServer::Stop() {
    if (!_transport) return;
    const World::Use use(_world);
    // Keeps holds nothing back from a client that does not rest, so payloads kept earlier also
    // leave before the links are closed.
    for (const auto& [link, connection] : _connections) connection->_rests = false;
    SendViews();
    for (const auto& [link, connection] : _connections) _transport->Close(link);
    _transport->Flush();
    _transport.reset();
}

void NetworkServer::Frame(float seconds) {
    const World::Use use(_world);
    Receive();
    _world.Of<NetworkTime>().time = _views.Tick() * static_cast<double>(TickLength);
    _world.Ticks(seconds);
    _world.Step(seconds);
    Log::Deliver();
    SendViews();
    _world.Clean();
    // Must come last: connections that ended in this frame may still be pointed to during the
    // steps above.
    _gone.clear();
}

void NetworkServer::Receive() {
    if (std::exchange(_starting, false)) OnStarted();
    if (!_transport) return;
    _transport->Receive([this](LinkEvent event, uint32_t link, Bytes bytes) {
        if (event == LinkEvent::Opened) return Open(link);
        const auto found = _connections.find(link);
        // After Disconnect a client's payloads are ignored, but its Closed event must pass, or the
        // connection would stay in the table and its objects would never be released.
        if (found == _connections.end() || (event != LinkEvent::Closed && !found->second->_active)) return;
        found->second->_heardAt = _world.Now();
        found->second->_spoke = true;
        if (event == LinkEvent::Closed) Close(link);
        else if (event == LinkEvent::Reliable) ReadReliable(*found->second, bytes);
        else ReadInputs(*found->second, bytes);
    });
}

void NetworkServer::Open(uint32_t link) {
    auto& connection = _connections[link];
    connection.reset(new Connection(link, _transport->AddressOf(link)));
    // The stock for a burst: with the default of 20 calls a second, a new client may make 40 at
    // once. SendViews refills it.
    connection->_calls = 2 * mostOfStranger;
    connection->_heardAt = _world.Now();
    OnConnection(connection.get(), true);
}

void NetworkServer::Close(uint32_t link) {
    // Taken out of the table first, so that listeners of OnConnection no longer find the client,
    // while the pointer they get stays valid. They run before the objects are destroyed, which
    // gives them the chance to call RemoveOwnership.
    auto connection = std::move(_connections[link]);
    _connections.erase(link);
    connection->_active = false;
    OnConnection(connection.get(), false);
    _views.Forget(*connection);
    // The list is swapped out because destroying an object can lead through Despawn to Release,
    // which erases from _objects while this loop runs.
    for (NetworkObject* object : std::exchange(connection->_objects, {})) object->Owner().Destroy();
    _gone.push_back(std::move(connection));
}

// Only the first call has an effect, so a link is queued for closing once. From then on Receive
// ignores the client's payloads and Spawn no longer accepts it as an owner.
void NetworkServer::Disconnect(Connection& connection) {
    // the link is closed at the end of the frame
    if (std::exchange(connection._active, false)) _closing.push_back(connection._link);
}

Connection* NetworkServer::FindConnection(uint32_t clientId) const {
    const auto found = _connections.find(clientId);
    return found == _connections.end() ? nullptr : found->second.get();
}

std::vector<Connection*> NetworkServer::Connections() const {
    std::vector<Connection*> all;
    for (const auto& [link, connection] : _connections) all.push_back(connection.get());
    // The table has no fixed order; sorting by link gives callers the same order each time.
    std::ranges::sort(all, {}, &Connection::_link);
    return all;
}

void NetworkServer::Refuse(Connection& from, std::string_view why) {
    if (_world.Now() - _refusedAt < 1) return;  // at most one line a second, or a hostile client could fill the log
    _refusedAt = _world.Now();
    Log::Warning("Connection {} ({}) {}", from._link, from._address, why);
}

bool NetworkServer::TakeCall(Connection& from) {
    // The stock is a fraction that grows each frame, so a call needs at least one whole unit: 0.9
    // is refused, 1.2 leaves 0.2.
    if (from._calls < 1) {
        Refuse(from, "makes too many calls; the rest is dropped.");
        return false;
    }
    --from._calls;
    return true;
}

// Reads a client's reliable payload: messages, and calls on objects that it sees.
void NetworkServer::ReadReliable(Connection& from, Bytes bytes) {
    Reader reader(bytes);
    // _active is asked again for each record, because a handler may have disconnected the client.
    while (reader.Good() && reader.Left() && from._active) {
        const auto record = reader.Raw<Record>();
        if (record == Record::Message) {
            const auto key = reader.Raw<uint16_t>();
            // The body is taken before any check, so that a dropped message still leaves the
            // reader at the next record.
            const Bytes body = reader.Take(reader.Packed());
            if (!reader.Good() || !TakeCall(from)) continue;
            if (!from._authenticated && _handlers.NeedsAuthentication(key)) {
                Refuse(from,
                    "sent a broadcast that needs authentication before it was authenticated and was disconnected.");
                return Disconnect(from);
            }
            _handlers.Run(key, body, from);
        } else if (record == Record::Steps) {
            Reader steps(reader.Take(reader.Packed()));
            NetworkObject* character = from.FirstObject();
            // Steps without a character to move are skipped without a warning; the rest of the
            // payload is still read.
            if (!reader.Good() || !character || !character->mover) continue;
            character->mover->ReadInputs(steps);
            if (!steps.Good()) return Refuse(from, "sends steps that cannot be read.");
            character->mover->CatchUp();
        } else if (record == Record::News) {
            NetworkObject* object = Find(static_cast<int>(reader.Packed()));
            const auto component = reader.Raw<uint8_t>(), number = reader.Raw<uint8_t>();
            Reader values(reader.Take(reader.Packed()));
            // An unknown id is no reason to refuse: the object may have been despawned while the
            // call was on its way. It does not use up the stock of calls either.
            if (!reader.Good() || !object || !TakeCall(from)) continue;
            if (component >= object->_behaviours.size()) return Refuse(from, "calls an unknown component.");
            NetworkBehaviour& called = *object->_behaviours[component];
            const auto calls = called.Calls();
            // An unknown number is treated as ToAll, which no client may call, so it ends in the
            // refusal below and calls[number] is not reached.
            const Way way = number < calls.size() ? calls[number].way : Way::ToAll;
            const bool open = way == Way::FromOwner
                                  ? object->OwnerLink() == &from
                                  : way == Way::FromAnyone &&
                                        std::ranges::find(object->_observers, &from) != object->_observers.end();
            if (!open) {
                Refuse(from, fmt::format("makes call {} of {}, which it may not.", number, object->Owner().name));
            } else if (!Guarded(object->Owner().name, [&] {
                           if (!calls[number].run(called, &from, values))
                               Refuse(from, "makes a call with wrong bytes.");
                       })) {
                continue;
            }
        } else {
            return Refuse(from, "sent an unknown record.");
        }
    }
}

void NetworkServer::ReadInputs(Connection& from, Bytes bytes) {
    Reader reader(bytes);
    // A tick that the server has not reached is ignored, and the maximum keeps a late payload from
    // turning the value back.
    if (const auto heard = reader.Raw<uint32_t>(); heard < _views.Tick()) from._heard = std::max(from._heard, heard);
    NetworkObject* character = from.FirstObject();
    if (reader.Left() && character && character->mover) character->mover->ReadInputs(reader);
    // Bytes left over after the inputs mean that the client rests. This is set anew by each
    // payload, so one without them ends the rest.
    from._rests = reader.Good() && reader.Left();
}

// After some weeks a full server has used up all ids and begins at 1 again, leaving out those of objects that still
// live.
int NetworkServer::NewId() {
    // Starting over at INT_MAX avoids signed overflow. After 65534 comes 65536, because 65535 is
    // NoObjectId.
    do _lastId = _lastId == INT_MAX ? 1 : _lastId + 1;
    while (_lastId == NoObjectId || _spawned.contains(_lastId));
    return _lastId;
}

void NetworkServer::Spawn(Object& object, Connection* owner) {
    NetworkObject& network = *object.network;
    if (network._spawned || object.IsDestroyed()) return;
    network._id = NewId();
    network._template = Templates::KeyOf(object.name);
    // A client that is already disconnected gets no new objects; the object is then spawned
    // without an owner.
    if (owner && owner->_active) {
        network._owner = owner;
        owner->_objects.push_back(&network);
        owner->_look = true;
    }
    _spawned[network._id] = &network;
    _views.Add(network);
    // Comes last, so that the callbacks find the object with its id and owner, in the table and in
    // the views.
    network.StartOnNetwork();
}

void NetworkServer::Despawn(Object& object) {
    NetworkObject& network = *object.network;
    if (!network._spawned) return;
    // The stop callbacks run first, while the object still has its owner and Find still returns
    // it.
    network.StopOnNetwork();
    Connection* owner = network.OwnerLink();
    _views.Remove(network);
    network.DropNews();
    if (owner) Release(*owner, network);
    _spawned.erase(network._id);
}

void NetworkServer::Release(Connection& owner, NetworkObject& object) {
    // Has to be asked before the erase, after which FirstObject cannot be this object any more.
    // Losing the character also clears what the client sees, since SendViews writes views only for
    // a client that has one.
    const bool character = owner.FirstObject() == &object;
    std::erase(owner._objects, &object);
    object._owner = nullptr;
    if (character) _views.Forget(owner);
}

void NetworkServer::RemoveOwnership(Object& object) {
    if (Connection* owner = object.network->OwnerLink()) Release(*owner, *object.network);
}

NetworkObject* NetworkServer::Find(int id) const {
    const auto found = _spawned.find(id);
    return found == _spawned.end() ? nullptr : found->second;
}

void NetworkServer::SendBytes(Connection& to, const std::vector<uint8_t>& message, bool requireAuthenticated) {
    if (requireAuthenticated && !to._authenticated)
        return Log::Warning("A broadcast was not sent: the client is not authenticated.");
    Writer writer(to._before);
    writer.Raw(Record::Message);
    writer.Raw(Bytes(message));
}

void NetworkServer::SendCall(Connection& to, NetworkBehaviour& component, int number, Bytes values) {
    std::vector<uint8_t> call;
    NetworkObject::WriteCall(call, component, number, values);
    // _after is sent behind the views, so a call on an object that appears for this client in the
    // same frame arrives when the object is already there. Messages use _before and come ahead of
    // both.
    Writer writer(to._after);
    writer.Raw(Record::News);
    writer.Packed(static_cast<uint32_t>(component.ObjectId()));
    writer.Packed(call.size());
    writer.Raw(Bytes(call));
}

void NetworkServer::HasNews(NetworkObject& object) {
    if (!std::exchange(object._listed, true)) _news.push_back(&object);
}

// Whether the client rests and hears this later. One that no longer speaks is not waited for: its link will end.
bool NetworkServer::Keeps(Connection& to, const std::vector<uint8_t>& reliable) {
    // _spoke comes first in the condition so that it is reset in each frame, whatever the other
    // tests say. A resting client is thus served only in frames in which it was heard, or after
    // more than two seconds of silence.
    if (std::exchange(to._spoke, false) || !to._rests || !to._active || Silence(to) > 2) return false;
    // A payload of four bytes holds nothing but the tick and is not worth keeping.
    if (reliable.size() > sizeof(uint32_t)) to._kept.push_back(reliable);
    return true;
}

void NetworkServer::SendViews() {
    for (std::size_t i = 0; i < _news.size(); ++i) {
        if (i + 8 < _news.size()) Fetch(_news[i + 8].Get(), 4);
        NetworkObject* changed = _news[i].Get();
        // The object may have been destroyed or despawned since it was listed.
        if (!changed || !changed->_spawned) continue;
        changed->WriteChanges();
        if (!changed->_news.empty()) _views.Changed(*changed);
    }
    _views.BeginFrame();
    const uint32_t tick = _views.Tick();
    std::vector<uint8_t>&reliable = _reliable, &state = _state;
    std::vector<Connection*> all;
    all.reserve(_connections.size());
    for (const auto& [link, connection] : _connections) all.push_back(connection.get());
    // What is read for one client lies all over the memory. It is fetched some clients ahead, in stages, as World does
    // it for its steps.
    const auto fetch = [&](std::size_t i) {
        const auto next = [&](std::size_t by) { return i + by < all.size() ? all[i + by] : nullptr; };
        const auto character = [&](std::size_t by) { return next(by) ? next(by)->FirstObject() : nullptr; };
        // Each stage follows pointers that an earlier one has fetched. At client 10 these are the
        // connection of client 18, the lists of 16, the character of 14, and the mover and owner
        // object of 12.
        if (const Connection* later = next(8)) Fetch(later, sizeof *later / 64 + 1);
        if (const Connection* later = next(6)) {
            Fetch(later->_objects.data());
            Fetch(later->_slots.data(), static_cast<int>(std::min<std::size_t>(later->_slots.size() / 5, 16)) + 1);
        }
        if (const NetworkObject* later = character(4)) Fetch(later, 3);
        if (const NetworkObject* later = character(2); later && later->mover) {
            Fetch(later->mover, 3);
            Fetch(&later->Owner(), 5);
        }
    };
    for (std::size_t i = 0; i < all.size(); ++i) {
        fetch(i);
        Connection& to = *all[i];
        const uint32_t link = to._link;
        const float most = to._authenticated ? mostCallsASecond : mostOfStranger;
        // Refills once a frame up to two seconds' worth: 400 calls for an authenticated client by
        // default, 40 for others.
        to._calls = std::min(2 * most, to._calls + most * TickLength);
        reliable.clear();
        state.clear();
        Writer(reliable).Raw(tick);
        Writer(reliable).Raw(Bytes(to._before));
        if (to.FirstObject()) _views.Write(to, reliable, state);
        Writer(reliable).Raw(Bytes(to._after));
        to._before.clear();
        to._after.clear();
        if (NetworkObject* character = to.FirstObject(); character && character->mover)
            character->mover->WriteAnswer(tick, state);
        // Only the reliable bytes are kept for later; this frame's state is dropped, as the next
        // one replaces it.
        if (Keeps(to, reliable)) continue;
        bool sent = true;
        // Kept payloads go first, to preserve their order. A reliable payload that cannot be sent
        // would leave a gap in what the client knows, so a failure ends the link, whereas a failed
        // state payload is ignored.
        for (const auto& kept : std::exchange(to._kept, {})) sent &= _transport->Send(link, Delivery::Reliable, kept);
        if (reliable.size() > sizeof tick) sent &= _transport->Send(link, Delivery::Reliable, reliable);
        if (!sent) Disconnect(to);
        if (!state.empty()) _transport->Send(link, Delivery::Unreliable, state);
    }
    // Done after the loop, so that a client disconnected in this frame still gets its last
    // payloads.
    for (const uint32_t link : std::exchange(_closing, {})) _transport->Close(link);
    if (_transport) _transport->Flush();
    // The list is swapped out because HasNews below may add to _news. DropNews must run before it,
    // or the object would still count as listed and be left out.
    for (const Ref<NetworkObject>& listed : std::exchange(_news, {}))
        if (NetworkObject* changed = listed.Get()) {
            changed->DropNews();
            // A value was changed while observers came or went: it is told in the next frame.
            if (!changed->_changed.empty()) HasNews(*changed);
        }
    _views.EndFrame();
}
