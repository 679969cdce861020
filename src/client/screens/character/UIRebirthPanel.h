#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// Offers the rebirth: a character of the highest level starts again at level 1 and keeps additional points for ever.
class UIRebirthPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text CONSTANT)
    Q_PROPERTY(Rows* changes READ Changes CONSTANT)
    Q_PROPERTY(bool mayBeReborn MEMBER mayBeReborn NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    void SetupPlayer(Player& player) override;
    void Show() override;  // does nothing below the highest level
    Q_INVOKABLE void RebirthAction();
    Rows* Changes() { return &changes; }

private:
    void Draw(const Player& player) override;
    QString look, text =
                      "You start again at level 1, in Loren. Skills, talents and all that you own stay yours; what you "
                      "are too weak to wear goes into your inventory.";
    Rows changes;
    bool mayBeReborn = false;  // the character has enough coins
};
