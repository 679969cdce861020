#pragma once
#include "model/items/ScriptableItem.h"
#include <boost/json.hpp>
#include <filesystem>
#include <memory>

// Reads the item definitions that designers write: one file for each family, below content/items.
//
//  {"traits": {"II": {"$Bar": "2.SilverBar", "$Armour": 11},
//              "Helmet": {"_equipmentType": "Helmet", "_defense": "= $Armour * 0.8"}},
//   "items": [{"asset": "2.BearfaceHelm", "is": "II Helmet", "_name": "Bearface Helm",
//              "_requiredIngredients": {"$Bar": 3}}]}
//
// An item gets all fields of the traits that its "is" names. Traits can have traits themselves, and those of one file
// can be used in every file. If a field is set twice, the later value counts. "= _defense * 1.2 + 1" computes a value
// from fields that stand before it. Names that begin with a $ exist only for such formulas. A field left out keeps its
// default, and whole numbers are rounded at the end.
namespace ItemContent {
struct Row {
    std::string place;           // "weapons.json, 2.SleighSabre"
    boost::json::object fields;  // all fields of the item, with formulas computed
};
inline constexpr std::string_view Mend = "\nMend these lines; README.md beside them says what can stand there.";
std::vector<Row> Expand(const std::filesystem::path& folder);

// Throws one error that names everything that is wrong, each with its place.
std::vector<std::unique_ptr<const ScriptableItem>> Read(const std::filesystem::path& folder);
}
