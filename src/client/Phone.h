// What a phone that runs Debian does not do for the game by itself.
#pragma once
#include <QObject>

// Whether there is a touch screen and no mouse. Asks the kernel, as Qt knows its devices only after the choice of a
// keyboard.
bool HasOnlyTouch();

// The phone's keyboard does not open for the text fields of Debian's Qt, which knows only older ways to ask for it. So
// the game shows Qt's own keyboard in its window, where that is installed. To be called before the application object
// is made.
void UseOwnKeyboard();
bool HasOwnKeyboard();

// Asks the system to leave the screen on.
class ScreenLight : public QObject {
public:
    void Keep(bool on);

private:
    void Release();
    bool _on = false;
    quint32 _cookie = 0;  // the system's number for our request; 0: none, or not answered yet
};
