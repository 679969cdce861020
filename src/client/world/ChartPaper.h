// The picture of a whole map for the small map: its ground and scenery, seen from far above. A thread draws it once.
#pragma once
#include "world/maps/MapContent.h"
#include <QImage>
#include <future>

class QQuickWindow;
class QSGTexture;

class ChartPaper {
public:
    explicit ChartPaper(std::shared_ptr<const MapContent> map);  // starts the thread that draws
    static QImage Draw(const std::shared_ptr<const MapContent>& map);
    // Null until the picture is drawn. The chart keeps the texture; the picture itself is not kept.
    std::shared_ptr<QSGTexture> Texture(QQuickWindow& window);
    QPointF On(Vector2 place) const;  // where a place of the world lies on the picture, whose sides are 1
    const std::shared_ptr<const MapContent> map;

private:
    std::future<QImage> _drawn;
    std::weak_ptr<QSGTexture> _texture;
    bool _had = false;  // a texture was made and the chart has let go of it: the map must be drawn again
};
