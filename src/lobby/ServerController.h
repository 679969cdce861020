#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "lobby/Allowances.h"
#include "lobby/Lobby.h"
#include "lobby/LobbyRequests.h"
#include "lobby/messages/CharacterMessages.h"
#include "model/TopPlayerModel.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Server.h"

// Runs a server from its start to its end: loads the world, lets accounts choose their characters, saves everybody
// every few minutes, and shuts down without losing anything.
class ServerController : public SingletonBehaviour<ServerController> {
public:
    static constexpr MapType StartingMap = MapType::Loren;

    // Makes the object of a stored character, loaded and in its place, but not spawned. Null: its data cannot be
    // loaded.
    using CreatePlayer = std::function<WorldCharacter*(CharacterSave character, const DbAccount& account)>;
    using OpenWorld = std::function<void(World&)>;  // the maps, and who lives there
    ServerController(OpenWorld openWorld, CreatePlayer createPlayer)
        : _openWorld(std::move(openWorld)), _createPlayer(std::move(createPlayer)) {}
    void AwakeSingleton() override;
    void Update(float seconds) override;

    bool IsLoading = true;                       // while the server starts and while it shuts down: nobody may log in
    bool HasEnded() const { return _hasEnded; }  // everything is saved, or the start has failed
    bool HasFailed() const { return _hasFailed; }

    // ---- Saves, statistics and top lists (ServerSaves.cpp)
    Event<> OnSave;  // at each autosave and at the end: listeners store what they keep in memory
    const std::vector<TopPlayerModel>& TopLevelPlayers() const { return _topLevelPlayers; }
    const std::vector<TopPlayerModel>& TopKillsPlayers() const { return _topKillsPlayers; }
    int TopPlayersVersion() const { return _topVersion; }  // rises when the lists are made anew
    Later<bool> UpdateTopPlayers();                        // answered when the lists are at most 10 minutes old

    // ---- Characters of an account (ServerCharacters.cpp)
    Later<bool> LoadCharacters(Ref<Connection> to);  // answered when the list is sent

    // ---- The end (ServerShutdown.cpp) Shows everybody a countdown that cannot be stopped, and then ends the server.
    // False: a countdown runs already.
    bool TurnOffServer(int timeInMinutes);
    void Quit();  // saves everybody without a countdown, then HasEnded

private:
    Routine Load();
    void TakeUpStatistics();
    void TakeUpServerData();
    Routine Autosave();
    Routine LoadTopPlayers();
    void UpdateGameStatistics();
    Routine BeginDay();
    void StoreXpBonus();

    void RegisterBroadcasts();
    Routine SendCharacters(Ref<Connection> to, Later<bool> sent);
    Routine LogoutMessageHandler(Ref<Connection> from, LogoutMessage message);
    Routine CharacterCreateBroadcastHandler(Ref<Connection> from, CharacterCreateMessage message);
    Routine LoadCharactersMessageHandler(Ref<Connection> from, LoadCharactersResponseMessage message);
    Routine CharacterSelectMessageHandler(Ref<Connection> from, CharacterSelectMessage message);
    Routine DeleteCharacteMessageHandler(Ref<Connection> from, DeleteCharacteMessage message);

    Routine TurnOffServerCoroutine(int timeInSeconds);
    Routine Shutdown();
    void SendTurnOffMessage(int time);

    OpenWorld _openWorld;
    CreatePlayer _createPlayer;
    RoutineHandle _autosave;
    // For each account: every new character brings some things that can be sold.
    Allowances _newCharacters{10, 24 * 60 * 60 / 10};
    std::vector<TopPlayerModel> _topLevelPlayers, _topKillsPlayers;
    std::vector<Later<bool>> _topListReaders;
    double _nextTopPlayersUpdate = 0;
    int _topVersion = 0;
    bool _isTurningOff = false, _isQuitting = false, _hasEnded = false, _hasFailed = false;
};
