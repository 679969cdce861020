/*
 * Runs both steps of a password reset in one panel, with useCode telling which step is shown. The
 * rules for names, addresses and passwords are borrowed from the log-in and sign-up panels, so the
 * three can't drift apart. A successful answer leads back to the log-in panel with the new
 * password filled in.
 */
#include "client/screens/lobby/PasswordResetPanel.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/lobby/LoginPanelController.h"
#include "client/screens/lobby/SignUpPanelController.h"
#include "lobby/messages/LoginMessages.h"

PasswordResetPanel::PasswordResetPanel(Screens& all) : Screen(all) {
    NetworkClient::Of(GetWorld())
        .RegisterHandler<RecoveryPasswordMessageResponse>([this](const RecoveryPasswordMessageResponse& answer) {
            LobbyController& lobby = All().Get<LobbyController>();
            lobby.Answered();
            if (!answer.isSuccess) return lobby.Refuse("Wrong email or login or recovery code");
            useCode = _isUseCodePanelActive = false;
            // The log-in panel opens first, because showing a panel clears the notice line.
            All().Get<LoginPanelController>().Open(_login, _password);
            lobby.ShowResponseMessage("Your password is changed. Log in with the new one.");
        });
}

void PasswordResetPanel::Open() {
    useCode = _isUseCodePanelActive = false;
    emit changed();
    All().Get<LobbyController>().ShowPanel(this);
}

QObject* PasswordResetPanel::Login() const { return &All().Get<LoginPanelController>(); }
QObject* PasswordResetPanel::SignUp() const { return &All().Get<SignUpPanelController>(); }

QString PasswordResetPanel::EmailOrLoginFault(const QString& text) const {
    const QString email = All().Get<SignUpPanelController>().EmailFault(text);
    // One passing check is enough: a text that fails as an e-mail address but passes as a login
    // gives no fault.
    return email.isEmpty() || All().Get<LoginPanelController>().LoginFault(text).isEmpty()
               ? ""
               : "This is neither an e-mail address nor a login";
}
QString PasswordResetPanel::CodeFault(const QString& text) const {
    bool isNumber = false;
    // Only the success of the conversion counts here. It also fails beyond the range of an int, so
    // 3000000000 is refused, while 0042 passes and is sent as 42.
    text.trimmed().toInt(&isNumber);
    return isNumber ? "" : "The code is a number";
}

void PasswordResetPanel::SendCodeAction(const QString& emailOrLogin) {
    if (!EmailOrLoginFault(emailOrLogin).isEmpty()) return;
    // Sent without Ask, so no answer is awaited and the second step opens at once. The message is
    // the same whether or not the account exists.
    NetworkClient::Of(GetWorld()).Send(RecoveryPasswordMessage{emailOrLogin.toStdString()});
    All().Get<LobbyController>().ShowResponseMessage(
        "If this account exists and the server sends mail, a code is on its way", 10);
    useCode = true;
    emit changed();
}

void PasswordResetPanel::UseCodeAction() {
    useCode = _isUseCodePanelActive = true;
    emit changed();
}

void PasswordResetPanel::ResetPasswordAction(
    const QString& emailOrLogin, const QString& code, const QString& password, const QString& repeated) {
    if (!EmailOrLoginFault(emailOrLogin).isEmpty() || !CodeFault(code).isEmpty()) return;
    if (!All().Get<SignUpPanelController>().RepeatFault(password, repeated).isEmpty()) return;
    // An e-mail address can't fill the login field, so the name stays empty then and
    // LoginPanelController::Open falls back to a remembered one.
    _login = All().Get<LoginPanelController>().LoginFault(emailOrLogin).isEmpty() ? emailOrLogin.trimmed() : QString();
    _password = password.trimmed();
    All().Get<LobbyController>().Ask(
        ChangePasswordMessage{code.trimmed().toInt(), emailOrLogin.toStdString(), password.toStdString()});
}

void PasswordResetPanel::CancelAction() {
    useCode = false;
    // After UseCodeAction, going back shows the first step of this panel. From the first step, or
    // after SendCodeAction, it leads to the log-in panel.
    if (!std::exchange(_isUseCodePanelActive, false)) All().Get<LoginPanelController>().Open();
    emit changed();
}
