#include "lobby/logs/ServerLogHandler.h"
#include "lobby/logs/LogFile.h"

// A failed insert logs an error, which would be inserted in its turn: after a failure errors rest for a while. The log
// files have them all.
static constexpr double PauseAfterFailure = 60;

void ServerLogHandler::AwakeSingleton() {
    subscription_ = Log::Subscribe([this](const LogMessage& message) { Take(message); });
}

void ServerLogHandler::Take(const LogMessage& message) {
    if (message.type != LogType::Error && message.type != LogType::Exception) return;
    if (GetWorld().Now() >= pausedUntil_) Keep({std::string(NameOf(message.type)), message.text, message.stackTrace});
}

void ServerLogHandler::Write(std::string type, std::string log) { Keep({std::move(type), std::move(log), {}}); }

void ServerLogHandler::Keep(Row row) {
    store_(std::move(row), [self = Ref<ServerLogHandler>(this)](bool stored) {
        if (!stored && self) self->pausedUntil_ = self->GetWorld().Now() + PauseAfterFailure;
    });
}
