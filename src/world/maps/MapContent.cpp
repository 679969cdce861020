/*
 * Turns a folder of Tiled JSON files into MapContent records. ReadKinds first numbers the tiles
 * and the things, because the grids and the scenery refer to them by number. One MapFile then
 * reads one map: the head, each layer, and at last what follows from several layers together, the
 * blocked cells and the places for gathering. Objects become typed placements, whose extra fields
 * are filled by name from the object's properties. Bad input ends in an exception that gathers
 * file, place and field on its way up.
 */
#include "world/maps/MapContent.h"
#include "engine/base/Json.h"
#include <algorithm>
#include <future>

namespace {
namespace json = boost::json;
constexpr float Pixels = 64;                            // of one unit

// An empty text gives no parts, while a trailing comma gives an empty last one: "a," becomes "a"
// and "".
std::vector<std::string> Split(std::string_view text) {
    std::vector<std::string> parts;
    // The end itself still counts as a start, which yields the empty part after a last comma; the
    // step to comma + 1 then leaves the loop.
    for (std::size_t from = 0; from <= text.size() && !text.empty();) {
        const std::size_t comma = std::min(text.find(',', from), text.size());
        parts.emplace_back(text.substr(from, comma - from));
        from = comma + 1;
    }
    return parts;
}

// Tiled has no lists: "one,two" is one, "Mining:one,Fishing:two" a table, "1.5,2" a place.
template <class T> T Property(const json::value& value) {
    if constexpr (std::is_same_v<T, std::vector<std::string>>) {
        return Split(Json::Read<std::string>(value));
    } else if constexpr (Keyed<T>) {
        T all;
        for (const std::string& pair : Split(Json::Read<std::string>(value))) {
            // The first colon divides, so a value may contain more of them. In "Mining:one" it is
            // at 6, which gives the key "Mining" and the text "one". Without a colon substr takes
            // the whole text, and the check below has to come before colon + 1 is used.
            const std::size_t colon = pair.find(':');
            const auto key = ValueOf<typename T::key_type>(std::string_view(pair).substr(0, colon));
            if (!key || colon == std::string::npos) throw Json::Error(fmt::format("\"{}\" is no pair of a known name and a text", pair));
            all[*key] = pair.substr(colon + 1);
        }
        return all;
    } else if constexpr (std::is_same_v<T, Vector2>) {
        const auto parts = Split(Json::Read<std::string>(value));
        if (parts.size() != 2) throw Json::Error("a place is two numbers with a comma");
        // Each half is parsed as JSON of its own, so "1.5,2" gives 1.5 and 2, and a half that is
        // no number throws.
        return {Json::Read<float>(Json::Parse(parts[0])), Json::Read<float>(Json::Parse(parts[1]))};
    } else {
        return Json::Read<T>(value);
    }
}

// Fills the described fields from an object's properties. A property that no field has is a slip of the pen.
template <class T> void Fill(T& record, const json::value* properties) {
    // An object without properties keeps the defaults of its record.
    if (!properties) return;
    for (const json::value& property : properties->as_array()) {
        const std::string_view name = property.at("name").as_string();
        bool known = false;
        // Visits the described fields one after another; the return leaves only the visit to this
        // field, not Fill. If a property is listed twice, the later value stays.
        boost::mp11::mp_for_each<Fields<T>>([&](auto field) {
            if (name != field.name) return;
            known = true;
            try {
                // The type of the field, not that of the JSON value, chooses how Property reads
                // the text.
                record.*field.pointer = Property<std::remove_cvref_t<decltype(record.*field.pointer)>>(property.at("value"));
            } catch (const std::exception& error) {
                throw Json::Error(fmt::format("{}: {}", name, error.what()));
            }
        });
        if (!known) throw Json::Error(fmt::format("there is no field \"{}\"", name));
    }
}

class MapFile {
public:
    MapFile(const std::filesystem::path& file, std::shared_ptr<const MapKinds> kinds) : file_(file) { map_.kinds = std::move(kinds); }

