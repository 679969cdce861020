#include "view/AudioController.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "view/GamePlayerPrefs.h"

namespace {

// content/sounds/sounds.json: which clip belongs to what.
struct SoundList {
    std::vector<std::string> hits;
    std::string die;
    std::map<MapType, std::string> maps;                // None: all others
    std::map<SkillType, std::string> skills;
};
BOOST_DESCRIBE_STRUCT(SoundList, (), (hits, die, maps, skills))

const SoundList& Sounds() {
    static const SoundList list = Json::Read<SoundList>(Json::ReadFile(ContentFolder() / "sounds/sounds.json"));
    return list;
}

AudioController& Here() { return World::Current().Of<AudioController>(); }

void Keep(const char* key, PlayerPrefs::Value value) {
    PlayerPrefs::Set(key, value);
    Here().OnVolume();
}

}  // namespace

void AudioController::PlayMapMusic(MapType map) {
    auto found = Sounds().maps.find(map);
    if (found == Sounds().maps.end()) found = Sounds().maps.find(MapType::None);
    if (found != Sounds().maps.end()) PlayMusic(found->second);
}

void AudioController::PlayMusic(const std::string& clip) {
    Here().music = clip;
    Here().OnMusic(clip);
}

void AudioController::PlaySkillSound(SkillType skill) {
    if (const auto found = Sounds().skills.find(skill); found != Sounds().skills.end()) PlaySound(found->second);
}

void AudioController::PlaySound(const std::string& clip) {
    if (!clip.empty()) Here().OnSound(clip);
}

void AudioController::PlayNormalHitSound() {
    if (!Sounds().hits.empty()) PlaySound(*Random::Element(Sounds().hits));
}

void AudioController::PlayDieSound() { PlaySound(Sounds().die); }
void AudioController::PauseMusic(bool pause) { Here().OnPause(pause); }

void AudioController::ChangeMusicVolume(float value) { Keep("MusicVolume", value); }
void AudioController::ChangeSoundVolume(float value) { Keep("SoundVolume", value); }
void AudioController::MuteMusic(bool isMute) { Keep("MusicSoundIsMute", isMute ? 1 : 0); }
void AudioController::MuteGfx(bool isMute) { Keep("GfxSoundIsMute", isMute ? 1 : 0); }
