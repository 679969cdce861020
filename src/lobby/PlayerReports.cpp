#include "foundation/Texts.h"
#include "lobby/Allowances.h"
#include "lobby/ServerController.h"
#include "lobby/logs/ClientLogHandler.h"
#include "player/Player.h"

// A client that logs in again and again, with errors each time, would fill the database's disk: a character's errors
// are kept for a few visits, and then for one visit in ten minutes.
namespace {
struct Reporters {
    Allowances visits{5, 600};
};
}

// Stores an error that the owner's client reports. Our client shortens its reports and sends few, but a forged one
// might not.
void Player::CmdClientError(FromOwner, const std::string& condition, const std::string& stackTrace, LogType type) {
    if (type != LogType::Error && type != LogType::Exception) return;
    if (!_clientErrors && !GetWorld().Of<Reporters>().visits.TryTake(Nickname(), GetWorld().Now()))
        _clientErrors = ClientLogHandler::MostReports;
    if (_clientErrors >= ClientLogHandler::MostReports) return;
    ++_clientErrors;
    DbClientLog row;
    row.Nickname = Nickname();
    row.Type = NameOf(type);
    row.Message = Shortened(condition, ClientLogHandler::LongestMessage);
    row.StackTrace = Shortened(stackTrace, ClientLogHandler::LongestStackTrace);
    DbClientLogRepository::Create(std::move(row));
}

// One at a time: each asks the database for the character's rank, which is slow among many characters.
void Player::CmdLoadTopPlayers(FromOwner) {
    if (!_loadsTopPlayers.Running()) _loadsTopPlayers = StartRoutine(LoadTopPlayers());
}

// Copies the server's lists when they are newer than this character's.
Routine Player::LoadTopPlayers() {
    ServerController* host = ServerController::Instance();
    if (!host) co_return;
    co_await host->UpdateTopPlayers();
    if (_topVersion == host->TopPlayersVersion()) co_return;
    const int placement = co_await DbCharacterRepository::GetTopPlayersPosition(Nickname());
    _topLevels.Clear();
    _topKillers.Clear();
    for (const TopPlayerModel& each : host->TopLevelPlayers()) _topLevels.Add(each);
    for (const TopPlayerModel& each : host->TopKillsPlayers()) _topKillers.Add(each);
    _topPlacement = placement;
    _topVersion = host->TopPlayersVersion();  // only now: after an error the next request reads everything again
}
