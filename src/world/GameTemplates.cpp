#include "world/GameTemplates.h"

void RegisterBannerTemplate();
void RegisterGlobalEventTemplate();
void RegisterLootTemplate();
void RegisterMonsterTemplates();
void RegisterPlayerTemplate();
void RegisterResourceSpotTemplates();
void RegisterSummonTemplates();
void RegisterTornadoTemplate();
void RegisterWingsCrafterTemplate();

void RegisterGameTemplates() {
    RegisterBannerTemplate();
    RegisterGlobalEventTemplate();
    RegisterLootTemplate();
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
    RegisterResourceSpotTemplates();
    RegisterSummonTemplates();
    RegisterTornadoTemplate();
    RegisterWingsCrafterTemplate();
}
