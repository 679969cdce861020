#include "engine/net/link/Limits.h"
#include <cstring>

namespace {
constexpr Budget OpeningsOfGroup{100, 20}, OpeningsOfAll{4000, 4000};              // for each network thread: at most 30 % of its time
constexpr int MostLinks = 400;                                                     // of one group on one thread
}

Guests::Group Guests::GroupOf(const Address& address) {
    uint64_t group;
    std::memcpy(&group, &address.sin6_addr.s6_addr[IsIPv4(address) ? 8 : 0], sizeof group);
    return group;
}

bool Guests::MayOpen(const Address& from, uint64_t now) {
    const bool ourselves = IN6_IS_ADDR_LOOPBACK(&from.sin6_addr) || TextOf(from) == "127.0.0.1";
    if (!ourselves) {
        Known& known = _groups[GroupOf(from)];
        if (known.links >= MostLinks || !known.openings.Take(OpeningsOfGroup, 1, now)) return false;
    }
    return _all.Take(OpeningsOfAll, 1, now);
}

void Guests::Forget(uint64_t now) {
    std::erase_if(_groups, [now](const auto& each) { return each.second.links == 0 && each.second.openings.Full(OpeningsOfGroup, now); });
}
