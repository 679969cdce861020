#include "items/drops/Loot.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/Figure.h"

void Loot::OnStartClient() {
    _figure->Look().id = ObjectId();
    // Who comes into the world may see the bag before its own character.
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    if (!local.player) local.OnChange.Listen(this, [this](Player*) { ClientShow(); });
    ClientShow();
    // Those that lay there are out of earshot.
    AudioController::PlaySoundAt(GetDropRarity() >= RarityType::Epic ? "treasure" : "bag", Position(), true);
}

// Coins lie open with their number; anything else is in a bag of the colour of its best piece. Another's is pale.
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
