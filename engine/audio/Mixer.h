#pragma once

// Turns playing sounds into samples for a device. The device's thread mixes while the game starts, changes
// and ends voices.

#include <atomic>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace halvard {

class OggReader;

class Voice {
public:
    Voice(std::shared_ptr<const std::string> ogg, float from);
    ~Voice();

    std::atomic<float> volume = 1, pitch = 1;
    std::atomic<bool> loop = false;
    std::atomic<bool> ended = false;  // by the game or at the end of the sound

private:
    friend class Mixer;
    void addTo(float* samples, int count, int rate);
    bool next(int rate);

    // Of the mixing thread.
    std::shared_ptr<const std::string> ogg_;
    float from_;  // seconds
    std::unique_ptr<OggReader> reader_;
    struct Sample {
        float left = 0, right = 0;
    } before_, after_;
    float between_ = 1;
    float heard_ = -1;  // the present volume; less than 0 before the first sample
    bool isOver_ = false;
};

class Mixer {
public:
    explicit Mixer(int rate) : rate_(rate) {}

    void add(std::shared_ptr<Voice> voice);
    // Fills this many pairs of left and right samples.
    void mix(float* samples, int count);

private:
    const int rate_;
    std::mutex mutex_;
    std::vector<std::shared_ptr<Voice>> voices_;
};

// The length in seconds; less than 0 if this is no Ogg Vorbis sound.
float oggLength(const std::string& ogg);

}  // namespace halvard
