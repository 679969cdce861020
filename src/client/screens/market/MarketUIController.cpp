/*
 * Joins the three market tabs into one window. Show asks for the player's items on sale and starts
 * on the buy tab, and Draw passes the player on to the three panels. Each change of tab runs
 * through Turn, which shows or leaves the buy panel and closes the details open in the other two.
 */
#include "client/screens/market/MarketUIController.h"

#include "items/PlayerStorage.h"
#include "player/Player.h"
#include "social/market/PlayerMarket.h"
#include "view/AudioController.h"

MarketUIController::MarketUIController(Screens& all) : ServiceScreen(all, "Marketer") {
    connect(&_buyPanel, &MarketBuyPanel::changed, this, &Screen::changed);  // the way back follows from its category
}

void MarketUIController::SetupPlayer(Player& player) {
    auto& market = *player.Get<PlayerMarket>();
    _buyPanel.SetupPlayer(player);
    // The flag is read and cleared in one step, so one offer gives one sound. Changes other than
    // an addition leave it set, because && stops before the exchange.
    market._onSaleItems.OnChange.Listen(this, [this](const auto& change) {
        if (change.operation == SyncOperation::Add && std::exchange(_sellPanel.AmountAndPrice()->offered, false))
            AudioController::PlaySound("trade");
    });
    Follow(player._coins, player._inventory, player.Storage()._slots, market._items, market._onSaleItems);
}

void MarketUIController::Show() {
    if (Own()) Own()->Get<PlayerMarket>()->ClientLoadOnSaleItems();
    BuyTabClick();
    ServiceScreen::Show();
}

void MarketUIController::CloseAction() {
    _buyPanel.Leave();
    ServiceScreen::CloseAction();
}

void MarketUIController::Turn(int to) {
    tab = to;
    if (to == 0) _buyPanel.Show();
    else _buyPanel.Leave();
    _sellPanel.AmountAndPrice()->Close();
    _onSalePanel.Info()->Close();
    Changed();
}

void MarketUIController::Update(float seconds) {
    if (tab == 0) _buyPanel.Update(seconds);
    ServiceScreen::Update(seconds);
}

void MarketUIController::Draw(const Player& player) {
    coins = static_cast<double>(player.Coins());
    _buyPanel.Draw(player);
    _sellPanel.Draw(player);
    _onSalePanel.Draw(player);
}
