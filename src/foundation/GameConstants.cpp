#include "foundation/GameConstants.h"
#include "foundation/Texts.h"
#include <algorithm>

namespace GameConstants::Validation {
namespace {
// Not std::isalnum: names are plain ASCII in every locale.
bool Plain(char each) {
    return (each >= '0' && each <= '9') || (each >= 'a' && each <= 'z') || (each >= 'A' && each <= 'Z');
}

bool IsName(std::string_view name, std::size_t least, std::size_t most) {
    return name.size() >= least && name.size() <= most &&
           std::ranges::all_of(name, [](char each) { return Plain(each) || each == '_'; });
}
}

bool IsAllowedAccountName(std::string_view login) { return IsName(login, LoginMinLength, LoginMaxLength); }
bool IsAllowedCharacterName(std::string_view name) { return IsName(name, NicknameMinLength, NicknameMaxLength); }

bool EmailValid(std::string_view email) {
    email = Trimmed(email);
    constexpr std::string_view Forbidden = ",;<>\"";
    if (std::ranges::any_of(email, [&](char each) {
            return (each >= 0 && each <= ' ') || each == 127 || Forbidden.find(each) != Forbidden.npos;
        })) {
        return false;
    }

    for (auto at = email.find('@'); at != email.npos; at = email.find('@', at + 1)) {
        auto dot = at + 1;
        while (dot < email.size() && Plain(email[dot])) ++dot;
        const bool domain = dot - at > 2 && dot - at <= 11 && dot + 2 < email.size() && email[dot] == '.';
        if (at > 0 && Plain(email[at - 1]) && domain && Plain(email[dot + 1]) && Plain(email[dot + 2])) return true;
    }
    return false;
}
}
