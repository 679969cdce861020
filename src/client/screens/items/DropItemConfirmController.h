#pragma once
#include "client/controls/ItemIconUIController.h"
#include "client/screens/Screen.h"
#include "engine/objects/Event.h"
#include "model/GameItem.h"

// Asks before an item that could be missed is thrown on the ground, and how many of a stack. Whoever opened
// it sends the request.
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
    QString _itemName;  // markup, in the colour of its rarity
    ItemIconUIController icon;
    int _maxAmount = 1;

private:
    using UIComponentBehaviour::Show;
    GameItem _item;
};
