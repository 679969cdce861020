#include "world/events/RedDragonMonster.h"
#include "items/drops/GameLootManager.h"

void RedDragonMonster::ServerSetupRedDragon(const ScriptableMonsterStats& stats, TierType tier, Vector2 spawn) {
    _tier = tier;
    ServerSetupBoss(spawn, stats, 0, true);
}

// The bag belongs to the dragon itself, so no player can open it before it becomes everybody's.
void RedDragonMonster::ServerGenerateDropAsync(Player*, int64_t) {
    GameLootManager::CreateLoot(
        ObjectId(), {GameItem::CreateNew(ScriptableItem::GetLegendaryBox(_tier), 0, 1)}, Position());
}
