/*
 * Takes a link from its arrival to the loading of its characters, and serves those who lack an
 * account or a password. Awake hooks the request handlers to LobbyRequests and starts the sweep
 * that closes idle links. A log-in takes two messages: the first checks the password and leaves a
 * Lobby entry with a random token, the second brings that token back and only then authenticates
 * the link. The handlers wait for the database, so what they tested before a wait may have changed
 * after it.
 */
#include "lobby/GameNetworkAuthenticator.h"
#include "foundation/Texts.h"
#include "foundation/Version.h"
#include "lobby/CryptographyService.h"
#include "lobby/Lobby.h"
#include "lobby/ServerController.h"
#include "persistence/repositories/Characters.h"

namespace {
constexpr std::size_t SaltSize = 20;

std::string BanText(const DbBan& ban) {
    return ban.Permanent ? "You are banned permanently! Reason: " + ban.Reason
                         : "You are banned till " + UtcTicks::LocalDate(ban.EndDate.ticks) + "! Reason: " + ban.Reason;
}

std::string RecoveryMail(const std::string& login, int code) {
    const std::string outer = "\r\n" + std::string(32, ' '), inner = outer + "    ";
    return "<!DOCTYPE html>" + outer + "<html>" + outer + "<title>Vaelmoor Online</title>" + outer + "<body>" + inner +
           "<h1>Hello " + login + ",</h1>" + inner + "<p>This is your password recovery code: <b>" +
           std::to_string(code) + "</b>.</p>" + inner + "<p>Use it to reset and set a new password.</p>" + inner +
           "<br>" + inner + "<p>Best Regards,</p>" + inner + "<p>Vaelmoor Online Team</p>" + outer + "</body>" + outer +
           "</html>";
}
}

void GameNetworkAuthenticator::Awake() {
    LobbyRequests& requests = *Get<LobbyRequests>();
    requests.Handle(*this, &GameNetworkAuthenticator::OnServerLoginHandlerASync, false);
    requests.Handle(*this, &GameNetworkAuthenticator::ConfirmLoginHandlerASync, false);
    requests.Handle(*this, &GameNetworkAuthenticator::RecoveryPasswordHandlerAsync, false);
    requests.Handle(*this, &GameNetworkAuthenticator::ChangePasswordHandlerAsync, false);
    requests.Handle(*this, &GameNetworkAuthenticator::OnServerAccountCreateAsync, false);
    // Only arrivals are noted here. CloseStrangers takes links that have ended or logged in off
    // the list, about a second later.
    NetworkServer::Of(GetWorld()).OnConnection.Listen(this, [this](Connection* connection, bool came) {
        if (came) TakeStranger(*connection);
    });
    StartRoutine(CloseStrangers());
}

// A refused link is neither listed nor counted. Links from this machine pass the limit of 100, but
// are listed like the others.
void GameNetworkAuthenticator::TakeStranger(Connection& link) {
    constexpr int MostOfHousehold = 100;
    const std::string household = Household(link.Address());
    if (_strangersOf[household] >= MostOfHousehold && !IsThisMachine(link.Address()))
        return NetworkServer::Of(GetWorld()).Disconnect(link);
    ++_strangersOf[household];
    // Appending keeps the list in order of arrival, on which the early break in CloseStrangers
    // depends.
    _strangers.push_back({&link, household, GetWorld().Now()});
}

// Somebody may take ten minutes to type, but behind one address not more than 20 at a time may take longer than one.
Routine GameNetworkAuthenticator::CloseStrangers() {
    constexpr int MostOfHousehold = 20;
    while (true) {
        co_await Seconds{1};
        // Must run before the loops below, which dereference the links. Counting afresh afterwards
        // means that no other place has to lower a household's number.
        std::erase_if(_strangers,
            [](const Stranger& each) { return !each.link || !each.link->IsActive() || each.link->IsAuthenticated(); });
        _strangersOf.clear();
        for (const Stranger& each : _strangers) ++_strangersOf[each.household];
        for (const Stranger& each : _strangers) {
            const double waited = GetWorld().Now() - each.came;
            if (waited < 60) break;
            int& ofHousehold = _strangersOf[each.household];
            // If 25 links of a household have all waited over a minute, the five oldest are closed
            // and the count falls to 20; the rest may stay until their 600 seconds are over.
            // Younger links count towards the 20 too.
            if (waited < 600 && ofHousehold <= MostOfHousehold) continue;
            --ofHousehold;
            NetworkServer::Of(GetWorld()).Disconnect(*each.link);
        }
    }
}

static std::string Guesser(const std::string& address, int accountId) {
    return fmt::format("{} {}", Household(address), accountId);
}
// Both allowances need a whole try left. Asking costs nothing, so a right password uses up no try.
bool GameNetworkAuthenticator::MayGuess(const std::string& address, int accountId) const {
    const double now = GetWorld().Now();
    return _guesses.Has(Guesser(address, accountId), now) && _guessesOfAddress.Has(Household(address), now);
}
// Both callers get here without a wait since MayGuess, so guesses at the same moment cannot share
// one last try.
void GameNetworkAuthenticator::GuessedWrong(const std::string& address, int accountId) {
    _guesses.Take(Guesser(address, accountId), GetWorld().Now());
    _guessesOfAddress.Take(Household(address), GetWorld().Now());
}

