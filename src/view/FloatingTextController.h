#pragma once
#include "foundation/CustomColor.h"
#include "model/EffectTypes.h"
#include <string>

// How the words and numbers over creatures look, by their kind.
struct FloatingTextController {
    struct TextDetails {
        ::Color Color;
        int FontSize = 12, SortingOrder = 15;
        std::string Text;
    };
    static TextDetails GetTextDetails(FloatingValueType type, const std::string& text);  // throws for an unknown type
};
