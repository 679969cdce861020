/*
 * Taps through the windows that townspeople and the menu open, and checks what comes of it on the
 * server's character. Each fixture places a character with just the coins, trials, gems or
 * contract points its tests count on. A test taps or presses a key, then lets player.Until run
 * until the server and the client's window both show the result, because the next tap may depend
 * on either. Where a test sets things up behind the player's back, it waits for the client's copy
 * to catch up before it goes on.
 */
#include "client/InTown.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "client/screens/town/TrialsShopUIController.h"
#include "client/screens/town/UIContractManagerPanel.h"
#include "client/screens/town/UIPotionShopController.h"
#include "foundation/UtcTicks.h"
#include "persistence/repositories/Characters.h"
#include "player/PlayerContracts.h"
#include "support/TestDatabase.h"
#include "view/GameMessageUIController.h"
#include "world/maps/NeutralNpc.h"

namespace {
struct AtTheKeeperOfContracts : InTown {
    AtTheKeeperOfContracts() : InTown("ContractManagerNpc", 45) {
        const World::Use use(world);
        DbCharacter row;
        // The 4 is the stock of contract points: the first test takes two contracts and expects 2
        // to be left.
        row.ContractsData = Json::Write(DbCharacterContracts{{}, {}, 0, 4});
        character->Get<PlayerContracts>()->ServerLoad(row, {});
    }
};
struct AtTheBrewer : InTown {
    // Six potions for 480 leave 520, and that must stay below the price of the Monk's Bitter, or
    // the refusal in the test has nothing to show.
    AtTheBrewer() : InTown("PotionShopNpc") { character->_coins = 1000; }
};
struct AtTheShardMerchant : InTown {
    // Enough for seven boxes at 2400: 19000 - 7 * 2400 = 2200. It must also stay below the price
    // of the Dragon's Favourite Box, which the test expects to be out of reach.
    AtTheShardMerchant() : InTown("TrialsShardMerchantNpc") { character->_trials = 19000; }
};
struct AtTheProtector : InTown {
    AtTheProtector() : InTown("AshlandProtectorNpc") {}
};
struct OnTheSquare : PlayedWorld {
    // The trip to Frigidia 2 costs 2500 of these, and the test counts on 2710 being left. Level
    // and purse also decide which places are greyed out.
    OnTheSquare() : PlayedWorld({130.5f, 112.8f}, ClassType::Knight, 60) { character->_coins = 5210; }
};
struct BeforeThePassage : PlayedWorld {
    BeforeThePassage() : PlayedWorld({27, 252}, ClassType::Knight, 60) {}
};

// Somebody with gems, and a server that keeps accounts.
struct WithGems : testing::Test, CharacterWorld {
    // The order matters: the data context is initialized before anything waits on it, and the
    // account is stored first because the character's row needs its id. Load comes last, when both
    // rows have theirs.
    WithGems() {
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        world.Of<Maps>().Open(world);
        client.world.Of<Maps>().Open(client.world);
        DbAccount account;
        account.Login = "Maerwyn";
        // The purchases below are counted from here: 11 are left after the VIP packet and the pet,
        // 6 after the skin.
        account.PremiumGems = 20;
        account.Id = MySqlDataContext::Instance().Wait(DbAccountRepository::CreateWithReturn(account));
        DbCharacter row;
        row.Name = "Maerwyn";
        row.AccountId = account.Id;
        row.Level = 20;
        row.Hp = 500;
        row.Map = MapType::Loren;
        row.X = 130.5f;
        row.Y = 112.8f;
        row.Id = MySqlDataContext::Instance().Wait(DbCharacterRepository::CreateWithReturn(row));
        character = &Load(row, &Last(), account);
        // Every frame of the window also moves the game on and delivers what the database has
        // answered, so a purchase can finish while Until waits. The World::Use above ends with the
        // constructor, hence one of its own here.
        window.onFrame = [this](float) {
            Frames(1);
            const World::Use here(world);
            MySqlDataContext::Instance().Deliver();
        };
    }
    // Members are made in this order and before the constructor's body: the window needs the
    // client's world, and the taps need the window.
    TestDatabase database;
    Client& client = Join();
    Player* character = nullptr;
    Window window{client.world, {1600, 720}};
    Taps player{window};
};
}

