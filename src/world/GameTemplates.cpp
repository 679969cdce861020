#include "world/GameTemplates.h"

void RegisterLootTemplate();
void RegisterMonsterTemplates();
void RegisterPlayerTemplate();

void RegisterGameTemplates() {
    RegisterLootTemplate();
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
}
