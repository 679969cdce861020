#pragma once

// So long nobody can strike a character that comes out of a safe place, in seconds.
inline constexpr double BubbleSeconds = 15;
