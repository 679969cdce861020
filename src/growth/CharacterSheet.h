#pragma once
#include "model/CharacterTypes.h"
#include <string>
#include <vector>

class Player;

// What follows from all that a character is and wears, as its owner reads it: each value comes from the function with
// which the server fights. Values that say nothing are left out.
struct SheetValue {
    enum Group { Attack, Defence, Life, Gains };
    Group group;
    std::string title, value;
    bool operator==(const SheetValue&) const = default;
};
std::vector<SheetValue> CharacterSheet(const Player& player);

// What more points in an attribute would change, for the owner's client: "Max Hp 640 > 670".
std::vector<std::string> WhatPointsBring(const Player& player, StatType stat, int points);
