// 4,000 full characters (150 items and all worn slots each) are saved: the main loop may be held for 1 ms at a time.
// They are saved three times over, and the worst round counts.
// Then log-in look-ups a second among a million accounts; --full or not, the accounts are a million.
#include "Usage.h"
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include "support/TestDatabase.h"

namespace {
// Fills a test database with characters and saves each through the asynchronous repository, while
// the calling thread plays the main loop: it starts saves, delivers finished ones and notes the
// longest single piece of that work. Then it adds the accounts and keeps 100 look-ups open for
// five seconds. The data context must be initialized before the first save or look-up. A failed
// save, a piece over 1 ms or an account that is not found makes the exit code 1.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

std::vector<CharacterSave> Characters(DbConnection& connection, int count) {
    std::vector<GameItem> items;
    for (const ScriptableItem* each : ScriptableItem::All()) {
        GameItem& item = items.emplace_back(GameItem::CreateNew(*each, 5));
        if (!item.IsEquipmentItem()) continue;
        for (int perk = 1; perk <= 4; ++perk) {
            item.perks.push_back(static_cast<PerkType>(perk));
            item.perksValues.push_back(50);
        }
        item.gearScore = {50, 60, 70};
    }
    std::vector<CharacterSave> all(static_cast<std::size_t>(count));
    // One transaction around all the rows spares a commit for each insert.
    connection.Transaction([&] {
        for (std::size_t i = 0; i < all.size(); ++i) {
            DbCharacter& row = all[i].Row;
            row.Name = fmt::format("Bench{}", i);
            row.AccountId = static_cast<int32_t>(i + 1);
            row.Id = Db::Insert(connection, row);
            // Each character starts one item further on, so that the bags differ. With 100 kinds
            // of items, character 7 gets kind 2 in place 95, as 102 % 100 is 2.
            for (std::size_t item = 0; item < 150; ++item)
                all[i].Inventory.push_back(items[(i + item) % items.size()].GetNewCopy());
            for (std::size_t slot = 0; slot < 17; ++slot)
                all[i].Equipment.emplace_back(static_cast<EquipmentSlotType>(slot), items[(i + slot) % items.size()]);
        }
    });
    return all;
}

void MakeAccounts(DbConnection& connection, int count) {
    // The table seq_1_to_1000000 comes from MariaDB's Sequence engine and gives one row for each
    // number, so a single statement makes all accounts. Their logins are in small letters while
    // main asks for "Player" and a number, so the look-up must disregard case.
    connection.Run(
        "insert into accounts (Login, Password, Email, Salt, Banned, IsMod, DateCreate) select concat('player', seq), "
        "'hash', concat('player', seq, '@example.org'), 'salt', 0, 0, now() from seq_1_to_" +
        std::to_string(count));
}

struct Round {
    bool written = true;
    double longest = 0;  // that the main loop was held for at a time, in seconds
};

Round SaveAll(const std::vector<CharacterSave>& people) {
    Round round;
    double held = 0;
    // Each call counts as one time that the loop is held; the longest decides the result and the
    // sum is only printed.
    const auto timed = [&](auto&& work) {
        const double start = WorkedSeconds();
        work();
        const double took = WorkedSeconds() - start;
        round.longest = std::max(round.longest, took);
        held += took;
    };
    std::deque<Later<bool>> open;
    const double start = Now();
    const auto waitFor = [&](std::size_t most) {  // until no more than so many are still open
        // Results are taken in the order of the saves: one that is ready waits behind an
        // unfinished one. The sleep is not timed, as it is not work of the loop. With 100 allowed,
        // the 101st open save is the first to get in here.
        while (open.size() > most) {
            timed([&] { MySqlDataContext::Instance().Deliver(); });
            for (; !open.empty() && open.front().Ready(); open.pop_front()) round.written &= open.front().Take();
            usleep(100);
        }
    };
    for (const CharacterSave& each : people) {
        timed([&] { open.push_back(DbCharacterRepository::Save(each)); });
        waitFor(100);  // the server saves one in each frame, and few are open at a time
    }
    // Waits for the last saves too, so that the rate and the written flag cover everybody.
    waitFor(0);
    fmt::print("{} characters saved, {:.0f} a second; the main loop held for {:.0f} ms in all, {:.2f} at a time\n",
        people.size(), static_cast<double>(people.size()) / (Now() - start), held * 1000, round.longest * 1000);
    return round;
}
}

int main() {
    TestDatabase database;
    World world(World::Role::Server, 1);
    const World::Use use(world);
    MySqlDataContext::Initialize(database.settings);
    MySqlDataContext& context = MySqlDataContext::Instance();
    DbConnection connection(database.settings);

    const std::vector<CharacterSave> people = Characters(connection, 4000);
    double longest = 0;
    bool written = true;
    for (int round = 0; round < 3; ++round) {
        const Round saved = SaveAll(people);
        longest = std::max(longest, saved.longest);
        written &= saved.written;
    }

    constexpr int Accounts = 1000000;
    MakeAccounts(connection, Accounts);
    int found = 0, asked = 0;
    const double begin = Now();
    std::deque<Later<std::optional<DbAccount>>> open;
    while (Now() - begin < 5) {
        while (open.size() < 100)
            open.push_back(
                DbAccountRepository::GetAccountByLoginAsync(fmt::format("Player{}", Random::Range(1, Accounts + 1))));
        // Waits for the oldest look-up only, while 99 others are under way. A look-up counts as
        // asked when its answer is here, so those still open at the end are in neither number.
        found += context.Wait(open.front()).has_value();
        ++asked;
        open.pop_front();
    }
    const double lookUps = asked / (Now() - begin);
    while (!open.empty()) {
        context.Wait(open.front());
        open.pop_front();
    }
    fmt::print(
        "saves: the main loop was held for {:.2f} ms at a time in the worst of three rounds, target 1; {:.0f} log-in "
        "look-ups a second among a "
        "million accounts\n",
        longest * 1000, lookUps);
    return !written || longest > 0.001 || found != asked;
}
