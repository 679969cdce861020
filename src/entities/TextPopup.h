#pragma once
#include "engine/objects/World.h"
#include "model/EffectTypes.h"
#include <deque>

// On clients: shows texts that rise above a creature, such as damage numbers. They appear one after another, a tenth of
// a second apart, so that they do not cover each other.
class TextPopup : public Component {
public:
    void Awake() override { WantUpdates(GetWorld().IsClient()); }
    void Update(float seconds) override;
    void Add(const std::string& message, FloatingValueType type, Vector2 position);

private:
    struct FloatingTextModel {
        FloatingValueType Type;
        std::string Message;
        Vector2 Position;
    };
    std::deque<FloatingTextModel> floatingTextModels;
    float _lastFloatingTextTick = 0;
};
