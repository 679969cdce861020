#pragma once
#include "client/controls/ItemIconUIController.h"
#include "client/screens/Screen.h"
#include "engine/objects/Event.h"
#include "model/GameItem.h"

// Asks before a valuable item is dropped, and how many pieces of a stack to drop. The window that opened this one
// then sends the request to the server.
class DropItemConfirmController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString itemName MEMBER _itemName NOTIFY changed)
    Q_PROPERTY(ItemIconUIController icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(int maxAmount MEMBER _maxAmount NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    void Show(const GameItem& item);
    Q_INVOKABLE void ConfirmAction(int amount);
    Event<GameItem, int> OnConfirmAction;
    QString _itemName;  // markup that colours the name by rarity
    ItemIconUIController icon;
    int _maxAmount = 1;

private:
    using UIComponentBehaviour::Show;
    GameItem _item;
};
