#include "lobby/ServerSettings.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"

namespace {
struct Slot {
    std::unique_ptr<ServerSettings> settings;
};

// Warns of names that no setting has: after a typing error the default would stay in force, and the server might listen
// on another port than the operator meant.
template <class Section> void WarnOfStrange(const boost::json::value* given, const std::string& place) {
    if (!given || !given->is_object()) return;
    for (const auto& each : given->as_object()) {
        bool known = each.key() == "PrivateDatabase";  // by which ./play knows its own file
        boost::mp11::mp_for_each<Fields<Section>>([&](auto field) { known |= each.key() == field.name; });
        if (!known)
            Log::Warning("{}: nothing is called \"{}\"; it does not count.", place, std::string_view(each.key()));
    }
}

Setting ReadSetting(const std::filesystem::path& file) {
    const auto given = Json::ReadFile(file);
    try {
        if (!given.is_object()) throw Json::Error("not an object");
        const auto setting = Json::Read<Setting>(given);
        // Left empty, each of these would mean a default of this machine.
        const DatabaseConfig& database = setting.Database;
        for (const auto& [name, value] :
            {std::pair{"Server", &database.Server}, {"Database", &database.Database}, {"User", &database.User}}) {
            if (value->empty()) throw Json::Error(fmt::format("Database: \"{}\" is missing", name));
        }
        const auto& sections = given.as_object();
        WarnOfStrange<Setting>(&given, file.string());
        WarnOfStrange<DatabaseConfig>(sections.if_contains("Database"), file.string() + ", Database");
        WarnOfStrange<MailConfig>(sections.if_contains("Mail"), file.string() + ", Mail");
        WarnOfStrange<GameConfig>(sections.if_contains("Game"), file.string() + ", Game");
        // Otherwise the operator hears of it only when the first player waits for a code.
        if (const auto& mail = setting.Mail; mail && (mail->Host.empty() || mail->Sender.empty()))
            Log::Warning("{}, Mail: without \"Host\" and \"Sender\" nobody gets a code for a forgotten password.",
                file.string());
        return setting;
    } catch (const Json::Error& error) { throw Json::Error(fmt::format("{}, {}", file.string(), error.what())); }
}
}

void ServerSettings::Initialize(const std::filesystem::path& file) {
    auto settings = std::make_unique<ServerSettings>();
    try {
        settings->Settings = ReadSetting(file);
    } catch (const Json::Error& error) {
        throw Json::Error(
            fmt::format("{}. Mend it by the example settings.sample.json; only one that ./play wrote may be removed.",
                error.what()));
    }
    World::Current().Of<Slot>().settings = std::move(settings);
}

ServerSettings* ServerSettings::Instance() {
    World* world = World::CurrentOrNone();
    return world ? world->Of<Slot>().settings.get() : nullptr;
}
