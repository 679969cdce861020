#pragma once
#include <string>
#include <unordered_map>

// Slows down whoever guesses passwords and recovery codes: an address has some wrong tries, and gets them back slowly. Accounts are
// never locked, so no stranger can keep a player out.
class GuessLimit {
public:
    bool MayTry(const std::string& address, double now) { return Left(address, now) >= 1; }
    void WasWrong(const std::string& address, double now);

private:
    static constexpr double Most = 20, SecondsForOne = 15;
    struct Tries { double left, at; };
    double Left(const std::string& address, double now);
    void Forget(double now);

    std::unordered_map<std::string, Tries> _tries;      // only addresses that have guessed wrong lately
};
