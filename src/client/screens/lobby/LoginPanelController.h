#pragma once
#include "client/screens/Screen.h"

// The log-in panel. A remembered password is kept in the device's key store; on a device without one, only until the
// game ends.
class LoginPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString login MEMBER login NOTIFY changed)
    Q_PROPERTY(QString password MEMBER password NOTIFY changed)
    Q_PROPERTY(bool remember MEMBER remember NOTIFY changed)
public:
    using Screen::Screen;
    // Fills the fields with these texts or, without any, with the remembered ones.
    void Open(const QString& newLogin = {}, const QString& newPassword = {});
    Q_INVOKABLE QString LoginFault(const QString& text) const;
    Q_INVOKABLE QString PasswordFault(const QString& text) const;
    Q_INVOKABLE void LoginInAction(const QString& login, const QString& password, bool rememberMe);
    void Again();  // opens with the last log-in, and sends it
    Q_INVOKABLE void RememberAction(bool on);
    Q_INVOKABLE void OpenSignUpPanelAction();
    Q_INVOKABLE void ForgotPasswordAction();
    Q_INVOKABLE void DisconnectAction();
    void CloseAction() override { DisconnectAction(); }
    QString login, password;
    bool remember = false;

private:
    QString _name, _word;  // name and password of the last log-in
    QString _remembered;   // the remembered password
};
