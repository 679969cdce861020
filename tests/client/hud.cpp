/*
 * Tests the controls around the game view: bars, readouts, map, chat, hints, keys and the
 * questions they ask. State is mostly changed on the server under World::Use, and the tests wait
 * until the screen controllers show it; desk behaviour has its own fixture. Several tests keep
 * references to a controller or to the last message, so they see new values without asking again.
 * Where the client's own state is touched, client.world is the one in use.
 */
#include "client/PlayedWorld.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/chat/ChatPanel.h"
#include "client/screens/hud/BarsController.h"
#include "client/screens/hud/HudReadouts.h"
#include "client/screens/hud/MenuUIButtons.h"
#include "client/screens/hud/SmallMap.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/hud/UIDeadPanel.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/town/UIContractsPanel.h"
#include "foundation/StableHash.h"
#include "skills/PlayerSkills.h"
#include "view/ChatUIController.h"
#include "view/GameMessageUIController.h"
#include "view/GamePlayerPrefs.h"
#include "view/Hints.h"
#include "view/StartupManager.h"

struct Hud : PlayedWorld {
    Hud() : PlayedWorld({130.5f, 120.8f}) {}
};

// The base has already built the window when this switch is set, so code that reads isMobile later
// sees a desk.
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
    // The hero stands at 130.5 and 120.8; the fractions are cut off, not rounded, or the second
    // number would be 121.
    EXPECT_EQ(window.screens.Get<HudReadouts>().coordinates, "130/120");
    player.Picture("hud");
    player.Tap("preservation");
    EXPECT_TRUE(client.world.Of<GameMessageUIController>().last.text.starts_with("Preservation points"));
}

TEST_F(Hud, SaysWhenAWeaponFailsAndWhenLifeDoes) {
    auto& bars = window.screens.Get<BarsController>();
    // A reference, so it follows each new message in the lambdas below; a copy would keep the text
    // from the start.
    const auto& said = client.world.Of<GameMessageUIController>().last.text;
    const auto holds = [&](int durability) {
        const World::Use use(world);
        GameItem mace = GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.Mace")));
        mace.amountOrDurability = durability;
        character->Equipment().ServerEquip(EquipmentSlotType::Weapon, mace);
    };
    holds(20);
    ASSERT_TRUE(player.Until([&] { return bars.health > 0 && !character->Equipment().Weapon().IsEmpty(); }));
    // The absence of a warning can't be waited for, so a fixed number of frames passes before the
    // check that durability 20 is no cause for one.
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

TEST_F(Hud, TheNextCharacterHearsNothingOfWhatTheLastOneWore) {
    auto& bars = window.screens.Get<BarsController>();
    ASSERT_TRUE(player.Until([&] { return bars.health > 0; }));
    Player& own = *client.Copy<Player>(*character);
    // Plays a change of character with one and the same player. The weapon changes on the server,
    // three frames carry that to the client's copy, and only then is the copy given to the bars as
    // if it were new. If SetupPlayer kept the last weapon state, the second call would look like a
    // weapon lost. The inner block ends before Frames, so the server world is in use only for the
    // change.
    const auto look = [&](bool armed) {
        {
            const World::Use use(world);
            if (armed)
                character->Equipment().ServerEquip(EquipmentSlotType::Weapon,
                    GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode("1.Mace"))));
            else character->Equipment().ServerTakeOff(EquipmentSlotType::Weapon);
        }
        Frames(3);
        ASSERT_EQ(own.Equipment().Weapon().IsEmpty(), !armed);
        bars.SetupPlayer(own);
        window.screens.Update(0.2f);
    };
    const World::Use use(client.world);
    look(true);
    look(false);
    EXPECT_NE(client.world.Of<GameMessageUIController>().last.text, "You no longer hold a weapon!");
}

TEST_F(Hud, TellsHowFarTheServerIsAndWhenItIsGone) {
    auto& readouts = window.screens.Get<HudReadouts>();
    // This value is in seconds, while the readout and RoundTrip() use milliseconds: 0.2 becomes
    // 200ms.
    client.world.Of<LinkTroubles>().roundTrip = 0.2;
    ASSERT_TRUE(player.Until([&] { return readouts.latency == "Latency 200ms"; }));
    EXPECT_TRUE(player.Until([&] { return std::abs(client.Network().RoundTrip() - 150) <= 5; }))
        << "the way there and back, less a tick: " << client.Network().RoundTrip();
    EXPECT_EQ(readouts.latencyColor, QColor(255, 235, 4));
    // The new callback replaces the one that also ran the server. Only the client's network still
    // gets its frames, so no answers arrive and the latency turns into a dash.
    window.onFrame = [this](float) { client.Network().Frame(TickLength); };  // the server hangs
    EXPECT_TRUE(player.Until([&] { return readouts.latency == "-"; }));
}

TEST_F(Hud, TheDeadChooseTheirWayBack) {
    auto& panel = window.screens.Get<UIDeadPanel>();
    ASSERT_TRUE(player.Until([&] { return player.Item("health"); }));
    {
        const World::Use use(world);
        // Setting health to 0 is one step and ServerOnDeath another; here the death has no killer,
        // hence the null.
        character->GetHealth()->SetCurrent(0);
        character->ServerOnDeath(nullptr);
    }
    ASSERT_TRUE(player.Until([&] { return panel.dead; }));
    player.Picture("dead");
    player.Tap("respawn");
    EXPECT_TRUE(player.Until([&] { return !panel.dead; }));
    EXPECT_FALSE(character->IsDead());
}

