/*
 * Applies the bonus while reading, so the stored experience rate stays undoubled; the setters
 * change the value in memory first and then in the database.
 */
#include "world/Rates.h"
#include "persistence/repositories/Server.h"
#include "world/GlobalEventController.h"

float Rates::Experience() const {
    const GlobalEventController* bonus = GlobalEventController::Instance();
    return bonus && bonus->XpBonusEnd() > 0 ? _experience * 2 : _experience;
}

void Rates::SetExperience(float rate) {
    _experience = rate;
    DbServerDataRepository::UpdateXpRate(rate);
}

void Rates::SetDrop(float rate) {
    _drop = rate;
    DbServerDataRepository::UpdateDropRate(rate);
}
