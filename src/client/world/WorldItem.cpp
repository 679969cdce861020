/*
 * Runs each frame in two halves. updatePolish lets the game take its step, brings maps along and
 * has the scene build its vertices; then updatePaintNode, called by Qt while the window's thread
 * waits, copies the results into nodes and textures. After the picture was swapped, a timer asks
 * for both halves again. A new map passes from a thread through _loading and _next to _map, and
 * only _map is drawn. Taps go the other way, from pixels to a place in the world.
 */
#include "client/world/WorldItem.h"

#include "client/world/Material.h"
#include "client/world/PageTexture.h"
#include "view/CameraController.h"
#include <QQuickWindow>
#include <QSGGeometryNode>
#include <thread>

namespace {

// Qt lays these attributes one behind the other, so the fields of Vertex must have this order
// without gaps: 8 + 8 + 4 + 4 = 24 bytes.
const QSGGeometry::AttributeSet& Attributes() {
    using A = QSGGeometry::Attribute;
    static const A all[] = {A::createWithAttributeType(0, 2, QSGGeometry::FloatType, QSGGeometry::PositionAttribute),
        A::createWithAttributeType(1, 2, QSGGeometry::FloatType, QSGGeometry::TexCoordAttribute),
        A::createWithAttributeType(2, 4, QSGGeometry::UnsignedByteType, QSGGeometry::ColorAttribute),
        A::createWithAttributeType(3, 4, QSGGeometry::UnsignedByteType, QSGGeometry::UnknownAttribute)};
    static const QSGGeometry::AttributeSet set{4, sizeof(Vertex), all};
    return set;
}

// Owns the textures, and is therefore created and deleted by the render thread.
struct Root : QSGNode {
    struct Piece : QSGGeometryNode {
        Piece() : rectangle(QSGGeometry::defaultAttributes_TexturedPoint2D(), 4), material(Material::Ground) {
            setGeometry(&rectangle);
            setMaterial(&material);
        }
        QSGGeometry rectangle;
        Material material;
        std::unique_ptr<PageTexture> texture;
        bool seen = false;
    };
    Root()
        : letters(QSize(Letters::Wide, Letters::High)),
          list(Attributes(), 0, 0, QSGGeometry::UnsignedIntType),
          material(Material::Sprites) {
        // The indices have 32 bits: with 16, the numbers would run out after 16384 quads of four
        // corners.
        list.setDrawingMode(QSGGeometry::DrawTriangles);
        sprites.setGeometry(&list);
        sprites.setMaterial(&material);
        // It is a member of Root, so the tree must not delete it.
        sprites.setFlag(QSGNode::OwnedByParent, false);
        appendChildNode(&sprites);
    }
    ~Root() override { removeAllChildNodes(); }
    std::map<Pieces::Place, std::unique_ptr<Piece>> pieces;
    std::unique_ptr<QSGTexture> water;
    std::array<std::unique_ptr<PageTexture>, Pages::Count> pages;  // each is made when it is first needed
    PageTexture letters;
    QSGGeometry list;
    Material material;
    QSGGeometryNode sprites;
};

}  // namespace

WorldItem::WorldItem(WorldView& world) : _world(world), _scene(world, _pages, _letters) {
    setFlag(ItemHasContents);
    setAcceptedMouseButtons(Qt::LeftButton);
    setAcceptTouchEvents(true);
    _clock.start();
    _soon.setSingleShot(true);
    _soon.setTimerType(Qt::PreciseTimer);
    _soon.callOnTimeout(this, [this] {
        polish();
        update();
    });
    polish();
}

// Destroying _loading waits for its thread, as futures of std::async do.
WorldItem::~WorldItem() = default;

