/*
 * Shows the region's places as a list and as names on the map, and passes the chosen one to
 * SmallMap, which holds it for both maps. Draw collects _spots for the open tab, sorts them and
 * derives the rows and names, which refer to a spot by its index. Choose and Tap take that index
 * back, so _spots must keep its order until the next Draw. Between draws, Update only refreshes
 * the marks and the hint.
 */
#include "client/screens/hud/WholeMap.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/hud/Hunt.h"
#include "client/screens/hud/SmallMap.h"
#include "entities/MonsterKinds.h"
#include "player/Player.h"
#include "view/WorldView.h"
#include "world/maps/MapHelper.h"
#include "world/maps/NeutralNpc.h"

static constexpr double Line = 24, Letter = 10.2;  // height and width of a name's letter, in the layout's units
static constexpr std::size_t Few = 8;              // so few people are also shown among the hunting grounds

void WholeMap::Show() {
    Changed();  // the player may be on another map now
    UIComponentBehaviour::Show();
}

void WholeMap::OpenTab(int at) {
    tab = at;
    Changed();
}
// The size sets the scale in On and the room for names, so everything is laid out again.
void WholeMap::Fit(double width, double height) {
    _size = {width, height};
    Changed();
}

void WholeMap::Choose(int id) {
    auto& small = All().Get<SmallMap>();
    // The id is an index in _spots, not a row number; at() throws for one outside it.
    const Spot& spot = _spots.at(static_cast<std::size_t>(id));
    // Choosing the same place again ends the way.
    if (IsChosen(spot)) small.sought.reset();
    else small.LeadTo({spot.place, spot.near, spot.name.toStdString()});
    small.isChosen = true;
    Changed();
}

// Chooses the nearest thing less than 24 units away. A sign is measured from its edge, so it can
// be hit up to 38 units from its centre: a tap 20 units off counts as 6 and beats a name 10 units
// away.
void WholeMap::Tap(double x, double y) {
    constexpr double Finger = 24, Sign = 14;  // how far beside a thing a finger may land; half a sign
    int nearest = -1;
    double least = Finger;
    const auto consider = [&](double far, int spot) {
        if (far < least) std::tie(least, nearest) = std::pair(far, spot);
    };
    for (const Spot& spot : _spots) {
        const QPointF off = On(spot.place) - QPointF(x, y);
        if (HasSign(spot)) consider(std::hypot(off.x(), off.y()) - Sign, static_cast<int>(&spot - _spots.data()));
    }
    // The distance to a name's box is 0 inside it. With its left edge at 100, a tap at x 94 level
    // with the box is 6 away.
    for (const auto& [box, spot] : _written)
        consider(std::hypot(std::max({box.left() - x, 0.0, x - box.right()}),
                     std::max({box.top() - y, 0.0, y - box.bottom()})),
            spot);
    if (nearest >= 0) Choose(nearest);
}

// Without a sought place nothing is chosen. Places are compared, so two spots at the same point
// would both count as chosen.
bool WholeMap::IsChosen(const Spot& spot) const { return All().Get<SmallMap>().sought == spot.place; }

// The world's y grows upwards and the paper's downwards, hence the swapped subtraction. On paper
// 584 units high that shows 146 of the world, one world unit takes 4, so a place 10 above the
// middle lands at y 252.
QPointF WholeMap::On(Vector2 place) const {
    return QRectF({}, _size).center() +
           QPointF(place.x - middle.x, middle.y - place.y) * (_size.height() / static_cast<double>(high));
}

void WholeMap::Draw(const Player& player) {
    const auto map = GetWorld().Of<WorldView>().map;
    if (!map) return;
    const MapModel details = MapHelper::GetMapDetails(map->map);
    title = Text(details.mapName.empty() ? NameOf(map->map) : details.mapName);
    _spots.clear();
    // Either call also sets the frame, which WriteNames below needs to place anything through On.
    tab ? People(*map, player) : Ground(*map, player);
    // Sorted before any index is handed out to the rows and names. Spots of equal order stay as
    // they were collected.
    std::ranges::stable_sort(_spots, {}, &Spot::order);
    std::vector<Row> list;
    chosen = -1;
    for (const Spot& spot : _spots)
        if (!spot.note.isEmpty()) {
            // This is the row's position in the list, which differs from the spot's index once a
            // spot without a note was passed over.
            if (IsChosen(spot)) chosen = static_cast<int>(list.size());
            list.push_back({
                .id = static_cast<int>(&spot - _spots.data()),
                .text = spot.name,
                .note = spot.note,
                .value = spot.value,
                .color = spot.color,
                .checked = IsChosen(spot),
            });
        }
    rows.Show(std::move(list));
    WriteNames();
    Look(player);
    emit drawn();
}

// Keeps the whole rectangle visible at the paper's proportions. An area 200 wide and 100 high on
// paper of 736 by 584 needs a height of 200 * 584 / 736, about 159, so its width decides.
void WholeMap::Frame(QRectF units) {
    middle = {static_cast<float>(units.center().x()), static_cast<float>(units.center().y())};
    high = static_cast<float>(std::max(units.height(), units.width() * _size.height() / _size.width()));
}

