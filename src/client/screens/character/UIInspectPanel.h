#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "view/UIInspectController.h"

// Another player's equipment, as it was when the window was opened.
class UIInspectPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
    Q_PROPERTY(Rows* equipmentSlots READ Slots CONSTANT)
public:
    explicit UIInspectPanel(Screens& all);
    Q_INVOKABLE void ClickCallback(int slot);
    Rows* Slots() { return &_equipmentSlots; }
    QString name, note, look;

private:
    std::vector<std::pair<EquipmentSlotType, GameItem>> _equipment;
    Rows _equipmentSlots;  // Row::id is the EquipmentSlotType
};
