// How soon the game is seen, and what a frame with 500 people around costs the main thread: the time that it worked,
// not the time that passed, so that a rasteriser in software does not count. Without a display Qt does all its work and
// no GPU answers. bench_frames --picture FILE shows what was measured.
#include "Drawn.h"
#include "client/Window.h"
#include "engine/base/Random.h"
#include "support/SheetsIn.h"
#include "view/PlayerPrefs.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <QGuiApplication>
#include <chrono>

namespace {

constexpr int People = 500, Tries = 7;
constexpr double FirstTarget = 250, FrameTarget = 3;  // ms

double Worked() { return WorkedSeconds() * 1e3; }

// From the program's start to its first picture, by a pipe.
double FirstFrame() {
    const auto start = std::chrono::steady_clock::now();
    std::FILE* game = popen(BINARY_DIR "/bin/vaelmoor --first-frame --size 1600x720 2>/dev/null", "r");
    char line[1000] = "";
    bool shown = false;
    // It also logs there.
    while (game && !shown && std::fgets(line, sizeof line, game)) shown = std::string_view(line) == "shown\n";
    const double passed = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    if (game) pclose(game);
    return shown ? passed : 1e9;
}

// Walks about as others do, told as a server tells: near ones each tick, far ones less often, some datagrams lost.
struct Crowd {
    struct Walker {
        std::shared_ptr<Being> being;
        Vector2 at, step;
        int left = 0;
    };
    explicit Crowd(WorldView& view) {
        const std::vector<std::string> looks = SheetsIn("people"), held = SheetsIn("held"), wings = SheetsIn("wings");
        for (int i = 0; i < People; ++i) {
            const Vector2 at =
                MapHelper::SpawnPoint + Vector2{Random::Range(-13.0f, 13.0f), Random::Range(-6.0f, 6.0f)};
            walkers.push_back(
                {view.Add({
                     .id = i,
                     .look = *Random::Element(looks),
                     .layers = {{*Random::Element(held)}},
                     .name = "Traveller " + std::to_string(i),
                 }),
                    at, {}});
            Being& being = *walkers.back().being;
            if (i % 3 == 0) being.health = 0.6f;
            if (i % 10 == 0) being.layers.push_back({*Random::Element(wings), true});
        }
    }
    void Tick(int tick, Vector2 middle, const BlockedCells& walls) {
        const bool lost = Random::Range(0, 50) == 0;
        for (int i = 0; i < People; ++i) {
            Walker& w = walkers[static_cast<std::size_t>(i)];
            const Vector2 away = w.at - middle;
            if (--w.left < 0) {
                w.step = Random::InsideCircle().Normalized() * (Random::Range(0, 4) ? 0.165f : 0);
                w.left = Random::Range(10, 60);
            }
            if (std::abs(away.x) > 13) w.at.x = middle.x - std::copysign(12.5f, away.x);
            if (std::abs(away.y) > 6.5f) w.at.y = middle.y - std::copysign(6.0f, away.y);
            w.at = walls.Walk(w.at, w.step, 0.3f);
            const int every = i < 64 ? 1 : i < 192 ? 2 : 4;
            if (!lost && (tick + i) % every == 0) w.being->track.Hear(tick, w.at);
        }
    }
    std::vector<Walker> walkers;
};

}  // namespace

int main(int count, char** arguments) {
    DrawWithoutDisplay();
    std::vector<double> first;
    for (int i = 0; i < Tries && count < 3; ++i) first.push_back(FirstFrame());

    QGuiApplication app(count, arguments);
    World world(World::Role::Client, 1);
    const World::Use use(world);
    world.Of<Maps>().Open(world);
    auto& view = world.Of<WorldView>();
    view.own = view.Add({.look = "people/male_1", .name = "Wanderer"});
    view.own->place = MapHelper::SpawnPoint;
    Crowd crowd(view);
    PlayerPrefs::Set("Fps", 60);
    const bool picture = count > 2 && std::string_view(arguments[1]) == "--picture";
    // The same scene in few pixels keeps the rate up.
    Window window(world, picture ? QSize(2400, 1080) : QSize(640, 288));

    Drawn drawn(window);
    double time = 0, before = 0;
    int tick = 0, frames = 0, rectangles = 0, seen = 0;
    std::vector<double> worked;
    window.onFrame = [&](float seconds) {
        time += seconds;
        const double angle = time * 0.4;  // in a wide circle, so that new ground comes into view
        view.own->place =
            view.map ? view.map->blocked->Walk(view.own->place,
                           Vector2{static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))} *
                               (3.6f * seconds),
                           0.3f)
                     : view.own->place;
        const double mine = Worked();
        for (; tick < time * 20; ++tick)
            crowd.Tick(tick, view.own->place, *world.Of<Maps>().At(MapHelper::SpawnPoint)->blocked);
        view.tick = time * 20;
        before += Worked() - mine;  // the server's part is not the client's
    };
    QObject::connect(
        &window, &QQuickWindow::afterAnimating, &window,
        [&] {
            const double now = Worked();
            if (++frames > 60 && window.HasLayouts()) {
                worked.push_back(now - before);
                rectangles = std::max(rectangles, static_cast<int>(window.item.Stage().Vertices().size() / 4));
                seen = std::max(seen, window.item.Stage().InView());
            }
            before = now;
        },
        Qt::DirectConnection);
    window.show();
    if (picture)
        QTimer::singleShot(4000, &app, [&] {
            window.grabWindow().save(arguments[2]);
            QCoreApplication::quit();
        });
    else QTimer::singleShot(20000, &app, &QCoreApplication::quit);
    app.exec();
    if (picture) return 0;

    std::printf("%s\n", qEnvironmentVariableIsEmpty("DISPLAY") ? "no display: no GPU answers" : "on a display");
    std::printf("first frame of %d starts: %.0f to %.0f ms\n", Tries, Part(first, 0), Part(first, 1));
    std::printf(
        "%zu frames, up to %d people in view and %d rectangles; main thread p50 %.2f, p99 "
        "%.2f, worst %.2f ms\nat most %.0f MB of memory, with all maps\n",
        worked.size(), seen, rectangles, Part(worked, 0.5), Part(worked, 0.99), Part(worked, 1), PeakMegabytes());
    const double start = Part(first, 0.5), frame = Part(worked, 0.99);
    const bool smooth = drawn.Tell(60);
    std::printf("frames: first after %.0f ms, target %.0f; %.1f ms a frame, target %.0f; %s\n", start, FirstTarget,
        frame, FrameTarget,
        smooth ? "60 pictures a second where they can be counted" : "fewer than 60 pictures a second");
    return start > FirstTarget || frame > FrameTarget || !smooth;
}
