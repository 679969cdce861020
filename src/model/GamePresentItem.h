/*
 * Reduces a worn item to its hash and rarity, and derives its kind and looks from the definition.
 * No pointer is cached here, so each question searches for the definition again; without one the
 * answers are null, false, None or empty text.
 */
#pragma once
#include "model/GameItem.h"

// A worn item as everybody sees it.
struct GamePresentItem {
    int32_t hashId = 0;
    RarityType rarity{};

    GamePresentItem() = default;
    // Not explicit, so a GameItem can be passed or assigned wherever this type is expected.
    GamePresentItem(const GameItem& item) : hashId(item.hashId), rarity(item.rarity) {}
    bool IsEmpty() const { return hashId == 0; }
    const ScriptableItem* Data() const { return hashId ? ScriptableItem::Find(hashId) : nullptr; }
    template <class T> const T* As() const { return Data() ? Data()->As<T>() : nullptr; }
    const EquipmentItem* Ei() const { return As<EquipmentItem>(); }
    const ::WeaponItem* WeaponItem() const { return As<::WeaponItem>(); }
    const ::WingItem* WingItem() const { return As<::WingItem>(); }
    const ::PetItem* PetItem() const { return As<::PetItem>(); }
    bool IsWeaponItem() const { return WeaponItem(); }
    bool IsAmmunition() const { return As<AmmunitionItem>(); }
    std::string_view Paperdoll() const { return Ei() ? std::string_view(Ei()->Paperdoll()) : ""; }
    ::EquipmentType EquipmentType() const { return Ei() ? Ei()->EquipmentType() : ::EquipmentType::None; }
    ::WeaponType WeaponType() const { return WeaponItem() ? WeaponItem()->WeaponType() : ::WeaponType::None; }
    bool IsBow() const { return WeaponItem() && WeaponItem()->IsBow(); }
    bool IsStaff() const { return WeaponItem() && WeaponItem()->IsStaff(); }
    // Two different items with the same hash and rarity count as equal, and a change of level or
    // wear makes no difference.
    friend bool operator==(const GamePresentItem&, const GamePresentItem&) = default;
};
BOOST_DESCRIBE_STRUCT(GamePresentItem, (), (hashId, rarity))
