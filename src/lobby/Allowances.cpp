/*
 * Keeps one balance per key and refills it by arithmetic: Left adds what the time since the last
 * Take has earned, so no timer is needed. A key without an entry has its full allowance.
 */
#include "lobby/Allowances.h"
#include <algorithm>
#include <arpa/inet.h>

double Allowances::Left(const std::string& whose, double now) const {
    const auto found = _rests.find(whose);
    return found == _rests.end() ? _most
                                 : std::min(_most, found->second.left + (now - found->second.at) / _secondsForOne);
}

void Allowances::Take(const std::string& whose, double now) {
    // A full entry says the same as a missing one, so erasing it changes no answer.
    if (_rests.size() >= 10'000)
        std::erase_if(_rests, [&](const auto& each) { return Left(each.first, now) >= _most; });
    const double left = Left(whose, now) - 1;
    _rests[whose] = {left, now};
}

std::string Household(const std::string& address) {
    in6_addr six;
    if (inet_pton(AF_INET6, address.c_str(), &six) != 1) return address;
    return {reinterpret_cast<const char*>(six.s6_addr), 6};
}

bool IsThisMachine(const std::string& address) { return address == "127.0.0.1" || address == "::1"; }

std::string Mailbox(const std::string& email) {
    std::string box = email.substr(0, std::min(email.find('+'), email.find('@')));
    if (const auto at = email.rfind('@'); at != email.npos) box += email.substr(at);
    std::ranges::transform(
        box, box.begin(), [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return box;
}
