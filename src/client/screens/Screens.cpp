/*
 * Creates every screen once, in a fixed list, and steers them all from there. Construction runs in
 * three passes: all constructors, then Prepare(), then a listener that tells each screen when the
 * player's character arrives or leaves. Opening and closing goes through Screen::SetOpen(), which
 * calls Opened() to number the screen and keep the stack of modal windows; Back(), clicks and the
 * dimming read that stack. In each frame the open screens get Update() and are then redrawn if
 * something marked them as changed.
 */
#include "client/screens/Screens.h"

#include "client/screens/ConfirmDialog.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/MapBanner.h"
#include "client/screens/NoticeLine.h"
#include "client/screens/UIAdminPanel.h"
#include "client/screens/UIOptionKeyboardShortcutController.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/WalkStick.h"
#include "client/screens/castle/UICastleManagerPanel.h"
#include "client/screens/castle/UIDimensionMapLevelSelectPanel.h"
#include "client/screens/character/ClassTrainerPanel.h"
#include "client/screens/character/ClassUIController.h"
#include "client/screens/character/MenuSkillsUIController.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/ProfessionsUIPage.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/character/UIInspectPanel.h"
#include "client/screens/character/UIRebirthPanel.h"
#include "client/screens/character/UIResetPanel.h"
#include "client/screens/character/UITargetInformationPanel.h"
#include "client/screens/character/UITopRankPanel.h"
#include "client/screens/chat/ChatPanel.h"
#include "client/screens/chat/ForegroundChatUIController.h"
#include "client/screens/chat/PlayerLocalMessage.h"
#include "client/screens/crafting/CraftingJewelPanel.h"
#include "client/screens/crafting/CraftingPanelController.h"
#include "client/screens/crafting/MenuCraftingPanel.h"
#include "client/screens/crafting/RepairItemPanel.h"
#include "client/screens/crafting/SalvageItemPanel.h"
#include "client/screens/crafting/SellItemPanel.h"
#include "client/screens/crafting/UICraftingWingsPanel.h"
#include "client/screens/crafting/UIUpgradeMiscPanel.h"
#include "client/screens/crafting/UpgradeItemPanel.h"
#include "client/screens/guild/UIGuildCreatePanel.h"
#include "client/screens/guild/UIGuildInvitationPanel.h"
#include "client/screens/guild/UIGuildManagerPanel.h"
#include "client/screens/guild/UIGuildPanel.h"
#include "client/screens/hud/BarsController.h"
#include "client/screens/hud/BuffsUIController.h"
#include "client/screens/hud/ContractProgressController.h"
#include "client/screens/hud/DarkDimensionBlock.h"
#include "client/screens/hud/ForegroundPcUIButtonsController.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "client/screens/hud/HudReadouts.h"
#include "client/screens/hud/MenuUIButtons.h"
#include "client/screens/hud/SmallMap.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/hud/UIDeadPanel.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "client/screens/items/LootPanel.h"
#include "client/screens/items/StorageUIController.h"
#include "client/screens/items/UsableItemsListUIController.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "client/screens/lobby/CharacterCreatePanelController.h"
#include "client/screens/lobby/CharacterSelectPanelController.h"
#include "client/screens/lobby/DisconnectPanelController.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/lobby/LoginPanelController.h"
#include "client/screens/lobby/PasswordResetPanel.h"
#include "client/screens/lobby/SelectServerController.h"
#include "client/screens/lobby/SignUpPanelController.h"
#include "client/screens/market/MarketUIController.h"
#include "client/screens/party/PartyInvitationPage.h"
#include "client/screens/party/PartyMembersPanel.h"
#include "client/screens/party/PartyOptionsUIController.h"
#include "client/screens/town/AshlandProtectrorPanel.h"
#include "client/screens/town/TrialsShopUIController.h"
#include "client/screens/town/UIContractManagerPanel.h"
#include "client/screens/town/UIContractsPanel.h"
#include "client/screens/town/UIDonationController.h"
#include "client/screens/town/UIPotionShopController.h"
#include "client/screens/town/UIPremiumController.h"
#include "client/screens/town/UIWarpPanel.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/Services.h"
#include "view/StartupManager.h"
#include "world/maps/Placements.h"

