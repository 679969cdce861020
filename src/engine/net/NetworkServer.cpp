#include "engine/net/NetworkServer.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"
#include <algorithm>

void NetworkServer::Start(std::unique_ptr<ServerTransport> transport) {
    transport_ = std::move(transport);
    starting_ = true;
}

void NetworkServer::Stop() {
    if (!transport_) return;
    const World::Use use(world_);
    SendViews();
    for (const auto& [link, connection] : connections_) transport_->Close(link);
    transport_->Flush();
    transport_.reset();
}

void NetworkServer::Frame(float seconds) {
    const World::Use use(world_);
    Receive();
    world_.Of<NetworkTime>().time = views_.Tick() * static_cast<double>(TickLength);
    world_.Ticks(seconds);
    world_.Step(seconds);
    Log::Deliver();
    SendViews();
    world_.Clean();
    gone_.clear();
}

void NetworkServer::Receive() {
    if (std::exchange(starting_, false)) OnStarted();
    if (!transport_) return;
    transport_->Receive([this](LinkEvent event, uint32_t link, Bytes bytes) {
        if (event == LinkEvent::Opened) return Open(link);
        const auto found = connections_.find(link);
        if (found == connections_.end() || (event != LinkEvent::Closed && !found->second->active_)) return;
        if (event == LinkEvent::Closed) Close(link);
        else if (event == LinkEvent::Reliable) ReadReliable(*found->second, bytes);
        else ReadInputs(*found->second, bytes);
    });
}

void NetworkServer::Open(uint32_t link) {
    auto& connection = connections_[link];
    connection.reset(new Connection(link, transport_->AddressOf(link)));
    connection->calls_ = static_cast<float>(mostCallsASecond);
    OnConnection(connection.get(), true);
}

void NetworkServer::Close(uint32_t link) {
    auto connection = std::move(connections_[link]);
    connections_.erase(link);
    connection->active_ = false;
    OnConnection(connection.get(), false);
    views_.Forget(*connection);
    for (NetworkObject* object : std::exchange(connection->objects_, {})) object->Owner().Destroy();
    gone_.push_back(std::move(connection));
}

void NetworkServer::Disconnect(Connection& connection) {
    if (std::exchange(connection.active_, false)) closing_.push_back(connection.link_);     // with the end of the frame
}

Connection* NetworkServer::FindConnection(uint32_t clientId) const {
    const auto found = connections_.find(clientId);
    return found == connections_.end() ? nullptr : found->second.get();
}

std::vector<Connection*> NetworkServer::Connections() const {
    std::vector<Connection*> all;
    for (const auto& [link, connection] : connections_) all.push_back(connection.get());
    std::ranges::sort(all, {}, &Connection::link_);
    return all;
}

void NetworkServer::Refuse(Connection& from, std::string_view why) {
    if (world_.Now() - refusedAt_ < 1) return;          // one line a second tells enough
    refusedAt_ = world_.Now();
    Log::Warning("Connection {} ({}) {}", from.link_, from.address_, why);
}

bool NetworkServer::TakeCall(Connection& from) {
    if (from.calls_ < 1) return Refuse(from, "makes too many calls; the rest is dropped."), false;
    --from.calls_;
    return true;
}

// The client's reliable payload: messages, and calls on objects that it sees.
void NetworkServer::ReadReliable(Connection& from, Bytes bytes) {
    Reader reader(bytes);
    while (reader.Good() && reader.Left() && from.active_) {
        const auto record = reader.Raw<Record>();
        if (record == Record::Message) {
            const auto key = reader.Raw<uint16_t>();
            const Bytes body = reader.Take(reader.Packed());
            if (!reader.Good() || !TakeCall(from)) continue;
            if (!from.authenticated_ && handlers_.NeedsAuthentication(key)) {
                Refuse(from, "sent a broadcast that needs authentication before it was authenticated and was disconnected.");
                return Disconnect(from);
            }
            handlers_.Run(key, body, from);
        } else if (record == Record::News) {
            NetworkObject* object = Find(static_cast<int>(reader.Packed()));
            const auto component = reader.Raw<uint8_t>(), number = reader.Raw<uint8_t>();
            Reader values(reader.Take(reader.Packed()));
            if (!reader.Good() || !object || !TakeCall(from)) continue;
            if (component >= object->behaviours_.size()) return Refuse(from, "calls an unknown component.");
            NetworkBehaviour& called = *object->behaviours_[component];
            const auto calls = called.Calls();
            const Way way = number < calls.size() ? calls[number].way : Way::ToAll;
            const bool open = way == Way::FromOwner ? object->OwnerLink() == &from
                            : way == Way::FromAnyone && std::ranges::find(object->observers_, &from) != object->observers_.end();
            if (!open) Refuse(from, fmt::format("makes call {} of {}, which it may not.", number, object->Owner().name));
            else if (!Guarded(object->Owner().name, [&] { if (!calls[number].run(called, &from, values)) Refuse(from, "makes a call with wrong bytes."); })) continue;
        } else {
            return Refuse(from, "sent an unknown record.");
        }
    }
}

