/*
 * Sends and receives UDP datagrams, singly or in batches, and shows callers addresses in IPv6 form
 * even where the kernel has only IPv4. ToSystem converts an address just before a system call, and
 * FromSystem turns a received one back. For receiving, Inbox::Next fills its slots with what waits
 * and then hands them out one by one. For sending, the order is Room, Add and at last Flush, and a
 * batch belongs to a single socket.
 */
#include "engine/net/link/Socket.h"
#include <cerrno>
#include <linux/filter.h>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace {
void Check(int result, const char* what) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), what);
}

// Turns an address in place into the form that the system wants for this socket, and back.
socklen_t ToSystem(Address& address, bool onlyIPv4) {
    if (!onlyIPv4) return sizeof address;
    sockaddr_in old{};
    old.sin_family = AF_INET;
    old.sin_port = address.sin6_port;
    std::memcpy(&old.sin_addr, &address.sin6_addr.s6_addr[12], sizeof old.sin_addr);
    std::memcpy(static_cast<void*>(&address), &old, sizeof old);
    return sizeof old;
}
void FromSystem(Address& address) {
    // The family lies at the same place in both kinds of address, so it can be read before the
    // kind is known.
    if (address.sin6_family != AF_INET) return;
    sockaddr_in old;
    std::memcpy(&old, &address, sizeof old);
    address = AnyAddress(ntohs(old.sin_port));
    // The prefix ::ffff: marks a mapped IPv4 address. A socket for both families reports IPv4
    // peers in this form too, so paths look alike on both kinds of socket.
    address.sin6_addr.s6_addr[10] = address.sin6_addr.s6_addr[11] = 0xff;
    std::memcpy(&address.sin6_addr.s6_addr[12], &old.sin_addr, sizeof old.sin_addr);
}

// An array of bytes has no alignment of its own, but the CMSG macros treat its start as a cmsghdr.
struct alignas(cmsghdr) Control {
    std::array<uint8_t, CMSG_SPACE(sizeof(in6_pktinfo))> raw;
};

// The message only points at `control`, which must therefore stay in place until the message is
// sent.
void SetNear(msghdr& message, Control& control, const in6_addr& near, bool onlyIPv4) {
    if (onlyIPv4 || IN6_IS_ADDR_UNSPECIFIED(&near)) return;
    message.msg_control = control.raw.data();
    message.msg_controllen = control.raw.size();
    cmsghdr* head = CMSG_FIRSTHDR(&message);
    head->cmsg_len = CMSG_LEN(sizeof(in6_pktinfo));
    head->cmsg_level = IPPROTO_IPV6;
    head->cmsg_type = IPV6_PKTINFO;
    // Interface 0 leaves the choice of the interface to the system; only our address is fixed.
    const in6_pktinfo from{near, 0};
    std::memcpy(CMSG_DATA(head), &from, sizeof from);
}

in6_addr NearOf(msghdr& message) {
    for (cmsghdr* head = CMSG_FIRSTHDR(&message); head; head = CMSG_NXTHDR(&message, head)) {
        if (head->cmsg_level != IPPROTO_IPV6 || head->cmsg_type != IPV6_PKTINFO) continue;
        in6_pktinfo at;
        std::memcpy(&at, CMSG_DATA(head), sizeof at);
        return at.ipi6_addr;
    }
    // Without packet info, as on a socket bound to one address, zeros let the system choose our
    // address for the answer.
    return {};
}
}

