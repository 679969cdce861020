#pragma once
#include <string>
#include <unordered_map>

// So much at once, and one more after each so many seconds, for each of many: whoever guesses passwords, makes accounts
// in heaps or floods a mailbox is slowed down, and nobody is locked out for good.
class Allowances {
public:
    Allowances(double most, double secondsForOne) : _most(most), _secondsForOne(secondsForOne) {}
    bool Has(const std::string& whose, double now) const { return Left(whose, now) >= 1; }
    void Take(const std::string& whose, double now);
    bool TryTake(const std::string& whose, double now) { return Has(whose, now) && (Take(whose, now), true); }

private:
    struct Rest {
        double left, at;
    };
    double Left(const std::string& whose, double now) const;

    double _most, _secondsForOne;
    std::unordered_map<std::string, Rest> _rests;  // only of those who took some lately
};

// Who shares an allowance: an IPv4 address, or all that one customer has with IPv6, which may be 2^80 addresses.
std::string Household(const std::string& address);
bool IsThisMachine(const std::string& address);
// What differs only in letter case or by a "+tag" ends in the same mailbox.
std::string Mailbox(const std::string& email);
