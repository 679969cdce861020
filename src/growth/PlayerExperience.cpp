/*
 * Adds and takes away experience on the server, and shows progress and gains to the owner. Add
 * raises the running total and then calls Player::ServerLevelUp until the total no longer reaches
 * the next threshold. Progress is measured between the thresholds of the previous and the current
 * level.
 */
#include "growth/PlayerExperience.h"
#include "foundation/GameFormula.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "view/ChatUIController.h"

void PlayerExperience::Awake() { _player = Get<Player>(); }

void PlayerExperience::Add(int64_t value, bool fromKilling) {
    if (!ServerOnly("Add") || _player->CurrentLevel() >= GameConstants::PlayerMaxLevel) return;
    // Bonuses build on each other: 1000 with 0.1 becomes 1100, and a guild bonus of 0.05 then
    // makes it 1155.
    const auto more = [&](float bonus) { value += RoundFloorToLong(static_cast<float>(value) * bonus); };
    if (fromKilling && !_player->IsPvpStatusOff()) more(0.1f);
    if (fromKilling) more(_player->Guild().GetExperienceBonus());
    // At least 1 is added, even if `value` is 0 or less.
    Current += std::max<int64_t>(value, 1);
    // ServerLevelUp must have raised the level when it returns, or this loop would not end.
    while (_player->CurrentLevel() < GameConstants::PlayerMaxLevel && Experience() >= ExperienceToLevel(false))
        _player->ServerLevelUp();
}

void PlayerExperience::Remove(int64_t value) {
    if (ServerOnly("Remove")) Current = std::max(Experience() - value, ExperienceToLevel(true));
}

int64_t PlayerExperience::ExperienceToLevel(bool isPrev) const {
    // `isPrev` counts as 1: at level 10 the formula gets 9 for the start of the level and 10 for
    // its end.
    return GameFormula::ExperienceToLevel(_player->CurrentLevel() - isPrev);
}

float PlayerExperience::Percent() const {
    const int64_t start = ExperienceToLevel(true);
    // With a start of 1000, an end of 1500 and a total of 1200 this is 200 / 500 = 0.4.
    return static_cast<float>(Experience() - start) / static_cast<float>(ExperienceToLevel(false) - start);
}

std::string PlayerExperience::ClientGetExperienceProgress() const {
    if (!ClientOnly("ClientGetExperienceProgress")) return {};
    const int64_t start = ExperienceToLevel(true);
    return fmt::format("{}/{}", Experience() - start, ExperienceToLevel(false) - start);
}

// The first value after the log-in comes with an old value of 0 and is not shown as a gain.
void PlayerExperience::Change(int64_t old, int64_t now, bool asServer) {
    if (asServer || old == 0 || now <= old) return;
    ChatUIController::AddSystemMessage(fmt::format("{} experience", now - old));
    _player->ClientShowFloatingMessage(fmt::format("{}", now - old), FloatingValueType::Experience);
}
