#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/items/LootPanel.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "items/drops/GameLootManager.h"
#include "items/drops/Loot.h"
#include "support/Characters.h"
#include "view/PlayerPrefs.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

namespace {

constexpr Vector2 Meadow{60, 130};

GameItem Make(const char* name, int amount = 0, RarityType rarity = {}, std::initializer_list<PerkType> perks = {}, std::initializer_list<uint8_t> rolls = {}) {
    const std::vector<uint8_t> scores{50, 50, 50};
    const ScriptableItem& definition = ScriptableItem::GetItem(GetScriptedStableHashCode(name));
    return GameItem::CreateNew(definition, 0, amount, {}, rarity, std::vector(perks), std::vector(rolls), definition.Is<EquipmentItem>() ? scores : std::vector<uint8_t>());
}

// A character on a meadow with a few belongings, and its client's window.
struct Bags : testing::Test, CharacterWorld {
    Bags() {
        window.onFrame = [this](float) { Frames(1); };
        world.Of<Maps>().Open(world);
        client.world.Of<Maps>().Open(client.world);
        character = &Spawn("Maerwyn", Meadow, &Last(), ClassType::Knight, 12);
        const World::Use use(world);
        character->ServerAddCoins(1234567);
        for (const GameItem& item : {Make("1.ShortSword", 0, RarityType::Magic, {PerkType::Strength}, {70}), Make("1.KettleHelmet"), Make("1.HealthPotion", 25)})
            character->ServerAddItemToInventory(item, item.amountOrDurability);
    }
    void Picture(const char* file) {
        int frames = 0;
        if (qEnvironmentVariableIsSet("PICTURES")) player.Until([&] { return ++frames > 24 && window.item.Ready(); }), player.Picture(file);
    }
    SmallWorld::Client& client = Join();
    Player* character = nullptr;
    Window window{client.world, {qEnvironmentVariableIntValue("WIDE") ? qEnvironmentVariableIntValue("WIDE") : 1600, 720}};
    Taps player{window};
};

}  // namespace

TEST_F(Bags, AnItemIsComparedPutOnAndTakenOff) {
    auto& bag = window.screens.Get<InventoryUIController>();
    {
        const World::Use use(world);
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon, Make("1.SmallAxe"));
    }
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 3 && player.Item("slot 0"); }));
    EXPECT_EQ(bag._zens, 1234567);
    player.Tap("Magic Short Sword");
    ASSERT_TRUE(player.Until([&] { return bag.Info()->shown; }));
    EXPECT_TRUE(bag.Equipment()->info.shown) << "the worn one stands beside it";
    EXPECT_TRUE(bag.Info()->facts.front().toMap()["compare"].toString().contains("font"));
    Picture("inventory.png");
    player.Tap("Equip");
    ASSERT_TRUE(player.Until([&] { return character->Equipment().Weapon().IsSword(); }));
    EXPECT_FALSE(bag.Info()->shown || bag.Equipment()->info.shown);
    player.Tap("slot 0");
    player.Tap("Unequip");
    EXPECT_TRUE(player.Until([&] { return character->Equipment().Weapon().IsEmpty() && bag.AllRows()->rowCount() == 4; }));
    bag.ShowTab(static_cast<int>(InventoryTab::Potions));
    EXPECT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 1; }));
    player.Key(Qt::Key_Escape, true);
    EXPECT_FALSE(bag.IsOpen());
}

TEST_F(Bags, PartOfAStackIsDroppedFoundAndTaken) {
    auto& loot = window.screens.Get<LootPanel>();
    const int potion = GetScriptedStableHashCode("1.HealthPotion");
    player.Tap("inventory");
    player.Tap("Raspberry Cordial");
    player.Tap("Drop");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    EXPECT_EQ(character->CountInventoryItems(potion), 25) << "it asks first";
    Picture("drop.png");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return character->CountInventoryItems(potion) == 24; }));
    player.Key(Qt::Key_Escape, true);
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {GameItemFactory::CreateCoins(150), Make("1.KettleHelmet"), Make("1.Mace", 0, RarityType::Rare)}, Meadow + Vector2{0, 1});
        GameLootManager::CreateLoot(character, {GameItemFactory::CreateCoins(50)}, Meadow + Vector2{1, 0});
    }
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->ClientLootNear(3).size() == 3; }));
    player.Tap("pick up");
    ASSERT_TRUE(player.Until([&] { return loot.IsOpen() && loot.rows.rowCount() == 4; }));
    EXPECT_EQ(loot.rows.At(0).text, "200 coins");
    EXPECT_EQ(loot.rows.At(1).text, "Rare Mace");
    Picture("loot.png");
    const int64_t coins = character->Coins();
    player.Tap("take 200 coins");
    ASSERT_TRUE(player.Until([&] { return character->Coins() == coins + 200 && loot.rows.rowCount() == 3; }));
    player.Tap("Rare Mace");
    ASSERT_TRUE(player.Until([&] { return player.Item("close card"); }));
    Picture("item.png");
    player.Tap("close card");
    player.Tap("take all");
    ASSERT_TRUE(player.Until([&] { return !loot.IsOpen(); })) << "nothing is left";
    EXPECT_EQ(character->CountInventoryItems(potion), 25);
}

TEST_F(Bags, WhoWalksAwayLeavesTheLoot) {
    auto& loot = window.screens.Get<LootPanel>();
    {
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {Make("1.KettleHelmet")}, Meadow + Vector2{0, 1});
    }
    player.Tap("pick up");
    ASSERT_TRUE(player.Until([&] { return loot.IsOpen(); }));
    const World::Use use(world);
    character->ServerInnerWarp(Meadow - Vector2{0, 6});
    EXPECT_TRUE(player.Until([&] { return !loot.IsOpen(); }));
}

TEST_F(Bags, APlaceForQuickUseIsFilledUsedAndRemembered) {
    auto& quick = window.screens.Get<UsableItemsUIManager>();
    const int potion = GetScriptedStableHashCode("1.HealthPotion");
    player.Tap("quick 1");
    ASSERT_TRUE(player.Until([&] { return player.Item("Raspberry Cordial x25"); }));
    Picture("usable.png");
    player.Tap("Raspberry Cordial x25");
    ASSERT_TRUE(player.Until([&] { return quick.buttons.At(1).item.corner == "25"; }));
    EXPECT_EQ(std::get<int>(client.world.Of<PlayerPrefs>().values["BindedUsableItemHash1"]), potion);
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(1);
    }
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->Hp() < 10; }));
    player.Tap("quick 1");
    EXPECT_TRUE(player.Until([&] { return quick.wait > 0; }));
    EXPECT_TRUE(player.Until([&] { return character->CountInventoryItems(potion) == 24 && quick.buttons.At(1).item.corner == "24"; }));
    Picture("quick.png");
}
