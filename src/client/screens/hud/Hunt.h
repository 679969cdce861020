#pragma once
#include "world/maps/MapContent.h"
#include <QString>
#include <set>

// The monsters of one kind that live near each other, for players who look for something to hunt.
struct Hunt {
    // All hunts of a map, by the grounds on which its monsters appear.
    static std::vector<Hunt> AllOf(const MapContent& map);

    float Far(Vector2 at) const;  // to its nearest ground
    QString Levels() const { return from == to ? QString::number(to) : QString("%1 - %2").arg(from).arg(to); }
    QString Who() const;

    std::string name;
    int from = 1000, to = 0;    // levels
    std::set<std::string> who;  // names of the monsters
    std::vector<Placement> grounds;
    const Placement* place = nullptr;  // the map's named place where it is; null: it has none
};
