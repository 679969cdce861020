// What is written over heads: names with titles and health, the boards of signposts and of those who serve, and the
// numbers that rise from a blow. SceneLabels.cpp chooses which of them are shown.
#include "client/world/Scene.h"

#include "client/world/Tint.h"
#include <algorithm>
#include <cmath>

constexpr double SignSize = 0.4;   // pictures beside a name, in units
constexpr double NameLift = 0.22;  // from the head to the line on which the name stands
constexpr double HealthWide = 1.2, CastWide = 1.8;
constexpr uint32_t HealthColour = 0xd23a32, OwnColour = 0xf2cd7a;  // of the player's own name
constexpr double LineHigh = 0.38, Margin = 0.1;                    // of boards, in units
constexpr uint32_t TradeColour = 0xf6ecd8, BoardColour = 0x0c1926;

void Scene::Words(const QString& words, QPointF middle, uint32_t colour, double size) {
    double x = std::round(middle.x() - _letters.Width(words) * size / 2);
    const double y = std::round(middle.y());
    for (QChar c : words) {
        const Letter& letter = _letters.Of(c);
        Quad(letter.texels,
            {x + letter.box.x() * size, y + letter.box.y() * size, letter.box.width() * size,
                letter.box.height() * size},
            LetterPage, colour);
        x += letter.advance * size;
    }
}

// Draws a small picture beside a name. `side`: -1 puts it to the left of `at`, 1 to the right.
void Scene::Sign(const std::string& look, QPointF at, double side, uint32_t tint, double size) {
    const auto [path, name] = SplitLook(look);
    const Sheet* sheet = look.empty() ? nullptr : FindSheet(path);
    const Frame* frame = sheet ? sheet->Find(name) : nullptr;
    if (!frame) return;
    const Pages::Lot& lot = _pages.Use(*sheet);
    const double high = SignSize * size * _scale, wide = high * frame->place.width() / frame->place.height();
    if (lot.ready)
        Quad(
            lot.Texels(frame->place), {at.x() + (side < 0 ? -wide : 0), at.y() - high / 2, wide, high}, lot.page, tint);
}

void Scene::Meter(QPointF middle, double wide, double share, uint32_t colour, float visible) {
    const QRectF bar(std::round(middle.x() - wide * _scale / 2), std::round(middle.y()), wide * _scale, 0.14 * _scale);
    const double rim = std::max(1.0, std::round(_scale / 45));
    Quad(_letters.plain, bar, LetterPage, Tint(0x080d12, 0.82f * visible));
    Quad(_letters.plain,
        {bar.x() + rim, bar.y() + rim, (bar.width() - 2 * rim) * std::clamp(share, 0.0, 1.0), bar.height() - 2 * rim},
        LetterPage, Tint(colour, visible));
}

double Scene::Top(const Seen& s) const {
    const Frame& f = s.sheet->facings > 1 ? s.sheet->frames[static_cast<size_t>(s.sheet->stand.first)]
                                          : s.sheet->frames[static_cast<size_t>(s.frame)];
    return s.being->lift - f.box.top() * s.being->size;
}

QRectF Scene::Body(const Seen& s) const { return {Pixels(s.at - QPointF(0.35, Top(s))), QSizeF(0.7, Top(s)) * _scale}; }

std::vector<Scene::BoardLine> Scene::LinesOf(const Being& b) {
    std::vector<BoardLine> lines;
    for (const SignLine& line : b.lines)
        lines.push_back({QString::fromStdString(line.words), Tint(line.color, b.named), 1});
    if (!b.title.empty()) lines.push_back({QString::fromStdString(b.title), Tint(TradeColour, b.named), 0.9});
    if (!b.name.empty()) lines.push_back({QString::fromStdString(b.name), Tint(b.color, b.named), 1});
    if (!b.brief || lines.size() != 2) return lines;
    // What somebody does tells more than his name, but not where it is much longer.
    const bool isLong = _letters.Width(lines[0].words) > 1.5f * _letters.Width(lines[1].words);
    lines.erase(lines.begin() + !isLong);
    return lines;
}

// Where the words over somebody's head stand while nothing is in their way.
QRectF Scene::PlaceOf(const Seen& s) {
    const Being& b = *s.being;
    const auto width = [&](const std::string& words) -> double {
        return _letters.Width(QString::fromStdString(words));
    };
    if (IsBoard(b)) {
        const std::vector<BoardLine> lines = LinesOf(b);
        double wide = 0;
        for (const BoardLine& line : lines) wide = std::max(wide, line.size * _letters.Width(line.words));
        const QSizeF size(wide + 2 * Margin * _scale, (static_cast<double>(lines.size()) * LineHigh + Margin) * _scale);
        return {Pixels(s.at - QPointF(0, Top(s) + 0.04)) - QPointF(size.width() / 2, size.height()), size};
    }
    const double signs = !b.badge.empty() || !b.sign.empty() ? 2 * SignSize * _scale : 0;
    const double tag = b.title.empty() ? 0 : 0.8 * width(b.title) + (b.emblem.empty() ? 0 : 1.6 * SignSize * _scale);
    const double buffs = SignSize * _scale * static_cast<double>(b.effects.size());
    const double cast = b.casting.empty() ? 0 : std::max(CastWide * _scale, 0.8 * width(b.casting));
    const double wide = std::max({width(b.name) + signs, tag, buffs, cast});
    // Above and below the line on which the name stands.
    const double high = 0.28 + (b.title.empty() ? 0 : 0.3) + (b.effects.empty() ? 0 : 0.38);
    const double low = !b.casting.empty() ? 0.7 : b.health < 1 || b.showHealth ? 0.22 : 0.08;
    const QPointF at = Pixels(s.at - QPointF(0, Top(s) + NameLift));
    return {at.x() - wide / 2, at.y() - high * _scale, wide, (high + low) * _scale};
}

