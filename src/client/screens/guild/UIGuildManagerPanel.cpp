/*
 * Turns the guild of the local player into the texts and flags of a window with blessings on tab 0
 * and contracts on tab 1, and sends what the player chooses as Cmd calls. The window waits for the
 * guild's lists to change rather than changing them itself. Draw recomputes everything from the
 * guild and hands it to both blessing rows through Setup. Update asks for a new drawing each time,
 * because times run down. A row's asked flag is set when a blessing is requested and cleared when
 * the blessings change or the window opens.
 */
#include "client/screens/guild/UIGuildManagerPanel.h"

#include "client/controls/Words.h"
#include "client/screens/guild/UIGuildPages.h"
#include "foundation/GameConstants.h"
#include "foundation/UtcTicks.h"
#include "player/Player.h"

void UIGuildManagerBlessingsRow::Setup(const PlayerGuild& guild) {
    _maxLevel = GuildHelper::GetMaxBlessingLevelAvailable(_blessingType, guild._level);
    // The inner max keeps the upper bound at 1 or more, because std::clamp needs bounds in order.
    // With _maxLevel 2 a chosen 3 becomes 2; with _maxLevel 0 the level stays 1, and the cost
    // shows "-".
    _actualLevel = std::clamp(_actualLevel, 1, std::max(_maxLevel, 1));
    const GameGuildBlessing* blessing = guild._blessings.Find(_blessingType);
    const bool runs = blessing && GuildHelper::IsActive(*blessing);
    const int price = GuildHelper::GetBlessingCost(_actualLevel);
    timeLeft = runs ? GuildRows::Time(GuildHelper::BuffTicksRemaining(*blessing)) : QString();
    description = Text(GuildHelper::BlessingDescription(_blessingType, _actualLevel));
    cost = _maxLevel < 1 ? "-" : QString("%1 coins").arg(price);
    mayActivate = _maxLevel > 0 && !runs && !asked && guild._coins >= price;
    emit changed();
}

int UIGuildManagerBlessingsRow::OpensAt() const {
    int level = GuildHelper::LowestLevelForBlessing;
    // The search stops at GuildMaxLevel at the latest, so a type that opens at no lower level
    // cannot keep the loop running.
    while (level < GameConstants::GuildMaxLevel && GuildHelper::GetMaxBlessingLevelAvailable(_blessingType, level) < 1)
        ++level;
    return level;
}

void UIGuildManagerBlessingsRow::ChooseLevel(int level) {
    // Any number may arrive here; Setup brings it into range and derives price and text from it.
    // Without a local player it stays as given until the next Setup.
    _actualLevel = level;
    if (const Player* player = ClientLocalPlayer::Get()) Setup(player->Guild());
}

void UIGuildManagerBlessingsRow::ActiveAction() {
    Player* player = ClientLocalPlayer::Get();
    if (!player || !mayActivate) return;
    // Set before Setup runs, which reads it and so turns mayActivate off at once.
    asked = true;
    player->Guild().CmdActivateBlessing(_blessingType, static_cast<uint8_t>(_actualLevel));
    Setup(player->Guild());
}

void UIGuildManagerPanel::SetupPlayer(Player& player) {
    PlayerGuild& guild = player.Guild();
    Follow(guild._level, guild._coins, guild._blessings, guild._contracts, guild._availableContracts,
        guild._contractPoints, guild._lastContractRefresh);
    // A change in the contracts taken counts as the answer to SelectAction and lets the player ask
    // again.
    guild._contracts.OnChange.Listen(this, [this](const auto&) { Answered(); });
    guild._blessings.OnChange.Listen(
        this, [this](const auto&) { _expBlessingRow.asked = _coinsBlessingRow.asked = false; });
}

void UIGuildManagerPanel::Show() {
    // Cleared before ChooseLevel, because that calls Setup, which would otherwise keep the buttons
    // off for a request from the last opening.
    _expBlessingRow.asked = _coinsBlessingRow.asked = false;
    _expBlessingRow.ChooseLevel(1);
    _coinsBlessingRow.ChooseLevel(1);
    ShowTab(0);
    PaidScreen::Show();
}

void UIGuildManagerPanel::ShowTab(int tab) {
    _tab = tab;
    Changed();
    // Only the contracts tab needs the requests below. Offers are requested only while none are
    // known.
    if (tab == 0 || !Own()) return;
    Own()->Guild().CmdCheckContractPoints();
    if (Own()->Guild()._availableContracts.empty()) Own()->Guild().CmdCheckAvailableContracts();
}

void UIGuildManagerPanel::Update(float seconds) {
    // A player who loses the right to use the manager while the window is open loses the window
    // too.
    if (Own() && !Own()->Guild().CanUseManager()) return CloseAction();
    Changed();  // the remaining times change
    PaidScreen::Update(seconds);
}

void UIGuildManagerPanel::Draw(const Player& player) {
    const PlayerGuild& guild = player.Guild();
    const int level = guild._level;
    // An empty text means that the guild's level is high enough for the current tab.
    closed = _tab == 0 && level < GuildHelper::LowestLevelForBlessing
                 ? QString("Blessings open at guild level %1.").arg(GuildHelper::LowestLevelForBlessing)
             : _tab == 1 && level < GuildHelper::LowestLevelForContracts
                 ? QString("Contracts open at guild level %1.").arg(GuildHelper::LowestLevelForContracts)
                 : QString();
    coins = static_cast<double>(guild._coins.Get());
    _expBlessingRow.Setup(guild);
    _coinsBlessingRow.Setup(guild);

    points = QString("Points: %1").arg(int{guild._contractPoints});
    activeContracts = QString("Active: %1/%2").arg(guild._contracts.size()).arg(GameConstants::MaxContracts);
    const int64_t rest = GuildHelper::TicksToNewContracts(guild._lastContractRefresh);
    // Keeps the last five characters of the clock text, so "00:42:10" is shown as "42:10".
    refreshTime = rest <= 0 ? QString() : GuildRows::Time(rest).right(5);
    const bool offered = GuildHelper::GetMaxTierForContracts(level) > 0;
    noOffers = offered ? QString() : QString("The first contracts come at guild level 5.");
    mayRefresh = offered && rest <= 0;
    mayTake = guild._contracts.size() < GameConstants::MaxContracts && guild._contractPoints > 0;
    std::vector<Row> rows;
    for (const GameAvailableGuildContract& each : guild._availableContracts) {
        // The size is read before the row is added, so ids run 0, 1, 2 and equal the places in
        // _availableContracts. SelectAction sends such an id back as the choice.
        Row& row = rows.emplace_back(GuildRows::Contract(static_cast<int>(rows.size()), each));
        row.checked = each.selected;
        row.enabled = mayTake && !each.selected && MayAsk();
    }
    offers.Show(std::move(rows));
}

void UIGuildManagerPanel::RefreshAction() {
    // The double tap is checked last, so a tap refused for another reason never reaches it.
    if (Own() && mayRefresh && !_refreshing.IsSecond()) Own()->Guild().CmdRefreshContracts();
}
void UIGuildManagerPanel::SelectAction(int id) {
    if (!Own() || !MayAsk()) return;  // each further tap would take the offer once more, for another point
    Asked();
    Own()->Guild().CmdSelectGuildContract(static_cast<uint8_t>(id));
}
