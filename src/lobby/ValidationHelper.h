#pragma once
#include <optional>
#include <string>
#include <string_view>

struct ValidationResult {
    bool isValid = false;
    std::string message;  // tells the player what is wrong

    static ValidationResult NotValid(std::string message) { return {false, std::move(message)}; }
    static const ValidationResult Valid;
};
inline const ValidationResult ValidationResult::Valid{true, {}};

// The rules for what players type. The client checks before it sends, and the server checks again.
namespace ValidationHelper {
ValidationResult ValidateLogin(std::string_view login);
ValidationResult ValidatePassword(std::string_view password, std::optional<std::string_view> repeatPassword = {});
ValidationResult ValidateEmail(std::string_view email);
ValidationResult ValidateNickname(std::string_view nickname);
}
