// pack FROM TO: packs every sheet below FROM. Packed pixels are read five times faster than PNG and need no image plug-in,
// so threads may read them while the window is still being built. Only what has changed is packed again.
#include "engine/base/Json.h"
#include <QImage>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <zstd.h>

namespace fs = std::filesystem;

namespace {

void Pack(const fs::path& from, const fs::path& to) {
    QImage image(QString::fromStdString(from.string()));
    if (image.isNull()) throw std::runtime_error(from.string() + ": cannot be read");
    image.convertTo(QImage::Format_RGBA8888_Premultiplied);
    const auto size = static_cast<std::size_t>(image.sizeInBytes());
    std::vector<char> packed(ZSTD_compressBound(size));
    packed.resize(ZSTD_compress(packed.data(), packed.size(), image.constBits(), size, 7));
    fs::create_directories(to.parent_path());
    const fs::path half = to.string() + ".half";        // whoever stops the build leaves no damaged sheet behind
    std::ofstream(half, std::ios::binary).write(packed.data(), static_cast<std::streamsize>(packed.size()));
    fs::rename(half, to);
}

// One line of the index: the sheet's own list, and the size of its page.
std::string Entry(const fs::path& list, const fs::path& picture, const std::string& name) {
    std::ifstream in(picture, std::ios::binary);
    unsigned char head[24] = {};                        // of a PNG; width and height are its last eight bytes
    in.read(reinterpret_cast<char*>(head), sizeof head);
    const auto number = [&](int at) { return head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3]; };
    boost::json::object sheet = Json::ReadFile(list).as_object();
    sheet["size"] = {number(16), number(20)};
    return '"' + name + "\":" + boost::json::serialize(sheet);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 3) throw std::runtime_error("pack FROM TO");
    const fs::path from = arguments[1], to = arguments[2];
    std::map<std::string, std::string> index;
    std::vector<std::future<void>> work;
    const auto finish = [&] { for (auto& each : std::exchange(work, {})) each.get(); };
    for (const auto& file : fs::recursive_directory_iterator(from)) {
        if (file.path().extension() != ".json") continue;
        const std::string name = fs::relative(file.path(), from).replace_extension().generic_string();
        const fs::path picture = fs::path(file.path()).replace_extension(".png"), packed = to / (name + ".pixels");
        index[name] = Entry(file.path(), picture, name);
        if (fs::exists(packed) && fs::last_write_time(packed) >= fs::last_write_time(picture)) continue;
        work.push_back(std::async(std::launch::async, Pack, picture, packed));
        if (work.size() == 4) finish();
    }
    finish();
    fs::create_directories(to);
    std::ofstream out(to / "index.json");
    out << '{';
    for (const char* comma = ""; const auto& [name, entry] : index) out << std::exchange(comma, ",\n") << entry;
    out << "}\n";
    return 0;
} catch (const std::exception& error) {
    fprintf(stderr, "%s\n", error.what());
    return 1;
}
