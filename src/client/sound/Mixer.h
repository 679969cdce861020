// Mixes music and sounds while they play. Any thread may ask for them; decoding and mixing happen in the thread of the
// sound device, which calls Mix.
#pragma once
#include <memory>
#include <mutex>
#include <optional>
#include <random>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

class Stream;  // one file, decoded while it plays

class Mixer {
public:
    static constexpr int Rate = 48000;  // samples a second, of all files in content/sounds and of the output
    explicit Mixer(std::string folder);
    ~Mixer();

    // Fades from the piece that plays to this one. Nothing changes if it plays already; "" ends the music.
    void Music(const std::string& clip);
    void Pause(bool pause);                                                  // the music; sounds go on
    void Sound(const std::string& clip, float loud = 1, float balance = 0);  // balance: -1 is left, 1 is right
    void Volume(float music, float sound);
    void Mix(std::span<float> out);  // the next samples: left, right, left ...

private:
    struct Order {
        std::string clip;
        float loud, balance;
    };
    struct Asked {
        std::vector<Order> sounds;
        std::optional<std::string> music;
        float musicVolume = 0.5f, soundVolume = 0.5f;
        bool paused = false;
    };
    struct Voice {
        std::string clip;
        std::unique_ptr<Stream> stream;
        double speed;
        float left, right;
        long started;
        std::vector<float> heard = {};  // samples that are decoded and not yet played
        double at = 0;                  // the place in `heard`, in frames (a left and a right sample)
        bool ended = false;
    };
    struct Track {
        std::string clip;
        std::unique_ptr<Stream> stream;
        int wait = 0, played = 0;
        float loud = 0;
        bool leaves = false;
    };
    std::unique_ptr<Stream> Open(const std::string& clip) const;
    void StartMusic(const std::string& clip);
    void StartSound(const Order& order);
    void MixTrack(Track& track, std::span<float> out);
    void MixVoice(Voice& voice, std::span<float> out);

    const std::string _folder;
    std::mutex _guard;
    Asked _asked;  // the only member that threads share; _guard protects it

    std::unordered_map<std::string, int> _takes;  // how many recordings a sound has: hit, hit-2, hit-3
    std::vector<Voice> _voices;
    std::vector<Track> _tracks;  // the last one plays, the others fade out
    std::vector<float> _part, _music;
    float _musicGain = 0;             // the music's volume now: it glides to a new one, or one would hear a click
    long _now = 0, _duckedUntil = 0;  // in frames
    std::minstd_rand _dice{std::random_device{}()};
};
