#include "Decoders.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "lobby/ServerSettings.h"
#include "lobby/messages/CharacterMessages.h"
#include "lobby/messages/LoginMessages.h"
#include "lobby/messages/ReservedMessages.h"
#include "model/GameItem.h"
#include "model/GuildRecords.h"
#include "model/SkillRecords.h"
#include <cstdlib>
#include <spdlog/spdlog.h>

namespace {
template <class T> std::vector<uint8_t> Form(const T& value) {
    std::vector<uint8_t> bytes;
    Writer to(bytes);
    Encode(to, value);
    return bytes;
}

// What was read whole must come back the same when it is written and read once more.
template <class... Records> void Read(Bytes bytes) {
    const auto read = [bytes]<class T>(const T*) {
        Reader from(bytes);
        const T value = Decode<T>(from);
        if (!from.Good()) return;
        const auto form = Form(value);
        Reader again(form);
        if (Form(Decode<T>(again)) != form || !again.Good()) std::abort();
    };
    (read(static_cast<const Records*>(nullptr)), ...);
}

template <class T> void ReadJson(Bytes bytes) {
    try {
        Json::Read<T>(Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()}));
    } catch (const std::exception&) {
        // An error with a text is the right answer to nonsense.
    }
}

// Whoever reads foreign bytes adds a line here. The first byte of an input chooses the line.
constexpr Decoder All[] = {
    {"link", FeedLink},
    {"server", FeedServer},
    {"client", FeedClient},
    {"settings", ReadJson<Setting>},
    {"items", Read<GameItem, std::vector<GameItem>>},
    {"skills", Read<GameSkill, EquipedGameSkill, GameBuff>},
    {"guilds", Read<GameGuildMember, GameGuildContract, GameGuildBlessing>},
    {"log-in", Read<LogInRequestMessage, AccountCreateMessage, RecoveryPasswordMessage, ChangePasswordMessage, ReconnectRequestMessage>},
    {"characters", Read<CharacterCreateMessage, CharacterSelectMessage, DeleteCharacteMessage, LoadCharactersResponseMessage>},
};
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    spdlog::set_level(spdlog::level::off);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size > 0) All[data[0] % std::size(All)].feed({data + 1, size - 1});
    return 0;
}
