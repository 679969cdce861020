/*
 * Runs the siege of the castle from its schedule to its end. KeepSchedule starts a countdown when
 * a siege is due, Begin sets up the fight, and each death reported by a guardian or door goes
 * through Fell, which opens the next step until the claim point appears. FinishCastleFight clears
 * the field and puts new doors up. The bits in _fallen and the time in _since are handed to
 * GuildSystem, and AwakeSingleton uses them to take up an interrupted siege again.
 */
#include "world/castle/CastleController.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "foundation/Layers.h"
#include "player/Everybody.h"
#include "social/chat/PlayerChat.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "world/castle/CastleAreas.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"

using enum CastlePart;

namespace {
// Splits ticks into weekday and time of day, which works because tick 0 is midnight on a Monday.
// For example, 766,800 seconds are 8 days and 21 hours: weekday 1, a Tuesday, at 21:00.
struct Moment {
    int weekday, hour, minute, second;  // 0 is Monday
    explicit Moment(int64_t ticks) {
        const int64_t seconds = ticks / UtcTicks::PerSecond;
        weekday = static_cast<int>(seconds / 86400 % 7);
        hour = static_cast<int>(seconds / 3600 % 24);
        minute = static_cast<int>(seconds / 60 % 60);
        second = static_cast<int>(seconds % 60);
    }
};

// Two bits for each part, so only kinds numbered 0 and 1 fit; 2 would collide with the next part.
// Part 1 with kind 1 gives 1 << 3, which is 8. Remember hands these bits on, so renumbering either
// enum changes the meaning of a remembered siege.
int BitOf(CastleObjectType kind, CastlePart part) { return 1 << (2 * static_cast<int>(part) + static_cast<int>(kind)); }
constexpr int64_t Hour = 3600 * UtcTicks::PerSecond, LongestSiege = 3 * Hour;
}

void CastleController::Open(World& world) {
    const MapContent* map = world.Of<Maps>().Find(MapType::Castle);
    // Without a castle on the map there are no doors and no controller.
    if (!map || map->castles.empty()) return;
    const CastlePlacement& castle = map->castles.front();
    for (const CastleDoorWarpPlacement& each : castle.doorWarps)
        world.Create("Castle door", [&](Object& made) {
            made.SetPosition(each.centre);
            made.Add<Collider>(Region::Box({}, each.size / 2), Layers::Area, true, Space::Mask(Layers::Player));
            made.Add<CastleDoorWarp>(each);
        });
    world.Create("Castle", [&](Object& object) { object.Add<CastleController>(castle); });
}

void CastleController::AwakeSingleton() {
    Object& state = Templates::Create(GetWorld(), CastleControllerEvent::Template, _place.eventSpawnPoint);
    _event = state.Get<CastleControllerEvent>();
    NetworkServer::Of(GetWorld()).Spawn(state);
    // The doors must stand before Begin, which sets them up for the fight, and before GoOn, which
    // removes those that had fallen. The event object above must also exist by then, because Begin
    // reports to it.
    SpawnDoors();
    if (auto* guilds = GuildSystem::Instance()) {
        guilds->ShowCastleOwner();
        const auto [fallen, start] = guilds->Siege();
        _fallen = fallen;
        _since = std::abs(start);
        // A positive time means that the siege was still running. Begin resets _fallen to 0, so
        // GoOn gets the remembered bits from the local copy and sets them again one by one.
        if (start > 0) {
            Begin(start);
            GoOn(fallen);
        }
    }
    MarkArrivals();
    StartRoutine(KeepSchedule());
    StartRoutine(KeepCourt());
}