    // Gives the map away by moving it, so one MapFile serves for one reading. Head has to come
    // first, as the layers need the size and the origin of the map.
    MapContent Read() {
        const json::value root = Json::ReadFile(file_);
        In("the map", [&] { Head(root); });
        for (const json::value& layer : root.at("layers").as_array()) {
            const std::string name = Json::Read<std::string>(layer.at("name"));
            In(fmt::format("layer \"{}\"", name), [&] { Layer(name, layer); });
        }
        // Both steps combine layers, walls with scenery and marks with areas, so they wait until
        // all are read. This way the order of the layers in the file does not matter to them.
        In("layers", [&] {
            if (map_.soils.empty() || map_.walls.empty()) throw Json::Error("soil or walls are missing");
            Block();
            Gather();
        });
        return std::move(map_);
    }

private:
    template <class Work> void In(const std::string& where, Work work) {
        try {
            work();
        } catch (const std::exception& error) {
            const std::string text = error.what();
            // Calls are nested, an object within its layer. The innermost one has already put the
            // file in front, so the outer ones pass the error on unchanged and the closest place
            // is what one reads.
            if (text.starts_with(file_.string())) throw;
            throw Json::Error(fmt::format("{}, {}: {}", file_.string(), where, text));
        }
    }

    void Head(const json::value& root) {
        // The file name decides which map this is: Loren.tmj is read as Loren.
        const auto map = ValueOf<MapType>(file_.stem().string());
        if (!map) throw Json::Error("the file has no name of a map");
        map_.map = *map;
        map_.width = Json::Read<int>(root.at("width"));
        map_.height = Json::Read<int>(root.at("height"));
        if (map_.width < 1 || map_.height < 1 || map_.width > 4096 || map_.height > 4096) throw Json::Error("a map has 1 to 4096 cells a side");
        // left and bottom are the world coordinates of the lower left cell. Without these
        // properties they stay 0.
        for (const json::value& property : root.at("properties").as_array()) {
            if (property.at("name") == "left") map_.left = Json::Read<int>(property.at("value"));
            if (property.at("name") == "bottom") map_.bottom = Json::Read<int>(property.at("value"));
        }
    }

    void Layer(const std::string& name, const json::value& layer) {
        if (name == "soil") map_.soils = Tiles(layer);
        else if (name == "walls") map_.walls = Tiles(layer);
        else if (name == "gathering") marks_ = Tiles(layer);
        else if (name == "scenery") Scenery(layer);
        else
            for (const json::value& object : layer.at("objects").as_array()) Place(object);
    }

    // Needs width and height from Head and the kinds from the constructor, since each number must
    // be an index into them.
    std::vector<uint8_t> Tiles(const json::value& layer) const {
        const json::array& data = layer.at("data").as_array();
        if (data.size() != std::size_t(map_.width) * std::size_t(map_.height)) throw Json::Error("it has not one tile for each cell");
        std::vector<uint8_t> tiles(data.size());
        for (std::size_t i = 0; i < data.size(); ++i) {
            // A fraction, a text or a number too large for int64 becomes -1 and so fails the next
            // check. 0 passes, as an empty cell. The number in the message is the position in the
            // grid.
            const int64_t tile = data[i].is_int64() ? data[i].get_int64() : -1;
            if (tile < 0 || tile > 255 || tile >= int64_t(map_.kinds->all.size())) throw Json::Error(fmt::format("tile {} is unknown", i));
            tiles[i] = uint8_t(tile);
        }
        return tiles;
    }

    // Tiled counts pixels from the upper left corner.
    Vector2 Spot(const json::value& object) const {
        return {float(map_.left) + Json::Read<float>(object.at("x")) / Pixels,
                float(map_.bottom + map_.height) - Json::Read<float>(object.at("y")) / Pixels};
    }

    void Scenery(const json::value& layer) {
        const json::array& objects = layer.at("objects").as_array();
        map_.scenery.reserve(objects.size());
        for (const json::value& object : objects) {
            const int kind = Json::Read<int>(object.at("gid"));
            // Unlike in a grid, 0 is refused here: an object has to be something.
            if (kind < 1 || kind >= int(map_.kinds->all.size()))
                throw Json::Error(fmt::format("object {}: there is no thing {}", json::serialize(object.at("id")), kind));
            map_.scenery.push_back({uint16_t(kind), Spot(object)});
        }
        // Things with the same foot height keep their order from the file, so the result is the
        // same at each reading.
        std::stable_sort(map_.scenery.begin(), map_.scenery.end(), [](const auto& one, const auto& other) { return one.foot.y > other.foot.y; });
    }

