#include "crowd/Crowd.h"
#include "crowd/Recruits.h"
#include <thread>

static constexpr int TicksASecond = 20;

Crowd::Crowd(CrowdPlan plan, Deeds& deeds)
    : _plan(std::move(plan)), _deeds(deeds), _companies(static_cast<std::size_t>(_plan.count / _plan.company + 1)) {}

void Crowd::Tick() {
    const int pause = TicksASecond / _plan.framesASecond, turn = ++_tick % pause;
    for (int i = 0; turn == 0 && i < _plan.comeInOneFrame && static_cast<int>(_bots.size()) < _plan.count; ++i) {
        const int number = static_cast<int>(_bots.size());
        BotPlan each = _plan.each;
        each.login = Recruits::NameOf(_plan.first + number);
        _bots.emplace_back(std::move(each), _plan.server,
            MindSetting{_ways, _companies[static_cast<std::size_t>(number / _plan.company)], _deeds});
    }
    // Each hears ten times a second, or the server would send again what it has not answered.
    int number = 0;
    for (Bot& bot : _bots)
        if (number++ % pause == turn) bot.Frame(1.0f / static_cast<float>(_plan.framesASecond));
        else if ((number + _tick) % 2) bot.Answer();
}

void Crowd::Run() {
    using Clock = std::chrono::steady_clock;
    constexpr auto Length = std::chrono::nanoseconds(1'000'000'000 / TicksASecond);
    for (auto due = Clock::now();;
         std::this_thread::sleep_until(due = std::max(due + Length, Clock::now() - 4 * Length))) {
        Tick();
    }
}
