/*
 * Looks for data folders beside the running program first, then where it was built; the content
 * folder is looked up once and kept.
 */
#include "engine/base/Content.h"

std::filesystem::path GameFolder(const char* name, const char* built) {
    std::error_code unknown;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", unknown);
    // /opt/bin/game leads to /opt/share/vaelmoor.
    const auto installed = program.parent_path().parent_path() / "share/vaelmoor" / name;
    return std::filesystem::exists(installed, unknown) ? installed : built;
}

const std::filesystem::path& ContentFolder() {
    static const std::filesystem::path folder = GameFolder("content", CONTENT_FOLDER);
    return folder;
}
