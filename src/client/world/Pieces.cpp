#include "client/world/Pieces.h"

#include "brush.h"
#include <cmath>
#include <thread>

constexpr int kUnits = Pieces::kSize / kUnit;

Pieces::Pieces(const MapPicture& map) : map_(map) { hands_.setMaxThreadCount(std::max(1, static_cast<int>(std::thread::hardware_concurrency()) - 2)); }

Pieces::~Pieces() {
    hands_.clear();
    hands_.waitForDone();
}

std::vector<Pieces::Place> Pieces::In(QRectF r) {
    const auto number = [](double at) { return static_cast<int>(std::floor(at / kUnits)); };
    std::vector<Place> all;
    for (int y = number(r.top()); y <= number(r.bottom()); ++y)
        for (int x = number(r.left()); x <= number(r.right()); ++x) all.push_back({x, y});
    return all;
}

std::vector<Pieces::Place> Pieces::Want(QRectF view, QPointF heading) {
    const std::lock_guard lock(guard_);
    ++turn_;
    const std::vector<Place> seen = In(view);
    for (Place place : seen) Order(place);
    for (Place place : In(view.adjusted(-1.5, -1.5, 1.5, 1.5).united(view.translated(heading * kUnits)))) Order(place);
    while (pieces_.size() > kKept) {
        auto oldest = std::ranges::min_element(pieces_, {}, [](const auto& each) { return each.second.wanted; });
        if (oldest->second.wanted == turn_ || !oldest->second.ready) break;
        pieces_.erase(oldest);
    }
    return seen;
}

void Pieces::Order(Place place) {
    const auto [piece, fresh] = pieces_.try_emplace(place);
    piece->second.wanted = turn_;
    if (!fresh) return;
    hands_.start([this, place] {
        QImage image = Paint(place);
        const std::lock_guard lock(guard_);
        pieces_[place].image = std::move(image);
        pieces_[place].ready = true;
    });
}

QImage Pieces::Take(Place place) {
    const std::lock_guard lock(guard_);
    const auto piece = pieces_.find(place);
    return piece == pieces_.end() ? QImage() : std::exchange(piece->second.image, {});
}

bool Pieces::Forgotten(Place place) const {
    const std::lock_guard lock(guard_);
    return !pieces_.contains(place);
}

void Pieces::Lost() {
    const std::lock_guard lock(guard_);
    std::erase_if(pieces_, [](auto& piece) { return piece.second.ready && piece.second.image.isNull(); });
}

bool Pieces::Ready(QRectF view) const {
    const std::lock_guard lock(guard_);
    return std::ranges::all_of(In(view), [&](Place place) {
        const auto piece = pieces_.find(place);
        return piece != pieces_.end() && piece->second.ready;
    });
}

std::size_t Pieces::Bytes() const {
    const std::lock_guard lock(guard_);
    return pieces_.size() * (kSize + 2) * (kSize + 2) * 4;
}

// The soils, what is strewn on them, and the shadows of all that never moves.
QImage Pieces::Paint(Place place) const {
    const QRect area(place.first * kSize - 1, place.second * kSize - 1, kSize + 2, kSize + 2);      // one pixel more, for the filter at the border
    QImage image = map_.ground.Paint(area);
    const Sheet* strewn = FindSheet("strewn");
    QPainter p(&image);
    p.setRenderHint(QPainter::Antialiasing);
    p.translate(-area.topLeft());
    for (int y = area.top() / kUnit - 1; strewn && y <= area.bottom() / kUnit + 1; ++y)
        for (int x = area.left() / kUnit - 1; x <= area.right() / kUnit + 1; ++x) {
            art::Dice dice(static_cast<unsigned>(x * 7919 + y * 104729));
            const std::string_view soil = map_.SoilAt(x, y);
            const bool bare = soil.empty() || soil == "water" || soil == "void" || soil == "ice" || soil == "marble";
            const int pick = dice.pick(10);
            const char* kind = soil == "grass" ? pick < 2 ? "flowers_" : pick < 7 ? "tuft_" : nullptr : pick < 2 && !bare ? "pebbles_" : nullptr;
            if (!kind) continue;
            const QPointF at = QPointF(x + 0.5, y + 0.5) * kUnit + dice.disc(20);
            if (const Frame* frame = strewn->Find(kind + std::to_string(dice.pick(8)))) p.drawImage(at + frame->box.topLeft() * kUnit, Soils::Get().strewn, frame->place);
        }
    for (const Thing* thing : map_.Near(QRectF(area.x() / 64.0 - 5, area.y() / 64.0 - 2, 18, 16))) {
        const double r = thing->frame->shadow * kUnit;
        const QPointF at = thing->at * kUnit;
        if (r > 0) art::contactShadow(p, at + QPointF(r * 0.26, r * 0.02), r * 1.12, r * 0.44, 0.42);
        else if (r < 0)     // a building shades the ground on its right
            p.fillPath(art::poly({at + QPointF(r - 4, 0), at + QPointF(r + 16, 13), at + QPointF(12 - r, 13), at + QPointF(62 - r, 0), at + QPointF(62 - r, -84), at + QPointF(-r, -118)}), art::fade(art::kShade, 0.31));
    }
    p.end();
    return image.convertToFormat(QImage::Format_RGBA8888_Premultiplied);
}
