#include "engine/net/link/Host.h"
#include "engine/base/Log.h"
#include <chrono>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

using namespace std::chrono_literals;

namespace {
// A link that closed, or was never completed, keeps its place for this many milliseconds: longer than its ticket is
// good, because a repeated opening must not bring its keys back to life; and longer than ENet remembers an unfinished
// connection.
constexpr uint64_t Rest = 15'000;
constexpr uint64_t Pause = 2;  // milliseconds between two rounds of ENet, because each looks at all links
// Milliseconds in which a closing link can still confirm what was sent before; or the end alone, if nothing was.
constexpr uint64_t Goodbye = 10'000, ShortGoodbye = 1000;

// How many bytes a client may send at once, and each second after that: far more than a player's client does, far less
// than would disturb the other players. Each payload is charged 64 bytes extra.
constexpr Budget Input{512 << 10, 64 << 10};
constexpr std::size_t LargestInput = 256 << 10, MostUnread = 512 << 10;
constexpr std::size_t MostWaiting = 8 << 20;  // reliable bytes that one client has not confirmed yet

// Commands of the network library. A player's client sends some 60 a second, and at once as many confirmations as the
// largest payload has datagrams.
constexpr Budget Commands{5000, 2000};
constexpr int16_t MostAhead = 512;  // reliable commands that one datagram may overtake
// Who does not confirm a command gets it again, ever more slowly, up to so many times: that takes 20 seconds or more.
constexpr int MostSent = 50;
constexpr int MostUnconfirmed = 2000;  // reliable payloads

// Whether ENet can take the command without harm. It keeps what cannot be handed over yet in a list without a limit,
// and searches that list for each further command.
bool Harmless(const ENetProtocol& command, std::size_t length, const ENetPeer* peer) {
    const auto channel = command.header.channelID;
    const int present =
        peer && channel < peer->channelCount ? peer->channels[channel].incomingReliableSequenceNumber : 0;
    const auto ahead = [&](enet_uint16 number) { return static_cast<int16_t>(ntohs(number) - present); };
    // ENet reserves one bit for each fragment that a payload is said to have, and a payload of one byte could claim a
    // million.
    const auto isModest = [&] {
        return ntohl(command.sendFragment.fragmentCount) <= ntohl(command.sendFragment.totalLength) / 256 + 1;
    };
    switch (command.header.command & ENET_PROTOCOL_COMMAND_MASK) {
    case ENET_PROTOCOL_COMMAND_SEND_RELIABLE:
        return length && ahead(command.header.reliableSequenceNumber) <= MostAhead;
    case ENET_PROTOCOL_COMMAND_SEND_FRAGMENT:
        return length && isModest() && ahead(command.header.reliableSequenceNumber) <= MostAhead &&
               ahead(command.sendFragment.startSequenceNumber) <= MostAhead;
    // An unreliable payload names the last reliable one before it on its channel, and ENet lets it wait for that. Ours
    // are on different channels, so only a liar's has to wait.
    case ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE: return length && !ahead(command.header.reliableSequenceNumber);
    case ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE_FRAGMENT:
        return length && isModest() && !ahead(command.header.reliableSequenceNumber);
    case ENET_PROTOCOL_COMMAND_SEND_UNSEQUENCED: return false;  // no client of ours sends any
    default: return true;
    }
}

std::size_t PayloadOf(const ENetProtocol& command) {
    switch (command.header.command & ENET_PROTOCOL_COMMAND_MASK) {
    case ENET_PROTOCOL_COMMAND_SEND_RELIABLE: return ntohs(command.sendReliable.dataLength);
    case ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE: return ntohs(command.sendUnreliable.dataLength);
    case ENET_PROTOCOL_COMMAND_SEND_UNSEQUENCED: return ntohs(command.sendUnsequenced.dataLength);
    case ENET_PROTOCOL_COMMAND_SEND_FRAGMENT:
    case ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE_FRAGMENT: return ntohs(command.sendFragment.dataLength);
    default: return 0;
    }
}

struct Sifted {
    std::span<uint8_t> plain;  // empty: nothing is left
    int commands = 0;
};
// Removes the harmful commands from a datagram of ENet's, and counts all that it held.
Sifted Sift(std::span<uint8_t> plain, const ENetPeer* peer) {
    const auto flags = FrontOf<enet_uint16>(plain);
    if (!flags || ntohs(*flags) & ENET_PROTOCOL_HEADER_FLAG_COMPRESSED) return {};
    const std::size_t front =
        ntohs(*flags) & ENET_PROTOCOL_HEADER_FLAG_SENT_TIME ? sizeof(ENetProtocolHeader) : sizeof(enet_uint16);
    std::size_t kept = front;
    int commands = 0;
    for (std::size_t at = front; at < plain.size(); ++commands) {
        const std::size_t head = enet_protocol_command_size(plain[at]);
        if (head == 0 || head > plain.size() - at) break;  // ENet stops reading here too
        ENetProtocol command{};
        std::memcpy(static_cast<void*>(&command), &plain[at], head);
        const std::size_t payload = PayloadOf(command);
        if (payload > plain.size() - at - head) break;
        if (Harmless(command, payload, peer)) {
            if (kept < at) std::memmove(&plain[kept], &plain[at], head + payload);
            kept += head + payload;
        }
        at += head + payload;
    }
    return {kept > front ? plain.first(kept) : std::span<uint8_t>{}, commands};
}
}

