#include "world/GameTemplates.h"

void RegisterBannerTemplate();
void RegisterGlobalEventTemplate();
void RegisterLootTemplate();
void RegisterMonsterTemplates();
void RegisterPlayerTemplate();
void RegisterSummonTemplates();
void RegisterTornadoTemplate();

void RegisterGameTemplates() {
    RegisterBannerTemplate();
    RegisterGlobalEventTemplate();
    RegisterLootTemplate();
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
    RegisterSummonTemplates();
    RegisterTornadoTemplate();
}
