#include "lobby/CryptographyService.h"
#include "lobby/LoginToken.h"
#include <gmock/gmock.h>

using namespace testing;

TEST(Credentials, HashesAreThoseOfStoredAccounts) {
    const std::string hash = "F72tlCw2Dp9DI5WekJXZK8Gku3qxq5W8+g6uNHuq8So=";     // SHA-256 of "abcXYZ"
    EXPECT_EQ(CryptographyService::GenerateHash("abc", "XYZ"), hash);
    EXPECT_TRUE(CryptographyService::AreEqual("abc", hash, "XYZ"));
    EXPECT_FALSE(CryptographyService::AreEqual("abc", "f" + hash.substr(1), "XYZ"));
    EXPECT_FALSE(CryptographyService::AreEqual("abc", "", "XYZ"));

    const std::string salt = CryptographyService::CreateSalt(20);
    EXPECT_EQ(salt.size(), 28u);
    EXPECT_NE(salt, CryptographyService::CreateSalt(20));
}

TEST(Credentials, TokensTravelAsThreeParts) {
    const LoginToken token{"1.2.3.4", "Hero", "key"};
    EXPECT_EQ(LoginTokenService::Serialize(token), "1.2.3.4&Hero&key");
    EXPECT_EQ(LoginTokenService::TryDeserialize("1.2.3.4&Hero&key"), token);
    for (const char* wrong : {"", "a", "a&b", "a&b&c&d"}) EXPECT_FALSE(LoginTokenService::TryDeserialize(wrong)) << wrong;
    EXPECT_EQ(LoginTokenService::Deserialize("a&&c&d"), (LoginToken{"a", "", "c"}));
    EXPECT_ANY_THROW(LoginTokenService::Deserialize("a&b"));
}
