#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include <memory>

struct Being;
struct ScriptableSkill;

// The buttons under a phone's right thumb: the attack, five skills, and those for loot, people and gathering spots near
// the player.
class ForegroundUIButtonsController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* skills READ Skills CONSTANT)
    Q_PROPERTY(Rows* gathering READ Gathering CONSTANT)
    Q_PROPERTY(double wait MEMBER wait NOTIFY changed)
    Q_PROPERTY(QString waitText MEMBER waitText NOTIFY changed)
    Q_PROPERTY(bool aims MEMBER aims NOTIFY changed)
    Q_PROPERTY(bool lootNear MEMBER lootNear NOTIFY changed)
    Q_PROPERTY(bool pointed MEMBER pointed NOTIFY changed)
public:
    using BaseUIController::BaseUIController;
    void SetupPlayer(Player&) override;
    void PlayerGone() override;
    void Update(float) override { Changed(); }
    Q_INVOKABLE void AttackAction();
    Q_INVOKABLE void PickUpAction();
    Q_INVOKABLE void UseSkill(int slot);
    Q_INVOKABLE virtual void InteractionAction();   // opens the window of the person near the player
    Q_INVOKABLE void GatherAction(int profession);  // at the nearest spot
    void Press(int code) override;
    Rows* Skills() { return &skills; }
    Rows* Gathering() { return &gathering; }
    // skills: five, the id is the slot. gathering: the professions with a spot near.
    Rows skills, gathering;
    bool lootNear = false, pointed = false;  // pointed: a person who serves players is near, and outlined
    bool aims = false;                       // it will strike its target as soon as that is in reach
    double wait = 0;                         // for the next attack, from 1 to 0
    QString waitText;

    // The five skills in use; the page of skills shows them too.
    static std::vector<Row> PlacesOf(const Player& player, bool mobile);
    // A skill's icon. That of a summoning skill shows the creature that would come.
    static QString PictureOf(const Player& player, const ScriptableSkill& skill);

protected:
    void Draw(const Player& player) override;

private:
    void Point(const Player& player);
    void ShowGathering(const Player& player);
    std::weak_ptr<Being> _pointedTarget;
};
