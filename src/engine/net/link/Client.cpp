#include "engine/net/link/Client.h"
#include "engine/base/Log.h"
#include "engine/net/link/Keys.h"
#include <algorithm>
#include <atomic>
#include <thread>

namespace {
constexpr uint64_t Patience = 5000;                             // until the link is open
constexpr uint64_t Silence = 2000;                              // then the client greets again, perhaps from a new address
constexpr std::size_t MostAddresses = 8;

std::string Listed(const LinkAddress& address) {
    std::string name = fmt::format("{}:{}", address.host, address.port);
    std::ranges::transform(name, name.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c == ' ' ? '_' : c; });
    return name;
}
}

void ForgetServer(const LinkAddress& address) { ForgetKey(address.known, Listed(address)); }

struct Client::Answers {
    std::vector<Address> all;
    std::atomic<bool> ready{false};
};

Client::Client(const LinkAddress& address)
    : Gate(Socket(AnyAddress(0)), 4), address_(address), server_(Listed(address)),
      echo_(uint64_t{randombytes_random()} << 32 | randombytes_random()), answers_(std::make_shared<Answers>()), host_(CreateHost(1)) {
    if (!address.known.empty()) known_ = KnownKey(address.known, server_);
    if (const auto number = ParseAddress(address.host, address.port)) {
        answers_->all = {*number};
        answers_->ready = true;
        return;
    }
    // The name service can take half a minute, and there is no way to stop it: the thread keeps what it writes to.
    std::thread([answers = answers_, host = address.host, port = address.port] {
        answers->all = Resolve(host, port);
        answers->ready = true;
    }).detach();
}

Client::~Client() {
    if (state_ != State::Open) return;
    Flush();
    const Open open(*this);
    enet_peer_disconnect_now(peer_, 0);
}

void Client::Receive(const Take& take) {
    if (state_ == State::Over) return;
    if (state_ == State::Resolving) TakeAddresses();
    if (state_ == State::Greeting) {
        for (uint32_t link; Datagram* datagram = inbox_.Next(socket_);) Unpack(*datagram, link);
        if (state_ == State::Greeting) Greet();
    }
    if (state_ == State::Opening && !peer_) {
        const ENetAddress server{0, 1};                         // the gate knows the real one
        peer_ = enet_host_connect(host_.get(), &server, 2, 0);
    }
    if (peer_) Service(take);
    if (state_ == State::Over || state_ == State::Open) return;
    if (state_ == State::Greeting && addresses_.empty()) return End(take, LinkEnd::UnknownName);
    const uint64_t waited = Milliseconds() - started_;
    if (waited < (otherKey_ ? 1000 : Patience)) return;
    End(take, otherKey_ ? LinkEnd::OtherKey : state_ == State::Resolving ? LinkEnd::UnknownName : LinkEnd::NoAnswer);
}

void Client::TakeAddresses() {
    if (!answers_->ready) return;
    addresses_ = std::move(answers_->all);
    if (socket_.OnlyIPv4()) std::erase_if(addresses_, [](const Address& each) { return !IsIPv4(each); });
    if (addresses_.size() > MostAddresses) addresses_.resize(MostAddresses);
    state_ = State::Greeting;
}

// All addresses of the name at once: the first that answers is taken, so a dead IPv6 costs no time.
void Client::Greet() {
    const uint64_t now = Milliseconds();
    if (now < greetAt_) return;
    greetAt_ = now + 200;
    Hello hello;
    hello.host = ticket_.socket;
    hello.echo = echo_;
    for (const Address& each : addresses_) socket_.Send(BytesOf(hello), {each, {}});
}

