#include "client/screens/hud/BarsController.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerExperience.h"
#include "view/SkinSpritesProvider.h"

// Ten times a second: maxima follow from all that is worn and learnt, which tells nobody when it changes.
void BarsController::Update(float seconds) {
    if ((_wait -= seconds) > 0) return;
    _wait = 0.1f;
    Changed();
}

void BarsController::Draw(const Player& player) {
    portrait = Text(SkinSpritesProvider::GetHead(player.Skin()));
    level = player.CurrentLevel();
    health = player.Hp(), mostHealth = player.MaxHp();
    mana = player.CurrentMana(), mostMana = player.MaxMana();
    preservation = player.PP(), mostPreservation = player.MaxPP();
    experience = std::round(static_cast<double>(player.Experience().Percent()) * 10000) / 100;
    worn = 0;
    for (const auto& [slot, item] : player.Equipment().Slots())
        if (slot != EquipmentSlotType::Pet) worn = std::max(worn, item.DurabilityPercent() <= 0 ? 2 : item.DurabilityPercent() <= 0.2f ? 1 : 0);
}
