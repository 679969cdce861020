#include "client/Window.h"

#include "client/Keys.h"
#include "client/screens/UIOptionKeyboardShortcutController.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/chat/ForegroundChatUIController.h"
#include "client/world/Pictures.h"
#include "engine/net/NetworkTime.h"
#include "view/GamePlayerPrefs.h"
#include "view/LootUIController.h"
#include "view/Options.h"
#include "view/StartupManager.h"
#include "view/WalkInput.h"
#include "world/maps/Maps.h"
#include <QFontDatabase>
#include <QKeyEvent>

void qml_register_types_Game();  // generated; named here, or the linker would leave the types out

namespace {
// Where buttons, bars and what people say lie.
void Cover(const QQuickItem& item, std::vector<QRectF>& places) {
    if (!item.isVisible()) return;
    if (item.inherits("QQuickAbstractButton")) {  // what one sees of it; a place without a skill is hardly seen
        if (!item.property("empty").toBool())
            places.push_back(item.mapRectToScene(item.boundingRect().adjusted(10, 10, -10, -10)));
        return;
    }
    if (item.inherits("QQuickBorderImage") || item.property("hidesNames").toBool())
        return places.push_back(item.mapRectToScene(item.boundingRect()));
    for (const QQuickItem* child : item.childItems()) Cover(*child, places);
}
}

