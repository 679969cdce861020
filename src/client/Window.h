// The window of one client: the world, and the screens over it. Each of its frames is a frame of the game.
#pragma once
#include "client/screens/Screens.h"
#include "client/world/WorldItem.h"
#include <QElapsedTimer>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QTimer>

class Window : public QQuickWindow {
    Q_OBJECT
public:
    Window(World& world, QSize size);
    ~Window() override;
    bool HasLayouts() const { return _layouts; }  // missing until the first frame was shown

    World& world;
    WorldItem item;
    Screens screens;
    std::function<void(float seconds)> onFrame;  // the game's step

protected:
    bool event(QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;

private:
    void LoadLayouts();
    void ObeyOptions();
    void Frame(double seconds);
    void KeepStep(int interval);  // with the display
    bool Types() const;           // a text field has the focus
    void Walk(const QKeyEvent& event, bool down);
    Tracked _ears;
    QQmlEngine _engine;
    QQuickItem* _layouts = nullptr;
    QTimer _unseen;  // the game goes on while nothing is drawn
    QElapsedTimer _sinceFrame;
    double _sinceCovered = 0;  // since the world was told where no name can be read
    double _unseenTime = 0;    // has gone since the last picture: the next one must not count it again
};
