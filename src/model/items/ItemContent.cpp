/*
 * Builds the item definitions from the expanded rows. A first pass makes an empty object for each
 * row and enters it in a table by asset name; a second pass fills the fields, looks up references
 * in that table and checks the result. The table is shared by the whole file and is filled just
 * while Read runs, so two reads must not overlap and references can't be resolved at other times.
 * Errors are gathered across rows and thrown together at the end.
 */
#include "model/items/ItemContent.h"
#include "engine/base/Json.h"
#include "foundation/StableHash.h"
#include "model/items/ArmorItem.h"
#include "model/items/OffhandItem.h"
#include "model/items/OtherEquipment.h"
#include "model/items/UsableItem.h"
#include "model/items/WeaponItem.h"
#include <unordered_map>

namespace {
// Items name each other, so all are made before the first one is filled in.
std::unordered_map<std::string_view, const ScriptableItem*> named;

using Kinds = boost::mp11::mp_list<ArmorItem, ShieldItem, WeaponItem, CollarItem, KeyItem, MagicBookItem, OrbItem,
    NecklaceItem, RingItem, PetItem, ToolItem, WingItem, AmmunitionItem, ClassSigilItem, MaterialItem, FeatherItem,
    QualityJewelItem, RarityJewelItem, PotionItem, CookedFishItem, DimensionMap, LegendaryBoxItem, RawMaterialItem,
    GemItem, CoinsItem, ShardMaterialItem>;

// Calls `work` with the definition, cast to its own class.
void AsItsKind(ScriptableItem& item, ItemKind kind, const auto& work) {
    // The list is turned into pointer types so that the loop passes null pointers and doesn't
    // construct an item of each class. Just the type of the pointer is used.
    boost::mp11::mp_for_each<boost::mp11::mp_transform<std::add_pointer_t, Kinds>>([&](auto* type) {
        using Kind = std::remove_pointer_t<decltype(type)>;
        // The cast is valid because the object was made from the same row's kind, by the same
        // list.
        if (Kind::Kind == kind) work(static_cast<Kind&>(item));
    });
}

std::unique_ptr<ScriptableItem> Make(ItemKind kind) {
    std::unique_ptr<ScriptableItem> item;
    boost::mp11::mp_for_each<boost::mp11::mp_transform<std::add_pointer_t, Kinds>>([&](auto* type) {
        using Kind = std::remove_pointer_t<decltype(type)>;
        if (Kind::Kind == kind) item = std::make_unique<Kind>();
    });
    // Kinds that serve as bases, such as Equipment, can be named in content but are not in the
    // list, so they end here.
    if (!item) throw Json::Error(fmt::format("nothing is just a {}", TextOf(kind)));
    return item;
}

// Takes its own copy of the fields, because each one that is read gets erased. What remains at the
// end is a name that the class doesn't have.
template <class Kind> void Fill(Kind& item, boost::json::object fields) {
    boost::mp11::mp_for_each<Fields<Kind>>([&](auto field) {
        using Type = std::remove_cvref_t<decltype(item.*field.pointer)>;
        const auto found = fields.find(field.name);
        // The member keeps the default from its class.
        if (found == fields.end()) return;
        boost::json::value& given = found->value();
        // Formulas give fractions even for whole-number fields: 11 * 0.8 = 8.8 is stored as 9.
        if (std::is_integral_v<Type> && given.is_double()) given = std::llround(given.as_double());
        try {
            item.*field.pointer = Json::Read<Type>(given);
        } catch (const std::exception& error) { throw Json::Error(fmt::format("{}: {}", field.name, error.what())); }
        fields.erase(found);
    });
    // Names with $ have served their purpose in the formulas, and Read has already used kind and
    // asset.
    for (const auto& [name, value] : fields)
        if (!name.starts_with('$') && name != "kind" && name != "asset")
            throw Json::Error(fmt::format("there is no field \"{}\"", std::string_view(name)));
}

// What is wrong with a definition; empty if nothing is. It checks only what the game's rules rely on.
std::string Fault(const ScriptableItem& item) {
    if (item.Name().empty()) return "_name is missing";
    if (item._weight < 0) return "_weight is below 0";
    // A maximum of 0 is not compared: 20 and 0 pass, 20 and 10 do not.
    if (item._minDropLootLevel > item._maxDropLootLevel && item._maxDropLootLevel)
        return "_minDropLootLevel is above _maxDropLootLevel";
    if (const auto* craftable = item.As<CraftableItem>()) {
        if (craftable->_chance < 0 || craftable->_chance > 1) return "_chance is not between 0 and 1";
        // Amounts are already rounded here, so 0.4 has become 0 and is refused.
        for (const auto& line : craftable->RequiredIngredients())
            if (line.amount < 1 || line.amount > 255)
                return "an amount in _requiredIngredients is not between 1 and 255";
    }
    if (const auto* equipment = item.As<EquipmentItem>();
        equipment && equipment->EquipmentType() == EquipmentType::None) {
        return "_equipmentType is missing";
    }
    if (const auto* weapon = item.As<WeaponItem>()) {
        if (weapon->Tier() < 1 || weapon->Tier() > 5) return "weapons are of tiers I to V";
        if (weapon->WeaponType() == WeaponType::None || !IsKnown(weapon->WeaponType())) return "_weaponType is none";
        if (weapon->IsStaff() != (weapon->WeaponType() == WeaponType::Staff))
            return "_isStaff and _weaponType do not agree";
    }
    if (const auto* armor = item.As<ArmorItem>()) {
        const bool shield = armor->Is<ShieldItem>();
        // Works in both directions: a ShieldItem must have the type Shield, and other armour must
        // not. MaxDurability relies on a type being set.
        if (armor->ArmorType() == ArmorType::None || shield != (armor->ArmorType() == ArmorType::Shield))
            return "_armorType does not fit";
        if (shield != (armor->EquipmentType() == EquipmentType::Offhand)) return "_equipmentType does not fit";
    }
    return {};
}
}

