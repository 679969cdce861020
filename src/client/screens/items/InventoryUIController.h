#pragma once
#include "client/screens/Screen.h"
#include "client/screens/items/EquipmentUIController.h"

DESCRIBED_ENUM(InventoryTab, int32_t, AllItems, Equipment, Potions, RawResources, Materials, Misc)

// What the own character carries and wears. A tapped item is shown beside the worn one of its slot.
class InventoryUIController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(EquipmentUIController* equipment READ Equipment CONSTANT)
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
    Q_PROPERTY(int tab READ Tab WRITE ShowTab NOTIFY changed)
    Q_PROPERTY(QString amount MEMBER _amount NOTIFY changed)
    Q_PROPERTY(double weight MEMBER weight NOTIFY changed)
    Q_PROPERTY(int capacity MEMBER capacity NOTIFY changed)
    Q_PROPERTY(double coins MEMBER _zens NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
public:
    explicit InventoryUIController(Screens& all);
    void Open() { Show(); }
    void Hide() { CloseAction(); }
    void Show() override;
    void SetupPlayer(Player& player) override;

    static bool IsActiveTab(const GameItem& item, InventoryTab tab);
    void ShowTab(int tab);
    int Tab() const { return static_cast<int>(_activeTab); }
    Q_INVOKABLE void ShowInventoryItemInfo(int row);

    Rows* AllRows() { return &_inventoryRows; }
    EquipmentUIController* Equipment() { return &_equipmentUIController; }
    ItemInformationUIController* Info() { return &_inventoryInformationPanel; }
    QString _amount, name, note, look;                  // _amount: the weight, and what one bears without an effort
    double weight = 0, _zens = 0;
    int capacity = 1;

private:
    void Draw() override;
    Rows _inventoryRows;
    EquipmentUIController _equipmentUIController;
    ItemInformationUIController _inventoryInformationPanel;
    InventoryTab _activeTab{};
};
