#include "client/screens/crafting/RecipeLists.h"

#include "items/crafting/Crafting.h"
#include <algorithm>

namespace {
using enum ProfessionType;
using enum CraftingMode;

template <WeaponType... Types> bool Weapon(const ScriptableItem& item) {
    const auto* weapon = item.As<WeaponItem>();
    return weapon && ((weapon->WeaponType() == Types) || ...);
}
template <ArmorType Type> bool Armor(const ScriptableItem& item) {
    const auto* armor = item.As<ArmorItem>();
    return armor && armor->ArmorType() == Type;
}
template <class Kind> bool Any(const ScriptableItem& item) { return item.Is<Kind>(); }
template <class Kind> bool AnyDroppable(const ScriptableItem& item) { return item.Is<Kind>() && item.Droppable(); }
template <ProfessionType Craft> bool Material(const ScriptableItem& item) {
    const auto* material = item.As<MaterialItem>();
    return material && material->RequiredProfessionType() == Craft;
}
bool Fish(const ScriptableItem& item) { return item.Is<CookedFishItem>() && item.GetTierType() != TierType::Rookie; }

const RecipeList All[] = {
    {Weaponsmithing, Equipment, "SWORD", "Swords", "2.SleighSabre", Weapon<WeaponType::Sword>},
    {Weaponsmithing, Equipment, "SPEAR", "Spears", "2.IciclePike", Weapon<WeaponType::Spear>},
    {Weaponsmithing, Equipment, "AXE", "Axes", "2.IceSplitter", Weapon<WeaponType::Axe>},
    {Armoring, Equipment, "CLOTH", "Light", "2.AuroraRobe", Armor<ArmorType::Cloth>},
    {Armoring, Equipment, "LEATHER", "Medium", "2.WolfcoatJerkin", Armor<ArmorType::Leather>},
    {Armoring, Equipment, "HEAVY", "Heavy", "2.IcePlate", Armor<ArmorType::Heavy>},
    {Armoring, Equipment, "SHIELD", "Shields", "2.IceDisc", Armor<ArmorType::Shield>},
    {Engineering, Equipment, "BOW", "Bows", "2.WinterAshBow", Weapon<WeaponType::Bow, WeaponType::Crossbow>},
    {Engineering, Equipment, "ARROWS", "Arrows", "2.GooseArrows", Any<AmmunitionItem>},
    {Engineering, Equipment, "TOOLS", "Tools", "1.IronPick", Any<ToolItem>},
    {Engineering, Equipment, "OFFHANDS", "Offhands", "1.MarbleOrb", Any<OffhandItem>},
    {Arcana, Equipment, "STAFF", "Staffs", "2.FrostedBranch", Weapon<WeaponType::Staff>},
    {Arcana, Equipment, "MACE", "Maces", "2.Snowbell", Weapon<WeaponType::Mace>},
    {Arcana, Sigils, "SIGILS", "Sigils", "KnightSigil", AnyDroppable<ClassSigilItem>},
    {Jewelery, Equipment, "JEWELERY", "Jewelery", "2.IceRing", Any<JeweleryItem>},
    {Jewelery, Refining, "REFINING", "Gems", "GEM", Material<Jewelery>},
    {Jewelery, Jewels, "JEWELS", "Jewels", "RareJewel", AnyDroppable<JewelItem>},
    {Cooking, CraftingMode::Cooking, "COOKING", nullptr, nullptr, Fish},
    {Smelting, Refining, "REFINING", nullptr, nullptr, Material<Smelting>},
    {Carpentry, Refining, "REFINING", nullptr, nullptr, Material<Carpentry>},
    {Leatherworking, Refining, "REFINING", nullptr, nullptr, Material<Leatherworking>},
};
}

std::vector<const RecipeList*> RecipeList::Of(ProfessionType profession) {
    std::vector<const RecipeList*> lists;
    for (const RecipeList& list : All)
        if (list.profession == profession && (!list.button || !list.Recipes().empty())) lists.push_back(&list);
    return lists;
}

std::vector<const ScriptableItem*> RecipeList::Recipes() const {
    std::vector<const ScriptableItem*> recipes;
    for (const ScriptableItem* item : ScriptableItem::All()) {
        // What is found alone, relics and beginners' tools, has no recipe; sigils and jewels are made of shards.
        const bool made = mode == Sigils || mode == Jewels || !RecipeOf(*item).empty();
        if (fits(*item) && made) recipes.push_back(item);
    }
    std::ranges::stable_sort(recipes, {}, &ScriptableItem::RequiredProfessionLevel);
    return recipes;
}
