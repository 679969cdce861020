/*
 * Builds the vertex list of a frame from the scenery, beings, effects and marks of the world.
 * Paint is the entry: it fetches the scenery near the view, lets Look move the beings and fill
 * _seen, and then appends everything in the order in which it must cover what came before. The
 * drawing functions here end in Quad or Turned, which add four vertices with the current _shines,
 * so whoever sets _shines must put it back to 0. Under answers from the _seen, corner and scale
 * that the last Paint left behind.
 */
#include "client/world/Scene.h"

#include "client/world/Tint.h"
#include "view/AidsView.h"
#include "view/AudioController.h"
#include "view/GameAnimationController.h"
#include "view/Gestures.h"
#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

constexpr double Rim = 1.5 / Unit;            // the width of the coloured outline around equipment of high quality
constexpr double SameSpot = 0.25;             // in units: figures so near to each other cover each other
constexpr float Middle = 0.7f;                // of a body, in units above its feet
constexpr uint32_t GhostColour = 0x60473d28;  // the pale shape of somebody who is behind a house

// Chooses the picture for a figure's direction. On a diagonal it keeps the one it had, or it would flicker between two.
void Turn(Being& b, Vector2 speed) {
    // A given facing wins over the movement. The pictures are 0 down, 1 up, 2 left and 3 right,
    // and the upper diagonals count as up.
    switch (b.facing) {
    case DirectionType::None: break;
    case DirectionType::Left: b.looking = 2; return;
    case DirectionType::Right: b.looking = 3; return;
    case DirectionType::Top:
    case DirectionType::TopLeft:
    case DirectionType::TopRight: b.looking = 1; return;
    default: b.looking = 0; return;
    }
    // Too slow to tell a direction, so the figure keeps looking where it looked.
    if (speed.Length() < 0.3f) return;
    // The bias favours the present axis. At a speed of (1.2, 1) a figure that looks up or down
    // stays so, as 1.2 is below 1.3, while one that looks sideways stays sideways, as 1.2 is above
    // 0.77.
    const float across = std::abs(speed.x), along = std::abs(speed.y), bias = b.looking < 2 ? 1.3f : 0.77f;
    b.looking = across > along * bias ? speed.x < 0 ? 2 : 3 : speed.y > 0 ? 1 : 0;
}

// How far a figure is moved from its place by a blow: who strikes jumps forward and slides back, who is hit shakes.
QPointF Swing(const std::shared_ptr<Being>& who, const Gestures& gestures) {
    // As this falls from 1 to 0 the sine passes through two full swings, and at 0 there is no
    // shift.
    const double jolt = gestures.Left(who, Gestures::Jolt);
    const QPointF shaken(0.09 * std::sin(jolt * 4 * M_PI), 0);
    const Gestures::Gesture* lunge = gestures.Find(who, Gestures::Lunge);
    if (!lunge) return shaken;
    // Squaring makes the jump quicker than the return: the sine peaks where left is about 0.71, so
    // after some 29% of the time. It is 0 at both ends, so the figure starts and finishes on its
    // place. The y of the way is negated because y points down on the map.
    const double left = gestures.Left(who, Gestures::Lunge);
    return shaken + QPointF(static_cast<double>(lunge->way.x), static_cast<double>(-lunge->way.y)) *
                        (0.34 * std::sin(M_PI * left * left));
}

// Whether an effect belongs on the ground, as a circle of flames; others play at the middle of a body.
bool Grounded(const Frame& frame) { return frame.box.bottom() < 0.35 * frame.box.height(); }

}  // namespace

void Scene::Quad(const QRectF& t, const QRectF& p, int page, uint32_t tint, bool flat) {
    const float u[] = {static_cast<float>(t.left()), static_cast<float>(t.right())},
                v[] = {static_cast<float>(t.top()), static_cast<float>(t.bottom())};
    const float x[] = {static_cast<float>(p.left()), static_cast<float>(p.right())},
                y[] = {static_cast<float>(p.top()), static_cast<float>(p.bottom())};
    // Bit 0 of i picks the right side and bit 1 the bottom: top left, top right, bottom left,
    // bottom right. Turned keeps the same order.
    for (int i : {0, 1, 2, 3})
        _list.push_back({x[i & 1], y[i >> 1], u[i & 1], v[i >> 1], tint, static_cast<uint8_t>(page), flat, _shines, 0});
}

