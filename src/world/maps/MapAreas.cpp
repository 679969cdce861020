#include "world/maps/MapAreas.h"
#include "foundation/Texts.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/maps/Maps.h"

void WarpArea::OnTriggerEnter(Collider& other) {
    auto* visitor = other.Get<MapVisitor>();
    if (!visitor) return;
    const std::string refusal = Refusal(other);
    if (GetWorld().IsServer()) {
        if (refusal.empty()) ServerPass(*visitor);
    } else if (visitor->IsLocalPlayer()) {
        if (refusal.empty()) UIController::LoadingScreen(true);
        else GameMessageUIController::ShowRedMessage(refusal);
    }
}

std::string WarpArea::Refusal(Collider& visitor) const {
    const bool admitted = visitor.Get<MapVisitor>()->CurrentLevel() >= _minLevelRequired;
    return admitted ? "" : Fill("Required level {0}", _minLevelRequired);
}

std::string WarpController::Refusal(Collider& visitor) const {
    const std::string why = visitor.Get<MapVisitor>()->WhyNotLeave(_from);
    return why.empty() ? WarpArea::Refusal(visitor) : why;
}

// The client predicted a step into the area that the server never saw, so nobody will be moved: the loading screen has
// to go.
void WarpArea::OnTriggerExit(Collider& other) {
    const auto* visitor = other.Get<MapVisitor>();
    if (visitor && !GetWorld().IsServer() && visitor->IsLocalPlayer()) UIController::LoadingScreen(false);
}

void SafeZoneCircle::OnTriggerEnter(Collider& other) {
    auto* visitor = other.Get<MapVisitor>();
    if (!visitor) return;
    if (GetWorld().IsServer()) visitor->ServerEnterSafeZone();
    else if (visitor->IsLocalPlayer()) UIController::ShowMapNameText(_mapType, true, false);
}

void SafeZoneCircle::OnTriggerExit(Collider& other) {
    auto* visitor = other.Get<MapVisitor>();
    if (!visitor) return;
    if (GetWorld().IsServer()) return visitor->ServerExitSafeZone();
    // A player who was taken to another map already reads the name of that map.
    const MapContent* map = GetWorld().Of<Maps>().At(other.Owner().Position());
    if (visitor->IsLocalPlayer() && map && map->map == _mapType) UIController::ShowMapNameText(_mapType, false, false);
}
