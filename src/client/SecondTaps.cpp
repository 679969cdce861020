#include "client/SecondTaps.h"

#include <QGuiApplication>
#include <QPointerEvent>
#include <QStyleHints>
#include <algorithm>
#include <ranges>

namespace {
// The topmost item that takes a press at this place of the window.
QQuickItem* Pressed(QQuickItem& item, QPointF place) {
    const auto isInside = [&] { return item.contains(item.mapFromScene(place)); };
    if (!item.isVisible() || !item.isEnabled() || (item.clip() && !isInside())) return nullptr;
    QList<QQuickItem*> children = item.childItems();
    std::ranges::stable_sort(children, {}, &QQuickItem::z);
    for (QQuickItem* child : children | std::views::reverse)
        if (QQuickItem* found = Pressed(*child, place)) return found;
    // A MouseArea has an `enabled` of its own. A text takes presses on links alone, and the game has none.
    const bool takes = (item.acceptedMouseButtons() || item.acceptTouchEvents()) && item.property("enabled").toBool() &&
                       !item.inherits("QQuickText");
    return takes && isInside() ? &item : nullptr;
}

// Whether somebody who has just tapped on one item means the other by the next tap at that place.
bool IsMeant(const QQuickItem* before, const QQuickItem* now) {
    if (!now) return !before;
    const QString name = now->property("sameTap").toString();
    if (name == "any" || (before && !name.isEmpty() && name == before->property("sameTap"))) return true;
    const QString kind = now->property("kind").toString();
    return before == now && kind != "primary" && kind != "danger";  // a deed is done once
}
}

SecondTaps::SecondTaps() {
    setVisible(false);
    setZ(1);
    setAcceptTouchEvents(true);
    setAcceptedMouseButtons(Qt::AllButtons);
}

bool SecondTaps::IsIn(const QEvent& event) {
    if (!event.isPointerEvent()) return false;
    const auto& pointer = static_cast<const QPointerEvent&>(event);
    const quint64 now = pointer.timestamp(),
                  interval = static_cast<quint64>(qGuiApp->styleHints()->mouseDoubleClickInterval());
    std::erase_if(_taps, [&](const Tap& tap) { return now - tap.time >= interval; });

    const bool isTouch = event.type() == QEvent::TouchBegin || event.type() == QEvent::TouchUpdate;
    // While one finger rests, another one comes and goes with updates.
    for (const QEventPoint& finger : pointer.points()) {
        const QPointF place = finger.scenePosition();
        const auto isNear = [&](const Tap& tap) { return (tap.place - place).manhattanLength() < (isTouch ? 40 : 12); };
        if (finger.state() != QEventPoint::Pressed) {
            std::erase_if(_taps, [&](const Tap& tap) { return tap.finger == finger.id() && !isNear(tap); });  // a drag
            if (finger.state() != QEventPoint::Released) continue;
            for (Tap& tap : _taps)
                if (tap.finger == finger.id()) tap.finger = -1;
            continue;
        }
        // Looks at the place of the first tap: the second one may be meant for a neighbour that was there before.
        for (const Tap& tap : _taps)
            if (isNear(tap) && !IsMeant(tap.on, Pressed(*parentItem(), tap.place))) return true;
        Remember(now, finger.id(), place, Pressed(*parentItem(), place));
    }
    return false;
}

void SecondTaps::Remember(quint64 time, int finger, QPointF place, QQuickItem* on) {
    auto ear = std::make_unique<QObject>();
    if (on && on->property("sameTap").toString().isEmpty())
        QObject::connect(on, &QQuickItem::visibleChanged, ear.get(), [this, ear = ear.get()] {
            for (Tap& tap : _taps)
                if (tap.ear.get() == ear) tap.on = nullptr;
        });
    _taps.push_back({time, finger, place, on, std::move(ear)});
}
