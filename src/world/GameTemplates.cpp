#include "world/GameTemplates.h"

void RegisterPlayerTemplate();

void RegisterGameTemplates() {
    RegisterPlayerTemplate();
}
