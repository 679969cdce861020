#pragma once
#include "client/controls/Rows.h"
#include "client/screens/items/ItemInformationUIController.h"

// What the own character wears, slot by slot, and the panel of the worn item that was tapped.
class EquipmentUIController : public QObject {
    Q_OBJECT
    Q_PROPERTY(Rows* equipmentSlots READ Slots CONSTANT)
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
public:
    static Row SlotRow(EquipmentSlotType slot, const GameItem& item);
    void Draw(const Player& player);
    Q_INVOKABLE void ShowItemInformation(int slot);  // nothing for an empty one
    Rows* Slots() { return &_equipmentSlots; }
    ItemInformationUIController* Info() { return &info; }
    ItemInformationUIController info;

private:
    Rows _equipmentSlots;  // the id is the EquipmentSlotType
};
