#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "model/MapType.h"

// What the game says to the whole screen: a curtain while the place changes, and the banner with a map's name. The
// window shows it, a test reads it.
struct UIController {
    struct MapBanner {
        MapType map{};
        bool isSafeZone = false, isPvpZone = false;
    };
    // True draws the curtain; false only allows it to open again.
    static void LoadingScreen(bool open) {
        auto& screen = World::Current().Of<UIController>();
        screen.loading = open;
        screen.OnLoadingScreen(open);
    }
    static void ShowMapNameText(MapType map, bool isSafeZone = false, bool isPvpZone = false) {
        auto& screen = World::Current().Of<UIController>();
        screen.banner = {map, isSafeZone, isPvpZone};
        screen.OnMapName(screen.banner);
    }

    static void ShowDisconnectPanel() { World::Current().Of<UIController>().OnDisconnect(); }

    Event<bool> OnLoadingScreen;
    Event<> OnDisconnect;
    Event<MapBanner> OnMapName;
    bool loading = false;
    MapBanner banner;
};
