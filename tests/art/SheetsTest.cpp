/*
 * Checks the stored sprite sheets against the painter, the game's data and its enumerations. One
 * test paints a few sheets anew and compares the bytes; the others look only at the stored files,
 * so they notice a change of the painter only after the sheets have been painted again. The json
 * file of a sheet lists its frames as arrays of name, x, y, width and height, and most checks
 * gather these names into sets to look things up in.
 */
#include "engine/base/Json.h"
#include "model/EffectTypes.h"
#include "model/SkillType.h"
#include "model/SocialTypes.h"
#include "sheet.h"
#include "view/SkinSpritesProvider.h"

#include <QDir>
#include <QFile>
#include <QPainter>
#include <QTemporaryDir>
#include <gmock/gmock.h>

using testing::IsEmpty;

namespace {

const QString Sprites = SOURCE_DIR "/content/sprites/";

// A file that can't be opened reads as empty, so a stored sheet that is gone differs from the
// painted one and fails the test.
QByteArray Read(const QString& path) {
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

// Returns a reference into `from`, so callers keep the whole value in a variable while they loop
// over the list. A key that isn't there throws, which fails the test.
const boost::json::array& List(const boost::json::value& from, const char* name) { return from.at(name).as_array(); }

std::string Asset(const boost::json::value& one) { return boost::json::value_to<std::string>(one.at("asset")); }

boost::json::value Content(const std::string& file) { return Json::ReadFile(SOURCE_DIR "/content/" + file); }

// Of these things of the game, those that nobody has painted.
std::vector<std::string> WithoutSheet(const boost::json::array& things, const QString& folder) {
    std::vector<std::string> missing;
    for (const auto& thing : things)
        if (!QFile::exists(Sprites + folder + QString::fromStdString(Asset(thing)) + ".png"))
            missing.push_back(Asset(thing));
    return missing;
}

// The pictures of a sheet, and what its small animations are called.
std::set<std::string> Painted(const std::string& sheet) {
    std::set<std::string> names;
    const boost::json::value list = Content("sprites/" + sheet + ".json");
    for (const auto& frame : List(list, "frames")) {
        const std::string name = boost::json::value_to<std::string>(frame.at(0));
        // "walk_2" gives "walk_2" and "walk". Without an underscore rfind returns npos, substr
        // keeps the whole name, and the set drops the duplicate.
        names.insert({name, name.substr(0, name.rfind('_'))});
    }
    return names;
}

// What the game asks for by the names of an enumeration; some are left out, and some are called otherwise.
template <class E>
void ExpectPainted(const std::string& sheet, const std::set<std::string>& without = {},
    const std::map<std::string, std::string>& called = {}) {
    // `without` holds values that need no picture, `called` gives the name to look for instead.
    // Pictures that no value asks for do no harm.
    const std::set<std::string> names = Painted(sheet);
    for (const E value : AllOf<E>()) {
        const std::string name(NameOf(value));
        const auto other = called.find(name);
        if (name != "None" && !without.contains(name))
            EXPECT_TRUE(names.contains(other == called.end() ? name : other->second)) << sheet << " lacks " << name;
    }
}

// How little of two icons differs, seen small and without colour: the share of their light and of their outline.
double Difference(const QImage& a, const QImage& b) {
    double sum = 0;
    for (int y = 0; y < a.height(); ++y)
        for (int x = 0; x < a.width(); ++x)
            sum += std::abs(qGray(a.pixel(x, y)) - qGray(b.pixel(x, y))) +
                   std::abs(qAlpha(a.pixel(x, y)) - qAlpha(b.pixel(x, y)));
    // Light and outline each add at most 1 for a pixel, so the result runs from 0 to 2. Opaque
    // black against opaque white in 16 of 32 by 32 pixels gives 16 / 1024, about 0.0156. Colours
    // of equal grey count as the same.
    return sum / 255 / (a.width() * a.height());
}

}  // namespace

// Who changes a line of the painter sees in the repository what else it changed, and nothing else.
TEST(Sheets, ThePainterPaintsTheSameBytesAgain) {
    const QTemporaryDir folder;
    for (const char* path : {"strewn", "icons/guildRanks", "held/1.ShortSword", "monsters/AngryPuddle"}) {
        const auto entry = std::ranges::find(art::catalogue(), QString(path), &art::Entry::path);
        // ASSERT, because the next line dereferences the entry.
        ASSERT_NE(entry, art::catalogue().end()) << path;
        art::save(folder.filePath(path), entry->paint());
        // Compared inside EXPECT_TRUE, so that a failure prints the hint and not the bytes.
        for (const char* ending : {".png", ".json"})
            EXPECT_TRUE(Read(folder.filePath(path) + ending) == Read(Sprites + path + ending))
                << path << ending << " is out of date: ninja -C build artist && build/bin/artist content/sprites";
    }
}

TEST(Sheets, EverythingOfTheGameHasItsPicture) {
    const boost::json::value monsters = Content("monsters.json"), people = Content("people.json");
    EXPECT_THAT(WithoutSheet(List(monsters, "kinds"), "monsters/"), IsEmpty());
    EXPECT_THAT(WithoutSheet(List(monsters, "bosses"), "monsters/"), IsEmpty());
    EXPECT_THAT(WithoutSheet(List(people, "people"), "people/"), IsEmpty());

    // The sheets all go into one set, so an item may have its icon in any of them. Unlike Painted,
    // this takes whole names only and accepts no animation by its short name.
    std::set<std::string> icons;
    for (const QString& name : QDir(Sprites + "icons").entryList({"*.json"})) {
        const boost::json::value sheet = Content("sprites/icons/" + name.toStdString());
        for (const auto& frame : List(sheet, "frames")) icons.insert(boost::json::value_to<std::string>(frame.at(0)));
    }
    std::vector<std::string> missing;
    for (const QString& file : QDir(SOURCE_DIR "/content/items").entryList({"*.json"})) {
        const boost::json::value family = Content("items/" + file.toStdString());
        if (!family.as_object().contains("items")) continue;
        for (const auto& item : List(family, "items"))
            if (!icons.contains(Asset(item))) missing.push_back(Asset(item));
    }
    EXPECT_THAT(missing, IsEmpty());
}

TEST(Sheets, EveryNameThatTheGameAsksForIsPainted) {
    ExpectPainted<ClassType>("icons/classes");
    ExpectPainted<ProfessionType>(
        "icons/professions", {"Misc"}, {{"Fishing", "fishing-pole"}, {"Mining", "mining"}, {"Cooking", "cooking"}});
    ExpectPainted<ContractRewardType>("icons/contracts");
    ExpectPainted<BuffType>("icons/buffs");
    ExpectPainted<DebuffType>("icons/buffs");
    ExpectPainted<GameAnimationEffectType>("effects");
    ExpectPainted<ProjectileType>("projectiles", {"Default", "Monster"});
    ExpectPainted<GameAnimationProjectileType>("projectiles", {"ArrowWithoutImpact", "BoltWithoutImpact", "Monster"});
    // Counted, not looked up by name: more pictures than ranks are fine, fewer are not.
    EXPECT_GE(Painted("icons/guildRanks").size(), AllOf<GameGuildRank>().size());
    for (const CharacterSkinType skin : AllOf<CharacterSkinType>()) {
        const std::string name = SkinSpritesProvider::SpriteName(skin);
        EXPECT_TRUE(Painted("portraits").contains(name) && Painted("portraits").contains(name + "_head")) << name;
        EXPECT_TRUE(QFile::exists(Sprites + "people/" + QString::fromStdString(name) + ".png")) << name;
    }
    const boost::json::value monsters = Content("monsters.json");
    const std::set<std::string> spots = Painted("spots"), effects = Painted("effects");
    for (const auto& spot : List(monsters, "resourceSpots")) EXPECT_TRUE(spots.contains(Asset(spot))) << Asset(spot);
    // An attack need not have an animation; if it names one, the sheet of effects must contain it.
    for (const auto& attack : List(monsters, "attacks"))
        if (const auto* look = attack.as_object().if_contains("animation"))
            EXPECT_TRUE(effects.contains(boost::json::value_to<std::string>(*look))) << Asset(attack);
}

TEST(Sheets, NoIconIsItsNeighbourInAnotherColour) {
    for (const char* family : {"weapons", "armour", "offhands", "tools", "goods", "skills", "buffs", "professions",
             "contracts", "guildEmblems"}) {
        const boost::json::value sheet = Content(std::string("sprites/icons/") + family + ".json");
        const QImage page(Sprites + "icons/" + family + ".png");
        std::vector<std::pair<std::string, QImage>> icons;
        for (const auto& frame : List(sheet, "frames")) {
            const auto number = [&](int at) { return frame.at(at).to_number<int>(); };
            // Frames of different sizes are centred on equal canvases, so that they can be
            // compared pixel by pixel: one of 100 by 60 lands at 14, 34.
            QImage icon(128, 128, QImage::Format_ARGB32_Premultiplied);
            // A new QImage holds uninitialised memory, which would otherwise show around the
            // frame.
            icon.fill(Qt::transparent);
            // The painter is a temporary, so it has finished with the icon before scaled reads it.
            QPainter(&icon).drawImage(
                64 - number(3) / 2, 64 - number(4) / 2, page, number(1), number(2), number(3), number(4));
            icons.emplace_back(boost::json::value_to<std::string>(frame.at(0)),
                icon.scaled(32, 32, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
        }
        // Takes each pair once, and only within a family: 20 icons make 190 comparisons.
        for (std::size_t i = 0; i < icons.size(); ++i)
            for (std::size_t k = 0; k < i; ++k)
                EXPECT_GT(Difference(icons[i].second, icons[k].second), 0.015)
                    << icons[k].first << " and " << icons[i].first;
    }
}
