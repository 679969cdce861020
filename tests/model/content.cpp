/*
 * Checks item content from two sides. Two tests search the loaded items for gaps: sorts that an
 * offered tier lacks, and items that code asks for by name or type. The third feeds broken texts
 * to ItemContent::Read through Wrong and looks into the error, which should say what is at fault
 * and where.
 */
#include "foundation/GameConstants.h"
#include "foundation/StableHash.h"
#include "model/GameItem.h"
#include "model/items/ItemContent.h"
#include <fstream>
#include <gmock/gmock.h>

using namespace testing;

namespace {
// Gives the error that reading this text causes, or "none". The process id in the folder's name
// keeps test runs side by side apart, and the folder is removed whether or not reading throws a
// std::exception.
std::string Wrong(const std::string& file) {
    const auto folder = std::filesystem::temp_directory_path() / ("items" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    // The temporary stream closes at the end of this statement, so the text is written out before
    // Read opens the file.
    std::ofstream(folder / "some.json") << file;
    std::string error = "none";
    try {
        ItemContent::Read(folder);
    } catch (const std::exception& thrown) { error = thrown.what(); }
    std::filesystem::remove_all(folder);
    return error;
}
}

// Reading refuses what is broken; this finds what is missing. A tier that is offered must be whole, or contracts, shops
// and upgrades of it fail.
TEST(ItemContent, IsWholeForEveryTierThatIsOffered) {
    std::map<TierType, std::multiset<std::string>> tiers;
    for (const auto* item : ScriptableItem::All())
        if (const auto tier = item->GetTierType()) {
            // Becomes a name as in wanted below. Armor joins its two types, as in "ClothHelmet",
            // and raw materials get "Raw" in front, so that raw fish does not pass for a fishing
            // tool. Items that match none of the classes go by their kind.
            std::string sort;
            if (const auto* weapon = item->As<WeaponItem>()) sort = TextOf(weapon->WeaponType());
            else if (const auto* armor = item->As<ArmorItem>())
                sort = TextOf(armor->ArmorType()) + TextOf(armor->EquipmentType());
            else if (const auto* tool = item->As<ToolItem>()) sort = TextOf(tool->ProfessionType());
            else if (const auto* arrows = item->As<AmmunitionItem>()) sort = TextOf(arrows->AmmunitionType());
            else if (const auto* potion = item->As<PotionItem>()) sort = TextOf(potion->Type());
            else if (const auto* raw = item->As<RawMaterialItem>()) sort = "Raw" + TextOf(raw->ProfessionType());
            else if (const auto* material = item->As<MaterialItem>()) sort = TextOf(material->RequiredProfessionType());
            else
                for (const ItemKind kind : AllOf<ItemKind>())
                    if (item->Is(kind)) sort = TextOf(kind);
            tiers[*tier].insert(sort);
        }
    const std::vector<std::string> wanted{"Sword", "Axe", "Spear", "Mace", "Bow", "Staff", "Crossbow", "ShieldOffhand",
        "Collar", "Key", "MagicBook", "Orb", "Ring", "Necklace", "Fishing", "Mining", "Woodcutting", "Skinning",
        "Arrow", "Bolt", "Health", "Mana", "DimensionMap", "LegendaryBox", "Smelting", "Carpentry", "Leatherworking",
        "RawFishing", "RawMining", "RawWoodcutting", "RawSkinning", "CookedFish"};
    // tiers[tier] makes an empty set for a tier without items, which then reports each sort as
    // lacking.
    for (int number = 1; number <= Number(GameConstants::MaxTierAvaiable); ++number) {
        const auto tier = static_cast<TierType>(number);
        for (const auto& sort : wanted)
            EXPECT_TRUE(tiers[tier].contains(sort)) << "tier " << TextOf(tier) << " lacks " << sort;
        for (const char* armor : {"Cloth", "Leather", "Heavy"})
            for (const char* piece : {"Helmet", "Armor", "Pants", "Gloves", "Boots"})
                EXPECT_TRUE(tiers[tier].contains(std::string(armor) + piece))
                    << "tier " << TextOf(tier) << " lacks " << armor << ' ' << piece;
    }
}

TEST(ItemContent, HasWhatTheRulesNameThemselves) {
    using namespace GameConstants;
    // These are looked up by the hash of their name, so a renamed asset would break them without a
    // compile error.
    for (const auto name : {StartingAxeWeaponName, StartingSwordWeaponName, StartingSpearWeaponName,
             StartingBowWeaponName, StartingStaffWeaponName, StartingMaceWeaponName, std::string_view("1.WoodenArrows"),
             std::string_view("0.Fishcake")}) {
        EXPECT_TRUE(ScriptableItem::Find(GetScriptedStableHashCode(name))) << name;
    }
    EXPECT_EQ(ScriptableItem::ClassSigils().size(), 4);
    EXPECT_EQ(ScriptableItem::RarityJewels().size(), 4);
    EXPECT_FALSE(ScriptableItem::Wings().empty());
    for (const auto pet : {PetType::GuardianAngel, PetType::Devil, PetType::Skeleton})
        EXPECT_EQ(ScriptableItem::GetPet(pet).Type(), pet);
    for (const auto profession :
        {ProfessionType::Fishing, ProfessionType::Mining, ProfessionType::Woodcutting, ProfessionType::Skinning}) {
        EXPECT_TRUE(ScriptableItem::RookieTool(profession)) << TextOf(profession);
    }
    // Only jewels and coins may have an empty list. The comparison fails for a list that is
    // missing as well as for one that should not be there.
    for (const auto type : AllOf<ContractRewardType>())
        EXPECT_EQ(ScriptableItem::ContractRewards(type, TierType::III).empty(),
            type == ContractRewardType::Jewel || type == ContractRewardType::Coins);
}

TEST(ItemContent, NamesEveryFaultAndItsPlace) {
    // Four faults in one file, all of which have to appear in a single error, so reading must go
    // on after the first. The first Ring is fine and takes the name from the second.
    EXPECT_THAT(Wrong(R"({"items": [{"asset": "Ring", "kind": "Ring", "_name": "A", "_equipmentType": "Ring"},
                                    {"asset": "Ring", "kind": "Ring", "_name": "B", "_equipmentType": "Ring"},
                                    {"asset": "Sword", "kind": "Weapon", "_name": "C", "_equipmentType": "Weapon", "_wieght": 2},
                                    {"asset": "Axe", "kind": "Weapon", "_name": "D", "_equipmentType": "Weapon", "_weaponType": "Ax"},
                                    {"asset": "Pie", "kind": "CookedFish", "_name": "E", "_requiredRawFish": "Trout"}]})"),
        AllOf(HasSubstr("some.json, Ring: the asset name is taken"),
            HasSubstr("some.json, Sword: there is no field \"_wieght\""),
            HasSubstr("some.json, Axe: _weaponType: there is no \"Ax\""),
            HasSubstr("some.json, Pie: _requiredRawFish: there is no RawMaterial \"Trout\"")));
    EXPECT_THAT(Wrong("{\n\"items\": [\n}"), HasSubstr("some.json, line 3"));
    EXPECT_THAT(
        Wrong(R"({"items": [{"asset": "Ring", "is": "II"}]})"), HasSubstr("some.json, Ring: there is no trait \"II\""));
    // The value is a formula, and heavy is a word it does not know.
    EXPECT_THAT(Wrong(R"({"items": [{"asset": "Ring", "_weight": "= 2 * heavy"}]})"),
        HasSubstr("_weight: there is no \"heavy\""));
    EXPECT_THAT(
        Wrong(
            R"({"items": [{"asset": "Ring", "kind": "Weapon", "_name": "A", "_equipmentType": "Weapon", "_itemTierType": "VI"}]})"),
        HasSubstr("tiers I to V"));
}
