#include "engine/net/link/Limits.h"
#include <cstring>

namespace {
// These budgets hold for each network thread. Together the openings take at most 30 % of its time. Each opening holds
// one of the thread's 16,000 places for 16 seconds, even if the link is closed at once: a group that opens as many as
// it may takes a fiftieth of them.
constexpr Budget OpeningsOfGroup{200, 20}, OpeningsOfAll{4000, 4000};
constexpr Budget OpeningsOfSite{400, 40};
constexpr int MostLinks = 800, MostOfSite = 1600;  // open links of one group, and of one site, on each network thread
}

Guests::Group Guests::GroupOf(const Address& address) {
    uint64_t group;
    std::memcpy(&group, &address.sin6_addr.s6_addr[IsIPv4(address) ? 8 : 0], sizeof group);
    return group;
}

// The site of an IPv6 group; an IPv4 address is its own site.
Guests::Group Guests::SiteOf(Group group) {
    uint8_t bytes[sizeof group];
    std::memcpy(bytes, &group, sizeof group);
    if (bytes[0]) bytes[6] = bytes[7] = 0;
    std::memcpy(&group, bytes, sizeof group);
    return group;
}

void Guests::Count(Group group, int links) {
    _groups[group].links += links;
    _sites[SiteOf(group)].links += links;
}

bool Guests::MayOpen(const Address& from, uint64_t now) {
    const bool ourselves = IN6_IS_ADDR_LOOPBACK(&from.sin6_addr) || TextOf(from) == "127.0.0.1";
    if (!ourselves) {
        const Group group = GroupOf(from);
        Known &known = _groups[group], &site = _sites[SiteOf(group)];
        if (known.links >= MostLinks || site.links >= MostOfSite) return false;
        if (!known.openings.Take(OpeningsOfGroup, 1, now) || !site.openings.Take(OpeningsOfSite, 1, now)) return false;
    }
    return _all.Take(OpeningsOfAll, 1, now);
}

void Guests::Forget(uint64_t now) {
    const auto forget = [now](auto& all, const Budget& budget) {
        std::erase_if(
            all, [&](const auto& each) { return each.second.links == 0 && each.second.openings.Full(budget, now); });
    };
    forget(_groups, OpeningsOfGroup);
    forget(_sites, OpeningsOfSite);
}
