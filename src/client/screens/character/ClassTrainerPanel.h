#pragma once
#include "client/controls/Rows.h"
#include "client/screens/PaidScreen.h"
#include "model/SkillType.h"

struct ScriptableSkill;

// The chosen skill at the trainer: its values now and after the next lesson, and the lesson's price.
class ClassTrainerDescription : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString level MEMBER level NOTIFY changed)
    Q_PROPERTY(QString description MEMBER description NOTIFY changed)
    Q_PROPERTY(QString now MEMBER now NOTIFY changed)
    Q_PROPERTY(QString nowText MEMBER nowText NOTIFY changed)
    Q_PROPERTY(QString next MEMBER next NOTIFY changed)
    Q_PROPERTY(QString nextText MEMBER nextText NOTIFY changed)
    Q_PROPERTY(QString bonus MEMBER bonus NOTIFY changed)
    Q_PROPERTY(QString price MEMBER price NOTIFY changed)
    Q_PROPERTY(QString deed MEMBER deed NOTIFY changed)
    Q_PROPERTY(bool enough MEMBER enough NOTIFY changed)
    Q_PROPERTY(bool mayLearn MEMBER mayLearn NOTIFY changed)
    Q_PROPERTY(bool mayDowngrade MEMBER mayDowngrade NOTIFY changed)
public:
    void Setup(const Player& player, const ScriptableSkill& skill, bool busy);
    Q_INVOKABLE void LearnAction();  // learns or upgrades the skill; `deed` is the button's text
    Q_INVOKABLE void DowngradeAction();
    QString icon, name, level, description, now, nowText, next, nextText, bonus, price, deed;
    bool enough = false, mayLearn = false, mayDowngrade = false;

signals:
    void changed();
    void asked();

private:
    SkillType _skillType{};
    bool _busy = false;
};

// What the trainer teaches the player's class. The next lesson is the first when the window opens; the order stays
// until it closes, or a second click would buy another skill.
class ClassTrainerPanel : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* skills READ Skills CONSTANT)
    Q_PROPERTY(ClassTrainerDescription* lesson READ Lesson CONSTANT)
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
public:
    explicit ClassTrainerPanel(Screens& all) : PaidScreen(all, "ClassTrainerNpc") {
        connect(&_description, &ClassTrainerDescription::asked, this, [this] { Asked(); });
    }
    void SetupPlayer(Player& player) override;
    void Show() override {
        _taught.clear();
        Changed();
        PaidScreen::Show();
    }
    Q_INVOKABLE void SkillOnClickAction(int type) {
        _selectedSkill = static_cast<SkillType>(type);
        Changed();
    }
    Rows* Skills() { return &skills; }
    ClassTrainerDescription* Lesson() { return &_description; }
    Rows skills;
    double coins = 0;

private:
    void Draw(const Player& player) override;
    ClassTrainerDescription _description;
    std::vector<const ScriptableSkill*> _taught;
    SkillType _selectedSkill{};
};
