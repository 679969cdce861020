#pragma once
#include "engine/net/Synced.h"
#include "model/GameItem.h"
#include "model/GamePresentItem.h"

class Player;

// What a character wears: one item in each of the seventeen slots, or the empty item. Its player sees the items,
// everybody sees what four of them look like. The inventory puts things on (the CmdEquip... calls of Player), and
// checks them first.
class PlayerEquipment : public NetworkBehaviour {
public:
    void CmdEnchantItem(FromOwner, EquipmentSlotType slot, const std::string& itemToSacrificeId, bool isFromInventory);
    void CmdTakeOff(FromOwner, EquipmentSlotType slotType);
    void ServerRepairItem(FromOwner, const std::string& itemId);
    void ServerRepairAllItems(FromOwner);
    CALLS(PlayerEquipment, NetworkBehaviour, CmdEnchantItem, CmdTakeOff, ServerRepairItem, ServerRepairAllItems)

    void Awake() override;

    void ServerLoad(const std::vector<std::pair<EquipmentSlotType, GameItem>>& stored);
    std::vector<std::pair<EquipmentSlotType, GameItem>> ServerPrepareEquipmentForSave() const;
    void ServerEquip(EquipmentSlotType slot, const GameItem& item) { _slots.Set(slot, item); }
    // Whether the item would still be worn after all had come off that the character cannot wear without what lies in
    // that slot and in the other hand now.
    bool ServerWouldStay(EquipmentSlotType slot, const GameItem& item, std::optional<EquipmentSlotType> otherHand);
    // Moves a worn item to the inventory. When that is full, a player's own request is refused; an item that the
    // character may no longer wear (`forced`) goes in all the same.
    bool ServerTakeOff(EquipmentSlotType slotType, bool forced = false);
    void ServerWeaponsDurabilityDown(float targetDefense);
    void ServerDecreaseAmmunitionDurability();
    void ServerDecreasePetDurability();
    void ServerDecreaseArmorDurability(float damage);
    void ServerToolDurabilityDown(EquipmentSlotType slot, float value);
    void ServerOnDeath();
    void ServerValidatePremiumItems();
    static bool IsExpired(const GameItem& item);  // it was lent, and the time is over
    void ServerValidateEquipment();               // takes off what the character can no longer wear

    const auto& Slots() const { return _slots.All(); }
    const GameItem& Slot(EquipmentSlotType slot) const;
    const GameItem& Weapon() const { return Slot(EquipmentSlotType::Weapon); }
    const GameItem& Offhand() const { return Slot(EquipmentSlotType::Offhand); }
    const GameItem& Wings() const { return Slot(EquipmentSlotType::Wings); }
    const GameItem& Pet() const { return Slot(EquipmentSlotType::Pet); }
    const GameItem& ClassSigil() const { return Slot(EquipmentSlotType::ClassSigil); }
    GameItem GetTool(EquipmentSlotType slotType) const;  // an empty tool slot gives the profession's rookie tool
    GameItem GetItem(EquipmentSlotType slot) const;
    std::optional<std::pair<EquipmentSlotType, GameItem>> TryGetItem(std::string_view itemId) const;
    const GamePresentItem& WeaponPresentItem() const { return _weapon; }
    const GamePresentItem& OffhandPresentItem() const { return _offhand; }
    const GamePresentItem& WingsPresentItem() const { return _wings; }

    AmmunitionType GetWeaponRequiredAmmunition() const { return Weapon().RequiredAmunition(); }
    // The worn weapon, or the empty item when a list is given and its type is not in it.
    GameItem GetRequiredWeapon(std::span<const WeaponType> requiredWeaponTypes = {}) const;
    bool IsAmmunitionActive() const;
    int64_t GetRepairAllCosts() const;
    int CountAncientSetPieces(PerkType perk) const;

    int GetArmorsDefense() const { return ArmorSum(&GameItem::Defense); }
    int GetArmorsMagicDefense() const { return ArmorSum(&GameItem::MagicDefense); }
    static constexpr int WholeSet = 5;  // pieces that the body wears
    // How many of them are of that type and wearable; `but` that slot may hold anything.
    int SetPieces(ArmorType armorType, std::optional<EquipmentSlotType> but = {}) const;
    bool IsSet(ArmorType armorType, std::optional<EquipmentSlotType> but = {}) const {
        return SetPieces(armorType, but) == WholeSet;
    }
    bool IsSet() const { return IsSet(ArmorType::Heavy) || IsSet(ArmorType::Leather) || IsSet(ArmorType::Cloth); }
    float GetAbsorbAmount() const;
    float GetWizardryPower(bool isPvp) const;
    float GetHealthBonus(int baseHealth) const;
    float GetManaBonus(int baseMana) const { return Offhand().ManaModifier() * static_cast<float>(baseMana); }
    float GetHealingModifier() const { return Offhand().HealingModifier(); }
    float GetWeaponAttackRange() const;

    void Slots_OnChange(const SyncChange<EquipmentSlotType, GameItem>& change);
    void Look_OnChange();  // on clients: somebody looks different

    SyncDictionary<EquipmentSlotType, GameItem, &PlayerEquipment::Slots_OnChange> _slots{this, SeenBy::Owner};
    SyncValue<GamePresentItem, &PlayerEquipment::Look_OnChange> _weapon{this}, _offhand{this}, _wings{this}, _pet{this};

private:
    const std::pair<EquipmentSlotType, GameItem>* TooMuch() const;  // something that the character can no longer wear
    void Wear(EquipmentSlotType slot, float value);
    int ArmorSum(int32_t (GameItem::*defence)() const) const;
    Player* _player = nullptr;
    // Of no known definition, or without room in slot and inventory: stored as they came.
    std::vector<std::pair<EquipmentSlotType, GameItem>> _keptAside;
};
