#pragma once
#include <filesystem>

// What designers edit: items, monsters, maps, sprites, sounds.
const std::filesystem::path& ContentFolder();

// A folder that the program reads: below ../share/vaelmoor as it was installed or unpacked, else
// where the build has it.
std::filesystem::path GameFolder(const char* name, const char* built);
