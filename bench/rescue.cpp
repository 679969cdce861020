// Parties are in dark dimensions and caves when their links are cut, when the server is stopped, and when it is
// killed. Whoever was cut off or lived through a stop has everything that it had earned; everybody stands in the open
// world when it comes back.
#include "LiveServer.h"
#include "engine/space/Space.h"
#include "growth/PlayerExperience.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "world/instances/CaveInstance.h"
#include "world/instances/Portals.h"
#include <set>

namespace {
// Takes forty characters, in parties of four, through six rounds: they come, go into dimensions
// and caves, and are cut off in one of three ways. Look runs in the server's frames and writes
// into a shared Watch what each character has; main waits on its counts, and Lost compares its
// last values with the database once the characters have left. Look also judges where people stand
// when they appear, so a round shows where the cut before it has put them.
constexpr int People = 40, Party = 4;
constexpr Vector2 Meadows[]{{60, 130}, {90, 60}, {200, 60}, {200, 130}, {60, 190}};

struct Watch {  // what the server's world showed last
    struct One {
        std::atomic<int64_t> coins, experience, things;
    } each[People];
    std::atomic<int> entrances{0}, online{0}, inDimensions{0}, inCaves{0}, cameBack{0}, buried{0}, nowhere{0};
};

const MapContent* MapOf(Vector2 place) { return World::Current().Of<Maps>().At(place); }
// A stack counts by its amount and anything else as one, whatever its durability: a stack of 20
// and a sword with durability 80 make 21. Splitting or merging stacks leaves the sum as it was.
int64_t Things(const std::vector<GameItem>& items) {
    int64_t all = 0;
    for (const GameItem& each : items) all += each.IsStackable() ? each.amountOrDurability : 1;
    return all;
}

// In the server's process, after each frame.
void Look(Watch& watch, std::set<std::string>& known, int frame) {
    int online = 0, dimensions = 0, caves = 0;
    std::set<std::string> here;
    for (const auto& [name, player] : World::Current().Of<ServerOnlinePlayers>()) {
        if (!player) continue;
        const MapContent* map = MapOf(player->Position());
        const bool inDimension = map && !map->dimensions.empty(), inCave = map && !map->caves.empty();
        // Whoever was not there in the frame before has just come in. Only this first frame judges
        // the place, since later a player may go below by itself.
        if (!known.contains(name)) {
            ++watch.cameBack;
            watch.buried += inDimension || inCave || player->InstanceDungeonId();
            watch.nowhere += !map || map->blocked->Blocked(player->Position());
        }
        here.insert(name);
        // The first four characters of the name are skipped and the rest is the index, so that
        // number must stay below People. The entry of somebody who has left keeps its last values,
        // which Lost needs.
        auto& one = watch.each[std::stoi(name.substr(4))];
        one.coins = player->Coins();
        one.experience = player->Experience().Experience();
        one.things = Things({player->InventoryItems().begin(), player->InventoryItems().end()});
        ++online;
        dimensions += inDimension;
        caves += inCave;
    }
    known = std::move(here);
    // Stored once from finished local counts, so that main does not wait on a half-counted frame.
    watch.online = online;
    watch.inDimensions = dimensions;
    watch.inCaves = caves;
    // Caves open at once, with an entrance where some of the parties are.
    if (auto* controller = frame % 100 ? nullptr : CavesController::Instance())
        for (const auto& cave : controller->Caves())
            if (cave && cave->Tier() == TierType::I && !cave->IsOpen()) {
                cave->NextSpawnTime = 0;
                for (const Vector2 field : {Meadows[0], Meadows[1]}) {
                    CaveEntrance::Spawn(*cave, World::Current().Of<Space>().NearestFree(field));
                    ++watch.entrances;
                }
            }
}

// Of so many characters the database has something else than the world showed last.
int Lost(const DatabaseSettings& database, const Watch& watch) {
    DbConnection connection(database);
    int lost = 0;
    for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>())) {
        const std::vector<GameItem> bag = GameItems(row.Inventory());
        const auto& one = watch.each[std::stoi(row.Name.substr(4))];
        // The values must be equal: a character with more than the world showed counts as well.
        const bool same = row.Coins == one.coins && row.Experience == one.experience && Things(bag) == one.things;
        if (!same)
            fmt::print("{}: {} coins of {}, {} experience of {}, {} things of {}\n", row.Name, row.Coins,
                one.coins.load(), row.Experience, one.experience.load(), Things(bag), one.things.load());
        lost += !same;
    }
    return lost;
}
}

int main() {
    LiveServer server;
    const Shared<Watch> watch;
    Recruits{.count = People, .level = 30, .delves = true}.Enlist(server.database.settings);
    // Ten parties share five meadows: characters 0 to 3 and 20 to 23 both get the first, as 20 / 4
    // % 5 is 0.
    for (int i = 0; i < People; i += Party)
        Recruits::Move(server.database.settings, i, Party, MapType::Loren,
            Meadows[static_cast<std::size_t>(i / Party) % std::size(Meadows)], 3);
    server.everyFrame = [&, known = std::set<std::string>(), frame = 0]() mutable { Look(*watch, known, ++frame); };

    int lost = 0, cut = 0;
    server.Start();
    for (int round = 0; round < 6; ++round) {
        server.Wait(20, [&] { return watch->entrances > 0; });
        server.Send({.count = People, .each = {.habit = &Habit::Delve}}, 1);
        if (!server.Wait(60, [&] { return server.deeds->playing >= People; })) {
            std::printf("only %d came back\n", server.deeds->playing.load());
            return 1;
        }
        if (!server.Wait(60, [&] { return watch->inDimensions >= People / 3 && watch->inCaves >= 2; }))
            std::printf(
                "only %d are in dimensions and %d in caves\n", watch->inDimensions.load(), watch->inCaves.load());
        server.Play(Random::Range(5.0f, 10.0f));
        // The sum over all six rounds must reach People or the run fails, which takes about seven
        // people below in a round.
        cut += watch->inDimensions + watch->inCaves;
        const char* what[]{"their links are cut", "the server is stopped", "the server is killed"};
        std::printf("%d in dimensions and %d in caves, and %s\n", watch->inDimensions.load(), watch->inCaves.load(),
            what[round % 3]);
        std::fflush(stdout);
        // Rounds 0 and 3. The server runs on, so this branch skips the start at the end of the
        // loop. Only when the world is empty do the values in Watch stand still for Lost.
        if (round % 3 == 0) {
            server.Dismiss();
            if (!server.Wait(60, [&] { return watch->online == 0; })) {
                std::printf("%d never left\n", watch->online.load());
                return 1;
            }
            server.Play(1);
            lost += Lost(server.database.settings, *watch);
            continue;
        }
        if (round % 3 == 1) {
            server.Stop();
            lost += Lost(server.database.settings, *watch);
        } else {
            // Nothing is compared after a kill, because what was earned since the last save may be
            // gone.
            server.Kill();
        }
        server.Dismiss();
        // Otherwise the next round's wait would pass at once on the entrances of the server that
        // is gone.
        watch->entrances = 0;
        server.Start();
    }
    std::printf(
        "rescue: of %d who were cut off below %d lost something, %d came back below and %d into a wall, target 0\n",
        cut, lost, watch->buried.load(), watch->nowhere.load());
    return lost || watch->buried || watch->nowhere || cut < People;
}
