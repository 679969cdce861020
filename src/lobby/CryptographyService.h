#pragma once
#include <string>
#include <string_view>

// Hashes passwords as the accounts table keeps them. The salt is hashed as its Base64 text, not as bytes: stored hashes
// depend on that.
namespace CryptographyService {
std::string CreateSalt(std::size_t size);  // random bytes as Base64
std::string GenerateHash(std::string_view input, std::string_view salt);
bool AreEqual(std::string_view plainTextInput, std::string_view hashedInput, std::string_view salt);
int CreateCode(int low, int high);  // low to high - 1; earlier codes do not help to guess it
}
