#pragma once
#include "model/CharacterTypes.h"
#include <string>

// A row of the top lists.
struct TopPlayerModel {
    std::string name;
    int32_t metadata = 0;  // the level, or the number of players killed
    ClassType classType = ClassType::Knight;
    bool operator==(const TopPlayerModel&) const = default;
};
BOOST_DESCRIBE_STRUCT(TopPlayerModel, (), (name, metadata, classType))
