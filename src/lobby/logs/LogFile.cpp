#include "lobby/logs/LogFile.h"
#include <ctime>
#include <fmt/chrono.h>

std::string_view NameOf(LogType type) {
    constexpr std::string_view Names[]{"Error", "Assert", "Warning", "Log", "Exception"};
    return Names[static_cast<int>(type)];
}

LogFile::LogFile(const std::filesystem::path& path) {
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    _file.open(path, std::ios::app);
}

void LogFile::Add(const LogMessage& message) {
    _file.clear();                                      // a disk that was full may have room again
    _file << fmt::format("\n {:%Y-%m-%d %H:%M:%S} {} \n {}\n {}", fmt::localtime(std::time(nullptr)), NameOf(message.type), message.text, message.stackTrace) << std::flush;
}
