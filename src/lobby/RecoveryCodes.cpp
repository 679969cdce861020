#include "lobby/RecoveryCodes.h"

bool RecoveryCodes::MayMail(int accountId, double now) const {
    const auto found = _codes.find(accountId);
    return found == _codes.end() || now - found->second.made >= BetweenMails;
}

bool RecoveryCodes::Try(int accountId, double now) {
    if (_codes.size() > 10000) std::erase_if(_codes, [&](const auto& each) { return now - each.second.made > Life; });
    Code& code = _codes[accountId];
    return now - code.made <= Life && code.triesLeft-- > 0;
}

bool RecoveryCodes::CountWrong(double now) {
    constexpr double Day = 24 * 60 * 60;
    if (now - _wrongSince >= Day) {
        _wrong = 0;
        _wrongSince = now;
    }
    return ++_wrong == ManyWrong;
}
