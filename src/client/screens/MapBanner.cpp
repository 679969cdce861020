#include "client/screens/MapBanner.h"

#include "client/controls/Words.h"
#include "client/screens/NoticeLine.h"
#include "client/screens/Screens.h"
#include "client/screens/guild/UIGuildInvitationPanel.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/party/PartyInvitationPage.h"
#include "world/maps/MapHelper.h"

MapBanner::MapBanner(Screens& all) : Screen(all) {
    GetWorld().Of<UIController>().OnMapName.Listen(this, [this](const UIController::MapBanner& banner) {
        _banner = banner;
        _shown = 0;
        Changed();
        SetOpen(true);
    });
}

// It is hidden while notices need its place below the target's bar; its time then stands still.
void MapBanner::Update(float seconds) {
    top = All().Get<TargetBar>().Foot();
    const bool waits = top > 12 && (All().Get<NoticeLine>().IsOpen() || All().Get<PartyInvitationPage>().IsOpen() ||
                                       All().Get<UIGuildInvitationPanel>().IsOpen());
    if (!waits) _shown += seconds;
    visible = waits ? 0.0 : std::clamp(9.0 - _shown, 0.0, 1.0);
    emit changed();
    if (_shown > 9) SetOpen(false);
}

void MapBanner::Draw() {
    const MapModel details = MapHelper::GetMapDetails(_banner.map);
    const bool pvp = _banner.isPvpZone || _banner.map == MapType::DarkDimension || _banner.map == MapType::Cave ||
                     (_banner.map == MapType::Castle && !_banner.isSafeZone);
    visible = 1;
    map = Text(details.mapName.empty() ? NameOf(_banner.map) : details.mapName);
    zone = pvp                  ? "[PVP Zone]"
           : _banner.isSafeZone ? "[Safe Zone]"
           : details.tier       ? "[Tier " + Text(NameOf(*details.tier)) + "]"
                                : QString();
}
