/*
 * Runs a whole game server inside a test, with its own settings file, database and lobby, and lets
 * simulated clients speak to it by messages. A test calls Ready, then moves a player on with
 * SignUp, LogIn and Select; each sends a message and runs frames until the answer lies in the
 * Player's fields. Those fields keep the last answer, so a wait for a new one has to clear the old
 * one first. Character shows what is in the server's world and Row what is in the table, and tests
 * compare the two to prove that a save took place.
 */
#pragma once
#include "foundation/Version.h"
#include "lobby/Leaving.h"
#include "lobby/ServerScene.h"
#include "lobby/ServerSettings.h"
#include "lobby/messages/AllMessages.h"
#include "player/PlayerLoading.h"
#include "support/Folder.h"
#include "support/SmallWorld.h"
#include "support/TestDatabase.h"
#include "world/GameTemplates.h"
#include "world/GlobalEventController.h"
#include "world/maps/Maps.h"

// A character with nothing but a name and a level, which it keeps.
class TestCharacter : public NetworkBehaviour, public WorldCharacter {
public:
    Object& Body() override { return Owner(); }
    const std::string& Nickname() const override { return row.Name; }
    bool InSafeSonze() const override { return inSafeZone; }
    Later<bool> ServerSavePlayerState(bool online) override {
        // Thrown before the row is touched, so a test can see how leaving copes with a character
        // of which no copy can be made.
        if (brokenSave) throw std::runtime_error("this character cannot be copied");
        row.Online = online;
        // The save takes a copy of the row with the new online flag, so changes made to the
        // character afterwards are not part of it.
        CharacterSave save;
        save.Row = row;
        return DbCharacterRepository::Save(save);
    }
    void BeginLogout() override {}
    // Kept in the order of arrival, so that a test can compare a whole countdown, such as 30, 29,
    // 28.
    void ShowLogoutTimer(int seconds) override { timer.push_back(seconds); }
    void ShowTurnServerOff(int seconds) override { turnOff.push_back(seconds); }

    // Tests change the level in here directly; finding it in the table later shows that the
    // character was saved on its way out.
    DbCharacter row;
    bool inSafeZone = false, brokenSave = false;
    std::vector<int> timer, turnOff;
};

// A server with its database and lobby, and clients that speak to it.
struct LobbyWorld : SmallWorld {
    struct Player {
        explicit Player(SmallWorld::Client& client) : client(client) {
            Hear(login);
            Hear(account);
            Hear(characters);
            Hear(created);
            Hear(selected);
            Hear(recovered);
        }
        // The handler writes into the field itself by reference, so a Player must stay at its
        // address while its client can receive. A later message of the same type replaces the
        // earlier one.
        template <class Message> void Hear(std::optional<Message>& into) {
            client.Network().RegisterHandler<Message>([&into](const Message& message) { into = message; });
        }
        template <class Message> void Send(const Message& message) { client.Network().Send(message); }
        bool IsConnected() { return client.Network().State() == ClientState::Started; }

        SmallWorld::Client& client;
        // Empty means that no answer has come since the last reset.
        std::optional<LoginResponseMessage> login;
        std::optional<AccountCreateResponseMessage> account;
        std::optional<LoadCharactersResponseMessage> characters;
        std::optional<CharacterCreateResponseMessage> created;
        std::optional<CharacterSelectResponseMessage> selected;
        std::optional<RecoveryPasswordMessageResponse> recovered;
    };

