/*
 * Tries the storage keeper, the class trainer and the skill buttons from the tap in the client's
 * window to the change on the server. The fixtures put coins, skills and weapons straight on the
 * server's character, and the tests wait until the client's copy has what they need before they
 * open a panel. Results are read from the server's objects or from what the window shows.
 * World::Use says which side a direct call is meant for: world for the server, client.world for
 * the panels.
 */
#include "client/InTown.h"
#include "client/screens/character/ClassTrainerPanel.h"
#include "client/screens/items/StorageUIController.h"
#include "entities/Monster.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "items/PlayerStorage.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"

namespace {
constexpr Vector2 Meadow{60, 130};

struct AtTheKeeper : InTown {
    AtTheKeeper() : InTown("StorageNpc") {}
};
struct WithASkill : PlayedWorld {
    WithASkill() : PlayedWorld(Meadow, ClassType::Knight, 30) {
        const World::Use use(world);
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon,
            GameItemFactory::CreateStartingWeapon(
                ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode("1.ShortSword"))));
        auto& skills = *character->Get<PlayerSkills>();
        skills.ServerLoad({}, {});
        // MightySlash lands on slot 0 and Rush on slot 1. The buttons "skill 0" and "skill 1" in
        // the test stand for these slots.
        for (uint8_t slot = 0; const SkillType type : {SkillType::MightySlash, SkillType::Rush}) {
            skills._skills.Set(type, {3, type});
            skills._equipedSkills.Set(slot++, {type});
        }
        // The stat is raised before the mana is reset, so that the reset can reckon with it.
        character->_stats.Set(StatType::Intelligence, 100);
        character->Get<PlayerMana>()->ServerReset();
    }
};
struct AtTheTrainer : InTown {
    AtTheTrainer() : InTown("ClassTrainerNpc", 5) {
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
        for (const char* name : {"1.KettleHelmet", "1.CopperOre"})
            character->ServerAddItemToInventory(
                GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode(name)), 0, 5), 5);
    }
    // The panel is opened only when both things have reached the client, so its rows are complete
    // from the start.
    ASSERT_TRUE(player.Until([&] {
        const Player* copy = client.Copy<Player>(*character);
        return copy && copy->InventoryItems().size() == 2;
    }));
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return storage.InventoryRows()->rowCount() == 2; }));
    // Counts rows and not pieces: a stack of any size is one row on its side.
    const auto lie = [&](int carried, int stored) {
        return storage.InventoryRows()->rowCount() == carried && storage.StorageRows()->rowCount() == stored;
    };
    player.Tap("move Kettle Helmet");
    // The rows alone are not enough: the next move has to wait until the screen is no longer busy
    // with this one.
    ASSERT_TRUE(player.Until([&] { return lie(1, 1) && !storage.IsBusy(); }));
    EXPECT_EQ(storage._storageCapacity, "1 / 200");
    player.Tap("move Copper Ore");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); })) << "how many of the stack?";
    player.Picture("storage-amount");
    player.Tap("yes");
    // Yes without a change of the amount stores one of the five. Four stay behind, so the ore has
    // a row on each side: lie(1, 2) with the helmet stored.
    ASSERT_TRUE(player.Until([&] { return lie(1, 2); }));
    const int ore = GetScriptedStableHashCode("1.CopperOre");
    EXPECT_EQ(character->CountInventoryItems(ore), 4);
    player.Picture("storage");
    player.Tap("Kettle Helmet");
    player.Tap("Withdraw");
    ASSERT_TRUE(player.Until([&] { return lie(2, 1); }));
    // The remaining four join the one already stored. That gives 5 in a single row, and only the
    // helmet is still carried: lie(1, 1).
    player.Tap("all Copper Ore");
    EXPECT_TRUE(player.Until([&] { return character->Storage().CountStorageItems(ore) == 5 && lie(1, 1); }));
    const World::Use use(world);
    // Puts the character four units away on the server. Nobody closes the panel, so it has to go
    // because of the distance.
    character->ServerInnerWarp(character->Position() - Vector2{0, 4});
    EXPECT_TRUE(player.Until([&] { return !storage.IsOpen(); }));
}

