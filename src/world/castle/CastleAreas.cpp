/*
 * Decides who holds the place before the throne, and lets players through the castle's small
 * doors. On the server, triggers keep the list of players inside, and Check picks a claimer from
 * it, restarts the timer for him and ends the siege once he has stood long enough. The synced
 * holder and timer are all that clients need to show the countdown.
 */
#include "world/castle/CastleAreas.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "foundation/Layers.h"
#include "player/Player.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "view/Figure.h"
#include "world/castle/CastleController.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/maps/Maps.h"

namespace {
// Half the width of the first castle's claim point, or 4 without such a map. The collider and the
// reach shown on clients both use it, so they agree.
float ClaimRadius(World& world) {
    const MapContent* map = world.Of<Maps>().Find(MapType::Castle);
    return map && !map->castles.empty() ? map->castles[0].claimPoint.size.x / 2 : 4;
}
bool MayClaim(const Player* player) {
    return player && !player->IsDead() && player->Guild().IsInGuild() && !player->Guild()._isCastleOwner &&
           GuildSystem::CanClaimCastle(player->Guild()._rank);
}
}

void RegisterCastleClaimPointTemplate() {
    Templates::Register(CastleClaimPoint::Template, [](Object& object) {
        object.Add<CastleClaimPoint>();
        object.Add<Figure>("scenery/Castle:redbanner");
        object.Add<Collider>(
            Region::Circle({}, ClaimRadius(object.GetWorld())), Layers::Area, true, Space::Mask(Layers::Player));
    });
}

Object& CastleClaimPoint::Spawn(World& world, const Placement& place) {
    Object& made = Templates::Create(world, Template, place.centre);
    NetworkServer::Of(world).Spawn(made);
    return made;
}

void CastleClaimPoint::OnStartServer() { StartRoutine(Watch()); }
void CastleClaimPoint::OnStartClient() {
    Being& being = Get<Figure>()->Look();
    being.reach = ClaimRadius(GetWorld());
    being.tapped = false;
    being.name = "Throne";
    WantUpdates();
}
void CastleClaimPoint::Update(float) {
    constexpr int Whole = GameConstants::TimeInSecondsToClaimCastle;
    const bool held = !_holder->empty();
    // The clamp keeps the display within its range when the clocks differ a little. With 120
    // seconds to hold, 30.5 seconds after the start 89.5 are left, which shows as 1:30 and fills
    // about a quarter of the bar.
    const double left = held ? std::clamp(_timer + Whole - NetworkTime::Time(), 0.0, double{Whole}) : Whole;
    const int seconds = static_cast<int>(std::ceil(left));
    Being& being = Get<Figure>()->Look();
    being.title = CastleControllerEvent::OwnerTitle();
    being.casting = fmt::format("{} {}:{:02}",
        held ? "Falls to " + _holder.Get() + " in" : "A War Master or higher must hold it for", seconds / 60,
        seconds % 60);
    being.castLeft = static_cast<float>(1 - left / Whole);
}

void CastleClaimPoint::OnTriggerEnter(Collider& other) {
    if (Player* player = GetWorld().IsServer() ? other.Get<Player>() : nullptr) {
        _inside.emplace_back(player);
        // Checked at once, so that the time of a new claimer counts from his arrival and not from
        // the next turn of Watch.
        Check();
    }
}
void CastleClaimPoint::OnTriggerExit(Collider& other) {
    auto* player = other.Get<Player>();
    std::erase_if(_inside, [&](const Ref<Player>& each) { return each.Get() == player; });
    // Without a claimer, MayClaim fails in Check, which then passes the place on.
    if (player == _claimer.Get()) _claimer = nullptr;
    if (GetWorld().IsServer()) Check();
}

Routine CastleClaimPoint::Watch() {
    for (;;) {
        // Neither the end of the time nor a lost rank sets off a trigger, so both have to be
        // polled.
        co_await Seconds{1};
        Check();
    }
}

// An officer who has died, or who has lost his guild or rank meanwhile, loses the place to the next one.
void CastleClaimPoint::Check() {
    // Winning destroys this place. A late trigger or turn of Watch must not name another claimer
    // then.
    if (Owner().IsDestroyed()) return;
    if (!MayClaim(_claimer.Get())) {
        const auto next = std::ranges::find_if(_inside, [](const Ref<Player>& each) { return MayClaim(each.Get()); });
        _claimer = next == _inside.end() ? nullptr : next->Get();
        _holder = _claimer ? _claimer->Guild()._guildName.Get() : "";
        // The next officer starts from zero, however long the last one stood. With nobody there
        // the old time stays, and clients ignore it because the holder is empty.
        if (_claimer) _timer = NetworkTime::Time();
    } else if (_timer + GameConstants::TimeInSecondsToClaimCastle < NetworkTime::Time()) {
        CastleController::Instance()->FinishCastleFight(_claimer.Get());
    }
}

void CastleDoorWarp::OnTriggerEnter(Collider& other) {
    auto* player = other.Get<Player>();
    if (player && (_place.isOut || player->Guild()._isCastleOwner)) player->ServerInnerWarp(_place.Arrival());
}
