// A live server on which 200 people play is killed again and again, at random moments. In one town nothing comes into
// being or vanishes: people trade on the market, give each other things, found guilds and pay into them, and own, build
// and fill the castle by turns, buy pets for gems, leave while the database still works for them, and delete
// characters. There every coin and every thing must be somewhere once, but what lay on the ground, every gem must have
// bought something, and a deleted character must leave nothing behind. In the other one they hunt, gather, craft,
// better, mend, break up, sell and store: no thing exists twice, and everybody comes back as last saved. Before, 200
// lives of a small game: nothing may be undone that was told to be written. The next start is always ready in 3 s.
#include "LiveServer.h"
#include "foundation/StableHash.h"
#include "items/drops/Loot.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Guilds.h"
#include "persistence/repositories/Market.h"
#include "social/guild/GuildHelper.h"
#include "social/guild/GuildSystem.h"
#include "support/CrashGame.h"
#include "world/castle/CastleObjectEntityProvider.h"
#include "world/gathering/ResourceSpot.h"

namespace {
constexpr uint64_t Enough = 100;  // of each deed, or too little was cut off in the middle

// A server and who plays on it.
class Town {
public:
    void Send(int first, int count, const Habit& habit) {
        _crowds.push_back({.first = first, .count = count, .each = {.habit = &habit}});
        _people += count;
    }
    // These come and go all the time, so nobody waits for them.
    void SendHurried(int first, int count, bool startsAnew) {
        _crowds.push_back({.first = first, .count = count, .each = {.habit = &Habit::Hurry, .startsAnew = startsAnew}});
    }
    // Everybody comes in, plays for so long, and the server is killed.
    void LiveAndDie(float seconds) {
        slowestStart = std::max(slowestStart, server.Start());
        for (const CrowdPlan& each : _crowds) server.Send(each, 1);
        if (!server.Wait(60, [&] { return server.deeds->playing >= _people; }))
            throw std::runtime_error(fmt::format("only {} of {} came back", server.deeds->playing.load(), _people));
        // Saves never stop, so that one is always cut in the middle.
        server.measures->savesInFrame = seconds > 0 ? 10 : 0;
        for (; seconds > 0; --seconds) {
            server.measures->saved = 0;
            server.Play(std::min(seconds, 1.0f));
        }
        server.Kill();
        server.measures->savesInFrame = 0;
        server.Dismiss();
        // What it had sent is still carried out.
        DbConnection connection(server.database.settings);
        while (Db::FromValue<int>(connection
                                      .Run("select count(*) from information_schema.processlist where db = database() "
                                           "and id <> connection_id()")
                                      .rows[0][0]) > 0) {
            usleep(1000);
        }
    }

    LiveServer server;
    double slowestStart = 0;

private:
    std::vector<CrowdPlan> _crowds;
    int _people = 0;
};

struct Kept {
    std::map<std::string, std::array<std::string, 6>> people;  // name: level, experience, coins and all things
    int things = 0, twice = 0, grown = 0;
    int64_t jewels = 0;  // of those that nobody finds on a hunt: they are only used up
};

Kept Count(const DatabaseSettings& database) {
    DbConnection connection(database);
    Kept kept;
    std::set<std::string> ids;
    std::map<int32_t, std::string> storages;  // by account
    const auto count = [&](const std::vector<DbCharacterItem>& items, bool stored) {
        for (const DbCharacterItem& item : items) {
            const bool jewel = item.ItemHash == ScriptableItem::QualityJewel().Hash();
            if (jewel) kept.jewels += item.Durability;
            // Parts of one stack share its id.
            ++kept.things;
            kept.twice +=
                !ids.insert(item.ItemId + (stored && GameItem::CreateNew(item).IsStackable() ? " stored" : "")).second;
        }
    };
    for (const auto& row : Db::Select<DbAccountStorage>(connection, Db::From<DbAccountStorage>())) {
        storages[row.AccountId] = row.ItemsData.text;
        count(row.Items(), true);
    }
    for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>("order by Id"))) {
        kept.people[row.Name] = {std::to_string(row.Level), std::to_string(row.Experience), std::to_string(row.Coins),
            row.InventoryData.text, row.EquipmentData.text, storages[row.AccountId]};
        kept.grown += row.Experience > 0;
        count(row.Inventory(), false);
        count(row.Equipment(), false);
    }
    return kept;
}