void NetworkServer::ReadInputs(Connection& from, Bytes bytes) {
    Reader reader(bytes);
    if (const auto heard = reader.Raw<uint32_t>(); heard < views_.Tick()) from.heard_ = std::max(from.heard_, heard);
    NetworkObject* character = from.FirstObject();
    if (reader.Left() && character && character->mover) character->mover->ReadInputs(reader);
}

void NetworkServer::Spawn(Object& object, Connection* owner) {
    NetworkObject& network = *object.network;
    if (network.spawned_ || object.IsDestroyed()) return;
    if (nextId_ == NoObjectId) ++nextId_;
    network.id_ = nextId_++;
    network.template_ = Templates::KeyOf(object.name);
    if (owner && owner->active_) {
        network.owner_ = owner;
        owner->objects_.push_back(&network);
        owner->look_ = true;
    }
    spawned_[network.id_] = &network;
    views_.Add(network);
    network.StartOnNetwork();
}

void NetworkServer::Despawn(Object& object) {
    NetworkObject& network = *object.network;
    if (!network.spawned_) return;
    network.StopOnNetwork();
    Connection* owner = network.OwnerLink();
    views_.Remove(network);
    network.DropNews();
    if (owner) Release(*owner, network);
    spawned_.erase(network.id_);
}

void NetworkServer::Release(Connection& owner, NetworkObject& object) {
    const bool character = owner.FirstObject() == &object;
    std::erase(owner.objects_, &object);
    object.owner_ = nullptr;
    if (character) views_.Forget(owner);
}

void NetworkServer::RemoveOwnership(Object& object) {
    if (Connection* owner = object.network->OwnerLink()) Release(*owner, *object.network);
}

NetworkObject* NetworkServer::Find(int id) const {
    const auto found = spawned_.find(id);
    return found == spawned_.end() ? nullptr : found->second;
}

void NetworkServer::SendBytes(Connection& to, const std::vector<uint8_t>& message, bool requireAuthenticated) {
    if (requireAuthenticated && !to.authenticated_) return Log::Warning("A broadcast was not sent: the client is not authenticated.");
    Writer writer(to.before_);
    writer.Raw(Record::Message);
    writer.Raw(Bytes(message));
}

void NetworkServer::SendCall(Connection& to, NetworkBehaviour& component, int number, Bytes values) {
    std::vector<uint8_t> call;
    NetworkObject::WriteCall(call, component, number, values);
    Writer writer(to.after_);
    writer.Raw(Record::News);
    writer.Packed(static_cast<uint32_t>(component.ObjectId()));
    writer.Packed(call.size());
    writer.Raw(Bytes(call));
}

void NetworkServer::HasNews(NetworkObject& object) {
    if (!std::exchange(object.listed_, true)) news_.push_back(&object);
}

void NetworkServer::SendViews() {
    for (const Ref<NetworkObject>& moved : std::exchange(moved_, {}))
        if (NetworkObject* object = moved.Get(); object && object->spawned_) views_.Move(object->entry_, object->Position());
    for (const Ref<NetworkObject>& listed : news_) {
        NetworkObject* changed = listed.Get();
        if (!changed || !changed->spawned_) continue;
        changed->WriteChanges();
        if (!changed->news_.empty()) views_.Changed(changed->entry_);
    }
    views_.BeginFrame();
    const uint32_t tick = views_.Tick();
    std::vector<uint8_t> reliable, state;
    for (const auto& [link, connection] : connections_) {
        Connection& to = *connection;
        to.calls_ = std::min(static_cast<float>(mostCallsASecond) * 2, to.calls_ + static_cast<float>(mostCallsASecond) * TickLength);
        reliable.clear(), state.clear();
        Writer(reliable).Raw(tick);
        Writer(reliable).Raw(Bytes(to.before_));
        if (to.FirstObject()) views_.Write(to, reliable, state);
        Writer(reliable).Raw(Bytes(to.after_));
        to.before_.clear(), to.after_.clear();
        if (NetworkObject* character = to.FirstObject(); character && character->mover) character->mover->WriteAnswer(tick, state);
        if (reliable.size() > sizeof tick && !transport_->Send(link, Delivery::Reliable, reliable)) Disconnect(to);
        if (!state.empty()) transport_->Send(link, Delivery::Unreliable, state);
    }
    for (const uint32_t link : std::exchange(closing_, {})) transport_->Close(link);
    if (transport_) transport_->Flush();
    for (const Ref<NetworkObject>& listed : std::exchange(news_, {}))
        if (NetworkObject* changed = listed.Get()) changed->DropNews();
    views_.EndFrame();
}
