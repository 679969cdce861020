#include "player/Player.h"
#include "view/GameMessageUIController.h"

void Player::TargetRpcPetPickCoins(ToOwner, int64_t amount) {
    ClientShowFloatingMessage(fmt::format("+{} coins", amount), FloatingValueType::Normal);
}

void Player::TargetRpcAddedItemToInventoryInfo(ToOwner, const std::string& result) {
    GameMessageUIController::ShowMessage("You received " + result);
}