void Scene::Board(const Seen& s) {
    const Being& b = *s.being;
    const QRectF place = PlaceOf(s).translated(QPointF(b.aside.x, b.aside.y) * _scale);
    Quad(_letters.plain, place, LetterPage, Tint(BoardColour, 0.66f * b.named));
    double y = place.top() - 0.05 * _scale;
    for (const BoardLine& line : LinesOf(b)) {
        y += LineHigh * _scale;
        // The arrows of a signpost stand below each other.
        const double x =
            b.lines.empty() ? place.center().x() : place.left() + Margin * _scale + _letters.Width(line.words) / 2;
        Words(line.words, {x, y}, line.colour, line.size);
    }
}

void Scene::Plate(const Seen& s) {
    const Being& b = *s.being;
    const QPointF aside(b.aside.x, b.aside.y);
    const QPointF at = Pixels(s.at - QPointF(0, Top(s) + NameLift) + aside);
    const QString name = QString::fromStdString(b.name);
    Words(name, at, s.being == _world.own && b.color == Color{} ? Tint(OwnColour, b.named) : Tint(b.color, b.named));
    if (!b.badge.empty() || !b.sign.empty()) {
        const double half = _letters.Width(name) / 2 + 0.05 * _scale, middle = at.y() - 0.12 * _scale;
        Sign(b.badge, {at.x() - half, middle}, -1, White(b.named));
        Sign(b.sign, {at.x() + half, middle}, 1, White(b.named));
    }
    if (!b.title.empty()) {
        const QString title = QString::fromStdString(b.title);
        const QPointF over = at - QPointF(0, 0.34 * _scale);
        const double half = 0.4 * _letters.Width(title) + 0.05 * _scale, middle = over.y() - 0.1 * _scale;
        Words(title, over, Tint(0x9fe0a8, b.named), 0.8);
        Sign(b.emblem, {over.x() - half, middle}, -1, Tint(b.dye, b.named), 0.85);
        Sign(b.rank, {over.x() + half, middle}, 1, White(b.named), 0.7);
    }
    QPointF next = at - QPointF(SignSize * _scale * static_cast<double>(b.effects.size()) / 2,
                            (b.title.empty() ? 0.46 : 0.74) * _scale);
    for (const std::string& effect : b.effects) {
        Sign(effect, next, 1, White(b.named));
        next.rx() += SignSize * _scale;
    }
    if (b.health < 1 || b.showHealth)
        Meter(at + QPointF(0, 0.08 * _scale), HealthWide, b.health, HealthColour, b.named);
    if (b.casting.empty()) return;
    Meter(at + QPointF(0, 0.26 * _scale), CastWide, b.castLeft, 0xd99a2b, b.named);
    Words(QString::fromStdString(b.casting), at + QPointF(0, 0.64 * _scale), Tint(0xf2cd7a, b.named), 0.8);
}

// Shows the health of a being for whose name there is no room.
void Scene::HealthAlone(const Seen& s) {
    const QPointF at = Pixels(s.at - QPointF(0, Top(s) + 0.14));
    const QRectF bar(at.x() - HealthWide / 2 * _scale, at.y(), HealthWide * _scale, 0.14 * _scale);
    if (std::ranges::any_of(_taken, [&](const QRectF& t) { return Meet(t, bar); })) return;
    _taken.push_back(bar);
    Meter(at, HealthWide, s.being->health, HealthColour, 1);
}

void Scene::Texts(double passed) {
    const auto seconds = static_cast<float>(passed);
    std::erase_if(_world.texts, [](const FloatingText& t) { return t.left < 0; });
    std::ranges::stable_sort(_world.texts, {}, &FloatingText::order);
    for (FloatingText& t : _world.texts) {
        t.place.y += 1.7f * seconds;
        const double leap = 1 + 4 * std::max(0.0, t.left - 1.05);  // begins large and shrinks to its size
        const QString words = QString::fromStdString(t.text);
        Words(words, BesideButtons(Pixels(_map->On(t.place)), _letters.Width(words)),
            Tint(t.color, std::min(1.f, t.left * 4)), t.size / 7.5 * leap);
        t.left -= seconds;  // only now: words that are renewed in each frame stay, however long the frame took
    }
}

// Where a line so wide can be read: above the buttons at the lower edge, below those at the upper one.
QPointF Scene::BesideButtons(QPointF at, double wide) const {
    const double high = 0.4 * _scale, middle = Pixels(_view.center()).y();
    for (const QRectF& each : covered)
        if (each.intersects({at.x() - wide / 2, at.y(), wide, high}))
            at.setY(each.center().y() > middle ? each.top() - high : each.bottom());
    return at;
}
