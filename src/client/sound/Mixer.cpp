/*
 * Decodes Ogg Vorbis files and mixes them into one stereo stream. The public setters only note
 * wishes in _asked under the lock; Mix takes them over at the start of each block and then works
 * on voices and tracks that no other thread touches. Sounds become voices, which are resampled for
 * their pitch and dropped at their end. Music becomes tracks, which fade in and out and are mixed
 * apart, so that their volume can glide.
 */
#include "client/sound/Mixer.h"

#include "engine/base/Log.h"
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fmt/format.h>
#include <vorbis/vorbisfile.h>

// One open file. If opening failed, it acts like an empty one: Read gives 0 and Rewind false, so
// callers need no test of their own. Not copyable, as two copies would both clear the same
// decoder.
class Stream {
public:
    explicit Stream(const std::string& file) : _open(ov_fopen(file.c_str(), &_file) == 0) {
        if (!_open) Log::Warning("{} cannot be played", file);
    }
    ~Stream() {
        if (_open) ov_clear(&_file);
    }
    Stream(const Stream&) = delete;
    int Channels() { return _open ? ov_info(&_file, -1)->channels : 0; }
    // Fills `out` with left and right samples in turn. Returns less than asked for only at the end of the file.
    std::size_t Read(std::span<float> out) {
        std::size_t done = 0;
        while (_open && done < out.size()) {
            float** channels = nullptr;
            int section = 0;
            // The decoder counts frames, `out` counts samples, hence the half. `out` must hold
            // whole frames.
            const long got = ov_read_float(&_file, &channels, static_cast<int>((out.size() - done) / 2), &section);
            // A gap in the data is skipped; 0 is the end of the file and other negative values are
            // errors, both of which stop the reading.
            if (got == OV_HOLE) continue;
            if (got <= 0) break;
            // A mono file has only channel 0, which then serves both sides.
            const float* right = channels[Channels() > 1];
            for (long i = 0; i < got; ++i) {
                out[done++] = channels[0][i];
                out[done++] = right[i];
            }
        }
        return done;
    }
    bool Rewind() { return _open && ov_pcm_seek(&_file, 0) == 0; }

private:
    // Must stay declared before _open: members are initialised in this order, and the {} would
    // otherwise wipe what ov_fopen has filled in.
    OggVorbis_File _file{};
    const bool _open;
};

// Some sounds have several recordings: hit.ogg, hit-2.ogg, hit-3.ogg. Here they are counted.
Mixer::Mixer(std::string folder) : _folder(std::move(folder)) {
    std::error_code none;  // a missing folder means silence, not an error
    for (const auto& file : std::filesystem::directory_iterator(_folder, none)) {
        const std::string name = file.path().stem().string();
        // Only a single digit after the hyphen counts: "hit-3" sets hit to 3, "hit-12" is passed
        // over. Numbers should have no gaps, since StartSound picks any from 1 to the highest.
        if (name.size() < 3 || name[name.size() - 2] != '-' || !std::isdigit(name.back())) continue;
        int& takes = _takes[name.substr(0, name.size() - 2)];
        takes = std::max(takes, name.back() - '0');
    }
}
// Defined here because the header knows Stream only by name, and unique_ptr needs the whole type
// to delete it.
Mixer::~Mixer() = default;

void Mixer::Music(const std::string& clip) {
    const std::lock_guard lock(_guard);
    // A later request before the next Mix replaces this one.
    _asked.music = clip;
}

void Mixer::Pause(bool pause) {
    const std::lock_guard lock(_guard);
    _asked.paused = pause;
}

void Mixer::Volume(float music, float sound) {
    const std::lock_guard lock(_guard);
    _asked.musicVolume = music;
    _asked.soundVolume = sound;
}

void Mixer::Sound(const std::string& clip, float loud, float balance) {
    const std::lock_guard lock(_guard);
    // Without a sound device nobody empties this list, so it must not grow without end.
    if (_asked.sounds.size() < 16) _asked.sounds.push_back({clip, loud, balance});
}

std::unique_ptr<Stream> Mixer::Open(const std::string& clip) const {
    return std::make_unique<Stream>(_folder + "/" + clip + ".ogg");
}

// A piece that is still fading out is moved to the end and swells again from where it is, without
// a restart: with a, b playing, asking for a gives b, a, and b leaves. An empty clip matches no
// track, so all leave.
void Mixer::StartMusic(const std::string& clip) {
    const auto same = std::ranges::find(_tracks, clip, &Track::clip);
    if (same != _tracks.end()) std::rotate(same, same + 1, _tracks.end());
    else if (!clip.empty()) _tracks.push_back({clip, Open(clip)});
    for (Track& track : _tracks) track.leaves = track.clip != clip;
}

// At most eight sounds play at once, the same one not twice within 60 ms, and each at a slightly different pitch.
void Mixer::StartSound(const Order& order) {
    // 48000 * 6 / 100 is 2880 frames, which is 60 ms.
    if (std::ranges::any_of(_voices,
            [&](const Voice& each) { return each.clip == order.clip && _now - each.started < Rate * 6 / 100; })) {
        return;
    }
    // The quietest voice makes room, even if the new one is quieter still.
    if (_voices.size() == 8)
        _voices.erase(std::ranges::min_element(_voices, {}, [](const Voice& each) { return each.left + each.right; }));
    const auto takes = _takes.find(order.clip);
    const int take = takes == _takes.end() ? 1 : std::uniform_int_distribution(1, takes->second)(_dice);
    // Take 1 is the plain file name. Speed lies between 0.96 and 1.04. Balance only lowers the far
    // side: -0.5 leaves the left at full and halves the right.
    _voices.push_back({order.clip, Open(take > 1 ? fmt::format("{}-{}", order.clip, take) : order.clip),
        0.96 + 0.08 * std::generate_canonical<double, 16>(_dice), order.loud * std::min(1.f, 1 - order.balance),
        order.loud * std::min(1.f, 1 + order.balance), _now});
    if (order.clip == "level-up" || order.clip == "death") _duckedUntil = _now + 3 * Rate;  // quieter for 3 s
}

