/*
 * Gathers what happens to a networked object between two payloads, changed values and calls, as
 * bytes in one buffer, and reads such bytes back at the receiving end. Components and values enter
 * themselves in their object's lists on construction, and their place there is their number on the
 * wire, so both ends must construct them in the same order. Changed and SendCall put the object on
 * the server's list; NetworkServer::SendViews completes the bytes with WriteChanges and clears
 * them with DropNews once the clients are served.
 */
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"

namespace {
// Each part of an object's news begins with one byte: the component whose call follows (with CallBit), or the number of
// a changed value. Numbers of 127 and more take a second byte.
constexpr uint8_t CallBit = 128, More = 127;

// The first byte stays below CallBit, so ReadNews can tell a value from a call. 5 is written as 5,
// 127 as 127 and 0, and 130 as 127 and 3.
void WriteNumber(Writer& to, uint8_t number) {
    to.Raw(std::min(number, More));
    if (number >= More) to.Raw(static_cast<uint8_t>(number - More));
}

NetworkObject& NetworkOf(Object& object) {
    if (!object.network) object.network = &object.Add<NetworkObject>();
    return *object.network;
}
}

NetworkBehaviour::NetworkBehaviour()
    : _network(NetworkOf(Owner())), _index(static_cast<uint8_t>(_network._behaviours.size())) {
    // The index is the size of the list before this push. WriteCall puts it into one byte with
    // CallBit, so only indexes 0 to 127 can be told apart there.
    _network._behaviours.push_back(this);
}

Connection* NetworkObject::OwnerLink() const { return _owner.Get(); }
int NetworkBehaviour::ObjectId() const { return _network._id; }
bool NetworkBehaviour::IsSpawned() const { return _network._spawned; }
bool NetworkBehaviour::IsOwner() const { return _network._ownedHere; }
Connection* NetworkBehaviour::OwnerConnection() const { return _network.OwnerLink(); }

bool NetworkBehaviour::ServerOnly(std::string_view operation) const {
    if (GetWorld().IsServer()) return true;
    Log::Warning("{}: the server is not active", operation);
    return false;
}
bool NetworkBehaviour::ClientOnly(std::string_view operation) const {
    if (GetWorld().IsClient()) return true;
    Log::Warning("{}: the client is not active", operation);
    return false;
}

Synced::Synced(NetworkBehaviour* component, SeenBy seenBy)
    : _component(*component), _number(static_cast<uint8_t>(component->_network._values.size())), _seenBy(seenBy) {
    component->_network._values.push_back(this);
    if (seenBy == SeenBy::AllSoon) component->_network._soon.push_back(this);
}

void Synced::Changed() {
    NetworkObject& object = _component._network;
    // Before the spawn nothing is noted, because WriteState writes all values when the object
    // appears. The flag keeps a value from being listed twice before WriteChanges clears it.
    if (!object._spawned || _changed || !OnServer()) return;
    _changed = true;
    object._changed.push_back(this);
    NetworkServer::Of(object.GetWorld()).HasNews(object);
}

void SendCall(NetworkBehaviour& component, Way way, int number, Connection* to, Bytes values) {
    NetworkObject& object = component.Network();
    World& world = object.GetWorld();
    const bool toServer = way == Way::FromOwner || way == Way::FromAnyone;
    if (!object._spawned)
        return Log::Warning("{}: call {} of an object that is not spawned", object.Owner().name, number);
    if (toServer != world.IsClient())
        return Log::Warning("{}: call {} is made on the wrong side", object.Owner().name, number);
    if (toServer) return NetworkClient::Of(world).SendCall(component, number, values);
    // A Part can address only the owner or all, so a call to another single client goes into that
    // client's own buffer.
    if (to && to != object.OwnerLink()) return NetworkServer::Of(world).SendCall(*to, component, number, values);
    if (way == Way::ToOwner && !object.OwnerLink()) return;  // nobody owns the object, or the owner's link is gone
    if (way == Way::ToAll && object._observers.empty()) return;
    object.AddCall(component, way, number, values);
}

// Values that were changed before the call are written first, so they also arrive first.
void NetworkObject::AddCall(NetworkBehaviour& component, Way way, int number, Bytes values) {
    NetworkServer::Of(GetWorld()).HasNews(*this);
    WriteChanges();
    WriteCall(_news, component, number, values);
    // A part stores only its end and begins where the one before it ended, so it must be pushed
    // right after its bytes are written.
    _parts.push_back({static_cast<uint32_t>(_news.size()), true, way == Way::ToOwner ? SeenBy::Owner : SeenBy::All});
}

