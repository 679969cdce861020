/*
 * Shows the player's target with a word of advice, and carries out the two actions on it. Draw
 * reads the target's state and chooses the note, which depends on the monster and on what the
 * player has already learnt according to the hints. The actions do not rely on what was drawn but
 * ask for the target again, since it may have changed in the meantime.
 */
#include "client/screens/hud/TargetBar.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/character/UITargetInformationPanel.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "fight/Reach.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/GamePlayerPrefs.h"
#include "view/Hints.h"

void TargetBar::Draw() {
    Player* player = ClientLocalPlayer::Get();
    const GameEntity* target = player ? player->Target() : nullptr;
    // An empty name stands for no living target. The return below then leaves the other fields as
    // they were for the last one.
    name.clear();
    if (!target || target->IsDead()) return;
    if (const auto* monster = dynamic_cast<const Monster*>(target)) name = Text(monster->Name());
    else if (const auto* other = dynamic_cast<const Player*>(target)) name = Text(other->Nickname());
    else name = Text(target->Get<Figure>()->Look().name);
    // The button below the name opens a window that closes when one is farther away than this.
    isPlayer = dynamic_cast<const Player*>(target) && target != player && GameUtils::IsInShareXpRange(*player, *target);
    level = target->CurrentLevel();
    health = static_cast<double>(target->HpPercent());
    attacked = player->IsAttackingTarget();
    note.clear();
    const auto* monster = dynamic_cast<const Monster*>(target);
    tooStrong = monster && monster->IsTooStrongFor(*player);
    rank = monster && monster->Kind().IsBoss() ? "marks:Boss" : "";
    // The first case that holds wins: a dummy keeps its note even under attack, and a boss that is
    // also too strong is called a boss. During an attack the other warnings are silent.
    if (monster)
        note = monster->IsDummy() ? "For practice: it never falls"
               : attacked         ? ""
               : !rank.isEmpty()  ? "Boss: come as a group"
               : tooStrong        ? "Too strong for you alone"
                                  : "";
    mayMurder = player->CanPlayerKillAction(player->Target());
    if (isPlayer) HintOnce("KnowsPlayers", "The button below the name invites to a party and to a guild");
    const bool isPrey = monster && !attacked && !tooStrong;
    if (!All().IsMobile()) murderKey = Text(GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::Murder));
    // Without a key the hint speaks only of tapping or clicking; with the key F it becomes "Click
    // again or press F".
    const std::string key = All().IsMobile() ? "" : GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::Attack);
    const std::string how = All().IsMobile() ? "Tap again"
                            : key.empty()    ? "Click again"
                                             : fmt::format("Click again or press {}", key);
    const bool inReach = player->IsTargetInAttackRange(target);
    if (isPrey && inReach) HintOnce("KnowsAttack", how + " to attack");
    // The hint may be missed; this stands there until the first blow.
    if (attacked && inReach && !IsHinted("HasAttacked")) Know("HasAttacked");
    // Replaces the note chosen above, also that of a dummy, for players who have never struck a
    // blow. Bosses and monsters that are too strong are left out, so their warnings stay.
    if (monster && !tooStrong && rank.isEmpty() && !IsHinted("HasAttacked"))
        note = inReach ? Text(how) : "Go closer to attack";
}

void TargetBar::ShowInformation() {
    // For a monster the cast gives null, and no window opens.
    if (Player* target = Own() ? dynamic_cast<Player*>(Own()->Target()) : nullptr)
        All().Get<UITargetInformationPanel>().Show(*target);
}

void TargetBar::MurderAction() {
    Player* player = ClientLocalPlayer::Get();
    // A key can call this at any moment, whether or not the button is shown, so the permission is
    // tested here as well.
    if (!player || !player->CanPlayerKillAction(player->Target())) return;
    // The call makes a murderer of the player, also where no blow follows.
    const float range = player->Equipment().GetWeaponAttackRange();
    // An empty reason means that the target is in reach. Only then is the command sent; otherwise
    // the player is told why not, if RefuseReach gives a text.
    if (WhyOutOfReach(*player, *player->Target(), range).empty())
        return player->CmdPlayerKillAction(player->Target()->ObjectId());
    const std::string why = RefuseReach(*player, *player->Target(), range);
    if (!why.empty()) GameMessageUIController::ShowMessage(why, 2);
}
