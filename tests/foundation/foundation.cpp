/*
 * Checks small functions that keep no state between calls, from rounding, text and formulas to
 * angles, names, directions and colours, plus the random choice from a list. Each test compares
 * results with numbers worked out beforehand, chosen mostly at the limits where a rule changes.
 */
#include "engine/base/Random.h"
#include "foundation/CustomColor.h"
#include "foundation/Direction.h"
#include "foundation/GameFormula.h"
#include "foundation/GameUtils.h"
#include "foundation/Rounding.h"
#include "foundation/StableHash.h"
#include "foundation/Texts.h"
#include <gtest/gtest.h>

TEST(Rounding, GoesDownOrToTheNearestAndNeverOutOfRange) {
    EXPECT_EQ(RoundFloorToInt(-0.5f), -1);
    EXPECT_EQ(RoundToInt(0.5f), 1);
    // Halves go away from zero, on both sides. 1.25 is exact in binary, so the cases with one
    // decimal are true halves as well.
    EXPECT_EQ(RoundToInt(-0.5f), -1);
    EXPECT_EQ(RoundToInt(1.49f), 1);
    EXPECT_EQ(Round(1.25, 1), 1.3f);
    EXPECT_EQ(Round(-1.25, 1), -1.3f);
    EXPECT_EQ(Round(0.0004, 2), 0);
    // 3e9 does not fit into 32 bits, and a plain cast of it would be undefined. The result stops
    // at the nearest limit instead, and NaN becomes 0.
    EXPECT_EQ(RoundFloorToInt(3e9f), INT32_MAX);
    EXPECT_EQ(RoundFloorToLong(1e30f), INT64_MAX);
    EXPECT_EQ(RoundFloorToLong(-1e30f), INT64_MIN);
    EXPECT_EQ(RoundFloorToByte(-1), 0);
    EXPECT_EQ(RoundFloorToInt(NAN), 0);
}

TEST(Texts, HashCountsUtf16Units) {
    // Two bytes of UTF-8 but one UTF-16 unit, so one round: 23 * 31 + 233 = 946. The next text is
    // four bytes and a surrogate pair, so two rounds.
    EXPECT_EQ(GetScriptedStableHashCode("\xc3\xa9"), 23 * 31 + 0xe9);
    EXPECT_EQ(GetScriptedStableHashCode("\xf0\x9f\x98\x80"), (23 * 31 + 0xd83d) * 31 + 0xde00);
    EXPECT_LT(GetScriptedStableHashCode("1.ShortSword, and a long tail"), INT32_MAX);
}

TEST(Texts, FillTakesWhateverADesignerWrites) {
    EXPECT_EQ(Fill("{0} restores {1}, {0}", "It", 12), "It restores 12, It");
    // A number without an argument, a brace without a number and one that is not closed all stay
    // as they were written.
    EXPECT_EQ(Fill("{2} {x} { {} {0", 1), "{2} {x} { {} {0");
    EXPECT_EQ(Plain(12.0f) + Plain(1.5f) + Plain(0.25f), "121.50.25");
}

