/*
 * Copies the character's values into the properties of the bars at short intervals and warns about
 * what changed since the last drawing. Draw compares the new values with the stored ones before
 * overwriting them, so the stored values double as memory. LookAtEquipment does the same with worn
 * and _armed, which keeps a warning from being repeated at every drawing. SetupPlayer resets that
 * memory for a new character.
 */
#include "client/screens/hud/BarsController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/hud/ControlHints.h"
#include "client/screens/hud/UICommandPanel.h"
#include "growth/PlayerExperience.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/GameMessageUIController.h"
#include "view/Hints.h"
#include "view/SkinSpritesProvider.h"

static constexpr int NewcomersLevel = 15;  // until then the controls are explained

// What the last character wore and suffered is no news about this one.
void BarsController::SetupPlayer(Player& player) {
    // With health at 0 the first drawing cannot see a loss, and with _armed false it cannot report
    // a lost weapon. Equipment that is already worn is still announced, because worn rises from 0.
    health = worn = 0;
    _armed = false;
    BaseUIController::SetupPlayer(player);
}

// Looks ten times a second: the greatest health and mana depend on equipment and skills, whose changes raise no event.
void BarsController::Update(float seconds) {
    if ((_wait -= seconds) > 0) return;
    // Set anew and not added to, so a long frame is followed by one drawing and not by several to
    // catch up.
    _wait = 0.1f;
    Changed();
}

void BarsController::OpenStats() { All().Get<MenuWindowUIController>().Open(All().Get<StatsPanelUIController>()); }
QString BarsController::StatsKey() const { return All().Get<UICommandPanel>().KeyOf("Stats"); }

void BarsController::Draw(const Player& player) {
    portrait = Text(SkinSpritesProvider::GetHead(player.Skin()));
    level = player.CurrentLevel();
    isPvpOn = player.PvpStatus() != PvpStatus::Off || (player.InPvpZone() && !player.InSafeSonze());
    // Windows cover the bars, and monsters go on meanwhile. A new maximum is no blow.
    if (player.Hp() > 0 && player.Hp() < health && player.MaxHp() == mostHealth && All().IsBlocked())
        GameMessageUIController::ShowRedMessage(
            fmt::format("You are being hit! Health: {} / {}", player.Hp(), player.MaxHp()));
    // Stored only after the comparison above, which needs the health and maximum of the previous
    // drawing.
    health = player.Hp();
    mostHealth = player.MaxHp();
    mana = player.CurrentMana();
    mostMana = player.MaxMana();
    preservation = player.PP();
    mostPreservation = player.MaxPP();
    // Rounds to two decimals: a share of 0.12344 becomes 1234.4, then 1234, then 12.34 percent.
    experience = std::round(static_cast<double>(player.Experience().Percent()) * 10000) / 100;
    if (level >= GameConstants::PlayerMaxLevel)
        HintOnce("KnowsRebirth", "You have reached the highest level. You can be reborn: open the menu, then Stats");
    if (level < NewcomersLevel) ExplainControls(player, All());
    LookAtEquipment(player);
}

void BarsController::Explain(const QString& text) { GameMessageUIController::ShowMessage(text.toStdString()); }

void BarsController::TellWear() {
    using Line = GameMessageUIController;
    // Broken equipment is told in red, mere wear in the usual colour.
    worn == 2 ? Line::ShowRedMessage(wear) : Line::ShowMessage(wear);
}

// Looks in the bag for ammunition of the same type that this character can equip, since other
// arrows would be no help.
static bool HasMoreOf(const Player& player, const GameItem& quiver) {
    return std::ranges::any_of(player.InventoryItems(), [&](const GameItem& each) {
        return each.IsAmmunition() && each.AmmunitionType() == quiver.AmmunitionType() && each.CanBeEquiped(player);
    });
}

// Says it when equipment wears out or arrows are gone, because the small marks are not seen in a fight.
void BarsController::LookAtEquipment(const Player& player) {
    const PlayerEquipment& equipment = player.Equipment();
    using Line = GameMessageUIController;
    GameItem worst;
    // Pets are left out. Only a strictly lower durability replaces the item found so far, so among
    // equals the first slot is named.
    for (const auto& [slot, item] : equipment.Slots())
        if (slot != EquipmentSlotType::Pet && item.DurabilityPercent() < worst.DurabilityPercent()) worst = item;
    const float left = worst.DurabilityPercent();
    // Stores the new stage and keeps the old one for the comparison below: 0.5 gives 0, 0.2 or
    // 0.15 gives 1, and 0 gives 2.
    const int before = std::exchange(worn, left <= 0 ? 2 : left <= 0.2f ? 1 : 0);
    const std::string_view how =
        worn == 0                  ? ""
        : worn == 2                ? "is broken and of little use. The smiths in town repair it!"
        : !worst.IsAmmunition()    ? "is nearly worn out. The smiths in town repair it."
        : HasMoreOf(player, worst) ? "are running out. There are more in your bag: equip them."
                                   : "are running out. The smiths in town fill them up, under Repair.";
    wear = worn ? fmt::format("{} {}", worst.FullName(), how) : "";
    // Speaks only when the stage rises, as from 1 to 2. A repair is silent, and wear after it is
    // told again. A second item reaching the same stage is not announced, though wear may then
    // name it.
    if (worn > before) TellWear();
    const GameItem& weapon = equipment.Weapon();
    // A weapon that needs ammunition counts as armed only while ammunition is active.
    const bool armed =
        !weapon.IsEmpty() && (weapon.RequiredAmunition() == AmmunitionType::None || equipment.IsAmmunitionActive());
    // Fires once, on the change from armed to unarmed; staying unarmed says nothing more.
    if (std::exchange(_armed, armed) && !armed)
        Line::ShowRedMessage(weapon.IsEmpty() ? "You no longer hold a weapon!"
                                              : "Your quiver is empty: without arrows you do less damage!");
}
