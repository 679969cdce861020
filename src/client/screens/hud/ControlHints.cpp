/*
 * Looks at the player's skills, flasks and surroundings and gives a hint for each control that has
 * become useful. ExplainControls asks the three helpers in turn, and each returns silently while
 * its condition fails. The hint keys are also used by the steps in Step::All, so a key renamed
 * here has to be renamed there.
 */
#include "client/screens/hud/ControlHints.h"

#include "client/screens/Screens.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "player/Player.h"
#include "player/PlayerGathering.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GamePlayerPrefs.h"
#include "view/Hints.h"

namespace {
using Shortcuts = GamePlayerPrefs::Shortcuts;

void ExplainSkill(const Player& player, bool mobile) {
    // The hint names the key of UseSkill1, so it looks at slot 0 alone.
    const EquipedGameSkill* first = player.Get<PlayerSkills>()->_equipedSkills.Find(0);
    const ScriptableSkill* skill = first ? ScriptableSkill::Find(first->skillType) : nullptr;
    if (!skill) return;
    HintOnce("KnowsSkill",
        mobile
            ? fmt::format("In a fight, tap {} beside the sword", skill->Name)
            : fmt::format("In a fight, press {} for {}", Shortcuts::KeyOf(ShortcutActionType::UseSkill1), skill->Name));
}

void ExplainFlasks(const Player& player, const UsableItemsUIManager& flasks, bool mobile) {
    // One enabled flask is enough to show that the player knows how to fill them.
    for (int i = 0; i < flasks.buttons.rowCount(); ++i)
        if (flasks.buttons.At(i).enabled) return;
    // Need begins below 70% health or below half mana: 49 of 100 mana counts (98 < 100), 50 does
    // not.
    const bool needs = player.HpPercent() < 0.7f || 2 * player.CurrentMana() < player.MaxMana();
    if (!needs || !flasks.hasSupplies) return;
    HintOnce("KnowsFood", fmt::format("Food brings back health and mana: {} and choose some",
                              mobile ? "tap a flask beside the sword" : "click a flask beside your skills"));
}

void ExplainGathering(const Player& player, bool mobile) {
    if (player.Get<PlayerGathering>()->ClientSpots(GameConstants::InteractionRange).empty()) return;
    HintOnce("KnowsGathering",
        mobile ? "To gather here, tap the sign above the sword"
               : fmt::format("To gather here, press {}", Shortcuts::KeyOf(ShortcutActionType::Interaction)));
}
}

void ExplainControls(const Player& player, const Screens& all) {
    if (player.IsDead()) return;
    ExplainSkill(player, all.IsMobile());
    ExplainFlasks(player, all.Get<UsableItemsUIManager>(), all.IsMobile());
    ExplainGathering(player, all.IsMobile());
}
