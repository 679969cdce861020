// Lets one hear what a client's AudioController is told. Without a sound device it is silent.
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
    QThread _thread;  // of the sound device: a busy frame must not be heard
};
