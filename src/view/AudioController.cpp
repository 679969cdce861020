/*
 * Picks the clip for what happens in the game and raises it as an event of the current world's
 * AudioController; the listeners do the playing. Sounds end in PlaySound or PlaySoundAt, which
 * drop an empty name, so something that sounds.json does not mention is silent.
 */
#include "view/AudioController.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "view/Options.h"
#include "view/WorldView.h"

namespace {

// content/sounds/sounds.json: which clip belongs to what.
struct SoundList {
    std::vector<std::string> hits;
    std::string die;
    std::map<MapType, std::string> maps;  // None: the music of all other maps
    std::map<SkillType, std::string> skills;
    std::map<FloatingValueType, std::string> values;
    std::map<std::string, std::vector<std::string>> monsters;  // by voice: the kinds of monster that have it
};
// Boost.Describe knows only the members named here, so a new field must be added to this list too.
BOOST_DESCRIBE_STRUCT(SoundList, (), (hits, die, maps, skills, values, monsters))

const SoundList& Sounds() {
    // Read once, at the first use; a later change of the file is not seen by the running game.
    static const SoundList list = Json::Read<SoundList>(Json::ReadFile(ContentFolder() / "sounds/sounds.json"));
    return list;
}

template <class Key> const std::string& Find(const std::map<Key, std::string>& clips, const Key& key) {
    // Static, because the function returns a reference, which needs something lasting to refer to
    // when the key is missing.
    static const std::string none;
    const auto found = clips.find(key);
    return found == clips.end() ? none : found->second;
}

AudioController& Here() { return World::Current().Of<AudioController>(); }

template <class T> void Tune(const Option<T>& option, T value) {
    // Stored first, so that listeners of OnVolume find the new value.
    option.Set(value);
    Here().OnVolume();
}

constexpr float Others = 0.4f;                  // 8 dB softer than the player's own sounds
constexpr float HalfScreen = 12, Earshot = 18;  // units

}  // namespace

void AudioController::PlayMapMusic(MapType map) {
    const std::string& own = Find(Sounds().maps, map);
    const std::string& clip = own.empty() ? Find(Sounds().maps, MapType::None) : own;
    if (!clip.empty()) PlayMusic(clip);
}

void AudioController::PlayMusic(const std::string& clip) {
    Here().music = clip;
    Here().OnMusic(clip);
}

void AudioController::PlaySound(const std::string& clip) {
    if (!clip.empty()) Here().OnSound({clip});
}

void AudioController::PlaySoundAt(const std::string& clip, Vector2 place, bool own) {
    const auto& view = World::Current().Of<WorldView>();
    const Vector2 way = place - (view.own ? view.own->place : view.camera);
    const float far = std::clamp(2 - 2 * way.Length() / Earshot, 0.0f, 1.0f);  // full volume up to half of Earshot
    // At 13.5 units `far` is 2 - 27 / 18 = 0.5, which makes 0.2 for a sound of others; at 18 it is
    // 0 and nothing is raised. The balance ends at 0.5, reached 12 units to the side, so no sound
    // is on one side alone.
    if (!clip.empty() && far > 0)
        Here().OnSound({clip, own ? far : Others * far, std::clamp(way.x / HalfScreen, -1.0f, 1.0f) / 2});
}

const std::string& AudioController::SoundOf(SkillType skill) { return Find(Sounds().skills, skill); }
void AudioController::PlaySkillSound(SkillType skill) { PlaySound(SoundOf(skill)); }
void AudioController::PlaySkillSound(SkillType skill, Vector2 place, bool own) {
    PlaySoundAt(SoundOf(skill), place, own);
}

void AudioController::PlayValueSound(FloatingValueType type, Vector2 place, bool own) {
    // The player's own normal hit takes a random clip from `hits` and has no place; the other
    // cases look in `values`.
    if (type == FloatingValueType::Normal && own) return PlayNormalHitSound();
    PlaySoundAt(Find(Sounds().values, type), place, own);
}

void AudioController::PlayMonsterSound(const std::string& kind, bool dies, Vector2 place) {
    // The first voice that lists the kind wins; `true` spares monsters the softening for others.
    for (const auto& [voice, kinds] : Sounds().monsters)
        if (std::ranges::find(kinds, kind) != kinds.end())
            return PlaySoundAt(dies ? voice + "-dies" : voice, place, true);
}

void AudioController::PlayNormalHitSound() {
    if (!Sounds().hits.empty()) PlaySound(*Random::Element(Sounds().hits));
}

void AudioController::PlayDieSound() { PlaySound(Sounds().die); }
void AudioController::PauseMusic(bool pause) { Here().OnPause(pause); }

void AudioController::ChangeMusicVolume(float value) { Tune(Options::MusicVolume, value); }
void AudioController::ChangeSoundVolume(float value) { Tune(Options::SoundVolume, value); }
void AudioController::MuteMusic(bool isMute) { Tune(Options::MusicMuted, isMute); }
void AudioController::MuteGfx(bool isMute) { Tune(Options::SoundMuted, isMute); }
