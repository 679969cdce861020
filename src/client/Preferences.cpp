#include "client/Preferences.h"

#include "view/PlayerPrefs.h"

// The settings file stores all values as text, so each key begins with the value's type: "int/", "float/" or "text/".
Preferences::Preferences(World& world) {
    auto& prefs = world.Of<PlayerPrefs>();
    for (const QString& key : _store->allKeys()) {
        const QString kind = key.section('/', 0, 0), value = _store->value(key).toString();
        const std::string name = key.section('/', 1).toStdString();
        if (kind == "int") prefs.values[name] = value.toInt();
        else if (kind == "float") prefs.values[name] = value.toFloat();
        else if (kind == "text") prefs.values[name] = value.toStdString();
    }
    prefs.OnChange.Listen(this, [this](const std::string& key, const PlayerPrefs::Value& value) {
        const char* const kinds[] = {"int/", "float/", "text/"};
        const QString name = kinds[value.index()] + QString::fromStdString(key);
        QVariant written;
        if (const int* number = std::get_if<int>(&value)) written = *number;
        else if (const float* share = std::get_if<float>(&value))
            written = QString::number(static_cast<double>(*share));
        else written = QString::fromStdString(std::get<std::string>(value));
        QMetaObject::invokeMethod(_store, [store = _store, name, written] { store->setValue(name, written); });
    });
    _store->moveToThread(&_writer);
    _writer.start();
}

Preferences::~Preferences() {
    QMetaObject::invokeMethod(_store, [this] {  // after all changes before
        _store->deleteLater();
        _writer.quit();
    });
    _writer.wait();
}
