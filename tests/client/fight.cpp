/*
 * Fights on a meadow through the real controls: taps on figures, the attack and loot buttons, two
 * thumbs at once, and keys. Monsters, loot and equipment are made in the server's world, and the
 * tests then wait until the client has its copy, act through the window, and read the outcome from
 * health on the server or from the target bar, texts, effects and sounds on the client. A first
 * tap on a monster selects and a second one attacks, while the attack button chooses a target by
 * itself. Waiting for the client's copy comes before touching, since a figure that is not drawn
 * cannot be hit.
 */
#include "client/PlayedWorld.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "client/screens/hud/TargetBar.h"
#include "entities/Monster.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "items/drops/GameLootManager.h"
#include "skills/Skills.h"
#include "support/Armed.h"
#include "view/AudioController.h"
#include "view/ChatUIController.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/PlayerPrefs.h"
#include "view/StartupManager.h"
#include "view/WalkInput.h"
#include <gmock/gmock.h>
#include <set>

namespace {

constexpr Vector2 Meadow{60, 130};

struct Fight : PlayedWorld {
    Fight() : PlayedWorld(Meadow, ClassType::Knight, 5) {}
    Monster& Make(Vector2 place, int health, const char* kind = "Monster/SulkingMushroom") {
        const World::Use use(world);
        Object& made = Templates::Create(world, kind, place);
        Monster& monster = *made.Get<Monster>();
        // The second of these numbers is the health that the tests count on. The set-up precedes
        // Spawn, so the monster has its place and values by the time it is spawned.
        monster.ServerSetup(place, {1, health, 1, 1, 0, 0, 0, 1}, false);
        server.Spawn(made);
        monster.ServerAddDebuff(DebuffType::Slow, 100, 1000);  // it does not stroll out of reach
        return monster;
    }
    // Waits until the monster is drawn, and puts the finger on it.
    void Touch(const Monster& monster) {
        // The finger goes to the place where the client draws the figure, which can lag behind the
        // server's. Callers wait for the client's copy first; without one the ASSERT ends this
        // function, though not the test.
        const auto* seen = client.Copy<Monster>(monster);
        ASSERT_TRUE(seen);
        ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1; }));
        player.TouchFigure([&] { return seen->Get<Figure>()->Look().place; });
    }
};

}  // namespace

TEST_F(Fight, TheFirstTapSelectsTheSecondFightsToTheEnd) {
    // A slow connection that loses one message in a hundred, so the effects of taps and blows are
    // waited for and not expected at once.
    PlayFromAfar({.roundTrip = 0.12, .jitter = 0.02, .loss = 0.01});
    Monster& monster = Make(Meadow + Vector2{1.2f, 0}, 6);
    // Becomes empty when the monster is gone, after which the plain reference must not be read.
    // Hence the wait for damage asks !alive before Hp(): a first blow may take all 6.
    const Ref<Monster> alive = &monster;
    // A set, because sounds may repeat and come in varying order; the check at the end asks which
    // names occurred at all.
    struct Ear : Tracked {
        std::set<std::string> heard;
    } ear;
    client.world.Of<AudioController>().OnSound.Listen(
        &ear, [&](const AudioController::Clip& clip) { ear.heard.insert(clip.name); });
    auto& target = window.screens.Get<TargetBar>();
    ASSERT_TRUE(player.Until([&] { return player.Item("attack") && client.Copy<Monster>(monster); }));
    Touch(monster);
    ASSERT_TRUE(player.Until([&] { return target.name == "Sulking Mushroom"; })) << target.name.toStdString();
    EXPECT_FALSE(target.attacked);
    EXPECT_EQ(target.note, "Tap again") << "as long as he has never fought";
    EXPECT_EQ(monster.Hp(), 6);
    Touch(monster);
    ASSERT_TRUE(player.Until([&] { return target.attacked; }));
    ASSERT_TRUE(player.Until([&] { return !alive || monster.Hp() < 6; }));
    ASSERT_TRUE(player.Until([&] { return !alive; }));
    EXPECT_TRUE(player.Until([&] { return !client.world.Of<WorldView>().texts.empty(); }))
        << "the last blow has its number too";
    EXPECT_TRUE(player.Until([&] { return target.name.isEmpty(); }));
    EXPECT_TRUE(ear.heard.contains("squeak-dies") && (ear.heard.contains("punch") || ear.heard.contains("critical")));
    EXPECT_EQ(client.world.Of<AudioController>().music, "town");
    player.Picture("fallen", 8);
}