TEST_F(AtTheKeeperOfContracts, AContractIsTakenFollowedAndHandedIn) {
    AskThePersonBehind();
    player.Tap("take 0");
    // Both sides are asked: the server must hold the contract, and the button must have gone dead
    // in the window.
    ASSERT_TRUE(player.Until([&] { return character->_contracts.size() == 1 && !player.Item("take 0")->isEnabled(); }));
    player.Picture("contracts");
    // The tier is chosen before the refresh, since the new offers are drawn from the tier chosen
    // at that moment.
    player.Tap("tier");
    player.Tap("choice Tier III");
    player.Tap("refresh");
    ASSERT_TRUE(player.Until([&] {
        return character->_availableContracts[0].tier == TierType::III && !player.Item("refresh")->isEnabled();
    }));
    player.Tap("take 3");
    ASSERT_TRUE(player.Until([&] { return character->_contracts.size() == 2; }));
    {
        // Progress is written straight into the contract instead of being earned by kills. 121.4
        // of 120 is past the goal, so it counts as completed although the two are not equal.
        const World::Use use(world);
        character->_contracts.Set(
            0, {ContractRewardType::Coins, ContractQuestType::LevelRangeKill, TierType::I, true, 121.4f, 120, 3});
    }
    // The window is closed and opened again only after the client's copy knows of the completed
    // contract, because what it knows decides where the window opens.
    player.Key(Qt::Key_Escape);
    ASSERT_TRUE(player.Until(
        [&] { return !window.screens.IsBlocked() && client.Copy<Player>(*character)->_contracts[0].IsCompleted(); }));
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return player.Item("complete 0") && player.Item("resign 1"); }))
        << "the window opens where the contract can be handed in";
    player.Picture("contracts-taken");
    player.Tap("complete 0");
    ASSERT_TRUE(player.Until([&] { return character->_contracts.size() == 1 && character->Coins() > 0; }));
    // With the first contract handed in, the second has moved up from place 1 to 0, so this is the
    // one that was "resign 1" above.
    player.Tap("resign 0");
    player.Tap("yes");
    EXPECT_TRUE(player.Until([&] { return character->_contracts.empty() && !player.Item("resign 0"); }));
    // 4 points less two contracts taken. Neither handing in nor resigning gives a point back.
    EXPECT_EQ(character->_availableContractPoints, 2);
}

TEST_F(AtTheKeeperOfContracts, AfterARebirthTheFirstTierIsDrawnAndAFullInventoryBlocksNothing) {
    // Empties the inventory and adds the sigils one by one. Each takes an entry of its own, so the
    // size of the inventory equals count, which the waits below rely on.
    const auto fill = [&](int count) {
        const World::Use use(world);
        character->_inventory.Clear();
        for (int i = 0; i < count; ++i)
            character->_inventory.Add(GameItem::CreateNew(*ScriptableItem::ClassSigils()[0]));
    };
    {
        // What is left over from a former life: offers of tier V and a finished contract, on a
        // character who is level 1 again. The last refresh is set to 0 so that a new one is
        // already due.
        const World::Use use(world);
        for (int i = 0; i < GameConstants::AvailableContracts; ++i)
            character->_availableContracts.Set(i, {.tier = TierType::V, .count = 100, .metadata = 90});
        character->_contracts.Add(
            {ContractRewardType::Weapon, ContractQuestType::LevelRangeKill, TierType::I, true, 120, 120, 3});
        character->_lastContractRefresh = 0;
        character->GetEntityLevel()->ServerSetLevel(1);
    }
    fill(1000);
    auto& keeper = window.screens.Get<UIContractManagerPanel>();
    // The window judges by the client's copy, so both the thousand things and the new level must
    // have arrived there first. The copy can be null, hence the check before it is used.
    ASSERT_TRUE(player.Until([&] {
        const Player* copy = client.Copy<Player>(*character);
        return copy && copy->InventoryItems().size() == 1000 && copy->CurrentLevel() == 1;
    }));
    AskThePersonBehind();
    player.Tap("complete 0");
    ASSERT_TRUE(player.Until([&] {
        return client.world.Of<GameMessageUIController>().last.text == GameConstants::Messages::NoInventorySpace;
    }));
    // A refusal must leave the window free, because the same button is tapped again once there is
    // room for the weapon.
    EXPECT_FALSE(keeper.IsBusy());
    fill(2);
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->InventoryItems().size() == 2; }));
    player.Tap("complete 0");
    ASSERT_TRUE(player.Until([&] { return character->_contracts.empty(); }));
    player.Tap("On offer");
    // Level 1 allows only the first tier, although the old offers were of the fifth. The refresh
    // then has to replace them with tier I.
    EXPECT_EQ(keeper.tier, 0);
    EXPECT_EQ(keeper.tiers, QStringList{"Tier I"});
    player.Tap("refresh");
    EXPECT_TRUE(player.Until([&] { return character->_availableContracts[0].tier == TierType::I; }));
    character->_availableContractPoints = 0;
    EXPECT_TRUE(player.Until([&] { return keeper.need.startsWith("You earn") && !keeper.offers.At(0).enabled; }));
    player.Picture("contracts-no-points", 160);  // when the notice has gone
}

