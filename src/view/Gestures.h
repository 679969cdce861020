#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/World.h"
#include <algorithm>
#include <memory>
#include <vector>

struct Being;

// Short movements of figures that only the screen makes.
struct Gestures {
    enum Kind {
        Lunge,
        Jolt,
        // At whom one strikes; where a blow lands; around somebody out of reach.
        Refusal
    };
    static constexpr float Lengths[] = {0.35f, 0.22f, 0.6f};  // seconds
    struct Gesture {
        std::weak_ptr<Being> who;
        Kind kind;
        Vector2 way;  // of a lunge
        float left;   // seconds
    };
    static void Make(const std::shared_ptr<Being>& who, Kind kind, Vector2 way = {}) {
        World::Current().Of<Gestures>().all.push_back({who, kind, way.Normalized(), Lengths[kind]});
    }

    void Step(float seconds) {
        for (Gesture& each : all) each.left -= seconds;
        std::erase_if(all, [](const Gesture& each) { return each.left <= 0 || each.who.expired(); });
    }
    // The latest of its kind; none: it makes none.
    const Gesture* Find(const std::shared_ptr<Being>& who, Kind kind) const {
        for (auto each = all.rbegin(); each != all.rend(); ++each)
            if (each->kind == kind && each->who.lock() == who) return &*each;
        return nullptr;
    }
    // From 1 to 0.
    float Left(const std::shared_ptr<Being>& who, Kind kind) const {
        const Gesture* gesture = Find(who, kind);
        return gesture ? gesture->left / Lengths[kind] : 0;
    }

    std::vector<Gesture> all;
};
