#pragma once
#include "client/screens/Screen.h"

class SignUpPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(QObject* login READ Login CONSTANT)  // its rules for login and password hold here too
public:
    using Screen::Screen;
    QObject* Login() const;  // never invokable: QML would own, and end, what it returns
    Q_INVOKABLE QString RepeatFault(const QString& password, const QString& repeated) const;
    Q_INVOKABLE QString EmailFault(const QString& text) const;
    Q_INVOKABLE void SignUpAction(
        const QString& login, const QString& password, const QString& repeated, const QString& email);
    Q_INVOKABLE void BackAction();
    void CloseAction() override { BackAction(); }
    void Created() const;  // the account: it only remains to log in

private:
    QString _login, _password;  // of the last attempt
};
