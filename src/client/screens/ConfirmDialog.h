#pragma once
#include "client/screens/Screen.h"
#include "view/ConfirmUIController.h"

// Asks what ConfirmUIController was told to ask.
class ConfirmDialog : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString message MEMBER message NOTIFY changed)
    Q_PROPERTY(bool danger MEMBER danger NOTIFY changed)
public:
    explicit ConfirmDialog(Screens& all);
    Q_INVOKABLE void ConfirmAction();
    void CloseAction() override { _dialog.Answer(false); }  // also a click beside it
    // The next character must not answer what this one was asked.
    void PlayerGone() override { _dialog.Forget(); }
    QString title, message;
    bool danger = false;

private:
    void Draw() override;
    ConfirmUIController& _dialog;
};
