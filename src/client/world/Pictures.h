// Gives the QML layouts single frames of the game's sheets: "image://game/people/male_1:male_1_0", or with a folder in
// place of the sheet, "image://game/icons:1.KettleHelmet". Theme.picture(...) writes such an address. A thread of Qt
// cuts a frame out when a layout first shows it.
#pragma once
#include <QCache>
#include <QMutex>
#include <QQuickImageProvider>

struct Sheet;

class Pictures : public QQuickImageProvider {
public:
    Pictures() : QQuickImageProvider(Image, ForceAsynchronousImageLoading), _sheets(20 * 1024) {}
    QImage requestImage(const QString& id, QSize* size, const QSize& wanted) override;

private:
    QImage Whole(const Sheet& sheet);
    QMutex _guard;
    // Whole sheets, kept for some seconds, as a window often shows many frames of one. The cache counts in KB.
    QCache<const Sheet*, QImage> _sheets;
};
