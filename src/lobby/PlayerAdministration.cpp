#include "engine/base/Random.h"
#include "items/Room.h"
#include "lobby/Allowances.h"
#include "lobby/ServerController.h"
#include "model/AncientSets.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "view/GameMessageUIController.h"
#include "view/UIAdminController.h"
#include "world/Rates.h"
#include "world/castle/CastleController.h"
#include "world/events/RedDragonInvasionController.h"
#include <cmath>

// What game masters may do to the running server. Any client can send these calls, so each of them checks here that the
// caller is a game master. Others get no answer.

namespace {
// Limits for what a game master types: one digit too many would spoil the game for everybody.
constexpr float HighestRate = 1000, HighestSpeed = 50;  // speed in units a second
constexpr int64_t MostCoins = 1'000'000'000'000;
constexpr int MostThings = 1'000'000, LongestCountdown = 24 * 60;

bool Allowed(const Player& player, std::string_view deed) {
    if (player.IsAdmin()) Log::Info("{} wants to {}", player.Nickname(), deed);
    return player.IsAdmin();
}
// Every request for coins or things is logged, also a refused one. The refused ones are limited, so that forged calls
// cannot fill the disk.
struct Makers {
    Allowances lines{5, 60};
};
void Note(const Player& player, const std::string& deed) {
    if (player.IsAdmin() || player.GetWorld().Of<Makers>().lines.TryTake(player.Nickname(), player.GetWorld().Now()))
        Log::Info("{}{}", deed, player.IsAdmin() ? "" : ": refused, this is no game master");
}
Rates* RatesFor(const Player& player, std::string_view deed) {
    return Allowed(player, deed) ? &player.GetWorld().Of<Rates>() : nullptr;
}
// Tells the game master that a number is too high: otherwise the button would seem to do nothing.
bool IsAtMost(Player& player, auto value, decltype(value) most) {
    if (value > most) player.Get<PlayerChat>()->TargetMsgRefusal(fmt::format("At most {}", most));
    return value <= most;
}
bool IsIn(float value, float most) { return std::isfinite(value) && value >= 0 && value <= most; }

// The item that a game master gets: equipment is the best of its kind, and a sigil has `amount` as its level.
GameItem Make(const ScriptableItem& sort, int amount) {
    if (const auto* sigil = sort.As<ClassSigilItem>()) return sigil->CreateRandomSigilitem(amount, amount);
    const auto* equipment = sort.As<EquipmentItem>();
    if (!equipment || sort.Is<AmmunitionItem>()) return GameItem::CreateNew(sort, 0, 1);
    GameItem item = GameItem::CreateNew(sort);
    if (sort.IsPremium()) item.SetVipDuration(UtcTicks::Now() + 30 * 24 * 3600 * UtcTicks::PerSecond);
    if (!PerksProvider::CanHavePerks(*equipment)) return item;  // pets and wings
    const bool jewelery = sort.Is<JeweleryItem>();
    if (const auto set = jewelery ? std::nullopt : AncientSetProvider::TryGetPerk(*equipment)) {
        item.perks = {*set};
        item.perksValues = {static_cast<uint8_t>(Random::Range(5, 11))};
        item.rarity = RarityType::Ancient;
        return item;
    }
    const auto rolled = PerksProvider::RollPerks(*equipment, jewelery ? RarityType::Normal : RarityType::Epic);
    item.perks = rolled.perks;
    item.perksValues = rolled.perksValues;
    if (!jewelery) {
        item.quality = QualityType::Masterpiece;
        item.level = 15;
        item.rarity = RarityType::Epic;
    }
    return item;
}
}

void Player::ServerRpcAdminAddCoins(FromOwner, int64_t amount) {
    Note(*this, fmt::format("ServerRpcAdminAddCoins {} {}", Nickname(), amount));
    if (IsAdmin() && amount > 0 && IsAtMost(*this, amount, MostCoins)) ServerAddCoins(amount);
}
void Player::ServerRpcAdminAddItem(FromOwner, int hash, int amount) {
    const ScriptableItem* sort = ScriptableItem::Find(hash);
    Note(*this, fmt::format("ServerRpcAdminAddItem {} {} {}", Nickname(), amount,
                    sort ? sort->AssetName() : std::to_string(hash)));
    const int most =
        sort && sort->Is<ClassSigilItem>() ? ClassSigilItem::SigilRequirementModels().back().maxLevel : MostThings;
    if (!IsAdmin() || !sort || sort->Is<CoinsItem>() || amount <= 0 || !IsAtMost(*this, amount, most)) return;
    const GameItem made = Make(*sort, amount);
    if (ServerHasRoomFor(*this, made, amount)) ServerAddItemToInventory(made, amount);
}

// Sends the stored rate, without the temporary bonus for all: a game master who saves the number that is shown must not
// make the bonus permanent.
void Player::CmdServerGetRates(FromOwner) {
    const Rates* rates = RatesFor(*this, "see the rates");
    if (rates) RatesCallback(rates->StoredExperience(), rates->Drop());
}
void Player::RatesCallback(ToOwner, float xpRate, float dropRate) {
    if (IsAdmin()) UIAdminController::UpdateRates(xpRate, dropRate);
}
void Player::CmdSetExperienceRate(FromOwner, float rate) {
    Rates* rates = RatesFor(*this, fmt::format("set the experience rate to {}", rate));
    if (rates && IsIn(rate, HighestRate)) rates->SetExperience(rate);
}
void Player::CmdSetDropRate(FromOwner, float rate) {
    Rates* rates = RatesFor(*this, fmt::format("set the drop rate to {}", rate));
    if (rates && IsIn(rate, HighestRate)) rates->SetDrop(rate);
}
void Player::CmdSetMovementSpeed(FromOwner, float speed) {
    if (!Allowed(*this, fmt::format("walk {} units a second", speed))) return;
    if (IsIn(speed, HighestSpeed)) _movementSpeed = speed;
    else if (GetWorld().IsServer()) IsAtMost(*this, speed, HighestSpeed);  // the client applies the same limit
}
void Player::CmdStartCastleFight(FromOwner) {
    auto* castle = CastleController::Instance();
    if (castle && Allowed(*this, castle->IsStarted() ? "end the castle fight" : "start the castle fight"))
        castle->StartCastleFight();
}
void Player::CmdStartRedDragonInvasionCounting(FromOwner) {
    auto* invasion = RedDragonInvasionController::Instance();
    if (invasion && Allowed(*this, "start the red dragon invasion")) invasion->StartInvasionCounting();
}
void Player::CmdStartTurnOffServer(FromOwner, int minutes, const std::string& message) {
    if (!Allowed(*this, fmt::format("turn the server off in {} minutes: {}", minutes, message)) || minutes < 0 ||
        minutes > LongestCountdown) {
        return;
    }
    if (!message.empty()) PlayerChat::SendGlobalMessage(Nickname(), message);
    if (!ServerController::Instance()->TurnOffServer(minutes))
        Get<PlayerChat>()->TargetMsgRefusal("A countdown runs already, and goes on as it was");
}

void Player::TargetRpcShowTurnServerOff(ToOwner, int time) {
    const bool minutes = time >= 60;
    const int left = minutes ? time / 60 : time;
    GameMessageUIController::ShowMessage(
        fmt::format("Server will be turned off in {} {}{}", left, minutes ? "minute" : "second",
            (minutes ? time != 60 : left >= 2) ? "s" : ""),
        CustomColor::Gold, 15);
}
