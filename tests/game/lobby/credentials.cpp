/*
 * Pins down the functions that a log-in rests on: password hashes, the text form of a token, and
 * the checks of names, passwords and emails. Each case calls a function and compares its result,
 * without a server or a database. Hashes and texts are compared in full, because a changed hash
 * would shut out stored accounts.
 */
#include "lobby/CryptographyService.h"
#include "lobby/LoginToken.h"
#include "lobby/ValidationHelper.h"
#include <gmock/gmock.h>

using namespace testing;

TEST(Credentials, HashesAreThoseOfStoredAccounts) {
    const std::string hash = "F72tlCw2Dp9DI5WekJXZK8Gku3qxq5W8+g6uNHuq8So=";  // SHA-256 of "abcXYZ"
    // The salt is put behind the password before hashing; the other way round would hash XYZabc
    // and give another result.
    EXPECT_EQ(CryptographyService::GenerateHash("abc", "XYZ"), hash);
    EXPECT_TRUE(CryptographyService::AreEqual("abc", hash, "XYZ"));
    // Only the case of the first letter differs. Base64 tells F from f, so a comparison that
    // ignores case would wrongly accept this.
    EXPECT_FALSE(CryptographyService::AreEqual("abc", "f" + hash.substr(1), "XYZ"));
    EXPECT_FALSE(CryptographyService::AreEqual("abc", "", "XYZ"));

    const std::string salt = CryptographyService::CreateSalt(20);
    // Twenty bytes in Base64 make seven groups of up to three bytes, and 7 * 4 = 28 characters
    // with the padding.
    EXPECT_EQ(salt.size(), 28u);
    EXPECT_NE(salt, CryptographyService::CreateSalt(20));
}

TEST(Credentials, TokensTravelAsThreeParts) {
    const LoginToken token{"1.2.3.4", "Hero", "key"};
    EXPECT_EQ(LoginTokenService::Serialize(token), "1.2.3.4&Hero&key");
    EXPECT_EQ(LoginTokenService::TryDeserialize("1.2.3.4&Hero&key"), token);
    for (const char* wrong : {"", "a", "a&b", "a&b&c&d"})
        EXPECT_FALSE(LoginTokenService::TryDeserialize(wrong)) << wrong;
    // The strict form wants exactly three parts. This one keeps an empty part, ignores what
    // follows the third, and throws when there are fewer than three.
    EXPECT_EQ(LoginTokenService::Deserialize("a&&c&d"), (LoginToken{"a", "", "c"}));
    EXPECT_ANY_THROW(LoginTokenService::Deserialize("a&b"));
}

TEST(Credentials, InputIsRefusedWithTheTextThatPlayersRead) {
    const auto message = [](const ValidationResult& result) { return result.isValid ? "" : result.message; };
    const std::string longest(16, 'a');
    // Both ends of the allowed length, 4 and 16, and the underscore.
    for (const std::string& name : {std::string("abcd"), std::string("Ab_9"), longest}) {
        EXPECT_TRUE(ValidationHelper::ValidateLogin(name).isValid) << name;
        EXPECT_TRUE(ValidationHelper::ValidateNickname(name).isValid) << name;
    }
    // Three and seventeen characters lie just outside the range; a hyphen and a blank are refused
    // at any length.
    for (const std::string& name :
        {std::string(), std::string("abc"), longest + "a", std::string("ab-cd"), std::string("ab cd")}) {
        EXPECT_EQ(message(ValidationHelper::ValidateLogin(name)), "Login not allowed") << name;
        EXPECT_EQ(message(ValidationHelper::ValidateNickname(name)), "Nickname is not allowed") << name;
    }

    EXPECT_EQ(message(ValidationHelper::ValidatePassword("")), "Password is too short");
    EXPECT_EQ(message(ValidationHelper::ValidatePassword("12345")), "Password is too short");
    // The length is judged before the repetition: both are wrong here, and the text speaks of the
    // length.
    EXPECT_EQ(message(ValidationHelper::ValidatePassword(longest + "a", "b")), "Password is too long");
    // An empty repetition counts as one that was given. Only leaving the argument out skips the
    // comparison, as in the next line.
    EXPECT_EQ(message(ValidationHelper::ValidatePassword("123456", "")), "Passwords do not match");
    EXPECT_EQ(message(ValidationHelper::ValidatePassword("123456")), "");
    // Six euro signs take 18 bytes in UTF-8. They pass because characters are counted; by bytes
    // they would exceed 16.
    EXPECT_EQ(message(ValidationHelper::ValidatePassword("\u20ac\u20ac\u20ac\u20ac\u20ac\u20ac")), "");

    EXPECT_EQ(message(ValidationHelper::ValidateEmail("an.example+1@mail.org")), "");
    EXPECT_EQ(message(ValidationHelper::ValidateEmail("a@b.cd")), "Invalid email");
}
