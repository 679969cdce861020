#include "world/maps/MapAreas.h"
#include "foundation/Texts.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/maps/Maps.h"

void WarpArea::OnTriggerEnter(Collider& other) {
    auto* visitor = other.Get<MapVisitor>();
    if (!visitor) return;
    const bool admitted = visitor->CurrentLevel() >= _minLevelRequired;
    if (GetWorld().IsServer()) {
        if (admitted) ServerPass(*visitor);
    } else if (visitor->IsLocalPlayer()) {
        if (admitted) UIController::LoadingScreen(true);
        else GameMessageUIController::ShowRedMessage(Fill("Require level {0}", _minLevelRequired));
    }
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
