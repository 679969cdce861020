#include "lobby/logs/LogHandler.h"

LogHandler::LogHandler(const std::filesystem::path& folder)
    : _errorLogWriter(folder / "error_log_" VAELMOOR_VERSION ".txt"),
      _debugLogWriter(folder / "debug_log_" VAELMOOR_VERSION ".txt"),
      _writer(folder / "log_" VAELMOOR_VERSION ".txt") {
    _subscription = Log::Subscribe([this](const LogMessage& message) {
        switch (message.type) {
        case LogType::Error: return _errorLogWriter.Add(message);
        case LogType::Log: return _debugLogWriter.Add(message);
        default: return _writer.Add(message);
        }
    });
}
