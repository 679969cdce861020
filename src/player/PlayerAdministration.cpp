#include "lobby/ServerController.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include <cmath>

// What game masters may do to the running server. Their screen is only an offer: the right is tested here, in every call. Others are
// not answered, nor is it logged: they could fill the disk.

namespace {
ServerController* HostFor(const Player& player, std::string_view deed) {
    if (!player.IsAdmin()) return nullptr;
    Log::Info("{} wants to {}", player.Nickname(), deed);
    return ServerController::Instance();
}
bool IsRate(float rate) { return std::isfinite(rate) && rate >= 0; }
}

void Player::CmdServerGetRates(FromOwner) {
    if (const ServerController* host = HostFor(*this, "see the rates")) RatesCallback(host->ExperieceRate(), host->DropRate());
}
void Player::CmdSetExperienceRate(FromOwner, float rate) {
    ServerController* host = HostFor(*this, fmt::format("set the experience rate to {}", rate));
    if (host && IsRate(rate)) host->SetXpRate(rate);
}
void Player::CmdSetDropRate(FromOwner, float rate) {
    ServerController* host = HostFor(*this, fmt::format("set the drop rate to {}", rate));
    if (host && IsRate(rate)) host->SetDropRate(rate);
}
void Player::CmdStartTurnOffServer(FromOwner, int minutes, const std::string& message) {
    if (ServerController* host = HostFor(*this, fmt::format("turn the server off in {} minutes: {}", minutes, message))) host->TurnOffServer(minutes);
}

void Player::TargetRpcShowTurnServerOff(ToOwner, int time) {
    const bool minutes = time >= 60;
    const int left = minutes ? time / 60 : time;
    GameMessageUIController::ShowMessage(fmt::format("Server will be turn off in {} {}{}", left, minutes ? "minute" : "second", (minutes ? time != 60 : left >= 2) ? "s" : ""), 15);
}
