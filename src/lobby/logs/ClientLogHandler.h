#pragma once
#include "engine/objects/Component.h"
#include "lobby/logs/LogFile.h"
#include <unordered_set>

// Writes the client's log file, and reports each error to the server once. Only a character in the world can report: an
// error that happens earlier is reported when it happens again.
class ClientLogHandler : public Component {
public:
    // The server keeps no more of one visit.
    static constexpr std::size_t MostReports = 20, LongestMessage = 2000, LongestStackTrace = 500;

    // False: there is no character yet that could report.
    using Report = std::function<bool(const std::string& message, const std::string& stackTrace, LogType type)>;
    ClientLogHandler(const std::filesystem::path& folder, Report report);

private:
    void Take(const LogMessage& message);

    LogFile _file;
    Report _report;
    std::unordered_set<std::string> _conditions;
    std::shared_ptr<void> _subscription;
};
