#include "client/world/WorldItem.h"

#include "client/world/Material.h"
#include "client/world/PageTexture.h"
#include <QQuickWindow>
#include <QSGGeometryNode>

namespace {

constexpr double kViewHigh = 12;                        // units from top to bottom

const QSGGeometry::AttributeSet& Attributes() {
    using A = QSGGeometry::Attribute;
    static const A all[] = {A::createWithAttributeType(0, 2, QSGGeometry::FloatType, QSGGeometry::PositionAttribute), A::createWithAttributeType(1, 2, QSGGeometry::FloatType, QSGGeometry::TexCoordAttribute),
        A::createWithAttributeType(2, 4, QSGGeometry::UnsignedByteType, QSGGeometry::ColorAttribute), A::createWithAttributeType(3, 4, QSGGeometry::UnsignedByteType, QSGGeometry::UnknownAttribute)};
    static const QSGGeometry::AttributeSet set{4, sizeof(Vertex), all};
    return set;
}

// Owns the textures: it lives and dies on the render thread.
struct Root : QSGNode {
    struct Piece : QSGGeometryNode {
        Piece() : rectangle(QSGGeometry::defaultAttributes_TexturedPoint2D(), 4), material(Material::Ground) { setGeometry(&rectangle), setMaterial(&material); }
        QSGGeometry rectangle;
        Material material;
        std::unique_ptr<QSGTexture> texture;
        bool seen = false;
    };
    Root() : letters(QSize(Letters::kWide, Letters::kHigh)), list(Attributes(), 0, 0, QSGGeometry::UnsignedIntType), material(Material::Sprites) {
        list.setDrawingMode(QSGGeometry::DrawTriangles);
        sprites.setGeometry(&list), sprites.setMaterial(&material);
        sprites.setFlag(QSGNode::OwnedByParent, false);
        appendChildNode(&sprites);
    }
    ~Root() override { removeAllChildNodes(); }
    std::map<Pieces::Place, std::unique_ptr<Piece>> pieces;
    std::unique_ptr<QSGTexture> water;
    std::array<std::unique_ptr<PageTexture>, Pages::kCount> pages;      // each made when it is first needed
    PageTexture letters;
    QSGGeometry list;
    Material material;
    QSGGeometryNode sprites;
};

}  // namespace

WorldItem::WorldItem(WorldView& world) : world_(world), scene_(world, pages_, letters_) {
    setFlag(ItemHasContents);
    setAcceptedMouseButtons(Qt::LeftButton);
    setAcceptTouchEvents(true);
    clock_.start();
    soon_.setSingleShot(true);
    soon_.setTimerType(Qt::PreciseTimer);
    soon_.callOnTimeout(this, [this] { polish(), update(); });
    polish();
}

WorldItem::~WorldItem() = default;

void WorldItem::itemChange(ItemChange change, const ItemChangeData& data) {
    if (change == ItemSceneChange && data.window)       // the signal comes from the render thread, or from inside the frame
        connect(data.window, &QQuickWindow::frameSwapped, this, [this] {
            if (map_ && !std::exchange(seen_, true)) emit shown();
            if (soon_.isActive()) return;               // another frame, for something else
            const double wait = began_ + (Ready() ? pause_ : 0) - static_cast<double>(clock_.nsecsElapsed()) / 1e9;
            soon_.start(std::max(0, static_cast<int>(wait * 1000 - 1)));
        }, Qt::QueuedConnection);
    QQuickItem::itemChange(change, data);
}

std::size_t WorldItem::Bytes() const {
    std::size_t all = pages_.Bytes() + static_cast<std::size_t>(letters_.page.sizeInBytes());
    for (const QImage& soil : Soils::Get().images) all += static_cast<std::size_t>(soil.sizeInBytes());
    for (const Loaded* each : {map_.get(), next_.get()}) all += each ? each->pieces.Bytes() : 0;
    return all;
}

double WorldItem::Scale() const { return height() / kViewHigh; }

QRectF WorldItem::View(const MapPicture& map) const {
    const QSizeF size(kViewHigh * width() / height(), kViewHigh);
    const QPointF middle = map.On(world_.own ? world_.own->place : world_.camera);
    return {middle - QPointF(size.width() / 2, size.height() * 0.54), size};
}

