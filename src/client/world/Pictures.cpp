/*
 * Cuts single frames out of sheets for the layouts, dyes them if asked, and keeps a sheet for up
 * to ten seconds so that further frames of it need no file.
 */
#include "client/world/Pictures.h"

#include "client/world/Sheets.h"
#include "engine/base/Log.h"
#include <QPainter>
#include <QTimer>

// The lock is held during the read, so a second thread that wants the same sheet waits instead of
// reading it too.
QImage Pictures::Whole(const Sheet& sheet) {
    const QMutexLocker lock(&_guard);
    if (const QImage* known = _sheets.object(&sheet)) return *known;
    const QImage image = sheet.Read();
    // The cache deletes a sheet at once if it exceeds the limit, so the caller gets an image of
    // its own, which shares the pixels.
    _sheets.insert(&sheet, new QImage(image), image.sizeInBytes() / 1024);
    QTimer::singleShot(10000, this, [this, &sheet] {
        const QMutexLocker again(&_guard);
        _sheets.remove(&sheet);
    });
    return image;
}

QImage Pictures::requestImage(const QString& id, QSize* size, const QSize& wanted) {
    // A colour that dyes the picture can follow: "icons/guildEmblems:3@d8a64b".
    const QString name = id.section('@', 0, 0), tint = id.section('@', 1);
    const auto [sheet, frame] = FindFrame(name.toStdString());
    if (!frame) Log::Warning("there is no picture \"{}\"", name.toStdString());
    QImage image =
        frame ? Whole(*sheet).copy(frame->place.toRect()) : QImage(1, 1, QImage::Format_RGBA8888_Premultiplied);
    if (!frame) image.fill(Qt::transparent);
    if (frame && !tint.isEmpty()) {
        // Multiplying also colours the transparent pixels, so the frame is drawn again as a mask
        // to bring back its alpha.
        QPainter p(&image);
        p.setCompositionMode(QPainter::CompositionMode_Multiply);
        p.fillRect(image.rect(), QColor('#' + tint));
        p.setCompositionMode(QPainter::CompositionMode_DestinationIn);
        p.drawImage(0, 0, Whole(*sheet).copy(frame->place.toRect()));
    }
    if (size) *size = image.size();
    return wanted.isValid() ? image.scaled(wanted, Qt::KeepAspectRatio, Qt::SmoothTransformation) : image;
}