    // Its characters have nothing but a name, unless `create` makes others.
    explicit LobbyWorld(decltype(&ServerCreatePlayer) create = nullptr) {
        RegisterGameTemplates();
        Templates::Register("TestCharacter", [](Object& object) { object.Add<TestCharacter>(); });
        authenticate = false;
        Setting settings;
        settings.Database = database.settings;
        settings.Game.DataFolder = folder.path;
        // The settings go through a real file and are read back from it. The file stays in the
        // folder, so a test can start a second server from it.
        ServerSettings::Initialize(folder.Write("settings.json", Json::Write(settings)));
        host = &MakeServerScene(
            world, [](World& world) { world.Of<Maps>().Open(world); },
            [this, create](CharacterSave stored, const DbAccount& account) -> WorldCharacter* {
                // A character made by the caller's function gets neither inTown nor the row from
                // here, and Character finds only a TestCharacter.
                if (create) return create(std::move(stored), account);
                TestCharacter* character = Templates::Create(world, "TestCharacter").Get<TestCharacter>();
                character->row = std::move(stored.Row);
                // Copied when the character is made: a later change of inTown does not reach those
                // already in the world.
                character->inSafeZone = inTown;
                return character;
            });
    }
    // The body of a destructor runs before the members are destroyed, which gives this order.
    ~LobbyWorld() { MySqlDataContext::Instance().Finish(); }  // before its database goes

    Player& Come() { return players.emplace_back(Join()); }
    // Frames, with time for the database between them.
    template <class Done> bool Until(Done&& done) {
        // At most 2000 rounds, each a frame and a millisecond of real time. The condition is tried
        // before the first frame, so one that already holds costs nothing. Running out of rounds
        // gives false and no failure, so a caller that depends on the result must assert it.
        for (int i = 0; i < 2000; ++i) {
            if (done()) return true;
            Frames(1);
            usleep(1000);
        }
        return false;
    }
    void Ready() {
        Until([&] { return !host->IsLoading; });
    }
    Player& SignUp(const std::string& login) {
        Player& player = Come();
        player.Send(AccountCreateMessage{login, "secret", "secret", login + "@example.org"});
        Until([&] { return player.account.has_value(); });
        return player;
    }
    void LogIn(Player& player, const std::string& login, const std::string& password = "secret") {
        player.login.reset();
        player.characters.reset();
        // Two steps: the answer to this brings a token, and handing the token back brings the list
        // of characters. A refusal ends after the first step and leaves the list empty.
        player.Send(LogInRequestMessage{login, password, GameVersion, {}});
        Until([&] { return player.login.has_value(); });
        if (!player.login->isSuccess) return;
        player.Send(ConfirmLoginMessage{*player.login->loginToken});
        Until([&] { return player.characters.has_value(); });
    }
    // Signed up, logged in, and with one character.
    Player& Enter(const std::string& name) {
        Player& player = SignUp(name);
        LogIn(player, name);
        // The log-in has already brought a list, so it is cleared to wait for the one that follows
        // the creation.
        player.characters.reset();
        player.Send(CharacterCreateMessage{name, ClassType::Ranger, CharacterSkinType::Male2});
        Until([&] { return player.characters.has_value(); });
        return player;
    }
    TestCharacter& Select(Player& player, const std::string& name) {
        player.selected.reset();
        player.Send(CharacterSelectMessage{name});
        // The answer and the character reach the client separately, so both are awaited.
        Until([&] { return player.selected.has_value() && player.client.Network().Character(); });
        return *Character(name);
    }
    TestCharacter* Character(const std::string& name) {
        for (const auto& [id, object] : server.Spawned())
            if (auto* found = object->Get<TestCharacter>(); found && found->row.Name == name) return found;
        return nullptr;
    }
    void Sql(const std::string& sql) {
        auto& context = MySqlDataContext::Instance();
        // Waits for the result, so the next line of a test can count on the change.
        context.Wait(context.Write({}, [sql](DbConnection& connection) { return connection.Run(sql).changed; }));
    }
    std::optional<DbCharacter> Row(const std::string& name) {
        return MySqlDataContext::Instance().Wait(
            MySqlDataContext::Instance().Read(MySqlDataContext::Everything, [name](DbConnection& connection) {
                return Db::SelectOne<DbCharacter>(
                    connection, "select * from characters where Name = @name", {{"name", name}});
            }));
    }

    Folder folder;
    TestDatabase database;
    // The base class is built before the members, so its world exists by now.
    World::Use use{world};
    ServerController* host = nullptr;
    bool inTown = false;  // where new characters stand: they leave it at once
    // A list keeps its elements in place as it grows; a vector would move them away from the
    // handlers that refer to them.
    std::list<Player> players;
};
