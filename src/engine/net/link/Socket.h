#pragma once
#include "engine/base/Bytes.h"
#include "engine/net/link/Address.h"
#include <array>
#include <memory>
#include <sys/socket.h>

constexpr std::size_t LargestDatagram = 1232;  // passes every IPv6 path

// Where a datagram comes from or goes to. A machine can have many addresses, and a firewall on the way lets an answer
// pass only if it leaves from the one that was asked.
struct Path {
    Address far{};
    in6_addr near{};  // zeros: the system chooses
};

// A UDP socket for both families; for IPv4 alone where the kernel has no IPv6.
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
    void Send(Bytes datagram, const Path& path) const;  // one that the system refuses is lost like any other

private:
    int _handle;
    bool _onlyIPv4 = false;
};

// Several sockets on one port; the first byte of a datagram is the number of the one that gets it.
std::vector<Socket> OpenPort(Address at, int sockets);

struct Datagram {
    Path path;
    std::size_t size;
    std::array<uint8_t, LargestDatagram> data;
    std::span<uint8_t> Text() { return {data.data(), size}; }
};

// Takes up to "many" datagrams with one system call.
class Inbox {
public:
    explicit Inbox(std::size_t many);
    ~Inbox();
    Datagram* Next(const Socket& socket);  // none: nothing waits. Valid until the next call.

private:
    struct Slots;
    std::unique_ptr<Slots> _slots;
    std::size_t _at = 0, _count = 0;
};

// Datagrams on their way out: one system call for up to 64.
class Outbox {
public:
    static constexpr std::size_t Front = 64;  // bytes of room before the text, for keys and numbers
    static Outbox& OfThread();

    std::span<uint8_t> Room(const Socket& socket);            // for the text of the next datagram
    void Add(std::span<uint8_t> datagram, const Path& path);  // lies around that text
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
