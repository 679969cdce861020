#pragma once
#include "score.h"

extern const Score town, snow, darkness;
inline const std::pair<const char *, const Score *> pieces[]{{"town", &town}, {"snow", &snow}, {"darkness", &darkness}};
