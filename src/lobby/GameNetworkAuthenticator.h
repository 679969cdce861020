#pragma once
#include "lobby/Allowances.h"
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
    void SendUnsuccessLogin(const Ref<Connection>& to, std::string message) {
        Reply(to, LoginResponseMessage{{}, false, std::move(message)});
    }
    void SendRecoveryCode(const std::string& login, const std::string& email, int code);

    // Wrong guesses count for the account that an address tries, so that nobody keeps a neighbour out; for all its
    // accounts an address has many more, since a whole school may share it.
    bool MayGuess(const std::string& address, int accountId) const;
    void GuessedWrong(const std::string& address, int accountId);

    // Links that never log in take places that players need.
    struct Stranger {
        Ref<Connection> link;
        std::string household;
        double came;  // seconds
    };
    void TakeStranger(Connection& link);
    Routine CloseStrangers();
    std::vector<Stranger> _strangers;                   // links that have not logged in yet; the oldest comes first
    std::unordered_map<std::string, int> _strangersOf;  // how many of them each household has

    static constexpr double Day = 24 * 60 * 60;
    Allowances _guesses{20, 15}, _guessesOfAddress{500, 2};
    Allowances _newAccounts{50, 60};                            // of an address
    Allowances _mails{10, Day / 10}, _mailsOfAddress{5, 3600};  // to a mailbox; that an address asked for
    RecoveryCodes _codes;
    std::unique_ptr<Mailer> _mailer;
    bool _saidNoMail = false;
};
