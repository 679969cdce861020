#pragma once
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include "support/TestDatabase.h"
#include <csignal>
#include <set>
#include <sys/mman.h>
#include <sys/wait.h>

// A server whose characters trade, drop, pick up, store, sell and buy as fast as they can, in a process of its own that
// is killed at a random moment; then the tables are counted. Nothing may be there twice, only what lay on the ground
// may be gone, and what the server was told is written must be there.
class CrashGame {
public:
    static constexpr int People = 40, Things = 25;  // things each at the start

    explicit CrashGame(uint64_t seed)
        : _random(seed),
          _shared(static_cast<Shared*>(
              mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))) {
        DbConnection connection(_database.settings);
        Schema::Prepare(connection);
        const auto definitions = ScriptableItem::All();
        for (int i = 0; i < People; ++i) {
            DbCharacter row;
            row.Name = fmt::format("Crash{}", i);
            row.AccountId = i + 1;
            row.Coins = 10000;
            std::vector<DbCharacterItem> items;
            for (int thing = 0; thing < Things; ++thing) {
                GameItem item = GameItem::CreateNew(
                    *definitions[static_cast<std::size_t>(i * Things + thing) % definitions.size()]);
                item.id = fmt::format("{}", i * Things + thing);  // its place in the shared lists
                items.push_back(DbCharacterItem::CreateNew(item));
            }
            row.InventoryData.Write(items);
            Db::Insert(connection, row);
        }
        DbGuild guild;
        guild.Name = "Crashers";
        Db::Insert(connection, guild);
        Count(connection);
        _items = _counted.items.size();
        _coins = _counted.coins;
    }
    ~CrashGame() { munmap(_shared, sizeof(Shared)); }

    // One life of the server, from its start to its death. What was wrong afterwards; "" for nothing.
    std::string LiveAndDie(int longestMilliseconds) {
        _shared->playing = 0;
        const pid_t child = fork();
        if (child == 0) {
            if (!Guarded("crash game", [&] { Play(); })) _exit(1);
            _exit(0);
        }
        const auto start = std::chrono::steady_clock::now();
        // Now and then it dies while it starts.
        while (!_shared->playing && Random::Range(0, 200) && waitpid(child, nullptr, WNOHANG) == 0) usleep(1000);
        slowestStart =
            std::max(slowestStart, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        usleep(static_cast<useconds_t>(Random::Range(0, longestMilliseconds * 1000)));
        kill(child, SIGKILL);
        int how = 0;
        waitpid(child, &how, 0);

        DbConnection connection(_database.settings);
        // What the server had sent already is still carried out.
        while (Db::FromValue<int>(connection
                                      .Run("select count(*) from information_schema.processlist where db = database() "
                                           "and id <> connection_id()")
                                      .rows[0][0]) > 0) {
            usleep(1000);
        }
        return Count(connection);
    }

    int Saves() const { return _shared->saves; }
    std::size_t Lost() const { return _items - _counted.items.size(); }
    double slowestStart = 0;

private:
    struct Shared {
        std::atomic<int> playing, saves;
        // By the items' ids: it lies there, or was picked up and that is not written yet.
        std::atomic<int> ground[People * Things];
        // The last step of each character that the server knows to be written.
        std::atomic<int64_t> written[People];
    };
    struct Character {
        CharacterSave all;
        int place = 0;
    };
    struct Offer {
        int32_t id;
        GameItem item;
        int seller;
    };
    struct Counted {
        std::set<std::string> items;
        int64_t coins = 0;
    };

    // ---- in the child: the game
    void Play() {
        World world(World::Role::Server, _shared->saves + 1u);
        const World::Use use(world);
        MySqlDataContext::Initialize(_database.settings);
        MySqlDataContext& context = MySqlDataContext::Instance();
        for (int i = 0; i < People; ++i) {
            Character& each = _people[i];
            each.all = *context.Wait(DbCharacterRepository::GetCharacterSelectByName(fmt::format("Crash{}", i), i + 1));
            each.place = i;
        }
        for (const DbMarketItem& offer : context.Wait(DbMarketItemRepository::GetAll()))
            _offers.push_back({offer.Id, offer.Item(), Place(offer.Owner)});
        for (int i = 0; i < People; ++i)
            for (const auto& row : context.Wait(DbMarketSellCoinRepository::GetByNameAsync(_people[i].all.Row.Name)))
                _owed.emplace_back(row.Id, i);
        _shared->playing = 1;
        for (;;) {
            // The world goes on while the writer works; it only must not run away from it.
            for (int i = 0; i < 3; ++i) Step(_people[Random::Range(0, People)]);
            context.Deliver();
            while (_pending > 300) {
                usleep(100);
                context.Deliver();
            }
        }
    }

    // One thing happens, and is saved with everybody whom it concerns.
    void Step(Character& a) {
        std::vector<GameItem>& bag = a.all.Inventory;
        const int64_t coins = std::min<int64_t>(a.all.Row.Coins, Random::Range(0, 50));
        const std::size_t at =
            bag.empty() ? 0 : static_cast<std::size_t>(Random::Range(0, static_cast<int>(bag.size())));
        switch (Random::Range(0, 10)) {
        case 0: {  // dropped: others find it once it is gone from the database; seldom, for each life loses some
            if (bag.empty() || Random::Range(0, 10)) return;
            const GameItem item = bag[at];
            ++_shared->ground[Number(item)];
            bag.erase(bag.begin() + static_cast<std::ptrdiff_t>(at));
            return Save(a, {}, -1, [this, item] { _ground.push_back(item); });
        }
        case 1:
        case 2: {  // picked up
            if (_ground.empty()) return;
            const GameItem found = _ground.front();
            _ground.erase(_ground.begin());
            bag.push_back(found);
            return Save(a, {}, Number(found));
        }
        case 3:  // into the account's storage
            if (bag.empty()) return;
            if (!a.all.Storage) a.all.Storage.emplace();
            return Move(bag, at, *a.all.Storage);
        case 4:  // and out again
            if (a.all.Storage && !a.all.Storage->empty()) Move(*a.all.Storage, 0, bag);
            return;
        case 5: {  // offered on the market
            if (bag.empty()) return;
            const DbMarketItem offer = DbMarketItem::CreateNew(bag[at], {0, a.all.Row.Name, 10, 1});
            auto id = std::make_shared<int32_t>();
            const GameItem item = bag[at];
            bag.erase(bag.begin() + static_cast<std::ptrdiff_t>(at));
            return Save(
                a, [offer, id](DbConnection& connection) { *id = Db::Insert(connection, offer); }, -1,
                [this, id, item, seller = a.place] {
                    _offers.push_back({*id, item, seller});
                });
        }
        case 6: {  // bought; the seller is paid later
            if (_offers.empty() || a.all.Row.Coins < 10) return;
            const Offer offer = _offers.front();
            _offers.erase(_offers.begin());
            bag.push_back(offer.item);
            a.all.Row.Coins -= 10;
            DbMarketSellCoin owed;
            owed.Owner = _people[offer.seller].all.Row.Name;
            owed.Amount = 10;
            auto debt = std::make_shared<int32_t>();
            return Save(
                a,
                [owed, debt, id = offer.id](DbConnection& connection) {
                    if (!Db::Delete<DbMarketItem>(connection, id)) throw std::runtime_error("the offer is gone");
                    *debt = Db::Insert(connection, owed);
                },
                -1, [this, debt, seller = offer.seller] { _owed.emplace_back(*debt, seller); });
        }
        case 8: {  // the seller gets the coins
            if (_owed.empty()) return;
            const auto [id, seller] = _owed.back();
            _owed.pop_back();
            _people[seller].all.Row.Coins += 10;
            return Save(_people[seller], [id = id](DbConnection& connection) {
                if (!Db::Delete<DbMarketSellCoin>(connection, id)) throw std::runtime_error("paid already");
            });
        }
        case 7:  // a gift to the guild
            a.all.Row.Coins -= coins;
            return Save(a, [coins](DbConnection& connection) {
                connection.Run("update guilds set Coins = Coins + @coins", {{"coins", coins}});
            });
        default: return Save(a);  // the regular save
        }
    }
    static void Move(std::vector<GameItem>& from, std::size_t at, std::vector<GameItem>& to) {
        to.push_back(from[at]);
        from.erase(from.begin() + static_cast<std::ptrdiff_t>(at));
    }
    static int Place(const std::string& name) { return std::stoi(name.substr(5)); }
    static int Number(const GameItem& item) { return std::stoi(std::string(std::string_view(item.id))); }

    void Save(Character& each, std::function<void(DbConnection&)> also = {}, int pickedUp = -1,
        std::function<void()> then = {}) {
        const int64_t step = ++each.all.Row.Experience;
        ++_pending;
        World::Current().GetRoutines().Start(Written(DbCharacterRepository::Save(each.all, std::move(also)), each.place,
                                                 step, pickedUp, std::move(then)),
            nullptr);
    }
    Routine Written(Later<bool> answer, int place, int64_t step, int pickedUp, std::function<void()> then) {
        if (!co_await answer) std::abort();
        --_pending;
        ++_shared->saves;
        _shared->written[place] = std::max<int64_t>(_shared->written[place], step);
        if (pickedUp >= 0) --_shared->ground[pickedUp];
        if (then) then();
    }

    // ---- in the parent: the count
    std::string Count(DbConnection& connection) {
        std::string wrong;
        Counted now;
        const auto add = [&](const std::string& id) {
            if (!now.items.insert(id).second) wrong += fmt::format("item {} is there twice; ", id);
        };
        for (const DbCharacter& row : Db::Select<DbCharacter>(connection, Db::From<DbCharacter>("order by Id"))) {
            for (const auto& each : row.Inventory()) add(each.ItemId);
            now.coins += row.Coins;
            if (row.Experience < _shared->written[row.AccountId - 1])
                wrong += fmt::format("{} fell back to step {} of {}; ", row.Name, row.Experience,
                    _shared->written[row.AccountId - 1].load());
        }
        for (const auto& row : Db::Select<DbAccountStorage>(connection, Db::From<DbAccountStorage>()))
            for (const auto& each : row.Items()) add(each.ItemId);
        for (const auto& row : Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>())) add(row.ItemId);
        for (const auto& row : Db::Select<DbMarketSellCoin>(connection, Db::From<DbMarketSellCoin>()))
            now.coins += row.Amount;
        for (const auto& row : Db::Select<DbGuild>(connection, Db::From<DbGuild>())) now.coins += row.Coins;
        for (const std::string& id : _counted.items)
            if (!now.items.contains(id) && !_shared->ground[std::stoi(id)])
                wrong += fmt::format("item {} is gone; ", id);
        for (const std::string& id : now.items)
            if (_coins && !_counted.items.contains(id)) wrong += fmt::format("item {} came back; ", id);
        if (_coins && now.coins != _coins) wrong += fmt::format("{} coins of {}; ", now.coins, _coins);
        _counted = std::move(now);
        for (auto& each : _shared->ground) each = 0;
        return wrong;
    }

    TestDatabase _database;
    Random _random;
    Random::Use _use{_random};
    Shared* _shared;
    Counted _counted;
    std::size_t _items = 0;
    int64_t _coins = 0;
    std::array<Character, People> _people;
    std::vector<GameItem> _ground;
    std::vector<Offer> _offers;
    std::vector<std::pair<int32_t, int>> _owed;  // rows of 10 coins each, and to whom
    int _pending = 0;
};
