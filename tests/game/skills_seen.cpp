/*
 * Casts each skill in a fresh game while a second player stands by, and demands that the looks
 * this onlooker's client holds differ from skill to skill. Watch stages one cast and returns an
 * Impression; the test keeps each set of looks as a map key, so a clash can name both skills.
 */
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "entities/Monster.h"
#include "skills/Skills.h"
#include "support/Armed.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include <gmock/gmock.h>
#include <set>

using namespace testing;

namespace {

// What somebody who stands by sees and hears of one cast.
struct Impression {
    std::set<std::string> looks, sounds;
};

Impression Watch(const ScriptableSkill& skill) {
    CharacterWorld game;
    const World::Use use(game.world);
    auto [caster, hand] = game.Enter("Maerwyn", {5, 5}, skill.ClassType, 60);
    auto [other, eye] = game.Enter("Onlooker", {5, 8}, ClassType::Knight, 60);
    // Two targets stand close to the caster at {5, 5}, 1.2 and about 1.6 units away.
    for (const Vector2 place : {Vector2{6.2f, 5}, Vector2{6.4f, 5.8f}}) {
        Object& made = Templates::Create(game.world, "Monster/SulkingMushroom", place);
        made.Get<Monster>()->ServerSetup(place, {1, 100'000, 0, 0, 0, 0, 0, 1}, false);
        game.server.Spawn(made);
    }
    Arm(caster, skill);
    game.Frames(3);

    Impression seen;
    Tracked ear;
    // Listening starts after the arming frames, so sounds made during setup stay out of the
    // result.
    eye.world.Of<AudioController>().OnSound.Listen(
        &ear, [&](const AudioController::Clip& clip) { seen.sounds.insert(clip.name); });
    {
        const World::Use there(hand.world);
        hand.Copy<Player>(caster)->Get<PlayerSkills>()->ClientUseSkill(0);
    }
    // Sounds are gathered throughout these frames, but looks are read once afterwards, so an
    // effect already gone from the list is not counted.
    game.Frames(30);
    // Colours count little: whoever sees none must know them too.
    for (const Effect& each : eye.world.Of<WorldView>().effects) seen.looks.insert(each.look);
    for (const auto& being : eye.world.Of<WorldView>().beings)
        if (being->reach > 0) seen.looks.insert(being->look);
    return seen;
}

}  // namespace

// With the names switched off, and without looking at colours. Blessings of one class differ by the
// picture on the blessed.
TEST(SkillsSeen, EachIsKnownByWhatAnOnlookerSeesAndHears) {
    std::set<std::string> signs;
    const boost::json::value sheet = Json::ReadFile(ContentFolder() / "sprites/icons/skills.json");
    for (const auto& frame : sheet.at("frames").as_array()) signs.emplace(frame.at(0).as_string());
    std::map<std::set<std::string>, std::string> known;
    for (const ScriptableSkill* skill : ScriptableSkill::All()) {
        const Impression seen = Watch(*skill);
        const std::string name(skill->Name);
        EXPECT_TRUE(signs.contains(name)) << name << " has no sign (tools/art/signs/skills.cpp)";
        EXPECT_THAT(seen.looks, Not(IsEmpty())) << name;
        EXPECT_THAT(seen.sounds, Contains(AudioController::SoundOf(skill->SkillType))) << name;
        // On a duplicate, try_emplace keeps the earlier entry, so same->second names the skill
        // seen first. Sounds are not in the key: differing only by sound still fails.
        const auto [same, fresh] = known.try_emplace(seen.looks, name);
        EXPECT_TRUE(fresh) << name << " looks like " << same->second << ": " << PrintToString(seen.looks);
    }
}
