#include "client/PlayedWorld.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/chat/ChatPanel.h"
#include "client/screens/hud/BarsController.h"
#include "client/screens/hud/HudReadouts.h"
#include "client/screens/hud/MenuUIButtons.h"
#include "client/screens/hud/SmallMap.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/hud/UIDeadPanel.h"
#include "client/screens/hud/WholeMap.h"
#include "client/screens/items/InventoryUIController.h"
#include "foundation/StableHash.h"
#include "skills/PlayerSkills.h"
#include "view/ChatUIController.h"
#include "view/GameMessageUIController.h"
#include "view/GamePlayerPrefs.h"
#include "view/Hints.h"
#include "view/StartupManager.h"
#include "view/WorldView.h"
#include "world/maps/NeutralNpc.h"

struct Hud : PlayedWorld {
    Hud() : PlayedWorld({130.5f, 120.8f}) {}
};

struct HudAtADesk : Hud {
    HudAtADesk() { client.world.Of<StartupManager>().isMobile = false; }
};

TEST_F(Hud, ShowsWhoOneIsAndWhere) {
    auto& bars = window.screens.Get<BarsController>();
    ASSERT_TRUE(player.Until([&] { return player.Item("health") && bars.health > 0; }));
    EXPECT_EQ(bars.health, character->Hp());
    EXPECT_EQ(bars.mostHealth, character->MaxHp());
    EXPECT_EQ(bars.level, 1);
    EXPECT_EQ(bars.portrait, "portraits:female_1_head");
    EXPECT_EQ(window.screens.Get<HudReadouts>().coordinates, "130/120");
    player.Picture("hud");
    player.Tap("preservation");
    EXPECT_TRUE(client.world.Of<GameMessageUIController>().last.text.starts_with("Preservation points"));
}

TEST_F(Hud, SaysWhenAWeaponFailsAndWhenLifeDoes) {
    auto& bars = window.screens.Get<BarsController>();
    const auto& said = client.world.Of<GameMessageUIController>().last.text;
    const auto holds = [&](int durability) {
        const World::Use use(world);
        GameItem mace = GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.Mace")));
        mace.amountOrDurability = durability;
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon, mace);
    };
    holds(20);
    ASSERT_TRUE(player.Until([&] { return bars.health > 0 && !character->Equipment().Weapon().IsEmpty(); }));
    Frames(20);
    EXPECT_EQ(said.find("Mace"), said.npos) << said;
    holds(4);
    EXPECT_TRUE(player.Until([&] { return said.starts_with("Mace is nearly worn out") && bars.worn == 1; }));
    holds(0);
    EXPECT_TRUE(player.Until([&] { return said.starts_with("Mace is broken") && bars.worn == 2; }));
    player.Picture("broken", 4);
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(character->MaxHp() / 5);
        character->Equipment().ServerTakeOff(EquipmentSlotType::Weapon);
    }
    EXPECT_TRUE(player.Until([&] { return said == "You no longer hold a weapon!" && bars.worn == 0; }));
    player.Picture("in-need", 3);
    {
        const World::Use use(client.world);
        bars.OpenStats();
    }
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(7);
    }
    EXPECT_TRUE(player.Until([&] { return said.starts_with("You are being hit! Health: 7 / "); }))
        << "the window covers the bars";
}

TEST_F(Hud, TellsHowFarTheServerIsAndWhenItIsGone) {
    auto& readouts = window.screens.Get<HudReadouts>();
    link.lag = 0.1;
    ASSERT_TRUE(player.Until([&] { return readouts.latency == "Latency 200ms"; }));
    EXPECT_TRUE(player.Until([&] { return std::abs(client.Network().RoundTrip() - 150) <= 5; }))
        << "the way there and back, less a tick: " << client.Network().RoundTrip();
    EXPECT_EQ(readouts.latencyColor, QColor(255, 235, 4));
    window.onFrame = [this](float) { client.Network().Frame(TickLength); };  // the server hangs
    EXPECT_TRUE(player.Until([&] { return readouts.latency == "-"; }));
}

