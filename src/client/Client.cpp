#include "client/Client.h"

#include "client/Phone.h"
#include "client/Preferences.h"
#include "client/Window.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/lobby/SelectServerController.h"
#include "client/sound/Speaker.h"
#include "engine/base/LargePages.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/TroubledLink.h"
#include "lobby/logs/ClientLogHandler.h"
#include "player/Player.h"
#include "view/Options.h"
#include "view/StartupManager.h"
#include "world/GameTemplates.h"
#include "world/TestAids.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <QCommandLineParser>
#include <QGuiApplication>
#include <QPainter>
#include <QRasterWindow>
#include <QScreen>
#include <QStandardPaths>
#include <QThread>

namespace {
// Starts the client's log, in the folder that the system gives this app.
void KeepLogs(World& world) {
    const auto folder = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation).toStdString();
    world.Create("Logs", [&](Object& object) {
        object.Add<ClientLogHandler>(
            folder, [](const std::string& message, const std::string& stackTrace, LogType type) {
                Player* player = ClientLocalPlayer::Get();
                if (player) player->CmdClientError(message, stackTrace, type);
                return player != nullptr;
            });
    });
}

// Says why the game cannot start. Whoever starts it from a menu sees no console.
class Excuse : public QRasterWindow {
public:
    explicit Excuse(QString text) : _text(std::move(text)) {
        setTitle("Vaelmoor");
        resize(640, 240);
    }

private:
    void paintEvent(QPaintEvent*) override {
        const QRect all({}, size());
        QPainter painter(this);
        painter.fillRect(all, Qt::white);
        painter.drawText(all.adjusted(20, 20, -20, -20), Qt::AlignCenter | Qt::TextWordWrap, _text);
    }
    const QString _text;
};