// Tests version and load first, then the password, then ban and online mark, and makes the Lobby
// entry at the very end, so a refusal leaves the Lobby as it was.
Routine GameNetworkAuthenticator::OnServerLoginHandlerASync(Ref<Connection> from, LogInRequestMessage message) {
    constexpr const char* LoggedIn =
        "Already logged in! (If you got disconnected, the server sometimes needs up to 3 mins to kick the player)";
    if (ServerController::Instance()->IsLoading) co_return SendUnsuccessLogin(from, "Server is loading, please wait.");
    if (message.version != GameVersion) co_return SendUnsuccessLogin(from, "Outdated version");

    // Who plays already goes first when many writes wait.
    const Seconds moment{0.25f};
    while (from && MySqlDataContext::Instance().KeepsOut()) co_await moment;
    if (!from) co_return;
    // Copied before the database wait, since the link may be gone when the answer comes.
    const std::string address = from->Address();
    auto account = co_await DbAccountRepository::GetAccountByLoginAsync(std::string(Trimmed(message.login)));
    // Tested after the wait, so that guesses over many links at the same moment count one by one.
    if (!MayGuess(address, account ? account->Id : 0)) co_return SendUnsuccessLogin(from, "Invalid account");
    // A phone's keyboard puts a blank behind a word.
    const auto isRight = [&](std::string_view password) {
        return CryptographyService::AreEqual(password, account->Password, account->Salt);
    };
    // The test for an account must stand first, because isRight dereferences it. An unknown login
    // and a wrong password get the same text, so the answer does not tell them apart.
    if (!account || !(isRight(message.password) || isRight(Trimmed(message.password)))) {
        // Id 0 stands for a login that was not found: all unknown names tried from one household
        // share one allowance.
        GuessedWrong(address, account ? account->Id : 0);
        co_return SendUnsuccessLogin(from, "Invalid account");
    }
    // A character that is just being saved on its way out frees the account in a moment.
    const auto isBeingSaved = [id = account->Id] {
        const auto client = Lobby::Current().ClientOf(id);
        return client && Lobby::Current().Find(*client)->isLeaving;
    };
    // Without this wait, a player who comes back quickly would be refused by the ClientOf test
    // below, since the old entry stays until Leaving has finished the save.
    if (isBeingSaved()) {
        while (from && isBeingSaved()) co_await moment;
        if (!from) co_return;
        // Its last purchase may have been stored only now.
        account = co_await DbAccountRepository::GetAccountByLoginAsync(account->Login);
        if (!account) co_return SendUnsuccessLogin(from, "Invalid account");
    }
    const auto banned = DbBanAccountRepository::GetByAccountIdAsync(account->Id);
    // Asked together, answered in one frame.
    const auto online = DbCharacterRepository::AnyOnlineByAccountId(account->Id);
    // The ban is looked at first, so a banned player reads the reason even if the account is also
    // marked online.
    if (const auto ban = co_await banned) co_return SendUnsuccessLogin(from, BanText(*ban));
    if (co_await online) co_return SendUnsuccessLogin(from, LoggedIn);

    // From here on nothing waits: of two log-ins at the same moment one finds the other's entry.
    if (!from || !from->IsActive()) co_return;
    Lobby& lobby = Lobby::Current();
    const LobbyModel* own = lobby.Find(from->ClientId());
    // The second half protects a character that this link already has: Add would remove its entry,
    // and Leaving could no longer find it. An entry without a character may be replaced by a
    // log-in to another account.
    if (lobby.ClientOf(account->Id) || (own && own->HasCharacter())) co_return SendUnsuccessLogin(from, LoggedIn);
    const LobbyModel& entry = lobby.Add(from->ClientId(), *account, Random::Guid());
    Reply(from, LoginResponseMessage{entry.LoginToken, true, {}});
}

Routine GameNetworkAuthenticator::ConfirmLoginHandlerASync(Ref<Connection> from, ConfirmLoginMessage message) {
    LobbyModel* entry = Lobby::Current().Find(from->ClientId());
    // Find goes by client id, so a token works only on the link that received it. A link that
    // already has a character gets no answer.
    if (!entry || entry->LoginToken != message.loginToken || entry->HasCharacter()) co_return;
    NetworkServer::Of(GetWorld()).Authenticate(*from);
    entry->SetCharacterSelectState(true);
    co_await ServerController::Instance()->LoadCharacters(from);
}

