#include "lobby/ServerSettings.h"
#include "engine/objects/World.h"

namespace {
struct Slot { std::unique_ptr<ServerSettings> settings; };

Setting ReadSetting(const std::filesystem::path& file) {
    const auto given = Json::ReadFile(file);
    try {
        if (!given.is_object()) throw Json::Error("not an object");
        const auto setting = Json::Read<Setting>(given);
        const DatabaseConfig& database = setting.Database;      // without a name each stands for something of this machine
        for (const auto& [name, value] : {std::pair{"Server", &database.Server}, {"Database", &database.Database}, {"User", &database.User}})
            if (value->empty()) throw Json::Error(fmt::format("Database: \"{}\" is missing", name));
        return setting;
    } catch (const Json::Error& error) {
        throw Json::Error(fmt::format("{}, {}", file.string(), error.what()));
    }
}
}

void ServerSettings::Initialize(const std::filesystem::path& file) {
    auto settings = std::make_unique<ServerSettings>();
    try {
        settings->Settings = ReadSetting(file);
    } catch (const Json::Error& error) {
        throw Json::Error(fmt::format("{}. Mend it by the example settings.sample.json, or remove it and let ./play write a new one.", error.what()));
    }
    World::Current().Of<Slot>().settings = std::move(settings);
}

ServerSettings* ServerSettings::Instance() {
    World* world = World::CurrentOrNone();
    return world ? world->Of<Slot>().settings.get() : nullptr;
}
