#include "client/Client.h"

#include "client/Window.h"
#include "engine/net/NetworkClient.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <QCommandLineParser>
#include <QGuiApplication>
#include <QThread>

int RunClient(int count, char** arguments) {
    QThread::currentThread();                           // the first thread that Qt meets counts as the main one
    QCommandLineParser options;
    for (auto [name, value] : {std::pair{"size", "1600x720"}, {"picture", ""}}) options.addOption({name, {}, "value", value});
    options.addOption({"first-frame", "Says when the first picture is on the screen, and ends."});
    options.parse(QStringList(arguments, arguments + count));
    const QStringList size = options.value("size").split('x');

    QGuiApplication app(count, arguments);
    World world(World::Role::Client);
    const World::Use use(world);
    world.Of<Maps>().Open(world);
    world.Of<WorldView>().camera = MapHelper::SpawnPoint;       // the lobby lies over the town
    Window window(world, {size.value(0).toInt(), size.value(1).toInt()});
    window.onFrame = [&](float seconds) { NetworkClient::Of(world).Frame(seconds); };
    if (options.isSet("first-frame")) QObject::connect(&window.item, &WorldItem::shown, &app, [] { std::puts("shown"), std::fflush(stdout), QCoreApplication::quit(); });
    window.show();
    if (options.isSet("picture"))
        QTimer::singleShot(3000, &app, [&] { window.grabWindow().save(options.value("picture")), app.quit(); });
    return app.exec();
}
