// The pages of the market's window. The window draws them; each asks the server through the
// own character's PlayerMarket.
#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/DoubleTap.h"
#include "client/screens/items/ItemInformationUIController.h"
#include "client/screens/market/MarketFilterPanels.h"
#include "model/GameMarketInfo.h"

class PlayerMarket;

DESCRIBED_ENUM(MarketBuyPanelType, int32_t, EquipmentFilter, SigilFilter, CategoryFilter)

// What others offer: first the kinds of goods, then what was found.
class MarketBuyPanel : public QObject, public Tracked {
    Q_OBJECT
    Q_PROPERTY(int category MEMBER _category NOTIFY changed)
    Q_PROPERTY(int panel READ Panel NOTIFY changed)
    Q_PROPERTY(int searches MEMBER searches NOTIFY changed)
    Q_PROPERTY(Rows* equipment READ Equipment CONSTANT)
    Q_PROPERTY(Rows* goods READ Goods CONSTANT)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QString empty MEMBER empty NOTIFY changed)
    Q_PROPERTY(double price MEMBER price NOTIFY changed)
    Q_PROPERTY(bool enough MEMBER enough NOTIFY changed)
    Q_PROPERTY(QString hindrance MEMBER hindrance NOTIFY changed)
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
    Q_PROPERTY(MarketFilterPanel* equipmentFilterPanel READ EquipmentFilterPanel CONSTANT)
    Q_PROPERTY(MarketFilterPanel* sigilFilterPanel READ SigilFilterPanel CONSTANT)
public:
    MarketBuyPanel();
    void Show();                    // at the kinds of goods
    void Leave() { _bought = {}; }  // what arrives from now on was not bought here
    void SetupPlayer(Player& player);
    void Draw(const Player& player);
    void Update(float seconds);
    Q_INVOKABLE void CategoryPanel_OnMarketCategoryClick(int category);
    Q_INVOKABLE void Choose(int id);
    Q_INVOKABLE void BuyAction(double seen);  // at the price that was seen

    int Panel() const { return static_cast<int>(_selecedPanel); }
    Rows* Equipment() { return &_equipment; }
    Rows* Goods() { return &_goods; }
    Rows* AllRows() { return &rows; }
    ItemInformationUIController* Info() { return &_info; }
    MarketFilterPanel* EquipmentFilterPanel() { return &_equipmentFilterPanel; }
    MarketFilterPanel* SigilFilterPanel() { return &_sigilFilterPanel; }
    int searches = 0;
    QString empty, hindrance;  // hindrance: why the chosen offer cannot be bought, the price aside
    double price = 0;
    bool enough = false;
    Rows rows;

signals:
    void changed();

private:
    void Asked();
    int _category = -1;
    MarketBuyPanelType _selecedPanel = MarketBuyPanelType::CategoryFilter;
    bool _isAnswered = true;      // the character's lists hold the results of the last search
    int _chosen = 0, _asked = 0;  // asked: the offer whose purchase has no answer yet
    float _lastUpdate = 0;
    GameItem _bought;  // the item whose purchase was asked for, until it arrives
    Rows _equipment, _goods;
    ItemInformationUIController _info;
    MarketEquipmentFilterPanel _equipmentFilterPanel;
    MarketSigilFilterPanel _sigilFilterPanel;
};

// Asks for the price of a thing, and how many of a stack are sold at it.
class MarketSellAmountAndPricePanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
    Q_PROPERTY(QString question MEMBER question NOTIFY changed)
    Q_PROPERTY(QString refusal MEMBER refusal NOTIFY changed)
    Q_PROPERTY(QString price MEMBER price NOTIFY changed)
    Q_PROPERTY(QString amountText READ AmountText NOTIFY changed)
    Q_PROPERTY(int amount MEMBER amount NOTIFY changed)
    Q_PROPERTY(int most MEMBER most NOTIFY changed)
public:
    void Show(const GameItem& item, bool isFromInventory);
    Q_INVOKABLE void PriceOnChanged(const QString& text);
    Q_INVOKABLE void AmountOnChanged(double value);
    Q_INVOKABLE void ConfirmAction();
    Q_INVOKABLE void Close() { _info.Close(); }
    ItemInformationUIController* Info() { return &_info; }
    QString AmountText() const { return QString("%1 / %2").arg(amount).arg(most); }
    QString question, refusal, price;
    int amount = 1, most = 1;
    bool offered = false;  // the market was asked to take it

signals:
    void changed();

private:
    bool _isFromInventory = true;
    ItemInformationUIController _info;
};

// What can be sold, out of the inventory and out of the storage.
class MarketSellPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(Rows* inventory READ Inventory CONSTANT)
    Q_PROPERTY(Rows* storage READ Storage CONSTANT)
    Q_PROPERTY(QString missing MEMBER missing NOTIFY changed)
    Q_PROPERTY(MarketSellAmountAndPricePanel* amountAndPrice READ AmountAndPrice CONSTANT)
public:
    void Draw(const Player& player);
    Q_INVOKABLE void ShowInventoryItemInfoEvent(int id);
    Q_INVOKABLE void ShowStorageItemInfoEvent(int id);
    Rows* Inventory() { return &_inventory.rows; }
    Rows* Storage() { return &_storage.rows; }
    MarketSellAmountAndPricePanel* AmountAndPrice() { return &_amountAndPrice; }
    QString missing;  // why things of the inventory are not in its list; a line for each reason

signals:
    void changed();

private:
    ItemRows _inventory, _storage;
    MarketSellAmountAndPricePanel _amountAndPrice;
};

// What the character has on sale itself.
class MaketOnSalePanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(ItemInformationUIController* info READ Info CONSTANT)
public:
    void Draw(const Player& player);
    Q_INVOKABLE void ShowInventoryItemInfoEvent(int id);
    Q_INVOKABLE void TakeaAction(int id);
    Rows* AllRows() { return &rows; }
    ItemInformationUIController* Info() { return &_info; }
    Rows rows;

private:
    int _chosen = 0;
    DoubleTap _taking;
    ItemInformationUIController _info;
};
