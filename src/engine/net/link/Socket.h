#pragma once
#include "engine/base/Bytes.h"
#include "engine/net/link/Address.h"
#include <array>
#include <memory>
#include <sys/socket.h>

constexpr std::size_t LargestDatagram = 1232;  // bytes; every IPv6 route carries datagrams of this size whole

// Where a datagram comes from or goes to. A machine can have several addresses, and a firewall lets an answer pass only
// if it comes from the address that was asked: so `near`, our own address, is remembered too.
struct Path {
    Address far{};
    in6_addr near{};  // all zeros: the system chooses
};

// A UDP socket for IPv6 and IPv4, or for IPv4 alone where the kernel has no IPv6.
class Socket {
public:
    enum class Sharing { Alone, Port };
    explicit Socket(const Address& at, Sharing sharing = Sharing::Alone);  // throws std::system_error
    ~Socket();
    Socket(Socket&& other) noexcept;
    Socket& operator=(Socket&&) = delete;

    int Handle() const { return _handle; }
    bool OnlyIPv4() const { return _onlyIPv4; }
    uint16_t Port() const;
    void Send(Bytes datagram, const Path& path) const;  // a datagram that the system refuses is lost, like any other

private:
    int _handle;
    bool _onlyIPv4 = false;
};

// Opens several sockets on one port. The first byte of a datagram is the number of the socket that gets it.
std::vector<Socket> OpenPort(Address at, int sockets);

struct Datagram {
    Path path;
    std::size_t size;
    std::array<uint8_t, LargestDatagram> data;
    std::span<uint8_t> Text() { return {data.data(), size}; }
};

// Receives up to `many` datagrams with one system call.
class Inbox {
public:
    explicit Inbox(std::size_t many);
    ~Inbox();
    Datagram* Next(const Socket& socket);  // nullptr: nothing waits. The datagram is valid until the next call.

private:
    struct Slots;
    std::unique_ptr<Slots> _slots;
    std::size_t _at = 0, _count = 0;
};

// Gathers datagrams and sends up to 64 of them with one system call.
class Outbox {
public:
    static constexpr std::size_t Front = 64;  // bytes of room before the text, for keys and numbers
    static Outbox& OfThread();

    std::span<uint8_t> Room(const Socket& socket);  // room for the text of the next datagram
    // Queues a datagram that was built in that room, with what was written before and behind the text.
    void Add(std::span<uint8_t> datagram, const Path& path);
    void Flush();

private:
    Outbox();
    ~Outbox();
    struct Slots;
    std::unique_ptr<Slots> _slots;
    const Socket* _socket = nullptr;
    std::size_t _count = 0;
    friend std::default_delete<Outbox>;
};
