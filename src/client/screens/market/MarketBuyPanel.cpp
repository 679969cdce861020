/*
 * Lets the player pick a category, search the offers of others and buy. Equipment and sigils are
 * searched through their filter panels, whose OnSearch leads to Asked(); resources are requested
 * directly. Asked() empties the list and blocks Draw until the Complete change of the character's
 * _items reports the answer. BuyAction remembers the item in _bought, so that its arrival in the
 * inventory can be announced.
 */
#include "client/screens/market/MarketPages.h"

#include "client/controls/Words.h"
#include "client/screens/items/InventoryRoom.h"
#include "player/Player.h"
#include "social/market/MarketHelper.h"
#include "social/market/PlayerMarket.h"
#include "view/GameMessageUIController.h"

using enum MarketCategory;

namespace {
struct Kind {
    MarketCategory category;
    const char *text, *picture, *note = "";
};
constexpr Kind Equipments[]{
    {Sword, "Sword", "1.ShortSword"},
    {Axe, "Axe", "2.IceSplitter"},
    {Spear, "Spear", "2.IciclePike"},
    {Mace, "Mace", "4.PearlKnocker"},
    {Bow, "Bow", "1.ShortBow"},
    {Crossbow, "Crossbow", "1.LightCrossbow"},
    {Staff, "Staff", "3.ReadingLamp"},
    {Heavy, "Heavy", "1.DentedBreastplate"},
    {Leather, "Leather", "2.WolfcoatJerkin"},
    {Cloth, "Cloth", "2.AuroraRobe"},
    {Shield, "Shield", "1.BarrelLid"},
    {Orb, "Orb", "2.SnowGlobe"},
    {Key, "Key", "5.PyramidKey"},
    {MagicBook, "Book", "2.BookOfFrost"},
    {Collar, "Collar", "1.HoundCollar"},
    {Necklace, "Necklace", "4.TearNecklace"},
    {Ring, "Ring", "3.SignetRing"},
    {Wings, "Wings", "GooseWings"},
    {Pets, "Pets", "Devil"},
    {Ammunition, "Arrows", "2.GooseArrows"},
    {Tool, "Tools", "1.IronPick"},
};
constexpr Kind AllGoods[]{
    {Consumable, "Consumables", "2.HealthPotion", "Potions and cooked fish"},
    {RawMaterial, "Raw materials", "1.CopperOre", "Ore, logs, hides"},
    {Material, "Materials", "1.CopperBar", "Bars, planks, leather, shards"},
    {Jewel, "Jewels", "MagicJewel", "For rarity and quality"},
    {Sigil, "Sigils", "KnightSigil", "One for each class"},
    {Misc, "Misc", "1.DimensionMap", "Maps, boxes, curiosities"},
};

// The row's id is the category's number, which the click handler gets back. A chosen of -1 checks
// no tile.
std::vector<Row> Tiles(std::span<const Kind> kinds, int chosen) {
    std::vector<Row> tiles;
    for (const Kind& each : kinds)
        tiles.push_back({
            .id = static_cast<int>(each.category),
            .text = each.text,
            .note = each.note,
            .picture = QString("icons:") + each.picture,
            .checked = static_cast<int>(each.category) == chosen,
        });
    return tiles;
}

// The id of a row. For resources it names the kind instead of the offer: so the row stays chosen when another seller
// becomes the cheapest.
int IdOf(const GameItem& item, const GameMarketInfo& info) {
    // Unsigned arithmetic lets a large hash wrap around instead of overflowing a signed int. A
    // hashId of 10 with rarity 2 gives 10 * 31 + 2 = 312, whoever the seller is.
    return item.IsStackable()
               ? static_cast<int>(static_cast<uint32_t>(item.hashId) * 31 + static_cast<uint32_t>(item.rarity))
               : info.dbId;
}

// Gives the first offer with this id, or null. The pointer leads into the character's own list, so
// don't keep it across a change of that list.
const GameMarketOffer* OfferOf(const Player& player, int id) {
    for (const GameMarketOffer& each : player.Get<PlayerMarket>()->_items)
        if (IdOf(each.item, each.marketInfo) == id) return &each;
    return nullptr;
}
}

