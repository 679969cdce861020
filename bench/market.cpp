// 100,000 offers and 4,000 players, of whom 200 search, list, buy and take back without a pause. Targets: the book is
// read in 2 s, a search costs 0.2 ms with all that its answer needs, and no tick is over 50 ms.
#include "persistence/repositories/Market.h"
#include "LiveServer.h"
#include "social/market/GameMarketController.h"
#include "social/market/MarketHelper.h"
#include "social/market/PlayerMarket.h"
#include "support/Characters.h"

namespace {
// Stock inserts First offers one by one and then doubles the table until it holds Offers, so
// Offers has to be First times a power of two: 12,500, 25,000, 50,000, 100,000. With another ratio
// the last doubling would overshoot.
constexpr int Offers = 100'000, First = 12'500;

// Things of all kinds, sold by people who are away.
void Stock(const DatabaseSettings& database) {
    DbConnection connection(database);
    std::vector<const ScriptableItem*> things;
    for (const ScriptableItem* each : ScriptableItem::All())
        if (PlayerMarket::MayBeListed(GameItem::CreateNew(*each))) things.push_back(each);
    connection.Transaction([&] {
        for (int i = 0; i < First; ++i) {
            GameItem item = GameItem::CreateNew(**Random::Element(things), static_cast<uint8_t>(Random::Range(0, 10)));
            if (item.IsEquipmentItem()) item = item.SetupEquipmentItem(3, 3, true);
            if (item.IsStackable()) item.amountOrDurability = Random::Range(1, 500);
            // Seller names repeat after 1,000 rows, from Away_0 to Away_999. The last number
            // follows the amount of a stackable item and is 1 for anything else; max keeps it from
            // falling below 1.
            Db::Insert(connection,
                DbMarketItem::CreateNew(item, {0, fmt::format("Away_{}", i % 1000), Random::Range(1, 100'000),
                                                  std::max(item.IsStackable() ? item.amountOrDurability : 1, 1)}));
        }
        // Both lists grow in the same walk over the columns, so they stay in step when a column is
        // added. Id is left out, because a copied one would clash with its source row. Each copy
        // gets its own ItemId and a price from 1 to 100,000: floor(rand() * 100000) gives 0 to
        // 99,999 before the 1 is added. The other columns are copied as they are.
        std::string columns, values;
        Db::EachColumn<DbMarketItem>([&](auto column) {
            const std::string_view name = column.name;
            if (name == "Id") return;
            columns += fmt::format("{}{}", columns.empty() ? "" : ",", name);
            values += fmt::format("{}{}", values.empty() ? "" : ",",
                name == "ItemId"  ? "uuid()"
                : name == "Price" ? "1 + floor(rand() * 100000)"
                                  : name);
        });
        for (int count = First; count < Offers; count *= 2)
            connection.Run(fmt::format("insert into market_items ({}) select {} from market_items", columns, values));
    });
}

double Since(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

// Its process ends before the server starts, which wants the database for itself.
struct Alone {
    // Search fills this in a child process and main reads it once that has ended, so it lies in
    // shared memory and holds plain numbers only. reading is in seconds, the other times are in
    // milliseconds; slowest is what 99 % of the searches keep to, longest the single worst.
    double reading = 0, half = 0, slowest = 0, longest = 0;
    std::size_t offers = 0;
};
void Search(const DatabaseSettings& database, Alone& found) {
    CharacterWorld world;
    const World::Use use(world.world);
    MySqlDataContext::Initialize(database);
    const auto start = Clock::now();
    world.world.Create("Market", [](Object& object) { object.Add<GameMarketController>(); });
    found.reading = Since(start);
    found.offers = GameMarketController::Instance()->Count();
    auto& market = *world.Enter("Ann").first.Get<PlayerMarket>();
    std::vector<double> times;
    for (int i = 0; i < 20'000; ++i) {
        const MarketCategory category = *Random::Element(AllOf<MarketCategory>());
        // Filters are set or left out by chance, independently of each other, so the searches
        // range from unfiltered ones to those with rarity, perks and level together.
        EquipmentMarketFilter filter{.page = Random::Range(0, 20)};
        if (Random::Range(0, 2)) filter.rarity = static_cast<RarityType>(Random::Range(0, 6));
        if (Random::Range(0, 2)) filter.perks = {PerkType::Strength, PerkType::AttackSpeed};
        if (Random::Range(0, 2)) filter.minLevel = uint8_t{9};
        const auto asked = Clock::now();
        if (MarketHelper::IsResource(category)) market.ServerRpcLoadResources(FromOwner{}, category);
        else if (category == MarketCategory::Sigil)
            market.ServerRpcLoadSigils(FromOwner{}, {.page = filter.page, .orderBy = PerkType::SigilStrengthBonus});
        else market.ServerRpcLoadEquipment(FromOwner{}, category, filter);
        static_cast<Component&>(market).Tick(0);  // then it searches
        // Taken before the frames below run, so a sample holds the request and the tick that
        // answers it, but not the wait until the next search.
        times.push_back(1000 * Since(asked));
        world.Frames(11);  // a player gets two searches a second: any sooner, the next would only be noted
    }
    found.half = Part(times, 0.5);
    found.slowest = Part(times, 0.99);
    found.longest = Part(times, 1);
    MySqlDataContext::Instance().Stop();
}
}

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    constexpr int players = 4000, traders = 200;
    LiveServer server;
    Recruits{.count = traders, .rich = true}.Enlist(server.database.settings);
    Recruits{.count = players, .where = Recruits::Where::AllMaps, .level = 300}.Enlist(server.database.settings);
    Stock(server.database.settings);
    const Shared<Alone> alone;
    // The memory is set up before the fork, so both processes see the same results. Should the
    // child end before it has counted the offers, their number stays 0 and the benchmark fails at
    // the end.
    const pid_t child = Child([&] { Search(server.database.settings, *alone); });
    waitpid(child, nullptr, 0);
    std::printf("%zu offers; half of the searches took %.3f ms, 99 %% at most %.3f, the longest %.3f\n", alone->offers,
        alone->half, alone->slowest, alone->longest);

    server.Start();
    server.Send({.count = traders, .each = {.habit = &Habit::Trade}}, 1);
    // Starts behind the 200 traders, so these are numbers 200 to 3,999 and nobody is sent twice.
    server.Send({.first = traders, .count = players - traders, .comeInOneFrame = 10}, 4);
    const bool came = server.Wait(120, [&] { return server.deeds->playing >= players; });
    server.Play(3);
    const double seconds = full ? 600 : 30;
    // The arrival of the players and three seconds to settle are over by now; clearing here keeps
    // their ticks out of the result. The traded counter is not cleared, hence the difference from
    // its earlier value.
    server.measures->Clear();
    const uint64_t before = server.deeds->traded;
    server.Play(seconds);
    const uint64_t traded = server.deeds->traded - before;
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    DbConnection connection(server.database.settings);
    const auto number = [&](const char* sql) { return Db::FromValue<int64_t>(connection.Run(sql).rows[0][0]); };
    // The stocked offers belong to sellers named Away_, so the name pattern leaves only what the
    // traders listed during the run.
    const int64_t listed = number("select count(*) from market_items where Owner like 'Bot%'"),
                  sold = number("select count(*) from market_sell_coins");
    std::printf(
        "%d of %d players; %.0f requests a second, %ld of their own offers stand, %ld sales of who was away; ticks: "
        "half took %.1f ms, 99.9 %% %.1f; of a core: half %.1f, 99.9 %% %.1f; %s\n",
        server.deeds->playing.load(), players, static_cast<double>(traded) / seconds, listed, sold, frames.Part(0.5),
        frames.Part(0.999), work.Part(0.5), work.Part(0.999), LiveServer::Load().c_str());
    std::printf("%s", server.LateTicks().c_str());
    std::printf(
        "market: the book is read in %.2f s, target 2; a search takes %.3f ms, target 0.2; %lu late ticks, target 0; "
        "%s\n",
        alone->reading, alone->slowest, server.measures->Late(), server.OfAllTicks().c_str());
    // Besides the speed targets, at least one offer of a trader and one sale must exist: a market
    // in which nothing happened would otherwise pass as fast.
    return !came || alone->offers < Offers || alone->reading > 2 || alone->slowest > 0.2 || server.measures->Late() ||
           !listed || !sold;
}