TEST_F(Hud, TheDeadChooseTheirWayBack) {
    auto& panel = window.screens.Get<UIDeadPanel>();
    ASSERT_TRUE(player.Until([&] { return player.Item("health"); }));
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(0);
        character->ServerOnDeath(nullptr);
    }
    ASSERT_TRUE(player.Until([&] { return panel.dead; }));
    player.Picture("dead");
    player.Tap("respawn");
    EXPECT_TRUE(player.Until([&] { return !panel.dead; }));
    EXPECT_FALSE(character->IsDead());
}

TEST_F(Hud, TheMapLeadsToWhoeverOneLooksFor) {
    auto& small = window.screens.Get<SmallMap>();
    auto& whole = window.screens.Get<WholeMap>();
    const auto shows = [](const ChartView& map, ChartSign sign) {
        return std::ranges::find(map.marks, sign, &ChartMark::sign) != map.marks.end();
    };
    ASSERT_TRUE(player.Until([&] { return shows(small, ChartSign::Own); }));
    player.Tap("map");
    ASSERT_TRUE(player.Until([&] { return player.Item("Willow Bank"); })) << "hunting grounds come first";
    EXPECT_EQ(whole.rows.At(0).value, "1");
    player.Picture("map");
    const auto high = [&](const char* row) { return player.Item(row)->mapToScene({}).y(); };
    const double top = high("Millers' Meadow");
    player.Press(0, "Willow Bank");
    for (int i = 0; i < 10; ++i) player.Move(0, {0, -24});
    player.Lift(0);
    EXPECT_TRUE(player.Until([&] { return high("Orchard") <= top; })) << "a finger moves the list";
    player.Tap("People");
    ASSERT_TRUE(player.Until([&] { return player.Item("Odo the banker"); })) << "the nearest of those who serve";
    player.Tap("Odo the banker");
    player.Picture("map-people");
    const auto tapOn = [&](Vector2 place) {
        const QQuickItem& paper = *player.Item("paper");
        const double unit = paper.height() / static_cast<double>(whole.high);
        player.Press(0, "paper",
            {static_cast<double>(place.x - whole.middle.x) * unit / paper.width(),
                static_cast<double>(whole.middle.y - place.y) * unit / paper.height()});
        player.Lift(0);
    };
    const NeutralNpcPlacement& cook = *[&] {
        const World::Use use(client.world);
        return NeutralNpc::InLoren("Cooking");
    }();
    tapOn(cook.centre);
    ASSERT_TRUE(player.Until([&] { return small.sought == cook.centre && whole.chosen >= 0; }));
    EXPECT_TRUE(player.Until([&] { return player.Item(whole.rows.At(whole.chosen).text); })) << "the list shows him";
    player.Picture("map-sign");
    player.Tap("Hunting");
    player.Tap("Willow Bank");
    ASSERT_TRUE(player.Until([&] { return shows(whole, ChartSign::Chosen) && shows(small, ChartSign::Pointer); }));
    player.Press(0, "beside", {-0.49, 0});
    player.Lift(0);
    ASSERT_TRUE(player.Until([&] { return !whole.IsOpen(); }));
    character->Owner().SetPosition(*small.sought);
    EXPECT_TRUE(player.Until([&] { return !small.sought; })) << "one is there";
}

TEST_F(HudAtADesk, KeysOpenWindowsAndCloseThem) {
    auto& bag = window.screens.Get<InventoryUIController>();
    auto& stats = window.screens.Get<StatsPanelUIController>();
    auto& map = window.screens.Get<WholeMap>();
    ASSERT_TRUE(player.Until([&] { return player.Item("inventory"); }));
    player.Key(Qt::Key_I);
    EXPECT_TRUE(bag.IsOpen());
    player.Key(Qt::Key_C);
    EXPECT_TRUE(stats.IsOpen() && !bag.IsOpen()) << "another page of the same window";
    player.Key(Qt::Key_M);
    EXPECT_TRUE(map.IsOpen() && !stats.IsOpen());
    player.Key(Qt::Key_M);
    EXPECT_FALSE(window.screens.IsBlocked());

    const World::Use use(client.world);
    GamePlayerPrefs::Shortcuts::SetShortcut(ShortcutActionType::Attack, 'i');
    player.Key(Qt::Key_I);
    EXPECT_FALSE(bag.IsOpen()) << "the player has given the key to something else";
    player.Key(Qt::Key_B);
    EXPECT_TRUE(bag.IsOpen());
}