void WorldItem::itemChange(ItemChange change, const ItemChangeData& data) {
    if (change == ItemSceneChange && data.window)  // queued: it can come from the render thread
        connect(
            data.window, &QQuickWindow::frameSwapped, this,
            [this] {
                if (_map && !std::exchange(_seen, true)) emit shown();
                if (_soon.isActive()) return;  // the world's next frame is planned already
                // The pause counts from the beginning of the frame, not from the swap. At 30
                // pictures a second and a swap after 10 ms, 23.3 ms are left and the timer gets
                // 22. While a map is on its way there is no pause.
                const double wait = _began + (Ready() ? _pause : 0) - static_cast<double>(_clock.nsecsElapsed()) / 1e9;
                _soon.start(std::max(0, static_cast<int>(wait * 1000 - 1)));
            },
            Qt::QueuedConnection);
    QQuickItem::itemChange(change, data);
}

// A map that is still in _loading is not counted.
std::size_t WorldItem::Bytes() const {
    std::size_t all = _pages.Bytes() + static_cast<std::size_t>(_letters.page.sizeInBytes()) + Soils::Bytes();
    for (const Loaded* each : {_map.get(), _next.get()}) all += each ? each->pieces.Bytes() : 0;
    return all;
}

// Pixels for one unit. Only the height counts: a wider window shows more of the world, not a
// larger one.
double WorldItem::Scale() const { return height() / CameraController::ViewHigh; }

// OnScreen measures both directions in window heights, x from the middle. In a window of 1600 x
// 900, (0.5, 0.5) becomes (1250, 450).
QPointF WorldItem::PixelsOf(Vector2 place) const {
    const Vector2 seen = CameraController::OnScreen(_world, place);
    return QPointF(width() / 2, 0) + QPointF(seen.x, seen.y) * height();
}

static QRectF Around(QPointF middle, double share) {  // `share`: width divided by height
    const QSizeF size = QSizeF(share, 1) * CameraController::ViewHigh;
    return {middle - QPointF(size.width() / 2, size.height() * CameraController::Above), size};
}

QRectF WorldItem::View(const MapPicture& map) const { return Around(map.On(_world.camera), width() / height()); }

// Threads read and paint a new map while the old one is still on the screen. It appears when it is complete.
void WorldItem::ReadMap(double share) {
    // One map is read at a time. If the world changes its map meanwhile, the call in a later frame
    // notices it, once _loading has been emptied.
    if (_wanted == _world.map || _loading.valid()) return;
    _wanted = _world.map;
    _next.reset();
    if (!_wanted) return _map.reset();
    // The thread gets its own share of the map and copies of the numbers, and never touches the
    // item.
    _loading =
        std::async(std::launch::async, [map = _wanted, middle = _world.own ? _world.own->place : _world.camera, share] {
            auto loaded = std::make_unique<Loaded>(map);
            loaded->pieces.Want(
                Around(loaded->map.On(middle), share), {}, true);  // the window may be busy with layouts
            return loaded;
        });
}

