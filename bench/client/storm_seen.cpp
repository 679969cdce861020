// The client's half of the storm: 500 characters in one view cast area skills as fast as they may, on a real server
// in this process, and one client draws it at 60 pictures a second. What counts is the client's main thread:
// receiving, its world, its pictures. The server's part and a rasteriser in software don't. bench_storm_seen
// --picture FILE shows what was measured.
#include "Drawn.h"
#include "client/Window.h"
#include "entities/Monster.h"
#include "support/Armed.h"
#include "view/PlayerPrefs.h"
#include "world/maps/Maps.h"
#include <QGuiApplication>

namespace {

constexpr int People = 500;
constexpr double FrameTarget = 4;  // ms of the main thread
constexpr Vector2 Meadow{60, 130};

double Worked() { return WorkedSeconds() * 1e3; }

// What clears a screen, of each class; those that strike one alone fill the gaps.
std::vector<const ScriptableSkill*> AreaSkills() {
    using enum SkillType;
    std::vector<const ScriptableSkill*> found;
    for (const SkillType type : {IceNova, Inferno, Storm, FireTornado, SpinningSlash, FireBlow, MightySlash, WarCry,
             Multishot, ShockWave, SacredFlame, Consecration}) {
        if (const ScriptableSkill* skill = ScriptableSkill::Find(type)) found.push_back(skill);
    }
    return found;
}

struct Battle : CharacterWorld {
    Battle() {
        client.world.Of<Maps>().Open(client.world);
        watcher = &Spawn("Watcher", Meadow, &Last(), ClassType::Knight, 60);
        const World::Use use(world);
        const auto skills = AreaSkills();
        for (int i = 0; i < People; ++i) {
            const Vector2 place = Meadow + Vector2{Random::Range(-12.0f, 12.0f), Random::Range(-5.5f, 5.5f)};
            const ScriptableSkill& skill = *skills[static_cast<std::size_t>(i) % skills.size()];
            Player& caster = Spawn("Caster " + std::to_string(i), place, nullptr, skill.ClassType, 60);
            Arm(caster, skill);
            casters.push_back(&caster);
        }
        for (int i = 0; i < 60; ++i) {
            const Vector2 place = Meadow + Vector2{Random::Range(-12.0f, 12.0f), Random::Range(-5.5f, 5.5f)};
            Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
            made.Get<Monster>()->ServerSetup(place, {1, 100'000'000, 0, 0, 0, 0, 0, 1}, false);
            server.Spawn(made);
            monsters.push_back(made.Get<Monster>());
        }
    }
    // Each skill may be used again as soon as it has rested.
    void Cast() {
        const World::Use use(world);
        for (Player* caster : casters) {
            auto& own = *caster->Get<PlayerSkills>();
            if (!own._equipedSkills.Find(0)->CanUse()) continue;
            caster->Get<PlayerMana>()->ServerReset();
            const auto nearest = std::ranges::min_element(
                monsters, {}, [&](const Monster* each) { return Distance(each->Position(), caster->Position()); });
            const bool aims =
                ScriptableSkill::Find(own._equipedSkills.Find(0)->skillType)->Target == SkillTarget::Enemy;
            ++casts;
            if (aims) own.CmdUseSkillOnTarget(FromOwner{}, uint8_t{0}, (*nearest)->ObjectId());
            else own.CmdUseSkill(FromOwner{}, uint8_t{0});
        }
    }
    SmallWorld::Client& client = Join();
    Player* watcher = nullptr;
    std::vector<Player*> casters;
    std::vector<Monster*> monsters;
    int casts = 0;
};

}  // namespace

int main(int count, char** arguments) {
    DrawWithoutDisplay();
    QGuiApplication app(count, arguments);
    const bool picture = count > 2 && std::string_view(arguments[1]) == "--picture";
    Battle battle;
    World& world = battle.client.world;
    const World::Use use(world);
    PlayerPrefs::Set("Fps", 60);
    // The same scene in few pixels keeps the rate up.
    Window window(world, picture ? QSize(2400, 1080) : QSize(640, 288));

    Drawn drawn(window);
    double time = 0, before = 0;
    int ticks = 0, frames = 0, seen = 0;
    std::size_t most = 0;
    std::vector<double> worked;
    window.onFrame = [&](float seconds) {
        time += seconds;
        const double mine = Worked();
        for (; ticks < time / TickLength; ++ticks) {
            battle.Cast();
            battle.server.Frame();
        }
        before += Worked() - mine;  // the server's part is not the client's
        battle.client.Network().Frame(seconds);
    };
    QObject::connect(
        &window, &QQuickWindow::afterAnimating, &window,
        [&] {
            const double now = Worked();
            if (++frames > 120 && window.HasLayouts()) worked.push_back(now - before);
            seen = std::max(seen, window.item.Stage().InView());
            most = std::max(most, world.Of<WorldView>().effects.size());
            before = now;
        },
        Qt::DirectConnection);
    window.show();
    if (picture)
        QTimer::singleShot(6000, &app, [&] {
            window.grabWindow().save(arguments[2]);
            QCoreApplication::quit();
        });
    else QTimer::singleShot(20000, &app, &QCoreApplication::quit);
    app.exec();
    if (picture) return 0;

    const double middle = Part(worked, 0.5), nearly = Part(worked, 0.95), worst = Part(worked, 1);
    std::printf(
        "%zu frames in %.0f s, %d casts, up to %d in view and %zu effects at once; main thread p50 %.2f, p95 %.2f, "
        "worst %.2f ms\n",
        worked.size(), time, battle.casts, seen, most, middle, nearly, worst);
    const bool smooth = drawn.Tell(120);
    std::printf("storm_seen: %.1f ms of the main thread a frame, target %.0f; %s\n", nearly, FrameTarget,
        smooth ? "60 pictures a second where they can be counted" : "fewer than 60 pictures a second");
    return nearly > FrameTarget || !smooth;
}
