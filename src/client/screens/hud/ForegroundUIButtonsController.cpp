#include "client/screens/hud/ForegroundUIButtonsController.h"

#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "view/GamePlayerPrefs.h"
#include "view/StartupManager.h"

void ForegroundUIButtonsController::Draw() {
    Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    touch = StartupManager::IsMobile();
    const double left = std::max(0.0, player->_nextAttackTime - NetworkTime::Time()), whole = player->CalculateAttackCooldown();
    wait = whole > 0 ? std::min(1.0, left / whole) : 0;
    waitText = left > 0 ? QString::number(left, 'f', 1) : QString();
    lootNear = !player->IsDead() && !player->ClientLootNear(GameConstants::InteractionRange).empty();
    mayMurder = player->CanPlayerKillAction(player->Target());
}

void ForegroundUIButtonsController::AttackAction() {
    if (Player* player = ClientLocalPlayer::Get()) player->ClientAttack();
}
void ForegroundUIButtonsController::PickUpAction() {
    if (Player* player = ClientLocalPlayer::Get()) player->PickUp();
}
void ForegroundUIButtonsController::MurderAction() {
    Player* player = ClientLocalPlayer::Get();
    if (player && player->CanPlayerKillAction(player->Target())) player->CmdPlayerKillAction(player->Target()->ObjectId());
}

void ForegroundUIButtonsController::Press(int code) {
    using enum ShortcutActionType;
    const auto is = [code](ShortcutActionType action) { return GamePlayerPrefs::Shortcuts::GetShortcut(action) == code; };
    Player* player = ClientLocalPlayer::Get();
    if (player && is(RemoveSelectTarget)) player->ClientRemoveSelectedTarget();
    if (is(PickUp)) PickUpAction();
    if (is(Attack)) AttackAction();
    if (is(Murder)) MurderAction();
}
