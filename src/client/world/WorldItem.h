// Draws the world behind all screens. It has one node for each piece of ground, and one for everything that stands
// there.
#pragma once
#include "client/world/EvenTime.h"
#include "client/world/Pieces.h"
#include "client/world/Scene.h"
#include <QElapsedTimer>
#include <QQuickItem>
#include <QTimer>

class WorldItem : public QQuickItem {
    Q_OBJECT
public:
    explicit WorldItem(WorldView& world);
    ~WorldItem() override;
    const Scene& Stage() const { return _scene; }
    void ReadMap(double share);  // begins to read and paint a new map; `share`: the view's width divided by its height
    std::size_t Bytes() const;   // memory of the pictures that are loaded
    // The limit of pictures a second; 0: as many as the display shows.
    void SetMostFrames(int perSecond) { _pause = perSecond > 0 ? 1.0 / perSecond : 0; }
    void SetPlain(bool plain) { _scene.plain = plain; }
    void SetGroundless() { _groundless = true; }  // leaves the ground out, for bots: painting it is half of the work
    void SetCovered(std::vector<QRectF> places) { _scene.covered = std::move(places); }
    QPointF PixelsOf(Vector2 place) const;  // where a place of the world is seen now
    void Tapped(QPointF at);                // pixels
    bool TapSomebody(QPointF at);           // false, and nothing happens: nobody to fight is there
    bool Ready() const { return _map && !_next && !_loading.valid(); }

signals:
    void frame(double seconds);  // before each frame, so that the game takes its step
    void shown();                // the first frame with a map is on the screen

protected:
    void updatePolish() override;
    QSGNode* updatePaintNode(QSGNode* old, UpdatePaintNodeData*) override;
    void itemChange(ItemChange change, const ItemChangeData& data) override;
    void mousePressEvent(QMouseEvent* event) override;
    void touchEvent(QTouchEvent* event) override;

private:
    struct Loaded {
        explicit Loaded(std::shared_ptr<const MapContent> content) : map(std::move(content)), pieces(map) {}
        MapPicture map;
        Pieces pieces;
    };
    void LoadMap();
    QRectF View(const MapPicture& map) const;
    double Scale() const;

    WorldView& _world;
    Pages _pages;
    Letters _letters;
    Scene _scene;
    std::shared_ptr<const MapContent> _wanted;  // the map that is shown, or on its way
    std::unique_ptr<Loaded> _map, _next;        // the map on the screen, and the one that is being prepared
    std::future<std::unique_ptr<Loaded>> _loading;
    EvenTime _even;
    QElapsedTimer _clock;
    QTimer _soon;
    double _time = 0, _pause = 0, _began = 0;
    bool _drawn = false, _groundless = false;
    // Seen: a picture with a map was on the screen. Changed: the nodes still show the ground of another map.
    bool _seen = false, _changed = false;
    std::vector<Pieces::Place> _ground;
};
