#include "engine/base/Content.h"

// The build names the folder of the checkout; a program that was moved elsewhere brings its content along.
const std::filesystem::path& ContentFolder() {
    static const std::filesystem::path folder = std::filesystem::exists("content/items") ? "content" : CONTENT_FOLDER;
    return folder;
}
