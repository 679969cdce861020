#pragma once
#include "client/controls/Rows.h"
#include "client/screens/items/ItemInformationUIController.h"

// The equipment of the player's own character, slot by slot, and the card of the equipped item that was tapped.
class EquipmentUIController : public QObject {
    Q_OBJECT
    Q_PROPERTY(Rows* equipmentSlots READ Slots CONSTANT)
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
public:
    static Row SlotRow(EquipmentSlotType slot, const GameItem& item);
    void Draw(const Player& player);
    Q_INVOKABLE void ShowItemInformation(int slot);  // does nothing for an empty slot
    Rows* Slots() { return &_equipmentSlots; }
    ItemInformationUIController* Info() { return &info; }
    ItemInformationUIController info;

private:
    Rows _equipmentSlots;  // Row::id is the EquipmentSlotType
};