void WholeMap::Ground(const MapContent& map, const Player& player) {
    const auto box = [](const Placement& place) {
        return QRectF(static_cast<double>(place.centre.x - place.size.x / 2),
            static_cast<double>(place.centre.y - place.size.y / 2), static_cast<double>(place.size.x),
            static_cast<double>(place.size.y));
    };
    Frame(QRectF(map.left, map.bottom, map.width, map.height));
    for (const CavePlacement& cave : map.caves)  // a map of caves shows only the player's own one
        if (box(cave).contains(static_cast<double>(player.Position().x), static_cast<double>(player.Position().y)))
            Frame(box(cave));
    const int level = player.CurrentLevel();
    // At level 20, grounds from 21 are red, grounds up to 14 are grey because 14 + 5 is below 20,
    // and grounds from 10 to 15 are still gold.
    const auto color = [level](int from, int to) {  // red like the signpost that leads there
        return from > level     ? QColor(0xff, 0xa7, 0x93)
               : to + 5 < level ? QColor(0xbc, 0xcd, 0xd9)
                                : QColor(0xf2, 0xcd, 0x7a);
    };
    const std::vector<Hunt> hunts = Hunt::AllOf(map);
    // Hunts point to elements of map.places, so they are compared by address. A place without a
    // hunt gets no note and therefore only a name on the map.
    for (const Placement& place : map.places)
        if (std::ranges::find(hunts, &place, &Hunt::place) == hunts.end())
            _spots.push_back({.place = place.centre, .name = Text(place.name)});
    for (const Hunt& hunt : hunts) {
        Spot spot{
            .place = hunt.grounds.front().centre,
            .name = hunt.Who(),
            .value = hunt.Levels(),
            .below = hunt.Levels(),
            .color = color(hunt.from, hunt.to),
            .order = hunt.from,
            .near = 10,  // among its monsters
        };
        if (hunt.place) {
            // The place's name becomes the title, and the monsters that stood there move to the
            // note.
            spot.note = std::exchange(spot.name, Text(hunt.place->name));
            spot.place = hunt.place->centre;
        } else if (spot.rank = 2; !map.places.empty()) {
            spot.note = "Near " + Text(std::ranges::min_element(map.places, {}, [&](const Placement& place) {
                return hunt.Far(place.centre);
            })->name);
        }
        _spots.push_back(std::move(spot));
    }
    for (const WarpPlacement& gate : map.warps) {
        const int least = gate.minLevelRequired;
        // The 500 puts gates behind grounds and bosses of lower levels: a gate from level 30 gets
        // order 530. Rank 0 gives their names room before the other ranks.
        _spots.push_back({
            .place = gate.centre,
            .name = "To " + Text(MapHelper::GetSceneMapName(gate.to)),
            .note = least > 1 ? QString("From level %1").arg(least) : QString("Open to all"),
            .below = least > 1 ? QString("from %1").arg(least) : QString(),
            .color = color(least, 1000),
            .order = 500 + least,
            .rank = 0,
            .sign = true,
        });
    }
    // These people get a sign and a name but no note, so they do not lengthen the list of hunting
    // grounds.
    if (map.characters.size() < Few)
        for (const NeutralNpcPlacement& person : SmallMap::Servants(map))
            _spots.push_back({.place = person.centre, .name = Text(person.name), .rank = 3, .sign = true});
    for (const MapBossPlacement& boss : map.bosses)
        if (const auto* stats = MonsterKinds::FindStats(boss.stats))
            _spots.push_back({
                .place = boss.centre,
                .name = Text(boss.name),
                .note = "Boss, for four of its level",
                .value = QString::number(stats->Level()),
                .color = color(stats->Level(), stats->Level() + BossLevels),
                .order = stats->Level(),
                .rank = 2,
                .sign = true,
            });
}

void WholeMap::People(const MapContent& map, const Player& player) {
    QRectF all;
    for (const NeutralNpcPlacement& person : SmallMap::Servants(map)) {
        // The order is the distance in whole units, so the nearest person comes first in the list.
        _spots.push_back({
            .place = person.centre,
            .name = Text(person.name),
            .note = Text(NeutralNpc::Service(person)),
            .order = static_cast<int>(Distance(person.centre, player.Position())),
            .sign = true,
        });
        // A box of 12 by 10 around each person gives even a single one an area that can be framed.
        all |= QRectF(static_cast<double>(person.centre.x) - 6, static_cast<double>(person.centre.y) - 5, 12, 10);
    }
    if (all.isEmpty()) {
        // With nobody to show, Ground is called for its frame alone and its spots are thrown away.
        Ground(map, player);
        return _spots.clear();
    }
    // Shows at least 40 units of height: a lone person's 10 gets 15 more above and below.
    const double more = std::max(0.0, 40 - all.height()) / 2;
    Frame(all.adjusted(0, -more, 0, more));
}

