#include "player/Player.h"

void Player::ServerRequest(Routine request) {
    _requests.push_back(std::move(request));
    if (_requests.size() == 1) StartRoutine(RunRequests());
}

// Others may wait for these too: who has killed this character stays in the world until it has parted with its trials.
void Player::ServerAsked(Routine request) {
    constexpr std::size_t MostWaiting = 20;  // fingers never get there
    if (_requests.size() < MostWaiting) ServerRequest(std::move(request));
}

Routine Player::RunRequests() {
    while (!_requests.empty()) {
        const RoutineHandle running = StartRoutine(std::move(_requests.front()));
        while (running.Running()) co_await NextFrame{};
        _requests.pop_front();
    }
}
