/*
 * Fills the log-in fields, checks them and sends the log-in. The name and the wish to be
 * remembered are stored in the preferences, the password in the system's key store, whose jobs
 * finish later through a signal. The last name and password sent also stay in memory, so that
 * Again can repeat the log-in after a return from the world.
 */
#include "client/screens/lobby/LoginPanelController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/lobby/PasswordResetPanel.h"
#include "client/screens/lobby/SignUpPanelController.h"
#include "foundation/Version.h"
#include "lobby/ValidationHelper.h"
#include "lobby/messages/LoginMessages.h"
#include "view/Hints.h"
#include <qt6keychain/keychain.h>

namespace {
constexpr const char* Service = "Vaelmoor";
constexpr const char* PasswordKey = "Password";
}

QString LoginPanelController::LoginFault(const QString& text) const {
    return QString::fromStdString(ValidationHelper::ValidateLogin(text.trimmed().toStdString()).message);
}
QString LoginPanelController::PasswordFault(const QString& text) const {
    return QString::fromStdString(ValidationHelper::ValidatePassword(text.trimmed().toStdString()).message);
}

void LoginPanelController::Open(const QString& newLogin, const QString& newPassword) {
    remember = PlayerPrefs::Get("RememberMe", 0) == 1;
    // A password handed in wins; otherwise the one remembered in this run is used, if remembering
    // is on. It is there at once, while the key store answers later.
    password = newPassword.isEmpty() && remember ? _remembered : newPassword;
    // With a login handed in, neither the stored name nor the key store is read.
    if (!newLogin.isEmpty()) login = newLogin;
    else if (remember) {
        login = QString::fromStdString(PlayerPrefs::Get("Login", std::string()));
        auto* job = new QKeychain::ReadPasswordJob(Service, this);
        job->setKey(PasswordKey);
        connect(job, &QKeychain::Job::finished, this, [this, job] {
            // By the time the key store answers, the field may have been filled; a password
            // already there is kept.
            if (job->error() == QKeychain::NoError && password.isEmpty()) {
                password = job->textData();
                emit changed();
            }
        });
        job->start();
    }
    emit changed();
    All().Get<LobbyController>().ShowPanel(this);
}

void LoginPanelController::LoginInAction(const QString& name, const QString& word, bool rememberMe) {
    if (!LoginFault(name).isEmpty() || !PasswordFault(word).isEmpty()) return;
    // Kept even if the player does not want to be remembered, since Again needs both.
    _name = name;
    _word = word;
    GetWorld().Of<Hints>().account = name.toStdString();
    PlayerPrefs::Set("RememberMe", rememberMe ? 1 : 0);
    _remembered = rememberMe ? word : QString();
    if (rememberMe) {
        PlayerPrefs::Set("Login", name.toStdString());
        auto* job = new QKeychain::WritePasswordJob(Service, this);
        job->setKey(PasswordKey);
        job->setTextData(_remembered);
        job->start();
    }
    All().Get<LobbyController>().Ask(LogInRequestMessage{name.toStdString(), word.toStdString(), GameVersion, {}});
}

void LoginPanelController::Again() {
    // Open fills the fields and reads the preference, and the next line sends just those values.
    // Ask would drop the log-in while another request waits, but OnState has ended the waiting
    // before it calls this.
    Open(_name, _word);
    LoginInAction(login, password, remember);
}

// Says so at once on a device that can't keep the password.
void LoginPanelController::RememberAction(bool on) {
    remember = on;
    emit changed();
    if (!on) return;
    // Reading serves as a trial of the key store: a missing entry still shows that the store
    // works, and any other error means that it doesn't.
    auto* job = new QKeychain::ReadPasswordJob(Service, this);
    job->setKey(PasswordKey);
    connect(job, &QKeychain::Job::finished, this, [this, job] {
        // A device may take half a minute to answer; by then the player may be in the world.
        if (IsOpen() && job->error() != QKeychain::NoError && job->error() != QKeychain::EntryNotFound)
            All().Get<LobbyController>().ShowResponseMessage(
                "This device has no safe place for a password: only your name is kept", 8);
    });
    job->start();
}

void LoginPanelController::OpenSignUpPanelAction() {
    All().Get<LobbyController>().ShowPanel(&All().Get<SignUpPanelController>());
}
void LoginPanelController::ForgotPasswordAction() { All().Get<PasswordResetPanel>().Open(); }
// The panel is not closed here; LobbyController::OnState shows the server list when the connection
// has stopped.
void LoginPanelController::DisconnectAction() { NetworkClient::Of(GetWorld()).Stop(); }
