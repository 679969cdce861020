#pragma once
#include "engine/net/link/Gate.h"
#include "engine/net/link/Handshake.h"
#include "engine/net/link/Link.h"
#include <future>

// The client's end of a link, without a thread: it lives in Receive and Flush.
class Client : public ClientTransport, Gate {
public:
    explicit Client(const LinkAddress& address);
    ~Client() override;

    void Receive(const Take& take) override;
    bool Send(Delivery delivery, Bytes bytes) override;
    void Flush() override;
    int RoundTrip() const override { return peer_ ? static_cast<int>(peer_->roundTripTime) : 0; }

private:
    enum class State { Resolving, Greeting, Opening, Open, Over };
    struct Answers;                                             // of the name service

    std::span<uint8_t> Pack(uint32_t link, std::span<uint8_t> plain, Path& path) override;
    std::span<uint8_t> Unpack(Datagram& datagram, uint32_t& link) override;
    void TakeAddresses();
    void Greet();
    void TakeWelcome(const Welcome& welcome, const Address& from);
    bool Silent() const;
    void Service(const Take& take);
    void End(const Take& take, LinkEnd why);

    const LinkAddress address_;
    const std::string server_;                                  // as the list of known keys names it
    std::optional<Key> known_;
    const KeyPair keys_ = KeyPair::Random();
    const uint64_t echo_;
    const uint64_t started_ = Milliseconds();
    std::shared_ptr<Answers> answers_;
    std::vector<Address> addresses_;
    State state_ = State::Resolving;
    uint64_t greetAt_ = 0, heardAt_ = 0;                        // milliseconds
    bool answered_ = false, otherKey_ = false, restarted_ = false;
    Address to_{};
    Ticket ticket_;
    Key lasting_{}, passing_{};
    Sealer out_;
    Opener in_;
    HostPointer host_;
    ENetPeer* peer_ = nullptr;
};