// Nature takes half a minute to bring forth the first ore: in these short lives it lies there from the
// start, around the smelter.
void PlantOre(World& world) {
    const MapContent& town = *std::ranges::find(*Maps::Content(), MapType::Loren, &MapContent::map);
    const Vector2 smelter =
        std::ranges::find(town.characters, ProfessionType::Smelting, &NeutralNpcPlacement::professionType)->centre;
    for (int i = 0; i < 40; ++i)
        ResourceSpot::Spawn(world, *ResourceSpotKind::Find("OreI"), std::string(NameOf(town.map)),
            town.blocked->NearestFree(smelter + Random::InsideCircle() * 5));
}

// Every other life ends as soon as all are back: then the tables must hold just what the one before has left.
int KillHunters(int lives, double& slowestStart) {
    constexpr int Tinkers = 50, Crafters = 40, Gatherers = 30, Hunters = 80;
    Town town;
    const DatabaseSettings& database = town.server.database.settings;
    Recruits{.count = Tinkers + Crafters, .rich = true}.Enlist(database);
    Recruits{.count = Tinkers + Crafters + Gatherers, .tools = true}.Enlist(database);
    Recruits{.count = Tinkers + Crafters + Gatherers + Hunters, .where = Recruits::Where::FirstMap}.Enlist(database);
    Recruits::MoveTo("Weaponsmithing", database, 0, Tinkers * 2 / 3);
    Recruits::MoveTo("StorageNpc", database, Tinkers * 2 / 3, Tinkers / 3);
    Recruits::MoveTo("Weaponsmithing", database, Tinkers, Crafters / 2);
    Recruits::MoveTo("Smelting", database, Tinkers + Crafters / 2, Crafters / 2 + Gatherers, 4);
    town.Send(0, Tinkers, Habit::Tinker);
    town.Send(Tinkers, Crafters + Gatherers, Habit::Craft);
    town.Send(Tinkers + Crafters + Gatherers, Hunters, Habit::Hunt);
    town.server.everyFrame = [planted = false]() mutable {
        if (!std::exchange(planted, true)) PlantOre(World::Current());
    };
    Kept kept = Count(database), before;
    const int64_t jewels = kept.jewels;
    int wrong = 0;
    for (int life = 0; life < lives; ++life) {
        const bool plays = life % 2 == 0;
        town.LiveAndDie(life == 0 ? 30
                        : plays   ? Random::Range(1.0f, 5.0f)
                                  : 0);  // first the hunters walk to their prey
        before = std::exchange(kept, Count(database));
        int changed = 0;
        if (!plays)
            for (const auto& [name, all] : before.people) changed += kept.people[name] != all;
        const bool isWrong = kept.twice || kept.jewels > before.jewels || changed;
        if (isWrong)
            fmt::print("hunters, life {}: {} things twice, {} jewels after {}, {} not as they were saved\n", life,
                kept.twice, kept.jewels, before.jewels, changed);
        wrong += isWrong;
    }
    const Deeds& did = *town.server.deeds;
    fmt::print(
        "{} lives of hunters and smiths were cut off: {} of {} have grown, {} things; {} gathered, {} refined, {} "
        "crafted, {} bettered, {} sold or broken up, {} stored or taken out; {} of {} jewels used up; {} lives wrong\n",
        lives, kept.grown, Hunters, kept.things, did.gathered.load(), did.refined.load(), did.crafted.load(),
        did.bettered.load(), did.sold.load(), did.stored.load(), jewels - kept.jewels, jewels, wrong);
    slowestStart = std::max(slowestStart, town.slowestStart);
    const auto least = std::min({did.gathered.load(), did.refined.load(), did.crafted.load(), did.bettered.load(),
        did.sold.load(), did.stored.load()});
    return wrong + (!kept.grown || least < Enough || kept.jewels == jewels);  // or there was nothing to cut off
}

