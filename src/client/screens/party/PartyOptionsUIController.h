#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

struct GamePartyMember;

// The window for the party's leader: kick members, give the lead away, choose how loot is shared.
class PartyOptionsUIController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* members READ Members CONSTANT)
    Q_PROPERTY(int shareOption MEMBER shareOption NOTIFY changed)
public:
    explicit PartyOptionsUIController(Screens& all) : UIComponentBehaviour(all) {}
    void SetupPlayer(Player& player) override;
    bool Open();  // only for the leader; others are told why not, and get false
    void Show() override { Open(); }
    Q_INVOKABLE void ConfirmChangeLeaderAction(int objectId);
    Q_INVOKABLE void KickAction(int objectId);
    Q_INVOKABLE void ShareOptionAction(int option);
    Rows* Members() { return &members; }
    Rows members;         // everybody but the leader; Row::id is the object id
    int shareOption = 0;  // as PartyShareLootOption

private:
    void Draw(const Player& player) override;
    void Ask(int objectId, const std::string& title, const std::string& before, const std::string& after,
        void (*confirmed)(Player& own, int objectId));
};
