#pragma once
#include "client/controls/Rows.h"
#include "client/screens/DoubleTap.h"
#include "client/screens/PaidScreen.h"
#include "social/guild/PlayerGuild.h"

// One kind of blessing, with the level that the player has chosen for it.
class UIGuildManagerBlessingsRow : public QObject {
    Q_OBJECT
    Q_PROPERTY(int level READ Level WRITE ChooseLevel NOTIFY changed)
    Q_PROPERTY(int most MEMBER _maxLevel NOTIFY changed)
    Q_PROPERTY(int opensAt READ OpensAt CONSTANT)
    Q_PROPERTY(QString description MEMBER description NOTIFY changed)
    Q_PROPERTY(QString cost MEMBER cost NOTIFY changed)
    Q_PROPERTY(QString timeLeft MEMBER timeLeft NOTIFY changed)
    Q_PROPERTY(bool mayActivate MEMBER mayActivate NOTIFY changed)
public:
    explicit UIGuildManagerBlessingsRow(BlessingType type) : _blessingType(type) {}
    void Setup(const PlayerGuild& guild);
    void ChooseLevel(int level);
    int OpensAt() const;  // the lowest guild level with such a blessing
    int Level() const { return _actualLevel; }
    Q_INVOKABLE void ActiveAction();
    QString description, cost, timeLeft;
    bool mayActivate = false;
    bool asked = false;  // the server has not answered yet; a second tap does nothing

signals:
    void changed();

private:
    BlessingType _blessingType;
    int _actualLevel = 1, _maxLevel = 0;
};

// The window in which a guild's Master and Deputy buy blessings and take contracts, at the guild master in town.
class UIGuildManagerPanel : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(int tab READ Tab WRITE ShowTab NOTIFY changed)
    Q_PROPERTY(QString closed MEMBER closed NOTIFY changed)
    Q_PROPERTY(QString noOffers MEMBER noOffers NOTIFY changed)
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(QString points MEMBER points NOTIFY changed)
    Q_PROPERTY(QString activeContracts MEMBER activeContracts NOTIFY changed)
    Q_PROPERTY(QString refreshTime MEMBER refreshTime NOTIFY changed)
    Q_PROPERTY(bool mayTake MEMBER mayTake NOTIFY changed)
    Q_PROPERTY(bool mayRefresh MEMBER mayRefresh NOTIFY changed)
    Q_PROPERTY(Rows* offers READ Offers CONSTANT)
    Q_PROPERTY(QObject* expBlessing READ ExpBlessing CONSTANT)
    Q_PROPERTY(QObject* coinsBlessing READ CoinsBlessing CONSTANT)
public:
    explicit UIGuildManagerPanel(Screens& all) : PaidScreen(all, "GuildManager") {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    void Update(float seconds) override;
    Q_INVOKABLE void RefreshAction();
    Q_INVOKABLE void SelectAction(int id);
    int Tab() const { return _tab; }
    void ShowTab(int tab);
    Rows* Offers() { return &offers; }
    QObject* ExpBlessing() { return &_expBlessingRow; }
    QObject* CoinsBlessing() { return &_coinsBlessingRow; }
    QString closed, noOffers, points, activeContracts, refreshTime;
    double coins = 0;
    bool mayTake = false, mayRefresh = false;  // mayTake: there are points and a free place
    Rows offers;

private:
    void Draw(const Player& player) override;
    UIGuildManagerBlessingsRow _expBlessingRow{BlessingType::EXP}, _coinsBlessingRow{BlessingType::Coins};
    DoubleTap _refreshing;
    int _tab = 0;
};
