#include "client/Client.h"

#include "client/Window.h"
#include <QCommandLineParser>
#include <QGuiApplication>
#include <QThread>
#include <QTimer>

int RunClient(int count, char** arguments) {
    QThread::currentThread();                           // the first thread that Qt meets counts as the main one
    QCommandLineParser options;
    for (auto [name, value] : {std::pair{"map", "Loren"}, {"at", "130.5,120.8"}, {"size", "1600x720"}, {"picture", ""}})
        options.addOption({name, {}, "value", value});
    options.parse(QStringList(arguments, arguments + count));
    const QStringList at = options.value("at").split(','), size = options.value("size").split('x');

    QGuiApplication app(count, arguments);
    Window window({size.value(0).toInt(), size.value(1).toInt()});
    window.Show();
    window.Visit(options.value("map").toStdString(), {at.value(0).toFloat(), at.value(1).toFloat()});
    if (options.isSet("picture"))
        QTimer::singleShot(3000, &app, [&] { window.view.grabWindow().save(options.value("picture")), app.quit(); });
    return app.exec();
}
