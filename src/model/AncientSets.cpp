#include "model/AncientSets.h"
#include "engine/base/Random.h"
#include "foundation/CustomColor.h"
#include "model/AncientSetCatalogue.h"
#include "model/GameItem.h"
#include <array>

namespace {
constexpr int First = static_cast<int>(PerkType::Warrior), Count = static_cast<int>(PerkType::Karis) - First + 1;

const AncientSet* Find(PerkType perk) {
    static const auto byPerk = [] {
        std::array<const AncientSet*, Count> sets{};
        for (const AncientSet& set : AncientSets()) sets[static_cast<int>(set.perk) - First] = &set;
        return sets;
    }();
    return BaseAncientSet::IsSetPerk(perk) ? byPerk[static_cast<int>(perk) - First] : nullptr;
}

bool Fits(const AncientSet& set, const EquipmentItem& item) {
    if (set.tier != item.ItemTierType() || !set.Piece(item.EquipmentType())) return false;
    if (const auto* weapon = item.As<WeaponItem>()) return weapon->WeaponType() == set.weaponType;
    if (const auto* armor = item.As<ArmorItem>()) return std::ranges::count(set.armorTypes, armor->ArmorType()) > 0;
    return true;
}

std::vector<PerkType> Fitting(const EquipmentItem& item) {
    std::vector<PerkType> perks;
    for (const AncientSet& set : AncientSets())
        if (Fits(set, item)) perks.push_back(set.perk);
    return perks;
}

int Roll(const GameItem& item) { return item.perksValues.empty() ? 0 : item.perksValues.front(); }
}

namespace BaseAncientSet {
bool IsSetPerk(PerkType perk) { return perk >= PerkType::Warrior && perk <= PerkType::Karis; }

int GetBonus(PerkType perkType, EquipmentType equipmentType) {
    const AncientSet* set = Find(perkType);
    const AncientPiece* piece = set ? set->Piece(equipmentType) : nullptr;
    return piece ? piece->bonus : 0;
}

std::pair<PerkType, int> GetStatBonus(PerkType perkType, const GameItem& item) {
    const AncientSet* set = Find(perkType);
    if (!set) return {PerkType::None, 0};
    const AncientPiece* piece = set->Piece(item.EquipmentType());
    return {piece ? piece->stat : PerkType::Vitality, Roll(item)};
}

std::string GetUIPerkInfo(PerkType perkType, const GameItem& item) {
    const AncientSet* set = Find(perkType);
    if (!set) return {};
    const AncientPiece* piece = set->Piece(item.EquipmentType());
    return fmt::format(
        "Increase {} +{}", piece && !piece->statName.empty() ? piece->statName : set->statName, Roll(item));
}

std::string GetUIDescription(PerkType perkType, int setPieces) {
    const AncientSet* set = Find(perkType);
    if (!set) return {};
    std::string text = fmt::format("\n<color=#d0b119>{}\n\n", set->title);
    for (const AncientBonus& bonus : set->bonuses) {
        const Color color = setPieces >= bonus.from ? CustomColor::Green : Color{0.5f, 0.5f, 0.5f};
        text += fmt::format("<color=#{}>{}\n", ToHexString(color), bonus.text);
    }
    return text + '\n';
}

std::span<const AncientBonus> GetActivePerks(PerkType perkType, int setCount) {
    const AncientSet* set = Find(perkType);
    if (!set) return {};
    return {set->bonuses.begin(), std::ranges::upper_bound(set->bonuses, setCount, {}, &AncientBonus::from)};
}
}

namespace AncientSetProvider {
std::optional<PerkType> TryGetPerk(const EquipmentItem& item) {
    const auto perks = Fitting(item);
    if (perks.empty()) return std::nullopt;
    return perks[Random::Range(0, static_cast<int>(perks.size()))];
}

std::vector<PerkType> GetPerks(const EquipmentItem& item) {
    return item.Is<OffhandItem>() ? std::vector<PerkType>{} : Fitting(item);
}
}
