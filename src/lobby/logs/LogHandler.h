#pragma once
#include "engine/objects/Component.h"
#include "lobby/logs/LogFile.h"

// The server's log files: errors, plain lines, and everything else.
class LogHandler : public Component {
public:
    explicit LogHandler(const std::filesystem::path& folder);

private:
    LogFile _errorLogWriter, _debugLogWriter, _writer;
    std::shared_ptr<void> _subscription;
};
