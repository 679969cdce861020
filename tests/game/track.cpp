/*
 * Feeds a Track the positions of an even walk at changing intervals and checks that the speed it
 * shows stays near the true one.
 */
#include "view/Track.h"
#include <gtest/gtest.h>
#include <utility>

TEST(Tracks, AWalkerLooksEvenHalfASecondAfterHeIsToldMoreOrLessOften) {
    constexpr float Walks = 3.3f, Tick = 0.05f;
    for (const auto& [before, after] : {std::pair(1, 2), {2, 4}, {1, 4}, {4, 1}}) {
        Track track;
        for (int frame = 0, known = -1; frame < 240; ++frame) {  // three in a tick
            const int tick = frame / 3, every = tick < 40 ? before : after;
            if (std::exchange(known, tick) != tick && tick % every == 0)
                track.Hear(tick, {Walks * Tick * static_cast<float>(tick), 0});
            track.Step(frame / 3.0, Tick / 3);
            // The first 21 ticks and ticks 40 to 52, just after the change, are left out.
            if (tick > 20 && (tick < 40 || tick > 52))
                ASSERT_NEAR(track.Speed().x, Walks, 0.5f) << before << " to " << after << " in tick " << tick;
        }
    }
}
