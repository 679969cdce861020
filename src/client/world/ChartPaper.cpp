#include "client/world/ChartPaper.h"

#include "client/world/MapPicture.h"
#include "engine/base/Log.h"
#include <QPainter>
#include <QQuickWindow>
#include <QSGTexture>
#include <map>

namespace {
constexpr double Most = 650'000;  // pixels of a picture, which are 2.6 MB
constexpr int Rim = 1;            // dark pixels around the map; the texture repeats them beyond its border

double PixelsPerUnit(const MapContent& map) { return std::min(4.0, std::sqrt(Most / (map.width * map.height))); }
}

ChartPaper::ChartPaper(std::shared_ptr<const MapContent> map) : map(std::move(map)) {
    _drawn = std::async(std::launch::async, [map = this->map] { return Draw(map); });
}

QImage ChartPaper::Draw(const std::shared_ptr<const MapContent>& map) {
    const double scale = PixelsPerUnit(*map);
    const MapPicture whole(map);
    const QImage ground = whole.ground.Sketch(scale);
    QImage paper(ground.width() + 2 * Rim, ground.height() + 2 * Rim, QImage::Format_RGB32);
    paper.fill(0xff0c1926);
    std::map<const Sheet*, QImage> sheets;
    std::map<const Frame*, QImage> small;  // the shrunk pictures, by the frame that they show
    QPainter p(&paper);
    p.drawImage(Rim, Rim, ground);
    p.setClipRect(QRect({Rim, Rim}, ground.size()));
    for (const Thing* thing : whole.Near({-10, -10, map->width + 20.0, map->height + 20.0})) {
        QImage& picture = small[thing->frame];
        if (picture.isNull()) {
            QImage& sheet = sheets[thing->sheet];
            if (sheet.isNull()) sheet = thing->sheet->Read();
            const QSize size = (thing->frame->box.size() * scale).toSize().expandedTo({1, 1});
            picture = sheet.copy(thing->frame->place.toRect())
                          .scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
                          .convertToFormat(QImage::Format_ARGB32_Premultiplied);
        }
        p.drawImage(((thing->at + thing->frame->box.topLeft()) * scale).toPoint() + QPoint(Rim, Rim), picture);
    }
    p.setCompositionMode(QPainter::CompositionMode_Multiply);
    p.fillRect(paper.rect(), QColor::fromRgbF(whole.mood.light[0], whole.mood.light[1], whole.mood.light[2]));
    return paper;
}

std::shared_ptr<QSGTexture> ChartPaper::Texture(QQuickWindow& window) {
    if (auto known = _texture.lock()) return known;
    if (std::exchange(_had, false)) _drawn = std::async(std::launch::async, [map = map] { return Draw(map); });
    if (!_drawn.valid() || _drawn.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
    std::shared_ptr<QSGTexture> texture;
    Guarded("map", [&] { texture.reset(window.createTextureFromImage(_drawn.get())); });
    _had = texture != nullptr;
    if (!_had) return {};
    texture->setFiltering(QSGTexture::Linear);
    _texture = texture;
    return texture;
}

QPointF ChartPaper::On(Vector2 place) const {
    const double scale = PixelsPerUnit(*map);
    const QSize pixels(static_cast<int>(map->width * scale), static_cast<int>(map->height * scale));
    return {((place.x - map->left) * scale + Rim) / (pixels.width() + 2 * Rim),
        ((map->bottom + map->height - place.y) * scale + Rim) / (pixels.height() + 2 * Rim)};
}
