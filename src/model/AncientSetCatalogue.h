#pragma once
#include "model/AncientSets.h"

struct AncientPiece {
    EquipmentType type;
    int bonus = 0;  // added to the piece's damage or defence; 0 for jewelery, which has neither
    PerkType stat = PerkType::Vitality;
    std::string_view statName = {};  // only where a piece's text names the stat differently than its set does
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

// Random draws go through the sets in this order.
std::span<const AncientSet> AncientSets();
