// Contact sheets: everything beside its neighbours, to be looked at before it is kept.
#pragma once
#include <QImage>
#include <QString>
#include <vector>

namespace art {

struct Creature;
struct Item;
struct Look;
struct Sheet;
QImage creatureContact(const std::vector<const Creature*>& kinds);
QImage peopleContact(const std::vector<std::pair<QString, Look>>& people);
QImage folkContact(const std::vector<std::pair<QString, Look>>& people);
QImage itemContact(const std::vector<const Item*>& items);
QImage sheetContact(const Sheet& sheet, int wide = 1560);  // all frames in their order
void allContacts(const QString& folder);

}  // namespace art
