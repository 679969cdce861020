// New paths a second on one core, as monsters ask for them: from their grounds around a wall to somebody up to 8 units
// away whom they can't see, and every tenth home from 15 units. Target: 40,000.
#include "Usage.h"
#include "engine/base/Random.h"
#include "world/maps/Maps.h"
#include "world/paths/PathFinder.h"
#include <cstdio>

// Draws 20,000 requests for each map that has monster grounds, and only then runs them through one
// PathFinder, so that the drawing and its wall checks stay out of the measured time. Times, empty
// answers and visited cells add up over the maps, and a rate below the target makes the exit code
// 1.
int main() {
    Random chance(1);
    const Random::Use use(chance);
    struct Request {
        Vector2 from, to;
    };
    uint64_t paths = 0, empty = 0, cells = 0;
    double seconds = 0, longest = 0;
    for (const MapContent& map : *Maps::Content()) {
        std::vector<Request> requests;
        // The castle.
        if (std::ranges::all_of(map.monsters, [](const auto& each) { return each.grounds.empty(); })) continue;
        while (requests.size() < 20000) {
            const auto& group = map.monsters[std::size_t(Random::Range(0, int(map.monsters.size())))];
            if (group.grounds.empty()) continue;
            const auto& ground = group.grounds[std::size_t(Random::Range(0, int(group.grounds.size())))];
            const Vector2 from = ground.centre + Random::InsideCircle() * (ground.size.x / 2);
            // The reach depends on how many requests are already accepted: numbers 0, 10 and 20
            // get up to 15 units, number 7 up to 8. A refused pair leaves the number as it was, so
            // the same reach is drawn again and the share stays one in ten.
            const Vector2 to = from + Random::InsideCircle() * (requests.size() % 10 ? 8.0f : 15.0f);
            if (!map.blocked->Blocked(from) && !map.blocked->Blocked(to) && !map.blocked->LineClear(from, to))
                requests.push_back({from, to});
        }
        PathFinder finder(map.blocked);
        for (const Request& request : requests) {
            const double start = WorkedSeconds();
            empty += finder.Find(request.from, request.to).empty();
            const double took = WorkedSeconds() - start;
            seconds += took;
            longest = std::max(longest, took);
        }
        paths += requests.size();
        cells += finder.Visited();
    }
    // The target leaves a path 25 us on average.
    const double rate = double(paths) / seconds;
    std::printf("%llu paths, %.1f cells looked at for one, %.1f %% without a way, longest %.0f us\n",
        (unsigned long long)paths, double(cells) / double(paths), 100.0 * double(empty) / double(paths), longest * 1e6);
    std::printf("paths: %.0f a second on one core, target 40000\n", rate);
    return rate < 40000;
}
