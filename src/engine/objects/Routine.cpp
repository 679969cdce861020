#include "engine/objects/Routine.h"
#include "engine/base/Log.h"
#include <algorithm>

void Routine::promise_type::unhandled_exception() {
    Guarded("routine", [] { throw; });
}

void Routine::promise_type::Wait::await_suspend(std::coroutine_handle<promise_type> handle) const {
    handle.promise().home->Wait(handle.promise().state, seconds);
}

RoutineHandle Routines::Start(Routine routine, Tracked* owner) {
    const auto handle = std::exchange(routine.handle_, nullptr);
    auto state = std::make_shared<detail::RoutineState>(detail::RoutineState{owner, owner != nullptr, false, handle});
    handle.promise().home = this;
    handle.promise().state = state;
    all_.push_back(state);
    RoutineHandle named;
    named.state_ = state;
    Continue(state);
    return named;
}

void Routines::Continue(const std::shared_ptr<detail::RoutineState>& state) {
    const auto kept = state;
    if (!kept->handle) return;
    if (kept->stopped || (kept->owned && !kept->owner)) return End(kept);
    kept->handle.resume();
    if (kept->handle.done()) End(kept);
}

void Routines::End(const std::shared_ptr<detail::RoutineState>& state) {
    if (const auto handle = std::exchange(state->handle, nullptr)) handle.destroy();
    std::erase(all_, state);
}

void Routines::Wait(const std::shared_ptr<detail::RoutineState>& state, float seconds) {
    if (seconds < 0) return nextFrame_.push_back(state);
    timed_.push_back({now_ + seconds, order_++, state});
    std::push_heap(timed_.begin(), timed_.end());
}

void Routines::Resume(double now) {
    now_ = now;
    for (const auto& state : std::exchange(nextFrame_, {})) Continue(state);
    std::vector<std::shared_ptr<detail::RoutineState>> due;
    while (!timed_.empty() && timed_.front().due <= now) {
        std::pop_heap(timed_.begin(), timed_.end());
        due.push_back(std::move(timed_.back().state));
        timed_.pop_back();
    }
    for (const auto& state : due) Continue(state);
}

Routines::~Routines() {
    for (const auto& state : std::exchange(all_, {}))
        if (const auto handle = std::exchange(state->handle, nullptr)) handle.destroy();
}