// Only its owners may be in their court. Whoever loses the castle, or his place in their guild, while he stands there
// is set down at the foot of its stair.
Routine CastleController::KeepCourt() {
    // Picks the way out that lies nearest to the throne room; ways in count as infinitely far. A
    // castle without small doors ends the routine.
    const auto stair = std::ranges::min_element(_place.doorWarps, {}, [this](const CastleDoorWarpPlacement& each) {
        return each.isOut ? Distance(each.centre, _place.throneRoomSpawn) : INFINITY;
    });
    if (stair == _place.doorWarps.end()) co_return;
    const Region court = Region::Box(_place.court.centre, _place.court.size / 2);
    while (true) {
        co_await Seconds{5};
        ToEverybody(GetWorld(), [&](Player& each) {
            if (court.Touches(Region::Point(each.Position())) && !each.Guild()._isCastleOwner)
                each.ServerMapWarp(stair->Arrival());
        });
    }
}

// ---- The call

// The first look comes right after the start, so that a restart a few minutes before a siege does not delay it. A siege
// that nobody wins must end, or there would never be another one.
Routine CastleController::KeepSchedule() {
    for (Seconds next{1};; next = Seconds{60}) {
        co_await next;
        _since = std::min(_since, UtcNow());  // it lies ahead if the machine's clock was set back
        if (_isStarted && UtcNow() - _since >= LongestSiege) StopCastleFight();
        if (_isStarted || !IsSiegeDue()) continue;
        // The siege stays due during the whole countdown, so the loop waits for it to end.
        // Otherwise the look a minute later would start a second one.
        const RoutineHandle counting = StartRoutine(CountDown());
        while (counting.Running()) co_await Seconds{1};
    }
}

// From 21:00 on, on the days of sieges, unless one went on at 22:00. A server that was away then makes up for it at the
// next full hour.
bool CastleController::IsSiegeDue() const {
    const int64_t now = UtcNow();
    const Moment moment(now);
    const bool isDay = std::ranges::count(_place._dayOfWeeks, static_cast<DayOfWeek>(moment.weekday)) > 0;
    // The time of day in ticks, so now - hour is the last midnight. At 21:30 a siege that ended
    // yesterday at 22:40 lies before today's 22:00, so one is due. After one that ended today at
    // 22:05 none is due until the next day of sieges.
    const int64_t hour = now % (24 * Hour);
    return isDay && hour >= 21 * Hour && _since < now - hour + 22 * Hour;
}

// A game master may have started a siege meanwhile. There must never be a second one.
Routine CastleController::CountDown() {
    const auto call = [this](int minutes) {
        if (!_isStarted) ToEverybody(GetWorld(), [=](Player& each) { each.TargetRpcShowCastleFightMessage(minutes); });
    };
    const Moment now(UtcNow());
    // At 21:14:20 this gives 45, and the wait of 40 seconds below ends at 21:15:00, exactly 45
    // minutes before the hour. In the last minute of an hour it gives 0, and the siege starts
    // without a call.
    int left = 59 - now.minute;  // minutes, counted from the next full one
    co_await Seconds{static_cast<float>(60 - now.second)};
    if (left > 0) call(left);
    while (left > 0) {
        co_await Seconds{60};
        --left;
        // From 45 the calls come at 40, 30, 20, 10, 8 and 6, and then every minute from 5 to 1.
        if (left > 0 && (left < 6 || (left < 10 && left % 2 == 0) || left % 10 == 0)) call(left);
    }
    // The check is essential: StartCastleFight stops a siege that is already running.
    if (!_isStarted) StartCastleFight();
}

void CastleController::StartCastleFight() {
    if (_isStarted) return StopCastleFight();
    Begin(UtcNow());
    // Must follow Begin, which sets the values that are remembered. Taking up an old siege calls
    // Begin alone, so it is neither stored nor announced again.
    Remember();
    ToEverybody(GetWorld(), [](Player& each) { each.TargetRpcCastleFightStartedMessage(); });
}

// ---- Its course

