#pragma once
#include "client/screens/Screen.h"

// Who are you? A remembered password lives in the device's key store; without one it is remembered until the game ends.
class LoginPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString login MEMBER login NOTIFY changed)
    Q_PROPERTY(QString password MEMBER password NOTIFY changed)
    Q_PROPERTY(bool remember MEMBER remember NOTIFY changed)
public:
    using Screen::Screen;
    // Filled with these, or with what is remembered.
    void Open(const QString& newLogin = {}, const QString& newPassword = {});
    Q_INVOKABLE QString LoginFault(const QString& text) const;
    Q_INVOKABLE QString PasswordFault(const QString& text) const;
    Q_INVOKABLE void LoginInAction(const QString& login, const QString& password, bool rememberMe);
    void Again() { LoginInAction(_name, _word, remember); }  // as the last time
    Q_INVOKABLE void OpenSignUpPanelAction();
    Q_INVOKABLE void ForgotPasswordAction();
    Q_INVOKABLE void DisconnectAction();
    void CloseAction() override { DisconnectAction(); }
    QString login, password;
    bool remember = false;

private:
    QString _name, _word;  // of the last log-in
    QString _remembered;   // the password
};
