// Contact sheets: everything beside its neighbours, to be looked at before it is kept.
#pragma once
#include <QImage>
#include <vector>

namespace art {

struct Creature;
struct Item;
QImage creatureContact(const std::vector<const Creature*>& kinds);
QImage itemContact(const std::vector<const Item*>& items);

}  // namespace art
