#pragma once
#include "client/screens/Screen.h"
#include "view/ConfirmUIController.h"

// Shows the question that was passed to ConfirmUIController::Show().
class ConfirmDialog : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString message MEMBER message NOTIFY changed)
    Q_PROPERTY(bool danger MEMBER danger NOTIFY changed)
public:
    explicit ConfirmDialog(Screens& all);
    Q_INVOKABLE void ConfirmAction();
    void CloseAction() override { _dialog.Answer(false); }  // a click beside the dialog means no
    // A question to this character must not be answered by the next one.
    void PlayerGone() override { _dialog.Forget(); }
    QString title, message;
    bool danger = false;

private:
    void Draw() override;
    ConfirmUIController& _dialog;
};
