#include "client/Phone.h"

#include <QDBusConnection>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>
#include <QFile>
#include <QLibraryInfo>
#include <fstream>
#include <string>
#include <utility>

namespace {
constexpr const char* Keyboard = "qtvirtualkeyboard";

QDBusPendingCall Ask(const char* method, const QVariantList& values) {
    QDBusMessage message = QDBusMessage::createMethodCall(
        "org.freedesktop.ScreenSaver", "/org/freedesktop/ScreenSaver", "org.freedesktop.ScreenSaver", method);
    message.setArguments(values);
    return QDBusConnection::sessionBus().asyncCall(message);
}
}

bool HasOnlyTouch() {
    std::ifstream devices("/proc/bus/input/devices");
    bool touch = false, mouse = false, points = false;
    for (std::string line; std::getline(devices, line);) {
        // One device: "H: Handlers=mouse0 event2", then "B: PROP=2". Bit 1 stands for a screen that is touched.
        if (line.starts_with("H:")) points = line.find("mouse") != line.npos;
        if (!line.starts_with("B: PROP=")) continue;
        const bool screen = std::stoul(line.substr(8), nullptr, 16) & 2;
        touch |= screen;
        mouse |= points && !screen;
    }
    return touch && !mouse;
}

void UseOwnKeyboard() {
    const QString plugins = QLibraryInfo::path(QLibraryInfo::PluginsPath);
    if (qEnvironmentVariableIsSet("QT_IM_MODULE") ||
        !QFile::exists(plugins + "/platforminputcontexts/libqtvirtualkeyboardplugin.so")) {
        return;
    }
    qputenv("QT_IM_MODULE", Keyboard);
    qputenv("QT_VIRTUALKEYBOARD_DESKTOP_DISABLE", "1");  // or it would open a window of its own
}

bool HasOwnKeyboard() { return qgetenv("QT_IM_MODULE") == Keyboard; }

void ScreenLight::Keep(bool on) {
    if (std::exchange(_on, on) == on) return;
    if (!on) return Release();
    auto* answer = new QDBusPendingCallWatcher(Ask("Inhibit", {"Vaelmoor", "A character is in the world"}), this);
    connect(answer, &QDBusPendingCallWatcher::finished, this, [this, answer] {
        const QDBusPendingReply<quint32> reply = *answer;
        answer->deleteLater();
        if (reply.isError()) return;  // this system has no such service
        Release();
        _cookie = reply.value();
        if (!_on) Release();
    });
}

void ScreenLight::Release() {
    if (const quint32 cookie = std::exchange(_cookie, 0)) Ask("UnInhibit", {cookie});
}
