#include "client/screens/guild/UIGuildCreatePanel.h"

#include "player/Player.h"
#include "social/guild/PlayerGuild.h"

void UIGuildCreatePanel::SetupPlayer(Player& player) { Follow(player._coins); }
void UIGuildCreatePanel::Draw(const Player& player) { coins = static_cast<double>(player.Coins()); }

void UIGuildCreatePanel::Show() {
    _selectedIcon = 0;
    _selectedIconColor = Qt::white;
    Changed();
    ServiceScreen::Show();
}

void UIGuildCreatePanel::CreateAction(const QString& name) {
    if (!Own() || !NameFault(name).isEmpty()) return;
    const auto part = [](double value) { return static_cast<float>(value); };
    Own()->Guild().CmdCreateGuild(
        name.toStdString(), static_cast<uint8_t>(_selectedIcon), Color{part(Red()), part(Green()), part(Blue()), 1});
}

// The window closes once the guild exists. Until then it stays open, because another guild may already have that name.
void UIGuildCreatePanel::Update(float seconds) {
    if (Own() && Own()->Guild().IsInGuild()) return CloseAction();
    ServiceScreen::Update(seconds);
}