TEST(Formulas, GiveTheirWorkedNumbers) {
    // Up to level 200 the numbers follow 10 * L^3 + 90 * L^2, so level 2 gives 80 + 360 = 440.
    // Above it, with n = L - 200, 1000 * n^3 + 3000 * n^2 comes on top: 4,000 at level 201. The
    // last two no longer fit into 32 bits.
    const std::pair<int64_t, int64_t> cases[]{{1, 100}, {2, 440}, {10, 19'000}, {199, 82'370'080}, {200, 83'600'000},
        {201, 84'846'100}, {399, 8'648'942'080}, {400, 8'774'400'000}};
    for (const auto& [level, experience] : cases) EXPECT_EQ(GameFormula::ExperienceToLevel(level), experience) << level;
    EXPECT_EQ(GameUtils::CalculateAttackSpeed(0), 2.25f);
    EXPECT_EQ(GameConstants::DimensionMapMaxLevel(TierType::III), 180);
    EXPECT_EQ(GameConstants::DimensionMapMaxLevel(TierType::Rookie), std::nullopt);
}

TEST(Ranges, ServerIsALittleMoreGenerous) {
    const Vector2 here{0, 0}, there{3, 0};
    EXPECT_TRUE(GameUtils::IsInInteractionRange(here, there));
    EXPECT_FALSE(GameUtils::ClientIsInInteractionRange(here, there));
    // Degrees count from the x axis towards y and go negative below it. No way at all gives 0
    // instead of NaN.
    const std::pair<Vector2, float> ways[]{{{1, 0}, 0}, {{0, 1}, 90}, {{-1, 0}, 180}, {{0, -1}, -90}, {{0, 0}, 0}};
    for (const auto& [way, angle] : ways) EXPECT_FLOAT_EQ(GameUtils::AngleTo({2, 3}, Vector2{2, 3} + way), angle);
    // -175 and 170 are 15 degrees apart across the seam at 180, not 345.
    EXPECT_TRUE(GameUtils::CheckIfIsInAngle(-175, 170, 40));
    EXPECT_TRUE(GameUtils::CheckIfIsInAngle(175, -170, 40));
    EXPECT_FALSE(GameUtils::CheckIfIsInAngle(100, 170, 40));
}

TEST(Names, ArePlainAndOfTheRightLength) {
    using namespace GameConstants::Validation;
    // Four and sixteen characters are the shortest and longest here; the bad ones include three
    // and seventeen.
    for (const char* good : {"Hero", "a_1234567890_ABC", "____"}) EXPECT_TRUE(IsAllowedCharacterName(good)) << good;
    for (const char* bad : {"abc", "a1234567890123456", "a-bc", "a bc", "h\xc3\xa9ros", ""})
        EXPECT_FALSE(IsAllowedAccountName(bad)) << bad;
    for (const char* good : {" me@home.org ", "a.b+c@home.org", "x@ab.cd.ef", "a@b@cd.ef", "ann@my-company.com",
             "ann@universityoflife.org", "o'hara_@mail.dept.example.museum"})
        EXPECT_TRUE(EmailValid(good)) << good;
    // The whole text has to be one address: a further line or a second address behind a comma
    // spoils it, while blanks around a good one do not.
    for (const char* bad : {"me@h.org", "me@home.o", "@home.org", "me@home", "me.too@home", "me@home..org",
             "me@.home.org", "me@home.org.", "me@home.org\nBcc: you@home.org", "a@bc.de,f@gh.ij", ""}) {
        EXPECT_FALSE(EmailValid(bad)) << bad;
    }
}

TEST(Direction, DiagonalsLookUpOrDown) {
    using enum DirectionType;
    // Where x and y are equally large the vertical wins, otherwise the larger one. Standing still
    // looks down.
    const std::pair<Vector2, DirectionType> cases[]{
        {{0, 0}, Bottom},
        {{0.7071068f, 0.7071068f}, Top},
        {{0.7071068f, -0.7071068f}, Bottom},
        {{-1, 0}, Left},
        {{1, 0}, Right},
        {{0.6f, 0.8f}, Top},
        {{0.8f, -0.6f}, Right},
    };
    for (const auto& [way, facing] : cases)
        EXPECT_EQ(DirectionHelper::GetLookDirection(way), facing) << way.x << ' ' << way.y;
    for (int i = 0; i < 100; ++i) {
        const Vector2 left = DirectionHelper::GetDirectionRandomVector(Left);
        EXPECT_TRUE(left.y == 0 && left.x >= -1 && left.x <= -0.5f);
    }
    EXPECT_EQ(DirectionHelper::GetDirectionVector(static_cast<DirectionType>(9)), Vector2{});
}

TEST(Colors, WriteThemselvesForRichText) {
    EXPECT_EQ(ToHexString(CustomColor::RequiredColor), "FF4646");
    EXPECT_EQ(GetViewColor(QualityType::Masterpiece), CustomColor::MasterpieceQualityColor);
    EXPECT_EQ(GetRarityColor(static_cast<RarityType>(6)), Color{});
}

TEST(Random, ElementComesFromTheListAndLeavesItAlone) {
    const std::vector<int> none, some{1, 2, 3};
    EXPECT_EQ(Random::Element(none), nullptr);
    int seen = 0;
    // Each value sets its own bit, so 1, 2 and 3 together give 0b1110. With 200 draws it is next
    // to impossible to miss one.
    for (int i = 0; i < 200; ++i) seen |= 1 << *Random::Element(some);
    EXPECT_EQ(seen, 0b1110);
}
