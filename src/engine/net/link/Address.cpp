/*
 * Turns names and numeric addresses into socket addresses, and these back into text. ParseAddress
 * and Resolve both go through LookUp, which brings IPv4 results into the mapped IPv6 form, so
 * callers handle a single type. A failed lookup shows only as an empty list.
 */
#include "engine/net/link/Address.h"
#include <arpa/inet.h>
#include <cstring>
#include <netdb.h>

namespace {
Address Mapped(const in_addr& old, uint16_t port) {
    Address address = AnyAddress(port);
    address.sin6_addr.s6_addr[10] = address.sin6_addr.s6_addr[11] = 0xff;
    std::memcpy(&address.sin6_addr.s6_addr[12], &old, sizeof old);
    return address;
}

// Without a name the result is this machine's own address.
std::vector<Address> LookUp(const char* name, uint16_t port, int flags) {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_flags = flags;
    wanted.ai_socktype = SOCK_DGRAM;
    std::vector<Address> all;
    // getaddrinfo refuses a call with neither name nor service, so "0" fills in when there is no
    // name.
    if (getaddrinfo(name, name ? nullptr : "0", &wanted, &found)) return all;
    for (const addrinfo* each = found; each; each = each->ai_next) {
        if (each->ai_family == AF_INET) {
            sockaddr_in old;
            std::memcpy(&old, each->ai_addr, sizeof old);
            all.push_back(Mapped(old.sin_addr, port));
        } else if (each->ai_family == AF_INET6) {
            // Copying the whole structure keeps the scope, which an address like fe80::1%eth0
            // needs.
            std::memcpy(&all.emplace_back(), each->ai_addr, sizeof(Address));
            all.back().sin6_port = htons(port);
        }
    }
    freeaddrinfo(found);
    return all;
}
}

Address AnyAddress(uint16_t port) {
    Address address{};
    address.sin6_family = AF_INET6;
    address.sin6_port = htons(port);
    return address;
}

std::optional<Address> ParseAddress(const std::string& number, uint16_t port) {
    const auto found = LookUp(number.c_str(), port, AI_NUMERICHOST);
    return found.empty() ? std::nullopt : std::optional(found.front());
}

// A minimal system has no file of host names, so it would not even find "localhost".
std::vector<Address> Resolve(const std::string& name, uint16_t port) {
    return LookUp(name == "localhost" ? nullptr : name.c_str(), port, 0);
}

bool IsIPv4(const Address& address) { return IN6_IS_ADDR_V4MAPPED(&address.sin6_addr); }

std::string TextOf(const Address& address) {
    char text[INET6_ADDRSTRLEN] = {};
    if (IsIPv4(address)) inet_ntop(AF_INET, &address.sin6_addr.s6_addr[12], text, sizeof text);
    else inet_ntop(AF_INET6, &address.sin6_addr, text, sizeof text);
    return text;
}

bool SameMachine(const Address& a, const Address& b) {
    return std::memcmp(&a.sin6_addr, &b.sin6_addr, sizeof a.sin6_addr) == 0;
}
