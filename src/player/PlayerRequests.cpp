#include "player/Player.h"

void Player::ServerRequest(Routine request) {
    _requests.push_back(std::move(request));
    if (_requests.size() == 1) StartRoutine(RunRequests());
}

Routine Player::RunRequests() {
    while (!_requests.empty()) {
        const RoutineHandle running = StartRoutine(std::move(_requests.front()));
        while (running.Running()) co_await NextFrame{};
        _requests.pop_front();
    }
}
