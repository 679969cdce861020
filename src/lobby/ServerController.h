#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "lobby/Allowances.h"
#include "lobby/Lobby.h"
#include "lobby/LobbyRequests.h"
#include "lobby/messages/CharacterMessages.h"
#include "model/TopPlayerModel.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Server.h"

// The host of a server: loads it, lets accounts choose their characters, saves, and takes it down in order.
class ServerController : public SingletonBehaviour<ServerController> {
public:
    static constexpr MapType StartingMap = MapType::Loren;

    // Makes a stored character: loaded and in its place, but not spawned. None: it cannot be loaded.
    using CreatePlayer = std::function<WorldCharacter*(CharacterSave character, const DbAccount& account)>;
    using OpenWorld = std::function<void(World&)>;  // the maps, and who lives there
    ServerController(OpenWorld openWorld, CreatePlayer createPlayer)
        : _openWorld(std::move(openWorld)), _createPlayer(std::move(createPlayer)) {}
    void AwakeSingleton() override;
    void Update(float seconds) override;

    bool IsLoading = true;                       // also while it shuts down: nobody may log in
    bool HasEnded() const { return _hasEnded; }  // everything is saved, or the start has failed
    bool HasFailed() const { return _hasFailed; }

    // ---- Saves, statistics and top lists (ServerSaves.cpp)
    Event<> OnSave;  // with each autosave and at the end: who keeps something stores it
    const std::vector<TopPlayerModel>& TopLevelPlayers() const { return _topLevelPlayers; }
    const std::vector<TopPlayerModel>& TopKillsPlayers() const { return _topKillsPlayers; }
    int TopPlayersVersion() const { return _topVersion; }  // rises when the lists are made anew
    Later<bool> UpdateTopPlayers();                        // comes when they are at most 10 minutes old

    // ---- Characters of an account (ServerCharacters.cpp)
    Later<bool> LoadCharacters(Ref<Connection> to);  // comes when the list is sent

    // ---- The end (ServerShutdown.cpp)
    // Counts down before everybody's eyes; cannot be stopped. False: it does so already.
    bool TurnOffServer(int timeInMinutes);
    void Quit();  // at once: saves everybody, then HasEnded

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
    Allowances _newCharacters{10, 24 * 60 * 60 / 10};  // of an account: each brings some things that can be sold
    std::vector<TopPlayerModel> _topLevelPlayers, _topKillsPlayers;
    std::vector<Later<bool>> _topListReaders;
    double _nextTopPlayersUpdate = 0;
    int _topVersion = 0;
    bool _isTurningOff = false, _isQuitting = false, _hasEnded = false, _hasFailed = false;
};
