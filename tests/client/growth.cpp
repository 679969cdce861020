/*
 * Plays a character's growth through the client window: stat points, masteries, rebirth, a paid
 * reset, the rankings and a look at another player's equipment. The fixtures put a hero into a
 * server world with a client joined to it and set points, coins and equipment on the server under
 * World::Use. The tests then tap controls by name and wait with Until, since an outcome takes some
 * frames to arrive. Checks read the server's character for the rules and the page's properties for
 * what is shown.
 */
#include "client/InTown.h"
#include "client/screens/character/ClassUIController.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/character/UIRebirthPanel.h"
#include "client/screens/character/UITopRankPanel.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "foundation/StableHash.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "growth/StatsPoints.h"
#include "items/GameItemFactory.h"
#include "view/GameMessageUIController.h"

namespace {
// Gives a character its level's full stat points, still unspent, and loads its masteries with two
// empty arguments. It overwrites _statsPoints, so a fixture that wants another number must set it
// afterwards, as AtLethes does.
void GivePoints(Player& character) {
    character._statsPoints = StatsPoints::All(character);
    character.Experience().Set(character.Experience().ExperienceToLevel(true) + 100);
    character.MasterySkills().ServerLoad({}, {});
}
// At the default level 57 the tests count on 280 stat points and 56 class points, which is five
// and one for each level gained. Another level changes those numbers.
struct Grown : PlayedWorld {
    explicit Grown(int level = 57, ClassType type = ClassType::Knight) : PlayedWorld({60, 130}, type, level) {
        const World::Use use(world);
        GivePoints(*character);
    }
    int Given(StatType stat) const {
        const int32_t* points = character->_stats.Find(stat);
        return points ? *points : 0;
    }
    void OpenPage(const QString& page) {
        ASSERT_TRUE(player.Until([&] { return window.item.Ready() && player.Item("menu"); }));
        player.Tap("menu");
        player.Tap(page);
    }
};
struct AtTheEnd : Grown {
    AtTheEnd() : Grown(400) {
        const World::Use use(world);
        character->ServerAddCoins(12'000'000);
    }
};
struct AtLethes : InTown {
    AtLethes() : InTown("ResetManagerNpc", 20) {
        const World::Use use(world);
        // GivePoints comes first because the lines below replace its result. 40 points in Agility
        // and 55 unspent make 95, five for each of the 19 levels gained by level 20, and the test
        // expects that sum after the reset.
        GivePoints(*character);
        character->ServerAddCoins(3000);
        character->_stats.Set(StatType::Agility, 40);
        character->_statsPoints = 55;
    }
};
struct BesideAda : Grown {
    BesideAda() {
        CharacterWorld::Join();
        // Join has to come first, since Last() is then the connection it made. Ada stands 1.5 to
        // the right of the hero at 60, the offset that the test touches.
        ada = &Spawn("Ada", Vector2{61.5f, 130}, &Last(), ClassType::Ranger, 30);
        const World::Use use(world);
        // As a loaded one has them.
        for (const EquipmentSlotType slot : AllOf<EquipmentSlotType>())
            ada->Equipment()._slots.Set(slot, GameItem::Empty());
        // The bow goes on after the loop has emptied the slots, otherwise the loop would remove it
        // again.
        ada->Equipment().ServerEquip(EquipmentSlotType::Weapon,
            GameItemFactory::CreateStartingWeapon(
                ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode("1.ShortBow"))));
    }
    Player* ada = nullptr;
};
struct AtTheHerald : InTown {
    AtTheHerald() : InTown("TopBoardNpc", 31) {
        const World::Use use(world);
        using enum ClassType;
        // The levels are added out of order, 381, 31, 352, 388, so a page sorted by level shows
        // Isolde first and Maerwyn last. The class filter has one Ranger to find.
        for (const TopPlayerModel& each : {TopPlayerModel{"Brokkr", 381, Knight}, {"Maerwyn", 31, Knight},
                 {"Quillon", 352, Ranger}, {"Isolde", 388, Wizard}}) {
            character->_topLevels.Add(each);
        }
        character->_topKillers.Add({"Quillon", 12, Ranger});
        character->_topPlacement = 4;
    }
};
}