void CastleController::Begin(int64_t start) {
    Log::Info("The castle is besieged");
    _isStarted = true;
    _since = start;
    _fallen = 0;
    // Needs the three values set above: the stage comes from _fallen, and banners are made only
    // once _isStarted is true.
    MarkArrivals();
    for (const auto& each : _objects)
        if (each) each->Setup(each->Part());  // the doors: they already stand in peace
    for (const CastlePart gate : {LeftGate, RightGate}) SpawnAll(CastleObjectType::Gargoyle, gate);
    Object& portal = Templates::Create(GetWorld(), "CastleFightPortal", waypointPosition);
    portal.scene = NameOf(MapType::Loren);
    NetworkServer::Of(GetWorld()).Spawn(portal);
    _castleFightPortal = &portal;
    _event->ServerEventStarted(start);
}

// Removes again what had fallen, each guardian before its door, because that was the order. The statues are not
// remembered: they are whole again.
void CastleController::GoOn(int fallen) {
    // Relies on the outer gates coming before MiddleRoom in CastlePart, because felling an outer
    // door is what makes the middle guardian that a later turn removes.
    for (const CastlePart part : AllOf<CastlePart>())
        for (const CastleObjectType kind : {CastleObjectType::Gargoyle, CastleObjectType::Door}) {
            if (!(fallen & BitOf(kind, part))) continue;
            for (const auto& each : _objects)
                if (each && each->Kind() == kind && each->Part() == part) each->Owner().Destroy();
            // Kept outside the loop over _objects, because Fell may append to that list.
            Fell(kind, part);
        }
}

void CastleController::Remember() const {
    // The sign tells the two states apart: a siege running since 5000 is kept as 5000, one that
    // ended at 9000 as -9000.
    if (auto* guilds = GuildSystem::Instance()) guilds->SetSiege({_fallen, _isStarted ? _since : -_since});
}

int CastleController::Stage() const {
    // The last stage begins with the fall of the middle guardian, not of the door behind it. For
    // stage 1 either outer door is enough.
    if (_fallen & BitOf(CastleObjectType::Gargoyle, MiddleRoom)) return 2;
    return _fallen & (BitOf(CastleObjectType::Door, LeftGate) | BitOf(CastleObjectType::Door, RightGate)) ? 1 : 0;
}

// Both sides arrive elsewhere at each stage. During a siege banners show where.
void CastleController::MarkArrivals() {
    // Set in peace as well, before the return below.
    GetWorld().Of<CastleArrival>().defendersSpawnPoint = DefendersSpawnPoint();
    for (const Ref<Object>& each : std::exchange(_marks, {}))
        if (each) each->Destroy();
    if (!_isStarted) return;
    for (const Vector2 place : {AttackersSpawnPoint(), DefendersSpawnPoint()}) {
        // One unit to the north, so that arriving players stand in front of it.
        Object& mark = Templates::Create(GetWorld(), "CastleRespawnPoint", place + Vector2{0, 1});
        NetworkServer::Of(GetWorld()).Spawn(mark);
        _marks.emplace_back(&mark);
    }
}

CastleObjectEntity& CastleController::Spawn(const CastleObjectPlacement& at) {
    CastleObjectEntity& made = CastleObjectEntity::Spawn(GetWorld(), at.kind, at.castlePart, at.centre);
    _objects.emplace_back(&made);
    // Towers get no listener, so their fall neither sets a bit nor moves the siege on.
    if (at.kind != CastleObjectType::Tower)
        made.OnDeathEvent.Listen(this, [this, kind = at.kind](CastlePart part) {
            Fell(kind, part);
            Remember();
        });
    return made;
}
void CastleController::SpawnAll(CastleObjectType kind, CastlePart part) {
    for (const CastleObjectPlacement& each : _place.objects)
        if (each.kind == kind && each.castlePart == part) Spawn(each);
}
void CastleController::SpawnDoors() {
    for (const CastlePart part : AllOf<CastlePart>()) SpawnAll(CastleObjectType::Door, part);
}

