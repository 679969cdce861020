// The C++ half of what lies over the world: a window, or a piece of the heads-up display. Its state are properties, its
// buttons are functions; it needs no window and is tested without one. docs/screens.md shows how one is written.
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
    int Order() const { return _order; }  // who opened later lies above
    QString Layout() const { return QString(metaObject()->className()) + ".qml"; }
    virtual bool IsModal() const { return false; }
    virtual bool IsInside() const { return false; }  // a page of another window, which loads its layout
    virtual bool Dims() const { return IsModal(); }  // the world behind it

    void SetOpen(bool open);
    Q_INVOKABLE virtual void CloseAction() { SetOpen(false); }

    // All screens are there: others are looked up here, never in the constructor.
    virtual void Prepare() {}
    // The player's own character came (once for each), or is gone.
    virtual void SetupPlayer(Player&) {}
    virtual void PlayerGone() {}
    virtual void Update([[maybe_unused]] float seconds) {}  // each frame while it is open
    virtual void Press([[maybe_unused]] int code) {}        // a key went down while it is open

signals:
    void openChanged();
    void changed();  // of every property that has no signal of its own

protected:
    // Something that it shows has changed. It is drawn once in this frame; a closed one when it opens.
    void Changed() { _dirty = true; }
    // Whatever synchronised values and collections it shows: Follow(player._coins, player._inventory).
    void Follow(auto&... values) {
        (values.OnChange.Listen(this, [this](const auto&...) { Changed(); }), ...);
        Changed();
    }
    // Fills the properties. Most screens show the player's own character and take the second.
    virtual void Draw();
    virtual void Draw(const Player&) {}
    Player* Own() const;  // that character; none in the lobby

    World& GetWorld() const;
    Screens& All() const { return _screens; }

private:
    friend Screens;
    void Redraw();
    Screens& _screens;
    bool _open = false, _dirty = true;
    int _order = 0;
};

// A window: a click beside it closes it. Opened by Show(), which may fill it first.
class UIComponentBehaviour : public Screen {
    Q_OBJECT
public:
    using Screen::Screen;
    bool IsModal() const override { return true; }
    void PlayerGone() override { SetOpen(false); }  // what it showed was the character's
    Q_INVOKABLE virtual void Show() { SetOpen(true); }
};

// A window that a person of the town opens. It closes when the character walks away.
class ServiceScreen : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(bool busy READ IsBusy NOTIFY changed)
public:
    // Who opens it: the class that the maps give such persons ("StorageNpc"), or a craft ("Cooking").
    // Nobody: another window does.
    explicit ServiceScreen(Screens& all, auto... persons) : UIComponentBehaviour(all) { (Serve(persons), ...); }
    void OpenAt(const NeutralNpcPlacement& person) {
        _person = &person;
        Show();
    }
    void CloseAction() override;
    void PlayerGone() override { CloseAction(); }  // with the questions in it
    void Update(float seconds) override;
    bool IsBusy() const { return _waits > 0; }  // the server was asked, and nothing has come of it yet

protected:
    void Asked() {  // seconds: a refused request has no answer
        _waits = 5;
        Changed();
    }
    void Answered() {
        _waits = 0;
        Changed();
    }
    const NeutralNpcPlacement* _person = nullptr;  // who was asked

private:
    void Serve(const char* person);
    float _waits = 0;
};

// A piece of the heads-up display: seen as long as there is an own character, to which it is bound.
class BaseUIController : public Screen {
    Q_OBJECT
public:
    using Screen::Screen;
    void SetupPlayer(Player&) override { SetOpen(true); }
    void PlayerGone() override { SetOpen(false); }
};
