/*
 * Taps a button, lets a few frames pass, taps the same place again and checks that the second tap
 * has changed nothing. The fixture joins a server world, a client world and a window; TryAll opens
 * a window again and again, takes an untried button from Next, and compares the text of State
 * after one tap and after two. The single tests add a thumb resting on the joystick, a mouse,
 * invitations that change under the finger, and the places where a second tap is meant to count.
 */
#include "client/PlayedWorld.h"
#include "client/screens/ConfirmDialog.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/chat/ChatPanel.h"
#include "client/screens/guild/UIGuildInvitationPanel.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/party/PartyInvitationPage.h"
#include "client/screens/town/UIWarpPanel.h"
#include "foundation/StableHash.h"
#include "growth/PlayerMasterySkill.h"
#include "items/PlayerStorage.h"
#include "items/drops/GameLootManager.h"
#include "social/party/PartyService.h"
#include "social/party/PlayerParty.h"
#include "view/GuildInvitation.h"
#include "view/PartyInvitationController.h"
#include "view/Services.h"
#include "view/StartupManager.h"
#include "view/WalkInput.h"
#include "world/maps/NeutralNpc.h"
#include <numeric>

namespace {

constexpr Vector2 Square{130.5f, 112.8f};

// Coins and level are high so that the first purchase leaves enough for another: a second one
// refused for lack of coins would look just like a second tap that was ignored.
DbCharacter Rich() {
    DbCharacter row;
    row.Name = "Maerwyn";
    row.Level = 80;
    row.Hp = 900;
    row.Coins = 1'000'000;
    row.Trials = 10'000;
    row.Map = MapType::Loren;
    row.X = Square.x;
    row.Y = Square.y;
    row.PermissionType = PermissionType::Admin;
    return row;
}

// Somebody who can afford everything and leads a party, with a tap that is twice as long as meant.
struct DoubleTaps : testing::Test, CharacterWorld {
    DoubleTaps() {
        world.Of<Maps>().Open(world);
        // Each frame of the window also runs one of the worlds, so waiting through player.Until
        // moves the server along. Wait counts by _frame.
        window.onFrame = [this](float) {
            Frames(1);
            ++_frame;
        };
        client.world.Of<Maps>().Open(client.world);
        const World::Use use(world);
        Player& ada = Spawn("Ada", Square + Vector2{1, 0});
        world.Of<ServerOnlinePlayers>()["Ada"] = &ada;
        PartyService::Instance().FormParty(character, ada);
        // Five of a kind leave something over after the first use, so that a second use would show
        // in State.
        for (const char* each : {"1.HealthPotion", "1.KettleHelmet", "1.Mace", "1.CopperOre"})
            character.ServerAddItemToInventory(
                GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode(each))), 5);
    }

    // What the server has of this character, and which windows are open.
    std::string State() {
        const World::Use use(world);
        const auto& things = character.InventoryItems();
        // Positions are rounded to whole units, so 112.8 and 113.2 both read as 113. Pieces are
        // counted beside stacks because a stack of 5 that falls to 4 is still one stack.
        std::string all = fmt::format(
            "{} coins, {} trials, at {:.0f}/{:.0f}, {} pieces in {} stacks, {} stored, {} worn, "
            "{} contracts, points left: {} and {}, PvP {}, level {}, loot: {}",
            character.Coins(), character._trials.Get(), character.Position().x, character.Position().y,
            std::accumulate(things.begin(), things.end(), 0,
                [](int sum, const GameItem& each) { return sum + each.amountOrDurability; }),
            things.size(), character.Storage().Slots().size(), character.Equipment().Slots().size(),
            character._contracts.size(), character._statsPoints.Get(), character.MasterySkills()._points.Get(),
            NameOf(character.PvpStatus()), character.CurrentLevel(),
            NameOf(PlayerParty::Of(character).PartyShareLoot()));
        return all + Windows();
    }
    // Names the open screens that are modal or inside. The confirm dialog is compared by address,
    // so it is named even if it is neither.
    std::string Windows() {
        const World::Use use(client.world);
        std::string all;
        for (const QObject* each : window.screens.All())
            if (const auto* screen = static_cast<const Screen*>(each);
                screen->IsOpen() && (screen->IsModal() || screen->IsInside() || each == &question))
                all += std::string(", ") + screen->metaObject()->className();
        return all;
    }
    void Wait(int frames) {
        ASSERT_TRUE(player.Until([this, until = _frame + frames] { return _frame >= until; }));
    }

    // The next button of what lies on top that was not tried yet. Of lines, tiles and the like two are enough.
    const QQuickItem* Next() {
        QList<QQuickItem*> layers = window.picture.childItems().back()->childItems();
        std::ranges::stable_sort(layers, std::greater(), &QQuickItem::z);
        std::map<std::string, int> lines;
        for (const QQuickItem* layer : layers) {
            // A breadth-first walk over a list that grows as it goes, hence the index: push_back
            // may move the elements and would invalidate an iterator. A hidden or disabled item is
            // passed over before its children are added, so its whole branch drops out.
            std::vector<const QQuickItem*> all{layer};
            bool any = false;
            for (std::size_t i = 0; i < all.size(); ++i) {
                if (!all[i]->isVisible() || !all[i]->isEnabled()) continue;
                for (const QQuickItem* child : all[i]->childItems()) all.push_back(child);
                if (!all[i]->inherits("QQuickAbstractButton")) continue;
                any = true;
                const std::string kind = all[i]->metaObject()->className();
                const bool isLine = !kind.starts_with("Button") && !kind.starts_with("IconButton") && ++lines[kind] > 2;
                const bool isSeen = QRectF({}, window.size()).contains(Middle(*all[i]));
                // The name goes into _tried last, after both other conditions hold, so a button
                // outside the window is not marked and can still get its turn later.
                if (isSeen && !isLine && _tried.insert(Name(*all[i])).second) return all[i];
            }
            // The topmost layer with a usable button decides: once its buttons are used up the
            // search ends, because those below lie under it.
            if (any) return nullptr;
        }
        return nullptr;
    }
    static QPointF Middle(const QQuickItem& item) { return item.mapToScene(item.boundingRect().center()); }
    // Stands for the button in _tried, which lasts for the whole test: buttons with the same text
    // in different windows count as one, and so do those with neither text nor object name.
    static QString Name(const QQuickItem& item) {
        const QString text = item.property("text").toString();
        return text.isEmpty() ? item.objectName() : text;
    }

    // Starts afresh for each button, since the last tap may have closed or changed the window, and
    // ends when Next has no more to give.
    void TryAll(const std::function<void()>& open) {
        for (bool isFirst = true;; isFirst = false) {
            player.Until([this] { return !window.screens.Get<LoadingOverlay>().IsOpen(); });
            while (window.screens.IsBlocked() || question.IsOpen() || chat.IsOpen()) player.Key(Qt::Key_Escape);
            {
                const World::Use use(client.world);
                open();
            }
            Wait(2);
            // _windows is asked in the first round alone: a set of windows known by then has been
            // tried by an earlier call. Later rounds open the same set again and must go on.
            if (!window.screens.IsBlocked() || (isFirst && !_windows.insert(Windows()).second)) return;
            const QQuickItem* button = Next();
            if (!button) return;
            // Copied before the touch, which may destroy the button.
            const std::string name = Name(*button).toStdString();
            player.Touch(Middle(*button));
            Wait(3);
            const std::string once = State();  // all that the first tap does has been done
            player.TapAgain();
            Wait(3);
            EXPECT_EQ(State(), once) << name;
        }
    }

    // The order of these members matters, as they are initialised from top to bottom: the window
    // needs the client's world, the taps need the window, and the dialog and the chat need its
    // screens. The constructor's body runs after them.
    Client& client = Join();
    Player& character = Load(Rich(), &Last());
    Window window{client.world, {480, 216}};
    Taps player{window};
    const ConfirmDialog& question = window.screens.Get<ConfirmDialog>();
    const ChatPanel& chat = window.screens.Get<ChatPanel>();

