#pragma once
#include "engine/net/link/Seal.h"
#include <filesystem>

// Reads the server's lasting key pair from its file. The file is made at the first start, readable by its owner alone.
// Throws std::runtime_error with a text for the operator.
KeyPair KeepKey(const std::filesystem::path& file);

// A client keeps the public keys of the servers that it knows in a file, with a line "name key" for each.
std::optional<Key> KnownKey(const std::filesystem::path& file, const std::string& server);
void RememberKey(const std::filesystem::path& file, const std::string& server, const Key& key);
void ForgetKey(const std::filesystem::path& file, const std::string& server);
