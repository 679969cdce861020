#pragma once
#include "engine/base/Vector2.h"
#include <algorithm>
#include <cstdint>
#include <iterator>
#include <random>
#include <string>

// The source of all chance in the running world. A test can seed it, or give a world its own.
class Random {
public:
    explicit Random(uint64_t seed) : _engine(seed) {}

    static float Value() { return Range(0.0f, 1.0f); }  // 0 to 1, both included
    // True with this probability. A chance of 1 never fails, although Value() can be 1.
    static bool Happens(float chance) { return Value() < chance || chance >= 1; }
    static int Range(int low, int high) {  // `high` is excluded; if the bounds are equal, the result is `low`
        return high <= low ? low : std::uniform_int_distribution(low, high - 1)(Current()._engine);
    }
    static float Range(float low, float high) {  // both included
        constexpr uint32_t Steps = 1u << 24;
        return low +
               (high - low) *
                   (static_cast<float>(std::uniform_int_distribution<uint32_t>(0, Steps)(Current()._engine)) / Steps);
    }
    static Vector2 InsideCircle();  // a point in the circle of radius 1, each equally likely
    // A new id: version 4, 36 lower-case characters. It does not come from the world's source, because players see the
    // ids of their things: whoever makes hundreds of them could work out what the server rolls next.
    static std::string Guid();
    static uint64_t FreshSeed();  // from the system
    static void Seed(uint64_t seed) { Current()._engine.seed(seed); }
    // A random element of the list; nullptr if the list is empty.
    template <class List> static auto Element(List&& list) -> decltype(&*std::begin(list)) {
        const int size = static_cast<int>(std::size(list));
        return size ? &*std::next(std::begin(list), Range(0, size)) : nullptr;
    }
    template <class Range> static void Shuffle(Range& range) {
        std::shuffle(std::begin(range), std::end(range), Current()._engine);
    }

    static Random& Current();
    // While it exists, this source is the current one of the thread. The main loop does so for each world.
    class Use {
    public:
        explicit Use(Random& source);
        ~Use();
        Use(const Use&) = delete;

    private:
        Random* _before;
    };

private:
    std::mt19937_64 _engine;
};
