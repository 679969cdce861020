// 500 players in one view cast skills that strike many, as fast as they may, on each other. Nobody runs out of mana,
// and nobody is gone: who dies all the same stands up where it fell, before its client can ask for the town.
#include "OneView.h"

static void Refresh() {
    for (const uint32_t client : Lobby::Current().Clients()) {
        const LobbyModel* entry = Lobby::Current().Find(client);
        auto* player = entry ? dynamic_cast<Player*>(entry->Player()) : nullptr;
        if (!player) continue;
        if (player->HpPercent() < 0.5f) player->GetHealth()->ServerReset();  // everybody hears of it
        if (player->IsDead()) player->_state = StateName{GameConstants::EntityStates::Idle};
        player->Get<PlayerMana>()->ServerReset();
    }
}

int main(int count, char** words) {
    return MeasureOneView(
        "storm", {20, 18}, Habit::Storm, {.skilled = true}, count > 1 && std::string(words[1]) == "--full", Refresh);
}
