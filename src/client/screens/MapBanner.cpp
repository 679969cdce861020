#include "client/screens/MapBanner.h"

#include "client/controls/Words.h"
#include "world/maps/MapHelper.h"

MapBanner::MapBanner(Screens& all) : Screen(all) {
    GetWorld().Of<UIController>().OnMapName.Listen(this, [this](const UIController::MapBanner& banner) {
        banner_ = banner, shown_ = 0;
        Changed(), SetOpen(true);
    });
}

void MapBanner::Update(float seconds) {
    shown_ += seconds;
    if (shown_ <= 8) return;
    visible = std::max(0.0, 9.0 - shown_);
    emit changed();
    if (shown_ > 9) SetOpen(false);
}

void MapBanner::Draw() {
    const MapModel details = MapHelper::GetMapDetails(banner_.map);
    const bool pvp = banner_.isPvpZone || banner_.map == MapType::DarkDimension || banner_.map == MapType::Cave;
    visible = 1;
    map = Text(details.mapName);
    zone = pvp ? "[PVP Zone]" : banner_.isSafeZone ? "[Safe Zone]" : details.tier ? "[Tier " + Text(NameOf(*details.tier)) + "]" : QString();
}
