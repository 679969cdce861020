#pragma once
#include "model/SocialTypes.h"

// The strength of the castle's doors, guardians and statues at each upgrade stage (0 to 4), and what the next stage
// costs the guild.
namespace CastleObjectEntityProvider {
inline constexpr int MaxStage = 4;
// Only for doors. The other objects follow the formulas below.
inline constexpr int HpPerStage[] = {500'000, 1'125'000, 1'750'000, 2'375'000, 3'000'000},
                     DefensePerStage[] = {100, 204, 308, 412, 520};

constexpr int UpgradeCost(int stage) { return 1'000'000 * (stage + 1); }
constexpr int GetMaxHp(CastleObjectType type, int stage) {
    return type == CastleObjectType::Door ? HpPerStage[stage] : 500'000 * (stage + 1);
}
constexpr int GetDefense(CastleObjectType type, int stage) {
    return type == CastleObjectType::Door ? DefensePerStage[stage] : 110 * (stage + 1);
}
// The share of its maximum health that an object recovers every three seconds.
constexpr float GetRecovery(CastleObjectType type, int stage) {
    return static_cast<float>(stage) * (type == CastleObjectType::Door ? 0.005f : 0.0075f);
}
}
