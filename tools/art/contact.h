// Contact sheets: everything beside its neighbours, to be looked at before it is kept.
#pragma once
#include <QImage>
#include <QString>
#include <vector>

namespace art {

struct Creature;
struct Item;
struct Look;
QImage creatureContact(const std::vector<const Creature*>& kinds);
QImage peopleContact(const std::vector<std::pair<QString, Look>>& people);
QImage folkContact(const std::vector<std::pair<QString, Look>>& people);
QImage itemContact(const std::vector<const Item*>& items);

}   // namespace art
