#pragma once
#include "engine/objects/Ref.h"
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

// Work that goes on over several frames:
//
//   Routine Banner::Burn() {
//       while (true) { Heal(); co_await Seconds{2}; }
//   }
//   StartRoutine(Burn());               // the first step runs at once; the routine ends with its component
//
// An error ends the routine and nothing else. Trap: GCC 12 destroys a temporary wrongly if it is
// made with braces inside a co_await expression. Store it in a variable first.
class Routine;
class Routines;

struct NextFrame {};
struct Seconds {  // counted in frame time, not by the clock
    float count;
};

namespace detail {
struct RoutineState {
    Ref<Tracked> owner;
    bool owned = false;  // false: it belongs to no component and runs to its end
    bool stopped = false;
    std::coroutine_handle<> handle;
};
}

// A handle of a running routine, with which one can stop it or ask whether it still runs.
class RoutineHandle {
public:
    bool Running() const { return !_state.expired(); }
    void Stop() {  // the routine ends where it waits next
        if (const auto state = _state.lock()) state->stopped = true;
    }

private:
    friend Routines;
    std::weak_ptr<detail::RoutineState> _state;
};

class Routine {
public:
    struct promise_type {
        Routines* home = nullptr;
        std::shared_ptr<detail::RoutineState> state;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();

        struct Wait {
            float seconds;
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<promise_type> handle) const;
            void await_resume() const noexcept {}
        };
        Wait await_transform(NextFrame) { return {-1}; }
        Wait await_transform(Seconds wait) { return {wait.count}; }
        template <class T> T&& await_transform(T&& other) { return std::forward<T>(other); }
    };
    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
    ~Routine() {
        if (_handle) _handle.destroy();
    }

private:
    friend Routines;
    explicit Routine(std::coroutine_handle<promise_type> handle) : _handle(handle) {}
    std::coroutine_handle<promise_type> _handle;
};

// A result that arrives later, for example from the database or from a client. Giving and awaiting it both happen on
// the main loop:
//   auto row = Later<Row>(); ... row.Give(value);          and          const Row found = co_await row;
template <class T> class Later {
public:
    void Give(T value) const;
    void Fail(std::exception_ptr error) const;  // co_await throws the error
    bool Ready() const noexcept { return _shared->value.has_value() || _shared->error; }
    T Take() const {  // may be called once, when Ready()
        if (_shared->error) std::rethrow_exception(_shared->error);
        return std::move(*_shared->value);
    }
    bool await_ready() const noexcept { return Ready(); }
    void await_suspend(std::coroutine_handle<Routine::promise_type> handle) const {
        _shared->waiting = handle.promise().state;
        _shared->home = handle.promise().home;
    }
    T await_resume() const { return Take(); }

private:
    void Continue() const {
        if (const auto state = _shared->waiting.lock()) _shared->home->Continue(state);
    }
    struct Shared {
        std::optional<T> value;
        std::exception_ptr error;
        std::weak_ptr<detail::RoutineState> waiting;
        Routines* home = nullptr;
    };
    std::shared_ptr<Shared> _shared = std::make_shared<Shared>();
};

// The running routines of one world.
class Routines {
public:
    ~Routines();
    // without an owner it runs until its end, or that of the world
    RoutineHandle Start(Routine routine, Tracked* owner);
    void Resume(double now);  // continues the routines that are due
    void Continue(const std::shared_ptr<detail::RoutineState>& state);

private:
    friend Routine::promise_type;
    struct Waiting {
        double due;
        uint64_t order;
        std::shared_ptr<detail::RoutineState> state;
        bool operator<(const Waiting& other) const { return due != other.due ? due > other.due : order > other.order; }
    };
    void Wait(const std::shared_ptr<detail::RoutineState>& state, float seconds);
    void End(const std::shared_ptr<detail::RoutineState>& state);

    std::vector<std::shared_ptr<detail::RoutineState>> _all;  // keeps routines alive while they wait for a result
    std::vector<std::shared_ptr<detail::RoutineState>> _nextFrame;
    std::vector<Waiting> _timed;  // a heap; the front is the next one due
    double _now = 0;
    uint64_t _order = 0;
};

template <class T> void Later<T>::Give(T value) const {
    if (Ready()) return;
    _shared->value = std::move(value);
    Continue();
}

template <class T> void Later<T>::Fail(std::exception_ptr error) const {
    if (Ready()) return;
    _shared->error = std::move(error);
    Continue();
}
