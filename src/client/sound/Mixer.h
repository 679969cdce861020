// Music and effects, mixed as they are heard. Every thread may ask for them; the thread of the sound
// device does all the work.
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
    static constexpr int Rate = 48000;  // of every file in content/sounds, and of what comes out, in two channels
    explicit Mixer(std::string folder);
    ~Mixer();

    // What played before fades; the same piece goes on; no name: none.
    void Music(const std::string& clip);
    void Pause(bool pause);                                                  // the music alone
    void Sound(const std::string& clip, float loud = 1, float balance = 0);  // -1: left alone, 1: right alone
    void Volume(float music, float sound);
    void Mix(std::span<float> out);  // left, right, left ...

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
        std::vector<float> heard = {};  // decoded and not yet played
        double at = 0;                  // in it, in frames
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
    Asked _asked;  // alone shared between threads

    std::unordered_map<std::string, int> _takes;  // how many a sound has that is heard every second: hit, hit-2, hit-3
    std::vector<Voice> _voices;
    std::vector<Track> _tracks;  // the newest last; the others fade out
    std::vector<float> _part, _music;
    float _musicGain = 0;             // moves to where it should be without a click
    long _now = 0, _duckedUntil = 0;  // in frames
    std::minstd_rand _dice{std::random_device{}()};
};
