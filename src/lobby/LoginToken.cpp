#include "lobby/LoginToken.h"
#include <stdexcept>
#include <vector>

namespace {
constexpr char Separator = '&';

std::vector<std::string> Parts(std::string_view text) {
    std::vector<std::string> parts;
    for (std::size_t end; (end = text.find(Separator)) != text.npos; text.remove_prefix(end + 1))
        parts.emplace_back(text.substr(0, end));
    parts.emplace_back(text);
    return parts;
}
}

std::string LoginTokenService::Serialize(const LoginToken& token) {
    return token.IpAddress + Separator + token.CharacterName + Separator + token.Key;
}

std::optional<LoginToken> LoginTokenService::TryDeserialize(std::string_view text) {
    const auto parts = Parts(text);
    if (parts.size() != 3) return std::nullopt;
    return LoginToken{parts[0], parts[1], parts[2]};
}

LoginToken LoginTokenService::Deserialize(std::string_view text) {
    const auto parts = Parts(text);
    if (parts.size() < 3) throw std::invalid_argument("a login token has three parts");
    return {parts[0], parts[1], parts[2]};
}
