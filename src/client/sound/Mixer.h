// Music and effects, mixed as they are heard. Every thread may call it; the sound device reads from a thread of its own.
#pragma once
#include <deque>
#include <memory>
#include <mutex>
#include <random>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

class Stream;                                           // one file, decoded while it plays

class Mixer {
public:
    static constexpr int Rate = 48000;                  // of every file in content/sounds, and of what comes out, in two channels
    explicit Mixer(std::string folder);
    ~Mixer();

    void Preload();                                     // the effects, so that the first blow is heard in time
    void Music(const std::string& clip);                // after half a second; what played before fades
    void Pause(bool pause);
    void Sound(const std::string& clip);
    void Volume(float music, float sound);
    void Mix(std::span<float> out);                     // left, right, left ...

private:
    struct Voice { const std::vector<float>* clip; double at, speed; std::string name; long started; };
    struct Track { std::unique_ptr<Stream> stream; int wait = 0, played = 0; float loud = 0; bool leaves = false; };
    std::vector<float> Decode(const std::string& name) const;
    void MixTrack(Track& track, std::span<float> out);

    const std::string folder_;
    std::mutex guard_;
    std::unordered_map<std::string, std::vector<float>> clips_;
    std::vector<Voice> voices_;
    std::vector<Track> tracks_;                         // the newest last; the others fade out
    std::vector<float> part_;
    float music_ = 0.5f, sound_ = 0.5f, ducked_ = 1;
    long now_ = 0, duckedUntil_ = 0;                    // in samples
    bool paused_ = false;
    std::minstd_rand dice_;
};
