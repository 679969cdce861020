#include "crowd/Recruits.h"
#include "crowd/Bot.h"
#include "lobby/CryptographyService.h"
#include "lobby/StartingCharacter.h"
#include "persistence/Schema.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"

namespace {
// An open field outside of the town, where everybody sees everybody.
constexpr Vector2 Arena{130, 60};
constexpr float ArenaRadius = 9;

Vector2 FreePlace(const MapContent& map, Vector2 low, Vector2 high) {
    for (int i = 0; i < 1000; ++i)
        if (const Vector2 place{Random::Range(low.x, high.x), Random::Range(low.y, high.y)}; !map.blocked->Blocked(place)) return place;
    return map.blocked->NearestFree((low + high) / 2);
}
}

void Recruits::Enlist(const DatabaseSettings& database) const {
    DbConnection connection(database);
    Schema::Prepare(connection);
    const std::string salt = CryptographyService::CreateSalt(20), hash = CryptographyService::GenerateHash(BotPlan::Password, salt);
    const auto& maps = *Maps::Content();
    connection.Transaction([&] {
        for (int i = 0; i < count; ++i) {
            DbAccount account;
            account.Login = NameOf(i);
            account.Email = account.Login + "@example.org";
            account.Password = hash, account.Salt = salt;
            const int32_t id = Db::Insert(connection, account);
            if (!id) continue;                          // enlisted before
            DbCharacter row = StartingCharacter({account.Login, static_cast<ClassType>(i % 4), static_cast<CharacterSkinType>(i % 5)}, id);
            row.Level = level;
            row.Hp = row.Mana = 1'000'000;              // as much as it can have
            if (fight) row.PvpStatus = PvpStatus::On;
            if (where != Where::Town) {
                const MapContent& map = where == Where::OneView ? maps.front() : maps[static_cast<std::size_t>(i) % maps.size()];
                const Vector2 corner{static_cast<float>(map.left), static_cast<float>(map.bottom)}, size{static_cast<float>(map.width), static_cast<float>(map.height)};
                const Vector2 place = where == Where::AllMaps ? FreePlace(map, corner, corner + size)
                                                              : FreePlace(map, Arena - Vector2{ArenaRadius, ArenaRadius}, Arena + Vector2{ArenaRadius, ArenaRadius});
                row.Map = map.map, row.X = place.x, row.Y = place.y;
            }
            Db::Insert(connection, row);
        }
    });
}