Routine GameNetworkAuthenticator::OnServerAccountCreateAsync(Ref<Connection> from, AccountCreateMessage message) {
    const auto refuse = [&](std::string why) { Reply(from, AccountCreateResponseMessage{false, std::move(why)}); };
    for (const ValidationResult& result : {ValidationHelper::ValidateLogin(message.login),
             ValidationHelper::ValidatePassword(message.password, message.rePassword),
             ValidationHelper::ValidateEmail(message.email)}) {
        if (!result.isValid) co_return refuse(result.message);
    }
    const std::string address = from->Address();
    // Stands after the validation, so a mistyped form costs nothing, while a login or email that
    // proves to be taken does. A household has 50 at once, then one a minute.
    if (!IsThisMachine(address) && !_newAccounts.TryTake(Household(address), GetWorld().Now()))
        co_return refuse("Too many new accounts come from your address. Try again later.");

    DbAccount account;
    account.Login = message.login;
    account.Email = Trimmed(message.email);
    account.Salt = CryptographyService::CreateSalt(SaltSize);
    account.Password = CryptographyService::GenerateHash(message.password, account.Salt);
    const std::string loginTaken = "Account with name " + message.login + " already exists!";
    const std::string emailTaken = "Account with email " + message.email + " already exists!";
    if (co_await DbAccountRepository::AnyWithLogin(account.Login)) co_return refuse(loginTaken);
    if (co_await DbAccountRepository::AnyWithEmail(account.Email)) co_return refuse(emailTaken);
    // Somebody may have been faster since; the table itself has the last word.
    if (!co_await DbAccountRepository::CreateAsync(account)) co_return refuse(loginTaken);
    Reply(from, AccountCreateResponseMessage{true, {}});
}

// Never answered, so that nobody learns which accounts there are.
Routine GameNetworkAuthenticator::RecoveryPasswordHandlerAsync(Ref<Connection> from, RecoveryPasswordMessage message) {
    if (!ServerSettings::Instance()->Settings.Mail) {
        if (!std::exchange(_saidNoMail, true))  // anybody can ask, and each error is written to the disk
            Log::Error("A recovery code cannot be mailed: settings.json has no section \"Mail\".");
        co_return;
    }
    const std::string address = Household(from->Address());
    const auto account = co_await DbAccountRepository::GetRecoveryPasswordDataByLoginOrEmailAsync(
        std::string(Trimmed(message.metadata)));
    const double now = GetWorld().Now();
    // TryTake stands last because it also takes: a request refused by an earlier test costs the
    // mailbox nothing. No wait lies between these tests and the two entries below, so a second
    // request already finds them.
    if (!account || !_codes.MayMail(account->Id, now) || !_mailsOfAddress.Has(address, now) ||
        !_mails.TryTake(Mailbox(account->Email), now)) {
        co_return;
    }
    _mailsOfAddress.Take(address, now);
    _codes.Mailed(account->Id, now);
    // The upper end is excluded: codes run from 10000 to 99998, always five digits.
    const int code = CryptographyService::CreateCode(10000, 99999);
    if (co_await DbAccountRepository::TryUpdateRecoveryPasswordCodeAsync(account->Id, code))
        SendRecoveryCode(account->Login, account->Email, code);
}

Routine GameNetworkAuthenticator::ChangePasswordHandlerAsync(Ref<Connection> from, ChangePasswordMessage message) {
    const auto answer = [&](bool changed) { Reply(from, RecoveryPasswordMessageResponse{changed}); };
    // Stored in its trimmed form. Log-in tries the trimmed text as well, so typing the same blank
    // again does no harm.
    const std::string password(Trimmed(message.newPassword));
    // Without mail nobody gets a code, so whoever sends one has guessed it.
    if (!ServerSettings::Instance()->Settings.Mail) co_return answer(false);
    if (!ValidationHelper::ValidatePassword(password).isValid) co_return answer(false);
    const std::string address = from->Address();
    const auto account =
        co_await DbAccountRepository::GetResetPasswordDataByLoginOrEmailAsync(std::string(Trimmed(message.metadata)));
    const double now = GetWorld().Now();
    // Refuses an account without a pending code before that code is dereferenced below. Wrong
    // codes and wrong passwords draw on the same allowances.
    if (!account || !account->RecoveryPasswordCode || !MayGuess(address, account->Id)) co_return answer(false);
    // Asked before the code is compared, so once the tries are used up even the right code fails.
    if (!_codes.Try(account->Id, now)) {  // worn out: also for the next run of the server
        co_await DbAccountRepository::TryUpdateRecoveryPasswordCodeAsync(account->Id, std::nullopt);
        co_return answer(false);
    }
    if (*account->RecoveryPasswordCode != message.code) {
        if (_codes.CountWrong(now))
            Log::Warning("{} wrong recovery codes came within a day: somebody is guessing, from many addresses.",
                RecoveryCodes::ManyWrong);
        GuessedWrong(address, account->Id);
        co_return answer(false);
    }
    const std::string salt = CryptographyService::CreateSalt(SaltSize);
    const std::string hash = CryptographyService::GenerateHash(password, salt);
    answer(co_await DbAccountRepository::TryUpdatePasswordAsync(account->Id, hash, salt));
}

void GameNetworkAuthenticator::SendRecoveryCode(const std::string& login, const std::string& email, int code) {
    // Made with the first mail and kept. Callers must know that the mail settings exist, as they
    // are dereferenced here.
    if (!_mailer) _mailer = std::make_unique<Mailer>(*ServerSettings::Instance()->Settings.Mail);
    _mailer->Send({email, "Password recovery code", RecoveryMail(login, code)});
}
