#pragma once
#include "score.h"

extern const Score title, town, snow, tower, ruins, canyon, castle, caves, darkness;
inline const std::pair<const char*, const Score*> pieces[]{
    {"title", &title},
    {"town", &town},
    {"snow", &snow},
    {"tower", &tower},
    {"ruins", &ruins},
    {"canyon", &canyon},
    {"castle", &castle},
    {"caves", &caves},
    {"darkness", &darkness},
};
