#pragma once
#include "engine/base/Codec.h"
#include "model/MapType.h"

// Messages that nobody sends or handles yet. Their names and fields are reserved; whoever receives one skips it.

struct BanRequestMessage {
    std::string key, nick, reason, requester;
};
BOOST_DESCRIBE_STRUCT(BanRequestMessage, (), (key, nick, reason, requester))

struct KickRequestMessage {
    std::string key, nick;
};
BOOST_DESCRIBE_STRUCT(KickRequestMessage, (), (key, nick))

struct LoginAdminRequestMessage {
    std::string login, password;
};
BOOST_DESCRIBE_STRUCT(LoginAdminRequestMessage, (), (login, password))

struct LoginAdminResponseMessage {
    std::string key;
};
BOOST_DESCRIBE_STRUCT(LoginAdminResponseMessage, (), (key))

struct MonstersStatusRequestMessage {};
BOOST_DESCRIBE_STRUCT(MonstersStatusRequestMessage, (), ())

struct MonsterStatusResponse {
    std::string name, gameName, state;
    int32_t hp = 0;
    double respawnTimeEnd = 0;
    float X = 0, Y = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterStatusResponse, (), (name, gameName, state, hp, respawnTimeEnd, X, Y))

struct MonstersStatusResponseMessage {
    std::vector<MonsterStatusResponse> monsters;
    double serverTime = 0;
};
BOOST_DESCRIBE_STRUCT(MonstersStatusResponseMessage, (), (monsters, serverTime))

struct OnlinePlayersRequestMessage {
    std::string key;
};
BOOST_DESCRIBE_STRUCT(OnlinePlayersRequestMessage, (), (key))

struct OnlinePlayersResponsePlayer {
    std::string nickName;
    int32_t level = 0;
    std::string mape;
    float x = 0, y = 0;
};
BOOST_DESCRIBE_STRUCT(OnlinePlayersResponsePlayer, (), (nickName, level, mape, x, y))

struct OnlinePlayersResponseMessage {
    std::vector<OnlinePlayersResponsePlayer> onlinePlayersResponsePlayers;
};
BOOST_DESCRIBE_STRUCT(OnlinePlayersResponseMessage, (), (onlinePlayersResponsePlayers))

struct ServerMessageMessage {
    std::string message;
};
BOOST_DESCRIBE_STRUCT(ServerMessageMessage, (), (message))

struct TurnOffServerRequestMessage {
    std::string key;
    int32_t timeInSeconds = 0;
};
BOOST_DESCRIBE_STRUCT(TurnOffServerRequestMessage, (), (key, timeInSeconds))

struct CharacterSelectReconnectResponseMessage {
    bool isSuccess = false;
    MapType map = MapType::None;
    std::string characterName, loginToken;
};
BOOST_DESCRIBE_STRUCT(CharacterSelectReconnectResponseMessage, (), (isSuccess, map, characterName, loginToken))

struct ConnectedMessage {};
BOOST_DESCRIBE_STRUCT(ConnectedMessage, (), ())

struct GameCommunicateMessage {
    std::string message;
};
BOOST_DESCRIBE_STRUCT(GameCommunicateMessage, (), (message))

struct HuntingBoardRequestMessage {
    std::string mapName;
};
BOOST_DESCRIBE_STRUCT(HuntingBoardRequestMessage, (), (mapName))

struct HuntingBoardModel {
    std::string monsterName;
    bool isAlive = false;
};
BOOST_DESCRIBE_STRUCT(HuntingBoardModel, (), (monsterName, isAlive))

struct HuntingBoardResponseMessage {
    std::vector<HuntingBoardModel> huntingBoardModels;
};
BOOST_DESCRIBE_STRUCT(HuntingBoardResponseMessage, (), (huntingBoardModels))

struct LoadCharactersRequestMessage {};
BOOST_DESCRIBE_STRUCT(LoadCharactersRequestMessage, (), ())

struct OnlinePlayersBoardRequestMessage {};
BOOST_DESCRIBE_STRUCT(OnlinePlayersBoardRequestMessage, (), ())

struct OnlinePlayerBoardEntity {
    std::string nickName;
    int32_t level = 0;
};
BOOST_DESCRIBE_STRUCT(OnlinePlayerBoardEntity, (), (nickName, level))

struct OnlinePlayersBoardResponseMessage {
    std::vector<OnlinePlayerBoardEntity> onlinePlayerBoardEntities;
};
BOOST_DESCRIBE_STRUCT(OnlinePlayersBoardResponseMessage, (), (onlinePlayerBoardEntities))

struct ReconnectRequestMessage {
    std::string version, loginToken;
};
BOOST_DESCRIBE_STRUCT(ReconnectRequestMessage, (), (version, loginToken))

struct ReconnectResponseMessage {
    bool success = false;
};
BOOST_DESCRIBE_STRUCT(ReconnectResponseMessage, (), (success))
