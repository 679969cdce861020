#pragma once
#include "model/ItemTypes.h"
#include "model/PerkType.h"
#include <optional>
#include <span>
#include <string_view>
#include <vector>

struct GameItem;
class EquipmentItem;

// A bonus that a number of worn pieces unlocks, and the line that promises it. Some lines promise other amounts than
// the wearer gets: players know the sets by these texts, so they stay.
struct AncientBonus {
    int from;  // worn pieces
    PerkType perk;
    int amount;
    std::string_view text;
};

// The 24 sets of the Ancient items. A set is known by its perk, the first one on each of its items. Any
// other perk gives nothing.
namespace BaseAncientSet {
bool IsSetPerk(PerkType perk);
int GetBonus(PerkType perkType, EquipmentType equipmentType);                    // of the piece's damage or defence
std::pair<PerkType, int> GetStatBonus(PerkType perkType, const GameItem& item);  // what the wearer of this piece gets
std::string GetUIPerkInfo(PerkType perkType, const GameItem& item);
// With colour tags: reached bonuses green, the others grey.
std::string GetUIDescription(PerkType perkType, int setPieces);
// All bonuses that this number of worn pieces unlocks. A perk can be in it twice: then its amounts add up.
std::span<const AncientBonus> GetActivePerks(PerkType perkType, int setCount);
}

// Which sets a new item can belong to.
namespace AncientSetProvider {
std::optional<PerkType> TryGetPerk(const EquipmentItem& item);  // one of GetPerks, all equally likely
std::vector<PerkType> GetPerks(const EquipmentItem& item);      // the sets in which this item drops; none for offhands
}
