// The look of each map: its light, what drifts through its air, and the smoke, sparks or leaves that its scenery sends
// out. No particle is stored: where it is follows from its source and the time.
#pragma once
#include "model/MapType.h"
#include <QPointF>
#include <array>
#include <span>
#include <string_view>

// Particles all over the screen, such as snow.
struct Drift {
    const char* picture;  // of the sheet "air"
    int pieces;           // on the screen at one time
    QPointF speed;        // units a second, y down
    uint32_t glow = 0;    // the colour of its light; 0: none
};

struct Mood {
    std::array<float, 4> light{1, 1, 1, 0};  // its colour, and the strength of the ripples of light below water
    std::span<const Drift> air{};
};
const Mood& MoodOf(MapType map);

// Particles that a piece of scenery, or a patch of ground, sends out now and then.
struct Breath {
    const char* picture;
    int pieces;            // at one time, at most
    double often;          // 0 to 1: how many of them really appear
    double seconds;        // how long each lasts
    QPointF from, around;  // where they begin, in units from the source's foot, and how far around that
    QPointF way, sway;     // how far each moves while it lasts, and how far it swings
    double beats = 0;      // frames a second; 0: the animation plays once while it lasts
    double fades = 0.2;    // the last part of its time, 0 to 1, in which it vanishes
    double grows = 1;      // its size at the end, as a multiple of that at the start
    uint32_t glow = 0;
};
const Breath* BreathOf(std::string_view kind);  // of a kind of scenery or a soil; null for most
uint32_t GlowOf(std::string_view kind);         // the light of a lamp or a fire, 0xRRGGBB; 0: none
