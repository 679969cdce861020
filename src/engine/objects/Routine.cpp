/*
 * Runs coroutines step by step on behalf of a world. Start takes over the coroutine and runs its
 * first step; each co_await of a time files its state in a list, from which Resume continues it.
 * Continue decides whether a routine goes on or ends, and End destroys its frame.
 */
#include "engine/objects/Routine.h"
#include "engine/base/Log.h"
#include <algorithm>

void Routine::promise_type::unhandled_exception() {
    // Called while the exception is being handled, so a bare throw hands it to Guarded. The
    // routine then counts as done, and Continue ends it.
    Guarded("routine", [] { throw; });
}

void Routine::promise_type::Wait::await_suspend(std::coroutine_handle<promise_type> handle) const {
    handle.promise().home->Wait(handle.promise().state, seconds);
}

RoutineHandle Routines::Start(Routine routine, Tracked* owner) {
    // Takes the handle away, or the destructor of `routine` would destroy the running frame.
    const auto handle = std::exchange(routine._handle, nullptr);
    auto state = std::make_shared<detail::RoutineState>(detail::RoutineState{owner, owner != nullptr, false, handle});
    // Both must be set before the first step, because a co_await in it already uses them.
    handle.promise().home = this;
    handle.promise().state = state;
    _all.push_back(state);
    RoutineHandle named;
    named._state = state;
    Continue(state);
    return named;
}

void Routines::Continue(const std::shared_ptr<detail::RoutineState>& state) {
    // The caller's reference may point into a list that changes during the step; this copy keeps
    // the state alive.
    const auto kept = state;
    if (!kept->handle) return;
    if (kept->stopped || (kept->owned && !kept->owner)) return End(kept);
    kept->handle.resume();
    if (kept->handle.done()) End(kept);
}

void Routines::End(const std::shared_ptr<detail::RoutineState>& state) {
    // The handle is cleared first, so a call that comes back here while the frame is destroyed
    // finds nothing to do.
    if (const auto handle = std::exchange(state->handle, nullptr)) handle.destroy();
    // Searches from the end: thousands of routines run for minutes, and those that end soon were added last.
    const auto found = std::find(_all.rbegin(), _all.rend(), state);
    if (found == _all.rend()) return;
    *found = std::move(_all.back());
    _all.pop_back();
}

void Routines::Wait(const std::shared_ptr<detail::RoutineState>& state, float seconds) {
    // NextFrame arrives as -1. A wait of 0 seconds goes to the heap instead.
    if (seconds < 0) return _nextFrame.push_back(state);
    _timed.push_back({_now + seconds, _order++, state});
    std::push_heap(_timed.begin(), _timed.end());
}

void Routines::Resume(double now) {
    _now = now;
    // The list is emptied first: a routine that waits for the next frame again joins a new list
    // and is not continued twice now.
    for (const auto& state : std::exchange(_nextFrame, {})) Continue(state);
    // All due routines are gathered before any runs. Otherwise one that waits 0 seconds in a loop
    // would be due again at once and never let this call end.
    std::vector<std::shared_ptr<detail::RoutineState>> due;
    while (!_timed.empty() && _timed.front().due <= now) {
        std::pop_heap(_timed.begin(), _timed.end());
        due.push_back(std::move(_timed.back().state));
        _timed.pop_back();
    }
    for (const auto& state : due) Continue(state);
}

Routines::~Routines() {
    for (const auto& state : std::exchange(_all, {}))
        if (const auto handle = std::exchange(state->handle, nullptr)) handle.destroy();
}
