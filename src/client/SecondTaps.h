#pragma once
#include <QPointer>
#include <QQuickItem>
#include <memory>
#include <vector>

// The second tap of a double tap is meant for what the first one has pressed. If something else lies there by now, such
// as the window that the first tap has opened, or what stood behind the one that it has closed, the second must press
// nothing: this item then lies over the whole window and takes it. What other fingers do goes on below. Nor does a
// double tap press a window's golden or red button twice.
//
// Two items that are one button to the player, at one place, say so by the same `sameTap`; "any" takes whatever second
// tap comes.
class SecondTaps : public QQuickItem {
public:
    SecondTaps();
    bool IsIn(const QEvent& event);  // to be asked once for each event, before the window gets it
    bool contains(const QPointF&) const override { return true; }

protected:
    void touchEvent(QTouchEvent* event) override { event->accept(); }
    void mousePressEvent(QMouseEvent* event) override { event->accept(); }
    void mouseDoubleClickEvent(QMouseEvent* event) override { event->accept(); }

private:
    struct Tap {
        quint64 time;  // the event's own, in ms: the first tap may have kept the game busy
        int finger;    // -1: lifted
        QPointF place;
        QPointer<QQuickItem> on;
        // Hears that `on` was hidden: what comes back there later is something else, unless it has a `sameTap`.
        std::unique_ptr<QObject> ear;
    };
    void Remember(quint64 time, int finger, QPointF place, QQuickItem* on);
    std::vector<Tap> _taps;  // the last ones: between the two taps of one finger another one may touch the screen
};
