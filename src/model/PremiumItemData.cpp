/*
 * Keeps the shop's goods in one constant list and writes the texts for buying them. Which of
 * VipDays, BoostHours and PetDays is not 0 tells what an entry is, and both message functions test
 * them in that order. An entry with none of them, such as a skin, falls through to the last case.
 */
#include "model/PremiumItemData.h"
#include <algorithm>
#include <fmt/format.h>

std::span<const PremiumItemData> PremiumItemData::All() {
    using enum PremiumItemType;
    // Static, so the span from All and the pointers from Find stay valid for the whole run. Fields
    // left out of a row keep their 0.
    static constexpr PremiumItemData all[] = {
        {VIP, 6, "VIP packet", 30},
        {XpBoost_1, 1, "Server 1h x2 XP", 0, 1},
        {XpBoost_2, 2, "Server 2h x2 XP", 0, 2},
        {XpBoost_5, 5, "Server 5h x2 XP", 0, 5},
        {PetSkeleton_14, 3, "Skeleton Pet 14 days", 0, 0, 14},
        {PetSkeleton_30, 6, "Skeleton Pet 30 days", 0, 0, 30},
        {SkinFemaleVampire, 5, "Vampire Skin", 0, 0, 0, CharacterSkinType::FemaleVampire},
        {SkinHolyWarrior, 5, "Holy Warrior Skin", 0, 0, 0, CharacterSkinType::HolyWarrior},
    };
    return all;
}

// Comparing with the end of a second span works because both look at the same array.
const PremiumItemData* PremiumItemData::Find(PremiumItemType type) {
    const auto found = std::ranges::find(All(), type, &PremiumItemData::Type);
    return found == All().end() ? nullptr : &*found;
}

// Adds the plural only above 1: 1 hour, 2 hours.
static std::string Hours(int hours) { return fmt::format("{} hour{}", hours, hours > 1 ? "s" : ""); }

std::string PremiumItemData::GetConfirmMessage() const {
    if (VipDays) return fmt::format("Are you sure you want to buy VIP packet for {} days?", VipDays);
    if (BoostHours)
        return fmt::format("Are you sure that you want to buy x2 Xp server boost for {}?", Hours(BoostHours));
    // A pet's title would add its number of days, so the question uses the bare name; skins are
    // asked for by title.
    return fmt::format("Are you sure that you want to buy {}?", PetDays ? "Skeleton Pet" : Title);
}

std::string PremiumItemData::GetInfoMessage() const {
    if (VipDays)
        return "Free Warps\n"
               "Increase amount of items that can be sold in market from <color=orange>10</color> to "
               "<color=orange>20</color>\n"
               "Increase storage max slots from <color=orange>200</color> to <color=orange>400</color>\n"
               "Get <color=orange>2</color> contract points instead of <color=orange>1</color>\n";
    // The duration appears twice in the text, hence the numbered placeholders.
    if (BoostHours)
        return fmt::format(
            "This option increases the amount of experience received x2 for the entire server for {0}. "
            "<color=orange>If this event is already active, it is extended by that {0}.</color>",
            Hours(BoostHours));
    return PetDays ? "You can equip a Skeleton Pet to the Pet slot.\n\rIt will collect "
                     "coins for you from loot within 8 meters."
                   : "";
}
