#pragma once
#include "model/AncientSets.h"

struct AncientPiece {
    EquipmentType type;
    int bonus = 0;  // jewelery has no damage or defence to add it to
    PerkType stat = PerkType::Vitality;
    std::string_view statName = {};  // where the text names the stat in another way than the set does
};

struct AncientSet {
    PerkType perk;
    TierType tier;
    std::vector<ArmorType> armorTypes;
    WeaponType weaponType;  // None: no weapon belongs to the set
    std::string_view title, statName;
    std::vector<AncientPiece> pieces;
    std::vector<AncientBonus> bonuses;  // by rising number of pieces

    const AncientPiece* Piece(EquipmentType type) const;
};

// In the order in which random picks see them.
std::span<const AncientSet> AncientSets();
