#include "crowd/Crowd.h"
#include "crowd/Recruits.h"
#include "world/maps/Maps.h"
#include <thread>

Crowd::Crowd(CrowdPlan plan, Deeds& deeds)
    : plan_(std::move(plan)), deeds_(deeds), ways_(*Maps::Content()), companies_(static_cast<std::size_t>(plan_.count / plan_.company + 1)) {}

void Crowd::Frame() {
    for (int i = 0; i < plan_.comeInOneFrame && static_cast<int>(bots_.size()) < plan_.count; ++i) {
        const int number = static_cast<int>(bots_.size());
        BotPlan each = plan_.each;
        each.login = Recruits::NameOf(plan_.first + number);
        bots_.emplace_back(std::move(each), plan_.server, ways_, companies_[static_cast<std::size_t>(number / plan_.company)], deeds_);
    }
    for (Bot& bot : bots_) bot.Frame(1.0f / static_cast<float>(plan_.framesASecond));
}

void Crowd::Run() {
    using Clock = std::chrono::steady_clock;
    const auto length = std::chrono::nanoseconds(1'000'000'000 / plan_.framesASecond);
    for (auto due = Clock::now();; std::this_thread::sleep_until(due = std::max(due + length, Clock::now() - 4 * length))) Frame();
}
