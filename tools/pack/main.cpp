// pack FROM MAPS TO: packs every sheet below FROM, the scenery for each map by itself. Packed pixels are read five
// times faster than PNG and need no image plug-in, so threads may read them while the window is still being built. Only
// what has changed is packed again.
#include "engine/base/Json.h"
#include <QImage>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <set>
#include <zstd.h>

namespace fs = std::filesystem;

namespace {

constexpr int Wide = 2048, High = 1920;  // of a page in the client
constexpr int Rim = 1;  // empty pixels around each frame keep its neighbours out of the filtered border

struct Plan {
    std::vector<QPoint> places;  // of each frame
    QSize size{Wide, High + 1};
};

// In rows of this width, high ones first, so that little is lost. Frames that look the same share a place.
Plan InRows(const boost::json::array& frames, int width) {
    const auto number = [&](std::size_t frame, int at) { return frames[frame].at(at).to_number<int>(); };
    std::map<std::pair<int, int>, std::vector<std::size_t>> same;
    for (std::size_t i = 0; i < frames.size(); ++i) same[{number(i, 1), number(i, 2)}].push_back(i);
    std::vector<const std::vector<std::size_t>*> order;
    for (const auto& [place, alike] : same) order.push_back(&alike);
    std::ranges::sort(
        order, std::greater(), [&](const auto* alike) { return std::pair(number(alike->front(), 4), alike->front()); });
    Plan plan{std::vector<QPoint>(frames.size()), {0, 0}};
    int x = Rim, y = Rim, high = 0;
    for (const auto* alike : order) {
        const int wide = number(alike->front(), 3);
        if (x > Rim && x + wide + Rim > width) {
            x = Rim;
            y += high + 2 * Rim;
            high = 0;
        }
        for (const std::size_t frame : *alike) plan.places[frame] = {x, y};
        plan.size = plan.size.expandedTo({x + wide + Rim, y + number(alike->front(), 4) + Rim});
        x += wide + 2 * Rim;
        high = std::max(high, number(alike->front(), 4));
    }
    return plan;
}

// Lays the frames of a sheet anew, in the smallest rectangle that fits on a page.
Plan Arrange(const boost::json::array& frames) {
    Plan best;
    const auto area = [](const Plan& plan) { return plan.size.width() * plan.size.height(); };
    for (int width = 256; width <= Wide; width += 64)
        if (Plan plan = InRows(frames, width);
            plan.size.width() <= Wide && plan.size.height() <= High && area(plan) < area(best)) {
            best = std::move(plan);
        }
    return best;
}

void Pack(const fs::path& from, const fs::path& to, const boost::json::array& frames, const std::vector<QPoint>& places,
    QSize size) {
    QImage sheet(QString::fromStdString(from.string()));
    if (sheet.isNull()) throw std::runtime_error(from.string() + ": cannot be read");
    sheet.convertTo(QImage::Format_RGBA8888_Premultiplied);
    QImage image(size, QImage::Format_RGBA8888_Premultiplied);
    image.fill(Qt::transparent);
    for (std::size_t i = 0; i < frames.size(); ++i) {
        const auto number = [&](int at) { return frames[i].at(at).to_number<int>(); };
        for (int row = 0; row < number(4); ++row)
            std::memcpy(image.scanLine(places[i].y() + row) + 4 * places[i].x(),
                sheet.constScanLine(number(2) + row) + 4 * number(1), static_cast<std::size_t>(4 * number(3)));
    }
    const auto bytes = static_cast<std::size_t>(image.sizeInBytes());
    std::vector<char> packed(ZSTD_compressBound(bytes));
    packed.resize(ZSTD_compress(packed.data(), packed.size(), image.constBits(), bytes, 7));
    fs::create_directories(to.parent_path());
    const fs::path half = to.string() + ".half";  // whoever stops the build leaves no damaged sheet behind
    std::ofstream(half, std::ios::binary).write(packed.data(), static_cast<std::streamsize>(packed.size()));
    fs::rename(half, to);
}

// The names of the things that stand on a map. A signpost also stands wherever it places a sign.
std::set<std::string> Scenery(const boost::json::value& map, const std::vector<std::string>& kinds) {
    std::set<std::string> names{"signpost"};
    for (const auto& layer : map.at("layers").as_array())
        if (layer.at("name") == "scenery")
            for (const auto& object : layer.at("objects").as_array())
                names.insert(kinds.at(object.at("gid").to_number<std::size_t>()));
    return names;
}

// A phone that shows one map needs no memory for the scenery of the others: each has a sheet of its own, "scenery/MAP".
std::map<std::string, boost::json::object> ByMap(const boost::json::object& sheet, const fs::path& maps) {
    std::vector<std::string> kinds{""};
    for (const char* name : {"tiles.json", "things.json"}) {
        const boost::json::value set = Json::ReadFile(maps / name);
        for (const auto& kind : set.at("tiles").as_array()) kinds.emplace_back(kind.at("type").as_string());
    }
    std::map<std::string, boost::json::object> sheets;
    for (const auto& file : fs::directory_iterator(maps)) {
        if (file.path().extension() != ".tmj") continue;
        const std::set<std::string> names = Scenery(Json::ReadFile(file.path()), kinds);
        boost::json::object& part = sheets[file.path().stem().string()] = sheet;
        boost::json::array frames;
        for (const auto& frame : sheet.at("frames").as_array())
            if (const std::string name(frame.at(0).as_string());
                names.contains(name) || names.contains(name.substr(0, name.rfind('_')))) {
                frames.push_back(frame);
            }
        part["frames"] = std::move(frames);
    }
    return sheets;
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 4) throw std::runtime_error("pack FROM MAPS TO");
    const fs::path from = arguments[1], maps = arguments[2], to = arguments[3];
    const auto made = fs::last_write_time(arguments[0]);  // another pack may lay everything elsewhere
    std::map<std::string, std::string> index;
    std::vector<std::future<void>> work;
    const auto finish = [&] {
        for (auto& each : std::exchange(work, {})) each.get();
    };
    const auto add = [&](const std::string& name, boost::json::object sheet, const fs::path& picture,
                         fs::file_time_type changed) {
        const fs::path packed = to / (name + ".pixels");
        boost::json::array& frames = sheet["frames"].as_array();
        const boost::json::array before = frames;
        const auto [places, size] = Arrange(frames);
        if (size.height() > High)
            throw std::runtime_error(name + " does not fit on a page of the client: paint it with fewer pixels");
        for (std::size_t i = 0; i < frames.size(); ++i) {
            frames[i].as_array()[1] = places[i].x();
            frames[i].as_array()[2] = places[i].y();
        }
        sheet["size"] = {size.width(), size.height()};
        index[name] = '"' + name + "\":" + boost::json::serialize(sheet);
        if (fs::exists(packed) && fs::last_write_time(packed) >= changed) return;
        work.push_back(std::async(std::launch::async, Pack, picture, packed, before, places, size));
        if (work.size() == 4) finish();
    };
    for (const auto& file : fs::recursive_directory_iterator(from)) {
        if (file.path().extension() != ".json") continue;
        const std::string name = fs::relative(file.path(), from).replace_extension().generic_string();
        const fs::path picture = fs::path(file.path()).replace_extension(".png");
        const auto changed = std::max({fs::last_write_time(picture), fs::last_write_time(file.path()), made});
        boost::json::object sheet = Json::ReadFile(file.path()).as_object();
        if (name != "scenery") add(name, std::move(sheet), picture, changed);
        else
            for (auto& [map, things] : ByMap(sheet, maps))
                add("scenery/" + map, std::move(things), picture,
                    std::max(changed, fs::last_write_time(maps / (map + ".tmj"))));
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
