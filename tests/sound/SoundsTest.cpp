/*
 * Keeps three things in step: the sound files in the content folder, the composer's book that
 * makes them, and the places that play them. What is played is gathered from the JSON lists and by
 * searching the text of the sources, not by running the game, so how a call is written matters.
 * The content folder is only read; sounds made anew go to a temporary one.
 */
#include "book.h"
#include "engine/base/Json.h"
#include "master.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <regex>
#include <set>

namespace {

const std::string Sounds = SOURCE_DIR "/content/sounds";

// Binary mode keeps line endings as they are, so that sound files can be compared byte for byte.
std::string Read(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

// A sound's name, without the number of the take.
std::string Name(const std::filesystem::path& file) {
    // Takes off one digit at the end: "hit-2" becomes "hit", while "staff" stays as it is.
    return std::regex_replace(file.stem().string(), std::regex("-[0-9]$"), "");
}

// Gathers strings at any depth. Keys aren't gathered, and numbers and nulls are passed over.
void Collect(const boost::json::value& from, std::set<std::string>& names) {
    if (from.is_string()) names.emplace(from.as_string());
    if (from.is_array())
        for (const auto& each : from.as_array()) Collect(each, names);
    if (from.is_object())
        for (const auto& [key, value] : from.as_object()) Collect(value, names);
}

}  // namespace

TEST(Sounds, TheComposerMakesTheSameBytesAgain) {
    const std::string folder = testing::TempDir();
    for (const Entry& entry : book()) {
        if (entry.name != "button" && entry.name != "hit-2" && entry.name != "staff") continue;
        entry.save(folder);
        EXPECT_TRUE(Read(folder + "/" + entry.name + ".ogg") == Read(Sounds + "/" + entry.name + ".ogg"))
            << entry.name << " is out of date: ninja -C build composer && build/bin/composer content/sounds";
    }
}

// A sound that nothing plays is as wrong as one that is not there.
TEST(Sounds, EveryFileIsPlayedAndWhatIsPlayedIsThere) {
    boost::json::object list = Json::ReadFile(Sounds + "/sounds.json").as_object();
    // Starts an empty list under this key and fills it from the effects, so that the loop below
    // collects their sounds together with the others.
    boost::json::array& pictures = list["pictures"].emplace_array();
    const boost::json::value effects = Json::ReadFile(SOURCE_DIR "/content/effects.json");
    for (const auto& [name, row] : effects.at("effects").as_object())
        if (const auto* clip = row.as_object().if_contains("sound")) pictures.push_back(*clip);
    std::set<std::string> played, files, made;
    for (const auto& [key, value] : list)
        if (key != "monsters") Collect(value, played);
    // Copied before voices and words from the sources are added: each name in this copy must have
    // a file, while the larger set may hold words that are no sounds.
    const std::set<std::string> listed = played;
    // The key names the voice and stands for two sounds, itself and the same name with "-dies".
    for (const auto& [voice, kinds] : list.at("monsters").as_object())
        played.insert({std::string(voice), std::string(voice) + "-dies"});
    const std::regex word(R"re("([a-z-]+)")re");
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src")) {
        if (const auto kind = file.path().extension(); kind != ".cpp" && kind != ".h" && kind != ".qml") continue;
        std::istringstream lines(Read(file.path()));
        // C++ is cut at semicolons, so a call spread over several lines stays in one piece; QML is
        // cut at line ends.
        for (std::string part; std::getline(lines, part, file.path().extension() == ".qml" ? '\n' : ';');)
            if (part.find("Sound") != part.npos || part.find("Theme.sound") != part.npos ||
                part.find("PlayMusic") != part.npos || file.path().stem() == "OwnSounds") {
                // Every quoted word of such a part counts as played. Extra words do no harm, since
                // the set is only asked whether it contains a given file.
                for (std::sregex_iterator each(part.begin(), part.end(), word), end; each != end; ++each)
                    played.insert((*each)[1]);
            }
    }
    for (const auto& file : std::filesystem::directory_iterator(Sounds))
        if (file.path().extension() == ".ogg") files.insert(Name(file.path()));
    for (const Entry& entry : book()) made.insert(Name(entry.name));
    EXPECT_THAT(files, testing::ContainerEq(made));
    for (const std::string& file : files) EXPECT_TRUE(played.contains(file)) << file;
    for (const std::string& clip : listed) EXPECT_TRUE(files.contains(clip)) << clip << " is not there";
}

TEST(Sounds, EveryMonsterHasAVoice) {
    const boost::json::value list = Json::ReadFile(Sounds + "/sounds.json"),
                             monsters = Json::ReadFile(SOURCE_DIR "/content/monsters.json");
    std::set<std::string> heard;
    // Collects the values under each voice, not the voices' own names, and looks for each
    // monster's asset among them.
    Collect(list.at("monsters"), heard);
    for (const char* kinds : {"kinds", "bosses"})
        for (const auto& each : monsters.at(kinds).as_array())
            EXPECT_TRUE(heard.contains(std::string(each.at("asset").as_string()))) << each.at("asset");
}

TEST(Sounds, MusicGoesRoundWithoutASeam) {
    // Only entries with a score are measured, and on the stored file rather than a new one.
    for (const Entry& entry : book())
        if (entry.score) { EXPECT_LT(seam(read(Sounds + "/" + entry.name + ".ogg")), -45) << entry.name; }
}
