#pragma once
#include <exception>
#include <string>

// The functions on the way to an error, the innermost first.
namespace StackTrace {
std::string Here();                           // without whoever asks
std::string Of(const std::exception& error);  // where it was thrown; nothing if that was in another thread
}
