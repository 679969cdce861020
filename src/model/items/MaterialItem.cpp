/*
 * Raises a gathering chance linearly with levels above the requirement, capped at maxChance.
 */
#include "model/items/MaterialItem.h"

float RawMaterialItem::GatheringChance(int professionLevel, float perLevel) const {
    const int above = professionLevel - _requiredProfessionLevel;
    return above < 0 ? -1 : std::min(maxChance, minChance + static_cast<float>(above) * perLevel);
}
