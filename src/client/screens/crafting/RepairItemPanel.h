#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/crafting/CraftsmanScreen.h"

// Mends what is worn out: one thing, all that one wears or all that one carries.
class RepairItemPanel : public CraftsmanScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(bool selected MEMBER selected NOTIFY changed)
    Q_PROPERTY(Row line MEMBER line NOTIFY changed)
    Q_PROPERTY(QString repairCost MEMBER _repairCostTxt NOTIFY changed)
    Q_PROPERTY(QString inventoryPrice MEMBER _inventoryRepairAllPriceTxt NOTIFY changed)
    Q_PROPERTY(QString equipmentPrice MEMBER _equipmentRepairAllPriceTxt NOTIFY changed)
public:
    using CraftsmanScreen::CraftsmanScreen;
    void Show() override;  // with the first thing chosen
    Q_INVOKABLE void SelectAction(int row);
    Q_INVOKABLE void LookAction();
    Q_INVOKABLE void RepairAction();
    Q_INVOKABLE void RepairInventoryAction();
    Q_INVOKABLE void RepairEquipmentAction();
    Rows* AllRows() { return &_items.rows; }
    bool selected = false;
    Row line;  // the chosen thing
    QString _repairCostTxt, _inventoryRepairAllPriceTxt, _equipmentRepairAllPriceTxt;

private:
    void Draw(const Player& player) override;
    bool Enough(int64_t price);
    ItemRows _items;
    GameItem _selectedItem;
};