TEST_F(HudAtADesk, TheChatTakesTheCursor) {
    auto& chat = window.screens.Get<ChatPanel>();
    player.Click("chat");
    ASSERT_TRUE(player.Until([&] { return player.Item("chat input") && player.Item("chat input")->hasActiveFocus(); }));
    player.Type("good evening");
    EXPECT_EQ(chat.text, "good evening");
    player.Key(Qt::Key_Return);
    EXPECT_TRUE(player.Until([&] { return chat.text.isEmpty(); }));
    EXPECT_TRUE(chat.IsOpen());
    player.Key(Qt::Key_Return);
    EXPECT_TRUE(player.Until([&] { return !chat.IsOpen(); }));
    {
        const World::Use use(client.world);
        ChatUIController::AddMessage({ChatType::Private, "Ada", "(FROM)", "Are you there?"});
    }
    player.Click("answer");
    const auto typed = [&](const char* text) {
        return player.Item("say input") && player.Item("say input")->property("text") == text;
    };
    ASSERT_TRUE(player.Until([&] { return typed("/w Ada "); }));
    player.Type("Yes");
    EXPECT_TRUE(typed("/w Ada Yes"));
}

struct Newcomer : Hud {
    SmallMap& small = window.screens.Get<SmallMap>();
    Vector2 Place(std::string_view service) {
        const World::Use there(client.world);
        return NeutralNpc::InLoren(service)->centre;
    }
    bool LeadsTo(Vector2 place) {
        return player.Until([&] { return small.sought == place; });
    }
    bool LeadsTo(std::string_view service) { return LeadsTo(Place(service)); }
    void SecondsPass(int seconds) {
        const World::Use there(client.world);
        for (int i = 0; i < 10 * seconds; ++i) {
            Frames(2);  // ticks
            window.screens.Get<BarsController>().Update(0.1f);
        }
    }
    void Learns() { character->Get<PlayerSkills>()->_skills.Set(SkillType::Slash, {1, SkillType::Slash}); }
};

TEST_F(Newcomer, IsLedToWhatComesNext) {
    ASSERT_TRUE(player.Until([&] { return small.sought && small.turn >= 0; }));
    EXPECT_LT(small.sought->x, 90) << "Millers' Meadow lies in the west";
    const World::Use use(world);
    character->Get<PlayerSkills>()->ServerLoad({}, {});
    character->GetEntityLevel()->ServerSetLevel(2);
    const GameItem staff = GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.WoodenStaff")));
    for (int i = 0; i < 30; ++i) character->ServerAddItemToInventory(staff.GetNewCopy(), 1);
    EXPECT_TRUE(LeadsTo("Weaponsmithing")) << "to sell what pays for the first skill";
    const auto isMarked = [&](const auto& being) { return std::ranges::count(being->auras, "marks:Meant") > 0; };
    const auto& beings = client.world.Of<WorldView>().beings;
    ASSERT_TRUE(player.Until([&] { return std::ranges::count_if(beings, isMarked) == 1; }));
    EXPECT_EQ((*std::ranges::find_if(beings, isMarked))->name, "Brannoch");
    player.Picture("arrow");
    const Vector2 corvin = Place("ClassTrainerNpc"), brannoch = Place("Weaponsmithing");
    character->Owner().SetPosition(corvin + (brannoch - corvin) * 0.38f);
    EXPECT_TRUE(player.Until([&] {
        const auto served = std::ranges::find_if(beings, [](const auto& each) { return each->serve && each->outline; });
        return served != beings.end() && (*served)->name == "Brannoch";
    })) << "the button is for him to whom the arrow leads, although another one stands nearer";
    character->Owner().SetPosition(brannoch - Vector2{0, 1});
    ASSERT_TRUE(player.Until([&] { return !small.sought; }));
    SecondsPass(60);
    EXPECT_FALSE(small.sought) << "who stands there has something to do";
    character->ServerAddCoins(150);
    EXPECT_TRUE(LeadsTo("ClassTrainerNpc"));
    Learns();
    SecondsPass(4);
    EXPECT_TRUE(small.sought && small.AimName() == "Hollow Wood") << "before he walks somewhere else";
    character->_availableContractPoints = 2;
    EXPECT_TRUE(LeadsTo("ContractManagerNpc"));
}

