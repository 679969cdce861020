#pragma once
#include "engine/base/Log.h"
#include <filesystem>
#include <memory>
#include <thread>

std::string_view NameOf(LogType type);

// A log file that grows across runs, written by a thread of its own: a disk that hangs holds nobody up, and
// costs lines at worst.
class LogFile {
public:
    explicit LogFile(const std::filesystem::path& path);
    ~LogFile();  // waits until all is written, but not for ever
    void Add(const LogMessage& message);

private:
    struct Waiting;
    static void Write(const std::filesystem::path& path, Waiting& waiting);

    std::shared_ptr<Waiting> _waiting;
    std::thread _thread;
};
