// 200 lives of a server whose characters trade, drop, store, sell and buy while it is killed at random moments. Nothing may be
// doubled, only what lay on the ground lost, nothing undone that was told to be written, and the next start ready in 3 s.
// Then the same to the whole server, in the middle of a hunt: everybody comes back as last saved, and no thing exists twice.
#include "LiveServer.h"
#include "persistence/repositories/Characters.h"
#include "support/CrashGame.h"

namespace {

constexpr int Hunters = 150, Hunts = 6;

struct Kept {
    std::map<std::string, std::array<std::string, 5>> people;           // name: level, experience, coins and all things
    int things = 0, twice = 0, grown = 0;
};

Kept Count(const DatabaseSettings& database) {
    DbConnection connection(database);
    while (Db::FromValue<int>(connection.Run("select count(*) from information_schema.processlist where db = database() and id <> connection_id()").rows[0][0]) > 0) usleep(1000);
    Kept kept;
    std::set<std::string> ids;
    for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>("order by Id"))) {
        kept.people[row.Name] = {std::to_string(row.Level), std::to_string(row.Experience), std::to_string(row.Coins), row.InventoryData.text, row.EquipmentData.text};
        kept.grown += row.Experience > 0;
        for (const auto& items : {row.Inventory(), row.Equipment()})
            for (const DbCharacterItem& item : items) ++kept.things, kept.twice += !ids.insert(item.ItemId).second;
    }
    return kept;
}

// Every other life ends as soon as all are back: then the tables must hold just what the one before has left.
int KillHunts() {
    LiveServer server;
    Recruits{.count = Hunters, .where = Recruits::Where::FirstMap}.Enlist(server.database.settings);
    server.Start();
    server.Send({.count = Hunters, .each = {.habit = &Habit::Hunt}}, 1);
    int wrong = 0;
    Kept kept, before;
    for (int life = 0; life < Hunts; ++life) {
        if (!server.Wait(60, [&] { return server.deeds->playing >= Hunters; })) return std::printf("only %d of %d came back\n", server.deeds->playing.load(), Hunters), 1;
        if (life % 2 == 0) {                            // saves never stop, so that one is always cut in the middle
            server.measures->savesInFrame = 10;
            for (int second = 0; second < (life ? 8 : 45); ++second) server.measures->saved = 0, server.Play(1);     // first they walk to their prey
        }
        server.Kill();
        server.measures->savesInFrame = 0;
        before = std::exchange(kept, Count(server.database.settings));
        wrong += kept.twice;
        if (life % 2)
            for (const auto& [name, all] : before.people) wrong += kept.people[name] != all;
        server.Wait(30, [&] { return server.deeds->playing == 0; });
        if (life + 1 < Hunts) server.Start();
    }
    fmt::print("{} hunts were cut off: {} of {} hunters had grown, {} things, {} of them twice\n", Hunts, kept.grown, Hunters, kept.things, kept.twice);
    return wrong + (kept.grown < Hunters / 5);          // or there was no hunt to cut off
}

}  // namespace

int main() {
    CrashGame game(std::random_device{}());
    int wrong = 0;
    for (int life = 0; life < 200; ++life) {
        const std::string found = game.LiveAndDie(400);
        if (!found.empty()) ++wrong, fmt::print("life {}: {}\n", life, found);
    }
    const int hunted = KillHunts();
    fmt::print("crash: {} of 200 lives and {} characters of {} hunts left something wrong, target 0; {} saves, {} items lost from the ground; slowest start {:.1f} s, target 3\n", wrong,
               hunted, Hunts, game.Saves(), game.Lost(), game.slowestStart);
    return wrong || hunted || game.slowestStart > 3;
}
