/*
 * Makes a directory with a random number in its name under the system's temporary one, and removes
 * it with all its contents on destruction.
 */
#pragma once
#include <filesystem>
#include <fstream>
#include <random>

// An empty folder for one test; it goes with the test.
struct Folder {
    std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("vaelmoor-" + std::to_string(std::random_device{}()));
    Folder() { std::filesystem::create_directories(path); }
    ~Folder() { std::filesystem::remove_all(path); }
    // A copy would remove the directory while the other still uses it.
    Folder(const Folder&) = delete;

    std::filesystem::path Write(const std::string& name, const std::string& text) const {
        std::ofstream(path / name) << text;
        return path / name;
    }
    std::string Read(const std::string& name) const {
        std::ifstream from(path / name);
        return {std::istreambuf_iterator<char>(from), {}};
    }
};
