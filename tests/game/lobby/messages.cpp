/*
 * Checks the wire form of the lobby messages in two ways. The first test walks the type list
 * AllMessages, so a message added there is covered without a new line here except for the count;
 * the second pins exact bytes for a few messages, which both ends of a link must agree on.
 */
#include "engine/net/Messages.h"
#include "lobby/messages/AllMessages.h"
#include "support/Encoded.h"
#include <gmock/gmock.h>

using namespace testing;

TEST(LobbyMessages, HaveKeysOfTheirOwnAndReadBack) {
    std::map<uint16_t, std::string> keys;
    // mp_for_each makes a value of each list element; the type_identity wrapper keeps that value
    // an empty tag.
    boost::mp11::mp_for_each<boost::mp11::mp_transform<std::type_identity, AllMessages>>([&](auto type) {
        using Message = typename decltype(type)::type;
        const std::string name = boost::core::demangle(typeid(Message).name());
        // A taken key leaves the map as it was, so at->second names the earlier message.
        const auto [at, fresh] = keys.emplace(MessageKey<Message>(), name);
        EXPECT_TRUE(fresh) << name << " and " << at->second << " have one key";

        const auto body = Encoded(Message{});
        Reader from(body);
        // Comparing bytes spares the messages an equality operator.
        EXPECT_EQ(Encoded(Decode<Message>(from)), body) << name;
        EXPECT_TRUE(from.Good() && from.Left() == 0) << name;
    });
    EXPECT_EQ(keys.size(), 35u);
}

TEST(LobbyMessages, HaveTheFixedByteForms) {
    EXPECT_THAT(Encoded(LogoutMessage{}), IsEmpty());
    // A string follows twice its length: 2 before "a", 6 before "Ann".
    EXPECT_THAT(Encoded(LogInRequestMessage{"a", "b", "c", {}}), ElementsAre(2, 'a', 2, 'b', 2, 'c', 1));
    EXPECT_THAT(Encoded(CharacterCreateMessage{"Ann", ClassType::Paladin, CharacterSkinType::Lightbringer}),
        ElementsAre(6, 'A', 'n', 'n', 3, 14));
    EXPECT_THAT(Encoded(CharacterPacket{"Ann", 1, CharacterSkinType::Lightbringer, ClassType::Paladin}),
        ElementsAre(6, 'A', 'n', 'n', 2, 14, 3));
    EXPECT_THAT(Encoded(LoadCharactersResponseMessage{"a", {}}), ElementsAre(2, 'a', 0));
    EXPECT_THAT(Encoded(CharacterSelectResponseMessage{false, MapType::None, {}, "no", {}}),
        ElementsAre(0, 0, 1, 4, 'n', 'o', 1));
}
