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

// The system's form of an address for this socket, written over ours, and back.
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
    if (address.sin6_family != AF_INET) return;
    sockaddr_in old;
    std::memcpy(&old, &address, sizeof old);
    address = AnyAddress(ntohs(old.sin_port));
    address.sin6_addr.s6_addr[10] = address.sin6_addr.s6_addr[11] = 0xff;
    std::memcpy(&address.sin6_addr.s6_addr[12], &old.sin_addr, sizeof old.sin_addr);
}

struct alignas(cmsghdr) Control {
    std::array<uint8_t, CMSG_SPACE(sizeof(in6_pktinfo))> raw;
};

void SetNear(msghdr& message, Control& control, const in6_addr& near, bool onlyIPv4) {
    if (onlyIPv4 || IN6_IS_ADDR_UNSPECIFIED(&near)) return;
    message.msg_control = control.raw.data();
    message.msg_controllen = control.raw.size();
    cmsghdr* head = CMSG_FIRSTHDR(&message);
    head->cmsg_len = CMSG_LEN(sizeof(in6_pktinfo));
    head->cmsg_level = IPPROTO_IPV6;
    head->cmsg_type = IPV6_PKTINFO;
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
    return {};
}
}

Socket::Socket(const Address& at, Sharing sharing) : handle_(::socket(AF_INET6, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0)) {
    if (handle_ < 0 && errno == EAFNOSUPPORT) {
        handle_ = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
        onlyIPv4_ = true;
    }
    Check(handle_, "no socket");
    try {
        const int no = 0, yes = 1, large = 8 << 20;
        if (!onlyIPv4_) Check(setsockopt(handle_, IPPROTO_IPV6, IPV6_V6ONLY, &no, sizeof no), "no socket for both address families");
        if (sharing == Sharing::Port) {
            Check(setsockopt(handle_, SOL_SOCKET, SO_REUSEPORT, &yes, sizeof yes), "the port cannot be shared");
            // ENet's own 256 KB hold 300 small datagrams. Forced where we may go beyond the system's limit.
            if (setsockopt(handle_, SOL_SOCKET, SO_RCVBUFFORCE, &large, sizeof large)) setsockopt(handle_, SOL_SOCKET, SO_RCVBUF, &large, sizeof large);
            if (setsockopt(handle_, SOL_SOCKET, SO_SNDBUFFORCE, &large, sizeof large)) setsockopt(handle_, SOL_SOCKET, SO_SNDBUF, &large, sizeof large);
            if (!onlyIPv4_ && IN6_IS_ADDR_UNSPECIFIED(&at.sin6_addr)) setsockopt(handle_, IPPROTO_IPV6, IPV6_RECVPKTINFO, &yes, sizeof yes);
        }
        Address system = at;
        const socklen_t length = ToSystem(system, onlyIPv4_);
        Check(bind(handle_, reinterpret_cast<const sockaddr*>(&system), length), "the address cannot be used");
    } catch (...) {
        close(handle_);
        throw;
    }
}

Socket::~Socket() {
    if (handle_ >= 0) close(handle_);
}

Socket::Socket(Socket&& other) noexcept : handle_(std::exchange(other.handle_, -1)), onlyIPv4_(other.onlyIPv4_) {}

uint16_t Socket::Port() const {
    Address address{};
    socklen_t length = sizeof address;
    Check(getsockname(handle_, reinterpret_cast<sockaddr*>(&address), &length), "no port");
    return ntohs(address.sin6_port);                            // at the same place in both families
}

void Socket::Send(Bytes datagram, const Path& path) const {
    Address to = path.far;
    iovec part{const_cast<uint8_t*>(datagram.data()), datagram.size()};
    msghdr message{&to, ToSystem(to, onlyIPv4_), &part, 1, nullptr, 0, 0};
    Control control;
    SetNear(message, control, path.near, onlyIPv4_);
    sendmsg(handle_, &message, MSG_DONTWAIT | MSG_NOSIGNAL);
}

