// What makes each map another place: its light, what drifts through its air, and what its things give off. Nothing is
// remembered of smoke or a leaf: where it is follows from its source and the time.
#pragma once
#include "model/MapType.h"
#include <QPointF>
#include <array>
#include <span>
#include <string_view>

// What fills the whole air.
struct Drift {
    const char* picture;  // of the sheet "air"
    int pieces;           // in view
    QPointF speed;        // units a second, y down
    uint32_t glow = 0;    // the colour of its light; 0: none
};

struct Mood {
    std::array<float, 4> light{1, 1, 1, 0};  // its colour, and how strong nets of light are
    std::span<const Drift> air{};
};
const Mood& MoodOf(MapType map);

// What a thing, or a patch of ground, sends out now and then.
struct Breath {
    const char* picture;
    int pieces;            // at one time, at most
    double often;          // the share of them that really come
    double seconds;        // that each lasts
    QPointF from, around;  // units from the foot, and how far about there it can begin
    QPointF way, sway;     // how far it gets, and how far it swings
    double beats = 0;      // frames a second; 0: all of them once
    double fades = 0.2;    // the part of its time in which it vanishes
    double grows = 1;      // its last size beside its first
    uint32_t glow = 0;
};
const Breath* BreathOf(std::string_view kind);  // of scenery or a soil; many have none
uint32_t GlowOf(std::string_view kind);         // the light of a lamp or a fire, 0xRRGGBB; 0: none