void CastleController::Fell(CastleObjectType kind, CastlePart part) {
    const int before = Stage();
    _fallen |= BitOf(kind, part);
    if (Stage() != before) MarkArrivals();
    if (kind == CastleObjectType::Gargoyle) {
        // The towers are made before the loop, so that it opens them to attack together with the
        // door of the same part.
        SpawnAll(CastleObjectType::Tower, part);
        for (const auto& each : _objects)
            if (each && each->Part() == part) each->SetCanBeAttacked();
    } else if (part == MiddleRoom) {
        _claimPoint = &CastleClaimPoint::Spawn(GetWorld(), _place.claimPoint);
    } else if (before == 0 && Stage() == 1) {  // the second outer door changes nothing
        // When the first outer door falls, the stage goes from 0 to 1 and the middle guardians
        // appear. For the other door it is 1 before and after, so they are not made twice.
        SpawnAll(CastleObjectType::Gargoyle, MiddleRoom);
    }
}

void CastleController::FinishCastleFight(Player* winner) {
    if (!_isStarted) return;
    // Cleared before anything is destroyed, so that a second call during the clearing returns at
    // once. From here on _since means the end of the siege.
    _isStarted = false;
    _since = UtcNow();
    for (const Ref<Object>& each : {_castleFightPortal, _claimPoint})
        if (each) each->Destroy();
    // The list is emptied first, so that SpawnDoors below starts a new one with only the doors of
    // peacetime.
    for (const auto& each : std::exchange(_objects, {}))
        if (each) each->Owner().Destroy();
    auto* guilds = GuildSystem::Instance();
    // A missing winner, or one whose guild cannot be found, counts as no winner.
    if (GameGuild* guild = winner && guilds ? guilds->GuildOf(winner->Nickname()) : nullptr) {
        Log::Info("{} has won the castle for {}", winner->Nickname(), guild->name);
        guilds->SetCastleOwner(*guild);
        ToEverybody(GetWorld(), [&](Player& each) { each.TargetRpcShowGuildVictoryMessage(guild->name); });
    } else {
        Log::Info("The siege of the castle has ended without a winner");
        Remember();
        ToEverybody(GetWorld(),
            [](Player& each) { each.Get<PlayerChat>()->TargetMsgInfo("The Castle Fight has ended without a winner"); });
    }
    MarkArrivals();
    SpawnDoors();
    _event->ServerEventFinished();
}

// ---- Dimension portals

std::optional<int> CastleController::CastleDimensionMapCost(TierType tier) {
    static constexpr int Costs[] = {1'000, 10'000, 50'000, 100'000, 500'000, 100'000, 5'000'000, 10'000'000};
    // Tiers count from I, so tier II reads index 1 and costs 10,000. The check keeps the index
    // within the eight entries.
    if (tier < TierType::I || tier > TierType::VIII) return std::nullopt;
    return Costs[Number(tier) - 1];
}

bool CastleController::ServerSpawnDimensionMap(TierType type, uint8_t level) {
    const auto& places = _place.dimensionPortalSpawnpoints;
    // Takes the first place that is not in use. Places are told apart by their coordinates alone,
    // so no two may be equal.
    const auto free = std::ranges::find_if(places, [this](Vector2 each) {
        return std::ranges::find(_usedDimensionPortalSpawnPoints, each) == _usedDimensionPortalSpawnPoints.end();
    });
    auto* dimensions = DarkDimensionInstanceController::Instance();
    if (free == places.end() || !dimensions) return false;
    // Holds a Ref, because the portal may close after the castle is gone, and a copy of the place
    // to give free again.
    const auto closed = [castle = Ref<CastleController>(this), place = *free](Vector2) {
        if (!castle) return;
        std::erase(castle->_usedDimensionPortalSpawnPoints, place);
        castle->_event->ServerDecreaseActiveDimensionPortals();
    };
    // The place is taken and the count raised only after the portal has opened, so a refusal
    // leaves nothing to undo.
    if (!dimensions->ServerOpenPortal(*free, type, level, closed)) return false;
    _usedDimensionPortalSpawnPoints.push_back(*free);
    _event->ServerIncreaseActiveDimensionPortals();
    return true;
}
