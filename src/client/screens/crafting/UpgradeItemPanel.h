#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/crafting/CraftsmanScreen.h"
#include "client/screens/crafting/UIRollPerksPanel.h"
#include "client/screens/crafting/UpgradeEnchantAncientPanel.h"
#include "client/screens/crafting/UpgradeItemNormalController.h"
#include "client/screens/items/ItemDescription.h"

// The worn and carried items that can be upgraded, and the ways to do that. The way chosen for one item is opened for
// the next one too.
class UpgradeItemPanel : public CraftsmanScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(Rows* options READ Options CONSTANT)
    Q_PROPERTY(bool selected MEMBER selected NOTIFY changed)
    Q_PROPERTY(ItemIconUIController item MEMBER _icon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER _nameTxt NOTIFY changed)
    Q_PROPERTY(UpgradeItemNormalController* normal READ Normal CONSTANT)
    Q_PROPERTY(UIRollPerksPanel* perks READ Perks CONSTANT)
    Q_PROPERTY(UpgradeEnchantAncientPanel* enchant READ Enchant CONSTANT)
public:
    enum Way { Quality, Rarity, Level, RollPerks, EnchantAncient, None };  // the first three are an UpgradeItemType
    explicit UpgradeItemPanel(Screens& all);
    void Show() override;  // with the first thing chosen
    Q_INVOKABLE void Go_OnClickAction(int row);
    Q_INVOKABLE void OptionAction(int way);
    Q_INVOKABLE void ItemInformationTab_OnClick() { Look(_seletedItem); }

    // For the pages of this window: sends a request for the chosen item, to the call for worn or for carried items.
    // Does nothing while the answer to the last request is awaited.
    void Ask(
        const std::function<void(Player& own, const GameItem& item, std::optional<EquipmentSlotType> worn)>& request);
    void Look(const GameItem& item, ItemInformationType type = ItemInformationType::None);
    void Redraw() { Changed(); }
    void CloseWay() {
        _way = None;
        Changed();
    }

    Rows* AllRows() { return &_items.rows; }
    Rows* Options() { return &_options; }
    UpgradeItemNormalController* Normal() { return &_upgradeItemNormalController; }
    UIRollPerksPanel* Perks() { return &_rollPerksPanel; }
    UpgradeEnchantAncientPanel* Enchant() { return &_upgradeEnchantAncientPanel; }
    bool selected = false;
    ItemIconUIController _icon;
    QString _nameTxt;

private:
    void Draw(const Player& player) override;
    void Choose(const GameItem& item);
    ItemRows _items;
    Rows _options;
    UpgradeItemNormalController _upgradeItemNormalController{*this};
    UIRollPerksPanel _rollPerksPanel{*this};
    UpgradeEnchantAncientPanel _upgradeEnchantAncientPanel{*this};
    GameItem _seletedItem;
    Way _way = None, _lastWay = Level;
};
