#include "client/PlayedWorld.h"
#include "client/screens/hud/DarkDimensionBlock.h"
#include "client/screens/items/InventoryUIController.h"
#include "view/ChatUIController.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/instances/Portals.h"

struct GoingDown : PlayedWorld {
    GoingDown() : PlayedWorld({60, 130}, ClassType::Knight, 20) {
        const World::Use use(world);
        world.Create("Events", [](Object& object) { object.Add<DarkDimensionInstanceController>(); });
        character->ServerAddItemToInventory(map, 2);
    }
    const GameItem map = GameItem::CreateNew(ScriptableItem::GetMap(TierType::I), 0, 1);
};

TEST_F(GoingDown, AMapOpensAPortalBehindWhichElitesWait) {
    auto& bag = window.screens.Get<InventoryUIController>();
    auto& block = window.screens.Get<DarkDimensionBlock>();
    player.Tap("inventory");
    ASSERT_TRUE(player.Until([&] { return bag.AllRows()->rowCount() == 1; }));
    player.Tap(QString::fromStdString(std::string(map.Name())));
    player.Tap("Use");
    ASSERT_TRUE(player.Until([&] { return player.Item("level 1"); }));
    player.Picture("dimension-levels");
    player.Tap("level 1");
    DimentsionPortal* portal = nullptr;
    ASSERT_TRUE(player.Until([&] { return (portal = client.world.Find<DimentsionPortal>()) && window.item.Ready() && !player.Item("level 1"); }));
    EXPECT_EQ(character->CountInventoryItems(map.hashId), 1);
    player.Picture("dimension-portal");
    const Vector2 off = portal->Position() - character->Position();
    player.Touch({800 + off.x * 60, 720 * 0.54 - off.y * 60 - 40});            // a unit has 60 pixels
    ASSERT_TRUE(player.Until([&] { return character->InstanceDungeonId() != 0; }));
    ASSERT_TRUE(player.Until([&] { return block.depth == "Level: 1" && block.kills == "0/35" && block.timer.startsWith("19:") && window.item.Ready(); }));
    ASSERT_TRUE(player.Until([&] { return window.item.Stage().InView() > 1; }));
    player.Picture("dark-dimension", 60);
    character->Owner().SetPosition(world.Find<DarkDimensionInstanceExit>()->Position() + Vector2{0, -1});
    player.Until([&] { return client.world.Find<DarkDimensionInstanceExit>(); });
    client.world.Find<DarkDimensionInstanceExit>()->CmdEnter();
    EXPECT_TRUE(player.Until([&] { return block.depth.isEmpty() && !character->InstanceDungeonId(); }));
}