// One line for each screen, sorted by name.
void Screens::AddAll() {
    // The order of these lines has effects beyond looks. Prepare(), SetupPlayer(), Update() and
    // Press() go through the screens in this order, and pieces that open together when the
    // character arrives get rising order numbers, so a later line lies above an earlier one.
    Add<AshlandProtectrorPanel>();
    Add<BarsController>();
    Add<BuffsUIController>();
    Add<CharacterCreatePanelController>();
    Add<CharacterSelectPanelController>();
    Add<ChatPanel>();
    Add<ClassTrainerPanel>();
    Add<ClassUIController>();
    Add<ConfirmDialog>();
    Add<ContractProgressController>();
    Add<CraftingJewelPanel>();
    Add<CraftingPanelController>();
    Add<DarkDimensionBlock>();
    Add<DisconnectPanelController>();
    Add<DropItemConfirmController>();
    Add<ForegroundChatUIController>();
    Add<ForegroundPcUIButtonsController>();
    Add<ForegroundUIButtonsController>();
    Add<HudReadouts>();
    Add<InventoryUIController>();
    Add<ItemInformationWindowUIController>();
    Add<LoadingOverlay>();
    Add<LobbyController>();
    Add<LoginPanelController>();
    Add<LootPanel>();
    Add<MapBanner>();
    Add<MarketUIController>();
    Add<MenuCraftingPanel>();
    Add<MenuSkillsUIController>();
    Add<MenuUIButtons>();
    Add<MenuWindowUIController>();
    Add<NoticeLine>();
    Add<PartyInvitationPage>();
    Add<PartyMembersPanel>();
    Add<PartyOptionsUIController>();
    Add<PasswordResetPanel>();
    Add<PlayerLocalMessage>();
    Add<ProfessionsUIPage>();
    Add<RepairItemPanel>();
    Add<SalvageItemPanel>();
    Add<SelectServerController>();
    Add<SellItemPanel>();
    Add<SignUpPanelController>();
    Add<SmallMap>();
    Add<StatsPanelUIController>();
    Add<StorageUIController>();
    Add<TargetBar>();
    Add<TrialsShopUIController>();
    Add<UIAdminPanel>();
    Add<UICastleManagerPanel>();
    Add<UICommandPanel>();
    Add<UIContractManagerPanel>();
    Add<UIContractsPanel>();
    Add<UICraftingWingsPanel>();
    Add<UIDeadPanel>();
    Add<UIDimensionMapLevelSelectPanel>();
    Add<UIDonationController>();
    Add<UIGuildCreatePanel>();
    Add<UIGuildInvitationPanel>();
    Add<UIGuildManagerPanel>();
    Add<UIGuildPanel>();
    Add<UIInspectPanel>();
    Add<UIOptionKeyboardShortcutController>();
    Add<UIOptionPanel>();
    Add<UIPotionShopController>();
    Add<UIPremiumController>();
    Add<UIRebirthPanel>();
    Add<UIResetPanel>();
    Add<UITargetInformationPanel>();
    Add<UITopRankPanel>();
    Add<UIUpgradeMiscController>();
    Add<UIUpgradeMiscPanel>();
    Add<UIWarpPanel>();
    Add<UpgradeItemPanel>();
    Add<UsableItemsListUIController>();
    Add<UsableItemsUIManager>();
    Add<WalkStick>();
}

// The list holds pointers, so a screen keeps its address while the list grows. Listeners that
// captured `this` and the pointers in _windows depend on that. A constructor may already use
// GetWorld(), because _world is set before AddAll() runs, but it may not count on finding other
// screens.
template <class T> void Screens::Add() {
    const World::Use use(_world);
    _screens.push_back(std::make_unique<T>(*this));
}

Screens::Screens(World& world) : _world(world) {
    AddAll();
    {
        // A second pass over the finished list: in a constructor, Get() would throw for any screen
        // that is added further down.
        const World::Use use(world);
        for (const auto& screen : _screens) screen->Prepare();
    }
    // A null player means that the character has left. Each screen is called in a Guarded() of its
    // own, not the whole loop in one.
    world.Of<ClientLocalPlayer>().OnChange.Listen(this, [this](Player* player) {
        for (const auto& screen : _screens)
            Guarded("screen", [&] { player ? screen->SetupPlayer(*player) : screen->PlayerGone(); });
    });
}

// The pointers are only lent; _screens goes on owning the objects. Nothing is added after the
// constructor, so the list does not change later.
QList<QObject*> Screens::All() const {
    QList<QObject*> all;
    for (const auto& each : _screens) all.push_back(each.get());
    return all;
}

bool Screens::IsMobile() const { return _world.Of<StartupManager>().isMobile; }
void Screens::PlaySound(const QString& clip) { AudioController::PlaySound(clip.toStdString()); }

void Screens::ShowItem(int hash) {
    // An unknown hash shows nothing, and neither do coins.
    if (const ScriptableItem* item = ScriptableItem::Find(hash); item && item != &ScriptableItem::Coins())
        Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::None, ClientLocalPlayer::Get(), GameItem::CreateNew(*item));
}

void Screens::OnClickAction() {
    // This calls CloseAction() rather than SetOpen(false), so that the window's own cleanup runs,
    // such as ServiceScreen ending its wait. Unlike the back key it does not go through
    // BackAction().
    if (!_windows.empty()) _windows.back()->CloseAction();
}