TEST_F(Grown, APointIsGivenByATapAndManyByANumber) {
    OpenPage("Stats");
    player.Tap("add Strength");
    ASSERT_TRUE(player.Until([&] { return Given(StatType::Strength) == 1; }));
    EXPECT_TRUE(player.Until([&] { return player.Item("points")->property("text").toInt() == 279; }));
    // The finger stays down while Until runs, so points keep being given until Agility has at
    // least 10. Lift must follow before the next control is used.
    player.Press(0, "add Agility");
    ASSERT_TRUE(player.Until([&] { return Given(StatType::Agility) >= 10; })) << "a finger that stays gives more";
    player.Lift(0);
    player.Picture("stats");
    player.Tap("Strength");
    EXPECT_TRUE(player.Until([&] {
        return window.screens.Get<StatsPanelUIController>().property("infoText").toString().startsWith("Determines");
    }));
    player.Picture("stat");
    player.Key(Qt::Key_Escape);
    player.Tap("amount of Vitality");
    ASSERT_TRUE(player.Until([&] { return player.Item("typed amount"); }));
    const auto typed = [&] { return player.Item("typed amount")->property("text").toString().toStdString(); };
    EXPECT_EQ(typed(), "0");
    EXPECT_FALSE(player.Item("yes")->isEnabled());
    player.Picture("stat-amount");
    player.Tap("typed amount");
    ASSERT_TRUE(player.Until([&] { return player.Item("typed amount")->property("selectedText") == "0"; }));
    player.Type("-3");
    EXPECT_EQ(typed(), "0");
    // Return at an amount of 0 must not close the question, as the typing goes on in the same
    // field.
    player.Key(Qt::Key_Return);
    // 999 is more than is left, at most 269 after one point of Strength and ten or more of
    // Agility, so the field cuts it down to the unspent points.
    player.Type("999");
    EXPECT_EQ(typed(), std::to_string(character->_statsPoints));
    player.Tap("yes");
    EXPECT_TRUE(player.Until([&] { return character->_statsPoints == 0; }));
    EXPECT_GT(Given(StatType::Vitality), 200);
}

TEST_F(Grown, MasteriesAreCountedUpAndThenAccepted) {
    OpenPage("Talents");
    auto& page = window.screens.Get<ClassUIController>();
    ASSERT_TRUE(player.Until([&] { return page.property("classPoints").toInt() == 56; }));
    page.OpenTree(1);
    player.Tap("Slash Mastery");
    ASSERT_TRUE(player.Until([&] { return page.Info()->property("words").toString().contains("Requires"); }));
    EXPECT_FALSE(page.Info()->property("mayLevelUp").toBool());
    player.Tap("Slash Strengthener");
    const auto levelUp = [&] {  // the button works again once the card is drawn anew
        EXPECT_TRUE(player.Until([&] { return page.Info()->property("mayLevelUp").toBool(); }));
        player.Tap("level up");
    };
    for (int i = 1; i <= 10; ++i) {
        levelUp();
        ASSERT_TRUE(player.Until([&] { return page.Info()->property("usedPoints").toInt() == i; }));
    }
    EXPECT_EQ(character->MasterySkills()._points, 56) << "nothing is bought yet";
    player.Tap("accept");
    ASSERT_TRUE(player.Until([&] { return page.property("classPoints").toInt() == 46; }));
    EXPECT_EQ(character->MasterySkills().GetSkillLevel(MasterySkillType::SlashStrengthener), 10);
    player.Tap("Slash Mastery");
    // One level is chosen and cancelled, then chosen again and accepted. The server must end at
    // level 1; a cancel that kept the first choice would lead to 2.
    levelUp();
    player.Tap("cancel");
    levelUp();
    player.Tap("accept");
    EXPECT_TRUE(
        player.Until([&] { return character->MasterySkills().GetSkillLevel(MasterySkillType::SlashMastery) == 1; }));
    player.Picture("masteries");
    levelUp();
    player.Picture("mastery-chosen");
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(player.Until([&] {
        return client.world.Of<GameMessageUIController>().last.text.starts_with(
            "You have not learnt Slash Mastery yet");
    }));
    player.Picture("mastery-left", 3);
}

