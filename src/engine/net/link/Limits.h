#pragma once
#include "engine/net/link/Address.h"
#include <algorithm>
#include <unordered_map>

// How much is allowed at once, and how much a second after that.
struct Budget {
    double atOnce, perSecond;
};

class Allowance {
public:
    bool Take(const Budget& budget, double cost, uint64_t now) {
        _left = std::min(budget.atOnce, _left + static_cast<double>(now - _at) * budget.perSecond / 1000);
        _at = now;
        if (cost > _left) return false;
        _left -= cost;
        return true;
    }
    bool Full(const Budget& budget, uint64_t now) const {
        return _left + static_cast<double>(now - _at) * budget.perSecond / 1000 >= budget.atOnce;
    }

private:
    double _left = 0;
    uint64_t _at = 0;  // time of the last call in milliseconds; 0 makes the first call find a full allowance
};

// Limits for strangers who open links. Each opening makes the server compute keys (72 us), and each link takes a place.
// Many players can share one address, as a whole school or a phone network does, so the limits are wide. Connections
// from this machine itself have no limit of their own.
class Guests {
public:
    using Group = uint64_t;  // an IPv4 address, or the first 64 bits of an IPv6 address: one customer
    static Group GroupOf(const Address& address);

    bool MayOpen(const Address& from, uint64_t now);  // counts as an opening when it is allowed
    void Came(Group group) { Count(group, 1); }
    void Left(Group group) { Count(group, -1); }
    void Forget(uint64_t now);  // drops groups without links that opened none lately

private:
    void Count(Group group, int links);
    struct Known {
        Allowance openings;
        int links = 0;
    };
    static Group SiteOf(Group group);
    // A site is the first 48 bits of an IPv6 address. Its owner has 65,536 groups, so there are limits for the whole
    // site too.
    std::unordered_map<Group, Known> _groups, _sites;
    Allowance _all;
};
