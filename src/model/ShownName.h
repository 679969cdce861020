#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"

// What players read for a member. NameOf() keeps the member's own spelling, which is a key in content and stored rows.
inline std::string_view ShownName(ProfessionType type) {
    return type == ProfessionType::Jewelery ? "Jewelry" : NameOf(type);
}
inline std::string_view ShownName(EquipmentType type) {
    return type == EquipmentType::Necklacke ? "Necklace" : NameOf(type);
}
