#include "player/PlayerGathering.h"
#include "engine/net/NetworkClient.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "world/gathering/ResourceSpot.h"

void PlayerGathering::Awake() { _player = Get<Player>(); }

void PlayerGathering::ClientGathering(ProfessionType professionType) {
    const auto near = ClientSpots(1000);
    const auto nearest = std::ranges::find(near, professionType, &ResourceSpot::ProfessionType);
    if (nearest != near.end()) ClientGathering(**nearest);
}

std::vector<ResourceSpot*> PlayerGathering::ClientSpots(float range) const {
    std::vector<ResourceSpot*> spots;
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned())
        if (object->Owner().tag == GameConstants::Tag::ResourceSpot && GameUtils::IsInRange(*this, *object, range))
            spots.push_back(object->Get<ResourceSpot>());
    std::erase_if(spots, [](const ResourceSpot* each) { return !each->CanBeGathered(); });
    std::ranges::sort(
        spots, {}, [this](const ResourceSpot* each) { return SquareDistance(each->Position(), Position()); });
    return spots;
}

void PlayerGathering::ClientGathering(ResourceSpot& spot) {
    const bool worth = spot.ClientGather(*_player);
    _resourceSpot = worth ? &spot : nullptr;
    WantUpdates(worth);
}

void PlayerGathering::Update(float) {
    ResourceSpot* spot = _resourceSpot.Get();
    const double now = NetworkTime::Time();
    if (spot && (_clientLastGather >= now || _player->_nextGatherTime >= now)) return;
    _clientLastGather = now + 0.2;
    if (spot && GameUtils::IsInInteractionRange(*_player, *spot) && spot->ClientGather(*_player)) return;
    _resourceSpot = nullptr;
    WantUpdates(false);
}
