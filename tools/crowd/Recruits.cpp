#include "crowd/Recruits.h"
#include "crowd/Bot.h"
#include "crowd/Outfit.h"
#include "lobby/CryptographyService.h"
#include "lobby/StartingCharacter.h"
#include "persistence/Schema.h"
#include "social/guild/GuildHelper.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"

namespace {
constexpr int ArenaRadius = 9;  // all see all

// An open field, away from safe zones and from monsters, whose steps would be counted too.
std::pair<const MapContent*, Vector2> Arena(const std::vector<MapContent>& maps) {
    const auto touches = [](const auto& areas, Vector2 place, float far) {
        return std::ranges::any_of(
            areas, [&](const Placement& area) { return Distance(area.centre, place) < area.size.Length() / 2 + far; });
    };
    const auto taken = [&](const MapContent& map, Vector2 place) {
        return touches(map.safeZones, place, 2 * ArenaRadius) ||
               std::ranges::any_of(map.monsters, [&](const auto& group) { return touches(group.grounds, place, 16); });
    };
    for (int radius = ArenaRadius; radius; --radius)
        for (const MapContent& map : maps) {
            const BlockedCells& walls = *map.blocked;
            for (int x = walls.Left() + 12; x < walls.Left() + walls.Width() - 12; x += 2)
                for (int y = walls.Bottom() + 12; y < walls.Bottom() + walls.Height() - 12; y += 2)
                    if (const Vector2 place{static_cast<float>(x), static_cast<float>(y)};
                        !walls.AnyIn(x - radius, y - radius, x + radius, y + radius) && !taken(map, place)) {
                        return {&map, place};
                    }
        }
    throw std::runtime_error("no room for a crowd");
}

using enum SkillType;
// In the order of ClassType.
constexpr SkillType AreaSkills[][GameConstants::NumberOfActiveSkills] = {
    {FireBlow, Forcewave, SpinningSlash, MightySlash, WarCry},
    {FocusShot, PoisonArrow, IceArrow, Multishot, TripleShot},
    {Storm, Inferno, IceNova, FireTornado, Fireball},
    {Consecration, HolyBurst, ShockWave, SacredFlame, Zeal},
};

Vector2 Anywhere(const MapContent& map) {
    const Vector2 corner{static_cast<float>(map.left), static_cast<float>(map.bottom)};
    for (;;)
        if (const Vector2 place = corner + Vector2{Random::Value() * static_cast<float>(map.width),
                                               Random::Value() * static_cast<float>(map.height)};
            !map.blocked->Blocked(place)) {
            return place;
        }
}
}

// Every weapon and piece of armour of the first tiers, and a heap of everything that is used up by working on them.
static std::vector<DbCharacterItem> Riches() {
    std::vector<DbCharacterItem> riches;
    for (const ScriptableItem* item : ScriptableItem::All()) {
        const bool used = item->Is<RawMaterialItem>() || item->Is<MaterialItem>() || item->Is<JewelItem>() ||
                          item->Is<PotionItem>(),
                   thing = (item->Is<WeaponItem>() || item->Is<ArmorItem>()) && item->Tier() <= 2;
        if (used || thing) riches.push_back(DbCharacterItem::CreateNew(GameItem::CreateNew(*item, 0, used ? 500 : 0)));
    }
    return riches;
}

// The beginners' ones.
static void GiveTools(DbCharacter& row) {
    auto worn = row.Equipment();
    for (const ScriptableItem* item : ScriptableItem::All())
        if (const auto* tool = item->As<ToolItem>(); tool && tool->GetTierType() == TierType::I)
            worn.push_back(DbCharacterItem::CreateNew(
                GameItem::CreateNew(*tool), *GetRequiredEquipmentSlot(tool->ProfessionType())));
    row.EquipmentData.Write(worn);
}

void Recruits::Unite(DbConnection& connection, int first, int end) {
    StoredGuild guild;
    guild.Row.Name = fmt::format("Guild_{}", first);
    // It has room for them.
    guild.Row.Level = static_cast<uint8_t>(std::clamp(end - first - GuildHelper::MaxMembers(0), 1, 255));
    guild.Row.IconData.Write(DbGuildIcon());
    guild.Row.Id = DbGuildRepository::CreateWithMaster(connection, guild.Row, NameOf(first));
    guild.Members.emplace();
    for (int i = first; i < end; ++i) {
        GameGuildMember& member = guild.Members->emplace_back();
        member.name = NameOf(i);
        member.rank = i == first ? GameGuildRank::Master : GameGuildRank::Member;
    }
    DbGuildRepository::Write(connection, {guild});
}