void NetworkObject::WriteCall(std::vector<uint8_t>& to, NetworkBehaviour& component, int number, Bytes values) {
    Writer writer(to);
    // Call 3 of component 2 begins with the bytes 130 and 3. The size before the values lets the
    // reader cut the call out whole, however much of it the handler reads.
    writer.Raw(static_cast<uint8_t>(component._index | CallBit));
    writer.Raw(static_cast<uint8_t>(number));
    writer.Packed(values.size());
    writer.Raw(values);
}

void NetworkObject::WriteChanges() {
    for (Synced* value : _changed) {
        value->_changed = false;
        // With nobody watching, the change is discarded: a client that comes later gets the whole
        // state.
        if (_observers.empty()) {
            value->DropChange();
            continue;
        }
        Writer to(_news);
        WriteNumber(to, value->_number);
        value->WriteChange(to);
        _parts.push_back({static_cast<uint32_t>(_news.size()), false, value->_seenBy});
    }
    _changed.clear();
}

// Notes the tick for all values in the news that distant clients may get later. False: there are none.
bool NetworkObject::MarkSoon(uint32_t tick) {
    bool any = false;
    uint32_t begin = 0;
    for (const Part& part : _parts) {
        if (part.seenBy == SeenBy::AllSoon) {
            // Undoes WriteNumber on the part's first bytes: 127 and 3 give value 130. Calls do not
            // get here, since AddCall marks them Owner or All.
            const uint8_t number = _news[begin] == More ? static_cast<uint8_t>(More + _news[begin + 1]) : _news[begin];
            _values[number]->_told = tick;
            any = true;
        }
        begin = part.end;
    }
    return any;
}

// Writes the news for all clients but the owner, with their size in front; nothing if there are none. `ticks`: how many
// ticks ago such a client last got the values that may wait; 0: it does not get them now.
void NetworkObject::ShowNews(std::vector<uint8_t>& to, uint32_t tick, uint32_t ticks) const {
    const std::size_t at = to.size();
    Writer writer(to);
    // Catches up on values that changed while this client was not told. With tick 100 and ticks 4,
    // those told in 97 to 99 are written here; 96 was covered last time, and those of tick 100 are
    // still in the news below.
    if (ticks)
        for (const Synced* value : _soon)
            if (value->_told < tick && value->_told + ticks > tick) {
                WriteNumber(writer, value->_number);
                value->WriteAll(writer);
            }
    uint32_t begin = 0;
    for (const Part& part : _parts) {
        if (part.seenBy == SeenBy::All || (part.seenBy == SeenBy::AllSoon && ticks))
            writer.Raw(Bytes(_news).subspan(begin, part.end - begin));
        begin = part.end;
    }
    const std::size_t size = to.size() - at;
    if (!size) return;
    // A lone pulse shrinks to one byte whose lowest bit is 1: value 5 becomes 11. Other news start
    // with their size shifted left, so ten bytes get the head 20 and the lowest bit stays 0.
    // Values up to 63 fit, as 63 gives 127.
    if (size == 2 && pulse && to[at] == pulse->_number) {
        to[at] = static_cast<uint8_t>(to[at + 1] << 1 | 1);
        return to.pop_back();
    }
    std::vector<uint8_t> head;
    Writer(head).Packed(size << 1);
    to.insert(to.begin() + static_cast<std::ptrdiff_t>(at), head.begin(), head.end());
}

void NetworkObject::DropNews() {
    // _changed is left alone: a value not yet written stays listed for the next frame. Clearing
    // _listed lets HasNews take the object again.
    _news.clear();
    _parts.clear();
    _listed = false;
}

// A client for which the object has just appeared already has all values, also those changed in this frame: it gets
// only the calls.
template <class Take> void NetworkObject::EachPart(bool owner, bool newcomer, Take&& take) const {
    uint32_t begin = 0;
    for (const Part& part : _parts) {
        if ((owner || part.seenBy != SeenBy::Owner) && (part.call || !newcomer)) take(begin, part.end);
        begin = part.end;
    }
}
std::size_t NetworkObject::NewsSize(bool owner, bool newcomer) const {
    std::size_t size = 0;
    // Uses the same selection as CopyNews, so for equal arguments the size matches the bytes
    // copied.
    EachPart(owner, newcomer, [&](uint32_t begin, uint32_t end) { size += end - begin; });
    return size;
}
void NetworkObject::CopyNews(std::vector<uint8_t>& to, bool owner, bool newcomer) const {
    EachPart(owner, newcomer,
        [&](uint32_t begin, uint32_t end) { to.insert(to.end(), _news.begin() + begin, _news.begin() + end); });
}

void NetworkObject::WriteState(Writer& to, bool owner) const {
    // The values follow each other without numbers, so ReadState must be given the same owner
    // flag, or it would read one value's bytes as another's.
    for (const Synced* value : _values)
        if (owner || value->_seenBy != SeenBy::Owner) value->WriteAll(to);
}

