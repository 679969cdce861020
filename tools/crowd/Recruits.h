#pragma once
#include "persistence/Connection.h"
#include <string>

// Accounts and characters written straight into the database, for a crowd that must be there at once.
struct Recruits {
    enum class Where { Town, FirstMap, AllMaps, OneView };
    int count = 0;
    Where where = Where::Town;
    int level = 1;
    int64_t coins = 0;     // 0: as on the first day
    bool fight = false;    // each other
    bool skilled = false;  // five skills that strike many at once, at their highest level
    bool strong = false;   // half of their points are in what their class strikes with
    int guild = 0;         // so many are in each guild, led by the first of them; 0: they have none
    bool delves = false;   // as people of their level are, with maps of dark dimensions
    bool rich = false;     // with coins, things and what makes them better
    bool tools = false;    // for each trade that gathers
    bool geared = false;   // dressed and schooled as usual at their level
    bool full = false;     // that, with 150 things in the bag

    static std::string NameOf(int number) { return "Bot_" + std::to_string(number); }
    void Enlist(const DatabaseSettings& database) const;              // makes missing tables too
    static void Unite(DbConnection& connection, int first, int end);  // in a guild, led by the first of them
    // Sets some of them down elsewhere, as far apart as the radius says.
    static void Move(const DatabaseSettings& database, int first, int count, MapType map, Vector2 place, float radius);
    // Beside who serves them in town, by his class or craft: with full bags one walks half a minute.
    static void MoveTo(
        std::string_view person, const DatabaseSettings& database, int first, int count, float radius = 1.5f);
};
