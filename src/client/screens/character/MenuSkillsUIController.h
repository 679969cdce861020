#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/SkillType.h"
#include <QVariantList>

struct ScriptableSkill;

// The card of the chosen skill.
class MenuSkillInfoPanelController : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString level MEMBER level NOTIFY changed)
    Q_PROPERTY(QString icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QString words MEMBER words NOTIFY changed)
    Q_PROPERTY(QVariantList facts MEMBER facts NOTIFY changed)
public:
    void Open(const Player& player, const ScriptableSkill& skill, int skillLevel);
    void CloseAction() {
        shown = false;
        emit changed();
    }
    bool shown = false;
    QString name, level, icon, words;
    QVariantList facts;  // { text, value }; damage is given before the target's defence

signals:
    void changed();
};

// The learned skills and the five slots of the skill bar. A tap on a skill chooses it. A tap on a slot puts the chosen
// skill there, or removes it if the slot already holds it.
class MenuSkillsUIController : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* skills READ Skills CONSTANT)
    Q_PROPERTY(Rows* equipped READ Equipped CONSTANT)
    Q_PROPERTY(MenuSkillInfoPanelController* info READ Info CONSTANT)
    Q_PROPERTY(QString way MEMBER way NOTIFY changed)
    Q_PROPERTY(QString requirement MEMBER requirement NOTIFY changed)
public:
    using Screen::Screen;
    bool IsInside() const override { return true; }
    void SetupPlayer(Player& player) override;
    void Update(float) override { Changed(); }  // to show the cooldowns running
    Q_INVOKABLE void Btn_ClickAction(int type) {
        _chosen = static_cast<SkillType>(type);
        Changed();
    }
    Q_INVOKABLE void Assign(int slot);
    Rows* Skills() { return &skills; }
    Rows* Equipped() { return &equipped; }
    MenuSkillInfoPanelController* Info() { return &_skillInfoPanelController; }
    Rows skills, equipped;
    QString way;          // to the first skill
    QString requirement;  // why the chosen skill can't be put on the bar now: a missing weapon, or its cooldown

private:
    void Draw(const Player& player) override;
    MenuSkillInfoPanelController _skillInfoPanelController;
    SkillType _chosen{};
};
