// 500 players in one view cast skills that strike many, as fast as they may, on each other. Nobody dies or runs out of mana.
#include "OneView.h"

// Looks at a quarter of them in each frame.
static void Refresh() {
    static std::size_t next = 0;
    const auto clients = Lobby::Current().Clients();
    for (std::size_t i = 0; i < (clients.size() + 3) / 4; ++i) {
        const LobbyModel* entry = Lobby::Current().Find(clients[next++ % clients.size()]);
        auto* player = entry ? dynamic_cast<Player*>(entry->Player()) : nullptr;
        if (!player || player->IsDead()) continue;
        if (player->HpPercent() < 0.5f) player->GetHealth()->ServerReset();         // everybody hears of it
        player->Get<PlayerMana>()->ServerReset();
    }
}

int main(int count, char** words) { return MeasureOneView("storm", {25, 25}, Habit::Storm, {.skilled = true}, count > 1 && std::string(words[1]) == "--full", Refresh); }
