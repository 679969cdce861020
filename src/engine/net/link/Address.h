#pragma once
#include <cstdint>
#include <netinet/in.h>
#include <optional>
#include <string>
#include <vector>

// An IPv4 address is kept in its IPv6 form, ::ffff:a.b.c.d.
using Address = sockaddr_in6;

Address AnyAddress(uint16_t port);
// Reads a numeric address: "203.0.113.7", "2001:db8::7", "fe80::1%eth0".
std::optional<Address> ParseAddress(const std::string& number, uint16_t port);
std::vector<Address> Resolve(const std::string& name, uint16_t port);  // asks the network and may take seconds
std::string TextOf(const Address& address);                            // without the port

bool SameMachine(const Address& a, const Address& b);  // ports may differ
bool IsIPv4(const Address& address);
