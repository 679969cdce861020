// 200 lives of a server whose characters trade, drop, store, sell and buy while it is killed at random moments. Nothing may be
// doubled, only what lay on the ground lost, nothing undone that was told to be written, and the next start ready in 3 s.
// Then the same to the whole server, in the middle of a hunt, while others have their things mended, bettered, broken up, bought and
// stored in town: everybody comes back as last saved, and no thing exists twice.
// While people trade on the market, where every coin and every thing must be somewhere once, also what those are owed who are away.
// While a castle changes hands: what was built, stored and paid stays.
// And while people found guilds, join them and pay into them: no coin is lost, and each guild has one Master.
#include "LiveServer.h"
#include "foundation/StableHash.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Guilds.h"
#include "persistence/repositories/Market.h"
#include "social/guild/GuildSystem.h"
#include "support/CrashGame.h"
#include "world/castle/CastleObjectEntityProvider.h"

namespace {

constexpr int Tinkers = 50, Hunters = 150, Everybody = Tinkers + Hunters, Hunts = 6;

struct Kept {
    std::map<std::string, std::array<std::string, 6>> people;           // name: level, experience, coins and all things
    int things = 0, twice = 0, grown = 0;
    int64_t jewels = 0;                                 // of those that nobody finds on a hunt: they are only used up
};

Kept Count(const DatabaseSettings& database) {
    DbConnection connection(database);
    while (Db::FromValue<int>(connection.Run("select count(*) from information_schema.processlist where db = database() and id <> connection_id()").rows[0][0]) > 0) usleep(1000);
    Kept kept;
    std::set<std::string> ids;
    std::map<int32_t, std::string> storages;            // by account
    const auto count = [&](const std::vector<DbCharacterItem>& items, bool stored) {
        for (const DbCharacterItem& item : items) {
            const bool jewel = item.ItemHash == ScriptableItem::QualityJewel().Hash();
            if (jewel) kept.jewels += item.Durability;
            // Parts of one stack share its id.
            ++kept.things, kept.twice += !ids.insert(item.ItemId + (stored && GameItem::CreateNew(item).IsStackable() ? " stored" : "")).second;
        }
    };
    for (const auto& row : Db::Select<DbAccountStorage>(connection, Db::From<DbAccountStorage>())) storages[row.AccountId] = row.ItemsData.text, count(row.Items(), true);
    for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>("order by Id"))) {
        kept.people[row.Name] = {std::to_string(row.Level), std::to_string(row.Experience), std::to_string(row.Coins), row.InventoryData.text, row.EquipmentData.text, storages[row.AccountId]};
        kept.grown += row.Experience > 0;
        count(row.Inventory(), false), count(row.Equipment(), false);
    }
    return kept;
}

// Every other life ends as soon as all are back: then the tables must hold just what the one before has left.
int KillHunts() {
    LiveServer server;
    Recruits{.count = Tinkers, .rich = true}.Enlist(server.database.settings);
    Recruits{.count = Everybody, .where = Recruits::Where::FirstMap}.Enlist(server.database.settings);
    Kept kept = Count(server.database.settings), before;
    const int64_t jewels = kept.jewels;
    server.Start();
    server.Send({.count = Tinkers, .each = {.habit = &Habit::Tinker}}, 1);
    server.Send({.first = Tinkers, .count = Hunters, .each = {.habit = &Habit::Hunt}}, 1);
    int wrong = 0;
    for (int life = 0; life < Hunts; ++life) {
        if (!server.Wait(60, [&] { return server.deeds->playing >= Everybody; })) return std::printf("only %d of %d came back\n", server.deeds->playing.load(), Everybody), 1;
        if (life % 2 == 0) {                            // saves never stop, so that one is always cut in the middle
            server.measures->savesInFrame = 10;
            for (int second = 0; second < (life ? 8 : 45); ++second) server.measures->saved = 0, server.Play(1);     // first they walk to their prey
        }
        server.Kill();
        server.measures->savesInFrame = 0;
        before = std::exchange(kept, Count(server.database.settings));
        wrong += kept.twice + (kept.jewels > before.jewels);
        if (life % 2)
            for (const auto& [name, all] : before.people) wrong += kept.people[name] != all;
        server.Wait(30, [&] { return server.deeds->playing == 0; });
        if (life + 1 < Hunts) server.Start();
    }
    fmt::print("{} hunts were cut off: {} of {} hunters had grown, {} things, {} of them twice; the smith has used up {} of {} jewels\n", Hunts, kept.grown, Hunters, kept.things,
               kept.twice, jewels - kept.jewels, jewels);
    return wrong + (kept.grown < Hunters / 5) + (kept.jewels == jewels);        // or there was nothing to cut off
}