TEST_F(AtTheBrewer, SixPotionsAreBoughtAndNoneOnCredit) {
    AskThePersonBehind();
    player.Tap("Raspberry Cordial");
    // The amount starts at 1, so this makes 6. At 80 coins each they cost 480 of the 1000.
    player.Tap("+5");
    player.Picture("potions-amount");
    const auto& card = window.screens.Get<ItemInformationWindowUIController>();
    player.Tap("look");
    player.Picture("potions-card");
    player.Tap("close card");  // it lies above the question
    EXPECT_FALSE(card.IsOpen());
    player.Tap("look");
    ASSERT_TRUE(card.IsOpen());
    // While the card is open the keys belong to it: Return must not answer the question
    // underneath, and Escape closes the card alone. The coins still being 1000 proves that nothing
    // was bought.
    player.Key(Qt::Key_Return);
    player.Key(Qt::Key_Escape);
    EXPECT_FALSE(card.IsOpen());
    EXPECT_EQ(character->Coins(), 1000) << "the question waits below";
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return character->Coins() == 520 && character->InventoryItems().size() == 1; }));
    // The six lie in one entry, whose amountOrDurability holds how many there are.
    EXPECT_EQ(character->InventoryItems()[0].amountOrDurability, 6);
    // Touches the same spot once more, as an impatient finger would. It must not open the question
    // for whatever has moved there.
    player.TapAgain();
    EXPECT_FALSE(player.Item("yes")) << "another potion lies under the finger now";
    player.Picture("potions");
    player.Tap("Monk's Bitter");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    EXPECT_FALSE(player.Item("yes")->isEnabled());
    const World::Use use(world);
    // Moved 4 away from the seller, the character loses the shop and the open question with it.
    character->ServerInnerWarp(character->Position() - Vector2{0, 4});
    EXPECT_TRUE(
        player.Until([&] { return !player.Item("yes") && !window.screens.Get<UIPotionShopController>().IsOpen(); }));
}

TEST_F(AtTheShardMerchant, ABoxIsOpenedForTrials) {
    AskThePersonBehind();
    player.Tap("Dragon's Favourite Box");
    ASSERT_TRUE(player.Until([&] { return player.Item("exchange"); }));
    EXPECT_FALSE(player.Item("exchange")->isEnabled());
    player.Tap("Dragon's Lunchbox");
    auto& shop = window.screens.Get<TrialsShopUIController>();
    // What a box holds is left to chance, so boxes are opened until one gives a thing or the
    // trials run out. Each round waits for the server's count, the window's count and the end of
    // the request, or the next tap would come too early.
    for (int64_t left = character->Trials(); !shop.received && left >= 2400; left -= 2400) {  // some hold coins alone
        ASSERT_TRUE(player.Until([&] { return player.Item("exchange")->isEnabled(); }));
        player.Tap("exchange");
        ASSERT_TRUE(player.Until([&] {
            return character->Trials() == left - 2400 && shop.trials == static_cast<double>(left - 2400) &&
                   !shop.IsBusy();
        }));
    }
    // Holds either way: if all the boxes gave coins alone, received stays false and the inventory
    // stays empty.
    EXPECT_EQ(shop.received, !character->InventoryItems().empty());
    player.Picture("mystery-boxes");
}

TEST_F(AtTheProtector, HeSaysWhyAshlandIsClosed) {
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return player.Item("confirm"); }));
    player.Picture("protector");
    player.Tap("confirm");
    EXPECT_TRUE(player.Until([&] { return !player.Item("confirm"); }));
}

