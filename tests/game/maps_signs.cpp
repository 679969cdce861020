/*
 * Reads the signposts of the maps and checks that someone who follows an arrow gets to what the
 * line names. For each map Country works out which cells are road and where the named places lie.
 * Named turns the words of a line into one or more target spots, with HuntingGround choosing among
 * monster grounds. WhyLost then compares the arrow with the steps left to the target, first along
 * a road and otherwise over open ground, and gives an empty text if the sign is right.
 */
#include "crowd/StepsTo.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <cmath>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace {

using Cell = std::array<int, 2>;
// Rounds down, since a plain cast would put -0.5 into cell 0 instead of -1.
Cell CellOf(Vector2 at) { return {int(std::floor(at.x)), int(std::floor(at.y))}; }

struct Country {
    // The roads begin as a copy of the blocked cells, and the loop below closes whatever is not
    // paved as well.
    explicit Country(const MapContent& map) : map(map), roads(*map.blocked) {
        const std::set<std::string_view> paved{"dirt", "cobble", "frost", "flagstone", "obsidian", "marble"};
        const auto isPaved = [&](int column, int row) {
            // Beyond the last row or column the last one is read again, so the corners of the
            // outermost cells stay inside soils.
            const int at = std::min(row, map.height - 1) * map.width + std::min(column, map.width - 1);
            return paved.contains(map.kinds->all[map.soils[std::size_t(at)]].name);
        };
        for (int row = 0; row < map.height; ++row)
            for (int column = 0; column < map.width; ++column)
                if (isPaved(column, row) + isPaved(column + 1, row) + isPaved(column, row + 1) +
                        isPaved(column + 1, row + 1) <
                    3) {
                    // A cell is road if at least three of its four corners are paved. Rows count
                    // from the top while y grows upwards, so row 0 becomes the highest y.
                    roads.Set(map.left + column, map.bottom + map.height - 1 - row);
                }
        // The game passes over the names of places.
        std::ifstream file(std::string(SOURCE_DIR "/content/maps/").append(NameOf(map.map)) + ".tmj");
        // The search goes line by line, so a place is found only if type, name, x and y stand in
        // this order on one line.
        const std::regex place(R"re("type":"Place","name":"([^"]*)","x":([\d.]+),"y":([\d.]+))re");
        std::smatch found;
        for (std::string line; std::getline(file, line);)
            if (std::regex_search(line, found, place))
                places[found[1]] = {float(map.left) + std::stof(found[2]) / 64,
                    float(map.bottom + map.height) - std::stof(found[3]) / 64};
    }

    // A place is wide: the nearest of its grounds for the level that the words name.
    Vector2 HuntingGround(const std::string& words, Vector2 place, Vector2 post) const {
        const auto level = words.find("level ");
        if (level == words.npos || words.ends_with("boss")) return place;
        const auto grounds = [&](auto&& see) {
            // atoi stops at the first character that is no digit, so a range of levels would count
            // by its lower end.
            for (const MonsterGroupPlacement& group : map.monsters)
                if (group.minLevel == std::atoi(&words[level + 6]))
                    for (const Placement& each : group.grounds) see(group, each.centre);
        };
        const MonsterGroupPlacement* own = nullptr;
        // Infinitely far away, so that the first ground seen is nearer.
        Vector2 found{INFINITY, 0};
        grounds([&](const MonsterGroupPlacement& group, Vector2 at) {
            if (Distance(at, place) >= Distance(found, place)) return;
            own = &group;
            found = at;
        });
        if (!own) return place;  // another map
        grounds([&](const MonsterGroupPlacement& group, Vector2 at) {
            // The first pass found the group whose ground is nearest to the place; this one takes
            // the ground nearest to the post among those with the same monsters and level.
            if (group.monsterPrefabs == own->monsterPrefabs && Distance(at, post) < Distance(found, post)) found = at;
        });
        return found;
    }

    // Where the words of a sign lead; nowhere: they say what stands beside it.
    std::vector<Vector2> Named(const std::string& words, Vector2 post) const {
        // Cuts at whichever mark comes first. A missing one gives npos, the largest value, so min
        // passes over it, and without both the whole text is the name.
        const std::string name = words.substr(0, std::min(words.find(", level"), words.find(':')));
        if (map.map == MapType::Loren && (words.find("Loren") != words.npos || name == "Square"))
            return {MapHelper::SpawnPoint};
        for (const auto& [title, at] : places) {
            if (title != name && !title.ends_with(" The " + name)) continue;
            for (const WarpPlacement& warp : map.warps)  // to another floor of the tower
                if (std::isdigit(title[0]) && NameOf(warp.to) == fmt::format("RuinedTower{}", title[0]) &&
                    warp.to > warp.from) {
                    // A title that begins with 3 lies on RuinedTower3, so the sign means the
                    // passage up to that floor. If the map has no such passage, the place itself
                    // is the target.
                    return {warp.centre};
                }
            return {HuntingGround(words, at, post)};
        }
        std::string ofMap = name;
        // Names of map types have no spaces, so "Ruined Tower" has to become "RuinedTower" before
        // the comparison.
        std::erase(ofMap, ' ');
        for (const WarpPlacement& warp : map.warps)
            if (NameOf(warp.to) == ofMap) return {warp.centre};
        // One line can name several crafts, or one that several people have; the arrow is then
        // checked for each of them.
        std::vector<Vector2> crafts;
        for (const NeutralNpcPlacement& person : map.characters) {
            const std::string_view craft =
                person.component == "GuildMasterNpc"            ? "Guilds"
                : person.component == "TrialsShardMerchantNpc"  ? "Trials shop"
                : person.professionType == ProfessionType::Misc ? "Three for one"
                : person.professionType == ProfessionType::Jewelery
                    ? "Jewelry"
                    : NameOf(person.professionType);
            if (words.find(craft) != words.npos) crafts.push_back(person.centre);
        }
        return crafts;
    }

    // Whether one comes nearer who goes a few steps that way, and turns with the road where it bends.
    static bool ComesNearer(const BlockedCells& ground, const StepsTo& steps, Cell from, Cell way) {
        Cell at = from;
        for (int far = 1; far <= 8; ++far) {
            std::optional<Cell> next;
            for (const int aside : {0, 1, -1}) {
                // Adding the swapped way turns the step into a diagonal: for (0, 1) the choices
                // are (0, 1), (1, 1) and (-1, 1). The diagonals are tried only if straight on is
                // blocked, and the one with fewer steps left wins.
                const Cell each{at[0] + way[0] + aside * way[1], at[1] + way[1] + aside * way[0]};
                if (ground.Blocked(each[0], each[1])) continue;
                if (!next || steps.From(each[0], each[1]) < steps.From((*next)[0], (*next)[1])) next = each;
                if (aside == 0) break;
            }
            if (!next) return false;
            at = *next;
            const int left = steps.From(at[0], at[1]);
            // Arriving counts at once, but coming nearer only from the fourth step on, so a short
            // gain that is lost again does not pass.
            if (left == 0 || (far >= 4 && left < steps.From(from[0], from[1]))) return true;
        }
        return false;
    }

    std::string WhyLost(Vector2 post, Cell way, Vector2 to) const {
        const BlockedCells& free = *map.blocked;
        // Posts and targets may stand on blocked cells, so both are moved to the nearest free one
        // before steps are counted.
        const Cell from = CellOf(free.NearestFree(post));
        const StepsTo steps(free, free.NearestFree(to));
        bool isRoad = false;
        const int direct = steps.From(from[0], from[1]);
        if (direct == StepsTo::Unreached) return "no way leads there";
        if (direct <= 12) return "";  // it is in sight
        // A post can stand closer to another road than to the one it points along, so the road
        // three cells ahead is tried too.
        const Vector2 ahead = post + Vector2{float(way[0]), float(way[1])} * 3;
        for (const Vector2 road : {roads.NearestFree(post), roads.NearestFree(ahead)}) {
            if (Distance(road, post) > 5) continue;
            const StepsTo along(roads, road);
            // Of the cells that this road connects, the search keeps the one with the fewest steps
            // left to the target over open ground.
            Cell end = CellOf(road);  // where one leaves the road
            for (int y = map.bottom; y < map.bottom + map.height; ++y)
                for (int x = map.left; x < map.left + map.width; ++x)
                    if (along.From(x, y) != StepsTo::Unreached && steps.From(x, y) < steps.From(end[0], end[1]))
                        end = {x, y};
            const int length = along.From(end[0], end[1]);
            // With 40 direct steps a road may take up to 70; a longer one, or one of 8 steps or
            // less, does not decide.
            if (length <= 8 || length > 1.5 * direct + 10) continue;  // it is not the way there
            const StepsTo toEnd(roads, {float(end[0]) + 0.5f, float(end[1]) + 0.5f});
            if (ComesNearer(roads, toEnd, CellOf(road), way)) return "";
            // Set only when a road that fits was not followed by the arrow; open ground is then no
            // excuse any more.
            isRoad = true;
        }
        if (isRoad) return "the road leads elsewhere";
        return ComesNearer(free, steps, from, way) ? "" : "the way leads elsewhere";
    }

    // Only a reference, so the map has to outlive the Country.
    const MapContent& map;
    BlockedCells roads;
    std::map<std::string, Vector2> places;
};

}  // namespace

TEST(Signposts, PointAlongTheWay) {
    const std::map<std::string, Cell> arrows{{"↑", {0, 1}}, {"↓", {0, -1}}, {"←", {-1, 0}}, {"→", {1, 0}}};
    int walked = 0;
    for (const MapContent& map : *Maps::Content()) {
        if (map.signs.empty()) continue;
        const Country country(map);
        for (const Placement& post : map.signs) {
            std::istringstream lines(post.name);
            for (std::string line; std::getline(lines, line);) {
                // An arrow takes three bytes in UTF-8 and a space follows, so the words begin at
                // 4; substr throws if the line is shorter than that.
                const std::string arrow = line.substr(0, 3), words = line.substr(4);
                const std::vector<Vector2> ends = country.Named(words, post.centre);
                EXPECT_TRUE(!ends.empty() || map.map == MapType::Castle) << words << " is nowhere";
                for (const Vector2 to : ends) {
                    ++walked;
                    EXPECT_EQ(country.WhyLost(post.centre, arrows.at(arrow), to), "")
                        << NameOf(map.map) << " " << post.centre.x << ", " << post.centre.y << ": " << line;
                }
            }
        }
    }
    // Without this the test would also pass if no sign were read at all.
    EXPECT_GT(walked, 100);
}
