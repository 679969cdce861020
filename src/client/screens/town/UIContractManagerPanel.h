#pragma once
#include "client/controls/Rows.h"
#include "client/screens/DoubleTap.h"
#include "client/screens/Screen.h"
#include <QStringList>

// The contract keeper's window: six contracts on offer, and up to three that the player has taken.
class UIContractManagerPanel : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(int tab MEMBER tab NOTIFY changed)  // 0 on offer, 1 taken
    Q_PROPERTY(QString points MEMBER points NOTIFY changed)
    Q_PROPERTY(QString need MEMBER need NOTIFY changed)  // why nothing can be taken
    Q_PROPERTY(QString way MEMBER way NOTIFY changed)    // how to get a contract, while there is none
    Q_PROPERTY(QString active MEMBER active NOTIFY changed)
    Q_PROPERTY(QString completed MEMBER completed NOTIFY changed)
    Q_PROPERTY(QString refreshTime MEMBER refreshTime NOTIFY changed)
    Q_PROPERTY(bool mayRefresh MEMBER mayRefresh NOTIFY changed)
    Q_PROPERTY(QStringList tiers MEMBER tiers NOTIFY changed)
    Q_PROPERTY(int tier MEMBER tier NOTIFY changed)  // of the next offers, from 0
    Q_PROPERTY(Rows* offers READ Offers CONSTANT)
    Q_PROPERTY(Rows* contracts READ Contracts CONSTANT)
public:
    explicit UIContractManagerPanel(Screens& all) : ServiceScreen(all, "ContractManagerNpc") {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    void Update(float seconds) override;
    Q_INVOKABLE void RefreshAction();
    Q_INVOKABLE void SelectAction(int id);
    Q_INVOKABLE void CompleteAction(int id);
    Q_INVOKABLE void ResignAction(int id);
    Rows* Offers() { return &offers; }
    Rows* Contracts() { return &contracts; }
    int tab = 0, tier = 0;
    QString points, need, way, active, completed, refreshTime;
    bool mayRefresh = false;
    QStringList tiers;
    Rows offers, contracts;

private:
    void Draw(const Player& player) override;
    void FollowOffers(const Player& player);
    DoubleTap _refreshing;
};
