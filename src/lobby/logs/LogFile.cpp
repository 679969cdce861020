#include "lobby/logs/LogFile.h"
#include <cerrno>
#include <condition_variable>
#include <ctime>
#include <fmt/chrono.h>
#include <fstream>
#include <mutex>
#include <utility>

namespace {
constexpr std::size_t MostWaiting = 16 << 20;  // bytes, while the disk hangs
constexpr std::chrono::seconds Patience{5};    // how long the program's end waits for the disk
}

std::string_view NameOf(LogType type) {
    constexpr std::string_view Names[]{"Error", "Assert", "Warning", "Log", "Exception"};
    return Names[static_cast<int>(type)];
}

struct LogFile::Waiting {
    std::mutex lock;
    std::condition_variable changed;
    std::string text;
    std::size_t lines = 0, lost = 0;  // those in the text, and those for which there was no room
    bool ending = false, ended = false;
};

LogFile::LogFile(const std::filesystem::path& path) : _waiting(std::make_shared<Waiting>()) {
    _thread = std::thread([path, waiting = _waiting] { Write(path, *waiting); });
}

LogFile::~LogFile() {
    std::unique_lock hold(_waiting->lock);
    _waiting->ending = true;
    _waiting->changed.notify_all();
    const bool ended = _waiting->changed.wait_for(hold, Patience, [this] { return _waiting->ended; });
    hold.unlock();
    if (ended) _thread.join();
    else _thread.detach();  // it shares what it needs, and goes with the process
}

void LogFile::Add(const LogMessage& message) {
    const std::string line = fmt::format("\n {:%Y-%m-%d %H:%M:%S} {} \n {}\n {}", fmt::localtime(std::time(nullptr)),
        NameOf(message.type), message.text, message.stackTrace);
    {
        const std::scoped_lock hold(_waiting->lock);
        if (_waiting->text.size() + line.size() > MostWaiting) {
            ++_waiting->lost;
        } else {
            _waiting->text += line;
            ++_waiting->lines;
        }
    }
    _waiting->changed.notify_all();
}

void LogFile::Write(const std::filesystem::path& path, Waiting& waiting) {
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    std::ofstream file;
    file.rdbuf()->pubsetbuf(nullptr, 0);  // unbuffered: a buffer would write refused lines again later, in parts
    file.open(path, std::ios::app);
    bool refused = false;
    std::unique_lock hold(waiting.lock);
    while (true) {
        waiting.changed.wait(hold, [&] { return waiting.ending || !waiting.text.empty(); });
        if (waiting.text.empty()) break;
        std::string text = std::exchange(waiting.text, {});
        const std::size_t lines = std::exchange(waiting.lines, 0);
        const std::size_t lost = std::exchange(waiting.lost, 0);
        if (lost) text += fmt::format("\n {} lines were lost: the disk did not take them", lost);
        hold.unlock();
        file.clear();                                         // a disk that was full may have room again
        if (!file.is_open()) file.open(path, std::ios::app);  // or the file may be writable now
        file << text << std::flush;
        const int reason = errno;
        // Once, because this warning comes here as well.
        if (const bool before = std::exchange(refused, !file); refused && !before)
            Log::Warning("{} takes no lines: {}", path.string(), std::generic_category().message(reason));
        hold.lock();
        if (refused) waiting.lost += lost + lines;
    }
    waiting.ended = true;
    waiting.changed.notify_all();
}
