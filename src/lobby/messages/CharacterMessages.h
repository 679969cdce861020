#pragma once
#include "engine/base/Codec.h"
#include "model/CharacterTypes.h"
#include "model/MapType.h"

struct CharacterPacket {  // skin before class; CharacterCreateMessage has them the other way round
    std::string name;
    int32_t level = 0;
    CharacterSkinType skin{};
    ClassType classType{};
};
BOOST_DESCRIBE_STRUCT(CharacterPacket, (), (name, level, skin, classType))

// The characters of an account. It also answers each successful creation and every deletion, and a client that sends an
// empty one gets the present list.
struct LoadCharactersResponseMessage {
    std::string login;
    std::vector<CharacterPacket> characterPackets;
};
BOOST_DESCRIBE_STRUCT(LoadCharactersResponseMessage, (), (login, characterPackets))

struct CharacterCreateMessage {
    std::string name;
    ClassType classType{};
    CharacterSkinType skin{};
};
BOOST_DESCRIBE_STRUCT(CharacterCreateMessage, (), (name, classType, skin))

struct CharacterCreateResponseMessage {  // sent only when a creation or deletion is refused
    bool isSuccess = false;
    std::optional<std::string> message;
};
BOOST_DESCRIBE_STRUCT(CharacterCreateResponseMessage, (), (isSuccess, message))

struct CharacterSelectMessage {
    std::string name;
};
BOOST_DESCRIBE_STRUCT(CharacterSelectMessage, (), (name))

struct CharacterSelectResponseMessage {
    bool isSuccess = false;
    MapType map = MapType::None;
    std::optional<std::string> characterName, message;
    std::optional<std::string> loginToken;  // to come back to the character after a lost link; no client does yet
};
BOOST_DESCRIBE_STRUCT(CharacterSelectResponseMessage, (), (isSuccess, map, characterName, message, loginToken))

struct DeleteCharacteMessage {
    std::string name;
};
BOOST_DESCRIBE_STRUCT(DeleteCharacteMessage, (), (name))

struct LogoutMessage {};
BOOST_DESCRIBE_STRUCT(LogoutMessage, (), ())
