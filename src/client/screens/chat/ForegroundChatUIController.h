#pragma once
#include "client/screens/Screen.h"
#include "client/screens/chat/ChatLines.h"
#include <deque>

// The last lines over the world, and the quick way to answer them.
class ForegroundChatUIController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(bool inputIsActive MEMBER inputIsActive NOTIFY changed)
    Q_PROPERTY(int wanted MEMBER wanted NOTIFY changed)
    Q_PROPERTY(bool reading MEMBER reading NOTIFY changed)
    Q_PROPERTY(double opacity MEMBER opacity NOTIFY changed)
    Q_PROPERTY(Rows* lines READ Lines CONSTANT)
public:
    explicit ForegroundChatUIController(Screens& all);
    void Prepare() override;
    void PlayerGone() override;
    void Update(float) override;
    Q_INVOKABLE void OpenInput();
    Q_INVOKABLE void CloseInput();
    Q_INVOKABLE void SendMessage(const QString& text);  // to those near by, or by its command
    Q_INVOKABLE void Show();                            // the window with all of them
    Rows* Lines() { return &lines; }
    bool inputIsActive = false;
    int wanted = 0;        // goes up whenever the input shall have the keys
    bool reading = false;  // the window shows them all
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
