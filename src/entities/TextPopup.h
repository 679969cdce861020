#pragma once
#include "engine/objects/World.h"
#include "model/EffectTypes.h"
#include <deque>

// On clients: shows texts that rise above a creature, such as damage numbers. They appear one after another, a tenth of
// a second apart, and side by side, so that they do not cover each other.
class TextPopup : public Component {
public:
    // `own`: it concerns the player of this client; what companions do is written small and pale.
    void Add(const std::string& message, FloatingValueType type, Vector2 position, bool own = true);

private:
    struct FloatingTextModel {
        FloatingValueType Type;
        std::string Message;
        Vector2 Position;
        bool Own;
    };
    struct Queue {
        std::deque<FloatingTextModel> floatingTextModels;
        double last = -1;  // when a text appeared last, in the world's time
        int column = 0;    // where: 0 in the middle, 1 on the right, 2 on the left
        bool own = false;  // over the player's own character
    };
    static Routine Show(World& world, std::shared_ptr<Queue> queue);
    const std::shared_ptr<Queue> _queue = std::make_shared<Queue>();
};
