/*
 * Writes records to bytes and JSON and reads them back, to hold the exact form that both ends of a
 * connection must agree on. Encoded makes the bytes, Back sends a value through them and returns
 * what arrives, and Sample supplies an item whose fields mostly differ from their defaults. Some
 * fields stay behind on purpose, so a copy is compared only after those have been put back or
 * expected as zero.
 */
#include "engine/base/Json.h"
#include "model/GameContract.h"
#include "model/GameItem.h"
#include "model/GameMarketInfo.h"
#include "model/GameParty.h"
#include "model/GamePresentItem.h"
#include "model/GameProfession.h"
#include "model/GuildRecords.h"
#include "model/MarketFilters.h"
#include "model/SkillRecords.h"
#include "model/TopPlayerModel.h"
#include "support/Encoded.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// A round trip through the byte form. Nothing may be left over, since a field that is written but
// not read would shift everything that follows it in a longer message.
template <class T> T Back(const T& value) {
    const auto bytes = Encoded(value);
    Reader from(bytes);
    T copy = Decode<T>(from);
    EXPECT_TRUE(from.Good() && from.Left() == 0);
    return copy;
}
GameItem Sample() {
    GameItem item;
    item.id = "ab";
    item.level = 3;
    item.hashId = 1000;
    item.amountOrDurability = 50;
    item.quality = QualityType::Good;
    item.rarity = RarityType::Rare;
    item.perks = {PerkType::GatheringYield};
    item.perksValues = {25};
    // An empty list, not a missing one: the two have different byte forms.
    item.gearScore = std::vector<uint8_t>{};
    item.durabilityDown = 0.75f;
    return item;
}
}

TEST(Records, HaveTheirFixedByteForms) {
    // Many numbers are doubled before they are sent, seven bits to a byte: 1000 becomes 2000 = 15
    // * 128 + 80, which gives 0xd0 (80 with the top bit set) and 0x0f. Lengths go the same way, so
    // two letters give 4 and an empty list 0.
    EXPECT_THAT(Encoded(Sample()), ElementsAre(4, 'a', 'b', 3, 0xd0, 0x0f, 0x64, 0, 1, 4, 2, 2, 2, 0x19, 0));
    // The ones are missing texts and lists: a length of -1 is sent as 1.
    EXPECT_THAT(Encoded(GameItem{}), ElementsAre(1, 0, 0, 0, 0, 0, 0, 1, 1, 1));
    EXPECT_THAT(Encoded(GameSkill{12, SkillType::ManaShield}), ElementsAre(12, 0, 5));
    EXPECT_THAT(Encoded(GamePresentItem(Sample())), ElementsAre(0xd0, 0x0f, 4));
    EXPECT_THAT(Encoded(GameProfession{ProfessionType::None, 1, -1}), ElementsAre(255, 2, 1));
    EXPECT_THAT(Encoded(GameMarketInfo{1, "Z", 64, 0}), ElementsAre(2, 2, 'Z', 0x80, 1, 0));
    // The four bytes 0, 0, 0x80, 0x3f are the float 1 with its lowest byte first.
    EXPECT_THAT(Encoded(GameContract{ContractRewardType::Jewel, {}, TierType::II, true, 1, 2, 3}),
        ElementsAre(6, 0, 2, 1, 0, 0, 0x80, 0x3f, 4, 6));
}

TEST(Records, TellNoListFromAnEmptyOneAndKeepTheServersFields) {
    GameItem sent = Sample();
    GameItem read = Back(sent);
    EXPECT_EQ(read.durabilityDown, 0);
    // The wear is not sent and arrives as 0. Putting it back by hand lets one comparison cover all
    // the other fields.
    read.durabilityDown = sent.durabilityDown;
    EXPECT_EQ(read, sent);
    sent.perks.Reset();
    EXPECT_TRUE(Back(sent).perks.IsNone());
    EXPECT_FALSE(Back(sent).gearScore.IsNone());
    EXPECT_TRUE(Back(GameItem{}).id.IsNone());

    // JSON keeps the same difference: a missing list is null and an empty one is [].
    EXPECT_THAT(Json::Write(sent), HasSubstr(R"("rarity":2,"perks":null,"perksValues":[25],"gearScore":[]})"));
    GameItem written = Json::Read<GameItem>(Json::Parse(Json::Write(sent)));
    written.durabilityDown = sent.durabilityDown;
    EXPECT_EQ(written, sent);
}

// More than fits inside: still read, copied, changed and sent as it came.
TEST(Records, TakeListsOfAnyLength) {
    GameItem item = Sample();
    for (int i = 0; i < 300; ++i) {
        item.perks.push_back(PerkType::Odin);
        item.gearScore.push_back(static_cast<uint8_t>(i));
    }
    // With 99 letters the doubled length is 198, which no longer fits into seven bits and takes
    // two bytes.
    item.id = std::string(99, 'x');
    const GameItem copy = item, read = Back(item);
    // Changes the last perk after the copy was made. The copy must still have Odin there, so the
    // two cannot share their storage.
    item.perks[300] = PerkType::Gaia;
    EXPECT_EQ(copy.perks.size(), 301);
    EXPECT_EQ(copy.perks[300], PerkType::Odin);
    EXPECT_TRUE(read.perks == copy.perks && read.gearScore == copy.gearScore && read.id == copy.id);
    // Goes from long lists to short ones and back, so that assignment is tried in both directions
    // on an object already in use.
    item = Sample();
    EXPECT_EQ(item, Sample());
    item = copy;
    EXPECT_EQ(item, copy);
}

TEST(Records, OfGuildsMarketAndTopListsLeaveRowIdsAndExactProgressAtHome) {
    EXPECT_THAT(Encoded(TopPlayerModel{"Zed", 250, ClassType::Wizard}), ElementsAre(6, 'Z', 'e', 'd', 0xf4, 3, 2));
    // The closing 99 has no byte in the result.
    EXPECT_THAT(Encoded(GameGuildMember{"Z", 1, 2, false, GameGuildRank::Vice, MapType::Loren, ClassType::Ranger, 99}),
        ElementsAre(2, 'Z', 2, 4, 0, 3, 1, 1));
    const GameGuildContract contract =
        Back(GameGuildContract{ContractQuestType::Points, TierType::II, 50, 1000, 0, 7, 500});
    // The 7 and the 500 come back as zeros, while the fields before them arrive unchanged.
    EXPECT_EQ(contract, (GameGuildContract{ContractQuestType::Points, TierType::II, 50, 1000, 0, 0, 0}));

    EquipmentMarketFilter filter;
    EXPECT_THAT(Encoded(filter), ElementsAre(0, 1, 1, 1, 1, 1, 1));
    filter.rarity = RarityType::Normal;
    filter.perks = {PerkType::GatheringYield};
    // An unset choice is a single 1, and a set one is a 0 followed by its value. So the rarity
    // grows from 1 to 0, 0.
    EXPECT_THAT(Encoded(filter), ElementsAre(0, 1, 1, 1, 0, 0, 1, 2, 2));
    EXPECT_THAT(Encoded(SigilMarketFilter{}), ElementsAre(0, 255, 0, 1, 1));
}
