#include "player/Player.h"
#include "player/PlayerClassData.h"
#include "player/PlayerEquipment.h"
#include "view/UIController.h"
#include "view/CharacterLooks.h"
#include "view/Figure.h"
#include "view/SkinSpritesProvider.h"

using namespace GameConstants;

void Player::OnStartClient() {
    _figure->Look().name = Nickname();
    Skin_OnChange();
    if (!IsOwner()) return;
    SetupClassData();
    EquipmentChanged();                                 // its items came before its class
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

void Player::Skin_OnChange() { _figure->Look().look = SkinSpritesProvider::GetSkinSpriteModel(Skin()); }

void Player::ClientStateOnChange(const std::string&, const std::string& now) {
    _figure->Look().visible = now == EntityStates::Player::Teleporting ? 0.0f : 1.0f;
}

void Player::Map_OnChange(::MapType, ::MapType next) {
    if (GetWorld().IsClient() && IsOwner()) UIController::ShowMapNameText(next);
}

// What everybody sees of the worn items: sheets that go over the body, named after the items.
void PlayerEquipment::Look_OnChange() {
    if (!GetWorld().IsClient()) return;
    std::vector<::Layer> layers;
    const auto add = [&](const GamePresentItem& item, std::string_view folder, bool behind) {
        if (const ScriptableItem* definition = item.Data()) layers.push_back({fmt::format("{}/{}", folder, definition->AssetName()), behind});
    };
    add(_wings, "wings", true);
    add(_offhand, "held", false);
    add(_weapon, "held", false);
    Being& being = Get<Figure>()->Look();
    being.layers = std::move(layers);
    being.bow = static_cast<const GamePresentItem&>(_weapon).IsBow();
}
