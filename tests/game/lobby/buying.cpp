/*
 * Checks what becomes of requests to the database when their player leaves before they are
 * answered. BuyAndGo blocks the database with a write that waits for a promise, sends purchases,
 * lets the given function start the leaving, and only then opens the gate. Until that moment the
 * buyer must stay in the world, and afterwards the stored character and account must hold both the
 * item and its price. The last test sets the other bound: new requests sent while leaving must not
 * put it off for ever.
 */
#include "game/lobby/LobbyWorld.h"
#include "items/PlayerStorage.h"
#include "player/Player.h"
#include "player/PlayerLoading.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include <future>
#include <gmock/gmock.h>

using namespace testing;

// Whoever goes while a purchase waits for the database has neither paid for nothing nor got it for nothing.
static void BuyAndGo(const std::function<void(LobbyWorld&)>& go) {
    ScriptableItem::InitCache();
    // Real characters are needed here, since a TestCharacter has no Player to send purchases from.
    LobbyWorld lobby(ServerCreatePlayer);
    lobby.Ready();
    LobbyWorld::Player& person = lobby.SignUp("Annabel");
    // Written before the log-in, so that the character enters the world with these ten gems.
    lobby.Sql("update accounts set PremiumGems = 10");
    lobby.LogIn(person, "Annabel");
    person.characters.reset();
    person.Send(CharacterCreateMessage{"Annabel", ClassType::Ranger, CharacterSkinType::Male2});
    lobby.Until([&] { return person.characters.has_value(); });
    person.Send(CharacterSelectMessage{"Annabel"});
    // Looks the player up anew at each call, because a kept pointer would outlive the character
    // once it has left.
    const auto find = [&] { return lobby.world.Of<ServerOnlinePlayers>().Find("Annabel"); };
    ASSERT_TRUE(lobby.Until([&] { return person.client.Network().Character() && find(); }));
    EXPECT_EQ(find()->_availablePremiumGems, 10);

    std::promise<void> gate;  // the database is slow
    // This write does not return before the promise is fulfilled, which keeps the purchase
    // waiting. share() makes the future copyable, and with it the lambda that holds it.
    MySqlDataContext::Instance().Write({}, [open = gate.get_future().share()](DbConnection&) {
        open.wait();
        return true;
    });
    {
        // The commands are sent from the client's own copy of the character, so its world has to
        // be the current one while they are called.
        const World::Use there(person.client.world);
        Player& own = *person.client.Network().Character()->Get<Player>();
        // Only this first purchase counts. It is still waiting when the other two arrive, so they
        // are dropped, and the account ends with 3 gems used.
        own.CmdBuyPremiumItem(PremiumItemType::PetSkeleton_14);
        own.CmdBuyPremiumItem(PremiumItemType::XpBoost_5);
        own.CmdBuyPremiumItem(PremiumItemType::VIP);
    }
    // Carries the commands to the server before the leaving begins.
    lobby.Frames(5);
    go(lobby);
    ASSERT_TRUE(find()) << "it waits for what it has bought";
    // The balance stays at 10 while the purchase waits; nothing is taken in advance.
    EXPECT_EQ(find()->_availablePremiumGems, 10);
    gate.set_value();
    ASSERT_TRUE(lobby.Until([&] { return !find() && Lobby::Current().Characters() == 0; }));

    const DbCharacter stored = *lobby.Row("Annabel");
    EXPECT_FALSE(stored.Online);
    EXPECT_THAT(stored.Inventory(), Contains(Field(&ICharacterItem::Name, "Bony")));
    const auto account = MySqlDataContext::Instance().Wait(DbAccountRepository::GetAccountByLoginAsync("Annabel"));
    EXPECT_EQ(account->UsedPremiumGems, 3) << "what is asked for while a purchase waits is a second press";
}

TEST(Buying, IsFinishedBeforeTheBuyerLeaves) {
    BuyAndGo([](LobbyWorld& lobby) {
        Leaving::Current().Now(lobby.server.Connections().back()->ClientId());
        lobby.Frames(20);
    });
}

TEST(Buying, IsFinishedBeforeTheServerEnds) {
    BuyAndGo([](LobbyWorld& lobby) {
        lobby.host->Quit();
        // Twenty seconds of game time at twenty frames a second: the server must still be running,
        // since the purchase has not been settled.
        lobby.Frames(20 * 20);
        EXPECT_FALSE(lobby.host->HasEnded());
    });
}

TEST(Leaving, IsNotHeldUpByWhatThePlayerStillAsksFor) {
    ScriptableItem::InitCache();
    LobbyWorld lobby(ServerCreatePlayer);
    lobby.Ready();
    lobby.world.Create("Guilds", [](Object& object) { object.Add<GuildSystem>(); });
    // The name is already taken when the player asks for a guild called Wolves.
    lobby.Sql(
        "insert into guilds (Name, Level, Experience, Coins, LastContractsRefresh, ContractPoints, DateCreate) "
        "values ('Wolves', 1, 0, 0, 0, 0, now())");
    LobbyWorld::Player& person = lobby.Enter("Annabel");
    lobby.Sql("update characters set Level = 30, Coins = 10000");
    person.Send(CharacterSelectMessage{"Annabel"});
    const auto find = [&] { return lobby.world.Of<ServerOnlinePlayers>().Find("Annabel"); };
    ASSERT_TRUE(lobby.Until([&] { return person.client.Network().Character() && find(); }));
    const auto ask = [&] {
        const World::Use there(person.client.world);
        // The client's character is gone at some point after the leaving, while requests are still
        // being made, so it is looked up and tested each time.
        if (NetworkObject* own = person.client.Network().Character())
            for (int i = 0; i < 3; ++i) own->Get<PlayerGuild>()->CmdCreateGuild("Wolves", 1, Color{});
    };
    for (int i = 0; i < 20; ++i) {
        ask();
        lobby.Frames(1);
    }
    // Without a request under way at this moment the rest would prove nothing.
    ASSERT_TRUE(find()->HasRequests());
    Leaving::Current().Now(lobby.server.Connections().back()->ClientId());
    EXPECT_TRUE(lobby.Until([&] {
        ask();
        return !find();
    }));
}