void Scene::Turned(const QRectF& t, QPointF middle, QSizeF size, double degrees, int page, uint32_t tint) {
    // Degrees count against the clock: at 90, what lay to the right of the middle ends up above
    // it.
    const double turn = -degrees * M_PI / 180, c = std::cos(turn), s = std::sin(turn);  // y points down here
    for (int i : {0, 1, 2, 3}) {
        const double x = (i & 1 ? 0.5 : -0.5) * size.width(), y = (i >> 1 ? 0.5 : -0.5) * size.height();
        _list.push_back({static_cast<float>(middle.x() + x * c - y * s), static_cast<float>(middle.y() + x * s + y * c),
            static_cast<float>(i & 1 ? t.right() : t.left()), static_cast<float>(i >> 1 ? t.bottom() : t.top()), tint,
            static_cast<uint8_t>(page), 0, _shines, 0});
    }
}

// A frame's box is measured from the foot, so scaling its corner along with its size keeps the
// foot at `at`. While the sheet's lot isn't ready nothing is drawn, and the next frame asks again.
void Scene::Stand(const Sheet& sheet, const Frame& f, QPointF at, uint32_t tint, bool flat, double size) {
    const Pages::Lot& lot = _pages.Use(sheet);
    if (lot.ready)
        Quad(lot.Texels(f.place), QRectF(Pixels(at + f.box.topLeft() * size), f.box.size() * _scale * size), lot.page,
            tint, flat);
}

void Scene::Play(const Sheet& sheet, const Frame& f, QPointF at, double size, double degrees, uint32_t tint) {
    const Pages::Lot& lot = _pages.Use(sheet);
    const double turn = -degrees * M_PI / 180, c = std::cos(turn), s = std::sin(turn);  // y points down here
    // Turned only turns a rectangle about its own middle, so the middle itself is first carried
    // round the foot. A middle one unit above the foot, turned by 90 degrees, comes to lie one
    // unit to the left of it.
    const QPointF middle = f.box.center() * size;
    if (lot.ready)
        Turned(lot.Texels(f.place),
            Pixels(at + QPointF(middle.x() * c - middle.y() * s, middle.x() * s + middle.y() * c)),
            f.box.size() * _scale * size, degrees, lot.page, tint);
}

void Scene::Mark(const char* name, QPointF at, QSizeF size, double degrees, float visible) {
    const Sheet* sheet = FindSheet("marks");
    const Frame* frame = sheet ? sheet->Find(name) : nullptr;
    if (!frame) return;
    const Pages::Lot& lot = _pages.Use(*sheet);
    if (lot.ready) Turned(lot.Texels(frame->place), Pixels(at), size * _scale, degrees, lot.page, White(visible));
}

// Returns an index on the sheet, or -1 if there is nothing to show. The order of the tests is the
// order of precedence: a named run, a beat, fallen, a blow, walking, standing. The result can lie
// beyond the sheet's frames, so callers check it.
int Scene::FrameOf(const Being& b, const Sheet& sheet, const std::string& frame) const {
    if (!frame.empty()) {
        // Eight frames a second, shifted by the id so that equal beings don't move in step. After
        // 2 seconds, id 5 in a run of 6 frames shows (16 + 5) % 6 = 3.
        const Pose* run = sheet.Run(frame);
        return run ? run->first + static_cast<int>(_time * 8 + b.id % 1024) % run->count : -1;
    }
    // With four facings each direction has its row; with two, only looking right takes row 1;
    // otherwise there is just row 0.
    const int row = sheet.facings == 4 ? b.looking : sheet.facings == 2 ? b.looking == 3 : 0;
    // A pose without frames of its own yields its first index, which avoids a remainder by 0.
    const auto in = [&](Pose pose, double step) {
        return row * sheet.columns + pose.first + (pose.count ? static_cast<int>(step) % pose.count : 0);
    };
    if (sheet.beat.count) return b.fallen ? -1 : in(sheet.beat, _time * 8 + b.id % 1024);
    // The minimum holds the last frame: a fall of 5 frames reaches step 4 after half a second and
    // stays there.
    if (b.fallen && sheet.fallen.count)
        return in(sheet.fallen, std::min(static_cast<int>(b.fallenFor * 8), sheet.fallen.count - 1));
    const Pose blow = b.bow && sheet.draw.count ? sheet.draw : sheet.strike;
    // The time left is turned into the share done: with half of StrikeTime left, a blow of 6
    // frames is at step 3.
    if (b.striking > 0 && blow.count)
        return in(blow, (1 - b.striking / Being::StrikeTime) * static_cast<float>(blow.count));
    const bool winged = sheet.hover.count && std::ranges::any_of(b.layers, &Layer::wings);
    // Steps follow the distance walked, not the time, so that the feet keep up with the ground at
    // any pace.
    if (b.walked > 0 && sheet.walk.count) return in(winged ? sheet.glide : sheet.walk, b.walked * 3.2f);
    return in(winged ? sheet.hover : sheet.stand, _time * 1.4 + b.id * 0.37);
}

