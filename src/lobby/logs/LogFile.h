#pragma once
#include "engine/base/Log.h"
#include <filesystem>
#include <fstream>

std::string_view NameOf(LogType type);

// A log file that grows across runs. Writing never fails into whoever logged.
class LogFile {
public:
    explicit LogFile(const std::filesystem::path& path);
    void Add(const LogMessage& message);                // at once: the last lines before a crash are those that one looks for

private:
    std::ofstream _file;
};