    void Place(const json::value& object) {
        const json::object& fields = object.as_object();
        Placement frame;
        frame.name = Json::Read<std::string>(object.at("name"));
        // Either member may name the component; type wins if both are there.
        std::string component = Json::Read<std::string>(fields.contains("type") ? object.at("type") : object.at("class"));
        In(fmt::format("\"{}\" ({})", frame.name, component), [&] {
            if (fields.contains("width")) frame.size = Vector2{Json::Read<float>(object.at("width")), Json::Read<float>(object.at("height"))} / Pixels;
            // Spot gives the upper left corner, so the centre lies half the width to the right and
            // half the height down. A box of 128 by 64 pixels with its corner at (10, 20) has the
            // size 2 by 1 and the centre (11, 19.5).
            frame.centre = Spot(object) + Vector2{frame.size.x, -frame.size.y} / 2;
            frame.circle = fields.contains("ellipse");
            const json::value* properties = fields.if_contains("properties");
            // Appends a record, copies the common frame into its base part and fills the rest from
            // the properties. A plain Placement has no fields of its own, so its properties are
            // not looked at.
            const auto add = [&](auto& list) -> auto& {
                auto& record = list.emplace_back();
                static_cast<Placement&>(record) = frame;
                if constexpr (!std::is_same_v<std::remove_cvref_t<decltype(record)>, Placement>) Fill(record, properties);
                return record;
            };
            // The text for errors was made before this ran, so moving component into a character's
            // record does not spoil it. Parts such as CaveExit make no record but add to one that
            // exists.
            if (component == "Place") add(map_.places);
            else if (component == "Signpost") add(map_.signs);
            else if (component == "WarpController") add(map_.warps);
            else if (component == "PvpWarpController") add(map_.pvpWarps);
            else if (component == "SafeZoneCircle") add(map_.safeZones);
            else if (component == "RedDragonInvasionPvpZoneController") add(map_.pvpZones);
            else if (component == "CastleFightPortal") add(map_.castlePortals);
            else if (component == "ResourceSpotMapManager") add(map_.gathering);
            else if (component == "MonsterSpawnPoint") add(map_.monsters);
            else if (component == "MapBossSpawnPoint") add(map_.bosses);
            else if (component == "CaveInstance") add(map_.caves);
            else if (component.ends_with("Npc") || component == "Marketer") add(map_.characters).component = std::move(component);
            else if (component == "MonsterCircleSpawnPoint" || component == "MonsterSquareSpawnPoint")
                Owner(map_.monsters, frame).grounds.push_back(frame);
            else if (component == "CaveExit") Owner(map_.caves, frame).exit = frame;
            else if (component == "spawnPoint") Owner(map_.caves, frame).spawnPoint = frame.centre;
            else if (component == "monsterSpawnPoint") Owner(map_.caves, frame).monsterSpawnPoint = frame.centre;
            else if (component == "resourceSpawnPoint") Owner(map_.caves, frame).resourceSpawnPoints.push_back(frame.centre);
            else throw Json::Error("no component is called so");
        });
    }

    // Parts have the name of what they belong to, and stand behind it in the file.
    template <class T> static T& Owner(std::vector<T>& all, const Placement& part) {
        // Searches from the back, so where several owners share a name, the part goes to the one
        // read last before it.
        const auto found = std::find_if(all.rbegin(), all.rend(), [&](const T& each) { return each.name == part.name; });
        if (found == all.rend()) throw Json::Error("what it belongs to does not stand before it");
        return *found;
    }

    void Block() {
        auto blocked = std::make_shared<BlockedCells>(map_.left, map_.bottom, map_.width, map_.height);
        const uint8_t* tile = map_.walls.data();
        // The grid begins with the northernmost row, while BlockedCells takes world coordinates,
        // so y counts down as tile moves forward.
        for (int y = map_.bottom + map_.height - 1; y >= map_.bottom; --y)
            for (int x = map_.left; x < map_.left + map_.width; ++x)
                if (*tile++) blocked->Set(x, y);
        for (const SceneryPlacement& thing : map_.scenery) {
            const MapKinds::Kind& kind = map_.kinds->all[thing.kind];
            // Rounds to the cell where the row of blocked cells begins, centred on the foot. Two
            // wide at x 10 gives floor(9.5) = 9, so cells 9 and 10; one wide at 10.5 gives cell
            // 10. floor, unlike a bare cast, also rounds down below zero.
            const int x = int(std::floor(thing.foot.x - float(kind.blocksWide) / 2 + 0.5f)), y = int(std::floor(thing.foot.y));
            // The blocked cells reach north from the foot. A kind with 0 in either direction
            // blocks nothing.
            for (int up = 0; up < kind.blocksDeep; ++up)
                for (int along = 0; along < kind.blocksWide; ++along) blocked->Set(x + along, y + up);
        }
        map_.blocked = std::move(blocked);
    }

