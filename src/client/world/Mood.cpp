/*
 * Holds the fixed tables behind the look of the maps and finds rows in them by map type or by
 * name. The three lookups walk their table from the front and accept only an exact match, so a new
 * variant of a scenery kind needs its own row. The moods and breaths are handed out by reference
 * or pointer into these tables, and stay valid while the program runs.
 */
#include "client/world/Mood.h"

#include <algorithm>

namespace {

constexpr Drift kSeeds[] = {{"Seed", 7, {0.5, 0.12}}};
constexpr Drift kSnow[] = {{"Snowflake", 240, {0.5, 1.3}}};
constexpr Drift kDust[] = {{"Spark", 36, {0.1, -0.15}, 0xd8a860}};
constexpr Drift kSea[] = {{"Bubble", 44, {0, -0.8}}, {"Spark", 24, {0.25, 0.1}, 0x60a0a0}};
constexpr Drift kSandstorm[] = {{"Sand", 60, {3.5, 0.3}}};
constexpr Drift kVoid[] = {{"Spark", 60, {0.15, -0.4}, 0x9040d0}, {"Spark", 30, {-0.1, -0.25}, 0x40a0c0}};

// The first row also serves maps that have none. It sets only the air and so keeps Mood's plain
// white light.
const std::pair<MapType, Mood> kMoods[] = {
    {MapType::Loren, {.air = kSeeds}},
    {MapType::Frigidia, {{0.97f, 0.98f, 1, 0}, kSnow}},
    {MapType::RuinedTower, {{0.74f, 0.68f, 0.84f, 0}, kDust}},
    {MapType::Atlantis, {{0.56f, 0.80f, 0.97f, 0.15f}, kSea}},
    {MapType::Tarkan, {{1, 0.96f, 0.9f, 0}, kSandstorm}},
    {MapType::DarkDimension, {{0.82f, 0.74f, 0.95f, 0}, kVoid}},
    {MapType::Cave, {{0.6f, 0.54f, 0.74f, 0}, kDust}},
    {MapType::Castle, {{0.9f, 0.87f, 0.95f, 0}, kDust}}};

constexpr uint32_t kWarm = 0xffc870, kFire = 0xff9a48, kBlue = 0x58b8ff, kViolet = 0xb868ff, kCyan = 0x48c8e0, kPink = 0xe060c0;

constexpr std::pair<std::string_view, uint32_t> kGlows[] = {{"lamp", kWarm}, {"candles", kWarm}, {"candle", kWarm}, {"fire", kFire}, {"bluefire", kBlue},
    {"violetfire", kViolet}, {"crystal", kCyan}, {"pinkcrystal", kPink}, {"glowcaps1", kCyan}, {"glowcaps2", kPink}, {"arch", 0x9060ff}};

// The leaves start `high` units above the foot and fall 0.2 less, so they end just above the
// ground: for 2.4 they start at -2.4, fall 2.2 and end at -0.2, give or take the scatter of the
// start.
constexpr Breath Leaves(const char* picture, double high) {
    return {picture, 1, 0.12, 7, {0, -high}, {1, 0.6}, {0.9, high - 0.2}, {0.35, 0}, 4};
}
// Fading takes the last 0.6 of a life of 1.7 seconds, so an ember has its full strength for only
// about 0.7 seconds, while it rises and shrinks towards 0.4 of its size.
constexpr Breath Embers(uint32_t glow) { return {"Spark", 4, 0.7, 1.7, {0, -1}, {0.2, 0.1}, {0.3, -1.5}, {0.12, 0}, 0, 0.6, 0.4, glow}; }
constexpr Breath Spores(uint32_t glow) { return {"Spark", 3, 0.6, 5, {0, -0.4}, {0.5, 0.2}, {0.2, -1.3}, {0.2, 0}, 0, 0.5, 0.6, glow}; }
// `often` thins them out: at 0.06, as for grass, about one in seventeen appears.
constexpr Breath Butterfly(const char* picture, double often) { return {picture, 1, often, 14, {0, -0.4}, {1.2, 0.8}, {1.5, -0.6}, {0.9, 0.5}, 9}; }

// The puffs start 1.3 to the right of the foot and 4.45 above it, with almost no scatter, so the
// houses that share this need their chimney drawn at that spot.
constexpr Breath kSmoke{"Puff", 5, 1, 6, {1.3, -4.45}, {0.05, 0}, {0.9, -2.4}, {0.12, 0}, 0, 0.85, 2.6};
constexpr Breath kGreenLeaves = Leaves("Leaf", 2.4), kRedLeaves = Leaves("AutumnLeaf", 2.2);
constexpr Breath kPetals{"Petal", 3, 0.45, 7, {0, -2}, {0.9, 0.5}, {1.2, 1.9}, {0.3, 0}, 5};
constexpr Breath kBubbles{"Bubble", 2, 0.35, 4, {0, -0.8}, {0.3, 0.3}, {0.1, -2.4}, {0.12, 0}};
// With no way and no sway, each stays where it began.
constexpr Breath kRipple{"Ripple", 2, 0.5, 3.2, {0, 0}, {1.5, 1.5}, {}, {}};
constexpr Breath kGlint{"Glint", 3, 0.3, 0.9, {0, 0}, {1.8, 1.8}, {}, {}, 0, 0.6, 1, 0xffffff};

// Forests are drawn as many trees: each alone gives little.
const std::pair<std::string_view, Breath> kBreaths[] = {{"cottage1", kSmoke}, {"cottage2", kSmoke}, {"cottage3", kSmoke}, {"bluehouse", kSmoke},
    {"greenhouse", kSmoke}, {"smithy", kSmoke}, {"snowhouse", kSmoke}, {"snowhall", kSmoke}, {"oak1", kGreenLeaves}, {"oak2", kGreenLeaves},
    {"oak3", kGreenLeaves}, {"greatoak", Leaves("Leaf", 4.2)}, {"autumn1", kRedLeaves}, {"autumn2", kRedLeaves}, {"blossom", kPetals},
    {"fire", Embers(kFire)}, {"bluefire", Embers(kBlue)}, {"violetfire", Embers(kViolet)}, {"glowcaps1", Spores(kCyan)},
    {"glowcaps2", Spores(kPink)}, {"shard1", Spores(kViolet)}, {"shard2", Spores(kViolet)}, {"shard3", Spores(kViolet)}, {"kelp1", kBubbles},
    {"kelp2", kBubbles}, {"coral1", kBubbles}, {"coral2", kBubbles}, {"planter1", Butterfly("Butterfly", 0.25)},
    {"planter2", Butterfly("BlueButterfly", 0.25)}, {"grass", Butterfly("Butterfly", 0.06)}, {"water", kRipple}, {"snow", kGlint}, {"ice", kGlint}};

}  // namespace

const Mood& MoodOf(MapType map) {
    const auto found = std::ranges::find(kMoods, map, &std::pair<MapType, Mood>::first);
    return found == std::end(kMoods) ? kMoods[0].second : found->second;
}

uint32_t GlowOf(std::string_view kind) {
    const auto found = std::ranges::find(kGlows, kind, &std::pair<std::string_view, uint32_t>::first);
    return found == std::end(kGlows) ? 0 : found->second;
}

const Breath* BreathOf(std::string_view kind) {
    const auto found = std::ranges::find(kBreaths, kind, &std::pair<std::string_view, Breath>::first);
    return found == std::end(kBreaths) ? nullptr : &found->second;
}
