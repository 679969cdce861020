#pragma once
#include <string>
#include <unordered_map>

// A rate limit for each address, account or mailbox: `most` tries at once, then one more every `secondsForOne`. It
// slows down whoever guesses passwords, makes accounts in heaps or floods a mailbox, and locks nobody out for good.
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
    std::unordered_map<std::string, Rest> _rests;  // only those below their full allowance
};

// The key under which an address takes its allowance. An IPv4 address stands for itself. Of an IPv6 address only the
// first 48 bits count, because one customer may own all 2^80 addresses behind them.
std::string Household(const std::string& address);
bool IsThisMachine(const std::string& address);
// The same text for all addresses that end in one mailbox: letter case and a "+tag" make no difference.
std::string Mailbox(const std::string& email);
