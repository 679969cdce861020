#include "world/GameTemplates.h"

void RegisterMonsterTemplates();
void RegisterPlayerTemplate();

void RegisterGameTemplates() {
    RegisterMonsterTemplates();
    RegisterPlayerTemplate();
}
