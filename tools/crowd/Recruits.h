#pragma once
#include "persistence/Connection.h"
#include <string>

// Accounts and characters written straight into the database, for a crowd that must be there at once.
struct Recruits {
    enum class Where { Town, FirstMap, AllMaps, OneView };
    int count = 0;
    Where where = Where::Town;
    int level = 1;
    int64_t coins = 0;                                  // 0: as on the first day
    bool fight = false;                                 // each other
    bool skilled = false;                               // five skills that strike many at once, at their highest level
    bool rich = false;                                  // with coins, things and what makes them better

    static std::string NameOf(int number) { return "Bot_" + std::to_string(number); }
    void Enlist(const DatabaseSettings& database) const;        // makes missing tables too
};
