// A map as one draws it on paper: its ground and what stands there, from far above. Drawn once by a thread of its own.
#pragma once
#include "world/maps/MapContent.h"
#include <QImage>
#include <future>

class QQuickWindow;
class QSGTexture;

class ChartPaper {
public:
    explicit ChartPaper(std::shared_ptr<const MapContent> map);  // begins to draw
    static QImage Draw(const std::shared_ptr<const MapContent>& map);
    // Nothing until it is drawn. All charts of a window share it; only the graphics processor keeps it.
    std::shared_ptr<QSGTexture> Texture(QQuickWindow& window);
    QPointF On(Vector2 place) const;  // in shares of the picture
    const std::shared_ptr<const MapContent> map;

private:
    std::future<QImage> _drawn;
    std::weak_ptr<QSGTexture> _texture;
    bool _had = false;  // there was one: without it the graphics processor forgot it
};
