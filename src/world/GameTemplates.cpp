#include "world/GameTemplates.h"

void RegisterGlobalEventTemplate();
void RegisterLootTemplate();
void RegisterMonsterTemplates();
void RegisterPlayerTemplate();
void RegisterTornadoTemplate();

void RegisterGameTemplates() {
    RegisterGlobalEventTemplate();
    RegisterLootTemplate();
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
    RegisterTornadoTemplate();
}