// The market sells the cheapest offer of a kind first. If that is the player's own one, he can buy nothing of that
// kind.
static bool IsBehindOwnOffer(const PlayerMarket& market, const GameItem& item, const GameMarketInfo& info) {
    // At equal prices the lower dbId goes first: an own offer at price 5 with dbId 10 stands
    // before a foreign one at 5 with dbId 12, but not before one with dbId 9.
    return std::ranges::any_of(market._onSaleItems, [&](const GameMarketOffer& own) {
        return own.item.hashId == item.hashId && own.item.rarity == item.rarity &&
               std::tie(own.marketInfo.price, own.marketInfo.dbId) < std::tie(info.price, info.dbId);
    });
}

MarketBuyPanel::MarketBuyPanel() {
    // The filter panels raise OnSearch before they send the request, so the old results are
    // cleared before a new answer can come.
    for (MarketFilterPanel* panel : {EquipmentFilterPanel(), SigilFilterPanel()})
        panel->OnSearch.Listen(this, [this] { Asked(); });
    // The choice is cleared before the redraw. Otherwise Draw could find the chosen offer missing
    // and close the details again.
    _info.OnCloseAction.Listen(this, [this] {
        _chosen = 0;
        if (const Player* own = ClientLocalPlayer::Get()) Draw(*own);
    });
    _equipment.Show(Tiles(Equipments, -1));
    Show();
}

void MarketBuyPanel::Show() {
    // With no category, Draw and Update both return at once, so late answers leave the page of
    // categories alone.
    _category = -1;
    _selecedPanel = MarketBuyPanelType::CategoryFilter;
    _info.Close();
    rows.Show({});
    _goods.Show(Tiles(AllGoods, -1));
    emit changed();
}

void MarketBuyPanel::SetupPlayer(Player& player) {
    player.Get<PlayerMarket>()->_items.OnChange.Listen(this, [this](const auto& change) {
        // Complete marks the whole answer as received: Draw may fill the rows again, and the
        // purchase that was waiting no longer blocks its offer.
        if (change.operation == SyncOperation::Complete) {
            _isAnswered = true;
            _asked = 0;
        }
    });
    player._inventory.OnChange.Listen(this, [this](const auto& change) {
        // Only a gain counts as an arrival: a new item, or a stack that grows from 4 to 5. A stack
        // that shrinks or a tool that wears is also a Set, but with a lower number.
        const bool comes =
            change.operation == SyncOperation::Add ||
            (change.operation == SyncOperation::Set && change.now.amountOrDurability > change.old.amountOrDurability);
        if (!comes || _bought.IsEmpty() || change.now.hashId != _bought.hashId || change.now.rarity != _bought.rarity)
            return;
        GameMessageUIController::ShowMessage("You just bought " + change.now.FullName());
    });
}

void MarketBuyPanel::Asked() {
    ++searches;
    // Must come before the details are closed: the listener of OnCloseAction redraws, and Draw
    // would put the old results back if it still counted them as answered.
    _isAnswered = false;
    _bought = {};
    _info.Close();
    rows.Show({});
    empty = "Looking through the stalls ...";
    emit changed();
}

void MarketBuyPanel::CategoryPanel_OnMarketCategoryClick(int category) {
    const auto asked = static_cast<MarketCategory>(category);
    // The number comes from QML, so it is checked before anything is stored or requested.
    if (!IsKnown(asked)) return Log::Error("CategoryPanel_OnMarketCategoryClick - {}", category);
    _category = category;
    _goods.Show(Tiles(AllGoods, category));
    // Sigils have filters of their own, so they are sorted out before the general test for
    // resources. Show() of either filter panel starts the search by itself.
    if (asked == Sigil) {
        _selecedPanel = MarketBuyPanelType::SigilFilter;
        _sigilFilterPanel.Show();
    } else if (!MarketHelper::IsResource(asked)) {
        _selecedPanel = MarketBuyPanelType::EquipmentFilter;
        _equipmentFilterPanel.Show(asked);
    } else if (Player* own = ClientLocalPlayer::Get()) {
        _selecedPanel = MarketBuyPanelType::CategoryFilter;
        // Resources have no filter panel that would raise OnSearch, so the list is cleared here.
        Asked();
        own->Get<PlayerMarket>()->ClientLoadResouces(asked);
    }
    emit changed();
}

