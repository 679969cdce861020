#include "client/Taps.h"

#include "client/Window.h"
#include "view/StartupManager.h"
#include <QDeadlineTimer>
#include <QTimer>

Taps::Taps(QQuickWindow& window) : window_(window), touch_(QTest::touchEvent(&window, QTest::createTouchDevice(), false)) {
    QObject::connect(&window, &QQuickWindow::frameSwapped, &window, [frames = frames_] { ++*frames; }, Qt::QueuedConnection);
    // PICTURES=folder, of this SIZE, as on a DESKTOP
    size_ = window.size();
    const QStringList size = qEnvironmentVariable("SIZE").split('x');
    if (size.size() == 2) window.resize(size[0].toInt(), size[1].toInt());
    if (qEnvironmentVariableIsSet("DESKTOP")) Game().world.Of<StartupManager>().isMobile = false;
    window.show();
}

Window& Taps::Game() const { return dynamic_cast<Window&>(window_); }

void Taps::Picture(const QString& name, int frames) {
    const QString folder = qEnvironmentVariable("PICTURES");
    if (folder.isEmpty()) return;
    const int from = *frames_;
    Until([&] { return *frames_ >= from + frames && (!Game().world.Of<WorldView>().map || (Game().item.Ready() && Game().item.Stage().InView() > 0)); });
    const QImage seen = window_.grabWindow();
    seen.scaledToWidth(std::min(seen.width(), 1200), Qt::SmoothTransformation).save(folder + "/" + name + ".jpg", nullptr, 72);
}

bool Taps::Until(const std::function<bool()>& condition) {
    const QDeadlineTimer end(10000);
    QTimer wake;                                        // should nothing else happen
    wake.start(500);
    while (!condition()) {
        if (end.hasExpired()) {
            window_.grabWindow().save(BINARY_DIR "/failed.png");
            return false;
        }
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }
    return true;
}

QQuickItem* Taps::Item(const QString& name) const {
    std::vector<QQuickItem*> all{window_.contentItem()};
    for (size_t i = 0; i < all.size(); ++i) {
        if (!all[i]->isVisible()) continue;
        if (all[i]->objectName() == name) return all[i];
        for (QQuickItem* child : all[i]->childItems()) all.push_back(child);
    }
    return nullptr;
}

// What has just come is not in its place yet: it must have been there for two frames.
void Taps::Press(int finger, const QString& name, QPointF off) {
    QPoint place;
    int since = 0;
    const auto rests = [&] {
        const QQuickItem* item = Item(name);
        if (!item || !item->isEnabled()) return since = 0, false;
        const QPoint now = item->mapToScene({item->width() * (0.5 + off.x()), item->height() * (0.5 + off.y())}).toPoint();
        if (!since || now != std::exchange(place, now)) since = *frames_ + 1;
        return *frames_ > since;
    };
    if (!Until(rests)) qFatal("%s cannot be tapped", qPrintable(name));
    fingers_[finger] = place;
    Send(touch_.press(finger, place, &window_), finger, true);
}

void Taps::Move(int finger, QPointF pixels) {
    fingers_[finger] += pixels.toPoint();
    Send(touch_.move(finger, fingers_[finger], &window_), finger, true);
}

void Taps::Lift(int finger) { Send(touch_.release(finger, fingers_[finger], &window_), finger, false); }

// A screen also names the finger that rests.
void Taps::Send(QTest::QTouchEventSequence& event, int finger, bool down) {
    if (down_[1 - finger]) event.stationary(1 - finger);
    event.commit();
    down_[finger] = down;
}

void Taps::Touch(QPointF pixels) {
    const QPointF middle(window_.width() / 2.0, window_.height() / 2.0), was(size_.width() / 2.0, size_.height() / 2.0);
    fingers_[0] = (middle + (pixels - was) * window_.height() / size_.height()).toPoint();
    Send(touch_.press(0, fingers_[0], &window_), 0, true);
    Lift(0);
}

void Taps::Key(Qt::Key key, bool down) { QTest::sendKeyEvent(down ? QTest::Press : QTest::Release, &window_, key, QString(), Qt::NoModifier); }

void Taps::Type(const QString& words) {
    for (QChar c : words) QTest::sendKeyEvent(QTest::Click, &window_, Qt::Key_unknown, c, Qt::NoModifier);
}