// What is said lies over the world.
TEST_F(Fight, TheSecondOfTwoQuickTapsCountsAlsoWhenSomebodySpeaks) {
    Monster& monster = Make(Meadow - Vector2{0, 2}, 1000);
    const auto& target = window.screens.Get<TargetBar>();
    ASSERT_TRUE(player.Until([&] { return player.Item("attack") && client.Copy<Monster>(monster); }));
    Touch(monster);
    ASSERT_TRUE(player.Until([&] { return !target.name.isEmpty(); }));
    {
        const World::Use use(client.world);
        for (int i = 0; i < 6; ++i)
            ChatUIController::AddMessage({ChatType::Global, "Ada", "", "Who comes along to the mill?"});
    }
    // Lets 0.2 seconds of the client's time pass so that the lines can appear, yet the next tap
    // still follows quickly. TapAgain uses the old place, which may now lie under the text.
    const double spoken = client.world.Now();
    ASSERT_TRUE(player.Until([&] { return client.world.Now() > spoken + 0.2; }));
    player.TapAgain();
    EXPECT_TRUE(player.Until([&] { return target.attacked; }));
}

TEST_F(Fight, TheButtonTakesTheNearestInReachAndBagsAreTakenByAHand) {
    // One stands 5 to the right, the other 1 to the left. Nothing is selected, so the button has
    // to choose, and the untouched 1000 of the far one shows which it took.
    Monster &far = Make(Meadow + Vector2{5, 0}, 1000), &near = Make(Meadow - Vector2{1, 0}, 1000);
    auto& buttons = window.screens.Get<ForegroundUIButtonsController>();
    ASSERT_TRUE(
        player.Until([&] { return player.Item("attack") && client.Copy<Monster>(far) && client.Copy<Monster>(near); }));
    player.Tap("attack");
    ASSERT_TRUE(player.Until([&] { return near.Hp() < 1000; }));
    EXPECT_EQ(far.Hp(), 1000);

    EXPECT_FALSE(buttons.lootNear);
    const int64_t coins = character->Coins();
    {
        // Coins are taken with a single tap. The sigil further down opens a window with a button
        // to take all instead.
        const World::Use use(world);
        GameLootManager::CreateLoot(character, {GameItemFactory::CreateCoins(40)}, Meadow + Vector2{0, 1});
    }
    player.Tap("pick up");
    EXPECT_TRUE(player.Until([&] { return character->Coins() == coins + 40; }));
    EXPECT_TRUE(player.Until([&] { return !buttons.lootNear; }));

    {
        const World::Use use(world);
        GameLootManager::CreateLoot(
            character, {GameItem::CreateNew(*ScriptableItem::ClassSigils()[0])}, Meadow + Vector2{0, 1});
    }
    player.Tap("pick up");
    ASSERT_TRUE(player.Until([&] { return player.Item("take all"); }));
    {
        // With the target removed, the attack at the end has to come from the new tap and not from
        // the earlier fight.
        const World::Use use(client.world);
        client.Copy<Player>(*character)->ClientRemoveSelectedTarget();
    }
    int ready = 0;  // frames; a blow that was already asked for has fallen by then
    // Wants 21 frames in a row without a wait: ready goes back to 0 whenever wait is above 0, so
    // 20 idle frames followed by a busy one start the count again.
    ASSERT_TRUE(player.Until([&] { return (ready = buttons.wait > 0 ? 0 : ready + 1) > 20; }));
    player.Tap("attack");
    EXPECT_TRUE(player.Until([&] {
        return !window.screens.IsBlocked() && client.Copy<Player>(*character)->IsAttackingTarget();
    })) << "one tap closes the window and strikes";
}

