/*
 * Finds the hunts of a map and names them after its places. Gather merges all monster groups with
 * the same hunt name into one entry; AllOf then pairs hunts with places, sorts the pairs by
 * preference and gives each place away at most once. The place pointers lead into the map's
 * content, which must outlive the hunts.
 */
#include "client/screens/hud/Hunt.h"

#include "client/controls/Words.h"
#include "entities/MonsterKinds.h"
#include <ranges>

// Compares squares and takes a single root at the end. There must be at least one ground, which
// Gather ensures by dropping hunts without any.
float Hunt::Far(Vector2 at) const {
    return std::sqrt(std::ranges::min(
        grounds | std::views::transform([at](const Placement& each) { return SquareDistance(each.centre, at); })));
}

QString Hunt::Who() const {
    QStringList names;
    for (const std::string& each : who) names.push_back(Text(each));
    return names.join(", ");
}

namespace {

std::vector<Hunt> Gather(const MapContent& map) {
    std::vector<Hunt> hunts;
    for (const MonsterGroupPlacement& group : map.monsters) {
        const std::string name(group.Hunt());
        auto hunt = std::ranges::find(hunts, name, &Hunt::name);
        if (hunt == hunts.end()) hunt = hunts.insert(hunt, {.name = name});
        // The defaults 1000 and 0 give way to the first group's levels; groups of 5 to 8 and 7 to
        // 12 make a hunt of 5 to 12.
        hunt->from = std::min(hunt->from, group.minLevel);
        hunt->to = std::max(hunt->to, group.maxLevel);
        hunt->grounds.insert(hunt->grounds.end(), group.grounds.begin(), group.grounds.end());
        for (const std::string& asset : group.monsterPrefabs)
            if (const auto kind = std::ranges::find(MonsterKinds::All(), asset, &MonsterKind::asset);
                kind != MonsterKinds::All().end() && !kind->_isDummy) {
                hunt->who.insert(kind->_name);
            }
    }
    std::erase_if(hunts, [](const Hunt& hunt) { return hunt.who.empty() || hunt.grounds.empty(); });
    return hunts;
}

// The level that signposts give for a place, or 0.
int LevelOnSigns(const MapContent& map, const Placement& place) {
    // The 8 is the length of ", level ": for a place "Old Mill" the sign "Old Mill, level 20"
    // gives 20.
    for (const Placement& sign : map.signs)
        if (const auto at = sign.name.find(place.name + ", level "); at != sign.name.npos)
            return std::atoi(sign.name.c_str() + at + place.name.size() + 8);
    return 0;
}

}  // namespace

// Names each hunt after a place near by: if possible after one whose signpost tells the hunt's level, else after the
// nearest one without a level.
std::vector<Hunt> Hunt::AllOf(const MapContent& map) {
    std::vector<Hunt> hunts = Gather(map);
    struct Pair {
        bool unsaid;
        float far;
        const Placement* place;
        Hunt* hunt;
    };
    // The pairs point into hunts, so nothing may be added to or erased from it until the names are
    // given.
    std::vector<Pair> pairs;
    for (const Placement& place : map.places)
        for (Hunt& hunt : hunts)
            if (const int level = LevelOnSigns(map, place); !level || level == hunt.from)
                pairs.push_back({!level, hunt.Far(place.centre), &place, &hunt});
    // False sorts before true, so the pairs whose sign tells the right level come first, and
    // within both halves the nearer ones.
    std::ranges::sort(pairs, {}, [](const Pair& pair) { return std::pair(pair.unsaid, pair.far); });
    // A place is entered here as the last test, so only a hunt that has no name yet and is near
    // enough uses it up.
    std::set<const Placement*> named;
    for (const Pair& pair : pairs)
        if (!pair.hunt->place && pair.far < 24 && named.insert(pair.place).second) pair.hunt->place = pair.place;
    // A hunt without a name goes if a named one near it has the same monsters and levels.
    std::erase_if(hunts, [&, all = hunts](const Hunt& hunt) {
        // Searches the copy, because erase_if moves the elements of hunts while it runs.
        return !hunt.place && std::ranges::any_of(all, [&](const Hunt& other) {
            return other.place && other.who == hunt.who && other.from <= hunt.from && other.to >= hunt.to &&
                   hunt.Far(other.place->centre) < 24;
        });
    });
    return hunts;
}
