/*
 * Holds what the castle window shows and what has been chosen in it. The screen reads the
 * properties and calls the actions with the ids of rows; the actions change the choice or send a
 * command, and Draw() then rebuilds the rows and texts.
 */
#pragma once
#include "client/controls/Rows.h"
#include "client/screens/PaidScreen.h"
#include "foundation/Tiers.h"
#include "model/SocialTypes.h"

// The window of the castle's seneschal. Master and Deputy of the owners buy upgrades and portals from the treasury; any
// member can open a dark dimension with coins of his own.
class UICastleManagerPanel : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(int tab READ Tab WRITE ShowTab NOTIFY changed)
    Q_PROPERTY(bool mayManage MEMBER mayManage NOTIFY changed)
    Q_PROPERTY(QString guildCoins MEMBER guildCoins NOTIFY changed)
    Q_PROPERTY(QString ownCoins MEMBER ownCoins NOTIFY changed)
    Q_PROPERTY(Rows* objects READ Objects CONSTANT)
    Q_PROPERTY(QString object MEMBER object NOTIFY changed)
    Q_PROPERTY(Rows* upgrades READ Upgrades CONSTANT)
    Q_PROPERTY(int unlockedPortals MEMBER unlockedPortals NOTIFY changed)
    Q_PROPERTY(QString unlocked MEMBER unlocked NOTIFY changed)
    Q_PROPERTY(QString unlockCost MEMBER unlockCost NOTIFY changed)
    Q_PROPERTY(bool mayUnlock MEMBER mayUnlock NOTIFY changed)
    Q_PROPERTY(Rows* tiers READ Tiers CONSTANT)
    Q_PROPERTY(QString activePortals MEMBER activePortals NOTIFY changed)
    Q_PROPERTY(bool portalFree MEMBER portalFree NOTIFY changed)
    Q_PROPERTY(QString dimensionCost MEMBER dimensionCost NOTIFY changed)
    Q_PROPERTY(bool enough MEMBER enough NOTIFY changed)
    Q_PROPERTY(Rows* levels READ Levels CONSTANT)
    Q_PROPERTY(QString limit MEMBER limit NOTIFY changed)
public:
    explicit UICastleManagerPanel(Screens& all) : PaidScreen(all, "CastleManagerNpc") {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    void Update(float seconds) override;

    // The id is a row's id: an index from 0 for defences, 0 to 2 for upgrades, the tier's number
    // for tiers, and a number from 1 for levels.
    Q_INVOKABLE void ObjectAction(int id);
    Q_INVOKABLE void UpgradeAction(int id);
    Q_INVOKABLE void UnlockAction();
    Q_INVOKABLE void TierAction(int id);
    Q_INVOKABLE void Level_OnClickAction(int level);

    // The screen keeps these pointers as constant properties, so the lists are refilled in place
    // and live as long as the window.
    Rows* Objects() { return &_objects; }
    Rows* Upgrades() { return &_upgrades; }
    Rows* Tiers() { return &_tiers; }
    Rows* Levels() { return &_levels; }
    int Tab() const { return _tab; }
    void ShowTab(int tab) {
        _tab = tab;
        Changed();
    }
    // Results of the last Draw(), not settings: a value written from elsewhere is lost at the next
    // drawing.
    bool mayManage = false, mayUnlock = false, portalFree = false, enough = false;
    int unlockedPortals = 0;
    QString guildCoins, ownCoins, object, unlocked, unlockCost, activePortals, dimensionCost, limit;

private:
    void Draw(const Player& player) override;
    void AskForStages();
    void DrawDefences(const Player& player);
    void DrawDimensions(const Player& player);
    Rows _objects, _upgrades, _tiers, _levels;
    int _tab = 0, _object = -1;  // _object: index of the chosen one among the nine; -1: none
    // Empty until a tier is chosen, and emptied again on opening and when no portal is free.
    std::optional<TierType> _tier;
};
