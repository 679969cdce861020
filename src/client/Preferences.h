#pragma once
#include "engine/objects/Ref.h"
#include <QSettings>

class World;

// Loads the player's preferences from this device's settings file, and writes each change back to it.
class Preferences : public Tracked {
public:
    explicit Preferences(World& world);

private:
    QSettings _store{"Vaelmoor", "Vaelmoor"};
};
