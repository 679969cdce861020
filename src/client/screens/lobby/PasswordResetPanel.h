#pragma once
#include "client/screens/Screen.h"

// Resets a forgotten password. The first step asks for a code, which comes by mail; the second takes the code and the
// new password. A player who already has a code can go straight to the second step.
class PasswordResetPanel : public Screen {
    Q_OBJECT
    Q_PROPERTY(bool useCode MEMBER useCode NOTIFY changed)
    Q_PROPERTY(QObject* login READ Login CONSTANT)  // its rules for passwords hold here too
    Q_PROPERTY(QObject* signUp READ SignUp CONSTANT)
public:
    explicit PasswordResetPanel(Screens& all);
    void Open();  // shows the first step
    Q_INVOKABLE QString EmailOrLoginFault(const QString& text) const;
    Q_INVOKABLE QString CodeFault(const QString& text) const;
    QObject* Login() const;
    QObject* SignUp() const;
    Q_INVOKABLE void SendCodeAction(const QString& emailOrLogin);
    Q_INVOKABLE void UseCodeAction();
    Q_INVOKABLE void ResetPasswordAction(
        const QString& emailOrLogin, const QString& code, const QString& password, const QString& repeated);
    Q_INVOKABLE void CancelAction();
    void CloseAction() override { CancelAction(); }
    bool useCode = false;

private:
    void Draw() override {}
    QString _login, _password;           // what the last attempt sent; no login if it was an e-mail address
    bool _isUseCodePanelActive = false;  // opened without asking for a code: Back shows the first step
};
