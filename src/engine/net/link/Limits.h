#pragma once
#include "engine/net/link/Address.h"
#include <algorithm>
#include <unordered_map>

// So much at once, and so much a second after that.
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
    uint64_t _at = 0;  // milliseconds; the first call fills it
};

// A stranger with a real address can make the server compute keys (72 us for each opening) and take places. Many
// players can share an address, as a whole school or a phone network does; this machine itself may do what it likes.
class Guests {
public:
    using Group = uint64_t;  // an IPv4 address, or the 64 bits that one IPv6 customer has
    static Group GroupOf(const Address& address);

    bool MayOpen(const Address& from, uint64_t now);  // takes one opening
    void Came(Group group) { Count(group, 1); }
    void Left(Group group) { Count(group, -1); }
    void Forget(uint64_t now);  // groups that did nothing lately

private:
    void Count(Group group, int links);
    struct Known {
        Allowance openings;
        int links = 0;
    };
    static Group SiteOf(Group group);
    std::unordered_map<Group, Known> _groups, _sites;  // the latter with IPv6 alone: a site may have 65,536 groups
    Allowance _all;
};
