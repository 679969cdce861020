// Single frames of the game's sheets for the layouts: "image://game/people/male_1:male_1_0", or with a folder in
// place of the sheet, "image://game/icons:1.KettleHelmet". Theme.picture(...) writes the address. Only what is seen
// is cut out, by a thread.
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
    QCache<const Sheet*, QImage> _sheets;  // KB; each for some seconds, as one window asks for many pictures of a sheet
};
