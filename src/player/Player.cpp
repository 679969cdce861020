#include "player/Player.h"
#include "engine/net/NetworkTime.h"
#include "player/PlayerPredictionMoveController.h"

using namespace GameConstants;

void Player::Awake() {
    GameEntity::Awake();
    _moveController = Get<PlayerPredictionMoveController>();
    _buffs->Debuffs.OnChange.Listen(this, [this](const SyncChange<DebuffType, GameDebuff>& change) {
        if (change.operation <= SyncOperation::Set && change.key == DebuffType::Casting) _moveController->SetCastingActive();
    });
}

void Player::StateOnChange(const std::string& old, const std::string& now) {
    if (now == EntityStates::Dead) _deadTime = NetworkTime::Time();
    if (GetWorld().IsClient()) ClientStateOnChange(old, now);
}

bool Player::IsLocalPlayer() const { return GetWorld().Of<ClientLocalPlayer>().player.Get() == this; }

void Player::ServerAddCoins(int64_t amount) {
    if (!ServerOnly("ServerAddCoins") || amount < 0) return;
    if (Coins() <= INT64_MAX - amount && Coins() + amount > 0) _coins = Coins() + amount;
    ServerPetPickedCoins(amount);
}

void Player::ServerRemoveCoins(int64_t amount) {
    if (ServerOnly("ServerRemoveCoins") && amount >= 0) _coins = std::max<int64_t>(Coins() - amount, 0);
}
