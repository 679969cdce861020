#pragma once
#include "engine/net/link/Gate.h"
#include "engine/net/link/Handshake.h"
#include "engine/net/link/Link.h"
#include <future>

// The client's end of a link. It has no thread: all work happens in Receive and Flush.
class Client : public ClientTransport, protected LinkGate {
public:
    // `from`: the address and port of this machine from which it speaks.
    explicit Client(const LinkAddress& address, const Address& from = AnyAddress(0));
    ~Client() override;

    void Receive(const Take& take) override;
    bool Send(Delivery delivery, Bytes bytes) override;
    void Flush() override;
    int RoundTrip() const override { return _peer ? static_cast<int>(_peer->roundTripTime) : 0; }

protected:
    enum class State { Resolving, Greeting, Opening, Open, Over };
    struct Answers;  // what the name service found; its thread may outlive the client

    std::span<uint8_t> Pack(uint32_t link, std::span<uint8_t> plain, Path& path) override;
    std::span<uint8_t> Unpack(Datagram& datagram, uint32_t& link) override;
    void TakeAddresses();
    void Greet();
    void TakeWelcome(const Welcome& welcome, const Address& from);
    bool Silent() const;
    void Service(const Take& take);
    void End(const Take& take, LinkEnd why);

    const LinkAddress _address;
    const std::string _server;  // the server's name in the list of known keys
    std::optional<Key> _known;
    const KeyPair _keys = KeyPair::Random();
    const uint64_t _echo;
    const uint64_t _started = Milliseconds();
    std::shared_ptr<Answers> _answers;
    std::vector<Address> _addresses;
    State _state = State::Resolving;
    uint64_t _greetAt = 0, _heardAt = 0;  // milliseconds
    int64_t _awakeAt = 0;
    bool _answered = false, _otherKey = false, _restarted = false;
    Address _to{};
    Ticket _ticket;
    Key _lasting{}, _passing{};
    Sealer _out;
    Opener _in;
    HostPointer _host;
    ENetPeer* _peer = nullptr;
};
