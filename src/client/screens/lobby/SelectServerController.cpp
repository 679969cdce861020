/*
 * Lists the servers from a content file and keeps their status fresh. Update sends the status
 * requests and collects the answers without blocking, Draw turns them into rows, and ClickAction
 * starts a connection for a row that can be used. Each entry holds its last status, its running
 * request and whether any request has finished yet. LobbyController also asks IsReady to explain a
 * failed connection.
 */
#include "client/screens/lobby/SelectServerController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "engine/base/Content.h"
#include "foundation/Version.h"

GameServers::GameServers()
    : all(Json::Read<std::vector<GameServer>>(Json::ReadFile(ContentFolder() / "servers.json"))) {}

SelectServerController::SelectServerController(Screens& all) : Screen(all) {
    for (const GameServer& server : GetWorld().Of<GameServers>().all) _entries.push_back({server, {}, {}, false});
    // All servers are asked at once when the panel opens.
    connect(this, &Screen::openChanged, this, [this] { _lastServerCheck = CheckEvery; });
}

void SelectServerController::ClickAction(int server) {
    // The number is an index into _entries, the same one that Draw gives to the row as its id. A
    // number out of range throws.
    const Entry& entry = _entries.at(static_cast<std::size_t>(server));
    if (entry.status && entry.status->Status == ServerStatusType::Started && entry.status->Version == GameVersion)
        All().Get<LobbyController>().StartConnection(entry.server.address, entry.server.port, entry.server.name);
}

// The version does not matter here: a server with another one still counts as running.
bool SelectServerController::IsReady(std::string_view name) const {
    return std::ranges::any_of(_entries, [&](const Entry& each) {
        return each.server.name == name && each.status && each.status->Status == ServerStatusType::Started;
    });
}

void SelectServerController::Update(float seconds) {
    _lastServerCheck += seconds;
    const bool due = _lastServerCheck >= CheckEvery;
    if (due) _lastServerCheck = 0;
    for (Entry& entry : _entries) {
        // Waiting for zero seconds only looks whether the answer is there, so a slow server can't
        // hold up the screen.
        if (entry.asked.valid() && entry.asked.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
            // Taking the result makes the future invalid, which frees the entry for its next
            // request. The status may be empty; together with heard that reads "No answer" instead
            // of "Checking ...".
            entry.status = entry.asked.get();
            entry.heard = true;
            Changed();
        }
        // A server has at most one request running. One that is still busy when a round is due is
        // passed over until a later round.
        if (due && !entry.asked.valid()) entry.asked = AskForStatus(entry.server.address, entry.server.statusPort);
    }
}

// A server's version and players and, in a second line, why it cannot be chosen.
static QString Note(const ServerStatusResponse& status, bool own) {
    const QString version = QString::fromStdString(status.Version),
                  facts = QString(own ? "Your own server, version %1, %2 playing" : "Version %1, %2 playing")
                              .arg(version, QString::number(status.OnlinePlayers));
    // The version is tested before the state, so a server that is both different and still
    // starting shows the need for an update, which waiting would not solve.
    if (version != GameVersion)
        return facts + QString("\nNeeds version %1, you have %2: update the game").arg(version, GameVersion);
    return status.Status == ServerStatusType::Started ? facts : facts + "\nStarting or ending: try again in a moment";
}

void SelectServerController::Draw() {
    std::vector<Row> all;
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        const auto& status = _entries[i].status;
        // A started server with another version reads "Online" but stays disabled, by the same
        // conditions that ClickAction checks.
        const bool ready = status && status->Status == ServerStatusType::Started,
                   own = _entries[i].server.address == "127.0.0.1", same = status && status->Version == GameVersion;
        all.push_back({
            .id = static_cast<int>(i),
            .text = QString::fromStdString(_entries[i].server.name),
            .note = !_entries[i].heard ? QString("Checking ...")
                    : !status          ? QString("No answer")
                                       : Note(*status, own),
            .value = !status ? "Offline"
                     : ready ? "Online"
                             : "Loading",
            .enabled = ready && same,
        });
    }
    rows.Show(std::move(all));
}
