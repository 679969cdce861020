#pragma once
#include "model/ItemTypes.h"
#include <algorithm>
#include <array>

// Which kinds of offers belong together. The windows and the server's searches must agree on that.
namespace MarketHelper {
constexpr bool IsWeapon(MarketCategory category) {
    return category >= MarketCategory::Axe && category <= MarketCategory::Mace;
}
constexpr bool IsArmor(MarketCategory category) {
    return category >= MarketCategory::Heavy && category <= MarketCategory::Cloth;
}
// Resources are bought by the piece, and buyers see one row for each kind instead of one for each seller.
constexpr bool IsResource(MarketCategory category) {
    using enum MarketCategory;
    return category == Consumable || category == RawMaterial || category == Material || category == Jewel ||
           category == Misc;
}
}
