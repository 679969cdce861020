/*
 * Turns a map's content into what is drawn: soil layers with raised walls on top, and a list of
 * scenery with its pictures and effects. The constructor does all of this once; Lay runs while the
 * members are still being initialised, so it is static and gets the map as an argument. Afterwards
 * Near reads the finished list, and SoilAt goes straight to the content's grids.
 */
#include "client/world/MapPicture.h"

#include "engine/base/Log.h"
#include <algorithm>

namespace {

// The soils from below.
const std::pair<const char*, Soil> kOrder[] = {{"void", Soil::Void}, {"water", Soil::Water}, {"ice", Soil::Ice}, {"sand", Soil::Sand}, {"dirt", Soil::Dirt},
    {"cobble", Soil::Cobble}, {"flagstone", Soil::Flagstone}, {"obsidian", Soil::Obsidian}, {"grit", Soil::Grit}, {"marble", Soil::Marble}, {"starstone", Soil::Starstone},
    {"grass", Soil::Grass}, {"frost", Soil::Frost}, {"snow", Soil::Snow}};

// What the mountains of each map are made of, and how high they rise.
struct Rock { MapType map; Soil top; int bank; QRgb cut; };
// The last row also serves maps that have no row of their own, so a new row belongs before it.
const Rock kRocks[] = {{MapType::Loren, Soil::Grass, 88, 0xffa98767}, {MapType::Frigidia, Soil::Snow, 88, 0xff8da2cc}, {MapType::RuinedTower, Soil::Dark, 88, 0xff7a6078},
    {MapType::Atlantis, Soil::Obsidian, 88, 0xff5d5680}, {MapType::Castle, Soil::Dark, 96, 0xff8a7f90}, {MapType::Cave, Soil::Dark, 84, 0xff7a6078},
    {MapType::DarkDimension, Soil::Obsidian, 58, 0xff6b5a86}, {MapType::Tarkan, Soil::Dirt, 110, 0xffcf8256}};

}  // namespace

// The content must be set first, as the ground, the mood and the upper edge are read from it. Near
// needs the things sorted by y, and the order of the scenery is kept here, so it must come sorted
// from the upper edge down.
MapPicture::MapPicture(std::shared_ptr<const MapContent> map) : content(std::move(map)), ground(Lay(*content)), mood(MoodOf(content->map)), top_(content->bottom + content->height) {
    const std::string things = "scenery/" + std::string(NameOf(content->map)) + ":";
    for (const SceneryPlacement& thing : content->scenery) {
        const std::string& kind = content->kinds->all[thing.kind].name;
        const auto [sheet, frame] = FindFrame(things + kind);
        if (frame) things_.push_back({On(thing.foot), sheet, frame, kind == "bridge", GlowOf(kind), BreathOf(kind), sheet->Run(kind)->count});
        else Log::Warning("there is no picture of \"{}\"", kind);
    }
}

