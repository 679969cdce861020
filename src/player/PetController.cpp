/*
 * Lets a pet trail its owner on the client. Setup makes or drops the figure as the worn item
 * changes, and wants ticks only while there is a pet, so Tick uses the figure without a check.
 */
#include "player/PetController.h"
#include "engine/net/NetworkTime.h"
#include "items/drops/Loot.h"
#include "player/Player.h"
#include "view/Figure.h"

void PetController::Setup(const GamePresentItem& item) {
    const PetItem* pet = item.PetItem();
    WantTicks(pet != nullptr);
    if (!pet) return _being.reset();
    _fetches = pet->Type() == PetType::Skeleton;
    if (!_being) {
        _being = GetWorld().Of<WorldView>().Add({});
        _being->tapped = false;
        _being->track.Jump(_place = Position() - Vector2{0.75f, 0});
    }
    _being->look = "pets/" + pet->AssetName();
}

void PetController::Tick(float seconds) {
    Player& player = *Get<Player>();
    const Vector2 way = Position() - _place;
    const float far = way.Length();
    // From 10 units away it jumps to the owner, from 4 it keeps the owner's speed, and nearer than
    // 1 it stands still. Taking the smaller of distance and step prevents overshooting: 2 units
    // away, 0.1 s at 3.2 moves it 0.32.
    if (far >= 10) _place = Position();
    else if (far >= 1) _place += way * (std::min(far, seconds * (far >= 4 ? player.GetMovementSpeed() : 3.2f)) / far);
    _being->track.Hear(NetworkTime::Time() / TickLength, _place);
    const Being& owner = Get<Figure>()->Look();
    _being->visible = owner.fallen ? 0 : owner.visible;
    _sincePick += seconds;
    if (_sincePick < 1 || !_fetches || !player.IsLocalPlayer()) return;
    // Reset before the search, so a vain one also waits a second.
    _sincePick = 0;
    PickCoins(player);
}

void PetController::PickCoins(Player& player) {
    if (player.IsDead()) return;
    const auto near = player.ClientLootNear(Loot::PetRange);
    const auto found = std::ranges::find_if(near, &Loot::ContainsCoins);
    if (found != near.end()) (*found)->CmdPickupCoinsOnly(player.ObjectId());
}
