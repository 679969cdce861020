// Names, titles and health over heads, and the numbers that rise from a blow. SceneBoards.cpp writes what signposts say
// and who serves.
#include "client/world/Scene.h"

#include "client/world/Tint.h"
#include <algorithm>
#include <cmath>

constexpr double SignSize = 0.4;  // pictures beside a name, in units
constexpr double HealthWide = 1.2;
constexpr uint32_t HealthColour = 0xd23a32, OwnColour = 0xf2cd7a;  // of the player's own name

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

void Scene::Plate(const Seen& s) {
    const Being& b = *s.being;
    const QPointF at = Pixels(s.at - QPointF(0, Top(s) + 0.22));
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
    Meter(at + QPointF(0, 0.26 * _scale), 1.8, b.castLeft, 0xd99a2b, b.named);
    Words(QString::fromStdString(b.casting), at + QPointF(0, 0.64 * _scale), Tint(0xf2cd7a, b.named), 0.8);
}

// Chooses which names are shown, as they must not overlap. All give way to signposts and to those who serve. Then come
// those of beings that cast, the marked one, the own, the hurt and the nearest. A name that is shown stays until it
// overlaps clearly, so that none flickers. No other name is written over the player's own figure.
void Scene::Plates(double seconds) {
    if (!_world.names) return;
    std::vector<const Seen*> order;
    for (const Seen& s : _seen)
        if (!Guides(*s.being) && (!s.being->name.empty() || s.being->health < 1)) order.push_back(&s);
    const QPointF own = _view.center();
    const auto far = [&](const Seen* s) {
        const double way = (s->at - own).manhattanLength();
        return !s->being->casting.empty() ? -3
               : s->being->outline        ? -2
               : s->being == _world.own   ? -1
               : s->being->health < 1     ? way / 1000
                                          : way;
    };
    std::ranges::sort(order, {}, far);
    std::vector<QRectF> taken = covered;
    const std::size_t figure = taken.size();  // the index of the own figure's place
    if (const auto me = std::ranges::find(_seen, _world.own, &Seen::being); me != _seen.end())
        taken.push_back(Body(*me));
    Boards(seconds, taken);
    for (const Seen* s : order) {
        Being& b = *s->being;
        const double signs = !b.badge.empty() || !b.sign.empty() ? 2 * SignSize * _scale : 0;
        const double tag = b.title.empty() ? 0
                                           : 0.8 * _letters.Width(QString::fromStdString(b.title)) +
                                                 (b.emblem.empty() ? 0 : 1.6 * SignSize * _scale);
        const double wide = std::max(_letters.Width(QString::fromStdString(b.name)) + signs, tag),
                     slack = (b.named > 0 ? -0.12 : 0.06) * _scale;
        const QPointF at = Pixels(s->at - QPointF(0, Top(*s) + 0.5));
        const double title = b.title.empty() ? 0 : 0.3 * _scale;
        const QRectF place(
            at.x() - wide / 2 - slack, at.y() - slack - title, wide + 2 * slack, 0.45 * _scale + 2 * slack + title);
        const bool room = !b.fallen && std::ranges::none_of(taken, [&](const QRectF& t) {
            return t.intersects(place) && (s->being != _world.own || &t != &taken[figure]);
        });
        if (room) taken.push_back(place);
        b.named = std::clamp(b.named + static_cast<float>(room ? 5 * seconds : -5 * seconds), 0.f, 1.f);
        if (b.named > 0) Plate(*s);
        else if (b.health < 1 && !b.fallen) HealthAlone(*s, taken);
    }
}

// Shows the health of a being for whose name there is no room.
void Scene::HealthAlone(const Seen& s, std::vector<QRectF>& taken) {
    const QPointF at = Pixels(s.at - QPointF(0, Top(s) + 0.14));
    const QRectF bar(at.x() - HealthWide / 2 * _scale, at.y(), HealthWide * _scale, 0.14 * _scale);
    if (std::ranges::any_of(taken, [&](const QRectF& t) { return t.intersects(bar); })) return;
    taken.push_back(bar);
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
