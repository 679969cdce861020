/*
 * Sells mystery boxes for trials and shows what came out. ExchangeAction marks the screen busy and
 * sends the purchase; gains in the inventory during that time are taken for the contents. The wait
 * ends when Draw sees the trials drop, or when a notice arrives.
 */
#include "client/screens/town/TrialsShopUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"

constexpr int Tiers = 5;
static QString NameOfBox(int tier) { return Text(ScriptableItem::GetLegendaryBox(static_cast<TierType>(tier)).Name()); }

TrialsShopUIController::TrialsShopUIController(Screens& all) : PaidScreen(all, "TrialsShardMerchantNpc") {
    // The server refuses with a notice, such as one of a full inventory.
    GetWorld().Of<GameMessageUIController>().OnNotice.Listen(this, [this](const auto&) {
        if (IsBusy()) Answered();
    });
}

void TrialsShopUIController::SetupPlayer(Player& player) {
    // Items that come between the purchase and its price were in the box.
    player._inventory.OnChange.Listen(this, [this](const auto& change) {
        if (!IsBusy() || (change.operation != SyncOperation::Add && change.operation != SyncOperation::Set)) return;
        // A stack that grows from 3 to 5 counts as received; one that shrinks from 5 to 4 does
        // not.
        if (change.operation == SyncOperation::Set && change.now.amountOrDurability <= change.old.amountOrDurability)
            return;
        AudioController::PlaySound("chest");
        // When several items come, the last one replaces those before it.
        _received = change.now;
        received = true;
        item = ItemRows::Of(_received);
        Changed();
    });
    Follow(player._trials);
}

void TrialsShopUIController::Show() {
    _selectedTier = 0;
    received = false;
    Changed();
    ServiceScreen::Show();
}

void TrialsShopUIController::Draw(const Player& player) {
    const auto now = static_cast<double>(player._trials.Get());
    // The exchange stores the new balance and returns the old: 500 followed by 400 means the price
    // was paid. It stands before IsBusy so that the balance is stored on each drawing; otherwise
    // the next comparison would start from an old one.
    if (now < std::exchange(trials, now) && IsBusy()) Answered();
    _itemName.clear();
    enough = false;
    std::vector<Row> all;
    // Starts at 1, since 0 in _selectedTier means that nothing is chosen.
    for (int tier = 1; tier <= Tiers; ++tier) {
        const int price = Player::GetMysteryBoxPrices(static_cast<TierType>(tier));
        all.push_back({
            .id = tier,
            .text = NameOfBox(tier),
            .value = QString::number(price),
            .picture = QString("icons:%1.LegendaryBox").arg(tier),
            .checked = tier == _selectedTier,
            .enabled = player._trials >= price,
        });
        if (tier == _selectedTier) {
            _itemName = NameOfBox(tier);
            // Needs both the price and leave to ask, so a running purchase can hold the button
            // back. Without a choice it stays false, and ExchangeAction never sends tier 0.
            enough = all.back().enabled && MayAsk();
        }
    }
    rows.Show(std::move(all));
}

void TrialsShopUIController::ExchangeAction() {
    if (!enough || !Own()) return;
    // Takes the previous item off the display before the new box is asked for.
    received = false;
    Asked();
    Own()->CmdPurchaseMysteryBox(static_cast<TierType>(_selectedTier));
}

// Shows the copy kept on arrival, so it works even when the item has since left the inventory.
void TrialsShopUIController::LookAction() {
    if (received)
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(ItemInformationType::Loot, Own(), _received);
}
