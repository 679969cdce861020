/*
 * Turns the sprite index and the packed pixel files into sheets that the renderer can look up by
 * path and frame name. The index is read once, at the first lookup, and the resulting table stays
 * unchanged, so pointers to its sheets and frames can be kept. Pixels are not loaded with it: each
 * call of Read unpacks them anew from the sheet's own file. A look such as "air:snow" is split
 * into path and name before it is searched.
 */
#include "client/world/Sheets.h"

#include "client/world/PixelMemory.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include <cstdio>
#include <filesystem>
#include <map>
#include <zstd.h>

namespace {

std::string Packed(const std::string& name) {
    static const std::filesystem::path folder = GameFolder("sprites", PACKED_FOLDER);
    return folder / name;
}

Sheet ReadList(std::string path, const boost::json::value& list) {
    Sheet sheet;
    sheet.path = std::move(path);
    sheet.size = {
        static_cast<int>(list.at("size").at(0).as_int64()), static_cast<int>(list.at("size").at(1).as_int64())};
    sheet.facings = static_cast<int>(list.at("facings").as_int64());
    // Divides pixels into world units. The foot is negated below, so the box is relative to the
    // point where the figure stands: a foot 30 pixels down at 60 pixels a unit gives a top of
    // -0.5.
    const double unit = Unit * list.at("pixels").to_number<double>();
    for (const boost::json::value& f : list.at("frames").as_array()) {
        const auto number = [&](int at) { return f.at(at).to_number<double>(); };  // x, y, width, height, foot, shadow
        const std::string name(f.at(0).as_string());
        const int index = static_cast<int>(sheet.frames.size());
        sheet.names.emplace(name, Pose{index, 1});
        // Frames 4 to 6 named "snow_0" to "snow_2" also make a run "snow" with first 4 and count
        // 3. Only these two numbers are kept, so the frames of a run must follow each other in the
        // list.
        if (const auto end = name.rfind('_'); end != name.npos)
            ++sheet.names.try_emplace(name.substr(0, end), Pose{index, 0}).first->second.count;
        sheet.frames.push_back({{number(1), number(2), number(3), number(4)},
            {-number(5) / unit, -number(6) / unit, number(3) / unit, number(4) / unit},
            static_cast<float>(number(7) / Unit)});
    }
    // 40 frames in 8 facings give 5 columns; the lower bound of 1 avoids a division by zero.
    sheet.columns = static_cast<int>(sheet.frames.size()) / std::max(1, sheet.facings);
    for (const boost::json::value& p : list.at("poses").as_array()) {
        const Pose pose{static_cast<int>(p.at(1).as_int64()), static_cast<int>(p.at(2).as_int64())};
        const boost::json::string& name = p.at(0).as_string();
        for (auto [known, to] :
            {std::pair{"stand", &sheet.stand}, {"walk", &sheet.walk}, {"strike", &sheet.strike}, {"draw", &sheet.draw},
                {"fallen", &sheet.fallen}, {"hover", &sheet.hover}, {"glide", &sheet.glide}, {"beat", &sheet.beat}}) {
            if (name == known) *to = pose;
        }
    }
    return sheet;
}

}  // namespace

const Pose* Sheet::Run(const std::string& name) const {
    const auto found = names.find(name);
    return found == names.end() ? nullptr : &found->second;
}

const Frame* Sheet::Find(const std::string& name) const {
    const Pose* run = Run(name);
    return run ? &frames[static_cast<std::size_t>(run->first)] : nullptr;
}

QImage Sheet::Read() const {
    const std::string file = Packed(path + ".pixels");
    std::error_code missing;
    const std::uintmax_t length = std::filesystem::file_size(file, missing);
    // After a failure the length is no real size, so nothing is allocated by it.
    const auto packed = std::make_unique_for_overwrite<char[]>(missing ? 0 : length);
    QImage image = MappedImage(size, QImage::Format_RGBA8888_Premultiplied);
    std::FILE* in = missing ? nullptr : std::fopen(file.c_str(), "rb");
    const bool whole = in && std::fread(packed.get(), 1, length, in) == length;
    if (in) std::fclose(in);
    const auto bytes = static_cast<std::size_t>(image.sizeInBytes());
    // An error code of zstd is also a number, but not the expected size, so one comparison catches
    // damaged data and a wrong length.
    if (whole && ZSTD_decompress(image.bits(), bytes, packed.get(), length) == bytes) return image;
    Log::Error("{} cannot be read; build the target \"sprites\"", file);
    // A failed unpacking may have left part of a picture behind.
    image.fill(Qt::transparent);
    return image;
}

static const std::unordered_map<std::string, Sheet>& AllSheets() {
    static const std::unordered_map<std::string, Sheet> all = [] {
        std::unordered_map<std::string, Sheet> sheets;
        const boost::json::value index = Json::ReadFile(Packed("index.json"));
        for (const auto& [name, list] : index.as_object()) sheets.emplace(name, ReadList(name, list));
        return sheets;
    }();
    return all;
}

const Sheet* FindSheet(const std::string& path) {
    const auto found = AllSheets().find(path);
    return found == AllSheets().end() ? nullptr : &found->second;
}

std::pair<std::string, std::string> SplitLook(const std::string& look) {
    const auto colon = look.find(':');
    return colon == look.npos ? std::pair{look, std::string()}
                              : std::pair{look.substr(0, colon), look.substr(colon + 1)};
}

std::pair<const Sheet*, const Frame*> FindFrame(const std::string& look) {
    const auto [path, name] = SplitLook(look);
    // The frame can be null here although the sheet is not.
    if (const Sheet* sheet = FindSheet(path)) return {sheet, sheet->Find(name)};
    // Otherwise the path is taken as a folder. The map has no fixed order, so a frame name should
    // occur in only one sheet of it.
    for (const auto& [each, sheet] : AllSheets())
        if (each.starts_with(path + "/"))
            if (const Frame* frame = sheet.Find(name)) return {&sheet, frame};
    return {};
}
