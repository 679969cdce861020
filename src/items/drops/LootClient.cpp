#include "items/drops/Loot.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/Figure.h"

void Loot::OnStartClient() {
    _figure->Look().id = ObjectId();
    // When a player enters the world, bags can arrive before his own character.
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    if (!local.player) local.OnChange.Listen(this, [this](Player*) { ClientShow(); });
    ClientShow();
    // A bag that has lain there already is too far away to be heard when it comes into sight.
    AudioController::PlaySoundAt(GetDropRarity() >= RarityType::Epic ? "treasure" : "bag", Position(), true);
}

// Coins lie open, with their number above them. Everything else lies in a bag with the colour of its rarest item. A bag
// from which this player may not take is pale.
void Loot::ClientShow() {
    if (!IsClientStarted()) return;
    const RarityType rarity = GetDropRarity();
    Being& being = _figure->Look();
    being.look = _drop.empty() ? ""
                 : IsCoinsOnlyItem()
                     ? "icons/goods:Coins"
                     : "marks:Loot" + std::string(rarity >= RarityType::Epic ? "Legendary" : NameOf(rarity));
    being.name = IsCoinsOnlyItem() ? std::to_string(_drop.begin()->second.amountOrDurability) : "";
    const Player* player = ClientLocalPlayer::Get();
    being.visible = player && CanPickup(player->ObjectId()) ? 1.0f : 0.5f;
}
