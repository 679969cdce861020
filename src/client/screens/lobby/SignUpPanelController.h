#pragma once
#include "client/screens/Screen.h"

class SignUpPanelController : public Screen {
    Q_OBJECT
public:
    using Screen::Screen;
    Q_INVOKABLE QObject* Login() const;                 // whose rules for login and password hold here too
    Q_INVOKABLE QString RepeatFault(const QString& password, const QString& repeated) const;
    Q_INVOKABLE QString EmailFault(const QString& text) const;
    Q_INVOKABLE void SignUpAction(const QString& login, const QString& password, const QString& repeated, const QString& email);
    Q_INVOKABLE void BackAction();
};
