#include "engine/base/Json.h"
#include "world/maps/MapContent.h"
#include <fstream>
#include <gmock/gmock.h>

namespace {
const std::filesystem::path Folder = SOURCE_DIR "/content/maps";

// What reading a small map says that has one object.
std::string Complaint(const std::string& object) {
    const auto folder = std::filesystem::temp_directory_path() / ("maps" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    for (const char* name : {"tiles.json", "things.json"})
        std::filesystem::copy_file(Folder / name, folder / name, std::filesystem::copy_options::overwrite_existing);
    const std::string tiles = R"({"type":"tilelayer","data":[0,1,1,1],"name":)";
    std::ofstream(folder / "Loren.tmj") << R"({"width":2,"height":2,"properties":[],"layers":[)" << tiles << "\"soil\"}," << tiles
                                        << R"("walls"},{"name":"areas","objects":[)" << object << "]}]}";
    std::string complaint;
    try {
        ReadMap(folder / "Loren.tmj");
    } catch (const std::exception& error) {
        complaint = error.what();
    }
    std::filesystem::remove_all(folder);
    return complaint;
}
}

TEST(MapFiles, HoldTheWholeWorld) {
    const std::vector<MapContent> maps = ReadMaps(Folder);
    ASSERT_EQ(maps.size(), 5u);
    for (const MapContent& map : maps) {
        EXPECT_FALSE(map.monsters.empty() || map.bosses.empty() || map.characters.empty() || map.safeZones.empty());
        for (const auto& group : map.monsters) EXPECT_FALSE(group.grounds.empty() || group.monsterPrefabs.empty()) << group.name;
        for (const auto& person : map.characters) EXPECT_FALSE(map.blocked->Blocked(person.centre)) << person.name;
        ASSERT_EQ(map.caves.size(), 1u);
        EXPECT_EQ(map.caves[0].resourceSpawnPoints.size(), 4u);
        ASSERT_EQ(map.gathering.size(), 1u);
        EXPECT_GT(map.gathering[0].oreLogsPossibleSpawns.size(), 40u);
        EXPECT_GT(map.gathering[0].fishPossibleSpawns.size(), 15u);
    }
}

TEST(MapFiles, AFaultNamesFileObjectAndField) {
    using testing::AllOf, testing::HasSubstr;
    EXPECT_EQ(Complaint(R"({"type":"Place","name":"here","x":64,"y":64})"), "");
    const std::string warp = R"({"type":"WarpController","name":"gate","x":0,"y":0,"width":64,"height":64,"properties":[{"name":)";
    EXPECT_THAT(Complaint(warp + R"("to","value":"Lorem"}]})"), AllOf(HasSubstr("Loren.tmj"), HasSubstr("\"gate\""), HasSubstr("to: there is no \"Lorem\"")));
    EXPECT_THAT(Complaint(warp + R"("minLevelRequired","value":"ten"}]})"), HasSubstr("minLevelRequired: \"ten\" is not a number"));
    EXPECT_THAT(Complaint(warp + R"("level","value":10}]})"), HasSubstr("there is no field \"level\""));
    EXPECT_THAT(Complaint(R"({"type":"Wrap","name":"gate","x":0,"y":0})"), HasSubstr("\"gate\" (Wrap)"));
    EXPECT_THAT(Complaint("{"), HasSubstr("Loren.tmj, line 1"));
}
