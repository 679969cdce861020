/*
 * Turns an item into the text shown to players: its full name, its description and the lines of
 * its info panel. GetUIItemInfo joins the sections built by the helpers, each of which returns an
 * empty text when it has nothing to say about the item, and trims the result. The numbers come
 * from the item's own stat methods, so a worn-out item shows its lowered values.
 */
#include "foundation/CustomColor.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "foundation/UtcTicks.h"
#include "model/AncientSets.h"
#include "model/GameItem.h"
#include "model/PerksProvider.h"
#include <array>

namespace {
// Each part ends with a space so that the next can follow directly. The checks are independent,
// because a shield can show defence and block rate together.
std::string Stats(const GameItem& item) {
    std::string text;
    if (item.IsArmorItem()) text += fmt::format("Def: {} Magic Def: {} ", item.Defense(), item.MagicDefense());
    if (item.IsWeaponItem())
        text += fmt::format(
            "DMG: {}-{}  Attack Speed: {} ", item.MinimumDamage(), item.MaximumDamage(), item.AttackSpeed());
    // The chance is a fraction, shown as a whole percentage: 0.256 becomes 25%.
    if (item.Is<ShieldItem>()) text += fmt::format("Block Rate: {}% ", RoundFloorToInt(100 * item.BlockChance()));
    return text;
}

std::string SigilBonuses(const GameItem& item) {
    using enum PerkType;
    std::string text;
    if (!item.IsClassSigilItem()) return text;
    // The bonuses appear in this fixed order, whatever order the sigil gained them in, and those
    // without points are left out.
    for (const PerkType perk : {SigilStrengthBonus, SigilAgilityBonus, SigilVitalityBonus, SigilIntelligenceBonus})
        if (const uint8_t points = item.GetPerk(perk)) text += PerksProvider::GetDisplayName(perk, points) + ' ';
    return text;
}

std::string JeweleryBonuses(const GameItem& item, std::string_view color) {
    std::string text;
    if (!item.IsJewelery()) return text;
    for (const PerkType perk : item.perks) {
        if (!PerksProvider::IsJeweleryPerk(perk)) continue;
        const float value = PerksProvider::GetJeweleryPerkValue(item, perk);
        text += fmt::format("<color={}>{}</color> ", color, PerksProvider::GetDisplayName(perk, value));
    }
    return text;
}

// The first rule that fits wins, so a premium item shows its end date and never its durability.
// One field holds durability or amount, and the kind of item decides how it is labelled.
// Ammunition is equipment but is counted in pieces, and shows them even without withAmount.
std::string Count(const GameItem& item, bool withAmount) {
    if (item.IsPremiumItem()) return "Duration: " + UtcTicks::LocalDate(item.premiumDuration);
    if (item.IsEquipmentItem() && !item.IsAmmunition() && item.MaxDurability() > 0)
        return fmt::format("Durability: [{}/{}]", item.amountOrDurability, item.MaxDurability());
    if (item.IsAmmunition() || (withAmount && !item.IsClassSigilItem() && !item.IsLegendaryBoxItem()))
        return fmt::format("Amount: {} ", item.amountOrDurability);
    return {};
}

// Two perks on the first line, the others on the next, each in the colour of the rarity that brought it.
std::string Perks(const GameItem& item) {
    // An Ancient item shows the text of its set, found by its first perk, in place of the list
    // below.
    if (item.rarity == RarityType::Ancient && !item.perks.empty())
        return fmt::format("\n<color=#{}>{}</color> ", ToHexString(CustomColor::AncientRarityColor),
            BaseAncientSet::GetUIPerkInfo(item.perks.front(), item));
    std::string text;
    // Counts only the perks shown. Line breaks and colours follow this count and not the index,
    // which also passes over perks that are skipped.
    std::size_t shown = 0;
    for (std::size_t i = 0; i < std::min(item.perks.size(), item.perksValues.size()); ++i) {
        if (!PerksProvider::IsRarePerk(item.perks[i])) continue;
        if (shown == 0 || shown == 2) text += '\n';
        // The third perk shown gets the Unique colour; from the fourth on it stays at the last
        // one.
        const auto& color = GameItem::RarityColors()[std::min(shown++, GameItem::RarityColors().size() - 1)];
        const float value = PerksProvider::GetRealValue(item, item.perks[i], item.perksValues[i]);
        text += fmt::format("<color=#{}>{}</color> ", color, PerksProvider::GetDisplayName(item.perks[i], value));
    }
    return text;
}
}

// The colours must stay in order of rarity, since Perks picks them by position. The array is
// static, so the returned span remains valid.
std::span<const std::string> GameItem::RarityColors() {
    using namespace CustomColor;
    static const std::array colors{ToHexString(MagicRarityColor), ToHexString(RareRarityColor),
        ToHexString(UniqueRarityColor), ToHexString(EpicRarityColor)};
    return colors;
}

std::string GameItem::FullName() const {
    if (!Data()) return {};
    if (IsCoins()) return fmt::format("{} coins", amountOrDurability);
    std::string name(Name());
    // The level joins the name before the prefixes do, so the result reads: rarity or set,
    // jewelery prefix, name, level.
    if (level != 0 && !IsJewel()) name += (IsClassSigilItem() ? " level " : " +") + std::to_string(level);
    if (IsJewelery()) {
        // Only the first perk that has a prefix gives one, so a second such perk does not show in
        // the name.
        const auto named = std::ranges::find_if(
            perks, [](PerkType perk) { return !PerksProvider::GetJeweleryPrefixName(perk).empty(); });
        if (named != perks.end()) name = fmt::format("{} {}", PerksProvider::GetJeweleryPrefixName(*named), name);
    }
    if (rarity == RarityType::Normal || IsShardMaterialItem() || IsJewel() || Is<FeatherItem>() || IsPet()) return name;

    // With perks, an Ancient item is named after its set, which its first perk tells; without them
    // it falls back to the name of its rarity.
    const bool ancient = rarity == RarityType::Ancient && !perks.empty();
    const auto prefix = ancient ? NameOf(perks.front()) : NameOf(rarity);
    if (prefix.empty()) return name;
    return fmt::format("{}{} {}", prefix, ancient && perks.size() > 1 ? "+" : "", name);  // the + means enchanted
}

std::string GameItem::Description() const {
    if (!Data()) return {};
    return IsRarityJewel() ? Fill(Data()->Description(), GetTierType() ? NameOf(*GetTierType()) : "")
                           : Data()->Description();
}

std::string GameItem::GetUIItemInfo(bool withAmount, bool withPerks, bool isMarketItem) const {
    if (!Data() || IsCoins()) return {};
    std::string text = Stats(*this) + SigilBonuses(*this) + JeweleryBonuses(*this, isMarketItem ? "green" : "yellow");
    if (!isMarketItem) text += Count(*this, withAmount);
    if (withPerks) text += Perks(*this);
    // Sections end with spaces and the perks begin with a line break, so both ends are trimmed
    // while breaks inside stay. A text of blanks alone must be caught first, as substr would
    // throw.
    const auto first = text.find_first_not_of(" \n"), last = text.find_last_not_of(" \n");
    return first == text.npos ? "" : text.substr(first, last - first + 1);
}
