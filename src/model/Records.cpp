/*
 * Works out values from the stored records of skills, buffs, professions and parties. Cooldowns
 * and buffs keep the moment they end, so what remains is found by comparing with the network time
 * at each call and nothing has to count down. Professions keep one running total of experience,
 * from which the progress within a level is derived.
 */
#include "engine/net/NetworkTime.h"
#include "foundation/Rounding.h"
#include "model/GameParty.h"
#include "model/GameProfession.h"
#include "model/SkillRecords.h"

namespace {
// Subtracts in double and narrows only the small difference, which keeps precision when the clock
// is large. An end in the past gives 0.
float Remaining(double end) { return static_cast<float>(std::max(0.0, end - NetworkTime::Time())); }
}

bool EquipedGameSkill::CanUse() const { return cooldownEnd <= NetworkTime::Time(); }
float GameBuff::BuffTimeRemaining() const { return Remaining(buffTimeEnd); }
float GameDebuff::BuffTimeRemaining() const { return Remaining(buffTimeEnd); }
bool GameDebuff::CanTick() const { return lastTick < NetworkTime::Time() + 3; }

std::string_view GetIcon(ProfessionType profession) {
    switch (profession) {
    case ProfessionType::Fishing: return "Icons/fishing-pole";
    case ProfessionType::Mining: return "Icons/mining";
    case ProfessionType::Woodcutting: return "Icons/Woodcutting";
    case ProfessionType::Skinning: return "Icons/Skinning";
    case ProfessionType::Cooking: return "Icons/cooking";
    case ProfessionType::Smelting: return "Icons/Smelting";
    case ProfessionType::Carpentry: return "Icons/Carpentry";
    case ProfessionType::Leatherworking: return "Icons/Leatherworking";
    default: return "";
    }
}

std::optional<EquipmentSlotType> GetRequiredEquipmentSlot(ProfessionType profession) {
    if (profession > ProfessionType::Skinning) return std::nullopt;
    // Adds the profession's number to the first tool slot, so the slots from FishRod on must stand
    // in the same order as the gathering professions up to Skinning.
    return static_cast<EquipmentSlotType>(static_cast<int>(EquipmentSlotType::FishRod) + static_cast<int>(profession));
}

// The sum for all levels up to this one, not for one alone. Gathering asks 90 for level 1 and 190
// for level 2; the other professions ask half, 45 for level 1.
int64_t GameProfession::ExperienceToLevel(int ofLevel) const {
    const bool gathering = std::ranges::find(GatheringSkills, type) != GatheringSkills.end();
    // Each level asks a tenth more than the one before; the factor is 1.1 in 32 bits, its power in 64.
    const float total =
        (static_cast<float>(std::pow(static_cast<double>(1.1f), ofLevel)) - 1) * (gathering ? 909.0909f : 454.54544f);
    return RoundFloorToLong(total);
}

// Takes off what the earlier levels used up: a gatherer at level 2 with 120 in total has 120 - 90
// = 30.
int64_t GameProfession::ActualExperience() const {
    return level <= 1 ? experience : experience - ExperienceToLevel(level - 1);
}

// The size of the current level alone, to set against ActualExperience: 190 - 90 = 100 for a
// gatherer at level 2.
int64_t GameProfession::ActualRequiredExperience() const {
    return level <= 1 ? ExperienceToLevel(1) : ExperienceToLevel(level) - ExperienceToLevel(level - 1);
}

GameParty GameParty::Create(GamePartyMember leader, GamePartyMember member) {
    static int32_t next = 1;  // unique in one run of the server; parties are not stored
    return {next++, 0, {std::move(leader), std::move(member)}, PartyShareLootOption::Sequence, 5};
}

// The gold party pays more only from three members on. Any count outside 1 to 5 takes the default,
// the highest bonus.
float GameParty::GetPartyBonus(int members, bool goldParty) {
    switch (members) {
    case 1: return 1;
    case 2: return 1.2f;
    case 3: return goldParty ? 1.6f : 1.4f;
    case 4: return goldParty ? 1.8f : 1.6f;
    case 5: return goldParty ? 2.1f : 1.8f;
    default: return goldParty ? 2.4f : 2;
    }
}
