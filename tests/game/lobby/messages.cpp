#include "engine/net/Messages.h"
#include "lobby/messages/AllMessages.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
template <class T> std::vector<uint8_t> Body(const T& message) {
    std::vector<uint8_t> body;
    Writer to(body);
    Encode(to, message);
    return body;
}
}

TEST(LobbyMessages, HaveKeysOfTheirOwnAndReadBack) {
    std::map<uint16_t, std::string> keys;
    boost::mp11::mp_for_each<boost::mp11::mp_transform<std::type_identity, AllMessages>>([&](auto type) {
        using Message = typename decltype(type)::type;
        const std::string name = boost::core::demangle(typeid(Message).name());
        const auto [at, fresh] = keys.emplace(MessageKey<Message>(), name);
        EXPECT_TRUE(fresh) << name << " and " << at->second << " have one key";

        const auto body = Body(Message{});
        Reader from(body);
        EXPECT_EQ(Body(Decode<Message>(from)), body) << name;
        EXPECT_TRUE(from.Good() && from.Left() == 0) << name;
    });
    EXPECT_EQ(keys.size(), 35u);
}

TEST(LobbyMessages, HaveTheFixedByteForms) {
    EXPECT_THAT(Body(LogoutMessage{}), IsEmpty());
    EXPECT_THAT(Body(LogInRequestMessage{"a", "b", "c", {}}), ElementsAre(2, 'a', 2, 'b', 2, 'c', 1));
    EXPECT_THAT(Body(CharacterCreateMessage{"Ann", ClassType::Paladin, CharacterSkinType::Lightbringer}), ElementsAre(6, 'A', 'n', 'n', 3, 14));
    EXPECT_THAT(Body(CharacterPacket{"Ann", 1, CharacterSkinType::Lightbringer, ClassType::Paladin}), ElementsAre(6, 'A', 'n', 'n', 2, 14, 3));
    EXPECT_THAT(Body(LoadCharactersResponseMessage{"a", {}}), ElementsAre(2, 'a', 0));
    EXPECT_THAT(Body(CharacterSelectResponseMessage{false, MapType::None, {}, "no", {}}), ElementsAre(0, 0, 1, 4, 'n', 'o', 1));
}
