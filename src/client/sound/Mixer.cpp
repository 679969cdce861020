#include "client/sound/Mixer.h"

#include "engine/base/Log.h"
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <vorbis/vorbisfile.h>

class Stream {
public:
    explicit Stream(const std::string& file) : open_(ov_fopen(file.c_str(), &file_) == 0) {
        if (!open_) Log::Warning("{} cannot be played", file);
    }
    ~Stream() {
        if (open_) ov_clear(&file_);
    }
    Stream(const Stream&) = delete;
    int Channels() { return open_ ? ov_info(&file_, -1)->channels : 0; }
    // Fills left and right; less than asked for only at the end.
    std::size_t Read(std::span<float> out) {
        std::size_t done = 0;
        while (open_ && done < out.size()) {
            float** channels = nullptr;
            int section = 0;
            const long got = ov_read_float(&file_, &channels, static_cast<int>((out.size() - done) / 2), &section);
            if (got == OV_HOLE) continue;
            if (got <= 0) break;
            const float* right = channels[Channels() > 1];
            for (long i = 0; i < got; ++i) out[done++] = channels[0][i], out[done++] = right[i];
        }
        return done;
    }
    bool Rewind() { return open_ && ov_pcm_seek(&file_, 0) == 0; }

private:
    OggVorbis_File file_{};
    const bool open_;
};

Mixer::Mixer(std::string folder) : folder_(std::move(folder)) {}
Mixer::~Mixer() = default;

std::vector<float> Mixer::Decode(const std::string& name) const {
    Stream stream(folder_ + "/" + name + ".ogg");
    std::vector<float> clip, part(Rate);
    for (std::size_t got = part.size(); got == part.size();) got = stream.Read(part), clip.insert(clip.end(), part.begin(), part.begin() + static_cast<long>(got));
    return clip;
}

void Mixer::Preload() {
    for (const auto& file : std::filesystem::directory_iterator(folder_)) {
        if (file.path().extension() != ".ogg" || file.file_size() > 300'000) continue;              // music is read while it plays
        std::vector<float> clip = Decode(file.path().stem().string());
        const std::lock_guard lock(guard_);
        clips_.try_emplace(file.path().stem().string(), std::move(clip));
    }
}

void Mixer::Music(const std::string& clip) {
    auto stream = std::make_unique<Stream>(folder_ + "/" + clip + ".ogg");
    const std::lock_guard lock(guard_);
    for (Track& track : tracks_) track.leaves = true;
    tracks_.push_back({.stream = std::move(stream), .wait = Rate / 2});
}

void Mixer::Pause(bool pause) {
    const std::lock_guard lock(guard_);
    paused_ = pause;
}

void Mixer::Volume(float music, float sound) {
    const std::lock_guard lock(guard_);
    music_ = music, sound_ = sound;
}

// At most eight at once, the same one not twice within 60 ms, and never quite at the same pitch.
void Mixer::Sound(const std::string& name) {
    const std::lock_guard lock(guard_);
    const auto [found, fresh] = clips_.try_emplace(name);
    if (fresh) found->second = Decode(name);
    const std::vector<float>& clip = found->second;
    if (clip.empty() || sound_ <= 0) return;
    if (std::ranges::any_of(voices_, [&](const Voice& each) { return each.name == name && now_ - each.started < Rate * 6 / 100; })) return;
    if (voices_.size() == 8) voices_.erase(voices_.begin());
    voices_.push_back({&clip, 0, 0.96 + 0.08 * std::generate_canonical<double, 16>(dice_), name, now_});
    if (name == "level-up" || name == "death") duckedUntil_ = now_ + 3 * Rate;      // the music steps back
}

// Twice through, then some minutes of rest.
void Mixer::MixTrack(Track& track, std::span<float> out) {
    const auto frames = static_cast<int>(out.size() / 2);
    if (track.wait > 0) return void(track.wait -= frames);
    part_.assign(out.size(), 0);
    const std::size_t got = track.stream->Read(part_);
    if (got < part_.size()) {
        if (++track.played % 2 == 0) track.wait = Rate * 150;
        if (!track.stream->Rewind()) track.leaves = true;
        else if (!track.wait) track.stream->Read(std::span(part_).subspan(got));
    }
    for (std::size_t i = 0; i < out.size(); i += 2) {
        track.loud = std::clamp(track.loud + (track.leaves ? -0.5f : 0.5f) / Rate, 0.f, 1.f);       // two seconds
        const float gain = track.loud * ducked_ * music_;
        out[i] += part_[i] * gain, out[i + 1] += part_[i + 1] * gain;
    }
}

void Mixer::Mix(std::span<float> out) {
    const std::lock_guard lock(guard_);
    std::ranges::fill(out, 0);
    now_ += static_cast<long>(out.size() / 2);
    ducked_ += std::clamp((now_ < duckedUntil_ ? 0.5f : 1) - ducked_, -0.05f, 0.05f);
    if (!paused_)
        for (Track& track : tracks_) MixTrack(track, out);
    std::erase_if(tracks_, [](const Track& track) { return track.leaves && track.loud <= 0; });
    for (Voice& voice : voices_)
        for (std::size_t i = 0; i < out.size(); i += 2, voice.at += voice.speed) {
            const auto at = static_cast<std::size_t>(voice.at) * 2;
            if (at + 3 >= voice.clip->size()) break;
            const auto part = static_cast<float>(voice.at - std::floor(voice.at));
            for (std::size_t side : {0, 1}) out[i + side] += sound_ * ((*voice.clip)[at + side] * (1 - part) + (*voice.clip)[at + 2 + side] * part);
        }
    std::erase_if(voices_, [](const Voice& voice) { return static_cast<std::size_t>(voice.at) * 2 + 3 >= voice.clip->size(); });
    for (float& each : out) each = std::clamp(each, -1.f, 1.f);
}
