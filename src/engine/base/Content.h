#pragma once
#include <filesystem>

// Where the files are that designers edit: items, monsters, maps, sprites, sounds.
const std::filesystem::path& ContentFolder();

// The path of a folder that the program reads: in ../share/vaelmoor beside an installed or unpacked program, else in
// the checkout from which it was built.
std::filesystem::path GameFolder(const char* name, const char* built);
