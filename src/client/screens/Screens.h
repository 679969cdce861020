// Creates and holds all screens of the game's window, and passes keys, frames and clicks on to them.
#pragma once
#include "client/screens/Screen.h"
#include <QPointF>
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

class Screens : public QObject, public Tracked {
    Q_OBJECT
    Q_PROPERTY(QList<QObject*> all READ All CONSTANT)
    Q_PROPERTY(bool mobile READ IsMobile CONSTANT)
    Q_PROPERTY(bool blocked READ IsBlocked NOTIFY windowsChanged)  // by an open modal window
    Q_PROPERTY(bool dimmed READ IsDimmed NOTIFY windowsChanged)
    Q_PROPERTY(int top READ TopOrder NOTIFY windowsChanged)
public:
    explicit Screens(World& world);  // creates all screens
    template <class T> T& Get() const {
        // Exactly this class, not one derived from it.
        for (const auto& each : _screens)
            if (each->metaObject() == &T::staticMetaObject) return static_cast<T&>(*each);
        throw std::logic_error("this screen is not in the list");
    }
    World& GetWorld() const { return _world; }
    QList<QObject*> All() const;
    bool IsMobile() const;
    bool IsBlocked() const { return !_windows.empty(); }
    Screen* Top() const { return _windows.empty() ? nullptr : _windows.back(); }  // the topmost modal window
    int TopOrder() const { return Top() ? Top()->Order() : 0; }
    Q_INVOKABLE int Next() { return ++_order; }  // for a question inside a layout: what opened last lies on top
    bool IsDimmed() const { return std::ranges::any_of(_windows, &Screen::Dims); }
    Q_INVOKABLE void PlaySound(const QString& clip);
    Q_INVOKABLE void ShowItem(int hash);  // what it is and where it comes from, on a card above the open window
    Q_INVOKABLE void OnClickAction();     // a click beside the open windows closes the last one
    // A press on an empty button means the monster behind it, if there is one. False: nobody is there.
    Q_INVOKABLE bool TapBehind(QPointF pixels) const { return tapSomebody && tapSomebody(pixels); }
    std::function<bool(QPointF)> tapSomebody;  // the window's
    bool Back();  // for Escape and a phone's Back key: lets go of what is open or marked; false: there was nothing
    void Update(float seconds);  // called in each frame, after the game's own update
    void Press(int code);        // passes a pressed key to the open screens

signals:
    void windowsChanged();
    void worldTapped(QPointF pixels);  // a tap on the world that a screen above it has passed on

private:
    friend Screen;
    template <class T> void Add();
    void AddAll();
    void Opened(Screen& screen);
    World& _world;
    std::vector<std::unique_ptr<Screen>> _screens;
    std::vector<Screen*> _windows;  // the open windows, the topmost last
    int _order = 0;
};
