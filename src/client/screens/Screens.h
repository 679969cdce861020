// All screens of one window, and what they do together.
#pragma once
#include "client/screens/Screen.h"
#include <QPointF>
#include <algorithm>
#include <memory>
#include <vector>

class Screens : public QObject, public Tracked {
    Q_OBJECT
    Q_PROPERTY(QList<QObject*> all READ All CONSTANT)
    Q_PROPERTY(bool mobile READ IsMobile CONSTANT)
    Q_PROPERTY(bool blocked READ IsBlocked NOTIFY windowsChanged)  // a window is open
    Q_PROPERTY(bool dimmed READ IsDimmed NOTIFY windowsChanged)
public:
    explicit Screens(World& world);  // makes them all
    template <class T> T& Get() const {
        // Itself, not what derives from it.
        for (const auto& each : _screens)
            if (each->metaObject() == &T::staticMetaObject) return static_cast<T&>(*each);
        throw std::logic_error("this screen is not in the list");
    }
    World& GetWorld() const { return _world; }
    QList<QObject*> All() const;
    bool IsMobile() const;
    bool IsBlocked() const { return !_windows.empty(); }
    bool IsDimmed() const { return std::ranges::any_of(_windows, &Screen::Dims); }
    Q_INVOKABLE void PlaySound(const QString& clip);
    Q_INVOKABLE void OnClickAction();  // beside the open windows: the last one closes
    bool Back();                       // Escape, and a phone's Back key; false: there is nothing behind
    void Update(float seconds);        // after each frame of the game
    void Press(int code);              // a key went down: the open screens hear of it

signals:
    void windowsChanged();
    void worldTapped(QPointF pixels);  // through something that lies over the world

private:
    friend Screen;
    template <class T> void Add();
    void AddAll();
    void Opened(Screen& screen);
    World& _world;
    std::vector<std::unique_ptr<Screen>> _screens;
    std::vector<Screen*> _windows;  // the open ones, the last above the others
    int _order = 0;
};
