#pragma once
#include "client/Taps.h"
#include "client/Window.h"
#include "support/Characters.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

// A character in the world, its client's window, and a server that goes one tick with each frame; after PlayFromAfar
// one with every third.
struct PlayedWorld : testing::Test, CharacterWorld {
    explicit PlayedWorld(Vector2 place, ClassType type = ClassType::Knight, int level = 1) {
        world.Of<Maps>().Open(world);
        window.onFrame = [this](float) { Picture(); };
        client.world.Of<Maps>().Open(client.world);
        character = &Spawn("Maerwyn", place, &Last(), type, level);
    }
    SmallWorld::Client& client = Join();
    Player* character = nullptr;
    Window window{client.world, {1600, 720}};
    Taps player{window};
};
