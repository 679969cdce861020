/*
 * Sends a game master's requests from a client and checks on the server which of them take effect.
 * The first test runs a table of requests as a player without permission and then as an admin,
 * comparing a snapshot in text before and after each one, and ends with the rates sent back and
 * the log. The second asks for one of each item and checks how it was made.
 */
#include "engine/base/Log.h"
#include "foundation/StableHash.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "view/UIAdminController.h"
#include "world/GlobalEventController.h"
#include "world/Rates.h"
#include <gmock/gmock.h>
#include <limits>

using namespace testing;

namespace {
// Ordered comparisons with NaN are false, so a check that rejects what is too low or too high lets
// it through. Infinity is stopped only by an upper limit.
constexpr float Nan = std::numeric_limits<float>::quiet_NaN(), Endless = std::numeric_limits<float>::infinity();
// The requests name an item by the hash of its asset name.
int32_t Hash(std::string_view asset) { return GetScriptedStableHashCode(asset); }

struct GameMasters : Test, CharacterWorld {
    GameMasters() {
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        log = Log::Subscribe([this](const LogMessage& line) { lines += line.text + "\n"; });
    }
    // All that the calls can change.
    std::string State(Player& player) {
        // Reads the server's world, whichever world is current at the call. The experience rate is
        // the stored one, without what events add.
        const World::Use use(world);
        const Rates& rates = world.Of<Rates>();
        std::string state = fmt::format("{} coins, speed {}, rates {} {}", player.Coins(), player.GetMovementSpeed(),
            rates.StoredExperience(), rates.Drop());
        for (const GameItem& item : player.InventoryItems())
            state += fmt::format(", {} {}", item.amountOrDurability, item.Name());
        return state;
    }
    TestDatabase database;
    std::shared_ptr<void> log;
    std::string lines;
};
}

