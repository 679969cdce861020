#include "client/Taps.h"

#include "client/Window.h"
#include "view/StartupManager.h"
#include <QElapsedTimer>
#include <QTimer>
#include <qpa/qwindowsysteminterface.h>

Taps::Taps(QQuickWindow& window) : _window(window) {
    QObject::connect(
        &window, &QQuickWindow::frameSwapped, &window, [frames = _frames] { ++*frames; }, Qt::QueuedConnection);
    // PICTURES=folder, of this SIZE, as on a DESKTOP
    _size = window.size();
    const QStringList size = qEnvironmentVariable("SIZE").split('x');
    if (size.size() == 2) window.resize(size[0].toInt(), size[1].toInt());
    if (qEnvironmentVariableIsSet("DESKTOP")) Game().world.Of<StartupManager>().isMobile = false;
    window.show();
}

namespace {

// The part of an item that can be seen: lists and pages cut off what is scrolled away.
QRectF Seen(const QQuickItem& item) {
    QRectF seen = item.mapRectToScene(QRectF(0, 0, item.width(), item.height()));
    for (const QQuickItem* each = item.parentItem(); each; each = each->parentItem())
        if (each->clip()) seen &= each->mapRectToScene(QRectF(0, 0, each->width(), each->height()));
    return seen;
}

// What about it can't be read or hit; empty: nothing.
QString Fault(const QQuickItem& item, double width, bool isMobile) {
    const QRectF whole = item.mapRectToScene(QRectF(0, 0, item.width(), item.height()));
    if (Seen(item) != whole || whole.isEmpty()) return {};  // scrolled away, wholly or in part
    const QString text = item.property("text").toString().left(60);
    if (item.inherits("QQuickText") && !text.isEmpty()) {
        if (item.property("truncated").toBool()) return "is cut off: " + text;
        if (item.property("contentWidth").toDouble() > item.width() + 1) return "is wider than its place: " + text;
        if (item.property("contentHeight").toDouble() > item.height() + 2) return "is higher than its place: " + text;
        if (whole.left() < -1 || whole.right() > width + 1) return "leaves the screen: " + text;
    }
    constexpr double Thumb = 72, Line = 36;  // units of the layout: 7 mm on a phone, and a line to tap
    const auto [low, high] = std::minmax({item.width(), item.height()});
    const bool isButton = isMobile && item.isEnabled() && item.inherits("QQuickAbstractButton");
    return isButton && (high < Thumb || low < Line)
               ? QString("is too small for a thumb: %1 %2").arg(item.objectName(), text)
               : "";
}

// Where its words stand, without the room around them.
QRectF Written(const QQuickItem& text) {
    const QSizeF size(text.property("contentWidth").toDouble(), text.property("contentHeight").toDouble());
    const auto start = [&](const char* alignment, int end, int middle, double room) {
        const int where = text.property(alignment).toInt();
        return where == end ? room : where == middle ? room / 2 : 0;
    };
    const QPointF corner(
        start("effectiveHorizontalAlignment", Qt::AlignRight, Qt::AlignHCenter, text.width() - size.width()),
        start("verticalAlignment", Qt::AlignBottom, Qt::AlignVCenter, text.height() - size.height()));
    return text.mapRectToScene(QRectF(corner, size)).adjusted(2, 2, -2, -2) & Seen(text);
}

}  // namespace

std::string Taps::TextOverText(const QString& name) const {
    const QQuickItem* page = Item(name);
    while (page && !page->property("panel").isValid()) page = page->parentItem();
    if (!page) return "no window with " + name.toStdString();
    std::vector<const QQuickItem*> all{page}, texts;
    for (size_t i = 0; i < all.size(); ++i) {
        if (!all[i]->isVisible()) continue;
        if (all[i]->inherits("QQuickText") && !all[i]->property("text").toString().isEmpty()) {
            for (const QQuickItem* other : texts)
                if (Written(*all[i]).intersects(Written(*other)))
                    return (all[i]->property("text").toString() + " / " + other->property("text").toString())
                        .toStdString();
            texts.push_back(all[i]);
        }
        for (const QQuickItem* child : all[i]->childItems()) all.push_back(child);
    }
    return {};
}

void Taps::TellFaults(const QString& picture) const {
    std::vector<const QQuickItem*> all{_window.contentItem()};
    for (size_t i = 0; i < all.size(); ++i) {
        if (!all[i]->isVisible() || all[i]->opacity() < 0.05) continue;
        if (const QString fault = Fault(*all[i], _window.width(), Game().world.Of<StartupManager>().isMobile);
            !fault.isEmpty())
            std::printf("%s: %s\n", qPrintable(picture), qPrintable(fault));
        for (const QQuickItem* child : all[i]->childItems()) all.push_back(child);
    }
}

Window& Taps::Game() const { return dynamic_cast<Window&>(_window); }

void Taps::Picture(const QString& name, int frames) {
    const QString folder = qEnvironmentVariable("PICTURES");
    if (folder.isEmpty()) return;
    const int from = *_frames;
    Until([&] {
        return *_frames >= from + frames &&
               (!Game().world.Of<WorldView>().map || (Game().item.Ready() && Game().item.Stage().InView() > 0));
    });
    const World::Use use(Game().world);  // no event leads to this frame
    TellFaults(name);
    const QImage seen = _window.grabWindow();
    seen.scaledToWidth(std::min(seen.width(), 1200), Qt::SmoothTransformation)
        .save(folder + "/" + name + ".jpg", nullptr, 72);
}

