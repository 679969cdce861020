#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// Three quick slots for potions and food. They are remembered on this device. After one was used, all three cool down.
class UsableItemsUIManager : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* buttons READ Buttons CONSTANT)
    Q_PROPERTY(double wait MEMBER wait NOTIFY changed)
    Q_PROPERTY(QString waitText MEMBER waitText NOTIFY changed)
    Q_PROPERTY(bool hasSupplies MEMBER hasSupplies NOTIFY changed)
public:
    static constexpr int Places = 3;
    using BaseUIController::BaseUIController;
    void Prepare() override;
    void SetupPlayer(Player& player) override;
    void Update(float) override;
    Q_INVOKABLE void UseAction(int slot);         // uses the item, or lets the player choose one for an empty slot
    Q_INVOKABLE void HoldAction(int slot);        // lets the player choose another item
    Q_INVOKABLE void RightClickAction(int slot);  // empties the slot
    void Press(int code) override;
    void Keep(const GameItem& item);  // in the first empty slot, and tells where that is
    Rows* Buttons() { return &buttons; }
    Rows buttons;     // Row::value is the name of the key
    double wait = 0;  // the rest of the cooldown, from 1 to 0
    QString waitText;
    bool hasSupplies = false;  // something in the bag could fill an empty slot

private:
    void Draw(const Player& player) override;
    void Bind(int slot, int itemHash);
    int _hashes[Places] = {};  // 0: an empty slot
};
