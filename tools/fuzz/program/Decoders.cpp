#include "Decoders.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "lobby/ServerSettings.h"
#include "lobby/messages/AllMessages.h"
#include "model/GameContract.h"
#include "model/GameItem.h"
#include "model/GameMarketInfo.h"
#include "model/GamePresentItem.h"
#include "model/GameProfession.h"
#include "model/GuildRecords.h"
#include "model/MarketFilters.h"
#include "model/SkillRecords.h"
#include "model/StoredItem.h"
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
template <class T> void ReadAs(Bytes bytes) {
    Reader from(bytes);
    const T value = Decode<T>(from);
    if (!from.Good()) return;
    const auto form = Form(value);
    Reader again(form);
    if (Form(Decode<T>(again)) != form || !again.Good()) std::abort();
}

// The first byte chooses one of the list.
template <class List> void Read(Bytes bytes) {
    constexpr std::size_t count = boost::mp11::mp_size<List>::value;
    if (bytes.empty()) return;
    boost::mp11::mp_with_index<count>(
        bytes[0] % count, [&](auto index) { ReadAs<boost::mp11::mp_at_c<List, index>>(bytes.subspan(1)); });
}
template <class... Records> constexpr auto ReadAny = Read<boost::mp11::mp_list<Records...>>;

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
    {"stored items", ReadJson<std::vector<ICharacterItem>>},
    {"items", ReadAny<GameItem, std::vector<GameItem>, GamePresentItem, GameMarketInfo>},
    {"character", ReadAny<GameSkill, EquipedGameSkill, GameBuff, GameContract, GameProfession>},
    {"filters", ReadAny<EquipmentMarketFilter, SigilMarketFilter>},
    {"guilds", ReadAny<GameGuildMember, GameGuildContract, GameGuildBlessing>},
    {"messages", Read<AllMessages>},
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
