#pragma once
#include <filesystem>

// What designers edit: items, monsters, maps, sprites, sounds.
const std::filesystem::path& ContentFolder();