Host::Host(Socket socket, const Identity& identity, uint32_t number)
    : LinkGate(std::move(socket), 64),
      _identity(identity),
      _host(CreateHost(Peers)),
      _wake(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {
    static_assert(4 * Peers < 1 << PlaceBits);
    for (uint32_t place = 1; place < _links.size(); ++place) {            // without 0, no link ever has the number 0
        _links[place].number = ~(Use - 1) | number << PlaceBits | place;  // so that its first use begins anew
        _free.push_back(place);
    }
    _host->maximumWaitingData = MostUnread;
    _host->duplicatePeers = 1;  // ENet allows one connection for each link, whatever its client asks for
    _thread = std::jthread([this](std::stop_token stop) { Run(stop); });
}

Host::~Host() {
    toLinks.Publish();
    _thread.request_stop();
    eventfd_write(_wake, 1);
    _thread.join();
    _host->peerCount = Peers;
    _host.reset();
    close(_wake);
}

void Host::Send() {
    if (toLinks.Publish()) eventfd_write(_wake, 1);
}

std::span<uint8_t> Host::Pack(uint32_t link, std::span<uint8_t> plain, Path& path) {
    Link& to = _links[PlaceOf(link)];
    path = to.path;
    return to.out.Seal(plain);
}

std::span<uint8_t> Host::Unpack(Datagram& datagram, uint32_t& link) {
    const auto front = FrontOf<Front>(datagram.Text());
    if (!front) return {};
    if (front->socket & OpeningBit) return Accept(datagram, link);
    const uint64_t name = front->name;
    const auto known = _names.find(name);
    if (known == _names.end()) return {};
    link = _links[known->second].number;
    return OpenWith(_links[known->second], datagram.Text().subspan(sizeof(Front)), datagram.path, false);
}

std::span<uint8_t> Host::Accept(Datagram& datagram, uint32_t& link) {
    const auto opening = FrontOf<Opening>(datagram.Text());
    if (!opening) return {};
    const auto sealed = datagram.Text().subspan(sizeof(Opening));
    const Address& from = datagram.path.far;
    const bool proven = _identity.Proven(opening->ticket, from);
    const uint64_t name = NameOf(opening->client);
    if (const auto known = _names.find(name); known != _names.end()) {
        link = _links[known->second].number;
        return OpenWith(_links[known->second], sealed, datagram.path, proven);
    }
    if (!proven || _free.empty() || !_guests.MayOpen(from, _now)) return {};
    const KeyPair &lasting = _identity.lasting, &passing = _identity.passing;
    const auto keys = Agree({lasting.secret, opening->client}, {passing.secret, opening->client},
        {opening->client, lasting.open, passing.open});
    if (!keys) return {};
    const uint32_t place = _free.front();
    Link fresh;
    fresh.number = _links[place].number + Use;
    fresh.out = Sealer(keys->toClient);
    fresh.in = Opener(keys->toServer);
    fresh.path = datagram.path;
    fresh.name = name;
    fresh.group = Guests::GroupOf(from);
    fresh.freeAt = _now + Rest;
    const auto plain = OpenWith(fresh, sealed, datagram.path, true);
    if (plain.empty()) return {};
    _free.pop_front();
    _links[place] = fresh;
    _names.emplace(name, place);
    link = fresh.number;
    return plain;
}

// When a client's address changes, the answers follow it: to a new port at once, to another machine only with a ticket.
// So nobody can have them sent to a machine that did not ask.
std::span<uint8_t> Host::OpenWith(Link& link, std::span<uint8_t> sealed, const Path& path, bool proven) {
    if (link.over || link.fault) return {};
    const auto plain = link.in.Open(sealed);
    if (!plain) return {};
    const bool same = SameMachine(link.path.far, path.far);
    if (link.in.Newest() && (proven || same)) {
        link.path = path;
        if (!same && link.peer) {
            const std::string address = TextOf(path.far);
            Deliver(link, Note::Moved, {reinterpret_cast<const uint8_t*>(address.data()), address.size()});
        }
    }
    const auto [harmless, commands] = Sift(*plain, link.peer);
    if (!link.commands.Take(Commands, std::max(commands, 1), _now)) link.fault = "sends too many commands";
    return link.fault ? std::span<uint8_t>{} : harmless;
}

void Host::Run(std::stop_token stop) {
    _stop = stop;
    uint64_t nextSweep = 0, nextTending = 0;
    while (!stop.stop_requested()) {
        Wait();
        _served = _now = Milliseconds();
        const Open open(*this);
        if (_now >= nextTending) {
            TendAll();
            nextTending = _now + 10;
        }
        SendQueued();
        Receive();
        if (_now >= nextSweep) {
            Sweep();
            nextSweep = _now + 1000;
        }
    }
    Farewell();
}

// The main loop wakes the thread at once; clients' datagrams are gathered and read every 2 ms. Without links the thread
// sleeps.
void Host::Wait() {
    pollfd woken[]{{_wake, POLLIN, 0}, {_socket.Handle(), POLLIN, 0}};
    poll(woken, 2, _host->connectedPeers || !_names.empty() ? 10 : 1000);
    if (const uint64_t since = Milliseconds() - _served; !woken[0].revents && since < Pause)
        poll(woken, 1, static_cast<int>(Pause - since));
    eventfd_t count;
    eventfd_read(_wake, &count);
}

void Host::TendAll() {
    std::size_t used = 0;
    for (std::size_t i = 0; i < _host->peerCount; ++i) {
        if (_host->peers[i].state == ENET_PEER_STATE_DISCONNECTED) continue;
        used = i + 1;
        Link& link = _links[PlaceOf(_host->peers[i].address.host)];
        if (Tend(_host->peers[i]) > MostSent && link.peer == &_host->peers[i])
            Cut(link, "does not confirm what it is sent");
    }
    // In each round ENet looks at the first `peerCount` peers, and a new link takes the first free one. With few
    // players there is no need to look at all 4,095.
    _host->peerCount = std::min(Peers, used + 256);
}

void Host::SendQueued() {
    toLinks.Read([this](Note note, Bytes bytes) {
        Link& link = _links[PlaceOf(note.link)];
        if (!link.peer || link.number != note.link) return;
        if (note.kind == Note::Closed) {
            link.cutAt = _now + (link.unconfirmed ? Goodbye : ShortGoodbye);
            return enet_peer_disconnect_later(link.peer, 0);
        }
        SendTo(link, note.kind == Note::Reliable ? Delivery::Reliable : Delivery::Unreliable, bytes);
    });
}

void Host::SendTo(Link& link, Delivery delivery, Bytes bytes) {
    ENetPacket* packet = PacketOf(delivery, bytes);
    if (delivery == Delivery::Reliable) {
        link.waiting += bytes.size();
        ++link.unconfirmed;
        packet->userData = &link;
        packet->freeCallback = [](ENetPacket* done) {
            Link& to = *static_cast<Link*>(done->userData);
            to.waiting -= done->dataLength;
            --to.unconfirmed;
        };
    }
    Queue(*link.peer, delivery, packet);
    if (link.waiting > MostWaiting || link.unconfirmed > MostUnconfirmed) Cut(link, "does not take what it is sent");
}

// A round of ENet is expensive, so it should read many datagrams. It stops after 256 of them, and earlier when a link
// opens or closes: in both cases more may wait, and another round follows.
void Host::Receive() {
    _host->maximumPacketSize = LargestInput;
    for (bool more = true; more;) {
        const uint32_t before = _host->totalReceivedPackets;
        ENetEvent event;
        int some = enet_host_service(_host.get(), &event, 0);
        more = _host->totalReceivedPackets - before >= 256 || (some > 0 && event.type != ENET_EVENT_TYPE_RECEIVE) ||
               Holds();
        for (; some > 0; some = enet_host_check_events(_host.get(), &event)) Take(event);
    }
    _host->maximumPacketSize = LargestPayload;
    fromLinks.Publish();
}

void Host::Take(const ENetEvent& event) {
    Link& link = _links[PlaceOf(event.peer->address.host)];
    switch (event.type) {
    case ENET_EVENT_TYPE_CONNECT: {
        if (link.freeAt == Never || link.over) return enet_peer_disconnect_now(event.peer, 0);
        event.peer->mtu = LargestPlain;  // the client may have asked for more than a datagram holds
        link.peer = event.peer;
        link.freeAt = Never;
        _guests.Came(link.group);
        ++load;
        const std::string address = TextOf(link.path.far);
        return Deliver(link, Note::Opened, {reinterpret_cast<const uint8_t*>(address.data()), address.size()});
    }
    case ENET_EVENT_TYPE_DISCONNECT:
        if (link.peer == event.peer) Ended(link);
        return;
    case ENET_EVENT_TYPE_RECEIVE:
        TakePayload(link, DeliveryOf(event), {event.packet->data, event.packet->dataLength});
        return enet_packet_destroy(event.packet);
    case ENET_EVENT_TYPE_NONE: return;
    }
}

void Host::TakePayload(Link& link, Delivery delivery, Bytes bytes) {
    if (!link.peer) return;
    if (!link.input.Take(Input, static_cast<double>(bytes.size() + 64), _now)) {
        // a missing reliable payload would be worse than an end
        if (delivery == Delivery::Reliable) Cut(link, "sends too much");
        return;
    }
    Deliver(link, delivery == Delivery::Reliable ? Note::Reliable : Note::Unreliable, bytes);
}

void Host::Cut(Link& link, const char* why) {
    if (_now >= _quietUntil)
        Log::Warning("The link {} from {} {} and is closed.", link.number, TextOf(link.path.far), why);
    _quietUntil = _now + 1000;
    enet_peer_disconnect_now(link.peer, 0);
    Ended(link);
}

void Host::Ended(Link& link) {
    link.peer = nullptr;
    link.over = true;
    link.cutAt = Never;
    link.freeAt = _now + Rest;
    _guests.Left(link.group);
    --load;
    Deliver(link, Note::Closed);
}

void Host::Deliver(const Link& link, Note::Kind kind, Bytes bytes) {
    while (!_ending && !fromLinks.Write(link.number, kind, bytes)) {
        if (kind == Note::Unreliable) return;
        fromLinks.Publish();
        _ending = _stop.stop_requested();
        std::this_thread::sleep_for(1ms);  // the main loop is stuck; datagrams wait in the socket or are lost
    }
}

void Host::Sweep() {
    for (uint32_t place = 0; place < _links.size(); ++place) {
        Link& link = _links[place];
        if (link.cutAt <= _now) Cut(link, "does not take its last words");
        if (link.peer && link.fault) Cut(link, link.fault);
        if (link.freeAt == 0 || link.freeAt > _now) continue;
        link.freeAt = 0;
        _names.erase(link.name);
        _free.push_back(place);
    }
    _guests.Forget(_now);
}

void Host::Farewell() {
    _ending = true;
    const Open open(*this);
    SendQueued();
    for (Link& link : _links)
        if (link.peer) enet_peer_disconnect_later(link.peer, 0);
    for (const uint64_t end = Milliseconds() + 500; _host->connectedPeers && Milliseconds() < end;
         std::this_thread::sleep_for(1ms)) {
        Receive();
        Outbox::OfThread().Flush();
    }
    for (Link& link : _links)
        if (link.peer) enet_peer_disconnect_now(link.peer, 0);
}
