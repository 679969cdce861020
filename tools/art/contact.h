// Contact sheets: everything beside its neighbours, to be looked at before it is kept.
#pragma once
#include <QImage>
#include <vector>

namespace art {

struct Creature;
QImage creatureContact(const std::vector<const Creature*>& kinds);

}  // namespace art
