#pragma once
#include "engine/objects/World.h"
#include "model/EffectTypes.h"
#include <deque>

// On clients: shows texts that rise above a creature, such as damage numbers. They appear one after another, a tenth of
// a second apart, so that they do not cover each other.
class TextPopup : public Component {
public:
    void Add(const std::string& message, FloatingValueType type, Vector2 position);

private:
    struct FloatingTextModel {
        FloatingValueType Type;
        std::string Message;
        Vector2 Position;
    };
    using Queue = std::deque<FloatingTextModel>;
    static Routine Show(World& world, std::shared_ptr<Queue> queue);
    std::shared_ptr<Queue> floatingTextModels = std::make_shared<Queue>();
};