// Another map is read and painted by threads while the old one still stands. It appears as a whole.
void WorldItem::LoadMap() {
    if (wanted_ != world_.map && !loading_.valid()) {
        wanted_ = world_.map, next_.reset();
        if (!wanted_) map_.reset();
        else loading_ = std::async(std::launch::async, [map = wanted_] { return std::make_unique<Loaded>(map); });
    }
    if (loading_.valid() && loading_.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Guarded("map", [&] { next_ = loading_.get(); });
    if (!next_) return;
    const QRectF view = View(next_->map);
    next_->pieces.Want(view, {});
    letters_.Use(static_cast<int>(height() / 36));
    scene_.Paint(next_->map, view, Scale(), 0);         // asks for the sheets of all that is there
    if (next_->pieces.Ready(view) && !pages_.Reads()) map_ = std::move(next_), changed_ = true;
}

void WorldItem::updatePolish() {
    if (width() <= 0 || height() <= 0) return;
    began_ = static_cast<double>(clock_.nsecsElapsed()) / 1e9;
    const double seconds = even_.Step(began_);
    time_ += seconds;
    const Vector2 before = world_.own ? world_.own->place : world_.camera;
    emit frame(seconds);
    pages_.NextFrame(seconds, !map_ || next_);
    LoadMap();
    if (!map_) return;
    letters_.Use(static_cast<int>(height() / 36));
    const Vector2 way = (world_.own ? world_.own->place : world_.camera) - before;
    const Vector2 heading = way.Length() > 1 ? Vector2{} : way.Normalized();
    ground_ = map_->pieces.Want(View(map_->map), {heading.x, -heading.y});
    scene_.Paint(map_->map, View(map_->map), Scale(), seconds);
}

QSGNode* WorldItem::updatePaintNode(QSGNode* old, UpdatePaintNodeData*) {
    if (!map_) return old;
    auto* root = static_cast<Root*>(old);
    const bool lost = !root && std::exchange(drawn_, true);     // the graphics processor forgot everything: sprites come with the next frames
    if (!root) {
        root = new Root;
        letters_.changed = true;
        if (lost) map_->pieces.Lost(), pages_.Lost();
        root->water.reset(window()->createTextureFromImage(Soils::Get().images[static_cast<size_t>(Soil::Water)].convertToFormat(QImage::Format_RGB32)));
        root->water->setFiltering(QSGTexture::Linear);
        root->water->setHorizontalWrapMode(QSGTexture::Repeat), root->water->setVerticalWrapMode(QSGTexture::Repeat);
    }
    if (std::exchange(changed_, false)) {
        for (auto& [place, piece] : root->pieces)
            if (piece->parent()) root->removeChildNode(piece.get());
        root->pieces.clear();
    }
    if (std::exchange(letters_.changed, false)) root->letters.Load({0, 0}, letters_.page, letters_.page.rect());
    for (Pages::Load& load : pages_.TakeLoads()) {
        auto& page = root->pages[load.page];
        if (!page) page = std::make_unique<PageTexture>(QSize(Pages::kSide, Pages::kSide));
        page->Load(load.at, std::move(load.image), load.part);
    }
    const auto used = pages_.Used();
    for (std::size_t page = 0; page < used.size(); ++page)
        if (!used[page]) root->pages[page].reset();

    const QRectF view = View(map_->map);
    const double scale = Scale(), side = static_cast<double>(Pieces::kSize) / kUnit;
    for (auto& [place, piece] : root->pieces) piece->seen = false;
    for (Pieces::Place place : ground_) {
        auto& piece = root->pieces[place];
        if (!piece) {
            const QImage image = map_->pieces.Take(place);
            if (image.isNull()) { root->pieces.erase(place); continue; }
            piece = std::make_unique<Root::Piece>();
            piece->setFlag(QSGNode::OwnedByParent, false);
            piece->texture.reset(window()->createTextureFromImage(image));
            piece->texture->setFiltering(QSGTexture::Linear);
            piece->material.textures[0] = piece->texture.get();
            piece->material.textures[1] = root->water.get();
        }
        piece->seen = true;
        piece->material.time = static_cast<float>(time_);
        piece->material.mood = map_->map.mood.light;
        const double rim = 1.0 / (Pieces::kSize + 2);
        QSGGeometry::updateTexturedRectGeometry(&piece->rectangle, {(place.first * side - view.x()) * scale, (place.second * side - view.y()) * scale, side * scale, side * scale}, {rim, rim, 1 - 2 * rim, 1 - 2 * rim});
        piece->markDirty(QSGNode::DirtyGeometry | QSGNode::DirtyMaterial);
        if (!piece->parent()) root->prependChildNode(piece.get());
    }
    for (auto piece = root->pieces.begin(); piece != root->pieces.end();) {
        if (!piece->second->seen && piece->second->parent()) root->removeChildNode(piece->second.get());
        piece = map_->pieces.Forgotten(piece->first) ? root->pieces.erase(piece) : std::next(piece);
    }

    const std::vector<Vertex>& vertices = scene_.Vertices();
    const int quads = lost ? 0 : static_cast<int>(vertices.size() / 4);
    root->list.allocate(quads * 4, quads * 6);
    std::copy_n(vertices.begin(), quads * 4, static_cast<Vertex*>(root->list.vertexData()));
    for (uint32_t i = 0, *index = root->list.indexDataAsUInt(); i < static_cast<uint32_t>(quads); ++i)
        for (uint32_t corner : {0u, 1u, 2u, 2u, 1u, 3u}) *index++ = i * 4 + corner;
    root->material.textures.fill(&root->letters);       // an empty page is never asked
    for (size_t page = 0; page < Pages::kCount; ++page)
        if (root->pages[page]) root->material.textures[page] = root->pages[page].get();
    root->material.mood = map_->map.mood.light;
    root->sprites.markDirty(QSGNode::DirtyGeometry | QSGNode::DirtyMaterial);
    return root;
}

void WorldItem::Tapped(QPointF at) {
    if (map_) world_.onTap(Tap{map_->map.Place(at / Scale() + View(map_->map).topLeft()), scene_.Under(at)});
}

void WorldItem::mousePressEvent(QMouseEvent* event) { Tapped(event->position()); }

void WorldItem::touchEvent(QTouchEvent* event) {
    for (const QEventPoint& point : event->points())
        if (point.state() == QEventPoint::Pressed && event->exclusiveGrabber(point) != this) Tapped(point.position());       // it comes twice while another finger rests
}
