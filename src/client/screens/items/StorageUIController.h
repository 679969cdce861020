/*
 * Pairs two lists of items, each with its own tab, with a small panel that asks for an amount.
 * Actions of the window take a row of one list; for a stack they hand the panel a function, which
 * it calls with the confirmed amount. Both lists and the panel are members of the window and reach
 * the user interface as pointers.
 */
#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/Screen.h"

// Asks how many pieces of a stack to move. It belongs to the storage's window.
class StorageTransferAmountPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(ItemIconUIController item MEMBER item NOTIFY changed)
    Q_PROPERTY(int most MEMBER most NOTIFY changed)
public:
    // Replaces any earlier question along with its function. `transfer` runs only after a
    // confirmation with an amount from 1 to `most`.
    void Show(const QString& where, const GameItem& what, std::function<void(int amount)> transfer);
    Q_INVOKABLE void ConfirmAction(int amount);
    // Only hides the panel. The stored function stays in place, which lets ConfirmAction close the
    // panel first and call the function afterwards.
    Q_INVOKABLE void CloseAction() {
        shown = false;
        emit changed();
    }
    bool shown = false;
    QString title, text;
    ItemIconUIController item;
    // The largest amount that ConfirmAction accepts; Show sets it to the size of the stack.
    int most = 1;

signals:
    void changed();

private:
    std::function<void(int)> _transferAction;
};

// The character's inventory beside the account's storage, in town or in the castle. An item can be moved to the other
// side: one piece, a part of the stack, or the whole stack.
class StorageUIController : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)  // what to know before one stores something there
    Q_PROPERTY(QString capacity MEMBER _storageCapacity NOTIFY changed)
    Q_PROPERTY(QColor capacityColor MEMBER capacityColor NOTIFY changed)
    Q_PROPERTY(Rows* inventoryRows READ InventoryRows CONSTANT)
    Q_PROPERTY(Rows* storageRows READ StorageRows CONSTANT)
    Q_PROPERTY(int inventoryTab READ InventoryTab WRITE ShowInventoryTab NOTIFY changed)
    Q_PROPERTY(int storageTab READ StorageTab WRITE ShowStorageTab NOTIFY changed)
    Q_PROPERTY(StorageTransferAmountPanel* transfer READ Transfer CONSTANT)
public:
    explicit StorageUIController(Screens& all) : ServiceScreen(all, "StorageNpc") {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    void CloseAction() override;

    // Moves a single piece at once and asks for the amount of a larger stack. A row without an
    // item does nothing.
    Q_INVOKABLE void StorageAction(int row);
    // Takes the whole stack without asking.
    Q_INVOKABLE void AllStorageAction(int row);
    Q_INVOKABLE void WithdrawAction(int row);
    Q_INVOKABLE void AllWithdrawAction(int row);
    Q_INVOKABLE void ShowInventoryItemInfo(int row);
    Q_INVOKABLE void ShowStorageItemInfo(int row);

    // The address stays the same for the life of the window, so the property can be CONSTANT; only
    // the contents of the rows change.
    Rows* InventoryRows() { return &_inventoryRows.rows; }
    Rows* StorageRows() { return &_storageRows.rows; }
    int InventoryTab() const { return _inventoryRows.Tab(); }
    int StorageTab() const { return _storageRows.Tab(); }
    // Changed is needed because choosing a tab must also redraw the rows and notify the property.
    void ShowInventoryTab(int tab) {
        _inventoryRows.ShowTab(tab);
        Changed();
    }
    void ShowStorageTab(int tab) {
        _storageRows.ShowTab(tab);
        Changed();
    }
    StorageTransferAmountPanel* Transfer() { return &_transferAmountController; }
    QString title = "Storage", note, _storageCapacity;
    QColor capacityColor;

private:
    void Draw(const Player& player) override;
    // Evaluated anew at each use, so one window can serve both kinds of storage. False when there
    // is no person.
    bool IsCastles() const;
    bool Store(const GameItem& item, int amount);
    // Checks for the player and for room, and calls Asked itself; with Store, the caller does
    // that.
    void Withdraw(const GameItem& item, int amount);
    ItemRows _inventoryRows, _storageRows;
    StorageTransferAmountPanel _transferAmountController;
};
