#include "lobby/ValidationHelper.h"
#include "foundation/GameConstants.h"
#include "foundation/Texts.h"

namespace Rules = GameConstants::Validation;

ValidationResult ValidationHelper::ValidateLogin(std::string_view login) {
    return Rules::IsAllowedAccountName(login) ? ValidationResult::Valid
                                              : ValidationResult::NotValid("Login not allowed");
}

ValidationResult ValidationHelper::ValidatePassword(
    std::string_view password, std::optional<std::string_view> repeatPassword) {
    const int length = Utf16Length(password);
    if (length > Rules::PasswordMaxLength) return ValidationResult::NotValid("Password is too long");
    if (length < Rules::PasswordMinLength) return ValidationResult::NotValid("Password is too short");
    if (repeatPassword && *repeatPassword != password) return ValidationResult::NotValid("Passwords do not match");
    return ValidationResult::Valid;
}

ValidationResult ValidationHelper::ValidateEmail(std::string_view email) {
    return Rules::EmailValid(email) ? ValidationResult::Valid : ValidationResult::NotValid("Invalid email");
}

ValidationResult ValidationHelper::ValidateNickname(std::string_view nickname) {
    return Rules::IsAllowedCharacterName(nickname)
               ? ValidationResult::Valid
               : ValidationResult::NotValid("Nickname is not allowed");
}
