#pragma once
#include "engine/objects/Ref.h"
#include <QSettings>
#include <QThread>

class World;

// Loads the player's preferences from this device's settings file, and writes each change back to it. A thread of its
// own does that: a busy disk can take seconds, and the game would stand still.
class Preferences : public Tracked {
public:
    explicit Preferences(World& world);
    ~Preferences() override;  // waits until all is written

private:
    QThread _writer;
    QSettings* const _store = new QSettings("Vaelmoor", "Vaelmoor");  // lives in that thread, and ends with it
};
