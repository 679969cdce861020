/*
 * Draws the castle's defences, its portals and the dimension tiers from the state of the player
 * and the guild, and turns clicks into commands on PlayerGuild. Draw() fills the rows and also the
 * flags that some click handlers check, so those handlers judge by the state last drawn. Upgrades
 * and unlocking pass MayAsk() and call Asked() before their command; a change of the guild's coins
 * or of the object's stages calls Answered(). Choosing a defence requests its stages, and its
 * upgrades stay disabled until the guild's _shownObject names that same defence.
 */
#include "client/screens/castle/UICastleManagerPanel.h"

#include "client/controls/Words.h"
#include "client/screens/castle/UIDimensionMapLevelSelectPanel.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "view/GameMessageUIController.h"
#include "world/castle/CastleController.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/castle/CastleObjectEntityProvider.h"

using enum CastlePart;
using enum CastleObjectType;

namespace {

// The position in the list below is both the row's id and the value of _object, so ObjectAction()
// can use a clicked id directly as an index.
struct Defence {
    CastlePart part;
    CastleObjectType type;
    const char* name;
    const char* picture;
};
// In the order in which they stand in the castle: west, middle, east.
constexpr Defence Defences[]{
    {LeftGate, Gargoyle, "West Guardian", "scenery:castlegargoyle"},
    {MiddleRoom, Gargoyle, "Middle Guardian", "scenery:castlegargoyle"},
    {RightGate, Gargoyle, "East Guardian", "scenery:castlegargoyle"},
    {LeftGate, Door, "West Door", "scenery:castledoor"},
    {MiddleRoom, Door, "Middle Door", "scenery:castledoor"},
    {RightGate, Door, "East Door", "scenery:castledoor"},
    {LeftGate, Tower, "West Statues", "scenery:castletower"},
    {MiddleRoom, Tower, "Middle Statues", "scenery:castletower"},
    {RightGate, Tower, "East Statues", "scenery:castletower"},
};
}

void UICastleManagerPanel::SetupPlayer(Player& player) {
    PlayerGuild& guild = player.Guild();
    // Either change counts as the answer to a request: new stages after an upgrade, or a new
    // amount in the treasury after a purchase.
    guild._objectStages.OnChange.Listen(this, [this](const auto&...) { Answered(); });
    guild._coins.OnChange.Listen(this, [this](const auto&...) {
        Answered();
        if (IsOpen()) AskForStages();  // another officer may have improved the same object
    });
    Follow(player._coins, guild._coins, guild._rank, guild._objectStages, guild._shownObject,
        guild._unlockedDimensionPortals);
}

void UICastleManagerPanel::Show() {
    // Each opening starts without a chosen defence or tier. Those who can't use the manager's
    // functions begin on tab 2 instead of tab 0.
    _object = -1;
    _tier.reset();
    _tab = Own() && Own()->Guild().CanUseManager() ? 0 : 2;
    Changed();
    ServiceScreen::Show();
}

// Portals close by themselves, so the window is drawn anew all the time.
void UICastleManagerPanel::Update(float seconds) {
    Changed();
    PaidScreen::Update(seconds);
}

void UICastleManagerPanel::Draw(const Player& player) {
    const PlayerGuild& guild = player.Guild();
    mayManage = guild.CanUseManager();
    guildCoins = "Guild coins: " + Grouped(guild._coins);
    ownCoins = "Coins: " + Grouped(player.Coins());
    DrawDefences(player);
    unlockedPortals = guild._unlockedDimensionPortals;
    // The price grows with the square of the portal's number: with two unlocked, the third costs 9
    // times the base cost. `next` is 64 bits wide so that the whole product is computed in 64
    // bits.
    const int64_t next = unlockedPortals + 1, cost = next * next * GameConstants::UnlockCastleDimensionMapCost;
    unlocked = QString("Unlocked portals %1/%2").arg(unlockedPortals).arg(GameConstants::MaxDimensionCastlePortals);
    unlockCost = "Cost: " + Grouped(cost) + " coins";
    mayUnlock = unlockedPortals < GameConstants::MaxDimensionCastlePortals && guild._coins >= cost;
    // Has to come after unlockedPortals is set, because it compares the open portals with that
    // number.
    DrawDimensions(player);
}

