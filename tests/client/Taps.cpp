#include "client/Taps.h"

#include <QDeadlineTimer>
#include <QTimer>
#include <QtTest>

Taps::Taps(QQuickWindow& window) : window_(window), screen_(QTest::createTouchDevice()) { window.show(); }

bool Taps::Until(const std::function<bool()>& condition) {
    const QDeadlineTimer end(10000);
    QTimer wake;                                        // should nothing else happen
    wake.start(500);
    while (!condition()) {
        if (end.hasExpired()) {
            Picture("failed.png");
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

void Taps::Press(int finger, const QString& name, QPointF off) {
    if (!Until([&] { return Item(name) && Item(name)->isEnabled(); })) qFatal("%s cannot be tapped", qPrintable(name));
    const QQuickItem& target = *Item(name);
    fingers_[finger] = target.mapToScene({target.width() * (0.5 + off.x()), target.height() * (0.5 + off.y())}).toPoint();
    QTest::touchEvent(&window_, screen_).press(finger, fingers_[finger], &window_);
}

void Taps::Move(int finger, QPointF pixels) {
    fingers_[finger] += pixels.toPoint();
    QTest::touchEvent(&window_, screen_).move(finger, fingers_[finger], &window_);
}

void Taps::Lift(int finger) { QTest::touchEvent(&window_, screen_).release(finger, fingers_[finger], &window_); }

void Taps::Touch(QPointF pixels) {
    fingers_[0] = pixels.toPoint();
    QTest::touchEvent(&window_, screen_).press(0, fingers_[0], &window_);
    Lift(0);
}

void Taps::Key(Qt::Key key, bool down) { QTest::sendKeyEvent(down ? QTest::Press : QTest::Release, &window_, key, QString(), Qt::NoModifier); }

void Taps::Type(const QString& words) {
    for (QChar c : words) QTest::sendKeyEvent(QTest::Click, &window_, Qt::Key_unknown, c, Qt::NoModifier);
}
