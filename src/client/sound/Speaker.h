// Plays on this device what the client's AudioController asks for. Without a sound device it does nothing.
#pragma once
#include "client/sound/Mixer.h"
#include "client/sound/OwnSounds.h"
#include "engine/objects/Ref.h"
#include <QThread>

class World;

class Speaker : public Tracked {
public:
    explicit Speaker(World& world);
    ~Speaker() override;

private:
    Mixer _mixer;
    OwnSounds _own;
    QMetaObject::Connection _away;
    QThread _thread;  // feeds the sound device, so that a slow frame does not interrupt the sound
};
