#include "client/controls/ItemIconUIController.h"

#include "client/controls/Words.h"
#include "model/GameItem.h"

namespace {
QString Mark(const ScriptableItem* definition, std::optional<TierType> tier) {
    if (!tier || !ItemIconUIController::WithTier(definition)) return {};
    return tier == TierType::Rookie ? QString("R") : Text(NameOf(*tier));
}
}

bool ItemIconUIController::WithTier(const ScriptableItem* si) {
    return !si || !(si->Is<ClassSigilItem>() || si->Is<JewelItem>() || si->Is<PetItem>());
}

void ItemIconUIController::Setup(const GameItem& item, std::optional<TierType> itemTierType) {
    picture = Text(item.Icon());
    tier = Mark(item.Data(), itemTierType ? itemTierType : item.GetTierType());
    stack = item.IsStackable() && item.amountOrDurability > 1;
    corner = stack || (item.IsAmmunition() && item.amountOrDurability > 1)
                 ? QString::number(item.amountOrDurability)
                 : QString();
    rarity = item.IsJewel() || item.IsShardMaterialItem() ? 0 : static_cast<int>(item.rarity);
    quality = static_cast<int>(item.quality);
    broken = !item.CheckDurability();
}

void ItemIconUIController::Setup(const ScriptableItem& scriptableItem, std::optional<TierType> itemTierType) {
    picture = Text(scriptableItem.Icon());
    tier = Mark(&scriptableItem, itemTierType ? itemTierType : scriptableItem.GetTierType());
}
