#pragma once
#include "client/screens/Screen.h"

class SignUpPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(QObject* login READ Login CONSTANT)  // its rules for names and passwords hold here too
public:
    using Screen::Screen;
    QObject* Login() const;  // not Q_INVOKABLE: QML would take ownership of the returned object and delete it
    Q_INVOKABLE QString RepeatFault(const QString& password, const QString& repeated) const;
    Q_INVOKABLE QString EmailFault(const QString& text) const;
    Q_INVOKABLE void SignUpAction(
        const QString& login, const QString& password, const QString& repeated, const QString& email);
    void BackAction() override;
    void CloseAction() override { BackAction(); }
    void Created() const;  // the server has created the account: goes to the log-in panel

private:
    QString _login, _password;  // what the last attempt sent
};
