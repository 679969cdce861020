#include "client/PlayedWorld.h"
#include "client/screens/services/ClassTrainerPanel.h"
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
struct WithASkill : PlayedWorld {
    WithASkill() : PlayedWorld(Meadow, ClassType::Knight, 30) {
        const World::Use use(world);
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon, GameItemFactory::CreateStartingWeapon(ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode("1.ShortSword"))));
        auto& skills = *character->Get<PlayerSkills>();
        skills.ServerLoad({}, {});
        for (uint8_t slot = 0; const SkillType type : {SkillType::MightySlash, SkillType::Rush}) skills._skills.Set(type, {3, type}), skills._equipedSkills.Set(slot++, {type});
        character->_stats.Set(StatType::Intelligence, 100);
        character->Get<PlayerMana>()->ServerReset();
    }
};
struct AtTheTrainer : PlayedWorld {
    AtTheTrainer() : PlayedWorld(Person("ClassTrainerNpc").centre + Vector2{0, -1}, ClassType::Knight, 5) {
        const World::Use use(world);
        character->Get<PlayerSkills>()->ServerLoad({}, {});
        character->ServerAddCoins(1000);
    }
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

TEST_F(WithASkill, ItsButtonStrikesAndRests) {
    Monster* monster = nullptr;
    {
        const World::Use use(world);
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", Meadow + Vector2{1.5f, 0});
        monster = made.Get<Monster>();
        monster->ServerSetup(Meadow + Vector2{1.5f, 0}, {1, 1000, 1, 1, 0, 0, 0, 1}, false);
        server.Spawn(made);
    }
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1 && client.Copy<Monster>(*monster); }));
    player.Tap("Mighty Slash");
    ASSERT_TRUE(player.Until([&] { return monster->Hp() < 1000; }));
    player.Picture("skills", 6);
    const auto rests = [&](const char* skill) { return player.Item(skill)->property("wait").toDouble() > 0; };
    EXPECT_TRUE(rests("Mighty Slash"));
    ASSERT_TRUE(player.Until([&] { return !rests("Rush"); }));      // the others for a moment only
    player.Key(Qt::Key_2);
    EXPECT_TRUE(player.Until([&] {
        const World::Use use(world);
        return monster->ContainsActiveDebuff(DebuffType::Dazzle);
    }));
}

TEST_F(AtTheTrainer, ALessonPutsItsSkillUnderTheThumb) {
    ASSERT_TRUE(player.Until([&] {
        const Player* copy = client.Copy<Player>(*character);
        return copy && copy->Coins() == 1000;
    }));
    {
        const World::Use there(client.world);
        NeutralNpc::OnClick(Person("ClassTrainerNpc"));
    }
    player.Tap("lesson Mighty Slash");
    EXPECT_TRUE(player.Until([&] { return !player.Item("learn")->isEnabled(); })) << "too early";
    player.Tap("lesson Slash");
    player.Tap("learn");
    ASSERT_TRUE(player.Until([&] { return character->Coins() == 850; }));
    player.Picture("trainer");
    {
        const World::Use there(client.world);
        window.screens.Get<ClassTrainerPanel>().CloseAction();
    }
    EXPECT_TRUE(player.Until([&] { return player.Item("Slash"); }));
}
