#pragma once
#include "engine/net/link/Seal.h"
#include <filesystem>

// The server's lasting key pair from its file, which is made at the first start and readable by its owner alone.
// Throws std::runtime_error with a text for the operator.
KeyPair KeepKey(const std::filesystem::path& file);

// A client's list of servers, a line each: "name key".
std::optional<Key> KnownKey(const std::filesystem::path& file, const std::string& server);
void RememberKey(const std::filesystem::path& file, const std::string& server, const Key& key);
void ForgetKey(const std::filesystem::path& file, const std::string& server);
