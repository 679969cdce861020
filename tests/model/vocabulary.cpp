/*
 * Holds the numbers and names of the enumerations to fixed values, because stored data refers to
 * members by number. Last checks how many members an enumeration has and returns the number of its
 * final one, and a few members from the middle are checked by themselves. TextOf, ValueOf and
 * IsKnown are tried on known and unknown members.
 */
#include "model/CharacterTypes.h"
#include "model/EffectTypes.h"
#include "model/ItemTypes.h"
#include "model/MapType.h"
#include "model/MasterySkillType.h"
#include "model/PerkType.h"
#include "model/SkillType.h"
#include "model/SocialTypes.h"
#include <gtest/gtest.h>

namespace {
// Size and last number work together: a member added with a number of its own changes the size
// even where the end stays put.
template <class E> int Last(std::size_t members) {
    EXPECT_EQ(AllOf<E>().size(), members);
    return static_cast<int>(AllOf<E>().back());
}
}

// A member that slips in or out moves the numbers of stored characters: size and end of each long list are nailed down.
TEST(Vocabulary, KeepsItsStoredNumbers) {
    EXPECT_EQ(Last<PerkType>(96), 9999);
    EXPECT_EQ(Last<SkillType>(51), 173);
    EXPECT_EQ(Last<MasterySkillType>(146), 145);
    EXPECT_EQ(Last<BuffType>(21), 20);
    EXPECT_EQ(Last<MarketCategory>(27), 26);
    EXPECT_EQ(Last<EquipmentSlotType>(17), 16);
    EXPECT_EQ(Last<EquipmentType>(18), 17);
    EXPECT_EQ(Last<MapType>(15), 18);
    EXPECT_EQ(Last<GameAnimationEffectType>(37), 404);
    // Members from inside the list, since a shift there need not reach the end.
    EXPECT_EQ(static_cast<int>(PerkType::SigilIntelligenceBonus), 110);
    EXPECT_EQ(static_cast<int>(PerkType::ReduceRequirements), 222);
    EXPECT_EQ(static_cast<int>(PerkType::ExcellentDamage), 421);
    EXPECT_EQ(static_cast<int>(PerkType::Karis), 1023);
    EXPECT_EQ(static_cast<int>(SkillType::PaladinRush), 42);
    EXPECT_EQ(static_cast<int>(ProfessionType::Leatherworking), 103);
}

TEST(Vocabulary, NamesItsMembersAndNumbersTheRest) {
    EXPECT_EQ(TextOf(PerkType::BonusPerk), "BonusPerk");
    EXPECT_EQ(TextOf(ClassType::None), "None");
    // A number without a member is written as its digits.
    EXPECT_EQ(TextOf(static_cast<ProfessionType>(60)), "60");
    EXPECT_EQ(ValueOf<PerkType>("IgniteResitance"), PerkType::IgniteResitance);
    EXPECT_FALSE(IsKnown(static_cast<RarityType>(6)));
}
