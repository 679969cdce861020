// How much of a phone's memory pictures take while one travels: all maps, one after the other, with all that lives
// there and a crowd of players. bench_memory --full stops at every group of monsters, --pictures FOLDER keeps a
// picture of each place.
#include "../Usage.h"
#include "client/Window.h"
#include "engine/base/Random.h"
#include "support/SheetsIn.h"
#include "view/PlayerPrefs.h"
#include "world/maps/Maps.h"
#include <QGuiApplication>
#include <unistd.h>

namespace {

constexpr int People = 40;
constexpr double Target = 110, WholeTarget = 350;  // MB; the latter also where the processor draws

// One place to visit; the name ends up in the picture's file name, and each entry of monsters is
// appended to "monsters/" to find its sheet.
struct Stop {
    std::string name;
    Vector2 at;
    std::vector<std::string> monsters;
};

// Bosses are always taken, groups only at every so many indices of a map: with 6, a map of 14
// groups gives 0, 6 and 12. A chosen group without grounds is dropped, and its neighbour does not
// step in.
std::vector<Stop> Journey(const Maps& maps, std::size_t every) {
    std::vector<Stop> all;
    for (const MapContent& map : maps.All()) {
        for (std::size_t i = 0; i < map.monsters.size(); i += every)
            if (const auto& group = map.monsters[i]; !group.grounds.empty())
                all.push_back({group.name, group.grounds.front().centre, group.monsterPrefabs});
        for (const auto& boss : map.bosses) all.push_back({boss.bossPrefab, boss.centre, {boss.bossPrefab}});
    }
    return all;
}

}  // namespace

int main(int count, char** arguments) {
    // Without a graphics processor's answer Qt would keep all that it should have sent.
    if (qEnvironmentVariableIsEmpty("DISPLAY")) {
        std::vector<char*> again{const_cast<char*>("xvfb-run"), const_cast<char*>("-a")};
        // The range runs one past the last argument to take along the null pointer that ends argv,
        // which execvp needs. Under xvfb-run DISPLAY is set, so the second start passes this block
        // by.
        again.insert(again.end(), arguments, arguments + count + 1);
        execvp(again[0], again.data());
        std::perror("xvfb-run");
        return 1;
    }
    QGuiApplication app(count, arguments);
    World world(World::Role::Client, 1);
    const World::Use use(world);
    world.Of<Maps>().Open(world);
    auto& view = world.Of<WorldView>();
    PlayerPrefs::Set("Fps", 0);
    const std::string folder = count > 2 && std::string_view(arguments[1]) == "--pictures" ? arguments[2] : "";
    Window window(world, folder.empty() ? QSize(640, 288) : QSize(2400, 1080));

    // --full counts only as the last argument.
    const std::vector<Stop> journey =
        Journey(world.Of<Maps>(), std::string_view(arguments[count - 1]) == "--full" ? 1 : 6);
    const std::vector<std::string> looks = SheetsIn("people"), held = SheetsIn("held"), wings = SheetsIn("wings");
    std::vector<std::shared_ptr<Being>> around;
    std::size_t stop = 0;
    // stayed begins above 1, so that the very first frame moves on to the first place instead of
    // waiting.
    double most = 0, sum = 0, stayed = 10, worst = 0, before = 0;
    int frames = 0;
    // Each frame is measured first; once a place has had its second, the same call keeps its
    // picture and sets up the next one.
    window.onFrame = [&](float seconds) {
        const double now = static_cast<double>(window.item.Bytes()) / 1e6;
        most = std::max(most, now);
        sum += now;
        ++frames;
        const double worked = WorkedSeconds() * 1e3;
        if (stayed > 0 && stayed < 1) worst = std::max(worst, worked - before);  // while sheets arrive
        before = worked;
        // Only frames in which the item is ready count towards the second, so a slow load
        // lengthens the stay.
        stayed += window.item.Ready() ? seconds : 0;
        if (stayed < 1) return;
        // stop already points past the place on view, hence the - 1. This comes before the check
        // for the end, or the last place would get no picture.
        if (stop > 0 && !folder.empty())
            window.grabWindow().save(
                QString::fromStdString(folder + "/" + std::to_string(stop) + " " + journey[stop - 1].name + ".png"));
        if (stop == journey.size()) return QCoreApplication::quit();
        stayed = 0;
        const Stop& here = journey[stop++];
        view.camera = here.at;
        around.clear();
        const auto add = [&](Being being) {
            around.push_back(view.Add(std::move(being)));
            // The assignment inside the call gives place and track the same random point around
            // the camera.
            around.back()->track.Jump(
                around.back()->place = here.at + Vector2{Random::Range(-12.0f, 12.0f), Random::Range(-5.0f, 5.0f)});
        };
        for (const std::string& monster : here.monsters)
            for (int i = 0; i < 4; ++i) add({.id = i, .look = "monsters/" + monster});
        for (int i = 0; i < People; ++i) {
            add({.id = i, .look = *Random::Element(looks), .layers = {{*Random::Element(held)}}});
            // 8 of the 40 wear wings.
            if (i % 5 == 0) around.back()->layers.push_back({*Random::Element(wings), true});
        }
    };
    window.show();
    app.exec();

    // The average is over frames, so a place that took longer to load weighs more.
    std::printf(
        "%zu places on all maps, %d people at each; on average %.0f MB of pictures; the "
        "main thread's worst frame %.1f ms\n",
        journey.size(), People, sum / frames, worst);
    const double whole = PeakMegabytes();
    std::printf(
        "memory: at most %.0f MB of pictures at one time, target %.0f; the peak of the process, with a window of %dx%d "
        "and without network and sound, %.0f MB, target %.0f\n",
        most, Target, window.width(), window.height(), whole, WholeTarget);
    // Either target missed makes the exit code 1; the worst frame is only printed.
    return most > Target || whole > WholeTarget;
}
