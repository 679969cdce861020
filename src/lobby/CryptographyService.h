#pragma once
#include <string>
#include <string_view>

// Passwords as the accounts table keeps them. The salt takes part as its Base64 text; stored hashes depend on it.
namespace CryptographyService {
std::string CreateSalt(std::size_t size);  // random bytes as Base64
std::string GenerateHash(std::string_view input, std::string_view salt);
bool AreEqual(std::string_view plainTextInput, std::string_view hashedInput, std::string_view salt);
int CreateCode(int low, int high);  // high excluded; nobody can guess the next one from those before
}