TEST_F(Fight, TheButtonIsNeverSilentAndWaitsForAFarTarget) {
    // A reference, so it shows whichever message is the last at the time of reading.
    const auto& said = client.world.Of<GameMessageUIController>().last.text;
    ASSERT_TRUE(player.Until([&] { return player.Item("attack"); }));
    player.Tap("attack");
    EXPECT_TRUE(player.Until([&] { return said == "No enemy in reach"; })) << said;
    Monster& far = Make(Meadow + Vector2{4, 0}, 1000);
    ASSERT_TRUE(player.Until([&] { return client.Copy<Monster>(far); }));
    Touch(far);
    const auto& target = window.screens.Get<TargetBar>();
    ASSERT_TRUE(player.Until([&] { return target.name == "Sulking Mushroom"; }));
    EXPECT_EQ(target.note, "Go closer to attack") << "another tap would not strike from here";
    player.Tap("attack");
    const auto& buttons = window.screens.Get<ForegroundUIButtonsController>();
    EXPECT_TRUE(player.Until([&] { return buttons.aims; }));
    const auto written = [&] {
        return std::ranges::count(client.world.Of<WorldView>().texts, "Too far: go closer", &FloatingText::text);
    };
    // Lets 61 frames pass; the result of the wait does not matter. By then a text written anew
    // with each frame would count more than 1, and one that had faded would count 0.
    int frames = 0;
    player.Until([&] { return ++frames > 60; });
    EXPECT_EQ(written(), 1) << "it stays as long as the attack waits";
    player.Picture("out-of-reach", 6);

    // He now stands 1.2 away instead of 4. As no tap follows, the blow has to come from the attack
    // that was kept waiting.
    character->Owner().SetPosition(far.Position() - Vector2{1.2f, 0});
    EXPECT_TRUE(player.Until([&] { return far.Hp() < 1000; })) << "without another tap";
    player.Picture("blow", 3);
    EXPECT_TRUE(player.Until([&] { return !buttons.aims && written() == 0; }));
}

TEST_F(Fight, WhatIsTooStrongWarnsBeforeTheFight) {
    // Gives a pointer so that the declaration below can bind three references in one list. The
    // level is set afterwards, because Make has no parameter for it.
    const auto make = [&](Vector2 place, const char* kind, int level) {
        Monster& monster = Make(place, 1000, kind);
        monster.GetEntityLevel()->ServerSetLevel(level);
        return &monster;
    };
    // Level 8 stays unmarked and level 10 is marked as a danger. The boss has the lowest level, 5,
    // and is marked all the same, so its kind decides and not the number.
    const Monster &equal = *make(Meadow + Vector2{3, 1}, "Monster/SulkingMushroom", 8),
                  &strong = *make(Meadow + Vector2{-3, 1}, "Monster/AngryPuddle", 10),
                  &boss = *make(Meadow + Vector2{2, -1.5f}, "Monster/MillpondGoose", 5);
    // Needs the client's copy to exist, which is why the wait below asks for the copy before it
    // asks for the sign.
    const auto over = [&](const Monster& monster) -> const Being& {
        return client.Copy<Monster>(monster)->Get<Figure>()->Look();
    };
    auto& target = window.screens.Get<TargetBar>();
    ASSERT_TRUE(player.Until([&] { return client.Copy<Monster>(boss) && over(boss).sign == "marks:Danger"; }));
    EXPECT_EQ(over(boss).badge, "marks:Boss");
    EXPECT_EQ(over(strong).sign, "marks:Danger");
    EXPECT_EQ(over(equal).sign + over(equal).badge, "");
    Touch(strong);
    ASSERT_TRUE(player.Until([&] { return target.note == "Too strong for you alone"; })) << target.note.toStdString();
    player.Picture("too-strong");
    Touch(boss);
    ASSERT_TRUE(player.Until([&] { return target.note == "Boss: come as a group"; })) << target.note.toStdString();
    player.Picture("boss");
    player.Key(Qt::Key_Escape);
    ASSERT_TRUE(player.Until([&] { return target.name.isEmpty(); }));
    EXPECT_FALSE(window.screens.IsBlocked()) << "the first press only lets go of the target";
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(player.Until([&] { return window.screens.IsBlocked(); }));
}

TEST_F(Fight, AStrawManSaysWhatHeIsForAndACrowdHidesNobodyFromHimself) {
    const Monster& straw = Make(Meadow + Vector2{1.2f, 0}, 1000, "Monster/StrawSergeant");
    // Ada stands in the very same place as the player and Ben 0.1 lower, so three figures overlap
    // at the point that is looked up. The player's own must still be the first that Under gives.
    Spawn("Ada", Meadow, nullptr, ClassType::Wizard);
    Spawn("Ben", Meadow - Vector2{0, 0.1f}, nullptr, ClassType::Ranger);
    const auto& own = client.world.Of<WorldView>().own;
    const auto under = [&] { return window.item.Stage().Under(window.item.PixelsOf(Meadow + Vector2{0, 0.3f})); };
    ASSERT_TRUE(player.Until([&] { return client.Copy<Monster>(straw) && window.item.Ready() && under().size() > 2; }));
    EXPECT_EQ(under()[0], own);
    player.Tap("attack");
    EXPECT_TRUE(player.Until([&] { return window.screens.Get<TargetBar>().note == "For practice: it never falls"; }));
    player.Picture("straw");
}

