// The window: the world, and the layouts over it.
#pragma once
#include "client/world/WorldItem.h"
#include <QQmlEngine>
#include <QQuickWindow>
#include <QVector2D>

class Window : public QObject {
    Q_OBJECT
    Q_PROPERTY(QVector2D direction MEMBER direction_)   // of the joystick, no longer than 1
public:
    explicit Window(QSize size);
    ~Window() override;
    void Show();
    void Visit(const std::string& map, Vector2 at);     // a walk without a server

    QQuickWindow view;
    WorldView world;
    WorldItem item{world};
    QQuickItem* screens = nullptr;                      // missing until the first frame was shown

protected:
    bool eventFilter(QObject*, QEvent* event) override;

private:
    void Open();
    void Walk(double seconds);
    QQmlEngine engine_;
    QVector2D direction_;
    std::array<bool, 4> keys_{};                        // up, down, left, right
};
