// Everything that can be made, by the name of its file.
#pragma once
#include "score.h"
#include <functional>
#include <string>
#include <vector>

struct Entry {
    std::string name;
    const Score* score;           // none for an effect
    std::function<Sound()> make;  // at its loudness, as the file holds it
    void save(const std::string& folder) const;
};
const std::vector<Entry>& book();