void Client::TakeWelcome(const Welcome& welcome, const Address& from) {
    if (known_ && welcome.lasting != *known_) {
        otherKey_ = true;                                       // perhaps only somebody on the way: the right one may still answer
        return;
    }
    if (state_ == State::Greeting) {
        const auto keys = Agree({keys_.secret, welcome.lasting}, {keys_.secret, welcome.passing}, {keys_.open, welcome.lasting, welcome.passing});
        if (!keys) return;
        lasting_ = welcome.lasting;
        passing_ = welcome.passing;
        out_ = Sealer(keys->toServer);
        in_ = Opener(keys->toClient);
        state_ = State::Opening;
    } else if (state_ == State::Opening || !Silent() || welcome.ticket.socket != ticket_.socket) {
        return;                                                 // late; another host would use the same keys again
    } else if (welcome.passing != passing_) {
        restarted_ = true;                                      // the server knows nothing of this link any more
        return;
    }
    ticket_ = welcome.ticket;
    to_ = from;
    answered_ = false;
}

bool Client::Silent() const { return Milliseconds() - heardAt_ > Silence; }

void Client::Service(const Take& take) {
    if (state_ == State::Open && Silent()) Greet();
    const Open open(*this);
    Tend(*peer_);
    ENetEvent event;
    for (int some = enet_host_service(host_.get(), &event, 0); some > 0; some = enet_host_check_events(host_.get(), &event)) {
        if (event.type == ENET_EVENT_TYPE_CONNECT) {
            state_ = State::Open;
            if (!known_ && !address_.known.empty()) RememberKey(address_.known, server_, lasting_);
            known_ = lasting_;
            take(LinkEvent::Opened, {});
        }
        if (event.type == ENET_EVENT_TYPE_RECEIVE) {
            const std::unique_ptr<ENetPacket, decltype(&enet_packet_destroy)> packet(event.packet, enet_packet_destroy);
            take(DeliveryOf(event) == Delivery::Reliable ? LinkEvent::Reliable : LinkEvent::Unreliable, {packet->data, packet->dataLength});
        }
        if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
            return End(take, state_ != State::Open ? LinkEnd::NoAnswer : Silent() ? LinkEnd::Lost : LinkEnd::Left);
        }
    }
    if (restarted_) End(take, LinkEnd::Lost);
}

void Client::End(const Take& take, LinkEnd why) {
    state_ = State::Over;
    peer_ = nullptr;
    take(LinkEvent::Closed, BytesOf(why));
}

bool Client::Send(Delivery delivery, Bytes bytes) {
    return state_ == State::Open && Queue(*peer_, delivery, PacketOf(delivery, bytes));
}

void Client::Flush() {
    if (!peer_) return;
    const Open open(*this);
    enet_host_flush(host_.get());
}

std::span<uint8_t> Client::Pack(uint32_t, std::span<uint8_t> plain, Path& path) {
    path.far = to_;
    const auto sealed = out_.Seal(plain);
    const auto with = [&](const auto& front) -> std::span<uint8_t> {
        uint8_t* start = sealed.data() - sizeof front;
        std::memcpy(start, &front, sizeof front);
        return {start, sizeof front + sealed.size()};
    };
    if (answered_) return with(Front{ticket_.socket, NameOf(keys_.open)});
    return with(Opening{{static_cast<uint8_t>(ticket_.socket | OpeningBit), ticket_.second, ticket_.proof}, keys_.open});
}

std::span<uint8_t> Client::Unpack(Datagram& datagram, uint32_t& link) {
    if (datagram.size == sizeof(Welcome)) {
        const auto welcome = *FrontOf<Welcome>(datagram.Text());
        const auto same = [&](const Address& each) { return SameMachine(each, datagram.path.far) && each.sin6_port == datagram.path.far.sin6_port; };
        if (welcome.echo == echo_) {
            if (std::ranges::any_of(addresses_, same)) TakeWelcome(welcome, datagram.path.far);
            return {};
        }
    }
    if (state_ == State::Greeting) return {};
    const auto plain = in_.Open(datagram.Text());
    if (!plain) return {};
    answered_ = true;
    heardAt_ = Milliseconds();
    link = 0;
    return *plain;
}

std::unique_ptr<ClientTransport> ConnectLink(const LinkAddress& address) {
    if (sodium_init() < 0) throw std::runtime_error("No encryption: the system gives no random bytes.");
    return std::make_unique<Client>(address);
}