Window::Window(World& world, QSize size) : world(world), item(world.Of<WorldView>()), screens(world) {
    const World::Use use(world);
    for (const char* font :
        {"FiraSans-Medium.otf", "FiraSans-Regular.otf", "FiraSans-SemiBold.otf", "Almendra-Bold.ttf"}) {
        QFontDatabase::addApplicationFont(QString(":/Game/fonts/") + font);
    }
    setTitle("Vaelmoor");
    setColor("#1b1233");
    KeepStep(Options::VSync.Get() ? 1 : 0);
    resize(size);
    item.setParentItem(contentItem());
    const auto fill = [this] { item.setSize(this->size()); };
    connect(this, &QWindow::widthChanged, &item, fill);
    connect(this, &QWindow::heightChanged, &item, fill);
    fill();
    connect(&item, &WorldItem::frame, this,
        [this](double seconds) { Frame(std::max(0.0, seconds - std::exchange(_unseenTime, 0))); });
    connect(this, &QQuickWindow::frameSwapped, this, &Window::LoadLayouts,
        static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
    connect(&screens, &Screens::worldTapped, &item, &WorldItem::Tapped);
    ObeyOptions();
    _unseen.callOnTimeout(this, [this] {
        const double seconds = static_cast<double>(_sinceFrame.nsecsElapsed()) / 1e9;
        _unseenTime += seconds;
        Frame(seconds);
        if (_unseenTime < 2) return;
        auto& view = this->world.Of<WorldView>();  // what nobody saw is not shown all at once later
        view.effects.clear();
        view.texts.clear();
        view.markers.clear();
    });
    _sinceFrame.start();
    _unseen.start(100);
}

void Window::ObeyOptions() {
    const auto obey = [this](const auto& option, auto act) {
        option.Listen(&_ears, act);
        act();
    };
    obey(Options::Fps, [this] { item.SetMostFrames(Options::Fps.Get()); });
    obey(Options::QualityLevel, [this] { item.SetPlain(Options::QualityLevel.Get() == 0); });
    Options::VSync.Listen(&_ears, [this] {
        QMetaObject::invokeMethod(
            this, [this] { KeepStep(Options::VSync.Get() ? 1 : 0); }, Qt::QueuedConnection);
    });
    if (StartupManager::IsMobile()) return;
    obey(Options::FullScreen, [this] {
        setVisibility(Options::FullScreen.Get() ? FullScreen : isVisible() ? Windowed : Hidden);
    });
    obey(Options::Resolution, [this] {
        if (const QSize size = UIOptionPanel::Size(Options::Resolution.Get()); size.isValid()) resize(size);
    });
}

Window::~Window() { delete _layouts; }  // before the screens that they are bound to

void Window::LoadLayouts() {
    qml_register_types_Game();
    _engine.addImageProvider("game", new Pictures);
    QQmlComponent stage(&_engine, QUrl("qrc:/Game/Stage.qml"));
    if (stage.isError()) qFatal("%s", qPrintable(stage.errorString()));
    _layouts = qobject_cast<QQuickItem*>(stage.createWithInitialProperties(
        {{"parent", QVariant::fromValue(contentItem())}, {"screens", QVariant::fromValue(&screens)}}));
}

void Window::Frame(double seconds) {
    const World::Use use(world);
    _sinceFrame.start();
    _unseen.start();
    if (onFrame) onFrame(static_cast<float>(seconds));
    auto& view = world.Of<WorldView>();
    const auto& maps = world.Of<Maps>();
    if (NetworkTime::Time() > 0) view.tick = NetworkTime::Time() / TickLength;
    if (auto map = maps.Seen(view.own ? view.own->place : view.camera); map && map != view.map)
        view.map = std::move(map);
    screens.Update(static_cast<float>(seconds));
    if (!_layouts || (_sinceCovered += seconds) < 0.2) return;
    _sinceCovered = 0;
    std::vector<QRectF> places;
    for (const QQuickItem* place : _layouts->childItems())
        if (const auto* piece = place->property("item").value<QQuickItem*>();
            piece && piece->property("level").toInt() < 10) {
            Cover(*piece, places);
        }
    item.SetCovered(std::move(places));
}

// Whatever a finger or a key sets off belongs to this client's world.
bool Window::event(QEvent* event) {
    const World::Use use(world);
    return QQuickWindow::event(event);
}

// The display's half of a window takes this only when it is made.
void Window::KeepStep(int interval) {
    QSurfaceFormat format = requestedFormat();
    if (format.swapInterval() == interval) return;
    format.setSwapInterval(interval);
    const bool shown = isVisible();
    destroy();
    setFormat(format);
    if (shown) setVisible(true);
}

// A field that is hidden keeps the focus, but nobody means it any more.
bool Window::Types() const {
    const QQuickItem* item = activeFocusItem();
    return item && item->isVisible() && item->isEnabled() && item->flags().testFlag(QQuickItem::ItemAcceptsInputMethod);
}

void Window::Walk(const QKeyEvent& event, bool down) {
    auto& walk = world.Of<WalkInput>();
    using enum ShortcutActionType;
    for (auto [action, arrow, key] : {std::tuple{MoveUp, Qt::Key_Up, &walk.up}, {MoveDown, Qt::Key_Down, &walk.down},
             {MoveLeft, Qt::Key_Left, &walk.left}, {MoveRight, Qt::Key_Right, &walk.right}}) {
        if (event.key() == arrow || GamePlayerPrefs::Shortcuts::GetShortcut(action) == KeyCode(event)) *key = down;
    }
}

// A key that is let go while another window has the focus is never heard of.
void Window::focusOutEvent(QFocusEvent* event) {
    auto& walk = world.Of<WalkInput>();
    walk.up = walk.down = walk.left = walk.right = false;
    QQuickWindow::focusOutEvent(event);
}

void Window::keyPressEvent(QKeyEvent* event) {
    const bool typed = Types();  // what it does with the key may end that
    // A button that was tapped keeps the focus. In the world Space would press it again, and a hidden one anywhere.
    const QQuickItem* focus = activeFocusItem();
    const bool isGone = focus && !focus->isVisible(), isButton = focus && focus->inherits("QQuickAbstractButton");
    // Tab would take the focus from the chat, and what one goes on typing there would be skills and potions.
    const bool leaves = (event->key() == Qt::Key_Tab || event->key() == Qt::Key_Backtab) && !screens.IsBlocked();
    if (!isGone && !((isButton || leaves) && world.Of<WorldView>().own)) QQuickWindow::keyPressEvent(event);
    if (event->isAutoRepeat()) return;
    // A phone leaves the game if not.
    if (event->key() == Qt::Key_Escape || event->key() == Qt::Key_Back) return event->setAccepted(screens.Back());
    if (!typed && !screens.IsBlocked() && (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter))
        return screens.Get<ForegroundChatUIController>().OpenInput();
    const int code = KeyCode(*event);
    if (typed || Types()) return;
    if (!code && !screens.IsBlocked()) Walk(*event, true);
    if (!code) return;
    if (auto& keys = screens.Get<UIOptionKeyboardShortcutController>(); keys.IsOpen()) return keys.Bind(code);
    if (screens.IsBlocked() && !LootUIController::IsOpen()) return;  // one loots with the key, and walks away
    Walk(*event, true);
    screens.Press(code);
}

void Window::keyReleaseEvent(QKeyEvent* event) {
    QQuickWindow::keyReleaseEvent(event);
    if (!event->isAutoRepeat()) Walk(*event, false);
}
