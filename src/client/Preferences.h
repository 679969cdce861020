#pragma once
#include "engine/objects/Ref.h"
#include <QSettings>

class World;

// Fills a client's preferences from this device, and keeps there what is changed.
class Preferences : public Tracked {
public:
    explicit Preferences(World& world);

private:
    QSettings _store{"Vaelmoor", "Vaelmoor"};
};
