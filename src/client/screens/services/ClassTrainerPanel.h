#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/SkillType.h"

// What the trainer teaches the own class, the next lesson first, and what one more level of the chosen skill brings.
class ClassTrainerPanel : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* skills READ Skills CONSTANT)
    Q_PROPERTY(Row lesson MEMBER lesson NOTIFY changed)
    Q_PROPERTY(QVariantList facts MEMBER facts NOTIFY changed)
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
public:
    explicit ClassTrainerPanel(Screens& all) : ServiceScreen(all, "ClassTrainerNpc") {}
    void SetupPlayer(Player& player) override;
    Q_INVOKABLE void SkillOnClickAction(int type) { _selectedSkill = static_cast<SkillType>(type), Changed(); }
    Q_INVOKABLE void LearnAction();
    Rows* Skills() { return &skills; }
    Rows skills;
    Row lesson;
    QVariantList facts;
    double coins = 0;

private:
    void Draw(const Player& player) override;
    SkillType _selectedSkill{};
};