// All coins and things, wherever they are: pieces of a stack count one by one. What a guild has built into the
// castle counts as its coins.
struct Wealth {
    int64_t coins = 0, things = 0, potions = 0;  // what is given away are potions
    int64_t offers = 0, owed = 0, twice = 0, guilds = 0;
    int64_t built = 0, inCastle = 0, owners = 0;  // coins, things; how often the castle has changed hands
    int64_t gems = 0, pets = 0;                   // spent, and bought for them
    int64_t orphans = 0;                          // rows that belong to a deleted character
};
constexpr int PriceOfPet = 3;  // in gems
// Second characters are made and deleted again, with the few things that they begin with: these do not count.
bool IsSecond(const std::string& name) { return name.ends_with('b'); }
int64_t PriceOf(const DbCastleStatus& castle) {
    int64_t price = 0;
    for (const auto& [part, objects] : castle.Stages())
        for (const auto& [kind, stages] : objects)
            for (const int stage : {stages.Hp, stages.Defense, stages.Recovery})
                for (int i = 0; i < stage; ++i) price += CastleObjectEntityProvider::UpgradeCost(i);
    for (int i = 1; i <= castle.UnlockedDimensionPortals; ++i)
        price += int64_t{i} * i * GameConstants::UnlockCastleDimensionMapCost;
    return price;
}
Wealth CountWealth(const DatabaseSettings& database) {
    DbConnection connection(database);
    Wealth all;
    std::set<std::string> ids;
    const auto count = [&](const GameItem& item, int amount, const std::string& id) {
        if (item.premiumDuration) {
            ++all.pets;
            return;
        }
        (item.Data()->Is<PotionItem>() ? all.potions : all.things) += item.IsStackable() ? amount : 1;
        all.twice += !item.IsStackable() && !ids.insert(id).second;  // parts of one stack share its id
    };
    for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>())) {
        all.coins += row.Coins;
        for (const auto& items : {row.Inventory(), row.Equipment()})
            for (const DbCharacterItem& each : items)
                if (!IsSecond(row.Name) || each.PremiumDuration)
                    count(GameItem::CreateNew(each), each.Durability, each.ItemId);
    }
    for (const auto& row : Db::Select<DbAccountCastleStorage>(connection, Db::From<DbAccountCastleStorage>()))
        for (const DbCharacterItem& each : row.Items()) {
            ++all.inCastle;
            count(GameItem::CreateNew(each), each.Durability, each.ItemId);
        }
    for (const DbGuild& row : Db::Select<DbGuild>(connection, Db::From<DbGuild>())) {
        ++all.guilds;
        all.coins += row.Coins + GuildHelper::CoinsToCreate;
    }
    const auto castle = Db::Select<DbCastleStatus>(connection, Db::From<DbCastleStatus>("order by DateCreate, Id"));
    all.owners = static_cast<int64_t>(castle.size());
    all.built = castle.empty() ? 0 : PriceOf(castle.back());
    all.coins += all.built;
    for (const DbMarketItem& row : Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>())) {
        ++all.offers;
        if (!IsSecond(row.Owner)) count(row.Item(), row.Amount, row.ItemId);
    }
    for (const DbMarketSellCoin& row : Db::Select<DbMarketSellCoin>(connection, Db::From<DbMarketSellCoin>())) {
        ++all.owed;
        all.coins += row.Amount;
    }
    const auto number = [&](const char* sql) { return Db::FromValue<int64_t>(connection.Run(sql).rows.at(0)[0]); };
    all.gems = number("select cast(coalesce(sum(UsedPremiumGems), 0) as signed) from accounts");
    for (const char* owned :
        {"market_items where Owner", "market_sell_coins where Owner", "guild_members where CharacterName"})
        all.orphans +=
            number(fmt::format("select count(*) from {} not in (select Name from characters)", owned).c_str());
    return all;
}

