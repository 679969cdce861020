/*
 * Decides by one table which recipes each craftsman offers. A row names the profession, the
 * crafting mode, the texts and picture, and a test that picks items. Of selects the rows of a
 * profession, and Recipes runs a row's test over all items and sorts what passes. The crafting
 * menu and the crafting window both read these lists, so a new row appears there without further
 * code.
 */
#include "client/screens/crafting/RecipeLists.h"

#include "items/crafting/Crafting.h"
#include <algorithm>

namespace {
using enum ProfessionType;
using Mode = CraftingMode;

template <WeaponType... Types> bool Weapon(const ScriptableItem& item) {
    const auto* weapon = item.As<WeaponItem>();
    // The fold is true if one of the listed types matches, which lets bows and crossbows share a
    // list.
    return weapon && ((weapon->WeaponType() == Types) || ...);
}
template <ArmorType Type> bool Armor(const ScriptableItem& item) {
    const auto* armor = item.As<ArmorItem>();
    return armor && armor->ArmorType() == Type;
}
template <class Kind> bool Any(const ScriptableItem& item) { return item.Is<Kind>(); }
// Items of the kind that cannot drop are left out.
template <class Kind> bool AnyDroppable(const ScriptableItem& item) { return item.Is<Kind>() && item.Droppable(); }
// Gems, smelted goods and the like are all materials; the profession that works them keeps their
// lists apart.
template <ProfessionType Craft> bool Material(const ScriptableItem& item) {
    const auto* material = item.As<MaterialItem>();
    return material && material->RequiredProfessionType() == Craft;
}
bool Fish(const ScriptableItem& item) { return item.Is<CookedFishItem>() && item.GetTierType() != TierType::Rookie; }

// The order of the rows is the order of the buttons in the menu. A null button marks the list of a
// craftsman without a menu, who has just the one.
const RecipeList All[] = {
    {Weaponsmithing, Mode::Equipment, "SWORD", "Swords", "2.SleighSabre", Weapon<WeaponType::Sword>},
    {Weaponsmithing, Mode::Equipment, "SPEAR", "Spears", "2.IciclePike", Weapon<WeaponType::Spear>},
    {Weaponsmithing, Mode::Equipment, "AXE", "Axes", "2.IceSplitter", Weapon<WeaponType::Axe>},
    {Armoring, Mode::Equipment, "CLOTH", "Cloth", "2.AuroraRobe", Armor<ArmorType::Cloth>},
    {Armoring, Mode::Equipment, "LEATHER", "Leather", "2.WolfcoatJerkin", Armor<ArmorType::Leather>},
    {Armoring, Mode::Equipment, "HEAVY", "Heavy", "2.IcePlate", Armor<ArmorType::Heavy>},
    {Armoring, Mode::Equipment, "SHIELD", "Shields", "2.IceDisc", Armor<ArmorType::Shield>},
    {Engineering, Mode::Equipment, "BOW", "Bows", "2.WinterAshBow", Weapon<WeaponType::Bow, WeaponType::Crossbow>},
    {Engineering, Mode::Equipment, "ARROWS", "Arrows", "2.GooseArrows", Any<AmmunitionItem>},
    {Engineering, Mode::Equipment, "TOOLS", "Tools", "1.IronPick", Any<ToolItem>},
    {Engineering, Mode::Equipment, "OFFHANDS", "Offhands", "1.MarbleOrb", Any<OffhandItem>},
    {Arcana, Mode::Equipment, "STAFF", "Staffs", "2.FrostedBranch", Weapon<WeaponType::Staff>},
    {Arcana, Mode::Equipment, "MACE", "Maces", "2.Snowbell", Weapon<WeaponType::Mace>},
    {Arcana, Mode::Sigils, "SIGILS", "Sigils", "KnightSigil", AnyDroppable<ClassSigilItem>},
    {Jewelery, Mode::Equipment, "JEWELRY", "Jewelry", "2.IceRing", Any<JeweleryItem>},
    {Jewelery, Mode::Refining, "REFINING", "Gems", "SkyAmber", Material<Jewelery>},
    {Jewelery, Mode::Jewels, "JEWELS", "Jewels", "RareJewel", AnyDroppable<JewelItem>},
    {Cooking, Mode::Cooking, "COOKING", nullptr, nullptr, Fish},
    {Smelting, Mode::Refining, "REFINING", nullptr, nullptr, Material<Smelting>},
    {Carpentry, Mode::Refining, "REFINING", nullptr, nullptr, Material<Carpentry>},
    {Leatherworking, Mode::Refining, "REFINING", nullptr, nullptr, Material<Leatherworking>},
};
}

// Lists with a button are dropped while they have no recipes, so the menu shows no empty ones.
// Those without a button stay, as the crafting window takes the first without checking. The
// pointers lead into the constant table and stay valid.
std::vector<const RecipeList*> RecipeList::Of(ProfessionType profession) {
    std::vector<const RecipeList*> lists;
    for (const RecipeList& list : All)
        if (list.profession == profession && (!list.button || !list.Recipes().empty())) lists.push_back(&list);
    return lists;
}

std::vector<const ScriptableItem*> RecipeList::Recipes() const {
    std::vector<const ScriptableItem*> recipes;
    for (const ScriptableItem* item : ScriptableItem::All()) {
        // Relics and beginners' tools are only found: they belong to no profession or have no recipe. Sigils and jewels
        // are made of shards instead.
        const auto* equipment = item->As<EquipmentItem>();
        // Equipment must also belong to this list's profession. Materials and fish pass with any
        // recipe, because their own tests already narrow them down.
        const bool isMadeHere =
            mode == Mode::Sigils || mode == Mode::Jewels ||
            (!RecipeOf(*item).empty() && (!equipment || equipment->RequiredProfessionType() == profession));
        if (fits(*item) && isMadeHere) recipes.push_back(item);
    }
    // Easy recipes come first, and items of equal level keep their order from the item list:
    // levels 5, 1, 5 become 1, 5, 5 with the two fives in their earlier order. The window selects
    // the first of them when it opens.
    std::ranges::stable_sort(recipes, {}, &ScriptableItem::RequiredProfessionLevel);
    return recipes;
}
