/*
 * Runs the calls that an owner may make, with random values, and expects that none throws. Two
 * characters who carry a stock of all items are stored, loaded and moved about among the services
 * of the maps. In each frame the calls of their components are gathered and run straight on the
 * server's objects, without passing through a link. SomeValues draws from a list that holds the
 * characters' names and the ids of their things, so that some calls name what exists.
 */
#include "social/guild/GuildSystem.h"
#include "social/market/GameMarketController.h"
#include "support/Characters.h"
#include "support/QuietCastle.h"
#include "support/TestDatabase.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// Bytes that a call may take for its values: names of things, numbers at their limits, and nonsense.
std::vector<uint8_t> SomeValues(const std::vector<std::string>& names) {
    std::vector<uint8_t> bytes;
    Writer to(bytes);
    for (int i = Random::Range(0, 6); i > 0; --i) {
        switch (Random::Range(0, 5)) {
        case 0: to.Text(*Random::Element(names)); break;
        case 1:
            to.Signed(
                *Random::Element(std::array<int64_t, 7>{-1, 1, 65535, 1'000'000, INT32_MAX, INT32_MIN, INT64_MIN}));
            break;
        // NaN fails every ordered comparison, and 1e30 is finite but far beyond what an int can
        // hold, so a check for infinity alone does not stop it.
        case 2: to.Raw(*Random::Element(std::array{std::nanf(""), INFINITY, -1e30f, 1e30f})); break;
        case 3: to.Raw(static_cast<uint8_t>(Random::Range(0, 12))); break;
        default: to.Raw(static_cast<uint8_t>(Random::Range(0, 256)));
        }
    }
    // A call that reads more than was written finds 24 more bytes, all of one small value, and so
    // gets on to its own checks instead of running out at once.
    bytes.resize(bytes.size() + 24, static_cast<uint8_t>(Random::Range(0, 3)));
    return bytes;
}
}

// An error in a call costs a row in the table of errors each time: whoever found one could fill the disk.
TEST(ForgedCalls, NoneFailsWhateverItSays) {
    ScriptableItem::InitCache();
    TestDatabase database;
    CharacterWorld game;
    const World::Use use(game.world);
    MySqlDataContext::Initialize(database.settings);
    game.world.Of<Maps>().Open(game.world);
    game.world.Create("Events", [](Object& object) {
        object.Add<GuildSystem>();
        object.Add<GameMarketController>();
        object.Add<DarkDimensionInstanceController>();
    });
    OpenQuietCastle(game.world);

    std::vector<std::string> names{"", "Ann", "Bob"};
    std::vector<DbCharacterItem> things;
    for (const ScriptableItem* each : ScriptableItem::All()) {
        GameItem thing = GameItem::CreateNew(*each, 0, each->IsStackable() ? 100'000 : 1);
        // emplace_back returns the new string, so the thing's id and a name for the calls are the
        // same text: the first thing is "0", the next "1".
        thing.id = names.emplace_back(std::to_string(things.size()));
        things.push_back(DbCharacterItem::CreateNew(thing));
    }
    std::vector<Player*> people;
    for (const std::string name : {"Ann", "Bob"}) {
        DbAccount account;
        DbCharacter row;
        row.Name = name;
        row.AccountId = account.Id = static_cast<int32_t>(people.size()) + 1;
        row.Level = 300;
        row.Hp = 5000;
        row.Coins = 1'000'000'000;
        row.Map = MapType::Loren;
        row.InventoryData.Write(things);
        row.Id = MySqlDataContext::Instance().Wait(DbCharacterRepository::CreateWithReturn(row));
        game.Join();
        people.push_back(&game.Load(row, &game.Last(), account));
    }
    std::vector<Vector2> services;
    for (const MapContent& map : *Maps::Content())
        for (const NeutralNpcPlacement& person : map.characters) services.push_back(person.centre);

    for (int frame = 0; frame < 3000; ++frame) {
        for (Player* player : people) {
            // Every fifth frame each goes to a random service, so that calls that ask for a person
            // nearby can get past that question.
            if (frame % 5 == 0) player->Owner().SetPosition(*Random::Element(services));
            if (player->IsDead()) player->ServerRespawn();
            std::vector<std::pair<NetworkBehaviour*, const RemoteCall*>> calls;
            for (NetworkBehaviour* component : player->Network().Behaviours())
                for (const RemoteCall& call : component->Calls())
                    if (call.way == Way::FromOwner) calls.emplace_back(component, &call);
            for (int i = 0; i < 20; ++i) {
                const auto [component, call] = *Random::Element(calls);
                const auto bytes = SomeValues(names);
                Reader values(bytes);
                // The calls of a component lie in one array, so the distance from its start is the
                // call's number, for the message.
                const auto at = call - component->Calls().data();
                EXPECT_NO_THROW(call->run(*component, player->OwnerConnection(), values))
                    << "call " << at << " of " << typeid(*component).name();
            }
        }
        game.Play(1);
    }
    game.Settle();
}
