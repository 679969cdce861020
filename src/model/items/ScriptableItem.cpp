/*
 * Builds and serves the single registry of item definitions. The first call of Items() reads the
 * content folder, and Registry::Add files each definition under its hash, kind, tier or reward
 * type; the constructor then checks that the indispensable ones are there. The static functions of
 * ScriptableItem only look things up in it and hand out pointers, references or spans into its
 * storage. Where a definition may be absent they return null, 0 or an empty span; the others
 * throw.
 */
#include "model/items/ScriptableItem.h"
#include "engine/base/Content.h"
#include "foundation/Texts.h"
#include "model/items/ArmorItem.h"
#include "model/items/ItemContent.h"
#include "model/items/OffhandItem.h"
#include "model/items/OtherEquipment.h"
#include "model/items/UsableItem.h"
#include "model/items/WeaponItem.h"
#include <array>
#include <unordered_map>

namespace {
// Tier indexes run from 0 to 9, and every array by tier below has this length.
constexpr std::size_t Tiers = 10;

// For definitions of which content must have exactly one: a second one would hide the first.
template <class T> void Only(T*& place, T* item) {
    // As gives null for an item of another kind, so Add can pass every item here without asking
    // first.
    if (!item) return;
    if (place)
        throw std::runtime_error(
            fmt::format("content/items: {} and {} stand for the same thing", place->AssetName(), item->AssetName()));
    place = item;
}

struct Registry {
    // Declared first, so the content is read before the constructor body fills the lookups. They
    // all point into these objects, which stay at their addresses because the vector holds them by
    // unique_ptr.
    std::vector<std::unique_ptr<const ScriptableItem>> owned = ItemContent::Read(ContentFolder() / "items");
    std::vector<const ScriptableItem*> all, wings;
    std::unordered_map<int32_t, const ScriptableItem*> byHash;
    const QualityJewelItem* qualityJewel = nullptr;
    const CoinsItem* coins = nullptr;
    const ShardMaterialItem* trialShard = nullptr;
    const FeatherItem* feather = nullptr;
    std::vector<std::pair<RarityType, const JewelItem*>> rarityJewels;
    std::vector<const ClassSigilItem*> classSigils;
    std::vector<const PotionItem*> potions;
    std::vector<const PetItem*> pets;
    std::array<const DimensionMap*, Tiers> maps{};
    std::array<const LegendaryBoxItem*, Tiers> boxes{};
    std::array<const ToolItem*, 4> rookieTools{};  // by gathering profession
    // Hashes by [reward type][tier]. The first dimension must cover every ContractRewardType,
    // since Add indexes it without a range check.
    std::array<std::array<std::vector<int32_t>, Tiers>, 11> contractRewards;

    Registry() {
        byHash.reserve(owned.size());
        for (const auto& item : owned) Add(*item);
        // Pairs compare by rarity first, which gives RarityJewels its rising order.
        std::ranges::sort(rarityJewels);
        // The rules count on these; a game without coins must not start.
        if (!qualityJewel || !coins || !trialShard || !feather)
            throw std::runtime_error(
                "content/items lacks the coins, the feather, the quality jewel or the shard of trials");
    }
    void Add(const ScriptableItem& item) {
        all.push_back(&item);
        // emplace does not replace an entry: of two definitions with the same hash, Find returns
        // the one loaded first.
        byHash.emplace(item.Hash(), &item);
        const auto tier = static_cast<std::size_t>(item.Tier());
        // Only tools of tier 0 are filed here, and at() rejects a profession numbered above 3.
        if (const auto* tool = item.As<ToolItem>(); tool && tier == 0)
            Only(rookieTools.at(static_cast<std::size_t>(tool->ProfessionType())), tool);
        if (const auto* potion = item.As<PotionItem>()) potions.push_back(potion);
        // at(tier) runs for every definition, not just for maps, so a tier of 10 or more anywhere
        // in the content throws out_of_range while loading.
        Only(maps.at(tier), item.As<DimensionMap>());
        Only(boxes.at(tier), item.As<LegendaryBoxItem>());
        Only(coins, item.As<CoinsItem>());
        Only(feather, item.As<FeatherItem>());
        Only(qualityJewel, item.As<QualityJewelItem>());
        if (const auto* sigil = item.As<ClassSigilItem>()) classSigils.push_back(sigil);
        if (const auto* pet = item.As<PetItem>()) pets.push_back(pet);
        if (const auto* jewel = item.As<RarityJewelItem>()) rarityJewels.emplace_back(jewel->RarityType(), jewel);
        // Shards of other types are passed over; only the one for trials must be unique.
        if (const auto* shard = item.As<ShardMaterialItem>();
            shard && shard->ShardMaterialType() == ShardMaterialType::Trials) {
            Only(trialShard, shard);
        }
        if (item.Is<WingItem>()) wings.push_back(&item);
        if (const auto reward = ScriptableItem::GetContractRewardType(&item))
            contractRewards[static_cast<std::size_t>(*reward)].at(tier).push_back(item.Hash());
    }
};

const Registry& Items() {
    // Built on the first call, once even if several threads arrive together; if the constructor
    // throws, the next call tries again. Nothing that Registry::Add calls may come back to
    // Items(), because entering this initialization again from inside is undefined behaviour.
    static const Registry items;
    return items;
}

template <class T> const T& Required(const T* item, std::string_view what) {
    if (!item) throw std::out_of_range(fmt::format("There is no {} in content/items", what));
    return *item;
}
template <class T> const T* Of(const std::array<const T*, Tiers>& byTier, TierType tier) {
    const auto index = static_cast<std::size_t>(tier);
    // A negative tier becomes a huge unsigned index, so this one comparison covers both ends.
    return index < Tiers ? byTier[index] : nullptr;
}
}

