#pragma once
#include "model/CharacterTypes.h"
#include <string>
#include <vector>

class Player;

// One line of the list of values that players read about their character, such as "Max Hp". Each value comes from the
// same function that the server uses in fights. Values of 0 are left out, except the most important ones.
struct SheetValue {
    enum Group { Attack, Defence, Life, Gains };
    Group group;
    std::string title, value;
    bool operator==(const SheetValue&) const = default;
};
std::vector<SheetValue> CharacterSheet(const Player& player);
