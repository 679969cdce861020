#pragma once
#include "client/screens/Screen.h"
#include "client/screens/chat/ChatLines.h"
#include <deque>

// The last chat lines over the world, and an input line to answer without the chat window.
class ForegroundChatUIController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(bool inputIsActive MEMBER inputIsActive NOTIFY changed)
    Q_PROPERTY(QString first MEMBER first NOTIFY changed)
    Q_PROPERTY(int wanted MEMBER wanted NOTIFY changed)
    Q_PROPERTY(bool reading MEMBER reading NOTIFY changed)
    Q_PROPERTY(double opacity MEMBER opacity NOTIFY changed)
    Q_PROPERTY(Rows* lines READ Lines CONSTANT)
public:
    explicit ForegroundChatUIController(Screens& all);
    void Prepare() override;
    void PlayerGone() override;
    void Update(float) override;
    Q_INVOKABLE void OpenInput(const QString& begin = {});
    Q_INVOKABLE void Answer(const QString& sender);  // begins a whisper
    Q_INVOKABLE void CloseInput();
    // To the local channel, unless the text starts with a command such as /w.
    Q_INVOKABLE void SendMessage(const QString& text);
    Q_INVOKABLE void Show();  // opens the chat window
    Rows* Lines() { return &lines; }
    bool inputIsActive = false;
    QString first;         // what the input line begins with, such as "/w NAME "
    int wanted = 0;        // counts up to tell the layout: focus the input line now
    bool reading = false;  // the chat window is open and shows these lines too
    double opacity = 1;
    Rows lines;  // the oldest first

private:
    void AddMessage(const ChatMessage& message);
    void Draw() override;
    struct Shown {
        Row row;
        std::chrono::system_clock::time_point since;
    };
    std::deque<Shown> _shown;
};