// A piece of music plays twice, then rests for two to three minutes.
void Mixer::MixTrack(Track& track, std::span<float> out) {
    // A resting track that has to leave does not stop here: it goes on in silence, so that its
    // loudness can fall to 0 and Mix can remove it.
    if (track.wait > 0 && !track.leaves) return void(track.wait -= static_cast<int>(out.size() / 2));
    _part.assign(out.size(), 0);
    const std::size_t got = track.wait > 0 ? 0 : track.stream->Read(_part);
    // A short read means the end of the piece. After the first end, played is 1 and the rest of
    // the block is filled from the beginning without a gap; after the second, the pause is set,
    // counted in frames. If rewinding fails, as with a file that never opened, the track leaves.
    if (got < _part.size() && !track.leaves) {
        if (++track.played % 2 == 0) track.wait = std::uniform_int_distribution(120, 180)(_dice) * Rate;
        if (!track.stream->Rewind()) track.leaves = true;
        else if (!track.wait) track.stream->Read(std::span(_part).subspan(got));
    }
    for (std::size_t i = 0; i < out.size(); i += 2) {
        track.loud = std::clamp(track.loud + (track.leaves ? -0.5f : 0.5f) / Rate, 0.f, 1.f);  // within 2 s
        out[i] += _part[i] * track.loud;
        out[i + 1] += _part[i + 1] * track.loud;
    }
}

void Mixer::MixVoice(Voice& voice, std::span<float> out) {
    const std::size_t had = voice.heard.size(), frames = out.size() / 2;
    // Asks for the frames that this block uses up, plus two for interpolation. At 0.5 with 480
    // frames and speed 1.04, that is 499 + 2 frames, or 1002 samples. The next line cuts this to
    // what the file still had.
    voice.heard.resize(2 * (static_cast<std::size_t>(voice.at + static_cast<double>(frames) * voice.speed) + 2));
    voice.heard.resize(had + voice.stream->Read(std::span(voice.heard).subspan(had)));
    for (std::size_t i = 0; i < out.size(); i += 2, voice.at += voice.speed) {
        const std::size_t at = static_cast<std::size_t>(voice.at) * 2;
        // Each output frame needs this frame and the next, so four samples from `at` on. When they
        // run out, the voice is marked and Mix erases it.
        if ((voice.ended = at + 3 >= voice.heard.size())) return;
        const float* frame = &voice.heard[at];
        // At 10.25 the output is three quarters of frame 10 and one quarter of frame 11.
        const auto part = static_cast<float>(voice.at - std::floor(voice.at));
        out[i] += voice.left * (frame[0] * (1 - part) + frame[2] * part);
        out[i + 1] += voice.right * (frame[1] * (1 - part) + frame[3] * part);
    }
    // Drops the whole frames that were played and keeps the fraction, so 499.7 becomes 0.7 and the
    // next block joins smoothly.
    const auto played = static_cast<long>(voice.at);
    voice.heard.erase(voice.heard.begin(), voice.heard.begin() + 2 * played);
    voice.at -= static_cast<double>(played);
}

void Mixer::Mix(std::span<float> out) {
    Asked asked;
    {
        // Held only for the copy, so that threads asking for sounds do not wait for files or
        // decoding. Sounds and music are used up here; volumes and pause stay in force.
        const std::lock_guard lock(_guard);
        asked = _asked;
        _asked.sounds.clear();
        _asked.music.reset();
    }
    _now += static_cast<long>(out.size() / 2);
    if (asked.music) StartMusic(*asked.music);
    // At volume 0 the orders are dropped, not saved for later.
    if (asked.soundVolume > 0)
        for (const Order& order : asked.sounds) StartSound(order);

    std::ranges::fill(out, 0);
    for (Voice& voice : _voices) MixVoice(voice, out);
    std::erase_if(_voices, &Voice::ended);
    for (float& each : out) each *= asked.soundVolume;

    // With a music volume of 0.5 the goal is 0.35, and 0.175 while ducked.
    const float gain = asked.paused ? 0 : 0.7f * asked.musicVolume * (_now < _duckedUntil ? 0.5f : 1);
    _music.assign(out.size(), 0);
    // Once the music is silent, tracks are not read at all, so paused music resumes where it
    // stopped.
    if (gain > 0 || _musicGain > 0)
        for (Track& track : _tracks) MixTrack(track, _music);
    std::erase_if(_tracks, [](const Track& track) { return track.leaves && track.loud <= 0; });
    for (std::size_t i = 0; i < out.size(); i += 2) {
        // From silence to full volume takes a quarter of a second: a jump would be heard as a click.
        _musicGain += std::clamp(gain - _musicGain, -4.f / Rate, 4.f / Rate);
        // Voices and music together can exceed full scale: 0.8 + 0.5 is cut to 1.
        for (const std::size_t side : {i, i + 1})
            out[side] = std::clamp(out[side] + _music[side] * _musicGain, -1.f, 1.f);
    }
}
