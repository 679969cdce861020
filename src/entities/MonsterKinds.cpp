/*
 * Loads content/monsters.json once into a single static File and answers every query from it. Read
 * fills the attacks first, then kinds and bosses, which point to their attacks by address, then
 * the stats, and it throws if a name or a number does not fit. The callers get references and
 * pointers into that File, so its vectors must not change after loading. StatsForLevels takes a
 * list such as StatsIn gives and turns it into one record per level.
 */
#include "entities/MonsterKinds.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "foundation/Rounding.h"
#include "foundation/StableHash.h"
#include <algorithm>

MonsterStatsModel ScriptableMonsterStats::Model() const {
    // A value without a modifier stays an int throughout, so that a large one loses no digits in a
    // float. 100 hit points with a modifier of 1.5 become 150.
    const auto scaled = [](int value, std::optional<float> by) {
        return by ? RoundFloorToInt(*by * static_cast<float>(value)) : value;
    };
    return {_baseLevel, scaled(_hp, _hpModifier), scaled(_minAttack, _statsModifier),
        scaled(_maxAttack, _statsModifier), scaled(_attackRate, _statsModifier), _defence,
        scaled(_defenceRate, _statsModifier), _attackSpeed};
}

namespace {
struct File {
    std::vector<MonsterBehaviour> attacks;
    std::vector<MonsterKind> kinds;
    std::vector<ScriptableMonsterStats> stats;
};

std::vector<CustomDrop> ReadDrops(const boost::json::value& table) {
    ScriptableItem::InitCache();
    std::vector<CustomDrop> drops;
    for (const auto& each : table.as_array()) {
        const std::string_view item = each.at("item").as_string();
        const auto* level = each.as_object().if_contains("level");
        // An entry without "level" gets level 0.
        drops.push_back({Json::Read<float>(each.at("rate")), &ScriptableItem::GetItem(GetScriptedStableHashCode(item)),
            level ? Json::Read<uint8_t>(*level) : uint8_t{}});
    }
    return drops;
}

File Read() {
    const auto path = ContentFolder() / "monsters.json";
    const boost::json::value file = Json::ReadFile(path);
    File read;
    // All attacks must be in place before the first kind is read: the kinds keep addresses of
    // elements, and a later push_back could move them. Returning `read` keeps these addresses
    // valid, as a moved vector keeps its elements where they are; a copied File would still point
    // into the old one.
    for (const auto& each : file.at("attacks").as_array()) {
        read.attacks.push_back(Json::Read<MonsterBehaviour>(each));
        read.attacks.back().SetClass(Json::Read<std::string>(each.at("class")));
    }
    for (const char* part : {"kinds", "bosses"})
        for (const auto& each : file.at(part).as_array()) {
            read.kinds.push_back(Json::Read<MonsterKind>(each));
            if (const auto* drops = each.as_object().if_contains("_additionalDropTable"))
                read.kinds.back()._additionalDropTable = ReadDrops(*drops);
            if (const auto* names = each.as_object().if_contains("_behaviours"))
                for (const std::string& name : Json::Read<std::vector<std::string>>(*names)) {
                    const auto attack = std::ranges::find(read.attacks, name, &MonsterBehaviour::asset);
                    if (attack == read.attacks.end())
                        throw Json::Error(
                            fmt::format("{}: {} has no attack \"{}\"", path.string(), read.kinds.back().asset, name));
                    read.kinds.back()._behaviours.push_back(&*attack);
                }
            // A kind's own numbers come before the shared ones below, so FindStats returns them if
            // both have the same asset name.
            if (const auto* own = each.as_object().if_contains("stats"))
                read.stats.push_back(Json::Read<ScriptableMonsterStats>(*own));
        }
    for (const char* part : {"stats", "redDragons", "caveGuardians"})
        for (const auto& each : file.at(part).as_array())
            read.stats.push_back(Json::Read<ScriptableMonsterStats>(each));
    // The negated comparison also rejects an attack speed that is not a number. Equal minimum and
    // maximum attack are allowed.
    for (const auto& each : read.stats)
        if (each._baseLevel < 1 || each._hp < 1 || each._minAttack > each._maxAttack || !(each._attackSpeed > 0))
            throw Json::Error(fmt::format("{}: the numbers of {} make no monster", path.string(), each.asset));
    return read;
}
const File& Content() {
    // If Read throws, the static stays uninitialized and the next call reads the file again.
    static const File file = Read();
    return file;
}
}

const std::vector<MonsterKind>& MonsterKinds::All() { return Content().kinds; }

const ScriptableMonsterStats* MonsterKinds::FindStats(std::string_view asset) {
    const auto& all = Content().stats;
    const auto found = std::ranges::find(all, asset, &ScriptableMonsterStats::asset);
    return found == all.end() ? nullptr : &*found;
}

std::vector<const ScriptableMonsterStats*> MonsterKinds::StatsIn(std::string_view folder) {
    std::vector<const ScriptableMonsterStats*> found;
    // The name must go on with a slash right after the folder: "ScriptableMonsters/Normal" takes
    // "ScriptableMonsters/Normal/12" but not "ScriptableMonsters/Normals/12".
    for (const auto& each : Content().stats)
        if (each.asset.starts_with(folder) && each.asset.find('/', folder.size()) == folder.size())
            found.push_back(&each);
    return found;
}

std::vector<MonsterStatsModel> MonsterKinds::StatsForLevels(
    int minLevel, int maxLevel, const std::vector<const ScriptableMonsterStats*>& from) {
    std::vector<MonsterStatsModel> records;
    for (int level = minLevel; level <= maxLevel; ++level) {
        const ScriptableMonsterStats* best = nullptr;
        // With levels 1 and 5 in `from`, level 4 gets the numbers of 1, and 5 and 6 get those of
        // 5. Of two with the same level the first wins.
        for (const auto* each : from)
            if (each->Level() <= level && (!best || each->Level() > best->Level())) best = each;
        // Levels below the lowest in `from` give no record, so the result can be shorter than the
        // range and its index does not tell the level.
        if (!best) continue;
        records.push_back(best->Model());
        records.back().Level = level;
    }
    return records;
}