int KillGuilds() {
    constexpr int Members = 150, Lives = 6;
    constexpr int64_t Coins = 20000;
    LiveServer server;
    Recruits{.count = Members, .level = 30, .coins = Coins}.Enlist(server.database.settings);
    server.Start();
    server.Send({.count = Members, .each = {.habit = &Habit::Guild}}, 1);
    int wrong = 0;
    int64_t guilds = 0, members = 0, treasury = 0;
    for (int life = 0; life < Lives; ++life) {
        if (!server.Wait(60, [&] { return server.deeds->playing >= Members; })) return std::printf("not all came back\n"), 1;
        server.Play(5 + life);
        server.Kill();
        Count(server.database.settings);                // waits until what it had sent is carried out
        DbConnection connection(server.database.settings);
        const auto number = [&](const char* sql) { return Db::FromValue<int64_t>(connection.Run(sql).rows[0][0]); };
        guilds = number("select count(*) from guilds"), members = number("select count(*) from guild_members");
        treasury = number("select cast(coalesce(sum(Coins), 0) as signed) from guilds");
        wrong += number("select cast(sum(Coins) as signed) from characters") + treasury + 10000 * guilds != Members * Coins;
        wrong += number("select count(*) from guild_members where GuildRank = 4") != guilds;
        server.Wait(30, [&] { return server.deeds->playing == 0; });
        if (life + 1 < Lives) server.Start();
    }
    fmt::print("{} lives of guilds were cut off: {} guilds with {} members and {} coins, {} sums wrong\n", Lives, guilds, members, treasury, wrong);
    return wrong + (members <= guilds || treasury == 0);        // or nothing has happened
}

// All coins and things, wherever they are: pieces of a stack count one by one. What a guild has built into the castle counts as its coins.
struct Wealth {
    int64_t coins = 0, things = 0, offers = 0, owed = 0, twice = 0;
    int64_t built = 0, inCastle = 0, owners = 0;        // coins, things; how often the castle has changed hands
};
int64_t PriceOf(const DbCastleStatus& castle) {
    int64_t price = 0;
    for (const auto& [part, objects] : castle.Stages())
        for (const auto& [kind, stages] : objects)
            for (const int stage : {stages.Hp, stages.Defense, stages.Recovery})
                for (int i = 0; i < stage; ++i) price += CastleObjectEntityProvider::UpgradeCost(i);
    for (int i = 1; i <= castle.UnlockedDimensionPortals; ++i) price += int64_t{i} * i * GameConstants::UnlockCastleDimensionMapCost;
    return price;
}
Wealth CountWealth(const DatabaseSettings& database) {
    Count(database);                                    // waits until what the server had sent is carried out
    DbConnection connection(database);
    Wealth all;
    std::set<std::string> ids;
    const auto count = [&](const GameItem& item, int amount, const std::string& id) {
        all.things += item.IsStackable() ? amount : 1;
        all.twice += !item.IsStackable() && !ids.insert(id).second;         // parts of one stack share its id
    };
    for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>())) {
        all.coins += row.Coins;
        for (const auto& items : {row.Inventory(), row.Equipment()})
            for (const DbCharacterItem& each : items) count(GameItem::CreateNew(each), each.Durability, each.ItemId);
    }
    for (const auto& row : Db::Select<DbAccountCastleStorage>(connection, Db::From<DbAccountCastleStorage>()))
        for (const DbCharacterItem& each : row.Items()) ++all.inCastle, count(GameItem::CreateNew(each), each.Durability, each.ItemId);
    for (const DbGuild& row : Db::Select<DbGuild>(connection, Db::From<DbGuild>())) all.coins += row.Coins;
    const auto castle = Db::Select<DbCastleStatus>(connection, Db::From<DbCastleStatus>("order by DateCreate, Id"));
    all.owners = static_cast<int64_t>(castle.size()), all.built = castle.empty() ? 0 : PriceOf(castle.back()), all.coins += all.built;
    for (const DbMarketItem& row : Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>())) ++all.offers, count(row.Item(), row.Amount, row.ItemId);
    for (const DbMarketSellCoin& row : Db::Select<DbMarketSellCoin>(connection, Db::From<DbMarketSellCoin>())) ++all.owed, all.coins += row.Amount;
    return all;
}

