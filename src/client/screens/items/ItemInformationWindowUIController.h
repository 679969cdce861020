/*
 * Wraps a single reusable item card in a window of its own. ShowSimpleInfo fills the card first
 * and then opens the window. Closing runs the other way: Close only asks the card to close, and
 * the window hides once the card raises its close event.
 */
#pragma once
#include "client/screens/Screen.h"
#include "client/screens/items/ItemInformationUIController.h"

// Shows an item's card above the open window. Every window except the inventory uses it.
class ItemInformationWindowUIController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
public:
    explicit ItemInformationWindowUIController(Screens& all) : UIComponentBehaviour(all) {
        // SetOpen(false) comes before the window's own event, so a listener that shows another
        // item at once is not closed again.
        _itemInformationUIController.OnCloseAction.Listen(this, [this] {
            SetOpen(false);
            OnCloseAction();
        });
    }
    void ShowSimpleInfo(
        ItemInformationType type, const Player* player, const GameItem& item, std::vector<ItemAction> with = {}) {
        _itemInformationUIController.ShowInfo(item, player, type, std::move(with));
        SetOpen(true);
    }
    void ShowInspectInfo(const GameItem& item) { ShowSimpleInfo(ItemInformationType::Inspect, nullptr, item); }
    void Close() { _itemInformationUIController.Close(); }
    void CloseAction() override { Close(); }
    ItemInformationUIController* Info() { return &_itemInformationUIController; }
    Event<> OnCloseAction;

private:
    using UIComponentBehaviour::Show;
    ItemInformationUIController _itemInformationUIController;
};