TEST_F(Newcomer, HearsOfEachKindOfPotionAndOfUpgrades) {
    ASSERT_TRUE(player.Until([&] { return small.sought.has_value(); }));
    std::string told;
    Tracked ears;
    client.world.Of<Hints>().OnHint.Listen(&ears, [&](const std::string& hint) { told += hint; });
    const World::Use use(world);
    for (const PotionType type : {PotionType::Mana, PotionType::Health}) {
        const ScriptableItem& potion = *ScriptableItem::GetPotion(TierType::I, type);
        character->ServerAddItemToInventory(GameItem::CreateNew(potion), 1);
        SecondsPass(60);
        EXPECT_THAT(told, testing::HasSubstr("You carry a " + std::string(potion.Name())));
    }
    const GameItem mace = GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.Mace")));
    character->Equipment().ServerEquip(EquipmentSlotType::Weapon, mace);
    character->ServerAddCoins(500);
    Learns();
    SecondsPass(200);
    EXPECT_THAT(told, testing::HasSubstr("The smiths can make your Mace hit much harder"));
}

TEST_F(Newcomer, IsNotToldWhatHeHasJustDone) {
    ASSERT_TRUE(player.Until([&] { return small.sought.has_value(); }));
    std::string told, outdated;
    Tracked ears;
    client.world.Of<Hints>().OnHint.Listen(&ears, [&](const std::string& hint) { told += hint; });
    client.world.Of<Hints>().OnOutdated.Listen(&ears, [&](const std::string& hint) { outdated += hint; });
    const World::Use use(world);
    const auto take = [&](const char* what, int amount) {
        character->ServerAddItemToInventory(
            GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode(what))), amount);
    };
    Learns();
    character->Owner().SetPosition(Place("Smelting") - Vector2{0, 10});
    take("1.CopperOre", 24);
    SecondsPass(200);
    ASSERT_THAT(told, testing::HasSubstr("can become Copper Bar"));
    character->Owner().SetPosition(Place("Smelting") - Vector2{0, 1});
    SecondsPass(1);
    EXPECT_THAT(outdated, testing::Not(testing::HasSubstr("Copper Bar")));
    character->TryRemoveInventoryItem(GetScriptedStableHashCode("1.CopperOre"), 24);
    take("1.CopperBar", 12);
    SecondsPass(1);
    EXPECT_THAT(outdated, testing::HasSubstr("can become Copper Bar")) << "although armour can be made by now";
}

TEST_F(Newcomer, IsNotTurnedAwayFromWhereHeGoes) {
    const World::Use use(world);
    character->Get<PlayerSkills>()->ServerLoad({}, {});
    ASSERT_TRUE(player.Until([&] { return small.sought.has_value(); }));
    const Vector2 bank = Place("StorageNpc");
    const auto chooses = [&](Vector2 place) {
        small.LeadTo({place});
        small.isChosen = true;
    };
    chooses(bank);
    character->GetEntityLevel()->ServerSetLevel(2);
    character->ServerAddCoins(150);
    EXPECT_TRUE(LeadsTo("ClassTrainerNpc")) << "the first skill is worth more than any other way";
    character->_availableContractPoints = 2;
    Learns();
    EXPECT_TRUE(LeadsTo(bank)) << "the way that was chosen before";
    SecondsPass(60);
    EXPECT_EQ(small.sought, bank) << "contracts can wait";
    character->Owner().SetPosition(bank);
    EXPECT_TRUE(LeadsTo("ContractManagerNpc"));
}

TEST_F(Hud, PvpIsAskedForFirst) {
    auto& buttons = window.screens.Get<MenuUIButtons>();
    ASSERT_TRUE(player.Until([&] { return buttons.pvpShown; })) << "the town is safe";
    player.Tap("pvp");
    player.Picture("question");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return buttons.isPvpOn; }));
    player.Tap("pvp");
    EXPECT_TRUE(player.Until([&] { return !buttons.isPvpOn; }));
    player.Tap("pvp");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(player.Until([&] { return !player.Item("yes"); }));
    EXPECT_FALSE(window.screens.Get<UICommandPanel>().IsOpen()) << "the key answers the question and nothing else";
    player.Tap("pvp");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    client.Network().Stop();
    EXPECT_TRUE(player.Until([&] { return !player.Item("yes"); })) << "a yes would be the next character's";
}
