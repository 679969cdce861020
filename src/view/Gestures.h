#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/World.h"
#include <algorithm>
#include <memory>
#include <vector>

struct Being;

// Short movements of figures that exist on the screen alone: the server knows nothing of them.
struct Gestures {
    enum Kind {
        Lunge,    // the attacker, towards the target
        Jolt,     // the target that is hit
        Refusal,  // a shake of the head: the target is out of reach
        Chips     // a tool strikes small pieces off a gathering spot, which fly away and fall
    };
    static constexpr float Lengths[] = {0.35f, 0.22f, 0.6f, 0.7f};  // seconds
    struct Gesture {
        std::weak_ptr<Being> who;
        Kind kind;
        Vector2 way;  // direction of a lunge, or of the first chip
        float left;   // seconds until it ends
    };
    static void Make(const std::shared_ptr<Being>& who, Kind kind, Vector2 way = {}) {
        World::Current().Of<Gestures>().all.push_back({who, kind, way.Normalized(), Lengths[kind]});
    }

    void Step(float seconds) {
        for (Gesture& each : all) each.left -= seconds;
        std::erase_if(all, [](const Gesture& each) { return each.left <= 0 || each.who.expired(); });
    }
    // The latest gesture of this kind that `who` still makes, or null.
    const Gesture* Find(const std::shared_ptr<Being>& who, Kind kind) const {
        for (auto each = all.rbegin(); each != all.rend(); ++each)
            if (each->kind == kind && each->who.lock() == who) return &*each;
        return nullptr;
    }
    // How much of the gesture is left, from 1 to 0.
    float Left(const std::shared_ptr<Being>& who, Kind kind) const {
        const Gesture* gesture = Find(who, kind);
        return gesture ? gesture->left / Lengths[kind] : 0;
    }

    std::vector<Gesture> all;
};
