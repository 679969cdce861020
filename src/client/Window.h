// The window of one client: the world, and the screens over it. Each picture that it draws is one step of the game.
#pragma once
#include "client/Phone.h"
#include "client/SecondTaps.h"
#include "client/screens/Screens.h"
#include "client/world/WorldItem.h"
#include <QElapsedTimer>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QTimer>
#include <set>

class Window : public QQuickWindow {
    Q_OBJECT
public:
    Window(World& world, QSize size);
    ~Window() override;
    bool HasLayouts() const { return _layouts; }  // false until the first frame was shown

    World& world;
    // Everything that the window shows. On a phone it is always wider than high: where the window is upright, it is
    // turned by a quarter.
    QQuickItem picture;
    WorldItem item;
    Screens screens;
    std::function<void(float seconds)> onFrame;  // one step of the network and the game
    // Pixels at the left and right that the screens keep free, in place of those that the system names.
    std::optional<std::pair<int, int>> edges;

protected:
    bool event(QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;

private:
    void LoadLayouts();
    void FindMap();
    void FitPicture();
    void KeepEdgesFree();
    void ObeyOptions();
    void Frame(double seconds);
    void KeepStep(int interval);  // 1: wait for the display before each picture; 0: don't
    bool Types() const;           // whether a text field has the focus
    void Walk();                  // by the keys that are held down
    std::set<int> _held;
    Tracked _ears;  // as long as it lives, changed options are heard
    QQmlEngine _engine;
    QQuickItem* _layouts = nullptr;
    QSize _free;  // the window's size while no keyboard makes it lower
    ScreenLight _light;
    QElapsedTimer _sinceTouch;
    SecondTaps _secondTaps;
    QTimer _unseen;  // the game goes on while nothing is drawn
    QElapsedTimer _sinceFrame;
    double _sinceCovered = 0;  // seconds since the world was last told which parts of it the screens cover
    double _unseenTime = 0;    // seconds played without a picture; the next picture must not count them again
};
