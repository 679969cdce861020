#pragma once
#include "client/screens/Screen.h"
#include "client/screens/chat/ChatLines.h"
#include "view/StartupManager.h"
#include <array>
#include <deque>

// All that was said, a channel at a time. Nothing of it is kept when the game ends.
class ChatPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(int tab READ Tab WRITE SetTab NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit ChatPanel(Screens& all);
    bool IsModal() const override { return !StartupManager::IsMobile(); }  // both thumbs go on walking and fighting
    bool Dims() const override { return false; }                           // one reads it while fighting
    int Tab() const { return _tab; }
    void SetTab(int tab);
    Q_INVOKABLE void SendAction();
    Q_INVOKABLE void OnSenderClick(int id);  // prepares a whisper to him
    Rows* AllRows() { return &rows; }
    QString text;  // what is being typed
    Rows rows;     // the newest first

private:
    void AddMessage(const ChatMessage& message);
    void Draw() override;
    int _tab = 0;  // a ChatType
    std::array<std::deque<Row>, 6> _lines;
};