private:
    int _frame = 0;
    std::set<std::string> _windows;
    std::set<QString> _tried{"Leave", "Spend a point"};  // the game ends with the first; each tap on the second counts
};

}  // namespace

TEST_F(DoubleTaps, DoNothingMoreThanOneTapInAnyWindow) {
    ASSERT_TRUE(player.Until([&] { return player.Item("menu"); }));
    auto& menu = window.screens.Get<UICommandPanel>();
    TryAll([&] { menu.Show(); });
    // Leave is skipped here as well, because ChooseAction goes past the taps that _tried holds
    // back.
    for (int i = 0; i < menu.buttons.rowCount(); ++i)
        if (const Row line = menu.buttons.At(i); line.text != "Leave") TryAll([&] { menu.ChooseAction(line.id); });
    const auto town = std::ranges::find(*Maps::Content(), MapType::Loren, &MapContent::map);
    for (const NeutralNpcPlacement& person : town->characters) {
        const auto& services = client.world.Of<Services>();
        // The person's component is looked up first, then the name of the profession; somebody
        // with neither is passed over.
        auto serve = services.find(person.component);
        if (serve == services.end()) serve = services.find(std::string(NameOf(person.professionType)));
        if (serve == services.end()) continue;
        // Runs in each round of TryAll: a button tried before may have sent him elsewhere, so he
        // is put before the person again. The frames let the client learn of it before the service
        // opens.
        TryAll([&] {
            {
                const World::Use use(world);
                character.ServerInnerWarp(person.centre + Vector2{0, -1});
            }
            Frames(3);
            serve->second(person);
        });
    }
}

