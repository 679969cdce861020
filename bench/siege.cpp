// 100 besiegers and 100 defenders fight with skills that strike many before the castle's east gate, under its
// statues, and 200 look on. Whoever falls rises on the spot, and nobody is stunned for long or runs out of mana.
// Target: 95 % of the ticks take at most 20 ms, while at least 190 of the 200 fight at every moment: they stand there
// and have been struck within 10 s.
#include "LiveServer.h"
#include "social/guild/PlayerGuild.h"
#include "world/castle/CastleController.h"

namespace {
constexpr int Fighters = 200, Onlookers = 200, Least = 190, All = Fighters + Onlookers;
constexpr Vector2 Ground{521.5f, 57};

struct Fight {
    std::atomic<int> fewest{Fighters}, falls{0};
};

// In the server's process: the siege runs, the statues are awake, and the fight never ends. So many strike one at once
// that healing him in each frame does not keep him alive.
void KeepFighting(Fight& fight) {
    auto* castle = CastleController::Instance();
    if (!castle) return;
    static int frame = 0;
    const bool look = ++frame % 10 == 0;  // at more than who fights: it would cost the server too much
    int fighting = 0;
    for (const uint32_t client : Lobby::Current().Clients()) {
        const LobbyModel* entry = Lobby::Current().Find(client);
        auto* player = entry ? dynamic_cast<Player*>(entry->Player()) : nullptr;
        if (!player) continue;
        if (player->State() == GameConstants::EntityStates::Dead) {
            player->_state = StateName{GameConstants::EntityStates::Idle};
            ++fight.falls;
        }
        if (player->HpPercent() < 0.8f) player->GetHealth()->ServerReset();
        player->Get<PlayerMana>()->ServerReset();
        if (look && player->IsStunned()) player->GetBuffs()->Debuffs.Remove(DebuffType::Dazzle);
        fighting += player->Guild().IsInGuild() && Distance(player->Position(), Ground) < 15 && !player->CanRecover();
    }
    if (fighting < fight.fewest) fight.fewest = fighting;
    if (!look || Lobby::Current().Characters() < All) return;
    if (!castle->IsStarted()) castle->StartCastleFight();
    for (const auto& [id, object] : std::unordered_map(NetworkServer::Of(World::Current()).Spawned())) {
        auto* guard = object->Get<CastleObjectEntity>();
        if (!guard || object->Owner().IsDestroyed() || guard->Part() != CastlePart::RightGate) continue;
        if (guard->Kind() == CastleObjectType::Gargoyle)
            guard->ServerDoDamage(nullptr, FloatingValueType::Normal, guard->Hp());
        else if (guard->HpPercent() < 0.5f) guard->GetHealth()->ServerReset();
    }
}
}

int main(int count, char** words) {
    const double seconds = count > 1 && std::string(words[1]) == "--full" ? 120 : 20;
    LiveServer server;
    Recruits{.count = Fighters, .level = 300, .fight = true, .skilled = true, .guild = Fighters / 2}.Enlist(
        server.database.settings);
    Recruits{.count = All, .level = 300}.Enlist(server.database.settings);
    Recruits::Move(server.database.settings, 0, Fighters, MapType::Castle, Ground, 6);
    Recruits::Move(server.database.settings, Fighters, Onlookers, MapType::Castle, Ground, 11);
    const Shared<Fight> fight;
    server.everyFrame = [&] { KeepFighting(*fight); };
    server.Start();
    server.Send({.count = Fighters, .comeInOneFrame = 3, .framesASecond = 5, .each = {.habit = &Habit::Storm}}, 2);
    server.Send(
        {
            .first = Fighters,
            .count = Onlookers,
            .comeInOneFrame = 3,
            .framesASecond = 5,
            .each = {.habit = &Habit::Stand},
        },
        1);
    if (!server.Wait(120, [&] { return server.deeds->playing >= All; })) {
        std::printf("only %d of %d players came\n", server.deeds->playing.load(), All);
        return 1;
    }
    server.Play(16);  // who comes is protected for a while

    server.measures->Clear();
    fight->fewest = Fighters;
    fight->falls = 0;
    const uint64_t casts = server.deeds->casts;
    server.Play(seconds);
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    std::printf(
        "%d in the world, %zu objects in a view, %.0f skills a second, %d falls, %lu links lost; half of the ticks "
        "took %.1f ms, 99 %% %.1f; of a core: 95 %% %.1f; %s\n",
        server.deeds->playing.load(), server.deeds->seen.load(),
        static_cast<double>(server.deeds->casts - casts) / seconds, fight->falls.load(), server.deeds->lost.load(),
        frames.Part(0.5), frames.Part(0.99), work.Part(0.95), LiveServer::Load().c_str());
    std::printf(
        "siege: 95 %% of the ticks took at most %.1f ms, target 20; %d of %d fought at every moment, target %d\n",
        frames.Part(0.95), fight->fewest.load(), Fighters, Least);
    return frames.Part(0.95) > 20 || fight->fewest < Least;
}
