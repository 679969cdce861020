#include "client/PlayedWorld.h"
#include "client/screens/services/StorageUIController.h"
#include "entities/Monster.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "items/PlayerStorage.h"
#include "skills/PlayerSkills.h"
#include "world/maps/NeutralNpc.h"

namespace {
constexpr Vector2 Meadow{60, 130};

const NeutralNpcPlacement& Person(const char* component) {
    for (const MapContent& map : *Maps::Content())
        for (const NeutralNpcPlacement& each : map.characters)
            if (each.component == component) return each;
    throw std::logic_error(component);
}

struct AtTheKeeper : PlayedWorld {
    AtTheKeeper() : PlayedWorld(Person("StorageNpc").centre + Vector2{0, -1}) {}
};
}

TEST_F(AtTheKeeper, ThingsAreStoredAndTakenBackUntilOneWalksAway) {
    auto& storage = window.screens.Get<StorageUIController>();
    {
        const World::Use use(world);
        for (const char* name : {"1.KettleHelmet", "1.CopperOre"}) character->ServerAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode(name)), 0, 5), 5);
    }
    ASSERT_TRUE(player.Until([&] {
        const Player* copy = client.Copy<Player>(*character);
        return copy && copy->InventoryItems().size() == 2;
    }));
    {
        const World::Use there(client.world);
        NeutralNpc::OnClick(Person("StorageNpc"));
    }
    ASSERT_TRUE(player.Until([&] { return storage.Inventory()->rows.rowCount() == 2; }));
    player.Tap("next Kettle Helmet");
    EXPECT_TRUE(player.Until([&] { return storage.Storage()->rows.rowCount() == 1 && character->Storage().Count() == 1; }));
    EXPECT_EQ(storage._storageCapacity, "1 / 200");
    player.Picture("storage");
    player.Tap("back Kettle Helmet");
    EXPECT_TRUE(player.Until([&] { return character->Storage().Count() == 0 && storage.Inventory()->rows.rowCount() == 2; }));
    const World::Use use(world);
    character->ServerInnerWarp(character->Position() - Vector2{0, 4});
    EXPECT_TRUE(player.Until([&] { return !storage.IsOpen(); }));
}