TEST_F(GameMasters, OthersAndSenselessValuesAreRefused) {
    struct Case {
        const char* what;
        std::function<void(Player&)> ask;
        bool makesSense;
    };
    // The flag tells whether the request changes the state when an admin makes it. The order
    // matters: INT64_MAX coins come after the 500, to which they cannot be added in 64 bits, and
    // 1.7 and 0.3 must stay the last rates accepted, as they are expected again below.
    const Case cases[] = {
        {"coins", [](Player& own) { own.ServerRpcAdminAddCoins(500); }, true},
        {"no coins", [](Player& own) { own.ServerRpcAdminAddCoins(0); }, false},
        {"coins taken", [](Player& own) { own.ServerRpcAdminAddCoins(-5); }, false},
        {"more coins than there are", [](Player& own) { own.ServerRpcAdminAddCoins(INT64_MAX); }, false},
        {"ore", [](Player& own) { own.ServerRpcAdminAddItem(Hash("1.CopperOre"), 20); }, true},
        {"an unknown thing", [](Player& own) { own.ServerRpcAdminAddItem(12345, 1); }, false},
        {"the empty thing", [](Player& own) { own.ServerRpcAdminAddItem(0, 1); }, false},
        {"no ore", [](Player& own) { own.ServerRpcAdminAddItem(Hash("1.CopperOre"), 0); }, false},
        {"ore taken", [](Player& own) { own.ServerRpcAdminAddItem(Hash("1.CopperOre"), -1); }, false},
        {"a mountain of ore", [](Player& own) { own.ServerRpcAdminAddItem(Hash("1.CopperOre"), INT32_MAX); }, false},
        {"experience", [](Player& own) { own.CmdSetExperienceRate(1.7f); }, true},
        {"experience that is no number", [](Player& own) { own.CmdSetExperienceRate(Nan); }, false},
        {"experience without end", [](Player& own) { own.CmdSetExperienceRate(Endless); }, false},
        {"experience taken", [](Player& own) { own.CmdSetExperienceRate(-1); }, false},
        {"drops", [](Player& own) { own.CmdSetDropRate(0.3f); }, true},
        {"drops that are no number", [](Player& own) { own.CmdSetDropRate(Nan); }, false},
        {"drops taken", [](Player& own) { own.CmdSetDropRate(-0.1f); }, false},
        {"absurd drops", [](Player& own) { own.CmdSetDropRate(1e30f); }, false},
        {"speed", [](Player& own) { own.CmdSetMovementSpeed(5); }, true},
        {"speed that is no number", [](Player& own) { own.CmdSetMovementSpeed(Nan); }, false},
        {"speed backwards", [](Player& own) { own.CmdSetMovementSpeed(-3); }, false},
        {"speed through walls", [](Player& own) { own.CmdSetMovementSpeed(1e9f); }, false},
        {"an end in the past", [](Player& own) { own.CmdStartTurnOffServer(-1, "now"); }, false},
        {"an end in years", [](Player& own) { own.CmdStartTurnOffServer(INT32_MAX, "later"); }, false},
    };
    // Both passes share one world, so what the admin sets would stay. The player without
    // permission therefore goes first.
    for (const bool isMaster : {false, true}) {
        auto [player, client] = Enter(isMaster ? "Master" : "Nobody");
        if (isMaster) player._permission = PermissionType::Admin;
        Frames(2);
        for (const Case& each : cases) {
            SCOPED_TRACE(fmt::format("{} asks for {}", player.Nickname(), each.what));
            const std::string before = State(player);
            each.ask(*client.Copy<Player>(player));
            Frames(3);
            // Compares two truths, so it fails when a refused request changes something and also
            // when a sensible one from an admin changes nothing.
            EXPECT_EQ(State(player) != before, isMaster && each.makesSense) << State(player);
        }
        // What is shown and saved back stays as it was, also while all learn at twice the rate.
        const World::Use use(client.world);
        // Counted because the checks in the listener prove nothing if it is not called.
        int answers = 0;
        Tracked ears;
        client.world.Of<UIAdminController>().OnRates.Listen(&ears, [&](float xp, float drop) {
            ++answers;
            EXPECT_EQ(xp, 1.7f);
            EXPECT_EQ(drop, 0.3f);
        });
        {
            // The event controller belongs to the server's world, which is current only within
            // this block; after it the client's world is current again. The second pass finds the
            // controller from the first and spawns no other.
            const World::Use there(world);
            if (!GlobalEventController::Instance())
                server.Spawn(Templates::Create(world, GlobalEventController::Template));
            GlobalEventController::Instance()->ServerAddXpBonusLength(1000);
        }
        // At twice the rate an answer with the bonus would say 3.4, and saving that back would
        // double the rate for good.
        client.Copy<Player>(player)->CmdServerGetRates();
        Frames(3);
        EXPECT_EQ(answers, isMaster ? 1 : 0);
    }
    // Hands the pending lines to the subscriber before they are searched.
    Log::Deliver();
    EXPECT_THAT(lines,
        AllOf(HasSubstr("ServerRpcAdminAddCoins Master 500"), HasSubstr("ServerRpcAdminAddItem Master 20 1.CopperOre"),
            HasSubstr("ServerRpcAdminAddCoins Nobody 500: refused"), Not(HasSubstr("Nobody wants"))));
}

TEST_F(GameMasters, MakeTheBestOfEachSort) {
    auto [player, client] = Enter("Master");
    player._permission = PermissionType::Admin;
    Player& own = *client.Copy<Player>(player);
    for (const ScriptableItem* each : ScriptableItem::All()) {
        SCOPED_TRACE(each->AssetName());
        const std::size_t before = player.InventoryItems().size();
        // What the 7 means depends on the item: an amount for a stack, a level for a class sigil.
        // Each asset is asked for once, so a stack finds no earlier one to merge with and the
        // inventory grows by one entry.
        own.ServerRpcAdminAddItem(each->Hash(), 7);
        Frames(2);
        // Coins do not go into the inventory, so the last entry there would be the item made
        // before.
        if (each->Is<CoinsItem>()) {
            EXPECT_EQ(player.InventoryItems().size(), before);
            continue;
        }
        ASSERT_EQ(player.InventoryItems().size(), before + 1);
        const GameItem made = player.InventoryItems().back();
        if (made.IsStackable()) EXPECT_EQ(made.amountOrDurability, 7);
        else if (made.IsClassSigilItem()) EXPECT_EQ(made.level, 7);
        else if (made.IsGameScore())
            EXPECT_TRUE(
                made.rarity == RarityType::Ancient ||
                (made.rarity == RarityType::Epic && made.level == 15 && made.quality == QualityType::Masterpiece));
    }
}
