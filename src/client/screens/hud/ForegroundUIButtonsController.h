#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include <memory>

struct Being;
struct ScriptableSkill;

// What one fights with, under the right thumb: the attack, five skills, and what lies or stands near.
class ForegroundUIButtonsController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* skills READ Skills CONSTANT)
    Q_PROPERTY(Rows* gathering READ Gathering CONSTANT)
    Q_PROPERTY(double wait MEMBER wait NOTIFY changed)
    Q_PROPERTY(QString waitText MEMBER waitText NOTIFY changed)
    Q_PROPERTY(bool lootNear MEMBER lootNear NOTIFY changed)
    Q_PROPERTY(bool pointed MEMBER pointed NOTIFY changed)
public:
    using BaseUIController::BaseUIController;
    void SetupPlayer(Player&) override;
    void Update(float) override { Changed(); }
    Q_INVOKABLE void AttackAction();
    Q_INVOKABLE void PickUpAction();
    Q_INVOKABLE void UseSkill(int slot);
    Q_INVOKABLE virtual void InteractionAction();   // asks whoever serves near by
    Q_INVOKABLE void GatherAction(int profession);  // at the nearest spot
    void Press(int code) override;
    Rows* Skills() { return &skills; }
    Rows* Gathering() { return &gathering; }
    // Five places, the id is the slot; the professions that find something near.
    Rows skills, gathering;
    bool lootNear = false, pointed = false;  // pointed: somebody who serves stands near, with a rim around
    double wait = 0;                         // until the next blow, from 1 to 0
    QString waitText;

    // The five places, as they are seen here and on the page of skills.
    static std::vector<Row> PlacesOf(const Player& player, bool mobile);
    // Of a summon: of the creature that would come.
    static QString PictureOf(const Player& player, const ScriptableSkill& skill);

protected:
    void Draw(const Player& player) override;

private:
    void Point(const Player& player);
    void ShowGathering(const Player& player);
    std::weak_ptr<Being> _pointedTarget;
};