std::vector<Socket> OpenPort(Address at, int sockets) {
    // Fails if another server has the port; sharing would not.
    at.sin6_port = htons(Socket(at).Port());
    std::vector<Socket> all;
    for (int i = 0; i < sockets; ++i) all.emplace_back(at, Socket::Sharing::Port);
    sock_filter code[] = {{BPF_LD | BPF_B | BPF_ABS, 0, 0, 0}, {BPF_ALU | BPF_AND | BPF_K, 0, 0, 0x7f}, {BPF_RET | BPF_A, 0, 0, 0}};
    const sock_fprog program{3, code};
    Check(setsockopt(all[0].Handle(), SOL_SOCKET, SO_ATTACH_REUSEPORT_CBPF, &program, sizeof program), "the port cannot be divided");
    return all;
}

struct Inbox::Slots {
    struct Slot { Datagram datagram; iovec part; Control control; };
    std::vector<Slot> slots;
    std::vector<mmsghdr> messages;
};

Inbox::Inbox(std::size_t many) : slots_(new Slots{std::vector<Slots::Slot>(many), std::vector<mmsghdr>(many)}) {}
Inbox::~Inbox() = default;

Datagram* Inbox::Next(const Socket& socket) {
    if (at_ == count_) {
        for (std::size_t i = 0; i < slots_->slots.size(); ++i) {
            auto& [datagram, part, control] = slots_->slots[i];
            part = {datagram.data.data(), datagram.data.size()};
            slots_->messages[i].msg_hdr = {&datagram.path.far, sizeof datagram.path.far, &part, 1, control.raw.data(), control.raw.size(), 0};
        }
        const int came = recvmmsg(socket.Handle(), slots_->messages.data(), slots_->messages.size(), MSG_DONTWAIT, nullptr);
        at_ = 0;
        count_ = came > 0 ? came : 0;
        if (!count_) return nullptr;
    }
    mmsghdr& message = slots_->messages[at_];
    Datagram& datagram = slots_->slots[at_++].datagram;
    datagram.size = message.msg_hdr.msg_flags & MSG_TRUNC ? 0 : message.msg_len;       // none of ours is longer
    datagram.path.near = NearOf(message.msg_hdr);
    FromSystem(datagram.path.far);
    return &datagram;
}

struct Outbox::Slots {
    struct Slot { Address to; iovec part; Control control; std::array<uint8_t, Front + LargestDatagram> data; };
    std::array<Slot, 64> slots;
    std::array<mmsghdr, 64> messages;
};

Outbox::Outbox() : slots_(new Slots) {}
Outbox::~Outbox() = default;

Outbox& Outbox::OfThread() {
    thread_local const std::unique_ptr<Outbox> outbox(new Outbox);
    return *outbox;
}

std::span<uint8_t> Outbox::Room(const Socket& socket) {
    if (&socket != socket_ || count_ == slots_->slots.size()) Flush();
    socket_ = &socket;
    return std::span(slots_->slots[count_].data).subspan(Front);
}

void Outbox::Add(std::span<uint8_t> datagram, const Path& path) {
    auto& [to, part, control, data] = slots_->slots[count_];
    to = path.far;
    part = {datagram.data(), datagram.size()};
    msghdr& message = slots_->messages[count_++].msg_hdr;
    message = {&to, ToSystem(to, socket_->OnlyIPv4()), &part, 1, nullptr, 0, 0};
    SetNear(message, control, path.near, socket_->OnlyIPv4());
}

void Outbox::Flush() {
    // The call stops at the first datagram that the system refuses: that one is lost like any other, the rest still goes.
    for (std::size_t at = 0; at < count_;) {
        const int sent = sendmmsg(socket_->Handle(), &slots_->messages[at], count_ - at, MSG_DONTWAIT | MSG_NOSIGNAL);
        at += sent > 0 ? sent : 1;
    }
    count_ = 0;
    socket_ = nullptr;
}
