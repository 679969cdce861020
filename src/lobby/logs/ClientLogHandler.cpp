#include "lobby/logs/ClientLogHandler.h"

ClientLogHandler::ClientLogHandler(const std::filesystem::path& folder, Report report)
    : file_(folder / "Logs_" VAELMOOR_VERSION ".txt"), report_(std::move(report)) {
    subscription_ = Log::Subscribe([this](const LogMessage& message) { Take(message); });
}

void ClientLogHandler::Take(const LogMessage& message) {
    constexpr std::size_t LongestStackTrace = 500;
    file_.Add(message);
    if (message.type != LogType::Error && message.type != LogType::Exception) return;
    if (_conditions.contains(message.text)) return;
    if (report_(message.text, message.stackTrace.substr(0, LongestStackTrace), message.type)) _conditions.insert(message.text);
}
