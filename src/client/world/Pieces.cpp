/*
 * Paints the ground of a map in square pieces on a pool of threads and keeps the latest ones. Want
 * orders the pieces in view and, unless memory is spared, those nearby; Ready tells when a view is
 * complete, and Take hands out each image once. A piece stays listed after that, so it is not
 * painted again until Want has dropped it or Lost has removed it. _guard protects the list and the
 * turn counter, while the painting itself runs outside the lock.
 */
#include "client/world/Pieces.h"

#include "brush.h"
#include "client/world/PixelMemory.h"
#include <cmath>
#include <thread>

constexpr int Units = Pieces::Size / Unit;

Pieces::Pieces(const MapPicture& map) : _map(map) {
    // The number of cores can be 0 if it is unknown. Converted to int first, 0 - 2 is -2, which
    // max lifts to 1.
    _hands.setMaxThreadCount(std::max(1, static_cast<int>(std::thread::hardware_concurrency()) - 2));
}

Pieces::~Pieces() {
    // Drops the tasks that have not begun and waits for the others, as they still use this object.
    _hands.clear();
    _hands.waitForDone();
}

std::vector<Pieces::Place> Pieces::In(QRectF r) const {
    // Who has just gone to another map sees nothing of this one any more, and both need memory.
    if (!QRectF(0, 0, _map.content->width, _map.content->height).intersects(r)) return {};
    const auto number = [](double at) { return static_cast<int>(std::floor(at / Units)); };
    std::vector<Place> all;
    for (int y = number(r.top()); y <= number(r.bottom()); ++y)
        for (int x = number(r.left()); x <= number(r.right()); ++x) all.push_back({x, y});
    return all;
}

std::vector<Pieces::Place> Pieces::Want(QRectF view, QPointF heading, bool spare) {
    const std::lock_guard lock(_guard);
    ++_turn;
    const std::vector<Place> seen = In(view);
    for (Place place : seen) Order(place);
    if (!spare)
        for (Place place : In(view.adjusted(-1.5, -1.5, 1.5, 1.5).united(view.translated(heading * Units))))
            Order(place);
    // Removes the pieces unwanted for longest. It stops at an unfinished one, as its worker would
    // put an erased piece back into the list.
    while (_pieces.size() > (spare ? seen.size() : Kept)) {
        auto oldest = std::ranges::min_element(_pieces, {}, [](const auto& each) { return each.second.wanted; });
        if (oldest->second.wanted == _turn || !oldest->second.ready) break;
        _pieces.erase(oldest);
    }
    return seen;
}

// The caller must hold _guard.
void Pieces::Order(Place place) {
    const auto [piece, fresh] = _pieces.try_emplace(place);
    piece->second.wanted = _turn;
    if (!fresh) return;
    _hands.start([this, place] {
        QImage image = Paint(place);
        const std::lock_guard lock(_guard);
        _pieces[place].image = std::move(image);
        _pieces[place].ready = true;
    });
}

QImage Pieces::Take(Place place) {
    const std::lock_guard lock(_guard);
    const auto piece = _pieces.find(place);
    return piece == _pieces.end() ? QImage() : std::exchange(piece->second.image, {});
}

bool Pieces::Forgotten(Place place) const {
    const std::lock_guard lock(_guard);
    return !_pieces.contains(place);
}

void Pieces::Lost() {
    const std::lock_guard lock(_guard);
    // Ready without an image means that it was taken, so nothing is left here to send again; once
    // it is erased, the next Want has it painted anew.
    std::erase_if(_pieces, [](auto& piece) { return piece.second.ready && piece.second.image.isNull(); });
}

bool Pieces::Ready(QRectF view) const {
    const std::lock_guard lock(_guard);
    return std::ranges::all_of(In(view), [&](Place place) {
        const auto piece = _pieces.find(place);
        return piece != _pieces.end() && piece->second.ready;
    });
}

std::size_t Pieces::Bytes() const {
    const std::lock_guard lock(_guard);
    return _pieces.size() * (Size + 2) * (Size + 2) * 4;
}

// Paints the soils, the flowers and pebbles on them, and the shadows of the scenery.
QImage Pieces::Paint(Place place) const {
    // One pixel more on each side: the graphics processor mixes neighbouring pixels, also at the border.
    const QRect area(place.first * Size - 1, place.second * Size - 1, Size + 2, Size + 2);
    QImage image = _map.ground.Paint(area);
    const Sheet* strewn = FindSheet("strewn");
    static const QImage lying = strewn ? strewn->Read().convertToFormat(QImage::Format_ARGB32_Premultiplied) : QImage();
    QPainter p(&image);
    p.setRenderHint(QPainter::Antialiasing);
    p.translate(-area.topLeft());
    for (int y = area.top() / Unit - 1; strewn && y <= area.bottom() / Unit + 1; ++y)
        for (int x = area.left() / Unit - 1; x <= area.right() / Unit + 1; ++x) {
            // The seed depends only on the cell, so two pieces that meet draw the same flower on
            // both sides of their border.
            art::Dice dice(static_cast<unsigned>(x * 7919 + y * 104729));
            const std::string_view soil = _map.SoilAt(x, y);
            const bool bare = soil.empty() || soil == "water" || soil == "void" || soil == "ice" || soil == "marble";
            const int pick = dice.pick(10);
            const char* kind =
                soil == "grass"     ? pick < 2   ? "flowers_"
                                      : pick < 7 ? "tuft_"
                                                 : nullptr
                : pick < 2 && !bare ? "pebbles_"
                                    : nullptr;
            if (!kind) continue;
            const QPointF at = QPointF(x + 0.5, y + 0.5) * Unit + dice.disc(20);
            if (const Frame* frame = strewn->Find(kind + std::to_string(dice.pick(8))))
                p.drawImage(at + frame->box.topLeft() * Unit, lying, frame->place);
        }
    // Things outside can throw a shadow into the piece. The 18 by 16 units are fixed, so they must
    // grow if Size does.
    for (const Thing* thing : _map.Near(QRectF(area.x() / 64.0 - 5, area.y() / 64.0 - 2, 18, 16))) {
        // Above 0 it is the radius of a round shadow, below 0 half the width of a building. With r
        // = -100 the shape runs from 104 pixels left of the foot to 162 right of it.
        const double r = thing->frame->shadow * Unit;
        const QPointF at = thing->at * Unit;
        if (r > 0) art::contactShadow(p, at + QPointF(r * 0.26, r * 0.02), r * 1.12, r * 0.44, 0.42);
        else if (r < 0)  // a building shades the ground on its right
            p.fillPath(art::poly({at + QPointF(r - 4, 0), at + QPointF(r + 16, 13), at + QPointF(12 - r, 13),
                           at + QPointF(62 - r, 0), at + QPointF(62 - r, -84), at + QPointF(-r, -118)}),
                art::fade(art::Shade, 0.31));
    }
    // The painter must let go of the image before its bytes change. After the swap they lie in
    // RGBA order, so only the format's label has to change, without a conversion.
    p.end();
    SwapRedAndBlue(image);
    image.reinterpretAsFormat(QImage::Format_RGBA8888_Premultiplied);
    return image;
}
