// pack FROM TO: packs every sheet below FROM. Packed pixels are read five times faster than PNG and need no image plug-in,
// so threads may read them while the window is still being built. Only what has changed is packed again.
#include "engine/base/Json.h"
#include <QImage>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <numeric>
#include <zstd.h>

namespace fs = std::filesystem;

namespace {

constexpr int Width = 2048, Gap = 2;                    // of a page; the gap keeps neighbours out of the filtered border

// Lays the frames of a sheet anew, in rows as wide as a page, so that sheets lie on pages one below the other. High ones first,
// so that little is lost. Returns the size of it all.
std::pair<int, int> Arrange(boost::json::array& frames, std::vector<QPoint>& places) {
    std::vector<std::size_t> order(frames.size());
    std::iota(order.begin(), order.end(), 0);
    const auto number = [&](std::size_t frame, int at) { return frames[frame].at(at).to_number<int>(); };
    std::ranges::stable_sort(order, std::greater(), [&](std::size_t frame) { return number(frame, 4); });
    places.resize(frames.size());
    int x = 0, y = 0, high = 0, wide = 0;
    for (const std::size_t frame : order) {
        if (x + number(frame, 3) > Width) x = 0, y += high + Gap, high = 0;
        places[frame] = {x, y};
        x += number(frame, 3) + Gap;
        wide = std::max(wide, x - Gap), high = std::max(high, number(frame, 4));
    }
    return {wide, y + high};
}

void Pack(const fs::path& from, const fs::path& to, const boost::json::array& frames, const std::vector<QPoint>& places, QSize size) {
    QImage sheet(QString::fromStdString(from.string()));
    if (sheet.isNull()) throw std::runtime_error(from.string() + ": cannot be read");
    sheet.convertTo(QImage::Format_RGBA8888_Premultiplied);
    QImage image(size, QImage::Format_RGBA8888_Premultiplied);
    image.fill(Qt::transparent);
    for (std::size_t i = 0; i < frames.size(); ++i) {
        const auto number = [&](int at) { return frames[i].at(at).to_number<int>(); };
        for (int row = 0; row < number(4); ++row)
            std::memcpy(image.scanLine(places[i].y() + row) + 4 * places[i].x(), sheet.constScanLine(number(2) + row) + 4 * number(1), static_cast<std::size_t>(4 * number(3)));
    }
    const auto bytes = static_cast<std::size_t>(image.sizeInBytes());
    std::vector<char> packed(ZSTD_compressBound(bytes));
    packed.resize(ZSTD_compress(packed.data(), packed.size(), image.constBits(), bytes, 7));
    fs::create_directories(to.parent_path());
    const fs::path half = to.string() + ".half";        // whoever stops the build leaves no damaged sheet behind
    std::ofstream(half, std::ios::binary).write(packed.data(), static_cast<std::streamsize>(packed.size()));
    fs::rename(half, to);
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
        boost::json::object sheet = Json::ReadFile(file.path()).as_object();
        boost::json::array& frames = sheet["frames"].as_array();
        const boost::json::array before = frames;
        std::vector<QPoint> places;
        const auto [wide, high] = Arrange(frames, places);
        for (std::size_t i = 0; i < frames.size(); ++i) frames[i].as_array()[1] = places[i].x(), frames[i].as_array()[2] = places[i].y();
        sheet["size"] = {wide, high};
        index[name] = '"' + name + "\":" + boost::json::serialize(sheet);
        const auto changed = std::max(fs::last_write_time(picture), fs::last_write_time(file.path()));
        if (fs::exists(packed) && fs::last_write_time(packed) >= changed) continue;
        work.push_back(std::async(std::launch::async, Pack, picture, packed, before, places, QSize(wide, high)));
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
