#include "lobby/logs/LogHandler.h"
#include "foundation/Version.h"

LogHandler::LogHandler(const std::filesystem::path& folder)
    : _errorLogWriter(folder / fmt::format("error_log_{}.txt", GameVersion)),
      _debugLogWriter(folder / fmt::format("debug_log_{}.txt", GameVersion)),
      _writer(folder / fmt::format("log_{}.txt", GameVersion)) {
    _subscription = Log::Subscribe([this](const LogMessage& message) {
        switch (message.type) {
        case LogType::Error: return _errorLogWriter.Add(message);
        case LogType::Log: return _debugLogWriter.Add(message);
        default: return _writer.Add(message);
        }
    });
}
