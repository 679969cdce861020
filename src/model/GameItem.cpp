/*
 * Makes items from a definition, a stored row or another item, finds the definition behind an
 * item's hash, and sorts items into equipment slots and market categories. An item carries only
 * its hash and a cached pointer, so questions about its kind go through Data(), which calls
 * Resolve when the pointer is null or belongs to another hash. An item made from a definition
 * starts with the pointer set, while one made from a stored row gets it at the first question.
 */
#include "model/GameItem.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "model/StoredItem.h"
#include <mutex>
#include <set>

// Refills the cache from the hash and returns null if nothing is found. A null result is not
// remembered, so each later Data() call on such an item searches again and comes back here.
const ScriptableItem* GameItem::Resolve() const {
    _definition.item = ScriptableItem::Find(hashId);
    if (!_definition.item) {
        // An item whose definition was removed must not keep its owner from logging in: the item stays, and the log
        // names its hash once.
        static std::mutex mutex;  // database threads look items up as well
        // Shared by all items, so a thousand items with the same unknown hash still give one log
        // line.
        static std::set<int32_t> known;
        const std::scoped_lock lock(mutex);
        if (known.insert(hashId).second)
            Log::Error("There is no item definition with hash {}. Its items are kept as they are.", hashId);
    }
    return _definition.item;
}

GameItem GameItem::CreateNew(const ScriptableItem& definition, uint8_t level, int32_t durability, QualityType quality,
    RarityType rarity, std::span<const PerkType> perks, std::span<const uint8_t> perksValues,
    std::span<const uint8_t> gearScore) {
    GameItem item;
    item.id = Random::Guid();
    item.level = level;
    item.hashId = definition.Hash();
    // An item that does not wear has a MaxDurability of 0 and so starts at 0, which
    // CheckDurability still accepts as not broken.
    item.amountOrDurability = durability ? durability : definition.IsStackable() ? 1 : definition.MaxDurability();
    item.quality = quality;
    // For these materials the rarity only sets the colour of their name.
    if (const auto* shard = definition.As<::ShardMaterialItem>()) item.rarity = shard->RarityType();
    else if (const auto* jewel = definition.As<RarityJewelItem>()) item.rarity = jewel->RarityType();
    else if (definition.Is<QualityJewelItem>()) item.rarity = RarityType::Epic;
    else if (definition.Is<FeatherItem>()) item.rarity = RarityType::Rare;
    else item.rarity = rarity;
    // The two lists belong together by index: perksValues[i] is the roll of perks[i]. Rolls passed
    // without perks are dropped.
    if (!perks.empty()) {
        item.perks = perks;
        item.perksValues = perksValues;
    }
    if (!gearScore.empty()) item.gearScore = gearScore;
    // Saves the first lookup. The item keeps a bare pointer, so the definition has to outlive it
    // and its copies.
    item._definition.item = &definition;
    return item;
}

// Keeps the stored id, because this is the same item and not a new one. The stored pairs of perk
// and roll are split into the two parallel lists in the same order.
GameItem GameItem::CreateNew(const ICharacterItem& stored) {
    GameItem item;
    item.id = stored.ItemId;
    item.level = stored.ItemLevel;
    item.hashId = stored.ItemHash;
    item.amountOrDurability = stored.Durability;
    item.premiumDuration = stored.PremiumDuration;
    item.quality = stored.Quality;
    item.rarity = stored.Rarity;
    item.durabilityDown = stored.DurabilityDown;
    if (stored.GearScore) item.gearScore = *stored.GearScore;
    if (stored.Perks) {
        item.perks.clear();
        item.perksValues.clear();
        for (const auto& [type, value] : *stored.Perks) {
            item.perks.push_back(type);
            item.perksValues.push_back(value);
        }
    }
    return item;
}

GameItem GameItem::GetNewCopy() const {
    GameItem copy = *this;
    // Items are told apart by id, so the copy needs its own; everything else, wear and expiry
    // included, carries over.
    copy.id = Random::Guid();
    return copy;
}

bool GameItem::IsTradable() const {
    return Data() && Data()->IsTradable() && (!IsAmmunition() || amountOrDurability >= MaxDurability());
}

// Callers must make sure that the item is equipment. The empty item, one without a definition and
// any other kind report the type None and end in the exception.
EquipmentSlotType GameItem::GetEquipmentSlot() const {
    switch (EquipmentType()) {
    case ::EquipmentType::Weapon: return EquipmentSlotType::Weapon;
    case ::EquipmentType::Armor: return EquipmentSlotType::Armor;
    case ::EquipmentType::Helmet: return EquipmentSlotType::Helmet;
    case ::EquipmentType::Gloves: return EquipmentSlotType::Gloves;
    case ::EquipmentType::Pants: return EquipmentSlotType::Pants;
    case ::EquipmentType::Boots: return EquipmentSlotType::Boots;
    case ::EquipmentType::Offhand:
    case ::EquipmentType::Ammunition: return EquipmentSlotType::Offhand;
    case ::EquipmentType::Necklacke: return EquipmentSlotType::Necklacke;
    case ::EquipmentType::Ring: return EquipmentSlotType::LeftRing;
    case ::EquipmentType::Pet: return EquipmentSlotType::Pet;
    case ::EquipmentType::Wings: return EquipmentSlotType::Wings;
    case ::EquipmentType::ClassSigil: return EquipmentSlotType::ClassSigil;
    case ::EquipmentType::FishRod: return EquipmentSlotType::FishRod;
    case ::EquipmentType::PickAxe: return EquipmentSlotType::PickAxe;
    case ::EquipmentType::LumberjackAxe: return EquipmentSlotType::LumberjackAxe;
    case ::EquipmentType::SkinningKnife: return EquipmentSlotType::SkinningKnife;
    case ::EquipmentType::None: break;
    }
    throw std::invalid_argument(TextOf(EquipmentType()));
}

MarketCategory GameItem::GetMarketCategory() const {
    using enum MarketCategory;
    if (const auto* weapon = WeaponItem()) {
        // Indexed by the number of the weapon type, so the order must follow that enum. A number
        // past the end is cut to the last entry: 9 becomes 7, which is Misc.
        constexpr MarketCategory Weapons[]{Sword, Axe, ::MarketCategory::Spear, Mace, Bow, Staff, Crossbow, Misc};
        return Weapons[std::min<std::size_t>(static_cast<std::size_t>(weapon->WeaponType()), std::size(Weapons) - 1)];
    }
    if (const auto* armor = ArmorItem()) {
        // Also indexed by the enum's number, but here the last entry is Shield, so a number above
        // 4 lands there.
        constexpr MarketCategory Armors[]{Misc, Cloth, Leather, Heavy, Shield};
        return Armors[std::min<std::size_t>(static_cast<std::size_t>(armor->ArmorType()), std::size(Armors) - 1)];
    }
    // The first match decides, so an item that passes two of these tests gets the category of the
    // earlier one.
    if (IsWings()) return Wings;
    if (IsPet()) return Pets;
    if (Is<KeyItem>()) return Key;
    if (Is<OrbItem>()) return Orb;
    if (Is<MagicBookItem>()) return MagicBook;
    if (Is<CollarItem>()) return Collar;
    if (IsJewel()) return Jewel;
    if (IsAmmunition()) return Ammunition;
    if (IsTool()) return Tool;
    if (IsRawMaterial()) return RawMaterial;
    if (IsMaterial() || IsShardMaterialItem()) return Material;
    if (IsClassSigilItem()) return Sigil;
    if (IsConsumableItem()) return Consumable;
    if (IsRing()) return Ring;
    if (IsNecklace()) return Necklace;
    return Misc;
}
