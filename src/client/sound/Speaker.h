// Lets one hear what a client's AudioController is told. Without a sound device it is silent.
#pragma once
#include "client/sound/Mixer.h"
#include "engine/objects/Ref.h"
#include <QThread>

class World;

class Speaker : public Tracked {
public:
    explicit Speaker(World& world);
    ~Speaker() override;

private:
    Mixer mixer_;
    QThread thread_;                                    // of the sound device: a busy frame must not be heard
};
