#include "world/GameTemplates.h"

void RegisterGlobalEventTemplate();
void RegisterLootTemplate();
void RegisterMonsterTemplates();
void RegisterPlayerTemplate();

void RegisterGameTemplates() {
    RegisterGlobalEventTemplate();
    RegisterLootTemplate();
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
}
