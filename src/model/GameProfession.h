#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include <array>

// The path of the profession's picture; empty for professions without a window. The files are named in upper and lower
// case just like this.
std::string_view GetIcon(ProfessionType profession);
// Where the tool of a gathering profession is worn; none for the others, which need no tool.
std::optional<EquipmentSlotType> GetRequiredEquipmentSlot(ProfessionType profession);

// A character's standing in one profession.
struct GameProfession {
    ProfessionType type{};
    int32_t level = 0;       // from 1
    int64_t experience = 0;  // all that was ever gathered

    static constexpr std::array GatheringSkills{
        ProfessionType::Mining, ProfessionType::Fishing, ProfessionType::Woodcutting, ProfessionType::Skinning};
    int64_t ExperienceToLevel(int ofLevel) const;  // the total at which that level is complete
    int64_t ActualExperience() const;              // gathered since this level began
    int64_t ActualRequiredExperience() const;
    float Percent() const {
        return static_cast<float>(ActualExperience()) / static_cast<float>(ActualRequiredExperience());
    }
    friend bool operator==(const GameProfession&, const GameProfession&) = default;
};
BOOST_DESCRIBE_STRUCT(GameProfession, (), (type, level, experience))