Ground MapPicture::Lay(const MapContent& map) {
    const int wide = map.width, high = map.height;
    const auto& kinds = map.kinds->all;
    const auto named = [](const char* name) { return [name](const MapKinds::Kind& kind) { return kind.name == name; }; };
    auto at = [&](int x, int y) { return static_cast<size_t>(std::clamp(y, 0, high - 1)) * wide + std::clamp(x, 0, wide - 1); };
    // Translates the number of a kind into its place in kOrder. Kinds that are not listed there
    // keep 0, the place of the void.
    std::vector<uint8_t> order(kinds.size()), ranks;
    for (size_t k = 0; k < std::size(kOrder); ++k) {
        const auto kind = std::ranges::find_if(kinds, named(kOrder[k].first));
        if (kind != kinds.end()) order[static_cast<size_t>(kind - kinds.begin())] = static_cast<uint8_t>(k);
    }
    std::array<bool, std::size(kOrder)> used{};
    for (uint8_t soil : map.soils) ranks.push_back(order[soil]), used[ranks.back()] = true;
    const bool floating = used[0], icy = used[2];
    Ground ground(wide, high, floating ? Soil::Void : Soil::Water);
    int land = 0;   // how many soils lie over the deep
    for (int k = floating ? 1 : 2; k < static_cast<int>(std::size(kOrder)); ++k) {
        const Soil soil = kOrder[k].second;
        if (!used[static_cast<size_t>(k)] && (soil != Soil::Sand || icy)) continue;     // where there is no ice, sand lies below everything: it makes the shores
        // The first layer over the void gets 58 and the second 15; without a void the first gets
        // 15. `land == floating` compares a count with 0 or 1.
        const int bank = !land && floating ? 58 : land == floating ? 15 : soil == Soil::Frost || soil == Soil::Snow ? 8 : 0;
        // High soils lie under all that is higher; thin ones only reach a corner far, or they would peep out elsewhere.
        ground.Lay(soil, [&](int x, int y) {
            // A layer with a bank covers all corners of its rank and above. One without covers a
            // higher corner only if one of the nine cells around and including it has exactly rank
            // k.
            const int rank = ranks[at(x, y)];
            if (rank <= k || bank) return rank >= k;
            for (int i = 0; i < 9; ++i)
                if (ranks[at(x + i % 3 - 1, y + i / 3 - 1)] == k) return true;
            return false;
        }, bank, floating ? 0xff6b5a86 : icy ? 0xff8fb2d6 : 0xff9a6b48);
        ++land;
    }
    // Raised walls keep their cut side inside their own cells.
    auto raise = [&](const char* kind, Soil top, int bank, QRgb cut, bool built) {
        const auto last = std::find_if(kinds.rbegin(), kinds.rend(), named(kind));     // a soil and a wall can share a name; the soil comes first
        if (last == kinds.rend()) return;
        const auto number = static_cast<uint8_t>(kinds.rend() - last - 1);
        // A corner rises only if six cells hold this wall: two columns by three rows. A wall one
        // column or two rows thick stays flat, except at the map's edge, where clamped cells count
        // twice.
        ground.Lay(top, [&, number](int x, int y) {
            for (int j = -1; j <= 1; ++j)
                for (int i = -1; i <= 0; ++i)
                    if (map.walls[at(x + i, y + j)] != number) return false;
            return true;
        }, bank, cut, built);
    };
    const Rock& rock = *std::find_if(std::begin(kRocks), std::end(kRocks) - 1, [&](auto& r) { return map.map == r.map; });
    raise("rock", rock.top, rock.bank, rock.cut, false);
    raise("cavern", Soil::Dark, 84, 0xff7a6078, false);
    raise("masonry", rock.top == Soil::Dark ? Soil::Dark : Soil::Masonry, 96, 0xff8a7f90, true);
    return ground;
}

std::vector<const Thing*> MapPicture::Near(QRectF part) const {
    std::vector<const Thing*> all;
    // Finds the first thing at or below the upper edge, then walks down to the lower one. The
    // pointers lead into things_, so they hold only while this MapPicture lives.
    auto from = std::ranges::lower_bound(things_, part.top(), {}, [](const Thing& thing) { return thing.at.y(); });
    for (; from != things_.end() && from->at.y() < part.bottom(); ++from)
        if (from->at.x() > part.left() && from->at.x() < part.right()) all.push_back(&*from);
    return all;
}

std::string_view MapPicture::SoilAt(int x, int y) const {
    const std::vector<uint8_t>& soils = content->soils;
    const int wide = content->width;
    if (x < 0 || y < 0 || x + 1 >= wide || y + 1 >= content->height) return {};
    const size_t at = static_cast<size_t>(y) * wide + x;
    if (soils[at] != soils[at + 1] || soils[at] != soils[at + wide] || soils[at] != soils[at + wide + 1]) return {};
    // Wall 0 means none, and a forest does not hide its soil. The name returned is a view into the
    // content.
    const uint8_t wall = content->walls[at];
    return wall && content->kinds->all[wall].name != "forest" ? std::string_view() : content->kinds->all[soils[at]].name;
}