void MarketBuyPanel::Update(float seconds) {
    // Time adds up only while a category is chosen, and a click does not restart it: after 25
    // seconds in one category, a change to another is followed by a refresh 5 seconds later.
    if (_category < 0 || (_lastUpdate += seconds) < 30) return;
    _lastUpdate = 0;
    Player* own = ClientLocalPlayer::Get();
    // Only resources are refreshed. Asked() is left out, so the rows and the choice stay in place
    // while the answer is on its way.
    if (own && _selecedPanel == MarketBuyPanelType::CategoryFilter)
        own->Get<PlayerMarket>()->ClientLoadResouces(static_cast<MarketCategory>(_category));
}

void MarketBuyPanel::Draw(const Player& player) {
    if (_category < 0 || !_isAnswered) return;
    const auto& market = *player.Get<PlayerMarket>();
    std::vector<Row> found;
    bool isThere = false;
    for (const auto& [item, info] : market._items) {
        Row row{.id = IdOf(item, info), .text = Text(item.FullName()), .value = QString::number(info.price)};
        row.item.Setup(item);
        row.checked = row.id == _chosen;
        row.enabled = player.Coins() >= info.price;
        if (item.IsStackable()) {
            row.note = QString("%1 on offer").arg(info.amount);
            row.item.corner.clear();
        } else {
            row.note = Markup(item.GetUIItemInfo(true, true, true)).replace("<br>", " ");
        }
        // price, enough and hindrance describe the chosen row alone. Without one they keep their
        // last values.
        if (row.checked) {
            const bool isBehind = item.IsStackable() && IsBehindOwnOffer(market, item, info);
            isThere = true;
            price = info.price;
            // Buying needs the coins for one price, no cheaper offer of the player's own, and no
            // unanswered purchase of this same row.
            enough = row.enabled && !isBehind && row.id != _asked;
            hindrance = isBehind ? "Your own offer is the cheapest. Take it back to buy from others" : "";
        }
        found.push_back(std::move(row));
    }
    rows.Show(std::move(found));
    // The chosen offer is gone from the results, for example because it was sold.
    if (_chosen && !isThere) _info.Close();
    const int page = _selecedPanel == MarketBuyPanelType::EquipmentFilter ? _equipmentFilterPanel.Page()
                     : _selecedPanel == MarketBuyPanelType::SigilFilter
                         ? _sigilFilterPanel.Page()
                         : 0;
    empty = page > 0 ? "No more offers. Search again for the first page" : "Nobody else sells this today";
    // Both panels get the count, which decides whether they offer a next page.
    _equipmentFilterPanel.ResultUpdated(static_cast<int>(market._items.size()));
    _sigilFilterPanel.ResultUpdated(static_cast<int>(market._items.size()));
    emit changed();
}

void MarketBuyPanel::Choose(int id) {
    const Player* own = ClientLocalPlayer::Get();
    // A second click on the chosen row closes its details; the close listener then clears the
    // choice.
    if (!own || _chosen == id) return _info.Close();
    if (const GameMarketOffer* offer = OfferOf(*own, id)) {
        GameItem offered = offer->item;
        if (offered.IsStackable()) offered.amountOrDurability = 1;  // resources are bought one at a time
        _info.ShowInfo(offered, own, ItemInformationType::MarketBuy);
        _chosen = id;
    }
    Draw(*own);
}

void MarketBuyPanel::BuyAction(double seen) {
    Player* own = ClientLocalPlayer::Get();
    // The offer is looked up again, since it may have vanished after it was chosen.
    const GameMarketOffer* offer = own ? OfferOf(*own, _chosen) : nullptr;
    if (!offer || !HasRoomFor(*own, offer->item)) return;
    auto& market = *own->Get<PlayerMarket>();
    // Set before the request, so that the inventory listener can recognise the item when it
    // arrives.
    _bought = offer->item;
    // A resource goes by item and seen price instead of by one seller's offer. _asked stays unset,
    // so the next piece can be bought without waiting.
    if (_selecedPanel == MarketBuyPanelType::CategoryFilter)
        return market.ClientBuyResource(offer->item, static_cast<int>(seen));
    market.ClientBuy(*offer);
    // Blocks a second purchase of the same offer until the next Complete. The redraw makes this
    // visible at once.
    _asked = _chosen;
    Draw(*own);
    // ReloadItems is called directly because a search would raise OnSearch, and Asked() would then
    // forget _bought and empty the list.
    if (_selecedPanel == MarketBuyPanelType::SigilFilter) _sigilFilterPanel.ReloadItems();
    else _equipmentFilterPanel.ReloadItems();
}
