#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/PaidScreen.h"

// Mystery boxes, one for each tier, which cost trials, and the items of the last one that was opened.
class TrialsShopUIController : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(double trials MEMBER trials NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QString itemName MEMBER _itemName NOTIFY changed)
    Q_PROPERTY(bool enough MEMBER enough NOTIFY changed)
    Q_PROPERTY(bool received MEMBER received NOTIFY changed)
    Q_PROPERTY(Row item MEMBER item NOTIFY changed)
public:
    explicit TrialsShopUIController(Screens& all);
    void SetupPlayer(Player& player) override;
    void Show() override;
    Q_INVOKABLE void Choose(int tier) {
        _selectedTier = tier;
        Changed();
    }
    Q_INVOKABLE void ExchangeAction();
    Q_INVOKABLE void LookAction();
    Rows* AllRows() { return &rows; }
    double trials = 0;
    QString _itemName;
    bool enough = false, received = false;
    Row item;
    Rows rows;

private:
    void Draw(const Player& player) override;
    int _selectedTier = 0;  // 0: none is chosen yet
    GameItem _received;
};
