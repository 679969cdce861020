#pragma once
#include "model/SocialTypes.h"

// What the upgrades of a castle's object are worth, from stage 0 to 4, and what the next one costs the guild.
namespace CastleObjectEntityProvider {
inline constexpr int MaxStage = 4;
// Of a door.
inline constexpr int HpPerStage[] = {500'000, 1'125'000, 1'750'000, 2'375'000, 3'000'000},
                     DefensePerStage[] = {100, 204, 308, 412, 520};

constexpr int UpgradeCost(int stage) { return 1'000'000 * (stage + 1); }
constexpr int GetMaxHp(CastleObjectType type, int stage) {
    return type == CastleObjectType::Door ? HpPerStage[stage] : 500'000 * (stage + 1);
}
constexpr int GetDefense(CastleObjectType type, int stage) {
    return type == CastleObjectType::Door ? DefensePerStage[stage] : 110 * (stage + 1);
}
// The share of its whole that it recovers every three seconds.
constexpr float GetRecovery(CastleObjectType type, int stage) {
    return static_cast<float>(stage) * (type == CastleObjectType::Door ? 0.005f : 0.0075f);
}
}
