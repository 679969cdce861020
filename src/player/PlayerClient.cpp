#include "engine/net/NetworkClient.h"
#include "player/Player.h"
#include "player/PlayerClassData.h"
#include "player/PlayerEquipment.h"
#include "view/UIController.h"
#include "view/WorldView.h"

using namespace GameConstants;

void Player::OnStartClient() {
    GameEntity::OnStartClient();
    _being->name = Nickname();
    Skin_OnChange();
    if (!IsOwner()) return;
    SetupClassData();
    _tickStart = _tickEnd = Position();
    GetWorld().Of<WorldView>().own = _being;
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    local.player = this;
    local.OnChange(this);
}

void Player::OnStopClient() {
    if (IsLocalPlayer()) {
        GetWorld().Of<WorldView>().own.reset();
        auto& local = GetWorld().Of<ClientLocalPlayer>();
        local.player = nullptr;
        local.OnChange(nullptr);
    }
    GameEntity::OnStopClient();
}

void Player::Skin_OnChange() {
    if (_being) _being->look = "people/" + SnakeCase(NameOf(Skin()));
}

// The own figure walks in the server's ticks and is drawn on its way to the end of the current one.
void Player::UpdateClient(float seconds) {
    GameEntity::UpdateClient(seconds);
    if (!IsOwner()) return;
    const float part = NetworkClient::Of(GetWorld()).PartOfTick();
    _being->place = _tickStart + (_tickEnd - _tickStart) * part;
}

void Player::ClientSetMoving(Vector2, bool) {
    _tickStart = _tickEnd;
    _tickEnd = Position();
    if (Distance(_tickStart, _tickEnd) > 2) _tickStart = _tickEnd;     // a warp is no walk
}

void Player::ClientStateOnChange(const std::string&, const std::string& now) {
    if (_being) _being->visible = now == EntityStates::Player::Teleporting ? 0.0f : 1.0f;
}

void Player::Map_OnChange(::MapType, ::MapType next) {
    if (GetWorld().IsClient() && IsOwner()) UIController::ShowMapNameText(next);
}
