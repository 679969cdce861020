#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/Screen.h"

// What the player's own character carries beside what its account has stored. A tap moves a whole entry to the other side.
class StorageUIController : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(ItemRows* inventory READ Inventory CONSTANT)
    Q_PROPERTY(ItemRows* storage READ Storage CONSTANT)
    Q_PROPERTY(QString capacity MEMBER _storageCapacity NOTIFY changed)
public:
    explicit StorageUIController(Screens& all) : ServiceScreen(all, "StorageNpc") {}
    void SetupPlayer(Player& player) override;
    Q_INVOKABLE void Deposit(int row);
    Q_INVOKABLE void Withdraw(int row);
    ItemRows* Inventory() { return &_inventoryRows; }
    ItemRows* Storage() { return &_storageRows; }
    QString _storageCapacity;

private:
    void Draw(const Player& player) override;
    ItemRows _inventoryRows, _storageRows;
};
