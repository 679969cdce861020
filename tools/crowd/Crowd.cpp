#include "crowd/Crowd.h"
#include "crowd/Recruits.h"
#include "world/maps/Maps.h"
#include <thread>

Crowd::Crowd(CrowdPlan plan, Deeds& deeds)
    : _plan(std::move(plan)), _deeds(deeds), _ways(*Maps::Content()), _companies(static_cast<std::size_t>(_plan.count / _plan.company + 1)) {}

void Crowd::Frame() {
    for (int i = 0; i < _plan.comeInOneFrame && static_cast<int>(_bots.size()) < _plan.count; ++i) {
        const int number = static_cast<int>(_bots.size());
        BotPlan each = _plan.each;
        each.login = Recruits::NameOf(_plan.first + number);
        _bots.emplace_back(std::move(each), _plan.server, MindSetting{_ways, _companies[static_cast<std::size_t>(number / _plan.company)], _deeds});
    }
    for (Bot& bot : _bots) bot.Frame(1.0f / static_cast<float>(_plan.framesASecond));
}

void Crowd::Run() {
    using Clock = std::chrono::steady_clock;
    const auto length = std::chrono::nanoseconds(1'000'000'000 / _plan.framesASecond);
    for (auto due = Clock::now();; std::this_thread::sleep_until(due = std::max(due + length, Clock::now() - 4 * length))) Frame();
}
