#pragma once
#include <optional>
#include <string>
#include <string_view>

struct LoginToken {
    std::string IpAddress, CharacterName, Key;  // the key is a fresh GUID

    friend bool operator==(const LoginToken&, const LoginToken&) = default;
};

// The token's text: its three parts joined by "&".
namespace LoginTokenService {
std::string Serialize(const LoginToken& token);
std::optional<LoginToken> TryDeserialize(std::string_view text);  // exactly three parts
LoginToken Deserialize(std::string_view text);                    // an error for fewer than three parts
}
