// 100 besiegers and 100 defenders fight with skills that strike many before the castle's east gate, under its statues, and 200 look on.
// Nobody dies or runs out of mana. Target: 95 % of the ticks take at most 25 ms.
#include "LiveServer.h"
#include "world/castle/CastleController.h"

namespace {
constexpr int Fighters = 200, Onlookers = 200, All = Fighters + Onlookers;
constexpr Vector2 Ground{521.5f, 57};

// In the server's process: the siege runs, the statues are awake, and nothing falls.
void KeepFighting() {
    auto* castle = CastleController::Instance();
    if (!castle) return;
    for (const uint32_t client : Lobby::Current().Clients()) {
        const LobbyModel* entry = Lobby::Current().Find(client);
        auto* player = entry ? dynamic_cast<Player*>(entry->Player()) : nullptr;
        if (!player || player->IsDead()) continue;
        if (player->HpPercent() < 0.8f) player->GetHealth()->ServerReset();
        player->Get<PlayerMana>()->ServerReset();
    }
    if (Lobby::Current().Characters() < All) return;
    if (!castle->IsStarted()) castle->StartCastleFight();
    for (const auto& [id, object] : std::unordered_map(NetworkServer::Of(World::Current()).Spawned())) {
        auto* guard = object->Get<CastleObjectEntity>();
        if (!guard || object->Owner().IsDestroyed() || guard->Part() != CastlePart::RightGate) continue;
        if (guard->Kind() == CastleObjectType::Gargoyle) guard->ServerDoDamage(nullptr, FloatingValueType::Normal, guard->Hp());
        else if (guard->HpPercent() < 0.5f) guard->GetHealth()->ServerReset();
    }
}
}

int main(int count, char** words) {
    const double seconds = count > 1 && std::string(words[1]) == "--full" ? 120 : 20;
    LiveServer server;
    Recruits{.count = All, .level = 300, .fight = true, .skilled = true}.Enlist(server.database.settings);
    {
        DbConnection connection(server.database.settings);
        const BlockedCells& walls = *std::ranges::find(*Maps::Content(), MapType::Castle, &MapContent::map)->blocked;
        for (int i = 0; i < All; ++i) {
            const Vector2 place = walls.NearestFree(Ground + Random::InsideCircle() * (i < Fighters ? 6.0f : 11.0f));
            connection.Run("update characters set Map = @map, X = @x, Y = @y where Name = @name",
                           {{"map", int64_t{static_cast<int>(MapType::Castle)}}, {"x", double{place.x}}, {"y", double{place.y}}, {"name", Recruits::NameOf(i)}});
        }
    }
    server.everyFrame = KeepFighting;
    server.Start();
    server.Send({.count = Fighters, .comeInOneFrame = 3, .framesASecond = 5, .each = {.habit = &Habit::Storm}}, 2);
    server.Send({.first = Fighters, .count = Onlookers, .comeInOneFrame = 3, .framesASecond = 5, .each = {.habit = &Habit::Stand}}, 1);
    if (!server.Wait(120, [&] { return server.deeds->playing >= All; })) return std::printf("only %d of %d players came\n", server.deeds->playing.load(), All), 1;
    server.Play(16);                                    // who comes is protected for a while

    server.measures->frames.Clear(), server.measures->work.Clear();
    const uint64_t casts = server.deeds->casts;
    server.Play(seconds);
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    std::printf("%d in the world, %zu objects in a view, %.0f skills a second, %lu deaths, %lu links lost; half of the ticks took %.1f ms, 99 %% %.1f; of a core: 95 %% %.1f; %s\n",
                server.deeds->playing.load(), server.deeds->seen.load(), static_cast<double>(server.deeds->casts - casts) / seconds, server.deeds->deaths.load(),
                server.deeds->lost.load(), frames.Part(0.5), frames.Part(0.99), work.Part(0.95), LiveServer::Load().c_str());
    // Who fell has gone home, and the fight was smaller than it should be.
    std::printf("siege: 95 %% of the ticks took at most %.1f ms, target 25; %lu fell, target 0\n", frames.Part(0.95), server.deeds->deaths.load());
    return frames.Part(0.95) > 25 || server.deeds->deaths != 0;
}
