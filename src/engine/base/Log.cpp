/*
 * Sends each message to the console at once and keeps a copy for subscribers until Deliver runs.
 * Write and Caught add a stack trace where one is wanted, and both end in Put. One lock guards the
 * waiting messages and the list of subscribers; it is never held while a subscriber runs.
 */
#include "engine/base/Log.h"
#include "engine/base/StackTrace.h"
#include <boost/core/demangle.hpp>
#include <mutex>
#include <spdlog/spdlog.h>
#include <vector>

namespace {
struct Queue {
    std::mutex lock;
    std::vector<LogMessage> waiting;
    // Weak, so that the pointer returned by Subscribe alone decides how long a subscription lasts.
    std::vector<std::weak_ptr<Log::Subscriber>> subscribers;
};
Queue& All() {
    // Created at first use, so logging works even while other static objects are still being
    // constructed.
    static Queue queue;
    return queue;
}
spdlog::level::level_enum LevelOf(LogType type) {
    switch (type) {
    case LogType::Log: return spdlog::level::info;
    case LogType::Warning: return spdlog::level::warn;
    default: return spdlog::level::err;
    }
}
// Finding the names for a stack trace takes a hundred times as long as the rest of logging, so it is done only if
// somebody subscribes.
bool IsRead() {
    const std::scoped_lock hold(All().lock);
    return !All().subscribers.empty();
}
void Put(LogMessage message) {
    // The text is passed as a value, not as the format, because it may contain braces. This must
    // happen before the message is moved away.
    spdlog::log(LevelOf(message.type), "{}", message.text);
    const std::scoped_lock hold(All().lock);
    if (!All().subscribers.empty()) All().waiting.push_back(std::move(message));
}
}

std::shared_ptr<void> Log::Subscribe(Subscriber subscriber) {
    auto kept = std::make_shared<Subscriber>(std::move(subscriber));
    const std::scoped_lock hold(All().lock);
    All().subscribers.push_back(kept);
    return kept;
}

void Log::Write(LogType type, std::string text) {
    Put({std::move(text), (type == LogType::Error || type == LogType::Exception) && IsRead() ? StackTrace::Here() : "",
        type});
}

void Log::Caught(std::string_view where, const std::exception& error) {
    Put({fmt::format("{}: {} ({})", where, error.what(), boost::core::demangle(typeid(error).name())),
        IsRead() ? StackTrace::Of(error) : "", LogType::Exception});
}

void Log::Deliver() {
    std::vector<LogMessage> messages;
    std::vector<std::shared_ptr<Subscriber>> subscribers;
    {
        // Subscribers may log, and Put takes this same lock, so both lists are taken out first.
        // What they log waits for the next Deliver.
        const std::scoped_lock hold(All().lock);
        messages.swap(All().waiting);
        std::erase_if(All().subscribers, [](const auto& each) { return each.expired(); });
        // The shared pointers keep a subscriber alive through this delivery, even if its
        // subscription is dropped meanwhile.
        for (const auto& each : All().subscribers)
            if (auto kept = each.lock()) subscribers.push_back(std::move(kept));
    }
    for (const LogMessage& message : messages)
        for (const auto& subscriber : subscribers) {
            try {
                (*subscriber)(message);
            } catch (const std::exception& error) {
                // Not through Log::Write: this subscriber would get the message and fail again, for ever.
                spdlog::error("a log subscriber failed: {}", error.what());
            }
        }
}
