// The world on the screen: one item with one node for each piece of ground and one for all that stands on it.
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
    const Scene& Stage() const { return scene_; }
    std::size_t Bytes() const;                          // of pictures that are loaded
    void SetMostFrames(int perSecond) { pause_ = perSecond > 0 ? 1.0 / perSecond : 0; }       // 0: as many as the display shows
    void SetPlain(bool plain) { scene_.plain = plain; }
    void SetCovered(std::vector<QRectF> places) { scene_.covered = std::move(places); }
    void Tapped(QPointF at);                            // pixels
    bool Ready() const { return map_ && !next_ && !loading_.valid(); }

signals:
    void frame(double seconds);                         // before each frame: the game goes on
    void shown();                                       // the first frame with a map is on the screen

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

    WorldView& world_;
    Pages pages_;
    Letters letters_;
    Scene scene_;
    std::shared_ptr<const MapContent> wanted_;          // the map that is shown, or on its way
    std::unique_ptr<Loaded> map_, next_;                // the next one is read, and its first ground is being painted
    std::future<std::unique_ptr<Loaded>> loading_;
    EvenTime even_;
    QElapsedTimer clock_;
    QTimer soon_;
    double time_ = 0, pause_ = 0, began_ = 0;
    bool drawn_ = false;
    bool seen_ = false, changed_ = false;               // changed: another map than the one whose ground the nodes show
    std::vector<Pieces::Place> ground_;
};
