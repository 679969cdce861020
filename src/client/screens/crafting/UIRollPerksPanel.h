#pragma once
#include "client/controls/Rows.h"
#include "model/GameItem.h"

class Player;
class UpgradeItemPanel;

// The chosen perk, the values that it can have, and the price of rolling it again.
class UIRollPerkInfo : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
    Q_PROPERTY(QString perkName MEMBER _perkName NOTIFY changed)
    Q_PROPERTY(QString minMaxValues MEMBER _minMaxValues NOTIFY changed)
    Q_PROPERTY(double share MEMBER share NOTIFY changed)
    Q_PROPERTY(Rows* needs READ Needs CONSTANT)
public:
    explicit UIRollPerkInfo(UpgradeItemPanel& window) : _window(window) {}
    void Draw(const Player& player, const GameItem& item, PerkType perk, bool busy);
    Q_INVOKABLE void RollAction();
    Rows* Needs() { return &_needs; }
    bool shown = false, ready = false;
    QString _perkName, _minMaxValues;
    double share = 0;

signals:
    void changed();

private:
    UpgradeItemPanel& _window;
    Rows _needs;
    PerkType _perk{};
};

// The page that rolls an item's perks again. It shows where each perk stands between its worst and its best value.
class UIRollPerksPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(Row line MEMBER line NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(UIRollPerkInfo* info READ Info CONSTANT)
public:
    explicit UIRollPerksPanel(UpgradeItemPanel& window) : _window(window), _rollPerkInfo(window) {}
    void Draw(const Player& player, const GameItem& item, bool busy);  // hides the page for the empty item
    Q_INVOKABLE void Rrr_OnSelectAction(int perk);
    Q_INVOKABLE void ItemInformation_OnClick();
    Rows* AllRows() { return &_rollPerksRows; }
    UIRollPerkInfo* Info() { return &_rollPerkInfo; }
    bool shown = false;
    Row line;

signals:
    void changed();

private:
    UpgradeItemPanel& _window;
    UIRollPerkInfo _rollPerkInfo;
    Rows _rollPerksRows;
    GameItem _selectedItem;
    PerkType _perk{};  // the first one, until another is chosen
};
