#pragma once
#include "world/maps/MapContent.h"
#include <deque>

// Places that are worth a walk, and the way to each from anywhere on its map. A way is found once, when somebody first
// goes there, and shared by all bots of the process: walking costs them nothing. Who starts many processes finds all
// ways before that.
class Ways {
public:
    // Where monsters live, a passage, anywhere else, who serves.
    enum class Kind : uint8_t { Ground, Gate, Spot, Person };
    struct Place {
        Kind kind;
        const MapContent* map;
        Vector2 at;
        int level;                    // of the weakest monsters, or the one that the passage asks for
        std::vector<uint8_t> next{};  // of each cell: where to go from there; none while nobody has gone there
        // Of a person: the class that the maps give such persons, or the craft; a place of the siege.
        std::string_view service{};
    };
    explicit Ways(const std::vector<MapContent>& maps);
    static Ways& OfProcess();
    void FindAll();

    // One of the grounds for that level; none on a map without any.
    Place* Hunting(Vector2 from, int level);
    Place* Somewhere(Vector2 from, int level);               // now and then a passage
    Place* Serving(Vector2 from, std::string_view service);  // one of those persons or places on that map
    bool Leads(Place& to, Vector2 from) const;               // there is a way, if all doors stand open
    std::vector<Place*> AllServing(Vector2 from, std::string_view service);
    std::optional<Place> At(Vector2 point) const;  // for its maker alone; none between the maps
    // Which way to go next; nowhere: one is there, or there is no way.
    Vector2 Direction(Place& to, Vector2 from) const;

private:
    static void Find(Place& place);
    template <class Fits> Place* Choose(Vector2 from, Fits&& fits);
    const std::vector<MapContent>& _maps;
    std::deque<Place> _places;
};