bool Taps::Until(const std::function<bool()>& condition) {
    QElapsedTimer turn;
    qint64 waited = 0;  // not while the process was stopped
    turn.start();
    QTimer wake;  // should nothing else happen
    wake.start(500);
    while (!condition()) {
        if ((waited += std::min<qint64>(turn.restart(), 2000)) > 60000) {  // on a busy machine a picture takes a while
            const World::Use use(Game().world);                            // no event leads to this frame
            _window.grabWindow().save(BINARY_DIR "/failed.png");
            return false;
        }
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }
    return true;
}

QQuickItem* Taps::Item(const QString& name) const {
    std::vector<QQuickItem*> all{_window.contentItem()};
    for (size_t i = 0; i < all.size(); ++i) {
        if (!all[i]->isVisible()) continue;
        if (all[i]->objectName() == name) return all[i];
        for (QQuickItem* child : all[i]->childItems()) all.push_back(child);
    }
    return nullptr;
}

// What has just come is not in its place yet: it must have been there for two frames of the game. The window's own
// frames come faster while something fades, and still show the page that the last tap has left.
QPoint Taps::Place(const QString& name, QPointF off) {
    QPoint place;
    int frames = 0, since = 0;
    const QObject listener;
    QObject::connect(&Game().item, &WorldItem::frame, &listener, [&] { ++frames; });
    const auto rests = [&] {
        const QQuickItem* item = Item(name);
        if (!item || !item->isEnabled()) {
            since = 0;
            return false;
        }
        const QPoint now =
            item->mapToScene({item->width() * (0.5 + off.x()), item->height() * (0.5 + off.y())}).toPoint();
        if (!since || now != std::exchange(place, now)) since = frames + 1;
        return frames > since;
    };
    if (!Until(rests)) qFatal("%s cannot be tapped", qPrintable(name));
    return place;
}

// The events tell when they happened, so nobody has to wait between two taps.
void Taps::PressAfter(int milliseconds, int finger) {
    QTest::lastMouseTimestamp += milliseconds;
    Send(finger, QEventPoint::Pressed);
}

void Taps::Press(int finger, const QString& name, QPointF off) {
    _fingers[finger] = Place(name, off);
    PressAfter(1000, finger);  // who has looked first
}

void Taps::TapAgain(QPoint aside) {
    _fingers[0] += aside;
    PressAfter(150, 0);
    Lift(0);
}

void Taps::Click(const QString& name, Qt::MouseButton button, int times) {
    const QPoint place = Place(name, {});
    QTest::mouseMove(&_window, place);
    if (times == 2) QTest::mouseDClick(&_window, button, {}, place);
    else QTest::mouseClick(&_window, button, {}, place);
}

void Taps::Move(int finger, QPointF pixels) {
    _fingers[finger] += pixels.toPoint();
    QTest::lastMouseTimestamp += 16;
    Send(finger, QEventPoint::Updated);
    // Moves within one frame would count as one jump, with which no list begins to scroll.
    Until([this, from = *_frames] { return *_frames > from; });
}

void Taps::Lift(int finger) { Send(finger, QEventPoint::Released); }

// A screen also names the finger that rests.
void Taps::Send(int finger, QEventPoint::State state) {
    QList<QWindowSystemInterface::TouchPoint> points;
    for (const int each : {0, 1}) {
        if (each != finger && !_down[each]) continue;
        auto& point = points.emplace_back();
        point.id = each;
        point.state = each == finger ? state : QEventPoint::Stationary;
        point.area.moveCenter(_window.mapToGlobal(_fingers[each]));
    }
    _down[finger] = state != QEventPoint::Released;
    QWindowSystemInterface::handleTouchEvent<QWindowSystemInterface::SynchronousDelivery>(
        &_window, static_cast<ulong>(QTest::lastMouseTimestamp), _screen, points);
    QCoreApplication::processEvents();
}

void Taps::TouchWhenDrawn(const std::function<QPointF()>& pixels) {
    // Who has just come can be touched once it is drawn.
    Until([this, from = *_frames] { return *_frames >= from + 2; });
    _fingers[0] = pixels().toPoint();
    PressAfter(1000, 0);
    Lift(0);
}

void Taps::Touch(QPointF pixels) {
    TouchWhenDrawn([&] {
        const QPointF middle(_window.width() / 2.0, _window.height() / 2.0),
            was(_size.width() / 2.0, _size.height() / 2.0);
        return middle + (pixels - was) * _window.height() / _size.height();
    });
}

void Taps::TouchFigure(const std::function<Vector2()>& place) {
    constexpr Vector2 Knees{0, 1.f / 3};
    TouchWhenDrawn([&] { return Game().item.mapToScene(Game().item.PixelsOf(place() + Knees)); });
}

void Taps::TouchBeside(Vector2 way) {
    TouchFigure([&] { return Game().world.Of<WorldView>().own->place + way; });
}

void Taps::Key(Qt::Key key, bool down) {
    QTest::sendKeyEvent(down ? QTest::Press : QTest::Release, &_window, key, QString(), Qt::NoModifier);
}

void Taps::Type(const QString& words) {
    for (QChar c : words) QTest::sendKeyEvent(QTest::Click, &_window, Qt::Key_unknown, c, Qt::NoModifier);
}
