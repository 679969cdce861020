#pragma once
#include "client/screens/Screen.h"

// Takes back all points spent on stats or on masteries, for coins. A person in the town offers it.
class UIResetPanel : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(QString statsResetCost MEMBER _statsResetCost NOTIFY changed)
    Q_PROPERTY(QString classTalentResetCost MEMBER _classTalentResetCost NOTIFY changed)
    Q_PROPERTY(bool enoughForStats MEMBER enoughForStats NOTIFY changed)
    Q_PROPERTY(bool enoughForTalents MEMBER enoughForTalents NOTIFY changed)
    Q_PROPERTY(bool anyStats MEMBER anyStats NOTIFY changed)
    Q_PROPERTY(bool anyTalents MEMBER anyTalents NOTIFY changed)
public:
    explicit UIResetPanel(Screens& all) : ServiceScreen(all, "ResetManagerNpc") {}
    void SetupPlayer(Player& player) override;
    Q_INVOKABLE void ResetStatsAction();
    Q_INVOKABLE void ResetClassTalentsAction();

private:
    void Draw(const Player& player) override;
    double coins = 0;
    QString _statsResetCost, _classTalentResetCost;
    bool enoughForStats = false, enoughForTalents = false;
    bool anyStats = false, anyTalents = false;  // there are spent points of that kind
};