// Moves all beings, and lists those on the screen from back to front with the frame that shows them.
void Scene::Look(double passed) {
    const auto seconds = static_cast<float>(passed);
    auto& gestures = World::Current().Of<Gestures>();
    gestures.Step(seconds);
    // This must come before the next line: the pointers of the last frame would keep the count
    // above 1.
    _seen.clear();
    // A being that only this list still holds has been let go by everybody else, so it leaves the
    // world here.
    std::erase_if(_world.beings, [](const auto& held) { return held.use_count() == 1; });
    // The margin is widest at the bottom, since a tall figure whose feet are below the view still
    // reaches up into it.
    const QRectF around = _view.adjusted(-2, -1, 2, 3);
    for (const auto& held : _world.beings) {
        Being& b = *held;
        Vector2 speed;
        if (held == _world.own) {
            // The own figure's place is set elsewhere. Its track merely remembers the place of the
            // last frame, from which the speed follows.
            const Vector2 way = b.place - b.track.Place();
            speed = seconds > 0 && way.Length() < 4 ? way / seconds : Vector2{};  // further than that is a warp
            b.track.Jump(b.place);
        } else {
            b.place = b.track.Step(_world.tick - 1, seconds);  // one tick behind, for late datagrams
            speed = b.track.Speed();
        }
        Turn(b, speed);
        // A lunge overrides the direction chosen by Turn, and sideways wins a near tie: (0.85, 1)
        // gives left or right, as 0.85 is above 0.8. A lunge without a way says nothing about
        // direction.
        if (const auto* lunge = gestures.Find(held, Gestures::Lunge); lunge && !(lunge->way == Vector2{}))
            b.looking = std::abs(lunge->way.x) > std::abs(lunge->way.y) * 0.8f ? lunge->way.x < 0 ? 2 : 3
                        : lunge->way.y > 0                                     ? 1
                                                                               : 0;
        const float pace = speed.Length();
        // Standing still resets the distance, so the next walk begins with its first step.
        b.walked = pace < 0.3f ? 0 : b.walked + pace * seconds;
        b.striking = std::max(0.f, b.striking - seconds);
        b.fallenFor = b.fallen ? b.fallenFor + seconds : 0;
        const QPointF at = _map->On(b.place);
        // Movement and clocks above also run for beings outside the view, so they are up to date
        // when they come into it.
        if (b.visible <= 0 || !around.contains(at)) continue;
        const auto [path, frame] = SplitLook(b.look);
        const Sheet* sheet = FindSheet(path);
        const int index = sheet ? FrameOf(b, *sheet, frame) : -1;
        // Drops a being whose row or pose its sheet doesn't have; the users of _seen index the
        // frames without a check.
        if (index < 0 || index >= static_cast<int>(sheet->frames.size())) continue;
        // A picture without a shadow is treated like a fallen figure: Paint draws it before all
        // standing ones.
        const bool lies = b.fallen || sheet->frames[static_cast<size_t>(index)].shadow == 0;
        _seen.push_back({held, at, sheet, index, lies});
    }
    // In a crowd on one spot the player must find the own figure, so it stands before the others there.
    std::ranges::sort(_seen, {}, [&](const Seen& s) { return s.at.y() + (s.being == _world.own ? SameSpot : 0); });
}

