#include "model/PremiumItemData.h"
#include <algorithm>
#include <iterator>

const PremiumItemData* PremiumItemData::Find(PremiumItemType type) {
    using enum PremiumItemType;
    static constexpr PremiumItemData all[] = {
        {VIP, 6, "VIP packet", 30},
        {XpBoost_1, 1, "Server 1h x2 XP", 0, 1},
        {XpBoost_2, 2, "Server 2h x2 XP", 0, 2},
        {XpBoost_5, 5, "Server 5h x2 XP", 0, 5},
        {PetSkeleton_14, 3, "Skeleton Pet 14 days", 0, 0, 14},
        {PetSkeleton_30, 6, "Skeleton Pet 30 days", 0, 0, 30},
        {SkinFemaleVampire, 5, "Vampire Skin", 0, 0, 0, CharacterSkinType::FemaleVampire},
        {SkinHolyWarrior, 5, "Holy Warrrior Skin", 0, 0, 0, CharacterSkinType::HolyWarrior},
    };
    const auto* found = std::ranges::find(all, type, &PremiumItemData::Type);
    return found == std::end(all) ? nullptr : found;
}
