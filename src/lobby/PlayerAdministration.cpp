#include "lobby/ServerController.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "world/Rates.h"
#include <cmath>

// What game masters may do to the running server. Their screen is only an offer: the right is tested here, in every call. Others are
// not answered, nor is it logged: they could fill the disk.

namespace {
bool Allowed(const Player& player, std::string_view deed) {
    if (player.IsAdmin()) Log::Info("{} wants to {}", player.Nickname(), deed);
    return player.IsAdmin();
}
Rates* RatesFor(const Player& player, std::string_view deed) { return Allowed(player, deed) ? &player.GetWorld().Of<Rates>() : nullptr; }
bool IsRate(float rate) { return std::isfinite(rate) && rate >= 0; }
}

void Player::CmdServerGetRates(FromOwner) {
    const Rates* rates = RatesFor(*this, "see the rates");
    if (rates) RatesCallback(rates->Experience(), rates->Drop());
}
void Player::CmdSetExperienceRate(FromOwner, float rate) {
    Rates* rates = RatesFor(*this, fmt::format("set the experience rate to {}", rate));
    if (rates && IsRate(rate)) rates->SetExperience(rate);
}
void Player::CmdSetDropRate(FromOwner, float rate) {
    Rates* rates = RatesFor(*this, fmt::format("set the drop rate to {}", rate));
    if (rates && IsRate(rate)) rates->SetDrop(rate);
}
void Player::CmdStartTurnOffServer(FromOwner, int minutes, const std::string& message) {
    if (Allowed(*this, fmt::format("turn the server off in {} minutes: {}", minutes, message))) ServerController::Instance()->TurnOffServer(minutes);
}

void Player::TargetRpcShowTurnServerOff(ToOwner, int time) {
    const bool minutes = time >= 60;
    const int left = minutes ? time / 60 : time;
    GameMessageUIController::ShowMessage(fmt::format("Server will be turn off in {} {}{}", left, minutes ? "minute" : "second", (minutes ? time != 60 : left >= 2) ? "s" : ""), 15);
}
