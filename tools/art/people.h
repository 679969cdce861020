#pragma once
#include "figure.h"
#include "items/items.h"

namespace art {

Sheet person(const QString& name, const Look& look);
Sheet heldSheet(const Item& item);
Sheet portraits();
const std::vector<std::pair<QString, Look>>& folk();  // who serves the players; they only stand
Sheet folkSheet(const QString& name, const Look& look);
Sheet wingsSheet(const Item& item);
const std::vector<Creature>& pets();

}  // namespace art