// Writes each name beside its sign, where it covers no other. A name without room is only in the list. The chosen one
// comes first.
void WholeMap::WriteNames() {
    names.clear();
    _written.clear();
    // Holds the player's own sign and those of all spots from the start, so no name covers the
    // sign of a spot whose turn comes later.
    std::vector<QRectF> taken;
    const QRectF paper({}, _size);
    if (const auto& own = GetWorld().Of<WorldView>().own)
        taken.emplace_back(On(own->place) - QPointF(15, 15), QSizeF(30, 30));
    for (const Spot& spot : _spots)
        if (HasSign(spot)) taken.emplace_back(On(spot.place) - QPointF(10, 10), QSizeF(20, 20));
    // Pointers are sorted instead of _spots, whose indices the rows already use.
    std::vector<const Spot*> order;
    for (const Spot& spot : _spots) order.push_back(&spot);
    std::ranges::stable_sort(order, {}, [this](const Spot* spot) { return IsChosen(*spot) ? -1 : spot->rank; });
    for (const Spot* each : order) {
        const Spot& spot = *each;
        // Among people the map shows the service, the note up to its first comma. Only the chosen
        // person is written by name, with the service below.
        const QString service = spot.note.section(',', 0, 0), text = tab && !IsChosen(spot) ? service : spot.name,
                      below = tab && IsChosen(spot) ? service : spot.below;
        // The width is estimated from the longer of the two lines: ten letters give 10 * 10.2 + 12
        // = 114 units. One line is 24 high, two are 43.
        const QSizeF size(Letter * static_cast<double>(std::max(text.size(), below.size())) + 12,
            below.isEmpty() ? Line : 2 * Line - 5);
        const double up = (HasSign(spot) ? 14 : 0) + size.height() / 2, aside = 16 + size.width() / 2;
        // Tried in this order: below the sign, above, right, left, then the corners. Without a
        // sign the name may stand on the place itself and moves away step by step.
        std::vector<QPointF> ways{{0, up}, {0, -up}, {aside, 0}, {-aside, 0}, {aside * 0.7, up}, {-aside * 0.7, up},
            {aside * 0.7, -up}, {-aside * 0.7, -up}};
        if (!HasSign(spot))
            ways = {{0, 0}, {0, -14}, {0, 14}, {30, 0}, {-30, 0}, {0, -28}, {0, 28}, {40, 20}, {-40, 20}, {40, -20},
                {-40, -20}, {70, 0}, {-70, 0}, {0, 42}, {0, -42}};
        const auto box = [&](QPointF way) {
            return QRectF(On(spot.place) + way - QPointF(size.width() / 2, size.height() / 2), size);
        };
        const auto isOn = [&](QPointF way) { return paper.contains(box(way)); };
        auto way = std::ranges::find_if(ways, [&](QPointF each) {
            return isOn(each) &&
                   std::ranges::none_of(taken, [&](const QRectF& other) { return other.intersects(box(each)); });
        });
        if (way == ways.end() && IsChosen(spot)) way = std::ranges::find_if(ways, isOn);  // it may cover a sign
        if (way == ways.end()) continue;
        const QRectF there = box(*way);
        taken.push_back(there);
        // Tap finds the name by this box, and the index leads back to its spot.
        _written.emplace_back(there, static_cast<int>(each - _spots.data()));
        names.push_back(QVariantMap{{"text", text}, {"note", below}, {"color", spot.color}, {"chosen", IsChosen(spot)},
            {"x", there.center().x()}, {"y", there.center().y()}});
    }
}

void WholeMap::Look(const Player& player) {
    const SmallMap& small = All().Get<SmallMap>();
    paper = small.paper;
    // Starts afresh from the small map's way; the signs below are added to it on each call.
    marks = small.Way();
    why = !small.sought ? "" : small.isChosen ? "Choose the place once more to end the way" : Text(small.LastAim().why);
    if (!paper) return;
    const MapContent& map = *paper->map;
    for (const WarpPlacement& gate : map.warps) marks.push_back({gate.centre, ChartSign::Gate});
    for (const MapBossPlacement& boss : map.bosses) marks.push_back({boss.centre, ChartSign::Boss});
    // The same condition as in Ground, so that signs and names of people appear together.
    if (tab || map.characters.size() < Few)
        for (const NeutralNpcPlacement& person : SmallMap::Servants(map))
            marks.push_back({person.centre, SmallMap::SignOf(person)});
    if (small.sought) marks.push_back({*small.sought, ChartSign::Chosen});
    // Others in sight are left out of this map.
    for (const ChartMark& mark : SmallMap::PeopleInSight(player))
        if (mark.sign == ChartSign::Own || mark.sign == ChartSign::Party) marks.push_back(mark);
}

void WholeMap::Update(float seconds) {
    // Runs at most about five times a second, and not before there is a player.
    if ((_wait -= seconds) > 0 || !Own()) return;
    _wait = 0.2f;
    // Must come before Look, which overwrites paper and with it the only trace of the change.
    if (paper != All().Get<SmallMap>().paper) Changed();  // the player has come to another map
    Look(*Own());
    emit changed();
}
