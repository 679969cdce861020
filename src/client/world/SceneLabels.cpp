// Chooses which names and boards are shown. Each stands over whom it belongs to, at most half a unit aside, or not at
// all: words over somebody else would be taken for his.
#include "client/world/Scene.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

constexpr float ReadFrom = 3;  // units: from so near a signpost is read
constexpr double Slack = 0.04, Most = 0.5;
// How far aside words may stand, in units to the right and down. The first place that is free is taken.
constexpr QPointF Steps[] = {{0, -0.25}, {-0.25, 0}, {0.25, 0}, {-0.25, -0.25}, {0.25, -0.25}, {0, -0.45}, {-0.5, 0},
    {0.5, 0}, {-0.3, -0.4}, {0.3, -0.4}, {0, 0.25}, {-0.4, 0.3}, {0.4, 0.3}, {0, 0.5}};

// Who is shown first. Who is fought comes before all, who serves is no one to fight.
enum Rank : uint8_t { Fought, Own, Party, NearSign, Hero, Server, Other, FarSign };

}  // namespace

int Scene::RankOf(const Seen& s) const {
    const Being& b = *s.being;
    if (!b.lines.empty()) return _world.own && Distance(_world.own->place, b.place) < ReadFrom ? NearSign : FarSign;
    if (b.serve) return Server;
    if (b.outline || !b.casting.empty()) return Fought;
    return s.being == _world.own ? Own : b.precedence == 2 ? Party : b.precedence == 1 ? Hero : Other;
}

// How far aside words that belong at `wanted` can stand. What is shown stays until something overlaps it clearly, so
// that nothing flickers.
std::optional<QPointF> Scene::Room(const QRectF& wanted, const Being& b) {
    const double most = Most * _scale;
    const QRectF reach = wanted.adjusted(-most, -most, most, most);
    _near.clear();
    const auto isNear = [&](const QRectF& each) { return Meet(each, reach); };
    std::ranges::copy_if(_taken, std::back_inserter(_near), isNear);
    if (IsBoard(b)) std::ranges::copy_if(_faces, std::back_inserter(_near), isNear);
    const auto isFree = [&](QPointF aside, double slack) {
        slack *= _scale;
        const QRectF place = wanted.translated(aside * _scale).adjusted(-slack, -slack, slack, slack);
        return std::ranges::none_of(_near, [&](const QRectF& each) { return Meet(each, place); });
    };
    if (isFree({}, Slack)) return QPointF();
    const QPointF last(b.aside.x, b.aside.y);
    if (b.named > 0 && isFree(last, -Slack)) return last;
    for (const QPointF step : Steps)
        if (isFree(step, Slack)) return step;
    return {};
}

void Scene::Labels(double seconds) {
    if (!_world.names) return;
    struct Label {
        const Seen* seen;
        int rank;
        double far;
        bool shown = false;
        QRectF place = {};
    };
    std::vector<Label> labels;
    for (const Seen& s : _seen) {
        const Being& b = *s.being;
        if (b.name.empty() && b.lines.empty() && b.health >= 1) continue;
        const double far = (s.at - _view.center()).manhattanLength();
        labels.push_back({&s, RankOf(s), b.health < 1 ? far / 1000 : far});
    }
    std::ranges::sort(labels, {}, [](const Label& each) { return std::pair(each.rank, each.far); });
    const bool fights = !labels.empty() && labels.front().rank == Fought;

    const double wide = _view.width() * _scale, high = _view.height() * _scale;
    _taken = covered;
    _taken.insert(_taken.end(), {{-wide, -high, 3 * wide, high}, {-wide, high, 3 * wide, high}, {-wide, 0, wide, high},
                                    {wide, 0, wide, high}});  // beyond the edges of the screen
    _faces.clear();                                           // the upper halves of all figures, however broad
    for (const Seen& s : _seen)
        if (s.sheet->facings > 1 && !s.lies && !IsBoard(*s.being)) {
            const QRectF body = Body(s);
            const double more = std::max(
                0.0, 0.3 * s.sheet->frames[static_cast<size_t>(s.frame)].box.width() * _scale - body.width() / 2);
            _faces.push_back(body.adjusted(-more, 0, more, -body.height() / 2));
        }
    const auto me = std::ranges::find(_seen, _world.own, &Seen::being);
    bool isFigureTaken = me == _seen.end();
    for (Label& label : labels) {
        const Seen& s = *label.seen;
        Being& b = *s.being;
        if (label.rank > Own && !std::exchange(isFigureTaken, true)) _taken.push_back(Body(*me));
        std::optional<QPointF> aside;
        if (!b.fallen) {
            b.brief = false;
            label.place = PlaceOf(s);
            aside = Room(label.place, b);
            if (!aside && label.rank == Server && !b.title.empty()) {
                b.brief = true;
                label.place = PlaceOf(s);
                aside = Room(label.place, b);
            }
        }
        // Whoever stands before a signpost wants to read it. Names in its place give way, unless there is a fight.
        if (!aside && label.rank == NearSign && !fights) {
            aside = QPointF();
            for (Label& other : labels) other.shown = other.shown && !Meet(other.place, label.place);
        }
        label.shown = aside.has_value();
        if (!label.shown) continue;
        const Vector2 way = Vector2{static_cast<float>(aside->x()), static_cast<float>(aside->y())} - b.aside;
        const float step = 3 * static_cast<float>(seconds);  // units
        b.aside += b.named == 0 || way.Length() <= step ? way : way.Normalized() * step;
        label.place.translate(*aside * _scale);
        _taken.push_back(label.place);
    }
    for (const Label& label : std::views::reverse(labels)) {
        const Seen& s = *label.seen;
        Being& b = *s.being;
        b.named = std::clamp(b.named + static_cast<float>(label.shown ? 5 * seconds : -5 * seconds), 0.f, 1.f);
        if (b.named > 0) IsBoard(b) ? Board(s) : Plate(s);
        else if (b.health < 1 && !b.fallen) HealthAlone(s);
    }
}