void UICastleManagerPanel::DrawDefences(const Player& player) {
    std::vector<Row> rows;
    for (int i = 0; i < static_cast<int>(std::size(Defences)); ++i)
        rows.push_back({.id = i, .text = Defences[i].name, .picture = Defences[i].picture, .checked = i == _object});
    _objects.Show(std::move(rows));
    object = _object < 0 ? QString() : QString(Defences[_object].name);
    // An empty list removes the upgrades when no defence is chosen, and the return keeps -1 from
    // being used as an index below.
    if (_object < 0) return _upgrades.Show({});

    namespace Provider = CastleObjectEntityProvider;
    const CastleObjectType type = Defences[_object].type;
    const GameGuildStages stages = player.Guild()._objectStages;
    // The stages carry no mark of the defence they belong to, so _shownObject is compared by type
    // and part. Without this, a click just after choosing another defence could buy an upgrade on
    // the strength of the previous one's figures.
    const bool arrived = player.Guild()._shownObject.Get() == GameCastleObject{type, Defences[_object].part};
    // Builds one upgrade from its stage. The bar shows the part of MaxStage that is reached, and
    // at MaxStage the price gives way to a text and the button is off. The ids 0, 1 and 2 are what
    // UpgradeAction() tells apart.
    const auto row = [&](int id, const QString& text, const char* price, const char* most, int stage) {
        const int cost = Provider::UpgradeCost(stage);
        const bool done = stage >= Provider::MaxStage;
        return Row{
            .id = id,
            .text = text,
            .value = done ? QString("%1: Max level").arg(most) : QString("%1: %2 coins").arg(price, Grouped(cost)),
            .share = static_cast<double>(stage) / Provider::MaxStage,
            .enabled = arrived && !done && player.Guild()._coins >= cost && MayAsk(),
        };
    };
    _upgrades.Show({row(0, "HP: " + Grouped(Provider::GetMaxHp(type, stages.hp)), "HP", "Hp", stages.hp),
        row(1, "Defense: " + Grouped(Provider::GetDefense(type, stages.defense)), "Defense", "Defense", stages.defense),
        row(2,
            QString("Recovery: %1%")
                .arg(static_cast<double>(Provider::GetRecovery(type, stages.recovery)) * 100, 0, 'g', 4),
            "Recovery", "Recovery", stages.recovery)});
}

void UICastleManagerPanel::DrawDimensions(const Player& player) {
    const auto* castle = CastleControllerEvent::Instance();
    // Without a castle event no portal counts as open. A castle with no unlocked portal has none
    // free either, since 0 < 0 is false.
    const int open = castle ? castle->ActiveDimensionPortals() : 0;
    portalFree = open < unlockedPortals;
    activePortals = QString("Active portals: %1/%2").arg(open).arg(unlockedPortals);
    // Drops the choice when the last free portal is taken, which also empties the levels below and
    // makes Level_OnClickAction() do nothing.
    if (!portalFree) _tier.reset();
    std::vector<Row> rows;
    for (int tier = 1; tier <= Number(GameConstants::MaxTierAvaiable); ++tier)
        rows.push_back({
            .id = tier,
            .text = "Tier " + Text(TextOf(static_cast<TierType>(tier))),
            .picture = QString("icons:%1.DimensionMap").arg(tier),
            .checked = _tier && Number(*_tier) == tier,
            .enabled = portalFree,
        });
    _tiers.Show(std::move(rows));
    // With no tier chosen the price is 0, so `enough` is true; the click handler therefore checks
    // the tier first.
    const int price = _tier ? CastleController::CastleDimensionMapCost(*_tier).value_or(0) : 0;
    dimensionCost = _tier ? "Cost: " + Grouped(price) + " coins" : QString();
    enough = player.Coins() >= price;
    if (_tier) limit = UIDimensionMapLevelSelectPanel::LimitOf(*_tier);
    // The levels are enabled whatever the player's own level is; the limit is only shown as text.
    _levels.Show(_tier ? UIDimensionMapLevelSelectPanel::LevelsOf(*_tier, true) : std::vector<Row>());
}

void UICastleManagerPanel::AskForStages() {
    // Does nothing while no defence is chosen, so listeners may call it at any time.
    if (Own() && _object >= 0) Own()->Guild().CmdGetObjectStages(Defences[_object].type, Defences[_object].part);
}

// Until the server answers, the figures of the last object stand there, and the buttons are off.
void UICastleManagerPanel::ObjectAction(int id) {
    if (id < 0 || id >= static_cast<int>(std::size(Defences))) return;
    // Must be set before AskForStages(), which reads it to know which defence to ask about.
    _object = id;
    AskForStages();
    Changed();
}

void UICastleManagerPanel::UpgradeAction(int id) {
    if (!Own() || _object < 0 || !MayAsk()) return;
    Asked();
    // The names follow the order of Defence's members, part before type, while the commands take
    // the type first.
    const auto& [part, type, name, picture] = Defences[_object];
    PlayerGuild& guild = Own()->Guild();
    if (id == 0) guild.CmdUpgradeHp(type, part);
    else if (id == 1) guild.CmdUpgradeDefense(type, part);
    else guild.CmdUpgradeRecovery(type, part);
}

void UICastleManagerPanel::UnlockAction() {
    // mayUnlock comes from the last Draw() and covers both the number of portals and the treasury.
    if (!Own() || !mayUnlock || !MayAsk()) return;
    Asked();
    Own()->Guild().CmdUnlockCastleDimensionPortal();
}
void UICastleManagerPanel::TierAction(int id) {
    _tier = static_cast<TierType>(id);
    Changed();
}

void UICastleManagerPanel::Level_OnClickAction(int level) {
    // The level is the row's id from LevelsOf(), which counts from 1. Too few coins leave the
    // window open with a message; otherwise the command is sent and the window closes without
    // waiting for an answer.
    if (!Own() || !_tier) return;
    if (!enough) return GameMessageUIController::ShowMessage("You don't have enough coins");
    Own()->Guild().CmdSpawnDimensionMap(*_tier, static_cast<uint8_t>(level));
    CloseAction();
}
