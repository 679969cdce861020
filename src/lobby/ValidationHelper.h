#pragma once
#include <optional>
#include <string>
#include <string_view>

struct ValidationResult {
    bool isValid = false;
    std::string message;  // why not, as the player reads it

    static ValidationResult NotValid(std::string message) { return {false, std::move(message)}; }
    static const ValidationResult Valid;
};
inline const ValidationResult ValidationResult::Valid{true, {}};

// The rules for what players type: the client asks them before it sends, the server again.
namespace ValidationHelper {
ValidationResult ValidateLogin(std::string_view login);
ValidationResult ValidatePassword(std::string_view password, std::optional<std::string_view> repeatPassword = {});
ValidationResult ValidateEmail(std::string_view email);
ValidationResult ValidateNickname(std::string_view nickname);
}
