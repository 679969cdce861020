#include "engine/net/NetworkClient.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"
#include "engine/net/Views.h"
#include <algorithm>

namespace {
// Later places are counted on from this one, so a lie must not lie at the end of all numbers.
Spot ReadSpot(Reader& from) {
    constexpr int32_t Most = 1 << 30;
    const auto spot = from.Raw<Spot>();
    if (spot.x < -Most || spot.x > Most || spot.y < -Most || spot.y > Most) from.Spoil("A place lies beyond every map.");
    return spot;
}
}

void NetworkClient::Connect(std::unique_ptr<ClientTransport> transport) {
    Stop();
    transport_ = std::move(transport);
    end_.clear();
    SetState(ClientState::Starting);
}

void NetworkClient::Stop() {
    if (transport_) transport_->Flush();
    transport_.reset();
    SetState(ClientState::Stopped);
}

void NetworkClient::SetState(ClientState state) {
    if (std::exchange(state_, state) == state) return;
    heardAt_ = now_;
    if (state == ClientState::Stopped) Clear();
    OnState(state);
}

void NetworkClient::Clear() {
    for (const auto& [id, object] : std::exchange(spawned_, {})) {
        OnDespawning(object);
        object->StopOnNetwork();
        object->Owner().Destroy();
    }
    slots_.clear(), calls_.clear();
    heard_ = latest_ = 0, roundTrip_ = 0;
    ahead_ = -1e9;
}

void NetworkClient::Frame(float seconds) {
    const World::Use use(world_);
    now_ += seconds, sinceTick_ = std::min(sinceTick_ + seconds, 10 * TickLength);
    Receive();
    ahead_ -= 0.001 * seconds;                          // forgets a datagram that came unusually fast
    world_.Of<NetworkTime>().time = state_ == ClientState::Started && latest_ ? std::max(0.0, now_ + ahead_) : 0;
    std::vector<uint8_t> inputs;
    for (; sinceTick_ >= TickLength; sinceTick_ -= TickLength) {
        world_.Ticks(TickLength);
        inputs.clear();
        Writer to(inputs);
        to.Raw(heard_);
        if (character_ && character_->mover) character_->mover->WriteInputs(to);
    }
    world_.Step(seconds);
    Log::Deliver();
    if (transport_ && state_ == ClientState::Started) {
        if (!calls_.empty()) transport_->Send(Delivery::Reliable, calls_), calls_.clear();
        if (!inputs.empty()) transport_->Send(Delivery::Unreliable, inputs);
    }
    if (transport_) transport_->Flush();
    world_.Clean();
}

void NetworkClient::Receive() {
    if (!transport_) return;
    bool closed = false;
    transport_->Receive([&](LinkEvent event, Bytes bytes) {
        if (event == LinkEvent::Opened) SetState(ClientState::Started);
        else if (event == LinkEvent::Closed) closed = true, end_.assign(bytes.begin(), bytes.end());
        else if (event == LinkEvent::Reliable) ReadReliable(bytes);
        else ReadState(bytes);
    });
    if (!closed) return;
    transport_.reset();
    SetState(ClientState::Stopped);
}

void NetworkClient::SendCall(NetworkBehaviour& component, int number, Bytes values) {
    Writer to(calls_);
    to.Raw(Record::News);
    to.Packed(static_cast<uint32_t>(component.ObjectId()));
    to.Raw(component.Index());
    to.Raw(static_cast<uint8_t>(number));
    to.Packed(values.size());
    to.Raw(values);
}

NetworkObject* NetworkClient::Find(int id) const {
    const auto found = spawned_.find(id);
    return found == spawned_.end() ? nullptr : found->second;
}

void NetworkClient::HearTick(uint32_t tick) {
    latest_ = std::max(latest_, tick);
    heardAt_ = now_;
    ahead_ = std::max(ahead_, tick * static_cast<double>(TickLength) - now_);
}

