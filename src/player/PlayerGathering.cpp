#include "player/PlayerGathering.h"
#include "engine/net/NetworkClient.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "view/WalkInput.h"
#include "world/gathering/ResourceSpot.h"

// The server counts a stroke every few seconds. Whoever stood still in between would seem to do nothing.
static constexpr double SwingSeconds = 1.1;

void PlayerGathering::Awake() { _player = Get<Player>(); }

void PlayerGathering::ClientGathering(ProfessionType professionType) {
    const auto near = ClientSpots(1000);
    const auto nearest = std::ranges::find(near, professionType, &ResourceSpot::ProfessionType);
    if (nearest == near.end()) return;
    _player->ClientRemoveSelectedTarget();  // or an attack that waits for its target would still say so
    ClientGathering(**nearest);
}

std::vector<ResourceSpot*> PlayerGathering::ClientSpots(float range) const {
    std::vector<ResourceSpot*> spots;
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned())
        if (object->Owner().tag == GameConstants::Tag::ResourceSpot && GameUtils::IsInRange(*this, *object, range))
            spots.push_back(object->Get<ResourceSpot>());
    std::ranges::sort(
        spots, {}, [this](const ResourceSpot* each) { return SquareDistance(each->Position(), Position()); });
    return spots;
}

// If something that the spot can give does not fit into the inventory, it makes one stroke only. Otherwise the notice
// about that would come back with each stroke, for as long as the player is away.
static bool HasRoom(const Player& player, const ResourceSpot& spot) {
    return std::ranges::all_of(spot.Kind()._gatheringResult,
        [&](const RawMaterialItem* each) { return player.CanAddItemToInventory(GameItem::CreateNew(*each), 1); });
}

// Asks for one stroke. Who asked again before the server's answer is here would strike twice.
bool PlayerGathering::Strike(ResourceSpot& spot) {
    const double now = NetworkTime::Time(), trip = std::max(0, NetworkClient::Of(GetWorld()).Latency()) / 1000.0;
    _before = _player->_nextGatherTime;
    _patience = _before < now ? now + trip + 1 : 0;  // 0: he still rests, and nothing is asked
    _nextSwing = now + SwingSeconds;
    return spot.ClientGather(*_player) && HasRoom(*_player, spot);
}

void PlayerGathering::ClientGathering(ResourceSpot& spot) {
    const bool goesOn = Strike(spot);
    _resourceSpot = goesOn ? &spot : nullptr;
    WantUpdates(goesOn);
}

void PlayerGathering::ClientStop() {
    _resourceSpot = nullptr;
    WantUpdates(false);
    std::string all;
    for (const auto& [item, amount] : std::exchange(_got, {}))
        all += fmt::format("{}{} {}", all.empty() ? "" : ", ", amount, ScriptableItem::GetItem(item).Name());
    if (!all.empty()) GameMessageUIController::ShowMessage("You gathered " + all, 3);
}

void PlayerGathering::ClientGot(int item) {
    if (_resourceSpot) ++_got[item];
}

void PlayerGathering::Update(float) {
    ResourceSpot* spot = _resourceSpot.Get();
    if (!spot || _player->IsDead() || GetWorld().Of<WalkInput>().Direction() != Vector2{}) return ClientStop();
    const double now = NetworkTime::Time(), next = _player->_nextGatherTime,
                 ready = next == _before ? std::max(next, _patience) : next;
    if (ready < now) {
        if (!GameUtils::IsInInteractionRange(*_player, *spot) || !Strike(*spot)) ClientStop();
    } else if (now >= _nextSwing && ready > now + SwingSeconds / 2 &&
               spot->ProfessionType() != ProfessionType::Fishing) {
        _nextSwing = now + SwingSeconds;
        spot->ClientShowStroke(*_player);
    }
}
