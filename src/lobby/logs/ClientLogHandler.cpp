#include "lobby/logs/ClientLogHandler.h"
#include "foundation/Texts.h"
#include "foundation/Version.h"

ClientLogHandler::ClientLogHandler(const std::filesystem::path& folder, Report report)
    : _file(folder / fmt::format("Logs_{}.txt", GameVersion)), _report(std::move(report)) {
    _subscription = Log::Subscribe([this](const LogMessage& message) { Take(message); });
}

void ClientLogHandler::Take(const LogMessage& message) {
    _file.Add(message);
    if (message.type != LogType::Error && message.type != LogType::Exception) return;
    if (_conditions.size() >= MostReports || _conditions.contains(message.text)) return;
    if (_report(message.text, std::string(Shortened(message.stackTrace, LongestStackTrace)), message.type))
        _conditions.insert(message.text);
}
