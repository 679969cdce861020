/*
 * Declares the market window, which owns its three panels as plain members and lends QML pointers
 * to them. The number in tab decides which panel is in use: 0 buys, 1 sells, 2 lists what is on
 * sale.
 */
#pragma once
#include "client/screens/Screen.h"
#include "client/screens/market/MarketPages.h"

// What players sell each other: the market's clerk opens it.
class MarketUIController : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(int tab MEMBER tab NOTIFY changed)
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(bool mayGoBack READ MayGoBack NOTIFY changed)
    Q_PROPERTY(MarketBuyPanel* buyPanel READ BuyPanel CONSTANT)
    Q_PROPERTY(MarketSellPanel* sellPanel READ SellPanel CONSTANT)
    Q_PROPERTY(MaketOnSalePanel* onSalePanel READ OnSalePanel CONSTANT)
public:
    explicit MarketUIController(Screens& all);
    void SetupPlayer(Player& player) override;
    void Show() override;
    void CloseAction() override;
    void Update(float seconds) override;
    Q_INVOKABLE void BuyTabClick() { Turn(0); }
    Q_INVOKABLE void SellTabClick() { Turn(1); }
    Q_INVOKABLE void OnSaleTabClick() { Turn(2); }
    // Going back from a category shows the buy panel anew; with no category open, or on another
    // tab, it closes the window.
    void BackAction() override {
        if (!MayGoBack()) return CloseAction();
        _buyPanel.Show();
        Changed();
    }
    // A category of -1 means there is no way back, 0 already means there is. The property is
    // looked up by name at run time, so renaming it in the panel would not fail to compile.
    bool MayGoBack() const { return tab == 0 && _buyPanel.property("category").toInt() >= 0; }
    MarketBuyPanel* BuyPanel() { return &_buyPanel; }
    MarketSellPanel* SellPanel() { return &_sellPanel; }
    MaketOnSalePanel* OnSalePanel() { return &_onSalePanel; }
    int tab = 0;
    double coins = 0;

private:
    void Draw(const Player& player) override;
    void Turn(int to);
    MarketBuyPanel _buyPanel;
    MarketSellPanel _sellPanel;
    MaketOnSalePanel _onSalePanel;
};
