/*
 * Answers which upgrades an item can take, with what chance, at what price and from which
 * ingredients, and carries them out. These steps are separate: the methods that change the item
 * neither roll the chance nor take the ingredients, and check little beyond the highest value, so
 * the caller must ask the matching check first. Perks and perksValues are parallel lists and have
 * to grow together.
 */
#include "engine/base/Random.h"
#include "foundation/Rounding.h"
#include "model/AncientSets.h"
#include "model/GameItem.h"
#include "model/ItemPriceProvider.h"
#include "model/PerksProvider.h"

namespace {
using enum RarityType;

constexpr int SigilMaxLevel = 250;

// How much of an ingredient an item of this level takes: with each level two fifths more, and at least one more.
int32_t GrownAmount(int32_t amount, int level) {
    float grown = static_cast<float>(amount);
    // The fraction is kept from level to level and cut only at the end. An amount of 5 grows to 7,
    // 9.8 and 13.72, so level 3 takes 13; an amount of 1 grows to 2, 3 and 4.2, which makes 4.
    for (; level > 0; --level) grown += std::max(0.4f * grown, 1.0f);
    return RoundFloorToByte(grown);
}

// Leaves quality out of the price, so it does not sway the enchant chance.
float Value(const GameItem& item) { return static_cast<float>(ItemPriceProvider::Calculate(item, true)); }
}

// The check for equipment has to come first, because the highest level is read from the equipment
// definition.
bool GameItem::CanLevelBeUpgraded(const ItemUser& player) const {
    if (!IsEquipmentItem() || IsAmmunition() || IsRookieTool() || IsPet() || (IsJewelery() && rarity == Ancient))
        return false;
    // Other equipment has a highest level of its own. A class sigil can reach the level of the character who upgrades
    // it.
    return level <
           (IsClassSigilItem() ? std::min(player.CurrentLevel(), SigilMaxLevel) : EquipmentItem()->ItemMaxLevel());
}

bool GameItem::IsQualityUpgradable() const {
    return IsEquipmentItem() && !IsAmmunition() && !IsClassSigilItem() && !IsRookieTool() && !IsJewelery() &&
           !IsPet() && quality < QualityType::Masterpiece;
}

// Not the same kinds as for quality: jewelery can gain rarity but no quality, and wings the
// reverse. Upgrades end at Epic, so they never lead to Ancient.
bool GameItem::IsRarityUpgradable() const {
    return IsEquipmentItem() && !IsAmmunition() && !IsClassSigilItem() && !IsRookieTool() && !IsWings() && !IsPet() &&
           rarity < Epic;
}

// Compares real values instead of rolls: one perk still worth less than it would be at a roll of
// 100 is enough.
bool GameItem::CanRollPerks() const {
    if (rarity == Ancient) return false;
    return std::ranges::any_of(perks, [&](PerkType perk) {
        return PerksProvider::GetRealValue(*this, perk, GetPerk(perk)) < PerksProvider::GetRealValue(*this, perk, 100);
    });
}

bool GameItem::IsUpgradable(const ItemUser& player) const {
    const bool canBeEnchanted = rarity == Ancient && IsEquipmentItem();
    return CanLevelBeUpgraded(player) || IsQualityUpgradable() || IsRarityUpgradable() || canBeEnchanted ||
           CanRollPerks();
}

float GameItem::UpgradeLevelChance() const {
    if (IsClassSigilItem()) return 1;
    if (IsJewelery()) return level == 1 ? 0.5f : 0.75f;
    // Falls from 0.95 at level 0 to about 0.68 at level 8, then by 0.05 a level: 0.65 at level 9,
    // 0.1 at level 20, and 0.05 from level 21 on.
    return level < 9 ? 0.95f - 0.0333f * level : std::max(0.65f - 0.05f * static_cast<float>(level - 9), 0.05f);
}

float GameItem::UpgradeQualityChance() const { return quality < QualityType::Masterpiece ? 0.5f : 0; }

float GameItem::UpgradeRarityChance() const {
    static constexpr float Chances[]{0.89f, 0.78f, 0.67f, 0.56f};
    const auto step = static_cast<std::size_t>(rarity);
    const float base = step < std::size(Chances) ? Chances[step] : 0;
    return std::max(0.2f, UpgradeLevelChance() * (base - 0.05f * static_cast<float>(Tier() - 1)));
}

// A sacrifice of equal worth gives one half, and one worth twice as much or more makes success
// certain. An item worth nothing gives 0 instead of a division by zero.
float GameItem::GetEnchantChance(const GameItem& sacrificeItem) const {
    const float value = Value(*this);
    return value > 0 ? std::min(1.0f, 0.5f * Value(sacrificeItem) / value) : 0;
}

// The price is the worth of the item as it would be one level higher, computed on a copy so that
// this item stays unchanged.
int64_t GameItem::UpgradeLevelPrice() const {
    GameItem next = *this;
    ++next.level;
    return ItemPriceProvider::Calculate(next, true);
}