std::string ScriptableItem::Description() const { return Fill(_description, _name); }

// The result is dropped; the call only makes loading and its errors happen now instead of at the
// first lookup.
void ScriptableItem::InitCache() { Items(); }
std::span<const ScriptableItem* const> ScriptableItem::All() { return Items().all; }

const ScriptableItem* ScriptableItem::Find(int32_t hash) {
    const auto found = Items().byHash.find(hash);
    return found == Items().byHash.end() ? nullptr : found->second;
}

// This and the next three need no null check, because the Registry constructor throws if one of
// them is missing.
const QualityJewelItem& ScriptableItem::QualityJewel() { return *Items().qualityJewel; }
const CoinsItem& ScriptableItem::Coins() { return *Items().coins; }
const ShardMaterialItem& ScriptableItem::TrialShard() { return *Items().trialShard; }
const FeatherItem& ScriptableItem::Feather() { return *Items().feather; }

const PotionItem* ScriptableItem::GetPotion(TierType tier, PotionType type) {
    // Potions are not checked for duplicates, so the first match in loading order wins.
    const auto found = std::ranges::find_if(
        Items().potions, [&](auto* potion) { return potion->TierType() == tier && potion->Type() == type; });
    return found == Items().potions.end() ? nullptr : *found;
}

const PetItem& ScriptableItem::GetPet(PetType type) {
    const auto found = std::ranges::find(Items().pets, type, &PetItem::Type);
    return Required(found == Items().pets.end() ? nullptr : *found, "pet " + TextOf(type));
}

const JewelItem& ScriptableItem::GetJewel(RarityType rarity) {
    const auto found = std::ranges::find(Items().rarityJewels, rarity, [](const auto& jewel) { return jewel.first; });
    return Required(found == Items().rarityJewels.end() ? nullptr : found->second, "jewel of rarity " + TextOf(rarity));
}

const DimensionMap& ScriptableItem::GetMap(TierType tier) {
    return Required(Of(Items().maps, tier), "map of tier " + TextOf(tier));
}
const LegendaryBoxItem& ScriptableItem::GetLegendaryBox(TierType tier) {
    return Required(Of(Items().boxes, tier), "legendary box of tier " + TextOf(tier));
}

std::span<const std::pair<RarityType, const JewelItem*>> ScriptableItem::RarityJewels() { return Items().rarityJewels; }
std::span<const ClassSigilItem* const> ScriptableItem::ClassSigils() { return Items().classSigils; }
std::span<const ScriptableItem* const> ScriptableItem::Wings() { return Items().wings; }

int32_t ScriptableItem::RookieTool(ProfessionType profession) {
    const auto index = static_cast<std::size_t>(profession);
    const auto* tool = index < Items().rookieTools.size() ? Items().rookieTools[index] : nullptr;
    // 0 covers both a profession outside the array and one without a rookie tool.
    return tool ? tool->Hash() : 0;
}

std::span<const int32_t> ScriptableItem::ContractRewards(ContractRewardType type, TierType tier) {
    const auto& rewards = Items().contractRewards;
    const auto row = static_cast<std::size_t>(type), column = static_cast<std::size_t>(tier);
    // An unknown type or tier looks the same to the caller as a pair without rewards: an empty
    // span.
    if (row >= rewards.size() || column >= Tiers) return {};
    return rewards[row][column];
}

std::optional<ContractRewardType> ScriptableItem::GetContractRewardType(const ScriptableItem* item) {
    using enum ContractRewardType;
    if (!item) return std::nullopt;
    if (item->Is<WeaponItem>()) return Weapon;
    // The Offhand bit is set for collars, keys, magic books and orbs too, so they all share this
    // reward type with shields.
    if (item->Is<ShieldItem>() || item->Is<OffhandItem>()) return Offhand;
    if (item->Is<JeweleryItem>()) return Jewelery;
    // Armor that is neither Cloth nor Heavy counts as leather.
    if (const auto* armor = item->As<ArmorItem>())
        return armor->ArmorType() == ArmorType::Cloth ? ClothArmor
               : armor->ArmorType() == ArmorType::Heavy
                   ? HeavyArmor
                   : LeatherArmor;
    // Materials are told apart by the profession that makes them; those of other professions leave
    // the switch and are no contract reward.
    if (const auto* material = item->As<MaterialItem>()) switch (material->RequiredProfessionType()) {
        case ProfessionType::Smelting: return BarMaterial;
        case ProfessionType::Carpentry: return PlankMaterial;
        case ProfessionType::Leatherworking: return LeatherMaterial;
        default: break;
        }
    return std::nullopt;
}
