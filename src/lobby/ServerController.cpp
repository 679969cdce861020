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

// One step in each frame, so that clients who connect meanwhile are told that the server is loading. If a step fails,
// the server ends.
Routine ServerController::Load() {
    try {
        co_await NextFrame{};
        ScriptableItem::InitCache();
        co_await NextFrame{};
        MySqlDataContext::Initialize(ServerSettings::Instance()->Settings.Database);
        co_await NextFrame{};
        // The world must not open now: it takes over stored state that only an orderly end would store again.
        if (_isQuitting) co_return;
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

// Takes up the rates and what was left of the experience bonus for all. The stored bonus is not cleared before the next
// autosave, so that a crash until then costs nobody any of it.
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
