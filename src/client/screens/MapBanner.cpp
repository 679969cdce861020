#include "client/screens/MapBanner.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/hud/TargetBar.h"
#include "world/maps/MapHelper.h"

MapBanner::MapBanner(Screens& all) : Screen(all) {
    GetWorld().Of<UIController>().OnMapName.Listen(this, [this](const UIController::MapBanner& banner) {
        _banner = banner, _shown = 0;
        Changed(), SetOpen(true);
    });
}

void MapBanner::Update(float seconds) {
    _shown += seconds;
    if (const bool now = !All().Get<TargetBar>().name.isEmpty(); std::exchange(low, now) != now) emit changed();
    if (_shown <= 8) return;
    visible = std::max(0.0, 9.0 - _shown);
    emit changed();
    if (_shown > 9) SetOpen(false);
}

void MapBanner::Draw() {
    const MapModel details = MapHelper::GetMapDetails(_banner.map);
    const bool pvp = _banner.isPvpZone || _banner.map == MapType::DarkDimension || _banner.map == MapType::Cave;
    visible = 1;
    map = Text(details.mapName.empty() ? NameOf(_banner.map) : details.mapName);
    zone = pvp ? "[PVP Zone]" : _banner.isSafeZone ? "[Safe Zone]" : details.tier ? "[Tier " + Text(NameOf(*details.tier)) + "]" : QString();
}
