#include "client/world/Letters.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QPainterPath>
#include <QRadialGradient>
#include <cmath>

Letters::Letters() : page(kWide, kHigh, QImage::Format_RGBA8888_Premultiplied) {}

void Letters::Use(int pixels) {
    if (!index_.empty() && pixels == font_.pixelSize()) return;
    font_ = QFont("Fira Sans", -1, QFont::Medium);
    font_.setPixelSize(std::max(6, pixels));
    index_.assign(0x10000, 0);
    letters_.assign(1, {});
    page.fill(Qt::transparent);
    QPainter p(&page);
    p.setRenderHint(QPainter::Antialiasing);
    p.setPen(Qt::NoPen);
    p.setBrush(Qt::white);
    p.drawEllipse(QRectF(1, kHigh - kDisc + 1, kDisc - 2, kDisc - 2));
    QRadialGradient soft(QPointF(1.5 * kDisc, kHigh - 0.5 * kDisc), 0.5 * kDisc - 1);
    for (int i = 0; i <= 8; ++i) soft.setColorAt(i / 8.0, QColor(255, 255, 255, static_cast<int>(255 * std::pow(1 - i / 8.0, 1.7))));
    p.fillRect(QRectF(kDisc, kHigh - kDisc, kDisc, kDisc), soft);
    p.end();
    disc = QRectF(0, 1 - static_cast<double>(kDisc) / kHigh, static_cast<double>(kDisc) / kWide, static_cast<double>(kDisc) / kHigh);
    glow = disc.translated(disc.width(), 0);
    plain = QRectF(disc.center(), QSizeF(1.0 / kWide, 1.0 / kHigh));
    next_ = {};
    for (char c = ' '; c < 127; ++c) Add(QLatin1Char(c));
}

float Letters::Width(const QString& words) {
    float wide = 0;
    for (QChar c : words) wide += Of(c).advance;
    return wide;
}

uint16_t Letters::Add(QChar c) {
    const QFontMetricsF metrics(font_);
    const int rim = 3, high = static_cast<int>(std::ceil(metrics.height())) + 2 * rim;
    const int wide = static_cast<int>(std::ceil(metrics.horizontalAdvance(c))) + 2 * rim + 2;
    if (next_.x() + wide > kWide) next_ = {0, next_.y() + high};
    if (next_.y() + high > kHigh - kDisc) return index_[c.unicode()] = 1;       // full: a space
    const QPointF base(next_.x() + rim + 1, next_.y() + rim + std::ceil(metrics.ascent()));
    QPainterPath path;
    path.addText(base, font_, QString(c));
    QPainter p(&page);
    p.setRenderHint(QPainter::Antialiasing);
    p.strokePath(path, QPen(QColor(8, 14, 20, 230), rim + 1, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    p.fillPath(path, Qt::white);
    const QRectF place(next_, QSizeF(wide, high));
    letters_.push_back({{place.x() / kWide, place.y() / kHigh, place.width() / kWide, place.height() / kHigh},
        place.translated(-base), static_cast<float>(metrics.horizontalAdvance(c))});
    next_.rx() += wide;
    changed = true;
    return index_[c.unicode()] = static_cast<uint16_t>(letters_.size() - 1);
}
