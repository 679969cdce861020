#include "lobby/ServerController.h"
#include "engine/net/Templates.h"
#include "items/drops/DropStatistics.h"
#include "lobby/ServerSettings.h"
#include "model/items/ScriptableItem.h"
#include "world/GlobalEventController.h"
#include "world/Rates.h"

void ServerController::AwakeSingleton() {
    RegisterBroadcasts();
    WantUpdates();
    GetWorld().GetRoutines().Start(Load(), nullptr);
}

void ServerController::Update(float) {
    MySqlDataContext& database = MySqlDataContext::Instance();
    database.Deliver();
    if (database.IsTaken()) _hasFailed = _hasEnded = true;
}

// One step a frame: whoever knocks meanwhile hears that the server is loading. A server whose start fails ends.
Routine ServerController::Load() {
    try {
        co_await NextFrame{};
        ScriptableItem::InitCache();
        co_await NextFrame{};
        MySqlDataContext::Initialize(ServerSettings::Instance()->Settings.Database);
        co_await NextFrame{};
        if (_isQuitting) co_return;  // before it takes up what only an orderly end stores again
        _openWorld(GetWorld());
        TakeUpStatistics();
        TakeUpServerData();
    } catch (const std::exception& error) {
        Log::Error("The server cannot start: {}", error.what());
        _hasFailed = _hasEnded = true;
        co_return;
    }
    IsLoading = false;
    _autosave = GetWorld().GetRoutines().Start(Autosave(), nullptr);
    Log::Info("Server fully loaded");
}

void ServerController::TakeUpStatistics() {
    MySqlDataContext& database = MySqlDataContext::Instance();
    auto& today = GetWorld().Of<GameStatistic>();
    if (const auto last = database.Wait(DbGameStatisticRepository::GetLast()))
        today = {last->Id, last->GetData(), last->DateCreate};
    else today = {database.Wait(DbGameStatisticRepository::CreateWithReturn({})), {}, UtcTicks::Now()};
}

// The rates, and what was left of the experience bonus. Its row stays until the next autosave: a crash before that
// costs nobody his hours.
void ServerController::TakeUpServerData() {
    MySqlDataContext& database = MySqlDataContext::Instance();
    auto data = database.Wait(DbServerDataRepository::GetLast());
    if (!data) database.Wait(DbServerDataRepository::Create(data.emplace()));
    GetWorld().Of<Rates>().TakeUp(data->XpRate, data->DropRate);
    Object& bonus = Templates::Create(GetWorld(), GlobalEventController::Template);
    if (data->XpBoostTime > 0)
        bonus.Get<GlobalEventController>()->ServerSetXpBonusLength(data->XpBoostTime + NetworkTime::Time());
    NetworkServer::Of(GetWorld()).Spawn(bonus);
}
