#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "model/MapType.h"

// Covers the screen while a map loads, shows a map's name as a banner, and says when the connection is lost.
struct UIController {
    struct MapBanner {
        MapType map{};
        bool isSafeZone = false, isPvpZone = false;
    };
    // True covers the screen at once. False only allows the cover to go, as soon as the map is ready.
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