void Recruits::Enlist(const DatabaseSettings& database) const {
    DbConnection connection(database);
    Schema::Prepare(connection);
    const std::string salt = CryptographyService::CreateSalt(20),
                      hash = CryptographyService::GenerateHash(BotPlan::Password, salt);
    const auto& maps = *Maps::Content();
    std::string bag;
    if (full) {
        std::vector<DbCharacterItem> things = Riches();
        things.resize(std::min<std::size_t>(things.size(), 150));
        bag = Json::Write(things);
    }
    const auto [field, arena] = where == Where::OneView ? Arena(maps) : std::pair(&maps.front(), Vector2{});
    connection.Transaction([&] {
        for (int i = 0; i < count; ++i) {
            DbAccount account;
            account.Login = NameOf(i);
            account.Email = account.Login + "@example.org";
            account.Password = hash;
            account.Salt = salt;
            const int32_t id = Db::Insert(connection, account);
            if (!id) continue;  // enlisted before
            DbCharacter row = StartingCharacter(
                {account.Login, static_cast<ClassType>(i % 4), static_cast<CharacterSkinType>(i % 5)}, id);
            row.Level = level;
            if (coins) row.Coins = coins;
            // Nobody walks far at a high level without any points.
            if (level > 1) {
                // In the order of ClassType.
                constexpr StatType Strikes[]{
                    StatType::Strength, StatType::Agility, StatType::Intelligence, StatType::Strength};
                const int points = 4 * (level - 1), strength = strong ? points / 2 : 0;
                row.AddedPointsData = Json::Write(std::vector<DbCharacterPoints>{
                    {StatType::Vitality, points - strength}, {Strikes[i % 4], strength}});
            }
            row.Hp = row.Mana = 1'000'000;  // as much as it can have
            if (fight) row.PvpStatus = PvpStatus::On;
            if (skilled) {
                std::vector<DbCharacterSkill> skills;
                for (const SkillType type : AreaSkills[i % 4])
                    skills.push_back({
                        .Type = type,
                        .Level = type == WarCry ? uint16_t{6} : uint16_t{20},
                        .EquipedSlot = static_cast<uint8_t>(skills.size()),
                    });
                row.SkillsData = row.EquipedSkillsData = Json::Write(skills);
            }
            if (geared || full || delves) Outfit(row);
            if (full) row.InventoryData = bag;
            if (delves) {
                auto things = row.Inventory();
                things.push_back(
                    DbCharacterItem::CreateNew(GameItem::CreateNew(ScriptableItem::GetMap(TierType::I), 0, 50)));
                row.InventoryData = Json::Write(things);
            }
            if (tools) GiveTools(row);
            if (rich) {
                row.Coins = 10'000'000;
                row.InventoryData = Json::Write(Riches());
            }
            if (where != Where::Town) {
                const MapContent& map =
                    where == Where::AllMaps ? maps[static_cast<std::size_t>(i) % maps.size()] : *field;
                const Vector2 place = where != Where::OneView
                                          ? Anywhere(map)
                                          : map.blocked->NearestFree(arena + Random::InsideCircle() * ArenaRadius);
                row.Map = map.map;
                row.X = place.x;
                row.Y = place.y;
            }
            Db::Insert(connection, row);
        }
        for (int first = 0; guild && first < count; first += guild)
            Unite(connection, first, std::min(first + guild, count));
    });
}

void Recruits::Move(const DatabaseSettings& database, int first, int count, MapType map, Vector2 place, float radius) {
    DbConnection connection(database);
    const BlockedCells& walls = *std::ranges::find(*Maps::Content(), map, &MapContent::map)->blocked;
    for (int i = first; i < first + count; ++i) {
        const Vector2 at = walls.NearestFree(place + Random::InsideCircle() * radius);
        connection.Run("update characters set Map = @map, X = @x, Y = @y where Name = @name",
            {{"map", int64_t{static_cast<int>(map)}}, {"x", double{at.x}}, {"y", double{at.y}}, {"name", NameOf(i)}});
    }
}

void Recruits::MoveTo(std::string_view person, const DatabaseSettings& database, int first, int count, float radius) {
    const MapContent& town = *std::ranges::find(*Maps::Content(), MapType::Loren, &MapContent::map);
    const auto found = std::ranges::find_if(town.characters,
        [&](const auto& each) { return each.component == person || ::NameOf(each.professionType) == person; });
    Move(database, first, count, town.map, found->centre, radius);
}
