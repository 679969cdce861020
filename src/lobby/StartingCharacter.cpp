/*
 * Fills in the database row of a new character from the player's wish and a table of values by
 * class. Equipment, contracts and inventory go into the row as JSON text. Nothing is stored here:
 * the caller gets the row.
 */
#include "lobby/StartingCharacter.h"
#include "foundation/GameConstants.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "world/maps/MapHelper.h"
#include <array>

using namespace GameConstants;

namespace {
struct Start {
    int health, mana;
    std::string_view weapon;
};
// In the order of ClassType.
constexpr std::array<Start, 4> ByClass{{
    {110, 20, StartingSwordWeaponName},
    {80, 30, StartingBowWeaponName},
    {60, 60, StartingStaffWeaponName},
    {90, 36, StartingMaceWeaponName},
}};
constexpr std::string_view StartingArrows = "1.WoodenArrows", StartingCookedFish = "1.GrilledPerch";
constexpr int Fish = 5, ContractPoints = 2;

template <class T> const T& Item(std::string_view asset) {
    return ScriptableItem::GetItem<T>(GetScriptedStableHashCode(asset));
}
}

DbCharacter StartingCharacter(const CharacterCreateMessage& wish, int accountId) {
    // The class value is the index, so the table must keep the order of the enum. A value beyond
    // the four entries throws std::out_of_range before anything is made.
    const Start& start = ByClass.at(static_cast<std::size_t>(wish.classType));
    DbCharacter row;
    row.Name = wish.name;
    row.AccountId = accountId;
    row.ClassType = wish.classType;
    row.Skin = row.EquippedSkin = wish.skin;
    row.Level = 1;
    row.Hp = start.health;
    row.Mana = start.mana;
    row.Map = MapType::Loren;
    row.X = MapHelper::SpawnPoint.x;
    row.Y = MapHelper::SpawnPoint.y;

    std::vector<DbCharacterItem> equipment;
    // A Ranger starts with two pieces, arrows in the off hand and the bow; the other classes have
    // only their weapon.
    if (wish.classType == ClassType::Ranger)
        equipment.push_back(DbCharacterItem::CreateNew(
            GameItemFactory::CreateStartingWeapon(Item<EquipmentItem>(StartingArrows)), EquipmentSlotType::Offhand));
    equipment.push_back(DbCharacterItem::CreateNew(
        GameItemFactory::CreateStartingWeapon(Item<EquipmentItem>(start.weapon)), EquipmentSlotType::Weapon));
    row.EquipmentData = Json::Write(equipment);
    DbCharacterContracts contracts;
    // Otherwise a new player could take no contract on the first evening.
    contracts.AvailableNormalContractPoints = ContractPoints;
    row.ContractsData = Json::Write(contracts);
    // One entry holding all five fish, not five entries.
    row.InventoryData = Json::Write(std::vector{DbCharacterItem::CreateNew(
        GameItemFactory::CreateCookedFish(Item<ScriptableItem>(StartingCookedFish), Fish), {})});
    return row;
}
