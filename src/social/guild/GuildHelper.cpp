/*
 * Holds the rules that turn a guild's level into bonuses, blessings, contract tiers, daily points
 * and rewards. Most of them count how many thresholds of a list the level has reached. GetBenefits
 * asks the same functions for each level and its predecessor, so its texts follow the lists by
 * themselves.
 */
#include "social/guild/GuildHelper.h"
#include "foundation/GameConstants.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "foundation/UtcTicks.h"
#include "player/ServerDate.h"
#include <algorithm>
#include <array>

namespace {
// The guild levels at which a bonus, a blessing, the contracts' tier or the daily points rise by one.
constexpr std::array Experience{1, 10, 19, 28, 37}, Coins{3, 12, 21, 30, 39}, Tiers{4, 9, 13, 18, 22};
constexpr std::array Points{3, 5, 7, 10, 14, 24};
// Counts the thresholds up to this level: in Experience, level 19 has reached 1, 10 and 19, which
// gives 3. Level 0 reaches none, so callers may ask for the level before the first.
int Reached(const auto& levels, int level) {
    return static_cast<int>(std::ranges::count_if(levels, [=](int each) { return each <= level; }));
}

// Half of the experience that the levels from 2 on take.
constexpr std::array HalfXpTable{700, 1400, 5800, 18000, 40000, 78000, 134000, 212000, 315000, 448000, 614000, 817000,
    1060000, 1348000, 1683000, 2069000, 2510000, 3011000, 3574000, 4202000, 4901000, 5673000, 6523000, 7453000, 8467000,
    9570000, 10765000, 12055000, 13444000, 14944000, 16544000, 18255000, 20020000, 21944000, 23055000, 26684000,
    28854000, 30594000, 33453000, 38000000};
// GetRequiredXpToLevelUp takes level 2 from index 0, so the table needs one entry for each level
// after the first.
static_assert(HalfXpTable.size() == GameConstants::GuildMaxLevel - 1);

// Fills in the new value if `level` brings more than the level before; empty: it does not.
std::string Risen(std::string_view text, const auto& of, int level) {
    const int now = of(level);
    return now > of(level - 1) ? Fill(text, now) : "";
}
}

bool GuildHelper::IsValidGuildName(std::string_view name) {
    const auto allowed = [](char each) {
        return (each >= 'a' && each <= 'z') || (each >= 'A' && each <= 'Z') || (each >= '0' && each <= '9') ||
               each == '_';
    };
    // The size is in bytes, which equals the number of characters here, because only ASCII passes.
    return name.size() >= 3 && name.size() <= LongestName && std::ranges::all_of(name, allowed);
}

int64_t GuildHelper::GetRequiredXpToLevelUp(int nextLevel) {
    // Level 2 takes 2 * 700 = 1400. AddExperience takes the 0 beyond the last level as a sign not
    // to rise.
    return nextLevel >= 2 && nextLevel <= GameConstants::GuildMaxLevel
               ? 2 * int64_t{HalfXpTable[static_cast<std::size_t>(nextLevel - 2)]}
               : 0;
}

// The members' bonus rises one level after the blessing of the same list.
float GuildHelper::GetExperienceBonus(int level) { return static_cast<float>(Reached(Experience, level - 1)) / 100; }
float GuildHelper::GetCoinsBonus(int level) { return static_cast<float>(Reached(Coins, level - 1)) / 100; }

int GuildHelper::GetMaxBlessingLevelAvailable(BlessingType type, int guildLevel) {
    return Reached(type == BlessingType::EXP ? Experience : Coins, guildLevel);
}

int GuildHelper::GetBlessingCost(int level) {
    constexpr int Costs[]{25000, 70000, 150000, 500000, 1000000};
    // Levels outside 1 to 5 get the nearest price instead of reading past the array.
    return Costs[std::clamp(level, 1, 5) - 1];
}

std::string GuildHelper::BlessingDescription(BlessingType type, int level) {
    return Fill("{0} bonus increases by {1}% for {2}h", NameOf(type), GetBlessingBonus(type, level),
        GetBlessingDurationInHours(level));
}

int64_t GuildHelper::BuffTicksRemaining(const GameGuildBlessing& blessing) {
    return std::max<int64_t>(blessing.ticksEnd - ServerDate::Now(), 0);
}

