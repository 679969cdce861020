#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include <optional>
#include <string_view>

// What the premium shop sells, and for how many gems.
struct PremiumItemData {
    PremiumItemType Type{};
    int Price = 0;
    std::string_view Title;
    int VipDays = 0, BoostHours = 0, PetDays = 0;
    std::optional<CharacterSkinType> Skin = {};
    static const PremiumItemData* Find(PremiumItemType type);       // none for an unknown one
};
