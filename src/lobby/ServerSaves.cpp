#include "foundation/GameConstants.h"
#include "items/drops/DropStatistics.h"
#include "lobby/ServerController.h"
#include "world/GlobalEventController.h"

// Saves one character in each frame, so that copying thousands of them never holds up the world. While the database is
// behind, it waits: copies made later hold everything that happened until then.
Routine ServerController::Autosave() {
    const Seconds moment{1};
    while (true) {
        co_await Seconds{GameConstants::SaveInterval};
        Guarded("statistics", [this] { UpdateGameStatistics(); });
        Guarded("bonus", [this] { StoreXpBonus(); });
        Guarded("saves", [this] { OnSave(); });
        for (const uint32_t client : Lobby::Current().Clients()) {
            while (MySqlDataContext::Instance().Busy()) co_await moment;
            const LobbyModel* entry = Lobby::Current().Find(client);
            if (!entry || !entry->Player() || entry->isLeaving) continue;
            Guarded("saving " + entry->Player()->Nickname(), [&] { entry->Player()->ServerSavePlayerState(true); });
            co_await NextFrame{};
        }
    }
}

// Things counted after midnight still go to the old day's row, until this writes it for the last time. While the new
// day has no row, because the database refused it, counting goes on and the next autosave tries again.
void ServerController::UpdateGameStatistics() {
    constexpr int64_t Day = 24 * 60 * 60 * UtcTicks::PerSecond;
    auto& today = GetWorld().Of<GameStatistic>();
    if (today.dbId) {
        DbGameStatistic row;
        row.Id = today.dbId;
        row.Data = Json::Write(today.data);
        DbGameStatisticRepository::Update(row);
        if (today.dateCreate.ticks / Day >= UtcTicks::Now() / Day) return;
        today = {0, {}, UtcTicks::Now()};
    }
    GetWorld().GetRoutines().Start(BeginDay(), nullptr);
}

Routine ServerController::BeginDay() {
    const DbGameStatistic row;  // named, see Routine.h
    GetWorld().Of<GameStatistic>().dbId = co_await DbGameStatisticRepository::CreateWithReturn(row);
}

void ServerController::StoreXpBonus() {
    const GlobalEventController* bonus = GlobalEventController::Instance();
    if (bonus) DbServerDataRepository::UpdateXpBoostTime(std::max(bonus->XpBonusEnd(), 0.0));
}

Later<bool> ServerController::UpdateTopPlayers() {
    Later<bool> fresh;
    if (GetWorld().Now() < _nextTopPlayersUpdate) {
        fresh.Give(true);
        return fresh;
    }
    _topListReaders.push_back(fresh);
    if (_topListReaders.size() == 1) GetWorld().GetRoutines().Start(LoadTopPlayers(), nullptr);
    return fresh;
}

Routine ServerController::LoadTopPlayers() {
    try {
        std::vector<TopPlayerModel> levels;
        for (const ClassType each : {ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin}) {
            const auto best = co_await DbCharacterRepository::GetTopPlayersByLevel(each);
            levels.insert(levels.end(), best.begin(), best.end());
        }
        _topKillsPlayers = co_await DbCharacterRepository::GetKillerPlayersByLevel();
        _topLevelPlayers = std::move(levels);
        ++_topVersion;
        _nextTopPlayersUpdate = GetWorld().Now() + 600;
    } catch (const std::exception& error) { Log::Caught("top lists", error); }
    // Also after an error: a new load only starts while nobody waits for one.
    for (const Later<bool>& each : std::exchange(_topListReaders, {})) each.Give(true);
}
