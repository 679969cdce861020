/*
 * Brings up and keeps one encrypted link to a server, driven by repeated calls of Receive. The
 * state goes from Resolving through Greeting, where plain Hello datagrams ask for a Welcome, to
 * Opening, once keys are agreed, and to Open when ENet has connected inside the sealed datagrams.
 * Pack and Unpack seal and open what ENet exchanges, and Unpack also picks out each Welcome. Over
 * is final: End reports the reason, and Receive does nothing from then on.
 */
#include "engine/net/link/Client.h"
#include "engine/base/Log.h"
#include "engine/net/link/Keys.h"
#include <algorithm>
#include <atomic>
#include <ctime>
#include <thread>
#include <utility>

namespace {
constexpr uint64_t Patience = 5000;  // milliseconds until an attempt to connect is given up
constexpr uint64_t Silence = 2000;   // after so many milliseconds without an answer the client greets again
constexpr int64_t Asleep = 20;       // seconds; after such a pause the server has dropped the link
constexpr std::size_t MostAddresses = 8;

// This clock goes on while a phone sleeps; the link's own clock stands still then.
int64_t Seconds() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return now.tv_sec;
}

// Spellings that differ only in ASCII case must find the same stored key: "Example.org" with port
// 7000 is listed as "example.org:7000".
std::string Listed(const LinkAddress& address) {
    std::string name = fmt::format("{}:{}", address.host, address.port);
    std::ranges::transform(name, name.begin(), [](char c) {
        return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c == ' ' ? '_' : c;
    });
    return name;
}
}

void ForgetServer(const LinkAddress& address) { ForgetKey(address.known, Listed(address)); }

// Shared by the client and the detached thread, so it outlives whichever ends first. The thread
// fills `all` before it sets `ready`; nobody may read `all` earlier.
struct Client::Answers {
    std::vector<Address> all;
    std::atomic<bool> ready{false};
};

Client::Client(const LinkAddress& address, const Address& from)
    : LinkGate(Socket(from), 4),
      _address(address),
      _server(Listed(address)),
      _echo(uint64_t{randombytes_random()} << 32 | randombytes_random()),
      _answers(std::make_shared<Answers>()),
      _host(CreateHost(1)) {
    if (!address.known.empty()) _known = KnownKey(address.known, _server);
    if (const auto number = ParseAddress(address.host, address.port)) {
        _answers->all = {*number};
        _answers->ready = true;
        return;
    }
    // The name service can take half a minute, and there is no way to stop it: the thread keeps what it writes to.
    std::thread([answers = _answers, host = address.host, port = address.port] {
        answers->all = Resolve(host, port);
        answers->ready = true;
    }).detach();
}

// Flush comes first because enet_peer_disconnect_now resets the peer, and with it whatever is
// still queued.
Client::~Client() {
    if (_state != State::Open) return;
    Flush();
    const Open open(*this);
    enet_peer_disconnect_now(_peer, 0);
}

void Client::Receive(const Take& take) {
    if (_state == State::Over) return;
    // Measures the pause since the previous call. With calls at second 100 and second 121 an open
    // link is lost, since 21 > 20.
    const int64_t before = std::exchange(_awakeAt, Seconds());
    if (_state == State::Open && _awakeAt - before > Asleep) return End(take, LinkEnd::Lost);
    if (_state == State::Resolving) TakeAddresses();
    if (_state == State::Greeting) {
        // There is no ENet peer yet, so the datagrams are read here directly. Unpack hands a
        // fitting Welcome to TakeWelcome, which may end the Greeting state.
        for (uint32_t link; Datagram* datagram = _inbox.Next(_socket);) Unpack(*datagram, link);
        if (_state == State::Greeting) Greet();
    }
    if (_state == State::Opening && !_peer) {
        const ENetAddress server{0, 1};  // a placeholder; the gate knows the real address
        _peer = enet_host_connect(_host.get(), &server, 2, 0);
    }
    if (_peer) Service(take);
    if (_state == State::Over || _state == State::Open) return;
    // Nothing was found, or only IPv6 addresses for a socket that can use IPv4 alone: waiting
    // would not help.
    if (_state == State::Greeting && _addresses.empty()) return End(take, LinkEnd::UnknownName);
    const uint64_t waited = Milliseconds() - _started;
    // The time counts from _started, not from the answer with the other key: if that comes after
    // 300 ms, the attempt ends at 1000 ms, not at 1300.
    if (waited < (_otherKey ? 1000 : Patience)) return;
    End(take, _otherKey ? LinkEnd::OtherKey : _state == State::Resolving ? LinkEnd::UnknownName : LinkEnd::NoAnswer);
}

void Client::TakeAddresses() {
    if (!_answers->ready) return;
    _addresses = std::move(_answers->all);
    // Filtered before the list is cut, so that unusable addresses do not take up the eight places.
    if (_socket.OnlyIPv4()) std::erase_if(_addresses, [](const Address& each) { return !IsIPv4(each); });
    if (_addresses.size() > MostAddresses) _addresses.resize(MostAddresses);
    _state = State::Greeting;
}

// Greets all addresses of the server's name at once. The first that answers is used, so an IPv6 route that does not
// work costs no time.
void Client::Greet() {
    // Receive and Service may call this in every frame; _greetAt limits it to one round in 200 ms.
    const uint64_t now = Milliseconds();
    if (now < _greetAt) return;
    _greetAt = now + 200;
    Hello hello;
    hello.host = _ticket.socket;
    hello.echo = _echo;
    for (const Address& each : _addresses) _socket.Send(BytesOf(hello), {each, {}});
}

