/*
 * Checks the real maps under content/maps and the helpers that answer questions about them: where
 * passages end, which maps a world has, who stands within reach and which cells can take monsters.
 * The content comes from Maps::Content(); tests that ask about a running world open Maps in it
 * first, because MapHelper and NeutralNpc answer for the world that World::Use makes current.
 * Faults in map files are tried on small maps in a temporary folder, so the real ones stay
 * untouched.
 */
#include "engine/base/Json.h"
#include "engine/space/Space.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include "world/maps/NeutralNpc.h"
#include "world/maps/SpawnCells.h"
#include <fstream>
#include <gmock/gmock.h>

namespace {
const std::filesystem::path Folder = SOURCE_DIR "/content/maps";

// What reading a small map says that has one object.
std::string Complaint(const std::string& object) {
    // The process number keeps apart the folders of test processes that run at the same time.
    const auto folder = std::filesystem::temp_directory_path() / ("maps" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    for (const char* name : {"tiles.json", "things.json"})
        std::filesystem::copy_file(Folder / name, folder / name, std::filesystem::copy_options::overwrite_existing);
    // The text stops before the layer's name, so that it serves for both soil and walls. The
    // object goes in as it is, which lets a lone "{" break the JSON of the whole map.
    const std::string tiles = R"({"type":"tilelayer","data":[0,1,1,1],"name":)";
    std::ofstream(folder / "Loren.tmj") << R"({"width":2,"height":2,"properties":[],"layers":[)" << tiles << "\"soil\"}," << tiles
                                        << R"("walls"},{"name":"areas","objects":[)" << object << "]}]}";
    std::string complaint;
    try {
        ReadMap(folder / "Loren.tmj");
    } catch (const std::exception& error) {
        complaint = error.what();
    }
    // Reached after a failed reading too, because the exception ends in the catch above; an empty
    // complaint means that the map was read.
    std::filesystem::remove_all(folder);
    return complaint;
}
}

TEST(MapFiles, HoldTheWholeWorld) {
    const std::vector<MapContent>& maps = *Maps::Content();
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
    // The text ends inside the first property; each check that uses it adds a field and closes the
    // brackets.
    const std::string warp = R"({"type":"WarpController","name":"gate","x":0,"y":0,"width":64,"height":64,"properties":[{"name":)";
    EXPECT_THAT(Complaint(warp + R"("to","value":"Lorem"}]})"), AllOf(HasSubstr("Loren.tmj"), HasSubstr("\"gate\""), HasSubstr("to: there is no \"Lorem\"")));
    EXPECT_THAT(Complaint(warp + R"("minLevelRequired","value":"ten"}]})"), HasSubstr("minLevelRequired: \"ten\" is not a number"));
    EXPECT_THAT(Complaint(warp + R"("level","value":10}]})"), HasSubstr("there is no field \"level\""));
    EXPECT_THAT(Complaint(R"({"type":"Wrap","name":"gate","x":0,"y":0})"), HasSubstr("\"gate\" (Wrap)"));
    EXPECT_THAT(Complaint("{"), HasSubstr("Loren.tmj, line 1"));
}

TEST(MapFiles, PassagesLeadToFreeGroundOnTheirMap) {
    World world(World::Role::Server, 1);
    world.Of<Maps>().Open(world);
    const World::Use use(world);
    const auto arrives = [&](Vector2 at, MapType map) {
        const MapContent* found = world.Of<Maps>().At(at);
        // A failed ASSERT leaves just this lambda, so the other destinations are still checked.
        ASSERT_TRUE(found) << at.x << ", " << at.y;
        EXPECT_EQ(found->map, MapHelper::RealMap(map));
        const Space& space = world.Of<Space>();
        // A body of radius 0.3 starts 0.4 to the side and walks back; if something stands in its
        // way, it ends more than 0.01 from the spot.
        EXPECT_LT(Distance(space.Walk(at + Vector2{0.4f, 0}, {-0.4f, 0}, 0.3f), at), 0.01f) << at.x << ", " << at.y << " has no room";
    };
    for (const MapContent& map : *Maps::Content())
        for (const WarpPlacement& warp : map.warps) {
            EXPECT_EQ(MapHelper::RealMap(warp.from), map.map) << warp.name;
            arrives(MapHelper::GetWarpPosition(warp.from, warp.to), warp.to);
        }
    for (const auto& [key, warp] : MapHelper::WarpMaps()) arrives(warp.position, warp.mapType);
    arrives(MapHelper::SpawnPoint, MapType::Loren);
}

TEST(MapHelpers, KnowWhatAWorldHas) {
    World world(World::Role::Server, 1);
    const World::Use use(world);
    EXPECT_FALSE(MapHelper::MapExists(MapType::Loren));
    // The castle counts as existing before the maps are opened, yet further down a warp to it
    // throws.
    EXPECT_TRUE(MapHelper::MapExists(MapType::Castle));
    world.Of<Maps>().Open(world);
    EXPECT_TRUE(MapHelper::MapExists(MapType::RuinedTower4));
    EXPECT_FALSE(MapHelper::MapExists(MapType::Cave));
    EXPECT_EQ(MapHelper::GetWarpPosition(MapType::None, MapType::Atlantis), (Vector2{14, 784}));
    EXPECT_THROW(MapHelper::GetWarpPosition(MapType::Loren, MapType::RuinedTower), std::logic_error);
    EXPECT_THROW(MapHelper::GetWarpPosition(MapType::None, MapType::Castle), std::logic_error) << "no castle yet";
    EXPECT_EQ(MapHelper::GetWarpMapInfo(WarpMapType::Castle).warpCost, 0);
    EXPECT_EQ(MapHelper::GetSceneMapName(MapType::Cave), "ERROR");
}

// The script has to exit with 0, so the machine that runs the tests needs python3 on its path.
TEST(MapFiles, AgreeWithMonstersItemsAndPeople) { EXPECT_EQ(std::system("python3 " SOURCE_DIR "/tools/world/agree.py"), 0); }

TEST(NeutralNpcs, ServeThoseWhoStandBesideThem) {
    World world(World::Role::Server, 1);
    const World::Use use(world);
    world.Of<Maps>().Open(world);
    // Gives a copy of the first person that fits, and throws if there is none, so that no range is
    // measured from a made-up spot.
    const auto person = [](auto fits) {
        for (const MapContent& map : *Maps::Content())
            for (const auto& each : map.characters)
                if (fits(each)) return each;
        throw std::runtime_error("nobody fits");
    };
    const Vector2 keeper = person([](auto& each) { return each.npcType == NeutralNpcType::Storage; }).centre;
    // The reach is 3 with the edge included.
    EXPECT_TRUE(NeutralNpc::IsInInteractionRange(NeutralNpcType::Storage, keeper + Vector2{3, 0}));
    EXPECT_FALSE(NeutralNpc::IsInInteractionRange(NeutralNpcType::Storage, keeper + Vector2{3.01f, 0}));
    EXPECT_FALSE(NeutralNpc::IsInInteractionRange(ProfessionType::Fishing, keeper)) << "only masters have a trade";
    const Vector2 cook = person([](auto& each) { return each.professionType == ProfessionType::Cooking; }).centre;
    EXPECT_TRUE(NeutralNpc::IsInInteractionRange(ProfessionType::Cooking, cook));
    EXPECT_FALSE(NeutralNpc::IsCraftingInInteractionRange(cook));
    const auto guide = person([](auto& each) { return each.component == "WarpNpc"; });
    // A guide serves one direction: with from and to exchanged, the same spot is refused.
    EXPECT_TRUE(NeutralNpc::IsWarpInInteractionRange(guide.from, guide.to, guide.centre));
    EXPECT_FALSE(NeutralNpc::IsWarpInInteractionRange(guide.to, guide.from, guide.centre));
}

TEST(SpawnGrounds, OfferCellsWithRoomThatTheirMiddleSees) {
    BlockedCells walls(0, 0, 60, 60);
    const auto ground = [](Vector2 centre, Vector2 size, bool circle) {
        Placement made;
        made.centre = centre, made.size = size, made.circle = circle;
        return made;
    };
    const Placement box = ground({10.4f, 20.6f}, {5, 3}, false), disc = ground({30, 30}, {6, 6}, true);
    // The box from 7.9 to 12.9 and 19.1 to 22.1 holds the whole numbers 8 to 12 and 20 to 22,
    // which makes 5 times 3 cells. The disc of radius 3 holds rows of 1, 5, 5, 7, 5, 5 and 1,
    // together 29.
    EXPECT_EQ(SpawnCells({box}, walls).size(), 15u);
    EXPECT_EQ(SpawnCells({disc}, walls).size(), 29u);
    EXPECT_EQ(SpawnCells({disc, disc, box}, walls).size(), 44u) << "each once";
    // The wall hides the cells 32 and 33 of its row from the middle at (30, 30), though they are
    // free themselves.
    walls.Set(31, 30);
    for (const Vector2 cell : SpawnCells({disc}, walls)) EXPECT_FALSE(cell.x > 31 && cell.y == 30) << "behind the wall";
    for (const MapContent& map : *Maps::Content())
        for (const auto& group : map.monsters) EXPECT_GE(int(SpawnCells(group.grounds, *map.blocked).size()), group.numberMonsters) << group.name;
}
