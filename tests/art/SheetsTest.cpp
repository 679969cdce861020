#include "engine/base/Json.h"
#include "sheet.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <gmock/gmock.h>

using testing::IsEmpty;

namespace {

const QString kSprites = SOURCE_DIR "/content/sprites/";

QByteArray Read(const QString& path) {
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

const boost::json::array& List(const boost::json::value& from, const char* name) { return from.at(name).as_array(); }

std::string Asset(const boost::json::value& one) { return boost::json::value_to<std::string>(one.at("asset")); }

boost::json::value Content(const std::string& file) { return Json::ReadFile(SOURCE_DIR "/content/" + file); }

// Of these things of the game, those that nobody has painted.
std::vector<std::string> WithoutSheet(const boost::json::array& things, const QString& folder) {
    std::vector<std::string> missing;
    for (const auto& thing : things)
        if (!QFile::exists(kSprites + folder + QString::fromStdString(Asset(thing)) + ".png")) missing.push_back(Asset(thing));
    return missing;
}

}  // namespace

// Who changes a line of the painter sees in the repository what else it changed, and nothing else.
TEST(Sheets, ThePainterPaintsTheSameBytesAgain) {
    const QTemporaryDir folder;
    for (const char* path : {"strewn", "icons/guildRanks", "held/1.ShortSword", "monsters/AngryPuddle"}) {
        const auto entry = std::ranges::find(art::catalogue(), QString(path), &art::Entry::path);
        ASSERT_NE(entry, art::catalogue().end()) << path;
        art::save(folder.filePath(path), entry->paint());
        for (const char* ending : {".png", ".json"})
            EXPECT_TRUE(Read(folder.filePath(path) + ending) == Read(kSprites + path + ending))
                << path << ending << " is out of date: ninja -C build artist && build/bin/artist content/sprites";
    }
}

TEST(Sheets, EverythingOfTheGameHasItsPicture) {
    const boost::json::value monsters = Content("monsters.json"), people = Content("people.json");
    EXPECT_THAT(WithoutSheet(List(monsters, "kinds"), "monsters/"), IsEmpty());
    EXPECT_THAT(WithoutSheet(List(monsters, "bosses"), "monsters/"), IsEmpty());
    EXPECT_THAT(WithoutSheet(List(people, "people"), "people/"), IsEmpty());

    std::set<std::string> icons;
    for (const QString& name : QDir(kSprites + "icons").entryList({"*.json"})) {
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
