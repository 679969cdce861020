// The light of lamps and fires, and the particles in the air. No particle is stored: its place follows from its number
// and the time.
#include "client/world/Scene.h"

#include "client/world/Tint.h"
#include <cmath>

// A random value from 0 to 1, always the same one for the same number.
static double Chance(uint32_t number) {
    number = (number ^ number >> 16) * 0x7feb352d;
    number = (number ^ number >> 15) * 0x846ca68b;
    return (number ^ number >> 16) / 4294967296.0;
}

// Lamps, fires and the player's own figure light up dark maps.
void Scene::Lights() {
    const float night = 1 - _map->mood.light[0];
    if (night < 0.1f) return;
    const auto shine = [&](QPointF at, QSizeF size, uint32_t colour, float strong) {
        Turned(_letters.glow, Pixels(at), size * _scale, 0, LetterPage, Light(colour, strong));
    };
    for (const Thing* thing : _things)
        if (thing->glow) {
            const double flicker =
                1 + 0.04 * std::sin(_time * 9 + thing->at.x() * 5) + 0.03 * std::sin(_time * 23 + thing->at.y());
            shine(thing->at - QPointF(0, 0.8), QSizeF(9, 7.5) * flicker, thing->glow, 1.7f * night);
        }
    if (_world.own) shine(_map->On(_world.own->place) - QPointF(0, 0.5), {10, 8}, 0xffe8c8, 0.6f * night);
}

// Snow, sand or bubbles all over the screen.
void Scene::Weather() {
    const Sheet* sheet = FindSheet("air");
    const double wide = _view.width() + 2, high = _view.height() + 2;
    for (const Drift& drift : _map->mood.air) {
        const Frame* frame = sheet ? sheet->Find(drift.picture) : nullptr;
        for (int i = 0; frame && i < drift.pieces; ++i) {
            const double own = std::fmod(i * 0.618034, 1), pace = 0.7 + own;
            const double x = i * 0.7548 * wide + _time * drift.speed.x() * pace - _corner.x() +
                             0.3 * std::sin(_time * (0.6 + own) + i);
            const double y = i * 0.5698 * high + _time * drift.speed.y() * pace - _corner.y();
            const QPointF at(x - std::floor(x / wide) * wide - 1, y - std::floor(y / high) * high - 1);
            const auto visible = static_cast<float>(0.4 + 0.5 * own);
            Stand(*sheet, *frame, _corner + at, drift.glow ? Light(drift.glow, visible) : White(visible), false,
                0.6 + 0.8 * own);
        }
    }
}

void Scene::Breathe(const Breath& b, QPointF from) {
    const Sheet* sheet = FindSheet("air");
    const Pose* run = sheet ? sheet->Run(b.picture) : nullptr;
    const auto source = static_cast<uint32_t>(from.x() * 64) * 7919 + static_cast<uint32_t>(from.y() * 64) * 104729;
    _shines = b.glow ? 255 : 0;
    for (int i = 0; run && i < b.pieces; ++i) {
        const double lives = _time / b.seconds + Chance(source) + static_cast<double>(i) / b.pieces,
                     t = lives - std::floor(lives);
        const uint32_t piece = source + static_cast<uint32_t>(lives) * 31 + static_cast<uint32_t>(i);
        if (Chance(piece) >= b.often) continue;
        const double right = 2 * Chance(piece + 1) - 1, down = 2 * Chance(piece + 2) - 1,
                     swing = t * b.seconds * 1.6 + 6 * right;
        const QPointF at = from + b.from + QPointF(b.around.x() * right, b.around.y() * down) + b.way * t +
                           QPointF(b.sway.x() * std::sin(swing), b.sway.y() * std::sin(1.7 * swing));
        const int frame = static_cast<int>(b.beats > 0 ? t * b.seconds * b.beats : t * run->count) % run->count;
        const auto visible = static_cast<float>(std::min({1.0, 8 * t, (1 - t) / b.fades}));
        Stand(*sheet, sheet->frames[static_cast<size_t>(run->first + frame)], at,
            b.glow ? Light(b.glow, visible) : White(visible), false, 1 + (b.grows - 1) * t);
    }
    _shines = 0;
}

// Ripples on water, glints on ice, butterflies over grass: at most one source in each square of 4 x 4 units.
void Scene::Patches() {
    constexpr int side = 4;
    for (int y = static_cast<int>(_view.top()) / side; y * side < _view.bottom(); ++y)
        for (int x = static_cast<int>(_view.left()) / side; x * side < _view.right(); ++x)
            if (const Breath* breath = BreathOf(_map->SoilAt(x * side + 2, y * side + 2)))
                Breathe(*breath, QPointF(x * side + 2.5, y * side + 2.5));
}