// How many rows a table has ever been given.
int64_t RowsEver(const DatabaseSettings& database, std::string_view table) {
    DbConnection connection(database);
    return Db::FromValue<int64_t>(
               connection
                   .Run("select auto_increment from information_schema.tables where table_schema = "
                        "database() and table_name = @table",
                       {{"table", std::string(table)}})
                   .rows.at(0)[0]) -
           1;
}

int KillTraders(int lives, double& slowestStart) {
    constexpr int InGuild = 16, Lords = 3 * InGuild, Members = 50, Traders = 60, Givers = 42,
                  Everybody = Lords + Members + Traders + Givers, Away = 20, Hurried = 20, Portal = 1000;
    Town town;
    const DatabaseSettings& database = town.server.database.settings;
    Recruits{.count = Lords, .level = 30, .guild = InGuild, .rich = true}.Enlist(database);
    Recruits{.count = Everybody + Away + 2 * Hurried, .level = 30, .rich = true}.Enlist(database);
    const auto& castle = *std::ranges::find(*Maps::Content(), MapType::Castle, &MapContent::map);
    Recruits::Move(database, 0, Lords, MapType::Castle, castle.castles.front().throneRoomSpawn, 3);
    {
        DbConnection connection(database);
        // Not to those who delete their characters, and the pets with them.
        connection.Run("update accounts set PremiumGems = 1000000 where Id <= @last",
            {{"last", int64_t{Everybody + Away + Hurried}}});
        connection.Transaction([&] {
            for (int i = 0; i < 100 * Away; ++i)
                Db::Insert(connection,
                    DbMarketItem::CreateNew(
                        GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.ShortSword"))),
                        {0, Recruits::NameOf(Everybody + i % Away), 1, 1}));
        });
    }
    town.Send(0, Lords, Habit::Reign);
    town.Send(Lords, Members, Habit::Guild);
    town.Send(Lords + Members, Traders, Habit::Barter);
    town.Send(Lords + Members + Traders, Givers, Habit::Give);
    town.SendHurried(Everybody + Away, Hurried, false);
    town.SendHurried(Everybody + Away + Hurried, Hurried, true);
    town.server.everyFrame = [frame = 0]() mutable {
        auto* guilds = GuildSystem::Instance();
        if (!guilds || ++frame % 20) return;
        GameGuild* next = guilds->GuildOf(Recruits::NameOf(InGuild * Random::Range(0, Lords / InGuild)));
        if (next && guilds->CastleOwnerId != next->id) guilds->SetCastleOwner(*next);
        // Nobody waits half a minute for what another has dropped.
        for (const auto& [id, object] : NetworkServer::Of(World::Current()).Spawned())
            if (Loot* bag = object->Get<Loot>(); bag && !bag->_lootOwners.empty()) bag->_lootOwners.Clear();
    };
    const Wealth first = CountWealth(database);
    Wealth now = first;
    int wrong = 0;
    int64_t mostOwed = 0;
    uint64_t dropped = 0;
    for (int life = 0; life <= lives; ++life) {
        const bool last = life == lives;
        if (last) town.Send(Everybody, Away, Habit::Stand);  // those who were away come for their coins
        town.LiveAndDie(last ? 6 : Random::Range(0.5f, 5.0f));
        const Wealth before = std::exchange(now, CountWealth(database));
        const auto fell =
            static_cast<int64_t>(town.server.deeds->dropped - std::exchange(dropped, town.server.deeds->dropped));
        mostOwed = std::max(mostOwed, now.owed);
        // Whoever opens a portal pays for it, and it goes with the server.
        const bool isWrong =
            now.coins > before.coins || (before.coins - now.coins) % Portal || now.built < before.built ||
            now.things != first.things || now.twice || now.potions > before.potions ||
            before.potions - now.potions > fell || now.gems != PriceOfPet * now.pets || now.orphans;
        if (isWrong)
            fmt::print(
                "traders, life {}: {} coins after {}, {} built after {}, {} things of {}, {} twice, {} potions after "
                "{} of which {} were dropped, {} pets for {} gems, {} rows of deleted characters\n",
                life, now.coins, before.coins, now.built, before.built, now.things, first.things, now.twice,
                now.potions, before.potions, fell, now.pets, now.gems, now.orphans);
        wrong += isWrong;
    }
    const Deeds& did = *town.server.deeds;
    const auto offered = static_cast<uint64_t>(RowsEver(database, DbMarketItem::Table) - first.offers),
               sold = static_cast<uint64_t>(RowsEver(database, DbMarketSellCoin::Table));
    fmt::print(
        "{} lives of traders were cut off: {} offered, {} bought, {} payments into {} guilds, {} potions dropped, {} "
        "bags taken, {} times stored in the castle; up to {} sales owed to who was away and {} at the end, {} owners "
        "of the castle who have built for {} coins and keep {} things there, {} coins gone into portals, {} potions "
        "lost; {} pets bought, {} characters deleted, {} left in the middle of a request; {} lives wrong\n",
        lives + 1, offered, sold, did.paid.load(), now.guilds, dropped, did.looted.load(), did.stored.load(), mostOwed,
        now.owed, now.owners, now.built, now.inCastle, first.coins - now.coins, first.potions - now.potions, now.pets,
        did.deleted.load(), did.left.load(), wrong);
    slowestStart = std::max(slowestStart, town.slowestStart);
    // Or too little has happened.
    const auto least = std::min({offered, sold, did.paid.load(), dropped, did.looted.load(), did.stored.load(),
        did.deleted.load(), did.left.load(), static_cast<uint64_t>(now.pets)});
    return wrong + (least < Enough || mostOwed == 0 || now.owed > mostOwed / 2 || now.guilds <= first.guilds ||
                       now.owners < 2 || !now.built || !now.inCastle || now.coins == first.coins ||
                       now.potions == first.potions);
}

}  // namespace

