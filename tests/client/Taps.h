// Plays the real window as a person does: with fingers and keys, and with eyes on what comes of it.
#pragma once
#include "engine/base/Vector2.h"
#include <QQuickItem>
#include <QQuickWindow>
#include <QtTest>
#include <functional>
#include <memory>

class Window;

class Taps {
public:
    explicit Taps(QQuickWindow& window);
    // Lets the game run until something is true, and looks again after every frame. Nothing sleeps.
    // After a minute it gives up and saves what was on the screen in build/failed.png.
    bool Until(const std::function<bool()>& condition);
    QQuickItem* Item(const QString& name) const;          // by objectName, if it can be seen
    std::string TextOverText(const QString& name) const;  // in the window with this item; empty: there is none
    // From the middle, in shares of its size; waits for it.
    void Press(int finger, const QString& name, QPointF off = {});
    void Move(int finger, QPointF pixels);  // by so much
    void Lift(int finger);
    void Tap(const QString& name) {
        Press(0, name);
        Lift(0);
    }
    // The second tap of a double tap, at the same place or so many pixels aside, whatever lies there by now.
    void TapAgain(QPoint aside = {});
    void Touch(QPointF pixels);  // of the window's first size
    // Whoever stands at a place of the world. It is asked for at the last moment, as he may move.
    void TouchFigure(const std::function<Vector2()>& place);
    void TouchBeside(Vector2 way);  // whoever stands so far from the own figure
    void Click(const QString& name, Qt::MouseButton button = Qt::LeftButton, int times = 1);  // with the mouse
    void Key(Qt::Key key, bool down);
    void Key(Qt::Key key) {
        Key(key, true);
        Key(key, false);
    }
    void Type(const QString& words);
    // What is on the screen, after so many frames, for docs/screens: tools/pictures. Otherwise it does nothing. It also
    // prints what can't be read or hit there.
    void Picture(const QString& name, int frames = 24);

private:
    void TellFaults(const QString& picture) const;
    QPoint Place(const QString& name, QPointF off);  // of an item, once it rests
    void TouchWhenDrawn(const std::function<QPointF()>& pixels);
    void Send(int finger, QEventPoint::State state);
    void PressAfter(int milliseconds, int finger);
    Window& Game() const;
    QQuickWindow& _window;
    QPointingDevice* const _screen = QTest::createTouchDevice();
    QSize _size;
    QPoint _fingers[2];
    bool _down[2] = {};
    const std::shared_ptr<int> _frames = std::make_shared<int>(0);
};
