#pragma once
#include "engine/base/Content.h"
#include <algorithm>
#include <filesystem>
#include <string>
#include <vector>

// The names of all sheets in a folder of content/sprites: "people/male_1".
inline std::vector<std::string> SheetsIn(const std::string& folder) {
    std::vector<std::string> all;
    for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "sprites" / folder))
        if (file.path().extension() == ".json") all.push_back(folder + "/" + file.path().stem().string());
    std::ranges::sort(all);
    return all;
}