Socket::Socket(const Address& at, Sharing sharing)
    : _handle(::socket(AF_INET6, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0)) {
    // Only a missing address family leads to IPv4. Other errors, such as too many open files,
    // reach Check with errno untouched.
    if (_handle < 0 && errno == EAFNOSUPPORT) {
        _handle = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
        _onlyIPv4 = true;
    }
    Check(_handle, "no socket");
    // The destructor does not run when a constructor throws, so the handle must be closed here.
    try {
        const int no = 0, yes = 1, large = 8 << 20;
        // This must come before bind. Switching V6ONLY off lets IPv4 peers reach the IPv6 socket
        // whatever the system's default is.
        if (!_onlyIPv4)
            Check(
                setsockopt(_handle, IPPROTO_IPV6, IPV6_V6ONLY, &no, sizeof no), "no socket for both address families");
        if (sharing == Sharing::Port) {
            Check(setsockopt(_handle, SOL_SOCKET, SO_REUSEPORT, &yes, sizeof yes), "the port cannot be shared");
            // ENet's usual buffer of 256 KB holds only 300 small datagrams. With the rights of root the size may go
            // beyond the system's limit (FORCE).
            if (setsockopt(_handle, SOL_SOCKET, SO_RCVBUFFORCE, &large, sizeof large))
                setsockopt(_handle, SOL_SOCKET, SO_RCVBUF, &large, sizeof large);
            if (setsockopt(_handle, SOL_SOCKET, SO_SNDBUFFORCE, &large, sizeof large))
                setsockopt(_handle, SOL_SOCKET, SO_SNDBUF, &large, sizeof large);
            // Only a socket bound to all addresses has to learn which one was asked. If the option
            // is refused, `near` stays zero and the system chooses.
            if (!_onlyIPv4 && IN6_IS_ADDR_UNSPECIFIED(&at.sin6_addr))
                setsockopt(_handle, IPPROTO_IPV6, IPV6_RECVPKTINFO, &yes, sizeof yes);
        }
        Address system = at;
        const socklen_t length = ToSystem(system, _onlyIPv4);
        Check(bind(_handle, reinterpret_cast<const sockaddr*>(&system), length), "the address cannot be used");
    } catch (...) {
        close(_handle);
        throw;
    }
}

Socket::~Socket() {
    if (_handle >= 0) close(_handle);
}

// The handle -1 tells the destructor of the moved socket to close nothing.
Socket::Socket(Socket&& other) noexcept : _handle(std::exchange(other._handle, -1)), _onlyIPv4(other._onlyIPv4) {}

uint16_t Socket::Port() const {
    Address address{};
    socklen_t length = sizeof address;
    Check(getsockname(_handle, reinterpret_cast<sockaddr*>(&address), &length), "no port");
    return ntohs(address.sin6_port);  // the port lies at the same place in both kinds of address
}

void Socket::Send(Bytes datagram, const Path& path) const {
    Address to = path.far;
    // An iovec has no const form; sendmsg only reads these bytes.
    iovec part{const_cast<uint8_t*>(datagram.data()), datagram.size()};
    msghdr message{&to, ToSystem(to, _onlyIPv4), &part, 1, nullptr, 0, 0};
    Control control;
    SetNear(message, control, path.near, _onlyIPv4);
    sendmsg(_handle, &message, MSG_DONTWAIT | MSG_NOSIGNAL);
}

// The short-lived socket also turns port 0 into a real number, so that all the sockets bind to the
// same port. It is closed before they open. At least one socket must be asked for, since the
// filter is attached to the first.
std::vector<Socket> OpenPort(Address at, int sockets) {
    // A socket that does not share is opened for a moment: this fails if another server already uses the port.
    at.sin6_port = htons(Socket(at).Port());
    std::vector<Socket> all;
    // The system numbers the sockets of a shared port in the order in which they are bound, so
    // index i here is the number that the filter returns.
    for (int i = 0; i < sockets; ++i) all.emplace_back(at, Socket::Sharing::Port);
    // Loads the first byte of the datagram, keeps its low seven bits and returns them as the
    // socket's number: 0x03 and 0x83 both go to socket 3. For a number without a socket the system
    // chooses one by its usual hash.
    sock_filter code[] = {
        {BPF_LD | BPF_B | BPF_ABS, 0, 0, 0},
        {BPF_ALU | BPF_AND | BPF_K, 0, 0, 0x7f},
        {BPF_RET | BPF_A, 0, 0, 0},
    };
    const sock_fprog program{3, code};
    Check(setsockopt(all[0].Handle(), SOL_SOCKET, SO_ATTACH_REUSEPORT_CBPF, &program, sizeof program),
        "the port cannot be divided");
    return all;
}