int KillMarkets() {
    constexpr int Traders = 100, Away = 20, Lives = 8;
    LiveServer server;
    Recruits{.count = Traders + Away, .rich = true}.Enlist(server.database.settings);
    {
        DbConnection connection(server.database.settings);
        connection.Transaction([&] {
            for (int i = 0; i < 100 * Away; ++i)
                Db::Insert(connection, DbMarketItem::CreateNew(GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.ShortSword"))), {0, Recruits::NameOf(Traders + i % Away), 1, 1}));
        });
    }
    const Wealth first = CountWealth(server.database.settings);
    Wealth now;
    int64_t wrong = 0, mostOwed = 0;
    server.Start();
    server.Send({.count = Traders, .each = {.habit = &Habit::Barter}}, 1);
    for (int life = 0; life <= Lives; ++life) {
        const bool last = life == Lives;                // those who were away come for their coins
        if (last) server.Send({.first = Traders, .count = Away, .each = {.habit = &Habit::Stand}}, 1);
        if (!server.Wait(60, [&] { return server.deeds->playing >= Traders + (last ? Away : 0); })) return std::printf("not all came back\n"), 1;
        server.Play(last ? 6 : Random::Range(3.0f, 6.0f));
        server.Kill();
        now = CountWealth(server.database.settings);
        mostOwed = std::max(mostOwed, now.owed);
        const bool isWrong = now.coins != first.coins || now.things != first.things || now.twice;
        if (isWrong) fmt::print("market, life {}: {} coins of {}, {} things of {}, {} twice\n", life, now.coins, first.coins, now.things, first.things, now.twice);
        wrong += isWrong;
        server.Wait(30, [&] { return server.deeds->playing == 0; });
        if (!last) server.Start();
    }
    fmt::print("{} lives of a market were cut off: {} coins, {} things and {} offers, {} sums wrong; up to {} sales were owed to who was away, {} at the end\n", Lives + 1, now.coins, now.things,
               now.offers, wrong, mostOwed, now.owed);
    return static_cast<int>(wrong) + (mostOwed == 0 || now.owed > mostOwed / 2);
}

// The castle changes hands all the time, while its owners and their guests store things in its court, pay, build and open portals.
int KillCastles() {
    constexpr int People = 60, InGuild = 20, Lives = 8, Portal = 1000;
    LiveServer server;
    Recruits{.count = People, .rich = true, .guild = InGuild}.Enlist(server.database.settings);
    const auto& castle = *std::ranges::find(*Maps::Content(), MapType::Castle, &MapContent::map);
    Recruits::Move(server.database.settings, 0, People, MapType::Castle, castle.castles.front().throneRoomSpawn, 3);
    server.everyFrame = [frame = 0]() mutable {
        auto* guilds = GuildSystem::Instance();
        GameGuild* next = guilds && ++frame % 20 == 0 ? guilds->GuildOf(Recruits::NameOf(InGuild * Random::Range(0, People / InGuild))) : nullptr;
        if (next && guilds->CastleOwnerId != next->id) guilds->SetCastleOwner(*next);
    };
    const Wealth first = CountWealth(server.database.settings);
    Wealth now = first;
    int wrong = 0;
    server.Start();
    server.Send({.count = People, .each = {.habit = &Habit::Reign}}, 1);
    for (int life = 0; life < Lives; ++life) {
        if (!server.Wait(60, [&] { return server.deeds->playing >= People; })) return std::printf("not all came back\n"), 1;
        server.Play(Random::Range(5.0f, 8.0f));
        server.Kill();
        const Wealth before = std::exchange(now, CountWealth(server.database.settings));
        // Whoever opens a portal pays for it, and it goes with the server.
        const bool isWrong = now.coins > before.coins || (before.coins - now.coins) % Portal || now.built < before.built || now.things != first.things || now.twice;
        if (isWrong) fmt::print("castle, life {}: {} coins after {}, {} built after {}, {} things of {}, {} twice\n", life, now.coins, before.coins, now.built, before.built, now.things, first.things, now.twice);
        wrong += isWrong;
        server.Wait(30, [&] { return server.deeds->playing == 0; });
        if (life + 1 < Lives) server.Start();
    }
    fmt::print("{} lives of a castle were cut off: {} owners have built for {} coins, {} things lie in its storage, {} coins went into portals; {} sums wrong\n", Lives, now.owners, now.built,
               now.inCastle, first.coins - now.coins, wrong);
    return wrong + (now.owners < Lives || !now.built || !now.inCastle || now.coins == first.coins);      // or nothing has happened
}

}  // namespace

int main(int count, char** words) {
    const std::string part = count > 1 ? words[1] : "";             // alone
    if (part == "--market") return KillMarkets();
    if (part == "--castle") return KillCastles();
    CrashGame game(std::random_device{}());
    int wrong = 0;
    for (int life = 0; life < 200; ++life) {
        const std::string found = game.LiveAndDie(400);
        if (!found.empty()) ++wrong, fmt::print("life {}: {}\n", life, found);
    }
    const int hunted = KillHunts(), guilds = KillGuilds(), markets = KillMarkets(), castles = KillCastles();
    fmt::print("crash: {} of 200 lives and {} characters of {} hunts left something wrong, target 0; {} saves, {} items lost from the ground; slowest start {:.1f} s, target 3\n", wrong,
               hunted, Hunts, game.Saves(), game.Lost(), game.slowestStart);
    return wrong || hunted || guilds || markets || castles || game.slowestStart > 3;
}