int main(int count, char** words) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    spdlog::set_level(spdlog::level::warn);
    const std::vector<std::string> said(words + 1, words + count);
    const auto only = std::ranges::find_if(said, [](const std::string& word) { return word.starts_with("--only"); });
    const std::string part = only == said.end() ? "" : *only;         // "--only-hunters", "--only-traders": alone
    const int lives = std::ranges::count(said, "--full") ? 100 : 20;  // of each town
    int wrong = 0, saves = 0;
    std::size_t lost = 0;
    double slowestStart = 0;
    constexpr int Games = 5, Lives = 40;  // in a longer game most things would be lost
    for (int i = 0; i < Games && !part.starts_with("--only"); ++i) {
        CrashGame game(std::random_device{}());
        for (int life = 0; life < Lives; ++life) {
            const std::string found = game.LiveAndDie(400);
            if (!found.empty()) {
                ++wrong;
                fmt::print("life {}: {}\n", life, found);
            }
        }
        saves += game.Saves();
        lost += game.Lost();
        slowestStart = std::max(slowestStart, game.slowestStart);
    }
    fmt::print("{} lives of small games wrong; {} saves, {} of {} things lost from the ground\n", wrong, saves, lost,
        Games * CrashGame::People * CrashGame::Things);
    const int traders = part == "--only-hunters" ? 0 : KillTraders(lives, slowestStart),
              hunters = part == "--only-traders" ? 0 : KillHunters(lives, slowestStart);
    fmt::print(
        "crash: {} of 200 small lives, {} of {} of traders and {} of {} of hunters left something wrong, target 0; "
        "slowest start {:.1f} s, target 3\n",
        wrong, traders, lives + 1, hunters, lives, slowestStart);
    return wrong || traders || hunters || slowestStart > 3;
}
