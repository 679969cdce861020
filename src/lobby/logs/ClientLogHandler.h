#pragma once
#include "engine/objects/Component.h"
#include "lobby/logs/LogFile.h"
#include <unordered_set>

// The client's log file. Each error is also reported to the server, once; before a character is in the world nobody
// can report, so such an error goes out when it happens again.
class ClientLogHandler : public Component {
public:
    // The server keeps no more.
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
