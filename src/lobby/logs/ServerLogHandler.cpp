#include "lobby/logs/ServerLogHandler.h"
#include "lobby/logs/LogFile.h"
#include "persistence/repositories/Server.h"

namespace {
// A row that can't be written causes no error entry: that would be the next row, and so on for ever.
void Keep(std::string type, std::string message, std::string stackTrace) {
    DbGameLog row;
    row.Type = std::move(type);
    row.Message = std::move(message);
    row.StackTrace = std::move(stackTrace);
    DbGameLogRepository::Create(std::move(row));
}
}

void ServerLogHandler::AwakeSingleton() {
    _subscription = Log::Subscribe([](const LogMessage& message) {
        if (message.type == LogType::Error || message.type == LogType::Exception)
            Keep(std::string(NameOf(message.type)), message.text, message.stackTrace);
    });
}

void ServerLogHandler::Write(std::string type, std::string log) { Keep(std::move(type), std::move(log), {}); }
