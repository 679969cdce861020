#include "player/Player.h"
#include "player/PlayerClassData.h"
#include "view/UIController.h"
#include "view/Figure.h"

using namespace GameConstants;

void Player::OnStartClient() {
    _figure->Look().name = Nickname();
    Skin_OnChange();
    if (!IsOwner()) return;
    SetupClassData();
    _figure->SetOwn();
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    local.player = this;
    local.OnChange(this);
}

void Player::OnStopClient() {
    if (!IsLocalPlayer()) return;
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    local.player = nullptr;
    local.OnChange(nullptr);
}

void Player::Skin_OnChange() { _figure->Look().look = "people/" + SnakeCase(NameOf(Skin())); }

void Player::ClientStateOnChange(const std::string&, const std::string& now) {
    _figure->Look().visible = now == EntityStates::Player::Teleporting ? 0.0f : 1.0f;
}

void Player::Map_OnChange(::MapType, ::MapType next) {
    if (GetWorld().IsClient() && IsOwner()) UIController::ShowMapNameText(next);
}
