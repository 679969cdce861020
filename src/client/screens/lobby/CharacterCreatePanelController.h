#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/CharacterTypes.h"

// Creates a character: the player chooses name, class and look.
class CharacterCreatePanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* classes READ Classes CONSTANT)
    Q_PROPERTY(QString className MEMBER className NOTIFY changed)
    Q_PROPERTY(QString description MEMBER description NOTIFY changed)
    Q_PROPERTY(QString sprite MEMBER sprite NOTIFY changed)
    Q_PROPERTY(bool isMale MEMBER isMale NOTIFY changed)
    Q_PROPERTY(bool isFirstLook MEMBER isFirstLook NOTIFY changed)
    Q_PROPERTY(bool isLastLook MEMBER isLastLook NOTIFY changed)
public:
    using Screen::Screen;
    Rows* Classes() { return &classes; }
    void Open();  // chooses the first class; keeps the sex and the look that the player chose last time
    Q_INVOKABLE void SelectClassOnClick(int type);
    Q_INVOKABLE void SexAction(bool male);  // a change of sex goes back to the first look
    Q_INVOKABLE void PreviousSpriteAction();
    Q_INVOKABLE void NextSpriteAction();
    Q_INVOKABLE QString NicknameFault(const QString& name) const;
    Q_INVOKABLE void CreateAction(const QString& name);
    Q_INVOKABLE void CancelAction();
    void CloseAction() override { CancelAction(); }
    Rows classes;
    QString className, description, sprite;
    bool isMale = true, isFirstLook = true, isLastLook = false;

private:
    void Draw() override;
    CharacterSkinType Look() const;
    ClassType _classType = ClassType::Knight;
    int _spriteIndex = 0;
};
