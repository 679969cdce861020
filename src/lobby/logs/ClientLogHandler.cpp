#include "lobby/logs/ClientLogHandler.h"
#include "foundation/Texts.h"

ClientLogHandler::ClientLogHandler(const std::filesystem::path& folder, Report report)
    : file_(folder / "Logs_" VAELMOOR_VERSION ".txt"), report_(std::move(report)) {
    subscription_ = Log::Subscribe([this](const LogMessage& message) { Take(message); });
}

void ClientLogHandler::Take(const LogMessage& message) {
    file_.Add(message);
    if (message.type != LogType::Error && message.type != LogType::Exception) return;
    if (_conditions.size() >= MostReports || _conditions.contains(message.text)) return;
    if (report_(message.text, std::string(Shortened(message.stackTrace, LongestStackTrace)), message.type)) _conditions.insert(message.text);
}