    // Places for ore and wood lie every 4 units, for fish every unit; one counts where a small box around it meets a marked cell.
    void Gather() {
        // Without a gathering layer the areas keep their lists empty.
        if (marks_.empty()) return;
        const auto marked = [&](float x, float y, uint8_t kind) {
            for (const float up : {-0.25f, 0.25f})
                for (const float along : {-0.25f, 0.25f}) {
                    // The four corners of the box are tested. For x 10.1 they lie at 9.85 and
                    // 10.35, so the cells 9 and 10 both count. Rows are counted from the north,
                    // hence the subtraction from the top row.
                    const int column = int(std::floor(x + along)) - map_.left, row = map_.bottom + map_.height - 1 - int(std::floor(y + up));
                    // An area may reach beyond the map; corners outside are passed over before the
                    // grid is indexed.
                    if (column >= 0 && row >= 0 && column < map_.width && row < map_.height &&
                        marks_[std::size_t(row) * std::size_t(map_.width) + std::size_t(column)] == kind)
                        return true;
                }
            return false;
        };
        const auto number = [&](std::string_view name) {
            const auto& all = map_.kinds->all;
            return uint8_t(std::find_if(all.begin(), all.end(), [&](const auto& kind) { return kind.name == name; }) - all.begin());
        };
        for (GatheringPlacement& area : map_.gathering) {
            const Vector2 corner = area.centre - area.size / 2;
            // Steps through the area from its lower left corner, with the far edge included. In an
            // area 8 wide, ore and wood are tried at x 2 and 6, fish at 0.5, 1.5 and so on up to
            // 7.5.
            const auto scan = [&](float first, float step, uint8_t kind, std::vector<Vector2>& places) {
                for (float x = first; x <= area.size.x; x += step)
                    for (float y = first; y <= area.size.y; y += step)
                        if (marked(corner.x + x, corner.y + y, kind)) places.push_back(corner + Vector2{x, y});
            };
            scan(2, 4, number("ore-and-wood"), area.oreLogsPossibleSpawns);
            scan(0.5f, 1, number("fish"), area.fishPossibleSpawns);
        }
    }

    std::filesystem::path file_;
    MapContent map_;
    std::vector<uint8_t> marks_;
};

// The tilesets of all maps: tiles.json and, numbered behind it, things.json.
std::shared_ptr<const MapKinds> ReadKinds(const std::filesystem::path& folder) {
    auto kinds = std::make_shared<MapKinds>();
    // Takes the number 0, so that an empty cell points to a kind without a name that blocks
    // nothing.
    kinds->all.emplace_back();
    // The order fixes the numbers in the map files: with three tiles, these are 1 to 3 and the
    // first thing is 4.
    for (const char* name : {"tiles.json", "things.json"}) {
        const std::filesystem::path file = folder / name;
        const json::value set = Json::ReadFile(file);
        try {
            for (const json::value& tile : set.at("tiles").as_array()) {
                MapKinds::Kind& kind = kinds->all.emplace_back();
                kind.name = Json::Read<std::string>(tile.at("type"));
                // Only blocksWide is told apart by name; the value of any other property goes to
                // blocksDeep.
                if (const json::value* properties = tile.as_object().if_contains("properties"))
                    for (const json::value& property : properties->as_array())
                        (property.at("name") == "blocksWide" ? kind.blocksWide : kind.blocksDeep) = Json::Read<int>(property.at("value"));
            }
        } catch (const std::exception& error) {
            // The kind is appended before its fields are read, so the last index is that of the
            // tile that failed.
            throw Json::Error(fmt::format("{}, tile {}: {}", file.string(), kinds->all.size() - 1, error.what()));
        }
    }
    return kinds;
}
}

// The tilesets are looked for in the folder of the map itself.
MapContent ReadMap(const std::filesystem::path& file) { return MapFile(file, ReadKinds(file.parent_path())).Read(); }

std::vector<MapContent> ReadMaps(const std::filesystem::path& folder) {
    // Read once and shared by all readers, which is possible without a lock because nobody changes
    // the kinds any more.
    const auto kinds = ReadKinds(folder);
    std::vector<std::future<MapContent>> readers;
    for (const MapType map : AllOf<MapType>()) {
        const std::filesystem::path file = folder / fmt::format("{}.tmj", NameOf(map));
        // Captures copies, since file ends with this turn of the loop while the reader still runs.
        // A map without a file is left out.
        if (std::filesystem::exists(file)) readers.push_back(std::async(std::launch::async, [=] { return MapFile(file, kinds).Read(); }));
    }
    std::vector<MapContent> maps;
    // Collects in the order of starting, not of finishing, which keeps the order of MapType. get
    // also throws again here what a reader threw.
    for (auto& reader : readers) maps.push_back(reader.get());
    if (maps.empty()) throw Json::Error(fmt::format("{}: there is no map", folder.string()));
    return maps;
}
