#pragma once
#include <exception>
#include <string>

// Stack traces: the names of the functions, the innermost first.
namespace StackTrace {
std::string Here();                           // the present stack, without the calling function
std::string Of(const std::exception& error);  // where it was thrown; nothing if that was in another thread
}
