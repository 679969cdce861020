/*
 * Buys premium goods with an account's gems and compares the player in memory with what the
 * database holds. The fixture stores the server's row, an account and a character, and Enter loads
 * a player from these rows; a second call gives another player made from the stored state alone.
 * Ask sends purchases and plays two frames, while Buy also finishes the database work and delivers
 * its answers. Between the two lies the moment when a purchase is stored but the player has not
 * heard of it.
 */
#include "foundation/UtcTicks.h"
#include "items/PlayerStorage.h"
#include "persistence/repositories/Server.h"
#include "player/PlayerLoading.h"
#include "support/Characters.h"
#include "support/TestDatabase.h"
#include "world/GlobalEventController.h"
#include <gmock/gmock.h>

using namespace testing;
using enum PremiumItemType;

namespace {
// In ticks, so that a difference of two times divided by it gives days.
constexpr int64_t Day = 24 * 3600 * UtcTicks::PerSecond;

// An account with ten gems, its character, and a server that keeps both.
struct Premium : Test, CharacterWorld {
    static void SetUpTestSuite() { ScriptableItem::InitCache(); }
    Premium() {
        MySqlDataContext::Initialize(database.settings);
        context.Wait(DbServerDataRepository::Create(DbServerData()));
        bonus = Templates::Create(world, GlobalEventController::Template).Get<GlobalEventController>();
        DbAccount account;
        account.Login = "Ann";
        account.PremiumGems = 10;
        DbCharacter row;
        row.AccountId = context.Wait(DbAccountRepository::CreateWithReturn(account));
        row.Name = "Ann";
        row.Level = 1;
        row.Hp = 50;
        row.Map = MapType::Loren;
        context.Wait(DbCharacterRepository::CreateWithReturn(row));
        ann = &Enter();
    }
    ~Premium() override { context.Finish(); }

    // As after a restart: from what is stored alone.
    Player& Enter() {
        const DbAccount account = Account();
        Player& player =
            Load(*context.Wait(DbCharacterRepository::GetCharacterSelectByName("Ann", account.Id)), &link, account);
        Frames(3);
        return player;
    }
    DbAccount Account() { return *context.Wait(DbAccountRepository::GetAccountByLoginAsync("Ann")); }
    void Ask(std::vector<PremiumItemType> types) {
        {
            // The purchases leave together without a frame between them, like a button pressed
            // several times. The block puts the server's world back in use before frames are
            // played.
            const World::Use there(client.world);
            for (const PremiumItemType type : types) client.Copy<Player>(*ann)->CmdBuyPremiumItem(type);
        }
        Frames(2);
    }
    void Buy(std::vector<PremiumItemType> types) {
        Ask(std::move(types));
        context.Finish();
        // First the database finishes, then its answers are handed over, then frames let the
        // waiting requests act on them.
        context.Deliver();
        Frames(3);
    }

    TestDatabase database;
    World::Use use{world};
    MySqlDataContext& context = MySqlDataContext::Instance();
    Client& client = Join();
    Connection& link = Last();
    GlobalEventController* bonus = nullptr;
    Player* ann = nullptr;
};
}

TEST_F(Premium, GemsAndWhatTheyBuyAreStoredInOneStep) {
    EXPECT_TRUE(ann->_premiumShopAvaiable);
    ann->ServerSavePlayerState(true);  // what it waits for meanwhile keeps nobody from buying
    ann->ServerRequest([]() -> Routine { co_await NextFrame{}; }());
    // Three presses, but the tables must show a single pet and 7 of the 10 gems left.
    Ask({PetSkeleton_14, PetSkeleton_14, XpBoost_1});
    EXPECT_TRUE(ann->HasRequests()) << "whoever leaves now stays until it is through";
    context.Finish();
    // The server dies here, before it has heard of it.
    Player& again = Enter();
    EXPECT_EQ(again._availablePremiumGems, 7) << "once, however often it was pressed";
    ASSERT_EQ(again.InventoryItems().size(), 1u);
    EXPECT_NEAR(static_cast<double>(again.InventoryItems()[0].premiumDuration - UtcTicks::Now()) / Day, 14, 0.01);
    again.Owner().Destroy();
    context.Deliver();
    Frames(3);
    EXPECT_EQ(ann->_availablePremiumGems, 7);

    Buy({SkinFemaleVampire});
    // She has this skin already, so it must not be listed a second time.
    Buy({SkinFemaleVampire});
    Buy({XpBoost_2});
    Buy({VIP});
    Buy({static_cast<PremiumItemType>(77)});  // too dear, and unknown
    EXPECT_EQ(ann->_availablePremiumGems, 0);
    EXPECT_THAT(ann->_premiumSkins.All(), ElementsAre(CharacterSkinType::FemaleVampire));
    EXPECT_FALSE(ann->IsVipActive());
    EXPECT_NEAR(bonus->XpBonusEnd(), 7200, 10);
    EXPECT_NEAR(context.Wait(DbServerDataRepository::GetLast())->XpBoostTime, 7200, 10);
    EXPECT_EQ(Account().UsedPremiumGems, 10);
}

TEST_F(Premium, NothingIsGivenForGemsThatAreGone) {
    // Spent elsewhere, while the character still shows them.
    const auto spend = [id = ann->AccountId()](DbConnection& connection) {
        DbAccountRepository::UpdateUsedPremiumGems(connection, id, 10);
        return true;
    };
    EXPECT_TRUE(context.Wait(context.Write(ann->AccountId(), spend, false)));
    Buy({PetSkeleton_30});
    Settle();
    EXPECT_EQ(ann->_availablePremiumGems, 0) << "the refusal brings the right number";
    // Raises the number in memory again, so that the player seems able to pay and only the stored
    // account can refuse.
    ann->_availablePremiumGems = 10;
    Buy({XpBoost_5});
    Buy({VIP});
    Buy({SkinHolyWarrior});
    EXPECT_TRUE(ann->InventoryItems().empty() && ann->_premiumSkins.empty() && !ann->IsVipActive());
    EXPECT_LE(bonus->XpBonusEnd(), 0);
    EXPECT_EQ(Account().UsedPremiumGems, 10);
}

TEST_F(Premium, WhatWasBoughtForDaysEnds) {
    Buy({VIP});
    Buy({PetSkeleton_14});
    EXPECT_EQ(ann->_availablePremiumGems, 1);
    GameItem pet = ann->InventoryItems()[0];
    ann->Equipment().ServerEquip(EquipmentSlotType::Pet, pet);
    ann->ServerSavePlayerState(true);
    context.Finish();
    Player& again = Enter();
    EXPECT_NEAR(static_cast<double>(again._vipEndDate - UtcTicks::Now()) / Day, 30, 0.01);
    // Nothing may vanish while its time still runs; the same number of frames below is enough to
    // remove what has ended.
    Frames(4 * 20);
    EXPECT_TRUE(again.InventoryItems().size() == 1 && !again.Equipment().Pet().IsEmpty());
    // Sets the end one tick into the past. The inventory and the equipment each hold the pet, so
    // both get the changed item.
    pet.SetVipDuration(UtcTicks::Now() - 1);
    again.ServerInventorySetItem(pet, 0);
    again.Equipment().ServerEquip(EquipmentSlotType::Pet, pet);
    again._vipEndDate = UtcTicks::Now() - 1;
    Frames(4 * 20);
    EXPECT_TRUE(again.InventoryItems().empty() && again.Equipment().Pet().IsEmpty() && !again.IsVipActive());
}
