#include "player/PetController.h"
#include "engine/net/NetworkTime.h"
#include "items/drops/Loot.h"
#include "player/Player.h"
#include "view/Figure.h"

void PetController::Setup(const GamePresentItem& item) {
    const PetItem* pet = item.PetItem();
    WantTicks(pet != nullptr);
    if (!pet) return being_.reset();
    fetches_ = pet->Type() == PetType::Skeleton;
    if (!being_) {
        being_ = GetWorld().Of<WorldView>().Add({});
        being_->tapped = false;
        being_->track.Jump(place_ = Position() - Vector2{0.75f, 0});
    }
    being_->look = "pets/" + pet->AssetName();
}

void PetController::Tick(float seconds) {
    Player& player = *Get<Player>();
    const Vector2 way = Position() - place_;
    const float far = way.Length();
    if (far >= 10) place_ = Position();
    else if (far >= 1) place_ += way * (std::min(far, seconds * (far >= 4 ? player.GetMovementSpeed() : 3.2f)) / far);
    being_->track.Hear(NetworkTime::Time() / TickLength, place_);
    being_->visible = Get<Figure>()->Look().visible;
    sincePick_ += seconds;
    if (sincePick_ < 1 || !fetches_ || !player.IsLocalPlayer()) return;
    sincePick_ = 0;
    PickCoins(player);
}

void PetController::PickCoins(Player& player) {
    if (player.IsDead()) return;
    const auto near = player.ClientLootNear(Loot::PetRange);
    const auto found = std::ranges::find_if(near, &Loot::ContainsCoins);
    if (found != near.end()) (*found)->CmdPickupCoinsOnly(player.ObjectId());
}