void NetworkObject::ReadState(Reader& from, bool owner) {
    for (Synced* value : _values)
        if (owner || value->_seenBy != SeenBy::Owner) value->ReadAll(from);
}

bool NetworkObject::ReadNews(Reader& from) {
    std::vector<Synced*> read;
    const auto complete = [&] {
        // The list is emptied before the first Complete runs, so values read after a call form a
        // new batch.
        for (Synced* value : std::exchange(read, {})) value->Complete();
    };
    while (from.Good() && from.Left()) {
        const auto head = from.Raw<uint8_t>();
        if (head & CallBit) {
            const std::size_t index = head & ~CallBit;
            const auto number = from.Raw<uint8_t>();
            if (index >= _behaviours.size()) return false;
            NetworkBehaviour& component = *_behaviours[index];
            // Values that arrived before the call are completed first, so its handler finds the
            // state in which the server made the call.
            complete();
            Reader values(from.Take(from.Packed()));
            const auto calls = component.Calls();
            if (!from.Good() || number >= calls.size() || calls[number].way < Way::ToOwner) return false;
            Guarded(Owner().name, [&] { calls[number].run(component, nullptr, values); });
        } else {
            const std::size_t number = head == More ? More + from.Raw<uint8_t>() : head;
            if (number >= _values.size()) return false;
            _values[number]->ReadChange(from);
            if (std::find(read.begin(), read.end(), _values[number]) == read.end()) read.push_back(_values[number]);
        }
    }
    complete();
    return from.Good();
}

// If the object has no pulse, the result is a head that ReadNews refuses.
std::array<uint8_t, 2> NetworkObject::PulseNews(uint64_t value) const {
    // The two-byte form of a pulse, number and value, which ShowNews shortens to one byte.
    return {pulse ? pulse->_number : CallBit, static_cast<uint8_t>(value)};
}

void NetworkObject::StartOnNetwork() {
    // Set before the callbacks, because SendCall and Changed turn away an object that is not
    // spawned.
    _spawned = true;
    const bool server = GetWorld().IsServer();
    for (NetworkBehaviour* component : _behaviours) Guarded(Owner().name, [&] { component->OnStartNetwork(); });
    for (Synced* value : _values) value->Started();
    for (NetworkBehaviour* component : _behaviours)
        Guarded(Owner().name, [&] { server ? component->OnStartServer() : component->OnStartClient(); });
}

void NetworkObject::StopOnNetwork() {
    const bool server = GetWorld().IsServer();
    for (NetworkBehaviour* component : _behaviours)
        Guarded(Owner().name, [&] { server ? component->OnStopServer() : component->OnStopClient(); });
    // Cleared last, so that the stop callbacks still run on a spawned object.
    _spawned = false;
}

void NetworkObject::ObserversChanged() {
    for (NetworkBehaviour* component : _behaviours) Guarded(Owner().name, [&] { component->OnObserversChanged(); });
}

void NetworkObject::OnMoved() {
    if (_spawned && GetWorld().IsServer()) NetworkServer::Of(GetWorld()).HasMoved(*this);
}

void NetworkObject::FetchParts() const {
    if (_spawned && GetWorld().IsServer()) NetworkServer::Of(GetWorld())._views.FetchEntry(_entry);
}

void NetworkObject::OnDestroy() {
    // The server's table holds plain pointers, so a destroyed object must leave it, or Find would
    // return a dangling one.
    if (_spawned && GetWorld().IsServer()) NetworkServer::Of(GetWorld()).Despawn(Owner());
}

void WriteReference(Writer& to, Tracked* who) {
    const auto* component = dynamic_cast<NetworkBehaviour*>(who);
    // Null, something other than a NetworkBehaviour, and a component without an id are all written
    // as NoObjectId with index 0.
    const bool present = component && component->ObjectId() != NoObjectId;
    to.Signed(present ? component->ObjectId() : NoObjectId);
    if (present) to.Raw(static_cast<uint8_t>(component->IsSpawned()));
    to.Raw(static_cast<uint8_t>(present ? component->Index() : 0));
}

Tracked* ReadReference(Reader& from) {
    const auto id = static_cast<int>(from.Signed());
    // The spawned byte is there only for a real id. It is skipped, since the lookup below decides
    // whether the object is known here.
    if (id != NoObjectId) from.Raw<uint8_t>();
    const auto index = from.Raw<uint8_t>();
    World& world = World::Current();
    NetworkObject* object = world.IsServer() ? NetworkServer::Of(world).Find(id) : NetworkClient::Of(world).Find(id);
    return object && index < object->Behaviours().size() ? object->Behaviours()[index] : nullptr;
}
