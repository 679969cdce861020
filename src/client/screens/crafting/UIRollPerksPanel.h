#pragma once
#include "client/controls/Rows.h"
#include "model/GameItem.h"

class Player;
class UpgradeItemPanel;

// The chosen perk, the reach of its rolls, and the price of another one.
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

// The perks of a thing that can be rolled again, each with its place between the worst and the best roll.
class UIRollPerksPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(Row line MEMBER line NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(UIRollPerkInfo* info READ Info CONSTANT)
public:
    explicit UIRollPerksPanel(UpgradeItemPanel& window) : _window(window), _rollPerkInfo(window) {}
    void Draw(const Player& player, const GameItem& item, bool busy);  // the empty item: hidden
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
