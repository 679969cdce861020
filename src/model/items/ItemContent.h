#pragma once
#include "model/items/ScriptableItem.h"
#include <boost/json.hpp>
#include <filesystem>
#include <memory>

// Item definitions as designers write them: one file for each family, below content/items.
//
//   {"traits": {"II": {"$Bar": "2.SilverBar", "$Armour": 11}, "Helmet": {"_equipmentType": "Helmet", "_defense": "=
//   $Armour * 0.8"}},
//    "items": [{"asset": "2.BearfaceHelm", "is": "II Helmet", "_name": "Bearface Helm", "_requiredIngredients":
//    {"$Bar": 3}}]}
//
// What stands first holds until something later says otherwise; "is" puts in all fields of the traits that it names,
// which may have traits themselves and serve all files. "= _defense * 1.2 + 1" computes from what stands before it, and
// a name with a $ serves for that alone. A field left out keeps its default; whole numbers are rounded at the end.
namespace ItemContent {
struct Row {
    std::string place;           // "weapons.json, 2.SleighSabre"
    boost::json::object fields;  // all that apply, worked out
};
inline constexpr std::string_view Mend = "\nMend these lines; README.md beside them says what can stand there.";
std::vector<Row> Expand(const std::filesystem::path& folder);

// Throws one error that names everything that is wrong, each with its place.
std::vector<std::unique_ptr<const ScriptableItem>> Read(const std::filesystem::path& folder);
}
