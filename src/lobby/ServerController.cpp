#include "lobby/ServerController.h"
#include "engine/net/Templates.h"
#include "lobby/ServerSettings.h"
#include "model/items/ScriptableItem.h"
#include "world/GlobalEventController.h"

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
        _openWorld(GetWorld());
        TakeUpStatistics();
        TakeUpServerData();
    } catch (const std::exception& error) {
        Log::Error("The server cannot start: {}", error.what());
        _hasFailed = _hasEnded = true;
        co_return;
    }
    if (_isQuitting) co_return;
    IsLoading = false;
    _autosave = GetWorld().GetRoutines().Start(Autosave(), nullptr);
    Log::Info("Server fully loaded");
}

void ServerController::TakeUpStatistics() {
    MySqlDataContext& database = MySqlDataContext::Instance();
    if (const auto last = database.Wait(DbGameStatisticRepository::GetLast())) GameStatistic = {last->Id, last->GetData(), last->DateCreate};
    else GameStatistic = {database.Wait(DbGameStatisticRepository::CreateWithReturn({})), {}, UtcTicks::Now()};
}

// The rates, and what was left of the experience bonus.
void ServerController::TakeUpServerData() {
    MySqlDataContext& database = MySqlDataContext::Instance();
    auto data = database.Wait(DbServerDataRepository::GetLast());
    if (!data) database.Wait(DbServerDataRepository::Create(data.emplace()));
    _xpRate = data->XpRate;
    _dropRate = data->DropRate;
    Object& bonus = Templates::Create(GetWorld(), GlobalEventController::Template);
    if (data->XpBoostTime > 0) bonus.Get<GlobalEventController>()->ServerSetXpBonusLength(data->XpBoostTime + NetworkTime::Time());
    NetworkServer::Of(GetWorld()).Spawn(bonus);
    DbServerDataRepository::UpdateXpBoostTime(0);       // stored anew with each autosave: a crash gives nobody the same hours twice
}

float ServerController::ExperieceRate() const {
    const GlobalEventController* bonus = GlobalEventController::Instance();
    return bonus && bonus->XpBonusEnd() > 0 ? _xpRate * 2 : _xpRate;
}

void ServerController::SetXpRate(float rate) {
    _xpRate = rate;
    DbServerDataRepository::UpdateXpRate(rate);
}

void ServerController::SetDropRate(float rate) {
    _dropRate = rate;
    DbServerDataRepository::UpdateDropRate(rate);
}
