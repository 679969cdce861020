#include "player/Player.h"

std::optional<int> Player::ProfessionLevel(::ProfessionType profession) const {
    const GameProfession* learned = _professions.Find(profession);
    return learned ? std::optional(learned->level) : std::nullopt;
}

void Player::ServerUseCookedFish(const CookedFishItem& fish) {
    GameEntity::ServerAddBuff(BuffType::CookedFish, fish.RecoveryValue(), fish.RecoveryTimeInSeconds());
}

bool Player::ServerOpenLegendaryBox(TierType) { return false; }
void Player::ServerDropItemsOnDeath(GameEntity*) {}
