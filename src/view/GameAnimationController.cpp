#include "view/GameAnimationController.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "view/AudioController.h"

namespace {

struct Row {
    std::string picture, sound, impact;  // impact: the row that plays where this one ends
    std::string also;                    // a row that plays at the same time
    std::string color;                   // "FF8830"; tints a white picture
    float size = 1, seconds = 0.5f;
    std::optional<float> speed;  // units a second; unless given, projectiles fly at 12 and all else stands
    Flight flight = Flight::Straight;
};
BOOST_DESCRIBE_STRUCT(Row, (), (picture, sound, impact, also, color, size, seconds, speed, flight))

struct SkillRow {
    std::string cast, color;                                // the effect on the caster, and its colour
    std::string shot;                                       // the effect that flies to the target
    std::map<std::string, std::string, std::less<>> shows;  // by a common effect's name: this skill's own one
};
BOOST_DESCRIBE_STRUCT(SkillRow, (), (cast, color, shot, shows))

struct Table {
    std::map<std::string, Row, std::less<>> effects;
    std::map<SkillType, SkillRow> skills;
};
BOOST_DESCRIBE_STRUCT(Table, (), (effects, skills))

const Table& Rows() {
    static const Table table = Json::Read<Table>(Json::ReadFile(ContentFolder() / "effects.json"));
    return table;
}
const SkillRow& Find(SkillType skill) {
    static const SkillRow none;
    const auto found = Rows().skills.find(skill);
    return found == Rows().skills.end() ? none : found->second;
}

const Row& RowOf(const std::string& look) {
    static const Row plain;
    const auto found = Rows().effects.find(look);
    return found == Rows().effects.end() ? plain : found->second;
}
float SpeedOf(const std::string& look) {
    return RowOf(look).speed.value_or(look.starts_with("projectiles:") ? 12.0f : 0.0f);
}

Color ColorOf(const std::string& hex) {
    if (hex.empty()) return {};
    const auto value = static_cast<int>(std::stoul(hex, nullptr, 16));
    return CustomColor::New(value >> 16 & 255, value >> 8 & 255, value & 255);
}

}  // namespace

void GameAnimationController::Run(Effect effect, SkillType by) {
    const SkillRow& skill = Find(by);
    if (const auto own = skill.shows.find(effect.look); own != skill.shows.end()) effect.look = own->second;
    const Row& row = RowOf(effect.look);
    auto& view = World::Current().Of<WorldView>();
    const auto on = effect.on.lock();
    effect.own |= on && on == view.own;
    if (!row.also.empty())
        Run({.look = row.also, .place = effect.place, .on = effect.on, .radius = effect.radius, .own = effect.own}, by);
    if (effect.speed == 0) effect.speed = SpeedOf(effect.look);
    if (!row.picture.empty()) effect.look = row.picture;
    if (effect.seconds == 0) effect.seconds = row.seconds;
    if (effect.impact.empty()) effect.impact = row.impact;
    if (effect.color == Color{}) effect.color = ColorOf(row.color);
    effect.size *= row.size;
    effect.flight = row.flight;
    if (effect.flight == Flight::Fall)
        effect.place =
            (on ? on->place : effect.target) + Vector2{Random::Range(-1.1f, 1.1f), effect.speed * effect.seconds};
    // The skill's own sound was already played when it was cast.
    if (row.sound != AudioController::SoundOf(by)) effect.sound = row.sound;
    view.effects.push_back(std::move(effect));
}

void GameAnimationController::RunCast(SkillType skill, Effect on) {
    const SkillRow& row = Find(skill);
    if (row.cast.empty()) return;
    on.look = row.cast;
    on.color = ColorOf(row.color);
    Run(std::move(on));
}

void GameAnimationController::RunSkill(SkillType skill, Effect fromTo) {
    fromTo.look = Find(skill).shot;
    if (fromTo.look.empty()) return;
    if (SpeedOf(fromTo.look) == 0) fromTo.place = fromTo.target;
    Run(std::move(fromTo), skill);
}
