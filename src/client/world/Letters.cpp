#include "client/world/Letters.h"

#include "client/world/PixelMemory.h"
#include <QFontMetricsF>
#include <QPainter>
#include <QPainterPath>
#include <QRadialGradient>
#include <cmath>

Letters::Letters() : page(MappedImage({Wide, High}, QImage::Format_RGBA8888_Premultiplied)) {}

void Letters::Use(int pixels) {
    if (!_index.empty() && pixels == _font.pixelSize()) return;
    _font = QFont("Fira Sans", -1, QFont::Medium);
    _font.setPixelSize(std::max(6, pixels));
    _index.assign(0x10000, 0);
    _letters.assign(1, {});
    page.fill(Qt::transparent);
    QPainter p(&page);
    p.setRenderHint(QPainter::Antialiasing);
    p.setPen(Qt::NoPen);
    p.setBrush(Qt::white);
    p.drawEllipse(QRectF(1, High - Disc + 1, Disc - 2, Disc - 2));
    QRadialGradient soft(QPointF(1.5 * Disc, High - 0.5 * Disc), 0.5 * Disc - 1);
    for (int i = 0; i <= 8; ++i)
        soft.setColorAt(i / 8.0, QColor(255, 255, 255, static_cast<int>(255 * std::pow(1 - i / 8.0, 1.7))));
    p.fillRect(QRectF(Disc, High - Disc, Disc, Disc), soft);
    p.end();
    disc = QRectF(
        0, 1 - static_cast<double>(Disc) / High, static_cast<double>(Disc) / Wide, static_cast<double>(Disc) / High);
    glow = disc.translated(disc.width(), 0);
    plain = QRectF(disc.center(), QSizeF(1.0 / Wide, 1.0 / High));
    _next = {};
    for (char c = ' '; c < 127; ++c) Add(QLatin1Char(c));
}

float Letters::Width(const QString& words) {
    float wide = 0;
    for (QChar c : words) wide += Of(c).advance;
    return wide;
}

uint16_t Letters::Add(QChar c) {
    const QFontMetricsF metrics(_font);
    const int rim = 3, high = static_cast<int>(std::ceil(metrics.height())) + 2 * rim;
    const int wide = static_cast<int>(std::ceil(metrics.horizontalAdvance(c))) + 2 * rim + 2;
    if (_next.x() + wide > Wide) _next = {0, _next.y() + high};
    if (_next.y() + high > High - Disc) return _index[c.unicode()] = 1;  // the page is full: the letter becomes a space
    const QPointF base(_next.x() + rim + 1, _next.y() + rim + std::ceil(metrics.ascent()));
    QPainterPath path;
    path.addText(base, _font, QString(c));
    QPainter p(&page);
    p.setRenderHint(QPainter::Antialiasing);
    p.strokePath(path, QPen(QColor(8, 14, 20, 230), rim + 1, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    p.fillPath(path, Qt::white);
    const QRectF place(_next, QSizeF(wide, high));
    _letters.push_back({{place.x() / Wide, place.y() / High, place.width() / Wide, place.height() / High},
        place.translated(-base), static_cast<float>(metrics.horizontalAdvance(c))});
    _next.rx() += wide;
    changed = true;
    return _index[c.unicode()] = static_cast<uint16_t>(_letters.size() - 1);
}
