/*
 * Wears items down, repairs them and works out what they bring when sold or salvaged. Whole points
 * of durability, or pieces of ammunition, are in amountOrDurability, while durabilityDown gathers
 * the part not yet charged. DurabilityDown sends each event to the rule for the item's kind.
 * Repair and sale prices both start from the item's full price with quality included.
 */
#include "engine/base/Random.h"
#include "foundation/GameConstants.h"
#include "foundation/Rounding.h"
#include "model/GameItem.h"
#include "model/ItemPriceProvider.h"

// Wear gathers over many events until it passes the threshold of the item's kind, which costs one point of durability;
// a single event never costs more.
namespace {
// Subtracts the threshold instead of clearing the wear, so what goes beyond it counts towards the
// next point. At least one point must be left, which DurabilityDown checks.
void Lose(GameItem& item, float threshold) {
    --item.amountOrDurability;
    item.durabilityDown -= threshold;
}

void WearWeapon(GameItem& item, float targetDefense) {
    const auto* weapon = item.WeaponItem();
    const bool melee =
        weapon->RequiredAmunition() == AmmunitionType::None && weapon->Range() == GameConstants::NormalWeaponRange;
    const float threshold = melee ? 564 : 780, strength = 1.5f * static_cast<float>(item.MinimumDamage());
    if (strength <= 0) return;
    // Strong weapons wear more slowly. Against a defence of 300 a melee weapon with minimum damage
    // 100 gathers 600 / 150 = 4 a hit; 141 hits only reach 564, and the 142nd costs a point.
    item.durabilityDown += (targetDefense + targetDefense) / strength;
    if (item.durabilityDown > threshold) Lose(item, threshold);
}

void WearArmor(GameItem& item, float damage) {
    constexpr float Threshold = 69;
    const int32_t defense = 2 * item.Defense();
    // Armor without defence does not wear; going on would divide by zero.
    if (defense < 1) return;
    item.durabilityDown += damage / static_cast<float>(defense);
    if (item.durabilityDown > Threshold) Lose(item, Threshold);
}
}

// What `value` means depends on the kind: the target's defence for weapons, the damage for armor,
// plain wear for tools and pets. Ammunition loses one piece whatever the value.
void GameItem::DurabilityDown(float value) {
    if (amountOrDurability < 1) return;
    if (IsAmmunition()) {
        --amountOrDurability;
    } else if (IsWeaponItem()) {
        WearWeapon(*this, value);
    } else if (IsArmorItem()) {
        WearArmor(*this, value);
    } else if (IsTool() || (IsPet() && !IsPremiumItem())) {
        durabilityDown += value;
        if (durabilityDown >= 1) Lose(*this, 1);
    }
}

void GameItem::DurabilitDownOnDeath() {
    if (IsPet()) return;
    const int32_t loss = RoundFloorToInt(0.1f * static_cast<float>(MaxDurability()));
    // When less is left than the loss, the gathered wear is cleared too, as no point remains to
    // charge it to.
    if (amountOrDurability < loss) {
        amountOrDurability = 0;
        durabilityDown = 0;
    } else {
        amountOrDurability -= loss;
    }
}

float GameItem::DurabilityPercent() const {
    const int32_t most = MaxDurability();
    // An item without durability counts as whole, which also avoids dividing by zero.
    return most < 1 ? 1 : static_cast<float>(amountOrDurability) / static_cast<float>(most);
}

void GameItem::RepairItem() {
    amountOrDurability = MaxDurability();
    durabilityDown = 0;
}

int64_t GameItem::RepairItemPrice() const {
    if (!RequireRepair()) return 0;
    const float worth =
        0.4f * std::min(static_cast<float>(ItemPriceProvider::Calculate(*this, false)) / 3, 400'000'000.0f);
    // The root times its own root is worth to the power of 3/4, so repair costs rise more slowly
    // than the price. A price of 75,000 gives a worth of 10,000 and a factor of 1,000; at half
    // durability that makes 1 + 3 * 1,000 * 0.5 = 1,501, and 3,752 coins in the end.
    const float root = std::sqrt(worth);
    float price = 1 + 3 * root * std::sqrt(root) * (1 - DurabilityPercent());
    // Letting an item break completely costs 40% more.
    if (amountOrDurability <= 0) price *= 1.4f;
    return RoundFloorToLong(2.5f * price);
}

int64_t GameItem::SellPrice() const {
    return std::max<int64_t>(
        1, RoundFloorToLong(0.1f * static_cast<float>(ItemPriceProvider::Calculate(*this, false))));
}

bool GameItem::IsSalvageable() const { return IsEquipmentItem() && !IsPet(); }
int32_t GameItem::SalvageSigilShards() const { return level / 10 + 1; }
int32_t GameItem::SalvageJewelShards() const { return ::JewelItem::ShardsRequiredToCraft; }

std::vector<const ScriptableItem*> GameItem::GetPossibleSlavageMaterials() const {
    std::vector<const ScriptableItem*> materials;
    if (!IsCraftableItem()) return materials;
    for (const auto& ingredient : CraftableItem()->RequiredIngredients())
        materials.push_back(ingredient.materialItem.Get());
    // Adds the jewel of each rarity up to the item's own.
    for (const auto& [step, jewel] : ScriptableItem::RarityJewels())
        if (step <= rarity) materials.push_back(jewel);
    return materials;
}

std::vector<std::pair<int32_t, int32_t>> GameItem::GetMaterialsForSalvage() const {
    std::vector<std::pair<int32_t, int32_t>> materials;
    const auto recipe =
        IsCraftableItem() ? CraftableItem()->RequiredIngredients() : std::span<const RequiredIngredientModel>();
    if (recipe.empty()) return materials;

    std::vector<int32_t> pool;  // all ingredients of the item, and half as many again for each upgrade level
    for (const auto& [material, amount] : recipe)
        for (int step = 0; step <= level; ++step) pool.insert(pool.end(), amount + amount * step / 2, material->Hash());
    // Shuffled before the cut, so that what remains is a random choice across all ingredients.
    Random::Shuffle(pool);
    // Keeps 10 to 31 percent, rounded down: an amount of 4 at level 2 fills the pool with 4 + 6 +
    // 8 = 18, of which 1 to 5 remain.
    pool.resize(RoundFloorToInt(Random::Range(0.1f, 0.31f) * static_cast<float>(pool.size())));
    for (const int32_t hash : pool) {
        const auto known = std::ranges::find(materials, hash, &std::pair<int32_t, int32_t>::first);
        if (known == materials.end()) materials.emplace_back(hash, 1);
        else ++known->second;
    }
    // Small pools can round down to nothing, as one of 3 always does; then there is a 30% chance
    // of a single ingredient.
    if (materials.empty() && Random::Value() < 0.3f)
        materials.emplace_back(recipe[Random::Range(0, static_cast<int>(recipe.size()))].materialItem->Hash(), 1);
    return materials;
}
