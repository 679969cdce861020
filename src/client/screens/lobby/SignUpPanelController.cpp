/*
 * Checks the name, password, repeated password and e-mail of a new account and hands them to the
 * LobbyController in one AccountCreateMessage. The name and password sent are kept, so that
 * Created() can open the log-in panel with them.
 */
#include "client/screens/lobby/SignUpPanelController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/lobby/LoginPanelController.h"
#include "lobby/ValidationHelper.h"
#include "lobby/messages/LoginMessages.h"

namespace {
std::string Typed(const QString& text) { return text.trimmed().toStdString(); }
}

QObject* SignUpPanelController::Login() const { return &All().Get<LoginPanelController>(); }

QString SignUpPanelController::RepeatFault(const QString& password, const QString& repeated) const {
    return QString::fromStdString(ValidationHelper::ValidatePassword(Typed(password), Typed(repeated)).message);
}
QString SignUpPanelController::EmailFault(const QString& text) const {
    return QString::fromStdString(ValidationHelper::ValidateEmail(Typed(text)).message);
}

void SignUpPanelController::SignUpAction(
    const QString& login, const QString& password, const QString& repeated, const QString& email) {
    const auto& panel = All().Get<LoginPanelController>();
    // An empty text means no fault. After any fault nothing is sent, and the values kept from an
    // earlier attempt stay.
    if (!panel.LoginFault(login).isEmpty() || !RepeatFault(password, repeated).isEmpty() ||
        !EmailFault(email).isEmpty()) {
        return;
    }
    // Trimmed just as Typed() does it, so the log-in panel gets exactly what was sent.
    _login = login.trimmed();
    _password = password.trimmed();
    All().Get<LobbyController>().Ask(
        AccountCreateMessage{Typed(login), Typed(password), Typed(repeated), Typed(email)});
}

void SignUpPanelController::BackAction() { All().Get<LoginPanelController>().Open(); }
void SignUpPanelController::Created() const { All().Get<LoginPanelController>().Open(_login, _password); }
