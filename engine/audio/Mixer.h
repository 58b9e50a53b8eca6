#pragma once

// Turns playing sounds into samples for a device. The device's thread mixes while the game starts, changes
// and ends voices.

#include <atomic>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace halvard {

// Where the samples of a voice come from. Only the mixing thread reads.
class SoundReader {
public:
    struct Sample {
        float left = 0, right = 0;
    };
    static constexpr int usualRate = 44100;

    virtual ~SoundReader() = default;
    virtual int rate() = 0;
    virtual bool rewind(float seconds) = 0;  // to that place; false if it cannot
    virtual bool next(Sample& sample) = 0;   // false at the end
};

class Voice {
public:
    Voice(std::shared_ptr<const std::string> ogg, float from);
    explicit Voice(std::unique_ptr<SoundReader> reader);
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
    float from_ = 0;  // seconds
    std::unique_ptr<SoundReader> reader_;
    SoundReader::Sample before_, after_;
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