// Lets go of one thing per call, and the order of the checks is the priority. With a window open
// and a monster marked, the first press goes to the window, the next one drops the target and a
// third shows UICommandPanel. Only the lobby can make this return false.
bool Screens::Back() {
    if (IsBlocked()) {
        Top()->BackAction();
        return true;
    }
    if (auto& chat = Get<ForegroundChatUIController>(); chat.inputIsActive) {
        chat.CloseInput();
        return true;
    }
    if (auto& chat = Get<ChatPanel>(); chat.IsOpen()) {
        chat.CloseAction();
        return true;
    }
    if (auto& end = Get<DisconnectPanelController>(); end.ended) {
        end.CloseAction();
        return true;
    }
    // While the lobby is open it alone decides, and nothing below is reached.
    if (auto& lobby = Get<LobbyController>(); lobby.IsOpen()) return lobby.Back();
    // The key counts as used but does nothing, so the command panel cannot come up during loading
    // or while the character is dead.
    if (Get<LoadingOverlay>().IsOpen() || Get<UIDeadPanel>().dead) return true;
    if (Player* player = ClientLocalPlayer::Get(); player && player->Target()) {
        player->ClientRemoveSelectedTarget();
        if (!player->Target()) return true;  // a taunted character keeps its target
    }
    Get<UICommandPanel>().Show();
    return true;
}

// _open is read when a screen's turn comes. If a key opens a screen further down the list, that
// screen receives the same key press too.
void Screens::Press(int code) {
    for (const auto& screen : _screens)
        if (screen->_open) screen->Press(code);
}

// SetOpen() calls this after _open has changed, for opening as well as closing. The number has to
// be given before windowsChanged, because TopOrder() is read again on that signal. Screens that
// are not modal get a number but neither a place in _windows nor a sound.
void Screens::Opened(Screen& screen) {
    if (screen._open) screen._order = Next();
    if (!screen.IsModal()) return;
    // Removing first keeps each window in the stack at most once, and lets a window close from any
    // depth: if A closes in {A, B}, then {B} remains and B is still the topmost.
    std::erase(_windows, &screen);
    if (screen._open) _windows.push_back(&screen);
    AudioController::PlaySound(screen._open ? "window" : "window-close");
    emit windowsChanged();
}

void Screens::Update(float seconds) {
    for (const auto& screen : _screens) {
        if (!screen->_open) continue;
        Guarded("screen", [&] { screen->Update(seconds); });
        // Drawing comes after the update, so several Changed() calls in one frame cost one Draw().
        // A closed screen is skipped and stays marked until it opens.
        screen->Redraw();
    }
}

void Screen::SetOpen(bool open) {
    // std::exchange returns the old state, so a call that changes nothing ends here. Showing a
    // window that is already open therefore neither raises it above the others nor plays the sound
    // again.
    if (std::exchange(_open, open) == open) return;
    if (open) Redraw();  // fills the screen before it becomes visible
    _screens.Opened(*this);
    emit openChanged();
}

void Screen::Redraw() {
    // The mark is cleared before Draw() runs. A Changed() from inside Draw() thus survives and
    // leads to another drawing in the next frame, instead of being lost.
    if (!std::exchange(_dirty, false)) return;
    Guarded("screen", [&] { Draw(); });
    emit changed();
}

World& Screen::GetWorld() const { return _screens.GetWorld(); }
Player* Screen::Own() const { return GetWorld().Of<ClientLocalPlayer>().player.Get(); }
void Screen::Draw() {
    // Without a character nothing is filled in and the properties keep their old values. Redraw()
    // has cleared the mark by then, so the screen needs a new Changed() once a character is there.
    if (const Player* player = Own()) Draw(*player);
}

// Runs in the constructor, but the stored function is called later, when the derived class is
// complete. So OpenAt() then reaches the derived class's Show().
void ServiceScreen::Serve(const char* person) {
    GetWorld().Of<Services>()[person] = [this](const NeutralNpcPlacement& asked) { OpenAt(asked); };
}

void ServiceScreen::CloseAction() {
    // Ends the wait, so that the window is not still busy when it is opened again.
    Answered();
    UIComponentBehaviour::CloseAction();
}

void ServiceScreen::Update(float seconds) {
    // Asked() sets 5 seconds, and each frame takes its share: at 0.02 s per frame the window is
    // free again after about 250 frames without an answer. IsBusy() is tested first, so that
    // Answered() does not run in every idle frame and cause needless redraws.
    if (IsBusy() && (_waits -= seconds) <= 0) Answered();
    if (!Own() || !GameUtils::IsInInteractionRange(*Own(), _person->centre)) CloseAction();
}
