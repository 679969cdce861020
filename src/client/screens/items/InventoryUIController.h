#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/Screen.h"
#include "client/screens/items/EquipmentUIController.h"

// The inventory and the equipment. A tapped item's card stands beside the card of the item equipped in the same slot.
class InventoryUIController : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(int tab READ Tab WRITE ShowTab NOTIFY changed)
    Q_PROPERTY(EquipmentUIController* equipment READ Equipment CONSTANT)
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
    Q_PROPERTY(QString amount MEMBER _amount NOTIFY changed)
    Q_PROPERTY(double weight MEMBER weight NOTIFY changed)
    Q_PROPERTY(int capacity MEMBER capacity NOTIFY changed)
    Q_PROPERTY(double coins MEMBER _zens NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
public:
    using Screen::Screen;
    bool IsInside() const override { return true; }
    void Prepare() override;
    void Open();
    void CloseAction() override;
    void SetupPlayer(Player& player) override;

    Q_INVOKABLE void ShowInventoryItemInfo(int row);
    Q_INVOKABLE void UseAtOnce(int row);  // as the golden button of the item's card; without one the card stays open

    Rows* AllRows() { return &_inventoryRows.rows; }
    int Tab() const { return _inventoryRows.Tab(); }
    void ShowTab(int tab) {
        _inventoryRows.ShowTab(tab);
        Changed();
    }
    EquipmentUIController* Equipment() { return &_equipmentUIController; }
    ItemInformationUIController* Info() { return &_inventoryInformationPanel; }
    QString _amount, name, note, look;  // _amount: the carried weight and the weight limit
    double weight = 0, _zens = 0;
    int capacity = 1;

private:
    void Draw(const Player& player) override;
    std::vector<ItemAction> WhatToDoWith(const GameItem& item, const Player& player);
    void Drop(const GameItem& item);
    ItemRows _inventoryRows;
    EquipmentUIController _equipmentUIController;
    ItemInformationUIController _inventoryInformationPanel;
};