TEST_F(Fight, OneThumbWalksWhileTheOtherTaps) {
    Monster& monster = Make(Meadow + Vector2{6, 2}, 1000);
    auto& target = window.screens.Get<TargetBar>();
    const Vector2& stick = client.world.Of<WalkInput>().joystick;
    Tracked ears;
    int taps = 0;
    // Counts the taps that reach the world. Touch adds one; the joystick, the menu and the attack
    // button must add none, so it is still 1 at the end.
    client.world.Of<WorldView>().onTap.Listen(&ears, [&](const Tap&) { ++taps; });
    // Measures from where he is at the call, so half a unit has to be covered anew and earlier
    // walking does not count.
    const auto walks = [&] {
        const float from = character->Position().x;
        return player.Until([&] { return character->Position().x > from + 0.5f; });
    };
    ASSERT_TRUE(player.Until([&] { return player.Item("attack") && client.Copy<Monster>(monster); }));
    player.Press(1, "joystick");
    player.Move(1, {80, 0});
    EXPECT_TRUE(walks());
    Touch(monster);
    EXPECT_TRUE(player.Until([&] { return target.name == "Sulking Mushroom"; }));
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(walks()) << "the tap has not stopped it";
    // Finger 0 rests on the menu while finger 1 leaves the joystick. The stick has to return to
    // zero, and the menu must still answer when finger 0 is lifted.
    player.Press(0, "menu");
    player.Lift(1);
    EXPECT_TRUE(player.Until([&] { return stick == Vector2{}; }));
    player.Lift(0);
    ASSERT_TRUE(player.Until([&] { return window.screens.IsBlocked(); }))
        << "lifting one thumb has not lifted the other";
    player.Key(Qt::Key_Back);
    // Now the finger on the button comes down first and lifts first, and the walk under finger 1
    // must go on.
    player.Press(0, "attack");
    player.Press(1, "joystick");
    player.Move(1, {80, 0});
    player.Lift(0);
    EXPECT_TRUE(walks());
    player.Lift(1);
    EXPECT_EQ(taps, 1) << "what begins on a button is no tap on the world";
}

