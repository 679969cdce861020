#pragma once
#include "engine/objects/World.h"
#include "persistence/repositories/Accounts.h"
#include "player/WorldCharacter.h"
#include <map>

enum class LobbyState : int32_t { None, Login, CharacterSelect, InGame };

// One connection that has logged in. When the connection ends, its entry stays until its character has left the world.
struct LobbyModel {
    DbAccount Account;
    std::string LoginToken;  // made at this log-in, and valid on this connection only
    LobbyState State = LobbyState::Login;

    WorldCharacter* Player() const { return body ? character : nullptr; }
    bool HasCharacter() const { return character; }  // also after its object is gone, while it is still being saved
    void SetPlayer(WorldCharacter& player) {
        character = &player;
        body = &player.Body();
    }
    void SetCharacterSelectState(bool isOn) { State = isOn ? LobbyState::CharacterSelect : LobbyState::None; }

    RoutineHandle countdown;
    bool isLeaving = false;

private:
    WorldCharacter* character = nullptr;
    Ref<Object> body;
};

// Everybody who has logged in, by client id. An account has one entry at most.
class Lobby {
public:
    static Lobby& Current() { return World::Current().Of<Lobby>(); }

    LobbyModel* Find(uint32_t client);
    // Replaces an older entry of the client.
    LobbyModel& Add(uint32_t client, DbAccount account, std::string loginToken);
    void Remove(uint32_t client);
    std::optional<uint32_t> ClientOf(int accountId) const;
    std::vector<uint32_t> Clients() const;  // a copy: entries come and go while one walks over them
    std::size_t Characters() const;

private:
    std::map<uint32_t, LobbyModel> _entries;
    std::map<int, uint32_t> _accounts;
};
