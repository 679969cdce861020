/*
 * Declares the premium shop, whose state is the chosen tab, its rows and an optional info text.
 * The three tab actions go through ShowTab, which also drops the info. Draw then fills the rows
 * for the tab.
 */
#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The premium shop: boosters, skins and pets for gems.
class UIPremiumController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(int tab MEMBER _tab NOTIFY changed)
    Q_PROPERTY(QString title MEMBER _title NOTIFY changed)
    Q_PROPERTY(QString gems MEMBER gems NOTIFY changed)
    Q_PROPERTY(int count READ Count NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QString infoTitle MEMBER infoTitle NOTIFY changed)
    Q_PROPERTY(QString infoText MEMBER infoText NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    void SetupPlayer(Player& player) override;
    void Show() override;
    void Update(float seconds) override;
    Q_INVOKABLE void BoostersAction() { ShowTab(0); }
    Q_INVOKABLE void SkinsAction() { ShowTab(1); }
    Q_INVOKABLE void PetsAction() { ShowTab(2); }
    Q_INVOKABLE void ChooseAction(int type);  // buys it; a skin that the player owns is put on or taken off
    Q_INVOKABLE void InfoAction(int type);
    Q_INVOKABLE void CloseInfo() {
        infoTitle.clear();
        infoText.clear();
        Changed();
    }
    Rows* AllRows() { return &rows; }
    // Counts the rows of the current tab only, and is announced with `changed` like the other
    // values.
    int Count() const { return rows.rowCount(); }
    QString _title, gems, infoTitle, infoText;
    Rows rows;

private:
    void Draw(const Player& player) override;
    void ShowTab(int tab);
    // 0 boosters, 1 skins, 2 pets.
    int _tab = 0;
    // VIP as the last Draw saw it; Update compares it with the present state.
    bool _vip = false;
};
