/*
 * Pins down the exact bytes that Encoded gives and the exact text that Json::Write gives, mostly
 * through one Record that mixes a string, integers, an enum, a list and an optional. Values go
 * out, come back through Decode or Json::Parse and Json::Read, and are written again, so that
 * comparing the two outputs compares the described members. Broken input is tried as well.
 */
#include "engine/base/Json.h"
#include "support/Encoded.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
enum class Small : uint8_t { One = 1, Last = 255 };
DESCRIBED_ENUM(Wide, int, Zero, First)
struct Record {
    std::string name;
    uint16_t level;
    Small small;
    std::vector<int> list;
    std::optional<float> maybe;
    std::vector<uint8_t> bytes;
    // Left out of the description below, so neither format carries it: a record written with 9
    // comes back with the default 7.
    int secret = 7;
};
BOOST_DESCRIBE_STRUCT(Record, (), (name, level, small, list, maybe, bytes))
}

TEST(Codec, WritesTheFixedByteForms) {
    // An int is zigzagged, then cut into groups of seven bits, lowest first, with 0x80 set on all
    // but the last: 64 becomes 128, hence 0x80 0x01, and -65 becomes 129.
    EXPECT_THAT(Encoded(64), ElementsAre(0x80, 0x01));
    EXPECT_THAT(Encoded(-65), ElementsAre(0x81, 0x01));
    EXPECT_THAT(Encoded(INT32_MIN), ElementsAre(0xff, 0xff, 0xff, 0xff, 0x0f));
    EXPECT_THAT(Encoded(uint16_t{12}), ElementsAre(12, 0));
    EXPECT_THAT(Encoded(1.0f), ElementsAre(0, 0, 0x80, 0x3f));
    EXPECT_THAT(Encoded(std::string("abc")), ElementsAre(6, 'a', 'b', 'c'));
    EXPECT_THAT(Encoded(std::optional<int>{}), ElementsAre(1));
    EXPECT_THAT(Encoded(Record{"ab", 3, Small::Last, {1}, 1.0f, {9}}),
        ElementsAre(4, 'a', 'b', 3, 0, 255, 2, 2, 0, 0, 0, 0x80, 0x3f, 2, 9));
}

TEST(Codec, ReadsBackWhatItWrote) {
    const Record record{"\xc3\xa9", 400, Small::One, {-1, INT32_MAX}, {}, {1, 2, 3}, 9};
    const auto bytes = Encoded(record);
    Reader from(bytes);
    const auto copy = Decode<Record>(from);
    EXPECT_TRUE(from.Good() && from.Left() == 0);
    EXPECT_EQ(Encoded(copy), bytes);
    EXPECT_EQ(copy.secret, 7);
}

TEST(Codec, LiesAboutLengthsSpoilTheReaderAndTakeNoMemory) {
    // The list claims INT32_MAX items with two bytes left, the text 10 characters with one left,
    // and the number's only byte promises another.
    const std::vector<uint8_t> hugeList{0xfe, 0xff, 0xff, 0xff, 0x0f, 1, 2}, longText{20, 'a'}, cut{0x80};
    Reader list(hugeList), text(longText), number(cut);
    EXPECT_TRUE(Decode<std::vector<int>>(list).empty());
    EXPECT_EQ(Decode<std::string>(text), "");
    EXPECT_EQ(Decode<int>(number), 0);
    EXPECT_FALSE(list.Good() || text.Good() || number.Good());
}

TEST(Codec, IllFormedTextBecomesReplacementCharacters) {
    // Each bad byte gets a replacement of its own: two for c0 80, three for the surrogate ed a0
    // 80, two for the cut e2 82.
    EXPECT_EQ(WellFormed("a\xff"
                         "b\xc0\x80\xed\xa0\x80\xf0\x9f\x98\x80\xe2\x82"),
        "a\xef\xbf\xbd"
        "b\xef\xbf\xbd\xef\xbf\xbd\xef\xbf\xbd\xef\xbf\xbd\xef\xbf\xbd\xf0\x9f\x98\x80\xef\xbf\xbd\xef\xbf\xbd");
}

TEST(Json, WritesAndReadsDescribedRecords) {
    const Record record{"\"ab\"", 3, Small::Last, {1, 2}, {}, {1, 2, 255}};
    const std::string text = R"({"name":"\"ab\"","level":3,"small":255,"list":[1,2],"maybe":null,"bytes":"AQL/"})";
    EXPECT_EQ(Json::Write(record), text);
    EXPECT_EQ(Json::Write(Json::Read<Record>(Json::Parse(text))), text);
    EXPECT_EQ(Json::Read<Record>(Json::Parse(R"({"other":1,"level":5})")).level, 5);
    EXPECT_EQ(Json::Read<Wide>(Json::Parse("\"First\"")), Wide::First);
    EXPECT_EQ(Json::Write(0.1f) + Json::Write(15.0f), "0.115");
}

TEST(Json, ErrorsNameTheirPlace) {
    EXPECT_THAT([] { Json::Parse("{\"a\":1,\n\"b\":}"); }, ThrowsMessage<Json::Error>(StartsWith("line 2")));
    EXPECT_THAT(
        [] { Json::Read<Record>(Json::Parse(R"({"level":-1})")); }, ThrowsMessage<Json::Error>(HasSubstr("level: -1")));
}