void Scene::Outline(const Seen& s) {
    const uint32_t tint = Tint(*s.being->outline, 1);
    const double rim = 2.5 / Unit;
    // Eight flat copies, 45 degrees apart on a small circle. Figure draws the being over them
    // afterwards, so that only the rim remains.
    for (int i = 0; i < 8; ++i)
        Stand(*s.sheet, s.sheet->frames[static_cast<size_t>(s.frame)],
            s.at + QPointF(std::cos(i * M_PI / 4), std::sin(i * M_PI / 4)) * rim - QPointF(0, s.being->lift), tint,
            true, s.being->size);
}

// Cuts them out of the picture of what they come from. `first`: where the first one flies; `t`: seconds since the
// stroke.
void Scene::Chips(const Seen& s, Vector2 first, double t) {
    const Frame& f = s.sheet->frames[static_cast<size_t>(s.frame)];
    const Pages::Lot& lot = _pages.Use(*s.sheet);
    if (!lot.ready) return;
    constexpr double gravity = 11, rise = 2.6, length = Gestures::Lengths[Gestures::Chips];  // units and seconds
    // box.top() is negative above the feet: a picture 0.6 units high is hit at 0.3, one of 0.9 or
    // more at 0.45.
    const double struck = std::min(0.45, -0.5 * f.box.top());  // how high above the ground the tool hits
    const double pixels = f.place.width() / f.box.width();
    // Fully visible for four fifths of the time, then fading: at 90% it is 0.5.
    const auto visible = static_cast<float>(std::min(1.0, 5 * (1 - t / length)));
    for (int i = 0; i < 8; ++i) {
        // Nothing about a chip is stored between frames, so its variation must come from its
        // number alone. Multiples of 0.618034 spread `own` evenly over 0 to 1, and steps of 2.4
        // radians spread the directions.
        const double own = std::fmod(i * 0.618034, 1), way = std::atan2(first.y, first.x) + i * 2.4;
        const QPointF out(std::cos(way), std::sin(way)), from(0.2 * out.x(), 0.12 * out.y() - struck);
        // A throw upwards under gravity that stops at the ground. With struck 0.45 and own 0, a
        // chip lands after about 0.61 seconds.
        const double height = std::max(0.0, struck + (rise + own) * t - gravity * t * t / 2);
        // The depth is pressed to 0.4, as the ground is seen at a slant.
        const QPointF at = QPointF(out.x(), 0.4 * out.y()) * (0.2 + (1 + 1.2 * own) * t) - QPointF(0, height);
        const QSizeF size = QSizeF(1, 1) * (0.15 + 0.1 * own);
        // From the point of origin, which is measured from the foot, to the top left corner of the
        // cut, measured from the corner of the picture; `pixels` then turns units into texels.
        const QPointF corner = from - f.box.topLeft() - QPointF(size.width(), size.height()) / 2;
        Turned(lot.Texels({f.place.topLeft() + corner * pixels, size * pixels}), Pixels(s.at + at), size * _scale,
            (900 * own - 300) * t + 70 * i, lot.page, White(visible));
    }
}

