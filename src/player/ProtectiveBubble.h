#pragma once

// How long nobody can strike a character that has just left a safe zone, in seconds.
inline constexpr double BubbleSeconds = 15;