TEST_F(DoubleTaps, DoNothingMoreBesideAThumbThatRests) {
    auto& travel = window.screens.Get<UIWarpPanel>();
    const auto& stick = client.world.Of<WalkInput>().joystick;
    ASSERT_TRUE(player.Until([&] { return player.Item("joystick"); }));
    player.Press(1, "joystick");
    player.Move(1, {100, 0});
    player.Tap("menu");
    player.Tap("Travel");
    // Waits for an enabled first row, so that a repeated tap that counted could have an effect on
    // the new window.
    ASSERT_TRUE(player.Until([&] { return travel.IsOpen() && travel.rows.At(0).enabled; }));
    Wait(3);
    player.TapAgain();
    Wait(5);
    EXPECT_TRUE(travel.IsOpen());
    EXPECT_EQ(character.Coins(), 1'000'000);
    EXPECT_GT(stick.x, 0.8f);
    player.Lift(1);
    EXPECT_EQ(stick, Vector2{});
}

TEST_F(DoubleTaps, DoNothingMoreWithAMouse) {
    client.world.Of<StartupManager>().isMobile = false;
    player.Click("menu");
    // The repeat lies in the Click call itself, so no TapAgain follows.
    player.Click("Travel", Qt::LeftButton, 2);
    Wait(3);
    EXPECT_TRUE(window.screens.Get<UIWarpPanel>().IsOpen());
    EXPECT_EQ(character.Coins(), 1'000'000);
}

TEST_F(DoubleTaps, CountWhereTheSameThingIsMeant) {
    auto& menu = window.screens.Get<MenuWindowUIController>();
    const auto points = [&] { return character._statsPoints.Get(); };
    {
        const World::Use use(world);
        character._statsPoints = 10;
        GameLootManager::CreateLoot(&character, {GameItem::CreateNew(*ScriptableItem::ClassSigils()[0])}, Square);
    }
    player.Tap("pick up");
    const auto things = [&] { return character.InventoryItems().size(); };
    // Read after the first tap, which opens the loot without taking it; the sigil arrives with the
    // second, hence before + 1.
    const auto before = things();
    Wait(3);
    player.TapAgain();
    EXPECT_TRUE(player.Until([&] { return things() == before + 1; })) << "the loot button takes everything";

    player.Tap("portrait");
    ASSERT_TRUE(player.Until([&] { return menu.IsOpen(); }));
    player.Tap("add Agility");
    Wait(3);
    player.TapAgain();
    // Both taps count here: 10 - 1 - 1 = 8.
    EXPECT_TRUE(player.Until([&] { return points() == 8; }));
}

TEST_F(DoubleTaps, AnswerOneInvitationAndNoneUnread) {
    const auto& party = window.screens.Get<PartyInvitationPage>();
    const auto& guild = window.screens.Get<UIGuildInvitationPanel>();
    const World::Use use(client.world);
    ASSERT_TRUE(player.Until([&] { return player.Item("menu"); }));
    const auto mayAnswer = [&] {
        return player.Item("accept invitation") && player.Item("accept invitation")->isEnabled();
    };
    PartyInvitationController::Show("Ada");
    GuildInvitation::Show("Ben", "Lanterns");
    EXPECT_FALSE(mayAnswer()) << "nobody reads so fast";
    ASSERT_TRUE(player.Until(mayAnswer));
    player.Picture("invitations");
    PartyInvitationController::Show("Cleo");
    EXPECT_FALSE(mayAnswer()) << "it is another one";
    // Refusing needs no waiting, unlike accepting. The repeated tap comes when the guild's
    // invitation is the one left, and must not refuse that too.
    player.Tap("refuse invitation");
    player.TapAgain();
    Wait(3);
    EXPECT_FALSE(party.IsOpen());
    EXPECT_TRUE(guild.IsOpen());
    EXPECT_FALSE(mayAnswer());
    player.Tap("refuse invitation");
    EXPECT_FALSE(guild.IsOpen());
}