void Scene::Figure(const Seen& s) {
    const auto& gestures = World::Current().Of<Gestures>();
    const Being& b = *s.being;
    const uint32_t tint = White(b.visible);
    const QPointF at = s.at - QPointF(0, b.lift) + Swing(s.being, gestures);
    // Draws the layers on one side of the body. Which side a layer is on depends on where the
    // being looks, so the call with false must precede the body and the one with true must follow
    // it.
    const auto wear = [&](bool before) {
        for (const Layer& layer : b.layers) {
            if (layer.IsBefore(b.looking) != before) continue;
            const Sheet* sheet = FindSheet(layer.look);
            const int frame = sheet ? FrameOf(b, *sheet, "") : -1;
            if (frame < 0 || frame >= static_cast<int>(sheet->frames.size())) continue;
            const Frame& picture = sheet->frames[static_cast<size_t>(frame)];
            if (layer.outline)
                for (const QPointF aside : {QPointF(1, 0), QPointF(-1, 0), QPointF(0, 1), QPointF(0, -1)})
                    Stand(*sheet, picture, at + aside * Rim, Tint(*layer.outline, b.visible), true);
            Stand(*sheet, picture, at, tint);
        }
    };
    _shines = 120;  // figures are a little brighter than a dark place
    if (b.outline) Outline(s);
    wear(false);
    Stand(*s.sheet, s.sheet->frames[static_cast<size_t>(s.frame)], at, tint, false, b.size);
    wear(true);
    // A white shape over the struck figure, fading with the jolt.
    if (const float jolt = gestures.Left(s.being, Gestures::Jolt); jolt > 0 && !b.fallen)
        Stand(*s.sheet, s.sheet->frames[static_cast<size_t>(s.frame)], at, Tint(0xffffff, 0.75f * jolt * b.visible),
            true, b.size);
    // Chips counts forwards from the stroke while the gesture counts down, hence the subtraction.
    if (const Gestures::Gesture* stroke = gestures.Find(s.being, Gestures::Chips))
        Chips(s, stroke->way, Gestures::Lengths[Gestures::Chips] - stroke->left);
    for (const std::string& aura : b.auras) {
        const auto [path, name] = SplitLook(aura);
        const Sheet* sheet = FindSheet(path);
        const Pose* run = sheet ? sheet->Run(name) : nullptr;
        if (!run) continue;
        // The first frame decides for the whole run whether the aura lies on the ground; deciding
        // frame by frame could make it jump up and down.
        const Frame* first = &sheet->frames[static_cast<size_t>(run->first)];
        Stand(*sheet, first[static_cast<int>(_time * 10) % run->count], at - QPointF(0, Grounded(*first) ? 0 : Middle),
            tint);
    }
    _shines = 0;
}

// The scenery that hides a figure, or null. It must cover the middle of the figure, as the corners of a picture are
// empty.
const Thing* Scene::Hiding(const Seen& s) const {
    const double high = -s.sheet->frames[static_cast<size_t>(s.frame)].box.top();
    // Needs _things sorted by the y of their feet, and skips what stands behind the figure or
    // level with it.
    auto thing = std::ranges::upper_bound(_things, s.at.y(), {}, [](const Thing* t) { return t->at.y(); });
    for (; thing != _things.end() && (*thing)->at.y() < s.at.y() + 7; ++thing) {
        const QRectF box = (*thing)->frame->box.translated((*thing)->at);
        // The figure must be within 38% of the width from the middle, which is 1.52 units for a
        // house 4 wide. The point at 60% of its height must also lie below the top tenth of the
        // picture.
        if (!(*thing)->flat && std::abs(s.at.x() - box.center().x()) < 0.38 * box.width() &&
            s.at.y() - 0.6 * high > box.top() + 0.1 * box.height()) {
            return *thing;
        }
    }
    return nullptr;
}

// Draws the shape of a figure over the scenery that hides it.
void Scene::Ghost(const Seen& s, const Thing& before) {
    const Frame& f = s.sheet->frames[static_cast<size_t>(s.frame)];
    const Pages::Lot& lot = _pages.Use(*s.sheet);
    // The scenery counts as narrower by 8% on each side and 0.3 units shorter at the bottom, so
    // the ghost keeps away from its edges.
    const QRectF box = f.box.translated(s.at), cover = before.frame->box.translated(before.at),
                 part = box & cover.adjusted(0.08 * cover.width(), 0, -0.08 * cover.width(), -0.3);
    if (part.isEmpty() || !lot.ready) return;
    // Texels per unit, which cut the same part out of the sheet: with 64 texels for a box one unit
    // wide, a part that begins 0.25 from the left starts at texel 16.
    const double u = f.place.width() / box.width(), v = f.place.height() / box.height();
    const QRectF cut(f.place.x() + (part.x() - box.x()) * u, f.place.y() + (part.y() - box.y()) * v, part.width() * u,
        part.height() * v);
    Quad(lot.Texels(cut), QRectF(Pixels(part.topLeft()), part.size() * _scale), lot.page, GhostColour, true);
}

