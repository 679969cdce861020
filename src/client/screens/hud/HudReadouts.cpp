/*
 * Turns measurements into short texts at two paces. Update smooths the length of a frame at each
 * call, but has Measure write it and the network times only once a second, so that the figures
 * stay readable. Draw takes the rest from the player and the running event.
 */
#include "client/screens/hud/HudReadouts.h"

#include "engine/net/NetworkClient.h"
#include "player/Player.h"
#include "world/GlobalEventController.h"

namespace {
// The shown coordinates of some maps begin at another point than the world's.
Vector2 Shift(MapType map) {
    switch (map) {
    case MapType::Frigidia: return {11, 333};
    case MapType::Atlantis: return {0, -544};
    case MapType::Tarkan: return {0, -802};
    default: return map >= MapType::RuinedTower && map <= MapType::RuinedTower7 ? Vector2{0, -272} : Vector2{};
    }
}
// Rounds down below zero too, where a plain cast would turn -0.5 into 0 instead of -1.
int Floor(float value) { return static_cast<int>(std::floor(value)); }
}

void HudReadouts::Update(float seconds) {
    // Moves the average a tenth of the way: from 0.030 a frame of 0.050 leads to 0.032. It stays
    // above zero, which Measure needs to divide by it.
    if (seconds > 0) _frame += 0.1f * (seconds - _frame);
    if ((_wait -= seconds) <= 0) {
        _wait = 1;
        Measure();
    }
    Changed();
}

void HudReadouts::Measure() {
    fps = QString("FPS: %1").arg(Floor(1 / _frame));
    const NetworkClient& network = NetworkClient::Of(GetWorld());
    const auto color = [](int time, int good) {
        return time <= good ? QColor(0, 255, 0) : time <= 200 ? QColor(255, 235, 4) : QColor(255, 0, 0);
    };
    rtt = QString("RTT: %1ms").arg(network.RoundTrip());
    rttColor = color(network.RoundTrip(), 60);
    const int way = network.Latency();
    latency = way < 0 ? QString("-") : QString("Latency %1ms").arg(way);
    if (way >= 0) latencyColor = color(way, 30);
}

void HudReadouts::Draw(const Player& player) {
    const Vector2 place = player.Position() + Shift(player.MapType());
    coordinates = QString("%1/%2").arg(Floor(place.x)).arg(Floor(place.y));
    trials = player.IsPvpStatusOff() ? QString() : QString("%1 trials").arg(player.TempTrials());
    const auto* events = GlobalEventController::Instance();
    const double left = events ? events->XpBonusEnd() : 0;
    bonus = left > 0 ? QString("Experience x2: %1 min").arg(std::round(std::min(left / 60, 999.0))) : QString();
}