int Play(int count, char** arguments) {
    QThread::currentThread();  // Qt takes the first thread that calls it for the main one
    // Other threads read the maps and soils for the first picture while this one waits for the graphics driver.
    const auto maps = std::async(std::launch::async, [] { Guarded("maps", [] { Maps::Content(); }); });
    auto soils = std::async(std::launch::async, [] {
        Soils all;
        Guarded("sprites", [&] { all = Soils::OfTown(); });
        return all;
    });
    auto templates = std::async(std::launch::async, [] { RegisterGameTemplates(); });
    QCommandLineParser options;
    for (auto [name, value, text] :
        {std::tuple{"server", "", "Joins this one: ADDRESS:7770:8080, with the ports of the game and of its status."},
            {"size", "1600x720", "Of the window."},
            {"picture", "", "Where a picture of the window goes; then the game ends."},
            {"edges", "", "Pixels at the sides that buttons keep away from, as on a phone with a notch: LEFT,RIGHT."},
            {"aids", "", "A file of aids for developers: docs/operating.md explains it."},
            {"far", "",
                "For tries on one machine: milliseconds to the server and back, and jitter, and percent lost: "
                "80,10,1."},
            {"screen", "", "A window that is open at once."}, {"at", "", "The place behind the lobby: X,Y."}}) {
        options.addOption({name, text, "value", value});
    }
    options.addOption({"first-frame", "Says when the first picture is on the screen, and ends."});
    options.addOption({"desktop", "A layout for mouse and keys, even if there is only a touch screen."});
    options.addOption({"phone", "A phone's layout, even if there is a mouse."});
    options.addOption({"headless", "A server, without a window. It reads settings.json."});
    const QStringList words(arguments, arguments + count);
    const bool read = options.parse(words);
    // Options with one dash, such as "-platform offscreen", are Qt's own: only unknown ones with two are refused.
    const QStringList strange = options.unknownOptionNames();
    const bool known = read || (!strange.empty() && std::ranges::none_of(words, [&](const QString& word) {
        return word.startsWith("--") && strange.contains(word.mid(2).section('=', 0, 0));
    }));
    const QStringList server = options.value("server").split(':');
    const bool hasServer = server.size() == 3 && server[1].toUShort() && server[2].toUShort();
    if (!known || (options.isSet("server") && !hasServer)) {
        const QCoreApplication app(count, arguments);  // unlike QGuiApplication, it needs no display
        std::fprintf(stderr, "%s\n\n%s", qPrintable(known ? "--server wants ADDRESS:7770:8080." : options.errorText()),
            qPrintable(options.helpText()));
        return 2;
    }
    const QStringList size = options.value("size").split('x');

    const bool isPhone = options.isSet("phone") || (!options.isSet("desktop") && HasOnlyTouch());
    if (isPhone) UseOwnKeyboard();
    QGuiApplication app(count, arguments);
    templates.get();
    World world(World::Role::Client);
    const World::Use use(world);
    KeepLogs(world);
    world.Of<Maps>().Open(world);
    if (options.isSet("aids"))
        world.Create("Test aids", [&](Object& object) { object.Add<TestAids>(options.value("aids").toStdString()); });
    if (const QStringList far = options.value("far").split(','); options.isSet("far"))
        world.Of<LinkTroubles>() = {.roundTrip = far.value(0).toDouble() / 1000,
            .jitter = far.value(1).toDouble() / 1000,
            .loss = far.value(2).toDouble() / 100};
    world.Of<WorldView>().camera = MapHelper::SpawnPoint;  // the lobby lies over the town
    world.Of<StartupManager>().isMobile = isPhone;
    if (StartupManager::IsMobile()) Log::Info("Android build");
    if (hasServer)
        world.Of<GameServers>().all = {
            {"MY SERVER", server[0].toStdString(), server[1].toUShort(), server[2].toUShort()}};
    const Preferences preferences(world);
    const QSize wanted(size.value(0).toInt(), size.value(1).toInt()),
        room = options.isSet("size") ? wanted : QGuiApplication::primaryScreen()->availableSize();
    Window window(world, wanted.boundedTo(room));
    const bool isChosen = Options::FullScreen.Get() || UIOptionPanel::Size(Options::Resolution.Get()).isValid();
    if (wanted != wanted.boundedTo(room) && !isChosen) window.setWindowStates(Qt::WindowMaximized);
    if (const QStringList edges = options.value("edges").split(','); edges.size() == 2)
        window.edges = {edges[0].toInt(), edges[1].toInt()};
    window.onFrame = [&](float seconds) { NetworkClient::Of(world).Frame(seconds); };
    if (options.isSet("first-frame"))
        QObject::connect(&window.item, &WorldItem::shown, &app, [] {
            std::puts("shown");
            std::fflush(stdout);
            QCoreApplication::quit();
        });
    std::optional<Speaker> speaker;  // opening the sound device is slow, so it waits for the first picture
    QObject::connect(&window.item, &WorldItem::shown, &app, [&] {
        UseLargePages(false);
        speaker.emplace(world);
        soils = {};  // the map holds those that it needs
        // When the display's server dies, its library calls exit() on any thread. The threads that still run must not
        // meet destroyed objects then.
        std::atexit([] {
            if (QCoreApplication::instance()) std::_Exit(1);
        });
    });
    window.screens.Get<LobbyController>().Start();
    window.setVisible(true);  // show() would leave the full screen that the player has chosen
    // For engineers who want a picture of a screen: --screen UIOptionPanel --at 130,115 --picture FILE
    if (options.isSet("at"))
        world.Of<WorldView>().camera = {
            options.value("at").section(',', 0, 0).toFloat(), options.value("at").section(',', 1).toFloat()};
    for (QObject* screen : window.screens.All())
        if (options.value("screen") == screen->metaObject()->className()) static_cast<Screen*>(screen)->SetOpen(true);
    if (options.isSet("picture"))
        QTimer::singleShot(3000, &app, [&] {
            window.grabWindow().save(options.value("picture"));
            app.quit();
        });
    return app.exec();
}
}

int RunClient(int count, char** arguments) {
    try {
        return Play(count, arguments);
    } catch (const std::exception& error) {  // such as a comma too many in servers.json
        std::fprintf(stderr, "%s\n", error.what());
        const QGuiApplication app(count, arguments);
        Excuse window(QString("The game cannot start:\n\n%1").arg(error.what()));
        window.show();
        QGuiApplication::exec();
        return 1;
    }
}