TEST_F(Fight, KeysFightAndHealBehindAWindowButNotWhileOneTypes) {
    const Monster& monster = Make(Meadow + Vector2{1, 0}, 100'000);
    const int potion = GetScriptedStableHashCode("1.HealthPotion");
    {
        const World::Use use(world);
        Arm(*character, Skills::Slash);
        character->ServerAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetItem(potion)), 1);
        // Half health leaves the potion something to heal. As he is given a single one, a count of
        // 0 later shows that it was used.
        character->GetHealth()->SetCurrent(character->MaxHp() / 2);
    }
    client.world.Of<StartupManager>().isMobile = false;
    // Binds the potion to the slot that Q uses further down.
    client.world.Of<PlayerPrefs>().values["BindedUsableItemHash0"] = potion;
    ASSERT_TRUE(player.Until([&] { return player.Item("chat") && client.Copy<Monster>(monster); }));
    const Player& own = *client.Copy<Player>(*character);
    player.Click("chat");
    ASSERT_TRUE(player.Until([&] { return player.Item("chat input") && player.Item("chat input")->hasActiveFocus(); }));
    for (const Qt::Key key : {Qt::Key_F, Qt::Key_1, Qt::Key_Q}) player.Key(key);
    // These are traces the typed keys would have left: a target from the attack, a cooldown from
    // the potion.
    EXPECT_FALSE(own.Target());
    EXPECT_EQ(own.UsableItemCooldownEnd(), 0);
    player.Key(Qt::Key_Escape);

    // Opens a window that has to stay open to the end, so the three keys are shown to work behind
    // it.
    player.Key(Qt::Key_I);
    ASSERT_TRUE(window.screens.IsBlocked());
    player.Key(Qt::Key_F);
    EXPECT_TRUE(player.Until([&] { return monster.Hp() < 100'000; }));
    player.Key(Qt::Key_Q);
    EXPECT_TRUE(player.Until([&] { return character->CountInventoryItems(potion) == 0; }));
    const auto& bar = character->Get<PlayerSkills>()->_equipedSkills;
    player.Key(Qt::Key_1);
    EXPECT_TRUE(player.Until([&] { return bar.Find(0)->cooldownEnd > 0; }));
    EXPECT_TRUE(window.screens.IsBlocked());
}

TEST_F(Fight, ArrowsFlyAndWhoRisesGleams) {
    const auto sees = [this](std::string_view look) {
        return std::ranges::any_of(
            client.world.Of<WorldView>().effects, [&](const Effect& each) { return each.look == look; });
    };
    Monster& monster = Make(Meadow + Vector2{4, 0}, 1000);
    {
        const World::Use use(world);
        const auto wear = [&](EquipmentSlotType slot, const char* name) {
            character->Equipment().ServerEquip(slot,
                GameItemFactory::CreateStartingWeapon(
                    ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(name))));
        };
        wear(EquipmentSlotType::Weapon, "1.ShortBow");
        wear(EquipmentSlotType::Offhand, "1.WoodenArrows");
        // Called after both pieces are in place, so that bow and arrows are taken into account
        // together.
        character->EquipmentChanged();
    }
    ASSERT_TRUE(player.Until(
        [&] { return window.item.Ready() && window.item.Stage().InView() > 1 && client.Copy<Monster>(monster); }));
    player.Key(Qt::Key_F, true);
    player.Key(Qt::Key_F, false);
    // Waited for before the damage, because the arrow's effect may be gone once it has hit.
    ASSERT_TRUE(player.Until([&] { return sees("projectiles:Arrow"); }));
    player.Picture("arrow", 4);
    ASSERT_TRUE(player.Until([&] { return monster.Hp() < 1000; }));
    player.Key(Qt::Key_Tab, true);
    player.Key(Qt::Key_Tab, false);
    EXPECT_TRUE(player.Until([&] { return window.screens.Get<TargetBar>().name.isEmpty(); }));
    {
        // The gleam is expected on the client, though the level is gained in the server's world.
        const World::Use use(world);
        character->ServerLevelUp();
    }
    ASSERT_TRUE(player.Until([&] { return sees("effects:LevelUp"); }));
    player.Picture("level", 16);
}

TEST_F(Fight, MurderNeedsReachAndWhoMayLoseAllSeesIt) {
    Player& ada = Spawn("Ada", Meadow + Vector2{6, 0}, nullptr, ClassType::Ranger, 300);
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(ada) && player.Item("health"); }));
    EXPECT_FALSE(player.Item("pvp is on"));
    character->_inPvpZone = true;
    EXPECT_TRUE(player.Until([&] { return player.Item("pvp is on"); }));
    // With both zones set, the safe one outweighs the other and the sign goes out. Once both are
    // cleared, the sign has to come from his own status.
    character->_inSafeZone = true;
    EXPECT_TRUE(player.Until([&] { return !player.Item("pvp is on"); })) << "as in the court of a castle";
    character->_inPvpZone = false;
    character->_inSafeZone = false;
    character->_pvpStatus = PvpStatus::On;
    {
        const World::Use use(client.world);
        client.Copy<Player>(*character)->ClientSetTarget(client.Copy<Player>(ada));
    }
    player.Tap("murder");
    EXPECT_TRUE(player.Until([&] { return client.world.Of<WorldView>().reachRing.left > 0; })) << "too far";
    // Gives the server time to act on the tap; without these frames an unchanged status would
    // prove little.
    Frames(5);
    EXPECT_EQ(character->PvpStatus(), PvpStatus::On);
    EXPECT_TRUE(player.Item("pvp is on"));
    player.Picture("pvp");
    character->Owner().SetPosition(ada.Position() - Vector2{1, 0});
    // Meadow.x + 4 is 64. Ada is at 66 and he is put at 65, so this holds once the client has him
    // beside her.
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->Position().x > Meadow.x + 4; }));
    player.Tap("murder");
    EXPECT_TRUE(player.Until([&] { return character->PvpStatus() == PvpStatus::Pk; }));
}