void NetworkClient::ReadReliable(Bytes bytes) {
    Reader from(bytes);
    heard_ = from.Raw<uint32_t>();
    HearTick(heard_);
    while (from.Good() && from.Left()) {
        const auto record = from.Raw<Record>();
        if (record == Record::Message) {
            const auto key = from.Raw<uint16_t>();
            const Bytes body = from.Take(from.Packed());
            if (from.Good()) handlers_.Run(key, body);
            continue;
        }
        const auto id = static_cast<int>(from.Packed());
        if (record == Record::Appear) Appear(id, from);
        else if (record == Record::Gone) Gone(id);
        else if (record == Record::News) {
            Reader news(from.Take(from.Packed()));
            NetworkObject* object = Find(id);
            if (object && !object->ReadNews(news)) Log::Error("news of {} that cannot be read", object->Owner().name);
        } else if (record == Record::Rest) {
            const auto spot = ReadSpot(from);
            const auto seen = std::ranges::find_if(slots_, [&](const Seen& each) { return each.object && each.object->Id() == id; });
            if (from.Good() && seen != slots_.end()) Place(*seen, spot, heard_);
        } else {
            return Log::Error("an unknown record from the server");
        }
    }
}

void NetworkClient::Appear(int id, Reader& from) {
    const auto slot = from.Raw<uint16_t>();
    const bool owned = from.Raw<uint8_t>();
    const auto key = from.Raw<uint32_t>();
    const auto spot = ReadSpot(from);
    Reader values(from.Take(from.Packed()));
    if (!from.Good()) return;
    Object* object = Templates::Create(world_, key, PlaceOf(spot));
    if (!object || !object->network) return Log::Error("the server shows an object of an unknown template");
    NetworkObject& network = *object->network;
    network.id_ = id;
    network.ownedHere_ = owned;
    network.ReadState(values, owned);
    if (slot >= slots_.size()) slots_.resize(slot + 1u);
    slots_[slot] = {&network, spot, heard_};
    spawned_[id] = &network;
    if (owned && !character_) character_ = &network;
    network.StartOnNetwork();
    OnSpawned(&network);
}

void NetworkClient::Gone(int id) {
    const auto found = spawned_.find(id);
    if (found == spawned_.end()) return;
    NetworkObject& object = *found->second;
    OnDespawning(&object);
    object.StopOnNetwork();
    spawned_.erase(found);
    for (Seen& seen : slots_)
        if (seen.object.Get() == &object) seen = {};
    if (character_.Get() == &object) character_ = nullptr;
    object.Owner().Destroy();
}

void NetworkClient::Place(Seen& seen, Spot spot, uint32_t tick) {
    if (!seen.object || tick <= seen.since) return;     // not here yet, or late
    seen.spot = spot;
    seen.since = tick;
    NetworkObject& object = *seen.object;
    if (object.ownedHere_ && object.mover) return;      // its own wishes move it
    object.Owner().SetPosition(PlaceOf(spot));
    object.OnPlace(tick, PlaceOf(spot));
}

void NetworkClient::ReadState(Bytes bytes) {
    Reader from(bytes);
    const auto low = from.Raw<uint16_t>();
    const uint32_t tick = latest_ + static_cast<uint32_t>(static_cast<int16_t>(low - static_cast<uint16_t>(latest_)));
    const Bytes mask = from.Take(from.Raw<uint8_t>());
    if (!from.Good()) return;
    HearTick(tick);
    for (std::size_t slot = 0; slot < mask.size() * 8; ++slot) {
        if (!(mask[slot / 8] >> slot % 8 & 1)) continue;
        uint32_t place = 0;
        const Bytes raw = from.Take(PlaceSize);
        if (!from.Good()) return;
        std::memcpy(&place, raw.data(), PlaceSize);
        if (slot < slots_.size()) Place(slots_[slot], UnpackPlace(place, slots_[slot].spot), tick);
    }
    if (!from.Left() || !character_ || !character_->mover) return;
    const float took = static_cast<float>(character_->mover->ReadAnswer(from)) * TickLength + sinceTick_;
    roundTrip_ += 0.1f * (took - roundTrip_);
}