int64_t GuildHelper::Today() {
    const int64_t now = UtcTicks::Now();
    // Taking off the rest of the day leaves whole days, so two results differ by a multiple of a
    // day. CheckContractPoints divides by that.
    return now - now % (24 * 3600 * UtcTicks::PerSecond);
}
int GuildHelper::GetGuildPoints(int level) { return Reached(Points, level); }
int GuildHelper::GetMaxTierForContracts(int level) { return Reached(Tiers, level - 1); }

int64_t GuildHelper::TicksToNewContracts(int64_t lastRefresh) {
    // A guild that has never drawn offers has 0 here, which lies so far back that the result is
    // negative: they are due at once.
    return lastRefresh + GameConstants::MinutesBetweenRefreshContracts * 60 * UtcTicks::PerSecond - ServerDate::Now();
}

std::string GuildHelper::GetDescription(ContractQuestType type, TierType tier, int count, int metadata) {
    if (type == ContractQuestType::Points)
        return Fill("Gain {0} points by killing monsters ({1} tier)", count, GetRomanNumerals(tier));
    return type == ContractQuestType::LevelRangeKill
               ? Fill("Kill {0} monsters ({1}-{2} level range)", count, metadata, metadata + 3)
               : "";
}

int64_t GuildHelper::GetXpReward(ContractQuestType type, TierType tier, int count, int metadata) {
    if (type == ContractQuestType::Points) {
        // 45000 points in tier 2: the middle is 30, so this is 1500 monsters; 1500 * 0.25 * 15
        // gives 5625. Both divisions drop their remainder.
        const int middle = 20 * Number(tier) - 10;  // the middle of the tier's levels
        return RoundFloorToLong(static_cast<float>(count / middle) * 0.25f * static_cast<float>(middle / 2));
    }
    // 1500 kills from level 20 on: 500 * (21 / 2), where the division drops the half, gives 5000.
    return RoundFloorToLong(static_cast<float>(count) / 3 *
                            static_cast<float>((metadata + (type == ContractQuestType::LevelRangeKill)) / 2));
}

const std::vector<GuildHelper::GuildBenefits>& GuildHelper::GetBenefits() {
    // Built at the first call and then shared, so the reference stays valid. Index 0 is level 1.
    static const std::vector<GuildBenefits> all = [] {
        const auto blessing = [](BlessingType type) {
            return [type](int level) {
                // The list already grants the first experience blessing at level 1, but it counts
                // as 0 there. So it appears as new at level 2, where blessings begin.
                return level < LowestLevelForBlessing ? 0 : GetMaxBlessingLevelAvailable(type, level);
            };
        };
        const auto percent = [](float (*bonus)(int)) {
            // Rounded, because a fraction such as 0.03 is not exact in a float, and cutting it off
            // could lose a percent.
            return [bonus](int level) { return RoundToInt(bonus(level) * 100); };
        };
        std::vector<GuildBenefits> benefits;
        for (int level = 1; level <= GameConstants::GuildMaxLevel; ++level) {
            GuildBenefits& brings = benefits.emplace_back();
            const int tier = GetMaxTierForContracts(level);
            if (level == 1) brings.content = "Guild donations";
            else if (tier > GetMaxTierForContracts(level - 1))
                brings.content = Fill("Unlock contract tier {0}", GetRomanNumerals(static_cast<TierType>(tier)));
            // The texts are joined without a separator. That works because no two of these lists
            // rise at the same level, here or in the buffs below; new thresholds must keep to
            // this.
            brings.skills = Risen("Guild blessing: Exp Lvl {0}", blessing(BlessingType::EXP), level) +
                            Risen("Guild blessing: Coins Lvl {0}", blessing(BlessingType::Coins), level);
            brings.buffs =
                Risen("Members' experience bonus {0}%", percent(GetExperienceBonus), level) +
                Risen("Members' coins bonus {0}%", percent(GetCoinsBonus), level) +
                Risen(GetGuildPoints(level) == 1 ? "{0} contract point per day" : "{0} contract points per day",
                    GetGuildPoints, level);
        }
        return benefits;
    }();
    return all;
}
