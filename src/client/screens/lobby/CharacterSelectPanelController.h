#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "lobby/messages/CharacterMessages.h"

// The account's characters, in five places. An empty place leads to the creation of a new character.
class CharacterSelectPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* cards READ Cards CONSTANT)
    Q_PROPERTY(QString selected MEMBER selected NOTIFY changed)
public:
    using Screen::Screen;
    Rows* Cards() { return &cards; }
    void LoadCharacters(const std::vector<CharacterPacket>& characters);
    Q_INVOKABLE void SelectAction(int card);  // an empty place opens CharacterCreatePanelController
    Q_INVOKABLE void ClearCardSelection();
    Q_INVOKABLE void DeleteAction();
    Q_INVOKABLE void ReadyAction();
    Q_INVOKABLE void LogoutAction();
    void CloseAction() override { LogoutAction(); }
    Rows cards;
    QString selected;

private:
    void Draw() override;
    std::vector<CharacterPacket> _characters;
};
