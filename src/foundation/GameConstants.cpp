/*
 * Decides whether account names, character names and mail addresses have an acceptable form.
 */
#include "foundation/GameConstants.h"
#include "foundation/Texts.h"
#include <algorithm>

namespace GameConstants::Validation {
namespace {
// Not std::isalnum: names are plain ASCII in every locale.
bool Plain(char each) {
    return (each >= '0' && each <= '9') || (each >= 'a' && each <= 'z') || (each >= 'A' && each <= 'Z');
}

// Both bounds are inclusive, and an empty name fails because `least` is above 0 for both callers.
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
            // Bytes above 127 pass here, but the test of the domain refuses them, so they can
            // stand just before the last @.
            return (each >= 0 && each <= ' ') || each == 127 || Forbidden.find(each) != Forbidden.npos;
        })) {
        return false;
    }

    const auto at = email.rfind('@'), dot = email.rfind('.');
    if (at == email.npos || at == 0 || dot == email.npos || dot < at + 3 || email.size() - dot < 3) return false;
    const std::string_view domain = email.substr(at + 1);
    return domain.find("..") == domain.npos && domain.front() != '.' &&
           std::ranges::all_of(domain, [](char each) { return Plain(each) || each == '-' || each == '.'; });
}
}