TEST_F(Hud, TheMapHasASignForEachCraft) {
    const auto& map = window.screens.Get<SmallMap>();
    ASSERT_TRUE(player.Until([&] { return !map.marks.empty(); }));
    EXPECT_EQ(map.marks.back().sign, ChartSign::Own) << "above all others";
    // People without a profession are passed over. The others need a mark at exactly their centre,
    // and its sign may occur only once on the map, so two crafts can't share one.
    for (const NeutralNpcPlacement& person : map.paper->map->characters) {
        if (person.professionType == ProfessionType::None) continue;
        const auto mark = std::ranges::find(map.marks, person.centre, &ChartMark::place);
        ASSERT_NE(mark, map.marks.end()) << person.name;
        EXPECT_EQ(std::ranges::count(map.marks, mark->sign, &ChartMark::sign), 1) << person.name;
    }
}

TEST_F(HudAtADesk, KeysOpenWindowsAndCloseThem) {
    auto& bag = window.screens.Get<InventoryUIController>();
    auto& stats = window.screens.Get<StatsPanelUIController>();
    auto& contracts = window.screens.Get<UIContractsPanel>();
    ASSERT_TRUE(player.Until([&] { return player.Item("inventory"); }));
    player.Key(Qt::Key_I);
    EXPECT_TRUE(bag.IsOpen());
    player.Key(Qt::Key_C);
    EXPECT_TRUE(stats.IsOpen() && !bag.IsOpen()) << "another page of the same window";
    player.Key(Qt::Key_J);
    EXPECT_TRUE(contracts.IsOpen() && !stats.IsOpen());
    // The same key closes what it opened, and with no window left the screens block nothing.
    player.Key(Qt::Key_J);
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
    // Return has two meanings: with text it sends and leaves the chat open, and with an empty
    // field the next Return closes it.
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
    // The item is looked up on each call and may not exist yet, which counts as not typed.
    const auto typed = [&](const char* text) {
        return player.Item("say input") && player.Item("say input")->property("text") == text;
    };
    ASSERT_TRUE(player.Until([&] { return typed("/w Ada "); }));
    player.Type("Yes");
    EXPECT_TRUE(typed("/w Ada Yes"));
}

TEST_F(Hud, AControlIsExplainedOnceWhenItIsOfUse) {
    std::vector<std::string> told;
    // Declared after told, so it is destroyed first and the listener is gone before the vector it
    // writes to.
    Tracked ears;
    client.world.Of<Hints>().OnHint.Listen(&ears, [&](const std::string& hint) { told.push_back(hint); });
    const auto& bars = window.screens.Get<BarsController>();
    ASSERT_TRUE(player.Until([&] { return bars.health > 0; }));
    const World::Use use(world);
    character->ServerAddItemToInventory(
        GameItem::CreateNew(*ScriptableItem::GetPotion(TierType::I, PotionType::Health)), 1);
    EXPECT_THAT(told, testing::IsEmpty());
    // Owning a flask at full health gives no hint; falling to a fifth of it does.
    character->GetHealth()->SetCurrent(character->MaxHp() / 5);
    ASSERT_TRUE(player.Until([&] { return !told.empty(); }));
    PlayerSkills& skills = *character->Get<PlayerSkills>();
    skills._skills.Set(SkillType::Slash, {1, SkillType::Slash});
    skills._equipedSkills.Set(0, {.skillType = SkillType::Slash});
    ASSERT_TRUE(player.Until([&] { return told.size() > 1; }));
    // The list must match exactly and in order, so a flask hint told again while waiting for the
    // second one would fail here.
    EXPECT_THAT(told, testing::ElementsAre(testing::HasSubstr("tap a flask"), testing::HasSubstr("tap Slash")));
}

TEST_F(Hud, PvpIsAskedForFirst) {
    auto& buttons = window.screens.Get<MenuUIButtons>();
    ASSERT_TRUE(player.Until([&] { return buttons.pvpShown; })) << "the town is safe";
    player.Tap("pvp");
    player.Picture("question");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return buttons.isPvpOn; }));
    // Only switching pvp on is asked about. This tap switches it off with no yes, and the next one
    // brings the question back.
    player.Tap("pvp");
    EXPECT_TRUE(player.Until([&] { return !buttons.isPvpOn; }));
    player.Tap("pvp");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    player.Key(Qt::Key_Escape);
    EXPECT_TRUE(player.Until([&] { return !player.Item("yes"); }));
    EXPECT_FALSE(window.screens.Get<UICommandPanel>().IsOpen()) << "the key answers the question and nothing else";
    player.Tap("pvp");
    ASSERT_TRUE(player.Until([&] { return player.Item("yes"); }));
    // The question must vanish with the connection, without an answer from the player.
    client.Network().Stop();
    EXPECT_TRUE(player.Until([&] { return !player.Item("yes"); })) << "a yes would be the next character's";
}
