#include "client/screens/hud/BarsController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/hud/UICommandPanel.h"
#include "growth/PlayerExperience.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GameMessageUIController.h"
#include "view/Hints.h"
#include "view/SkinSpritesProvider.h"

constexpr int WorthAWalk = 40;  // coins: finds worth less are no reason to go to town

// Looks ten times a second: the greatest health and mana depend on equipment and skills, whose changes raise no event.
void BarsController::Update(float seconds) {
    if ((_wait -= seconds) > 0) return;
    _wait = 0.1f;
    Changed();
}

void BarsController::OpenStats() { All().Get<MenuWindowUIController>().Open(All().Get<StatsPanelUIController>()); }
QString BarsController::StatsKey() const { return All().Get<UICommandPanel>().KeyOf("Stats"); }

void BarsController::Draw(const Player& player) {
    portrait = Text(SkinSpritesProvider::GetHead(player.Skin()));
    level = player.CurrentLevel();
    health = player.Hp();
    mostHealth = player.MaxHp();
    mana = player.CurrentMana();
    mostMana = player.MaxMana();
    preservation = player.PP();
    mostPreservation = player.MaxPP();
    experience = std::round(static_cast<double>(player.Experience().Percent()) * 10000) / 100;
    if (level < 10) Advise(player);
    if (level >= GameConstants::PlayerMaxLevel)
        HintOnce("KnowsRebirth", "You have reached the highest level. You can be reborn: open the menu, then Stats");
    LookAtEquipment(player.Equipment());
}

// A newcomer's first steps. Each hint comes only when the player can follow it, so that nobody walks to town in vain.
void BarsController::Advise(const Player& player) {
    if (level == 1 && player.InSafeSonze())
        HintOnce("KnowsMeadow", "Follow the sign to Millers' Meadow: its mushrooms are easy prey");
    if (const int points = player._statsPoints; points > 0)
        HintOnce("KnowsPoints", fmt::format("You have {} points to spend: open the menu, then Stats", points));
    int64_t goods = 0;
    for (const GameItem& item : player.InventoryItems()) goods += item.IsSellable() ? item.SellPrice() : 0;
    if (goods >= WorthAWalk)
        HintOnce("KnowsSmith", "Sell what you find to Brannoch, on the square in Loren: skills cost coins");
    if (!player.Get<PlayerSkills>()->_skills.empty()) {
        if (player._availableContractPoints > 0 && player._contracts.empty())
            HintOnce("KnowsContracts", "Ysolt, on the square, has contracts: pay for monsters that you hunt anyway");
    } else if (std::ranges::any_of(ScriptableSkill::All(), [&](const ScriptableSkill* each) {
                   return each->ClassType == player.ClassTypeValue() && each->GetLevelRequirement(1) <= level &&
                          each->GetLearnOrUpgradeCost(1) <= player.Coins() + goods;
               })) {
        HintOnce("KnowsTrainer",
            goods > 0 ? "What you carry pays for your first skill: sell it to Brannoch, then learn from Corvin, both "
                        "on the square in Loren"
                      : "You can pay for your first skill: Corvin teaches it on the square in Loren");
    }
}

// Says it when equipment wears out or arrows are gone, because the small marks are not seen in a fight.
void BarsController::LookAtEquipment(const PlayerEquipment& equipment) {
    using Line = GameMessageUIController;
    GameItem worst;
    for (const auto& [slot, item] : equipment.Slots())
        if (slot != EquipmentSlotType::Pet && item.DurabilityPercent() < worst.DurabilityPercent()) worst = item;
    const float left = worst.DurabilityPercent();
    const int before = std::exchange(worn, left <= 0 ? 2 : left <= 0.2f ? 1 : 0);
    if (worn == 2 && before < 2)
        Line::ShowRedMessage(worst.FullName() + " is broken and of little use. The smiths in town repair it!");
    if (worn == 1 && before < 1)
        Line::ShowMessage(
            worst.FullName() +
            (worst.IsAmmunition() ? " are running out." : " is nearly worn out. The smiths in town repair it."));
    const GameItem& weapon = equipment.Weapon();
    const bool armed =
        !weapon.IsEmpty() && (weapon.RequiredAmunition() == AmmunitionType::None || equipment.IsAmmunitionActive());
    if (std::exchange(_armed, armed) && !armed)
        Line::ShowRedMessage(weapon.IsEmpty() ? "You no longer hold a weapon!"
                                              : "Your quiver is empty: without arrows you do less damage!");
}
