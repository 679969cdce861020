#include "client/Window.h"

#include <QFontDatabase>
#include <QKeyEvent>
#include <QVector2D>

void qml_register_types_Game();     // generated; named here, or the linker would leave the types out

Window::Window(QSize size) {
    view.setTitle("Vaelmoor");
    view.setColor("#1b1233");
    view.resize(size);
    item.setParentItem(view.contentItem());
    const auto fill = [this] { item.setSize(view.size()); };
    connect(&view, &QWindow::widthChanged, &item, fill);
    connect(&view, &QWindow::heightChanged, &item, fill);
    fill();
    view.installEventFilter(this);
    connect(&item, &WorldItem::frame, this, &Window::Walk);
    for (const char* font : {"FiraSans-Medium.otf", "FiraSans-Regular.otf", "FiraSans-SemiBold.otf", "Almendra-Bold.ttf"})
        QFontDatabase::addApplicationFont(QString(":/Game/fonts/") + font);
    connect(&view, &QQuickWindow::frameSwapped, this, [this] { Open(); }, static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
}

Window::~Window() { delete screens; }                   // before the controllers it is bound to

void Window::Show() { view.show(); }

void Window::Open() {
    qml_register_types_Game();
    QQmlComponent layouts(&engine_, QUrl("qrc:/Game/Screens.qml"));
    if (layouts.isError()) qFatal("%s", qPrintable(layouts.errorString()));
    screens = qobject_cast<QQuickItem*>(layouts.createWithInitialProperties({{"parent", QVariant::fromValue(view.contentItem())}, {"game", QVariant::fromValue(this)}}));
}

void Window::Visit(const std::string& map, Vector2 at) {
    world.map = std::make_shared<MapContent>(ReadMap(CONTENT_FOLDER "/maps/" + map + ".tmj"));
    world.own = world.Add({.look = "people/male_1", .name = "Wanderer"});
    world.own->place = at;
}

bool Window::eventFilter(QObject*, QEvent* event) {
    if (event->type() != QEvent::KeyPress && event->type() != QEvent::KeyRelease) return false;
    const auto* key = static_cast<QKeyEvent*>(event);
    if (key->isAutoRepeat()) return false;
    const bool down = event->type() == QEvent::KeyPress;
    switch (key->key()) {
    case Qt::Key_W: case Qt::Key_Up: keys_[0] = down; break;
    case Qt::Key_S: case Qt::Key_Down: keys_[1] = down; break;
    case Qt::Key_A: case Qt::Key_Left: keys_[2] = down; break;
    case Qt::Key_D: case Qt::Key_Right: keys_[3] = down; break;
    }
    return false;
}

void Window::Walk(double seconds) {
    if (!world.own) return;
    Vector2 way{direction_.x(), -direction_.y()};
    way += Vector2(keys_[3] - keys_[2], keys_[0] - keys_[1]).Normalized();
    const Vector2 step = (way.Length() > 1 ? way.Normalized() : way) * static_cast<float>(3.6 * seconds);
    world.own->place = world.map->blocked->Walk(world.own->place, step, 0.3f);
}
