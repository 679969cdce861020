/*
 * Plays a server world and its joined clients forward frame by frame and compares the server's
 * players with the copies the clients hold. Input and commands start at a client copy, take effect
 * on the server after a few frames, and are then checked on either side. Saving is tested by
 * loading the row a player produced into a new player, so only what the row carries can survive.
 * World::Use marks the world that the code in its scope works in.
 */
#include "support/Characters.h"
#include "entities/Monster.h"
#include "foundation/UtcTicks.h"
#include "items/drops/DropStatistics.h"
#include "player/PlayerLoading.h"
#include "view/WorldView.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
class Characters : public Test, public CharacterWorld {};
}

TEST_F(Characters, SeeEachOtherComeWalkAndLeave) {
    auto [anna, annasClient] = Enter("Anna");
    auto [bert, bertsClient] = Enter("Bert", {3, 0});
    // Anna's client has its own object for Bert. It is fetched once and then watched as the frames
    // go by.
    Player* bertSeen = annasClient.Copy<Player>(bert);
    ASSERT_TRUE(bertSeen);
    EXPECT_EQ(bertSeen->Nickname(), "Bert");
    EXPECT_EQ(bertSeen->Coins(), 0);

    bertsClient.world.Of<WalkInput>().right = true;
    Frames(20);
    EXPECT_EQ(bert.State(), "MOVING");
    EXPECT_EQ(bertSeen->State(), "MOVING");
    EXPECT_EQ(bertSeen->LookDirection(), DirectionType::Right);
    // Twenty frames make a second, so x should have grown from 3 by one second's speed. The
    // tolerance leaves room for starting up.
    EXPECT_NEAR(bert.Position().x, 3 + bert.GetMovementSpeed(), 0.6f);  // a second
    bertsClient.world.Of<WalkInput>().right = false;
    Frames(20);
    EXPECT_EQ(bert.State(), "IDLE");
    // Anna's copy matches Bert's position only after a trip through SpotOf and PlaceOf, while his
    // own client must match it exactly.
    EXPECT_EQ(bertSeen->Position(), PlaceOf(SpotOf(bert.Position())));
    EXPECT_EQ(bertsClient.Copy<Player>(bert)->Position(), bert.Position());

    bertsClient.Network().Stop();
    Frames(3);
    EXPECT_EQ(annasClient.world.Of<WorldView>().beings.size(), 1u);
}

