/*
 * Declares the potion shop and the panel that asks for an amount. The shop owns the panel as a
 * member and exposes it to the interface as a plain QObject. A potion goes in through Show, the
 * amount changes through the two Change methods, and ConfirmAction ends the choice with a
 * purchase.
 */
#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

class PotionItem;

// Asks how many potions to buy, 1 to 255.
class UIPotionShopAmountPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(ItemIconUIController icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QString words MEMBER words NOTIFY changed)
    Q_PROPERTY(int amount MEMBER _selectedAmount NOTIFY changed)
    Q_PROPERTY(QString amountText MEMBER amountText NOTIFY changed)
    Q_PROPERTY(QString price MEMBER price NOTIFY changed)
    Q_PROPERTY(bool enough MEMBER enough NOTIFY changed)
public:
    explicit UIPotionShopAmountPanel(Screens& all) : _all(all) {}
    void Show(const PotionItem& item);
    // Public because the shop passes its own draws on, so that a change of coins also updates
    // `enough`. Does nothing while the panel is hidden.
    void Draw(const Player& player);
    Q_INVOKABLE void ChangeLessAmount(int by) { Choose(_selectedAmount - by); }
    Q_INVOKABLE void ChangeMoreAmount(int by) { Choose(_selectedAmount + by); }
    Q_INVOKABLE void ConfirmAction();
    // Only hides the panel: the item and the amount stay, and ConfirmAction relies on that.
    Q_INVOKABLE void CloseAction() {
        shown = false;
        emit changed();
    }
    Q_INVOKABLE void LookAction();
    // `enough` tells whether the coins covered the total at the last Draw; ConfirmAction goes by
    // it.
    bool shown = false, enough = false;
    QString name, words, amountText, price;
    ItemIconUIController icon;

signals:
    void changed();

private:
    void Choose(int amount);
    Screens& _all;
    // Not owned. Null until the first Show, and still set after closing.
    const PotionItem* _item = nullptr;
    int _selectedAmount = 1;
};

// The alchemist's shop: potions of the tiers I to V.
class UIPotionShopController : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QObject* amountPanel READ AmountPanel CONSTANT)
public:
    explicit UIPotionShopController(Screens& all) : ServiceScreen(all, "PotionShopNpc"), _amountSelectPanel(all) {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    void CloseAction() override;
    Q_INVOKABLE void ShowAmountPanel(int hash);
    Rows* AllRows() { return &rows; }
    QObject* AmountPanel() { return &_amountSelectPanel; }
    // A double, because numbers in QML are doubles: whole amounts stay exact up to 2^53, while an
    // int would end near 2.1 billion.
    double coins = 0;
    QString look;
    Rows rows;

private:
    void Draw(const Player& player) override;
    UIPotionShopAmountPanel _amountSelectPanel;
};