// An unknown name and an item of the wrong class give the same error, since As yields null for the
// latter. The result points into the table's objects, which may not be filled in yet, so nothing
// but the pointer should be used at this stage.
template <class T> Definition<T> Definition<T>::FromJson(const boost::json::value& name) {
    const std::string_view asset = name.as_string();
    const auto known = named.find(asset);
    const T* item = known == named.end() ? nullptr : known->second->As<T>();
    if (!item) throw Json::Error(fmt::format("there is no {} \"{}\"", TextOf(T::Kind), asset));
    return item;
}
template <class T> void Definition<T>::ToJson(std::string& to) const {
    Json::WriteText(to, _item ? _item->AssetName() : std::string());
}

template <class Line> Recipe<Line> Recipe<Line>::FromJson(const boost::json::value& amounts) {
    Recipe recipe;
    for (const auto& [name, amount] : amounts.as_object()) {
        auto& [item, count] = recipe.emplace_back();
        // FromJson is static; calling it through `item` picks the right Definition without naming
        // its type.
        item = item.FromJson(boost::json::string_view(name));
        count = static_cast<int32_t>(std::lround(Json::Number<double>(amount)));
    }
    return recipe;
}
template <class Line> void Recipe<Line>::ToJson(std::string& to) const {
    std::string_view next = "{";
    for (const auto& [item, amount] : *this) {
        to += next;
        item.ToJson(to);
        to += fmt::format(":{}", amount);
        next = ",";
    }
    // For an empty recipe the loop has written nothing, so both braces are still needed.
    to += this->empty() ? "{}" : "}";
}

std::vector<std::unique_ptr<const ScriptableItem>> ItemContent::Read(const std::filesystem::path& folder) {
    // Throws by itself if traits or formulas are wrong, so the errors below are reported once
    // those are mended.
    const auto rows = Expand(folder);
    std::vector<std::unique_ptr<ScriptableItem>> items;
    std::unordered_map<int32_t, std::string> hashes;
    std::string wrong;
    const auto attempt = [&](const Row& row, const auto& work) {
        try {
            work();
        } catch (const std::exception& error) { wrong += fmt::format("\n{}: {}", row.place, error.what()); }
    };

    named.clear();
    for (const Row& row : rows) {
        // The empty place goes in first, so items[i] belongs to rows[i] even if making the item
        // fails.
        items.emplace_back();
        attempt(row, [&] {
            const auto* kind = row.fields.if_contains("kind");
            const auto* asset = row.fields.if_contains("asset");
            if (!kind || !asset) throw Json::Error("\"kind\" or \"asset\" is missing");
            auto item = Make(Json::Read<ItemKind>(*kind));
            item->asset = asset->as_string();
            item->hash = GetScriptedStableHashCode(item->asset);
            // Equal names have equal hashes, so this one test finds both repeated names and
            // different names that collide.
            const auto [first, added] = hashes.emplace(item->hash, row.place);
            if (!added)
                throw Json::Error(fmt::format(
                    "the asset name is taken, or has the hash of the one in {}; choose another name", first->second));
            items.back() = std::move(item);
            // The key is a view of the item's own asset string. It stays valid while the vector
            // grows, because the item itself doesn't move, but asset must not change from here on.
            named.emplace(items.back()->asset, items.back().get());
        });
    }
    // Rows that failed in the first pass have a null item and are skipped. Items that refer to
    // them add errors of their own.
    for (std::size_t i = 0; i < rows.size(); ++i)
        if (items[i])
            attempt(rows[i], [&] {
                AsItsKind(*items[i], Json::Read<ItemKind>(rows[i].fields.at("kind")),
                    [&](auto& item) { Fill(item, rows[i].fields); });
                if (const auto fault = Fault(*items[i]); !fault.empty()) throw Json::Error(fault);
            });
    // Has to come before the throw, which destroys the items that the keys and pointers refer to.
    named.clear();
    if (!wrong.empty()) throw Json::Error(fmt::format("Items in {} can't be used:{}{}", folder.string(), wrong, Mend));
    // Ownership moves but the objects stay where they are, so the references between items hold
    // for as long as the caller keeps them.
    return {std::make_move_iterator(items.begin()), std::make_move_iterator(items.end())};
}