// The first accepted answer settles the keys. A later one counts only while the link is silent: it
// renews ticket and address but keeps the keys, or shows by another passing key that the server
// was restarted.
void Client::TakeWelcome(const Welcome& welcome, const Address& from) {
    if (_known && welcome.lasting != *_known) {
        _otherKey = true;  // this answer may be forged on the way; the real server may still answer
        return;
    }
    if (_state == State::Greeting) {
        const auto keys = Agree({_keys.secret, welcome.lasting}, {_keys.secret, welcome.passing},
            {_keys.open, welcome.lasting, welcome.passing});
        if (!keys) return;
        _lasting = welcome.lasting;
        _passing = welcome.passing;
        _out = Sealer(keys->toServer);
        _in = Opener(keys->toClient);
        _state = State::Opening;
    } else if (_state == State::Opening || !Silent() || welcome.ticket.socket != _ticket.socket) {
        return;  // a late answer; a second host must not get the same keys
    } else if (welcome.passing != _passing) {
        _restarted = true;  // the server was restarted and no longer knows this link
        return;
    }
    _ticket = welcome.ticket;
    _to = from;
    // Makes Pack send the long opening form again, with the new ticket's proof, until a sealed
    // datagram from the server can be opened.
    _answered = false;
}

bool Client::Silent() const { return Milliseconds() - _heardAt > Silence; }

void Client::Service(const Take& take) {
    if (_state == State::Open && Silent()) Greet();
    const Open open(*this);
    Tend(*_peer);
    ENetEvent event;
    // The timeout 0 keeps this from blocking. Further events come from enet_host_check_events,
    // which only empties the queue and does not read the network again.
    for (int some = enet_host_service(_host.get(), &event, 0); some > 0;
         some = enet_host_check_events(_host.get(), &event)) {
        if (event.type == ENET_EVENT_TYPE_CONNECT) {
            _state = State::Open;
            // The key is stored only now, not when the Welcome came, so an attempt that never
            // connects leaves nothing behind.
            if (!_known && !_address.known.empty()) RememberKey(_address.known, _server, _lasting);
            _known = _lasting;
            take(LinkEvent::Opened, {});
        }
        if (event.type == ENET_EVENT_TYPE_RECEIVE) {
            const std::unique_ptr<ENetPacket, decltype(&enet_packet_destroy)> packet(event.packet, enet_packet_destroy);
            take(DeliveryOf(event) == Delivery::Reliable ? LinkEvent::Reliable : LinkEvent::Unreliable,
                {packet->data, packet->dataLength});
        }
        if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
            // ENet reports a timeout and a farewell by the same event. Recent sealed datagrams
            // mean that the server ended the link; silence means that it was lost.
            return End(take, _state != State::Open ? LinkEnd::NoAnswer : Silent() ? LinkEnd::Lost : LinkEnd::Left);
        }
    }
    // TakeWelcome cannot report the end itself, as it has no `take`. Events that are already
    // waiting are delivered first.
    if (_restarted) End(take, LinkEnd::Lost);
}

void Client::End(const Take& take, LinkEnd why) {
    // State and peer are cleared before the callback, so a Send or Flush from within it does
    // nothing.
    _state = State::Over;
    _peer = nullptr;
    take(LinkEvent::Closed, BytesOf(why));
}

bool Client::Send(Delivery delivery, Bytes bytes) {
    return _state == State::Open && Queue(*_peer, delivery, PacketOf(delivery, bytes));
}

void Client::Flush() {
    if (!_peer) return;
    const Open open(*this);
    enet_host_flush(_host.get());
}

std::span<uint8_t> Client::Pack(uint32_t, std::span<uint8_t> plain, Path& path) {
    path.far = _to;
    const auto sealed = _out.Seal(plain);
    const auto with = [&](const auto& front) -> std::span<uint8_t> {
        // The front is written into the memory just before the sealed bytes, which saves a copy.
        // The caller's buffer must leave room there for either front.
        uint8_t* start = sealed.data() - sizeof front;
        std::memcpy(start, &front, sizeof front);
        return {start, sizeof front + sealed.size()};
    };
    if (_answered) return with(Front{_ticket.socket, NameOf(_keys.open)});
    return with(
        Opening{{static_cast<uint8_t>(_ticket.socket | OpeningBit), _ticket.second, _ticket.proof}, _keys.open});
}

std::span<uint8_t> Client::Unpack(Datagram& datagram, uint32_t& link) {
    // The size alone does not prove a Welcome: a sealed datagram may be as long. If the echo
    // differs, it goes on to be opened like the others.
    if (datagram.size == sizeof(Welcome)) {
        const auto welcome = *FrontOf<Welcome>(datagram.Text());
        const auto same = [&](const Address& each) {
            return SameMachine(each, datagram.path.far) && each.sin6_port == datagram.path.far.sin6_port;
        };
        if (welcome.echo == _echo) {
            if (std::ranges::any_of(_addresses, same)) TakeWelcome(welcome, datagram.path.far);
            return {};
        }
    }
    if (_state == State::Greeting) return {};
    const auto plain = _in.Open(datagram.Text());
    if (!plain) return {};
    _answered = true;
    // Set only after decryption has succeeded, so stray datagrams cannot hide that the server is
    // silent.
    _heardAt = Milliseconds();
    link = 0;
    return *plain;
}

std::unique_ptr<ClientTransport> ConnectLink(const LinkAddress& address) {
    // Must come before the constructor, which draws random numbers. A repeated call returns 1, so
    // only negative results are failures.
    if (sodium_init() < 0) throw std::runtime_error("No encryption: the system gives no random bytes.");
    return std::make_unique<Client>(address);
}
