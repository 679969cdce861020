// What signposts say, and the names and trades of those who serve. Players find their way by these words, so they are
// written as long as the post or the person is on the screen: where something is in their way, they move aside.
#include "client/world/Scene.h"

#include "client/world/Tint.h"
#include <algorithm>
#include <cmath>

namespace {

constexpr double LineHigh = 0.38, Margin = 0.1, Gap = 0.04;  // units
constexpr double TradeSize = 0.9;                            // of its letters
constexpr float Glide = 20;                                  // units a second: faster than anybody walks
constexpr uint32_t TradeColour = 0xf6ecd8, BoardColour = 0x0c1926;

bool IsFree(const QRectF& place, const QRectF& screen, const std::vector<QRectF>& taken) {
    return screen.contains(place) &&
           std::ranges::none_of(taken, [&](const QRectF& each) { return each.intersects(place); });
}

// The free place on the screen that is nearest to `wanted`. One near to `last` is preferred, so that the words don't
// jump between two. Such a place touches what is in its way, so only the edges of `taken` need to be tried.
std::optional<QPointF> FreePlace(
    const QRectF& wanted, QPointF last, const QRectF& screen, const std::vector<QRectF>& taken, double gap) {
    if (IsFree(wanted, screen, taken)) return wanted.topLeft();
    std::vector<double> xs{wanted.x(), screen.left() + gap, screen.right() - wanted.width() - gap};
    std::vector<double> ys{wanted.y(), screen.top() + gap, screen.bottom() - wanted.height() - gap};
    for (const QRectF& each : taken) {
        xs.insert(xs.end(), {each.left() - wanted.width() - gap, each.right() + gap});
        ys.insert(ys.end(), {each.top() - wanted.height() - gap, each.bottom() + gap});
    }
    const auto length = [](QPointF way) { return std::sqrt(QPointF::dotProduct(way, way)); };
    std::optional<QPointF> best;
    double least = INFINITY;
    for (const double x : xs)
        for (const double y : ys) {
            const QPointF corner(x, y);
            const double cost = length(corner - wanted.topLeft()) + 0.4 * length(corner - last);
            if (cost >= least || !IsFree({corner, wanted.size()}, screen, taken)) continue;
            best = corner;
            least = cost;
        }
    return best;
}

}  // namespace

// Where the words stand while nothing is in their way.
QRectF Scene::BoardOver(const Seen& s) {
    const Being& b = *s.being;
    const auto width = [&](const std::string& words) -> double {
        return _letters.Width(QString::fromStdString(words));
    };
    double wide = std::max(width(b.name), TradeSize * width(b.title));
    for (const SignLine& line : b.lines) wide = std::max(wide, width(line.words));
    const auto lines = static_cast<double>(b.lines.size() + !b.name.empty() + !b.title.empty());
    const QSizeF size(wide + 2 * Margin * _scale, (lines * LineHigh + Margin) * _scale);
    return {Pixels(s.at - QPointF(0, Top(s) + Gap)) - QPointF(size.width() / 2, size.height()), size};
}

// Adds the places of the words to `taken`.
void Scene::Boards(double seconds, std::vector<QRectF>& taken) {
    const QRectF screen({}, _view.size() * _scale);
    std::vector<const Seen*> guides;
    std::vector<QRectF> avoided = taken;  // also their figures: words on somebody else would be taken for his
    for (const Seen& s : _seen) {
        if (!Guides(*s.being)) continue;
        if (!screen.contains(Body(s).center())) {
            s.being->named = 0;
            continue;
        }
        guides.push_back(&s);
        avoided.push_back(Body(s));
    }
    // Words that can stay where they belong are not pushed away by those that have to move anyway.
    std::ranges::stable_partition(guides, [&](const Seen* s) { return IsFree(BoardOver(*s), screen, avoided); });
    for (const Seen* s : guides) {
        Being& b = *s->being;
        const QRectF wanted = BoardOver(*s);
        const auto shown = [&] { return wanted.translated(QPointF(b.aside.x, b.aside.y) * _scale); };
        const auto free = FreePlace(wanted, shown().topLeft(), screen, avoided, Gap * _scale);
        if (!free) {
            b.named = 0;
            continue;
        }
        avoided.emplace_back(*free, wanted.size());
        const double rim = Margin * _scale;  // a name that is shown may overlap a little before it goes
        taken.push_back(avoided.back().adjusted(-rim, -rim, rim, rim));

        const QPointF off = (*free - wanted.topLeft()) / _scale;
        const Vector2 way = Vector2{static_cast<float>(off.x()), static_cast<float>(off.y())} - b.aside;
        const float step = Glide * static_cast<float>(seconds);
        b.aside += b.named == 0 || way.Length() <= step ? way : way.Normalized() * step;
        b.named = std::min(1.f, b.named + 5 * static_cast<float>(seconds));
        Board(*s, shown());
    }
}

void Scene::Board(const Seen& s, const QRectF& place) {
    const Being& b = *s.being;
    // A thread tells whose the words are when they have moved away.
    const QPointF head = Pixels(s.at - QPointF(0, Top(s) - 0.2));
    const QLineF thread(
        head, {std::clamp(head.x(), place.left(), place.right()), std::clamp(head.y(), place.top(), place.bottom())});
    if (thread.length() > 0.5 * _scale)
        Turned(_letters.plain, thread.center(), {thread.length(), 0.04 * _scale}, thread.angle(), LetterPage,
            Tint(BoardColour, 0.7f * b.named));
    Quad(_letters.plain, place, LetterPage, Tint(BoardColour, 0.66f * b.named));
    double y = place.top() - 0.05 * _scale;
    const auto write = [&](const std::string& words, uint32_t colour, double size) {
        if (words.empty()) return;
        const QString text = QString::fromStdString(words);
        y += LineHigh * _scale;
        // The arrows of a signpost stand below each other.
        const double x =
            b.lines.empty() ? place.center().x() : place.left() + Margin * _scale + _letters.Width(text) / 2;
        Words(text, {x, y}, colour, size);
    };
    write(b.title, Tint(TradeColour, b.named), TradeSize);
    write(b.name, Tint(b.color, b.named), 1);
    for (const SignLine& line : b.lines) write(line.words, Tint(line.color, b.named), 1);
}
