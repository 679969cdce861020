#pragma once
#include "engine/base/Log.h"
#include <filesystem>
#include <memory>
#include <thread>

std::string_view NameOf(LogType type);

// A log file to which every run appends. A thread of its own writes it, so that a disk that hangs never holds up the
// game; at worst some lines are lost.
class LogFile {
public:
    explicit LogFile(const std::filesystem::path& path);
    ~LogFile();  // waits for the last lines, but only for some seconds
    void Add(const LogMessage& message);

private:
    struct Waiting;
    static void Write(const std::filesystem::path& path, Waiting& waiting);

    std::shared_ptr<Waiting> _waiting;
    std::thread _thread;
};
