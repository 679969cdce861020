#pragma once
#include "engine/base/Json.h"
#include "persistence/Connection.h"

// What differs between installations, from "settings.json" in the working directory. Members are spelt as
// the file spells them.
using DatabaseConfig = DatabaseSettings;

struct MailConfig {  // the account that sends recovery codes
    std::string Host, Sender, Password;
    uint16_t Port = 587;
    std::string CertificateFile;  // of the mail server's authority, if this machine does not trust it already
};
BOOST_DESCRIBE_STRUCT(MailConfig, (), (Host, Sender, Password, Port, CertificateFile))

struct GameConfig {                           // each member may be left out of the file
    std::string Address;                      // where the server listens; "" is every address of the machine
    uint16_t Port = 7770, StatusPort = 8080;  // players' clients expect the status on 8080
    std::string DataFolder = "data";          // the server's log files
    int TickPriority = 0;                     // -20 to 19, as `nice`; below 0 only for a privileged user
};
BOOST_DESCRIBE_STRUCT(GameConfig, (), (Address, Port, StatusPort, DataFolder, TickPriority))

struct Setting {
    DatabaseConfig Database;
    std::optional<MailConfig> Mail;  // without it no recovery code can be sent
    GameConfig Game;
};
BOOST_DESCRIBE_STRUCT(Setting, (), (Database, Mail, Game))

class ServerSettings {
public:
    static constexpr const char* FilePath = "settings.json";

    // Reads the file once, at the server's start. An error names the file, the place and the mend.
    static void Initialize(const std::filesystem::path& file = FilePath);
    static ServerSettings* Instance();  // of the current world; null before Initialize

    Setting Settings;
};
