#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include <optional>
#include <span>
#include <string>
#include <string_view>

// What the premium shop sells, and for how many gems.
struct PremiumItemData {
    PremiumItemType Type{};
    int Price = 0;
    std::string_view Title;
    int VipDays = 0, BoostHours = 0, PetDays = 0;
    std::optional<CharacterSkinType> Skin = {};
    static std::span<const PremiumItemData> All();
    static const PremiumItemData* Find(PremiumItemType type);  // none for an unknown one

    std::string GetConfirmMessage() const;
    std::string_view GetInfoTitle() const { return BoostHours ? "Server x2 XP" : Title; }
    std::string GetInfoMessage() const;  // empty for skins: players see those
};