TEST_F(WithASkill, ItsButtonStrikesAndRests) {
    Monster* monster = nullptr;
    {
        const World::Use use(world);
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", Meadow + Vector2{1.5f, 0});
        monster = made.Get<Monster>();
        // The 1000 is its life: the wait after the tap takes anything below it for a hit.
        monster->ServerSetup(Meadow + Vector2{1.5f, 0}, {1, 1000, 1, 1, 0, 0, 0, 1}, false);
        server.Spawn(made);
    }
    // More than one in view means that the monster is on the stage beside the character. The
    // client's copy is needed too, or the skill would have no target.
    ASSERT_TRUE(player.Until(
        [&] { return window.item.Ready() && window.item.Stage().InView() > 1 && client.Copy<Monster>(*monster); }));
    player.Tap("skill 0");
    ASSERT_TRUE(player.Until([&] { return monster->Hp() < 1000; }));
    player.Picture("skills", 6);
    const auto rests = [&](const char* skill) { return player.Item(skill)->property("wait").toDouble() > 0; };
    EXPECT_TRUE(rests("skill 0"));
    ASSERT_TRUE(player.Until([&] { return !rests("skill 1"); }));  // the others for a moment only
    // Key 2 is the second button, slot 1 with Rush, and the Dazzle on the monster shows that this
    // skill struck.
    player.Key(Qt::Key_2);
    EXPECT_TRUE(player.Until([&] {
        // Entered anew at each look and left again, so the server's world is not held while the
        // player goes on between two looks.
        const World::Use use(world);
        return monster->ContainsActiveDebuff(DebuffType::Dazzle);
    }));
}

TEST_F(AtTheTrainer, ALessonPutsItsSkillUnderTheThumb) {
    // The coins have to be known to the client before the trainer is asked, as the lesson is paid
    // from them.
    ASSERT_TRUE(player.Until([&] {
        const Player* copy = client.Copy<Player>(*character);
        return copy && copy->Coins() == 1000;
    }));
    AskThePersonBehind();
    player.Tap("Mighty Slash");
    EXPECT_TRUE(player.Until([&] { return !player.Item("Learn")->isEnabled(); })) << "too early";
    player.Tap("Slash");
    player.Tap("Learn");
    // The lesson costs 150 of the 1000 coins. The button to upgrade shows that the client too
    // knows the skill as learned.
    ASSERT_TRUE(player.Until([&] { return character->Coins() == 850 && player.Item("Upgrade"); }));
    player.Picture("trainer");
    {
        const World::Use there(client.world);
        window.screens.Get<ClassTrainerPanel>().CloseAction();
    }
    // The character started without skills, so the first one learned must take slot 0 by itself.
    EXPECT_TRUE(player.Until([&] { return player.Item("skill 0")->property("picture") == "icons/skills:Slash"; }));
}

TEST_F(AtTheTrainer, TheChosenSkillIsRememberedAndPricedAlsoAtItsHighestLevel) {
    {
        const World::Use use(world);
        // Set straight to its highest level on the server, since no lesson is left to be bought
        // for it then.
        const auto most = static_cast<uint16_t>(ScriptableSkill::Find(SkillType::MightySlash)->MaxLevel);
        character->Get<PlayerSkills>()->_skills.Set(SkillType::MightySlash, {most, SkillType::MightySlash});
    }
    auto& trainer = window.screens.Get<ClassTrainerPanel>();
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return trainer.IsOpen(); }));
    const World::Use there(client.world);
    trainer.SkillOnClickAction(static_cast<int>(SkillType::MightySlash));
    // Closing and showing again is what puts the memory to the test: Lesson must still be the one
    // chosen before.
    trainer.CloseAction();
    trainer.Show();
    EXPECT_EQ(trainer.Lesson()->name, "Mighty Slash");
    // There is no next level to pay for here, and still the price must be a line that begins with
    // its usual words.
    EXPECT_TRUE(trainer.Lesson()->level.endsWith("(Max)") && trainer.Lesson()->price.startsWith("Cost: "));
    player.Picture("trainer-highest");
}
