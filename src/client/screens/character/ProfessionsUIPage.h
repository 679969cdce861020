#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/CharacterTypes.h"

// Describes the chosen profession and lists what it can yield, with the chances.
class ProfessionInfoPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString level MEMBER level NOTIFY changed)
    Q_PROPERTY(QString icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QString description MEMBER description NOTIFY changed)
    Q_PROPERTY(QString where MEMBER where NOTIFY changed)  // its craftsman; empty for what one gathers
    Q_PROPERTY(Rows* materials READ Materials CONSTANT)
public:
    void Show(ProfessionType profession, int at);
    Rows* Materials() { return &_materials; }
    QString name, level, icon, description, where;

signals:
    void changed();

private:
    Rows _materials;
};

// The gathering, refining and crafting professions: a page of the character's window.
class ProfessionsUIPage : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* gathering READ Gathering CONSTANT)
    Q_PROPERTY(Rows* refining READ Refining CONSTANT)
    Q_PROPERTY(Rows* crafting READ Crafting CONSTANT)
    Q_PROPERTY(ProfessionInfoPanel* info READ Info CONSTANT)
public:
    using Screen::Screen;
    static QString PictureOf(ProfessionType profession);
    bool IsInside() const override { return true; }
    void SetupPlayer(Player& player) override;
    Q_INVOKABLE void ProfessionPanelOnClickAction(int profession);
    Rows* Gathering() { return &_gatheringProfessions; }
    Rows* Refining() { return &_refiningProfessions; }
    Rows* Crafting() { return &_craftingProfessions; }
    ProfessionInfoPanel* Info() { return &_professionInfoPanel; }

private:
    void Draw(const Player& player) override;
    Rows _gatheringProfessions, _refiningProfessions, _craftingProfessions;
    ProfessionInfoPanel _professionInfoPanel;
    ProfessionType _shown = ProfessionType::Mining;  // there is always a chosen one
};
