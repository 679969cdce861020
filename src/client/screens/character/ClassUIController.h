#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/MasterySkillType.h"
#include <QVariantList>
#include <optional>

class PlayerMasterySkill;

// The card of a mastery. The player first chooses how many levels to add; "Accept" then buys them all at once.
class ClassSkillInfoUIController : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString skillIcon MEMBER skillIcon NOTIFY changed)
    Q_PROPERTY(QString skillName MEMBER skillName NOTIFY changed)
    Q_PROPERTY(QString level MEMBER level NOTIFY changed)
    Q_PROPERTY(QVariantList facts MEMBER facts NOTIFY changed)
    Q_PROPERTY(QString words MEMBER words NOTIFY changed)
    Q_PROPERTY(bool mayLevelUp MEMBER mayLevelUp NOTIFY changed)
    Q_PROPERTY(int usedPoints MEMBER _usedPoints NOTIFY changed)
public:
    void ShowInfo(MasterySkillType skill, MasteryType tree) {
        if (skill == _masterySkillType && tree == _masteryType && !_pointsWhenAsked)
            return;  // what was chosen stays chosen
        Leave();
        _masterySkillType = skill;
        _masteryType = tree;
    }
    void Leave();  // drops what was not accepted, and says so
    void Info(const PlayerMasterySkill& own, const QString& picture);
    Q_INVOKABLE void LevelUp();
    Q_INVOKABLE void Cancel() {
        _usedPoints = 0;
        _pointsWhenAsked.reset();
        emit touched();
    }
    Q_INVOKABLE void Accept();

signals:
    void changed();
    void touched();  // the card's values have changed
    void closed();

private:
    QString skillIcon, skillName, level, words;
    QVariantList facts;  // { text, value }
    bool mayLevelUp = false;
    int _usedPoints = 0;                  // chosen, but not accepted yet
    std::optional<int> _pointsWhenAsked;  // free points at "Accept"; they differ once the server has answered
    MasterySkillType _masterySkillType{};
    MasteryType _masteryType{};
};

// The three mastery trees of the player's class: a page of the character's window. content/masteries.json gives the
// place of each mastery in its tree.
class ClassUIController : public Screen {
    Q_OBJECT
    Q_PROPERTY(int classPoints MEMBER _classPoints NOTIFY changed)
    Q_PROPERTY(QVariantList trees MEMBER _trees NOTIFY changed)
    Q_PROPERTY(int tree MEMBER _tree NOTIFY changed)
    Q_PROPERTY(int lines MEMBER lines NOTIFY changed)
    Q_PROPERTY(int spent MEMBER spent NOTIFY changed)
    Q_PROPERTY(int chosen MEMBER _chosen NOTIFY changed)
    Q_PROPERTY(Rows* masteries READ Masteries CONSTANT)
    Q_PROPERTY(Rows* links READ Links CONSTANT)
    Q_PROPERTY(ClassSkillInfoUIController* info READ Info CONSTANT)
public:
    explicit ClassUIController(Screens& all);
    bool IsInside() const override { return true; }
    void SetupPlayer(Player& player) override;
    Q_INVOKABLE void OpenTree(int index);
    Q_INVOKABLE void ShowInfo(int place);
    Rows* Masteries() { return &masteries; }
    Rows* Links() { return &links; }
    ClassSkillInfoUIController* Info() { return &_classSkillInfoUIController; }

private:
    void Draw(const Player& player) override;
    QVariantList _trees;  // the tabs, such as { text: "Bravery: 44" }
    int _classPoints = 0, _tree = 0, lines = 1, spent = 0;
    int _chosen = -1;       // place of the chosen mastery: 10 * rank + line; -1: none
    Rows masteries, links;  // Row::id is the place
    ClassSkillInfoUIController _classSkillInfoUIController;
};