// Warnings on the ground where a blow will fall: a rim, filled from within until the moment of the blow. Then the rings
// below marked beings.
void Scene::Marks(double seconds) {
    // Clearing before the loop lets a marker that ends in this frame be drawn once completely
    // filled. It also removes one of zero seconds before its time is divided by.
    std::erase_if(_world.markers, [](const GroundMarker& m) { return m.played >= m.seconds; });
    for (GroundMarker& m : _world.markers) {
        m.played += static_cast<float>(seconds);
        const float done = std::min(1.f, m.played / m.seconds);
        // No width means a circle about the place; otherwise the warning is a strip from the place
        // to the target.
        if (m.width <= 0) {
            const QSizeF size(2 * m.radius, 2 * m.radius);
            Mark("CircleOutside", _map->On(m.place), size);
            Mark("CircleInside", _map->On(m.place), size * done);
            continue;
        }
        const Vector2 way = m.target - m.place;
        const double degrees = std::atan2(way.y, way.x) * 180 / M_PI;
        Mark("LineOutside", _map->On(m.place + way * 0.5f), QSizeF(way.Length(), m.width), degrees);
        // The filled part grows from the start: halfway through a way of 4 units it is 2 long with
        // its middle at 1, so its near end stays put.
        Mark("LineInside", _map->On(m.place + way * (done / 2)), QSizeF(way.Length() * done, m.width), degrees);
    }
    for (const Seen& s : _seen) {
        // A refusal makes the ring up to 40% larger and fainter, and it settles back as the
        // gesture runs out.
        const float refusal = World::Current().Of<Gestures>().Left(s.being, Gestures::Refusal);
        if (s.being->outline)
            Mark("Selected", s.at, QSizeF(1.4, 0.7) * (1 + 0.4 * static_cast<double>(refusal)), 0, 1 - refusal);
        const Sheet* sheet = s.being->reach > 0 ? FindSheet("skills") : nullptr;
        // The scale makes the picture as wide as twice the reach: a reach of 3 with a box 2 wide
        // gives 3.
        if (const Frame* field = sheet ? sheet->Find("Field") : nullptr)
            Play(*sheet, *field, s.at, 2 * s.being->reach / field->box.width(), 0);
    }
}

void Scene::Ring(double seconds) {
    ReachRing& ring = _world.reachRing;
    if (ring.left <= 0 || !_world.own) return;
    const double across = 2 * static_cast<double>(ring.radius);
    // The ring fades during its last quarter of a second: with 0.1 seconds left it has 0.4 of its
    // usual 0.6.
    Mark("Selected", _map->On(_world.own->place), {across, across}, 0, 0.6f * std::min(1.f, ring.left * 4));
    ring.left -= static_cast<float>(seconds);
}

void Scene::Aids() {
    constexpr double wide = 0.05;  // units
    _shines = 255;
    for (const auto& [from, to, color] : World::Current().Of<AidsView>().lines) {
        const Vector2 way = to - from;
        // The angle needs no change of sign, since world y and the degrees of Turned both count
        // upwards.
        Turned(_letters.plain, Pixels(_map->On(from + way / 2)), QSizeF(way.Length(), wide) * _scale,
            std::atan2(way.y, way.x) * 180 / M_PI, LetterPage, Tint(color, 1));
    }
    _shines = 0;
}

// Moves an effect by one frame; false when it has ended.
bool Scene::Fly(Effect& e, float seconds) {
    const std::shared_ptr<Being> on = e.on.lock();
    // Must come before the time is added, as a played time of 0 marks the first frame.
    if (e.played == 0) AudioController::PlaySoundAt(e.sound, e.place, e.own);
    e.played += seconds;
    if (e.flight == Flight::Circle) {
        // Here target is the offset from the being that is circled, so without the being there is
        // no path.
        if (!on) return false;
        const float turn = -4 * e.played, c = std::cos(turn), s = std::sin(turn);
        e.place = on->place + Vector2{e.target.x * c - e.target.y * s, e.target.x * s + e.target.y * c};
        return e.played < e.seconds;
    }
    // An effect without speed stays with its being, if it has one, and ends by time; a flying one
    // ends by arrival.
    if (e.speed <= 0) {
        if (on) e.place = on->place;
        return e.played < e.seconds;
    }
    // Follows a moving target. If the being is gone, the effect flies on to the last point known.
    if (on) e.target = on->place + Vector2{0, Middle};
    const Vector2 way = e.target - e.place;
    const float far = way.Length(), step = e.speed * seconds;
    // Keeps the longest distance met so far, from which Effects works out the curve of a lob.
    e.way = std::max(e.way, far);
    if (e.flight == Flight::Spin) e.angle -= 720 * seconds;
    else if (e.flight != Flight::Upright) e.angle = std::atan2(way.y, way.x) * 180 / static_cast<float>(M_PI);
    // This also catches a distance of 0, which the next line would divide by.
    if (step >= far) return false;
    e.place += way * (step / far);
    return true;
}

