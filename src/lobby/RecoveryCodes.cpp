#include "lobby/RecoveryCodes.h"

bool RecoveryCodes::MayMail(int accountId, double now) const {
    const auto found = codes_.find(accountId);
    return found == codes_.end() || now - found->second.made >= BetweenMails;
}

bool RecoveryCodes::Try(int accountId, double now) {
    if (codes_.size() > 10000) std::erase_if(codes_, [&](const auto& each) { return now - each.second.made > Life; });
    Code& code = codes_[accountId];
    return now - code.made <= Life && code.triesLeft-- > 0;
}