TEST_F(OnTheSquare, TheMenuLeadsToFarPlaces) {
    player.Tap("menu");
    player.Picture("menu");
    EXPECT_FALSE(player.Item("Premium")) << "an account that never had gems";
    player.Tap("Party");  // there is none, so the menu stays
    player.Tap("Donate");
    player.Picture("donate");
    player.Key(Qt::Key_Escape);
    player.Tap("menu");
    player.Tap("Travel");
    ASSERT_TRUE(player.Until([&] { return player.Item("Frigidia 2"); }));
    EXPECT_TRUE(!player.Item("Atlantis")->isEnabled() && !player.Item("Ruined Tower 5")->isEnabled())
        << "too low, and too dear";
    player.Picture("travel");
    player.Tap("Frigidia 2");
    EXPECT_TRUE(player.Until([&] { return character->MapType() == MapType::Frigidia && character->Coins() == 2710; }));
}

// Each person of each town has a window, or says why not.
TEST_F(OnTheSquare, EverybodyHasSomethingToOffer) {
    ASSERT_TRUE(player.Until([&] { return player.Item("pvp"); }));
    // The client's world this time, since clicks on people are handled there. The clicks are made
    // directly, without walking to anybody.
    const World::Use use(client.world);
    const auto log = Log::Subscribe(
        [](const LogMessage& line) { EXPECT_EQ(line.text.find("has no window"), std::string::npos) << line.text; });
    for (const MapContent& map : *Maps::Content())
        for (const NeutralNpcPlacement& each : map.characters) NeutralNpc::OnClick(each);
    // Log lines are handed to subscribers here, so this has to happen while log is still alive, or
    // the expectation would see none of them.
    Log::Deliver();
}

TEST_F(WithGems, TheyBuyTimePetsAndSkins) {
    player.Tap("menu");
    player.Tap("Premium");
    player.Picture("premium");
    player.Tap("take VIP packet");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return character->IsVipActive() && !player.Item("take VIP packet"); }));
    player.Tap("Pets");
    player.Picture("premium-pets");
    player.Tap("take Skeleton Pet 14 days");
    player.Tap("yes");
    ASSERT_TRUE(player.Until(
        [&] { return character->InventoryItems().size() == 1 && character->_availablePremiumGems == 11; }));
    player.Tap("Skins");
    player.Tap("take Vampire Skin");
    player.Tap("yes");
    ASSERT_TRUE(player.Until(
        [&] { return character->_premiumSkins.size() == 1 && player.Item("gems")->property("text") == "6"; }));
    // The skin is owned now, so the same button asks nothing: the first tap puts it on, the next
    // one takes it off again.
    player.Tap("take Vampire Skin");
    ASSERT_TRUE(player.Until([&] { return character->_skin == CharacterSkinType::FemaleVampire; }));
    player.Picture("premium-skins");
    player.Tap("take Vampire Skin");
    EXPECT_TRUE(player.Until([&] { return character->_skin != CharacterSkinType::FemaleVampire; }));
}

TEST_F(BeforeThePassage, WhoRanAheadOfTheServerGoesOn) {
    const auto& curtain = window.screens.Get<LoadingOverlay>();
    ASSERT_TRUE(
        player.Until([&] { return !curtain.IsOpen() && client.Copy<Player>(*character) && window.item.Ready(); }));
    const Player& own = *client.Copy<Player>(*character);
    // Moves only the client's copy, 4 beyond where the server has him. The client takes him for
    // gone through the passage and draws the curtain, while the server has no reason to send him
    // anywhere.
    own.Owner().SetPosition({27, 256});  // the server has not heard of these steps
    ASSERT_TRUE(player.Until([&] { return curtain.IsOpen(); }));
    const double since = client.world.Now();
    // No change of map is coming, so the client has to let him go by itself, in under 2 seconds of
    // its own time. Only then can the held key carry him through for the server too.
    ASSERT_TRUE(player.Until([&] { return own.CanMove(); }));
    EXPECT_LT(client.world.Now() - since, 2);
    player.Key(Qt::Key_W, true);
    EXPECT_TRUE(player.Until([&] { return character->MapType() == MapType::Frigidia; }));
    player.Key(Qt::Key_W, false);
}