void Scene::Effects(double passed) {
    // Impacts are gathered first and started after the loop, so that starting them can't disturb
    // the list while erase_if walks through it.
    std::vector<Effect> impacts;
    std::erase_if(_world.effects, [&](Effect& e) {
        if (Fly(e, static_cast<float>(passed))) return false;
        if (!e.impact.empty()) impacts.push_back({.look = e.impact, .place = e.target, .on = e.on, .own = e.own});
        return true;
    });
    for (Effect& impact : impacts) GameAnimationController::Run(std::move(impact));
    for (const Effect& e : _world.effects) {
        const auto [path, name] = SplitLook(e.look);
        const Sheet* sheet = FindSheet(path);
        if (!sheet) continue;
        const Pose* run = name.empty() ? nullptr : sheet->Run(name);
        const Pose all = run ? *run : Pose{0, static_cast<int>(sheet->frames.size())};
        const bool flies = e.speed > 0 || e.flight == Flight::Circle;
        // A flying effect repeats its run every half second; one that stays plays it once over its
        // time. The limit of 0.999 keeps the index below the count: of 8 frames the last is 7.
        const float share = flies ? std::fmod(e.played * 2, 1.f) : std::min(0.999f, e.played / e.seconds);
        const auto first = sheet->frames.begin() + all.first;
        double size = e.size, lift = !flies && !e.on.expired() && !Grounded(*first) ? Middle : 0, angle = e.angle;
        // The widest frame of the run sets the scale, so the size doesn't change from frame to
        // frame. A radius of 2 with a widest box of 1.6 gives 2.5.
        if (e.radius > 0)
            size = 2 * e.radius / std::max_element(first, first + all.count, [](const Frame& a, const Frame& b) {
                return a.box.width() < b.box.width();
            })->box.width();
        if (e.flight == Flight::Lob && e.way > 0) {  // a curve, whose top is a quarter of the way high
            // The share of the way still ahead, from 1 down to 0. A way of 8 units is lifted by 8
            // * 0.5 * 0.5 = 2 at its middle. The slope tilts the picture by 45 degrees upwards at
            // the start, by none at the top and by 45 downwards at the end, mirrored for flight to
            // the left.
            const double left = std::min(1.0, static_cast<double>(Distance(e.place, e.target) / e.way)),
                         slope = 4 * (left - 0.5);
            lift = e.way * left * (1 - left);
            angle += (std::abs(angle) > 90 ? -1 : 1) * std::atan(slope / 2) * 180 / M_PI;
        }
        Play(*sheet, first[static_cast<int>(share * static_cast<float>(all.count))],
            _map->On(e.place) - QPointF(0, lift), size, angle, Tint(e.color, 1));
    }
}

