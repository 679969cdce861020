/*
 * Counts wrong tries per household and gives them back with time, worked out in Left whenever it
 * is asked. Only WasWrong writes; MayTry just reads.
 */
#include "lobby/GuessLimit.h"
#include <algorithm>
#include <arpa/inet.h>

namespace {
// A household with IPv6 has 2^64 addresses of one beginning.
std::string Household(const std::string& address) {
    in6_addr six;
    if (inet_pton(AF_INET6, address.c_str(), &six) != 1) return address;
    return {reinterpret_cast<const char*>(six.s6_addr), 8};
}
}

double GuessLimit::Left(const std::string& address, double now) {
    const auto found = _tries.find(Household(address));
    return found == _tries.end() ? Most : std::min(Most, found->second.left + (now - found->second.at) / SecondsForOne);
}

void GuessLimit::WasWrong(const std::string& address, double now) {
    if (_tries.size() >= 10000) Forget(now);
    // A first wrong try leaves 19; 15 seconds later Left gives 20 again, and Forget may drop the
    // entry.
    const double left = Left(address, now) - 1;
    _tries[Household(address)] = {left, now};
}

void GuessLimit::Forget(double now) {
    std::erase_if(_tries, [&](const auto& each) { return each.second.left + (now - each.second.at) / SecondsForOne >= Most; });
}