struct OfEachClass : Grown, testing::WithParamInterface<ClassType> {
    OfEachClass() : Grown(57, GetParam()) {}
};
TEST_P(OfEachClass, AMasteryOfEachTreeIsLearned) {
    OpenPage("Talents");
    auto& page = window.screens.Get<ClassUIController>();
    ASSERT_TRUE(player.Until([&] { return page.property("classPoints").toInt() == 56; }));
    const auto first = [&] {  // that can be raised now
        for (int i = 0; i < page.Masteries()->rowCount(); ++i)
            if (page.Masteries()->At(i).checked) return page.Masteries()->At(i).text;
        return QString();
    };
    QString before;  // of the tree that is open at first
    ASSERT_TRUE(player.Until([&] { return !(before = first()).isEmpty(); }));
    for (int tree = 0; tree < 3; ++tree) {
        page.OpenTree(tree);
        // The wait is for a first mastery with another name than the last tree's, which shows that
        // the list has changed. For tree 0 this needs a different tree to be open at the start.
        ASSERT_TRUE(player.Until([&] { return !first().isEmpty() && first() != before; })) << tree;
        before = first();
        player.Tap(before);
        for (int i = 0; i < 2; ++i) {
            ASSERT_TRUE(player.Until([&] { return page.Info()->property("mayLevelUp").toBool(); }));
            player.Tap("level up");
        }
        player.Tap("accept");
        // Two points go into each tree, so 54, 52 and 50 are left after trees 0, 1 and 2.
        ASSERT_TRUE(player.Until([&] { return page.property("classPoints").toInt() == 54 - 2 * tree; }))
            << before.toStdString();
    }
    EXPECT_EQ(character->MasterySkills()._masterySkills.size(), 3u);
}
INSTANTIATE_TEST_SUITE_P(ByClass, OfEachClass,
    testing::Values(ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin),
    [](const auto& each) { return std::string(NameOf(each.param)); });

TEST_F(AtTheEnd, OneIsBornAgain) {
    OpenPage("Stats");
    player.Tap("rebirth");
    // The stats page and the rebirth panel both have a control named rebirth, so the second tap
    // waits until the menu window with the first one is closed.
    ASSERT_TRUE(player.Until([&] {
        return window.screens.Get<UIRebirthPanel>().IsOpen() && !window.screens.Get<MenuWindowUIController>().IsOpen();
    }));
    player.Picture("rebirth");
    player.Tap("rebirth");
    EXPECT_TRUE(player.Until([&] { return character->Rebirths() == 1 && character->CurrentLevel() == 1; }));
    EXPECT_EQ(character->Coins(), 2'000'000);
}

TEST_F(AtLethes, PointsAreTakenBackAfterAQuestion) {
    AskThePersonBehind();
    ASSERT_TRUE(player.Until([&] { return player.Item("reset Stats") && player.Item("reset Stats")->isEnabled(); }));
    EXPECT_FALSE(player.Item("reset Talents")->isEnabled()) << "nothing is given out";
    player.Picture("reset");
    // The no must leave points and coins alone. After the yes 600 of 3000 coins remain, a single
    // charge of 2400.
    player.Tap("reset Stats");
    player.Tap("no");
    player.Tap("reset Stats");
    player.Tap("yes");
    EXPECT_TRUE(
        player.Until([&] { return character->_statsPoints == 95 && !player.Item("reset Stats")->isEnabled(); }));
    EXPECT_EQ(character->Coins(), 600);
}

TEST_F(AtTheHerald, TheBestAreListedByLevelAndByKills) {
    AskThePersonBehind();
    auto& page = window.screens.Get<UITopRankPanel>();
    ASSERT_TRUE(player.Until([&] { return page.AllRows()->rowCount() == 4; }));
    EXPECT_EQ(page.AllRows()->At(0).text, "Isolde");
    EXPECT_TRUE(page.AllRows()->At(3).checked);
    player.Picture("ranks");
    character->_topPlacement = 101;  // the list holds only the best of each class
    EXPECT_TRUE(player.Until([&] { return page.property("place") == "101"; }));
    player.Tap("Ranger");
    ASSERT_TRUE(player.Until([&] { return page.AllRows()->rowCount() == 1; }));
    // One row is listed before and after this tap, so only the value 12 proves that the kills have
    // replaced the levels.
    player.Tap("Kills");
    EXPECT_TRUE(player.Until([&] { return page.AllRows()->rowCount() == 1 && page.AllRows()->At(0).value == "12"; }));
}

TEST_F(BesideAda, HerBowIsFourTapsAway) {
    ASSERT_TRUE(player.Until(
        [&] { return window.item.Ready() && window.item.Stage().InView() > 1 && client.Copy<Player>(*ada); }));
    player.TouchBeside({1.5f, 0});
    player.Tap("target information");
    player.Tap("inspect");
    // A disabled slot proves nothing before her equipment has arrived, so slot 0 is waited for
    // before slot 1 is checked.
    ASSERT_TRUE(player.Until([&] { return player.Item("slot 0") && player.Item("slot 0")->isEnabled(); }));
    EXPECT_FALSE(player.Item("slot 1")->isEnabled()) << "she wears no armour";
    EXPECT_TRUE(player.Item("slot 12")->isEnabled()) << "everybody has a simple fishing rod";
    player.Picture("inspect");
    player.Tap("slot 0");
    EXPECT_TRUE(player.Until([&] { return window.screens.Get<ItemInformationWindowUIController>().IsOpen(); }));
}