void Scene::Paint(const MapPicture& map, QRectF view, double scale, double seconds) {
    _list.clear();
    // The keys of _faded point to scenery of the previous map, so they mean nothing on another
    // one.
    if (std::exchange(_map, &map) != &map) _faded.clear();
    _view = view;
    _corner = view.topLeft();
    _scale = scale;
    _time += seconds;
    // The margin below is large because tall scenery reaches up into the view and Hiding searches
    // up to 7 units below a figure.
    _things = map.Near(view.adjusted(-4, -1, 4, 8));
    Look(seconds);

    const auto own = std::ranges::find(_seen, _world.own, &Seen::being);
    const Thing* hides = own == _seen.end() ? nullptr : Hiding(*own);
    // Starts fully visible; scenery that is already fading keeps its value.
    if (hides) _faded.try_emplace(hides, 1);
    const auto step = static_cast<float>(3 * seconds);
    // Moves towards 0.4 or back to 1 by at most 3 a second, so fading out takes 0.2 seconds.
    for (auto& [thing, visible] : _faded) visible += std::clamp((thing == hides ? 0.4f : 1.f) - visible, -step, step);
    // Forgets scenery that is fully visible again, except the one that hides the figure now, which
    // may have just been added with 1.
    std::erase_if(_faded, [&](const auto& each) { return each.second >= 1 && each.first != hides; });

    if (!plain) Patches();
    for (const Thing* thing : _things)
        if (thing->flat) Stand(*thing->sheet, *thing->frame, thing->at);  // such as a bridge: figures walk over it
    Aids();
    Marks(seconds);
    Ring(seconds);
    // Whatever lies goes under all shadows and standing figures, whatever its y.
    for (const Seen& s : _seen)
        if (s.lies) Figure(s);
    // All shadows come before the first standing figure, so that none falls across somebody drawn
    // earlier.
    for (const Seen& s : _seen) {
        const double wide = 2.2 * s.sheet->frames[static_cast<size_t>(s.frame)].shadow;
        if (!s.lies && wide > 0)
            Turned(_letters.disc, Pixels(s.at + QPointF(0.08, 0)), QSizeF(wide, wide * 0.4) * scale, 0, LetterPage,
                Tint(0x222058, 0.4f * s.being->visible));
    }
    // Merges scenery and figures, both ordered by y, in one pass. The iterator only moves
    // forwards, so a call with a smaller y than before draws nothing more, and scenery level with
    // a figure goes behind it.
    auto thing = _things.begin();
    const auto thingsBehind = [&](double y) {
        for (; thing != _things.end() && (*thing)->at.y() <= y; ++thing) {
            if ((*thing)->flat) continue;
            const auto faded = _faded.find(*thing);
            // Six frames a second, shifted by the place so that equal scenery side by side isn't
            // in step.
            const int moment = static_cast<int>(_time * 6 + (*thing)->at.x()) % (*thing)->frames;
            Stand(*(*thing)->sheet, (*thing)->frame[moment], (*thing)->at,
                faded == _faded.end() ? 0xffffffff : White(faded->second));
            if ((*thing)->breath && !plain) Breathe(*(*thing)->breath, (*thing)->at);
        }
    };
    for (const Seen& s : _seen)
        if (!s.lies) {
            thingsBehind(s.at.y());
            Figure(s);
        }
    // The scenery in front of the last figure is still to be drawn.
    thingsBehind(1e9);
    // Ghosts must follow all the scenery or it would cover them. The own figure needs none, as the
    // scenery before it fades instead.
    for (const Seen& s : _seen)
        if (const Thing* before = s.lies || s.being == _world.own ? nullptr : Hiding(s)) Ghost(s, *before);
    _shines = 255;
    if (!plain) Lights();
    Effects(seconds);
    if (!plain) Weather();
    Labels(seconds);
    Texts(seconds);
    _shines = 0;
}

std::vector<std::shared_ptr<Being>> Scene::Under(QPointF pixels) const {
    std::vector<std::shared_ptr<Being>> found;
    // The reverse of Pixels, with the scale and corner of the last frame painted.
    const QPointF at = pixels / _scale + _corner;
    // The order of the loops is the order of the answer: standing before lying, then exact before
    // near, then front before back, for which _seen is read backwards.
    for (const bool lies : {false, true})
        for (const double finger : {0.0, 0.25})  // a touch this many units beside a small figure still counts
            for (const Seen& s : std::views::reverse(_seen)) {
                // The wider second pass meets the exact hits again, so those already found are
                // skipped.
                if (s.lies != lies || !s.being->tapped || std::ranges::count(found, s.being)) continue;
                const QRectF box =
                    s.sheet->frames[static_cast<size_t>(s.frame)].box.translated(s.at - QPointF(0, s.being->lift));
                if (box.adjusted(-finger, -finger, finger, finger).contains(at)) found.push_back(s.being);
            }
    return found;
}