void WorldItem::LoadMap() {
    ReadMap(width() / height());
    // For its first picture the window waits: it has nothing else to show.
    if (_loading.valid() && !_seen) _loading.wait();
    // get() rethrows what the thread threw, and empties _loading in either case, so that another
    // map can be read later.
    if (_loading.valid() && _loading.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        Guarded("map", [&] { _next = _loading.get(); });
    if (!_next) return;
    const QRectF view = View(_next->map);
    _next->pieces.Want(view, {}, true);
    _scene.Paint(_next->map, view, Scale(), 0);  // makes the pages read the sheets that this view needs
    const auto complete = [&] { return _next->pieces.Ready(view) && !_pages.Reads(); };
    // Only before the first picture does this block the window. No other frame can come meanwhile,
    // so the loop itself has to call NextFrame. Later an incomplete map stays in _next, and the
    // next frame tries again.
    while (!_seen && !complete()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        _pages.NextFrame(0, true);
    }
    if (complete()) {
        _map = std::move(_next);
        _changed = true;
    }
}

void WorldItem::updatePolish() {
    // View divides by the height.
    if (width() <= 0 || height() <= 0) return;
    _began = static_cast<double>(_clock.nsecsElapsed()) / 1e9;
    const double seconds = _even.Step(_began);
    _time += seconds;
    // Must be read before the signal, because the game's step can move the camera.
    const Vector2 before = _world.camera;
    emit frame(seconds);
    _pages.NextFrame(seconds, !_map || _next);
    // A window 1080 pixels high gives 30.
    _letters.Use(static_cast<int>(height() / 36));
    LoadMap();
    if (!_map) return;
    const Vector2 way = _world.camera - before;
    // More than one unit in a single frame is a jump, not a walk, and tells nothing about where
    // the camera goes next. The picture's y runs against the world's, hence the minus below.
    const Vector2 heading = way.Length() > 1 ? Vector2{} : way.Normalized();
    if (!_groundless) _ground = _map->pieces.Want(View(_map->map), {heading.x, -heading.y}, _next || _loading.valid());
    _scene.Paint(_map->map, View(_map->map), Scale(), seconds);
}

QSGNode* WorldItem::updatePaintNode(QSGNode* old, UpdatePaintNodeData*) {
    if (!_map) return old;
    auto* root = static_cast<Root*>(old);
    // The graphics processor has lost all textures: this frame shows only the ground, the next ones the rest.
    const bool lost = !root && std::exchange(_drawn, true);
    if (!root) {
        root = new Root;
        _letters.changed = true;
        if (lost) {
            _map->pieces.Lost();
            _pages.Lost();
        }
        root->water.reset(
            window()->createTextureFromImage(_map->map.ground.Water().convertToFormat(QImage::Format_RGB32)));
        root->water->setFiltering(QSGTexture::Linear);
        root->water->setHorizontalWrapMode(QSGTexture::Repeat);
        root->water->setVerticalWrapMode(QSGTexture::Repeat);
    }
    root->letters.FrameEnded();
    for (auto& page : root->pages)
        if (page) page->FrameEnded();
    for (auto& [place, piece] : root->pieces) piece->texture->FrameEnded();
    // The pieces are found by place alone, so the old map's ground would otherwise appear at the
    // same places of the new one.
    if (std::exchange(_changed, false)) {
        for (auto& [place, piece] : root->pieces)
            if (piece->parent()) root->removeChildNode(piece.get());
        root->pieces.clear();
    }
    if (std::exchange(_letters.changed, false)) root->letters.Load({0, 0}, _letters.page, {0, _letters.page.height()});
    for (Pages::Load& load : _pages.TakeLoads()) {
        auto& page = root->pages[load.page];
        if (!page) page = std::make_unique<PageTexture>(QSize(Pages::Wide, Pages::High(load.page)));
        page->Load(load.at, std::move(load.image), {load.part.top(), load.part.height()});
    }
    // A page without use gives its texture back; the next load for it makes a new one.
    const auto used = _pages.Used();
    for (std::size_t page = 0; page < used.size(); ++page)
        if (!used[page]) root->pages[page].reset();

    const QRectF view = View(_map->map);
    const double scale = Scale(), side = static_cast<double>(Pieces::Size) / Unit;
    for (auto& [place, piece] : root->pieces) piece->seen = false;
    for (Pieces::Place place : _ground) {
        // The brackets add an empty entry. If the picture is not painted yet, it is erased again,
        // and the place is tried anew in the next frame that wants it.
        auto& piece = root->pieces[place];
        if (!piece) {
            const QImage image = _map->pieces.Take(place);
            if (image.isNull()) {
                root->pieces.erase(place);
                continue;
            }
            piece = std::make_unique<Root::Piece>();
            // The map of pieces owns the node, which can leave the tree and return with its
            // texture.
            piece->setFlag(QSGNode::OwnedByParent, false);
            piece->texture = std::make_unique<PageTexture>(image.size());
            piece->texture->Load({0, 0}, image, {0, image.height()});
            piece->material.textures[0] = piece->texture.get();
            piece->material.textures[1] = root->water.get();
        }
        piece->seen = true;
        piece->material.time = static_cast<float>(_time);
        piece->material.mood = _map->map.mood.light;
        // Leaves out one pixel at each edge of the picture, which is there for smoothing. If Size
        // were 512, the rectangle would show 1/514 to 513/514.
        const double rim = 1.0 / (Pieces::Size + 2);
        // From units to pixels: with a side of 8, a view that begins at 5 and a scale of 20,
        // column 1 begins at (8 - 5) * 20 = 60.
        QSGGeometry::updateTexturedRectGeometry(&piece->rectangle,
            {(place.first * side - view.x()) * scale, (place.second * side - view.y()) * scale, side * scale,
                side * scale},
            {rim, rim, 1 - 2 * rim, 1 - 2 * rim});
        piece->markDirty(QSGNode::DirtyGeometry | QSGNode::DirtyMaterial);
        // In front of its siblings in the list means drawn earlier, so the ground stays below the
        // sprites.
        if (!piece->parent()) root->prependChildNode(piece.get());
    }
    // A piece out of sight only leaves the tree. Its texture goes when the map's pieces have
    // forgotten the place as well.
    for (auto piece = root->pieces.begin(); piece != root->pieces.end();) {
        if (!piece->second->seen && piece->second->parent()) root->removeChildNode(piece->second.get());
        piece = _map->pieces.Forgotten(piece->first) ? root->pieces.erase(piece) : std::next(piece);
    }

    const std::vector<Vertex>& vertices = _scene.Vertices();
    // After a loss the pages have no pictures yet, so no quads are drawn.
    const int quads = lost ? 0 : static_cast<int>(vertices.size() / 4);
    root->list.allocate(quads * 4, quads * 6);
    std::copy_n(vertices.begin(), quads * 4, static_cast<Vertex*>(root->list.vertexData()));
    // Two triangles share the edge between corners 1 and 2. Quad 1 gets the indices 4, 5, 6, 6, 5,
    // 7.
    for (uint32_t i = 0, *index = root->list.indexDataAsUInt(); i < static_cast<uint32_t>(quads); ++i)
        for (uint32_t corner : {0u, 1u, 2u, 2u, 1u, 3u}) *index++ = i * 4 + corner;
    root->material.textures.fill(&root->letters);  // for unused pages: the shader needs a texture
    for (size_t page = 0; page < Pages::Count; ++page)
        if (root->pages[page]) root->material.textures[page] = root->pages[page].get();
    root->material.mood = _map->map.mood.light;
    // The pointers to geometry and material stay the same, so Qt has to be told that their
    // contents changed.
    root->sprites.markDirty(QSGNode::DirtyGeometry | QSGNode::DirtyMaterial);
    return root;
}

void WorldItem::Tapped(QPointF at) {
    // The scene is asked in pixels, the map in units from its own corner, so the view's corner is
    // added for the map.
    if (_map) _world.onTap(Tap{_map->map.Place(at / Scale() + View(_map->map).topLeft()), _scene.Under(at)});
}

bool WorldItem::TapSomebody(QPointF at) {
    // Beings with `serve` do not count here, but Tapped still passes on all that are under the
    // finger.
    const bool hits = _map && std::ranges::any_of(_scene.Under(at), [](const auto& being) { return !being->serve; });
    if (hits) Tapped(at);
    return hits;
}

void WorldItem::mousePressEvent(QMouseEvent* event) { Tapped(event->position()); }

void WorldItem::touchEvent(QTouchEvent* event) {
    // While another finger rests on the screen, Qt sends the same touch twice.
    for (const QEventPoint& point : event->points())
        if (point.state() == QEventPoint::Pressed && event->exclusiveGrabber(point) != this) Tapped(point.position());
}