int64_t GameItem::GetEnchantPrice(float chance) { return RoundFloorToLong(chance * 1'000'000); }

std::vector<GameItem> GameItem::GetRequiredItemsForUpgradeLevel() const {
    if (IsClassSigilItem()) return {CreateNew(*ClassSigilItem()->MaterialItem(), 0, level)};
    std::vector<GameItem> items;
    if (!IsCraftableItem()) return items;
    for (const auto& [material, amount] : CraftableItem()->RequiredIngredients())
        items.push_back(CreateNew(*material, 0, GrownAmount(amount, level)));

    // On top of the recipe an Ancient item takes one of each rarity jewel, and other items above
    // Normal take one jewel of their own rarity.
    const auto jewels = ScriptableItem::RarityJewels();
    if (rarity == Ancient) {
        for (const auto& [step, jewel] : jewels) items.push_back(CreateNew(*jewel, 0, 1));
    } else if (rarity != Normal && !jewels.empty()) {
        // A rarity without a jewel of its own takes the last in the list, which is why the list
        // must not be empty here.
        const auto own = std::ranges::find(jewels, rarity, &std::pair<RarityType, const ::JewelItem*>::first);
        items.push_back(
            CreateNew(*(own == jewels.end() ? jewels.back() : *own).second, static_cast<uint8_t>(Tier()), 1));
    }
    return items;
}

std::vector<GameItem> GameItem::GetRequiredItemsForUpgradeQuality() const {
    return {CreateNew(ScriptableItem::QualityJewel(), 0, 1)};
}

std::vector<GameItem> GameItem::GetRequiredItemsForUpgradeRarity() const {
    return {CreateNew(ScriptableItem::GetJewel(static_cast<RarityType>(Number(rarity) + 1)), 0, level)};
}

// Each level of a class sigil also brings one point in a randomly chosen bonus perk: a perk it
// already has goes up by one, a new one starts at 1.
void GameItem::UpgradeLevel() {
    if (level == UINT8_MAX) return;
    ++level;
    if (!IsClassSigilItem()) return;
    const auto options = PerksProvider::GetClassSigilBonusPerks();
    const PerkType perk = options[Random::Range(0, static_cast<int>(options.size()))];
    const std::size_t index = std::ranges::find(perks, perk) - perks.begin();
    if (index < std::min(perks.size(), perksValues.size())) {
        ++perksValues[index];
    } else {
        perks.push_back(perk);
        perksValues.push_back(1);
    }
}

void GameItem::DegradeLevel() {
    if (level > 0) --level;
}

void GameItem::UpgradeQuality() {
    if (quality < QualityType::Masterpiece) quality = static_cast<QualityType>(Number(quality) + 1);
}

// Raises the rarity alone, without a perk. TryUpgradeRarity uses it as its first step.
void GameItem::ClientUpgradeRarityForUpgradePanel() {
    if (rarity < Epic) rarity = static_cast<RarityType>(Number(rarity) + 1);
}

bool GameItem::TryUpgradeRarity() {
    if (!IsEquipmentItem() || rarity >= Epic) return false;
    ClientUpgradeRarityForUpgradePanel();
    // Rolled after the rarity has gone up, so the new rarity counts. If no perk comes out the
    // upgrade still stands and the result is true.
    if (const auto rolled = PerksProvider::RollPerk(perks, *EquipmentItem(), rarity)) {
        perks.push_back(rolled->perk);
        perksValues.push_back(rolled->roll);
    }
    return true;
}

void GameItem::RerollPerkValue(PerkType perkToRoll) {
    const std::size_t index = std::ranges::find(perks, perkToRoll) - perks.begin();
    if (index >= std::min(perks.size(), perksValues.size())) return;
    // Half of all rolls end at 20 times the tier. From tier VI on that is above 100: such perks can become better than
    // 100.
    const int end = Random::Value() < 0.5f ? 101 : 20 * Tier();
    // The end is exclusive: one half of the rolls gives 1 to 100, the other at tier III 1 to 59.
    perksValues[index] = static_cast<uint8_t>(Random::Range(1, end));
}

// Works out the rarity from the perk's place among those that are not jewelery perks, so it relies
// on perks being appended in the order gained. The second such perk gives step 2; a perk the item
// lacks gives Normal.
RarityType GameItem::GetRollRarity(PerkType type) const {
    int step = 0;
    for (const PerkType perk : perks) {
        if (!PerksProvider::IsJeweleryPerk(perk)) ++step;
        if (perk == type) return static_cast<RarityType>(std::min(step, Number(Epic)));
    }
    return Normal;
}

std::vector<int32_t> GameItem::GetRarityPerksIndexes() const {
    std::vector<int32_t> indexes;
    for (std::size_t i = 0; i < perks.size(); ++i)
        if (PerksProvider::IsRarePerk(perks[i])) indexes.push_back(static_cast<int32_t>(i));
    return indexes;
}
