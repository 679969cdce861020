/*
 * Starts the daily invasion by the clock and carries it out. ServerSetup plans from the last
 * stored day and then looks at the clock every second; Count runs the countdown, spawns the
 * dragons and stores the day. They share _nextInvasion, which keeps the clock from starting a
 * second invasion on the same day, and _isCountingStarted, which keeps a second countdown from
 * running beside the first. A countdown started by hand goes the same way and uses up its day.
 */
#include "world/events/RedDragonInvasionController.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/MonsterKinds.h"
#include "foundation/UtcTicks.h"
#include "persistence/repositories/Server.h"
#include "player/Everybody.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"
#include "world/events/EventPlaces.h"
#include "world/events/RedDragonMonster.h"
#include "world/maps/Maps.h"

namespace {
constexpr int64_t Minute = 60 * UtcTicks::PerSecond, Hour = 60 * Minute, Day = 24 * Hour;
constexpr int Countdown = 30;  // minutes

// Cuts off the time of day, so that two moments of one day compare equal.
int64_t DayOf(int64_t ticks) { return ticks - ticks % Day; }
// 30, 20, 15, 10, 8, 6, and each of the last five
bool IsAnnounced(int minutes) {
    return minutes > 20 ? minutes % 10 == 0 : minutes > 10 ? minutes % 5 == 0 : minutes < 6 || minutes % 2 == 0;
}
}

// With Monday stored, a start on Tuesday at 10:00 gives 0 and false, so the usual time applies
// that evening. A start on Tuesday at 20:00 gives Wednesday and true. With nothing stored, the
// same start gives Wednesday and false, since no earlier invasion shows that one was missed.
RedDragonInvasionController::Plan RedDragonInvasionController::PlanAfterStart(int64_t lastDay, int64_t now) {
    const int64_t today = DayOf(now);
    if (lastDay && DayOf(lastDay) == today) return {today + Day, false};
    const bool late = now % Day >= 19 * Hour;  // today's time is over; it was missed if there was an earlier invasion
    return {late ? today + Day : 0, late && lastDay && lastDay < today};
}
// After 19:00 nothing starts by the clock. A server that comes up at 18:45 is still inside the
// window and begins a full countdown.
bool RedDragonInvasionController::IsTime(int64_t nextInvasion, int64_t now) {
    return nextInvasion <= DayOf(now) && now % Day >= 18 * Hour + 30 * Minute && now % Day < 19 * Hour;
}

void RedDragonInvasionController::AwakeSingleton() { StartRoutine(ServerSetup()); }

Routine RedDragonInvasionController::ServerSetup() {
    const auto last = co_await DbRedDragonInvasionRepository::GetLastRow();
    const Plan plan = PlanAfterStart(last ? last->Date.ticks : 0, UtcTicks::Now());
    _nextInvasion = std::max(_nextInvasion, plan.nextInvasion);  // an administrator may have started one meanwhile
    if (plan.atOnce) StartInvasionCounting();
    while (true) {
        co_await Seconds{1};
        if (!_isCountingStarted && IsTime(_nextInvasion, UtcTicks::Now())) StartInvasionCounting();
    }
}

void RedDragonInvasionController::StartInvasionCounting() {
    if (!std::exchange(_isCountingStarted, true)) StartRoutine(Count());
}

Routine RedDragonInvasionController::Count() {
    // Taken before the countdown, which may cross midnight. Started by hand at 23:45, it ends at
    // 00:15 but counts for the old day, and the new day keeps its own invasion.
    const int64_t today = DayOf(UtcTicks::Now());
    for (int left = Countdown; left > 0; --left) {
        if (IsAnnounced(left))
            ToEverybody(GetWorld(), [left](Player& each) { each.TargetRpcShowRedDragonInvasionMessage(left); });
        co_await Seconds{60};
    }
    Guarded("the red dragons", [this] { SpawnDragons(); });
    ToEverybody(GetWorld(), [](Player& each) { each.TargetRpcShowRedDragonInvasionStartedMessage(); });
    // The day must move on before the clock is asked again. A countdown started by hand at 18:10
    // ends at 18:40, inside the window of IsTime, and another would follow at once.
    _nextInvasion = today + Day;
    _isCountingStarted = false;
    DbRedDragonInvasion row;
    row.Date = DbTime(today);
    DbRedDragonInvasionRepository::Create(row);
}

// An entry stays in the map after its dragon has died, until SpawnDragons replaces it, so finding
// one is not enough.
RedDragonMonster* RedDragonInvasionController::Dragon(TierType tier) const {
    const auto found = _dragons.find(tier);
    RedDragonMonster* dragon = found == _dragons.end() ? nullptr : found->second.Get();
    return dragon && !dragon->IsDead() ? dragon : nullptr;
}

void RedDragonInvasionController::SpawnDragons() {
    for (const TierType tier : {TierType::I, TierType::II, TierType::III, TierType::IV, TierType::V}) {
        if (Dragon(tier)) continue;
        const auto place = PlaceForEvent(GetWorld(), tier);
        const ScriptableMonsterStats* stats =
            MonsterKinds::FindStats(fmt::format("ScriptableMonsters/Dragons/{}", NameOf(tier)));
        if (!place) Log::Warning("Can't find spawn spot for Red Dragon tier {}", NameOf(tier));
        else if (!stats) Log::Warning("Can't find Red Dragon stats for tier {}", NameOf(tier));
        if (!place || !stats) continue;
        Object& made = Templates::Create(GetWorld(), fmt::format("Monster/{}", RedDragonMonster::Kind));
        made.scene = NameOf(GetWorld().Of<Maps>().At(*place)->map);
        auto& dragon = *made.Get<RedDragonMonster>();
        // Scene, stats and place are set before Spawn puts the dragon on the network, so that it
        // does not appear half made.
        dragon.ServerSetupRedDragon(*stats, tier, *place);
        NetworkServer::Of(GetWorld()).Spawn(made);
        _dragons[tier] = &dragon;
    }
}

// ---- What the clients show

void Player::TargetRpcShowRedDragonInvasionMessage(ToOwner, int time) {
    GameMessageUIController::ShowMessage(
        fmt::format("Red Dragon Invasion will be started in {} minute{}", time, time >= 2 ? "s" : ""),
        CustomColor::Gold, 15);
}
void Player::TargetRpcShowRedDragonInvasionStartedMessage(ToOwner) {
    AudioController::PlaySound("horn");
    GameMessageUIController::ShowMessage("Red Dragon Invasion started!", CustomColor::Gold, 15);
}
