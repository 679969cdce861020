#pragma once
#include "engine/base/Bytes.h"
#include "engine/net/link/Address.h"
#include <array>
#include <memory>
#include <sys/socket.h>

constexpr std::size_t LargestDatagram = 1232;                   // passes every IPv6 path

// Where a datagram comes from or goes to. A machine can have many addresses, and a firewall on the way lets an answer
// pass only if it leaves from the one that was asked.
struct Path {
    Address far{};
    in6_addr near{};                                            // zeros: the system chooses
};

// A UDP socket for both families; for IPv4 alone where the kernel has no IPv6.
class Socket {
public:
    enum class Sharing { Alone, Port };
    explicit Socket(const Address& at, Sharing sharing = Sharing::Alone);           // throws std::system_error
    ~Socket();
    Socket(Socket&& other) noexcept;
    Socket& operator=(Socket&&) = delete;

    int Handle() const { return handle_; }
    bool OnlyIPv4() const { return onlyIPv4_; }
    uint16_t Port() const;
    void Send(Bytes datagram, const Path& path) const;          // one that the system refuses is lost like any other

private:
    int handle_;
    bool onlyIPv4_ = false;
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
    Datagram* Next(const Socket& socket);                       // none: nothing waits. Valid until the next call.

private:
    struct Slots;
    std::unique_ptr<Slots> slots_;
    std::size_t at_ = 0, count_ = 0;
};

// Datagrams on their way out: one system call for up to 64.
class Outbox {
public:
    static constexpr std::size_t Front = 64;                    // bytes of room before the text, for keys and numbers
    static Outbox& OfThread();

    std::span<uint8_t> Room(const Socket& socket);              // for the text of the next datagram
    void Add(std::span<uint8_t> datagram, const Path& path);    // lies around that text
    void Flush();

private:
    Outbox();
    ~Outbox();
    struct Slots;
    std::unique_ptr<Slots> slots_;
    const Socket* socket_ = nullptr;
    std::size_t count_ = 0;
    friend std::default_delete<Outbox>;
};
