#include "client/screens/hud/BarsController.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerExperience.h"
#include "view/GameMessageUIController.h"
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
    LookAtEquipment(player.Equipment());
}

// What it begins to show it also says: neither a dull blade nor empty hands are seen in the middle of a fight.
void BarsController::LookAtEquipment(const PlayerEquipment& equipment) {
    GameItem worst;
    for (const auto& [slot, item] : equipment.Slots())
        if (slot != EquipmentSlotType::Pet && item.DurabilityPercent() < worst.DurabilityPercent()) worst = item;
    const float left = worst.DurabilityPercent();
    const int before = std::exchange(worn, left <= 0 ? 2 : left <= 0.2f ? 1 : 0);
    if (worn == 2 && before < 2) GameMessageUIController::ShowRedMessage(worst.FullName() + " is broken and of little use. The smiths in town repair it!");
    if (worn == 1 && before < 1) GameMessageUIController::ShowMessage(worst.FullName() + " is nearly worn out. The smiths in town repair it.");
    const bool armed = !equipment.Weapon().IsEmpty();
    if (std::exchange(_armed, armed) && !armed) GameMessageUIController::ShowRedMessage("You no longer hold a weapon!");
}