// Message i points into slot i, so the vectors must keep their size once a batch is set up.
struct Inbox::Slots {
    struct Slot {
        Datagram datagram;
        iovec part;
        Control control;
    };
    std::vector<Slot> slots;
    std::vector<mmsghdr> messages;
};

Inbox::Inbox(std::size_t many) : _slots(new Slots{std::vector<Slots::Slot>(many), std::vector<mmsghdr>(many)}) {}
Inbox::~Inbox() = default;

Datagram* Inbox::Next(const Socket& socket) {
    if (_at == _count) {
        // The system overwrites the lengths of address and control data with what it received, so
        // each batch needs them at full size again.
        for (std::size_t i = 0; i < _slots->slots.size(); ++i) {
            auto& [datagram, part, control] = _slots->slots[i];
            part = {datagram.data.data(), datagram.data.size()};
            _slots->messages[i].msg_hdr = {
                &datagram.path.far, sizeof datagram.path.far, &part, 1, control.raw.data(), control.raw.size(), 0};
        }
        const int came =
            recvmmsg(socket.Handle(), _slots->messages.data(), _slots->messages.size(), MSG_DONTWAIT, nullptr);
        _at = 0;
        // A result of -1 means that nothing waits or that the call failed; both count as an empty
        // batch.
        _count = came > 0 ? came : 0;
        if (!_count) return nullptr;
    }
    // A datagram that was cut off still takes its turn, with size 0, because nullptr would tell
    // the caller that nothing waits.
    mmsghdr& message = _slots->messages[_at];
    Datagram& datagram = _slots->slots[_at++].datagram;
    // longer than any datagram of ours: dropped
    datagram.size = message.msg_hdr.msg_flags & MSG_TRUNC ? 0 : message.msg_len;
    datagram.path.near = NearOf(message.msg_hdr);
    FromSystem(datagram.path.far);
    return &datagram;
}

// Each message points at the address, part and control data of its slot, which stay in place on
// the heap until Flush.
struct Outbox::Slots {
    struct Slot {
        Address to;
        iovec part;
        Control control;
        std::array<uint8_t, Front + LargestDatagram> data;
    };
    std::array<Slot, 64> slots;
    std::array<mmsghdr, 64> messages;
};

Outbox::Outbox() : _slots(new Slots) {}
Outbox::~Outbox() = default;

Outbox& Outbox::OfThread() {
    thread_local const std::unique_ptr<Outbox> outbox(new Outbox);
    return *outbox;
}

// Does not take the slot: until Add is called, a second call for the same socket returns the same
// room. The room starts at byte 64 of the slot and holds 1232 bytes.
std::span<uint8_t> Outbox::Room(const Socket& socket) {
    if (&socket != _socket || _count == _slots->slots.size()) Flush();
    _socket = &socket;
    return std::span(_slots->slots[_count].data).subspan(Front);
}

// Needs a call of Room before it, which sets the socket and makes sure that a slot is left. The
// bytes are not copied: with 10 bytes written in front of the text, the part simply starts at byte
// 54 of the slot.
void Outbox::Add(std::span<uint8_t> datagram, const Path& path) {
    auto& [to, part, control, data] = _slots->slots[_count];
    to = path.far;
    part = {datagram.data(), datagram.size()};
    msghdr& message = _slots->messages[_count++].msg_hdr;
    message = {&to, ToSystem(to, _socket->OnlyIPv4()), &part, 1, nullptr, 0, 0};
    SetNear(message, control, path.near, _socket->OnlyIPv4());
}

void Outbox::Flush() {
    // sendmmsg stops at the first datagram that the system refuses. That one is lost, and the rest is sent.
    for (std::size_t at = 0; at < _count;) {
        // If the fourth of 10 is refused, the first call returns 3, the second fails on that
        // datagram and skips it, and the third sends the other 6.
        const int sent = sendmmsg(_socket->Handle(), &_slots->messages[at], _count - at, MSG_DONTWAIT | MSG_NOSIGNAL);
        at += sent > 0 ? sent : 1;
    }
    _count = 0;
    // The socket is only pointed at, so it must live until this line; afterwards it may go.
    _socket = nullptr;
}
