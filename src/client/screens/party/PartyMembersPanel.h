#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include <map>

// The members of the party, beside the world. Open exactly while the player is in a party.
class PartyMembersPanel : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* members READ Members CONSTANT)
    Q_PROPERTY(QString shareIcon MEMBER shareIcon NOTIFY changed)
    Q_PROPERTY(QString bonus MEMBER bonus NOTIFY changed)
    Q_PROPERTY(bool golden MEMBER golden NOTIFY changed)
public:
    explicit PartyMembersPanel(Screens& all) : Screen(all) {}
    void SetupPlayer(Player& player) override;
    void PlayerGone() override { SetOpen(false); }
    void Update(float) override { Changed(); }
    Q_INVOKABLE void TargetAction(int objectId);
    Q_INVOKABLE void ExitAction();
    Rows* Members() { return &members; }
    Rows members;  // the leader first; Row::id is the object id
    QString shareIcon, bonus;
    bool golden = false;  // at least three classes share the experience

private:
    void Draw(const Player& player) override;
    std::map<int, double> _health;  // last known health (0 to 1) by object id
};
