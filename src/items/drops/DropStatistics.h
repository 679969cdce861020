#pragma once
#include "engine/objects/World.h"
#include "model/ItemTypes.h"
#include "persistence/repositories/Server.h"

struct GameStatistic {  // how many items came into the world on one day, UTC: GetWorld().Of<GameStatistic>()
    int32_t dbId = 0;   // 0: its row is being made
    DbGameStatisticData data;
    DbTime dateCreate;
};

// How many of what is worth counting came into the world today.
namespace DropStatistics {
using Data = DbGameStatisticData;
using Kind = int32_t Data::*;
using FiveKinds = std::array<Kind, 5>;  // of equipment from Magic to Ancient; of jewels from Magic to Epic, then Life

inline constexpr FiveKinds Dropped{
    &Data::DropEqMagic, &Data::DropEqRare, &Data::DropEqUnique, &Data::DropEqEpic, &Data::DropEqAncient};
inline constexpr FiveKinds MysteryBox{&Data::MysteryBoxEqMagic, &Data::MysteryBoxEqRare, &Data::MysteryBoxEqUnique,
    &Data::MysteryBoxEqEpic, &Data::MysteryBoxEqAncient};
inline constexpr FiveKinds LegendaryBox{&Data::LegendaryBoxEqMagic, &Data::LegendaryBoxEqRare,
    &Data::LegendaryBoxEqUnique, &Data::LegendaryBoxEqEpic, &Data::LegendaryBoxEqAncient};
inline constexpr FiveKinds Contract{&Data::ContractEqMagic, &Data::ContractEqRare, &Data::ContractEqUnique,
    &Data::ContractEqEpic, &Data::ContractEqEpic};  // contracts never give Ancient items
inline constexpr FiveKinds Jewels{
    &Data::JewelsMagic, &Data::JewelsRare, &Data::JewelsUnique, &Data::JewelsEpic, &Data::JewelsLife};
inline constexpr FiveKinds Shards{
    &Data::ShardsMagic, &Data::ShardsRare, &Data::ShardsUnique, &Data::ShardsEpic, &Data::ShardsLife};

inline void Count(Kind kind) {
    if (World* world = World::CurrentOrNone()) ++(world->Of<GameStatistic>().data.*kind);
}
inline void Count(const FiveKinds& kinds, RarityType rarity) {
    if (rarity != RarityType::Normal) Count(kinds.at(static_cast<std::size_t>(rarity) - 1));
}
}
