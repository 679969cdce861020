#pragma once
#include <exception>
#include <fmt/format.h>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

// The numbers are fixed: clients send them in their error reports.
enum class LogType : int { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogMessage {
    std::string text, stackTrace;
    LogType type;
};

// The log. Any thread may write to it. The console shows a message at once. Subscribers get it on the main loop, when
// Log::Deliver runs, so they need no lock and may log themselves.
namespace Log {
using Subscriber = std::function<void(const LogMessage&)>;
// The subscription ends when the returned pointer is dropped.
std::shared_ptr<void> Subscribe(Subscriber subscriber);
void Deliver();
void Write(LogType type, std::string text);
// Logs a caught error as an Exception entry.
void Caught(std::string_view where, const std::exception& error);

template <class... Values> void Info(fmt::format_string<Values...> text, Values&&... values) {
    Write(LogType::Log, fmt::format(text, std::forward<Values>(values)...));
}
template <class... Values> void Warning(fmt::format_string<Values...> text, Values&&... values) {
    Write(LogType::Warning, fmt::format(text, std::forward<Values>(values)...));
}
template <class... Values> void Error(fmt::format_string<Values...> text, Values&&... values) {
    Write(LogType::Error, fmt::format(text, std::forward<Values>(values)...));
}
}

// Runs a callback, handler or update and catches its errors, so that the others still run. False: it failed, and the
// log says why.
template <class Work> bool Guarded(std::string_view where, Work&& work) {
    try {
        work();
        return true;
    } catch (const std::exception& error) { Log::Caught(where, error); } catch (...) {
        Log::Write(LogType::Exception, fmt::format("{}: unknown error", where));
    }
    return false;
}