// Who comes for the first time knows every profession a little; what it learns there is found again.
TEST_F(Characters, KeepTheirProfessions) {
    // Each call makes a new Player, so a second load knows nothing of the first except through the
    // row.
    const auto load = [&](const DbCharacter& row) -> Player& {
        const World::Use use(world);
        Player& player = *Templates::Create(world, "Player").Get<Player>();
        player.ServerLoadData(CharacterSave::Of(row), {});
        return player;
    };
    DbCharacter row;
    row.Name = "Anna";
    row.Level = 1;
    row.Hp = 50;
    row.Map = MapType::Loren;
    Player& first = load(row);
    EXPECT_EQ(first.ProfessionLevel(ProfessionType::Fishing), 1);
    first.ServerAddProfessionExperience(ProfessionType::Fishing, 2'000);
    const std::optional<int> learned = first.ProfessionLevel(ProfessionType::Fishing);
    // An empty optional compares less than any number, so a profession that is missing altogether
    // fails here too.
    EXPECT_GT(learned, 1);

    const DbCharacter stored = first.ServerPrepareCharacterToSave(false).Row;
    EXPECT_EQ(load(stored).ProfessionLevel(ProfessionType::Fishing), learned);
}

TEST_F(Characters, WorkOffTheirContracts) {
    const World::Use use(world);
    DbCharacter row;
    row.Name = "Anna";
    row.Level = 5;
    row.Hp = 50;
    row.Map = MapType::Loren;
    // The 4 is the stock of contract points. Both lists start empty, and the six offers checked
    // below are filled in by the frames.
    row.ContractsData = Json::Write(DbCharacterContracts{{}, {}, 0, 4});
    Client& client = Join();
    Player& anna = Load(row, &Last());
    Frames(3);
    ASSERT_EQ(anna._availableContracts.size(), 6u);
    // Runs a call on Anna's client copy. The inner scope ends before the frames run, so the
    // server's world is current again when they carry the command over.
    const auto ask = [&](auto what) {
        {
            const World::Use there(client.world);
            what(*client.Copy<Player>(anna));
        }
        Frames(3);
    };
    ask([](Player& own) {
        // Of five requests three succeed: the second 0 is a repeat and 3 comes when three
        // contracts are already held. Each success costs a point, so 4 - 3 = 1.
        for (const uint8_t index : {0, 0, 1, 2, 3}) own.CmdSelectNormalContract(index);
    });
    EXPECT_EQ(anna._contracts.size(), 3u) << "each once, and three at most";
    EXPECT_EQ(anna._availableContractPoints, 1);
    // Known contracts replace the chosen ones, so the kills below have fixed results. The last
    // three numbers are progress, goal and the level condition.
    anna._contracts.Set(0, {ContractRewardType::Coins, ContractQuestType::LevelRangeKill, TierType::I, true, 0, 2, 3});
    anna._contracts.Set(1, {ContractRewardType::Coins, ContractQuestType::LevelKill, TierType::I, true, 0, 2, 9});
    anna._contracts.Set(2, {ContractRewardType::Jewel, ContractQuestType::Points, TierType::I, true, 0, 20, 0});

    // Anna is level 5 and the first contract allows a difference of 3, so 5 and 6 count and 9 does
    // not. The second wants exactly 9 and gets one kill. The third ends exactly at its goal of 20.
    for (const int level : {5, 9, 6}) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", anna.Position());
        made.Get<Monster>()->ServerSetup(anna.Position(), {level, 1, 0, 0, 0, 0, 0, 1}, false);
        server.Spawn(made);
        made.Get<Monster>()->ServerDoDamage(&anna, FloatingValueType::Normal, 1);
        Frames(1);
    }
    EXPECT_EQ(anna._contracts[0].progress, 2) << "one was too strong to count";
    EXPECT_EQ(anna._contracts[1].progress, 1);
    EXPECT_EQ(anna._contracts[2].progress, 20);
    Player& later = Load(anna.ServerPrepareCharacterToSave(true).Row, nullptr);
    EXPECT_EQ(later._contracts[0].progress, 2);
    const int64_t coins = anna.Coins();
    ask([](Player& own) {
        // Contract 1 stands at 1 of 2 and must stay. The finished ones are handed in from the
        // higher index down, so removing 2 cannot shift 0. Index 77 does not exist and must change
        // nothing, whether completed or resigned.
        for (const uint8_t index : {1, 2, 0, 77}) {
            own.CmdCompleteContract(index);
            own.CmdResignNormalContact(77);
        }
    });
    EXPECT_EQ(anna._contracts.size(), 1u) << "one is not done yet";
    EXPECT_GT(anna.Coins(), coins);
    EXPECT_EQ(anna.InventoryItems().size(), 1u);

    const DbGameStatisticData& made = world.Of<GameStatistic>().data;
    int better = 0;
    // Both lists are cleared each round, so index 0 is always the fresh, finished contract and its
    // reward the only item.
    for (int i = 0; i < 1000; ++i) {
        anna._inventory.Clear();
        anna._contracts.Clear();
        anna._contracts.Add({ContractRewardType::Weapon, ContractQuestType::Points, TierType::I, true, 20, 20, 0});
        anna.CmdCompleteContract(FromOwner{}, uint8_t{0});
        ASSERT_EQ(anna.InventoryItems().size(), 1u);
        better += anna.InventoryItems().at(0).rarity != RarityType::Normal;
    }
    EXPECT_GT(better, 0);
    // The counters are read through a reference after the loop. Their sum matches only if each
    // item above Normal was counted exactly once.
    EXPECT_EQ(made.ContractEqMagic + made.ContractEqRare + made.ContractEqUnique + made.ContractEqEpic, better);
}

// Points for contracts come with the time, also with the time of an absence, whatever the machine's clock has done.
TEST_F(Characters, ArePaidOnceForAnAbsence) {
    constexpr int64_t Hour = 3600 * UtcTicks::PerSecond;
    DbCharacter row;
    row.Name = "Anna";
    row.Level = 5;
    row.Hp = 50;
    row.Map = MapType::Loren;
    // A negative absence puts the logout time into the future.
    const auto come = [&](int64_t away, DbCharacterContracts contracts) -> Player& {
        row.LogoutTime = DbTime(UtcTicks::Now() - away);
        row.ContractsData = Json::Write(contracts);
        return Load(row, nullptr);
    };
    // Twenty whole hours bring 20 points on top of the 4. The half hour adds none and keeps the
    // result clear of an hour's edge.
    Player& anna = come(20 * Hour + Hour / 2, {{}, {}, 0, 4});
    EXPECT_EQ(anna._availableContractPoints, 24);
    // The server dies after an autosave.
    EXPECT_EQ(Load(anna.ServerPrepareCharacterToSave(true).Row, nullptr)._availableContractPoints, 24);
    // Times that were stored before the clock was set back lie ahead.
    Player& back = come(-10 * Hour, {{}, {}, UtcTicks::Now() + 10 * Hour, 4, -5 * Hour, -5 * Hour});
    // A logout ten hours ahead counts as no absence: the 4 points stay, with nothing added or
    // taken away.
    EXPECT_EQ(back._availableContractPoints, 4);
    EXPECT_EQ(back._availableContracts.size(), 6u) << "she need not wait ten hours for new offers";
}
