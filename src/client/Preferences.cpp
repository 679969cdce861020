#include "client/Preferences.h"

#include "view/PlayerPrefs.h"

// The settings file stores all values as text, so each key begins with the value's type: "int/", "float/" or "text/".
Preferences::Preferences(World& world) {
    auto& prefs = world.Of<PlayerPrefs>();
    for (const QString& key : _store.allKeys()) {
        const QString kind = key.section('/', 0, 0), value = _store.value(key).toString();
        const std::string name = key.section('/', 1).toStdString();
        if (kind == "int") prefs.values[name] = value.toInt();
        else if (kind == "float") prefs.values[name] = value.toFloat();
        else if (kind == "text") prefs.values[name] = value.toStdString();
    }
    prefs.OnChange.Listen(this, [this](const std::string& key, const PlayerPrefs::Value& value) {
        const char* const kinds[] = {"int/", "float/", "text/"};
        const QString name = kinds[value.index()] + QString::fromStdString(key);
        if (const int* number = std::get_if<int>(&value)) _store.setValue(name, *number);
        else if (const float* share = std::get_if<float>(&value))
            _store.setValue(name, QString::number(static_cast<double>(*share)));
        else _store.setValue(name, QString::fromStdString(std::get<std::string>(value)));
    });
}
