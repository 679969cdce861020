// The controller of a window or of a piece of the heads-up display. Its properties are what the layout shows, its
// functions are what the buttons do. It can be tested without a display. docs/screens.md shows how to write one.
#pragma once
#include "engine/objects/World.h"
#include <QObject>

class Player;
class Screens;
struct NeutralNpcPlacement;

class Screen : public QObject, public Tracked {
    Q_OBJECT
    Q_PROPERTY(bool open READ IsOpen NOTIFY openChanged)
    Q_PROPERTY(int order READ Order NOTIFY openChanged)
    Q_PROPERTY(QString layout READ Layout CONSTANT)
    Q_PROPERTY(bool inside READ IsInside CONSTANT)
public:
    explicit Screen(Screens& all) : _screens(all) {}
    bool IsOpen() const { return _open; }
    int Order() const { return _order; }  // a screen that opened later lies above the others
    QString Layout() const { return QString(metaObject()->className()) + ".qml"; }
    virtual bool IsModal() const { return false; }
    virtual bool IsInside() const { return false; }  // a page of another window; that window's layout loads this one's
    virtual bool Dims() const { return IsModal(); }  // whether the world behind it is darkened

    void SetOpen(bool open);
    Q_INVOKABLE virtual void CloseAction() { SetOpen(false); }
    // What the back button does and, as long as this is the topmost window, the back key.
    Q_INVOKABLE virtual void BackAction() { CloseAction(); }

    // Called when all screens exist. Look up other screens here, not in the constructor.
    virtual void Prepare() {}
    // Called once for each character that the player brings into the world, and when it has left.
    virtual void SetupPlayer(Player&) {}
    virtual void PlayerGone() {}
    virtual void Update([[maybe_unused]] float seconds) {}  // each frame while it is open
    virtual void Press([[maybe_unused]] int code) {}        // a key went down while it is open

signals:
    void openChanged();
    void changed();  // emitted after Draw(), for all properties without a signal of their own

protected:
    // Call this after any change of what is shown. Draw() then runs once in this frame or, for a closed screen, when it
    // opens.
    void Changed() { _dirty = true; }
    // Redraws the screen whenever one of these synchronised values changes: Follow(player._coins, player._inventory).
    void Follow(auto&... values) {
        (values.OnChange.Listen(this, [this](const auto&...) { Changed(); }), ...);
        Changed();
    }
    // Fills the properties. Screens about the player's own character override the second form.
    virtual void Draw();
    virtual void Draw(const Player&) {}
    Player* Own() const;  // the player's own character; null in the lobby

    World& GetWorld() const;
    Screens& All() const { return _screens; }

private:
    friend Screens;
    void Redraw();
    Screens& _screens;
    bool _open = false, _dirty = true;
    int _order = 0;
};

// A window. Show() opens it; a click beside it closes it.
class UIComponentBehaviour : public Screen {
    Q_OBJECT
public:
    using Screen::Screen;
    bool IsModal() const override { return true; }
    void PlayerGone() override { CloseAction(); }  // its content, and the questions inside it, were that character's
    Q_INVOKABLE virtual void Show() { SetOpen(true); }
};

// A window that opens with a tap on a person of the town and closes when the character walks away.
class ServiceScreen : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(bool busy READ IsBusy NOTIFY changed)
public:
    // `persons`: the class that the maps give to such people ("StorageNpc"), or a craft ("Cooking"). Without any, only
    // another window opens this one.
    explicit ServiceScreen(Screens& all, auto... persons) : UIComponentBehaviour(all) { (Serve(persons), ...); }
    void OpenAt(const NeutralNpcPlacement& person) {
        _person = &person;
        Show();
    }
    void CloseAction() override;
    void Update(float seconds) override;
    bool IsBusy() const { return _waits > 0; }  // waits for the server's answer

protected:
    void Asked() {  // seconds to wait at most: a refused request gets no answer
        _waits = 5;
        Changed();
    }
    void Answered() {
        _waits = 0;
        Changed();
    }
    const NeutralNpcPlacement* _person = nullptr;  // the person whose window this is

private:
    void Serve(const char* person);
    float _waits = 0;
};

// A piece of the heads-up display. It is visible while the player's character is in the world.
class BaseUIController : public Screen {
    Q_OBJECT
public:
    using Screen::Screen;
    void SetupPlayer(Player&) override { SetOpen(true); }
    void PlayerGone() override { SetOpen(false); }
};
