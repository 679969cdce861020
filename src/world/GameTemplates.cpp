/*
 * Calls the registration function of each template in turn, so that one call prepares them all.
 */
#include "world/GameTemplates.h"

// These functions have no header of their own, so they are declared here. A new template needs
// both a declaration here and a call below, or Templates never learns of it.
void RegisterBannerTemplate();
void RegisterCastleClaimPointTemplate();
void RegisterCastleObjectTemplates();
void RegisterCastleTemplates();
void RegisterGlobalEventTemplate();
void RegisterLootTemplate();
void RegisterMonsterTemplates();
void RegisterPlayerTemplate();
void RegisterPortalTemplates();
void RegisterResourceSpotTemplates();
void RegisterSummonTemplates();
void RegisterTornadoTemplate();
void RegisterWingsCrafterTemplate();

void RegisterGameTemplates() {
    RegisterBannerTemplate();
    RegisterCastleClaimPointTemplate();
    RegisterCastleObjectTemplates();
    RegisterCastleTemplates();
    RegisterGlobalEventTemplate();
    RegisterLootTemplate();
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
    RegisterPortalTemplates();
    RegisterResourceSpotTemplates();
    RegisterSummonTemplates();
    RegisterTornadoTemplate();
    RegisterWingsCrafterTemplate();
}
