#pragma once
#include "client/screens/Screen.h"
#include "client/screens/chat/ChatLines.h"
#include "view/StartupManager.h"
#include <array>
#include <deque>

// The chat window, with a tab for each channel. Its lines are not saved.
class ChatPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(int tab READ Tab WRITE SetTab NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit ChatPanel(Screens& all);
    // The world stays in sight, and on a phone the player can walk and fight meanwhile.
    bool IsModal() const override { return !StartupManager::IsMobile(); }
    bool Dims() const override { return false; }
    int Tab() const { return _tab; }
    void SetTab(int tab);
    void PlayerGone() override;
    Q_INVOKABLE void SendAction();
    Q_INVOKABLE void OnSenderClick(int id);  // begins a whisper to the sender of that line
    Rows* AllRows() { return &rows; }
    QString text;  // what is being typed
    Rows rows;     // the newest first

private:
    void Begin();  // with the hints alone
    void AddMessage(const ChatMessage& message);
    void Draw() override;
    int _tab = 0;  // the ChatType that is shown
    std::array<std::deque<Row>, 6> _lines;
};
