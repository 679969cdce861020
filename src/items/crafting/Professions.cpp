/*
 * Loads a character's professions, reports their levels and adds experience to them. Experience is
 * a running total that a level-up does not reduce, and it is compared with the threshold of the
 * current level. Changes are made on a copy and stored with one Set at the end.
 */
#include "foundation/Rounding.h"
#include "items/crafting/Crafting.h"
#include "model/ShownName.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/ChatUIController.h"
#include "world/Rates.h"

// Every character has all professions: those missing in `stored` begin at level 1.
void Player::ServerLoadProfessions(const std::vector<GameProfession>& stored) {
    for (const ProfessionType type : AllOf<ProfessionType>()) {
        // If a type is stored twice, the first entry counts.
        const auto known = std::ranges::find(stored, type, &GameProfession::type);
        _professions.Set(type, known == stored.end() ? GameProfession{type, 1, 0} : *known);
    }
}

std::optional<int> Player::ProfessionLevel(::ProfessionType profession) const {
    const GameProfession* learned = _professions.Find(profession);
    return learned ? std::optional(learned->level) : std::nullopt;
}

void Player::ServerAddProfessionExperience(ProfessionType type, int64_t xp) {
    if (!ServerOnly("ServerAddProfessionExperience") || !_professions.Contains(type)) return;
    GameProfession profession = *_professions.Find(type);
    if (profession.level >= HighestProfessionLevel || profession.experience == INT64_MAX) return;
    const float rate = GetWorld().Of<Rates>().Experience();
    // A rate of 1 skips the detour through float, which would make large amounts inexact.
    if (rate != 1) xp = RoundFloorToLong(rate * static_cast<float>(xp));
    // Each call adds at least 1, even if the rate brings a small amount down to 0.
    const int64_t gain = std::max<int64_t>(xp, 1);
    // The sum stops at INT64_MAX. Comparing with the remaining distance avoids an overflow in the
    // test itself.
    profession.experience = gain > INT64_MAX - profession.experience ? INT64_MAX : profession.experience + gain;
    // One large gain can pass several levels; each of them gets its own popup.
    for (; profession.level < HighestProfessionLevel &&
           profession.experience >= profession.ExperienceToLevel(profession.level);
         ++profession.level) {
        TargetRpcProfessionLevelUpPopup(type);
    }
    _professions.Set(type, profession);
}

void Player::TargetRpcProfessionLevelUpPopup(ToOwner, ProfessionType pt) {
    AudioController::PlayValueSound(FloatingValueType::ProfessionLevelUp, Position(), true);
    const std::string message = std::string(ShownName(pt)) + " level up!!!";
    ChatUIController::AddSystemMessage(message);
    ClientShowFloatingMessage(message, FloatingValueType::ProfessionLevelUp);
}
