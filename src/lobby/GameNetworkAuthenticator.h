#pragma once
#include "lobby/GuessLimit.h"
#include "lobby/LobbyRequests.h"
#include "lobby/Mailer.h"
#include "lobby/RecoveryCodes.h"
#include "lobby/ValidationHelper.h"
#include "lobby/messages/LoginMessages.h"
#include "persistence/repositories/Accounts.h"

// Answers whoever has not proven yet who he is: log-in, new accounts, forgotten passwords.
class GameNetworkAuthenticator : public Component {
public:
    void Awake() override;

private:
    Routine OnServerLoginHandlerASync(Ref<Connection> from, LogInRequestMessage message);
    Routine ConfirmLoginHandlerASync(Ref<Connection> from, ConfirmLoginMessage message);
    Routine OnServerAccountCreateAsync(Ref<Connection> from, AccountCreateMessage message);
    Routine RecoveryPasswordHandlerAsync(Ref<Connection> from, RecoveryPasswordMessage message);
    Routine ChangePasswordHandlerAsync(Ref<Connection> from, ChangePasswordMessage message);

    template <class Message> void Reply(const Ref<Connection>& to, const Message& message) {
        if (to) NetworkServer::Of(GetWorld()).Send(*to, message, false);
    }
    void SendUnsuccessLogin(const Ref<Connection>& to, std::string message) { Reply(to, LoginResponseMessage{{}, false, std::move(message)}); }
    void SendRecoveryCode(const std::string& login, const std::string& email, int code);

    GuessLimit _guesses;
    RecoveryCodes _codes;
    std::unique_ptr<Mailer> _mailer;
};
