#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// Lets the player choose the item of a quick slot. The answer is the slot and the hash of the item's definition.
class UsableItemsListUIController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    using UsableItemSetCallback = std::function<void(int slot, int itemHash)>;
    using UIComponentBehaviour::UIComponentBehaviour;
    void Show(UsableItemSetCallback callback, int slot);
    Q_INVOKABLE void OnClickAction(int row);
    Rows* AllRows() { return &rows; }
    Rows rows;

private:
    using UIComponentBehaviour::Show;
    UsableItemSetCallback _callback;
    std::vector<int> _hashes;  // hash of the definition for each row
    int _slot = 0;
};
